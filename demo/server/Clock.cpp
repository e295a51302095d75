#include "server/Clock.h"

#include <ctime>

namespace demo {

std::string dateText(int64_t unixTime) {
    const time_t time = unixTime;
    tm parts{};
    gmtime_r(&time, &parts);
    char text[16];
    return {text, strftime(text, sizeof text, "%y%m%d%H%M%S", &parts)};
}

int64_t timeOf(const std::string& dateText) {
    tm parts{};
    const char* end = strptime(dateText.c_str(), "%y%m%d%H%M%S", &parts);
    return end && !*end ? timegm(&parts) : 0;
}

}  // namespace demo
