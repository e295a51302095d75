// Guests who stay after paying, at the party table of the demo world's shop.
#include "data/GameDataManager.h"
#include "engine/Random.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/NGameData.h"

namespace {

class PartyTablesTest : public DemoGame {
protected:
    PartyTablesTest() {
        enterShop();
        engine::seedRandom(7);
        KivoGameData::sharedData()->setM_level(1);  // nobody comes by himself
        rules.setM_customerOnStairRate(0);
        rules.set_iDrag_Accident_Chance(0);
    }

    // He has taken his goods and heads for the counter.
    Weak<GCharacter> guestPays() {
        constexpr IntPoint kNearCounter{25, 59};
        const Weak<GCharacter> guest = floor->getM_charManager()->getM_character(
            floor->addPlayer(npcGuest, kNearCounter.x, kNearCounter.y, 0, 0, jobAny, 0, false));
        guest->ai()->m_itemsBought = 1;
        guest->ai()->setM_AIState(GuestFSM::kCheck);
        return guest;
    }

    template <class Reached>
    bool within(int seconds, Reached reached) {
        for (int i = 0; i < seconds * 60 && !reached(); ++i) frames(1);
        return reached();
    }

    CFurnitureTable& table() {
        return *dynamic_cast<CFurnitureTable*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindTable));
    }

    KivoRuleData& rules = *KivoRuleData::sharedData();
};

}  // namespace

TEST_F(PartyTablesTest, ServeFourWhoThenLeaveTogether) {
    std::vector<Weak<GCharacter>> guests;
    for (int sitting = 0; sitting < 4; ++sitting) {
        guests.push_back(guestPays());
        ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() > sitting; })) << sitting;
        EXPECT_FALSE(table().isRewardShown());
    }
    const int64_t gold = KivoGameData::sharedData()->getM_gold();
    const auto style = static_cast<size_t>(NGameData::getInstance()->getShopStyleSet().styleType);
    ASSERT_TRUE(within(120, [&] { return table().isRewardShown() && table().getSitCharCount() == 0; }));
    frames(10);
    EXPECT_EQ(KivoGameData::sharedData()->getM_gold() - gold,
              4 * GameDataManager::getInstance()->getBonusList()[style]);
    EXPECT_TRUE(
        within(60, [&] { return std::none_of(guests.begin(), guests.end(), [](auto& one) { return !!one; }); }));
}

// The last chair may be untidy: whoever has waited long enough makes room.
TEST_F(PartyTablesTest, EmptyThemselvesWhenNobodyElseComes) {
    const Weak<GCharacter> first = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    const Weak<GCharacter> second = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 2; }));
    ASSERT_TRUE(within(600, [&] { return !first && !second; }));
    EXPECT_EQ(table().getSitCharCount(), 0);
    EXPECT_EQ(table().m_state, TableState::idle);

    // Nobody stands still for hours because the device's clock was put back.
    const Weak<GCharacter> third = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    engine::setClock(engine::nowSeconds() - 7200);
    EXPECT_TRUE(within(600, [&] { return !third; }));
}

TEST_F(PartyTablesTest, ForgetWhoVanishes) {
    const Weak<GCharacter> guest = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    floor->deletePlayer(guest->getM_charIndex());
    frames(1);
    EXPECT_EQ(table().getSitCharCount(), 0);
    EXPECT_TRUE(CFurnitureMng::sharedMng()->getOccupyPosRandomEmptyChar());
}

// One who sits there alone is joined by another, whom the player carries over: to sit, to wrestle or to play cards.
TEST_F(PartyTablesTest, TakeWhomThePlayerBrings) {
    const Weak<GCharacter> first = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    rules.set_iDrag_Accident_Chance(100);
    for (const int game : {GuestFSM::kAfterCheck, GuestFSM::kArmWrestling, GuestFSM::kPlayCard}) {
        const Weak<GCharacter> second = guestPays();
        ASSERT_TRUE(within(60, [&] { return second->ai()->getM_AIState() == GuestFSM::kUnexpected3; }));
        frames(10);
        second->ai()->m_wishKind = game == GuestFSM::kAfterCheck ? 0 : game == GuestFSM::kArmWrestling ? 1 : 2;

        constexpr Point kChest{25, 27};
        engine::App& app = engine::app();
        app.touchDown(second->getM_kivoCharacter()->worldBox().middle() + kChest);
        frames(1);
        app.touchMove(table().getM_sprite()->worldBox().middle());
        frames(1);
        app.touchUp();
        EXPECT_TRUE(within(5, [&] { return second->ai()->getM_AIState() == game; })) << game;
        EXPECT_TRUE(within(5, [&] { return first->ai()->getM_AIState() == game; })) << game;
        EXPECT_TRUE(within(30, [&] {
            return first->ai()->getM_AIState() == GuestFSM::kAfterCheck &&
                   second->ai()->getM_AIState() == GuestFSM::kAfterCheck && table().m_guestAction == 0;
        })) << game;
        EXPECT_EQ(table().getSitCharCount(), 2);
        floor->deletePlayer(second->getM_charIndex());
        frames(1);
    }
}
