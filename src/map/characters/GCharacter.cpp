/*
 * Runs a person on the map from creation to removal, and above all his talk. Remarks pass through
 * m_talk: RunMentTimer decides when, CreateMent fills in what is missing, startChat picks a shared
 * line and asks the partner to answer, and the scene shows the balloon. An answer waits in the
 * same m_talk, put there by CreateMentReply, until it is due. Name tag and chair back are extras
 * that can be added and taken away at any time.
 */
#include "map/characters/GCharacter.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/Letters.h"
#include "core/cKivoSprite.h"
#include "data/staff/ServiceMentManager.h"
#include "engine/Random.h"
#include "map/CNameBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/Furniture.h"
#include "map/furniture/OccupyPos.h"
#include "map/people/NpcAI.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerClock.h"

namespace {

constexpr int kNicknameLetters = 10;
constexpr int kTalkBalloons = 50;                      // a talk balloon's kind is this and the speech type
constexpr int kSeats = 226;                            // the furniture kind whose back covers who sits on it
constexpr int kOverBody = 415;                         // z

GCharacterManager* people() { return GameScene::sInstance ? GameScene::sInstance->getM_charManager() : nullptr; }

}  // namespace

bool GCharacter::init(int index, int sex, int npcType, int playerType, int job) {
    const GameScene* scene = GameScene::sInstance;
    m_charIndex = index;
    m_sex = sex;
    m_npcType = npcType;
    m_playerType = playerType;
    m_job = job;
    m_ai = Ptr<NpcAI>::adopt(new NpcAI(this));
    // The guests of a shop that has just opened come many at a time.
    const bool dressesInBackground = isGuest() && scene && !scene->m_clerksCreated;
    m_kivoCharacter = Ptr<CkivoCharacter>::adopt(new CkivoCharacter(this, dressesInBackground));
    // An intruder's job replaces the one passed in, and his mind is told of it; this needs m_ai to
    // exist already.
    if (npcType == npcIntruder) {
        m_job = jobIntruder;
        m_ai->setM_FSM(npcType, m_job);
    }
    if (npcType == npcIntruder || npcType == npcIdle) m_ai->m_curAIWork = NpcAI::kVisits;
    return true;
}

GCharacter::~GCharacter() {
    startDying();
    removeStateBalloon();
    if (Node* sprite = m_mapSprite.get()) sprite->removeFromParent();
}

GameIsoSprite* GCharacter::getIso_Sprite() { return m_kivoCharacter; }

// Straight-line length of the step difference: 3 and 4 steps give 5.
float GCharacter::getRemainDist() const {
    const IntPoint steps = KivoUtility::arcShiftPos(currentCell(), targetCell());
    return std::hypot(static_cast<float>(steps.x), static_cast<float>(steps.y));
}

void GCharacter::SetIdleAnimation() { m_kivoCharacter->setAnimation(0, 0, CkivoCharacter::kEndless, false, false); }

// --- Talk

void GCharacter::initMent() { m_talk = {.allowed = m_talk.allowed}; }

void GCharacter::removeStateBalloon() {
    CStateBalloon* balloon = m_stateBalloon.get();
    // Cleared first, so that the character no longer points to the balloon while the scene deletes
    // it.
    m_stateBalloon = nullptr;
    if (balloon && GameScene::sInstance) GameScene::sInstance->DeleteStateBalloonDirect(balloon);
}

// A kind already waiting in m_talk, as with a reply, wins over the argument. Otherwise 0 asks the
// mind, whose type 3 becomes kind 53; type 0 means nothing to say and returns false.
bool GCharacter::CreateMent(int kind) {
    if (!m_talk.allowed) return false;
    if (m_talk.kind == 0 && kind == 0) {
        const int type = m_ai->getMentType();
        if (type == 0) return false;
        m_talk = {.allowed = true, .kind = type + kTalkBalloons, .sex = m_sex};
    } else if (m_talk.kind == 0) {
        m_talk.kind = kind;
    }
    if (!m_talk.isReply) startChat();
    // The copy is needed because initMent wipes everything but the permission.
    const Talk talk = m_talk;
    initMent();
    removeStateBalloon();
    if (GameScene* scene = GameScene::sInstance)
        scene->AddStateBalloonWithKind(talk.kind, this, false, talk.line, talk.isReply, talk.sex, -1);
    return true;
}

// Some remarks are answered; then the line is chosen now, so that both speak of the same.
void GCharacter::startChat() {
    auto* remarks = ServiceMentManager::getInstance();
    const int type = m_talk.kind - kTalkBalloons;
    const int partner = remarks->getChatMentPartner(type);
    if (partner == ServiceMentManager::kNobody || !people()) return;
    // With a clerk as partner the lines are looked up by the speaker's own sex, otherwise by the
    // sex in m_talk. Four lines give a number from 0 to 3; with none the line stays as it was.
    const auto lines = remarks->getListByKind(type, partner == ServiceMentManager::kClerk ? m_sex : m_talk.sex);
    if (!lines.empty()) m_talk.line = engine::randomBetween(0, static_cast<int>(lines.size()) - 1);
    if (partner == ServiceMentManager::kClerk)
        people()->CreateMentToClerk(this, m_talk.kind, m_talk.line, m_talk.sex);
    else if (const GCharacter* guest = m_ai->m_partner.get())
        people()->CreateMentToGuest(guest->getM_charIndex(), m_talk.kind, m_talk.line, m_talk.sex);
}

// Overwrites whatever was waiting, but keeps the permission. The reply mark later makes CreateMent
// skip startChat, so an answer does not call for another answer.
void GCharacter::CreateMentReply(int kind, int delay, int line, int sex) {
    m_talk = {.allowed = m_talk.allowed,
              .isReply = true,
              .due = KivoUtility::getCurrentTime() + delay,
              .kind = kind,
              .line = line,
              .sex = sex};
}

void GCharacter::RunMentTimer() {
    if (m_talk.isReply) {
        // The 0 is no request to the mind here, since the reply has its kind. While talk is not
        // allowed the reply stays and is tried again at the next call.
        if (m_talk.due <= KivoUtility::getCurrentTime()) CreateMent(0);
        return;
    }
    // One after another, and everybody has the same chance.
    auto* player = PlayerClock::sharedData();
    if (player->speechWindowActive || !m_talk.allowed || !people()) return;
    // With 20 people each call has a chance of 1 in 20; the lower bound of 1 keeps the range valid
    // when the count is 0. Replies do not pass through this draw.
    if (engine::randomBetween(1, std::max(1, people()->getM_currTotCharNum())) != 1) return;
    if (CreateMent(0)) player->CreateMentTimer();
}

// --- The name tag

void GCharacter::setM_NickName(const std::string& name) {
    m_nickname = firstLetters(name, kNicknameLetters);
    m_nicknameWidth = 0;
    // Measured on the shortened name. Letters of three bytes or more count 2: four one-byte
    // letters and three three-byte ones give 10.
    for (const std::string_view letter : letters(m_nickname)) m_nicknameWidth += letter.size() > 2 ? 2 : 1;
}

void GCharacter::addNicknameBalloon() {
    if (m_npcType != npcClerk) return;
    m_nameBalloon = make<CNameBalloon>();
    m_nameBalloon->BalloonWithName(this);
}

void GCharacter::deleteNicknameBalloon() {
    if (m_nameBalloon && GameScene::sInstance) GameScene::sInstance->DeleteNameBalloon(m_nameBalloon);
    m_nameBalloon = nullptr;
}

// --- On a chair

void GCharacter::showChairBack(bool show) {
    // Only chairs of one kind, facing 2 or 3, get a back. It hangs on the body, so it moves with
    // the person, and calling again while it shows changes nothing.
    if (!show) {
        if (m_chairBack) m_kivoCharacter->remove(m_chairBack);
        m_chairBack = nullptr;
        return;
    }
    if (m_chairBack) return;
    const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosByCharacterID(m_charIndex);
    const Furniture* chair = place ? CFurnitureMng::sharedMng()->getFurniture(place->furnitureId) : nullptr;
    if (!chair || chair->getKind() != kSeats) return;
    const int direction = chair->getDirection();
    if (direction != 2 && direction != 3) return;
    m_chairBack = KivoUtility::initKivoSpriteDown(
        KivoUtility::getResourceFilePath("/Furniture", MakeStr("Furniture%dB.png", chair->imageNumber())));
    // Without a picture m_chairBack stays null, so a later call tries again.
    if (!m_chairBack) return;
    m_chairBack->setScale(5 / 7.f);
    // One picture serves both directions: 3 mirrors it and places it at 29 instead of 21.
    m_chairBack->setFlipX(direction == 3);
    m_chairBack->setPosition(direction == 3 ? 29 : 21, 21);
    m_kivoCharacter->add(m_chairBack, kOverBody);
}
