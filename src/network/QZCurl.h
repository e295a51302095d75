// The road to the game server. One thread posts the requests, one after another in their order, and tries each again
// until the server has answered. Answers wait in QZSsl for the main thread.
//
// Each request has a number, in the header "Request-Number". Under it the server keeps its latest answer, so that
// whoever asks again gets that one and pays once. A report of earnings has the number of the request that first took it
// along, in "Report-Number".
#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <thread>

struct QZSSLMSG;
namespace engine {
struct HttpRequest;
}

class QZCurl {
public:
    static QZCurl* sharedQZCurl();

    // Between the end of one try and the next.
    std::chrono::milliseconds retryAfter{6000};
    // After so many pages that are no answer the request is lost, and the next one has its turn. A server that can't be
    // reached is waited for.
    static constexpr int kMostWrongAnswers = 10;

    void requestToSeverAsync(int procedure, std::string body, int request, int report = 0);

    // Runs on the worker when all before it is done. From any thread.
    void insertMsgQueue(std::function<void()> message);

    // --- Files from the content server (QZCurlDownloads.cpp). The caller waits; a file stands in its place only when
    // all of it has come.
    enum class Download { done = 0, noPath = 3, failed = 5 };
    static bool downloadFromUrl(const std::string& url, const std::string& folder, const std::string& file);
    // From an address below `root` into the folder itself; an archive is unpacked there, if wanted.
    static Download downloadDataFromWebToMobileMachine(const std::string& root, const std::string& path,
                                                       const std::string& folder, bool unpacks);
    // The same on the worker, once for each address.
    bool downloadDataFromWebAndSaveAsync(const std::string& root, const std::string& path, const std::string& folder);
    static bool unzipKivoResourceFile(const std::string& archive, const std::string& folder);
    static bool directoryCenter(const std::string& base, const std::string& folder);  // makes it, with its parents

    // Breaks off what runs, forgets what waits, and ends the worker; the next request starts a new one.
    void kill();

private:
    void runThread();
    void requestToSever(const engine::HttpRequest& request, QZSSLMSG reply);

    std::mutex m_mutex;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_messages;
    std::set<std::string> m_downloads;                  // addresses that wait or run
    std::thread m_worker;
    std::atomic<bool> m_stop{false};
};
