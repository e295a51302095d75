// The answers about the pets. Each brings the pet as it is now.
#pragma once

#include "network/Request.h"

class KivoCallBackPet : public ReplyHandlers<KivoCallBackPet> {
public:
    void callBackPetList(CommonMap reply);
    void callBackGetPet(CommonMap reply);
    void callBackPetExpUp(CommonMap reply);
    void callBackPetRankUp(CommonMap reply);
    void callBackPetLearnSkill(CommonMap reply);
    void callBackPetSkillReset(CommonMap reply) { callBackPetLearnSkill(reply); }
};
