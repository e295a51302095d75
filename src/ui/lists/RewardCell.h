// What a reward shows: its picture on a place of its own, and how much of it, or its name, below.
//
//     addReward(popup, {RewardKind::material, 12, 3}, part(0.5, 0.5));
#pragma once

#include <cstdint>

#include "ui/MadeInCode.h"

struct BoxItemsData;
struct RewardPostData;

enum class RewardKind { gold, cash, exp, orderPoints, material, gear, mercenary, realTicket };

struct Reward {
    RewardKind kind;
    int64_t value;   // an amount, or the number of the material, piece or hero
    int count = 1;   // of them
};

Node* addReward(Node* parent, const Reward& reward, Place place, float size = 52);
Node* addReward(Node* parent, const BoxItemsData& row, int count, Place place, float size = 52);  // out of a box
Node* addRewardPicture(Node* parent, const BoxItemsData& row, Place place, float size);           // alone
Node* makeRewardPicture(const RewardPostData& reward, float size);  // as letters have them
