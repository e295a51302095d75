// The classes of the shop. Each belongs to some of the player's levels, and earns up to five stars there.
#pragma once

#include <array>
#include <climits>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "data/TableStore.h"

struct ShopClassData {
    static constexpr int kStars = 5;

    int index = -1, step = -1;         // the class's number
    int start = -1, end = -1;          // the player's levels
    std::string name, service, skill;
    bool isSkillOpen = false;
    Color nameColor{213, 213, 213, 255};
    std::string shopImage, gradeImage;
    int npc = 0, npcSex = 0, action = -1;  // who stands for the class
    std::string npcName;
    std::vector<int> critics;          // who may come to judge the shop
    int criticSeconds = 0, criticPercent = 0;
    int starCount = 0;                 // that it can show
    // The shop's rank that each star takes, and what the star adds.
    std::array<int, kStars> starRanks{INT_MAX, INT_MAX, INT_MAX, INT_MAX, INT_MAX}, starBuffs{};

    bool holds(int level) const { return start <= level && level <= end; }
};

class ShopClassManager : public TableStore<ShopClassData> {
public:
    static constexpr int kFirstLevel = 4;  // of the player, to see the shop's class
    static const std::array<Color, 5> font_color;

    static ShopClassManager* getInstance();

    const std::vector<ShopClassData>& getSortList() const { return all(); }
    const ShopClassData* getItemByStep(int step) const { return find(&ShopClassData::step, step); }
    const ShopClassData* getItemByLevel(int level) const;  // null for a level that no class holds

    int getLastStep() const { return size() ? all().back().step : 0; }
    int getMinLevel() const { return size() ? all().front().start : -1; }
    int getMaxLevel() const { return size() ? all().back().end : -1; }

    // Of the class that holds the level.
    int getMaxStarNumByLevel(int level) const;
    int getRegenTimeByLevel(int level) const { return valueAt(level, &ShopClassData::criticSeconds, -1); }
    int getChaceRateByLevel(int level) const { return valueAt(level, &ShopClassData::criticPercent, -1); }
    int getStepByLevel(int level) const { return valueAt(level, &ShopClassData::step, -1); }

    int getComputedStarNumber(int level) const;  // the stars that the player's shop rank earns there
    bool showCriticBuffCut() const;              // the rank has just reached a star

private:
    ShopClassManager();
    void complete(ShopClassData& row, const QZStrDict&) const override;
    int valueAt(int level, int ShopClassData::*member, int otherwise) const {
        const ShopClassData* row = getItemByLevel(level);
        return row ? row->*member : otherwise;
    }
};
