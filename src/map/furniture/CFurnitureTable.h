// A party table: guests sit at up to four chairs, eat and play there, and leave dirty plates and a reward.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "map/furniture/FurnitureFunc.h"

class CIconBattleProgress;

enum class TableState { idle = 0, answered = 2, reward = 3, playing = 5, played = 6 };

class CFurnitureTable : public FurnitureFunc {
public:
    static constexpr int kSeats = 4, kAllSeats = -1;

    ~CFurnitureTable() override;

    // --- Who sits there, by character index, and on which chairs, by object id
    bool pushSitChaIndex(int character);  // false at a full table
    void deleteSitChaIndex(int character);
    int getSitCharCount() const { return static_cast<int>(m_sitters.size()); }
    const std::vector<int>& sitters() const { return m_sitters; }
    bool isInPartyCharac(int character) const;
    void cutShort();  // all have gone before the party or the game was over
    bool clearPartyData() { return m_sitters.clear(), true; }
    bool pushChairIndex(int chair);
    const std::vector<int>& chairs() const { return m_chairs; }
    void clearChairList() { m_chairs.clear(); }
    int m_linkedChairs = 0;  // as the whole shop was last looked over

    // --- Plates, by seat. `onMain` tells which of the table's two pieces they stand on.
    bool setRecipeSprite(int seat, int recipe, bool onMain, bool withFood, bool retry);
    void callBackDownloadRecipeSprite();
    void removeRecipeSprite(int seat, bool onMain);
    void messUpTable(int seat);
    void arrangeTable(int seat);  // clean, and nobody's any more

    // --- The party
    void showProgressBar(bool show);
    void setTableStateAfterBattle() { showProgressBar(true); }
    void hideProgressBar();
    void showPartyIconForTutorial();
    void hidePartyIcon();
    void hidePartyIconForTutorial();
    void showRewardIcon();
    void hideRewardIcon();
    bool isRewardShown() const { return m_isRewardShown; }
    TableState m_state = TableState::idle;
    bool m_needsAttention = false;  // a tap tidies it
    bool m_isPartyFormed = false;
    int m_guestAction = 0;  // of the guests' card and surprise games

    int getM_winnerCharacIdx() const { return m_winner; }  // of the arm wrestling; -1: nobody
    void setM_winnerCharacIdx(int character) { m_winner = character; }
    int getM_loserCharacIdx() const { return m_loser; }
    void setM_loserCharacIdx(int character) { m_loser = character; }

private:
    CFurnitureTable* pieceFor(bool onMain);  // this one, or the other of its two
    void showGauge(int kind, int milliseconds, bool forTutorial);
    bool hideGauge();  // false when there was none

    std::vector<int> m_sitters, m_chairs;
    std::array<Ptr<Sprite>, 2> m_food, m_dirt;  // two seats share a place for plates
    Ptr<Sprite> m_arrow;
    Ptr<CIconBattleProgress> m_gauge;
    std::vector<std::function<bool()>> m_pendingPlates;  // wait for their pictures
    bool m_isRewardShown = false;
    int m_winner = -1, m_loser = -1;
};
