// The heroes' gear, used as the player does.
#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "network/KivoSendData.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "screens/gear/CEquipmentSellPopup.h"
#include "screens/gear/EnchantPopup.h"
#include "screens/gear/EquipmentDetailLayer.h"
#include "screens/growth/CMercenaryUpgrade.h"
#include "screens/growth/CUpgradeReady.h"
#include "screens/growth/PopupLimitbreak.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "server/Heroes.h"
#include "state/KivoGameData.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/Popups.h"
#include "ui/Shown.h"

// Uses gear and heroes through the screens and through direct commands, against a demo server that
// can refuse requests or spoil its answers. Whatever a test needs in the player's record is
// written before enterShop(), so that the game starts with it. After that the helpers read the
// game's own state, and server.player() shows the server's side; comparing the gold of both proves
// that they agree on what was paid. Nearly all changes go through a request, so a test waits with
// settled(), answered() or until() before it looks at the result.
class GearTest : public DemoGame {
protected:
    static constexpr int kBare = 5;  // a hero who wears nothing
    static constexpr int kHat = 42;
    GearTest() : DemoGame(builtWorld(), "grown") {}

    // Hides the method of the base class and adds the loading of the gear. The wait matters
    // because tests pick a piece right after this, and an empty list would have none to give.
    void enterShop() {
        DemoGame::enterShop();
        gear().initMyEquipment();
        ASSERT_TRUE(until([this] { return !gear().getMyEquipmentDatas().empty(); }));
    }
    MercenaryEquipmentDataManager& gear() const { return *MercenaryEquipmentDataManager::getInstance(); }
    int power() const { return CMercenaryDataManager::getBattlePower(kBare); }
    // Goes through all pieces and counts those that name this hero as their wearer, so a bare hero
    // gives 0 and a fully dressed one 7.
    int wornBy(int hero) const {
        const EquipmentList& all = gear().getMyEquipmentDatas();
        return static_cast<int>(
            std::count_if(all.begin(), all.end(), [=](const auto& one) { return one.mercIndex == hero; }));
    }
    int64_t gold() const { return KivoGameData::sharedData()->getM_gold(); }
};

TEST_F(GearTest, AHeroWearsTheBestUntilItIsRefusedOrTakenOff) {
    enterShop();
    const int bare = power();
    openPopup(new MercenaryEquipmentLayer(kBare));

    // The refusal lasts until it is set back to 0 below. Meanwhile one request must go out, and
    // neither the gear nor the power may change.
    server.refuse("equip_gear", 1);
    tap("Fill all places");
    tap("Yes");
    ASSERT_TRUE(settled());  // the game asks for all pieces again, and makes the page anew: a tap before would be lost
    EXPECT_EQ(server.asked("equip_gear"), 1);
    EXPECT_EQ(wornBy(kBare), 0);
    EXPECT_EQ(power(), bare);

    server.refuse("equip_gear", 0);
    tap("Fill all places");
    tap("Yes");
    ASSERT_TRUE(settled());
    EXPECT_EQ(wornBy(kBare), 7);
    EXPECT_GT(power(), bare);

    // Read after dressing, so that the difference below is the price of taking things off alone.
    const int64_t before = gold();
    tap("Take all off");
    tap("Yes");
    ASSERT_TRUE(settled());
    EXPECT_EQ(wornBy(kBare), 0);
    EXPECT_EQ(power(), bare);
    EXPECT_LT(gold(), before);
    EXPECT_EQ(server.player()->wallet["gold"], gold());
}

TEST_F(GearTest, AHeroIsTouchedWhereAListWouldLie) {
    enterShop();
    auto* window = openPopup(new MercenaryEquipmentLayer(kBare));
    ASSERT_TRUE(until([] { return read("Fill all places"); }));
    // The places for gear leave the screen with this tab. The check after it makes sure that the
    // touches below really meet the other page.
    tap(window->element("tab_skill"));
    ASSERT_FALSE(read("Fill all places"));
    const Rect hero = shown<HeroCard>(window).front()->worldBox();
    for (const float x : {0.3f, 0.5f, 0.7f})
        for (const float y : {0.5f, 0.7f, 0.9f}) {
            // The points are parts of the card's own box: on a card 200 wide and 300 high, the
            // first touch lies 60 and 150 from its corner. Nine touches cover the middle and one
            // half of the card.
            tapAt(hero.corner() + Point{x * hero.width, y * hero.height});
            frames(2);
            ASSERT_FALSE(read("Sell")) << "a piece of gear has opened";
        }
}

TEST_F(GearTest, AHeroPutsOnTheHighestRankAndTheFirstOfEquals) {
    constexpr int kReady = 45;
    enterShop();
    const EquipmentList free = gear().getMyUnequipEquipmentDatas();
    const auto hat = std::ranges::find_if(free, [](const auto& one) { return one.data->id == kReady; });
    ASSERT_NE(hat, free.end());
    std::vector<int> used;
    // All other free pieces of the same rank are used up for the hat. It is left out itself, since
    // it is the one that rises.
    for (const auto& one : free)
        if (one.data->rank == hat->data->rank && one.serial != hat->serial) used.push_back(one.serial);
    KivoSendDataItem::callUpgradeEquipItem(hat->serial, used);
    ASSERT_TRUE(settled());
    // The test rests on this: the risen hat has no enchantment, so it can win its place below by
    // rank and order alone, not by being enchanted.
    ASSERT_EQ(gear().getMyEquipmentData(hat->serial)->enchant, 0);
    openPopup(new MercenaryEquipmentLayer(kBare));
    tap("Fill all places");
    tap("Yes");
    ASSERT_TRUE(settled());
    EXPECT_EQ(gear().getEquipmentPartDatas(kBare).at(PART_HEAD).equip.serial, hat->serial)
        << "though another one of its new rank is enchanted";
}

TEST_F(GearTest, EnoughThatIsUsedUpMakesAPieceSurelyBetter) {
    enterShop();
    // This list is kept as it was before the enchanting, and its size is compared with the new one
    // at the end.
    const EquipmentList free = gear().getMyUnequipEquipmentDatas();
    const auto hat = std::find_if(free.begin(), free.end(), [](const auto& one) { return one.data->id == kHat; });
    ASSERT_NE(hat, free.end());
    const int serial = hat->serial;
    const int64_t before = gold();
    openPopup(new EnchantPopup(*hat), {.tag = Tag::gearEnchant});

    // With nothing chosen, the key brings up a message that OK closes, and no request may reach
    // the server.
    tap("Enchant");
    tap("OK");
    EXPECT_EQ(server.asked("equiqmentenchant"), 0) << "nothing was chosen";
    tapAt({360, 220});  // the first piece of the list, of the highest rank
    play(5);
    tap("Enchant");
    ASSERT_TRUE(answered());
    ASSERT_TRUE(gear().getMyEquipmentData(serial));
    EXPECT_EQ(gear().getMyEquipmentData(serial)->enchant, 1);
    // One piece less: the chosen one is used up, while the hat stays free. Of 10 free pieces, 9
    // are left.
    EXPECT_EQ(gear().getMyUnequipEquipmentDatas().size(), free.size() - 1);
    EXPECT_LT(gold(), before);
    EXPECT_EQ(server.player()->wallet["gold"], gold());
}

TEST_F(GearTest, AwakensBetterThanItEverWasAndStaysSo) {
    constexpr int kFinestHat = 46, kFixed = 1;
    enterShop();
    const EquipmentList free = gear().getMyUnequipEquipmentDatas();
    const auto hat = std::ranges::find_if(free, [](const auto& one) { return one.data->id == kFinestHat; });
    ASSERT_NE(hat, free.end());
    // The mark to beat is the health that the hat would give at enchantment 15, worked out before
    // it awakens.
    const int serial = hat->serial, best = CMercenaryDataManager::getTotalRateEnchant(*hat->data, 15, RATE_HP);
    KivoSendDataItem::callEquipmentAwaken(serial, kFixed, 0);
    ASSERT_TRUE(settled());
    // A copy, so the checks below look at the piece as it was right after awakening, whatever the
    // next request does to the list.
    const _UserEquipmentData awake = *gear().getMyEquipmentData(serial);
    EXPECT_GT(CMercenaryDataManager::getTotalRateEnchant(*awake.data, awake.enchant, RATE_HP), best);

    EXPECT_FALSE(EquipmentDetailLayer::nextStepText(awake)) << "no enchanting is offered";
    const int64_t before = gold();
    // Sent past the screen, which offers no such step any more, to see that the request changes
    // nothing either: the gold stays, and so does the piece that was offered for it.
    KivoSendDataItem::callEnchantEquipItem(serial, {free.back().serial});
    ASSERT_TRUE(settled());
    EXPECT_EQ(gold(), before);
    EXPECT_TRUE(gear().getMyEquipmentData(free.back().serial));
}

TEST_F(GearTest, AwakensToSomethingElseWithEachTry) {
    constexpr int kFinestHat = 46, kByChance = 2, kFirst = 0, kAgain = 2, kTries = 60;
    (*server.player())["cash"] = 5000;
    enterShop();
    const EquipmentList free = gear().getMyUnequipEquipmentDatas();
    const int serial = std::ranges::find_if(free, [](const auto& one) { return one.data->id == kFinestHat; })->serial;
    // The first try is asked for in another way than those after it. Each result is compared with
    // the one just before, so an earlier one may come back: from A to B to A is fine, from A to A
    // is not. Many tries are needed, as a repeat by chance might not show in a few.
    for (int i = 0, before = kFinestHat; i < kTries; ++i) {
        KivoSendDataItem::callEquipmentAwaken(serial, kByChance, i ? kAgain : kFirst);
        ASSERT_TRUE(answered());
        ASSERT_NE(gear().getMyEquipmentData(serial)->data->id, before) << "after " << i << " tries";
        before = gear().getMyEquipmentData(serial)->data->id;
    }
}

TEST_F(GearTest, WhatIsLockedStillGetsBetter) {
    constexpr int kReady = 45, kFinest = 46, kAwake = 100046;
    enterShop();
    // Looks among the free pieces anew at each call, since ids change as pieces get better. The id
    // asked for must be there at that moment.
    const auto piece = [this](int id) {
        const EquipmentList free = gear().getMyUnequipEquipmentDatas();
        return *std::ranges::find_if(free, [=](const auto& one) { return one.data->id == id; });
    };
    // Serials are kept because they stay with a piece, while its id changes: 45 becomes 46 here,
    // and 46 becomes 100046.
    const int risen = piece(kReady).serial, awake = piece(kFinest).serial;
    KivoSendDataItem::callEquipmentLock({{risen, 0}, {awake, 0}});
    ASSERT_TRUE(settled());
    openPopup(new CEquipmentSellPopup(piece(kFinest)));
    for (const char* word : {"Awaken", "Like this", "Yes", "OK"}) tap(word);
    // Opened after the other piece has awakened, so that at the end id 46 can be checked on the
    // risen piece by its serial.
    openPopup(new CEquipmentSellPopup(piece(kReady)));
    tap("Next grade");
    ASSERT_TRUE(settled());  // the list is made anew
    // Three neighbours in one row of the list, 64 apart, are chosen to be used up. Each touch gets
    // some frames before the next one.
    for (const float x : {360, 424, 488}) tapAt({x, 220}), play(5);
    tap("Next grade");
    ASSERT_TRUE(settled());
    for (const auto& [serial, id] : {std::pair{risen, kFinest}, {awake, kAwake}}) {
        EXPECT_EQ(gear().getMyEquipmentData(serial)->data->id, id);
        EXPECT_TRUE(gear().getMyEquipmentData(serial)->lock);
    }
}

// What takes both hands and what takes the other one: whichever comes first.
TEST_F(GearTest, AHeroHasTwoHands) {
    constexpr int kGlove = 22, kPeel = 31;
    const std::string full = "That's one hand too few.\nTake something off first.";
    for (const auto& [first, second] : {std::pair{kGlove, kPeel}, {kPeel, kGlove}}) {
        // Both orders are tried in one test, and the shop is entered in the first round alone.
        if (!floor) enterShop();
        auto* page = openPopup(new MercenaryEquipmentLayer(kBare));
        const auto piece = [this](int id) {
            const EquipmentList free = gear().getMyUnequipEquipmentDatas();
            return *std::ranges::find_if(free, [=](const auto& one) { return one.data->id == id; });
        };
        page->clickEquipment(piece(first));
        tap("Put on");
        tap("Yes");
        ASSERT_TRUE(settled());
        EXPECT_EQ(wornBy(kBare), 1);
        page->clickEquipment(piece(second));
        tap("Put on");
        EXPECT_TRUE(read(full)) << second;
        tap("OK");
        // The same piece is sent without the screen, whose own check has just stopped it. The
        // count must stay at 1, so the rule holds on the server too.
        KivoSendDataItem::callEquipGear(kBare,
                                        {{MercenaryEquipmentDataManager::kindToPartType(piece(second).data->kind),
                                          piece(second).serial}});
        ASSERT_TRUE(settled());
        EXPECT_EQ(wornBy(kBare), 1) << "nor does the server allow it";
        page->removeFromParent();
        page = openPopup(new MercenaryEquipmentLayer(kBare));
        // The next round needs both pieces free again: piece() looks only among those that nobody
        // wears, and a hand still full would spoil the first step.
        tap("Take all off");
        tap("Yes");
        ASSERT_TRUE(settled());
        page->removeFromParent();
    }
}

TEST_F(GearTest, AHeroLearnsFromThoseWhoAreUsedUp) {
    enterShop();
    const auto* heroes = CMercenaryDataManager::Instance();
    const size_t count = heroes->getInvenList().size();
    // Gives a copy, so the hero kept in "before" does not change when the training raises his
    // level.
    const auto hero = [=] { return *heroes->getMyMercenaryDataByLocalIdx(kBare); };
    const sMERCENARY before = hero();
    openPopup(new CMercenaryUpgrade(kBare), {.z = Z::inventory});
    const int64_t paid = gold();

    tap("Lv.1 Wisdom sprite");
    server.refuse("mercenarygetexp", 1);
    tap("Train");
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(heroes->getInvenList().size(), count);
    server.refuse("mercenarygetexp", 0);
    // The sprite is not tapped again: the choice made before the refusal must still stand.
    tap("Train");
    tap("Yes");
    ASSERT_TRUE(until([&] { return heroes->getInvenList().size() == count - 1; }));
    // The sprite brings him to the top level of his grade, which is ten for each grade: 20 in
    // grade 2, 30 in grade 3.
    EXPECT_EQ(hero().level, 10 * hero().grade);
    EXPECT_GT(hero().level, before.level);
    EXPECT_LE(gold(), paid);
    EXPECT_EQ(server.player()->wallet["gold"], gold());
}

// With a broken limit there is still more to learn.
TEST_F(GearTest, AHeroMayRiseAsSoonAsHisGradeAllowsIt) {
    demo::Value& own = *demo::findHero(*server.player(), kBare);
    own[demo::heroLevel] = 20;
    own[demo::heroLimits] = 1;
    demo::recruit(*server.player(), 92);
    enterShop();
    openPopup(new CMercenaryUpgrade(kBare), {.z = Z::inventory});
    tap("Lv.1 Growth sprite");
    EXPECT_TRUE(read("> A")) << "the grade to which he leads";
    tap("The next grade");
    ASSERT_TRUE(findOnFloor<CUpgradeReady>());

    // These two take both places, so the sprite tapped next finds none and the promised step stays
    // at one grade.
    tap("Lv.1 Fern");
    tap("Lv.1 Moss");
    EXPECT_TRUE(read("2 of 2 teachers"));
    tap("Lv.1 Growth sprite");
    EXPECT_TRUE(read("One grade up")) << "there is no place left for one who leads to the last grade";
    // A second tap on Fern lets her go. With one place free the sprite is taken, and Moss has to
    // leave as well.
    tap("Lv.1 Fern");
    tap("Lv.1 Growth sprite");
    EXPECT_FALSE(read("One grade up")) << "he takes the place of all others";
}

// The question before it tells the new top level, not the old one.
TEST_F(GearTest, ABrokenLimitOpensTheLevelsThatWerePromised) {
    constexpr int kBram = 1;
    enterShop();
    const auto& heroes = *CMercenaryDataManager::Instance();
    const auto bram = [&] { return heroes.getMyMercenaryDataByLocalIdx(kBram); };
    // Asks for the hero anew at each call, so the same question gives the old top level before the
    // break and the new one after it.
    const auto topLevel = [&] {
        return MercenaryAbilityManager::getInstance()->getMaxLevelByGrade(bram()->job, bram()->grade,
                                                                          bram()->limitBreakLevel);
    };
    const int before = topLevel();
    const MercenaryList teachers = heroes.getLimitBreakMercList(kBram, bram()->skillup_group);
    ASSERT_FALSE(teachers.empty());
    openPopup(new PopupLimitbreak(kBram, teachers.front()->localIndex));
    // The window has to show the level that the last check then finds: with 20 before, it promises
    // 22 and 22 it must be.
    EXPECT_TRUE(read(std::to_string(before + 2)));
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(topLevel(), before + 2);
}

TEST_F(GearTest, AHeroOfTheNextGradeKeepsHisGearAndHisPlace) {
    demo::Value& own = *demo::findHero(*server.player(), kBare);
    own[demo::heroLevel] = 20;
    own[demo::heroArranged] = 1;
    enterShop();
    // Looked up at each call instead of being kept, because the record is changed by the new
    // grade. It may be gone for a moment, so the wait below checks it before reading the grade.
    const auto hero = [] { return CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(kBare); };
    openPopup(new MercenaryEquipmentLayer(kBare));
    tap("Fill all places");
    tap("Yes");
    ASSERT_TRUE(until([this] { return wornBy(kBare) == 7; }));
    findOnFloor<MercenaryEquipmentLayer>()->BackToGamePlay();

    // Too big for a signed 32-bit number, which ends at 2147483647, so a time cut short on the way
    // would show up in the comparison below.
    constexpr int64_t kBack = 4000000000;
    CMercenaryDataManager::Instance()->setMercenaryWork(kBare, true, kBack);
    // Read after the gear is on, so that what dressing may cost does not count as the price of the
    // grade.
    const int64_t before = gold();
    openPopup(new CUpgradeReady(kBare), {.z = Z::inventory});
    tap("Lv.1 Growth sprite");  // who leads up to the last grade
    tap("8,000");  // the price, on the key
    EXPECT_TRUE(read("In the new grade, level 20 becomes 1.\nAll the way up to grade A?"))
        << "nobody gives up his levels unasked";
    tap("Yes");
    ASSERT_TRUE(until([&] { return hero() && hero()->grade == 4; }));
    ASSERT_TRUE(answered());
    EXPECT_EQ(hero()->level, 1);
    EXPECT_TRUE(hero()->isArranged);
    EXPECT_EQ(hero()->endTime, kBack) << "the way home is as long as it was";
    EXPECT_EQ(wornBy(kBare), 7);
    EXPECT_TRUE(read(KivoUtility::getPriceString(CMercenaryDataManager::getTotalRate(kBare, RATE_BATTLE_POINT))))
        << "his new card counts it";
    EXPECT_LT(gold(), before);
    EXPECT_EQ(server.player()->wallet["gold"], gold());
}

// Whoever waits for the pieces is told also when the answer never comes; the pieces stay, and are asked for again.
TEST_F(GearTest, KeepsNobodyWaitingForALostList) {
    enterShop();
    // Nothing may be under way any more, or a late request would spoil the count of those asked
    // for below.
    ASSERT_TRUE(answered());
    const size_t pieces = gear().getMyEquipmentDatas().size();
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(1);
    // The lost answer comes first and the good one second, since the second round lives on what
    // the first one leaves behind.
    for (const bool isLost : {true, false}) {
        server.changeAnswers([isLost](std::string answer) { return isLost ? "the server failed" : answer; });
        // Only the first round marks the list as changed. That the second one sends a request all
        // the same shows that a lost answer leaves the list still to be fetched.
        if (isLost) gear().setDataChanged(true);
        const int before = server.asked("equipment_list");
        int told = 0;
        gear().initMyEquipment({KivoGameData::sharedData(), [&] { ++told; }});
        // Nobody is told at once, while the request is still on its way. The call must come with
        // its end, good or bad, and just one time.
        EXPECT_EQ(told, 0);
        ASSERT_TRUE(until([&] { return told > 0; }));
        EXPECT_EQ(told, 1);
        EXPECT_EQ(gear().getMyEquipmentDatas().size(), pieces);
        EXPECT_EQ(server.asked("equipment_list"), before + 1);
    }
    // After the good answer the list is up to date, so asking again must open no request.
    gear().initMyEquipment({KivoGameData::sharedData(), [] {}});
    EXPECT_FALSE(KivoSendData::isOpen("equipment_list"));
}
