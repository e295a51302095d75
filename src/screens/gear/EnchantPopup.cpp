#include "screens/gear/EnchantPopup.h"

#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/dialogs/Offers.h"
#include "screens/gear/EnchantResultPopup.h"
#include "screens/gear/EquipmentDetailLayer.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "state/Cost.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/StatList.h"

namespace {

constexpr int kTopEnchant = EquipmentDetailLayer::kTopEnchant, kRisingGrade = 5;

MercenaryEquipmentDataManager& gear() {
    return *MercenaryEquipmentDataManager::getInstance();
}

}  // namespace

void EnchantDataManager::openEnchantPopup(const _UserEquipmentData& piece) {
    openPopup(new EnchantPopup(piece), {.tag = Tag::gearEnchant, .z = Z::screen});
}

EnchantPopup::EnchantPopup(const _UserEquipmentData& piece)
    : m_serial(piece.serial), m_isGradeUp(piece.enchant >= kTopEnchant && piece.data->rank == kRisingGrade) {
    load("UI_Resources_Q/Xml/equipment4.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    showPiece();
    resetDPList();
    news::hear<GearEnchanted>({this, &EnchantPopup::enchanted});
    news::hear<GearUpgraded>({this, [this](const GearUpgraded& result) {
                                  openPopup(new EnchantResultPopup(true, result.serial, result.usedUp),
                                            {.tag = Tag::gearEnchanted});
                                  BackToGamePlay();
                              }});
    news::hear<GearChanged>({this, &EnchantPopup::resetDPList});
    gear().initMyEquipment();
}

const _UserEquipmentData* EnchantPopup::piece() const {
    return gear().getMyEquipmentData(m_serial);
}

const EnchantGradeData* EnchantPopup::step() const {
    const _UserEquipmentData* own = piece();
    return own ? EnchantDataManager::getInstance()->getEnchantGradeDataByLevel(own->enchant, own->data->rank) : nullptr;
}

void EnchantPopup::createControl(UIResource* r) {
    const bool isForEnchant = !m_isGradeUp;
    switch (hashStr(r->id)) {
        case hashStr("btn_exit"): makeButton(r, {this, &EnchantPopup::BackToGamePlay}, this); break;
        case hashStr("btn_upgrade"):
            m_button = addButton(r, textOf(m_isGradeUp ? "STR_ENCHANT_UPGRADE" : "STR_ENCHANT"),
                                 {this, &EnchantPopup::onBtnUpgrade}, 14);
            break;
        case hashStr("gauge_bg"):
            if (isForEnchant) createSprite("gauge_bg");
            break;
        case hashStr("gauge_sp"):
            if (isForEnchant) m_gauge = Gauge(createSprite("gauge_sp"));
            break;
        case hashStr("rate"):
            if (!isForEnchant) break;
            addText(createSprite("rate"), textOf("SUCCESS_RATE"), part(0.06, 0.5), {.anchor = {0, 0.5f}});
            m_rateText = addText(element("rate"), "", part(0.94, 0.5), {.anchor = {1, 0.5f}});
            break;
        case hashStr("cost"):
            if (!isForEnchant) break;
            addText(createSprite("cost"), textOf("ENCHANT_COST"), part(0.06, 0.5), {.anchor = {0, 0.5f}});
            addPicture(element("cost"), Cost{Currency::gold}.icon(), part(0.6, 0.5));
            m_costText = addText(element("cost"), "", part(0.94, 0.5), {.anchor = {1, 0.5f}});
            break;
        case hashStr("count"):
            m_count = addText(createSprite("count"), "", part(0.5, 0.5), {.size = 11, .maxWidth = 130});
            break;
        case hashStr("btn_sort_list"):
            addMenu(r, {textOf("DESC_MERC_SORT_0"), textOf("DESC_EQUIPMENT_SORT_1"), textOf("DESC_EQUIPMENT_SORT_2")},
                    {this, [this](int order) {
                         m_order = order;
                         resetDPList();
                     }});
            break;
        default: createSprite(r->id.c_str());
    }
}

// --- The piece

void EnchantPopup::showPiece() {
    const _UserEquipmentData* own = piece();
    Node* panel = element("equipment_bg");
    if (!own || !panel) return;
    if (m_shown) m_shown->removeFromParent();
    m_shown = make<Node>();
    m_shown->setSize(panel->size());
    put(m_shown.get(), panel, points(0, 0), {0, 0});
    auto* cell = put(make<MercenaryEquipmentCell>(*own), m_shown.get(), points(46, 216));
    cell->setScale(1.1f);
    addText(m_shown, own->data->name, points(94, 240), {.size = 14, .maxWidth = 170, .anchor = {0, 0.5f}});
    addText(m_shown, MercenaryEquipmentDataManager::getEquipmentKindName(own->data->kind), points(94, 220),
            {.size = 11, .maxWidth = 170, .anchor = {0, 0.5f}});

    const auto* enchants = EnchantDataManager::getInstance();
    const _EquipmentData* next = m_isGradeUp ? gear().getEquipmentData(own->data->id + 1) : own->data;
    std::vector<StatLine> lines;
    for (int type = RATE_SEARCH; type < kRateTypes; ++type) {
        const auto with = [&](const _EquipmentData* data, int enchant) {
            const int base = data ? data->stats.of(type) : 0;
            return base < 1 ? base : base + enchants->getEnchantAddPointByIndex(enchant, data->rank, type);
        };
        const int now = with(own->data, own->enchant), then = with(next, m_isGradeUp ? 0 : own->enchant + 1);
        if (now > 0 || then > 0)
            lines.push_back({statName(type), KivoUtility::getPriceString(now), "> " + KivoUtility::getPriceString(then),
                             then < now});
    }
    if (m_isGradeUp)
        addText(m_shown, textOf("GEAR_BEGINS_ANEW"), points(panel->size().width / 2, 86),
                {.size = 10, .box = {240, 0}});
    addStatList(m_shown, StatLook::onPaper({262, 78}), points(8, 104))->show(lines);
}

// --- What is used up for it

void EnchantPopup::resetDPList() {
    using Gear = MercenaryEquipmentDataManager;
    m_chosen.clear();
    EquipmentList others =
        m_isGradeUp ? gear().getMyUnequipEquipmentDatas(kRisingGrade) : gear().getMyUnequipUnlockEquipmentDatas();
    Gear::removeUserEquipmentData(others, m_serial);
    if (m_order > 0)
        std::stable_sort(
            others.begin(), others.end(),
            m_order == 1 ? &Gear::compareWithRankDescendingInLayer : &Gear::compareWithEnchantDescendingInLayer);
    m_list = fillList({.cell = {64, 64}, .visible = 3, .at = {330, 20}, .lines = 4, .extra = 34}, others,
                      [this](const _UserEquipmentData& one) {
                          return new GearCell(one, {this, &EnchantPopup::onBtnDP});
                      });
    if (!m_nothing) m_nothing = addText(this, textOf("NO_SPARE_GEAR"), points(458, 160), {.size = 12, .box = {240, 0}});
    m_nothing->setVisible(others.empty());
    calcSuccessRate();
}

void EnchantPopup::onBtnDP(GearCell* cell) {
    const int serial = cell->piece().serial;
    const bool wasChosen = std::erase(m_chosen, serial) > 0;
    if (!wasChosen && !m_isGradeUp && m_rate >= 100) return tell(textOf("ENCHANT_MAX_RATE_WARRING"));
    if (!wasChosen && m_chosen.size() >= most()) return tell(textOf("NOMORE_ADD_ITEM"));
    if (!wasChosen) m_chosen.push_back(serial);
    cell->mark(!wasChosen);
    calcSuccessRate();
}

void EnchantPopup::calcSuccessRate() {
    if (m_count) m_count->setText(textOf("SELECTED_EQUIPMENT_COUNT", m_chosen.size(), most()));
    const _UserEquipmentData* own = piece();
    const EnchantGradeData* row = step();
    if (m_button && (m_isGradeUp || !row)) m_button->setLooksOff(!m_isGradeUp || m_chosen.size() < most());
    if (m_isGradeUp || !row || !own) return;
    m_cost = row->pay;
    int points = row->successRate;
    for (const int serial : m_chosen)
        if (const _UserEquipmentData* one = gear().getMyEquipmentData(serial)) {
            m_cost += one->data->enchantPay;
            points += one->data->enchantPoint;
        }
    m_rate =
        row->successStandard > 0 ? 100.f * static_cast<float>(points) / static_cast<float>(row->successStandard) : 0;
    m_gauge.show(m_rate, 100);
    if (m_rateText) m_rateText->setText(MakeStr("%.2f%%", std::min(m_rate, 100.f)));
    if (m_costText) m_costText->setText(KivoUtility::getPriceString(m_cost));
    const bool canBe = Cost{Currency::gold, m_cost}.canPay() && own->enchant < kTopEnchant;
    if (m_button) m_button->setLooksOff(!canBe || m_chosen.empty());
}

void EnchantPopup::onBtnUpgrade() {
    const _UserEquipmentData* own = piece();
    if (!own) return;
    if (m_isGradeUp) {
        if (m_chosen.size() != most()) return tell(textOf("PLZ_INPUT_ITEM"));
        return KivoSendDataItem::callUpgradeEquipItem(m_serial, m_chosen);
    }
    if (!Cost{Currency::gold, m_cost}.canPay())
        return offerMoney(Currency::gold, {this, &EnchantPopup::BackToGamePlay});
    if (own->enchant >= kTopEnchant || !step()) return;
    if (m_chosen.empty()) return tell(textOf("PLZ_INPUT_ITEM"));
    KivoSendDataItem::callEnchantEquipItem(m_serial, m_chosen);
}

void EnchantPopup::enchanted(const GearEnchanted& result) {
    showPiece();
    resetDPList();
    openPopup(new EnchantResultPopup(result.isSuccess, m_serial, result.usedUp), {.tag = Tag::gearEnchanted});
}

static TourStop stop{"gear enchant", []() -> Node* {
                         for (const auto& one : gear().getMyUnequipEquipmentDatas())
                             if (one.enchant < kTopEnchant)
                                 return openPopup(new EnchantPopup(one), {.tag = Tag::gearEnchant});
                         return nullptr;
                     }};
