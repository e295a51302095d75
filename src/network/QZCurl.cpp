#include "network/QZCurl.h"

#include <limits>

#include "data/StringDefineDataManager.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "network/QZSsl.h"

namespace {

constexpr int kTimeout = 120;  // seconds for one try. The server may think for as long.

// The page of a gateway that did not reach the server is no answer.
bool isAnswer(const engine::HttpReply& reply) {
    return reply.arrived && reply.status != 502 && reply.status != 503 && reply.status != 504;
}

}  // namespace

// Never destroyed: the worker runs until the process ends.
QZCurl* QZCurl::sharedQZCurl() {
    static auto* const instance = new QZCurl;
    return instance;
}

void QZCurl::requestToSeverAsync(int procedure, std::string body, int request) {
    const char* name = QZSsl::getProcedureName(procedure);
    if (!name) return engine::log("network: no procedure " + std::to_string(procedure));
    insertMsgQueue([this, address = textOf("QZ_WEB_ROOT") + "/" + name + ".php", reply = QZSSLMSG{procedure, request, {}},
                    body = std::move(body)] { requestToSever(address, reply, body); });
}

void QZCurl::insertMsgQueue(std::function<void()> message) {
    const std::lock_guard lock(m_mutex);
    m_messages.push_back(std::move(message));
    if (!m_worker.joinable()) m_worker = std::thread([this] { runThread(); });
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

void QZCurl::requestToSever(const std::string& address, QZSSLMSG reply, const std::string& body) {
    engine::HttpRequest request;
    request.url = address;
    request.body = body;
    request.timeout = kTimeout;
    request.silence = kTimeout;
    request.largest = std::numeric_limits<size_t>::max();
    while (!m_stop) {
        engine::HttpReply answer = engine::sendHttpAndWait(request, &m_stop);
        if (isAnswer(answer)) {
            reply.data = std::move(answer.body);
            return QZSsl::sharedQZSsl()->insertMsgQueue(std::move(reply));
        }
        if (m_stop) return;
        engine::log("network: no answer from " + address + " (" +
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
