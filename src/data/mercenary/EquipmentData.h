// Gear: a row of its table, a piece that the player has, and a place where a hero wears one.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/mercenary/MercenaryStats.h"

enum EquipmentKind {
    EQUIPMENT_NONE = -1,
    EQUIPMENT_WEAPON = 1,
    EQUIPMENT_SUB_WEAPON,
    EQUIPMENT_BIG_WEAPON,  // for both hands; it goes where a weapon goes
    EQUIPMENT_HEAD,
    EQUIPMENT_ARMOR,
    EQUIPMENT_GLOVES,
    EQUIPMENT_SHOES,
    EQUIPMENT_CRAFT = 9,
    EQUIPMENT_JEWEL1,
    EQUIPMENT_JEWEL2,
    EQUIPMENT_JEWEL3,
};

enum PartEquipmentType {
    PART_NONE = -1,
    PART_WEAPON = 1,
    PART_SUB_WEAPON,
    PART_HEAD,
    PART_ARMOR,
    PART_GLOVES,
    PART_SHOES,
    PART_CRAFT,
    PART_JEWEL1,  // the jewels' places exist only where limits can be broken
    PART_JEWEL2,
    PART_JEWEL3,
};

struct _EquipmentData {
    int id = -1;
    std::string name, image;          // the icon lies in "/Icon_Resources/gear"
    EquipmentKind kind = EQUIPMENT_NONE;
    int rank = 0;                     // its grade, 1 D to 6 SS
    int quality = 0;
    int job = 0;                      // who may wear it; 0 everybody
    int parts = 0, saveNum = 0;
    int cash = 0, sellCost = 0;
    int enchantPay = -1, enchantPoint = -1;
    int takeOff = 0, takeOffType = 1; // from 1 on it can be used up to improve another
    int skill = 0;                    // that a jewel gives
    MercenaryStats stats{};
    float privatePenalty = 0;         // what is left of its numbers on another hero than the one it is made for
    int privateNo = -1;               // his sMERCENARY::NO; below 1 it suits all

    static const _EquipmentData& none();
};

struct _UserEquipmentData {
    int serial = -1;                                  // the server's; -1 no piece
    const _EquipmentData* data = &_EquipmentData::none();  // never null; of id -1 when the table lacks it
    int mercIndex = -1;                               // who wears it: sMERCENARY::localIndex; -1 nobody
    int enchant = 0;
    bool lock = false;                                // the player keeps it from being sold or used up
};
using EquipmentList = std::vector<_UserEquipmentData>;

struct _PartEquipmentData {
    enum Status { kLocked = -1, kEmpty = 0, kWorn = 1 };
    PartEquipmentType type = PART_NONE;
    EquipmentKind kind = EQUIPMENT_NONE;
    int status = kEmpty;
    _UserEquipmentData equip;
};
using PartMap = std::map<PartEquipmentType, _PartEquipmentData>;
