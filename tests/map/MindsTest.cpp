// How minds are chosen, what they listen to, and who serves whom.
#include "engine/Stage.h"
#include "map/DemoShop.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurniturePos.h"
#include "map/people/AStar.h"
#include "map/people/CheckingManager.h"
#include "map/people/DessertManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/PartyDataManager.h"
#include "map/people/SellingManager.h"
#include "state/KivoRuleData.h"

namespace {

// Gives each test its own shop, but the queues for the tills are a shared object, so a test that
// counts guests resets them first. Nothing moves by itself: time passes when a test calls the
// shop's live or moves a character directly.
class MindsTest : public Stage {
protected:
    GCharacter& add(int npcType, int job, IntPoint cell = {24, 58}) {
        return *shop.scene->getM_charManager()->getM_character(
            shop.scene->addPlayer(npcType, cell.x, cell.y, 0, 0, job, 0, false));
    }
    DemoShop shop{5, true};
    CheckingManager& queues = *CheckingManager::getInstance();
};

}  // namespace

TEST_F(MindsTest, AreChosenByJobAndThenByKind) {
    struct Case {
        int npcType, job;
        eAI_TYPE machine;
    };
    // For a clerk the job decides, and without one he behaves like a guest. A pet and a mercenary
    // share jobGuestGroup1 but get different machines, so there the kind decides; so it does for
    // kinds 9 and 21, which both have jobAny.
    for (const auto& [npcType, job, machine] : {Case{npcClerk, jobCashier, eAI_TYPE::cashier},
                                                {npcClerk, jobFresh, eAI_TYPE::baker},
                                                {npcClerk, jobBarista, eAI_TYPE::barista},
                                                {npcClerk, jobWaitress, eAI_TYPE::waiter},
                                                {npcClerk, jobAny, eAI_TYPE::guest},
                                                {npcBird, jobPet, eAI_TYPE::passerby},
                                                {npcPet, jobGuestGroup1, eAI_TYPE::guest},
                                                {npcMercenary, jobGuestGroup1, eAI_TYPE::etc},
                                                {9, jobAny, eAI_TYPE::passerby},
                                                {21, jobAny, eAI_TYPE::guest}})
        EXPECT_EQ(FSMUtil::getMachineType(npcType, job), machine) << npcType << " " << job;
}

// Events wait in line, and one is heard each time that a walk ends.
TEST_F(MindsTest, HearEventsOneAfterAnother) {
    NpcAI& waiter = *add(npcClerk, jobWaitress).ai();
    constexpr int kStrolls = 1, kServes = 2;
    EXPECT_EQ(waiter.getM_AIState(), kStrolls);
    waiter.addNextEvent(2);
    waiter.addNextEvent(0);
    // Three walks end but two events wait. Event 2 leaves him strolling, event 0 sends him to
    // serve, and the third time the line is empty, so he goes on serving.
    for (int state : {kStrolls, kServes, kServes}) {
        waiter.setM_State(NpcAI::kArrived);
        waiter.movePlayer();
        EXPECT_EQ(waiter.getM_AIState(), state);
    }
    waiter.setM_AIStep(5);
    // Unlike the events above, this one is heard at once and does not wait for a walk to end.
    waiter.onEvent(4);
    EXPECT_EQ(waiter.getM_AIState(), kStrolls) << "an unknown event lets him rest";
}

TEST_F(MindsTest, QueueAtTheShortestLine) {
    queues.check_reset();
    // Without a cashier there is no line to join, and the guest gets null.
    EXPECT_FALSE(queues.getCashierForCheck(1));
    // The one who is added first has the higher index, as the check below makes sure. The names
    // follow the index, because among equal lines the lower index wins.
    GCharacter &late = add(npcClerk, jobCashier), &early = add(npcClerk, jobCashier);
    ASSERT_LT(early.getM_charIndex(), late.getM_charIndex());
    std::vector<int> guests;
    // Indices are kept and not references, since some of these guests are deleted further down.
    for (int i = 0; i < 3; ++i) guests.push_back(add(npcGuest, jobAny).getM_charIndex());

    // An idle cashier rather than a busy one, then the shorter line, then the first.
    early.ai()->setM_AIState(1);
    EXPECT_EQ(queues.getCashierForCheck(guests[0]), &late);
    EXPECT_EQ(queues.getCashierForCheck(guests[1]), &early);
    EXPECT_EQ(queues.getCashierForCheck(guests[2]), &early);
    EXPECT_EQ(queues.getCountWaiting(), 1);

    // Who has vanished or given up is not called.
    shop.scene->deletePlayer(guests[1]);
    shop.scene->characterDelete();
    // The second guest was first in this line but is gone, so the third is called in his place.
    EXPECT_EQ(queues.getGuestForCheck(early.getM_charIndex())->getM_charIndex(), guests[2]);
    queues.cancelWaitForCheck(guests[0]);
    // The late cashier had one guest, who has given up, so nobody is left to call.
    EXPECT_FALSE(queues.getGuestForCheck(late.getM_charIndex()));
    shop.scene->deletePlayer(late.getM_charIndex());
    shop.scene->characterDelete();
    // Being busy no longer matters when no other cashier is left.
    EXPECT_EQ(queues.getCashierForCheck(guests[0]), &early);
}

// A counter may be put away while somebody walks to it, or works there.
TEST_F(MindsTest, LookForAnotherCounterWhenTheirsIsPutAway) {
    constexpr int kMachine = 15, kWaitsForGuest = 3, kPutsDown = 5, kIsReady = 6;  // a kind; steps
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    // Has to run after each piece that is put down or taken away. Otherwise clerks would go by the
    // places as they were before.
    const auto findPlaces = [&] { furniture.setOccupyPos({kindCounter, kindPickup, kMachine}); };
    const auto put = [&](int kind, IntPoint cell, Furniture* piece) {
        furniture.addNewPiece({.type = 12003, .kind = kind, .x = cell.x, .y = cell.y});
        const int id =
            furniture.add(piece, {.name = "Furniture12003", .kind = kind, .type = 12003, .x = cell.x, .y = cell.y});
        shop.map.insertFurnitureArray(cell.x, cell.y, id, slot::kMain, 0);
        findPlaces();
        return id;
    };
    const auto putAway = [&](int id) {
        shop.map.removeFurnitureByObjectID(id);
        findPlaces();
    };
    const auto until = [&](const auto& reached) {
        // Stops after 2000 turns, so a clerk who is stuck makes the test fail instead of running
        // for ever.
        for (int i = 0; i < 2000 && !reached(); ++i) shop.live();
        return reached();
    };
    engine::setClock(engine::nowSeconds());  // goes with their steps

    const int till = furniture.getAnyFurnitureWithKind(kindCounter)->getM_objectID();
    const int otherTill = put(kindCounter, {24, 64}, new CFurniturePos);
    NpcAI& cashier = *add(npcClerk, jobCashier).ai();
    ASSERT_TRUE(until([&] { return cashier.getM_AIStep() == kWaitsForGuest; })) << cashier.getM_AIStep();
    // Makes sure that he works at the till which is about to go. At the other one he would have no
    // reason to move.
    ASSERT_EQ(cashier.m_workFurObjId, till);
    putAway(till);
    // The guest comes after the till has gone, so there is somebody to serve while the cashier
    // looks for another.
    queues.getCashierForCheck(add(npcGuest, jobAny).getM_charIndex());
    EXPECT_TRUE(until([&] { return cashier.m_workFurObjId == otherTill; }));

    const auto order = Ptr<DessertCommand>::adopt(new DessertCommand);
    // The order starts with the carrying, so nothing needs to be made first. It names no table:
    // the barista picks one and writes it into the order, which the test still holds and can read.
    order->type = WorkCommand::kCarry;
    order->furniture = put(kMachine, {27, 60}, new FurnitureFuncDessert);
    order->guest = add(npcGuest, jobAny).getM_charIndex();
    DessertManager::getInstance()->addCommand(order);
    const int table = put(kindPickup, {22, 60}, new CFurniturePickup);
    const int otherTable = put(kindPickup, {22, 67}, new CFurniturePickup);
    const NpcAI& barista = *add(npcClerk, jobBarista).ai();
    ASSERT_TRUE(until([&] { return barista.getM_AIStep() == kPutsDown; })) << barista.getM_AIStep();
    ASSERT_EQ(order->pickup, table);
    // He is already at the step of putting the goods down, so he must notice that the table is
    // missing, choose again and change the order.
    putAway(table);
    EXPECT_TRUE(until([&] { return barista.getM_AIStep() == kIsReady; }));
    EXPECT_EQ(order->pickup, otherTable);
}

TEST_F(MindsTest, GoWhereTheyAreSentWhateverIsInTheWay) {
    GCharacter& guest = add(npcGuest, jobAny);
    guest.ai()->setM_AIState(13);  // he does nothing by himself
    // Sends him off, lets at most 500 turns pass until he stands, and tells which cell he is in.
    // Each call starts where the one before ended.
    const auto send = [&](IntPoint to) {
        guest.setTargetCell(to);
        guest.ai()->setM_State(NpcAI::kWantsToWalk);
        for (int i = 0; i < 500 && guest.ai()->getM_State() != NpcAI::kStanding; ++i) shop.live();
        return guest.currentCell();
    };
    const IntPoint here = guest.currentCell(), inside{27, 62}, stand{25, 62}, shut{20, 90};
    EXPECT_EQ(send(here), here);
    EXPECT_EQ(send(inside), inside);
    EXPECT_EQ(send(stand), inside) << "nobody walks on a stand";
    // The tile makes the cell exist, though no way leads to it. The path search has to be reset
    // afterwards, or it would go on with the map from before the change.
    shop.map.setNewTile(shut.x, shut.y, 22, 0);
    AStar::resetMapInfo();
    EXPECT_EQ(send(shut), shut) << "without a way he is there at once";
    // Here all 500 turns are used up, because he never comes to stand. He stays in the cell he had
    // reached before.
    EXPECT_EQ(send({200, 5}), shut);
    EXPECT_EQ(guest.ai()->getM_State(), NpcAI::kWantsToWalk) << "no such cell: he waits for another";
}

TEST_F(MindsTest, TakeLongerToSellMore) {
    KivoRuleData& rules = *KivoRuleData::sharedData();
    rules.setsaleTime(30);
    rules.m_base_selling_time = 60;
    // The base time is added once and the sale time for each item: 60 + 5 * 30 = 210. With nothing
    // to sell the base is left out too, and the period is 0.
    EXPECT_EQ(SellingManager::getInstance()->selling_getSalePeriod(5), 210);
    EXPECT_EQ(SellingManager::getInstance()->selling_getSalePeriod(0), 0);
}

TEST(PartyTest, HasFourMembersAtItsTable) {
    PartyDataManager parties;
    constexpr int kTable = 50, kOtherTable = 60;
    // Joining gives true only to the one who completes the party, so false stands both for waiting
    // and for being turned away. Parties are numbered as they are opened: guest 9 opens the
    // second, which is why his number is 2 below.
    EXPECT_FALSE(parties.joinParty(1, kTable, 5));
    EXPECT_FALSE(parties.joinParty(9, kOtherTable, 8));
    EXPECT_FALSE(parties.joinParty(2, kTable, 6));
    EXPECT_FALSE(parties.joinParty(3, kTable, 7));
    // Three of the four groups, in no special order. The party is complete in kind only when each
    // group is there, so it fails the check until the fourth member gets jobGuestGroup3.
    constexpr int kKinds[] = {jobGuestGroup4, jobGuestGroup2, jobGuestGroup1};
    for (int i = 0; i < 3; ++i) parties.setBattlePower(i + 1, kKinds[i], -1, 0);
    EXPECT_TRUE(parties.joinParty(4, kTable, 8)) << "he completes it";
    EXPECT_TRUE(parties.amILastJoinPlayer(4));
    EXPECT_FALSE(parties.joinParty(5, kTable, 9)) << "it is full";
    EXPECT_EQ(parties.getMyPartyNumberByChaIdx(5), -1);
    EXPECT_EQ(parties.getMyPartyNumberByChaIdx(9), 2);

    // This refers to the party that the manager keeps, so the second check sees the group that is
    // set in between.
    const PartyData& party = *parties.getPartyDataByDBKey(kTable);
    EXPECT_FALSE(PartyDataManager::checkAbsoluteMember(party));
    parties.setBattlePower(4, jobGuestGroup3, -1, 0);
    EXPECT_TRUE(PartyDataManager::checkAbsoluteMember(party));

    // The winner is -1 until one has been chosen.
    EXPECT_EQ(parties.getCardPlayWinner(kTable), -1);
    parties.setCardPlayWinner(kTable);
    EXPECT_EQ(parties.getCardPlayWinner(kTable), 1);
    // A party is cleared by its number and not by the key of its table. The other party stays as
    // it was, with guest 9 still at his table.
    parties.clearPartyData(party.number);
    EXPECT_FALSE(parties.getPartyTableState(kTable));
    EXPECT_EQ(parties.getTableDBKey(9), kOtherTable);
}
