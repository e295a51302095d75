// A life in the shop, from the first roll to a level at which everything is open. Each deal is booked by the server, and
// after each the game shows what the server has.
#include <map>
#include <sstream>

#include "engine/Random.h"
#include "map/furniture/CFurnitureField.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/CheckingManager.h"
#include "network/KivoSendDataClerk.h"
#include "network/KivoSendDataFourniture.h"
#include "network/KivoSendDataGuild.h"
#include "network/KivoSendDataItem.h"
#include "network/KivoSendDataMarket.h"
#include "network/KivoSendDataMercenary.h"
#include "network/KivoSendDataRecipe.h"
#include "network/KivoSendDataRider.h"
#include "network/KivoSendDataSocial.h"
#include "network/KivoSendDataStand.h"
#include "network/KivoSendDataUser.h"
#include "network/WorldMapNetworkHelper.h"
#include "scene/DemoGame.h"
#include "server/KeptPlayer.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/recipes/RecipeInven.h"
#include "tests/ui/Shown.h"

class LifeTest : public DemoGame {
protected:
    static constexpr int kRolls = 501, kBaguettes = 502, kSugar = 2, kWheat = 1, kJoon = 2, kTheo = 1, kLotte = 2003;

    LifeTest() : DemoGame(builtWorld(), "new") {
        engine::seedRandom(3);
        server.player()->isNew = false;
        server.player()->tutorial = 27;   // the lessons have a test of their own
        enterShop();
        CheckingManager::getInstance()->check_reset();   // nobody else earns anything
        KivoRuleData::sharedData()->m_chance_accident = 0;
        oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
        stand = CFurnitureMng::sharedMng()->first<FurnitureFuncStand>([](const auto&) { return true; });
    }

    static std::string told(int64_t gold, int64_t cash, int64_t exp, int64_t level, size_t heroes,
                            const std::map<std::pair<int64_t, int64_t>, int64_t>& bag) {
        std::ostringstream text;
        text << gold << " gold, " << cash << " gems, " << exp << " exp, level " << level << ", " << heroes << " heroes";
        for (const auto& [item, count] : bag)
            if (count > 0) text << ", " << item.first << "/" << item.second << " x" << count;
        return text.str();
    }
    std::string shown() const {
        std::map<std::pair<int64_t, int64_t>, int64_t> bag;
        for (const InventoryItemData& item : InventoryItemDataManager::getInstance()->items())
            bag[{item.type, item.id}] += item.quantity;
        return told(player.getM_gold(), player.getM_cash(), player.getM_Exp(), player.getM_level(),
                    CMercenaryDataManager::Instance()->getInvenList().size(), bag);
    }
    std::string booked() {
        const auto shop = server.player();
        std::map<std::pair<int64_t, int64_t>, int64_t> bag;
        for (const demo::Value& item : shop->inventory)
            bag[{demo::numberOf(item[1]), demo::numberOf(item[2])}] += demo::numberOf(item[3]);
        return told((*shop)["gold"], (*shop)["cash"], (*shop)["exp"], (*shop)["level"], shop->more["heroes"].size(), bag);
    }

    // The server keeps nothing of what it refuses.
    std::string kept() {
        std::string all;
        for (const auto& [name, value] : demo::toKeep(*server.player()))
            if (name != "player.lastSeen" && name != "player.activityVector") all += value + "\n";
        return all;
    }
    void settle() {
        for (int round = 0; round < 2; ++round) {
            ASSERT_TRUE(answered());
            for (UIBasePopup* popup : ::shown<UIBasePopup>(engine::runningScene())) popup->BackToGamePlay();
            play(90);   // a stand is filled for a while
        }
    }
    template <class Ask>
    void deal(const char* what, Ask ask) {
        SCOPED_TRACE(what);
        const std::string before = kept();
        ask();
        settle();
        EXPECT_TRUE(kept() != before) << "the server has refused it";
        EXPECT_EQ(shown(), booked());
    }
    void pass(int64_t seconds) {
        server.advance(seconds);
        settle();
    }
    void earn(int gold, int exp) {
        deal("earned on the floor", [&] { player.saveSaveActivity(gold, exp); });
    }

    KivoGameData& player = *KivoGameData::sharedData();
    CFurnitureMake* oven = nullptr;
    FurnitureFuncStand* stand = nullptr;
};

TEST_F(LifeTest, IsTheSameOnBothSides) {
    ASSERT_TRUE(oven && stand);
    settle();
    const auto recipe = [](int number) -> const RecipeData& { return *RecipeManager::getInstance()->getItemByIdAndLv(number, 1); };

    // The first day.
    const auto bake = [&] {
        deal("bakes", [&] {
            KivoSendDataStand::callRecipeCreate(oven->getKeyForDB(), oven->getM_objectID(), kRolls, 1, 10,
                                                recipe(kRolls).materials, false, oven->getClerkKey(), 30, false);
        });
        pass(31);
        deal("takes out", [&] { KivoSendDataStand::callFuncRecipeTake(oven->getKeyForDB(), oven->getM_objectID(), 0, false); });
    };
    bake();
    // He gets on.
    for (int day = 0; day < 40 && player.getM_level() < 26; ++day) earn(4000, 2000 * (day + 1));
    ASSERT_GE(player.getM_level(), 26) << "all screens are open";
    deal("puts on sale", [&] { stand->callRecipeDisplay(kRolls, 1, 10, false); });
    pass(stand->getSalePeriodForDB() + 1);
    for (int i = 0; i < 10 && stand->state() != SaleState::soldOut; ++i) settle();
    ASSERT_EQ(stand->state(), SaleState::soldOut);
    deal("takes in the money", [&] { KivoSendDataStand::callStandCollectNew(stand->getKeyForDB(), stand->getM_objectID()); });
    const auto* field = CFurnitureMng::sharedMng()->first<CFurnitureField>([](const auto&) { return true; });
    ASSERT_TRUE(field);
    deal("sows", [&] { KivoSendDataItem::callMakeRecipeMtrl(kWheat, {field->getKeyForDB()}, false); });
    pass(3600);
    deal("harvests", [&] { KivoSendDataItem::callHarvestRecipeMtrl({field->getKeyForDB()}, false); });

    bake();

    deal("learns", [&] { KivoSendDataRecipe::callRecipeLearn(recipe(kBaguettes), 200, false); });
    MtrlOrderManager& orders = *MtrlOrderManager::getInstance();
    deal("orders sugar", [&] { KivoSendDataItem::callMtrlOrder(kSugar, 1, orders.getEmptyBoxIndex()); });
    pass(3600);
    deal("is brought it", [&] { KivoSendDataItem::callMtrlOrderGet(orders.getList()[0], 0, 0); });
    deal("enlarges the shop", [&] { KivoSendDataUser::callExtendMap(player.getM_shopLevel(0) + 1, 1, 0); });
    deal("hires a clerk", [&] { KivoSendDataClerk::callClerkHire(kJoon, 0, -1, false); });
    deal("hires a rider", [&] { KivoSendDataRider::callRiderOpen(kTheo, 500); });
    deal("sends him out", [&] { KivoSendDataRider::callRiderTaskSet(1, kTheo); });

    // Trading and orders.
    MarketItemData sale;
    sale.slot = 0, sale.kind = InventoryItemData::kGoods, sale.id = kRolls, sale.count = 2, sale.price = 9, sale.isAdvertised = 0;
    KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOwnInBackground);
    deal("offers rolls", [&] { KivoSendDataMarket::callMarketItemAdd(sale, false); });
    FournitureMissionData order;
    order.missionId = 1, order.state = FournitureMissionData::kOffered, order.rewardGold = 300, order.rewardExp = 5;
    order.subMissions = {{.itemId = kRolls, .kind = 6, .count = 4, .rewardGold = 40, .rewardExp = 1, .state = 0, .cashPrice = 3}};
    FournitureMissionDataManager::getInstance()->addMission(order);
    deal("takes an order", [&] { KivoSendDataFourniture::callFournitureMissionSet(order, 3600); });
    deal("packs it", [&] { KivoSendDataFourniture::callFournitureSubMissionComplete(1, 0, 0, false); });
    deal("is paid", [&] { KivoSendDataFourniture::callFournitureMissionComplete(1, {11}, 0, false); });

    // Friends, a guild, and heroes who go out.
    deal("finds a friend", [&] { KivoSendDataSocial::calldelfriend(kLotte), KivoSendDataSocial::callAddFriend(kLotte); });
    deal("joins a guild", [&] { KivoSendDataGuild::callJoinGuild(1, {}); });
    for (int i = 0; i < 2; ++i) deal("finds a hero", [&] { KivoSendDataMercenary::sendDataRandomBuy(1, 2, false); });
    const auto& heroes = CMercenaryDataManager::Instance()->getInvenList();
    ASSERT_EQ(heroes.size(), 2u);
    constexpr int kPath = 111;
    WorldMapDataManager& map = *WorldMapDataManager::getInstance();
    map.checkOpenDungeon();
    WorldMapNetworkHelper::requestDungeonOpen({}, map.getUnsynchronizedOpenDungeonIds());
    deal("gives him a place", [&] {
        KivoSendDataMercenary::sendDataMercenaryArrangeListUpdate(-1, heroes.begin()->localIndex, heroes.begin()->grade, false);
    });
    deal("explores the wood", [&] {
        WorldMapNetworkHelper::requestDungeonAttack(
            {}, {.dungeon = kPath, .requiredItem = 0, .itemCount = 1, .deck = {heroes.begin()->localIndex, -1, -1}, .isWon = true});
    });
    deal("brings home what he has found", [&] {
        WorldMapNetworkHelper::requestDungeonAttackComplete(
            {}, {.dungeon = kPath, .rewards = {.gold = 100, .exp = 10, .items = {{3, 150, 1}}}, .isWon = true});
    });

    // The next day.
    const std::string evening = shown();
    floor->BackToMenuScene();
    goIn();
    settle();
    EXPECT_EQ(shown(), evening);
    EXPECT_EQ(shown(), booked());
}
