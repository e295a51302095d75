/*
 * Shows the offered pieces as a list of cells and hands the id of the chosen one to the callback
 * given at construction. A tap on a cell runs updateSelect(), which stores the id, enables the
 * button, moves the mark and puts the sheet of that piece where the hint was. onBtnSelect() then
 * reports the id and closes. The list is read once, in the constructor, so the manager has to hold
 * the offered pieces before the popup is created.
 */
#include "screens/gear/PopupItemSelect.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "screens/gear/PopupEquipGet.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"
#include "ui/lists/StatList.h"

namespace {

class PopupItemSelectDP : public PopupCell {
public:
    PopupItemSelectDP(UIBasePopup* popup, const _EquipmentData& piece, Callback<> chosen)
        : PopupCell(popup, "UI_Resources_Q/Xml/post_choice_list.xml"), m_piece(piece), m_chosen(std::move(chosen)) {}

    void createControl(UIResource* r) override {
        // The mark is built from the remembered state, so a cell whose sprites are made anew still
        // shows whether it is chosen.
        if (r->id == "sp_select") return void(createSprite("sp_select", m_isChosen));
        Sprite* part = createSprite(r->id.c_str());
        if (r->id == "layer_equipment_icon") MercenaryEquipmentCell::addPiece(part, {.data = &m_piece});
        if (r->id == "sp_bg") addNumbers();
    }

    bool touchEndedWithLocation(Point at) override {
        // The background picture is the touch area; a touch outside it is left unhandled.
        const Node* box = element("sp_bg");
        if (!box || !box->worldBox().contains(at)) return false;
        m_chosen();
        return true;
    }

    void showSelected(int chosen) {
        m_isChosen = chosen == m_piece.id;
        if (Node* mark = element("sp_select")) mark->setVisible(m_isChosen);
    }

private:
    // What the piece adds, two numbers a line.
    void addNumbers() {
        constexpr int kLines = 5;
        addText(this, m_piece.name + " (" + MercenaryEquipmentDataManager::getEquipmentKindName(m_piece.kind) + ")",
                points(76, 62), {.size = 12, .maxWidth = 158, .anchor = {0, 0.5f}});
        int shown = 0;
        std::vector<int> types = CMercenaryDataManager::getMajorStatList();
        types.push_back(RATE_SEARCH);
        for (const int type : types) {
            const int worth = m_piece.stats.of(type);
            // A value below 1 takes up no place, and after ten shown values the rest are passed
            // over.
            if (worth < 1 || shown >= 2 * kLines) continue;
            // Even positions go left and odd ones right: the fourth value has shown = 3, so x =
            // 158 and y = 48 - 10 * 1 = 38, and its number ends at x = 234.
            const double x = shown % 2 ? 158 : 76, y = 48 - 10 * (shown / 2);
            addText(this, statName(type), points(x, y), {.size = 9, .maxWidth = 46, .anchor = {0, 0.5f}});
            addText(this, KivoUtility::getPriceString(worth), points(x + 76, y),
                    {.size = 9, .maxWidth = 28, .anchor = {1, 0.5f}});
            ++shown;
        }
    }

    const _EquipmentData& m_piece;  // of the table
    const Callback<> m_chosen;
    bool m_isChosen = false;
};

}  // namespace

PopupItemSelect::PopupItemSelect(Callback<int> chosen) : m_selected(std::move(chosen)) {
    load("UI_Resources_Q/Xml/post_choice.xml");
    addTopInfo(this, {TOPINFO_GACHA_TICKET_HIGH, TOPINFO_GACHA_TICKET, TOPINFO_GOLD, TOPINFO_CASH}, part(0.63, 0.944));
    const Node* place = element("sp_dp");
    // Without this place there is no list and no hint, and the button stays disabled because there
    // is no cell to tap.
    if (!place) return;
    m_list = fillList(
        {.cell = {place->size().width, place->size().height + 4},
         .visible = 3,
         .at = place->box().corner(),
         .extra = 26},
        MercenaryEquipmentDataManager::getInstance()->getSelectEquipmentDatas(), [this](const _EquipmentData* piece) {
            return piece ? new PopupItemSelectDP(this, *piece, {this, [this, piece] { updateSelect(*piece); }})
                         : nullptr;
        });
    addText(element("sp_info"), textOf("POPUPITEMSELECT_HINT"), part(0.5, 0.5), {.color = {138, 84, 48, 255}});
}

void PopupItemSelect::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        // Kept hidden: it only lends the list its position and the size of a cell.
        case hashStr("sp_dp"): createSprite("sp_dp", false); break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("btn_itemselect"):
            if (auto* button = addButton(r, textOf("POPUPITEMSELECT_BTN"), {this, &PopupItemSelect::onBtnSelect}))
                button->setEnable(false);  // until one is chosen
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupItemSelect::updateSelect(const _EquipmentData& piece) {
    m_choice = piece.id;
    if (auto* button = element<cUIButton>("btn_itemselect")) button->setEnable(true);
    // Each cell is told, so the former choice loses its mark as the new one gains it.
    for (int i = 0; i < m_list->getItemCount(); ++i)
        if (auto* cell = dynamic_cast<PopupItemSelectDP*>(m_list->getItemIdx(i))) cell->showSelected(m_choice);
    Node* sheet = element("sp_info");
    if (!sheet) return;
    // Takes away the hint the first time and the sheet of the former choice after that.
    sheet->removeChildren();
    addGearSheet(sheet, {.data = &piece});
}

// The button is enabled in updateSelect(), so m_choice is no longer -1 here.
void PopupItemSelect::onBtnSelect() {
    m_selected(m_choice);
    BackToGamePlay();
}

static TourStop stop{"choice of gear", [] {
                         auto* gear = MercenaryEquipmentDataManager::getInstance();
                         // Cleared first, so that the list holds just the four pieces added below.
                         gear->clearSelectEquipmentData();
                         for (const int id : {43, 53, 63, 73}) gear->addSelectEquipmentData(id);
                         return openPopup(new PopupItemSelect({}), {.tag = Tag::named, .z = Z::alert});
                     }};
