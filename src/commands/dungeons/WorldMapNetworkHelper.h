// Requests about the world map's dungeons. Each calls back once, when its answer has been applied; a refused or lost
// one has another code than 0. Until then a waiting overlay covers the screen that is called back.
//
//     WorldMapNetworkHelper::requestSlotOpen({this, &UIDungeonLayer::slotOpened}, dungeon, cash);
#pragma once

#include <array>
#include <vector>

#include "core/Engine.h"
#include "state/mercenary/WorldMapDataManager.h"

namespace WorldMapNetwork {

struct _HttpResponse {
    int code = -1;
    _DungeonAttackData data;                  // of a started attack: its key, end time, outcome and pet
};
using Listener = Callback<const _HttpResponse&>;

// One thing out of a reward box: its row's "type", "Type1" and "Type2".
struct _DungeonRewardItemData {
    int type = -1, type1 = -1, type2 = -1;
};

struct Attack {
    int dungeon = -1;                         // and out of its row:
    int attackTime = 0, requiredItem = -1, itemCount = -1;
    int cash = 0;                             // to enter without the item
    std::vector<int> deck;                    // sMERCENARY::localIndex, -1 for an empty place; the borrowed one last
    bool isWon = false, isForcedWin = false;
    int pet = -1;                             // its local index; -1 none
};

struct Rewards {
    int gold = 0, exp = 0;
    std::vector<_DungeonRewardItemData> items;
    std::array<int, 3> tickets{};             // by DungeonDataManager::Tickets
    float petRate = 0;
};

struct Completion {
    int dungeon = -1;
    Rewards rewards;
    bool opensSlot = false, isWon = false, isTutorial = false;
    int friendSlot = -1;                      // who stands in the deck's last place
    int battlePower = 0;
};

}  // namespace WorldMapNetwork

class WorldMapNetworkHelper {
public:
    using Listener = WorldMapNetwork::Listener;

    static void requestWorldMapList();
    static void requestDungeonOpen(Listener then, const std::vector<int>& dungeons);
    static void requestSlotOpen(Listener then, int dungeon, int cash);
    static void requestDungeonAttack(Listener then, const WorldMapNetwork::Attack& attack);
    static void requestDungeonAttackComplete(Listener then, const WorldMapNetwork::Completion& completion);
    static void requestDungeonAttackEnd(Listener then, int dungeon,
                                        bool isEarly);  // early ones are paid for; brings home
    static void requestSweepDungeon(Listener then, int dungeon, const std::vector<int>& deck,
                                    const WorldMapNetwork::Rewards& rewards, int runs);
    static void requestPartyReward(Listener then, const std::array<int, 4>& values);

    // Everybody is free again, and the attack forgotten; whoever lent a hero gets his reward.
    static void bringHome(int dungeon);
};
