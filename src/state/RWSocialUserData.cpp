/*
 * Keeps who is signed in and by which platform. Both kinds of login, loginAsGuest and comeBack,
 * pass through setUserId, which notices another player and has the stores bound to the last one
 * forget. The guest's id and the chosen platform also lie in the settings, to be found after a
 * restart.
 */
#include "state/RWSocialUserData.h"

#include "core/Lasting.h"
#include "engine/Settings.h"
#include "engine/Value.h"

namespace {

// kNone is written in place of an empty id and read back as one.
constexpr const char *kGuestIdKey = "client_user_social_guest_id", *kNone = "A";
constexpr const char* kPlatformKey = "client_login_platform";

}  // namespace

std::string RWSocialUserData::GetSocialGuestID() {
    const std::string id = engine::settings::text(kGuestIdKey, kNone);
    return id == kNone ? std::string() : id;
}

void RWSocialUserData::SetSocialGuestID(const std::string& id) {
    engine::settings::set(kGuestIdKey, id.empty() ? std::string(kNone) : id);
    engine::settings::flush();
}

int64_t RWSocialUserData::ownMember() { return engine::toInt64(sharedRWSocialUserData()->getUserId()); }

void RWSocialUserData::setUserId(const std::string& id) {
    m_userId = id;
    // clearLogin leaves m_lastUserId alone, so whoever signs out and returns keeps his data. The
    // first login has nobody to compare with and forgets nothing.
    if (!m_lastUserId.empty() && id != m_lastUserId) forgetAll(Until::otherPlayer);
    m_lastUserId = id;
}

void RWSocialUserData::loginAsGuest(const std::string& id) {
    setUserId(id);
    m_isGuest = true;
    m_platform = kGuest;
}

void RWSocialUserData::comeBack(const std::string& id) {
    setUserId(id);
    m_isGuest = false;
    // A platform already chosen in this run stays; only kGuest is replaced from the settings.
    if (m_platform == kGuest)
        m_platform = signInNumber(engine::settings::number(kPlatformKey, kFacebook), kFacebook);
}

// The range starts at 2, so 0, the guest, and 1 also give `otherwise`.
RWSocialUserData::LoginPlatform RWSocialUserData::signInNumber(int number, LoginPlatform otherwise) {
    return number >= kFacebook && number <= kGameCenter ? static_cast<LoginPlatform>(number) : otherwise;
}

void RWSocialUserData::setLoginPlatform(LoginPlatform platform) {
    m_platform = platform;
    engine::settings::set(kPlatformKey, static_cast<int>(platform));
    engine::settings::flush();
}

void RWSocialUserData::clearUserData() {
    SetSocialGuestID({});
    clearLogin();
}

void RWSocialUserData::clearLogin() {
    m_userId.clear();
    m_nickname.clear();
    m_photo.clear();
    m_isGuest = false;
    m_platform = kGuest;
}

const char* RWSocialUserData::getLoginPlatformName() const {
    switch (m_platform) {
        case kGuest: return "GUEST";
        case kFacebook: return "FACEBOOK";
        case kGooglePlay: return "GOOGLE_PLAY";
        case kGameCenter: return "GAMECENTER";
    }
    return "";
}
