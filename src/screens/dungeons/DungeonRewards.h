// What a run through a dungeon may bring, and what it does bring: the game draws it, and tells the server.
//
//     DungeonRewards rewards(dungeon, deck, pet);
//     if (!rewards.draw(isWon)) return noRoom();
//     request(rewards.drawn());
#pragma once

#include <vector>

#include "commands/dungeons/WorldMapNetworkHelper.h"

struct BoxItemsData;
struct DungeonData;

class DungeonRewards {
public:
    struct Item {
        const BoxItemsData* row;
        float chance;                             // in percent; more than 100 is sure
    };

    // A deck as in _DungeonAttackData, with a pet's localIndex or -1.
    DungeonRewards(const DungeonData& dungeon, const std::vector<int>& deck, int pet);

    const std::vector<Item>& items() const { return m_items; }
    int gold() const;                             // of one run, with what the pet adds
    int exp() const;

    // False, and nothing is drawn, when the bag has no room for what might come. A lost battle brings a little gold,
    // and tickets with some luck.
    bool draw(bool isWon) { return draw(isWon, 1, false); }
    bool drawAtOnce(int runs) { return draw(true, runs, true); }
    const WorldMapNetwork::Rewards& drawn() const { return m_drawn; }
    const BoxItemsData* rowOf(const WorldMapNetwork::_DungeonRewardItemData& item) const;

private:
    struct Find {
        const BoxItemsData* row;
        int count;
    };
    using Drawn = std::vector<Find>;
    bool draw(bool isWon, int runs, bool joins);  // joins: what lies twice in the box is one find
    bool drawItems(Drawn& drawn, bool joins) const;
    void keepWhatIsAllowed(Drawn& drawn) const;
    void add(const Find& find);
    void drawTickets();

    const DungeonData& m_dungeon;
    const int m_pet;
    std::vector<Item> m_items;
    WorldMapNetwork::Rewards m_drawn;
};
