// What an attack was to the one whom it hit.
#pragma once

enum HP_CHANGE_TYPE {
    HP_CHANGE_NONE,
    HP_CHANGE_DAMAGE,
    HP_CHANGE_CRITICAL,
    HP_CHANGE_BLOCK,
    HP_CHANGE_HEAL,     // the damage is negative
    HP_CHANGE_IGNORE,   // it did nothing
};
