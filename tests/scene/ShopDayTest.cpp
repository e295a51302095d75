// An hour in the shop of the demo world, in a few seconds: guests shop, and somebody looks after oven and stands.
#include <malloc.h>

#include <map>

#include "data/InstanceManager.h"
#include "engine/Random.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/people/CheckingManager.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "scene/ScriptedPlayer.h"
#include "screens/notices/CLevelUpPopup.h"
#include "screens/staff/UIEmployees.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/staff/ClerkInven.h"

class ShopDayTest : public DemoGame {
protected:
    static constexpr int kRolls = 501, kFlour = 1, kPrice = 12, kBatch = 10;

    ShopDayTest() {
        engine::seedRandom(5);
        server.player()->add(demo::goods, kRolls, 800);
        server.player()->add(demo::material, kFlour, 300);
        for (Json::Value& piece : server.player()->pieces)  // one price makes the gold tell the number of goods
            if (demo::isStand(piece) && piece[demo::pieceState][0] != -1) piece[demo::pieceState][0] = kRolls;
        enterShop();
        for (const auto& clerk : ClerkInven::getInstance()->clerkList()) clerk->m_loveLevel = 0;  // without a skill
        CheckingManager::getInstance()->check_reset();  // all gold comes from the goods: nobody stays at the table
        stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
        oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
    }

    // Everything happens in the middle of the window.
    void lookAt(const Furniture* piece) { floor->moveMapAtMapObject(piece->getM_sprite(), 0, 0, 0); }
    // Taps there if the screen is open, which closes with the server's answer.
    void choose(const char* screen, Point at) {
        const auto isOpen = [=] { return InstanceManager::getInstance()->getItem(screen) != nullptr; };
        if (!isOpen()) return;
        engine::app().tap(at);
        ASSERT_TRUE(until([=] { return !isOpen(); })) << screen;
    }

    // Takes in the money of a stand that is sold out, and fills an empty one with the first goods on offer.
    void lookAfter(FurnitureFuncStand* stand) {
        lookAt(stand);
        if (const auto* takings = CIconFurnitureStandMng::sharedMng()->getIconWithTargetFurniture(stand))
            tap(takings->children().front().get());
        if (stand->state() != SaleState::empty || inBag() < 3 * kBatch) return;
        tap(stand->getM_sprite());
        choose("UIDisplay", {80, 60});
    }
    // Takes out what is done, and bakes the first recipe.
    void lookAfterOven() {
        lookAt(oven);
        if (oven->getMakeState() == eRCP_MAKE_FUR_STATE::ready) tap(oven->getM_sprite());
        if (oven->getMakeState() != eRCP_MAKE_FUR_STATE::noRecipe) return;
        tap(oven->getM_sprite());
        choose("UIRecipePannel", {110, 43});
    }

    // So much baking brings the next level after about an hour; and a clerk may walk in between finger and stand.
    void closeWhatHasOpened() {
        for (const Ptr<Node>& one : floor->children())
            if (auto* news = dynamic_cast<CLevelUpPopup*>(one.get())) news->close();
        if (auto* staff = findOnFloor<UIEmployees>()) staff->BackToGamePlay();
        frames(1);
    }

    std::string opened() const {
        for (const Ptr<Node>& one : floor->children())
            if (dynamic_cast<UIBasePopup*>(one.get())) return typeid(*one).name();
        return "something out of sight";
    }

    int inBag() const {
        return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, kRolls);
    }
    int rolls() const {
        int count = inBag();
        for (const FurnitureFuncStand* stand : stands)
            if (stand->state() == SaleState::selling || stand->state() == SaleState::soldOut)
                count += stand->getMakeCntForDB();
        return count;
    }

    KivoGameData& player = *KivoGameData::sharedData();
    std::vector<FurnitureFuncStand*> stands;
    CFurnitureMake* oven = nullptr;
};

TEST_F(ShopDayTest, BakesAndSellsForAnHour) {
    constexpr int kStep = 20, kHour = 3600, kQuarter = kHour / 4, kLongest = 180;  // seconds
    ASSERT_TRUE(oven);
    const int rollsBefore = rolls();
    const int64_t goldBefore = player.getM_gold();
    struct Stay {
        Weak<GCharacter> guest;
        IntPoint cell;
        int since = 0;
    };
    std::map<int, Stay> stays;     // by the guest's index, which another one gets after him
    std::map<int, size_t> memory;  // the least in use in each quarter, as it goes up and down with what is shown
    for (int second = 0; second < kHour; second += kStep) {
        lookAfterOven();
        for (FurnitureFuncStand* stand : stands) lookAfter(stand);
        play(kStep * 60);
        ASSERT_FALSE(HasFatalFailure());
        closeWhatHasOpened();
        ASSERT_EQ(UIBasePopup::popupCount, 0) << opened() << " has opened after " << second << " s";
        for (const Ptr<GCharacter>& one : floor->getM_charManager()->getM_charInstance()) {
            if (one->getM_npcType() != npcGuest) continue;
            Stay& stay = stays[one->getM_charIndex()];
            if (stay.guest.get() != one.get() || stay.cell != one->currentCell())
                stay = {one.get(), one->currentCell(), second};
            EXPECT_LE(second - stay.since, kLongest) << "a guest is stuck at " << stay.cell.x << ", " << stay.cell.y;
        }
        const size_t inUse = mallinfo2().uordblks;
        size_t& least = memory.try_emplace(second / kQuarter, inUse).first->second;
        least = std::min(least, inUse);
    }
    const int64_t earned = player.getM_gold() - goldBefore;
    const int baked = kBatch * server.asked("funcrecipetake") + server.asked("setinventoryitem");  // a level brings one
    EXPECT_GT(earned, 10000);
    EXPECT_GT(baked, 300);
    const int64_t more = rolls() + earned / kPrice - rollsBefore - baked;
    EXPECT_GE(more, 0) << "each roll was sold or is still here";
    EXPECT_LT(more, kBatch) << "but for a few coins of people whom he has tapped by chance, nobody pays twice";
    EXPECT_EQ(player.getM_gold(), (*server.player())["gold"]);
    constexpr size_t kVaries = 4 << 20;  // bytes, with what was on the floor
    EXPECT_LT(memory[3], memory[1] + kVaries) << "it grows with time";
}

// Answers are late or get lost, and the server refuses one thing after the other.
TEST_F(ShopDayTest, LosesNothingInTrouble) {
    constexpr const char* kCommands[] = {"standbillcollect", "recipedisplay", "funcrecipetake", "dpproductcraft"};
    constexpr int kRounds = 48;
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(5);
    server.setDelay(std::chrono::milliseconds(3));
    const int rollsBefore = rolls();
    const int64_t goldBefore = player.getM_gold();
    for (int round = 0; round < kRounds; ++round) {
        const char* command = kCommands[round / 5 % 4];
        server.refuse(command, round % 5 == 0);
        server.loseAnswers(round % 3);
        lookAfterOven();
        for (FurnitureFuncStand* stand : stands) lookAfter(stand);
        play(20 * 60);
        closeWhatHasOpened();
        server.refuse(command, 0);
    }
    server.loseAnswers(0);
    for (FurnitureFuncStand* stand : stands) {
        for (int tries = 0; tries < 20 && stand->state() != SaleState::selling; ++tries) {
            lookAfter(stand);
            play(3 * 60);  // it takes a while to fill
            EXPECT_TRUE(answered());
            closeWhatHasOpened();
        }
        EXPECT_EQ(stand->state(), SaleState::selling) << "it can be used again";
    }
    const int64_t earned = player.getM_gold() - goldBefore;
    EXPECT_GT(earned, 3000);
    EXPECT_EQ(player.getM_gold(), (*server.player())["gold"]);
    EXPECT_EQ(inBag(), server.player()->count(demo::goods, kRolls));
    constexpr int kCoins = 3;  // of people whom he has tapped by chance
    EXPECT_LE((rolls() + earned / kPrice - rollsBefore) % kBatch, kCoins) << "whole batches were baked";
}

TEST_F(ShopDayTest, IsPlayedByTheScriptedPlayer) {
    ScriptedPlayer::start();
    for (int second = 0; second < 300 && !HasFatalFailure(); ++second) {
        play(60);
    }
    EXPECT_GT(server.asked("dpproductcraft"), 1) << "it bakes";
    EXPECT_GT(server.asked("funcrecipetake"), 1);
    EXPECT_GT(server.asked("recipedisplay"), 1) << "fills stands";
    EXPECT_GT(server.asked("standbillcollect"), 1) << "and takes in the money";
}

TEST_F(ShopDayTest, IsStillPlayedByHimAfterAWeek) {
    const Ptr<ScriptedPlayer> player = make<ScriptedPlayer>();
    player->update(7 * 24 * 3600);
    for (int frame = 0; frame < 3600 && !server.asked("dpproductcraft"); ++frame) {
        player->update(engine::kFrame);
        play(1);
    }
    EXPECT_GT(server.asked("dpproductcraft"), 0) << "it bakes";
}

class GrownShopTest : public DemoGame {
protected:
    GrownShopTest() : DemoGame(builtWorld(), "grown") {
        engine::seedRandom(5);
        enterShop();
    }
};

// He has orders, fights and friends to look after, too.
TEST_F(GrownShopTest, SellsOnWhileItsOwnerLooksInForAMinuteInFive) {
    constexpr int kMinutes = 30, kEach = 5, kFrames = 60;  // to a second
    const Ptr<ScriptedPlayer> owner = make<ScriptedPlayer>();
    const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
    size_t selling = 0;
    for (int minute = 0; minute < kMinutes; ++minute) {
        for (int frame = 0; frame < 60 * kFrames; ++frame) {
            if (minute % kEach == 0) owner->update(1.f / kFrames);
            play(1);
        }
        selling += std::ranges::count(stands, SaleState::selling, &FurnitureFuncStand::state);
    }
    EXPECT_GE(10 * selling, 7 * kMinutes * stands.size()) << "most shelves are empty";
}
