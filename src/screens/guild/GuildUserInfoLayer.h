// Somebody of a guild, or what he wrote, as a row. Its layout says which buttons there are, and the player's grade
// which of them he may use.
#pragma once

#include "state/guild/GuildDataManager.h"
#include "ui/lists/PopupCell.h"

class GuildUserInfoLayer : public PopupCell {
public:
    enum Kind { kMember, kManage, kJoining, kOtherMember, kHistory, kEverHistory, kBoard, kTransfer };

    // `changed` is called when the server has done what a button asked for.
    GuildUserInfoLayer(UIBasePopup* page, Kind kind, GuildUserData record, Callback<> changed = {});
    void createControl(UIResource* element) override;

private:
    void addTexts(Node* row);
    void addMemberTexts(Node* row);
    void addMasterButton(UIResource* element, bool isLeft);
    void askAndSend(const char* question, Callback<> send);
    void changeStatus(const char* question, int status);
    Callback<int> told(
        const char* notice) const;  // for an answer: the player reads what was done, and the page hears of it
    void onBtnVisit();
    void onBtnAddFriend();
    void onBtnVoteState();

    const Kind m_kind;
    const GuildUserData m_record;
    const Callback<> m_changed;
};
