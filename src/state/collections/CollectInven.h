// How much of each collection the player has gathered.
#pragma once

#include <vector>

#include "core/Lasting.h"

struct CollectData;

struct InvenCollectInfo {
    int id = 0, count = 0;
    const CollectData* collection = nullptr;  // null for one that the table lacks
};

// News: the counts are others, and an item was exchanged or bought.
struct CollectionsChanged {};
struct CollectionBought {};

class CollectInven : public Lasting<CollectInven, Until::otherPlayer> {
public:
    void forget() override { clearListCollect(); }

    void set(int id, int count) { entryOf(id).count = count; }
    void add(int id, int amount) { entryOf(id).count += amount; }
    void consume(int id, int amount);  // nothing when there is less; what is used up goes
    void remove(int id);
    void clearListCollect() { m_entries.clear(); }

    const InvenCollectInfo* get(int id) const;
    const InvenCollectInfo* getCollect(int id) const { return get(id); }
    const InvenCollectInfo* getIndex(int place) const;
    const std::vector<InvenCollectInfo>& getList() const { return m_entries; }

private:
    InvenCollectInfo& entryOf(int id);  // a new one when there is none

    std::vector<InvenCollectInfo> m_entries;
};
