// The twelve numbers with which heroes and monsters fight, and what gear, levels and enchants add to them.
#pragma once

#include <array>

enum RateType {
    RATE_SEARCH,        // finds materials
    RATE_BATTLE_POINT,  // the strength that is shown
    RATE_HP,
    RATE_AD,            // attack, and the defence against it
    RATE_AD_DEF,
    RATE_AP,            // magic, and the defence against it
    RATE_AP_DEF,
    RATE_SPEED,
    RATE_CRI,           // in percent, these and the next
    RATE_CRI_AVOID,
    RATE_DEF,           // blocks
    RATE_DEF_AVOID,
    kRateTypes
};

struct MercenaryStats : std::array<int, kRateTypes> {
    int of(int type) const { return type >= 0 && type < kRateTypes ? (*this)[static_cast<size_t>(type)] : 0; }
};
