// How far the login has come, and what the platform knows of the player.
//
// A login runs through steps. The title, the host's answers and those of the servers set them; each step asks for what
// comes next, or tells the title how it ended.
#pragma once

#include <cstdint>
#include <string>

#include "core/Lasting.h"

class MenuScene;

class VXRManager : public Forgetful {
public:
    enum LoginStep {
        kNotLoggedIn = 0,
        kLoginConfirmed = 1,         // by the platform's own server; its profile and friends come next
        kProfileReceived = 2,
        kFriendsReceived = 3,
        kLoginComplete = 5,          // on to the game server
        kLoginFailed = 6,
        kGuestLogin = 9,
        kFetchMessengerUser = 10,
        kFetchMessengerFriends = 11,
    };
    enum GQTState { kServiceCheck = 0, kAtTitle = 1, kInView = 2, kViewClosed = 3, kInGame = 4 };
    enum LaunchingState {
        kMessengerLogin = 0, kServiceOpen = 1, kVersionTooOld = 2, kNewVersion = 3, kInspection = 4, kInspection2 = 8,
        kInspection3 = 10,
    };
    // What the host's keyboard types into.
    enum EditStep { kEditNothing = 0, kEditGreeting = 3, kEditCoupon = 5, kEditRecommender = 6 };

    VXRManager() : Forgetful(Until::otherPlayer) {}
    void forget() override { m_photo.clear(); }  // the next player may have none that would take its place

    void init(MenuScene* title);                // a login begins at this title
    bool isInit() const { return m_isInit; }
    MenuScene* getMenuScene() const { return m_title; }
    void setMenuScene(MenuScene* title) { m_title = title; }
    void forgetMenuScene(const MenuScene* title) { if (m_title == title) m_title = nullptr; }
    void showTitle(int state) const;            // a state of the title; nothing without it
    bool awaitsLogin() const;                   // at the title, and nobody has logged in there yet

    LoginStep getLoginStep() const { return m_step; }
    void setLoginStep(LoginStep step);          // nothing before `init`
    GQTState getGQTState() const { return m_state; }
    void setGQTState(GQTState state) { m_state = state; }
    int getLaunchingState() const { return m_launching; }
    void setLaunchingState(int state) { m_launching = state; }
    void setLaunchingServerInfo(const std::string& info) { m_launchingInfo = info; }
    void updateControlStatus();                 // whether the player is online
    bool isOnline() const { return m_isOnline; }
    void afterJoinPrc();                        // the host has ended joining the platform

    // --- The player
    int64_t getMemberNo() const;                // the account's own number where the platform gave none
    void setMemberNo(int64_t member) { m_member = member; }
    const std::string& getNickName() const { return m_nickname; }  // what he has typed for his shop's new owner
    void setNickName(const std::string& nickname) { keep(m_nickname, nickname); }
    const std::string& getPicPath() const { return m_photo; }
    void setPicPath(const std::string& path) { keep(m_photo, path); }
    std::string getUserPhotoFilePath(int64_t member) const;        // a path or an address; empty without a photo

    // --- What the host's keyboard has typed, and for what
    void setEditStep(int step) { m_editStep = step; }
    int getEditStep() const { return m_editStep; }
    void setMyDiaryMent(const std::string& greeting);
    void AlertNickName(int code);               // at the open popup for a name
    void AlertRecommender(bool show);           // at the open question who recommended the game

    // --- The guest book
    int getGuestBookNew() const { return m_newEntries; }
    void setGuestBookNew(int count) { m_newEntries = count; }
    int64_t getGuestBookSendID() const { return m_guestBookTarget; }   // whose book is written in
    void setGuestBookSendID(int64_t user) { m_guestBookTarget = user; }
    int getGuestBookSecretIndex() const { return m_guestBookSecret; }
    void setGuestBookSecretIndex(int secret) { m_guestBookSecret = secret; }

protected:
    std::string m_launchingInfo;

private:
    static void keep(std::string& value, const std::string& text) {
        if (!text.empty()) value = text;
    }

    MenuScene* m_title = nullptr;
    bool m_isInit = false, m_isOnline = false;
    LoginStep m_step = kNotLoggedIn;
    GQTState m_state = kServiceCheck;
    int m_launching = 0;
    int64_t m_member = 0;
    std::string m_nickname, m_photo;
    int m_editStep = kEditNothing, m_newEntries = 0, m_guestBookSecret = 0;
    int64_t m_guestBookTarget = 0;
};
