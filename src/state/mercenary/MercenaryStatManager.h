// With which numbers heroes fight: those that their pages show, see CMercenaryDataManager::getTotalRate.
#pragma once

#include <vector>

struct sMERCENARY;

struct EquipmentLevel {
    int id = -1, enchant = -1;
};

// Stats are RateTypes.
class MercenaryStatManager {
public:
    static MercenaryStatManager* getInstance();

    // One of the player's own or borrowed heroes.
    int getMercenaryTotalStat(int localIndex, int stat) const;
    int getMercenaryStat(int localIndex, int stat) const;            // his own, and what awakening adds
    int getMercenaryEquipStat(int localIndex, int stat) const;
    std::vector<int> getMercenaryEquipmentSkillNumbers(int localIndex) const;

    // Anybody's hero: his own, with what his level, awakening and enchant add.
    int getStatWithoutGear(const sMERCENARY& hero, int stat) const;

    // A row of the table.
    int getMercenaryPureStat(int npcId, int stat) const;
    int getMercenaryBodyAndLevelStat(int npcId, int level, int stat) const;
    int getRivalMercenaryTotalStat(int npcId, int stat, int level, const std::vector<EquipmentLevel>& gear) const;
    int getRivalMercenaryEquipStat(int stat, const std::vector<EquipmentLevel>& gear) const;

    int getMercenaryLevelStat(int stat, int job, int grade, int level) const;
    int getMercenaryEnchantStat(int stat, int mercGrade, int enchantGrade) const;
};
