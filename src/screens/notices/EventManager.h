// Leads to the pages of events, which the host opens.
#pragma once

#include <string>

class EventManager {
public:
    static void openEventUrl(const std::string& link, bool flag);
    static void checkOutEventPost();
};
