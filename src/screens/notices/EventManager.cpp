/*
 * Passes event links and the request for event posts on to the Android host, and keeps no state
 * itself.
 */
#include "screens/notices/EventManager.h"

#include "platform/VXRManagerAndroid.h"

void EventManager::openEventUrl(const std::string& link, bool flag) {
    VXRManagerAndroid::getInstance()->openEventUrl(link, flag);
}

void EventManager::checkOutEventPost() {
    constexpr int kEventPosts = 11;
    VXRManagerAndroid::getInstance()->sendMessage(kEventPosts);
}
