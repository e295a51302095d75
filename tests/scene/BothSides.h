// What the player has, as the game shows it and as the server has booked it.
#pragma once

#include <algorithm>
#include <map>
#include <string>

#include "map/furniture/CFurnitureMng.h"
#include "server/Heroes.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/recipes/RecipeInven.h"
#include "state/riders/RiderInven.h"
#include "state/staff/ClerkInven.h"

using Holdings = std::map<std::string, int64_t>;

// Builds the name under which both sides file the same thing: "item" with number 501 and kind 2
// gives "item 2/501", and without a kind "recipe 501". Both functions below must use the same
// words and numbers, or equal holdings are reported as different.
inline std::string named(const char* what, int64_t number, int64_t kind = -1) {
    return what + std::string(" ") + (kind < 0 ? "" : std::to_string(kind) + "/") + std::to_string(number);
}

inline Holdings shownToPlayer() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    Holdings all{{"gold", player.getM_gold()},
                 {"gems", player.getM_cash()},
                 {"exp", player.getM_Exp()},
                 {"level", player.getM_level()}};
    // Quantities are added up, because several entries may share a type and an id; recipes, clerks
    // and riders are simply set.
    for (const auto& item : InventoryItemDataManager::getInstance()->items())
        all[named("item", item.id, item.type)] += item.quantity;
    for (const auto& one : RecipeInven::getInstance()->getList()) all[named("recipe", one.recipeNum)] = one.level;
    for (const auto& one : RecipeInven::getInstance()->specialRecipes())
        all[named("special recipe", one.recipeNum)] = one.level;
    for (const auto& clerk : ClerkInven::getInstance()->clerkList()) {
        all[named("clerk", clerk->m_clerkId)] = clerk->m_level;
        all[named("clerk's liking", clerk->m_clerkId)] = clerk->m_loveLevel;
    }
    for (const auto& rider : RiderInven::getInstance()->getList()) all[named("rider", rider->riderNumber)] = 1;
    for (const auto& hero : CMercenaryDataManager::Instance()->getInvenList()) {
        // The npc is part of the name, so the right hero number with the wrong npc shows up as a
        // difference.
        all[named("hero", hero.localIndex, hero.npc_id)] = hero.level;
        // A negative level counts as 0, or it would be taken off the sum of the hero's other
        // skills.
        for (const auto& skill : hero.skills)
            all[named("hero's skills", hero.localIndex)] += std::max(0, skill.skillLevel);
    }
    return all;
}

// Reads the server's lists by position, so a change in their layout must be followed here. The
// player is not const: JsonCpp adds an empty member when a missing one such as "riders" is asked
// for, and the loop then runs over nothing.
inline Holdings bookedFor(demo::Player& player) {
    using demo::numberOf;
    Holdings all{
        {"gold", player["gold"]}, {"gems", player["cash"]}, {"exp", player["exp"]}, {"level", player["level"]}};
    for (const demo::Value& item : player.inventory)
        all[named("item", numberOf(item[2]), numberOf(item[1]))] += numberOf(item[3]);
    for (const demo::Value& one : player.recipes) all[named("recipe", numberOf(one[0]))] = numberOf(one[1]);
    for (const demo::Value& one : player.more["specialRecipes"])
        all[named("special recipe", numberOf(one[0]))] = numberOf(one[1]);
    for (const demo::Value& clerk : player.clerks) {
        all[named("clerk", numberOf(clerk[0]))] = numberOf(clerk[7]);
        all[named("clerk's liking", numberOf(clerk[0]))] = numberOf(clerk[10]);
    }
    for (const demo::Value& rider : player.more["riders"]) all[named("rider", numberOf(rider[1]))] = 1;
    for (const demo::Value& hero : demo::roster(player)) {
        all[named("hero", numberOf(hero[demo::heroKey]), numberOf(hero[demo::heroNpc]))] =
            numberOf(hero[demo::heroLevel]);
        for (const demo::Value& level : hero[demo::heroSkills])
            all[named("hero's skills", numberOf(hero[demo::heroKey]))] += numberOf(level);
    }
    return all;
}

// What is not the same, "gold 12, booked 10; "; nothing when all is.
inline std::string difference(Holdings shown, Holdings booked) {
    // Both maps are copies, because each gets the names that it lacks, with 0. So a rider 3 that
    // is booked but not shown gives "rider 3: 0, booked 1; ", and an entry of 0 equals a missing
    // one.
    std::string text;
    for (const auto& [name, count] : booked) shown.try_emplace(name, 0);
    for (const auto& [name, count] : shown)
        if (count != booked[name])
            text += name + ": " + std::to_string(count) + ", booked " + std::to_string(booked[name]) + "; ";
    return text;
}
