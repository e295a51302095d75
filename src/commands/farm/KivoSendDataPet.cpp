/*
 * Sends the requests about pets, each tied to the KivoCallBackPet method that takes its answer.
 * Nothing is changed on the player's side here; that waits for the answer. The arguments go out by
 * position, so their order is part of the agreement with the server.
 */
#include "commands/farm/KivoSendDataPet.h"

#include "commands/farm/KivoCallBackPet.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "network/PlayerRequest.h"

using Answers = KivoCallBackPet;

void KivoSendDataPet::callPetList() { PlayerRequest("mypetlist", Procedure::pet).send(&Answers::callBackPetList); }

void KivoSendDataPet::callGetPet(int id) {
    PlayerRequest("getpet", Procedure::pet, {id}).send(&Answers::callBackGetPet);
}

void KivoSendDataPet::callPetExpUp(int pet, const std::vector<std::pair<int, int>>& food, int exp, int gold) {
    constexpr int kUnknownKind = 11;
    std::vector<Request::Item> meal;
    for (const auto& [item, count] : food) {
        // Each food goes out as [kind, item, count]. An item without a row in the recipe table is
        // still sent, with kind 11, so the meal has one entry for each pair given.
        const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(item);
        meal.push_back({row ? row->kind : kUnknownKind, item, count});
    }
    PlayerRequest("mypetlevelup", Procedure::pet, {pet, meal, exp, gold}).send(&Answers::callBackPetExpUp);
}

void KivoSendDataPet::callPetRankUp(int pet) {
    PlayerRequest("mypetgradeup", Procedure::pet, {pet, 0}).send(&Answers::callBackPetRankUp);
}

void KivoSendDataPet::callPetLearnSkill(int pet, int skill) {
    PlayerRequest("mypetskillup", Procedure::pet, {pet, skill}).send(&Answers::callBackPetLearnSkill);
}

void KivoSendDataPet::callPetSkillReset(int pet, bool forCash) {
    PlayerRequest("mypetskillreset", Procedure::pet, {pet, forCash}).send(&Answers::callBackPetSkillReset);
}
