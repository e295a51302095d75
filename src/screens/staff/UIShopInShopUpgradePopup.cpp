/*
 * Shows what a corner pays at its present level beside what it will pay at the next one. The
 * constructor loads the layout, writes the labels and then adds the corner's furniture as an icon.
 * The labels look up an element of the layout, so they have to come after the load. createControl
 * picks the reward picture that fits the corner's award type.
 */
#include "screens/staff/UIShopInShopUpgradePopup.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/FurnitureIcon.h"

// The corner is kept by reference, so it must outlive the popup.
UIShopInShopUpgradePopup::UIShopInShopUpgradePopup(const ShopInShopData& corner, int level)
    : m_corner(corner), m_level(level) {
    load("UI_Resources/shopinshop_1_popup.xml");
    setLabel();
    // A corner whose furniture is not found gets no icon, and the rest of the popup still shows.
    if (const FurnitureData* piece = FurnituresManager::getInstance()->getItemByID(corner.objectNum))
        addFurnitureIcon(this, piece->imageNum, piece->frames, piece->frameTime, 66, points(203, 176), level + 1);
    setPositionCenter();
}

void UIShopInShopUpgradePopup::createControl(UIResource* r) {
    // The values of awardType: 0 draws the gold picture, 1 the experience picture, any other
    // neither.
    enum { kGold, kExp };
    switch (hashStr(r->name())) {
        case hashStr("btn_ok"):
            addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &UIShopInShopUpgradePopup::BackToGamePlay}, 14);
            break;
        case hashStr("gold"):
            if (m_corner.awardType == kGold) createSprite(r->id.c_str());
            break;
        case hashStr("exp"):
            if (m_corner.awardType == kExp) createSprite(r->id.c_str());
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIShopInShopUpgradePopup::setLabel() {
    const auto write = [](Node* on, const std::string& text, double x, double y, float size) {
        addText(on, text, points(x, y), {.size = size, .color = {90, 42, 6, 255}, .anchor = {0, 0}, .z = 1});
    };
    // Awards begin with level 1 at index 0, so level 2 reads awards[1]. At the last level the next
    // one finds nothing and is written as a price of 0.
    const auto reward = [this](int level) {
        const int* found = at(m_corner.awards, level - 1);
        return KivoUtility::getPriceString(found ? *found : 0);
    };
    Node* box = element("sp_box");
    write(this, textOf("DESC_SIS_MENT_04"), 247, 208, 10);
    write(this, textOf("DESC_SIS_MENT_05"), 247, 194, 10);
    write(box, textOf("DESC_SIS_MENT_06"), 7, 30, 9);
    write(box, reward(m_level), 20, 12, 9);
    write(box, reward(m_level + 1), 76, 12, 9);
    write(box, textOf("DESC_SIS_MENT_07"), 114, 12, 9);
}

static TourStop next{"next level of a shop in shop", []() -> Node* {
                         const ShopInShopData* corner = ShopInShopDataManager::getInstance()->getItemByIndex(0);
                         return corner ? openPopup(new UIShopInShopUpgradePopup(*corner, 1)) : nullptr;
                     }};
