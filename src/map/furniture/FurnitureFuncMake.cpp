/*
 * Holds what the machines share: the order, the three gauges and the judging of taps. A subclass
 * stores an order and creates the gauges, the clerk's start calls fill them one by one, and
 * selectedIconMake passes the result of each step on through changeCommand and orderStep. The
 * steps are numbered 0 to 2 throughout.
 */
#include "map/furniture/FurnitureFuncMake.h"

#include "core/KivoUtilityScene.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "map/GameScene.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconCircularProgress.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/people/FSMUtil.h"
#include "state/player/PlayerStock.h"

namespace act = engine::act;

FurnitureFuncMake::~FurnitureFuncMake() { removeIconAll(); }

bool FurnitureFuncMake::init(const Plan& plan) {
    FurnitureSelling::init(plan);
    return shopfloor::isDecorating() || m_hasRow;
}

void FurnitureFuncMake::setM_recipeMake(const RecipeData* recipe, int count, int materials) {
    if (!recipe || count <= 0) return;
    for (const RecipeMtrl& material : recipe->materials)
        if (material.no > 0 && material.quantity > 0)
            PlayerStock::sharedData()->addM_MTRLreserve(material.no, material.quantity);
    m_order = Order{recipe, count, materials};
}

void FurnitureFuncMake::startStep(int step, int milliseconds) {
    // The step must be 0 to 2, as it is used as an index unchecked. The table is needed because
    // the running steps are not adjacent: 3, 5 and 7. A missing gauge does not hold up the change
    // of step.
    constexpr MakeStep kRunning[] = {MakeStep::first, MakeStep::second, MakeStep::third};
    m_makeStep = kRunning[step];
    CIconCircularProgress* filling = gauge(step);
    if (!filling) return;
    filling->progressGaugeMake(milliseconds);
    zoomIcon(filling, true);
}

void FurnitureFuncMake::selectedIconMake(CIconCircularProgress* tapped) {
    constexpr int kDoneWell = 3, kDoneBadly = 6, kFirstGauge = 2, kLastStep = 2;
    // Gauge types 2 to 4 are steps 0 to 2. For type 3 the step is 1, so the result is 1 + 3 = 4
    // done well or 1 + 6 = 7 done badly, and step 2 is ordered next.
    const int step = tapped ? tapped->gaugeType() - kFirstGauge : -1;
    if (!m_order || step < 0 || step > kLastStep) return;
    // Without the game of timing each step counts as done well.
    const bool isLast = step == kLastStep, isWell = !m_isInteractive || tapped->getIsMakeSuccess();
    const int type = step + (isWell ? kDoneWell : kDoneBadly);
    changeCommand(type);
    if (m_isInteractive) {
        m_streak = isWell ? m_streak + 1 : 0;
        if (GameScene* scene = isWell ? KivoUtility::getGameScenePtr() : nullptr) {
            scene->zoomVibrate();
            scene->focusEffAni(1.6f);
        }
        const float seconds = static_cast<float>(FSMUtil::getAnimationTimeMake(m_kind, type)) / 1000;
        tapped->iconAniSuccess(m_streak, isLast ? seconds : seconds / 2, isLast);
    }
    if (!isLast) orderStep(step + 1);
}

// --- Gauges

void FurnitureFuncMake::createGauges() {
    // Type step + 2 must agree with kFirstGauge in selectedIconMake.
    for (int step = 0; step < 3; ++step)
        if (Ptr<CIconCircularProgress>& one = m_gauges[static_cast<size_t>(step)]; !one)
            one = CIconFunitureMakeMng::sharedMng()->createIconCircularProgress(step + 2, this);
}

void FurnitureFuncMake::showIconMake(bool visible) {
    if (visible) createGauges();
    for (const auto& one : m_gauges)
        if (one) one->setVisible(visible);
}

void FurnitureFuncMake::zoomIcon(CIconCircularProgress* one, bool big) {
    if (one) one->run(act::scaleTo(0.2f, big ? 0.7f : 0.4f));
}

void FurnitureFuncMake::iconMoveNext() {
    for (const auto& one : m_gauges)
        if (one) one->run(act::easeIn(act::moveBy(0.3f, {-32, 0}), iconEase()));
}

void FurnitureFuncMake::removeIconAll() {
    // Emptying the entries lets createGauges make new ones later.
    for (auto& one : m_gauges) {
        if (one) CIconFunitureMakeMng::sharedMng()->removeIconCircularProgress(one);
        one = nullptr;
    }
}
