// The hero's screen: what he wears, and what he may.
#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "network/KivoSendData.h"
#include "screens/dialogs/Offers.h"
#include "screens/gear/EquipmentDetailLayer.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerStock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/SortButton.h"

namespace {

using Gear = MercenaryEquipmentDataManager;

// The places in the order of the layout, in which all of them are filled, too.
constexpr PartEquipmentType kPlaces[] = {PART_HEAD,       PART_ARMOR, PART_WEAPON, PART_GLOVES, PART_SHOES,
                                         PART_SUB_WEAPON, PART_CRAFT, PART_JEWEL1, PART_JEWEL2, PART_JEWEL3};

Gear& gear() {
    return *Gear::getInstance();
}

// Relies on the jewels being the last kinds in the enum.
bool isJewel(const _EquipmentData& piece) {
    return piece.kind >= EQUIPMENT_JEWEL1;
}

// Type 1 is paid in gold, all others in cash. A negative price counts as free.
Cost takeOffCost(const _UserEquipmentData& piece) {
    return {piece.data->takeOffType == 1 ? Currency::gold : Currency::cash, std::max(0, piece.data->takeOff)};
}

}  // namespace

const PartMap& MercenaryEquipmentLayer::parts() const {
    return gear().getEquipmentPartDatas(m_hero);
}

// Null if the hero has no such place, which the callers treat apart from a place that is there but
// locked or empty.
const _PartEquipmentData* MercenaryEquipmentLayer::placeOf(PartEquipmentType type) const {
    const auto found = parts().find(type);
    return found == parts().end() ? nullptr : &found->second;
}

bool MercenaryEquipmentLayer::isTaught() const {
    return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kEquipment);
}

// --- The places around him

std::string MercenaryEquipmentLayer::whyClosed(PartEquipmentType type) const {
    // An empty answer means that the place is open, as it is here for all types before
    // PART_JEWEL1. The distance from PART_JEWEL1 picks the row, so the three jewel types must
    // follow one another. A hero of level 45 with a limit break passes for PART_JEWEL1, which
    // needs 40, but is told about 50 for PART_JEWEL2.
    constexpr struct { int limitBreak, level; } kNeeded[] = {{1, 40}, {5, 50}, {10, 60}};
    if (type < PART_JEWEL1) return {};
    const auto& needed = kNeeded[type - PART_JEWEL1];
    if (hero()->limitBreakLevel < 1) return textOf("SCRIPT_MERC_LIMIT_BREAK_03", needed.limitBreak);
    return hero()->level < needed.level ? textOf("SCRIPT_MERC_LIMIT_BREAK_04", needed.level) : "";
}

// Fills the layout's places anew each time. It works from parts() alone, so it can run after any
// change of gear.
void MercenaryEquipmentLayer::showParts() {
    constexpr float kWorn = 35;
    for (size_t i = 0; i < std::size(kPlaces); ++i) {
        // The layout counts from 1: kPlaces[0], the head, belongs to equipment_1. createControl()
        // takes the 1 off again for clickPlace().
        Node* place = element("equipment_" + std::to_string(i + 1));
        const _PartEquipmentData* own = placeOf(kPlaces[i]);
        if (!place) continue;
        place->setVisible(own);
        // The old cell has to go first, or each refresh would lay another one on top.
        place->removeChildren();
        if (!own) continue;
        // A copy, because the lines below may change it for show; the manager's record must stay
        // as it is.
        _PartEquipmentData shown = *own;
        const _PartEquipmentData* weapon = placeOf(PART_WEAPON);
        // With a big weapon in the main hand, the second hand's place shows the same weapon,
        // without its enchant level.
        if (shown.type == PART_SUB_WEAPON && weapon && weapon->equip.data->kind == EQUIPMENT_BIG_WEAPON) {
            shown.equip = weapon->equip;  // it takes both hands
            shown.equip.enchant = 0;
        }
        // Two reasons to look closed: the place is still locked, or the hero himself hasn't come
        // far enough for it.
        auto* cell = make<MercenaryEquipmentCell>(
            shown, hero()->job, shown.status == _PartEquipmentData::kLocked || !whyClosed(shown.type).empty());
        cell->setScale(kWorn / MercenaryEquipmentCell::kSize);
        put(cell, place, part(0.5, 0.5));
    }
}

// The index comes from the layout, so it is checked against the table. Taps count only on the gear
// tab and only for places that the hero may use; a locked one leads to the offer to open it, a
// worn piece to its details, and an empty one does nothing.
void MercenaryEquipmentLayer::clickPlace(int place) {
    const PartEquipmentType* known = at(kPlaces, place);
    const PartEquipmentType type = known ? *known : PART_NONE;
    const _PartEquipmentData* own = placeOf(type);
    // Asked before the lock, so that nobody is offered to pay for a place that the hero can't use
    // yet.
    if (m_tab != kGear || !own || !whyClosed(type).empty()) return;
    if (own->status == _PartEquipmentData::kLocked) return unlockPart(type);
    if (own->status == _PartEquipmentData::kWorn) clickEquipment(own->equip);
}

// The price is shown with the question, and only a yes checks whether the player can pay it. The
// place itself opens with the server's answer, not here.
void MercenaryEquipmentLayer::unlockPart(PartEquipmentType type) {
    const Cost cost{Currency::cash, gear().getEquipmentPartOpenCost(hero()->grade, type)};
    ask(textOf("EQUIPMENT_ALERT_UNLOCK_PART_USE_CASH"),
        {this,
         [this, cost, type] {
             if (!cost.canPay()) return offerMoney(cost.currency);
             KivoSendDataItem::callEquipmentSlotOpen(m_hero, type, static_cast<int>(cost.amount));
         }})
        ->setCostBar(cost);
}

// --- The gear that nobody wears

void MercenaryEquipmentLayer::initEquipmentListLayer() {
    constexpr ListLook kGrid{.cell = {64, 64}, .visible = 3, .at = {0, 52}, .lines = 4, .extra = 12};
    // In the order of the three texts on the sort button below; m_order is the index into both.
    bool (*const orders[])(const _UserEquipmentData&, const _UserEquipmentData&) = {
        &Gear::compareWithRankAscendingInLayer, &Gear::compareWithRankDescendingInLayer,
        &Gear::compareWithEnchantDescendingInLayer};
    // The inner call leaves out what is worn. The outer one is given a job, while showPiece() and
    // equipAll() pass a kind of gear as the second argument.
    EquipmentList fitting =
        Gear::getUnequipEquipmentDatas(Gear::getUnequipEquipmentDatas(gear().getMyEquipmentDatas()), hero()->job);
    // Stable, so that pieces of equal rank or enchant don't change places when the page is
    // rebuilt.
    std::stable_sort(fitting.begin(), fitting.end(), orders[m_order]);
    std::vector<Ptr<cUIScrollitem>> cells;
    for (const _UserEquipmentData& piece : fitting)
        cells.push_back(Ptr<cUIScrollitem>::adopt(
            new GearCell(piece, {this, [this](GearCell* cell) {
                                     // Jewels react to a tap only when limit breaks are in use;
                                     // other gear always does.
                                     const bool isOpen = !isJewel(*cell->piece().data) ||
                                                         CommonDataManager::getInstance()->getUseLimitBreak();
                                     if (isOpen) clickEquipment(cell->piece());
                                 }})));
    const auto* room = InventoryEquipExtendDataManager::getInstance()->getItemByIndex(
        PlayerStock::sharedData()->getEquipInventoryGrade());
    // Blank cells fill the grid up to the size of the inventory: 20 slots and 13 fitting pieces
    // give 7 blanks. They don't measure free room, since worn pieces and those for other jobs
    // aren't among the cells. Without a row for the grade there are no blanks.
    while (room && static_cast<int>(cells.size()) < room->slot)
        cells.push_back(Ptr<cUIScrollitem>::adopt(new GearCell));
    ListLook look = kGrid;
    look.tab = m_page.get();
    m_list = fillList(look, cells);

    const auto button = [this](const char* picture, const char* text, double x, KivoSpriteTouch::TapHandler handler) {
        addPictureButton(m_page, std::string("UI_Resources_Q/Image_Manage/") + picture, textOf(text), points(x, 26),
                         std::move(handler));
    };
    button("key_best", "EQUIPMENT_ALL_EQUIP", 44, {this, &MercenaryEquipmentLayer::onBtnEquipAll});
    button("key_off", "EQUIPMENT_ALL_UNEQUIP", 138, {this, &MercenaryEquipmentLayer::unequipAll});
    auto* order = make<SortButton>();
    const char* texts[] = {"SCRIPT_EQUIP_SORT_1", "SCRIPT_EQUIP_SORT_2", "SCRIPT_EQUIP_SORT_3"};
    for (int i = 0; i < 3; ++i) {  // the chosen one stands first
        // Turns the list so that the current order leads: with m_order 1 the buttons stand for 1,
        // 2, 0.
        const int which = (m_order + i) % 3;
        order->addButton({this,
                          [this, which] {
                              m_order = which;
                              // Rebuilds the page, and with it the list and this button, in the
                              // new order.
                              showPage();
                          }},
                         textOf(texts[which]));
    }
    order->setPosition(167, 266);
    order->show(m_page, 10);
}

// The one way to a piece's details, from the places, the grid and the lesson alike. Only the
// serial is kept, and showPage() looks up the record by it, so the details follow the current data
// after an answer.
void MercenaryEquipmentLayer::clickEquipment(const _UserEquipmentData& piece) {
    m_tab = kGear;
    m_shownPiece = piece.serial;
    showPage();
}

void MercenaryEquipmentLayer::showPiece(const _UserEquipmentData& piece) {
    const _PartEquipmentData* place = placeOf(Gear::kindToPartType(piece.data->kind));
    // Back to the list: -1 stands for no chosen piece.
    const auto back = [this] {
        m_shownPiece = -1;
        showPage();
    };
    // The piece is set against what the hero wears in that place, or against an empty record if he
    // has no such place. Each action holds its own copy of the piece, so that a tap doesn't depend
    // on the reference passed in here.
    auto* detail = make<EquipmentDetailLayer>(
        *this, m_hero, piece, place ? place->equip : _UserEquipmentData{},
        EquipmentDetailLayer::Actions{.equip = {this, [this, piece] { equip(piece); }},
                                      .unequip = {this, [this, piece] { unequip(piece); }},
                                      .sell = {this, [this, piece] { equipmentSell(piece); }},
                                      .enchant = {this, [this, piece] { equipmentEnchant(piece); }},
                                      .close = {this, back}});
    put(detail, m_page.get(), points(0, 0), {0, 0});

    // What else he could wear there.
    EquipmentList others = Gear::getUnequipEquipmentDatas(gear().getMyEquipmentDatas(), piece.data->kind);
    // Leaves out the piece itself and those whose job isn't the hero's.
    std::erase_if(others, [&](const _UserEquipmentData& one) {
        return one.serial == piece.serial || one.data->job != hero()->job;
    });
    std::stable_sort(others.begin(), others.end(), &Gear::compareWithRankDescending);
    // The strip of others appears only for a piece that is being worn; one from the grid is shown
    // alone.
    if (piece.mercIndex >= 0 && !others.empty())
        fillList({.cell = {64, 64}, .visible = 4, .at = {0, 2}, .tab = m_page.get(), .horizontal = true}, others,
                 [this](const _UserEquipmentData& one) {
                     return new GearCell(one, {this, [this](GearCell* cell) { clickEquipment(cell->piece()); }});
                 });

    auto* tutorial = GuideTutorialManager::getInstance();
    // Set each time the details are built, since the button is a new one. The lesson's tap goes
    // straight to equip(), as the button does.
    tutorial->setObject(GuideTutorial::EquipmentEquipStep::wear,
                        {GuideTutorial::boxOf(detail->mainButton()), {this, [this, piece] { equip(piece); }}});
    tutorial->resume();
}

// --- Wearing it

void MercenaryEquipmentLayer::equip(const _UserEquipmentData& piece) {
    // The checks run from what can't be changed to what can: wrong job, hands taken, hero not far
    // enough, place locked. Only the last offers a way on, by unlockPart(); after it the piece has
    // to be put on again.
    const _EquipmentData& data = *piece.data;
    const PartEquipmentType type = Gear::kindToPartType(data.kind);
    const _PartEquipmentData *place = placeOf(type), *weapon = placeOf(PART_WEAPON);
    if (!place) return;
    // Job 0 suits everybody.
    if (data.job != 0 && data.job != hero()->job)
        return tell(textOf("EQUIPMENT_ALERT_JOB", Gear::getEquipmentJobName(data.job)));
    const _PartEquipmentData* otherHand = placeOf(PART_SUB_WEAPON);
    const bool isOtherFull = otherHand && otherHand->status == _PartEquipmentData::kWorn;
    // Both directions are barred: a second-hand piece beside a big weapon, and a big weapon while
    // the second hand is full. Nothing is taken off by itself; the player has to do it first.
    if ((data.kind == EQUIPMENT_SUB_WEAPON && weapon && weapon->equip.data->kind == EQUIPMENT_BIG_WEAPON) ||
        (data.kind == EQUIPMENT_BIG_WEAPON && isOtherFull))
        return tell(textOf("EQUIPMENT_ALERT_ALREADY_EQUIP_BIG_WEAPON"));
    if (const std::string why = whyClosed(type); !why.empty()) return tell(why);
    if (place->status == _PartEquipmentData::kLocked) return unlockPart(type);
    // Clears the chosen piece before sending, so that the answer's refresh shows the list again.
    // It carries only the type and the serial, as the question may stay open for a while.
    const auto putOn = [this, type, serial = piece.serial] {
        m_shownPiece = -1;
        KivoSendDataItem::callEquipGear(m_hero, {{type, serial}});
    };
    if (isTaught()) return putOn();  // the mentor is full of praise at once
    // One text for replacing a worn piece, another for filling an empty place.
    ask(textOf(place->status == _PartEquipmentData::kWorn ? "EQUIPMENT_SET_MENT_01" : "EQUIPMENT_SET_MENT_02"),
        {this, putOn});
}

void MercenaryEquipmentLayer::unequip(const _UserEquipmentData& piece) {
    const Cost cost = takeOffCost(piece);
    // Checked before the question here, unlike in unlockPart(): who can't pay is led to the offer
    // at once.
    if (!cost.canPay()) return offerMoney(cost.currency);
    const bool isForGold = cost.currency == Currency::gold;
    // Below 1 it costs nothing, and the question names no price.
    const std::string question = cost.amount < 1 ? textOf("EQUIPMENT_SET_MENT_13")
                                                 : textOf(isForGold ? "EQUIPMENT_SET_MENT_04" : "EQUIPMENT_SET_MENT_08",
                                                          KivoUtility::getPriceString(cost.amount));
    ask(question, {this, [this, type = Gear::kindToPartType(piece.data->kind)] {
                       m_shownPiece = -1;
                       KivoSendDataItem::callUnEquipGear(m_hero, {type});
                   }});
}

void MercenaryEquipmentLayer::onBtnEquipAll() {
    // Does nothing during the lesson, which wants one piece put on by hand.
    if (!isTaught()) ask(textOf("EQUIPMENT_SET_MENT_06"), {this, &MercenaryEquipmentLayer::equipAll});
}

// The highest rank for each place that is open and empty.
void MercenaryEquipmentLayer::equipAll() {
    constexpr int kKeptFrom = 1001, kKeptTo = 1006;
    std::vector<std::pair<PartEquipmentType, int>> pieces;
    const _PartEquipmentData* weapon = placeOf(PART_WEAPON);
    bool needsBothHands = weapon && weapon->equip.data->kind == EQUIPMENT_BIG_WEAPON;
    for (const PartEquipmentType type : kPlaces) {
        const _PartEquipmentData* place = placeOf(type);
        // Only open, empty places are filled, so a worn piece is never replaced, even by a better
        // one.
        if (!place || place->status != _PartEquipmentData::kEmpty || !whyClosed(type).empty()) continue;
        if (type == PART_SUB_WEAPON && needsBothHands) continue;
        EquipmentList fitting =
            Gear::getUnequipEquipmentDatas(gear().getMyEquipmentDatas(), Gear::partTypeToKind(type));
        // Drops pieces for another job and those with ids from 1001 to 1006, both included; these
        // can still be put on one by one through equip().
        std::erase_if(fitting, [this](const _UserEquipmentData& one) {
            return (one.data->job != 0 && one.data->job != hero()->job) ||
                   (one.data->id >= kKeptFrom && one.data->id <= kKeptTo);
        });
        // Of equal ranks the first in the list wins. With nothing fitting it returns end(), and
        // the place is left out of the request.
        const auto best =
            std::ranges::max_element(fitting, {}, [](const _UserEquipmentData& one) { return one.data->rank; });
        if (best != fitting.end()) pieces.emplace_back(type, best->serial);
    }
    if (pieces.empty()) return tell(textOf("EQUIPMENT_NOTHING_TO_FILL"));
    // All places go in one request, so there is one answer and no question for each piece.
    KivoSendDataItem::callEquipGear(m_hero, pieces);
}

void MercenaryEquipmentLayer::unequipAll() {
    if (isTaught()) return;
    const auto* room = InventoryEquipExtendDataManager::getInstance()->getItemByIndex(
        PlayerStock::sharedData()->getEquipInventoryGrade());
    std::vector<PartEquipmentType> worn;
    // Two sums, as each piece is paid in its own currency: pieces at 100 gold, 50 gold and 3 cash
    // make 150 gold and 3 cash.
    Cost gold{Currency::gold, 0}, cash{Currency::cash, 0};
    for (const PartEquipmentType type : kPlaces) {
        const _PartEquipmentData* place = placeOf(type);
        if (!place || place->status != _PartEquipmentData::kWorn) continue;
        worn.push_back(type);
        const Cost cost = takeOffCost(place->equip);
        (cost.currency == Currency::gold ? gold : cash).amount += cost.amount;
    }
    if (!room) return;
    // All that is taken off must fit into the inventory at once. With 20 slots, 17 unworn pieces
    // and 4 worn ones, 3 places are left for 4, and the notice appears instead of the question.
    if (room->slot - static_cast<int>(gear().getMyUnequipEquipmentDatas().size()) < static_cast<int>(worn.size()))
        return CommonAlertPopupHelper::showNoSpaceEquipmentInventory(nullptr, Z::top);
    if (worn.empty()) return tell(textOf("EQUIPMENT_SET_MENT_12"));
    // Both sums must be affordable, with cash looked at first; the first that isn't leads to its
    // offer and nothing is taken off.
    for (const Cost& cost : {cash, gold})
        if (!cost.canPay()) return offerMoney(cost.currency);
    const std::string forGold = KivoUtility::getPriceString(gold.amount),
                      forCash = KivoUtility::getPriceString(cash.amount);
    // The text with both prices takes cash first and gold second. If all of it is free, the same
    // question as for a single free piece is used.
    const std::string question = gold.amount > 0 && cash.amount > 0 ? textOf("EQUIPMENT_SET_MENT_10", forCash, forGold)
                                 : gold.amount > 0                  ? textOf("EQUIPMENT_SET_MENT_05", forGold)
                                 : cash.amount > 0                  ? textOf("EQUIPMENT_SET_MENT_09", forCash)
                                                                    : textOf("EQUIPMENT_SET_MENT_13");
    ask(question, {this, [this, worn] { KivoSendDataItem::callUnEquipGear(m_hero, worn); }});
}

// --- Selling it, or making it better

void MercenaryEquipmentLayer::equipmentSell(const _UserEquipmentData& piece) {
    // The player's lock on a piece stops the sale before any question.
    if (piece.lock) return tell(textOf("STR_EQUIP_LOCKED"));
    // Serial and price are copied, so the request carries the same price as the cost bar showed.
    ask(textOf("EQUIPMENT_ALERT_SELL"),
        {this, [serial = piece.serial,
                price = piece.data->sellCost] { KivoSendDataItem::callInventoryGearSell(serial, price); }})
        ->setCostBar({Currency::gold, piece.data->sellCost});
}

void MercenaryEquipmentLayer::equipmentEnchant(const _UserEquipmentData& piece) {
    EquipmentDetailLayer::openNextStep(piece);
}

// --- The lesson: he gets his first piece.

// Begins once the pieces are known: each answer about gear comes here.
void MercenaryEquipmentLayer::initGuideTutorial() {
    using Step = GuideTutorial::EquipmentEquipStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    // The pieces count as known when nothing is marked as changed and no request for the list is
    // under way. Until then an empty grid could be mistaken for a hero without gear.
    const bool isKnown = !gear().getDataChanged() && !KivoSendData::isOpen("equipment_list");
    if (!tutorial->isBefore(Step::wear) || !isKnown) return;
    // The cells are made anew with each answer.
    const auto first = [this] {
        // Looked up at each use instead of being held. A blank cell has no serial above 0 and
        // doesn't count as a piece.
        auto* cell = m_list ? dynamic_cast<GearCell*>(m_list->getItemIdx(0)) : nullptr;
        return cell && cell->piece().serial > 0 ? cell : nullptr;
    };
    // Box and tap both search again, so they fit the grid that is there when the lesson asks, and
    // give an empty box or do nothing if there is no piece.
    tutorial->setObject(Step::chooseGear, {{this, [first] { return first() ? first()->worldBox() : Rect{}; }},
                                           {this, [this, first] {
                                                if (const GearCell* cell = first()) clickEquipment(cell->piece());
                                            }}});
    // Without a piece to choose, the lesson would wait for a tap that can't come, so it goes to
    // its end.
    if (!first()) tutorial->setStep(Step::farewell);  // he has sold them all
    tutorial->resume();
}
