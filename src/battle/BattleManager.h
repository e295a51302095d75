// Plays a battle by the clock, and tells the screen what to show of it.
//
//     BattleManager m_manager{this, {.leastDamage = 0}};       // the screen is a BattleScreen
//     m_manager.battle().add(…);
//     if (!m_manager.continueBattleByPrevInfo(file, left)) m_manager.start();
//     m_manager.update(seconds, left);                         // in each frame
#pragma once

#include <string>

#include "battle/Battle.h"

class BattleScreen {
public:
    enum End { kLost = 0, kWon = 1, kTimeOver = 2 };

    virtual ~BattleScreen() = default;

    // Somebody acts. The screen calls `attackForceSwitch` when he is back in his place.
    virtual void showAction(const BattleAction& action) = 0;
    // How all fighters are, after a while in which nobody has watched: HP bars, and who has fallen.
    virtual void showFighters() = 0;
    // The battle has been decided meanwhile: the losers collapse, and this one of the winners strikes the last blow.
    virtual void showFinish(BattleSide winner, int localIndex) = 0;
    // Once, at the end of a battle that was watched.
    virtual void battleEnded(End end) = 0;
};

class BattleManager {
public:
    BattleManager(BattleScreen* screen, BattleRules rules) : m_screen(screen), m_battle(std::move(rules)) {}

    Battle& battle() { return m_battle; }
    const Battle& battle() const { return m_battle; }

    void start();                                             // a new battle
    void showResultProcess(int seconds, int rest = 0);        // all at once; see Battle::playFast. Too long is lost.
    // Battles go on while the player is away, also when the phone has ended the game: each turn is kept in the file.
    void keepIn(const std::string& file) { m_file = file; }
    void saveBattleProcessBeforeExit(const std::string& file, int64_t secondsLeft) const;
    bool continueBattleByPrevInfo(const std::string& file, int64_t secondsLeft);  // false without a file

    void update(float seconds, int64_t secondsLeft);
    void attackForceSwitch();
    bool isPlaying() const { return m_state == kPlaying; }
    bool isPlayerWin() const { return m_isPlayerWin; }

    static std::string pathOf(const std::string& file);       // where such files lie

private:
    enum State { kIdle, kPlaying, kOver };
    void playUnwatched(int64_t seconds);
    void finish(BattleSide winner, bool includeFallen);
    void end(BattleScreen::End end);

    BattleScreen* m_screen;
    Battle m_battle;
    State m_state = kIdle;
    bool m_isActing = false, m_isPlayerWin = false;
    float m_second = 0;                                       // gathered towards the next whole one
    std::string m_file;
    int64_t m_secondsLeft = 0, m_missed = 0;
};
