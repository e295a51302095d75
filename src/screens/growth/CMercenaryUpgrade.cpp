/*
 * Lets the player use up other heroes to raise one hero's level, or to lift him to his top grade
 * with a special one. FoodScreen keeps the hero and the choice; the overrides here say who is
 * offered, what each is worth, who may be added and what would come of it. showGain() predicts the
 * result and leaves the level in m_predictedLevel, which mayAdd() reads to refuse food he has no
 * room for. onBtnUpgrade() checks the gold, asks where a loss or a fairy is involved, and send()
 * issues the command. The constructor listens for HeroFed and may then close the screen.
 */
#include "screens/growth/CMercenaryUpgrade.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenaryUpgradeTables.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/CUpgradeReady.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

const MercenaryAbilityManager& abilities() {
    return *MercenaryAbilityManager::getInstance();
}

MercenaryProgress progressOf(const sMERCENARY& one) {
    return {one.level, one.exp};
}

// Null when the id is not among the player's heroes. A chosen one may be gone by the time he is
// looked up, so the callers test the result.
const sMERCENARY* find(int hero) {
    return CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(hero);
}

// Falls back to the name of his present grade when there is no row for his last one.
std::string topGradeOf(const sMERCENARY& one) {
    const auto* heroes = CMercenaryDataManager::Instance();
    const sMERCENARY* best = heroes->getMercenaryDataFromPlistByIdxAndGrade(
        one.NO, heroes->getMercenaryLastGradeFromPlistByGroupNumber(one.NO));
    return (best ? *best : one).getNameOfGrade();
}

}  // namespace

CMercenaryUpgrade::CMercenaryUpgrade(int hero) : FoodScreen(hero, "MERC_TRAINING") {
    // The constructor's parameter hides the method hero(), hence this->hero(). Grade and level are
    // read at the tap, so levels gained since the screen opened count.
    Node* nextGrade = addTab("MERC_NEXT_GRADE", {this, [this] {
        const sMERCENARY& one = *this->hero();
        const bool canRise = abilities().checkAvailableGradeUp(one.job, one.grade, one.level);
        canRise ? openNextGrade() : tell(textOf("SCRIPT_MERC_UPGRADE_CANT"));
    }});
    if (nextGrade) nextGrade->setVisible(this->hero()->hasNextGrade);
    addHelp();
    // Called here and not left to the base constructor, during which virtual calls would not yet
    // reach candidates() and the other overrides.
    start();
    // The hero is looked up again and tested first, because isGrown() reads him without a check.
    // While he has a next grade the screen stays open, even at his top level.
    news::hear<HeroFed>({this, [this, nextGrade] {
                             const sMERCENARY* one = this->hero();
                             if (!one || one->hasNextGrade) return;
                             if (nextGrade) nextGrade->setVisible(false);  // a sprite has taken him to the last one
                             if (isGrown()) BackToGamePlay();              // there is nothing left to do for him here
                         }});
    initGuideTutorial();
}

// A fairy that leads to the top grade is offered only while there is a grade left to reach.
MercenaryList CMercenaryUpgrade::candidates() const {
    return CMercenaryDataManager::Instance()->getNonArrangedNonUseMercFur(
        {.except = m_hero, .expFood = true, .upgradeFairy = true, .levelFairy = hero()->hasNextGrade});
}

// The top level depends on limit breaks as well as on job and grade, so all three have to be
// passed wherever it is asked for.
bool CMercenaryUpgrade::isGrown() const {
    return hero()->level >= abilities().getMaxLevelByGrade(hero()->job, hero()->grade, hero()->limitBreakLevel);
}

// Those of the same taste bring more.
std::string CMercenaryUpgrade::worthOf(const sMERCENARY& food) const {
    // Fairies are answered first because their worth is not a number of points from the table.
    if (food.kind == sMERCENARY::kUpgradeFairy) return "MAX";
    if (food.kind == sMERCENARY::kLevelFairy) return textOf("MERC_TO_TOP_GRADE");
    const int points = CMercenaryUpgradePointDataManager::Instance()->getExptedExpPoint(
        hero()->grade, food.grade, food.kind == sMERCENARY::kExpFood);
    if (hero()->properties != food.properties) return MakeStr("Exp : %d", points);
    // With 150 points and a rate of 10, more is 150 * 10 / 100 = 15, and the cell shows 165 along
    // with the 15.
    const int more = points * KivoRuleData::sharedData()->getElement_bonus_rate() / 100;
    return MakeStr("Exp : %d %s", points + more, textOf("SCRIPT_MERC_UPGRADE_ELEMENT", more).c_str());
}

bool CMercenaryUpgrade::isFedAlone(const sMERCENARY& food) const {
    return food.kind == sMERCENARY::kLevelFairy || food.kind == sMERCENARY::kUpgradeFairy;
}

bool CMercenaryUpgrade::mayAdd(const sMERCENARY& food) {
    const sMERCENARY* first = firstChosen();
    // A fairy may be added even to a grown hero or after ordinary food. A second one of the same
    // kind falls through to the next test, which refuses it because the first is fed alone.
    if (isFedAlone(food) && !(first && first->kind == food.kind)) return true;
    const int most = abilities().getMaxLevelByGrade(hero()->job, hero()->grade, hero()->limitBreakLevel);
    // Ordinary food needs room both now and after what is already chosen. With a top level of 30,
    // a prediction of 29 lets one more in even if it overshoots, and a prediction of 30 refuses
    // it. This holds only if showGain() has run since the choice last changed.
    if (!isGrown() && m_predictedLevel < most && !(first && isFedAlone(*first))) return true;
    tell(textOf("CANT_UPGRADE"));
    return false;
}

// Those of his taste teach a tenth more.
int CMercenaryUpgrade::calculatePlusEXP() const {
    const sMERCENARY& one = *hero();
    int points = 0;
    for (const int index : chosen()) {
        const sMERCENARY* food = find(index);
        // A fairy that lifts the grade teaches nothing, so a choice of it alone gives a gain of 0.
        if (!food || food->kind == sMERCENARY::kLevelFairy) continue;
        const int worth = CMercenaryUpgradePointDataManager::Instance()->getExptedExpPoint(
            one.grade, food->grade, food->kind == sMERCENARY::kExpFood);
        // An upgrade fairy brings exactly what is missing to the top level, in place of its points
        // from the table.
        points += food->kind == sMERCENARY::kUpgradeFairy
                      ? abilities().getRemainExpToMaxLevel(one.job, one.grade, one.level, one.exp, one.limitBreakLevel)
                      : worth;
        // Whole numbers only: a worth of 57 adds 5 and makes 62, while a worth below 10 adds
        // nothing.
        if (food->properties == one.properties) points += worth / 10;
    }
    return points;
}

int64_t CMercenaryUpgrade::calculateCurrentCost() const {
    const auto* rules = KivoRuleData::sharedData();
    int64_t cost = 0;
    for (const int index : chosen()) {
        const sMERCENARY* food = find(index);
        const auto* row =
            food ? CMercenaryUpgradePointDataManager::Instance()->getData(hero()->grade, food->grade) : nullptr;
        // Fairies have a price of their own from the rules, with a negative one taken as 0. The
        // others are priced by the pair of grades, his and the food's, and a pair without a row
        // costs nothing.
        if (food && food->kind == sMERCENARY::kLevelFairy)
            cost += std::max(0, rules->getAbLvUpFairy());
        else if (food && food->kind == sMERCENARY::kUpgradeFairy)
            cost += std::max(0, rules->getAbUpgradeFairy());
        else if (row)
            cost += row->gold;
    }
    return cost;
}

void CMercenaryUpgrade::showGain() {
    const sMERCENARY& one = *hero();
    const int missing =
        std::max(0, abilities().getRemainExpToMaxLevel(one.job, one.grade, one.level, one.exp, one.limitBreakLevel));
    const int gain = calculatePlusEXP(), most = abilities().getMaxLevelByGrade(one.job, one.grade, one.limitBreakLevel);
    // Without a gain the prediction is skipped and his present level and experience are used.
    const MercenaryProgress then =
        gain > 0 ? abilities().getPredictionLvByGainExp(one.job, one.grade, progressOf(one), gain, one.limitBreakLevel)
                 : progressOf(one);
    // Zero when nothing is gained, so that mayAdd() is not held back by an older prediction.
    m_predictedLevel = gain > 0 ? then.level : 0;
    // If he stays at his level, what he already has is added to the predicted experience: 40 of
    // his own and 25 predicted make 65. Without a gain, then.exp is already his own and must not
    // be counted twice.
    const int exp = then.exp + (gain > 0 && then.level == one.level ? one.exp : 0);
    const int needed = abilities().getNextLevelExp(one.job, one.grade, then.level, one.limitBreakLevel);
    const bool rises = firstChosen() && firstChosen()->kind == sMERCENARY::kLevelFairy;
    // The gain is shown no higher than what he can still take: 500 points with 320 missing read
    // +320. The percentage is likewise held at 100, and MAX stands in when no next level is known.
    std::vector<StatLine> lines{
        {textOf("MERC_GRADE"), one.getNameOfGrade(),
         rises              ? "> " + topGradeOf(one)
         : one.hasNextGrade ? ""
                            : textOf("MERC_GRADE_IS_LAST")},
        {textOf("MERCENARY_INFO_02"), std::to_string(one.level), MakeStr("> %d", then.level)},
        {textOf("MERCENARY_INFO_05"), std::to_string(most)},
        {"Exp", KivoUtility::getPriceString(one.exp), "+" + KivoUtility::getPriceString(std::min(gain, missing))},
        {textOf("MERC_PROGRESS"), needed > 0 ? MakeStr("%.2f%%", std::min(100., 100. * exp / needed)) : "MAX"}};
    showNumbers(lines);
    setNote(gain > 0 && then.level >= most ? textOf("SCRIPT_STR_RESULT") + " : Lv.Max"
            : gain > 0 ? MakeStr("%s : Lv %d / Exp %d", textOf("SCRIPT_STR_RESULT"), then.level, exp)
                       : textOf("STR_MERC_NEED_EXP", KivoUtility::getPriceString(missing)));
    // For a grown hero the button works with nothing chosen, since it then leads on to his next
    // grade.
    showPrice(calculateCurrentCost(), textOf(isGrown() ? "SCRIPT_MERC_UPGRADE2" : "SCRIPT_MERC_UPGRADE"),
              isGrown() || !chosen().empty());
}

void CMercenaryUpgrade::onBtnUpgrade() {
    const bool isTaught = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kEnhance);
    // The lesson goes on without the gold and, one line further down, without a question, so that
    // it cannot get stuck here.
    if (!isTaught && !canPay()) return offerMoney(Currency::gold, {this, [this] { BackToGamePlay(); }});
    if (isTaught) return send();
    // Comes before the look at the choice, because a grown hero may well have none.
    if (isGrown()) return openNextGrade();
    const sMERCENARY* first = firstChosen();
    if (!first) return;
    if (!isFedAlone(*first)) {
        // Asks once more only if an ordinary hero of grade 3 or higher would be lost. Fairies and
        // experience food do not count, whatever their grade.
        const bool isPity = std::ranges::any_of(chosen(), [](int index) {
            constexpr int kGood = 3;  // the grade
            const sMERCENARY* food = find(index);
            return food && food->kind == sMERCENARY::kHero && food->grade >= kGood;
        });
        if (!isPity) return send();
        return void(ask(textOf("SCRIPT_MERC_SKILL_UP_05"), {this, &CMercenaryUpgrade::send}));
    }
    // The question names what the fairy leads to: the top level of his present grade, or the name
    // of his last grade.
    ask(first->kind == sMERCENARY::kUpgradeFairy
            ? textOf("SCRIPT_MERC_HIGH_EXPUP", hero()->getNameOfGrade(),
                     abilities().getMaxLevelByGrade(hero()->job, hero()->grade, hero()->limitBreakLevel))
            : textOf("SCRIPT_MERC_HIGH_RANKUP", topGradeOf(*hero())),
        {this, &CMercenaryUpgrade::send});
}

void CMercenaryUpgrade::openNextGrade() {
    // A hero who is training on a piece of furniture has to finish there before he can rise.
    if (!hero()->hasNextGrade || CFurnitureMng::sharedMng()->getIsTrainingMercenary(m_hero))
        return tell(textOf("SCRIPT_STR_MERC_CANT_UPGRADE"));
    // Copied before the screen closes, so that nothing is read from it afterwards.
    const int one = m_hero;
    BackToGamePlay();
    openPopup(new CUpgradeReady(one), {.tag = Tag::named, .z = Z::inventory});
}

void CMercenaryUpgrade::addHelp() {
    constexpr float kSeconds = 5;
    Sprite* help = addPicture(this, "UI_Resources_Q/Image_Manage/food_help", points(150, 318), {0, 1}, 10);
    // Without the picture the question button is left out too, since it would have nothing to
    // show.
    if (!help) return;
    addText(
        help,
        textOf("MERC_TRAINING_HELP") + " " + textOf(hero()->hasNextGrade ? "MERC_GRADE_FOLLOWS" : "MERC_LAST_GRADE"),
        part(0.5, 0.5), {.size = 10, .box = {196, 0}});
    help->setVisible(false);
    closeByTouch(help);
    // A second tap hides the help at once; otherwise it goes after five seconds or at a touch on
    // it.
    addPictureButton(this, "UI_Resources_Q/Image_Recipe/btn_question", "", points(136, 342), {this, [help] {
                         help->isVisible() ? help->setVisible(false) : showFor(help, kSeconds);
                     }});
}

// Asks and checks nothing itself; that is up to onBtnUpgrade(). The last argument tells whether
// the first chosen is the fairy that lifts the grade, which is enough because such a fairy is fed
// alone.
void CMercenaryUpgrade::send() {
    const sMERCENARY* first = firstChosen();
    KivoSendDataMercenary::sendDataMercenaryGetExp(
        m_hero, chosen(), hero()->level, GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kEnhance),
        first && first->kind == sMERCENARY::kLevelFairy);
}

// --- The lesson: the first one who is used up.

void CMercenaryUpgrade::initGuideTutorial() {
    using Step = GuideTutorial::MercEnhanceStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    if (!tutorial->isRunning(GuideTutorial::kEnhance)) return;
    const auto first = [this] { return dynamic_cast<CUpgradeDP*>(firstCell()); };  // the list may be filled anew
    // The lesson is dropped as a whole, since its first step needs a cell to point at.
    if (!first()) return tutorial->purgeManager();  // there is nobody to point at
    tutorial->setObject(Step::chooseTeacher, {GuideTutorial::boxOf(first()), {this, [this, first] {
                                                  if (CUpgradeDP* cell = first()) onBtnDP(cell);
                                              }}});
    tutorial->setObject(Step::teach, {GuideTutorial::boxOf(button()), {this, &CMercenaryUpgrade::onBtnUpgrade}});
    // Only after both steps have their objects, so that the lesson finds them when it goes on.
    tutorial->resume();
}

// With no hero in the list it opens nothing and returns null.
static TourStop stop{"hero training", []() -> Node* {
                         const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(1, 7);
                         return heroes.empty() ? nullptr
                                               : openPopup(new CMercenaryUpgrade(heroes.front()->localIndex),
                                                           {.tag = Tag::experience, .z = Z::inventory});
                     }};
