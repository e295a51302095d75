// The answers of the platform's login server.
//
// An answer reads {"c":0,"m":"cchklogin","d":["key",42,7]}: a code, 0 for success, then the mode that was asked for,
// then its data. Only the order of the values counts, not their names or brackets.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class kivoSsl {
public:
    // An empty answer is one that never came: the device keeps its key, and the title tells the player.
    static void executeMsg(std::string_view answer);

    // The values in their order, numbers as texts, too. A text that does not end is left out.
    static std::vector<std::string> values(std::string_view answer);

private:
    using Values = std::vector<std::string>;

    static void recvCheckService(std::string_view answer, const Values& data);
    static void recvCheckLogin(const Values& data);
    static void recvGetProfile(const Values& data);
    static void recvGetFriends(const Values& data);
};
