/*
 * Sends a hero to practise at a piece of training furniture. The popup shows what the training
 * brings and how long it takes, and a row of cards to choose from; cards of heroes who can't go
 * carry the reason and don't react. A tap moves the check mark through selectedDP and enables the
 * start button, which sends the furniture's key, the hero, the experience and the time, then
 * closes the popup.
 */
#include "screens/heroes/PopupMercenaryTask.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "engine/Sprite.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTrain.h"
#include "screens/heroes/HeroCard.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"

namespace {

constexpr float kScale = 0.72f;
// The card at 72 percent, with 8 points more in width as the gap to the next one.
constexpr Size kCell{HeroCard::kSize.width * kScale + 8, HeroCard::kSize.height * kScale};

}  // namespace

// Why he can't practise now; empty when he can.
static std::string whyNot(const sMERCENARY& hero) {
    // Checked first, so a hero who is training is reported as busy even if he has also reached his
    // highest level.
    if (CFurnitureMng::sharedMng()->getIsTrainingMercenary(hero.localIndex)) return translated("사용중");
    const auto* abilities = MercenaryAbilityManager::getInstance();
    return abilities->isMaxLevel(hero.job, hero.grade, hero.level, hero.limitBreakLevel) ? textOf("MERCENARY_INFO_05")
                                                                                         : "";
}

// A card in the row. Its pictures can be removed and loaded again, so what must outlast them, the
// index, the reason and the check, is kept in plain fields. The reason is worked out once, when
// the cell is made, and does not change while the popup is open.
class PopupMercenaryTaskDP : public PopupCell {
public:
    PopupMercenaryTaskDP(UIBasePopup* popup, const sMERCENARY& hero)
        : PopupCell(popup, ""), m_hero(hero.localIndex), m_whyNot(whyNot(hero)) {}
    int hero() const { return m_hero; }           // sMERCENARY::localIndex
    // Works without pictures too: the state is remembered, and loadSprite applies it when the
    // check mark exists.
    void setCheck(bool checked) {
        m_isChecked = checked;
        if (m_check) m_check->setVisible(checked);
    }

    void loadSprite() override {
        setSize(kCell);
        const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_hero);
        if (!hero) return;
        put(make<HeroCard>(*hero), this, points(0, 0), {0, 0})->setScale(kScale);
        m_check = addPicture(this, "UI_Resources_Q/Image_Manage/task_chosen", points(0, 0), {0, 0}, 10);
        // Brings back the mark of a chosen card whose pictures had been removed.
        setCheck(m_isChecked);
        if (!m_whyNot.empty())
            addText(addPicture(this, "UI_Resources_Q/Image_Manage/hero_name", part(0.48, 0.6)), m_whyNot,
                    part(0.5, 0.5), {.size = 11, .color = {255, 170, 150, 255}, .maxWidth = 80});
    }
    void removeSprites() override {
        // Let go before the base class removes the pictures, so that a later setCheck finds null
        // and not a mark that is gone.
        m_check = nullptr;
        PopupCell::removeSprites();
    }
    bool touchEndedWithLocation(Point at) override {
        if (!KivoUtility::PtInRectToSpace(this, at)) return false;
        // A hero with a reason against him still answers true for a tap inside his card, but the
        // command isn't called, so he can never become the chosen one.
        if (m_whyNot.empty()) onCallFn();
        return true;
    }

private:
    const int m_hero;
    const std::string m_whyNot;
    bool m_isChecked = false;
    Ptr<Node> m_check;
};

// Key, experience and time are copied here, so the furniture itself isn't needed once the popup is
// built.
PopupMercenaryTask::PopupMercenaryTask(CFurnitureTrain* piece)
    : m_key(piece->getKeyForDB()), m_exp(piece->getMercenaryRwdExp()), m_seconds(piece->getTrainTimeSec()) {
    load("UI_Resources_brask/Xml/pop_2floor.xml");
    if (const auto* row = FurnituresManager::getInstance()->getItemByID(piece->getM_type()))
        addText(this, row->name, points(180, 294), {.size = 14, .maxWidth = 200});
    addText(this, textOf("STR_MERC_EXP", m_exp), points(92, 84), {.size = 12, .maxWidth = 150});
    // Splits the seconds: 3725 gives 3725 / 3600 = 1 hour, 62 % 60 = 2 minutes and 3725 % 60 = 5
    // seconds.
    addText(this, textOf("STR_TIME_HH_MM_SS", m_seconds / 3600, m_seconds / 60 % 60, m_seconds % 60), points(268, 84),
            {.size = 12, .maxWidth = 150});
    constexpr auto kOrder = CMercenaryDataManager::kAsListed;
    fillList({.cell = kCell, .visible = 3, .at = {18, 110}, .extra = 18, .horizontal = true},
             CMercenaryDataManager::Instance()->getInvenListForArena({}, kOrder),  // all but sprites
             [this](const sMERCENARY* hero) {
                 auto* cell = new PopupMercenaryTaskDP(this, *hero);
                 // The cast relies on the command being set on cells of this type alone.
                 cell->setCommand(
                     {this, [this](cUICmdTarget* tapped) { selectedDP(static_cast<PopupMercenaryTaskDP*>(tapped)); }});
                 return cell;
             });
}

void PopupMercenaryTask::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_task"):
            if (auto* button = addButton(r, textOf("STR_USE_START"), {this, &PopupMercenaryTask::onBtnTask}, 14))
                button->setEnable(false);  // until somebody is chosen
            break;
        case hashStr("btn_close"): makeButton(r, {this, &PopupMercenaryTask::BackToGamePlay}, this); break;
        default: createSprite(r->id.c_str());
    }
}

// The old mark is cleared before the new one is set. In this order a second tap on the same card
// leaves it checked; the other way round it would lose its mark.
void PopupMercenaryTask::selectedDP(PopupMercenaryTaskDP* cell) {
    if (m_chosen) m_chosen->setCheck(false);
    m_chosen = cell;
    cell->setCheck(true);
    if (auto* button = element<cUIButton>("btn_task")) button->setEnable(true);
}

// Reads m_chosen without a check. It relies on the button being disabled from the start and
// enabled only by selectedDP, after a cell has been stored.
void PopupMercenaryTask::onBtnTask() {
    KivoSendDataMercenary::sendDataMercenaryTrain(m_key, m_chosen->hero(), m_exp, m_seconds);
    BackToGamePlay();
}

static TourStop stop{
    "training", []() -> Node* {
        // Null when the shop has no training furniture, and then this stop opens nothing.
        auto* piece = dynamic_cast<CFurnitureTrain*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindTraining));
        return piece ? openPopup(new PopupMercenaryTask(piece), {.tag = Tag::mercenaryTask, .z = Z::screen}) : nullptr;
    }};
