/*
 * Two browsers on one panel: one steps through items by type, the other through gear narrowed by
 * job, kind, rank and quality. Buttons change only indexes and counts; `refresh` then builds the
 * lists anew from them and draws the entry at the chosen place. The two buttons that ask the
 * server for something build the same list with the same index, so what is sent is what is shown.
 * Whatever changes a list's filter must also set its index back to 0, as the type and choice
 * buttons do.
 */
#include "screens/debug/PopupDebugItemGet.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

namespace {

// The button's number is the index: 0 to 3 go up, 4 to 7 go down.
constexpr int kSteps[] = {1000, 100, 10, 1, -1, -10, -100, -1000};
// The index is the job's number, both in the filter and in a piece of gear.
constexpr const char* kJobs[] = {"전체", "탐험", "수집", "예술", "사업", "전용"};
constexpr int kDedicated = 5;  // made for one hero
constexpr const char* kRanks[] = {"ALL", "D", "C", "B", "A", "S", "SS", "SS+"};
constexpr const char* kQualities[] = {"모두", "하급", "중급", "상급", "특급"};
struct Kind {
    const char* caption;
    EquipmentKind kind;
};
// The button's number is the place in this table, not the EquipmentKind, so `gear` has to
// translate it.
constexpr Kind kKinds[] = {{"ALL", EQUIPMENT_NONE},    {"WPN", EQUIPMENT_WEAPON},  {"SUB", EQUIPMENT_SUB_WEAPON},
                           {"HEAD", EQUIPMENT_HEAD},   {"BODY", EQUIPMENT_ARMOR},  {"GLOVE", EQUIPMENT_GLOVES},
                           {"SHOSE", EQUIPMENT_SHOES}, {"CRAFT", EQUIPMENT_CRAFT}, {"RED", EQUIPMENT_JEWEL1},
                           {"GRN", EQUIPMENT_JEWEL2},  {"BLU", EQUIPMENT_JEWEL3}};
constexpr int kMaterial = 0;
// `m_type` is an index into this table and into `kTypeNames`, so the two must keep the same order.
constexpr int kTypes[] = {kMaterial, InventoryItemData::kGoods, InventoryItemData::kSpecialGoods};
constexpr const char* kTypeNames[] = {"아이템", "레시피", "스페셜레시피"};
constexpr float kRow = 27.5f;
constexpr TextLook kWhite{.size = 12, .color = {255, 255, 255, 255}, .outline = 1, .outlineColor = {0, 0, 0, 255}};

// The middle row is free for the number that they change.
float stepY(int row) { return 300 - kRow * static_cast<float>(row < 4 ? row : row + 1); }

void moveWithin(int& place, int by, size_t size) {
    // Stops at both ends: in a list of 25, place 20 and +10 give 24, and -100 gives 0. An empty
    // list gives 0, which callers must still look up with a test.
    place = std::clamp(place + by, 0, std::max(0, static_cast<int>(size) - 1));
}

}  // namespace

PopupDebugItemGet::PopupDebugItemGet() {
    // Added before the layout and the texts so that it lies behind them.
    addPicture(this, "UI_Resources_Q/Image_Dummy/ground", points(0, 0), {0, 0});
    load("UI_Resources_brask/Xml/debug_item.xml");
    const auto addLine = [this](Point at, float size = 12, Point anchor = {0.5f, 0.5f}) {
        TextLook look = kWhite;
        look.size = size;
        look.anchor = anchor;
        return addText(this, "", points(at.x, at.y), look);
    };
    m_itemText = addLine({64, 162});
    // Height 190 is the gap that `stepY` leaves: row 3 stands at 217.5 and row 4 at 162.5.
    m_typeText = addLine({150, 190}, 10);
    m_idText = addLine({200, 190}, 10);
    m_countText = addLine({250, 190});
    m_gearId = addLine({425, 18.5f});
    m_gearTitle = addLine({425, 75}, 10);
    m_enchantText = addLine({600, 80});
    m_gearStats = addLine({425, 300}, 10, {0.5f, 1});
    // Must come last: `drawIcon` and `drawEquip` write to the texts above without testing them.
    refresh();
}

void PopupDebugItemGet::createControl(UIResource* r) {
    const int i = r->number();
    // The size is asked for at the press, not here, so the limit follows the filters chosen by
    // then. The stored function copies `by`, because the references of `browse` end with this
    // call.
    const auto browse = [&](const char* caption, int by) {
        addControl(r, caption, [this, by] { moveWithin(m_piece, by, gear().size()); });
    };
    // Null for a number without a step; the three columns that use it test for that.
    const int* step = at(kSteps, i);
    const std::string stepName = step ? MakeStr("%+d", *step) : "";
    switch (hashStr(r->name())) {
        case hashStr("get"): addControl(r, "ITEM_GET", [this] { onBtnGet(); }, {300, 300}); break;
        case hashStr("mode"): addControl(r, "EQUIP_GET", [this] { onBtnMode(); }, {300, 272.5f}); break;
        case hashStr("btn_no"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("move_l"): browse("<", -1); break;
        case hashStr("move_ll"): browse("<<", -10); break;
        case hashStr("move_r"): browse(">", 1); break;
        case hashStr("move_rr"): browse(">>", 10); break;
        case hashStr("kind"):
            if (step)
                addControl(r, stepName,
                           [this] { m_type = (m_type + 1) % static_cast<int>(std::size(kTypes)), m_item = 0; },
                           {150, stepY(i)});
            break;
        case hashStr("id"):
            if (step)
                addControl(r, stepName, [this, by = *step] { moveWithin(m_item, by, items().size()); },
                           {200, stepY(i)});
            break;
        case hashStr("ea"):
            // The count stays from 1 to 1000: from 1, +1000 gives 1000, and -1000 then gives 1.
            if (step)
                addControl(r, stepName, [this, by = *step] { m_count = std::clamp(m_count + by, 1, 1000); },
                           {250, stepY(i)});
            break;
        case hashStr("job"): if (at(kJobs, i)) addChoice(r, translated(kJobs[i]), m_job, 350, 300); break;
        case hashStr("ekind"): if (at(kKinds, i)) addChoice(r, kKinds[i].caption, m_kind, 500, 327.5f); break;
        case hashStr("rank"): if (at(kRanks, i)) addChoice(r, kRanks[i], m_rank, 600, 327.5f); break;
        case hashStr("qty"):
            if (at(kQualities, i)) addChoice(r, translated(kQualities[i]), m_quality, 550, 327.5f);
            break;
        case hashStr("enchant_lv"): {
            constexpr int kLevels = 16;  // from 0
            // Goes round instead of stopping: 15 and one more is 0. Down is done by adding 15, so
            // the remainder cannot be negative: 0 gives 15, and 7 gives 22, which is 6.
            addControl(r, i == 0 ? "+" : "-",
                       [this, by = i == 0 ? 1 : kLevels - 1] { m_enchant = (m_enchant + by) % kLevels; },
                       {600, i == 0 ? 107.5f : 52.5f});
            break;
        }
        default: break;
    }
}

void PopupDebugItemGet::addChoice(UIResource* r, const std::string& caption, int& chosen, float x, float top) {
    // Holds a reference to a member of this panel, so the function must not outlive it. The piece
    // goes back to the first because the choice changes the list.
    addControl(r, caption, [this, &chosen, i = r->number()] {
        chosen = i;
        m_piece = 0;
    }, {x, top - kRow * static_cast<float>(r->number())});
}

void PopupDebugItemGet::refresh() {
    // Only paints the buttons; their numbers start at 0, so number and choice are the same.
    mark("job_%d", 0, static_cast<int>(std::size(kJobs)), m_job);
    mark("ekind_%d", 0, static_cast<int>(std::size(kKinds)), m_kind);
    mark("rank_%d", 0, static_cast<int>(std::size(kRanks)), m_rank);
    mark("qty_%d", 0, static_cast<int>(std::size(kQualities)), m_quality);
    drawIcon();
    drawEquip();
}

// --- Items

std::vector<PopupDebugItemGet::Item> PopupDebugItemGet::items() const {
    std::vector<Item> all;
    switch (kTypes[m_type]) {
        case InventoryItemData::kGoods:
            for (const RecipeData* row : RecipeManager::getInstance()->getRecipeList())
                all.push_back({InventoryItemData::kGoods, row->recipeNum});
            break;
        case InventoryItemData::kSpecialGoods:
            // Rows of other levels are left out.
            for (const SpecialRecipeData& row : SpecialRecipeDataManager::getInstance()->all())
                if (row.lv == 1) all.push_back({InventoryItemData::kSpecialGoods, row.number});
            break;
        default:
            // The type is taken from each row, so this list may hold more than one; `kMaterial`
            // only selects the list.
            for (const RecipeMtrlData* row : RecipeMtrlManager::getInstance()->getInventoryItemList())
                all.push_back({row->kind, row->mtrlNum});
    }
    return all;
}

void PopupDebugItemGet::drawIcon() {
    // The old icon goes before the early returns below, so an entry without a picture does not
    // keep the one before it.
    if (m_itemIcon) m_itemIcon->removeFromParent();
    m_itemIcon = nullptr;
    m_typeText->setText(translated(kTypeNames[m_type]));
    m_countText->setText(translated("%d개", m_count));
    const std::vector<Item> all = items();
    const Item* item = at(all, m_item);
    m_itemText->setText(item ? InventoryItemDataManager::getItemNameString(item->type, item->id) : "");
    // People count from 1, so index 0 of 40 reads 1/40; an empty list reads 0/0.
    m_idText->setText(MakeStr("ID:%d\n%d/%d", item ? item->id : 0, item ? m_item + 1 : 0, all.size()));
    if (!item) return;
    const std::string image = InventoryItemDataManager::getFileNameString(item->type, item->id);
    if (image.empty()) return;
    m_itemIcon = put(KivoUtility::createDownloadSprite(InventoryItemDataManager::getFileCDNPathByItemType(item->type),
                                                       image, {80, 80}, {0.5f, 0.5f}),
                     this, points(64, 230));
}

void PopupDebugItemGet::onBtnGet() {
    const std::vector<Item> all = items();
    if (const Item* item = at(all, m_item)) KivoSendDataItem::callInventoryItemGet(item->type, item->id, m_count);
}

// --- Gear

std::vector<const _EquipmentData*> PopupDebugItemGet::gear() const {
    const auto* table = MercenaryEquipmentDataManager::getInstance();
    // Dedicated gear comes as one list; kind, rank and quality do not narrow it.
    if (m_job == kDedicated) return table->getDedicatedEquipmentMetaDataList();
    const EquipmentKind kind = kKinds[m_kind].kind;
    // Sub weapons and the kinds from EQUIPMENT_CRAFT upwards are asked for with job 0, whatever
    // job is chosen. This depends on the order of EquipmentKind: a new kind placed after
    // EQUIPMENT_CRAFT is treated the same way.
    const bool isForAll = kind == EQUIPMENT_SUB_WEAPON || kind >= EQUIPMENT_CRAFT;
    return table->getEquipmentMetaDataList(isForAll ? 0 : m_job, kind, m_rank, m_quality);
}

void PopupDebugItemGet::drawEquip() {
    if (m_gearIcon) m_gearIcon->removeFromParent();
    m_gearIcon = nullptr;
    m_enchantText->setText(std::to_string(m_enchant));
    const auto all = gear();
    const _EquipmentData* piece = at(all, m_piece);
    m_gearId->setText(MakeStr("%d\n%d/%d", piece ? piece->id : 0, piece ? m_piece + 1 : 0, all.size()));
    // Title and stats are reset before the return, so that an empty list does not show the last
    // piece's.
    m_gearTitle->setText("-");
    m_gearStats->setText("");
    if (!piece) return;
    m_gearIcon = put(KivoUtility::createDownloadSprite("/Icon_Resources/gear", piece->image, {80, 80}, {0.5f, 0.5f}),
                     this, points(425, 135));
    // A job or rank outside the tables is shown as a question mark.
    const char *job = at(kJobs, piece->job), *rank = at(kRanks, piece->rank);
    m_gearTitle->setText(MakeStr("[J:%s][K:%d][R:%s]\n%s%s", job ? translated(job) : "?", piece->kind,
                                 rank ? rank : "?", piece->name,
                                 piece->privateNo > 0 ? "\n" + translated("전용장비") : ""));
    std::string stats;
    for (int type = RATE_HP; type < kRateTypes; ++type)
        if (const int worth = piece->stats.of(type); worth > 0)
            stats += MakeStr(
                "%s : %d\n", statName(type),
                worth + EnchantDataManager::getInstance()->getEnchantAddPointByIndex(m_enchant, piece->rank, type));
    m_gearStats->setText(stats);
}

void PopupDebugItemGet::onBtnMode() {
    const auto all = gear();
    // The piece is asked for with the enchantment that is on display.
    if (const _EquipmentData* piece = at(all, m_piece))
        KivoSendDataItem::callEquipmentGet(piece->id, 0, false, m_enchant);
}

static TourStop stop{"items for testers",
                     [] { return openPopup(new PopupDebugItemGet, {.tag = Tag::named, .z = Z::screen}); }};
