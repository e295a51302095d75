/*
 * Lays out the page for one piece of gear and decides which actions it offers. The constructor
 * copies the piece, draws its names and numbers and wires the buttons to callbacks that the caller
 * supplies. Two static methods hold the rules for improvement: nextStepText() says whether there
 * is a next step and what to call it, and openNextStep() opens the matching popup. Both turn on
 * kTopEnchant and the rank, so a change to one needs a look at the other.
 */
#include "screens/gear/EquipmentDetailLayer.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "screens/gear/PopupEquipmentAwaken.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/StatList.h"

namespace {

bool isWorn(const _UserEquipmentData& piece) {
    return piece.mercIndex >= 0;
}

// What a piece adds to this hero: less when it was made for another one.
int worthFor(int hero, const _UserEquipmentData& piece, int type) {
    // An empty place has a negative id and adds nothing, so compared with it the change is the
    // full worth of the piece.
    if (piece.data->id < 0) return 0;
    const int worth = CMercenaryDataManager::getTotalRateEnchant(*piece.data, piece.enchant, type);
    const int group = CMercenaryDataManager::Instance()->getGroupNumberByLocalIndex(hero);
    // Without a group of at least 1 no reduction is looked up and the full worth counts.
    if (group < 1) return worth;
    const auto* gear = MercenaryEquipmentDataManager::getInstance();
    return MercenaryEquipmentDataManager::reduced(worth, gear->getPrivateEquipPanaltyRate(piece.data->id, group));
}

}  // namespace

// Below +15 the step is an enchant, provided the table has a row for this level and rank. From +15
// on, kinds from EQUIPMENT_CRAFT upwards have no step; otherwise rank 6 awakens, rank 5 goes up a
// grade and other ranks end here. A takeOff below 1 rules out all of it.
const char* EquipmentDetailLayer::nextStepText(const _UserEquipmentData& piece) {
    const _EquipmentData& data = *piece.data;
    if (data.takeOff < 1) return nullptr;
    if (piece.enchant < kTopEnchant)
        return EnchantDataManager::getInstance()->getEnchantGradeDataByLevel(piece.enchant, data.rank) ? "STR_ENCHANT"
                                                                                                       : nullptr;
    if (data.kind >= EQUIPMENT_CRAFT) return nullptr;
    if (data.rank == 6) return "SCRIPT_MERC_AWAKEN_08";
    return data.rank == 5 ? "STR_ENCHANT_UPGRADE" : nullptr;
}

// Doesn't repeat the checks of nextStepText(), so call it for pieces that got a text there. A rank
// 5 piece at +15 goes to the enchant popup, a rank 6 one at +15 to awakening.
void EquipmentDetailLayer::openNextStep(const _UserEquipmentData& piece) {
    if (piece.enchant < kTopEnchant || piece.data->rank != 6)
        return EnchantDataManager::getInstance()->openEnchantPopup(piece);
    // A second tap must not stack another awakening popup on an open one.
    if (!findOnFloor<PopupEquipmentAwaken>())
        openPopup(new PopupEquipmentAwaken(piece.serial), {.tag = Tag::dialog});
}

EquipmentDetailLayer::EquipmentDetailLayer(UIBasePopup& screen, int hero, const _UserEquipmentData& piece,
                                           const _UserEquipmentData& worn, const Actions& actions)
    : m_piece(piece) {
    const _EquipmentData& data = *piece.data;
    setSize(MercenaryEquipmentLayer::kPage);
    put(make<MercenaryEquipmentCell>(piece), this, points(34, 228));
    addText(this, textOf("NAME_WITH_TIER", KivoUtility::getConvertGrade(data.rank)) + " " + data.name, points(72, 246),
            {.size = 13, .maxWidth = 150, .anchor = {0, 0.5f}});
    addText(this, MercenaryEquipmentDataManager::getEquipmentKindName(data.kind), points(72, 228),
            {.size = 10, .maxWidth = 150, .anchor = {0, 0.5f}});
    addText(this, MercenaryEquipmentDataManager::getEquipmentJobName(data.job), points(72, 212),
            {.size = 10, .maxWidth = 150, .anchor = {0, 0.5f}});
    // The callback is copied into the button, since `actions` is a reference that may not outlive
    // the constructor. The button helper below copies its action for the same reason.
    wayOut(screen.addPictureButton(this, "UI_Resources_Q/Image_Common/btn_x7", "", points(240, 246),
                                   {this, [close = actions.close] { close(); }}));
    showStats(hero, worn);

    // Places 0, 1 and 2 put the buttons at x = 42, 128 and 214.
    const auto button = [&](const char* picture, const char* text, int place, const Callback<>& action) {
        return screen.addPictureButton(this, std::string("UI_Resources_Q/Image_Manage/") + picture, textOf(text),
                                       points(42 + 86 * place, 88), {this, [action] { action(); }});
    };
    m_main = isWorn(piece) ? button("key_wear", "SCRIPT_MERC_UNEQUIP", 2, actions.unequip)
                           : button("key_wear", "SCRIPT_MERC_EQUIP", 2, actions.equip);
    if (!isWorn(piece)) button("key_sell", "SCRIPT_STR_SELL", 0, actions.sell);
    const char* next = nextStepText(piece);
    // Enchanting is open to a worn piece, but from +15 on it has to be taken off first. The button
    // then looks off yet still responds, to tell the player why.
    const bool mustComeOff = isWorn(piece) && piece.enchant >= kTopEnchant;
    if (!next) return;
    const Callback<> comesOff{this, [] { tell(textOf("STR_NEED_TO_UNEQUIP")); }};
    auto* better = button("key_better", next, 1, mustComeOff ? comesOff : actions.enchant);
    if (better) better->setLooksOff(mustComeOff);
}

void EquipmentDetailLayer::showStats(int hero, const _UserEquipmentData& worn) {
    std::vector<StatLine> lines;
    for (int type = RATE_SEARCH; type < kRateTypes; ++type) {
        // A stat that the piece lacks by itself gets no enchant points either.
        const int own = m_piece.data->stats.of(type),
                  enchant = own > 0 && m_piece.enchant > 0
                                ? EnchantDataManager::getInstance()->getEnchantAddPointByIndex(m_piece.enchant,
                                                                                               m_piece.data->rank, type)
                                : 0;
        // Only the change takes the reduction for another hero's gear into account; the value
        // shown beside it does not. A stat that this piece lacks but the worn one gives, say 40,
        // yields -40 and is marked as worse, which keeps its "0" line among the first ones.
        const int change = worthFor(hero, m_piece, type) - worthFor(hero, worn, type);
        lines.push_back({statName(type), KivoUtility::getPriceString(own + enchant),
                         isWorn(m_piece) ? "" : changeText(change), change < 0});
    }
    // What it is good for comes first.
    std::stable_partition(lines.begin(), lines.end(),
                          [](const StatLine& line) { return line.value != "0" || line.isWorse; });
    addStatList(this, StatLook::onPaper({247, 90}), points(4, 110))->show(lines);
}
