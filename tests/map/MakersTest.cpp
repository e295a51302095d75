// Clerks who work at machines step by step, from the order to the goods.
#include "data/NpcKinds.h"
#include "data/recipes/RecipeManager.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncBake.h"
#include "map/furniture/FurnitureFuncDessert.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/BakerFSM.h"
#include "map/people/DessertManager.h"
#include "map/people/NpcAI.h"
#include "map/people/SellingManager.h"
#include "scene/DemoGame.h"
#include "screens/games/UILoveDegreeGame.h"
#include "screens/recipes/UIRecipeCreate.h"
#include "state/KivoRuleData.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"

// Starts each test inside the entered shop. A test puts a machine there, hires a clerk and lets
// frames pass until the clerk's state, the machine's step or the number of requests to the server
// shows how far the work has come.
class MakersTest : public DemoGame {
protected:
    static constexpr IntPoint kCell{23, 63};
    static constexpr int kClerk = 99;

    MakersTest() { enterShop(); }

    // No item of the shop makes such a machine, so it takes the place of the oven on the server.
    template <class Machine>
    Machine* place(int kind) {
        auto* oven = furniture.first<CFurnitureMake>([](const auto&) { return true; });
        oven->setClerkKey(-1);  // or its baker takes the order
        oven->changeState(eRCP_MAKE_FUR_STATE::noClerk);
        // The new piece is entered under the key of the oven, so whatever is sent about it names a
        // piece that the server knows.
        furniture.addNewPiece({.type = 12003,
                               .kind = kind,
                               .x = kCell.x,
                               .y = kCell.y,
                               .key = oven->getKeyForDB(),
                               .state = engine::ValueList{-1, -1, -1, -1, -1, "", -1}});
        const int id = furniture.add(
            new Machine, {.name = "Furniture12003", .kind = kind, .type = 12003, .x = kCell.x, .y = kCell.y});
        // The map finds the piece by the id that the manager has just given, so this comes after
        // adding it. The places to stand at are looked for last, when the piece is on the map.
        CIsometricMap::sharedMap()->insertFurnitureArray(kCell.x, kCell.y, id, slot::kMain, 0);
        furniture.setOccupyPos({kind, 33});
        // Gives null if the piece under this id is of another class, so callers check the result
        // before they use it.
        return dynamic_cast<Machine*>(furniture.getFurniture(id));
    }

    // Puts a clerk two cells beside the machine's cell and a record of him at the end of the clerk
    // list. The two are tied by the character index. Each record gets the same id, so tests that
    // hire several people tell them apart by character and not by id.
    GCharacter& hire(int job) {
        GCharacter& clerk = *floor->getM_charManager()->getM_character(
            floor->addPlayer(npcClerk, kCell.x - 2, kCell.y, 0, 0, job, 0, false));
        auto* record = make<ClerkData>();
        record->m_clerkId = kClerk;
        record->m_charIndex = clerk.getM_charIndex();
        ClerkInven::getInstance()->clerkList().push_back(record);
        return clerk;
    }

    // A machine that waits for a barista.
    FurnitureFuncDessert* orderDessert() {
        constexpr int kMachine = 15, kRolls = 501;
        auto* machine = place<FurnitureFuncDessert>(kMachine);
        if (!machine) return nullptr;
        machine->initDessertMachineState();
        machine->selectRecipeMake(RecipeManager::getInstance()->getItemByID(kRolls), 10);
        // The order is made by hand at its first step and names the machine by object id, so the
        // machine has to be placed before. It waits in the manager until a barista who is hired
        // later takes it.
        const auto order = Ptr<DessertCommand>::adopt(new DessertCommand);
        order->type = WorkCommand::kStep1;
        order->furniture = machine->getM_objectID();
        order->recipe = kRolls;
        DessertManager::getInstance()->addCommand(order);
        return machine;
    }

    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
};

TEST_F(MakersTest, BakeAndCarryTheGoodsToAStand) {
    constexpr int kOven = 13, kRolls = 501;
    auto* oven = place<FurnitureFuncBake>(kOven);
    ASSERT_TRUE(oven);
    floor->deletePlayer(floor->getM_charManager()->GetClerkCharacter(jobBaker)->getM_charIndex());  // he is idle now
    // The frames let the old baker go before the new one comes, so that the order cannot fall to
    // the wrong one.
    frames(2);
    NpcAI& baker = *hire(jobBaker).ai();
    // The oven has to be waiting before a recipe is chosen for it.
    oven->setStepMake_WAIT();
    openPopup(new UIRecipeCreate(oven, 3))->finishSelectRecipe(*RecipeManager::getInstance()->getItemByID(kRolls));
    ASSERT_TRUE(until([&] { return server.asked("dpproductcraft") == 1; }))
        << baker.getM_AIState() << baker.getM_AIStep();
    EXPECT_EQ(baker.getM_AIState(), BakerFSM::kBaking);
    EXPECT_EQ(oven->makeStep(), MakeStep::made);

    server.advance(60);  // it is baked
    // The finished goods are put into the oven directly, under the id that hire gives, so the test
    // need not wait for the server's answer about them.
    oven->startSale({.recipe = kRolls, .level = 1, .count = 10, .since = "", .makerId = kClerk});
    oven->soldItem(0);
    SellingManager::getInstance()->collect_processBaking(oven);
    ASSERT_TRUE(until([&] { return baker.getM_AIState() == BakerFSM::kDisplay; }));
    // The baker holds his command for as long as he carries and sets out the goods. Once he has
    // let go of it, the oven must be ready for the next order.
    ASSERT_TRUE(until([&] { return !baker.m_bakingCommand; })) << baker.getM_AIState() << baker.getM_AIStep();
    EXPECT_EQ(oven->makeStep(), MakeStep::waiting);
}

TEST_F(MakersTest, BrewWhatTheMachineThenSells) {
    // The order is there before the barista is, so he finds work as soon as he looks for it.
    const auto* machine = orderDessert();
    ASSERT_TRUE(machine);
    NpcAI& barista = *hire(jobBarista).ai();
    ASSERT_TRUE(until([&] { return server.asked("cstandready") == 1; }))
        << barista.getM_AIState() << " " << barista.getM_AIStep() << " " << static_cast<int>(machine->makeStep());
    EXPECT_TRUE(until([&] { return machine->state() == SaleState::selling; }));
}

TEST_F(MakersTest, FinishWhatSomebodyWhoWasSentOffHadBegun) {
    const auto* machine = orderDessert();
    ASSERT_TRUE(machine);
    const GCharacter& first = hire(jobBarista);
    // Steps are compared by their order: anything after the choice of a recipe means that the
    // first barista has begun. If he were sent off earlier, the second would simply start afresh
    // and the test would show nothing.
    ASSERT_TRUE(until([&] { return machine->makeStep() > MakeStep::chosen; }));
    floor->deletePlayer(first.getM_charIndex());
    frames(2);
    // The progress is kept with the machine and the order, not with the clerk, so a newcomer can
    // bring it to the sale.
    hire(jobBarista);
    EXPECT_TRUE(until([&] { return machine->state() == SaleState::selling; })) << static_cast<int>(machine->makeStep());
}

TEST_F(MakersTest, GoBackToWorkOnceTheyWereHeard) {
    constexpr int kHears = 2, kKindly = 4;
    NpcAI& baker = *hire(3).ai();
    // Asks and waits until he stands in the first step of asking, where he can be answered. Both
    // rounds start from there.
    const auto ask = [&] {
        baker.startActionAskLove();
        return until([&] { return baker.getM_AIState() == BakerFSM::kAskLove && baker.getM_AIStep() == 1; });
    };
    const auto isBack = [&] { return baker.getM_AIState() == BakerFSM::kWait; };
    ASSERT_TRUE(ask());
    // In this round no answer is set, so he has to give up by himself.
    EXPECT_TRUE(until(isBack)) << "nobody came";
    ASSERT_TRUE(ask());
    // The answer is set before the step that hears it, or he would hear the old one. The count of
    // 1 at the end covers both rounds, so the round without an answer must have sent nothing.
    baker.m_askLoveResult = kKindly;
    baker.setM_AIStep(kHears);
    EXPECT_TRUE(until([&] { return isBack() && server.asked("addnpclikescore") == 1; }));
}

// Whoever is hired for a time bows and leaves when it is over, but not with his work half done.
TEST_F(MakersTest, LeaveWhenTheirTimeIsOver) {
    // The record that hire has just added is the last in the list, so it is the one changed here.
    // The weak pointer does not keep the character alive and turns empty when he is gone.
    const auto hireUntil = [this](const char* end) {
        GCharacter& clerk = hire(3);
        ClerkInven::getInstance()->clerkList().back()->m_isSpecial = true;
        ClerkInven::getInstance()->clerkList().back()->m_specialFinishTime = end;
        return Weak<GCharacter>(&clerk);
    };
    const size_t others = ClerkInven::getInstance()->clerkList().size();
    // An end of "0" means that there is none. The other two share an end that is long past, and
    // differ only in the command that one of them is given below.
    const auto forEver = hireUntil("0"), busy = hireUntil("200101000000"), free = hireUntil("200101000000");
    const auto work = Ptr<BakingCommand>::adopt(new BakingCommand);
    busy->ai()->m_bakingCommand = work;
    ASSERT_TRUE(until([&] { return !free; }));
    // Three were hired and one has left, so two more than before remain on the list.
    EXPECT_EQ(ClerkInven::getInstance()->clerkList().size(), others + 2) << "he is on the list no more";
    EXPECT_EQ(forEver->getM_npcType(), npcClerk);
    EXPECT_EQ(busy->getM_npcType(), npcClerk);
}

TEST_F(MakersTest, WishForAffectionAfterAWhile) {
    constexpr int kSeconds = 3, kAlways = 100;
    // A chance of 100 takes luck out of the test: the wish comes as soon as the three seconds are
    // over.
    KivoRuleData::sharedData()->m_love_chance = {kSeconds, kAlways};
    hire(3);
    // Counts the characters whose answer stands at 2, the value for somebody who is asking and has
    // not been heard yet.
    const auto asking = [this] {
        const auto clerks = floor->getM_charManager()->getM_charInstance();
        return std::count_if(clerks.begin(), clerks.end(), [](const auto& one) {
            constexpr int kAsks = 2;
            return one->ai()->m_askLoveResult == kAsks;
        });
    };
    EXPECT_EQ(asking(), 0);
    ASSERT_TRUE(until([&] { return asking() > 0; }));
    // These 300 frames are five seconds at sixty a second, longer than the wait of three, so a
    // second clerk would have had time to ask as well.
    frames(5 * 60);
    EXPECT_EQ(asking(), 1) << "one at a time";
}

// Who bakes wishes for it, too, while his oven is cold; then he stands there as before.
TEST_F(MakersTest, WishForAffectionBesideAColdOven) {
    KivoRuleData::sharedData()->m_love_chance = {3, 100};
    GCharacterManager& people = *floor->getM_charManager();
    // Since one asks at a time, a waitress could take the baker's turn. The loop runs over a copy
    // of the list, as deleting may change the list itself.
    for (const Ptr<GCharacter>& one : std::vector(people.getM_charInstance()))
        if (one->m_job == jobWaitress) floor->deletePlayer(one->getM_charIndex());
    auto* oven = furniture.first<CFurnitureMake>([](const auto&) { return true; });
    // The worker is -1 until a baker has taken his place at the oven, and only then is it a valid
    // character index.
    ASSERT_TRUE(until([&] { return oven->m_workerCharacter != -1; }));
    GCharacter& baker = *people.getM_character(oven->m_workerCharacter);
    // The pose is noted before he asks, to show that asking changes it and that it comes back
    // afterwards.
    const int pose = baker.getM_kivoCharacter()->getAnimationID();
    ASSERT_TRUE(until([&] { return baker.ai()->getM_AIState() == BakerFSM::kAskLove && baker.m_stateBalloon; }));
    frames(60);
    EXPECT_NE(baker.getM_kivoCharacter()->getAnimationID(), pose);
    ASSERT_TRUE(isFree());
    const Rect balloon = baker.m_stateBalloon->picture()->worldBox();
    // The finger stays down for one frame, so that press and release are not seen in the same one.
    engine::app().touchDown(balloon.middle());
    frames(1);
    engine::app().touchUp();
    ASSERT_TRUE(until([&] { return findOnFloor<UILoveDegreeGame>(); }));
    // The game is taken away without being played; closing it must be enough to send him back to
    // his oven.
    findOnFloor<UILoveDegreeGame>()->removeFromParent();
    ASSERT_TRUE(until([&] { return baker.ai()->getM_AIState() == BakerFSM::kWait; }));
    EXPECT_EQ(baker.getM_kivoCharacter()->getAnimationID(), pose);
}
