// What the floor earns. The HUD moves at once; the server hears of it in batches, and what it has not heard of yet
// survives the end of the game.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/Value.h"

// What was earned on the floor and must still be reported.
struct SaveActivity {
    int gold = 0, exp = 0, hearts = 0, fourth = 0;
    SaveActivity operator+(const SaveActivity& o) const {
        return {gold + o.gold, exp + o.exp, hearts + o.hearts, fourth + o.fourth};
    }
    bool operator==(const SaveActivity&) const = default;
};

// What was earned at once and is reported by itself: the items are pairs of id and count.
struct ActivityReport {
    int64_t gold = 0, exp = 0, hearts = 0;
    engine::Value items;
};

class PlayerEarnings {
public:
    static PlayerEarnings* sharedData();

    void saveSaveActivity(int64_t gold, int64_t exp);
    // Writes what is not reported yet to the settings, with check values that tell a change made outside the game.
    // What others on this device have left there waits for them. Once the player has left, nothing covers his own.
    void storePendingActivity() const;
    // What stands there; nothing when the check values do not fit.
    static SaveActivity storedActivity();
    // What the last run left there, for a login that has just told its vector. It changes with each report that the
    // server books: when it isn't the one that was kept, only what came after the report is left.
    static SaveActivity unreportedActivity();

    SaveActivity pending;                      // earned since the last report
    SaveActivity deferred;                     // earned while a report is under way
    bool recordsActivity = true;               // false while a report is under way
    std::vector<ActivityReport> unsentReports;  // of `callSaveActivityNew`, which rests; lost when the game ends
    int saveActivityCount = 0, saveActivityBatch = 0, saveSyncMarker = 0;

    // --- Earned while the game was in the background
    int backgroundGold = 0, backgroundExp = 0, backgroundBonusGold = 0, backgroundBonusExp = 0;
    int getM_BGoundGold() const { return backgroundGold; }
    int getM_BGoundExp() const { return backgroundExp; }
};
