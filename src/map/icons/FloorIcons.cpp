/*
 * Keeps the balloons and bubbles over furniture in step with what the player looks at. An icon
 * enters its list when it is added and gets its first visibility from isInSight; later calls of
 * show set it anew by floor. Removal always takes the icon's picture or node away together with
 * its entry in the list. The node at the end fills such a list with samples for the tour and puts
 * the real stand icons back when it leaves.
 */
#include "map/icons/FloorIcons.h"

#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "map/CStateBalloon.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconCare.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "state/player/PlayerVisit.h"

namespace flooricons {

// Also false when there is no scene, so after it has returned true the scene pointer can be used
// without a test.
bool isHome() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    return floor && !isVisiting();
}

bool isFocused(const Furniture& piece) {
    // While all floors are looked at, every piece counts as focused.
    const int focused = CIsometricMap::sharedMap()->m_focusedFloor;
    return focused == CIsometricMap::kAllFloors || piece.getM_floor() == focused;
}

bool isInSight(const Furniture* piece) {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    // Used when an icon is made or refilled. The show methods ask isFocused alone and take no
    // notice of the making mode.
    return (!floor || !floor->isMakingMode()) && (!piece || isFocused(*piece));
}

bool belongsTo(const Furniture* piece, int floor) {
    // An icon without a piece belongs to every floor, so each call of show reaches it.
    return floor == kEveryFloor || !piece || piece->getM_floor() == floor;
}

// Floor 0 and those below it get 406, floor 1 gets 412 and all higher ones 414.
int zOf(int floor) { return floor <= 0 ? kZ : floor == 1 ? 412 : 414; }
Point upTo(int floor) { return {0, CIsometricMap::kFloorHeight * static_cast<float>(floor)}; }

}  // namespace flooricons

using namespace flooricons;

// --- Balloons

CStateBalloon* FloorBalloons::add(Furniture* piece, const std::function<void(CStateBalloon&)>& build) {
    // Callers get null during a visit, and `build` is then never called.
    if (!piece || !isHome()) return nullptr;
    auto* balloon = make<CStateBalloon>();
    m_balloons.push_back(balloon);
    // Set before refill, which takes the piece from the balloon.
    balloon->m_furniture = piece;
    refill(*balloon, build);
    return balloon;
}

void FloorBalloons::refill(CStateBalloon& balloon, const std::function<void(CStateBalloon&)>& build) {
    Furniture* piece = balloon.m_furniture;
    balloon.ClearSprite();
    build(balloon);
    // Set again, so that the balloon keeps its piece whatever clearing and building did to the
    // field. Without it over() might no longer find the balloon.
    balloon.m_furniture = piece;
    // This only hides. Whether a balloon in sight is visible is left to `build`.
    if (!isInSight(piece)) balloon.setBalloonVisible(false);
}

void FloorBalloons::remove(CStateBalloon* balloon) {
    if (!balloon) return;
    // Cleared while the list still holds the balloon, as erasing may drop the last reference to
    // it.
    balloon->ClearSprite();
    std::erase(m_balloons, balloon);
}

// Goes on until over() finds none, since several balloons may hang over one piece.
void FloorBalloons::removeOver(int objectId) {
    while (CStateBalloon* balloon = over(objectId)) remove(balloon);
}

CStateBalloon* FloorBalloons::over(int objectId) const {
    for (const auto& balloon : m_balloons)
        if (balloon->m_furniture && balloon->m_furniture->getM_objectID() == objectId) return balloon;
    return nullptr;
}

CStateBalloon* FloorBalloons::at(int index) const {
    return ::at(m_balloons, index);
}

void FloorBalloons::show(bool visible, int floor) {
    if (!isHome()) return;
    for (const auto& balloon : m_balloons) {
        if (!belongsTo(balloon->m_furniture, floor)) continue;
        if (visible) balloon->update(0);
        // Asking for every floor while floor 1 is looked at shows the balloons of floor 1 and
        // hides those of the others.
        balloon->setBalloonVisible(visible && (!balloon->m_furniture || isFocused(*balloon->m_furniture)));
    }
}

void FloorBalloons::clear() {
    while (!m_balloons.empty()) remove(m_balloons.back());
}

// --- Bubbles

CIconCollecting* FloorBubbles::add(eICON_COLLECTING_TYPE type, int gold, int exp, Furniture* piece, int tag) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    // The order counts: isHome must come before the use of `floor`, which may be null. A piece
    // without a sprite gets no bubble.
    if (!piece || !piece->getM_sprite() || !isHome() || !floor->getLayerMap()) return nullptr;
    auto* bubble = make<CIconCollecting>(type, gold, exp, piece);
    bubble->setTag(tag);
    m_bubbles.push_back(bubble);
    floor->getLayerMap()->add(bubble, zOf(piece->getM_floor()));
    bubble->updatePosition();
    bubble->setVisible(isInSight(piece));
    return bubble;
}

void FloorBubbles::remove(CIconCollecting* bubble) {
    if (!bubble) return;
    // The list may hold the last reference. This one keeps the bubble alive until it has left its
    // parent.
    const Ptr<CIconCollecting> held = bubble;
    std::erase(m_bubbles, held);
    held->removeFromParent();
}

void FloorBubbles::removeOver(const Furniture* piece) {
    while (CIconCollecting* bubble = over(piece)) remove(bubble);
}

// Without a tag the first bubble over the piece is found, whatever its own tag. A null piece finds
// nothing, which also ends removeOver at once.
CIconCollecting* FloorBubbles::over(const Furniture* piece, int tag) const {
    for (const auto& bubble : m_bubbles)
        if (piece && bubble->piece() == piece && (tag == Node::kNoTag || bubble->tag() == tag)) return bubble;
    return nullptr;
}

void FloorBubbles::show(bool visible, int floor) {
    if (!isHome()) return;
    for (const auto& bubble : m_bubbles) {
        if (!belongsTo(bubble->piece(), floor)) continue;
        // Placed again before it appears.
        if (visible) bubble->updatePosition();
        bubble->setVisible(visible && (!bubble->piece() || isFocused(*bubble->piece())));
    }
}

void FloorBubbles::collectAll() {
    // A copy, so that the loop stays valid and the bubbles stay alive should collecting take them
    // off the list.
    const auto bubbles = m_bubbles;
    for (const auto& bubble : bubbles)
        if (bubble->piece() && bubble->isVisible()) bubble->CollectingAll_start();
}

void FloorBubbles::clear() {
    while (!m_bubbles.empty()) remove(m_bubbles.back());
}

// --- On the tour

namespace {

// What is to be collected, who helps, and how far things are, over the first pieces of the shop.
class Icons : public Node {
public:
    explicit Icons(GameScene&) {
        // The real icons make way for the samples; onExit shows them again.
        CIconFurnitureStandMng::sharedMng()->hideIconAll(kEveryFloor);
        const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
        constexpr eICON_COLLECTING_TYPE kBubbles[] = {eICON_COLLECTING_TYPE::stand, eICON_COLLECTING_TYPE::standSpecial,
                                                      eICON_COLLECTING_TYPE::machine};
        // Each kind takes the next stand. With only two stands, the machine's bubble is left out.
        for (size_t i = 0; i < std::size(kBubbles) && i < stands.size(); ++i)
            m_bubbles.add(kBubbles[i], 5, 5, stands[i]);

        constexpr int kBreadStand = 33;
        help(eICON_CARE_STATE::gauging, kBreadStand);
        help(eICON_CARE_STATE::request, kindCounter);
        help(eICON_CARE_STATE::wait, kindCart);

        constexpr float kMilliseconds = 2000;
        for (FurnitureFunc* oven : CFurnitureMng::sharedMng()->getArrFurnitureBaking())
            CIconFunitureMakeMng::sharedMng()->createMakProgressBar(oven, kMilliseconds);
    }
    void onExit() override {
        // The bubbles hang in the map's layer and not under this node, so they wouldn't go away
        // with it.
        m_bubbles.clear();
        m_helpers.clear();
        CIconFurnitureStandMng::sharedMng()->showIconAll(kEveryFloor);
        Node::onExit();
    }

private:
    // Over the last piece of the kind.
    void help(eICON_CARE_STATE state, int kind) {
        const auto pieces = CFurnitureMng::sharedMng()->getArrayFurnitureKind(kind, true, CFurnitureMng::kAnyFloor);
        // A shop without such a piece simply gets no helper.
        if (pieces.empty()) return;
        m_helpers.emplace_back(make<CIconCare>());
        m_helpers.back()->setIconSpriteWithType(state, kindVegetablesDisplay, pieces.back(), 0);
    }

    // A list of its own, so clearing it leaves the managers' bubbles alone.
    FloorBubbles m_bubbles;
    std::vector<Ptr<CIconCare>> m_helpers;
};

TourStop stop{"floor icons", viewFloor<Icons>};

}  // namespace
