// Whole visits, in the shop of the demo world.
#include <algorithm>
#include <functional>
#include <set>

#include "engine/Clock.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePos.h"
#include "map/people/AStar.h"
#include "map/people/CheckingManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "map/people/Street.h"
#include "scene/DemoGame.h"
#include "screens/games/PopupChooseBreadGame.h"
#include "screens/orders/UIFourniture.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "ui/Popups.h"

namespace {

class GuestsTest : public DemoGame {
protected:
    static constexpr int kHour = 3600;

    GuestsTest() {
        // The stands are changed before the shop is entered, while the pieces still lie with the
        // server. Stands without a recipe, marked by -1, stay as they are.
        for (Json::Value& piece : server.player()->pieces)  // there are goods, however long it takes to come in
            if (demo::isStand(piece) && piece[demo::pieceState][demo::standRecipe] != -1)
                piece[demo::pieceState][demo::standPeriod] = kHour;
        enterShop();
        engine::seedRandom(7);
        engine::setClock(engine::nowSeconds());
        PlayerMoney::sharedData()->setM_level(1);  // nobody comes by himself
        // At 100 a guest buys and at 0 he shakes his head. The tests start from this and change
        // the rule they are about.
        rules.m_shopping_rate = 100;
        rules.m_spot_count = 30;      // somewhere he sees goods
        rules.setM_customerOnStairRate(0);
        CheckingManager::getInstance()->check_reset();  // nobody serves at the table, so nobody stays
    }

    // Returns a Weak, so a test can see when the guest has been deleted without keeping him alive.
    Weak<GCharacter> add(int npcType, IntPoint cell) {
        return floor->getM_charManager()->getM_character(
            floor->addPlayer(npcType, cell.x, cell.y, 0, 0, jobAny, 0, false));
    }
    Weak<GCharacter> guestComes() { return add(npcGuest, GCharacterManager::kExitTile); }

    // Lets him live until he has gone, and tells what he did, each thing once.
    std::vector<std::string> story(const Weak<GCharacter>& who) {
        std::vector<std::string> told;
        // Adds a thing the first time it happens, so the story is in the order of first times,
        // however many frames each thing lasts.
        const auto tell = [&](bool happens, const char* what) {
            if (happens && std::find(told.begin(), told.end(), what) == told.end()) told.push_back(what);
        };
        const IntPoint door = *CIsometricMap::sharedMap()->getDoorOpenPosition(false);
        constexpr int kBasket = 45, kCart = 50, kBag = 200, kShakesHead = 835;
        IntPoint last;
        // Gives up after 36000 frames, ten minutes at 60 a second. The story of a guest who got
        // stuck then lacks its end.
        for (int i = 0; i < 600 * 60 && who; ++i) {
            const NpcAI& ai = *who->ai();
            // Kept outside the loop because he can no longer be asked for his cell once a frame
            // has deleted him. For the same reason ai is fetched anew in each round.
            last = who->currentCell();
            // The door cell is crossed on the way in and on the way out, so it is his state that
            // tells which it is.
            tell(last == door && ai.getM_AIState() == GuestFSM::kEnter, "comes in");
            tell(ai.m_moveAniBase == kBasket || ai.m_moveAniBase == kCart, "takes a basket");
            tell(ai.getM_AIState() == GuestFSM::kLookAround && ai.getM_AIStep() == 3, "looks around");
            tell(ai.m_itemsBought > 0, "takes goods");
            tell(counter().getWaitingGuestIdx(who->getM_charIndex()) == 0, "reaches the counter");
            tell(ai.m_moveAniBase == kBag, "pays");
            // The sign is ignored, and dividing by 5 takes 835 to 839 together, since each of them
            // gives 167.
            tell(std::abs(who->getM_kivoCharacter()->getAnimationID()) / 5 == kShakesHead / 5, "shakes his head");
            tell(last == door && ai.getM_AIState() == GuestFSM::kAfterCheck, "leaves");
            frames(1);
        }
        tell(!who && last == GCharacterManager::kExitTile, "is gone");
        return told;
    }

    CFurniturePos& counter() {
        return *dynamic_cast<CFurniturePos*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindCounter));
    }

    KivoRuleData& rules = *KivoRuleData::sharedData();
};

using Story = std::vector<std::string>;

}  // namespace

TEST_F(GuestsTest, ShopPayAndLeave) {
    EXPECT_EQ(story(guestComes()), (Story{"comes in", "takes a basket", "looks around", "takes goods",
                                          "reaches the counter", "pays", "leaves", "is gone"}));
}

TEST_F(GuestsTest, LeaveWithoutWhatTheyCannotGet) {
    // He still takes a basket and looks around, but buys nothing and so does not go to the
    // counter.
    rules.m_shopping_rate = 0;
    EXPECT_EQ(story(guestComes()),
              (Story{"comes in", "takes a basket", "looks around", "shakes his head", "leaves", "is gone"}));
    // Without a place for baskets he turns back as soon as he is in, and does not even look
    // around.
    Furniture* baskets = CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindCart);
    CIsometricMap::sharedMap()->removeFurnitureByObjectID(baskets->getM_objectID());
    EXPECT_EQ(story(guestComes()), (Story{"comes in", "leaves", "is gone"}));
}

TEST_F(GuestsTest, FindGoodsWhereverTheyLie) {
    // One place instead of 30 leaves him no second chance to see goods. Six guests try it, so that
    // one lucky draw is not enough.
    rules.m_spot_count = 1;
    for (int i = 0; i < 6; ++i)
        EXPECT_EQ(story(guestComes()), (Story{"comes in", "takes a basket", "looks around", "takes goods",
                                              "reaches the counter", "pays", "leaves", "is gone"}));
}

// Three wait in line. When one of them vanishes, the others move up.
TEST_F(GuestsTest, WaitInLine) {
    std::vector<Weak<GCharacter>> guests;
    for (int i = 0; i < 3; ++i) {
        guests.push_back(add(npcGuest, {24 + i, 58}));
        // Skips the shopping. The loop below lets each guest reach his place before the next one
        // comes, so the order in line is certain.
        guests.back()->ai()->setM_AIState(GuestFSM::kCheck);
        while (counter().getWaitingGuestIdx(guests.back()->getM_charIndex()) != i) frames(1);
    }
    EXPECT_FALSE(counter().isCanWait());
    floor->deletePlayer(guests[1]->getM_charIndex());
    frames(1);
    // A frame after the second has vanished the third still holds place 2: he moves up by walking,
    // which his story then shows.
    EXPECT_EQ(counter().getWaitingGuestIdx(guests[2]->getM_charIndex()), 2);
    EXPECT_EQ(story(guests[2]), (Story{"reaches the counter", "pays", "leaves", "is gone"}));
}

// The player can't help them there.
TEST_F(GuestsTest, KeepTheirPatienceBehindAWindow) {
    constexpr int kSecond = 60;
    rules.m_wait_accident = 5000;
    rules.m_chance_accident = 100;
    const Weak<GCharacter> guest = add(npcGuest, {25, 59});
    // Puts him straight into the step at which guests look around, where a chance of 100 makes him
    // wish for something.
    guest->ai()->setM_AIState(GuestFSM::kLookAround);
    guest->ai()->setM_AIStep(3);
    ASSERT_TRUE(until([&] { return guest->m_stateBalloon != nullptr; }));
    const int wish = guest->ai()->getM_AIState();
    // The window stays open for 600 frames. One more second after it has closed, he must still
    // have the same wish and his balloon.
    auto* orders = openPopup(new UIFourniture(0, 0));
    frames(10 * kSecond);
    orders->BackToGamePlay();
    ASSERT_TRUE(until([] { return UIBasePopup::popupCount == 0; }));
    frames(kSecond);
    EXPECT_EQ(guest->ai()->getM_AIState(), wish);
    EXPECT_TRUE(guest->m_stateBalloon);
    // No new wish can follow now, so a change of state means that this one has run out.
    rules.m_chance_accident = 0;
    EXPECT_TRUE(until([&] { return guest->ai()->getM_AIState() != wish; })) << "but not for ever";
}

// He asks for a favour, for bread or for advice. Whoever helps him is paid; he shows what he thinks of it, and goes on
// with what he did.
TEST_F(GuestsTest, ThankWhoHelpsThem) {
    rules.m_wait_accident = 5000;
    rules.m_chance_accident = 100;
    std::set<int> talks;
    // The wish is drawn at random. Twelve guests are enough, with the fixed seed, to see all three
    // kinds and nothing else.
    for (int i = 0; i < 12; ++i) {
        const Weak<GCharacter> looksAround = add(npcGuest, {25, 59});
        looksAround->ai()->setM_AIState(GuestFSM::kLookAround);
        looksAround->ai()->setM_AIStep(3);
        frames(10);
        EXPECT_TRUE(looksAround->m_stateBalloon);
        talks.insert(looksAround->ai()->getM_AIState());
        floor->deletePlayer(looksAround->getM_charIndex());
    }
    EXPECT_EQ(talks, (std::set<int>{GuestFSM::kUnexpected1, GuestFSM::kUnexpected2, GuestFSM::kAskAdvice}));
    // From here on the wishes are given by hand, and a chance one would disturb the counting of
    // money.
    rules.m_chance_accident = 0;
    constexpr int kNoTap = -1;
    // event is what the player's tap sends, or kNoTap. isHelped tells whether he is to be paid for
    // it, which a tap alone does not decide.
    struct Wish {
        int state, event;
        bool isHelped;
    };
    for (const Wish& wish : {Wish{GuestFSM::kUnexpected1, 1, true}, Wish{GuestFSM::kUnexpected1, kNoTap, false},
                             Wish{GuestFSM::kUnexpected2, 2, true}, Wish{GuestFSM::kUnexpected2, kNoTap, false},
                             Wish{GuestFSM::kAskAdvice, 3, true}, Wish{GuestFSM::kAskAdvice, kNoTap, false},
                             Wish{GuestFSM::kAskAdvice, 3, false}}) {  // the player leaves without an answer
        const Weak<GCharacter> guest = add(npcGuest, {25, 59});
        NpcAI& ai = *guest->ai();
        // The wish is set directly, so the state to go back to must be set too. The check for
        // kLookAround after the wish relies on it.
        ai.m_savedAIState = GuestFSM::kLookAround;
        ai.m_savedAIStep = 0;
        ai.m_interaction = 1;
        ai.Set_Guest_WayCount();
        ai.setM_AIState(wish.state);
        frames(30);
        EXPECT_TRUE(guest->m_stateBalloon) << wish.state;
        // Read before the tap, so that the whole reward falls into the difference.
        const int64_t gold = PlayerMoney::sharedData()->getM_gold();
        if (wish.event != kNoTap) ai.setNextEvent(wish.event);
        int shown = 0;
        const auto live = [&] {
            constexpr int kAnswers[] = {21, 22, 25, 26, 27};
            frames(1);
            const CStateBalloon* balloon = guest->m_stateBalloon;
            // Counts the frames in which one of the answering balloons is up. More than 45 are
            // asked for, three quarters of a second.
            shown += balloon && std::ranges::count(kAnswers, balloon->m_kind);
        };
        for (int i = 0; i < 30; ++i) live();
        // The advice window comes up under one of two tags. Without a tap neither is found and
        // nothing is closed.
        for (const int tag : {Tag::advice, Tag::critic})  // one in five is a critic
            if (auto* game = findOnFloor<PopupChooseBreadGame>(tag)) game->BackToGamePlay();
        // Stands for the answer given in the window. In the last case the window is closed in the
        // same way but this is left out, so he is not helped and pays nothing.
        if (wish.isHelped) ai.m_touchState = 4;  // good advice
        for (int i = 0; i < 60 * 10 && ai.getM_AIState() == wish.state; ++i) live();
        // Someone who got no advice need not show an answer, so that case is not checked.
        if (wish.isHelped || wish.state != GuestFSM::kAskAdvice) {
            EXPECT_GT(shown, 45) << wish.state << wish.isHelped;
        }
        EXPECT_EQ(ai.getM_AIState(), GuestFSM::kLookAround) << wish.state << wish.isHelped;
        EXPECT_FALSE(guest->m_stateBalloon) << wish.state;
        // At level 1 the present is 30 * 2 = 60, and good advice brings 20 + 60 = 80 in gold.
        const int64_t present = 30 * ((*server.player())["level"] + 1);  // advice is worth one at each level
        const int64_t pay = !wish.isHelped                       ? 0
                            : wish.state == GuestFSM::kAskAdvice ? 20 + present
                                                                 : rules.m_accident_reward_gold;
        // The gold may come some frames after he has gone back to looking around, so the test
        // waits for the exact sum.
        EXPECT_TRUE(until([&] { return PlayerMoney::sharedData()->getM_gold() - gold == pay; })) << wish.state;
        floor->deletePlayer(guest->getM_charIndex());
        frames(1);
    }
}

// In a friend's shop each round begins at another stand and leads past all, and back. One stand has no room before it.
TEST_F(GuestsTest, HaveRoundsFromStandToStand) {
    constexpr int kStand = 33, kLamp = 23302;
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    const IntPoint entrance = CIsometricMap::shopCell(7, 1);
    CIsometricMap::sharedMap()->setNewFurnitureByType(entrance.x, entrance.y, kLamp, 0, 1, kindRouteStart, true, false,
                                                      0);
    // The cells before the stands are worked out first, then the rounds that lead to them.
    furniture.setOccupyPos({kStand});
    FSMUtil::updatePathShopping();
    EXPECT_FALSE(FSMUtil::getArrPathShopping(0)) << "not in the player's own";

    PlayerVisit::sharedData()->visitsFriend = true;
    FSMUtil::updatePathShopping();
    std::set<int> firstStands;
    for (int number = 0; number < 3; ++number) {
        const std::vector<PATH_STAND>* way = FSMUtil::getArrPathShopping(number);
        ASSERT_TRUE(way);
        // Three stands, each passed on the way out and on the way back, make six legs.
        ASSERT_EQ(way->size(), 6u);
        std::set<int> stands;
        for (size_t i = 0; i < way->size(); ++i) {
            const PATH_STAND& leg = (*way)[i];
            stands.insert(leg.stand);
            // Leg i ends where leg i - 1 begins, and leg 0 ends where the last one begins. The
            // legs are thus walked from the back of the list and close to a ring, which is why
            // way->back() holds the first stand.
            EXPECT_EQ(leg.path.back(), i ? (*way)[i - 1].path.front() : way->back().path.front()) << number << i;
        }
        EXPECT_EQ(stands.size(), 3u);
        firstStands.insert(way->back().stand);
    }
    EXPECT_EQ(firstStands.size(), 3u);
}

// One at a time goes each way; whoever comes up walks on into the shop.
TEST_F(GuestsTest, TakeTheStairs) {
    rules.setM_customerOnStairRate(100);
    const int width = PlayerFloors::sharedData()->getM_shopSizeX(0);
    // Column -1 lies just outside the shop's first column, where the stairs run; steps counts back
    // from the shop's width.
    const auto onStairs = [&](int steps) {
        return CIsometricMap::shopCell(-1, width - steps);
    };
    const Weak<GCharacter> down[] = {add(npcGuest, {27, 62}), add(npcGuest, {28, 62})}, up = add(npcGuest, onStairs(2));
    for (const auto& guest : down) {
        // The two are done with shopping, and with a stair rate of 100 they leave by the stairs.
        guest->ai()->setM_AIState(GuestFSM::kAfterCheck);
        guest->ai()->setM_AIStep(1);
    }
    // The third starts on the stairs already, two cells from their end, on his way up while the
    // others want to go down.
    up->ai()->setM_AIState(GuestFSM::kStair);
    up->ai()->m_stairStep = 3;
    IntPoint last;
    bool wereTogether = false;
    for (int i = 0; i < 60 * 60 && (down[0] || down[1]); ++i) {
        // Remembers the first one's cell while he exists, since it is checked after he has gone.
        if (down[0]) last = down[0]->currentCell();
        // Both at stair step 2 in the same frame would mean that they go down together. Their
        // existence is tested first, as either may be gone.
        wereTogether |= down[0] && down[1] && down[0]->ai()->m_stairStep == 2 && down[1]->ai()->m_stairStep == 2;
        frames(1);
    }
    EXPECT_FALSE(down[0] || down[1]);
    EXPECT_EQ(last, onStairs(1));
    EXPECT_FALSE(wereTogether);
    ASSERT_TRUE(up);
    // Whoever uses the stairs may be hidden or faded, so arriving means being shown, fully opaque
    // and on a real shop cell.
    EXPECT_TRUE(up->getM_kivoCharacter()->M_bShowOnMap);
    EXPECT_EQ(up->getM_kivoCharacter()->opacity(), 255);
    EXPECT_TRUE(CIsometricMap::sharedMap()->isRealShopTile(up->getM_currTileX(), up->getM_currTileY(),
                                                           CIsometricMap::kShop, 0));
}

// --- Others who pass by or visit

class VisitorsTest : public GuestsTest {
protected:
    // One can walk everywhere around the shop.
    VisitorsTest() {
        constexpr int kMeadow = 22;
        CIsometricMap& map = *CIsometricMap::sharedMap();
        eachCell(0, [&](int x, int y) {
            if (map.getshopType(x, y, 0) == CIsometricMap::kOutside) map.setNewTile(x, y, kMeadow, 0);
        });
        // The path finder has to take in the map again after the tiles have changed, or it would
        // go by the old ones.
        AStar::resetMapInfo();
    }

    // Seconds until he has gone, or -1.
    int timeUntilGone(const Weak<GCharacter>& who, const std::function<void(GCharacter&)>& each = {}) {
        // each is called before the frame, while he surely exists. The time counts from the last
        // start, or from the building of the fixture, not from this call.
        for (int i = 0; i < 600 * 60 && who; ++i) {
            if (each) each(*who);
            frames(1);
        }
        return who ? -1 : static_cast<int>(engine::nowSeconds() - m_start);
    }
    void start() { m_start = engine::nowSeconds(); }

    int64_t m_start = engine::nowSeconds();
};

TEST_F(VisitorsTest, WalkRoundTheShop) {
    const Weak<GCharacter> walker = add(npcPasserby, townEnd(3));
    NpcAI& ai = *walker->ai();
    ai.m_routeFrom = 3, ai.m_routeTo = 4;
    ai.setM_AIState(PasserbyFSM::kMove);
    std::vector<IntPoint> corners;
    EXPECT_GT(timeUntilGone(walker,
                            [&](GCharacter& one) {
                                // Notes a target when it differs from the last one, so the list
                                // holds the corners of the way and not an entry for each frame.
                                if (corners.empty() || corners.back() != one.targetCell())
                                    corners.push_back(one.targetCell());
                                EXPECT_FALSE(CIsometricMap::sharedMap()->isShopArea(
                                    one.getM_currTileX(), one.getM_currTileY(), CIsometricMap::kShop, 0));
                            }),
              0);
    // The target he starts with and eight more lead round the shop to the other end of the town.
    EXPECT_EQ(corners.size(), 1 + 8u);
    EXPECT_EQ(corners.back(), townEnd(4));
}

// The player stops him; he parks, shops like any guest, and rides on.
TEST_F(VisitorsTest, ComeByBicycle) {
    floor->AddPasserByRide();
    // The rider was added last, so he is at the back of the list.
    const Weak<GCharacter> rider = floor->getM_charManager()->getM_charInstance().back().get();
    Story told;
    // Compares with the last entry alone, unlike the tell in story, so that riding and standing at
    // the bicycle can appear a second time.
    const auto tell = [&](bool happens, const char* what) {
        if (happens && (told.empty() || told.back() != what)) told.push_back(what);
    };
    EXPECT_GT(timeUntilGone(rider,
                            [&](GCharacter& one) {
                                NpcAI& ai = *one.ai();
                                // Stops him once on the third part of his way. The empty queue
                                // keeps the event from being sent again in the frames before he
                                // gets off.
                                if (ai.m_wayIndex == 2 && !ai.m_bDismounted && ai.getCountEventQueue() == 0)
                                    ai.setNextEvent(1);
                                tell(one.getM_npcType() == npcPasserby && !ai.m_bicycle, "rides");
                                // He changes from passer-by to guest while he shops and back again
                                // afterwards, so his type tells the stages apart.
                                tell(one.getM_npcType() == npcGuest && ai.m_itemsBought > 0, "shops");
                                tell(one.getM_npcType() == npcPasserby && ai.m_bicycle, "is at his bicycle");
                            }),
              0);
    EXPECT_EQ(told, (Story{"rides", "is at his bicycle", "shops", "is at his bicycle", "rides"}));
}

TEST_F(VisitorsTest, StayUntilTheirTimeIsOverOrTheyAreSentAway) {
    rules.m_intruder_point = 3;
    rules.m_intruder_stop_time = 5;
    for (int type : {npcIntruder, npcIdle}) {
        int looks = 0, lastStep = 0;
        start();
        const int slow = timeUntilGone(add(type, GCharacterManager::kExitTile), [&](GCharacter& one) {
            const int step = one.ai()->getM_AIStep();
            // Counts the entering of step 4, not the frames spent in it. Three looks match
            // m_intruder_point.
            looks += step == 4 && lastStep != 4;
            lastStep = step;
        });
        EXPECT_EQ(looks, 3);
        start();
        const int fast = timeUntilGone(add(type, {24, 58}), [&](GCharacter& one) {
            // Sending him away must happen once. Setting the step to 0 in each frame would hold
            // him at the beginning for ever.
            if (one.ai()->m_curAIWork == 2) return;
            one.ai()->m_curAIWork = 2;
            one.ai()->setM_AIStep(0);
        });
        // A result of -1 would mean that he is still there. As slow must be more than twice a
        // positive number, this covers both visits.
        EXPECT_GT(fast, 0);
        EXPECT_GT(slow, 2 * fast);
    }
}
