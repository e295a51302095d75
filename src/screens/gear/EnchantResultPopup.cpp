/*
 * Plays out an enchant attempt in two stages: the pieces used up fly to the middle within two
 * seconds, then the title and, on success, the changed numbers fade in after four. The constructor
 * builds it all at once and leaves the timing to delayed actions. Nodes given to reveal() are also
 * kept in m_outcome, from which onTouchEnded() tells whether the outcome is fully visible yet.
 */
#include "screens/gear/EnchantResultPopup.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

namespace act = engine::act;

namespace {

constexpr float kRevealed = 4;  // seconds until it shows what has come of it
constexpr uint8_t kOpaque = 255;

}  // namespace

EnchantResultPopup::EnchantResultPopup(bool isSuccess, int serial, const std::vector<int>& usedUp) {
    constexpr Color kCream{255, 243, 220, 255};
    constexpr Point kStands{0, 302};  // of effects that fill the window
    playEffect(this, isSuccess ? 1335 : 1325, kStands);
    // When no owned piece has this serial, its picture is left out, while effects and title still
    // appear.
    if (const _UserEquipmentData* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(serial))
        put(KivoUtility::createDownloadSprite("/Icon_Resources/gear", piece->data->image, {130, 130}, {0.5f, 0.5f}),
            this, points(320, 190));
    playEffect(this, isSuccess ? 1340 : 1330, kStands, 1);
    Sprite* title = addPicture(this, "UI_Resources_Q/Image_Manage/feast_title", points(320, 312), {0.5f, 0.5f}, 2);
    addText(title, textOf(isSuccess ? "GEAR_ENCHANTED" : "GEAR_NOT_ENCHANTED"), part(0.5, 0.58),
            {.size = 18, .color = kCream, .maxWidth = 260});
    reveal(title);
    if (isSuccess) setTextBox(serial);
    createConsumeEquip(usedUp);
}

void EnchantResultPopup::reveal(Node* node) {
    if (!node) return;
    // Text and list are children of this node, so they must follow its opacity or they would be
    // visible before the fade.
    node->setPassesOpacity(true);
    node->setOpacity(0);
    node->run(act::sequence({act::delay(kRevealed), act::fadeIn(0.3f)}));
    m_outcome.emplace_back(node);
}

void EnchantResultPopup::onTouchEnded(Touch& touch) {
    // Opacity is full only when the fade has ended, about 4.3 seconds in, so a touch during the
    // fade still counts as early. With m_outcome empty, all_of gives true and the touch goes
    // straight on to ResultPopup.
    const bool isShown =
        std::all_of(m_outcome.begin(), m_outcome.end(), [](const auto& one) { return one->opacity() == kOpaque; });
    if (isShown) return ResultPopup::onTouchEnded(touch);
    for (const auto& one : m_outcome) {
        // Stopped first, or the waiting fade would still run and change the opacity later.
        one->stopActions();
        one->setOpacity(kOpaque);
    }
}

void EnchantResultPopup::setTextBox(int serial) {
    const _UserEquipmentData* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(serial);
    Sprite* box = piece
                      ? addPicture(this, "UI_Resources_Q/Image_Manage/feast_numbers", points(320, 74), {0.5f, 0.5f}, 2)
                      : nullptr;
    if (!box) return;
    const auto* enchants = EnchantDataManager::getInstance();
    std::vector<StatLine> lines;
    for (int type = RATE_SEARCH; type < kRateTypes; ++type) {
        const int base = piece->data->stats.of(type);
        // Expects the piece to carry its new enchant already: at +5 the line sets the base plus
        // the points for 4 against the base plus the points for 5.
        const auto with = [&](int enchant) {
            return KivoUtility::getPriceString(base +
                                               enchants->getEnchantAddPointByIndex(enchant, piece->data->rank, type));
        };
        if (base > 0) lines.push_back({statName(type), with(piece->enchant - 1), "> " + with(piece->enchant)});
    }
    addStatList(box, StatLook::onWood({220, 78}), points(10, 8))->show(lines);
    reveal(box);
}

void EnchantResultPopup::createConsumeEquip(const std::vector<int>& usedUp) {
    constexpr Point kPlaces[] = {{319, 315}, {451, 219}, {400, 71}, {237, 67}, {188, 221}};
    constexpr Point kMiddle{320, 180};
    constexpr float kArrive = 2;
    for (size_t i = 0; i < std::min(usedUp.size(), std::size(kPlaces)); ++i) {
        // These are table ids, not serials, so the pieces need not be owned any more. An id
        // without a row leaves its place empty, and those beyond the fifth are not drawn.
        const _EquipmentData* data = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(usedUp[i]);
        if (!data) continue;
        const Point from = kPlaces[i];
        auto* cell = put(make<MercenaryEquipmentCell>(_UserEquipmentData{.serial = 0, .data = data}), this,
                         points(from.x, from.y), {0.5f, 0.5f}, 1);
        // Later cells start later but fly faster: the first waits 1 s and flies 1 s, the fifth
        // waits 1.4 s and flies 0.6 s, so they meet at 2 s. The path first swings outward: from
        // (319, 315) it bends by (319, 365) and (269, 365).
        const float up = from.y >= kMiddle.y ? 50.f : -50.f, aside = from.x < kMiddle.x ? -50.f : 50.f,
                    waits = 1 + 0.1f * static_cast<float>(i);
        cell->run(act::sequence({act::delay(waits),
                                 act::bezierTo(kArrive - waits, from + Point{0, up}, from + Point{aside, up}, kMiddle),
                                 act::removeSelf()}));
    }
}

static TourStop stop{"gear enchanted",
                     []() -> Node* {
                         // The enchant must be above 0 because setTextBox() also asks for the
                         // level below it.
                         for (const auto& one : MercenaryEquipmentDataManager::getInstance()->getMyEquipmentDatas())
                             if (one.enchant > 0)
                                 return openPopup(new EnchantResultPopup(true, one.serial, {211, 42, 22}));
                         return nullptr;
                     },
                     6};
