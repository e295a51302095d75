// The pets: what each kind grows into, eats and learns, and those that the player has.
#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct PetBasicData {
    int number = -1, kind = -1, group = -1, grade = -1;
    int monster = -1;                             // whose figure it has
    std::string name;
};

struct PetFoodInfo {
    int number = -1, type = -1, kind = -1;        // the item
    int refValue = -1, eatGold = -1;              // its experience and price
    int dragonKind = -1;                          // who eats it
    std::string name;
};

struct PetLvExpData {
    int number = -1, kind = -1, grade = -1, level = -1;
    int levelExp = -1;                            // to the next level
    int dragonBattle = -1, dragonMtrl = -1;       // added to the values of the skills 1 and 2
    int resetGold = -1, resetCash = -1;           // to forget all skills
};

struct PetSkillData {
    enum Type { kReward = 5, kSSRank = 6 };       // the last digit of the number
    int id = -1, dragonKind = -1;
    int kind = -1;                                // the skill's number
    int grade = -1;                               // its level
    float refValuePer = -1;
    int refValue = -1, gold = -1;
    std::string name, explain1, explain2;
};

struct PetUpgradeItemInfo {
    int type = -1, itemId = -1, count = -1;       // not needed without a count
};
struct PetUpgradeData {
    int number = -1, kind = -1, grade = -1;
    int levelMax = -1;                            // of the grade
    int upgradeGold = -1, upgradeCash = -1;
    std::array<PetUpgradeItemInfo, 5> materials;
};

struct UserPetData {
    int localIndex = -1;                          // the server's key
    int basicIndex = -1, grade = -1, level = -1, exp = -1;
    int skillPoint = -1;
    std::vector<std::pair<int, int>> skills;      // number and level
    int kind = -1, extraValue = -1;

    // For Live<UserPetData>.
    int key() const { return localIndex; }
    static const UserPetData* find(int localIndex);
};

class PetDataManager : public Lasting<PetDataManager, Until::otherPlayer> {
public:
    template <class T>
    using List = std::vector<const T*>;

    PetDataManager();
    void forget() override;

    // --- The tables; null or empty without a row
    List<PetBasicData> getPetBasicDataListByKind(int kind) const;
    const PetBasicData* getPetBasicDataByGrade(int grade,
                                               int kind = -1) const;  // -1: of the selected pet, here and below
    const PetBasicData* getPetBasicDataByGroup(int group) const;
    bool isPetKind(int kind) const;
    bool canRankUp(int grade, int kind) const { return getPetBasicDataByGrade(grade + 1, kind) != nullptr; }
    List<PetFoodInfo> getPetFoodItemList(int kind) const;
    const PetLvExpData* getExpDataByGradeAndLevel(int grade, int level, int kind) const;
    List<PetLvExpData> getExpDataListByGradeAndLevel(int grade, int level, int kind) const;  // from the level on
    int getExpGradeMaxLevel(int grade, int level, int kind) const;               // to the end of the grade
    int getMaxLevelByGrade(int grade) const;
    const PetSkillData* getPetSkillDataBySkillNumAndLevel(int skill, int level, int kind) const;
    List<PetSkillData> getPetSkillDataWithNextLevel(int skill, int level, int kind) const;
    int getSSRankSKillValue(int level, int kind) const;
    int getMaxSkillLvBySkillNumber(int skill, int level) const;                  // the level as far as it may go
    std::string getNextRankSkillName() const;
    List<PetUpgradeData> getPetUpgradeDataListByKind(int kind) const;
    const PetUpgradeData* getPetUpgradeData(int grade) const;
    List<PetUpgradeData> getPetUpgradeDataList(int grade) const;                 // and that of the next grade
    int getPetUpgradeNeedItemCount(int grade, int kind) const;
    int getKindLimitLevel(int kind) const;                                       // of the player, to have one

    // --- The player's
    const std::vector<UserPetData>& getUserPetDataList() const { return m_pets; }
    void putUserPetData(const UserPetData& pet) { m_pets.push_back(pet); }
    void clearUserPetData() { m_pets.clear(); }
    void setUserPetDataOverWrite(const UserPetData& pet);                        // in place of the one with its key
    const UserPetData* getUserPetData(int position) const;
    const UserPetData* getUserPetDataByLocalIndex(int localIndex) const;
    int getUserMaxPetLocalIndex() const;                                         // the strongest; -1 without any
    bool isBuyTypeDragon(int kind) const;                                        // he has one
    bool isBuyTypeDragonPossible(int kind) const;                                // he could get one
    bool canBuyNextPet() const;

    // The one that stands before the shop; null without one.
    const UserPetData* getSelectedPet() const { return getUserPetData(m_selected); }
    int getSelectedPetPosition() const { return m_selected; }
    void setSelectedPetPosition(int position) { m_selected = position; }
    void saveSelectedPetPosition() const;

    // What a pet's skill of a type gives, as an amount and as a rate.
    int getPetAbilityValueBySkillType(int localIndex, int type) const;
    float getPetAbilityRateBySkillType(int localIndex, int type) const;

    // --- Groups of items that the pet has doubled in a dungeon
    void clearBonusItemGroupNumber() { m_bonusGroups.clear(); }
    void addBonusItemGruopNumber(int group);
    int getBonusItemGroupNumberCount(int group) const;

private:
    int selectedKind() const;
    int bonusOfSSRank(const UserPetData& pet) const;
    const PetSkillData* abilityOf(int localIndex, int type) const;

    TableStore<PetBasicData> m_basics;
    TableStore<PetFoodInfo> m_foods;
    TableStore<PetLvExpData> m_levels;
    TableStore<PetSkillData> m_skills;
    TableStore<PetUpgradeData> m_upgrades;
    std::vector<int> m_bonusGroups;
    std::vector<UserPetData> m_pets;
    int m_selected = 0;
};
