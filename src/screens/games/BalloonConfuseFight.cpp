/*
 * Runs the tapping game of a fight. Touches are listened for from the moment the node enters the
 * scene, but count only between startTouchAction and finish. The turn ends by its timer or by
 * enough taps, whichever comes first, and both ways lead through finish, which calls back whoever
 * started it.
 */
#include "screens/games/BalloonConfuseFight.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/ShopFloor.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerEarnings.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"

void BalloonConfuseFight::onEnter() {
    UIBase::onEnter();
    KivoUtility::addTouchListener(this, true);
}

void BalloonConfuseFight::startTouchAction(Callback<> ended) {
    namespace act = engine::act;
    constexpr float kSeconds = 3;
    m_ended = std::move(ended);
    m_isRunning = true;
    addPicture(this, "UI_Resources_Q/Image_fight/fight_bar_bg.png", points(0, -50));
    if (auto* bar = put(KivoUtility::progressWithFile("UI_Resources_Q/Image_fight/fight_bar.png"), this, points(0, -50),
                        {0.5f, 0.5f}, 100)) {
        bar->setMidpoint({0, 0.5f});
        // The bar fills from the left in the same time as the timer below, so it is full when the
        // turn ends.
        bar->run(act::gauge(kSeconds, 0, 100));
    }
    addStrip(this, "UI_Resources_Q/Image_fight/touch", {.columns = 2}, points(10, -10));
    once(kSeconds, {this, &BalloonConfuseFight::finish}, "turn");
}

bool BalloonConfuseFight::onTouchBegan(Touch&) {
    constexpr int kHit = 37;
    // Outside its turn the tap is left for others.
    if (!m_isRunning) return false;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const Point aside{static_cast<float>(engine::randomBetween(-50, 50)),
                      static_cast<float>(engine::randomBetween(-25, 25))};
    EffectManager::sharedMng()->addEffectActionGold(KivoUtility::getGameScenePtr(), rules.m_intruder_gold, position(),
                                                    aside);
    playSound(kHit);
    PlayerEarnings::sharedData()->saveSaveActivity(rules.m_intruder_gold, 0);
    // The tap that reaches the limit is still paid: with a limit of 10 the tenth brings gold and
    // then ends the turn.
    if (++m_taps >= rules.m_intruder_max_touch) finish();
    return true;
}

void BalloonConfuseFight::finish() {
    // Lets the ending happen once, though the timer and the last tap may both ask for it.
    if (!std::exchange(m_isRunning, false)) return;
    stopTimer("turn");
    m_isFinished = true;
    if (GCharacterManager* people = shopfloor::characters())
        for (const int fighter : m_fighters) people->changeFightersAniDie(fighter);
    removeChildren();
    // Comes last, so that the listener finds isFinished() true and the timer stopped.
    m_ended();
}
