// The player's riders.
#pragma once

#include <cstdint>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"

struct RiderData;

struct InvenRiderInfo : Ref {
    enum State { kIdle = 0, kWorking = 1, kFinished = 2 };
    int key = -1;                             // the server's; also the number of his row
    int riderNumber = 0;
    bool isPlaced = false;                    // he waits on the map
    bool isHired = false;                     // and rests while he is not on it; else he may still have to be paid
    int task = 0;                             // 0: none
    int64_t taskEnd = 0;                      // the server's second; 0 without a task
    int gold = 0, exp = 0;                    // that the task brings
    int state = kIdle;                        // of the task
    const RiderData* rider = nullptr;

    bool isWorking() const { return isPlaced && taskEnd != 0; }
};

// News
struct RiderBought { int rider; };            // the number of his row
struct RiderSold {};
struct RiderPlaced { int key; };              // on the map, or taken from it
struct RiderCalledBack {};                    // from his task, for cash

class RiderInven : public Lasting<RiderInven, Until::otherPlayer> {
public:
    using List = std::vector<Ptr<InvenRiderInfo>>;

    void forget() override { m_riders.clear(); }

    // Nothing for a key that the table of riders lacks; the one with this key takes the new values.
    void add(int key, int riderNumber, bool placed, int task, int64_t taskEnd, int gold, int exp);
    void removeRiderByDBKey(int key);
    void setOnMapState(int key, bool placed);
    void listClear() { m_riders.clear(); }
    void clearListRider() { m_riders.clear(); }
    void removeAllData() { m_riders.clear(); }

    InvenRiderInfo* getInvenRiderByDBKey(int key) const;
    InvenRiderInfo* getRider(int number) const;   // by the number of his row
    bool isLearned(int number) const { return getRider(number) != nullptr; }

    const List& getList() const { return m_riders; }
    int getListSize() const { return static_cast<int>(m_riders.size()); }
    List getListOpened() const;                   // those on the map
    List getWorkingList() const;
    int getBatchRiderCount() const { return static_cast<int>(getListOpened().size()); }

private:
    List m_riders;
};
