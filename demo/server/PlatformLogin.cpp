#include "server/PlatformLogin.h"

#include "server/HttpServer.h"
#include "server/Wire.h"

namespace demo {

// The client reads by position, not by name: code, mode, data. It keeps the key and signs the next request with it.
std::string answerPlatformLogin(std::string_view body) {
    const auto request = body.starts_with("req=") ? parseJson(urlDecode(body.substr(4), true)) : std::nullopt;
    const std::string mode = request && request->isObject() ? textOf((*request)["mode"]) : "";
    const auto answer = [&](const char* data) { return R"({"c":0,"m":")" + mode + R"(","d":)" + data + "}"; };
    if (mode == "cchkservice") return answer(R"(1,"demo")");   // 1: the service is open
    if (mode == "cchklogin") return answer(R"(["demo-session-key",1001,1])");
    if (mode == "cprofile") return answer(R"(["demo-session-key","Shopkeeper","","",""])");
    if (mode == "cfriends") return answer(R"(["demo-session-key",[["2001","Bora",""],["2002","Teo",""]]])");
    return R"({"c":1,"m":")" + mode + R"(","d":0})";
}

}  // namespace demo
