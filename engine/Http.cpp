/*
 * Sends HTTP requests with libcurl, either on the caller's thread with `sendHttpAndWait` or on up
 * to four worker threads with `sendHttp`. Both ways end in the version with a sink, which is told
 * the head first and then the pieces of the body. `sendHttp` keeps the callback under a number,
 * queues the request for a worker and has the scheduler bring the reply back to the main thread
 * under that number. So it must be called on the main thread, while each waiting call uses a curl
 * handle of its own thread.
 */
#include "engine/Http.h"

#include <curl/curl.h>

#include <condition_variable>
#include <deque>
#include <map>
#include <memory>
#include <mutex>

#include "engine/Scheduler.h"
#include "engine/Thread.h"

namespace engine {
namespace {

constexpr int kWorkers = 4;               // transfers at the same time
constexpr long kConnectTimeout = 30;      // seconds
constexpr long kMostRedirects = 5;

struct Transfer {
    CURL* curl;
    const HttpSink& sink;
    const std::atomic<bool>* stop;
    bool begun = false;

    std::string header(const char* name) const {
        curl_header* found = nullptr;
        // -1 asks for the last answer, so after redirects the headers are those of the final one.
        // A missing header gives an empty text.
        return curl_easy_header(curl, name, 0, CURLH_HEADER, -1, &found) == CURLHE_OK ? found->value : "";
    }

    bool begin() {
        // Called for each piece and once more after the transfer, as an empty body brings no
        // piece; the sink hears of it once. If it refuses at a piece, the transfer fails and the
        // later call is not made.
        if (begun) return true;
        begun = true;
        long status = 0;
        curl_off_t length = -1;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        const std::string tag = header("ETag");
        return sink.begin({static_cast<int>(status), length, tag.empty() ? header("Last-Modified") : tag});
    }
};

size_t takePiece(char* bytes, size_t, size_t length, void* to) {
    auto& transfer = *static_cast<Transfer*>(to);
    return transfer.begin() && transfer.sink.take({bytes, length}) ? length : CURL_WRITEFUNC_ERROR;
}

int shallStop(void* of, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    const auto* stop = static_cast<Transfer*>(of)->stop;
    return stop && *stop;
}

// Files have names with blanks and letters of all languages, which may not stand in an address as they are.
std::string sendable(const std::string& url) {
    constexpr char kDigits[] = "0123456789ABCDEF";
    std::string address;
    for (const char letter : url) {
        // As a signed char, a byte of é (C3 A9 in UTF-8) could be negative and give a wrong digit;
        // so it becomes %C3%A9. A percent sign passes unchanged: what is already encoded is not
        // encoded twice.
        const auto byte = static_cast<unsigned char>(letter);
        if (byte > ' ' && byte < 127) address += letter;
        else address += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
    }
    return address;
}

// Before any thread runs: one that is still at it when the process ends would crash it.
const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);

// Each thread keeps its handle, and with it the open connections.
CURL* threadHandle() {
    struct End {
        void operator()(CURL* curl) const { curl_easy_cleanup(curl); }
    };
    thread_local const std::unique_ptr<CURL, End> curl(ready == CURLE_OK ? curl_easy_init() : nullptr);
    // Clears the options of the last request but keeps the connections.
    if (curl) curl_easy_reset(curl.get());
    return curl.get();
}

// The threads behind `sendHttp`, made as they are needed. Callbacks stay on the main thread meanwhile, for what they
// hold is counted there.
struct Post {
    std::mutex mutex;
    std::condition_variable wake;
    std::deque<std::pair<uint64_t, HttpRequest>> waiting;
    int workers = 0, idle = 0;

    uint64_t last = 0;
    std::map<uint64_t, Callback<const HttpReply&>> callbacks;  // main thread only

    void add(HttpRequest request, Callback<const HttpReply&> done) {
        callbacks[++last] = std::move(done);
        std::lock_guard lock(mutex);
        waiting.emplace_back(last, std::move(request));
        // A thread is added only when more requests wait than workers are idle. If it cannot
        // start, the request waits for a worker that is there; without one it is given up.
        if (static_cast<int>(waiting.size()) > idle && workers < kWorkers) {
            if (startThread([this] { work(); })) ++workers;
            else if (workers == 0) return giveUp();
        }
        wake.notify_one();
    }

    // The last request, which nobody could send.
    void giveUp() {
        // `add` still holds the mutex, so the last one in the queue is the one it just put there.
        waiting.pop_back();
        scheduler().onMainThread([this, number = last] {
            HttpReply none;
            none.error = "no thread for it";
            callbacks.extract(number).mapped()(none);
        });
    }

    void work() {
        for (;;) {
            std::unique_lock lock(mutex);
            ++idle;
            wake.wait(lock, [this] { return !waiting.empty(); });
            --idle;
            const auto [number, request] = std::move(waiting.front());
            waiting.pop_front();
            // Before the transfer: other workers must be able to take requests meanwhile, and the
            // main thread to add them.
            lock.unlock();
            // The capture runs the transfer here on the worker; only the body runs on the main
            // thread.
            scheduler().onMainThread([this, number = number, reply = sendHttpAndWait(request)] {
                // Taken out before the call, so that a callback may send another request; it is
                // dropped on the main thread, too.
                const auto done = callbacks.extract(number);
                done.mapped()(reply);
            });
        }
    }
};

// Never destroyed: its threads work until the process ends.
Post& post() {
    static Post* post = new Post;
    return *post;
}

}  // namespace

void sendHttp(HttpRequest request, Callback<const HttpReply&> done) { post().add(std::move(request), std::move(done)); }

HttpReply sendHttpAndWait(const HttpRequest& request, const std::atomic<bool>* stop) {
    std::string body;
    HttpReply reply = sendHttpAndWait(request,
                                      {.begin = [](const HttpSink::Head&) { return true; },
                                       .take =
                                           [&](std::string_view piece) {
                                               body += piece;
                                               // The piece that goes beyond the limit ends the
                                               // transfer but stays in the body: with 10 allowed,
                                               // two pieces of 6 leave 12. Look at `arrived` first.
                                               return body.size() <= request.largest;
                                           }},
                                      stop);
    reply.body = std::move(body);
    return reply;
}

HttpReply sendHttpAndWait(const HttpRequest& request, const HttpSink& sink, const std::atomic<bool>* stop) {
    HttpReply reply;
    if (!request.url.starts_with("http://") && !request.url.starts_with("https://")) {  // a setting is missing
        reply.error = "no address: " + request.url;
        return reply;
    }
    CURL* curl = threadHandle();
    if (!curl) {
        reply.error = "no transfer can be started";
        return reply;
    }
    Transfer transfer{curl, sink, stop};
    char error[CURL_ERROR_SIZE] = "";
    curl_slist* headers = nullptr;
    for (const std::string& header : request.headers) headers = curl_slist_append(headers, header.c_str());

    curl_easy_setopt(curl, CURLOPT_URL, sendable(request.url).c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, request.body.empty() ? 1L : 0L);  // what is told is for one host
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, kMostRedirects);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, error);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, kConnectTimeout);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    // Less than one byte a second for `silence` seconds ends it.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, request.silence);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, takePiece);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    // Without this curl would not call `shallStop`.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, shallStop);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);
    if (!request.body.empty()) {
        // The size is given, so the body may contain zero bytes. curl keeps just the pointer; the
        // request has to outlive the transfer.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.c_str());
    }

    const CURLcode result = curl_easy_perform(curl);
    // Arrived means that the transfer is complete, not that the server was content: a 404 arrives
    // as well.
    reply.arrived = result == CURLE_OK && transfer.begin();
    if (!reply.arrived) reply.error = *error ? error : curl_easy_strerror(result);
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    reply.status = static_cast<int>(status);
    reply.type = transfer.header("Content-Type");
    curl_slist_free_all(headers);
    return reply;
}

}  // namespace engine
