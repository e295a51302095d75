/*
 * Keeps the guest id in the settings and the current login in memory. The settings hold a marker
 * in place of an empty id, and reading turns it back into an empty string.
 */
#include "platform/RWSocialUserData.h"

#include "engine/Settings.h"

namespace {

constexpr const char *kGuestIdKey = "client_user_social_guest_id", *kNone = "A";

}  // namespace

std::string RWSocialUserData::GetSocialGuestID() {
    const std::string id = engine::settings::text(kGuestIdKey, kNone);
    return id == kNone ? std::string() : id;
}

void RWSocialUserData::SetSocialGuestID(const std::string& id) {
    engine::settings::set(kGuestIdKey, id.empty() ? std::string(kNone) : id);
    engine::settings::flush();
}

// Changes only the login in memory; storing the id is left to SetSocialGuestID.
void RWSocialUserData::loginAsGuest(const std::string& id) {
    m_userId = id;
    m_isGuest = true;
    m_platform = kGuest;
}

void RWSocialUserData::clearUserData() {
    SetSocialGuestID({});
    m_userId.clear();
    m_isGuest = false;
    m_platform = kGuest;
}
