/*
 * Shows the crops in a sideways list and turns a touch into a tap, a scroll or a drag to the
 * fields. onTouchBegan() notes the crop under the finger, onTouchMoved() decides once the finger
 * has gone far enough, and onTouchEnded() finishes. The drag itself is kept in PlayerNotes and can
 * end while the finger is still down, so it is asked for anew at each step. While the lesson runs,
 * the list can't be scrolled by a held crop, and a tap outside doesn't close the window by itself.
 */
#include "screens/farm/UIFarm.h"

#include <algorithm>
#include <cmath>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/furniture/FurnitureKind.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Settings.h"
#include "engine/TouchDispatcher.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/farm/UIFarmDP.h"
#include "screens/hud/UIMain.h"
#include "state/items/LaboratoryManager.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/QuestBook.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/ListArrow.h"

namespace settings = engine::settings;

namespace {

constexpr const char* kScrolledTo = "FARMSCROLLPOS";
constexpr int kVisible = 8;

}  // namespace

UIFarm* UIFarm::open() {
    return openPopup(new UIFarm, {.tag = Tag::farm, .z = Z::hud, .move = tUiMove::fromBelow});
}

UIFarm::UIFarm() : m_crops(TaskMtrlManager::getInstance()->getListByFurKind(kindField)) {
    m_hasShade = false;
    m_hasOneHand = true;
    load("UI_Resources_Q/Xml/farm.xml");
    setDPList();
    // Until the server has answered, a field that was sown counts as free.
    news::hear<MaterialSown>({this, [this] {
                                  if (!isTaught() && CFurnitureMng::sharedMng()->getWaitingFieldCnt() == 0) close();
                              }});
}

void UIFarm::createControl(UIResource* r) {
    constexpr float kTipSeconds = 3;
    constexpr int kStep = 4;  // half of those in view
    if (r->id == "btn_left" || r->id == "btn_right")
        return addListArrow(*this, r, m_list, r->id == "btn_left" ? -kStep : kStep);
    Sprite* picture = createSprite(r->id.c_str());
    if (picture && r->id == "sp_tip" && !isTaught())
        once(kTipSeconds, {picture, [picture] { picture->setVisible(false); }});
}

void UIFarm::setDPList() {
    constexpr int kMaterial = 1;
    const std::vector<int> wished = QuestBook::getInstance()->getQuestTargetNumberListByQuestKind(questHarvestOfKind);
    const bool isBoosted = LaboratoryManager::getInstance()->isOnResearchBuff(ResearchData::kFields);
    m_list = fillList({.cell = {74, 196.5f}, .visible = kVisible, .at = {23.5f, 2}, .horizontal = true}, m_crops,
                      [&](const TaskMtrlData* crop) {
                          const bool isOrdered =
                              FournitureMissionDataManager::getInstance()->isNeedItem(kMaterial, crop->mtrlNum);
                          // Orders and quests are matched by the material that the crop gives, not
                          // by its task number.
                          return new UIFarmDP(this, *crop, isBoosted, isOrdered,
                                              std::ranges::find(wished, crop->mtrlNum) != wished.end());
                      });
    // Goes back to where onExit() left the list. The lesson leaves the new list as it is.
    if (!isTaught()) m_list->setOffset({settings::real(kScrolledTo), m_list->offset().y});
}

int UIFarm::rowOf(int material) const {
    const auto found = std::ranges::find(m_crops, material, &TaskMtrlData::mtrlNum);
    return found == m_crops.end() ? -1 : static_cast<int>(found - m_crops.begin());
}

void UIFarm::setScrollPosition(int material) {
    const int row = rowOf(material);
    // With 12 crops, row 4 can come first, since 4 + 8 is 12. Row 5 can't, as too few follow it,
    // so it is only brought into view.
    row + kVisible <= m_list->rowCount() ? m_list->setItem(row) : bringIntoView(material);
}

void UIFarm::bringIntoView(int material) {
    const int row = rowOf(material), first = m_list->currentRow();
    // If row 3 is the first in view, rows 3 to 10 leave the list where it is.
    if (row < first || row >= first + kVisible) m_list->setItem(row);
}

void UIFarm::onEnter() {
    UISwallowPopup::onEnter();
    initGuideTutorial();
}

void UIFarm::onExit() {
    dropCrop();
    settings::set(kScrolledTo, m_list->offset().x);
    settings::flush();
    UISwallowPopup::onExit();
}

void UIFarm::close() {
    // Several paths lead here, such as the server's answer and the end of a touch, so a window
    // that is already leaving must not start to slide again.
    if (!isLeaving()) slideOut(tUiMove::toRight);
}

// --- A tap tells more about a crop; a drag upwards takes it to the fields

UIFarmDP* UIFarm::cellAt(Point at) const {
    // The list is asked first, so a cell that is scrolled out of its window can't be hit.
    for (int i = 0; m_list->letsTouchesIn(at) && i < m_list->getItemCount(); ++i)
        if (auto* cell = dynamic_cast<UIFarmDP*>(m_list->getItemIdx(i)); cell && cell->isAt(at)) return cell;
    return nullptr;
}

bool UIFarm::onTouchBegan(Touch& touch) {
    for (int i = 0; i < m_list->getItemCount(); ++i)
        if (auto* cell = dynamic_cast<UIFarmDP*>(m_list->getItemIdx(i))) cell->deSelectDPBox();
    const UIFarmDP* cell = cellAt(touch.point);
    // -1 stands for no crop: the touch came down beside the cards or on a locked one. Such a touch
    // can neither start a drag nor open an info box.
    m_heldTask = cell && !cell->isLocked() ? cell->crop().taskNum : -1;
    m_listAt = m_list->offset();
    return true;
}

void UIFarm::onTouchMoved(Touch& touch) {
    constexpr float kDragStart = 10;
    constexpr double kSteepness = M_PI / 6;  // above the horizontal
    if (PlayerNotes::sharedData()->farmDrag()) return dragCrop(touch);
    const Point way = touch.point - touch.start;
    if (m_heldTask == -1 || way.length() <= kDragStart) return;
    // Clearing it makes this the only decision of the touch: later moves return above unless a
    // drag has begun, and onTouchEnded() no longer takes it for a tap.
    const int task = std::exchange(m_heldTask, -1);  // who begins to scroll goes on with it
    const double angle = std::atan2(way.y, way.x);
    // A way of (10, 10) rises at 45 degrees and lifts the crop; (20, 10) rises at about 27, below
    // the limit of 30, and is left to the list.
    const bool isUpwards = angle > kSteepness && angle < M_PI - kSteepness;
    // In the lesson a sideways move is taken from the list too, so the list doesn't scroll away
    // from the crop to plant.
    if (isUpwards || isTaught()) {
        engine::touches().takeOver(touch, *this);
        m_list->setOffset(m_listAt);  // it may have begun to scroll
    }
    if (!isUpwards || (isTaught() && task != kFirstCrop)) return;
    const IntPoint at = CIsometricMap::sharedMap()->getMapPosFromScrPos(touch.point, 0);
    PlayerNotes::sharedData()->createFarmDragObject({static_cast<float>(at.x), static_cast<float>(at.y)}, task,
                                                     kindNone);
}

void UIFarm::dragCrop(Touch& touch) {
    PlayerNotes& player = *PlayerNotes::sharedData();
    // The icon is missing while the player is asked about cash. Then the drag still exists, but it
    // must not gather more fields.
    const Ptr<Sprite> icon = player.farmDrag()->icon;
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!icon || !floor) return;
    const IntPoint at = CIsometricMap::sharedMap()->getMapPosFromScrPos(touch.point, 0);
    icon->setPosition(static_cast<float>(at.x), static_cast<float>(at.y));
    floor->mapPosAdjustAtEdge(touch.point);
    CFurnitureMng::sharedMng()->seedAtField(touch.point);
    // Sowing can end the drag, so it is asked for again here rather than remembered from above.
    if (!player.farmDrag()) close();  // there is no money for more
}

void UIFarm::onTouchEnded(Touch& touch) {
    PlayerNotes& player = *PlayerNotes::sharedData();
    const Node* panel = element("sp_bg");
    const bool isOutside = !panel || !panel->worldBox().contains(touch.point);
    const bool isTap = !m_list->letsTouchesIn(touch.start) && !isTaught();  // no crop was dragged, and no list scrolled
    // After a drag that ends outside, the window stays as long as a field is free, so that more
    // can be planted.
    if (isOutside && (isTap || CFurnitureMng::sharedMng()->getWaitingFieldCnt() == 0)) close();
    // Must come on every path, even after close(). It also removes the icon, by which dropCrop()
    // knows that there is nothing left to cancel.
    player.delFarmDragObject(0);
    // The held task is still set only if the finger moved no more than kDragStart, which makes
    // this a tap.
    if (UIFarmDP* cell = m_heldTask == -1 ? nullptr : cellAt(touch.point)) cell->onSelectDPBox();
    m_heldTask = -1;
}

void UIFarm::onTouchCancelled(Touch&) {
    m_heldTask = -1;
    dropCrop();
}

// Nothing is sown and paid, unless the player is asked about it already.
void UIFarm::dropCrop() {
    // The same number as kCancelled in the DragEnd of delFarmDragObject(); the two must stay
    // equal.
    constexpr int kCancelled = 2;
    const FarmDrag* drag = PlayerNotes::sharedData()->farmDrag();
    if (drag && drag->icon) PlayerNotes::sharedData()->delFarmDragObject(kCancelled);
}

// --- The first lesson: the player plants his first field

bool UIFarm::isTaught() {
    return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kFarm);
}

void UIFarm::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    const auto crop = std::ranges::find(m_crops, kFirstCrop, &TaskMtrlData::taskNum);
    // The list is filled from m_crops in order, so a place in m_crops is also the number of the
    // cell.
    auto* cell = m_list->getItemIdx(static_cast<int>(crop - m_crops.begin()));
    tutorial->setObject(GuideTutorial::FarmStep::hearHowToPlant, {GuideTutorial::boxOf(cell)});
    tutorial->resume();
}

static TourStop crops{"crops", [] {
                          KivoUtility::getUIMain()->onBtnAreaChange({});
                          return UIFarm::open();
                      }};
