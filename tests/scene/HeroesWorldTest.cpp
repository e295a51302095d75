// What the demo world's tables say about heroes fits together.
#include <gtest/gtest.h>

#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "scene/DemoGame.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/PetDataManager.h"

class HeroesWorld : public DemoGame {};

TEST_F(HeroesWorld, NamesOnlyWhatThereIs) {
    enterShop();
    const auto* heroes = CMercenaryDataManager::Instance();
    const auto* skills = MercenarySkillDataManager::getInstance();
    const auto* materials = RecipeMtrlManager::getInstance();
    const auto all = heroes->getMercenaryListFromPlist(0, 0, 0, CMercenaryDataManager::kAnyAwakening);
    ASSERT_EQ(all.size(), 66u);
    for (const sMERCENARY* one : all) {
        if (one->kind != sMERCENARY::kHero) continue;
        for (const sMERCENARY::Skill& skill : one->skills) EXPECT_TRUE(skills->getSkill(skill.skillId)) << one->npc_id;
        EXPECT_TRUE(MercenaryAbilityManager::getInstance()->getMercenaryData(one->job, one->grade, 1)) << one->npc_id;
        const auto* awakening = MercenaryAbilityManager::getInstance()->getMercAwakenData(one->NO);
        ASSERT_TRUE(awakening) << one->NO;
        for (const auto& need : awakening->materials)
            EXPECT_TRUE(need.quantity == 0 || materials->getItemByID(need.id)) << need.id;
    }
    ASSERT_EQ(DungeonDataManager::getInstance()->getList().size(), 36u);
    for (const DungeonData& dungeon : DungeonDataManager::getInstance()->getList()) {
        EXPECT_EQ(MonsterDataManager::getInstance()->getMonsterListByDungeonId(dungeon.id).size(), dungeon.monsters.size())
            << dungeon.id;
        EXPECT_TRUE(dungeon.preDungeon == -1 || DungeonDataManager::getInstance()->getItemById(dungeon.preDungeon))
            << dungeon.id;
    }
    for (int group = 1; group <= 6; ++group)
        for (const auto* stage : DungeonDataManager::getInstance()->getEventDungeonListByGroup(group))
            for (int enemy : stage->monsters)
                EXPECT_TRUE(stage->kind == EventDungeonMetaData::kDaily
                                ? MonsterDataManager::getInstance()->getItemByID(enemy) != nullptr
                                : heroes->getMercenaryDataFromPlistByIdx(enemy) != nullptr)
                    << group << " " << enemy;
    for (const MercMixInfo& recipe : MercenaryMixManager::getInstance()->getList())
        for (const auto& need : recipe.needs) EXPECT_TRUE(heroes->getMercenaryDataFromPlistByIdx(need.npcId)) << need.npcId;
    for (const auto* lent : MercenaryRentalManager::getInstance()->getNpcMercList())
        EXPECT_TRUE(heroes->getMercenaryDataFromPlistByIdx(lent->mercenaryId)) << lent->mercenaryId;
    const auto* pets = PetDataManager::getInstance();
    for (int kind = 0; kind < 3; ++kind)
        for (const PetBasicData* pet : pets->getPetBasicDataListByKind(kind)) {
            EXPECT_TRUE(MonsterDataManager::getInstance()->getItemByID(pet->monster)) << pet->monster;
            EXPECT_TRUE(pets->getExpDataByGradeAndLevel(pet->grade, 1, kind)) << pet->monster;
            EXPECT_EQ(pets->getPetUpgradeNeedItemCount(pet->grade, kind), 2);
        }
}
