/*
 * Runs one arena battle on a BattleField, against a rival or another player's deck. The
 * constructor adds the fighters, builds the top bar from their life, and only then starts the
 * battle. Each tick moves the clock, then the field, then the icons of the passive skills, unless
 * the battle is paused or over. The end arrives in battleEnded, or through the close button as a
 * defeat, and report sends it to the server. The lobby is hidden for as long as the stage exists.
 */
#include "screens/arena/UIArenaStage.h"

#include <algorithm>

#include "commands/arena/KivoSendDataArena.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Value.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/arena/UIArenaTopUI.h"
#include "screens/battle/BattleField.h"
#include "state/KivoRuleData.h"
#include "state/RWSocialUserData.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kPhotoSize = 52;

ArenaManager& arena() { return *ArenaManager::getInstance(); }
MercenaryStatManager& stats() { return *MercenaryStatManager::getInstance(); }

// Without a lobby on the floor, as may be the case on a tour, this does nothing.
void showLobby(bool visible) {
    if (auto* lobby = findOnFloor<UIArenaLobby>()) lobby->setVisibleLobby(visible);
}

// An enemy is built just like one of the player's own fighters and then put on the other side.
BattleObjectData enemyOf(const sMERCENARY& hero, int localIndex, const std::function<int(int)>& statOf) {
    BattleObjectData fighter = fighterOf(hero, localIndex, statOf);
    fighter.isAlly = false;
    return fighter;
}

Node* photoOf(int64_t member) { return UserPhotoManager::getInstance()->getUserPhoto(member, kPhotoSize, true); }

}  // namespace

// Only one of the two opponents is looked up, by whether rival is kOtherPlayer. Both are plain
// pointers to records that the stage does not own, and either may be null.
UIArenaStage::UIArenaStage(const std::vector<int>& deck, int rival)
    : m_rival(rival == kOtherPlayer ? nullptr : arena().getRivalDataByEntryNumber(rival)),
      m_target(rival == kOtherPlayer ? arena().getTargetData() : nullptr) {
    constexpr int kBeginSound = 100;
    m_hasShade = false;
    playSound(kBeginSound);
    showLobby(false);
    m_field =
        make<BattleField>("UI_Resources_Q/Image_World/arena_field",
                          BattleRules{.skillsLookAtTarget = false, .enemiesAreHeroes = true}, BattleField::kArena);
    m_field->onEnd({this, &UIArenaStage::battleEnded});
    add(m_field);
    // The fighters must be complete before addTopBar, which takes the life of each side at that
    // moment as a full gauge.
    addFighters(deck);
    load("UI_Resources_brask/Xml/arena_stage.xml");
    addTopBar();
    // The handler uses m_top, so it is set after addTopBar. The battle starts after that, and the
    // tick, which needs m_top too, comes last.
    m_field->onHit(
        {this, [this] { m_top->showHp(m_field->battle().hpOf(kAllies), m_field->battle().hpOf(kEnemies)); }});
    m_field->manager().start();
    every(0, {this, &UIArenaStage::tick}, "battle");
}

// The destructor brings the lobby back, so it returns whichever way the stage is left.
UIArenaStage::~UIArenaStage() { showLobby(true); }

UIArenaStage* UIArenaStage::open(const std::vector<int>& deck, int rival) {
    if (findOnFloor<UIArenaStage>()) return nullptr;
    auto* stage = new UIArenaStage(deck, rival);
    placeOnFloor(stage, Z::battle, Tag::arenaStage);
    return stage;
}

void UIArenaStage::addFighters(const std::vector<int>& deck) {
    constexpr int kFirstRival = 500;
    // An empty place in the deck is 0 and is passed over, as is a hero who is no longer found. A
    // deck of 12, 0, 7 brings at most two fighters.
    for (int localIndex : deck)
        if (const sMERCENARY* hero =
                localIndex < 1 ? nullptr : CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(localIndex))
            m_field->add(
                *hero,
                fighterOf(*hero, localIndex, [=](int stat) { return stats().getMercenaryTotalStat(localIndex, stat); }),
                hero->level);
    // Another player's heroes keep their own localIndex, by which getTargetStat finds their
    // values.
    if (m_target)
        for (const sMERCENARY& hero : m_target->mercenaries)
            m_field->add(
                hero,
                enemyOf(hero, hero.localIndex, [&](int stat) { return arena().getTargetStat(hero.localIndex, stat); }),
                hero.level);
    // A rival's mercenaries come from the common table by npcId and are numbered here for this
    // battle. Only slots with a record use up a number: if the second of three has none, the
    // others get 500 and 501.
    int localIndex = kFirstRival;
    if (m_rival)
        for (const _npcRivalData::Slot& slot : m_rival->slots)
            if (const sMERCENARY* hero =
                    CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(slot.npcId)) {
                const std::vector<EquipmentLevel> gear(slot.gear.begin(), slot.gear.end());
                // Level and gear come from the slot and not from the table's record, which
                // different rivals may share.
                m_field->add(*hero,
                             enemyOf(*hero, localIndex++,
                                     [&](int stat) {
                                         return stats().getRivalMercenaryTotalStat(slot.npcId, stat, slot.level, gear);
                                     }),
                             slot.level);
            }
    // These steps follow the last add, so that they cover every fighter. The bars are refreshed at
    // the end to show the raised life.
    m_field->battle().amplify(engine::toFloat(KivoRuleData::sharedData()->getAmplificationRate()));
    m_field->battle().raiseHp(kAllies);
    m_field->battle().raiseHp(kEnemies);
    m_field->refreshBars();
}

void UIArenaStage::addTopBar() {
    const auto* player = RWSocialUserData::sharedRWSocialUserData();
    const auto points = [](int score) { return textOf("ARENA_RANK_POINT", KivoUtility::getPriceString(score)); };
    const Battle& battle = m_field->battle();
    const UIArenaTopUI::Side left{player->getNickname(), points(arena().mArenaScore),
                                  arena().getArenaTierByScore(arena().mArenaScore),
                                  photoOf(RWSocialUserData::ownMember()), battle.hpOf(kAllies)};
    // The right side begins blank with tier 0, so the bar can be built even when the opponent's
    // record is not found.
    UIArenaTopUI::Side right{.name = {}, .rank = {}, .photo = {}, .hp = battle.hpOf(kEnemies)};
    if (m_rival) {
        right.name = m_rival->name;
        right.rank = MakeStr("Lv.%d", m_rival->lv);
        // A rival's record holds his tier directly, while a player's is worked out from score and
        // ranking. The target has only the deck and an id, so name and score are taken from the
        // list of opponents.
        right.tier = m_rival->rank;
        if (const sMERCENARY* first =
                CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(m_rival->slots.front().npcId))
            right.photo = KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", first->thumb,
                                                            {kPhotoSize, kPhotoSize}, {0.5f, 0.5f});
    } else if (const ArenaMatchUpData* other =
                   m_target ? arena().getMatchUpDataByID(m_target->targetUserId) : nullptr) {
        right.name = other->nickname;
        right.rank = points(other->score);
        right.tier = arena().getArenaTierByScore(other->score, other->ranking);
        right.photo = photoOf(other->memberNumber);
    }
    m_top = put(make<UIArenaTopUI>(left, right), this, part(0.5, 1), {0.5f, 1}, 10);
}

void UIArenaStage::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"): makeButton(r, {this, &UIArenaStage::onBtnX}, this); break;
        case hashStr("btn_camera"):
            m_cameraLabel = addText(makeButton(r, {this, &UIArenaStage::onBtnCamera}, this), textOf("ARENA_VIEW_FIX"),
                                    part(0.5, 0.55), {.size = 11, .maxWidth = 78});
            break;
        case hashStr("time_progress_bg"):
        case hashStr("time_progress"): break;      // the top bar has the time
        default: createSprite(r->id.c_str());
    }
}

void UIArenaStage::tick(float seconds) {
    // Paused and over stop the clock and the fighters together, so no time is lost while the
    // question about leaving is open.
    if (m_isPaused || m_isOver) return;
    m_top->reduceRemainTime(seconds);
    // The clock goes first, so that the field steps with the seconds that are left now and not
    // with those of the last tick.
    m_field->step(seconds, m_top->secondsLeft());
    showPassives();
}

// This runs on every tick but redraws only when the skills of a side differ from those shown last.
void UIArenaStage::showPassives() {
    constexpr int kTop = 157, kStep = 28, kSize = 20;
    const Battle& battle = m_field->battle();
    if (m_passives[kAllies] == battle.passiveSkills(kAllies) && m_passives[kEnemies] == battle.passiveSkills(kEnemies))
        return;
    // The icons are children of the stage, so clearing the vector alone would leave the old ones
    // on the screen.
    for (const Ptr<Node>& icon : m_passiveIcons)
        if (icon) icon->removeFromParent();
    m_passiveIcons.clear();
    for (BattleSide side : {kAllies, kEnemies}) {
        // m_passives keeps the order in which the battle gave the skills; only the copy is sorted
        // for display. If the battle gives ids 9 and 4, the member stays 9, 4 and the icons show
        // 4, 9. Sorting the member itself would make the comparison above fail on each tick and
        // rebuild the icons every time.
        auto skills = m_passives[side] = battle.passiveSkills(side);
        std::sort(skills.begin(), skills.end(), [](const MercSkill* a, const MercSkill* b) { return a->id < b->id; });
        const bool isLeft = side == kAllies;
        int y = kTop;
        for (const MercSkill* skill : skills) {
            Node* icon = put(
                KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {kSize, kSize}, {0.5f, 0.5f}),
                this, points(isLeft ? 27 : 612, y));
            // The column grows downwards, at 157, 129, 101 and so on. Names on the left begin at
            // the icon's left edge, and those on the right end at its right edge, so both stay on
            // the screen.
            y -= kStep;
            addText(icon, skill->name, points(isLeft ? 0 : kSize, 0),
                    {.size = 6, .color = engine::kWhite, .outline = 1, .anchor = {isLeft ? 0.0f : 1.0f, 1}});
            m_passiveIcons.push_back(icon);
        }
    }
}

// When the time is up, the side with more life wins.
void UIArenaStage::battleEnded(int end) {
    const Battle& battle = m_field->battle();
    // Equal life when the time is up counts as a win for the player: 500 against 500 is won.
    const bool isWon =
        end == BattleScreen::kTimeOver ? battle.hpOf(kAllies) >= battle.hpOf(kEnemies) : end == BattleScreen::kWon;
    // This stops the ticks and lets the close button leave at once. With no opponent there is
    // nothing to report and the stage closes; otherwise it stays while the winners cheer.
    m_isOver = true;
    if (!m_rival && !m_target) return BackToGamePlay();
    report(isWon, false);
    m_field->cheer(isWon ? kAllies : kEnemies);
}

// At most one of the two calls is made, since only one opponent was looked up. A fight that was
// given up is sent as lost and abandoned.
void UIArenaStage::report(bool isWon, bool isAbandoned) {
    if (m_rival) KivoSendDataArena::callRivalBattleComplete(m_rival->no, isWon, isAbandoned);
    if (m_target) KivoSendDataArena::callTargetBattleComplete(m_target->targetUserId, isWon, isAbandoned);
}

void UIArenaStage::onBtnCamera() {
    m_isCameraFixed = !m_isCameraFixed;
    m_field->setCameraFixed(m_isCameraFixed);
    // The label names what the next press will do: while the camera is fixed it offers to move it,
    // and otherwise to fix it.
    if (m_cameraLabel) m_cameraLabel->setText(textOf(m_isCameraFixed ? "ARENA_VIEW_MOVE" : "ARENA_VIEW_FIX"));
}

void UIArenaStage::onBtnX() {
    // The result was already sent by battleEnded, so no question is asked and no second report
    // follows.
    if (m_isOver) return BackToGamePlay();
    m_isPaused = true;
    // After a yes the pause stays on, so the battle cannot end by itself and send another result.
    // After a no the battle goes on, and the callback has to close the question itself.
    CommonPopup* question = ask(textOf("ARENA_EXIT_WARRING"), {this, [this] {
                                    report(false, true);
                                    BackToGamePlay();
                                }});
    question->m_noCallback = {this, [this](CommonPopup* popup) {
                                  m_isPaused = false;
                                  popup->BackToGamePlay();
                              }};
}

// The deck is made of every hero the player has, not only as many as the waiting room has places.
static TourStop stage{"arena battle",
                      []() -> Node* {
                          constexpr int kRival = 1;
                          std::vector<int> deck;
                          for (const sMERCENARY* hero : CMercenaryDataManager::Instance()->getArrangedList())
                              deck.push_back(hero->localIndex);
                          return UIArenaStage::open(deck, kRival);
                      },
                      6};
