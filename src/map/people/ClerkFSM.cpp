/*
 * Gives clerks their shared behaviour: asking the player for affection, and the small acts of
 * working at a machine. Asking interrupts the clerk's own work: `startActionAskLove` saves his
 * state, `actionAskLove` moves on one step at a time, and `endAskLove` restores it.
 * `m_askLoveResult` carries the player's answer from outside into these steps and has to stay
 * unchanged until the thanks are over. The machine helpers tell a missing place by false and
 * ignore a missing machine.
 */
#include "map/people/ClerkFSM.h"

#include "core/News.h"
#include "core/Order.h"
#include "data/recipes/RecipeManager.h"
#include "data/staff/LoveDegreeManager.h"
#include "map/FloorCalls.h"
#include "map/FloorNews.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/WorkCommand.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerClock.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"
#include "ui/Tags.h"

namespace {

// Steps of `actionAskLove`.
enum AskLove { kBeginsToAsk, kHopesForTap, kIsAnswered, kGivesUp, kIsThankful, kThanks };

}  // namespace

// --- Affection

bool ClerkFSM::getEnableAskLove() const {
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkData(index());
    if (QuestBook::getInstance()->IsOnTutorial(-1, -1) || !isIdle() || m_ai.m_askLoveResult != NpcAI::kAsksNothing ||
        !clerk)
        return false;
    const auto* degrees = LoveDegreeManager::getInstance();
    // Below the top level he may ask whatever his points; at the top level only while its points
    // aren't full.
    return clerk->m_loveLevel < degrees->getMaxLevel() ||
           clerk->m_lovePoints < degrees->getMaxPoint(clerk->m_loveLevel);
}

// The state must be saved before `enter` replaces it, since `endAskLove` goes back to it.
void ClerkFSM::startActionAskLove() {
    saveState();
    enter(m_askLoveState);
}

void ClerkFSM::actionAskLove() {
    constexpr int kWish = 32, kPatience = 10000;  // balloon, milliseconds
    switch (m_AIStep) {
        case kBeginsToAsk:
            m_ai.m_askLoveResult = NpcAI::kAsks;
            removeBalloon();
            play(m_askAction);
            allowSpeech(false);
            showBalloon(kWish, true);
            wait(kPatience);
            return go(kHopesForTap);
        case kHopesForTap:
            // `kTapped` is 4 here, the number of this class, even for a subclass that has its own.
            if (frontEvent() == kTapped) {
                // Clearing the events keeps this tap from being taken for another one later.
                removeAllEvent();
                scene().onStartAskLoveDegree(ClerkInven::getInstance()->getClerkData(index()));
                go(kIsAnswered);
            } else if (hasWaited()) {
                m_ai.m_askLoveResult = NpcAI::kNoAnswer;
                go(kGivesUp);
            } else {
                return;
            }
            return again();
        case kIsAnswered:
            // The answer is tested before the popup, so it counts even if the popup has already
            // closed.
            if (m_ai.m_askLoveResult >= NpcAI::kGoodAnswer && m_ai.m_askLoveResult <= NpcAI::kBadAnswer)
                return takeAnswer();
            if (KivoUtility::isPopupFromTagInGameScene(Tag::affection)) return;
            m_ai.m_askLoveResult = NpcAI::kNoAnswer;  // the player has left without one
            return go(kGivesUp);
        case kThanks: return thankPlayer();
        case kGivesUp:
            play(0);
            return endAskLove();
        case kIsThankful:
            if (hasPlayed()) endAskLove();
            return;
        default:
            return;
    }
}

namespace {

struct Reward {
    int gold, exp, love;
};

Reward rewardOf(const NpcAI& clerk) {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const Reward rewards[] = {{rules.m_AdviceReward_gold1, rules.m_AdviceReward_exp1, rules.m_AdviceReward_love1},
                              {rules.m_AdviceReward_gold2, rules.m_AdviceReward_exp2, rules.m_AdviceReward_love2},
                              {0, 0, 0}};
    // The answer is counted from `kGoodAnswer`: that one has index 0 and gets the first reward,
    // the next has index 1 and gets the second, and index 2 gets nothing.
    return nearest(rewards, clerk.m_askLoveResult - NpcAI::kGoodAnswer);
}

}  // namespace

// Books the reward, while `thankPlayer` only shows it. Moving on to `kThanks` at once keeps it
// from being booked twice.
void ClerkFSM::takeAnswer() {
    const Reward reward = rewardOf(m_ai);
    earn(reward.gold, reward.exp);
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkData(index());
    if (reward.love > 0 && clerk) server::addLove(clerk->m_clerkId, reward.love);
    go(kThanks);
}

void ClerkFSM::thankPlayer() {
    constexpr int kBeforeBalloons = 21;  // those of his thanks
    // The reward is worked out again from the same answer, so `m_askLoveResult` may not be reset
    // before this step.
    const Reward reward = rewardOf(m_ai);
    drop(reward.gold, reward.exp);
    if (reward.love > 0)
        EffectManager::sharedMng()->addEffectActionLovedegree(&scene(), reward.love, overHead(), {-12, -5});
    removeBalloon();
    showBalloon(m_ai.m_askLoveResult + kBeforeBalloons, false);
    play(0);
    go(kIsThankful);
}

void ClerkFSM::endAskLove() {
    removeBalloon();
    allowSpeech(true);
    PlayerClock::sharedData()->askLoveActive = true;  // somebody else may ask now
    // `getEnableAskLove` refuses him until this is back to `kAsksNothing`.
    m_ai.m_askLoveResult = NpcAI::kAsksNothing;
    // Comes last, because it gives up the asking state that the lines above still clean up.
    resumeState();
}

// --- Machines

bool ClerkFSM::walkToPiece(int furnitureId) {
    // False means no place was found; the caller stays in its step and asks again later.
    const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosForAIByFurniture(furnitureId, index());
    return place && walkToStand(*place);
}

bool ClerkFSM::walkBackToPiece(int furnitureId) {
    const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosByFurniture(furnitureId, index());
    return place && walkToStand(*place);
}

void ClerkFSM::startWork(FurnitureFuncMake* machine) {
    if (!machine) return;
    machine->m_isInUse = true;
    machine->m_workerCharacter = index();
}

void ClerkFSM::leaveMachine(const WorkCommand& command) {
    CFurnitureMng::sharedMng()->setOccupyPosFreeByFurniture(command.furniture);
    leaveFurniture();
}

// Part 0 stands for empty hands, so null takes away what he held.
void ClerkFSM::hold(const RecipeData* recipe) {
    constexpr int kHands = 15;
    body().setClothesWithSubParts(kHands, recipe ? recipe->partsNum : 0);
}

void ClerkFSM::playMake(const FurnitureFuncMake* machine, int commandType) {
    if (machine) play(FSMUtil::getAnimationMake(machine->getKind(), commandType));
}

// Must be paired with `endGame`: the making mode belongs to the scene, and `isPlayerMaking` stays
// true for all clerks until it is switched off.
void ClerkFSM::startGame(const RecipeData* recipe) {
    scene().zoomAtMapCharacter(&me(), 1.8f, {0, -100});
    scene().setIsMakingMode(true);
    news::tell(MakingBegins{recipe});
}

bool ClerkFSM::isPlayerMaking() { return scene().isMakingMode(); }

// Undoes `startGame` in the same order: view, mode, then the news, so whoever hears it finds the
// mode already off.
void ClerkFSM::endGame() {
    scene().zoomAtMapCharacter(&me(), scene().defaultScale(), {0, -80});
    scene().setIsMakingMode(false);
    news::tell(MakingEnds{});
}
