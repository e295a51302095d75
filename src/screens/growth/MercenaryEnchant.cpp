/*
 * Picks up to seven heroes as attempts at a higher enchant and works out their chances and price.
 * FoodScreen handles the taps and calls showGain(), which sums gold and cash apart; onBtnUpgrade()
 * checks both sums, asks, and sends the request. The outcome comes back as HeroEnchanted news and
 * opens the result popup. The m_gold here is separate from the one in FoodScreen, which gets its
 * value through showPrice().
 */
#include "screens/growth/MercenaryEnchant.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/PopupMercEnchantResult.h"
#include "state/Cost.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

enum CostColumn { kCurrency, kPrice, kChance };  // the chance in tenths of a percent
constexpr int kGold = 1, kCash = 2;

// What somebody of this grade costs and brings on the way to the level; null without a row.
const MercEnchantData::Cost* costOf(const sMERCENARY& hero, int level, int foodGrade) {
    // The row goes by the raised hero's own grade and the level, capped at 5, so a hero at the top
    // still finds one. Within it the used-up hero's grade picks the entry: grade 1 reads entry 0.
    const auto* row = EnchantDataManager::getInstance()->getMercenaryEnchantData(
        hero.grade, std::min(level, MercenaryEnchant::kTopLevel));
    return row ? at(row->costs, foodGrade - 1) : nullptr;
}

}  // namespace

MercenaryEnchant::MercenaryEnchant(int hero) : FoodScreen(hero, "MERC_ENCHANT") {
    // By now this class's overrides and its own sums are in place, which the first showGain()
    // needs.
    start();
    news::hear<HeroEnchanted>({this, &MercenaryEnchant::enchanted});
}

bool MercenaryEnchant::mayAdd(const sMERCENARY&) {
    constexpr size_t kMost = 7;
    if (chosen().size() < kMost) return true;
    tell(textOf("CANT_UPGRADE"));
    return false;
}

std::string MercenaryEnchant::worthOf(const sMERCENARY& food) const {
    // Always the chance for the very next level, so it doesn't change with how many are chosen.
    const auto* next = costOf(*hero(), hero()->enchantLevel + 1, food.grade);
    return next ? textOf("SCRIPT_MERC_ENCHANT_CHANCE", (*next)[kChance] / 10.) : "";
}

// Each next one is priced as if those before him had succeeded.
void MercenaryEnchant::showGain() {
    const sMERCENARY& one = *hero();
    std::vector<StatLine> lines{{textOf("STR_ENCHANT"), MakeStr("+%d", one.enchantLevel)},
                                {textOf("SCRIPT_MERC_ENCHANT_02"), MakeStr("%.1f%%", one.enchantGauge / 10.)}};
    m_gold = m_cash = 0;
    int level = one.enchantLevel;
    for (const int index : chosen()) {
        const sMERCENARY* food = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(index);
        // The price climbs with each attempt while the chance stays that of the next level. For a
        // hero at +3 with three chosen, the prices come from the rows for +4, +5 and again +5, the
        // chances all from +4.
        const auto* cost = food ? costOf(one, ++level, food->grade) : nullptr;
        const auto* next = food ? costOf(one, one.enchantLevel + 1, food->grade) : nullptr;
        if (!cost || !next) continue;
        if ((*cost)[kCurrency] == kGold) m_gold += std::max(0, (*cost)[kPrice]);
        if ((*cost)[kCurrency] == kCash) m_cash += std::max(0, (*cost)[kPrice]);
        // Chances are in tenths: 125 reads as 12.5%.
        lines.push_back({food->nickname, MakeStr("%.1f%%", (*next)[kChance] / 10.)});
    }
    showNumbers(lines);
    setNote(m_cash > 0 ? textOf("POPUP_NEED_CASH_VALUE", m_cash) : textOf("SCRIPT_MERC_ENCHANT_10"));
    showPrice(m_gold, textOf("SCRIPT_MERC_ENCHANT_01"), !chosen().empty() && one.enchantLevel < kTopLevel);
}

void MercenaryEnchant::onBtnUpgrade() {
    // Checked again here, because showPrice() only changes the button's looks.
    if (chosen().empty() || hero()->enchantLevel >= kTopLevel) return;
    // Gold comes first; the first sum that can't be paid leads to its offer and nothing is sent.
    for (const Cost& cost : {Cost{Currency::gold, m_gold}, Cost{Currency::cash, m_cash}})
        if (!cost.canPay()) return offerMoney(cost.currency, {this, [this] { BackToGamePlay(); }});
    // The choice, the sums and the hero's state are read when the player agrees, not when he is
    // asked.
    ask(textOf("SCRIPT_MERC_SKILL_UP_05"), {this, [this] {
            KivoSendDataMercenary::sendDataMercEnchant(m_hero, chosen(), m_gold, m_cash, hero()->enchantLevel,
                                                       hero()->enchantGauge);
        }});
}

void MercenaryEnchant::enchanted(const HeroEnchanted& result) {
    // The news also tells of other heroes, who are none of this screen's business.
    if (result.hero == m_hero) openPopup(new PopupMercEnchantResult(result), {.tag = Tag::mercenaryUp, .z = Z::screen});
}

// A stop without any hero to show gives null instead of a popup.
static TourStop stop{"hero enchant", []() -> Node* {
                         const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(1, 7);
                         return heroes.empty() ? nullptr
                                               : openPopup(new MercenaryEnchant(heroes.front()->localIndex),
                                                           {.tag = Tag::mercenaryEnchant, .z = Z::upgrade});
                     }};
