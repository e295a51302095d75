/*
 * Draws one piece of clothing as a list cell and reports taps on it to the screen that owns the
 * list. Where the cell comes from (shop, wardrobe or first look) decides whether it shows a price,
 * a quantity or that it is free, and whether it can be locked or bought. The cell changes no
 * inventory and spends nothing itself: its two callbacks leave that to the screen.
 */
#include "screens/staff/UIDressCharacterDP.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeManager.h"
#include "engine/Widget.h"
#include "state/Cost.h"
#include "state/player/PlayerMoney.h"
#include "state/staff/CostumeInven.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

UIDressCharacterDP::UIDressCharacterDP(UIBasePopup* screen, const CostumeData& piece, From from, Chosen chosen,
                                       Chosen bought)
    : PopupCell(screen, "UI_Resources_Q/Xml/shop_character_clothes_list.xml"),
      m_piece(piece),
      m_from(from),
      m_chosen(std::move(chosen)),
      m_bought(std::move(bought)) {}

// Only the shop locks by level. With a buyLevel of 6 a player of level 5 finds the piece locked,
// and one of level 6 does not.
bool UIDressCharacterDP::isLocked() const {
    return m_from == From::shop && PlayerMoney::sharedData()->getM_level() < m_piece.buyLevel;
}

// A piece already worn is never offered for sale. The flag is also read while the numbers are
// drawn, and setWorn() redraws nothing, so it has to be set before the controls are created.
bool UIDressCharacterDP::canBeBought() const {
    return m_from == From::shop && m_piece.isPriced() && !m_isWorn;
}

void UIDressCharacterDP::createControl(UIResource* r) {
    const bool isPiece = m_piece.sortNumber != 0;  // else it takes off what is worn
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg_box"): {
            Sprite* box = createSprite("bg_box");
            if (isPiece)
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Costume", m_piece.fileName, {58, 58},
                                                      {0.5f, 0.5f}),
                    box, part(0.5, 0.66));
            else
                addPicture(box, "UI_Resources_Q/Image_Sub_Character/acc_remove-hd", part(0.5, 0.6));
            // The numbers hang on bg_box, so they can be added only once that sprite exists.
            addNumbers();
            break;
        }
        case hashStr("selected_line"): createSprite("selected_line", m_isSelected); break;
        case hashStr("selected_btn_action"):
            // The button is created even while hidden, so that setSelected() has something to show
            // later.
            if (Node* button = addButton(r, textOf("DESC_BUY"), {this, [this] { m_bought(this); }}, 10))
                button->setVisible(m_isSelected && canBeBought());
            break;
        case hashStr("icon_lock"):
            if (isLocked())
                addText(createSprite("icon_lock"), MakeStr("Lv.%d", m_piece.buyLevel), part(0.5, 0.2),
                        {.size = 13, .color = engine::kWhite, .onFoot = true});
            break;
        case hashStr("icon_decopop"):
            if (isPiece && !isLocked() && m_from != From::firstLook && m_piece.popularity > 0)
                createSprite("icon_decopop");
            break;
        default: createSprite(r->id.c_str());
    }
}

// Writes the line at the foot of the box. A popularity value takes the right side at 0.82 and
// moves the price or quantity from the middle to 0.3; without one the middle is used. A locked
// piece gets no numbers, only the level on its lock.
void UIDressCharacterDP::addNumbers() {
    enum { kForGold = 1 };
    Node* box = element("bg_box");
    const bool addsHearts = m_piece.popularity > 0;
    const Place place = part(addsHearts ? 0.3 : 0.5, 0.12);
    if (isLocked() || !box) return;
    if (m_from == From::firstLook) {
        addText(box, textOf("DRESS_FREE"), part(0.5, 0.12), {.size = 10});
    } else if (m_piece.sortNumber != 0) {
        const bool isGold = m_piece.costType == kForGold;
        const InvenCostumeInfo* owned = CostumeInven::getInstance()->getCostume(m_piece.part, m_piece.type);
        if (m_isWorn)
            addText(box, textOf("DRESS_WORN"), place, {.size = 10, .maxWidth = 50});
        else if (m_from == From::shop)
            addCost(box, {isGold ? Currency::gold : Currency::cash, isGold ? m_piece.gold : m_piece.cash}, place,
                    {.size = 10});
        else if (m_piece.isPriced())
            addText(box, MakeStr("X%d", owned ? owned->qty_inven() : 0), place, {.size = 10});
        if (addsHearts) addText(box, std::to_string(m_piece.popularity), part(0.82, 0.12), {.size = 10});
    }
}

void UIDressCharacterDP::setSelected(bool on) {
    m_isSelected = on;
    if (Node* line = element("selected_line")) line->setVisible(on);
    if (Node* button = element("selected_btn_action"))
        button->setVisible(on && canBeBought());
}

// The tap is compared with the box in world coordinates. Outside it the cell returns false and
// calls nobody.
bool UIDressCharacterDP::touchEndedWithLocation(Point at) {
    const Node* box = element("bg_box");
    if (!box || !box->worldBox().contains(at)) return false;
    m_chosen(this);
    return true;
}
