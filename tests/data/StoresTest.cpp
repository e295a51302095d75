// The stores that follow rules of their own, over small tables.
#include <gtest/gtest.h>

#include <set>

#include "core/Json.h"
#include "data/cKivoPlistManager.h"
#include "data/effects/DecoEffectDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/games/AdviceQuizDataManager.h"
#include "data/games/CounsellingDataManager.h"
#include "data/items/LicenseMtrlDropManage.h"
#include "data/levels/ShopClassManager.h"
#include "data/levels/ShopClassMentManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "data/staff/CostumeManager.h"
#include "data/staff/NpcManager.h"
#include "data/texts/TipDescManager.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"
#include "state/NoticeDataManager.h"
#include "state/RWSocialUserData.h"
#include "state/collections/CollectInven.h"
#include "state/furniture/FurnitureInven.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/items/TrainingInven.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/orders/EventFournitureDataManager.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/riders/RiderInven.h"
#include "state/staff/CostumeInven.h"

namespace {

// Writes a table: the names of its columns, then its rows, with "-" for a cell that is not there.
void table(const std::string& file, const std::vector<std::vector<std::string>>& lines) {
    // The first line holds the column names, so rows start at 1, and no row may be longer than
    // that line. Cells are taken as they stand, so unlike in writeTable they may be empty or
    // contain blanks. The file name needs its ending here.
    std::string xml = "<plist><array>";
    for (size_t row = 1; row < lines.size(); ++row) {
        xml += "<dict>";
        for (size_t i = 0; i < lines[row].size(); ++i)
            if (lines[row][i] != "-") xml += "<key>" + lines[0][i] + "</key><string>" + lines[row][i] + "</string>";
        xml += "</dict>";
    }
    engine::files::write("Plist/" + file, xml + "</array></plist>");
}

// Has to run after the tables are written; until then the stores know nothing of the new rows.
void load() { cKivoPlistManager::GetInstance()->loadAllPlistFiles(); }

// Fetches the shared object anew at each call, because logging in as somebody else, as a test
// below does, removes it and creates another. A reference kept across that would dangle.
KivoGameData& player() { return *KivoGameData::sharedData(); }

std::vector<int> numbersOf(const FurnituresManager::List& list) {
    std::vector<int> numbers;
    for (const FurnitureData* piece : list) numbers.push_back(piece->objectNum);
    return numbers;
}

using Numbers = std::vector<int>;

}  // namespace

// Pieces 1 to 3 differ in price type, and piece 4 is kept out of the shop by its view of -1. It
// still appears in the plain list by kind, which does not look at that column.
TEST(Stores, ListFurnitureAsTheShopShowsIt) {
    player().setM_level(4);
    table("ShopItems.plist",
          {{"ObjectNum", "Kind", "SortNum", "Price_type", "New", "heartsort", "sub_category", "view"},
           {"1", "2", "5", "0", "0", "0", "1", "0"},
           {"2", "2", "5", "3", "1", "2", "1", "0"},
           {"3", "2", "3", "2", "0", "1", "2", "0"},
           {"4", "2", "9", "0", "0", "0", "1", "-1"}});
    load();
    const auto* shop = FurnituresManager::getInstance();
    EXPECT_EQ(numbersOf(shop->getListByKind(2)), (Numbers{3, 2, 1, 4})) << "of equal ones the later comes first";
    EXPECT_EQ(numbersOf(shop->getListByKindBuyType(true, 2, buyForMoney)), (Numbers{3, 1}));
    // Without inShop only price type 0 counts as sold for money. In the shop type 2 joins it, so
    // piece 3, which has that type, stands in the money list as well as in the one for hearts.
    EXPECT_EQ(numbersOf(shop->getListByKindBuyType({.kind = 2})), (Numbers{1}));
    EXPECT_EQ(numbersOf(shop->getListByKindBuyType({.kind = 2, .inShop = true})), (Numbers{3, 1}));
    EXPECT_EQ(numbersOf(shop->getListByKindBuyType({.kind = 2, .buyType = buyForHearts})), (Numbers{3, 2}));
    EXPECT_TRUE(shop->isProductUnlockFurniture(2, 3));

    using Tab = FurnituresManager::Tab;
    EXPECT_EQ(FurnituresManager::getKindIdxFromList(53, true), (Tab{2, 2}));
    EXPECT_EQ(FurnituresManager::getKindIdxFromList(2, false), (Tab{1, 0}));
    // A kind that belongs to no tab gives -1 for both places, so callers have to check before they
    // use them as indexes.
    EXPECT_EQ(FurnituresManager::getKindIdxFromList(99, true), (Tab{-1, -1}));

    auto* storage = FurnitureInven::getInstance();
    storage->set(3, 2);
    // The argument is the piece, not an amount: one more of piece 3 makes 3, not 5.
    storage->addAmount(3);
    // A count of 0 keeps its entry, so the list by kind below has two members. Piece 77 has no
    // table row and is not stored.
    storage->set(1, 0);
    storage->set(77, 5);
    EXPECT_EQ(storage->get(3)->count, 3);
    EXPECT_EQ(storage->get(77), nullptr);
    EXPECT_EQ(storage->getListByKind(2).size(), 2u);
    EXPECT_EQ(storage->getListByKindBuyType({.kind = 2, .location = 1}).size(), 1u);
    EXPECT_TRUE(storage->getListByKindBuyType({.kind = 2}).empty()) << "none of it is left";
}

// A second less, and the server refuses the batch.
TEST(Stores, ReckonTheTimeOfAFasterOvenAsTheServerDoes) {
    struct Row {
        int saved;
        int64_t whole, left;
    };
    // The whole time less the saved percentage: 20 percent off 3600 leaves 2880. In floating point
    // 1 - 0.8 comes out slightly below 0.2, so 1805 seconds would give just under 361 and lose a
    // second when cut to a whole number.
    for (const Row& row : {Row{0, 3600, 3600}, {10, 600, 540}, {20, 3600, 2880}, {60, 180, 72}, {80, 1805, 361}}) {
        FurnitureData oven;
        oven.timeBonus = row.saved;
        EXPECT_EQ(oven.productionTime(row.whole), row.left) << row.saved;
    }
}

TEST(Stores, KeepTheClothesThatEverybodyOwnsOutOfTheWardrobe) {
    // Row 1 is the free top that everybody has. Row 3 is free too but belongs in the shop's list,
    // so price alone doesn't decide. Row 5 has no kind and is left out of the list.
    table("cloth.plist", {{"No", "kind", "type", "gender", "buyCash", "buyGold", "SortNum", "Onepiece"},
                          {"1", "9", "81", "1", "0", "0", "1", "0"},
                          {"2", "9", "5", "1", "0", "100", "3", "0"},
                          {"3", "10", "6", "1", "0", "0", "9", "0"},
                          {"4", "9", "7", "1", "5", "0", "2", "1"},
                          {"5", "-", "8", "1", "5", "0", "2", "1"}});
    load();
    const auto* clothes = CostumeManager::getInstance();
    ASSERT_TRUE(clothes->getDefaultCostume(1, partTop));
    EXPECT_EQ(clothes->getDefaultCostume(1, partTop)->number, 1);
    // The default piece is reached through getDefaultCostume and not by its number, which keeps it
    // out of the lists and the wardrobe.
    EXPECT_EQ(clothes->getItemByID(1), nullptr);
    const auto list = clothes->getList(1);
    ASSERT_EQ(list.size(), 3u);
    // Row 3 leads despite its sort number of 9, because it costs nothing. The paid ones follow by
    // sort number, 2 before 3.
    EXPECT_EQ(list[0]->number, 3) << "free ones first";
    EXPECT_EQ(list[1]->number, 4);
    EXPECT_EQ(clothes->getListByKind(1, costumeOnePiece, true).size(), 1u);
    // Row 4 has the same kind as row 2 but is marked as a one-piece, so it is not counted among
    // the tops.
    EXPECT_EQ(clothes->getListByKind(1, costumeTop, true).size(), 1u);

    auto* wardrobe = CostumeInven::getInstance();
    wardrobe->add(2, 1);
    // A number without a table row is ignored.
    wardrobe->add(99, 1);
    ASSERT_EQ(wardrobe->getList().size(), 1u);
    // Kind and type name the piece here, 9 and 5 for number 2. Wearing two while owning one is
    // refused and leaves the worn count at 0.
    wardrobe->onDP(9, 5, 2);
    EXPECT_EQ(wardrobe->getCostume(2)->worn, 0);
    wardrobe->onDP(9, 5, 1);
    EXPECT_TRUE(CostumeManager::isOwn(*clothes->getItemByID(2)));
    // The one piece he owns is being worn, so he owns it while none is left in the wardrobe.
    EXPECT_FALSE(CostumeManager::isExiestInven(*clothes->getItemByID(2)));
    // Two are free afterwards, although one was worn before.
    wardrobe->set(9, 5, 2);
    EXPECT_EQ(wardrobe->getCostume(2)->qty_inven(), 2);
}

TEST(Stores, GiveAShopClassItsStars) {
    // Step 2 names a single threshold for its five stars, so a reader that trusts star_num would
    // run past the end of the list.
    table("shopstep.plist", {{"step", "start", "end", "star_num", "star_grade"},
                             {"1", "1", "9", "3", "10,20,30,40,50,60"},
                             {"2", "10", "20", "5", "7"}});
    table("shopment.plist", {{"lvl", "ment", "ment_low"}, {"1", "one", "a,,a"}});
    load();
    const auto* classes = ShopClassManager::getInstance();
    EXPECT_EQ(classes->getItemByLevel(21), nullptr);
    // Levels 7 and 8 belong to the same step with three stars, yet stars start at level 8.
    EXPECT_EQ(classes->getMaxStarNumByLevel(7), 0);
    EXPECT_EQ(classes->getMaxStarNumByLevel(8), 3);
    EXPECT_EQ(classes->getMaxLevel(), 20);
    player().setM_level(8);
    player().setM_ShopRank(3);
    EXPECT_EQ(classes->getComputedStarNumber(8), 0);
    EXPECT_EQ(classes->getComputedStarNumber(10), 0) << "four thresholds are missing";
    EXPECT_FALSE(classes->showCriticBuffCut());
    // The draw is random, but the empty text between the commas is dropped, so "a" is the one
    // possible result. The row has no text for mentHigh, which gives an empty string.
    EXPECT_EQ(ShopClassMentManager::getInstance()->getRandomMentByLevel(1, mentLow), "a");
    EXPECT_EQ(ShopClassMentManager::getInstance()->getRandomMentByLevel(1, mentHigh), "");
}

TEST(Stores, DrawTheMerchantsOffers) {
    // The level has to be 3, as both merchants' group tables have a row for that level alone.
    player().setM_level(3);
    table("Trade_slot.plist", {{"level", "Slot"}, {"1", "2"}, {"2", "3"}});
    table("Trade_slot_NPC.plist", {{"lev", "group"}, {"3", "2,1,2"}});
    table("CityMerchant_slot_NPC.plist", {{"lev", "group"}, {"3", "1"}});
    table("Trade_slot_NPCitem.plist", {{"group", "item_kind", "item_no", "item_qty", "item_cost"},
                                       {"1", "1", "11", "1", "5"},
                                       {"2", "1", "21", "1", "5"},
                                       {"2", "1", "22", "1", "5"},
                                       {"2", "1", "23", "1", "5"}});
    load();
    auto* market = MarketSlotDataManager::getInstance();
    auto offer = market->getNpcMarketItemListByLevel();
    // Groups "2,1,2" ask for two pieces of group 2 and one of group 1. The two from group 2 come
    // first and must differ; group 1 has just number 11, so the last offer is certain.
    ASSERT_EQ(offer.size(), 3u);
    EXPECT_EQ(offer[0].group, 2);
    EXPECT_NE(offer[0].number, offer[1].number);
    EXPECT_EQ(offer[2].number, 11);
    // The city merchant draws from group 1 alone. He can offer number 11 here because the other
    // merchant's list has not been set yet.
    EXPECT_EQ(market->getCityMerchantItemList().size(), 1u);
    market->setNpcSellItemList(offer);
    EXPECT_TRUE(market->getCityMerchantItemList().empty()) << "the other merchant has it";
    // An offer matches when its price does too: the same piece at 6 instead of 5 is turned down.
    EXPECT_TRUE(market->isOriginData(1, 11, 1, -1, 5));
    EXPECT_FALSE(market->isOriginData(1, 11, 1, -1, 6));

    market->setMarketSlotLevel(1);
    auto* stall = MarketItemDataManager::getInstance();
    MarketItemData sale;
    // Slots count from one while the list counts from zero, so slot 2 lies at index 1.
    sale.slot = 1, sale.state = MarketItemData::kSold, sale.isAdvertised = 1, sale.advertTime = 0;
    stall->createMarketSlotData({sale});
    // Level 1 opens two slots, and a third, locked one is shown after them as the next to open.
    ASSERT_EQ(stall->getMarketList().size(), 3u);
    EXPECT_EQ(stall->getMarketList()[0].state, MarketItemData::kEmpty);
    EXPECT_EQ(stall->getMarketList()[2].state, MarketItemData::kLocked);
    EXPECT_TRUE(stall->checkSoldOutItem());
    market->setMarketSlotLevel(9);
    // Level 9 lies beyond the table, whose last row opens three slots. The locked one opens, and
    // no further locked slot is added behind it.
    stall->createNewSlot();
    EXPECT_EQ(stall->getMarketList().size(), 3u) << "there is no higher level";
    EXPECT_EQ(stall->getMarketList()[2].state, MarketItemData::kEmpty);
}

TEST(Stores, CountWrongPinsForOneDay) {
    // The clock is pinned to a date inside a month, so that today + 1 is a valid date and equals
    // the day reached by adding 86400 seconds.
    constexpr int64_t kNoon = 1608552000, kDay = 86400;
    engine::setClock(kNoon);
    const int today = KivoUtility::getCurrentDate();
    // Entries read stall, count and day. The one for 5 carries another day and counts as 0; the
    // one for 7 has no day at all, and the reader has to cope with it.
    engine::settings::set("PASSWORDINPUTDATA",
                          "2/3/" + std::to_string(today) + ",5/1/" + std::to_string(today + 1) + ",7/1");
    auto* stall = MarketItemDataManager::getInstance();
    EXPECT_EQ(stall->getWorngPassInputCount(2), 3);
    EXPECT_EQ(stall->getWorngPassInputCount(5), 0);
    EXPECT_EQ(stall->setWrongPassInputRecodeAndReturnCount(2), 4);
    engine::setClock(kNoon + kDay);
    EXPECT_EQ(stall->getWorngPassInputCount(2), 0);
    EXPECT_EQ(stall->setWrongPassInputRecodeAndReturnCount(2), 1);
    // The entry for stall 5 bears this very date, yet is gone: the write on the day before kept
    // only entries of its own day.
    EXPECT_EQ(engine::settings::text("PASSWORDINPUTDATA"), "2/1/" + std::to_string(today + 1));
}

TEST(Stores, KeepAPaidAdvertForWhoeverPaid) {
    auto* stall = MarketItemDataManager::getInstance();
    // Replaces the whole shared game data, as a change of account does, so a paid advert survives
    // only if it is kept outside that object and under the user's ID.
    const auto logIn = [](const char* id) {
        KivoGameData::removesharedData();
        KivoGameData::sharedData()->setUserID(id);
    };
    logIn("12");
    stall->payAdvert();
    logIn("13");
    EXPECT_FALSE(stall->hasPaidAdvert());
    // User 13 has none to use, and this must not spend the one of user 12. His own payment
    // afterwards must not overwrite it either.
    stall->usePaidAdvert();
    stall->payAdvert();
    logIn("12");
    EXPECT_TRUE(stall->hasPaidAdvert());
    stall->usePaidAdvert();
    EXPECT_FALSE(stall->hasPaidAdvert());
}

TEST(Stores, PutTheMerchantAmongTheAdverts) {
    // What each place shows: a number, the merchant (M) or nothing (-).
    const std::vector<std::string> layouts{"--M", "0-M", "01M", "01M2", "01M2-3", "01M2-34"};
    auto* news = MarketNewsDataManager::getInstance();
    for (size_t count = 0; count < layouts.size(); ++count) {
        std::string layout;
        for (const MarketNewsData& one : news->getKioskNewsListWithMerchant())
            layout += one.isBlank ? "-" : one.owner == MarketNewsData::kMerchant ? "M" : std::to_string(one.owner);
        EXPECT_EQ(layout, layouts[count]);
        // The owner is the number of adverts added before, so the layout shows their order. The
        // new one is added after the check, for the next round.
        MarketNewsData next;
        next.owner = static_cast<int>(count);
        news->addNewsItem(next);
    }
}

TEST(Stores, FollowTheRidersTasks) {
    player().setM_level(2);
    table("rider.plist", {{"rider_num", "Name"}, {"1", "Theo"}, {"2", "Ivy"}});
    table("deliverylist.plist", {{"Task_Num", "rider_num", "level", "reward_type", "reward_ID"},
                                 {"1", "1", "-", "1", "7"},
                                 {"2", "1", "3", "1", "8"}});
    load();
    auto* riders = RiderInven::getInstance();
    const int64_t now = player().get_totalsecond();
    // The time is the end of the task: one second ago means finished, a minute ahead means
    // working. Rider 3 has no table row and is not taken in.
    riders->add(1, 10, true, 5, now - 1, 3, 4);
    riders->add(2, 20, true, 5, now + 60, 3, 4);
    riders->add(3, 30, true, 0, 0, 0, 0);
    ASSERT_EQ(riders->getListSize(), 2);
    EXPECT_EQ(riders->getRider(1)->state, InvenRiderInfo::kFinished);
    EXPECT_EQ(riders->getRider(2)->state, InvenRiderInfo::kWorking);
    riders->add(1, 10, false, 6, now + 60, 3, 4);
    EXPECT_EQ(riders->getRider(1)->state, InvenRiderInfo::kFinished) << "only answers about tasks change it";
    EXPECT_EQ(riders->getWorkingList().size(), 1u);
    // Task 2 asks for level 3 while the player has 2, so one of the rider's two tasks is listed.
    // The check by item still finds reward 8, which belongs to task 2.
    EXPECT_EQ(RiderTaskDataManager::getInstance()->getRiderTaskDataByID(1).size(), 1u);
    EXPECT_TRUE(RiderTaskDataManager::getInstance()->isChainShopOpenCheckByItem(1, 1, 8));
}

TEST(Stores, AskAnyRiddleByChance) {
    table("selectment.plist", {{"ment_num", "ment1"}, {"1", "Flute"}, {"2", "Snail"}, {"3", "Ring"}, {"4", "Moon"}});
    load();
    Numbers asked;
    // With four riddles drawn evenly, the chance that 200 draws miss one, or that no two
    // neighbours are equal, is far below one in a billion billion. A failure therefore points to
    // the picker, not to bad luck.
    for (int i = 0; i < 200; ++i) asked.push_back(AdviceQuizDataManager::getInstance()->getRandomSelectItem()->id);
    EXPECT_EQ(std::set(asked.begin(), asked.end()).size(), 4u);
    EXPECT_NE(std::ranges::adjacent_find(asked), asked.end()) << "also the one before";
}

TEST(Stores, AnswerWithoutRows) {
    const auto* talks = CounsellingDataManager::getInstance();
    // These four calls come before the test writes its tables, and with nothing to pick from a
    // random choice has to give null rather than index an empty list.
    EXPECT_EQ(talks->getRandomSelectItem(-1), nullptr);
    EXPECT_EQ(TipDescManager().pickDescription(), nullptr);
    EXPECT_EQ(NpcManager::getInstance()->getNpcDataCanHire(9, -1), nullptr);
    EXPECT_EQ(MarketSlotDataManager::getInstance()->getNpcMarketItemByGroup(1), nullptr);

    table("deco_effect.plist", {{"ObjectNum", "Crow_freefly"}, {"1", "-1"}, {"2", "7,8"}});
    table("collect.plist", {{"num"}, {"4"}});
    table("NPC.plist", {{"npc_id", "gender"}, {"-", "0"}, {"3", "0"}, {"4", "-"}});
    load();
    // -1 stands for no animations and gives four zeros. For piece 2 the size of the shop decides
    // how many are used: one at 12, both at 30.
    EXPECT_EQ(DecoEffectDataManager::getInstance()->getFreeFlyAniByShopSize(1, 30), (Numbers{0, 0, 0, 0}));
    EXPECT_EQ(DecoEffectDataManager::getInstance()->getFreeFlyAniByShopSize(2, 12), (Numbers{7}));
    EXPECT_EQ(DecoEffectDataManager::getInstance()->getFreeFlyAniByShopSize(2, 30), (Numbers{7, 8}));
    const auto& people = NpcManager::getInstance()->all();
    // The row without a number keeps its place in the list and reads as 1 despite its 0. A missing
    // gender reads as 2, so it can be told from a written 0.
    EXPECT_EQ((Numbers{people[0].gender, people[1].gender, people[2].gender}), (Numbers{1, 0, 2}));

    auto* gathered = CollectInven::getInstance();
    gathered->add(4, 3);
    // Asking for four of three takes nothing. Taking exactly three removes the entry, so get gives
    // null and not a count of 0.
    gathered->consume(4, 4);
    EXPECT_EQ(gathered->get(4)->count, 3);
    gathered->consume(4, 3);
    EXPECT_EQ(gathered->get(4), nullptr);
}

TEST(Stores, AddToTheBoostThatRuns) {
    auto* buffs = StandBuffDataManager::getInstance();
    const int64_t now = player().get_totalsecond();
    // The boost ended 100 seconds ago. A new day has to count from now, giving 86400 seconds, not
    // 86300 from the old end.
    buffs->setMercExpBoostEnd(now - 100);
    EXPECT_FALSE(buffs->isOnBoost());
    buffs->addBoostDays(1);
    EXPECT_EQ(buffs->getMercExpBoostRemainTime(), 86400);
    // While a boost runs, days are added to its end: one day and two more make three.
    buffs->addBoostDays(2);
    EXPECT_EQ(buffs->getMercExpBoostRemainTime(), 3 * 86400);
    EXPECT_EQ(StandBuffDataManager::getMercExpBuffItem(2)->price, 300);
}

TEST(Stores, HangUpTheServersNoticesAnewEachTime) {
    auto* board = NoticeDataManager::getInstance();
    const auto first = parseJson(R"([["http://a/1.png", "x"], ["http://a/2.png", "y"]])"),
               second = parseJson(R"([["http://a/3.png"]])"), none = parseJson("[]");
    // The same answer twice must leave two notices, not four, since each answer replaces the list.
    for (const auto* answer : {&first, &first}) board->setNotices(*answer);
    EXPECT_EQ(board->getNoticeList().size(), 2u);
    board->setNotices(second);
    // An empty answer leaves the earlier notices hanging, so the one from before is still there.
    // It came without a second text, which is accepted too.
    board->setNotices(none);
    ASSERT_EQ(board->getNoticeList().size(), 1u);
    EXPECT_EQ(board->getNoticeList()[0].pictureFile(), "3.png");
}

TEST(Stores, BoostTheShopWhileResearchRuns) {
    table("Lab_Boost_Ability.plist", {{"ability_id", "effect_value"}, {"1", "10"}, {"2", "20"}});
    // Boosts 1 and 2 share type 6, which makes them rivals. Boosts 3 and 4 are unique and depend
    // on tickets.
    table("Lab_Boost.plist", {{"boost_id", "type", "unique", "gem", "ability"},
                              {"1", "6", "0", "[[6,12,0],[1,5,20]]", "[1]"},
                              {"2", "6", "0", "-", "[2,1]"},
                              {"3", "7", "1", "-", "[2]"},
                              {"4", "8", "1", "-", "[]"}});
    load();
    auto* laboratory = LaboratoryManager::getInstance();
    // The need [6,12,0] asks for an amount of 0 and is dropped, which leaves one of the two.
    EXPECT_EQ(laboratory->getResearchDataByNumber(1)->needs, (std::vector<std::array<int, 3>>{{1, 5, 20}}));
    // One ticket for boost 3 and none for boost 4, so 4 is not offered. Using up the ticket takes
    // 3 off the list as well.
    laboratory->addUniqueBoost(3, 1);
    laboratory->addUniqueBoost(4, 0);
    Numbers offered;
    for (const ResearchData* row : laboratory->getResearchTaskList()) offered.push_back(row->number);
    EXPECT_EQ(offered, (Numbers{3, 1, 2})) << "those for a ticket come first";
    EXPECT_EQ(laboratory->consumeBoostTicket(3), 0);
    EXPECT_EQ(laboratory->getResearchTaskList().size(), 2u);

    const int64_t now = player().get_totalsecond();
    // The end time itself no longer counts: a boost that ends now is over.
    laboratory->addDoingResearchData(3, now - 10, now, {});
    EXPECT_FALSE(laboratory->isOnResearchBuff(ResearchData::kMachineTime)) << "it has just ended";
    laboratory->addDoingResearchData(2, now, now + 60, {});
    EXPECT_FALSE(laboratory->checkResearchCanDo(2));
    // Boost 1 is not running, but boost 2 of the same type is, and that blocks it. The store still
    // takes in data for 1 below.
    EXPECT_FALSE(laboratory->checkSameEffectBoost(1));
    laboratory->addDoingResearchData(1, now, now + 60, {});
    // Boost 2 lists ability 2 first, worth 20. Adding its second ability would give 30, and boost
    // 1 would bring 40.
    EXPECT_EQ(laboratory->getBuffRate(6), 20) << "that of the first one, not their sum";
    EXPECT_EQ(laboratory->getBuffRate(8), 0);
}

TEST(Stores, KeepMaterialOrdersInTheirBoxes) {
    auto* orders = MtrlOrderManager::getInstance();
    player().set_iMtrlOrderBoxCount(2);
    orders->removeAllOrderData();
    // Asking for an empty box also reserves it, so repeated calls give 0, then 1, then -1 when
    // both are taken. Braces evaluate their entries from left to right, which the expected order
    // relies on.
    EXPECT_EQ((Numbers{orders->getEmptyBoxIndex(), orders->getEmptyBoxIndex(), orders->getEmptyBoxIndex()}),
              (Numbers{0, 1, -1}));
    // Gives back the reservation of box 1, so the next request gets it again.
    orders->cancelPrevOrder(1);
    EXPECT_EQ(orders->getEmptyBoxIndex(), 1);
    orders->setOrder({.orderId = 70, .gradeIndex = 1, .orderMtrlNo = 3, .quantity = 10, .boxIndex = 1});
    // Two boxes are open, so an order for box 12 is not stored.
    orders->setOrder({.orderId = 71, .boxIndex = 12});
    EXPECT_FALSE(orders->getItemByOrderID(71));
    orders->removeOrderByOrderID(70, 0);
    ASSERT_TRUE(orders->getItemByOrderID(70)) << "it lies in another box";
    orders->removeOrderByOrderID(70, 1);
    // Box 0 is still reserved from the first request, so the box just emptied is the next one.
    EXPECT_EQ(orders->getEmptyBoxIndex(), 1) << "the box stays open";
}

TEST(Stores, CallForAnEventWhileThereIsSomethingToDo) {
    using Page = EventFourniturePageData;
    auto* events = EventFournitureDataManager::getInstance();
    // Five of material 3 are in the bag, and the cases below ask for five or six.
    InventoryItemDataManager::getInstance()->set({1, InventoryItemData::kOrderedMaterials, 3, 5});
    const int64_t later = KivoUtility::getCurrentTimeSecond() + 60;
    struct Case {
        const char* what;
        int wanted;
        bool isPacked;
        int state;
        int64_t end;
        bool isCalled;
    } const cases[] = {
        {"enough", 5, false, Page::kOpen, later, true},   {"too little", 6, false, Page::kOpen, later, false},
        {"packed", 5, true, Page::kOpen, later, false},   {"all packed", 5, true, Page::kDone, later, true},
        {"sent", 5, true, Page::kRewarded, later, false}, {"too late", 5, false, Page::kOpen, later - 120, false}};
    for (const Case& one : cases) {
        Page page{.state = one.state, .endTime = one.end};
        page.missions = {
            {.kind = InventoryItemData::kOrderedMaterials, .itemId = 3, .count = one.wanted, .done = one.isPacked}};
        events->setPages({page});
        EXPECT_EQ(events->isNewMarksForEventOrder(), one.isCalled) << one.what;
    }
}

TEST(Stores, LetThePlayerWorkForOneFriendADay) {
    table("Trainning.plist", {{"TrainningNum", "Value1", "Value2"}, {"1", "5", "9"}, {"2", "7", "7"}, {"3", "1", "1"}});
    load();
    auto* work = TrainingInven::getInstance();
    work->add(1, 1);
    // A second add for the same training is ignored, so the reward stays at Value1 of the row, 5,
    // and does not become 9.
    work->add(1, 2);
    EXPECT_EQ(work->getTraining(1)->reward(), 5) << "he has it already";
    for (const int training : {1, 2, 3}) work->setFriend(training, 2);
    work->setFriendTraining(1, 70, "");
    Numbers trainings;
    for (const InvenTrainingInfo& one : work->getListFriend()) trainings.push_back(one.trainingNum);
    EXPECT_EQ(trainings, (Numbers{2, 3, 1})) << "the one that is given comes last";

    const std::string today = "201221120000";
    player().setM_todayDate("201221180000");
    RWSocialUserData::sharedRWSocialUserData()->setUserId("12");
    const auto canWorkAfter = [&](int state, int64_t worker, const std::string& date) {
        InvenReceiveRequestTrainingInfo request;
        request.state = state, request.workerNo = worker, request.dateText = date;
        // Clears the requests of the case before, so that each one is judged alone.
        work->clearListReceiveRequestTraining();
        work->CheckIsCanAlba(request);
        return work->canAlba;
    };
    // The player is number 12. His own running work blocks him, while that of number 13 does not.
    // Finished work blocks him for the rest of its day and no longer, as the date from January
    // shows.
    EXPECT_FALSE(canWorkAfter(TrainingRequest::kWorking, 12, today));
    EXPECT_TRUE(canWorkAfter(TrainingRequest::kWorking, 13, today));
    EXPECT_FALSE(canWorkAfter(TrainingRequest::kComplete, 12, today));
    EXPECT_TRUE(canWorkAfter(TrainingRequest::kComplete, 12, "200101120000"));
}

TEST(Stores, DropMaterialsWhereAPlayerCleans) {
    // Chances of 0 and 100 make the draws certain. Level 7 lies in both rows, and as the first
    // gives nothing in the player's own shop, the drop must come from the second.
    table("dropBase.plist", {{"lowlevel", "uplevel", "myChance", "friendChance", "random", "have"},
                             {"1", "10", "0", "0", "100", "0"},
                             {"5", "20", "100", "0", "0", "0"}});
    table("recipe_mtrl.plist", {{"mtrlNum"}, {"1"}, {"8"}, {"9"}});
    table("recipe.plist",
          {{"RecipeNum", "lv", "limit_level", "mtrl"}, {"1", "1", "3", "8,8,8"}, {"2", "1", "12", "9,9,9"}});
    load();
    const auto* drops = LicenseMtrlDropManage::getInstance();
    EXPECT_EQ(drops->getDropItemByLevel(7, tItemDrop::ownShop)->mtrlNum, 1) << "he has no recipe yet";
    for (const int recipe : {1, 2}) RecipeInven::getInstance()->set(recipe, 1, 0);
    // Material 9 belongs to recipe 2 with limit level 12, material 8 to recipe 1 with limit level
    // 3, so the earlier recipe has no part in the draw.
    EXPECT_EQ(drops->getDropItemByLevel(7, tItemDrop::ownShop)->mtrlNum, 9) << "of his latest recipes";
    // The chance in a friend's shop is 0 in both rows, and level 25 lies outside both ranges, so
    // neither gives a drop.
    EXPECT_FALSE(drops->getDropItemByLevel(7, tItemDrop::friendShop));
    EXPECT_FALSE(drops->getDropItemByLevel(25, tItemDrop::ownShop));
}
