/*
 * Loads the gear table and keeps the player's own pieces, answering which of them are free, fit
 * for sale or first in order. Pieces come in through initMyEquipment, which asks the server and
 * queues callbacks; callBackMyEquipment passes the answer to takePieces and then runs the queue.
 * Who wears what is held in m_parts, and the mercIndex of a piece is derived from it, so the
 * heroes' parts should be there before the pieces are taken. List filters hand out copies, while
 * single lookups return pointers into m_pieces, which may dangle once that list changes.
 */
#include "state/mercenary/MercenaryEquipmentDataManager.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/mercenary/StatColumns.h"
#include "state/ServerCalls.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/player/PlayerStock.h"

using E = _EquipmentData;
using Piece = _UserEquipmentData;

namespace {

// What a piece of each kind is called, and where it is worn.
struct KindRow {
    EquipmentKind kind;
    PartEquipmentType part;
    const char* name;
};
// Two kinds share PART_WEAPON, so the way back from a part isn't unique. EQUIPMENT_WEAPON stands
// before EQUIPMENT_BIG_WEAPON, and this order decides which kind a search by part meets first.
constexpr KindRow kKinds[] = {{EQUIPMENT_WEAPON, PART_WEAPON, "DESC_EQUIPMENT_WEAPON"},
                              {EQUIPMENT_SUB_WEAPON, PART_SUB_WEAPON, "DESC_EQUIPMENT_SUB_WEAPON"},
                              {EQUIPMENT_BIG_WEAPON, PART_WEAPON, "DESC_EQUIPMENT_BIG_WEAPON"},
                              {EQUIPMENT_HEAD, PART_HEAD, "DESC_EQUIPMENT_HEAD"},
                              {EQUIPMENT_ARMOR, PART_ARMOR, "DESC_EQUIPMENT_ARMOR"},
                              {EQUIPMENT_GLOVES, PART_GLOVES, "DESC_EQUIPMENT_GLOVES"},
                              {EQUIPMENT_SHOES, PART_SHOES, "DESC_EQUIPMENT_SHOES"},
                              {EQUIPMENT_CRAFT, PART_CRAFT, "DESC_EQUIPMENT_CRAFT"},
                              {EQUIPMENT_JEWEL1, PART_JEWEL1, "DESC_EQUIPMENT_JEWEL"},
                              {EQUIPMENT_JEWEL2, PART_JEWEL2, "DESC_EQUIPMENT_JEWEL"},
                              {EQUIPMENT_JEWEL3, PART_JEWEL3, "DESC_EQUIPMENT_JEWEL"}};

// The closure holds its own copy of the serial, so it may outlive this call.
auto isSerial(int serial) {
    return [=](const Piece& piece) { return piece.serial == serial; };
}
bool isFree(const Piece& piece) { return piece.mercIndex == -1; }

// Copies the pieces that fit and keeps their order; changing the result leaves the source list
// alone.
template <class Fits>
EquipmentList those(const EquipmentList& list, Fits fits) {
    EquipmentList found;
    std::copy_if(list.begin(), list.end(), std::back_inserter(found), fits);
    return found;
}

// The numbers by which pieces are put in order, the first that differs deciding.
struct Keys {
    int rank, enchant, id, serial;
};
// Reads through piece.data, which therefore must not be null for a piece that is to be sorted.
Keys keysOf(const Piece& piece) { return {piece.data->rank, piece.enchant, piece.data->id, piece.serial}; }

// The first key that differs decides. With ranks 3 and 5, rising puts the 3 first (true == true)
// and falling the 5 (true == false).
bool isBefore(const Piece& a, const Piece& b, std::initializer_list<std::pair<int Keys::*, Order>> rules) {
    const Keys x = keysOf(a), y = keysOf(b);
    for (const auto& [key, order] : rules)
        if (x.*key != y.*key) return (x.*key < y.*key) == (order == Order::rising);
    // Equal pieces must give false both ways, or the comparison would break the strict ordering
    // that std::stable_sort demands.
    return false;
}

}  // namespace

MercenaryEquipmentDataManager::MercenaryEquipmentDataManager()
    : m_table("gear.plist", withStats<E>({{"index", &E::id},
                                          {"name", &E::name},
                                          {"image", &E::image},
                                          {"kind", &E::kind},
                                          {"rank", &E::rank},
                                          {"quality", &E::quality},
                                          {"job", &E::job},
                                          {"parts", &E::parts},
                                          {"save_num", &E::saveNum},
                                          {"cash", &E::cash},
                                          {"sell_cost", &E::sellCost},
                                          {"EnchantPay", &E::enchantPay},
                                          {"EnchantPoint", &E::enchantPoint},
                                          {"TakeOff", &E::takeOff},
                                          {"TakeOffType", &E::takeOffType},
                                          {"skill", &E::skill},
                                          {"private_penalty", &E::privatePenalty},
                                          {"private_no", &E::privateNo}},
                                         "mtrl_drop", "Battle_power")) {}

// Callbacks still waiting are dropped without being called. The raised flag makes the next
// initMyEquipment ask the server again; the table and the starting state of the places stay, as
// they don't depend on the player.
void MercenaryEquipmentDataManager::forget() {
    m_pieces.clear();
    m_parts.clear();
    m_choice.clear();
    m_waiting.clear();
    m_dataChanged = true;
}

// --- The table

const E* MercenaryEquipmentDataManager::getEquipmentData(int id) const { return m_table.find(&E::id, id); }

// The rank is drawn before the rows are looked at, so its chance doesn't depend on how many pieces
// it has. A drawn rank without a piece of this kind isn't drawn again.
const E* MercenaryEquipmentDataManager::getEquipmentData(int maxRank, EquipmentKind kind) const {
    if (maxRank < 1) return nullptr;
    const int rank = engine::randomBetween(1, maxRank);
    const auto fitting = m_table.findAllIf([=](const E& row) { return row.rank == rank && row.kind == kind; });
    return pick(fitting);
}

// The job must match exactly: asking for job 2 leaves out rows whose own job is 0.
std::vector<const E*> MercenaryEquipmentDataManager::getEquipmentMetaDataList(int job, EquipmentKind kind, int rank,
                                                                              int quality) const {
    return m_table.findAllIf([=](const E& row) {
        return (job == 0 || row.job == job) && (kind == EQUIPMENT_NONE || row.kind == kind) &&
               (rank == 0 || row.rank == rank) && (quality == 0 || row.quality == quality);
    });
}

std::vector<const E*> MercenaryEquipmentDataManager::getDedicatedEquipmentMetaDataList() const {
    return m_table.findAllIf([](const E& row) { return row.privatePenalty > 0; });
}

PartEquipmentType MercenaryEquipmentDataManager::kindToPartType(EquipmentKind kind) {
    const KindRow* row = firstOf(kKinds, [=](const KindRow& one) { return one.kind == kind; });
    return row ? row->part : PART_NONE;
}

// Not the inverse of kindToPartType: EQUIPMENT_BIG_WEAPON leads to PART_WEAPON, which leads back
// to EQUIPMENT_WEAPON.
EquipmentKind MercenaryEquipmentDataManager::partTypeToKind(PartEquipmentType type) {
    const KindRow* row = firstOf(kKinds, [=](const KindRow& one) { return one.part == type; });
    return row ? row->kind : EQUIPMENT_NONE;
}

std::string MercenaryEquipmentDataManager::getEquipmentKindName(EquipmentKind kind) {
    const KindRow* row = firstOf(kKinds, [=](const KindRow& one) { return one.kind == kind; });
    return row ? textOf(row->name) : "";
}

// Jobs 1 to 4 build their text key from the number, so job 2 reads DESC_RECIPE_BOTTAB02 followed
// by the common ending. Any other number gets one text for itself, without that ending.
std::string MercenaryEquipmentDataManager::getEquipmentJobName(int job) {
    constexpr int kJobs = 4;
    if (job < 1 || job > kJobs) return textOf("DESC_RECIPE_BOTTAB05");
    return textOf(MakeStr("DESC_RECIPE_BOTTAB%02d", job)) + " " + textOf("DESC_RECIPE_BOTTAB07");
}

// Takes no hero, so the penalty for a piece made for someone else isn't in this number. An unknown
// id counts 0.
int MercenaryEquipmentDataManager::getEquipmentBattlePoint(int id, int enchant) const {
    const E* row = getEquipmentData(id);
    if (!row) return 0;
    const auto* enchants = EnchantDataManager::getInstance();
    return row->stats[RATE_BATTLE_POINT] +
           (enchant < 1 ? 0 : enchants->getEnchantAddPointByIndex(enchant, row->rank, RATE_BATTLE_POINT));
}

int MercenaryEquipmentDataManager::getEquipmentPlusPoint(int id, int enchant, int stat, int npcId) const {
    const E* row = getEquipmentData(id);
    if (!row || stat == RATE_SEARCH) return 0;
    // A hero who isn't found gets -1 as his number, which matches no positive privateNo, so he is
    // treated as a stranger to the piece.
    const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(npcId);
    // Only the table value is reduced; the enchant points are added in full afterwards. Base 100
    // at rate 0.5 with 20 enchant points gives 70, not 60.
    const int value = reduced(row->stats.of(stat), getPrivateEquipPanaltyRate(id, hero ? hero->NO : -1));
    // A stat that the piece doesn't have gains nothing from an enchant either.
    if (enchant < 1 || value < 1) return value;
    return value + EnchantDataManager::getInstance()->getEnchantAddPointByIndex(enchant, row->rank, stat);
}

// Only the player's own pieces lose anything.
float MercenaryEquipmentDataManager::getPrivateEquipPanaltyRate(int id, int no) const {
    // Searches by table id, not serial. Which of several equal pieces is found doesn't matter,
    // since the penalty belongs to their common row.
    const Piece* piece = firstOf(m_pieces, [=](const Piece& one) { return one.data->id == id; });
    return piece && piece->data->privateNo > 0 && piece->data->privateNo != no ? piece->data->privatePenalty : 0;
}

int MercenaryEquipmentDataManager::reduced(int value, float rate) {
    return rate > 0 && value > 0 ? std::max(1, static_cast<int>(std::floor(rate * static_cast<float>(value)))) : value;
}

void MercenaryEquipmentDataManager::addSelectEquipmentData(int id) {
    const E* row = getEquipmentData(id);
    // An unknown id still adds an entry, the empty row, so positions in the choice match the order
    // of the calls.
    m_choice.push_back(row ? row : &E::none());
}

// --- The player's pieces

void MercenaryEquipmentDataManager::initMyEquipment(Callback<> then) {
    if (!m_dataChanged) return then();
    // Lowered before asking, so that an answer without pieces can raise it again and nothing here
    // overwrites that.
    m_dataChanged = false;
    if (then) m_waiting.push_back(std::move(then));
    server::askGear();
}

// An answer that isn't a list leaves the old pieces in place and raises the flag for another try.
// The waiting callbacks run in both cases, so they can't take their call as proof of new pieces.
void MercenaryEquipmentDataManager::callBackMyEquipment(Row pieces) {
    if (pieces.isList())
        takePieces(pieces, true);
    else
        m_dataChanged = true;
    // The queue is emptied before the first call, so a callback may call initMyEquipment and add
    // to it without disturbing this loop.
    for (const Callback<>& then : std::exchange(m_waiting, {})) then();
}

void MercenaryEquipmentDataManager::resetMyEquipment(Row pieces) { takePieces(pieces, false); }

// Replaces all pieces, then refreshes the copies that the heroes' worn places hold. Without
// withLocks these copies keep the lock they had, as the answer isn't trusted to tell it.
void MercenaryEquipmentDataManager::takePieces(Row pieces, bool withLocks) {
    constexpr int kFields = 3;
    m_pieces.clear();
    for (Row row : pieces) {
        // Serial, table id and enchant are required; the lock in field 3 isn't counted, so a row
        // of three fields is accepted.
        if (row.size() < kFields) continue;
        Piece piece;
        piece.serial = row.integer(0);
        // An unknown id keeps the data a new piece starts with instead of storing null, which the
        // sorting and filters would dereference.
        if (const E* data = getEquipmentData(row.integer(1))) piece.data = data;
        piece.enchant = row.integer(2);
        piece.lock = row.number(3) == 1;
        // Looked up in m_parts, so a piece whose wearer isn't recorded there yet counts as free
        // until renewWearers runs.
        piece.mercIndex = getMercenaryIndexByUserEquipmentIndex(piece.serial);
        addMyEquipmentData(piece);
        const auto wearer = m_parts.find(piece.mercIndex);
        if (wearer == m_parts.end()) continue;
        for (auto& [type, part] : wearer->second) {
            // Only a place marked as worn takes the new numbers; a matching serial alone isn't
            // enough.
            if (part.status != _PartEquipmentData::kWorn || part.equip.serial != piece.serial) continue;
            const bool lock = withLocks ? piece.lock : part.equip.lock;
            part.equip = piece;
            part.equip.lock = lock;
        }
    }
}

// A serial already present is ignored, and the first piece with it stays as it was.
void MercenaryEquipmentDataManager::addMyEquipmentData(const Piece& piece) {
    if (!getMyEquipmentData(piece.serial)) m_pieces.push_back(piece);
}

// Changes the piece alone, not the hero's place. The next renewWearers derives mercIndex from the
// places again and overwrites what was set here.
const Piece* MercenaryEquipmentDataManager::updateMyEquipmentData(int serial, int mercIndex) {
    Piece* piece = firstOf(m_pieces, isSerial(serial));
    if (piece) piece->mercIndex = mercIndex;
    return piece;
}

const Piece* MercenaryEquipmentDataManager::getMyEquipmentData(int serial) const {
    return firstOf(m_pieces, isSerial(serial));
}

const Piece* MercenaryEquipmentDataManager::getMyUnequipEquipmentDataByIdx(int serial) const {
    const Piece* piece = getMyEquipmentData(serial);
    return piece && isFree(*piece) ? piece : nullptr;
}

// If two heroes hold the same serial, the lower mercIndex wins, since the map is walked in order.
// Ask for real serials only: empty places are built with -1 and would match it.
int MercenaryEquipmentDataManager::getMercenaryIndexByUserEquipmentIndex(int serial) const {
    for (const auto& [mercIndex, parts] : m_parts)
        for (const auto& [type, part] : parts)
            if (part.equip.serial == serial) return mercIndex;
    return -1;
}

int MercenaryEquipmentDataManager::getEquipmentSellCost(int serial) const {
    const Piece* piece = getMyEquipmentData(serial);
    return piece ? piece->data->sellCost : 0;
}

EquipmentList MercenaryEquipmentDataManager::getMyUnequipEquipmentDatas() const {
    EquipmentList list = getUnequipEquipmentDatas(m_pieces);
    // High ranks come first, but low enchants lead within a rank: rank 5 +0, rank 5 +3, rank 4 +9.
    std::stable_sort(list.begin(), list.end(), compareWithRankAscendingInLayer);
    return list;
}

// Worn pieces take no space. The result is negative when more pieces lie unworn than the grade has
// slots, so test for less than 1 rather than for 0.
int InventoryEquipExtendDataManager::getEmptyEquipSpace() const {
    const InventoryExtendData* row = getItemByIndex(PlayerStock::sharedData()->getEquipInventoryGrade());
    if (!row) return 0;
    return row->slot -
           static_cast<int>(MercenaryEquipmentDataManager::getInstance()->getMyUnequipEquipmentDatas().size());
}

// Unsorted, and locked pieces are included. An EquipmentKind argument selects this overload and an
// int the one by rank, so a cast changes the question.
EquipmentList MercenaryEquipmentDataManager::getMyUnequipEquipmentDatas(EquipmentKind kind) const {
    return getUnequipEquipmentDatas(m_pieces, kind);
}

// Leaves out locked pieces and those with takeOff below 1. The kind test relies on the order of
// the enum: EQUIPMENT_CRAFT and whatever follows it are excluded.
EquipmentList MercenaryEquipmentDataManager::getMyUnequipEquipmentDatas(int rank) const {
    return those(m_pieces, [=](const Piece& piece) {
        return isFree(piece) && !piece.lock && piece.data->rank == rank && piece.data->kind < EQUIPMENT_CRAFT &&
               piece.data->takeOff >= 1;
    });
}

EquipmentList MercenaryEquipmentDataManager::getMyUnequipUnlockEquipmentDatas() const {
    EquipmentList list = getMyUnequipEquipmentDatas();
    std::erase_if(list, [](const Piece& piece) { return piece.lock; });
    return list;
}

void MercenaryEquipmentDataManager::removeUserEquipmentData(EquipmentList& list, int serial) {
    const auto found = std::find_if(list.begin(), list.end(), isSerial(serial));
    if (found != list.end()) list.erase(found);
}

EquipmentList MercenaryEquipmentDataManager::getUnequipEquipmentDatas(const EquipmentList& list) {
    return those(list, isFree);
}

EquipmentList MercenaryEquipmentDataManager::getUnequipEquipmentDatas(const EquipmentList& list, EquipmentKind kind) {
    return those(list, [=](const Piece& piece) { return isFree(piece) && piece.data->kind == kind; });
}

// Job 0 as the argument means no filter by job, while a piece whose own job is 0 goes with every
// job.
EquipmentList MercenaryEquipmentDataManager::getUnequipEquipmentDatas(const EquipmentList& list, int job) {
    if (job == 0) return getUnequipEquipmentDatas(list);
    return those(list, [=](const Piece& piece) { return piece.data->job == job || piece.data->job == 0; });
}

// The exact reverse of compareWithRankDescending. The serial as last key settles ties between
// otherwise equal pieces, so their order is stable from one call to the next.
bool MercenaryEquipmentDataManager::compareWithRankDescendingInLayer(const Piece& a, const Piece& b) {
    return isBefore(a, b, {{&Keys::rank, Order::rising},
                           {&Keys::enchant, Order::rising},
                           {&Keys::id, Order::rising},
                           {&Keys::serial, Order::rising}});
}

bool MercenaryEquipmentDataManager::compareWithRankAscendingInLayer(const Piece& a, const Piece& b) {
    return isBefore(a, b, {{&Keys::rank, Order::falling},
                           {&Keys::enchant, Order::rising},
                           {&Keys::id, Order::rising},
                           {&Keys::serial, Order::rising}});
}

bool MercenaryEquipmentDataManager::compareWithEnchantDescendingInLayer(const Piece& a, const Piece& b) {
    return isBefore(a, b, {{&Keys::enchant, Order::rising},
                           {&Keys::rank, Order::rising},
                           {&Keys::id, Order::rising},
                           {&Keys::serial, Order::rising}});
}

bool MercenaryEquipmentDataManager::compareWithRankDescending(const Piece& a, const Piece& b) {
    return isBefore(a, b, {{&Keys::rank, Order::falling},
                           {&Keys::enchant, Order::falling},
                           {&Keys::id, Order::falling},
                           {&Keys::serial, Order::falling}});
}

// Only the rank is turned round against compareWithRankDescending; within a rank the higher
// enchant still leads: rank 4 +9, rank 5 +3, rank 5 +0.
bool MercenaryEquipmentDataManager::compareWithRankAscending(const Piece& a, const Piece& b) {
    return isBefore(a, b, {{&Keys::rank, Order::rising},
                           {&Keys::enchant, Order::falling},
                           {&Keys::id, Order::falling},
                           {&Keys::serial, Order::falling}});
}

// The enchant outweighs the rank here, so a rank 4 piece at +9 goes before a rank 5 piece at +3.
bool MercenaryEquipmentDataManager::compareWithEnchantDescending(const Piece& a, const Piece& b) {
    return isBefore(a, b, {{&Keys::enchant, Order::falling},
                           {&Keys::rank, Order::falling},
                           {&Keys::id, Order::falling},
                           {&Keys::serial, Order::falling}});
}
