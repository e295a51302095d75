/*
 * Sends requests to the platform's login server one at a time. The front of m_waiting is the one
 * under way; its answer goes to kivoSsl before the next request leaves.
 */
#include "platform/kivoCurl.h"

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

bool kivoCurl::requestToSeverAsync(const std::string& mode, const std::vector<std::string>& data) {
    // The request under way counts, too.
    if (m_waiting.size() >= kMostWaiting) return false;
    std::string text = R"({"mode":")" + mode + R"(","data":[)";
    for (const std::string& value : data) text += (&value == data.data() ? "\"" : ",\"") + value + "\"";
    m_waiting.push_back("req=" + urlencode(text + "]}"));
    // Only a queue that was empty has to be started; otherwise `answered` sends the next one.
    if (m_waiting.size() == 1) sendNext();
    return true;
}

void kivoCurl::sendNext() {
    engine::HttpRequest request;
    request.url = textOf("QZ_PLATFORM_ROOT") + "/qzlive.php";
    request.body = m_waiting.front();
    request.timeout = kTimeout;
    engine::sendHttp(request, {this, &kivoCurl::answered});
}

void kivoCurl::answered(const engine::HttpReply& reply) {
    // The answered request stays in the queue meanwhile. A request made while the answer is
    // handled therefore finds the queue occupied and does not start a second transfer.
    kivoSsl::executeMsg(reply.arrived && reply.status == 200 ? reply.body : std::string());
    m_waiting.pop_front();
    if (!m_waiting.empty()) sendNext();
}
