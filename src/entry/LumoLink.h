// What invitations earn: for the player who accepted one, and for the one whose friends accepted his.
#pragma once

#include <cstdint>

class LumoLink {
public:
    static LumoLink* getInstance() {
        static LumoLink* const link = new LumoLink;
        return link;
    }

    void floorOpened();                               // the loading screen has gone

    // --- An invitation that the player accepts. It is reported once the shop is open.
    void accept(int64_t inviter);
    bool acceptCheck();                               // whether there was one to report
    bool isAcceptReceived() const { return m_isReceived; }
    void setAcceptReward(bool received);

    // --- Friends who have accepted the player's
    void inviteReward(int buttons, int friends);

private:
    void check() const;                               // tells the player of them

    bool m_isReceived = false, m_isReported = false;
    int m_buttons = 0, m_friends = 0;
    int64_t m_inviter = 0;
};
