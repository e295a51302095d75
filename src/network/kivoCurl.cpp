/*
 * Sends platform requests one at a time, in the order in which they came. The front of the queue
 * is the request on its way and stays there until its answer has been handled; then the next one
 * goes out.
 */
#include "platform/kivoCurl.h"

#include <utility>

#include "data/StringDefineDataManager.h"
#include "engine/Http.h"
#include "network/BodyCipher.h"
#include "platform/kivoSsl.h"

namespace {

constexpr size_t kMostWaiting = 100;
constexpr float kTimeout = 120;  // seconds

}  // namespace

kivoCurl* kivoCurl::sharedQZCurl() {
    static auto* const instance = new kivoCurl;
    return instance;
}

bool kivoCurl::requestToSeverAsync(const std::string& mode, Values values) {
    // The request on its way counts among the 100. False means that this one was not taken.
    if (m_waiting.size() >= kMostWaiting) return false;
    m_waiting.emplace_back(mode, std::move(values));
    if (m_waiting.size() == 1) sendNext();
    return true;
}

void kivoCurl::sendNext() {
    const auto& [mode, values] = m_waiting.front();
    std::string text = R"({"mode":")" + mode + R"(","data":[)", comma;
    // The values are asked for when the request's turn comes, not when it was queued. `comma` is
    // empty the first time and "," afterwards, which gives "a","b".
    for (const std::string& value : values()) text += std::exchange(comma, ",") + "\"" + value + "\"";
    engine::HttpRequest request;
    request.url = textOf("QZ_PLATFORM_ROOT") + "/qzlive.php";
    request.body = "req=" + urlencode(text + "]}");
    request.timeout = kTimeout;
    engine::sendHttp(request, {this, &kivoCurl::answered});
}

void kivoCurl::answered(const engine::HttpReply& reply) {
    kivoSsl::executeMsg(reply.arrived && reply.status == 200 ? reply.body : std::string());
    // Removed only after executeMsg: a request queued by a handler then finds the queue occupied
    // and does not start a second sending.
    m_waiting.pop_front();
    if (!m_waiting.empty()) sendNext();
}
