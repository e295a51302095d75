/*
 * Draws a piece of gear as a stack of small pictures and texts, and wraps that drawing in a list
 * item that can be tapped and marked. A negative id stands for an empty place throughout: it gets
 * the bare place picture and its taps have no effect. GearCell keeps the piece and the mark as
 * plain data and creates its pictures in loadSprite(), so they can be dropped and rebuilt without
 * losing state.
 */
#include "screens/gear/MercenaryEquipmentCell.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Color kRim{249, 232, 191, 255};
constexpr const char* kFolder = "UI_Resources_Q/Image_Inventory/";

Sprite* addPlace(Node* cell, const std::string& picture) {
    return addPicture(cell, kFolder + picture, part(0.5, 0.5));
}

void addIcon(Node* place, const std::string& image, int opacity = 255) {
    auto* icon = KivoUtility::createDownloadSprite("/Icon_Resources/gear", image, {46, 46}, {0.5f, 0.5f});
    // put() yields null when there is no icon, so the opacity is set only on one that exists.
    if (put(icon, place, part(0.5, 0.5))) icon->setOpacity(opacity);
}

// Qualities run from 1 to 4 and the text keys don't follow their order: quality 1 gives MENT_16,
// quality 4 gives MENT_17. Anything else, such as 0 or 5, has no text.
const char* qualityText(int quality) {
    constexpr const char* kTexts[] = {"EQUIPMENT_SET_MENT_16", "EQUIPMENT_SET_MENT_15", "EQUIPMENT_SET_MENT_14",
                                      "EQUIPMENT_SET_MENT_17"};
    return quality > 0 && quality <= static_cast<int>(std::size(kTexts)) ? kTexts[quality - 1] : nullptr;
}

}  // namespace

MercenaryEquipmentCell::MercenaryEquipmentCell(const _UserEquipmentData& piece) {
    setSize({kSize, kSize});
    if (piece.data->id < 0) {
        addPlace(this, "place");
        return;
    }
    // The rank picks the background picture, and the rest is placed on that picture rather than on
    // the cell.
    addPiece(addPlace(this, MakeStr("pn_item2_%d", piece.data->rank)), piece);
    if (piece.lock) addPicture(this, std::string(kFolder) + "lock", part(0.2, 0.2), {0.5f, 0.5f}, 1);
}

// The delegated constructor has already drawn the worn piece or the bare place, so what follows is
// laid over it.
MercenaryEquipmentCell::MercenaryEquipmentCell(const _PartEquipmentData& part, int job, bool isLocked)
    : MercenaryEquipmentCell(part.equip) {
    constexpr int kHint = 70;
    if (isLocked) addPlace(this, "place_locked");
    if (isLocked || part.equip.data->id >= 0) return;
    const auto* gear = MercenaryEquipmentDataManager::getInstance();
    // An empty, open place hints at what belongs there with the first matching icon, at opacity 70
    // of 255. Only weapons are looked up by job; other kinds pass 0.
    const auto such = gear->getEquipmentMetaDataList(part.kind == EQUIPMENT_WEAPON ? job : 0, part.kind, 0, 0);
    if (!such.empty()) addIcon(this, such.front()->image, kHint);
}

void MercenaryEquipmentCell::addPiece(Node* place, const _UserEquipmentData& piece) {
    if (!place) return;
    const _EquipmentData& data = *piece.data;
    addIcon(place, data.image);
    if (data.job > 0)
        if (Sprite* job = addPicture(place, MakeStr("UI_Resources_Q/Image_Manage/job_icon_%d", data.job),
                                     part(0.82, 0.18), {0.5f, 0.5f}, 1))
            job->setScale(0.75f);
    if (const char* quality = qualityText(data.quality))
        addText(place, textOf(quality), part(0.5, 0.12),
                {.size = 9, .outline = 1, .outlineColor = kRim, .maxWidth = 50, .z = 1});
    // Gear made for a certain hero shows his face; when privateNo leads to no hero, the corner
    // stays free.
    if (const auto* owner = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByGroupNumber(data.privateNo))
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", owner->thumb, {17.5f, 17.5f},
                                              {0.5f, 0.5f}),
            place, part(0.2, 0.8), {0.5f, 0.5f}, 1);
    if (piece.enchant > 0)
        addText(place, MakeStr("+%d", piece.enchant), part(0.92, 0.85),
                {.size = 11,
                 .color = EnchantDataManager::getColorByEnchantLevel(piece.enchant),
                 .anchor = {1, 0.5f},
                 .z = 1,
                 .onFoot = true});
}

GearCell::GearCell(const _UserEquipmentData& piece, Chosen chosen, bool isMarked)
    : m_piece(piece), m_chosen(std::move(chosen)), m_isMarked(isMarked) {
    // The size is set here, before any picture exists, so that the item has its area while
    // unloaded.
    setSize({MercenaryEquipmentCell::kSize, MercenaryEquipmentCell::kSize});  // what a lesson points at
}

void GearCell::loadSprite() {
    put(make<MercenaryEquipmentCell>(m_piece), this, points(0, 0), {0, 0});
    // Puts the mark back after removeSprites() has taken it away with the other children.
    mark(m_isMarked);
}

void GearCell::mark(bool on) {
    constexpr const char* kMark = "mark";
    m_isMarked = on;
    // The old mark is found by its name and removed first, so marking twice, or marking before
    // loadSprite(), never leaves two.
    if (Node* old = child(kMark)) old->removeFromParent();
    if (!on) return;
    if (Sprite* mark = addPicture(this, std::string(kFolder) + "chosen", points(0, 0), {0, 0}, 2)) mark->setName(kMark);
}

bool GearCell::touchEndedWithLocation(Point at) {
    constexpr float kSize = MercenaryEquipmentCell::kSize;
    const Point mine = fromWorld(at);
    if (!Rect{0, 0, kSize, kSize}.contains(mine)) return false;
    // An empty place, or a cell without a callback, makes no sound and calls nothing, but the
    // touch inside it still counts as handled.
    if (m_piece.data->id >= 0 && m_chosen) {
        playSound(KivoSpriteTouch::kClickSound);
        m_chosen(this);
    }
    return true;
}
