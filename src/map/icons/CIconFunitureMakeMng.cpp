/*
 * Keeps the icons over producing machines in lists and decides which of them can be seen. Gauges
 * and bars are put on the map layer here, while balloons and bubbles are left to the shared floor
 * lists. An icon made for a floor out of focus starts hidden, and the show methods bring it out
 * later. The lists own their icons together with the scene, so a removal has to drop an icon from
 * both, which is why the remove methods hold it until they are done.
 */
#include "map/icons/CIconFunitureMakeMng.h"

#include "core/KivoUtilityScene.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/furniture/FurnitureFuncMake.h"

using namespace flooricons;

void CIconFunitureMakeMng::createIconWait(FurnitureFunc* piece) {
    constexpr int kReady = 100;
    if (piece && CFurnitureUtil::isUsableFurniture(*piece))
        m_waits.add(piece, [&](CStateBalloon& balloon) { balloon.BalloonWithKindAni(kReady, piece, true); });
}

void CIconFunitureMakeMng::createIconRecipe(FurnitureFunc* piece, int recipe) {
    if (piece && CFurnitureUtil::isUsableFurniture(*piece))
        m_recipes.add(piece, [&](CStateBalloon& balloon) { balloon.BalloonWithKindRecipe(piece, recipe, -1); });
}

// Gives null away from home or for a piece without a sprite, so callers have to check the result.
CIconCircularProgress* CIconFunitureMakeMng::createIconCircularProgress(int type, FurnitureFuncMake* piece) {
    if (!isHome() || !piece || !piece->getM_sprite()) return nullptr;
    auto* gauge = make<CIconCircularProgress>(type, piece);
    m_gauges.push_back(gauge);
    gauge->setAnchor({0.5f, 0});
    gauge->setScale(0.4f);
    KivoUtility::getGameScenePtr()->getLayerMap()->add(gauge, zOf(piece->getM_floor()));
    gauge->updatePosition();
    gauge->setVisible(isFocused(*piece));
    return gauge;
}

void CIconFunitureMakeMng::removeIconCircularProgress(CIconCircularProgress* gauge) {
    if (!gauge) return;
    // Erasing from the list may drop the last reference but the scene's, so the gauge is held
    // until it has left its parent too.
    const Ptr<CIconCircularProgress> held = gauge;
    std::erase(m_gauges, held);
    held->removeFromParent();
}

void CIconFunitureMakeMng::removeIconCircularProgress(FurnitureFuncMake* piece) {
    // Goes over a copy, because the other overload erases from m_gauges during the loop.
    const auto gauges = m_gauges;
    for (const auto& gauge : gauges)
        if (piece && gauge->machine() == piece) removeIconCircularProgress(gauge);
}

void CIconFunitureMakeMng::createMakProgressBar(FurnitureFunc* piece, float milliseconds) {
    if (!isHome() || !piece || !piece->getM_sprite()) return;
    auto* bar = make<CBarProgress>(piece);
    m_bars.push_back(bar);
    bar->setAnchor({0.5f, 0.5f});
    KivoUtility::getGameScenePtr()->getLayerMap()->add(bar, zOf(piece->getM_floor()));
    // Only pieces of size 2 look at the direction: facing 1 gives (-35, 70), another direction (0,
    // 70). Other sizes get (-20, 50).
    const Point beside = piece->getSize() != 2        ? Point{-20, 50}
                         : piece->getDirection() == 1 ? Point{-35, 70}
                                                      : Point{0, 70};
    bar->setPosition(piece->getM_sprite()->position() + upTo(piece->getM_floor()) + beside);
    bar->setVisible(isFocused(*piece));
    bar->progressGaugeMake(milliseconds);
}

void CIconFunitureMakeMng::removeMakeProgressBar(CBarProgress* bar) {
    if (!bar) return;
    const Ptr<CBarProgress> held = bar;
    std::erase(m_bars, held);
    held->removeFromParent();
}

void CIconFunitureMakeMng::createIconCollectDessert(FurnitureFunc* piece, int gold, int exp) {
    m_bubbles.add(eICON_COLLECTING_TYPE::machine, gold, exp, piece);
}

void CIconFunitureMakeMng::removeIconCollecting(FurnitureFunc* piece) { m_bubbles.removeOver(piece); }

CIconCollecting* CIconFunitureMakeMng::getIconWithTargetFurniture(const FurnitureFunc* piece) const {
    return m_bubbles.over(piece);
}

void CIconFunitureMakeMng::showAll(bool visible) {
    if (!isHome()) return;
    showGauges(visible, kEveryFloor);
    showWait(visible, kEveryFloor);
}

// Icons of other floors are left as they are. Even when asked to show, an icon stays hidden unless
// its piece is on the floor in focus; one whose piece is gone simply follows the request.
void CIconFunitureMakeMng::showGauges(bool visible, int floor) {
    if (!isHome()) return;
    const auto show = [=](Node& icon, const Furniture* piece) {
        if (belongsTo(piece, floor)) icon.setVisible(visible && (!piece || isFocused(*piece)));
    };
    for (const auto& gauge : m_gauges) {
        // Gauges are placed anew before they show; bars keep the place they got when they were
        // made.
        if (visible) gauge->updatePosition();
        show(*gauge, gauge->machine());
    }
    for (const auto& bar : m_bars) show(*bar, bar->piece());
}

void CIconFunitureMakeMng::showWait(bool visible, int floor) {
    m_waits.show(visible, floor);
    m_recipes.show(visible, floor);
    m_bubbles.show(visible, floor);
}

void CIconFunitureMakeMng::DeleteIconAll() {
    // Takes the last gauge anew each time, since removeIconAll may take several out of the list,
    // this one included. Removing it once more does no harm, and it makes sure the list gets
    // shorter on each pass.
    while (!m_gauges.empty()) {
        const Ptr<CIconCircularProgress> gauge = m_gauges.back();
        if (gauge->machine()) gauge->machine()->removeIconAll();  // it holds its gauges, too
        removeIconCircularProgress(gauge);
    }
    while (!m_bars.empty()) removeMakeProgressBar(m_bars.back());
    m_waits.clear();
    m_bubbles.clear();
    m_recipes.clear();
}
