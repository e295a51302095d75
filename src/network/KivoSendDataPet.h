// Requests about pets, which are named by their UserPetData::localIndex.
#pragma once

#include <utility>
#include <vector>

#include "core/NotBuilt.h"

class KivoSendDataPet {
public:
    static void callPetList() NOT_BUILT();
    static void callGetPet(int id) NOT_BUILT();
    static void callPetExpUp(int pet, const std::vector<std::pair<int, int>>& food, int exp, int gold) NOT_BUILT();  // item, count
    static void callPetRankUp(int pet) NOT_BUILT();
    static void callPetLearnSkill(int pet, int skill) NOT_BUILT();
    static void callPetSkillReset(int pet, bool forCash) NOT_BUILT();
};
