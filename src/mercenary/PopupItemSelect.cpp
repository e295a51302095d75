/*
 * Lets the player pick one piece of gear from the list that MercenaryEquipmentDataManager holds. A
 * touch on a row calls updateSelect, which keeps the piece, moves the mark among the rows and
 * shows the piece in detail; take then hands its id to the callback and closes the popup. The rows
 * and m_choice only refer to table entries, so those must outlive the popup.
 */
#include "mercenary/PopupItemSelect.h"

#include "data/StringDefineDataManager.h"
#include "mercenary/MercenaryEquipmentCell.h"
#include "mercenary/PopupEquipGet.h"
#include "scene/Tour.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/PopupCell.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"

namespace {

constexpr size_t kStatsInRow = 4;

std::string nameOf(const _EquipmentData& piece) {
    return piece.name + " (" + MercenaryEquipmentDataManager::getEquipmentKindName(piece.kind) + ")";
}

class PopupItemSelectDP : public PopupCell {
public:
    PopupItemSelectDP(PopupItemSelect* popup, const _EquipmentData& piece)
        : PopupCell(popup, "UI_Resources_Q/Xml/post_choice_list.xml"), m_popup(popup), m_piece(piece) {}

    void createControl(UIResource* r) override {
        // The mark starts out as m_isChosen says, so a row whose controls are made after the
        // choice is right too.
        Sprite* made = createSprite(r->id.c_str(), r->id != "sp_select" || m_isChosen);
        if (r->id == "layer_equipment_icon") put(make<MercenaryEquipmentCell>(_UserEquipmentData{.data = &m_piece}), made, part(0.5, 0.5));
        // The texts belong to the background alone; without this they would be added once per
        // element.
        if (r->id != "sp_bg") return;
        addText(made, nameOf(m_piece), points(74, 51), {.size = 11, .maxWidth = 200, .anchor = {0, 0.5f}});
        std::vector<StatLine> stats = gearNumbers({.data = &m_piece});
        // Only ever shrinks the list: two stats stay two, six become four.
        stats.resize(std::min(stats.size(), kStatsInRow));
        for (size_t i = 0; i < stats.size(); ++i) {
            // Fills two columns row by row: 0 to 3 land at (74, 32), (176, 32), (74, 16) and (176,
            // 16), and their values end 92 further right.
            const double left = i % 2 ? 176 : 74, y = i < 2 ? 32 : 16;
            addText(made, stats[i].name, points(left, y), {.size = 10, .maxWidth = 60, .anchor = {0, 0.5f}});
            addText(made, stats[i].value, points(left + 92, y), {.size = 10, .color = {17, 107, 5, 255}, .anchor = {1, 0.5f}});
        }
    }

    bool touchEndedWithLocation(Point at) override {
        // Only a touch that ends within the row counts. m_popup is weak and therefore tested
        // first.
        if (m_popup && Rect{{0, 0}, size()}.contains(fromWorld(at))) m_popup->updateSelect(m_piece);
        return true;
    }

    void showSelected(int id) {
        m_isChosen = m_piece.id == id;
        if (Node* mark = element("sp_select")) mark->setVisible(m_isChosen);
    }

private:
    const Weak<PopupItemSelect> m_popup;
    const _EquipmentData& m_piece;                   // a row of the table
    bool m_isChosen = false;
};

}  // namespace

PopupItemSelect::PopupItemSelect(Callback<int> chosen) : m_chosen(std::move(chosen)) {
    load("UI_Resources_Q/Xml/post_choice.xml");
    addTopInfo(this, {TOPINFO_GACHA_TICKET_HIGH, TOPINFO_GACHA_TICKET, TOPINFO_GOLD, TOPINFO_CASH}, part(0.63, 0.95));
    m_list = fillList({.cell = {296, 68}, .visible = 4, .at = {26, 18}},
                      MercenaryEquipmentDataManager::getInstance()->getSelectEquipmentDatas(),
                      [this](const _EquipmentData* piece) { return new PopupItemSelectDP(this, *piece); });
}

void PopupItemSelect::createControl(UIResource* r) {
    // The case labels are hashes worked out at compile time; two names here with the same hash
    // would not compile.
    switch (hashStr(r->id)) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("btn_itemselect"): addButton(r, textOf("POPUPITEMSELECT_BTN"), {this, &PopupItemSelect::take}); break;
        case hashStr("sp_info"): m_stats = addStatList(createSprite("sp_info"), StatLook::onPaper({240, 86}), points(9, 6)); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupItemSelect::updateSelect(const _EquipmentData& piece) {
    m_choice = &piece;
    // All rows are told, so the one chosen before loses its mark.
    for (int i = 0; i < m_list->getItemCount(); ++i)
        if (auto* cell = dynamic_cast<PopupItemSelectDP*>(m_list->getItemIdx(i))) cell->showSelected(piece.id);
    showItemInfo();
}

void PopupItemSelect::showItemInfo() {
    Node* ground = element("equip_bg");
    if (!ground) return;
    // Clears the piece shown before, or pictures and texts would pile up with each choice.
    // m_choice must be set by now.
    ground->removeChildren();
    const _UserEquipmentData piece{.data = m_choice};
    if (auto* picture = put(make<MercenaryEquipmentCell>(piece), ground, part(0.5, 0.62))) picture->setScale(1.4f);
    addText(ground, nameOf(*m_choice), part(0.5, 0.12), {.size = 12, .maxWidth = 240});
    if (m_stats) m_stats->show(gearNumbers(piece));
}

void PopupItemSelect::take() {
    if (!m_choice || m_choice->id < 0) return;
    m_chosen(m_choice->id);
    BackToGamePlay();
}

static TourStop stop{"gear choice", [] {
                         auto& gear = *MercenaryEquipmentDataManager::getInstance();
                         // The list has to be filled before the popup is made, as its constructor
                         // reads it, and must not be empty, as front() is used.
                         gear.clearSelectEquipmentData();
                         for (const int id : {214, 44, 54, 64, 74}) gear.addSelectEquipmentData(id);
                         auto* popup = openPopup(new PopupItemSelect({}));
                         popup->updateSelect(*gear.getSelectEquipmentDatas().front());
                         return popup;
                     }};
