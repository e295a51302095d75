// A hero: a row of the table, or one that the player, a friend or a rival has.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "data/mercenary/MercenaryStats.h"

struct sMERCENARY {
    // Those of a kind are there to be fed to others.
    enum Kind {
        kHero = 0,
        kExpFood = 1,
        kRankFood = 2,
        kSkillFood = 3,
        kLevelFairy = 4,
        kUpgradeFairy = 5,
        kLimitFood = 6
    };
    enum SkillSlot { kPassive, kActive1, kActive2, kAwakening, kSkillSlots };
    struct Skill {
        int skillId = -1, skillLevel = -1;
    };
    enum Animation { kWait, kAttack, kHit, kLose, kWin, kMove, kSkill, kSpecial, kDown, kAnimations };

    // --- What he is
    int npc_id = 0;                            // his row: one for each grade of a hero
    int NO = 0;                                // the hero, whatever his grade
    int grade = 0, gradeMIN = 0, gradeMAX = 0; // 1 D to 6 SS, 7 SSS
    bool hasNextGrade = true;
    int job = 0;                               // 1 to 4
    int properties = 0;                        // his element, 1 to 5
    int kind = kHero;
    int AttackType = 0;
    int skillup_group = 0;                     // those of one group raise each other's skills and limits
    MercenaryStats stats{};                    // his own; see CMercenaryDataManager::getTotalRate
    std::array<Skill, kSkillSlots> skills{};
    int StageBonus = -1, StageBonusRate = 0,
        StageBonusMtrl = 0;  // the place of the world map where he finds more, and how much
    int gacha = 0, sell_ticket = 0;
    bool stack_num = false, isInBook = false;

    // --- How he looks
    std::string nickname, thumb;               // the portrait lies in "/Icon_Resources/Mercenary_thumb"
    std::array<int, 8> clothes{};              // see CkivoCharacter::Look
    std::array<int, 3> weapons{};
    std::array<int, kAnimations> animations{};
    std::array<int, 3> idleAnimations{-1, -1, -1};  // the first is how he stands, the others play at a tap

    // --- One that somebody has
    int localIndex = 0;                        // among his owner's; 0 for the one whom a story character lends
    int level = 0;
    int exp = 0;                               // within the level
    bool isAwakened = false;
    int enchantLevel = 0, enchantGauge = 0;    // the gauge in tenths of a percent
    int limitBreakLevel = 0;
    bool isWorking = false;                    // he is away in a dungeon, until the end time
    bool isArranged = false;                   // he has a place in the shop, where friends can borrow him
    int64_t startTime = 0, endTime = 0;        // the server's seconds; of a borrowed one how long he stays

    std::string getNameOfJob() const;
    std::string getNameOfGrade() const;        // "None", "D" to "SS", "SSS"

    // For Live<sMERCENARY>: one of the player's own, or one whom he has borrowed.
    int key() const { return localIndex; }
    static const sMERCENARY* find(int localIndex);
};
