/*
 * Shows one wanted item with its count and handles the bubble that a tap opens. A derived class
 * calls showItem() with the nodes of its box, decides in canOpen() whether a bubble may open, and
 * adds the buttons in fillBubble(). The cells know nothing of each other: a cell that opens its
 * bubble tells BubbleOpened, and the others close theirs on hearing it. BagChanged news keeps the
 * count up to date.
 */
#include "screens/orders/OrderCell.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Touch.h"
#include "map/GameScene.h"
#include "screens/orders/UIFournitureInterface.h"
#include "screens/recipes/MaterialSource.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Places.h"
#include "ui/Tags.h"

namespace {

constexpr Color kEnough{236, 208, 155, 255}, kTooFew{255, 255, 255, 255}, kInk{0, 0, 0, 255};
constexpr Color kBoosted{0, 128, 0, 255};
constexpr int kInFront = 2000;  // of all else in the box

}  // namespace

Point OrderCell::placeOf(int box) {
    // The index wraps around, so a box number equal to the table's size gets the first place again
    // instead of reading past the end.
    return places::g_pt_box[static_cast<size_t>(box) % places::g_pt_box.size()];
}

OrderCell::OrderCell(UIBasePopup* board, const Wish& wish) : m_wish(wish), m_board(board) {
    news::hear<BubbleOpened>({this, [this](const BubbleOpened& one) {
                                  // The news reaches the sender as well; without this test a
                                  // bubble would close as soon as it opened.
                                  if (one.cell != this) setBubbleOff();
                              }});
    news::hear<BagChanged>({this, &OrderCell::updateCountLabel});
}

int OrderCell::held() const {
    // Goods are counted under their own kind, and an item of another kind under kMaterials,
    // whatever m_wish.kind says.
    return InventoryItemDataManager::getInstance()->getItemTotalCount(
        ItemType::isGoods(m_wish.kind) ? m_wish.kind : InventoryItemData::kMaterials, m_wish.itemId);
}

void OrderCell::showItem(Node* background, Node* lid, bool isPacked) {
    constexpr float kIconSize = 49;
    m_background = background;
    m_lid = lid;
    // A packed box shows its lid and gets neither icon nor count, so m_icon and m_count stay null;
    // the other methods test for that. The background is kept in both cases, as taps are tested
    // against it.
    if (m_lid) m_lid->setVisible(isPacked);
    if (!m_background || isPacked) return;
    const std::string file = InventoryItemDataManager::getFileNameString(m_wish.kind, m_wish.itemId);
    // Without a file name the icon is left out, but the count below still appears.
    if (!file.empty()) {
        m_icon = KivoUtility::createDownloadSprite(InventoryItemDataManager::getFileCDNPathByItemType(m_wish.kind),
                                                   file, {kIconSize, kIconSize}, {0.5f, 0.5f});
        m_icon->setPosition(part(0.5, 0.62).in(*m_background));
        m_background->add(m_icon);
    }
    // Created without text; updateCountLabel() sets text and colour together, as it does after
    // each change of the bag.
    m_count = addText(m_background, "", part(0.5, 0.16), {.size = 12, .color = kTooFew, .onFoot = true});
    updateCountLabel();
}

std::string OrderCell::countText() const { return KivoUtility::progressText(held(), m_wish.count); }

void OrderCell::updateCountLabel() {
    // News of the bag can come to a packed box or before showItem(), when there is no label yet.
    if (!m_count) return;
    m_count->setText(countText());
    // For a wish of 5, holding 4 gives kTooFew, and 5 or more gives kEnough.
    m_count->setTextColor(isCovered() ? kEnough : kTooFew);
}

void OrderCell::playBoxAnimation() {
    namespace act = engine::act;
    constexpr float kHeight = 50, kFall = 0.5f;
    setBubbleOff();
    if (m_icon) m_icon->setVisible(false);
    if (m_count) m_count->setVisible(false);
    // The contents are hidden even for a box without a lid; only the fall is left out.
    if (!m_lid) return;
    // The place where the lid now lies is the end of its fall, so it is read before the lid is
    // lifted by 50. The lid must be at rest when this is called.
    const Point place = m_lid->position();
    m_lid->setPosition(place + Point{0, kHeight});
    m_lid->setVisible(true);
    m_lid->run(act::elasticOut(act::moveTo(kFall, place)));
}

// --- Taps

void OrderCell::onEnter() {
    UIBase::onEnter();
    KivoUtility::addTouchListener(this, true);
}

bool OrderCell::onTouchBegan(Touch& touch) {
    // False leaves the touch to others: while taps are ignored, before showItem() has set a
    // background, and outside of it.
    if (m_ignoresTaps || !m_background || !m_background->worldBox().contains(touch.point)) return false;
    onSelectDPBox();
    return true;
}

void OrderCell::onSelectDPBox() {
    playSound(KivoSpriteTouch::kClickSound);
    // An open bubble closes without asking canOpen(), which matters only for opening. The sound is
    // played in either case.
    if (m_bubble) return setBubbleOff();
    if (canOpen()) createBubble();
}

// May be called with no bubble open. It also takes the cell back to kZ, undoing the raise in
// createBubble().
void OrderCell::setBubbleOff() {
    if (m_bubble) m_bubble->removeFromParent();
    m_bubble = nullptr;
    setZ(kZ);
}

void OrderCell::createBubble() {
    m_bubble = makeBubble();
    if (!m_bubble) return;
    // The whole cell is raised, since the bubble is its child and would otherwise be drawn beneath
    // neighbouring boxes.
    setZ(Z::popup + 1);  // above the tabs, too
    m_bubble->setZ(kInFront);
    fillBubble(*m_bubble);
    // Boxes at the upper edge have no room above them.
    const float above = m_bubble->worldBox().top() - engine::kDesignSize.height;
    // Only the part that sticks out is taken off: a top edge 30 above the screen moves the bubble
    // down by 30.
    if (above > 0) m_bubble->setPosition(m_bubble->position() - Point{0, above});
    news::tell(BubbleOpened{this});
}

Node* OrderCell::makeBubble() {
    const char* const kPlate = "UI_Resources_Q/Image_Order/pn_info.png";
    Sprite* bubble = addPicture(this, "UI_Resources_Q/Image_Order/popup_order_1.png", points(15, 10), {1, 0}, 1);
    addPicture(bubble, kPlate, points(7.5, 28.5), {0, 0});
    addPicture(bubble, "UI_Resources_Q/Image_Common/icon_gold_1.png", points(8.5, 29.5), {0, 0});
    addPicture(bubble, kPlate, points(7.5, 4.5), {0, 0});
    if (Sprite* star = addPicture(bubble, "UI_Resources_Q/Image_Common/icon_exp_1.png", points(11.5, 8), {0, 0}))
        star->setScale(0.8f);

    const std::string name = InventoryItemDataManager::getItemNameString(m_wish.kind, m_wish.itemId);
    addText(bubble, name, points(42, 66.5), {.size = 11, .color = kInk, .box = {72, 30}});
    // Only the gold shown includes the bonus; m_wish keeps the plain amount. If 100 becomes 110,
    // the price is written in kBoosted; if it stays 100, in kInk.
    const int gold = LaboratoryManager::getInstance()->withOrderBonus(m_wish.gold);
    addText(bubble, KivoUtility::getPriceString(gold), points(52, 38),
            {.size = 12, .color = gold > m_wish.gold ? kBoosted : kInk});
    addText(bubble, KivoUtility::getPriceString(m_wish.exp), points(52, 14), {.size = 12, .color = kInk});
    return bubble;
}

cUIButtonAction* OrderCell::addBubbleButton(Node& bubble, const char* image, const std::string& caption, int row,
                                            KivoSpriteTouch::TapHandler handler) {
    // Rows count from the bottom: row 0 lies at 14.5, row 1 at 38 and row 2 at 61.5.
    constexpr double kLeft = 108, kLowest = 14.5, kApart = 23.5;
    constexpr float kHeight = 21;
    // The board is held weakly and may be gone, in which case no button is made and the result is
    // null.
    cUIButtonAction* button = m_board
                                  ? m_board->addPictureButton(&bubble, image, caption,
                                                              points(kLeft, kLowest + kApart * row), std::move(handler))
                                  : nullptr;
    KivoUtility::scaleToHeight(button, kHeight);
    return button;
}

void OrderCell::goToItem() {
    // Closing the board may destroy this cell, so the callback carries its own copy of the wish
    // and is bound to the game scene, not to the cell.
    const Wish wish = m_wish;
    setBubbleOff();
    UIFournitureInterface::getInstance()->closeUI(
        {KivoUtility::getGameScenePtr(), [wish] { goToItemSource(wish.kind, wish.itemId); }});
}
