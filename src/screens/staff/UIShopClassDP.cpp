/*
 * Lays out one row of the list: either a picture of what a class opens, or three or four level
 * cells side by side. The constructor counts the row's friends first, because every cell takes
 * that number to decide how often its friends talk. The row also turns a level into a position in
 * the list, which the screen uses to place and move the player's mark.
 */
#include "screens/staff/UIShopClassDP.h"

#include "core/KivoUtility.h"
#include "data/levels/ShopClassManager.h"
#include "screens/staff/UIShopClassDPInside.h"
#include "ui/MadeInCode.h"

namespace {

// This table and kWidths are indexed by SHOPCLASSDP_STATE, so their order must follow the enum.
constexpr const char* kLayouts[] = {"class_open.xml", "class_list3.xml", "class_list.xml"};
constexpr float kColumn = 50;  // points from one level to the next
constexpr float kWidths[] = {141, 202, 247};

}  // namespace

UIShopClassDP::UIShopClassDP(SHOPCLASSDP_STATE kind, const ShopClassData& shopClass)
    : m_kind(kind), m_class(shopClass) {
    load((std::string("UI_Resources_brask/Xml/") + kLayouts[kind]).c_str());
    // Such a row has no cells, so showInsideBubble() does nothing on it.
    if (kind == classUp) {
        addPicture(this, "UI_Resources_brask/Image_Class/class_reward_1-hd", points(0, 0), {0, 0});
        return;
    }
    const int levels = kind == classOfThree ? 3 : 4, friends = countDP_cntFriendView();
    for (int i = 0; i < levels; ++i) {
        const float x = kColumn * static_cast<float>(i);
        addText(this, std::to_string(m_class.start + i), points(x + 43, 181),
                {.size = 15, .color = {127, 45, 0, 255}, .anchor = {0.5f, 0}});
        auto* cell = make<UIShopClassDPInside>(m_class.start + i, friends);
        cell->setPosition(x, 0);
        // Cells further left lie higher, from 4 downwards. The bubbles go to 5, above them all,
        // and addBubble() must follow add() and setPosition() because it needs the cell's parent
        // and place.
        add(cell, 4 - i);
        cell->addBubble(5);
        m_cells.push_back(cell);
    }
}

void UIShopClassDP::createControl(UIResource* r) {
    Sprite* picture = createSprite(r->id.c_str());
    if (r->id == "sp_classname" && m_class.step >= 1)
        addText(picture, m_class.name, part(0.5, 0.5),
                {.size = 10, .color = engine::kWhite, .maxWidth = picture ? picture->size().width - 8 : 0});
}

float UIShopClassDP::getItemWidth() const {
    const Node* box = const_cast<UIShopClassDP*>(this)->element("box_bg");
    // The tabled width stands in when the layout has no box or the box has no width.
    return box && box->size().width > 0 ? box->size().width : kWidths[m_kind];
}

int UIShopClassDP::countDP_cntFriendView() const {
    int count = 0;
    // At most three friends count for a level: with 5, 0 and 2 friends the sum is 3 + 0 + 2 = 5.
    for (int level = m_class.start; level < m_class.start + (m_kind == classOfThree ? 3 : 4); ++level)
        count +=
            std::min<int>(UIShopClassDPInside::kShown, static_cast<int>(UIShopClassDPInside::friendsAt(level).size()));
    return count;
}

Sprite* UIShopClassDP::setLevelMark(int level) const {
    // A reward row shares its class with the row before it, so without the first test one level
    // would get two marks.
    if (m_kind == classUp || !m_class.holds(level)) return nullptr;
    Sprite* mark = KivoUtility::initKivoSprite("UI_Resources_brask/Image_Class/class_list_square_dummy-hd");
    if (!mark) return nullptr;
    addPicture(mark, "UI_Resources_brask/Image_Class/class_photo_line", points(-1, -1), {0, 0}, 2);
    // The row's own position is included, so the row must be placed first. In a row at 202, the
    // third level gives x = 202 + 100 + 41 = 343. The caller has to add the mark to the list.
    mark->setPosition(position() + Point{kColumn * static_cast<float>(level - m_class.start) + 41, 187});
    return mark;
}

void UIShopClassDP::showInsideBubble() {
    for (UIShopClassDPInside* cell : m_cells) cell->showBubble();
}
