// What a guest wants of the player, who has some seconds to tap him: a favour, advice, or a good word for a stand.
// Afterwards he goes on with what he did.
#include <optional>

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/Player.h"
#include "data/quests/QuestKind.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/FloorCalls.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/SellingManager.h"
#include "state/KivoRuleData.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "ui/Tags.h"

namespace {

// Balloons.
constexpr int kWantsFavour = 19, kPraised = 21, kIgnored = 22, kWantsBread = 23, kWantsAdvice = 24, kPleased = 25,
              kContent = 26, kUnhappy = 27;

constexpr int kAdviceTutorial = 5, kFavourTutorial = 6;
constexpr int kShrugs = 170;

const KivoRuleData& rules() {
    return *KivoRuleData::sharedData();
}
bool isTeaching(int tutorial) {
    return QuestBook::getInstance()->IsOnTutorial(tutorial, -1);
}

// Steps of each talk.
enum Talk { kAsks, kHopes, kIsHeard, kIsUnheard, kEndsTalk, kIsPraised, kToStand, kThanks, kThanksWithPresent };

}  // namespace

// More signs would hide the stands.
bool GuestFSM::canAsk() const {
    // The states from kUnexpected1 to kAskAdvice are compared as a range, so a state placed
    // between them would count as asking too. Two guests with a sign leave room for a third; three
    // leave none.
    constexpr int kMostAtOnce = 3;
    const auto people = scene().getM_charManager()->getM_charInstance();
    return std::ranges::count_if(people, [](const auto& one) {
               const int state = one->ai()->getM_AIState();
               return one->getM_npcType() == npcGuest && state >= kUnexpected1 && state <= kAskAdvice;
           }) < kMostAtOnce;
}

void GuestFSM::askPlayer() {
    // Saved before enter() replaces the state, because endTalk() goes back to it. Queued events
    // are dropped, as hasHoped() looks at the front of the queue and an old event there would hide
    // the tap or pass for it.
    saveState();
    removeAllEvent();
    constexpr int kFavours = 6;
    constexpr State kTalks[] = {kUnexpected1, kUnexpected2, kAskAdvice};
    m_ai.m_interaction = engine::randomBetween(1, kFavours);
    enter(*pick(kTalks));
}

void GuestFSM::waitForTap(int balloon, int itemId) {
    removeBalloon();
    play(0);
    allowSpeech(false);
    showBalloon(balloon, true, itemId);
    wait(rules().m_wait_accident);
    go(kHopes);
}

// While somebody teaches the player, or tells him a story, he can tap nobody.
bool GuestFSM::hasHopedInVain() {
    // The wait is set anew on each call during a lesson or story, so that time does not count
    // against the player; afterwards the full m_wait_accident still lies ahead.
    if (player::isInLesson() || StoryDataManager::getInstance()->getIsStory()) wait(rules().m_wait_accident);
    return hasWaited();
}

// True once the step has changed to kIsHeard or kIsUnheard, so that the caller can go on with
// again(). The tap is checked before the time, so a tap at the last moment still counts. With a
// lesson other than 0, the talk cannot end unheard while that tutorial runs.
bool GuestFSM::hasHoped(Event tap, int lesson) {
    if (frontEvent() == tap)
        go(kIsHeard);
    else if (hasHopedInVain() && !(lesson && isTeaching(lesson)))
        go(kIsUnheard);
    else
        return false;
    return true;
}

// Action and balloon start together here; the step in `next` then waits for hasPlayed() before it
// moves on.
void GuestFSM::react(int action, int balloon, int next) {
    constexpr int kLoops = 2;
    removeBalloon();
    playAnew(action, kLoops);  // the balloon shows until then
    showBalloon(balloon, false);
    go(next);
}

void GuestFSM::endTalk() {
    removeBalloon();
    allowSpeech(true);
    m_ai.m_adFurObjId = -1;
    resumeState();
}

// --- A favour

void GuestFSM::actionUnexpected1() {
    constexpr int kFirstKind = 1, kLastKind = 6;
    const int kind = m_ai.m_interaction;
    switch (m_AIStep) {
        case kAsks:
            if (kind >= kFirstKind && kind <= kLastKind) return waitForTap(kWantsFavour);
            removeBalloon();
            return go(kEndsTalk);
        case kHopes:
            if (hasHoped(kIsHelped, kFavourTutorial)) again();
            return;
        case kIsHeard:
            give(rules().m_accident_reward_gold, rules().m_accident_reward_exp);
            if (!isTeaching(kFavourTutorial)) news::tell(Deed{questFavour, kind});
            return react(0, kPleased, kEndsTalk);
        case kIsUnheard:
            return react(0, kIgnored, kEndsTalk);
        case kEndsTalk:
            if (hasPlayed()) endTalk();
            return;
        default:
            return;
    }
}

// --- A stand advertises what lies on it

void GuestFSM::actionUnexpected2() {
    switch (m_AIStep) {
        case kAsks: {
            const int id = SellingManager::getInstance()->selling_getRandomStandSell(jobAny);
            const auto* stand = dynamic_cast<FurnitureFuncStand*>(CFurnitureMng::sharedMng()->getFurniture(id));
            // No sign has been shown yet, so without a stand he returns straight to the saved
            // state and endTalk() has nothing to undo.
            if (id <= 0 || !stand) return resumeState();
            m_ai.m_adFurObjId = id;
            return waitForTap(kWantsBread, stand->recipeId());
        }
        case kHopes:
            if (hasHoped(kIsConfirmed)) again();
            return;
        case kIsHeard:
            give(rules().m_accident_reward_gold, rules().m_accident_reward_exp);
            return react(0, kPraised, kIsPraised);
        case kIsUnheard:
            return react(kShrugs, kIgnored, kEndsTalk);
        case kEndsTalk:
            if (hasPlayed()) endTalk();
            return;
        case kIsPraised:
            if (hasPlayed()) walkToAdvertised();
            return;
        case kToStand:
            if (hasArrived()) browse();
            return;
        default:
            return;
    }
}

void GuestFSM::walkToAdvertised() {
    removeBalloon();
    allowSpeech(true);
    OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosByFurniture(m_ai.m_adFurObjId, -1);
    if (!place) return go(kEndsTalk);
    if (place->point == me().currentCell()) return endTalk();
    me().m_seatFacing = place->face;
    // -1 marks a free place. If another has it, he still walks there but leaves that claim alone.
    if (place->occupant == -1) place->occupant = index();
    walkTo(place->point);
    // From here he does not return to what he did before: kToStand ends in browse(), not in
    // endTalk(), so the saved state goes together with the stand's number.
    m_ai.m_savedAIState = m_ai.m_savedAIStep = m_ai.m_adFurObjId = -1;
    go(kToStand);
}

// --- Advice

void GuestFSM::actionAskAdvice() {
    switch (m_AIStep) {
        case kAsks:
            // This kAsks is NpcAI's, not the step of the same name. It wipes the answer of an
            // earlier talk, which takeAdvice() would otherwise take for a new one.
            m_ai.m_touchState = NpcAI::kAsks;
            return waitForTap(kWantsAdvice);
        case kHopes:
            if (!hasHoped(kIsAdvised, kAdviceTutorial)) return;
            // The step set by hasHoped() tells a tap from a timeout. The advice is started before
            // again(), since takeAdvice() reads a missing popup as a player who has left.
            if (m_AIStep == kIsHeard) scene().onStartAskAdvice(&me());
            else m_ai.m_touchState = NpcAI::kNoAnswer;
            return again();
        case kIsHeard:
            return takeAdvice();
        case kThanks:
        case kThanksWithPresent: return thankForAdvice();
        case kIsUnheard:
            play(0);
            return endTalk();
        case kEndsTalk:
            if (hasPlayed()) endTalk();
            return;
        default:
            return;
    }
}

namespace {

struct Answer {
    int gold, exp, balloon;
};

// The rows follow NpcAI's numbers from kGoodAnswer up: that value itself gives row 0, and the
// value two above it gives row 2, which pays nothing. A state without a row gives nullopt, which
// takeAdvice() treats as not answered yet.
std::optional<Answer> answerTo(const NpcAI& guest) {
    const Answer answers[] = {{rules().m_AdviceReward_gold1, rules().m_AdviceReward_exp1, kPleased},
                              {rules().m_AdviceReward_gold2, rules().m_AdviceReward_exp2, kContent},
                              {0, 0, kUnhappy}};
    const Answer* answer = at(answers, guest.m_touchState - NpcAI::kGoodAnswer);
    return answer ? std::optional(*answer) : std::nullopt;
}

}  // namespace

void GuestFSM::takeAdvice() {
    const auto answer = answerTo(m_ai);
    if (!answer) {
        // While the advice or critic popup is open he stays in kIsHeard and looks for the answer
        // again on the next turn.
        const bool isTalking =
            KivoUtility::isPopupFromTagInGameScene(Tag::advice) || KivoUtility::isPopupFromTagInGameScene(Tag::critic);
        if (!isTalking) go(kIsUnheard);  // the player has left without one
        return;
    }
    earn(answer->gold, answer->exp);
    go(kThanks);
    // A bad answer gets no roll. Otherwise, with a chance of 30, a roll of 29 brings the present
    // and a roll of 30 leaves him at kThanks.
    if (m_ai.m_touchState == NpcAI::kBadAnswer || randomPercent() >= rules().m_gift_drop_chance) return;
    server::addGuestsGift();
    go(kThanksWithPresent);
}

void GuestFSM::thankForAdvice() {
    // Worked out again from m_touchState, which therefore has to stay unchanged since
    // takeAdvice(). The step is read below before react() moves it on to kEndsTalk.
    const Answer answer = answerTo(m_ai).value_or(Answer{0, 0, kContent});
    drop(answer.gold, answer.exp);
    if (m_AIStep == kThanksWithPresent)
        EffectManager::sharedMng()->addEffectActionNpcGift(&scene(), 1, overHead(), {-5, -20});
    react(0, answer.balloon, kEndsTalk);
}
