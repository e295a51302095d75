#include "network/QZCurl.h"

#include <random>
#include <system_error>

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "network/QZSsl.h"
#include "network/Reply.h"

namespace {

constexpr int kTimeout = 120;  // seconds for one try. The server may think for as long.

// Nobody answered, or a gateway that did not reach the server.
bool isAway(const engine::HttpReply& reply) {
    return reply.status == 0 || reply.status == 502 || reply.status == 503 || reply.status == 504;
}

// The page of a failed server or of a hotel's login is none, nor is one that broke off.
bool isAnswer(const engine::HttpReply& reply) {
    return reply.arrived && !isAway(reply) && Reply().read(reply.body) == Reply::Reading::whole;
}

// Its numbers begin anew with each start of the game, and the server must not take them for those of the last one.
std::string header(const char* name, int number) {
    static const unsigned start = std::random_device()();
    return MakeStr("%s: %08x-%d", name, start, number);
}

}  // namespace

// Never destroyed: the worker runs until the process ends.
QZCurl* QZCurl::sharedQZCurl() {
    static auto* const instance = new QZCurl;
    return instance;
}

void QZCurl::requestToSeverAsync(int procedure, std::string body, int request, int report) {
    const char* name = QZSsl::getProcedureName(procedure);
    if (!name) return engine::log("network: no procedure " + std::to_string(procedure));
    if (body.empty()) return QZSsl::sharedQZSsl()->insertMsgQueue({procedure, request, {}, false});
    engine::HttpRequest post;
    post.url = textOf("QZ_WEB_ROOT") + "/" + name + ".php";
    post.body = std::move(body);
    post.headers = {header("Request-Number", request)};
    if (report != 0) post.headers.push_back(header("Report-Number", report));
    post.timeout = post.silence = kTimeout;
    insertMsgQueue(
        [this, post = std::move(post), reply = QZSSLMSG{procedure, request, {}}] { requestToSever(post, reply); });
}

void QZCurl::insertMsgQueue(std::function<void()> message) {
    const std::lock_guard lock(m_mutex);
    m_messages.push_back(std::move(message));
    try {
        if (!m_worker.joinable()) m_worker = std::thread([this] { runThread(); });
    } catch (const std::system_error& none) {  // the next request tries again
        engine::log(std::string("network: no thread: ") + none.what());
    }
    m_wake.notify_all();
}

void QZCurl::runThread() {
    for (;;) {
        std::unique_lock lock(m_mutex);
        m_wake.wait(lock, [this] { return m_stop || !m_messages.empty(); });
        if (m_stop) return;
        const auto message = std::move(m_messages.front());
        m_messages.pop_front();
        lock.unlock();
        message();
    }
}

void QZCurl::requestToSever(const engine::HttpRequest& request, QZSSLMSG reply) {
    for (int wrong = 0; !m_stop;) {
        engine::HttpReply answer = engine::sendHttpAndWait(request, &m_stop);
        const bool isWhole = isAnswer(answer);
        if (!isWhole && !isAway(answer)) ++wrong;
        if (isWhole || wrong == kMostWrongAnswers) {
            reply.data = std::move(answer.body);
            return QZSsl::sharedQZSsl()->insertMsgQueue(std::move(reply));
        }
        if (m_stop) return;
        engine::log("network: no answer from " + request.url + " (" +
                    (answer.arrived ? std::to_string(answer.status) : answer.error) + "), trying again");
        std::unique_lock lock(m_mutex);
        m_wake.wait_for(lock, retryAfter, [this] { return m_stop.load(); });
    }
}

void QZCurl::kill() {
    {
        const std::lock_guard lock(m_mutex);
        if (!m_worker.joinable()) return;
        m_stop = true;
        m_messages.clear();
        m_downloads.clear();
        m_wake.notify_all();
    }
    m_worker.join();
    m_worker = {};
    m_stop = false;
}
