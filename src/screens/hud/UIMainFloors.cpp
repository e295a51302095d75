// The main HUD leads to the shop's other floors, to the farm and back, and to the decoration shop.
#include <array>

#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "map/IntPoint.h"
#include "map/KivoSpriteMap.h"
#include "map/KivoUtilityMap.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/UIMain.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerNotes.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

using enum CIsometricMap::Area;

// Takes the player from floor to floor, between shop and farm, and into decorating. Floor buttons
// end in FloorChange, which moves the map's focus and then scrolls to the middle of the floor. The
// area switch goes back to floor 0 first, then flips the area kept in PlayerFloors and redraws the
// HUD from it. The switch and both ways into decorating are held back while the last floor is
// still loading. Without a game scene there is no map, and these paths end early.
CIsometricMap* shownMap() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    return floor ? floor->getM_isometricManager() : nullptr;
}

// Floor 0 is the ground floor, and it is also the answer when there is no map, so callers can't
// tell the two apart.
int shownFloor() {
    const CIsometricMap* map = shownMap();
    return map ? map->m_focusedFloor : 0;
}

}  // namespace

// The button's tag is the floor it leads to, in the same numbering as m_focusedFloor. Nothing
// happens on the farm, with a single open floor, or for the floor already shown.
void UIMain::onBtnFloor(Node* button) {
    const auto* data = PlayerFloors::sharedData();
    if (!button || data->getM_mapArea() == kFarm || data->openFloors.size() == 1 || button->tag() == shownFloor())
        return;
    FloorChange(button->tag());
}

// Switches between floor 0 and floor 1; from another floor, such as -1 or 2, it leads to 0.
// FloorChange still checks that the target is open.
void UIMain::onBtnFloorChange() {
    if (PlayerFloors::sharedData()->getUserTotFloor() != 1) FloorChange(shownFloor() == 0 ? 1 : 0);
}

void UIMain::FloorChange(int floor) {
    if (!PlayerFloors::sharedData()->isOpenFloor(floor)) return tell(textOf("POPUP_CAN_USE_AFTER_BUY_FLOOR"));
    CIsometricMap* map = shownMap();
    if (!map) return;
    // The focus moves first; the care icons and the scrolling below are for the new floor.
    map->setFocusedFloor(floor);
    // Can't be null here, because shownMap got the map from this same scene.
    GameScene& scene = *KivoUtility::getGameScenePtr();
    // Decoration points are kept for each floor, so the popularity has to be marked as changed
    // after a switch.
    if (DecoPop* popularity = scene.decoPop()) popularity->m_isChanged = true;
    CareManager::getInstance()->setShowAllCareIconByFloor(floor);
    // Whole-number division: a size of 13 gives cell (6, 6), and so does 12.
    const int half = PlayerFloors::sharedData()->getM_shopSizeX(floor) / 2;
    const IntPoint middle = CIsometricMap::shopCell(half, half);
    scene.moveMapAtMapObject(map->getTileSprite(middle.x, middle.y, floor), 0, -40, 0);
}

// Floor numbers are one below the names: floor 1 lights "2F_on.png" and the rest get "_off.png". A
// number outside the table turns them all off.
void UIMain::lightFloorButton(int floor) {
    const struct {
        engine::Button* button;
        int floor;
        const char* name;
    } kButtons[] = {
        {m_btnFloorB1, -1, "B1"}, {m_btnFloor1F, 0, "1F"}, {m_btnFloor2F, 1, "2F"}, {m_btnFloor3F, 2, "3F"}};
    for (const auto& one : kButtons)
        if (one.button)
            one.button->setPictures(addResourceRoot("UI_Resources_Q/Image_Main/") + one.name +
                                    (one.floor == floor ? "_on.png" : "_off.png"));
}

// The argument is not used; what shows depends on the open floors and the area.
void UIMain::showFloorIcon(bool) {
    // Same order as owned below, from the basement up, since both are read with one index. Hiding
    // them all first means that the early return leaves none visible.
    const std::array<engine::Button*, 4> buttons{m_btnFloorB1, m_btnFloor1F, m_btnFloor2F, m_btnFloor3F};
    for (engine::Button* button : buttons)
        if (button) button->setVisible(false);

    const auto* data = PlayerFloors::sharedData();
    if (data->openFloors.size() < 2 || data->getM_mapArea() == kFarm) return;
    std::array<bool, 4> owned{data->isOpenFloor(-1), true, data->isOpenFloor(1), data->isOpenFloor(2)};
    // A gap leaves the buttons where the layout has them. Otherwise they stand side by side, up to the right end of
    // their row.
    constexpr float kRight = 522.5f, kStep = 34.5f;
    // True when the owned floors have no gap. With 1F, 2F and 3F the buttons stand at 453.5, 488
    // and 522.5; with B1, 1F and 3F, where 2F is missing, they are not moved.
    const bool moves = (owned[0] || owned[2]) && (!owned[3] || owned[2]);
    float x = kRight;
    for (int i = 3; i >= 0; --i) {
        if (!owned[i]) continue;
        if (buttons[i]) {
            buttons[i]->setVisible(true);
            if (moves) buttons[i]->setX(x);
        }
        // An owned floor takes its step even if its button is null; a floor not owned takes none.
        x -= kStep;
    }
}

// The floors' data comes one by one, and the last one has to be here before the player may go there.
bool UIMain::isLastFloorLoading() const {
    const auto* data = PlayerFloors::sharedData();
    const auto& floors = data->openFloors;
    // With floor 0 last there is nothing to wait for. Otherwise the flag for the last floor's data
    // decides, and the player is told here, so callers just return.
    if (floors.empty() || floors.back() == 0 || data->getLastFloorCallBack()) return false;
    tell(textOf("STR_NOW_LOADING_WAIT"));
    return true;
}

// The callback runs at the very end; if the switch is refused for lack of a map or for loading, it
// is not called.
void UIMain::onBtnAreaChange(Callback<> done) {
    CIsometricMap* map = shownMap();
    if (!map || isLastFloorLoading()) return;
    // Done while the old area is still set, because the tile looked up further down is one of
    // floor 0.
    if (shownFloor() != 0) FloorChange(0);

    auto* data = PlayerFloors::sharedData();
    const int area = data->getM_mapArea() == kShop ? kFarm : kShop;
    // Has to be stored before showFloorIcon, which reads it and hides the floor buttons on the
    // farm.
    data->setM_mapArea(area);
    map->setFirstLastTile(area);
    if (area == kShop) PlayerNotes::sharedData()->delFarmDragObject(0);
    showAreaButtons();
    showFloorIcon();
    if (m_spTopPopBg)
        m_spTopPopBg->setPicture(addResourceRoot(area == kFarm ? "UI_Resources_Q/Image_Common/top_cleanliness.png"
                                                               : "UI_Resources_Q/Image_Common/top_popularity.png"));

    // The farm and the shop lie in different parts of the tile map, hence the different shift. A
    // farm of size 20 asks for shiftPos(10, 10, 125, 50).
    const int half = (area == kFarm ? data->getM_farmSize() : data->getM_shopSizeX(0)) / 2;
    const IntPoint middle = KivoUtility::shiftPos(half, half, area == kFarm ? 125 : 25, 50);
    if (auto* tile = map->getTileSprite(middle.x, middle.y, 0))
        KivoUtility::getGameScenePtr()->moveMapAtMapObject(tile, 0, -40, 0);
    playSound(14);
    done();
}

// The relocate mode ends and the decoration is set up before the shop opens on the given tab.
// There is no check for a running tutorial here; onBtnShop does that for its own button.
void UIMain::ProcessBtnShopDeco(int tab) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || isLastFloorLoading()) return;
    floor->setM_isRelocateMode(false);
    floor->initDeco();
    floor->openInteriorMode();
    PlayerNotes::sharedData()->setLastShopModeToShop();
    floor->onStartDecoShop(tab);
}

void UIMain::onBtnShop() {
    if (!GuideTutorialManager::getInstance()->getIsRun()) ProcessBtnShopDeco(-1);
}

// The menu closes after decorating has begun; if the floor is still loading, it stays open.
void UIMain::onBtnDecoMode() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || isLastFloorLoading()) return;
    floor->onStartDecoMode();
    closeMenu();
}

namespace {

// The area switch is a toggle, so one call on entering and one on leaving bring back the area that
// was shown before.
class FarmView : public Node {
public:
    explicit FarmView(GameScene&) { KivoUtility::getUIMain()->onBtnAreaChange({}); }
    void onExit() override {
        // Looked up again on leaving, since the HUD may be gone by then.
        if (UIMain* hud = KivoUtility::getUIMain()) hud->onBtnAreaChange({});
        Node::onExit();
    }
};

TourStop farm{"farm", viewFloor<FarmView>};

}  // namespace
