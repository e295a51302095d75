/*
 * Supplies one shared blank row, never deleted, for pieces without data.
 */
#include "data/mercenary/EquipmentData.h"

const _EquipmentData& _EquipmentData::none() {
    static const _EquipmentData* const none = new _EquipmentData;
    return *none;
}
