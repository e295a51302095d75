// What costs or earns something: refused by the server it changes nothing, and when only its answer is lost it is
// booked once.
#include <functional>
#include <map>
#include <sstream>

#include "commands/account/KivoSendDataUser.h"
#include "commands/farm/KivoSendDataRider.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/recipes/KivoSendDataRecipe.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "commands/staff/KivoSendDataSis.h"
#include "data/riders/RiderZoneDataManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/CheckingManager.h"
#include "network/KivoSendData.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/CraftDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/riders/RiderInven.h"
#include "state/staff/ClerkInven.h"
#include "tests/ui/Shown.h"
#include "ui/UIBasePopup.h"

// Runs a table of paying and earning requests against the demo server, each in two rounds: first
// the server refuses, then it accepts but its first answer gets lost. Texts made by owned(),
// ownedOnServer() and atWork() are compared before and after, so a difference shows up in readable
// form. The constructor furnishes the shop, enters it and finds the pieces the requests work on.
// All rows share one shop and many build on what an earlier one left behind, so their order
// matters.
class RefusalsTest : public DemoGame {
protected:
    // The command is the name under which the server counts and refuses the request. The optional
    // prepare runs once per row, before the first texts are taken, so what it changes is not held
    // against the request.
    struct Deal {
        const char* command;
        std::function<void()> ask;
        std::function<void()> prepare = nullptr;
    };

    static constexpr int kRolls = 501, kBaguettes = 502, kFlour = 1, kDough = 6, kCake = 1, kApron = 1;
    static constexpr int kOrderSpecial = 70;  // what a quest asks for
    static constexpr int kJoon = 2, kTheo = 1, kIvy = 2;

    RefusalsTest() {
        using demo::list;
        {
            const auto shop = server.player();
            std::string& pieces = shop->floors[0].furniture;
            // The pieces go in before the last character, which closes the list. The text must
            // already hold a piece, as the insertion begins with a comma, and an empty text would
            // make size() - 1 wrap round.
            pieces.insert(pieces.size() - 1, ",[24,70,53301,53,1,0,0],[24,66,7501,223,1,0,0]");
            // A piece is entered twice, in the floor's text and here as a row, and the two must
            // agree: 53301 of type 53 stands at 24, 70 in both.
            shop->pieces.append(list("20", 53301, 53, 24, 70, demo::idleState(53), -1, 0, 0, 0, 0));
            shop->pieces.append(list("21", 7501, 223, 24, 66, list(-1, -1, server.now(), 1), -1, 0, 0, 0, 0));
            (*shop)["gold"] = 50000, (*shop)["cash"] = 500;
            for (int material = 1; material <= 4; ++material) shop->add(demo::material, material, 400);
        }
        // A lost answer is made up for by a repeat, and the short wait keeps the many rows quick.
        QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(5);
        enterShop();
        CheckingManager::getInstance()->check_reset();  // nobody else earns anything
        EXPECT_TRUE(until([this] { return quest.state == lineRuns; }));
        QuestBook::getInstance()->Change_Quest_Read(1);
        EXPECT_TRUE(until([this] { return quest.state == lineRuns; }));
        // The objective is rewritten once the quest runs. Progress starts at 0, so atWork() shows
        // when it moves, and a goal of 99 keeps the single cake ordered below from reaching it.
        QuestObjective& wish = quest.quest->objectives[0];
        wish.kind = kOrderSpecial, wish.target = 0, wish.goal = 99, wish.progress = 0;
        oven = piece<CFurnitureMake>();
        bench = piece<CFurnitureSpecialRecipe>();
        zone = piece<CFurniturePlayZone>();
        corner = piece<CFurnitureSIS>();
        // Takes a stand that is still empty, because display() has to put rolls on it.
        stand = CFurnitureMng::sharedMng()->first<FurnitureFuncStand>(
            [](const auto& one) { return one.state() == SaleState::empty; });
    }
    template <class Piece>
    static Piece* piece() {
        // Takes the first piece of the wanted class. The test checks all the pointers before use,
        // since the constructor cannot stop it.
        return CFurnitureMng::sharedMng()->first<Piece>([](const auto&) { return true; });
    }

    // Money and bag, as the game and the server count them.
    std::string owned() const {
        std::ostringstream text;
        text << player.getM_gold() << " gold, " << player.getM_cash() << " cash, " << player.getM_Exp() << " exp, "
             << player.getM_socialHeart() << " hearts";
        // Adding up by type and id makes the text independent of slots and split stacks: stacks of
        // 3 and 4 of item 0/1 read "0/1 x7". An item with quantity 0 still gets an entry, so game
        // and server must also agree on whether it is listed.
        std::map<std::pair<int, int>, int64_t> bag;
        for (const InventoryItemData& item : InventoryItemDataManager::getInstance()->items())
            bag[{item.type, item.id}] += item.quantity;
        for (const auto& [item, count] : bag) text << ", " << item.first << "/" << item.second << " x" << count;
        return text.str();
    }
    std::string ownedOnServer() {
        const auto shop = server.player();
        std::ostringstream text;
        // The wording and order must match owned() to the letter, because the two texts are
        // compared as they are.
        text << (*shop)["gold"] << " gold, " << (*shop)["cash"] << " cash, " << (*shop)["exp"] << " exp, "
             << (*shop)["heart"] << " hearts";
        std::map<std::pair<int64_t, int64_t>, int64_t> bag;
        // In a row of the stock, column 1 is the type, 2 the id and 3 the quantity.
        for (const demo::Value& item : shop->inventory)
            bag[{demo::numberOf(item[1]), demo::numberOf(item[2])}] += demo::numberOf(item[3]);
        for (const auto& [item, count] : bag) text << ", " << item.first << "/" << item.second << " x" << count;
        return text.str();
    }
    // What is at work, and who.
    std::string atWork() const {
        // Reads the game's side alone and uses the pieces without checking them. A new kind of
        // work has to be added here, or a refused request could change it unnoticed.
        std::ostringstream text;
        text << "oven " << static_cast<int>(oven->getMakeState()) << ", stand " << static_cast<int>(stand->state())
             << " buff " << stand->getBuffItemIDForDB() << ", zone " << static_cast<int>(zone->m_state) << ", corner "
             << corner->m_isCollectable << corner->m_level << ", recipes";
        for (const auto& recipe : RecipeInven::getInstance()->getList())
            text << " " << recipe.recipeNum << "/" << recipe.level;
        for (const auto& recipe : RecipeInven::getInstance()->specialRecipes())
            text << " special " << recipe.recipeNum << "/" << recipe.level;
        text << ", workshop " << crafts.getUseableCraftSlotNumber() << ", clerks";
        for (const auto& clerk : ClerkInven::getInstance()->clerkList())
            text << " " << clerk->m_npcId << "/" << clerk->m_loveLevel;
        text << ", riders";
        for (const int rider : {kTheo, kIvy})
            if (const InvenRiderInfo* one = riders.getInvenRiderByDBKey(rider))
                text << " " << one->isPlaced << one->task;
        text << ", zones " << player.getRecentOpenDeliveryZone() << ", bench "
             << static_cast<int>(bench->getMakeState()) << ", gifts " << player.getM_npcGift() << ", quest "
             << quest.quest->objectives[0].progress;
        return text.str();
    }

    // The next request takes it along.
    void earnOnTheFloor() { player.saveSaveActivity(7, 1); }
    void display() { stand->callRecipeDisplay(kRolls, 1, 20, false); }
    // Sends it, maybe after a moment, and waits for what follows.
    void ask(const Deal& deal) {
        // Counted before the request goes out, so that earlier requests of the same command do not
        // end the wait below.
        const int asked = server.asked(deal.command);
        deal.ask();
        ASSERT_TRUE(until([&] { return server.asked(deal.command) > asked; }));
        settle();
        // Exactly one more, also when the answer was lost: the repeat must not arrive as a new
        // request.
        EXPECT_EQ(server.asked(deal.command), asked + 1);
    }
    // Some answers lead to another request. Under an open popup the floor stands still.
    void settle() {
        // Closing popups and playing on can send further requests, so a second round waits for
        // those as well.
        for (int round = 0; round < 2; ++round) {
            ASSERT_TRUE(answered());
            for (UIBasePopup* popup : shown<UIBasePopup>(engine::runningScene())) popup->BackToGamePlay();
            play(70);
        }
        EXPECT_EQ(UIBasePopup::popupCount, 0);
    }
    // The player comes back later.
    void pass(int64_t seconds) {
        server.advance(seconds);
        EXPECT_TRUE(answered());
    }

    KivoGameData& player = *KivoGameData::sharedData();
    const QuestStateData& quest = *QuestBook::getInstance()->line(1);
    CraftDataManager& crafts = *CraftDataManager::getInstance();
    RiderInven& riders = *RiderInven::getInstance();
    // The pieces are found after the shop is entered and stay null until then.
    CFurnitureMake* oven = nullptr;
    CFurnitureSpecialRecipe* bench = nullptr;
    CFurniturePlayZone* zone = nullptr;
    CFurnitureSIS* corner = nullptr;
    FurnitureFuncStand* stand = nullptr;
};

TEST_F(RefusalsTest, ChangeNothingAndLostAnswersAreBookedOnce) {
    using Stand = KivoSendDataStand;
    using Recipes = KivoSendDataRecipe;
    using Clerks = KivoSendDataClerk;
    using Riders = KivoSendDataRider;
    // Has to come first, because the keys below and atWork() go through these pointers.
    ASSERT_TRUE(oven && bench && zone && corner && stand);
    // Dereferences what the manager finds, so number and level must exist in the game's data.
    const auto recipe = [](int number, int level) -> const RecipeData& {
        return *RecipeManager::getInstance()->getItemByIdAndLv(number, level);
    };
    const auto special = [](int level) -> const SpecialRecipeData& {
        return *SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(kCake, level);
    };
    // The requests name a piece by its key and its object id. Both are read once here, so the
    // pieces must keep them through the whole table.
    const int ovenKey = oven->getKeyForDB(), ovenId = oven->getM_objectID(), standKey = stand->getKeyForDB(),
              standId = stand->getM_objectID(), zoneKey = zone->getKeyForDB(), zoneId = zone->getM_objectID();
    // Also serves as a preparation: the first row bakes, the second discards that, and so the oven
    // has to be filled again before the row that shortens the time.
    const auto bake = [&] {
        Stand::callRecipeCreate(ovenKey, ovenId, kRolls, 1, 10, recipe(kRolls, 1).materials, false, oven->getClerkKey(),
                                4000, false);
    };
    // Rows follow the course of the game: a recipe is learned before a higher level, a rider
    // opened before he gets a task. Two preparations write straight to the server's player, one
    // the makes of the special recipe, the other the level. Neither is part of owned(), so the
    // books still agree at the start of those rows. A command may appear twice, because requests
    // are counted from where the row begins.
    const Deal deals[] = {
        {"dpproductcraft", bake},
        {"recipecreatediscard", [&] { Stand::callRecipeCreateDiscard(ovenKey, ovenId); }},
        {"buffitemuse", [&] { Stand::callRecipeQuickTime(ovenKey, ovenId, 1, false); }, bake},
        {"bakingharvestcash", [&] { Stand::callRecipeCreateHarvestCash(ovenKey, ovenId, 2, false); }},
        {"funcrecipetake", [&] { Stand::callFuncRecipeTake(ovenKey, ovenId, 0, false); }},
        {"recipedisplay", [&] { display(); }},
        {"buyfitembuff", [&] { KivoSendDataUser::callBuyFitemBuff(standKey, standId, 1); }},
        {"standsellpromptly", [&] { Stand::callStandSellInstantNew(standKey, standId, 3); }},
        {"standbillcollect", [&] { Stand::callStandCollectNew(standKey, standId); },
         [&] {
             // The row before sells at once, so the stand is filled anew. Display, selling and
             // sold out must follow in this order, with a wait for each state.
             display();
             EXPECT_TRUE(until([&] { return stand->state() == SaleState::selling; }));
             // One second more than the sale period, so that its end has surely passed.
             pass(stand->getSalePeriodForDB() + 1);
             EXPECT_TRUE(until([&] { return stand->state() == SaleState::soldOut; }));
         }},
        {"playzoneworking", [&] { Stand::callPlayZoneWorking(zoneKey, zoneId, 60, zone->getM_type(), 0); }},
        {"playzoneworkdone", [&] { Stand::callPlayZoneWordDone(zoneKey, zoneId, 1); }},
        {"playzonecollect", [&] { Stand::callPlayZoneCollect(zoneKey, zoneId, zone->getM_type(), false, 0); }},
        {"shopitemcollect", [&] { KivoSendDataSis::callSisCollect(corner->getKeyForDB(), corner->getM_objectID()); }},

        {"recipelearn", [&] { Recipes::callRecipeLearn(recipe(kBaguettes, 1), 200, false); }},
        {"recipelevelup", [&] { Recipes::callRecipeLevelup(recipe(kRolls, 2)); }},
        {"recipecraftlearn", [&] { Recipes::callSpecialRecipeLearn(special(1)); }},
        {"ordercraft", [&] { KivoSendDataItem::callOrderCraft(bench->getKeyForDB(), kCake, 1, 4); }},
        {"ordercraft_collect", [&] { KivoSendDataItem::callOrderCraftCollect(bench->getKeyForDB(), 2); }},
        {"recipecraftlevelup", [&] { Recipes::callSpecialRecipeLevelup(special(2)); },
         [&] { (*demo::findRow(server.player()->more["specialRecipes"], kCake))[2] = special(1).requiredMakes; }},
        {"combinemtrl", [&] { Recipes::callRecipeMtrlCompose(kDough); }},
        {"recipefactorylearn", [&] { Recipes::callCraftRecipeLearn(kApron); }},
        {"recipefactorymaking", [&] { Recipes::callCraftMakeStart(kApron, 1); }},
        {"recipefactorypanelopen", [&] { Recipes::callCraftSlotBuy(); }},
        {"recipefactorymakingcomplete", [&] { Recipes::callCraftMakeComplete(1, kApron, true); }},

        {"myclerkhire", [&] { Clerks::callClerkHire(kJoon, 0, -1, false); }},
        {"addnpclikescore", [&] { Clerks::callNpcLevelup(1, kFlour, 100, 100, 0); }},
        {"rideropen", [&] { Riders::callRiderOpen(kTheo, 500); }},
        {"ridertaskset", [&] { Riders::callRiderTaskSet(1, kTheo); }},
        {"ridertaskcollect", [&] { Riders::callRiderTaskCollect(kTheo, true, 2); }},
        {"riderbuy", [&] { Riders::callRiderBuy(kIvy); }},
        {"ridersell", [&] { Riders::callRiderSell(kIvy); }},
        {"deliveryzonebuy", [&] { KivoSendDataUser::callDeliveryZoneBuy(1); },
         [&] { (*server.player())["level"] = RiderZoneDataManager::getInstance()->getDataByZone(1)->unlockLevel; }},

        {"buygold", [&] { player.setM_selectGold(1), KivoSendDataUser::callBuyGold(); }},
        {"checkitem",
         [&] { KivoSendDataUser::callBuyCash("receipt", "order-1", "signature", "{}", false, "zunaen.item.2"); }},
        {"geteventreward", [&] { KivoSendData::callEventReward(1, "WELCOME"); }},
        {"addnpcgift", [&] { KivoSendDataUser::callAddNpcGift(); }},
        {"addnpclikescore", [&] { Clerks::callAddNpcLoveDegree(1, 5, 1, -1); }},
        {"get_ad_reward", [&] { KivoSendDataUser::callGetAdMobReward(1); }},
    };
    for (const Deal& deal : deals) {
        // Adds the command to the message of a failure, since all rows share the same checks.
        SCOPED_TRACE(deal.command);
        if (deal.prepare) deal.prepare();
        settle();
        // Both sides must agree before the row starts, or a later difference could stem from an
        // earlier row.
        EXPECT_EQ(owned(), ownedOnServer());
        earnOnTheFloor();
        // Taken after the floor has earned, so those earnings belong to the state that must
        // remain. The server is held to the same text, although it refuses the request that brings
        // them along.
        const std::string before = owned(), workBefore = atWork();
        server.refuse(deal.command, 1);
        ask(deal);
        EXPECT_EQ(owned(), before);
        EXPECT_EQ(ownedOnServer(), before);
        EXPECT_EQ(atWork(), workBefore);

        // Zero lifts the refusal, so the same request can now go through.
        server.refuse(deal.command, 0);
        // One answer is lost after the server has done its work. The repeat must bring the result
        // without doing the work again.
        server.loseAnswers(1);
        earnOnTheFloor();
        // Goods and work are joined because some requests change just one of them. The text is
        // taken after the earnings, so it is the deal that has to make the difference.
        const std::string undone = owned() + atWork();
        ask(deal);
        EXPECT_NE(owned() + atWork(), undone);
        // Had the repeat been booked again on the server, its count would now differ from the
        // game's.
        EXPECT_EQ(owned(), ownedOnServer());
    }
}
