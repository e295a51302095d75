// The gear of heroes: its table, the player's pieces, and where each hero wears what.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "core/Row.h"
#include "data/TableStore.h"
#include "data/mercenary/EquipmentData.h"

class MercenaryEquipmentDataManager : public Lasting<MercenaryEquipmentDataManager, Until::otherPlayer> {
public:
    MercenaryEquipmentDataManager();
    void forget() override;

    // --- The table
    const _EquipmentData* getEquipmentData(int id) const;                         // null without one
    const _EquipmentData* getEquipmentMetaData(int id) const { return getEquipmentData(id); }
    const _EquipmentData* getEquipmentData(int maxRank, EquipmentKind kind) const;  // any of a random rank; or null
    // 0, and EQUIPMENT_NONE as the kind, stand for all.
    std::vector<const _EquipmentData*> getEquipmentMetaDataList(int job, EquipmentKind kind, int rank,
                                                                int quality) const;
    std::vector<const _EquipmentData*> getDedicatedEquipmentMetaDataList() const;  // each made for one hero

    static PartEquipmentType kindToPartType(EquipmentKind kind);
    static EquipmentKind partTypeToKind(PartEquipmentType type);
    static std::string getEquipmentKindName(EquipmentKind kind);
    static std::string getEquipmentJobName(int job);                              // who may wear it

    // What a piece adds, with its enchant.
    int getEquipmentBattlePoint(int id, int enchant) const;
    int getEquipmentPlusPoint(int id, int enchant, int stat, int npcId) const;    // RateType 1 to 11
    // What is left of a piece's numbers on a hero for whom it isn't made; 0: all.
    float getPrivateEquipPanaltyRate(int id, int no) const;
    static int reduced(int value, float rate);                                    // to that, but not to nothing

    // --- The player's pieces
    // Calls back when they are known: at once, or with the next answer.
    void initMyEquipment(Callback<> then = {});
    bool getDataChanged() const { return m_dataChanged; }
    void setDataChanged(bool changed) { m_dataChanged = changed; }                // they are asked for again
    void callBackMyEquipment(Row pieces);  // the answer; an empty row without one
    void resetMyEquipment(Row pieces);                                            // those that another answer brings

    const EquipmentList& getMyEquipmentDatas() const { return m_pieces; }
    void addMyEquipmentData(const _UserEquipmentData& piece);
    void removeMyEquipmentData(int serial) { removeUserEquipmentData(m_pieces, serial); }
    const _UserEquipmentData* getMyEquipmentData(int serial) const;               // null without one, here and below
    const _UserEquipmentData* getMyUnequipEquipmentDataByIdx(int serial) const;
    int getMercenaryIndexByUserEquipmentIndex(int serial) const;                  // who wears it; -1 nobody
    int getEquipmentSellCost(int serial) const;

    EquipmentList getMyUnequipEquipmentDatas() const;                             // nobody wears them; the best first
    EquipmentList getMyUnequipEquipmentDatas(EquipmentKind kind) const;
    EquipmentList getMyUnequipEquipmentDatas(int rank) const;                     // that can be used up to improve one
    EquipmentList getMyUnequipUnlockEquipmentDatas() const;                       // that can be sold

    static void removeUserEquipmentData(EquipmentList& list, int serial);
    static EquipmentList getUnequipEquipmentDatas(const EquipmentList& list);
    static EquipmentList getUnequipEquipmentDatas(const EquipmentList& list, EquipmentKind kind);
    static EquipmentList getUnequipEquipmentDatas(const EquipmentList& list, int job);

    // Which of two pieces goes first. In the layer of the gear screen the names tell the contrary.
    static bool compareWithRankDescendingInLayer(const _UserEquipmentData& a, const _UserEquipmentData& b);
    static bool compareWithRankAscendingInLayer(const _UserEquipmentData& a, const _UserEquipmentData& b);
    static bool compareWithEnchantDescendingInLayer(const _UserEquipmentData& a, const _UserEquipmentData& b);
    static bool compareWithRankDescending(const _UserEquipmentData& a, const _UserEquipmentData& b);
    static bool compareWithRankAscending(const _UserEquipmentData& a, const _UserEquipmentData& b);
    static bool compareWithEnchantDescending(const _UserEquipmentData& a, const _UserEquipmentData& b);

    // --- The places of each hero
    void initEquipmentPartStatusData();  // which places of each grade start open
    std::map<PartEquipmentType, int> getEquipmentPartStatusDatas(int grade) const;  // 0: it starts locked
    int getEquipmentPartOpenCost(int grade, PartEquipmentType type) const;
    const PartMap& getEquipmentPartDatas(int mercIndex) const;                    // empty for a stranger
    bool hasEquipmentPartDatas(int mercIndex) const { return m_parts.contains(mercIndex); }
    void initMercenaryPartDatas(int mercIndex, int grade);
    void addMercenaryPartDatas(int mercIndex, Row parts);                         // as an answer tells them
    void updateMercenaryPartDatas(int mercIndex, const PartMap& parts);
    void unequipMercenaryPartDatas(int mercIndex);
    void wear(int mercIndex, PartEquipmentType type, int serial);                 // -1: nothing any more
    void unlockMyMercenaryPart(int mercIndex, PartEquipmentType type) { unlockMercenaryPart(m_parts[mercIndex], type); }
    static void unlockMercenaryPart(PartMap& parts, PartEquipmentType type);

    // --- Gear of which the player may choose
    const std::vector<const _EquipmentData*>& getSelectEquipmentDatas() const { return m_choice; }
    void addSelectEquipmentData(int id);
    void clearSelectEquipmentData() { m_choice.clear(); }

    // --- A second way: `updateMercenaryPartDatas` tells each piece who wears it.
    const _UserEquipmentData* updateMyEquipmentData(int serial, int mercIndex);

private:
    struct PartStatus {
        std::map<PartEquipmentType, int> status, openCost;
    };
    void takePieces(Row pieces, bool withLocks);
    void renewWearers();

    TableStore<_EquipmentData> m_table;
    std::map<int, PartStatus> m_partStatus;  // by grade
    EquipmentList m_pieces;
    bool m_dataChanged = true;
    std::vector<Callback<>> m_waiting;       // for the pieces
    std::map<int, PartMap> m_parts;          // by sMERCENARY::localIndex
    std::vector<const _EquipmentData*> m_choice;
};
