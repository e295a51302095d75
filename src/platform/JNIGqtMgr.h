// The bridge to the Java host: its classes, and the object that it hands over in its first call.
#pragma once

#include <cstdint>

#include "engine/JavaHost.h"

// The host's classes in this edition.
inline constexpr const char* kHostBridge = "com/kivokivo/zunaEN/JNIGqtMgr";
inline constexpr const char* kHostLogins = "com/kivokivo/zunaEN/LumoJniMgr";

class JNIGqtMgr {
public:
    static JNIGqtMgr* getInstance() {
        static JNIGqtMgr* const bridge = new JNIGqtMgr;
        return bridge;
    }

    void init(engine::host::Object host);             // again when the host begins anew
    const engine::host::Object& host() const { return m_host; }  // null before: its methods answer neutrally

    void lumoAccept(int64_t member);                  // the player has accepted this one's invitation
    enum FriendMode { kFriendsReady = 0, kForgetFriends = 1 };
    void friendInit(int mode);

private:
    engine::host::Object m_host;
};
