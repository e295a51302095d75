/*
 * Takes a hero to a higher grade by using up others of his present grade, or straight to his last
 * one with a fairy. The first chosen decides which way it is: withFairy() looks at him alone, and
 * next(), the count, the price and the question all follow from it. showGain() sets what he
 * becomes against what he loses, and onBtnUpgrade() tests the conditions again before it asks and
 * sends. When HeroRisen arrives, the result opens and this screen closes.
 */
#include "screens/growth/CUpgradeReady.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenaryUpgradeTables.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/CMercenaryUpgrade.h"
#include "screens/growth/PopupMercenaryGradeUp.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

const MercenaryAbilityManager& abilities() {
    return *MercenaryAbilityManager::getInstance();
}

// At the first level of his grade.
int valueOf(const sMERCENARY& one, int type) {
    const auto* level = abilities().getMercenaryData(one.job, one.grade, 1);
    return one.stats.of(type) + (level ? level->stats.of(type) : 0);
}

}  // namespace

CUpgradeReady::CUpgradeReady(int hero) : FoodScreen(hero, "MERC_NEXT_GRADE") {
    addTab("MERC_TRAINING", {this, [this] {
                                 // Copied before the screen closes, so that nothing is read from
                                 // it afterwards.
                                 const int one = m_hero;
                                 BackToGamePlay();
                                 openPopup(new CMercenaryUpgrade(one), {.tag = Tag::experience, .z = Z::inventory});
                             }});
    start();
    // The hero is looked up anew, since he has changed. If he is not found no result is shown, but
    // the screen closes all the same.
    news::hear<HeroRisen>({this, [this](const HeroRisen& risen) {
                               if (const sMERCENARY* one =
                                       CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(risen.hero))
                                   openPopup(new PopupMercenaryGradeUp(*one, PopupMercenaryGradeUp::kRisen),
                                             {.tag = Tag::mercenaryUp, .z = Z::screen});
                               BackToGamePlay();
                           }});
}

// Null when the table has nothing for his grade and job; the callers have to test it.
const sUPGRADE_INFO* CUpgradeReady::row() const {
    return CMercenaryUpgradeDataManager::Instance()->getDataFromPlistByGradeAndJob(hero()->grade, hero()->job);
}

size_t CUpgradeReady::needed() const {
    // A negative need becomes 0 before the cast, which would otherwise turn it into a huge count.
    return row() ? static_cast<size_t>(std::max(0, row()->need)) : 0;
}

bool CUpgradeReady::withFairy() const {
    return firstChosen() && firstChosen()->kind == sMERCENARY::kLevelFairy;
}

// From grade 4 this is grade 5, or the last grade of his group with a fairy. It may be null, which
// leaves the numbers empty and the button off.
const sMERCENARY* CUpgradeReady::next() const {
    const auto* heroes = CMercenaryDataManager::Instance();
    return heroes->getMercenaryDataFromPlistByIdxAndGrade(
        hero()->NO, withFairy() ? heroes->getMercenaryLastGradeFromPlistByGroupNumber(hero()->NO) : hero()->grade + 1);
}

MercenaryList CUpgradeReady::candidates() const {
    // Ordinary food has to be of his own grade.
    return CMercenaryDataManager::Instance()->getNonArrangedNonUseMercFur(
        {.except = m_hero, .grade = hero()->grade, .rankFood = true, .levelFairy = true});
}

void CUpgradeReady::showGain() {
    const sMERCENARY &one = *hero(), *then = next();
    std::vector<StatLine> lines;
    if (then) {
        // The new top level is asked for with 0 limit breaks and the new level is given as 1, so
        // the lines show losses as well as gains.
        lines = {{textOf("MERC_GRADE"), one.getNameOfGrade(), "> " + then->getNameOfGrade()},
                 {textOf("MERCENARY_INFO_05"),
                  std::to_string(abilities().getMaxLevelByGrade(one.job, one.grade, one.limitBreakLevel)),
                  MakeStr("> %d", abilities().getMaxLevelByGrade(then->job, then->grade, 0))},
                 {textOf("MERCENARY_INFO_02"), std::to_string(one.level), "> 1"}};
        // Enchantment is listed only where there is some to lose.
        if (one.enchantLevel > 0) lines.push_back({textOf("STR_ENCHANT"), MakeStr("+%d", one.enchantLevel), "> +0"});
        // The gauge counts in tenths of a percent: 125 is shown as 12.5%.
        if (one.enchantGauge > 0)
            lines.push_back({textOf("SCRIPT_MERC_ENCHANT_02"), MakeStr("%.1f%%", one.enchantGauge / 10.), "> 0%"});
        lines.push_back({textOf("MERC_AT_FIRST_LEVEL"), ""});
        // The stats are picked from the new grade, and the same ones are then read for the present
        // grade.
        for (const int type : CMercenaryDataManager::getHighestStat(*then))
            lines.push_back({statName(type), KivoUtility::getPriceString(valueOf(one, type)),
                             "> " + KivoUtility::getPriceString(valueOf(*then, type))});
    }
    showNumbers(lines);
    // A single fairy stands for all that are needed: with a need of 4 the note counts 4 of 4 and
    // the button is enabled.
    const size_t count = withFairy() ? needed() : chosen().size();
    setNote(textOf("SCRIPT_NEED_MERC", count, needed()));
    const int64_t gold = withFairy() ? std::max(0, KivoRuleData::sharedData()->getAbUpgradeFairy())
                         : row()     ? row()->gold
                                     : 0;
    showPrice(gold, textOf(withFairy() ? "MERC_TO_TOP_GRADE" : "SCRIPT_MERC_UPGRADE2"), then && count >= needed());
}

void CUpgradeReady::onBtnUpgrade() {
    if (!canPay()) return offerMoney(Currency::gold, {this, [this] { BackToGamePlay(); }});
    // An empty choice is tested on its own, because needed() can be 0 and the comparison of counts
    // would then let it pass.
    if (!row() || !next() || chosen().empty() || (!withFairy() && chosen().size() < needed()))
        return tell(textOf("POPUP_NOT_RANK_UP1"));
    // A hero who is asked for by a friend or is out with one cannot rise; the two cases get
    // different texts. Without a rental entry there is nothing to hold him back.
    const auto* lent = MercenaryRentalManager::getInstance()->getRecieveDataByLocalIndex(m_hero);
    if (lent && lent->state == MercenaryRentalData::kAsked) return tell(textOf("MERC_GRADE_FRIEND_ASKS"));
    if (lent && (lent->state == MercenaryRentalData::kLent || lent->state == MercenaryRentalData::kUsed))
        return tell(textOf("SCRIPT_CANT_RANKUP_FRIEND_USE_MERC"));
    const std::string question =
        withFairy() ? textOf("SCRIPT_MERC_HIGH_RANKUP", next()->getNameOfGrade()) : textOf("SCRIPT_MERC_SKILL_UP_05");
    // The fall of his level is told in either case, ahead of the question itself, and the command
    // is sent only from the answer.
    ask(textOf("MERC_GRADE_LEVEL_FALLS", hero()->level) + "\n" + question,
        {this, [this] { KivoSendDataMercenary::sendDataMercenaryUpgrade(m_hero, chosen()); }});
}

static TourStop stop{"hero next grade", []() -> Node* {
                         // Takes the first ordinary hero who still has a next grade; if there is
                         // none, it opens nothing.
                         for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getListByGrade(1, 7))
                             if (one->hasNextGrade && one->kind == sMERCENARY::kHero)
                                 return openPopup(new CUpgradeReady(one->localIndex), {.z = Z::inventory});
                         return nullptr;
                     }};
