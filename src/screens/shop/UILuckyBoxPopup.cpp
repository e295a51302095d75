/*
 * Shows what one lucky box may hold, a card for each item. The popup takes the items from the
 * table by the box's number and fills its list; each card then looks up its item twice, once as
 * furniture for the picture and the popularity, once as a piece that can be played with for time
 * and gains. What a card has to tell differs, so its controls are moved or left out to close the
 * gaps. Nothing is bought or changed here.
 */
#include "screens/shop/UILuckyBoxPopup.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Sprite.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/shop/LuckyBoxDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"

namespace {

constexpr Color kPale{254, 237, 195, 255}, kRim{57, 32, 12, 255};

// One item of the box. An item ID of 1 or more is looked up as furniture; a lower one has no lines
// below its picture, and -1 takes the picture of a box.
class UILuckyBoxPopupDP : public PopupCell {
public:
    UILuckyBoxPopupDP(UIBasePopup* popup, const LuckyBoxItem& item)
        : PopupCell(popup, "UI_Resources_Q/Xml/luckybox_popup1_list.xml"),
          m_item(item),
          m_piece(item.itemId >= 1 ? FuncFurDataManager::getInstance()->getItemByObjectNum(item.itemId) : nullptr) {}

    void createControl(UIResource* r) override {
        if (r->id == "bg") {
            addText(createSprite("bg"), m_item.slot1, part(0.5, 0.91),
                    {.size = 10, .color = {255, 239, 201, 255}, .maxWidth = 120});
        } else if (r->id == "icon_frame") {
            // The less there is to say, the further the picture moves down into the free space: 43
            // for an item without lines, 24 if only the popularity follows, and not at all for a
            // piece with a play time.
            constexpr float kNothingBelow = -43, kOneLineBelow = -24;
            addIcon(createMoved(r, m_item.itemId < 1 ? kNothingBelow : isPlayedWith() ? 0 : kOneLineBelow));
        } else if (r->id == "icon_mtrl") {
            // An empty line means that the control isn't wanted, so its icon isn't made either.
            if (m_piece && m_piece->reward.id > 0) addReward(r);
        } else if (const std::string line = m_item.itemId >= 1 ? lineOf(r->id) : ""; !line.empty()) {
            constexpr float kAloneBelowPicture = 18;
            addLine(createMoved(r, isPlayedWith() ? 0 : kAloneBelowPicture), line);
        }
    }

private:
    bool isPlayedWith() const { return m_piece && m_piece->playTime > 0; }

    // Moves the control from where the layout put it; a negative value lowers it. The result is
    // null if no sprite was made, and addLine accepts that.
    Sprite* createMoved(UIResource* r, float up) {
        Sprite* made = createSprite(r->id.c_str());
        if (made) made->setPosition(made->position() + Point{0, up});
        return made;
    }

    // For -1 the item's slot1Lv is the name of the picture file, unless a piece of furniture is
    // found under that ID. Any other ID without furniture leaves the frame empty.
    void addIcon(Node* frame) {
        constexpr Size kIcon{76, 76};
        const FurnitureData* piece = FurnituresManager::getInstance()->getItemByID(m_item.itemId);
        if (m_item.itemId == -1 || piece)
            put(KivoUtility::createDownloadSprite(
                    m_item.itemId == -1 ? "/Mysterybox" : "/Icon_Resources/Furniture",
                    piece ? MakeStr("FurnitureIcon%d.png", piece->imageNum) : m_item.slot1Lv, kIcon, {0.5f, 0.5f}),
                frame, part(0.5, 0.5));
    }

    void addReward(UIResource* r) {
        using Bag = InventoryItemDataManager;
        const auto& reward = m_piece->reward;
        Sprite* place = createSprite(r->id.c_str());
        if (!place) return;
        // The layout's own picture is hidden, but the sprite stays, as it gives the place for the
        // downloaded picture and the height for the line.
        place->setOpacity(0);
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", Bag::getFileNameString(reward.type, reward.id),
                                              {20, 20}, {0.5f, 0.5f}),
            place, part(0.5, 0.5));
        addLine(place, Bag::getItemNameString(reward.type, reward.id) + " " + textOf("LUCKYBOX_FUR_TEXT"));
    }

    // Gives the text beside an icon, or an empty one if the piece has nothing to say there.
    // Popularity is told for every piece, even at 0; the rest needs a play time. An icon whose
    // name isn't checked here gets the play time, so a new control in the layout would show it
    // too.
    std::string lineOf(const std::string& icon) const {
        const int popularity = FurnituresManager::getInstance()->getDecoPopPoint(m_item.itemId);
        if (icon == "icon_deco")
            return popularity > 0 ? KivoUtility::getPriceString(popularity) : textOf("LUCKYBOX_DECO_ZERO");
        if (!isPlayedWith()) return "";
        if (icon == "icon_gold") return KivoUtility::getPriceString(m_piece->reward.balloon);
        if (icon == "icon_exp") return KivoUtility::getPriceString(m_piece->reward.exp);
        return KivoUtility::clockText(m_piece->playTime);
    }

    // The height is read from the icon, so the icon must have been moved before this call. The
    // text is added to the card itself and doesn't follow the icon later.
    void addLine(Node* icon, const std::string& text) {
        if (icon)
            addText(
                this, text, points(26, icon->box().middle().y),
                {.size = 9, .color = kPale, .outline = 1, .outlineColor = kRim, .maxWidth = 104, .anchor = {0, 0.5f}});
    }

    const LuckyBoxItem& m_item;                        // the tables keep them
    const FuncFurnitureData* m_piece;                  // null for what does nothing
};

}  // namespace

UILuckyBoxPopup::UILuckyBoxPopup(int box) {
    m_restoreHud = false;                              // the boxes are still open
    load("UI_Resources_Q/Xml/luckybox_popup1.xml");
    setPositionCenter();
    // The size of a card comes from "dp", which exists only after load. Without it the popup opens
    // with no list.
    if (const Node* place = element("dp"))
        fillList({.cell = {place->size().width + 2, place->size().height + 2},
                  .visible = 4,
                  .at = {20, 34},
                  .horizontal = true},
                 LuckyBoxDataManager::getInstance()->getItems(box),
                 [this](const LuckyBoxItem* item) { return new UILuckyBoxPopupDP(this, *item); });
}

void UILuckyBoxPopup::createControl(UIResource* r) {
    if (r->id == "dp") createSprite("dp", false);
    else if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else if (r->id == "bg")
        addText(createSprite("bg"), textOf("LUCKYBOX_DECO_05"), part(0.5, 0.9),
                {.size = 14, .color = kRim, .maxWidth = 480});
    else createSprite(r->id.c_str());
}

static TourStop stop{"lucky box contents",
                     [] { return openPopup(new UILuckyBoxPopup(3), {.tag = Tag::named, .z = Z::hud}); }};
