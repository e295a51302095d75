// How many quests the daily, the event and the extra lines have. No table has rows for them yet.
#pragma once

#include <string>

#include "data/TableStore.h"

// One row of a line table. Fields start at -1, which complete takes as the sign that the day of
// the week was not given.
struct QuestLineInfo {
    int index = -1;
    int lev = -1, line = -1, count = -1;
    int period = -1;                   // 0: it does not run
    int dayofweek = -1;
    std::string enddate;
};

// Shared columns and lookups of the three tables below, which differ in their file and in the
// level their rows are asked for.
class QuestLineTable : public TableStore<QuestLineInfo> {
public:
    const QuestLineInfo* getItemByLevel(int level, int line) const {
        return findIf([=](const QuestLineInfo& row) { return row.lev == level && row.line == line; });
    }
    // The one that follows this line.
    const QuestLineInfo* getItemByLevelNext(int level, int line) const {
        auto later = findAllIf([=](const QuestLineInfo& row) { return row.lev == level && row.line > line; });
        // The rows need not stand in line order in the table, so the lowest is found by sorting.
        sortBy(later, &QuestLineInfo::line);
        return later.empty() ? nullptr : later.front();
    }

protected:
    explicit QuestLineTable(const char* file)
        : TableStore(file, {{"lev", &QuestLineInfo::lev},
                            {"line", &QuestLineInfo::line},
                            {"count", &QuestLineInfo::count},
                            {"period", &QuestLineInfo::period},
                            {"enddate", &QuestLineInfo::enddate},
                            {"dayofweek", &QuestLineInfo::dayofweek}}) {}

private:
    // A row without a day gets one from its place: index 2 becomes day 3. A day given in the table
    // stays.
    void complete(QuestLineInfo& row, const QZStrDict&) const override {
        if (row.dayofweek == -1) row.dayofweek = row.index + 1;
    }
};

// One level covers the whole table, so a row is told apart by its line or its day. The lookup by
// day also finds rows whose day was filled in by complete.
class DailyQuestInfoManger : public QuestLineTable {
public:
    static constexpr int kLevel = 5353;   // of all its rows
    static DailyQuestInfoManger* getInstance() {
        static auto* const instance = new DailyQuestInfoManger;
        return instance;
    }
    const QuestLineInfo* getItemByDayOfWeek(int level, int day) const {
        return findIf([=](const QuestLineInfo& row) { return row.lev == level && row.dayofweek == day; });
    }

private:
    DailyQuestInfoManger() : QuestLineTable("DailyQuestInfo.plist") {}
};

class EventQuestInfoManger : public QuestLineTable {
public:
    static constexpr int kLevel = 4242;
    static EventQuestInfoManger* getInstance() {
        static auto* const instance = new EventQuestInfoManger;
        return instance;
    }

private:
    EventQuestInfoManger() : QuestLineTable("EventQuestInfo.plist") {}
};

// Has no level constant like its two siblings: the caller must bring the level together with the
// line.
class ExtQuestInfoManger : public QuestLineTable {
public:
    static ExtQuestInfoManger* getInstance() {
        static auto* const instance = new ExtQuestInfoManger;
        return instance;
    }

private:
    ExtQuestInfoManger() : QuestLineTable("ExtQuestInfo.plist") {}
};
