// The creatures: enemies, and the looks of pets and of some story characters.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "data/TableStore.h"
#include "data/mercenary/MercenaryStats.h"

struct MonsterData {
    int index = -1, id = -1;
    int level = -1;
    std::string name, description, thumb;
    int type = 0;                          // its build; see getMonsterScaleByType
    int imageId = -1;
    std::vector<int> actions;              // its animations
    int start = 0, range = 10, shift = 0;  // of the pictures for its layers; see CkivoCharacter::makeLiftPart
    int element = 0;                       // 1 to 5
    int fakeBattle = 0;
    MercenaryStats stats{};
    int passiveSkill = -1;
    std::array<int, 2> activeSkills{-1, -1};
    int attackType = 1;
    bool isScale = false;                  // its HP bar stays at a fixed place
};

class MonsterDataManager : public TableStore<MonsterData> {
public:
    static MonsterDataManager* getInstance();

    const std::vector<MonsterData>& getList() const { return all(); }
    const MonsterData* getItemByIndex(int index) const { return at(index); }
    const MonsterData* getItemByLevel(int level) const { return find(&MonsterData::level, level); }
    const MonsterData* getItemByID(int id) const { return find(&MonsterData::id, id); }
    std::vector<const MonsterData*> getMonsterListByDungeonId(int dungeon) const;  // as often as the dungeon names them

    // How creatures of a type are drawn; larger ones have a second size, for screens where they stand alone.
    static float getMonsterScaleByType(int type, bool large);
    static float getHpBarScaleByType(int type, bool large);
    static Point getAttackPosGapByType(int type, bool large);

    // --- A second way: `getItemByID` has the whole row.
    int getTypeByID(int id) const { return value(&MonsterData::id, id, &MonsterData::type, 0); }

private:
    MonsterDataManager();
};
