/*
 * Offers to break a hero's limit at the cost of one other hero and some gold. The constructor
 * either tells why it can't be done or builds the button, the price and the list. Taps on the list
 * go through onBtnDP() to choose(), which keeps m_food and the button in step; -1 means nobody.
 * The button then hands both local indexes to PopupLimitbreak.
 */
#include "screens/growth/LimitBreakLayer.h"

#include "data/StringDefineDataManager.h"
#include "screens/growth/CUpgradeDP.h"
#include "screens/growth/PopupLimitbreak.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "state/Cost.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

LimitBreakLayer::LimitBreakLayer(UIBasePopup& screen, const sMERCENARY& hero) : m_hero(hero.localIndex) {
    constexpr int kLeastGrade = 3, kMost = 9;
    setSize(MercenaryEquipmentLayer::kPage);
    const auto say = [this](const char* key) {
        addText(this, textOf(key), part(0.5, 0.6), {.size = 13, .box = {220, 0}});
    };
    const sMERCENARY* row = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(hero.npc_id);
    // Both the table's lowest grade and his present grade must be at least 3. At limit break level
    // 9 he may still go on; at 10 he gets the other text, whatever his grade.
    if (!row || row->gradeMIN < kLeastGrade || hero.grade < kLeastGrade || hero.limitBreakLevel > kMost) {
        say(hero.limitBreakLevel > kMost ? "SCRIPT_MERC_LIMIT_BREAK_08" : "SCRIPT_MERC_LIMIT_BREAK_07");
        return;
    }
    // Without a cost row there is no button, but the list still appears, hence the null check in
    // choose().
    if (const auto* price = EnchantDataManager::getInstance()->getTrancendCostData(hero.grade, hero.limitBreakLevel)) {
        m_price = price->costValue;
        m_button =
            screen.addPictureButton(this, "UI_Resources_Q/Image_Manage/key_best", textOf("SCRIPT_MERC_LIMIT_BREAK_01"),
                                    part(0.5, 0.1), {this, &LimitBreakLayer::onBtnLimitBreak});
        if (m_button) m_button->setEnable(false);
        addCost(this, {Currency::gold, m_price}, part(0.5, 0.27), {.size = 13});
    }
    const MercenaryList food = CMercenaryDataManager::Instance()->getLimitBreakMercList(m_hero, hero.skillup_group);
    if (food.empty()) say("SCRIPT_MERC_LIMIT_BREAK_09");
    screen.fillList({.cell = CUpgradeDP::kSmall, .visible = 2, .at = {0, 92}, .tab = this, .lines = 4, .extra = 30},
                    food, [&](const sMERCENARY* one) {
                        return new CUpgradeDP(&screen, *one, CUpgradeDP::kSmall, {this, &LimitBreakLayer::onBtnDP});
                    });
}

// Somebody who has gone beyond his own limit isn't given away by a slip.
void LimitBreakLayer::onBtnDP(CUpgradeDP* cell) {
    // Only one can be chosen: taps on others do nothing until he is tapped again and so released.
    if (m_food != -1 && !cell->getIsSelected()) return;
    // Asked only when choosing. With m_food set, the tapped cell is the chosen one, and releasing
    // him needs no question.
    if (m_food == -1 && cell->hero().limitBreakLevel > 0) {
        ask(textOf("SCRIPT_MERC_LIMIT_BREAK_10"), {cell, [this, cell] { choose(cell); }});
        return;
    }
    choose(cell);
}

void LimitBreakLayer::choose(CUpgradeDP* cell) {
    // This flips the cell first, and m_food follows its new state, so the same call chooses and
    // releases.
    cell->onBtnSelect();
    m_food = cell->getIsSelected() ? cell->hero().localIndex : -1;
    if (m_button) m_button->setEnable(m_food != -1);
}

void LimitBreakLayer::onBtnLimitBreak() {
    if (m_food == -1) return;
    if (!Cost{Currency::gold, m_price}.canPay()) return tell(textOf("MTRL_SHOP_NEED_MORE_GOLD"));
    openPopup(new PopupLimitbreak(m_hero, m_food), {.tag = Tag::dialog});
}
