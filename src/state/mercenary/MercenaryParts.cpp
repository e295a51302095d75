// The places where each hero wears his gear.
#include "data/CommonDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"

namespace {

// Grades run from 1 to this number.
constexpr int kGrades = 6;

// The jewel places exist only while limit break is in use. Places built before it is switched on
// lack them until they are built again.
PartEquipmentType lastPart() {
    return CommonDataManager::getInstance()->getUseLimitBreak() ? PART_JEWEL3 : PART_CRAFT;
}

// The piece gets just its serial and wearer here; takePieces fills in the rest when it meets that
// serial in a worn place.
void addPart(PartMap& parts, int type, int status, int serial, int mercIndex) {
    _PartEquipmentData part;
    part.type = static_cast<PartEquipmentType>(type);
    part.kind = MercenaryEquipmentDataManager::partTypeToKind(part.type);
    part.status = status;
    part.equip.serial = serial;
    part.equip.mercIndex = mercIndex;
    parts[part.type] = part;
}

}  // namespace

// Must run before initMercenaryPartDatas, which otherwise finds no places for the grade. Calling
// it again changes nothing, as grades already present are skipped.
void MercenaryEquipmentDataManager::initEquipmentPartStatusData() {
    for (int grade = 1; grade <= kGrades; ++grade) {
        if (m_partStatus.contains(grade)) continue;
        PartStatus& status = m_partStatus[grade];
        // Jewels are entered regardless of limit break; lastPart filters them when a hero's places
        // are built.
        for (int type = PART_WEAPON; type <= PART_JEWEL3; ++type) {
            status.status[static_cast<PartEquipmentType>(type)] = 1;
            status.openCost[static_cast<PartEquipmentType>(type)] = 0;
        }
    }
}

std::map<PartEquipmentType, int> MercenaryEquipmentDataManager::getEquipmentPartStatusDatas(int grade) const {
    const auto found = m_partStatus.find(grade);
    return found == m_partStatus.end() ? std::map<PartEquipmentType, int>() : found->second.status;
}

int MercenaryEquipmentDataManager::getEquipmentPartOpenCost(int grade, PartEquipmentType type) const {
    const auto found = m_partStatus.find(grade);
    if (found == m_partStatus.end()) return 0;
    const auto cost = found->second.openCost.find(type);
    return cost == found->second.openCost.end() ? 0 : cost->second;
}

const PartMap& MercenaryEquipmentDataManager::getEquipmentPartDatas(int mercIndex) const {
    // Never deleted, so the reference handed out for a stranger stays valid to the end of the
    // program.
    static const auto* const none = new PartMap;
    const auto found = m_parts.find(mercIndex);
    return found == m_parts.end() ? *none : found->second;
}

// A grade outside 1 to 6 gives the hero an empty map, yet hasEquipmentPartDatas is true for him
// from then on.
void MercenaryEquipmentDataManager::initMercenaryPartDatas(int mercIndex, int grade) {
    PartMap parts;
    for (const auto& [type, open] : getEquipmentPartStatusDatas(grade))
        if (type <= lastPart())
            addPart(parts, type, open ? _PartEquipmentData::kEmpty : _PartEquipmentData::kLocked, -1, -1);
    m_parts[mercIndex] = std::move(parts);
}

// Every place becomes empty, even one that was locked. The pieces in m_pieces keep their mercIndex
// until it is next derived from the places.
void MercenaryEquipmentDataManager::unequipMercenaryPartDatas(int mercIndex) {
    PartMap parts;
    for (int type = PART_WEAPON; type <= lastPart(); ++type)
        addPart(parts, type, _PartEquipmentData::kEmpty, -1, mercIndex);
    m_parts[mercIndex] = std::move(parts);
}

void MercenaryEquipmentDataManager::addMercenaryPartDatas(int mercIndex, Row list) {
    PartMap parts;
    int type = PART_WEAPON;
    for (Row row : list) {
        if (type > lastPart()) break;
        if (row.isList()) addPart(parts, type, row.integer(0), row.integer(1), mercIndex);
        // Counts rows that aren't lists too, because the position in the answer is what tells the
        // type. Such a place is missing from the map, and wear ignores it.
        ++type;
    }
    // Heroes from before there were jewels have places for them, too.
    if (list.size() == PART_CRAFT)
        for (; type <= lastPart(); ++type) addPart(parts, type, _PartEquipmentData::kEmpty, -1, mercIndex);
    m_parts[mercIndex] = std::move(parts);
}

void MercenaryEquipmentDataManager::updateMercenaryPartDatas(int mercIndex, const PartMap& parts) {
    m_parts[mercIndex] = parts;
    renewWearers();
}

// A serial the player doesn't own empties the place. Take a piece off its former wearer first: if
// hero 3 still holds it when hero 8 puts it on, renewWearers names hero 3, the lower index.
void MercenaryEquipmentDataManager::wear(int mercIndex, PartEquipmentType type, int serial) {
    const auto hero = m_parts.find(mercIndex);
    if (hero == m_parts.end() || !hero->second.contains(type)) return;
    _PartEquipmentData& part = hero->second[type];
    const _UserEquipmentData* piece = getMyEquipmentData(serial);
    part.status = piece ? _PartEquipmentData::kWorn : _PartEquipmentData::kEmpty;
    // The place holds a copy, so later changes to the piece reach it only through takePieces or
    // another call of wear.
    part.equip = piece ? *piece : _UserEquipmentData{};
    part.equip.mercIndex = mercIndex;
    renewWearers();
}

// The places are the authority; each mercIndex is overwritten from them, and a piece found in no
// place becomes free with -1.
void MercenaryEquipmentDataManager::renewWearers() {
    for (_UserEquipmentData& piece : m_pieces) piece.mercIndex = getMercenaryIndexByUserEquipmentIndex(piece.serial);
}

// Creates the place if it is missing. The status becomes empty whatever it was, so this is meant
// for places that are still locked.
void MercenaryEquipmentDataManager::unlockMercenaryPart(PartMap& parts, PartEquipmentType type) {
    _PartEquipmentData& part = parts[type];
    part.type = type;
    part.kind = partTypeToKind(type);
    part.status = _PartEquipmentData::kEmpty;
}
