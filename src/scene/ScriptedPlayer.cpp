/*
 * Turns the passing of frames into taps on the shop. update() adds up the time and, at most once a
 * second, lets act() choose one thing: a popup in front is answered first, and without one need()
 * searches the floor. A tap takes two frames, because tap() puts the finger down and the next
 * update() lifts it before anything else is decided. The time of the last try for each piece, and
 * of the last flour order, keeps the player from insisting on one thing.
 */
#include "scene/ScriptedPlayer.h"

#include <utility>

#include "core/KivoUtilityScene.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/Scheduler.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconCollecting.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "screens/hud/UIMain.h"
#include "screens/inventory/UIMtrlShop.h"
#include "screens/inventory/UIMtrlShopOrderDP.h"
#include "screens/recipes/UIDisplay.h"
#include "screens/recipes/UIDisplayDP.h"
#include "screens/recipes/UIRecipePannel.h"
#include "screens/recipes/UIRecipePannelDP.h"
#include "state/items/InventoryItemDataManager.h"

namespace {

constexpr float kTapEvery = 1, kTryAgain = 20, kOrderEvery = 40;  // seconds
constexpr int kFlour = 1, kLeastFlour = 30;

// The node of this class that lies in front of all others and is seen; null without one.
template <class T>
T* frontmost(Node* in) {
    // A hidden node hides all below it, so its branch ends here. Sorting puts the children in
    // drawing order, and walking them backwards then meets the front one first. Children are asked
    // before the node itself, so a popup inside another wins.
    if (!in || !in->isVisible()) return nullptr;
    in->sortChildren();
    const auto children = in->children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (T* found = frontmost<T>(child->get())) return found;
    return dynamic_cast<T*>(in);
}

// The first one that fits, in the order in which a person reads them.
template <class T, class Fits>
T* firstShown(Node& in, Fits fits) {
    // Goes through the children as they are stored, unsorted, and tests each before what lies
    // inside it.
    for (const Ptr<Node>& child : in.children()) {
        if (!child->isVisible()) continue;
        if (T* found = dynamic_cast<T*>(child.get()); found && fits(*found)) return found;
        if (T* found = firstShown<T>(*child, fits)) return found;
    }
    return nullptr;
}

// Not scrolled out of its list.
bool canBeTapped(const Node& node) {
    const Point middle = node.worldBox().middle();
    // Each parent may cut off what lies outside it, so the middle, where the tap will land, has to
    // pass them all and then the window itself.
    for (const Node* parent = node.parent(); parent; parent = parent->parent())
        if (!parent->letsTouchesIn(middle)) return false;
    return Rect({}, engine::app().windowSize()).contains(middle);
}

}  // namespace

void ScriptedPlayer::start() {
    // The pointer is not deleted, since the scheduler gets only a plain pointer to the player.
    static auto* const player = new Ptr<ScriptedPlayer>(make<ScriptedPlayer>());
    engine::scheduler().everyFrame({player->get(), &ScriptedPlayer::update});
}

void ScriptedPlayer::update(float seconds) {
    m_time += seconds;
    // The finger is lifted even if the floor has gone or been locked since, else it would stay on
    // the glass. The exchange clears the flag, so it is lifted once.
    if (std::exchange(m_isDown, false)) return engine::app().touchUp();
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || m_time < m_next || floor->isNetworkLocked()) return;
    // Moved on only when a turn is really taken: after a long network lock the next turn comes at
    // once, not a second later.
    m_next = m_time + kTapEvery;
    act(*floor);
}

void ScriptedPlayer::act(GameScene& floor) {
    if (auto* popup = frontmost<UIBasePopup>(engine::runningScene())) return answer(*popup);
    if (const Node* node = need(floor)) tap(*node);
}

void ScriptedPlayer::answer(UIBasePopup& popup) {
    if (popup.isLeaving()) return;
    const auto isOffer = [](UIBase& cell) {
        const Node* button = cell.element("button");
        return button && button->isShown() && canBeTapped(*button);
    };
    // A window without a fitting cell falls through to the buttons below, which close it.
    if (dynamic_cast<UIRecipePannel*>(&popup))
        if (auto* cell = firstShown<UIRecipePannelDP>(popup, isOffer)) return tap(*cell->element("button"));
    if (dynamic_cast<UIDisplay*>(&popup))
        if (auto* cell = firstShown<UIDisplayDP>(popup, [](const auto& one) { return canBeTapped(one); }))
            return tap(*cell);
    if (dynamic_cast<UIMtrlShop*>(&popup)) {
        const auto isDelivered = [](auto& one) { return one.isDelivered() && one.element("bg"); };
        if (auto* box = firstShown<UIMtrlShopOrderDP>(popup, isDelivered)) return tap(*box->element("bg"));
        // The pause begins with the order, not with the opening of the shop in need(). After an
        // order at 100 s the next comes at 140 s at the earliest, however low the stock still is;
        // until then the shop is closed through its buttons.
        if (const Node* flour = popup.element("mtrl_1"); flour && needsFlour() && m_time >= m_nextOrder) {
            m_nextOrder = m_time + kOrderEvery;
            return tap(*flour);
        }
    }
    // The order is the choice: with both "btn_yes" and "btn_no" shown, yes is tapped.
    for (const char* id : {"btn_ok", "btn_yes", "btn_close", "btn_x", "btn_no", "btn_cancel"})
        if (const Node* button = popup.elementIfAny(id); button && button->isShown()) return tap(*button);
    popup.BackToGamePlay();  // a tap beside it closes the rest
}

bool ScriptedPlayer::needsFlour() const {
    return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kOrderedMaterials, kFlour) <
           kLeastFlour;
}

const Node* ScriptedPlayer::need(GameScene& floor) {
    UIMain* hud = KivoUtility::getUIMain();
    // The shop is opened by a direct call, so there is nothing to tap in this turn. A later turn
    // finds it in front, and answer() places the order.
    if (hud && needsFlour() && m_time >= m_nextOrder) return hud->onBtnMtrlShop(), nullptr;
    const auto* takings = CIconFurnitureStandMng::sharedMng();
    // Moves the map to the piece first, because tap() reads the position of the node afterwards.
    const auto lookAt = [&](const Furniture& piece) -> const Node* {
        floor.moveMapAtMapObject(piece.getM_sprite(), 0, 0, 0);
        return piece.getM_sprite();
    };
    const auto isHere = [](const Furniture& piece) { return piece.getM_sprite() && piece.getM_sprite()->isShown(); };
    const auto stands = CFurnitureMng::sharedMng()->all<FurnitureFuncStand>(isHere);
    // mayTry() stands last in each of these conditions because it notes the time: asked about a
    // piece that needs nothing, it would block that piece for later.
    for (const FurnitureFuncStand* stand : stands)
        if (const auto* bubble = takings->getIconWithTargetFurniture(stand); bubble && mayTry(*stand)) {
            lookAt(*stand);
            return bubble->childAt(0);
        }
    const auto ovens = CFurnitureMng::sharedMng()->all<CFurnitureMake>(isHere);
    for (const CFurnitureMake* oven : ovens)
        if (oven->getMakeState() == eRCP_MAKE_FUR_STATE::ready && mayTry(*oven)) return lookAt(*oven);
    for (const FurnitureFuncStand* stand : stands)
        if (stand->state() == SaleState::empty && mayTry(*stand)) return lookAt(*stand);
    for (const CFurnitureMake* oven : ovens)
        if (oven->getMakeState() == eRCP_MAKE_FUR_STATE::noRecipe && mayTry(*oven)) return lookAt(*oven);
    return nullptr;
}

bool ScriptedPlayer::mayTry(const Furniture& piece) {
    // A new piece is entered with the present time and may be tried. One tried at 50 s is refused
    // at 69 s and allowed again at 70 s; a refusal leaves the noted time as it is. The entry
    // counts for every purpose, so a stand whose takings were just tapped is not filled at once.
    const auto [tried, isNew] = m_triedAt.try_emplace(piece.getM_objectID(), m_time);
    if (!isNew && m_time - tried->second < kTryAgain) return false;
    tried->second = m_time;
    return true;
}

void ScriptedPlayer::tap(const Node& node) {
    engine::app().touchDown(node.worldBox().middle());
    m_isDown = true;
}
