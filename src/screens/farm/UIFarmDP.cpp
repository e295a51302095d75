/*
 * Draws the card of one crop and opens its info box. The player's level and three flags, fixed
 * when the cell is made, decide which elements of the layout appear: a locked crop shows the level
 * it needs in place of its price, yield, time and stock. UIFarm finds the touched card with
 * isAt(), opens the box on a tap and closes it at the next touch. After the card is built, only
 * the stock follows later changes.
 */
#include "screens/farm/UIFarmDP.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "screens/farm/FarmYield.h"
#include "screens/farm/UIRmtrlInfo.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Bubble.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr Color kBrown{106, 54, 27, 255};

}  // namespace

UIFarmDP::UIFarmDP(UIBasePopup* farm, const TaskMtrlData& crop, bool isBoosted, bool isOrdered, bool isWished)
    : PopupCell(farm, "UI_Resources_Q/Xml/farm_list.xml"),
      m_crop(crop),
      m_isBoosted(isBoosted),
      m_isOrdered(isOrdered),
      m_isWished(isWished) {}

// The limit itself is enough: a crop with limit 5 is open at level 5.
bool UIFarmDP::isLocked() const { return PlayerMoney::sharedData()->getM_level() < m_crop.limitLevel; }

bool UIFarmDP::isAt(Point at) const {
    const Node* card = const_cast<UIFarmDP*>(this)->element("sp_bg");
    return card && card->worldBox().contains(at);
}

void UIFarmDP::createControl(UIResource* r) {
    constexpr int kForGold = 0;
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_bg"): {
            Sprite* card = createSprite("sp_bg");
            if (const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(m_crop.mtrlNum))
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", material->image, {48, 48}, {0.5f, 0.5f}),
                    card, part(0.5, 0.59));
            if (!isLocked()) addNumbers(card);
            // The finger depends on the level alone, not on whether the lesson is running.
            if (m_crop.taskNum == 1 && PlayerMoney::sharedData()->getM_level() == 1) initGuideArrow(card);
            break;
        }
        case hashStr("lock_bg"):
            if (isLocked())
                addText(createSprite("lock_bg"), MakeStr("Lv %d", m_crop.limitLevel), part(0.5, 0.12),
                        {.size = 13, .color = {254, 237, 195, 255}});
            break;
        case hashStr("sp_inven"):
            if (!isLocked()) addStock();
            break;
        case hashStr("icon_gold"):
        case hashStr("icon_cash"):
            // Both icons pass through here and one is kept. With cost type 1 the gold icon
            // compares false with true and is left out, while the cash icon compares false with
            // false and is made.
            if (!isLocked() && (m_crop.costType == kForGold) == (r->id == "icon_gold")) createSprite(r->id.c_str());
            break;
        case hashStr("recipe_icon"):
            if (m_isOrdered) addNotice(r, "SCRIPT_STR_FOURNITURE_REQ");
            break;
        case hashStr("quest_icon"):
            if (m_isWished) addNotice(r, "SCRIPT_STR_QUESR_REQ");
            // A crop that is both ordered and wished has two notices, so this one gets a place of
            // its own. It can be found only after addNotice() has made it.
            if (Node* both = m_isWished && m_isOrdered ? element("quest_icon") : nullptr) both->setPosition(32.5f, 60);
            break;
        default: break;
    }
}

void UIFarmDP::addNumbers(Node* card) {
    constexpr Color kGreen{0, 128, 0, 255};
    addText(card, KivoUtility::getPriceString(m_crop.costValue), part(0.9, 0.12),
            {.size = 14, .color = kBrown, .maxWidth = 42, .anchor = {1, 0.5f}, .z = 2});
    // The colour follows the research, not the number: a small reward can be green and still
    // unchanged, because farmYield() drops fractions.
    addText(card, MakeStr("x%d", farmYield(m_crop)), part(0.1, 0.9),
            {.size = 10, .color = m_isBoosted ? kGreen : kBrown, .anchor = {0, 0.5f}, .z = 2});
    // The time is not split into minutes: 300 shows as 300s.
    addText(card, MakeStr("%ds", m_crop.time), part(0.1, 0.3),
            {.size = 10, .color = kBrown, .maxWidth = 60, .anchor = {0, 0.5f}, .z = 2});
}

// What the player has of it; a harvest may still be on its way into the bag.
void UIFarmDP::addStock() {
    const auto count = [this] {
        return std::to_string(InventoryItemDataManager::getInstance()->getItemTotalCount(1, m_crop.mtrlNum));
    };
    Label* stock = addText(createSprite("sp_inven"), count(), part(0.5, 0.9),
                           {.size = 9, .color = {61, 8, 8, 255}, .outline = 1, .outlineColor = engine::kWhite});
    // The lambda counts anew each time the bag changes, so the label never adds up differences.
    if (stock) news::hear<BagChanged>({stock, [stock, count] { stock->setText(count()); }});
}

// Somebody needs what it gives. A tap tells who.
void UIFarmDP::addNotice(UIResource* r, const char* text) {
    // The id is copied, so a later tap doesn't need the layout element any more.
    auto* button = addButton(r, {this, [this, id = r->id] {
                                     Node* notice = element(id);
                                     if (Node* bubble = notice ? notice->child<Node>("bubble") : nullptr)
                                         showFor(bubble);
                                 }});
    // The tap above finds the bubble by this name, so the two strings must match.
    if (Node* bubble = addBubble(button, textOf(text))) bubble->setName("bubble");
}

// A finger shows how the first crop is planted.
void UIFarmDP::initGuideArrow(Node* card) {
    Sprite* finger = addStrip(card, "UI_Resources_Q/Image_tutorial/tutorial_potato_ani", {.columns = 4, .rows = 4},
                              points(5, 11.5));
    if (!finger) return;
    finger->setAnchor({0, 0});
    finger->setScale(1.8f);
    finger->setZ(10);
}

// It opens above the list, and stays within the window.
void UIFarmDP::onSelectDPBox() {
    // A locked crop tells nothing, and while m_info points at a box no second one is opened.
    if (isLocked() || m_info || !popup()) return;
    auto* info = make<UIRmtrlInfo>(m_crop);
    const Node* card = element("sp_bg");
    const float widest = engine::app().windowSize().width - info->size().width;
    const Rect box = card->worldBox();
    // Centres the box over the card, then limits its left edge. In a window 480 wide, a box of 120
    // may start between 0 and 360: over a card with its middle at 30 it would start at -30 and is
    // moved to 0, and at 450 it goes from 390 to 360.
    put(info, popup(), points(std::clamp(box.middle().x - info->size().width / 2, 0.f, widest), box.top() + 4), {0, 0},
        5);
    m_info = info;
}

void UIFarmDP::deSelectDPBox() {
    // UIFarm calls this on every cell when a finger comes down, so most cells have no box to
    // remove.
    if (m_info) m_info->removeFromParent();
}
