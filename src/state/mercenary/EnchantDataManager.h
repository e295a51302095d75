// Enchanting gear and heroes, breaking heroes' limits and awakening gear: what each step costs and adds.
#pragma once

#include <array>
#include <vector>

#include "core/Engine.h"
#include "data/TableStore.h"
#include "data/mercenary/MercenaryStats.h"

struct _UserEquipmentData;

struct EnchantGradeData {
    int grade = 0;                           // of the gear; 0 when the row has nothing for it
    int successStandard = 0, successRate = 0;
    int pay = 0;
    MercenaryStats stats{};                  // that the level adds
};

struct EnchantLevelData {
    int index = -1, enchantLevel = -1;
    std::array<EnchantGradeData, 6> grades;  // D to SS
};

struct MercEnchantData {
    // For a hero who is used up: what is paid with, 1 gold or 2 cash, how much of it, and how much he brings.
    using Cost = std::array<int, 4>;

    int number = -1, mercGrade = -1, enchantGrade = -1;
    std::array<Cost, 6> costs{{{-1, -1, -1, -1}, {-1, -1, -1, -1}, {-1, -1, -1, -1},
                               {-1, -1, -1, -1}, {-1, -1, -1, -1}, {-1, -1, -1, -1}}};  // by his grade, D to SS
    std::array<int, 11> stats{};             // see stat()

    int stat(int type) const;                // RateType; 0 without one
};

struct TrancendCostData {
    int index = -1, grade = -1, transcendGrade = -1;
    int costType = -1, costValue = -1;
};

struct EquipmentAwakenData {
    int number = -1, awakenType = -1, gearGrade = -1;
    int costAwakenType = -1, costAwaken = -1, costRetryType = -1, costRetry = -1;
    int materialType = -1, materialId = -1, materialCount = -1;
};

// What came of one hero who was used up.
struct MercEnchantResult {
    int npcId = -1, value = 0, code = 0;
};

class EnchantDataManager {
public:
    static EnchantDataManager* getInstance();

    const EnchantLevelData* getEnchantLevelData(int enchantLevel) const;          // null without a row, here and below
    const EnchantGradeData* getEnchantGradeDataByLevel(int enchantLevel, int grade) const;
    int getEnchantAddPointByIndex(int enchantLevel, int grade, int stat) const;
    const MercEnchantData* getMercenaryEnchantData(int mercGrade, int enchantGrade) const;
    const TrancendCostData* getTrancendCostData(int grade, int transcendGrade) const;
    const EquipmentAwakenData* getEquipmentAwakenData(int awakenType) const;

    static Color getColorByEnchantLevel(int enchantLevel);                        // of the "+7" beside a piece
    void openEnchantPopup(const _UserEquipmentData& piece);

    // Of the latest enchanting of a hero.
    const std::vector<MercEnchantResult>& getMercEnchanResultData() const { return m_results; }
    void setMercEnchanResultData(const MercEnchantResult& result) { m_results.push_back(result); }
    void removeMercEnchanResultData() { m_results.clear(); }

private:
    EnchantDataManager();

    std::vector<MercEnchantResult> m_results;
    TableStore<EnchantLevelData> m_levels;
    TableStore<MercEnchantData> m_heroes;
    TableStore<TrancendCostData> m_transcend;
    TableStore<EquipmentAwakenData> m_awakenings;
};
