/*
 * Drives a battle from the frames of a screen. While it is playing, `update` lets cool times run
 * and, when nobody is acting, ends the battle, catches up on missed time or has the next fighter
 * act. After an action it waits until `attackForceSwitch` passes the turn and, if a file was
 * named, saves. Time that nobody watched is played by `playFast` instead.
 */
#include "battle/BattleManager.h"

#include <algorithm>
#include <utility>

#include "core/KivoUtility.h"

std::string BattleManager::pathOf(const std::string& file) { return KivoUtility::getRootPath(true) + "/Plist/" + file; }

void BattleManager::start() {
    m_battle.setFirstAttackForce();
    m_state = kPlaying;
}

void BattleManager::showResultProcess(int seconds, int rest) {
    m_battle.setFirstAttackForce();
    const BattleSide winner = m_battle.playFast(seconds, rest);
    finish(winner == kAllies ? kAllies : kEnemies, true);
}

void BattleManager::saveBattleProcessBeforeExit(const std::string& file, int64_t secondsLeft) const {
    m_battle.save(pathOf(file), secondsLeft);
}

bool BattleManager::continueBattleByPrevInfo(const std::string& file, int64_t secondsLeft) {
    const int64_t leftThen = m_battle.restore(pathOf(file));
    if (leftThen < 0) return false;
    // The time left falls, so the difference is how long the player was away: 300 then and 240 now
    // make 60 seconds to play.
    playUnwatched(leftThen - secondsLeft);
    return true;
}

void BattleManager::playUnwatched(int64_t seconds) {
    const BattleSide winner = m_battle.playFast(std::max<int64_t>(1, seconds));  // one turn at least
    m_screen->showFighters();
    if (winner)
        finish(winner, false);
    else
        m_state = kPlaying;
}

void BattleManager::finish(BattleSide winner, bool includeFallen) {
    m_state = kOver;
    m_isPlayerWin = winner == kAllies;
    m_screen->showFinish(winner, m_battle.getFinishAttacker(winner, includeFallen));
}

void BattleManager::end(BattleScreen::End end) {
    m_state = kOver;
    m_isPlayerWin = end == BattleScreen::kWon;
    m_screen->battleEnded(end);
}

void BattleManager::update(float seconds, int64_t secondsLeft) {
    constexpr int64_t kAway = 5;  // seconds between two frames: the window was gone, or the machine asleep
    if (m_state != kPlaying) return;
    // Added up even while somebody acts, and played once he is done. In the first frame
    // `m_secondsLeft` is still 0, so time that remains gives a negative difference and counts as
    // nothing missed.
    if (const int64_t passed = m_secondsLeft - secondsLeft; passed > kAway) m_missed += passed;
    m_secondsLeft = secondsLeft;
    m_second += seconds;
    if (m_second >= 1) {
        m_second -= 1;
        m_battle.reduceSkillCoolTime(1);
    }
    if (m_isActing) return;
    if (const BattleSide winner = m_battle.winner())
        return end(winner == kAllies ? BattleScreen::kWon : BattleScreen::kLost);
    // Emptied before playing, so that the same seconds aren't played twice. It comes before the
    // check of the time, since the battle may have been decided while nobody looked.
    if (m_missed > 0) return playUnwatched(std::exchange(m_missed, 0));
    if (secondsLeft <= 0) return end(BattleScreen::kTimeOver);
    m_isActing = true;
    m_screen->showAction(m_battle.act());
}

void BattleManager::attackForceSwitch() {
    m_battle.attackForceSwitch();
    m_isActing = false;
    if (!m_file.empty()) saveBattleProcessBeforeExit(m_file, m_secondsLeft);
}
