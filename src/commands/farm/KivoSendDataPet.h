// Requests about pets, which are named by their UserPetData::localIndex.
#pragma once

#include <utility>
#include <vector>

class KivoSendDataPet {
public:
    static void callPetList();
    static void callGetPet(int id);
    static void callPetExpUp(int pet, const std::vector<std::pair<int, int>>& food, int exp, int gold);  // item, count
    static void callPetRankUp(int pet);
    static void callPetLearnSkill(int pet, int skill);
    static void callPetSkillReset(int pet, bool forCash);
};
