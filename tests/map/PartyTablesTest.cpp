// Guests who stay after paying, at the party table of the demo world's shop.
#include <functional>
#include <map>

#include "data/GameDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/LevelRewardManager.h"
#include "engine/App.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/WaiterFSM.h"
#include "scene/DemoGame.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/recipes/NGameData.h"
#include "ui/Popups.h"

namespace {

// The tests share a shop in which no guest is left at the start, so the table's count and the gold
// depend on the guests that a test adds itself. Game time passes only while frames run, through
// within(), frames() or the helpers of DemoGame.
class PartyTablesTest : public DemoGame {
protected:
    explicit PartyTablesTest(const std::string& state = "") : DemoGame(builtWorld(), state) {
        {
            // The braces end the life of this handle before enterShop() runs, and the values have
            // to be in the player's record by then because the shop is entered with them.
            auto player = server.player();
            player->isNew = false;
            player->tutorial = 27;  // no lesson is left
            player->floors.at(0).level = 5;
            (*player)["gold"] = 5000;
        }
        enterShop();
        // A fixed seed makes the guests' random choices the same on each run.
        engine::seedRandom(7);
        PlayerMoney::sharedData()->setM_level(1);  // nobody comes by himself any more
        // Guests who are already inside would take chairs and spoil the counts, so they go as
        // well.
        for (const auto& one : floor->getM_charManager()->getM_charInstance())
            if (one->getM_npcType() == npcGuest) floor->deletePlayer(one->getM_charIndex());
        rules.setM_customerOnStairRate(0);
    }

    // He has taken his goods and heads for the counter.
    Weak<GCharacter> guestPays() {
        // He starts with one item bought and in the state kCheck, which spares the tests his way
        // through the shop. The handle is weak: it turns empty when the character is gone, and
        // that is how the tests see that somebody has left.
        constexpr IntPoint kNearCounter{25, 59};
        const Weak<GCharacter> guest = floor->getM_charManager()->getM_character(
            floor->addPlayer(npcGuest, kNearCounter.x, kNearCounter.y, 0, 0, jobAny, 0, false));
        guest->ai()->m_itemsBought = 1;
        guest->ai()->setM_AIState(GuestFSM::kCheck);
        return guest;
    }

    // Runs up to 60 frames for each second and asks before each of them, so a condition that holds
    // already costs no frame. It is asked once more at the end for the result, so it must bear
    // being called again after it has come true. within(60, ...) gives up after 3600 frames.
    template <class Reached>
    bool within(int seconds, Reached reached) {
        for (int i = 0; i < seconds * 60 && !reached(); ++i) frames(1);
        return reached();
    }

    // Looks the table up anew on each call, so it also finds one that was bought during the test.
    // There must be one by then, since the result is dereferenced unchecked.
    CFurnitureTable& table() {
        return *dynamic_cast<CFurnitureTable*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindTable));
    }

    KivoRuleData& rules = *KivoRuleData::sharedData();
};

}  // namespace

TEST_F(PartyTablesTest, ServeFourWhoThenLeaveTogether) {
    std::vector<Weak<GCharacter>> guests;
    // They are sent one after another: with sitting at 0 the wait ends at one seated guest, with 3
    // at four. The next guest sets out only when the one before has his place.
    for (int sitting = 0; sitting < 4; ++sitting) {
        guests.push_back(guestPays());
        ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() > sitting; })) << sitting;
        EXPECT_FALSE(table().isRewardShown());
    }
    // Gold and style are noted once four have places and before the party ends, so the difference
    // below holds just what the party brings in.
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    const auto style = static_cast<size_t>(NGameData::getInstance()->getShopStyleSet().styleType);
    // Both must hold in the same frame: the reward lies on the table and the last of the four has
    // given up his chair.
    ASSERT_TRUE(within(120, [&] { return table().isRewardShown() && table().getSitCharCount() == 0; }));
    frames(10);
    // One bonus per guest, read from the list at the shop's style: an entry of 5 would make 20.
    // The reward on the table has not been collected and is no part of the sum.
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold() - gold, 4 * GameDataManager::getInstance()->getBonusList()[style]);
    // Giving up the chair is not yet leaving the shop; the handles turn empty later, when the
    // characters themselves are gone.
    EXPECT_TRUE(
        within(60, [&] { return std::none_of(guests.begin(), guests.end(), [](auto& one) { return !!one; }); }));
}

// An arrow over whoever orders stays until the player has reached it.
TEST_F(PartyTablesTest, TipWhoeverTapsTheirOrder) {
    constexpr int kOrder = 20, kSeconds = 8;
    const Weak<GCharacter> guest = guestPays();
    // The balloon may be missing, so it is tested before its kind is read.
    const auto orders = [&] { return guest->m_stateBalloon && guest->m_stateBalloon->m_kind == kOrder; };
    ASSERT_TRUE(within(90, orders));
    // 480 frames without a tap: the order has to outlast them.
    frames(kSeconds * 60);
    ASSERT_TRUE(orders());
    const PlayerMoney& player = *PlayerMoney::sharedData();
    // Read right before the tap, so that no other income gets into the difference.
    const int64_t gold = player.getM_gold();
    tapAt(guest->m_stateBalloon->picture()->worldBox().middle());
    EXPECT_EQ(player.getM_gold() - gold, LevelRewardManager::getInstance()->getBeerReward(player.getM_level()));
    EXPECT_FALSE(orders());

    constexpr int kBrings = 3;
    const NpcAI& waiter = *floor->getM_charManager()->GetClerkCharacter(jobWaitress)->ai();
    // First she has to arrive at this step, then leave it within 60 frames. The second wait alone
    // would also pass if she had not come at all.
    ASSERT_TRUE(within(20, [&] { return waiter.m_partnerStep == kBrings; }));
    EXPECT_TRUE(within(1, [&] { return waiter.m_partnerStep != kBrings; })) << "nobody lets her stand there";
}

// Nobody has a hand free for beer; they order again after the game.
TEST_F(PartyTablesTest, SendTheWaiterAwayFromThoseWhoPlayCards) {
    std::vector<Weak<GCharacter>> guests;
    for (int sitting = 0; sitting < 4; ++sitting) {
        guests.push_back(guestPays());
        ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() > sitting; })) << sitting;
    }
    Weak<GCharacter> waiter, served;
    // The search accepts a pair only when both ends agree: the guest names the waiter and the
    // waiter names that guest. Right after one side has been set the other may still be empty, and
    // the checks below need a link that runs both ways. If several pairs fit, the last one is
    // kept.
    ASSERT_TRUE(within(60, [&] {
        for (const auto& guest : guests)
            if (GCharacter* one = guest->ai()->m_waiter.get(); one && one->ai()->m_partner.get() == guest.get())
                waiter = one, served = guest;
        return !!waiter;
    }));
    // No frame runs between this call and the three checks, so the link has to be undone at both
    // ends, and the waiter be back in kWait, by the time the call returns.
    floor->getM_charManager()->changeTableAIAfterDrop(table().getM_objectID(), GuestFSM::kPlayCard);
    EXPECT_FALSE(waiter->ai()->m_partner);
    EXPECT_EQ(waiter->ai()->getM_AIState(), WaiterFSM::kWait);
    EXPECT_FALSE(served->ai()->m_waiter);
    // The interrupted order must not hold up the party: it still ends with a reward and an empty
    // table.
    EXPECT_TRUE(within(240, [&] { return table().isRewardShown() && table().getSitCharCount() == 0; }));
}

// What guests left there is the player's, whatever takes the table from him.
TEST_F(PartyTablesTest, PayBeforeTheFloorIsClearedOrLeft) {
    PlayerMoney& player = *PlayerMoney::sharedData();
    const LevelRewardData& reward = *LevelRewardManager::getInstance()->getCurrentLevelData(player.getM_level());
    // With a reward of 0 the comparisons below would hold even if nothing were paid.
    ASSERT_GT(reward.partyGold, 0);
    // A map goes through its keys in order, so "aside" comes before "furnishing", and the table is
    // given a new reward for each of them.
    for (const auto& [name, leave] :
         std::map<std::string, std::function<void()>>{{"aside", [] { engine::app().pause(), engine::app().resume(); }},
                                                      {"furnishing", [this] { floor->openInteriorMode(); }}}) {
        // Puts the reward there directly, which spares the test a whole party.
        table().showRewardIcon();
        const int64_t gold = player.getM_gold();
        // The gold has to arrive in two places, the player's purse and the stored earnings, so
        // both are noted before he leaves.
        const int stored = PlayerEarnings::storedActivity().gold;
        leave();
        EXPECT_EQ(player.getM_gold(), gold + reward.partyGold) << name;
        EXPECT_EQ(PlayerEarnings::storedActivity().gold, stored + reward.partyGold) << name;
        // An icon that stayed would let the same reward be paid a second time.
        EXPECT_FALSE(table().isRewardShown()) << name;
    }
    table().showRewardIcon();
    const int stored = PlayerEarnings::storedActivity().gold;
    int atEnd = 0;  // later nobody is logged in who could read it
    // The callback writes to atEnd by reference, so this variable has to live until the frame
    // below has run. It starts at 0: if the callback were not called, the comparison would fail,
    // because the reward is greater than 0.
    engine::app().onEnd({floor, [&] { atEnd = PlayerEarnings::storedActivity().gold; }});
    engine::app().end();
    frames(1);
    EXPECT_EQ(atEnd, stored + reward.partyGold);
}

// The last chair may be untidy: whoever has waited long enough makes room.
TEST_F(PartyTablesTest, EmptyThemselvesWhenNobodyElseComes) {
    const Weak<GCharacter> first = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    const Weak<GCharacter> second = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 2; }));
    // Two of four places are taken and nobody else is on his way, so the party cannot fill up.
    // Both have to give up within 36000 frames.
    ASSERT_TRUE(within(600, [&] { return !first && !second; }));
    EXPECT_EQ(table().getSitCharCount(), 0);
    EXPECT_EQ(table().m_state, TableState::idle);

    // Nobody stands still for hours because the device's clock was put back.
    const Weak<GCharacter> third = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    // Two hours back. A wait reckoned from the old clock time would now last 7200 seconds longer,
    // far more than the 600 allowed below.
    engine::setClock(engine::nowSeconds() - 7200);
    EXPECT_TRUE(within(600, [&] { return !third; }));
}

// The player may take the waitress off work while four wait for their beer.
TEST_F(PartyTablesTest, LeaveWhenNobodyServesThem) {
    constexpr int kWaits = 8;  // a step at the table
    std::vector<Weak<GCharacter>> guests;
    for (int sitting = 0; sitting < 4; ++sitting) {
        guests.push_back(guestPays());
        ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() > sitting; })) << sitting;
    }
    // The last to sit down is the one to watch: when he has come to this step, four are at the
    // table and the party is past its gathering.
    ASSERT_TRUE(within(60, [&] { return guests.back()->ai()->m_seatedStep == kWaits; }));
    // Goes through a copy of the list, because deletePlayer() takes characters from the manager
    // while the loop runs.
    for (const Ptr<GCharacter>& one : std::vector(floor->getM_charManager()->getM_charInstance()))
        if (one->m_job == jobWaitress) floor->deletePlayer(one->getM_charIndex());
    EXPECT_TRUE(
        within(900, [&] { return std::none_of(guests.begin(), guests.end(), [](auto& one) { return !!one; }); }));
    // The table has to be ready for the next party, not merely empty.
    EXPECT_EQ(table().m_state, TableState::idle);
}

TEST_F(PartyTablesTest, ForgetWhoVanishes) {
    const Weak<GCharacter> guest = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    // He is removed from outside, without getting up himself, so the table has to notice that its
    // guest no longer exists.
    floor->deletePlayer(guest->getM_charIndex());
    frames(1);
    EXPECT_EQ(table().getSitCharCount(), 0);
    // His chair has to be given out again too, not just be missing from the count.
    EXPECT_TRUE(CFurnitureMng::sharedMng()->getOccupyPosRandomEmptyChar());
}

// One who sits there alone is joined by another, whom the player carries over: to sit, to wrestle or to play cards.
TEST_F(PartyTablesTest, TakeWhomThePlayerBrings) {
    const Weak<GCharacter> first = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    // At 100 the accident is certain, so each second guest comes into the state awaited below.
    rules.set_iDrag_Accident_Chance(100);
    // The first guest stays for the three rounds and the second is replaced in each, so a round
    // begins with one at the table and ends with two.
    for (const int game : {GuestFSM::kAfterCheck, GuestFSM::kArmWrestling, GuestFSM::kPlayCard}) {
        const Weak<GCharacter> second = guestPays();
        ASSERT_TRUE(within(
            60, [&] { return second->ai()->getM_AIState() == GuestFSM::kUnexpected3 && second->m_stateBalloon; }));
        frames(10);
        // Overwrites the wish he came with, so that the round tests the game it is meant to: 0 is
        // sitting, 1 arm wrestling, 2 cards.
        second->ai()->m_wishKind = game == GuestFSM::kAfterCheck ? 0 : game == GuestFSM::kArmWrestling ? 1 : 2;

        ASSERT_TRUE(isFree());
        constexpr Point kChest{25, 27};
        engine::App& app = engine::app();
        const Point chest = second->getM_kivoCharacter()->worldBox().middle() + kChest;
        // A finger that shifts by 2 points between down and up still taps. This is tried on his
        // body and on the picture in the balloon, and in both cases his step must stay the same.
        for (const Point at : {chest, second->m_stateBalloon->picture()->worldBox().middle()}) {
            app.touchDown(at);
            app.touchMove(at + Point{2, 2});
            app.touchUp();
            frames(1);
            ASSERT_EQ(second->ai()->getM_AIStep(), GuestFSM::kHopesToBeCarried) << "a tap doesn't carry him";
        }
        // Measured now, since the balloon belongs to a character on the map. The grip lies 3
        // points inside its right and top edges.
        const Rect words = second->m_stateBalloon->box();
        app.touchDown({words.right() - 3, words.top() - 3});  // by the hand beside them
        // A frame passes after each part of the gesture, so that the game sees grip, drag and
        // release one by one.
        frames(1);
        app.touchMove(table().getM_sprite()->worldBox().middle());
        frames(1);
        app.touchUp();
        frames(1);
        EXPECT_TRUE(within(5, [&] { return second->ai()->getM_AIState() == game; })) << game;
        EXPECT_FALSE(second->m_stateBalloon) << "his thanks are the gold";
        // The one who was already sitting has to follow into the same game, though the player did
        // not touch him.
        EXPECT_TRUE(within(5, [&] { return first->ai()->getM_AIState() == game; })) << game;
        // The round is over when both are back in kAfterCheck and the table has no game running;
        // the next round starts from there.
        EXPECT_TRUE(within(30, [&] {
            return first->ai()->getM_AIState() == GuestFSM::kAfterCheck &&
                   second->ai()->getM_AIState() == GuestFSM::kAfterCheck && table().m_guestAction == 0;
        })) << game;
        EXPECT_EQ(table().getSitCharCount(), 2);
        // Frees the second place, so that the count is back at one for the next round.
        floor->deletePlayer(second->getM_charIndex());
        frames(1);
    }
}

// Somebody may be a step from his chair when the others begin to play.
TEST_F(PartyTablesTest, DrawWhoIsAlmostThereIntoTheGame) {
    const Weak<GCharacter> guest = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    // A place counts as taken while its guest is still walking to it, and this test needs just
    // that moment.
    ASSERT_EQ(guest->ai()->getM_State(), NpcAI::kWalking);
    floor->getM_charManager()->changeTableAIAfterDrop(table().getM_objectID(), GuestFSM::kPlayCard);
    // The walk does not shield him: the new state is his at once, and the game must still come to
    // its end from there.
    ASSERT_EQ(guest->ai()->getM_AIState(), GuestFSM::kPlayCard);
    EXPECT_TRUE(within(30, [&] { return guest->ai()->getM_AIState() == GuestFSM::kAfterCheck; }));
}

// Guests leave chairs askew. One who is then brought for a game finds no seat, and the table stays open to others.
TEST_F(PartyTablesTest, BeginNoGameWithoutASeat) {
    constexpr int kCards = 2, kPutDown = 4;  // a wish; a step
    const Weak<GCharacter> first = guestPays();
    ASSERT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
    const Weak<GCharacter> second = guestPays();
    // -1 marks a chair that belongs to nobody. Those are put askew, while the first guest keeps
    // his, so no usable seat is left for the second.
    for (CFurnitureSofa* chair :
         CFurnitureMng::sharedMng()->all<CFurnitureSofa>([](const auto& one) { return one.m_workerCharacter == -1; }))
        chair->messUpChair();
    // Builds by hand the moment after the player has put him down at the table. The step is set
    // after the state, so it is kPutDown whatever the change of state does to it.
    second->ai()->m_wishKind = kCards;
    second->ai()->setM_AIState(GuestFSM::kUnexpected3);
    second->ai()->setM_AIStep(kPutDown);
    floor->movePlayer(second, table().getM_tileX(), table().getM_tileY());
    ASSERT_TRUE(within(10, [&] { return second->ai()->getM_AIState() != GuestFSM::kUnexpected3; }));
    // A game begun without him would leave a value other than 0 here and close the table to
    // others.
    EXPECT_EQ(table().m_guestAction, 0);
}

// The same cell downstairs has no chair.
TEST_F(PartyTablesTest, SeatNobodyAtTheChairsUpstairs) {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    CIsometricMap& map = *CIsometricMap::sharedMap();
    // Shows that a seat can be had before the move; otherwise the last check would prove nothing.
    ASSERT_TRUE(furniture.getOccupyPosRandomEmptyChar());
    for (Furniture* piece : furniture.all<Furniture>(
             [](const auto& one) { return one.getKind() == kindTable || one.getKind() == kindChair; })) {
        // Removed while its floor is still 0 and entered again under floor 1 at the same x and y,
        // so the piece and the map's array agree on where it stands.
        map.removeFurnitureArray(piece->getM_tileX(), piece->getM_tileY(), piece->getM_objectID(), 0);
        piece->setM_floor(1);
        map.insertFurnitureArray(piece->getM_tileX(), piece->getM_tileY(), piece->getM_objectID(), slot::kMain, 1);
    }
    // The links between chairs and table are counted anew after the move. The table still has its
    // full number, so it is the floor, not a missing chair, that leaves no seat.
    furniture.setLinkedChairCntAtTable();
    ASSERT_EQ(table().m_linkedChairs, CFurnitureTable::kSeats);
    EXPECT_FALSE(furniture.getOccupyPosRandomEmptyChar());
}

// Whoever begins with the smallest shop buys all that a party needs.
class FirstPartyTest : public PartyTablesTest {
protected:
    FirstPartyTest() : PartyTablesTest("new") {}

    // Goes through the shop as a player would: choose the article, wait until it hangs on the
    // cursor, move it to the cell, confirm. A failed ASSERT ends this helper but not the test that
    // called it.
    void buy(int type, int a, int b) {
        const FurnitureData& item = *FurnituresManager::getInstance()->getItemByID(type);
        floor->onStartDecoShop(item.kind, type);
        findOnFloor<UIDecoShop>()->onBtnDPAction(item);
        // Fetched anew each time, because there is no decoration until the article has been
        // chosen.
        const auto deco = [this] { return floor->getM_gameDeco(); };
        ASSERT_TRUE(until([&] { return deco() && deco()->selected(); }));
        const IntPoint cell = CIsometricMap::shopCell(a, b);
        deco()->moveObject(cell.x, cell.y);
        deco()->getM_decoProcess().processAfterSelectButton(false);
        // The question is asked only where the piece fits, so null here means that the cell is
        // taken or out of bounds.
        const auto* question = findOnFloor<PopupTwoButton>(Tag::question);
        ASSERT_TRUE(question) << "no room at " << a << ", " << b;
        tap(question->yesButton());
        ASSERT_TRUE(settled());
        deco()->onLeave();
        ASSERT_TRUE(settled());
    }
};

TEST_F(FirstPartyTest, SeatsGuests) {
    constexpr int kTable = 22501, kChair = 22601, kYuna = 4;
    // The level is kept both in the server's record and in the running game, so it is raised in
    // both.
    constexpr int kOpensAt = 2;
    (*server.player())["level"] = kOpensAt;
    PlayerMoney::sharedData()->setM_level(kOpensAt);
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kHire, {.text = "Yuna", .id = kYuna}), {.tag = Tag::question});
    EXPECT_TRUE(read("Nothing is free to work at: Yuna would have to wait.")) << "there is no table yet";
    tap(findOnFloor<UIBase>(Tag::question)->element("btn_ok"));
    tap("OK");
    buy(kTable, 8, 9);
    // Two chairs on either side of the table's row 9: rows 8 and 10, at a = 7 and 8.
    for (const auto& [a, b] : {std::pair{7, 8}, {8, 8}, {7, 10}, {8, 10}}) buy(kChair, a, b);
    guestPays();
    EXPECT_TRUE(within(60, [&] { return table().getSitCharCount() == 1; }));
}
