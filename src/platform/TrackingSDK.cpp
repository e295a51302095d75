/*
 * Passes tracking events and revenue on to VXRManagerAndroid. Only setAdjustEvent translates its
 * input first, from an event name to a token.
 */
#include "platform/TrackingSDK.h"

#include "data/StringDefineDataManager.h"
#include "platform/VXRManagerAndroid.h"

// The event LOGIN, for example, is looked up as ADJUST_LOGIN. A null result becomes an empty
// string, since a std::string must not be built from null.
std::string TrackingSDK::getTokken(const std::string& event) const {
    const char* token = StringDefineDataManager::getInstance()->getUIStringForStringKey("ADJUST_" + event);
    return token ? token : "";
}

void TrackingSDK::setAdjustEvent(const std::string& event, const std::string& value) {
    const std::string token = getTokken(event);
    // An event without a token is dropped silently.
    if (!token.empty()) VXRManagerAndroid::getInstance()->setAdjustEvent(0, token, value);
}

void TrackingSDK::setAdjustRevenue(const std::string& price) {
    VXRManagerAndroid::getInstance()->setAdjustRevenue(price);
}

void TrackingSDK::setFacebookTutorialComplete(int tutorial) {
    VXRManagerAndroid::getInstance()->setFacebookTutorialComplete(std::to_string(tutorial));
}

void TrackingSDK::setFacebookRevenue(const std::string& price) {
    VXRManagerAndroid::getInstance()->setFacebookRevenue(price);
}
