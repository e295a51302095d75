// The player runs his bakery with his finger alone, on what he reads on the screen.
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnitureKind.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Label.h"
#include "engine/Scene.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconCollecting.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/people/BakingManager.h"
#include "scene/LessonGame.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIFarm.h"
#include "screens/hud/UIMain.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/recipes/MaterialSource.h"
#include "screens/recipes/PopupQuickTime.h"
#include "screens/recipes/PopupRCBuyMtrl.h"
#include "screens/recipes/PopupRcMtrlCompose.h"
#include "screens/recipes/PopupSpRcpQuickMakeCnfrm.h"
#include "screens/recipes/RecipeNextLevel.h"
#include "screens/recipes/RecipeYield.h"
#include "screens/recipes/RunningWork.h"
#include "screens/recipes/UICraft.h"
#include "screens/recipes/UIDisplay.h"
#include "screens/recipes/UIRecipeCreate.h"
#include "screens/recipes/UIRecipePannel.h"
#include "screens/recipes/UISpecialRecipe.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/recipes/CraftDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"
#include "tests/ui/Shown.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

// Leads a player through learning, baking, selling, crafting and the mentor's lessons by tapping
// what the screen shows. A tap usually sends a request, and its answer changes the game's managers
// and then the screen; hence most steps end in until(), which runs the game on until the result is
// there. use() works on furniture and tapOn() on recipe cards, while the managers and the demo
// server tell whether the tap has worked. The derived fixtures differ in the shop they start with:
// a higher level or a grown world.
class BakeryTest : public LessonGame {
protected:
    // The level is set on the server before the shop is entered, since the game takes its player
    // from there. The references below are initialised before this body runs, so it can already
    // use the bag and the recipes.
    explicit BakeryTest(int level = 4) {
        (*server.player())["level"] = level;
        enterShop();
        // The goods and the learned recipes are separate lists; a test that began between the two
        // would meet an oven without recipes.
        until([this] {
            return bag.getItemTotalCount(InventoryItemData::kGoods, kRolls) > 0 && recipes.IsRecipe(kRolls);
        });
        frames(60);
    }

    // Taps this word on the card of a recipe.
    void tapOn(const std::string& recipe, const std::string& word) {
        // Several cards carry the same word, so the right one is found by its place: its middle
        // must lie less than 60 from that of the recipe's name. With the name at 200, a "Make" at
        // 230 is taken and one at 300 is not.
        ASSERT_TRUE(until([&] { return read(recipe) && read(word); })) << recipe << ": " << word;
        const float middle = read(recipe)->worldBox().middle().x;
        const auto all = texts();
        const auto onCard = std::ranges::find_if(all, [&](const Label* label) {
            return label->text() == word && std::abs(label->worldBox().middle().x - middle) < 60;
        });
        // Without a match the iterator must not be followed, so the test ends here first.
        ASSERT_NE(onCard, all.end()) << recipe << ": " << word;
        tap(*onCard);
    }
    // Taps the piece, and again if somebody has just walked in front of it; whoever asks for something stays a while.
    template <class Reached>
    void use(const Furniture* piece, Reached reached) {
        // The condition is asked before each tap, so a piece that is already as wanted is not
        // touched at all. Ten quick tries with 5 frames between them are followed by ten with 300,
        // which gives a customer in the way time to leave.
        for (int i = 0; i < 20 && !reached(); ++i) {
            tap(piece->getM_sprite());
            // The tap may have sent a request, and the result can be judged only after its answer.
            until([this] { return !floor->isNetworkLocked(); });
            frames(i < 10 ? 5 : 300);
        }
        ASSERT_TRUE(reached());
    }
    void openBook() {
        UIMain* hud = KivoUtility::getUIMain();
        tap(hud->m_btnMenu.get());
        tap(hud->m_btnMenuItem[UIMain::kRecipe].get());
        ASSERT_TRUE(until([] { return findOnFloor<UIRecipePannel>(); }));
    }
    // The book must be open, because its button is looked up on it directly.
    void closeBook() {
        tap(findOnFloor<UIRecipePannel>()->element("btn_close"));
        ASSERT_TRUE(until([] { return !findOnFloor<UIRecipePannel>(); }));
    }
    // Gives null if there is no such piece or if it is of another class, so callers that go on to
    // use its state assert it first.
    template <class Piece>
    Piece* piece(int kind) {
        return dynamic_cast<Piece*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kind));
    }

    // Numbers of recipes; the goods baked from them lie in the bag under the same number.
    static constexpr int kRolls = 501, kBaguettes = 502;
    InventoryItemDataManager& bag = *InventoryItemDataManager::getInstance();
    RecipeInven& recipes = *RecipeInven::getInstance();
    PlayerMoney& player = *PlayerMoney::sharedData();
    PlayerNotes& notes = *PlayerNotes::sharedData();
};

// One full round of the trade, in which each part needs the one before: the two batches open the
// next level, and they also fill the stand.
TEST_F(BakeryTest, LearnsBakesSellsAndGetsBetter) {
    // A new recipe costs gold.
    openBook();
    tap("Learn: 360");
    tap("Yes");
    ASSERT_TRUE(until([this] { return recipes.IsRecipe(kBaguettes); }));
    // He starts with 5000 gold, and 5000 - 360 leaves 4640.
    EXPECT_TRUE(until([this] { return player.getM_gold() == 4640; }));
    tap("OK");
    closeBook();

    // Two batches of rolls, which are then ready for the next level.
    auto* oven = piece<CFurnitureMake>(kindVegetables + 2);
    ASSERT_TRUE(oven);
    const int rolls = bag.getItemTotalCount(InventoryItemData::kGoods, kRolls), perBatch = 12;  // Sora's skill adds two
    for (int batch = 1; batch <= 2; ++batch) {
        use(oven, [] { return read("Make"); });
        tapOn("Bread rolls", "Make");
        // The batch has to be under way before time is played, or there would be nothing to ripen.
        ASSERT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::firstHalf; }));
        play(31 * 60);
        ASSERT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::ready; }));
        // The pieces in the bag show that the oven was emptied: 12 more after the first batch, 24
        // more after the second.
        use(oven, [&] { return bag.getItemTotalCount(InventoryItemData::kGoods, kRolls) == rolls + perBatch * batch; });
    }
    openBook();
    // Noted before the level is bought, since its rewards are checked as differences.
    const int gems = player.getM_cash(), fame = player.getFame();
    tap("2/2");
    tap("120");
    EXPECT_TRUE(until([this] { return recipes.getMyMaximumLevelById(kRolls) == 2; }));
    EXPECT_EQ(player.getM_cash(), gems + 1);
    // The reward stands in the row of the level reached, 2, and not in that of the level left
    // behind.
    EXPECT_EQ(player.getFame(), fame + RecipeDPInfo::find(false, kRolls, 2)->rewardFame);
    tap("OK");
    closeBook();

    // An empty stand takes what is ready, and the takings are his.
    const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
    FurnitureFuncStand* stand = stands.back();
    // A stand that is selling or sold out would answer the tap differently and show no list of
    // goods.
    ASSERT_EQ(stand->state(), SaleState::empty);
    use(stand, [] { return read("Bread rolls"); });
    tap("Bread rolls");
    ASSERT_TRUE(until([&] { return stand->state() == SaleState::selling; }));
    // Two batches add 24 and the stand takes 20, so 4 more than at the start remain.
    EXPECT_EQ(bag.getItemTotalCount(InventoryItemData::kGoods, kRolls), rolls + 2 * perBatch - 20)
        << "there is room for 20";
    // The comma lets 60 frames pass before each look, in which customers come and buy.
    ASSERT_TRUE(until([&] { return frames(60), stand->state() == SaleState::soldOut; }));
    const int64_t gold = player.getM_gold();
    // The icon consists of several parts, and the ones that can be touched are found by their
    // class.
    for (const auto& part : CIconFurnitureStandMng::sharedMng()->getIconWithTargetFurniture(stand)->children())
        if (dynamic_cast<KivoSpriteTouch*>(part.get())) tap(part);
    EXPECT_TRUE(until([&] { return player.getM_gold() > gold; }));
}

class WorkshopTest : public BakeryTest {
protected:
    WorkshopTest() : BakeryTest(10) {}
};

// Goes from the man in the street to the finished piece, and on the way checks which slot is
// offered while others are at work.
TEST_F(WorkshopTest, CraftsInASlot) {
    for (const auto& person : floor->getM_charManager()->getM_charInstance())
        if (person->getM_npcType() == npcCrafter) {  // he stands in the street
            // A finger reaches only what is on the screen, so the map is moved to him first.
            floor->moveMapAtMapObject(person->getM_kivoCharacter(), 0, 0, 0);
            tap(person->m_stateBalloon->picture());
        }
    tap("Learn");
    tap("Yes");
    auto* crafts = CraftDataManager::getInstance();
    ASSERT_TRUE(until([&] { return crafts->canMakeCraftRecipeByID(1); }));
    tap("330");
    tap("Yes");
    ASSERT_TRUE(until([&] { return crafts->getCraftSlotState(1)->recipeNo == 1; }));
    // -1 means that no slot is free: the only one he has is at work.
    EXPECT_EQ(crafts->getUseableCraftSlotNumber(), -1);
    EXPECT_TRUE(MaterialNeed({kRolls, 1000}, InventoryItemData::kGoods).isShort()) << "goods can be lacking, too";
    EXPECT_EQ(bag.getItemTotalCount(0, 1), 45);

    tap("1,320");  // gold, for the second slot
    tap("Yes");
    // The second slot is the free one while the first still works; once that is finished for gems,
    // 1 is named again.
    EXPECT_TRUE(until([&] { return crafts->getUseableCraftSlotNumber() == 2; }));
    tap("30");  // gems, for half an hour
    tap("Yes");
    EXPECT_TRUE(until([&] { return crafts->getUseableCraftSlotNumber() == 1; }));
    // 50 gems less the 30 for the work.
    EXPECT_TRUE(until([this] { return player.getM_cash() == 20; }));
    auto* gear = MercenaryEquipmentDataManager::getInstance();
    const int apron = crafts->getCraftRecipeDataById(1)->reward;
    // The game's list is emptied, so an apron found in it afterwards must have arrived since.
    gear->initMyEquipment({});
    EXPECT_TRUE(until([&] {
        return std::ranges::any_of(gear->getMyEquipmentDatas(),
                                   [&](const auto& piece) { return piece.data->id == apron; });
    })) << "he has what he has made";
}

// The way leads from the third material of a craft, counted from 0, through the window that names
// it to the field, and the craft screen must not stay open above it.
TEST_F(WorkshopTest, LeadsToTheFieldForWhatGrowsThere) {
    openPopup(new UICraft, {.tag = Node::kNoTag, .z = Z::panel});
    tap(dynamic_cast<UIBase*>(read("Baker's apron")->parent())->element("mtrlbg2"));
    tap(shown<engine::Widget>(read("Butter")->parent()).front());
    EXPECT_TRUE(until([] { return findOnFloor<UIFarm>(); }));
    EXPECT_FALSE(read("Baker's apron"));
}

TEST_F(BakeryTest, ABatchIsThrownAwayOrFinishedForGems) {
    auto* oven = piece<CFurnitureMake>(kindVegetables + 2);
    // Leaves a running batch with its window open, in which it can be thrown away or finished;
    // both halves of the test start from there.
    const auto bake = [&] {
        use(oven, [] { return read("Make"); });
        tapOn("Bread rolls", "Make");
        ASSERT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::firstHalf; }));
        use(oven, [] { return read("Finish now"); });
    };
    bake();
    tap("Throw it away");
    tap("Yes");
    // The oven must be empty again, or the second batch could not be started.
    ASSERT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::noRecipe; }));

    bake();
    const int gems = player.getM_cash();
    // Taken from the game alone. The server still counts them, so the same sum can be given back
    // below and both sides agree again.
    player.addCash(-gems);
    tap("Finish now");
    tap("Buy");
    // Serves as the condition to wait for and afterwards as the way to the open shop.
    const auto shop = [] { return findOnFloor<CPannelAddCashGoldNew>(); };
    ASSERT_TRUE(until(shop));
    EXPECT_FALSE(read("Finish now")) << "it would lie over the shop";
    tap(shop()->element("btn_close"));

    player.addCash(gems);
    // The window was closed in favour of the shop, so the oven has to be tapped again.
    use(oven, [] { return read("Finish now"); });
    tap("Finish now");
    tap(findOnFloor<UIBase>(Tag::question)->element("btn_confirm"));
    EXPECT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::ready; }));
    EXPECT_TRUE(until([&] { return player.getM_cash() < gems; }));
}

// Nothing stays behind that would keep him from it.
TEST_F(BakeryTest, ThePlayerTriesAgainWhatTheServerHasRefused) {
    constexpr int kJoon = 2;
    using State = eRCP_MAKE_FUR_STATE;
    auto* oven = piece<CFurnitureMake>(kindVegetables + 2);
    // Runs the same taps with the command first refused, then allowed. After a refusal isDone()
    // must still be false, and the second try must succeed without anything being reset in
    // between.
    const auto twice = [this](const char* command, const auto& tapThrough, const auto& isDone) {
        SCOPED_TRACE(command);
        for (const bool isRefused : {true, false}) {
            server.refuse(command, isRefused);
            tapThrough();
            ASSERT_TRUE(answered());
            // The server counts from the start of the test, so a command must not have been sent
            // before it is tried here. 1 and then 2 also show that one try sends one request.
            EXPECT_EQ(server.asked(command), isRefused ? 1 : 2);
            EXPECT_TRUE(until([&] { return isDone() == !isRefused; }));
            play(70);
        }
    };
    openBook();
    twice("recipelearn", [this] { tap("Learn: 360"), tap("Yes"); }, [this] { return recipes.IsRecipe(kBaguettes); });
    tap("OK");
    closeBook();

    // From here on the order matters: each success leaves the oven as the next command needs it,
    // from baking through ready to empty.
    twice("dpproductcraft", [&] { use(oven, [] { return read("Make"); }), tapOn("Bread rolls", "Make"); },
          [&] { return oven->getMakeState() == State::firstHalf; });
    twice("bakingharvestcash",
          [&] {
              use(oven, [] { return read("Finish now"); }), tap("Finish now");
              tap(findOnFloor<UIBase>(Tag::question)->element("btn_confirm"));
          },
          [&] { return oven->getMakeState() == State::ready; });
    twice("funcrecipetake",
          [&] {
              // The state cannot tell when to stop, because a refused oven stays ready and would
              // be tapped again and again. The number of requests can, and it is noted anew in
              // both rounds, since use() does nothing if its condition already holds.
              const int before = server.asked("funcrecipetake");
              use(oven, [&] { return server.asked("funcrecipetake") > before; });
          },
          [&] { return oven->getMakeState() == State::noRecipe; });

    // Opened once for both rounds: the question has to survive the refusal, or the second tap
    // would find no button.
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kHire, {.text = "Joon", .id = kJoon}), {.tag = Tag::question});
    twice("myclerkhire", [this] { tap(findOnFloor<UIBase>(Tag::question)->element("btn_ok")); },
          [this] { return ClerkInven::getInstance()->getClerkDataByNpcID(kJoon) != nullptr; });
}

TEST_F(BakeryTest, WhatIsMissingIsNamed) {
    // With an empty bag the card offers "More ingredients!" where "Make" would stand.
    bag.removeAllData();
    use(piece<CFurnitureMake>(kindVegetables + 2), [] { return read("Bread rolls"); });
    tapOn("Bread rolls", "More ingredients!");
    EXPECT_TRUE(read("Flour"));
}

TEST_F(BakeryTest, AMaterialLeadsToTheFarm) {
    use(piece<CFurnitureMake>(kindVegetables + 2), [] { return read("Bread rolls"); });
    // The name lies two levels below its card, and the fields of the materials are elements of
    // that card.
    auto* recipe = dynamic_cast<UIBase*>(read("Bread rolls")->parent()->parent());
    ASSERT_TRUE(recipe);
    tap(recipe->element("mtrlbg0"));
    ASSERT_TRUE(read("Flour"));
    // The last child of the window that names the flour is what leads to its source.
    tap(read("Flour")->parent()->children().back());
    EXPECT_FALSE(findOnFloor<UIRecipePannel>());
    EXPECT_EQ(PlayerFloors::sharedData()->getM_mapArea(), CIsometricMap::kFarm);
}

// Follows one cake from learning to the bag, with a ticket in place of the waiting.
TEST_F(BakeryTest, AWorkbenchMakesWhatThePlayerKnows) {
    auto* bench = piece<CFurnitureSpecialRecipe>(kindSpecialRecipe);
    ASSERT_TRUE(bench);
    use(bench, [] { return read("Learn"); });
    tapOn("Birthday cake", "Learn");
    tap("Yes");
    ASSERT_TRUE(until([this] { return recipes.getSpecialRecipe(1); }));
    tap("OK");
    // The book stays open after learning, and the same card now offers to make the cake.
    tap("Make");
    ASSERT_TRUE(until([&] { return bench->getMakeState() == eSP_RCP_FUR_STATE::making; }));

    use(bench, [] { return read("Time tickets"); });
    tap("Time tickets");
    auto* tickets = findOnFloor<PopupQuickTime>();
    ASSERT_TRUE(tickets);
    tap(tickets->element("btn_plus"));
    EXPECT_TRUE(read("Tickets: 1"));
    tap("Use them");
    // One ticket takes half an hour off, which covers all that is left of this cake.
    ASSERT_TRUE(until([&] { return bench->getMakeState() == eSP_RCP_FUR_STATE::done; })) << "half an hour is enough";
    EXPECT_EQ(bag.getItemTotalCount(InventoryItemData::kTickets, InventoryItemData::kTimeItem), 4);
    frames(120);  // an answer that was under way may still set the clock back by a second
    // Taking the cake frees the bench, and its four pieces go into the bag.
    use(bench, [&] { return bench->getMakeState() == eSP_RCP_FUR_STATE::free; });
    EXPECT_EQ(bag.getItemTotalCount(InventoryItemData::kSpecialGoods, 1), 4);

    recipes.renewSpecialRecipeProgressInfo(1, 1);
    const auto& table = *SpecialRecipeDataManager::getInstance();
    EXPECT_EQ(table.getDPState(*table.getItemByIdAndLv(1, 2), true, -1), eRECIPE_DP_STATE::notYet)
        << "there is no third level";
}

// Compares the time left on the same bench before and after its kind gets a price in gems.
TEST_F(BakeryTest, AWorkbenchBoughtForGemsNeedsFewerTickets) {
    constexpr int64_t kFarAway = 991231235959;
    auto* bench = piece<CFurnitureSpecialRecipe>(kindSpecialRecipe);
    const SpecialRecipeData& cake = *SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(1, 1);
    ASSERT_TRUE(bench);
    bench->setSpRcpId(cake.number);
    bench->setSpRcpLv(cake.lv);
    // With the end far off, both readings stay well above zero and their difference is not cut
    // short.
    bench->setTimeForDB(kFarAway);
    // The state comes last, when the recipe, its level and its end are in place.
    bench->changeState(eSP_RCP_FUR_STATE::making);
    const int64_t left = RunningWork(bench).secondsLeft();
    // Whether a bench counts as bought for gems is read from the table of its kind, so the row
    // itself is changed and not the bench.
    const_cast<FurnitureData*>(FurnituresManager::getInstance()->getItemByID(bench->getM_type()))->priceCash = 5;
    // Were both times equal, the comparison below would hold without any effect of the price.
    ASSERT_GT(cake.time, cake.timeForCash);
    // If a cake took 1800 seconds, and 1500 at a bench for gems, 300 fewer would be left.
    EXPECT_EQ(RunningWork(bench).secondsLeft(), left - (cake.time - cake.timeForCash));
}

TEST_F(BakeryTest, AnOrderLeadsToItsRecipeAtTheWorkbench) {
    constexpr int kBiscuits = 2;
    goToItemSource(InventoryItemData::kSpecialGoods, kBiscuits);
    ASSERT_TRUE(until([] { return read("Honey biscuits") && read("Honey hearts"); }));
    // Both cards own the marking sprite, so it is its visibility that tells them apart.
    const auto isMarked = [](const char* recipe) {
        return dynamic_cast<UIBase*>(read(recipe)->parent()->parent())->element("sp_select")->isVisible();
    };
    EXPECT_TRUE(isMarked("Honey biscuits"));
    EXPECT_FALSE(isMarked("Honey hearts"));
}

class DoughTest : public BakeryTest {
protected:
    DoughTest() : BakeryTest(9) {}
};

// Dough does not come from a field but is mixed, so the way leads to the storage and to what it is
// made of.
TEST_F(DoughTest, WhatIsMissingAndOnlyMixedIsFoundInTheStorage) {
    constexpr int kCroissants = 503, kPlaits = 507;
    // Written on the server behind the game's back; the game knows of them only once it has asked
    // for the list again.
    for (const int recipe : {kCroissants, kPlaits})
        server.player()->recipes.append(demo::list(std::to_string(recipe), "1", "0"));
    KivoSendDataRecipe::callRecipeList();
    ASSERT_TRUE(until([this] { return recipes.IsRecipe(kPlaits); }));
    use(piece<CFurnitureMake>(kindVegetables + 2), [] { return read("Make"); });
    // The card has to be brought into view before it can be tapped.
    findOnFloor<UIRecipePannel>()->setScrollPosition(kPlaits);
    tapOn("Poppy plaits", "More ingredients!");
    tap(shown<engine::Widget>(read("Dough")->parent()).front());
    ASSERT_TRUE(until([] { return findOnFloor<UIMtrlInventory>(Tag::named); }));
    EXPECT_FALSE(findOnFloor<UIRecipePannel>());
    EXPECT_TRUE(read("Flour")) << "of which it is made";
}

// Two lists that are opened without the book must teach as well: that of the workbench for gold,
// then that of an oven for gems.
TEST_F(BakeryTest, ListsBesideTheBookTeachRecipesToo) {
    constexpr int kPretzels = 504, kCroissants = 503, kBread = 3;
    openPopup(new UISpecialRecipe, {.tag = Tag::specialRecipes});
    tap("Learn: 360");
    tap("Yes");
    ASSERT_TRUE(until([this] { return recipes.getSpecialRecipe(1); }));
    tap("OK");
    EXPECT_TRUE(read("Make"));
    // findOpen(true) looks for the list of special recipes, findOpen(false) for the ordinary one.
    tap(RecipeShelf::findOpen(true)->element("btn_close"));
    ASSERT_FALSE(RecipeShelf::findOpen(true));

    // Gems replace the recipe that comes before.
    ASSERT_FALSE(recipes.IsRecipe(kCroissants));
    openPopup(new UIRecipeCreate(nullptr, kBread), {.tag = Tag::recipeBook});
    tap("Learn: 20");
    tap("Yes");
    ASSERT_TRUE(until([&] { return recipes.IsRecipe(kPretzels); }));
    // 50 - 20 gems leave 30, while the gold stays at the 4640 left after the first recipe.
    EXPECT_TRUE(until([this] { return player.getM_cash() == 30; }));
    EXPECT_EQ(player.getM_gold(), 4640);
    tap("OK");
    EXPECT_FALSE(read("Learn: 20"));

    // Called directly with a bonus of 4, which must be shown before the list closes by itself.
    dynamic_cast<UIRecipeCreate*>(RecipeShelf::findOpen(false))->finishAction(4);
    EXPECT_TRUE(read("Set bonus: 4%"));
    EXPECT_TRUE(until([] { return !RecipeShelf::findOpen(false); }));
}

// The limit is strict: with gold equal to the price nothing is sent, with one more the request
// goes out. "more" is therefore also the number of requests expected.
TEST_F(BakeryTest, TheNextLevelTakesMoreGoldThanItsPrice) {
    const RecipeDPInfo rolls = *RecipeDPInfo::find(false, kRolls, 1);
    EXPECT_FALSE(askForNextLevel(*RecipeDPInfo::find(false, kRolls, 3))) << "it is the last one";
    for (const int more : {0, 1}) {
        player.setGold(rolls.levelUpPrice + more);
        tap(askForNextLevel(rolls)->element("btn_ok"));
        ASSERT_TRUE(answered());
        EXPECT_EQ(server.asked("recipelevelup"), more);
        // The window that came in place of a request is closed, so that the second round starts
        // with a free screen.
        if (!more) tap("Cancel");
    }
}

// The berries go at once into the work, but the result may be confirmed only when its animation
// has ended.
TEST_F(BakeryTest, MixesMaterialsOnceTheWorkIsDone) {
    constexpr int kMaterial = 1, kDough = 6, kBerries = 4;
    // The server files materials under 1, the bag under 0; hence the two different kinds for the
    // same berries.
    server.player()->add(kMaterial, kBerries, 1);
    // They were added on the server, so the game has to ask for them.
    KivoSendDataItem::callGetInventoryItemList();
    ASSERT_TRUE(until([&] { return bag.getItemTotalCount(0, kBerries) == 1; }));
    openPopup(
        new PopupRcMtrlCompose(tRecipeComposeKind::compose, *RecipeMtrlManager::getInstance()->getItemByID(kDough)));
    tap("Mix");
    EXPECT_FALSE(read("OK")) << "somebody still works at it";
    // Long enough for the work to end and for "OK" to appear.
    frames(200);
    tap("OK");
    EXPECT_TRUE(until([&] { return bag.getItemTotalCount(0, kDough) == 1; }));
    EXPECT_EQ(bag.getItemTotalCount(0, kBerries), 0);
}

TEST_F(BakeryTest, OffersOnlyTheMaterialsThatAreMissing) {
    const auto* flour = RecipeMtrlManager::getInstance()->getItemByID(1);
    const auto* salt = RecipeMtrlManager::getInstance()->getItemByID(3);
    // He has flour, so there is nothing to buy and no window opens.
    EXPECT_FALSE(PopupRCBuyMtrl::open({flour}));
    // Flour is in store and the empty entry is skipped. Of the four salts three find a place,
    // which makes 3 gems at one each.
    PopupRCBuyMtrl::open({flour, salt, nullptr, salt, salt, salt});
    EXPECT_TRUE(read("Gems for all: 3")) << "there are three places";
}

// One gem is enough and none is not; "gems" is at once his purse and the number of requests
// expected.
TEST_F(BakeryTest, FinishesAWorkbenchForWhoeverHasGems) {
    const RecipeDPInfo cake = *RecipeDPInfo::find(true, 1, 1);
    for (const int gems : {0, 1}) {
        player.setCash(gems);
        tap(openPopup(new PopupSpRcpQuickMakeCnfrm(7, 3, cake))->element("btn_yes"));
        ASSERT_TRUE(answered());
        EXPECT_EQ(server.asked("ordercraft_collect"), gems);
        if (!gems) tap("Cancel");
    }
}

// The mentor speaks, or her arrow points at what to touch; the screens that open bring their own steps.
TEST_F(BakeryTest, TheMentorTeachesToBakeAndToLearnRecipes) {
    Node* map = floor->getLayerMap();
    // The pieces of the lesson are now out of sight, so the steps can be followed only if the
    // mentor brings the map back to them.
    map->setPosition(map->position() + Point{-600, 0});  // the player looks elsewhere
    floor->adjustMap();
    // The text lists the steps in the order in which they came. 6 is not among them here, nor 9 in
    // the next chapter, so an added, lost or swapped step shows at once.
    EXPECT_EQ(follow(3, 13), "3 4 5 7 8 9 10 11 12 13 ");
    ASSERT_TRUE(until([&] { return read("The first loaf"); }));
    EXPECT_EQ(player.getM_cash(), 50) << "the first time is free";
    (*server.player())["gold"] = 0;
    // Emptied on the server and in the game, so that neither can pay for the recipe from his own
    // gold.
    player.setGold(0);  // the mentor pays for her lesson
    EXPECT_EQ(follow(12, 10), "3 4 5 6 7 8 10 ");
    EXPECT_TRUE(recipes.IsRecipe(kBaguettes));
    frames(60);
    EXPECT_EQ(UIBasePopup::popupCount, 2) << "only the two rewards keep the shop waiting";
}

// Else half of the shop's buttons would sleep until the next start.
TEST_F(BakeryTest, ALessonBeginsAnewWhenThePlayerHasLeftItsScreen) {
    // Completes a step whose screen is not open and expects the chapter to return to the oven
    // rather than wait for a book.
    auto* tutorial = GuideTutorialManager::getInstance();
    notes.setGuideTutorialStep(3);
    KivoUtility::getUIMain()->initGuideTutorial();
    Ptr<GuideTutorial::StepObject> shown;
    // The assignment is meant: until() ends with the first step found, and the pointer keeps that
    // step alive for the call below.
    ASSERT_TRUE(until([&] { return shown = findStep(engine::runningScene()); }));
    tutorial->setStep(GuideTutorial::RecipeCreateStep::chooseRecipe);  // and no book is open
    shown->onComplete();
    // The old arrow must go at once; the new one may take a few frames.
    EXPECT_FALSE(findStep(engine::runningScene()));
    EXPECT_TRUE(until([&] {
        return tutorial->isAt(GuideTutorial::RecipeCreateStep::openOven) && findStep(engine::runningScene());
    }));
}

// Ends the same chapter twice, first with the server refusing to write it down. Then the lesson
// must stop without moving on, and the second end must bring both sides from 13 to 14.
TEST_F(BakeryTest, AChapterEndsWithItsRewardAndLeavesTheShopFreeWithoutOne) {
    auto* tutorial = GuideTutorialManager::getInstance();
    const auto endChapter = [&] {
        notes.setGuideTutorialStep(13);  // nothing but the reward is left of it
        KivoUtility::getUIMain()->initGuideTutorial();
        ASSERT_TRUE(until([&] { return BakeryTest::read("A second recipe"); }));
        frames(30);
        tapAt({482, 292});  // there is no other way out of it
        tap("OK");
        ASSERT_TRUE(answered());
    };
    // The server has to stand at the same step as the game, or its 14 at the end would prove
    // nothing.
    server.player()->tutorial = 13;
    server.refuse("set_tutorial", 1);
    endChapter();
    EXPECT_TRUE(read("The lesson could not be written down (1)."));
    tap("OK");
    EXPECT_FALSE(tutorial->getIsRun());
    EXPECT_EQ(notes.getGuideTutorialStep(), 13);

    server.refuse("set_tutorial", 0);
    endChapter();
    EXPECT_EQ(notes.getGuideTutorialStep(), 14);
    EXPECT_EQ(server.player()->tutorial, 14);
}

// Frames between what opens and his finger on it.
class QuickPupilTest : public BakeryTest, public testing::WithParamInterface<int> {};

// Presses what the arrow will point at after a pause of 15, 33 or 60 frames. The press must count
// and lead on, however far the arrow has come.
TEST_P(QuickPupilTest, IsLedOnFromWhatHePressesWhileItsArrowComes) {
    using Step = GuideTutorial::RecipeCreateStep;
    const auto* tutorial = GuideTutorialManager::getInstance();
    follow(3, static_cast<int>(Step::openBusyOven));
    // First the button, then the price in the question, which is 0 because the first time is free.
    for (const char* key : {"Finish now", "0"}) {
        ASSERT_TRUE(until([&] { return read(key); })) << key;
        frames(GetParam());
        EXPECT_TRUE(findStep(engine::runningScene())) << "nobody points at " << key;
        // Finger down and up are 4 frames apart, so the arrow can go on moving in the middle of
        // the press.
        engine::app().touchDown(read(key)->worldBox().middle());
        frames(4);
        engine::app().touchUp();
        frames(2);
    }
    // Only if both presses were taken is the batch ready, and emptying the oven then brings the
    // step about the stand.
    use(piece<CFurnitureMake>(kindVegetables + 2), [&] { return tutorial->isAt(Step::hearAboutStand); });
}
INSTANTIATE_TEST_SUITE_P(Pauses, QuickPupilTest, testing::Values(15, 33, 60));

class GrownBakeryTest : public DemoGame {
protected:
    GrownBakeryTest() : DemoGame(builtWorld(), "grown") {}

    // For a stand that is sold out: once its takings are collected it is empty and can be filled
    // again.
    void takeCoinOf(const FurnitureFuncStand* stand) {
        floor->moveMapAtMapObject(stand->getM_sprite(), 0, 0, 0);
        for (const auto& part : CIconFurnitureStandMng::sharedMng()->getIconWithTargetFurniture(stand)->children())
            if (dynamic_cast<KivoSpriteTouch*>(part.get())) tap(part);
        ASSERT_TRUE(until([&] { return stand->state() == SaleState::empty; }));
    }
    void comeTo(const Furniture* piece) {
        floor->moveMapAtMapObject(piece->getM_sprite(), 0, 0, 0);
        // The map has to come to rest first, or the tap would land where the piece was a moment
        // ago.
        play(60);
        ASSERT_TRUE(isFree());
        for (const Ptr<GCharacter>& one : floor->getM_charManager()->getM_charInstance())
            one->removeStateBalloon();             // it would take the tap
    }
    // An oven carries its balloon itself, while the sign of a stand is kept by the icon manager
    // under the stand's object number.
    void tapSignOf(const Furniture* piece) {
        comeTo(piece);
        const auto* oven = dynamic_cast<const CFurnitureMake*>(piece);
        const CStateBalloon* sign =
            oven ? oven->balloon() : CIconFurnitureStandMng::sharedMng()->getIconWait(piece->getM_objectID());
        ASSERT_TRUE(sign);
        const engine::Rect box = sign->picture()->worldBox();
        // The finger lands off the middle by a fifth of the height: 10 for a sign 50 high.
        tapAt(box.middle() + Point{0, 0.2f * box.height});
    }
};

TEST_F(GrownBakeryTest, AStandNamesThePriceOfTheLearnedLevel) {
    constexpr int kPockets = 511;
    enterShop();
    const auto price = [](int level) {
        return RecipeManager::getInstance()->getItemByIdAndLv(kPockets, level)->price;
    };
    const int level = RecipeInven::getInstance()->getMyMaximumLevelById(kPockets);
    // With equal prices the last two expectations would contradict each other.
    ASSERT_GT(price(level), price(1));
    const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
    const int kind = RecipeManager::getInstance()->getItemByIdAndLv(kPockets, 1)->kind;
    // A stand takes one kind of goods, which follows from its kind of furniture, so one that suits
    // the pockets is looked for.
    const auto stand = std::ranges::find_if(stands, [=](const FurnitureFuncStand* one) {
        return BakingManager::getRecipeKindByFurKind(one->getKind()) == kind;
    });
    ASSERT_NE(stand, stands.end());
    UIDisplay::open(**stand);
    play(60);                                      // it slides in
    EXPECT_TRUE(read("Apple pockets")) << "the list begins at its first goods";
    EXPECT_TRUE(read(std::to_string(price(level))));
    EXPECT_FALSE(read(std::to_string(price(1))));
}

// He chooses once, and one tap fills each stand of the kind as long as there is a rest; a tap beside the offers ends it.
TEST_F(GrownBakeryTest, TheRestOfWhatWasChosenIsOfferedToTheOtherStands) {
    constexpr int kHours = 24, kBreadStand = 33, kWaits = 7, kOffers = 12;
    constexpr Point kLawn{200, 70};
    enterShop();
    ASSERT_TRUE(isFree());
    // A day ahead, so that the stands have sold what they held.
    engine::setClock(engine::nowSeconds() + kHours * 3600);
    std::vector<FurnitureFuncStand*> stands;
    for (FurnitureFuncStand* stand : CFurnitureMng::sharedMng()->getArrFurnitureStand()) {
        if (stand->getM_floor() != 0 || stand->getKind() != kBreadStand) continue;
        stands.push_back(stand);
        ASSERT_TRUE(until([&] { return stand->state() == SaleState::empty || stand->state() == SaleState::soldOut; }));
        // Sold-out stands still hold their takings and must be cleared before they ask for goods.
        if (stand->state() != SaleState::empty) takeCoinOf(stand);
    }
    // One to choose at, one to take the offer, and a third that still waits; without it the check
    // after the tap on the lawn could pass with no sign left to look at.
    ASSERT_GE(stands.size(), 3u);
    // A stand without a sign passes, since one that has been filled no longer asks for anything.
    const auto all = [&](int kind) {
        return std::ranges::all_of(stands, [=](const FurnitureFuncStand* stand) {
            const auto* sign = CIconFurnitureStandMng::sharedMng()->getIconWait(stand->getM_objectID());
            return !sign || sign->m_kind == kind;
        });
    };
    EXPECT_TRUE(all(kWaits)) << "nothing is chosen yet";

    tapSignOf(stands[0]);
    ASSERT_TRUE(until([] { return findOnFloor<UIDisplay>(); }));
    play(60);
    tap("Apple pockets");
    ASSERT_TRUE(until([] { return !findOnFloor<UIDisplay>(); }));
    EXPECT_TRUE(all(kOffers));
    tapSignOf(stands[1]);
    // It is busy right after the tap: no list opens, because the choice is already made.
    EXPECT_EQ(stands[1]->state(), SaleState::busy);
    EXPECT_EQ(stands[1]->recipeId(), stands[0]->recipeId());

    // Some may be sold before a stand is free for it.
    ASSERT_TRUE(until([&] { return stands[1]->state() == SaleState::selling; }));
    // The recipe chosen and the number of pieces left of it; a recipe of -1 means that nothing is
    // chosen.
    const auto chosen = [] { return PlayerNotes::sharedData()->getM_dpRecipe(); };
    const auto [recipe, left] = chosen();
    const auto stacks = InventoryItemDataManager::getInstance()->get(InventoryItemData::kGoods, recipe);
    // With a single stack its quantity is the whole rest and can be compared with the note.
    ASSERT_EQ(stacks.size(), 1u);
    EXPECT_EQ(stacks.front()->quantity, left);
    KivoSendDataItem::callInventoryItemSell(stacks.front()->dbKey, 1);
    ASSERT_TRUE(answered());
    // A sale from the bag must lower the note too, or the stands would be offered a piece that is
    // gone.
    EXPECT_EQ(chosen().second, left - 1);

    tapAt(kLawn);
    EXPECT_TRUE(all(kWaits));
    EXPECT_EQ(chosen().first, -1);
}

// The page is turned in the first round, and the second must still begin with the rolls; a
// remembered page would fail there.
TEST_F(GrownBakeryTest, AnOvensRecipesBeginAnewEachTime) {
    constexpr int kBread = 3;
    enterShop();
    ASSERT_TRUE(answered());                       // which recipes he has learned
    const auto ovens = CFurnitureMng::sharedMng()->all<CFurnitureMake>([](const auto&) { return true; });
    for (int i = 0; i < 2; ++i) {
        KivoUtility::getGameScenePtr()->onStartRecipeCreate(ovens.front(), kBread);
        auto* book = findOnFloor<UIRecipePannel>();
        ASSERT_TRUE(book);
        play(40);
        EXPECT_TRUE(read("Bread rolls"));
        tap(book->element("btn_right"));
        play(40);
        EXPECT_FALSE(read("Bread rolls"));
        book->processCreateRecipe();
        ASSERT_TRUE(until([] { return !findOnFloor<UIRecipePannel>(); }));
    }
}

TEST_F(BakeryTest, AnOvenWithoutRecipesLeadsToTheFirstOneForIt) {
    constexpr int kCakes = 5;
    const auto ovens = CFurnitureMng::sharedMng()->all<CFurnitureMake>([](const auto&) { return true; });
    // He knows no recipe of this kind, so a message comes in place of the book, and its "OK" opens
    // the list at the first one to learn.
    floor->onStartRecipeCreate(ovens.front(), kCakes);
    tap("OK");
    EXPECT_TRUE(until([] { return read("Raisin muffins"); }));
}

// Plain arithmetic at its limits, without a shop or a server.
TEST(RecipeNumbersTest, CountInWholePiecesAndHalfHours) {
    struct Tickets {
        int held;
        int64_t left;
        int most;
    };
    // One ticket for each whole half hour left and one more for the rest, but no more than he
    // holds: 7200 / 1800 + 1 = 5, 1799 gives 0 + 1 = 1, and 10000 would take 6 but he has 2. With
    // no time left it is 0.
    for (const Tickets& c :
         {Tickets{10, 7200, 5}, Tickets{10, 1799, 1}, Tickets{10, 1, 1}, Tickets{2, 10000, 2}, Tickets{10, 0, 0}})
        EXPECT_EQ(PopupQuickTime::mostTickets(c.held, c.left), c.most) << c.left;

    struct Extra {
        int count, percent, more;
    };
    // Ten per cent of 10 is exactly 1 and adds nothing; of 11 it is 1.1, which is rounded up to 2.
    for (const Extra& c : {Extra{10, 10, 0}, Extra{11, 10, 2}, Extra{1, 100, 0}, Extra{5, 0, 0}})
        EXPECT_EQ(clerksExtra(c.count, c.percent), c.more) << c.count;

    // The base price plus the second number for each whole half hour: 1799 seconds add nothing,
    // 1800 give 5 + 2 = 7, and 3600 give 5 + 2 * 2 = 9.
    EXPECT_EQ(finishPrice(5, 2, 1799), 5);
    EXPECT_EQ(finishPrice(5, 2, 1800), 7);
    EXPECT_EQ(finishPrice(5, 2, 3600), 9);
    // 25 * 3600 = 90000, and the 61 seconds left are one minute and one second.
    EXPECT_EQ(KivoUtility::clockText(90061), "25:01:01") << "all hours, without days";
}
