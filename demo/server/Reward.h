#pragma once

#include <string>

#include "server/Command.h"

namespace demo {

// What missions, posts and attendance pay, by the number that they all use for it.
enum RewardType {
    goldReward = 1,
    cashReward = 2,
    furnitureReward = 3,
    heartReward = 4,
    friendGiftReward = 6,
    actionPointReward = 7,
    heroReward = 8,
    itemReward = 9,
    boxReward = 10,
    gearReward = 11,
    ticketReward = 12,
    highTicketReward = 13,
    experienceReward = 14,
    heroByPostReward = 15,
    gearChoiceReward = 18,
    lessonsReward = 19,
    medalReward = 20,
    feastTicketReward = 21,
    sweepReward = 24,
    premiumTicketReward = 25,
};

// The value is an amount (of lessons: days); of an item it is "[type,id,count]", of furniture its type, of a
// hero or a piece of gear its number.
void pay(Player& player, int64_t type, const std::string& value);

// One thing out of a reward box, as often as its rate in "BoxItems" says; an empty row for a box without any.
const TableRow& drawFromBox(Call& call, int64_t box);
// The same, and the player has it: [kind, what it is].
Value openBox(Call& call, int64_t box);

// Something that lasts until `end` lasts so many days more; what is over begins anew.
void prolong(const Call& call, Value& end, int64_t days);

// A message in the post box, which the player takes the reward from.
void sendPost(Call& call, int64_t type, const std::string& value, const std::string& title, const std::string& text);

}  // namespace demo
