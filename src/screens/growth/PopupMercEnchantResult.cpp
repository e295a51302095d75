/*
 * Shows how an enchantment went by putting the state from before, which comes in with the result,
 * next to the hero's present record. The record must therefore hold the new level before this
 * popup is built. The attempts come from EnchantDataManager and are replayed in order to find the
 * level and gauge each one met. If the level has risen, a layer with a filling gauge lies over the
 * finished page until its sequence ends or a touch removes it.
 */
#include "screens/growth/PopupMercEnchantResult.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "screens/heroes/Mercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

namespace act = engine::act;

namespace {

constexpr int kStars = 1385;
enum Outcome { kFailed, kSucceeded, kNotUsed };

}  // namespace

PopupMercEnchantResult::PopupMercEnchantResult(const HeroEnchanted& result) {
    const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(result.hero);
    if (!hero) return;
    addPicture(this, "UI_Resources_Q/Image_Manage/enchant_window", points(320, 180));
    // Success is read from the levels and not from the outcome codes: +3 before and +4 now is a
    // rise, +3 and +3 is not.
    const bool hasRisen = hero->enchantLevel > result.levelBefore;
    addText(this, textOf(hasRisen ? "GEAR_ENCHANTED" : "GEAR_NOT_ENCHANTED"), points(320, 312), {.size = 16});
    Sprite* face = addPicture(this, "UI_Resources_Q/Image_Manage/skill", points(104, 274));
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", hero->thumb, {46, 46}, {0.5f, 0.5f}), face,
        part(0.5, 0.5));
    addText(this, MakeStr("+%d %s", hero->enchantLevel, hero->nickname), points(140, 288),
            {.size = 14, .anchor = {0, 0.5f}});
    // What was spent is told only together with what came back; with nothing returned both lines
    // are left out.
    if (result.goldReturned > 0) {
        addText(this, textOf("SCRIPT_MERC_ENCHANT_06", KivoUtility::getPriceString(result.goldSpent)), points(140, 270),
                {.size = 11, .maxWidth = 184, .anchor = {0, 0.5f}});
        addText(this, textOf("SCRIPT_MERC_ENCHANT_09", KivoUtility::getPriceString(result.goldReturned)),
                points(140, 254), {.size = 11, .maxWidth = 184, .anchor = {0, 0.5f}});
    }
    // The level and gauge from before go in here, since the method works its own way forward to
    // the present ones.
    drawInputMerc(*hero, result.levelBefore, result.gaugeBefore);
    setBoxText(*hero, result.levelBefore);
    if (hasRisen) showEnchantEffect(*hero, result.levelBefore, result.gaugeBefore);
}

// --- The gauge

void PopupMercEnchantResult::showEnchantEffect(const sMERCENARY& hero, int levelBefore, int gaugeBefore) {
    constexpr float kWait = 0.4f, kFilling = 1, kRest = 1.4f;
    constexpr int kInFront = 10;
    m_effect = make<engine::ColorLayer>(Color{57, 32, 12, 255});
    add(m_effect.get(), kInFront);
    put(make<Mercenary>(hero), m_effect.get(), part(0.5, 0.58))->setScale(3);
    addPicture(m_effect, "UI_Resources_brask/Image_reinforce/bg_gauge", points(320, 60));
    auto* bar =
        put(make<engine::ProgressTimer>(KivoUtility::spriteWithFile("UI_Resources_brask/Image_reinforce/bg_gauge_100")),
            m_effect.get(), points(320, 60));
    bar->setMidpoint({0, 0});
    Label* level = addText(m_effect, MakeStr("+%d", levelBefore), points(320, 60), {.size = 14, .z = 1});
    // The new level is copied into the callback, because it runs more than a second later and
    // should not lean on the `hero` reference.
    const auto risen = [this, level, to = hero.enchantLevel] {
        level->setText(MakeStr("+%d", to));
        playEffect(m_effect, kStars, {240, 150}, 1);
    };
    // The gauge is kept in tenths of a percent, so 250 starts the bar at 25. It runs up to 100
    // whatever the hero's gauge is now, as this layer is shown only after a rise. The whole
    // sequence takes 0.4 + 1 + 1.4 = 2.8 seconds.
    bar->run(act::sequence({act::delay(kWait), act::gauge(kFilling, static_cast<float>(gaugeBefore) / 10, 100),
                            act::call({this, risen}), act::delay(kRest),
                            act::call({this, &PopupMercEnchantResult::endEffect})}));
    // The gauge action sets the bar only after the delay, so without this line the bar would not
    // show the old gauge during the first 0.4 seconds.
    bar->setPercentage(static_cast<float>(gaugeBefore) / 10);
}

// Both the end of the sequence and a touch lead here. Clearing m_effect makes a second call
// harmless and tells onTouchEnded() that the next touch may close the popup.
void PopupMercEnchantResult::endEffect() {
    if (m_effect) m_effect->removeFromParent();
    m_effect = nullptr;
}

void PopupMercEnchantResult::onTouchEnded(Touch& touch) { m_effect ? endEffect() : ResultPopup::onTouchEnded(touch); }

// --- What has come of it

void PopupMercEnchantResult::drawInputMerc(const sMERCENARY& hero, int level, int gauge) {
    constexpr int kInLine = 4;
    const auto* enchants = EnchantDataManager::getInstance();
    // The order of the attempts matters, since `level` and `gauge` are carried from one to the
    // next. From level 3 and gauge 250, a failure worth 100 shows 35, a success then shows 3 to 4,
    // and the attempt after that starts at level 4 with gauge 0.
    for (int i = 0; const MercEnchantResult& one : enchants->getMercEnchanResultData()) {
        // Four stand in a row, and the next row lies 86 lower: the sixth one, i = 5, comes to 420,
        // 172.
        const Place place = points(360 + 60 * (i % kInLine), 258 - 86 * (i / kInLine));
        Sprite* frame = addPicture(this, "UI_Resources_Q/Image_Manage/skill", place);
        const sMERCENARY* food = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(one.npcId);
        auto* face = food ? put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", food->thumb,
                                                                  {46, 46}, {0.5f, 0.5f}),
                                frame, part(0.5, 0.5))
                          : nullptr;
        // Attempts that did not succeed have a paler face, whether they failed or were not used.
        if (face && one.code != kSucceeded) face->setOpacity(100);
        // The row is that of the level being tried for, so it must be looked up anew for each
        // attempt: a success moves the later ones to the next row.
        const auto* row = enchants->getMercenaryEnchantData(hero.grade, level + 1);
        // Grades count from 1 and the costs from 0. Without a row or a food record there is no
        // worth, and a failure then adds 0 to the gauge.
        const auto* worth = row && food ? at(row->costs, food->grade - 1) : nullptr;
        std::string outcome = textOf("SCRIPT_MERC_ENCHANT_05");
        if (one.code == kSucceeded) {
            outcome = textOf("SCRIPT_MERC_ENCHANT_04", level, level + 1);
            ++level;
            gauge = 0;
        } else if (one.code == kFailed) {
            gauge += worth ? worth->back() : 0;
            outcome = textOf("SCRIPT_MERC_ENCHANT_03", gauge / 10.);
        }
        addText(this, outcome, points(place.at.x, place.at.y - 36), {.size = 10, .maxWidth = 50});
        ++i;
    }
}

void PopupMercEnchantResult::setBoxText(const sMERCENARY& hero, int levelBefore) {
    const auto* enchants = EnchantDataManager::getInstance();
    // A level without a row gives no bonus, so the sum below also works for a hero who was not
    // enchanted before.
    const auto bonus = [&](int level, int type) {
        const auto* row = enchants->getMercenaryEnchantData(hero.grade, level);
        return row ? row->stat(type) : 0;
    };
    std::vector<StatLine> lines;
    for (int type = RATE_BATTLE_POINT; type < kRateTypes; ++type) {
        const int after = MercenaryStatManager::getInstance()->getMercenaryTotalStat(hero.localIndex, type);
        // The old total is not stored but worked out by exchanging the bonus. With a total of 500
        // now, a bonus of 60 now and 40 before, it is 500 - 60 + 40 = 480, shown as 480 and ">
        // 500".
        const int before = after - bonus(hero.enchantLevel, type) + bonus(levelBefore, type);
        lines.push_back({statName(type), KivoUtility::getPriceString(before),
                         after == before ? "" : "> " + KivoUtility::getPriceString(after)});
    }
    Sprite* board = addPicture(this, "UI_Resources_Q/Image_Manage/enchant_numbers", points(80, 60), {0, 0});
    if (StatList* numbers = addStatList(board, StatLook::onWood({230, 164}), points(6, 8))) numbers->show(lines);
}

static TourStop stop{
    "hero enchanted", []() -> Node* {
        const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(1, 7);
        if (heroes.empty()) return nullptr;
        auto* results = EnchantDataManager::getInstance();
        // The manager keeps its results between popups, and drawInputMerc() draws all it finds, so
        // old ones have to go first.
        results->removeMercEnchanResultData();
        for (const int code : {kFailed, kSucceeded, kNotUsed})
            results->setMercEnchanResultData({heroes.back()->npc_id, 10, code});
        return openPopup(new PopupMercEnchantResult({heroes.front()->localIndex, {}, 0, 100, 400, 200}));
    }};
