/*
 * Lets the player tap an intruder for gold and now and then energy, until a number of taps or a
 * four-second gauge ends it. The constructor copies what it needs of the intruder, and
 * createControl builds the picture and starts the gauge. Each tap books its reward at once through
 * addReward. Taps and gauge both end in leave, which acts once, shows the total and sends the
 * intruder running. Between onEnter and onExit the floor's interface is told that the game is on.
 */
#include "screens/games/PopupIntruder.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/staff/NpcManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerEarnings.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/TourStop.h"

namespace act = engine::act;

namespace {

// What an intruder does and wears, and how quests count him.
struct Kind {
    int job, ownerAct, act, costume, quest;
};
// Job 21, for instance, wears costume 1 and counts as quest number 2.
constexpr Kind kKinds[] = {{19, 735, 740, 0, 1}, {21, 735, 740, 1, 2}, {22, 735, 740, 2, 3}, {23, 735, 740, 3, 4}};

// An unknown job isn't refused: it gets action 0, costume 0 and quest 0, so the window also works
// without an intruder.
Kind kindOf(int job) {
    const Kind* known = firstOf(kKinds, [job](const Kind& one) { return one.job == job; });
    return known ? *known : Kind{job, 0, 0, 0, 0};
}

constexpr Color kCaption{255, 243, 162, 255};

// Scatters the drops up to 50 to the side and 25 up or down, so that they don't fall on one spot.
Point nearby() {
    return {static_cast<float>(engine::randomBetween(-50, 50)), static_cast<float>(engine::randomBetween(-25, 25))};
}

CkivoCharacter* addFigure(Node* parent, const std::vector<int>& clothes, int action, Place place) {
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(0, action, false);
    figure->setSetClothes(CkivoCharacter::lookOf(clothes, {}));
    figure->setScale(1.3f);
    return put(figure, parent, place, {0, 0});
}

}  // namespace

// The position is copied once and serves for all drops. With a null intruder the index and the job
// stay -1.
PopupIntruder::PopupIntruder(const GCharacter* intruder) {
    if (intruder) {
        m_intruder = intruder->getM_charIndex();
        m_job = intruder->m_job;
        m_at = intruder->getM_kivoCharacter()->position();
    }
    load("UI_Resources_Q/Xml/care.xml");
    addText(this, textOf("DESC_RIVAL_GETOUT"), part(0.5, 0.92), {.size = 14, .color = kCaption, .outline = 1});
    // After load, because the figures are hung on m_picture, which createControl sets.
    addFigures(m_job);
    addStrip(this, "UI_Resources_Q/Image_Care/img_click", {.columns = 2}, part(0.68, 0.22));
}

void PopupIntruder::createControl(UIResource* r) {
    constexpr float kSeconds = 4;
    if (r->id == "user_img") {
        m_picture = createSprite("user_img");
    } else if (r->id == "hit_sprite") {
        m_flash = createSprite("hit_sprite");
        if (m_flash) m_flash->setOpacity(0);
    } else if (r->id == "gauge_img") {
        auto* bar = KivoUtility::progressWithFile("UI_Resources_Q/Image_Care/gauge");
        // The gauge is the clock as well: the call to leave is the last part of its sequence. If
        // the bar can't be placed, the taps alone end the game.
        if (!put(bar, this, points(r->position.x, r->position.y), {0, 0})) return;
        bar->setMidpoint({0, 0.5f});
        bar->run(act::sequence({act::gauge(kSeconds, 0, 100), act::call({this, &PopupIntruder::leave})}));
    } else {
        createSprite(r->id.c_str());
    }
}

void PopupIntruder::addFigures(int job) {
    constexpr int kOwner = 0;
    const Kind kind = kindOf(job);
    // Clothes for the case that the table has no owner; his own replace them all.
    std::vector<int> look{2, 2, 0, 2, 2, 2, 0, 1};
    if (const NpcData* owner = NpcManager::getInstance()->getItemByNpcID(kOwner))
        look.assign(owner->clothes.begin(), owner->clothes.end());
    addFigure(m_picture, look, kind.ownerAct, part(0.42, 0.2));
    addFigure(m_picture, KivoRuleData::sharedData()->getM_intruder_clothes(kind.costume), kind.act, points(25, 14));
}

// A tap anywhere counts.
bool PopupIntruder::onTouchBegan(Touch&) {
    constexpr int kHit = 37;
    // Once it is over, the tap is still taken, but earns nothing.
    if (m_isOver) return true;
    run(act::sequence({act::scaleTo(0.08f, 1.04f), act::scaleTo(0.08f, 1)}));
    if (m_flash) {
        // A fast tap cuts off the flash of the one before, so the new one starts at full
        // brightness.
        m_flash->stopActions();
        m_flash->setOpacity(255);
        m_flash->run(act::together({act::fadeOut(0.15f), act::scaleTo(0.15f, 1.1f)}));
    }
    playSound(kHit);
    addReward();
    // The reward comes before the count, so the last tap pays too: with a limit of 10, the tenth
    // is rewarded and then ends the game.
    if (++m_taps >= KivoRuleData::sharedData()->m_intruder_max_touch) leave();
    return true;
}

void PopupIntruder::addReward() {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    GameScene* floor = KivoUtility::getGameScenePtr();
    EffectManager::sharedMng()->addEffectActionGold(floor, rules.m_intruder_gold, m_at, nearby());
    // Booked tap by tap; m_gold just keeps the sum for the effect in leave.
    PlayerEarnings::sharedData()->saveSaveActivity(rules.m_intruder_gold, 0);
    m_gold += rules.m_intruder_gold;
    // The limit is tested first and counts for this window alone. At a rate of 30, a draw of 29
    // gives energy and a draw of 30 doesn't.
    if (m_energy >= rules.getM_goblinTicketDropMax() || randomPercent() >= rules.getM_goblinTicketDropRate()) return;
    EffectManager::sharedMng()->addEffectActionAP(floor, 1, m_at + nearby());
    KivoSendDataUser::callGetActionPoint(1, false);
    ++m_energy;
}

void PopupIntruder::leave() {
    constexpr int kRuns = 760;
    // The gauge may run out just after the last tap, or the other way round; the exchange lets the
    // first caller through and turns the second away.
    if (std::exchange(m_isOver, true)) return;
    if (m_gold > 0) {
        constexpr Point kMiddle{320, 180};
        EffectManager::sharedMng()->addEffectGold(KivoUtility::getGameScenePtr(), m_gold, kMiddle);
    }
    // He may have left meanwhile. Then there is nobody to send away, and the quest isn't told
    // either.
    if (GCharacter* intruder = shopfloor::character(m_intruder)) {
        intruder->setM_delayTime(KivoUtility::getCurrentTime());
        intruder->ai()->m_curAIWork = NpcAI::kSentAway;
        // The step goes back to 0 after the work has changed, so that being sent away starts from
        // its beginning.
        intruder->ai()->setM_AIStep(0);
        intruder->ai()->m_moveAniBase = kRuns;
        news::tell(Deed{questIntruder, kindOf(m_job).quest});
    }
    constexpr float kStillTaps = 0.8f;  // he who hasn't seen yet that it is over
    if (GameScene* floor = KivoUtility::getGameScenePtr())
        shield(floor, Z::top)->run(act::sequence({act::delay(kStillTaps), act::removeSelf()}));
    BackToGamePlay();
}

// Meanwhile the floor behind takes no taps.
void PopupIntruder::onEnter() {
    UISwallowPopup::onEnter();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->getGameUI()->setIntruderGame(true);
}

void PopupIntruder::onExit() {
    // Mirrors onEnter in reverse: the floor is given back before the base class leaves.
    stopActions();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->getGameUI()->setIntruderGame(false);
    UISwallowPopup::onExit();
}

// Opened without an intruder, it still pays for taps, but leave finds nobody to send off.
static TourStop stop{"intruder", [] { return openPopup(new PopupIntruder(nullptr)); }};
