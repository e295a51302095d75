/*
 * Applies the server's answers about pets to PetDataManager, then announces the change through
 * news, so that listeners find the new data in place. The list answer clears the store and refills
 * it, while the answers for one pet overwrite just that pet. An answer that is not ok changes
 * nothing here.
 */
#include "commands/farm/KivoCallBackPet.h"

#include "commands/KivoCallBack.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "map/GameScene.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/mercenary/PetNews.h"

namespace {

PetDataManager& pets() { return *PetDataManager::getInstance(); }

UserPetData petOf(Row row) {
    enum { kKey, kBasics, kGrade, kLevel, kExp, kSkillPoints, kSkills, kKind, kExtra };
    UserPetData pet;
    pet.localIndex = row.integer(kKey);
    pet.basicIndex = row.integer(kBasics);
    pet.grade = row.integer(kGrade);
    pet.level = row.integer(kLevel);
    pet.exp = row.integer(kExp);
    pet.skillPoint = row.integer(kSkillPoints);
    // The second number of a skill is not kept as it came: what is stored is what
    // getMaxSkillLvBySkillNumber answers for the pair.
    for (Row skill : row.row(kSkills))
        pet.skills.emplace_back(skill.integer(0),
                                pets().getMaxSkillLvBySkillNumber(skill.integer(0), skill.integer(1)));
    pet.kind = row.integer(kKind);
    pet.extraValue = row.integer(kExtra);
    return pet;
}

// [the pet, the whole bag]; answers the pet.
UserPetData takeFed(CommonMap reply) {
    const UserPetData pet = petOf(reply->data().row(0));
    pets().setUserPetDataOverWrite(pet);
    InventoryItemDataManager::getInstance()->sync(reply->data().row(1));
    KivoCallBack::updateUserData(reply);
    return pet;
}

}  // namespace

void KivoCallBackPet::callBackPetList(CommonMap reply) {
    // Checked before the clearing, so an answer that is no list leaves the known pets as they
    // were.
    if (!reply->ok() || !reply->data().isList()) return;
    pets().clearUserPetData();
    for (Row row : reply->data()) pets().putUserPetData(petOf(row));
    KivoCallBack::updateUserData(reply);
    news::tell(PetsChanged{});
}

void KivoCallBackPet::callBackGetPet(CommonMap reply) {
    // This answer is the whole list again, and the store must be filled before CreatePet runs.
    callBackPetList(reply);
    if (GameScene* floor = reply->ok() ? KivoUtility::getGameScenePtr() : nullptr) floor->CreatePet();
}

void KivoCallBackPet::callBackPetExpUp(CommonMap reply) {
    if (!reply->ok()) return;
    // The old level is copied out before takeFed overwrites the pet. From 4 to 5 PetFed says true;
    // for an unknown pet it says false.
    const UserPetData* before = pets().getUserPetDataByLocalIndex(reply->data().row(0).integer(0));
    const int level = before ? before->level : 0;
    const UserPetData pet = takeFed(reply);
    news::tell(Deed{questPetExperience});
    news::tell(PetFed{pet.localIndex, before && pet.level > level});
}

void KivoCallBackPet::callBackPetRankUp(CommonMap reply) {
    if (!reply->ok()) return;
    const UserPetData pet = takeFed(reply);
    news::tell(PetGrownUp{pet.localIndex});
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->CreatePet();  // it looks another way now
}

void KivoCallBackPet::callBackPetLearnSkill(CommonMap reply) {
    if (!reply->ok()) return;
    // Here the answer is the pet's row itself, not [pet, bag] as takeFed expects.
    const UserPetData pet = petOf(reply->data());
    pets().setUserPetDataOverWrite(pet);
    KivoCallBack::updateUserData(reply);
    news::tell(PetTrained{pet.localIndex});
}
