// The road to the game server. One thread posts the requests, one after another in their order, and tries each again
// until the server has answered. Answers wait in QZSsl for the main thread.
#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

struct QZSSLMSG;

class QZCurl {
public:
    static QZCurl* sharedQZCurl();

    // Between the end of one try and the next.
    std::chrono::milliseconds retryAfter{6000};

    void requestToSeverAsync(int procedure, std::string body, int request);

    // Runs on the worker when all before it is done. From any thread.
    void insertMsgQueue(std::function<void()> message);

    // Breaks off what runs, forgets what waits, and ends the worker; the next request starts a new one.
    void kill();

private:
    void runThread();
    void requestToSever(const std::string& address, QZSSLMSG reply, const std::string& body);

    std::mutex m_mutex;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_messages;
    std::thread m_worker;
    std::atomic<bool> m_stop{false};
};
