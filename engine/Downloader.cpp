/*
 * Fetches one file on a thread of its own, into a part beside the target that is renamed once it
 * is whole, then unpacks it if asked. The job is shared by the downloader, its thread and the
 * closures sent to the main thread, so it outlives whichever lets go first. Cancelling sets `stop`
 * for the thread and clears `owner` for the closures; only the main thread touches `owner`, so it
 * needs no lock.
 */
#include "engine/Downloader.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <cstdio>
#include <mutex>
#include <set>

#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Scheduler.h"
#include "engine/Thread.h"
#include "engine/Zip.h"

namespace engine {
namespace {

// Two downloads would write into one another's file: the later one waits until the one before has broken off.
class FileInUse {
public:
    explicit FileInUse(std::string name) : m_name(std::move(name)) {
        std::unique_lock lock(all().mutex);
        // The condition claims the name itself: `insert` succeeds only when nobody has it, and
        // that happens under the lock.
        all().freed.wait(lock, [this] { return all().names.insert(m_name).second; });
    }
    FileInUse(const FileInUse&) = delete;
    FileInUse& operator=(const FileInUse&) = delete;
    ~FileInUse() {
        const std::lock_guard lock(all().mutex);
        all().names.erase(m_name);
        // Waiters for different names share one condition, so waking a single one could pick a
        // thread whose name is still taken.
        all().freed.notify_all();
    }

private:
    struct All {
        std::mutex mutex;
        std::condition_variable freed;
        std::set<std::string> names;
    };
    // Never destroyed: a thread may still run while the process ends.
    static All& all() {
        static auto* const all = new All;
        return *all;
    }

    const std::string m_name;
};

}  // namespace

// One download. Its thread reaches the downloader only through closures on the main thread.
struct Downloader::Job : std::enable_shared_from_this<Job> {
    Downloader* owner;  // main thread only; null once cancelled
    std::string url, file, unpackTo, prefix;
    long silence;
    int64_t largest;
    std::atomic<bool> stop{false};
    std::atomic<int64_t> done{0}, all{0};
    std::atomic<bool> reporting{false};  // progress is on its way: more of it would only queue up

    Job(Downloader* by, std::string from, std::string to, std::string unpack, std::string only)
        : owner(by), url(std::move(from)), file(std::move(to)), unpackTo(std::move(unpack)), prefix(std::move(only)),
          silence(by->silence), largest(by->largest) {}

    template <class Tell>
    void tell(Tell tell) {
        // The owner is checked when the closure runs, not when it is sent: a cancel in between
        // silences it.
        scheduler().onMainThread([self = shared_from_this(), tell] {
            if (self->owner) tell(*self->owner);
        });
    }

    template <class Tell>
    void tellProgress(int64_t now, int64_t most, Tell tellThem) {
        done = now;
        all = most;
        // The numbers are stored before this, so a closure that still waits will tell the newest
        // ones. It clears the flag before it reads them, so a report that comes later sends a new
        // closure and is not lost.
        if (reporting.exchange(true)) return;
        tell([this, tellThem](Downloader& owner) {
            reporting = false;
            tellThem(owner, done.load(), all.load());
        });
    }

    void end(DownloadError error, const std::string& text = {}) {
        tell([error, text](Downloader& owner) {
            // The downloader lets go of the job before the callback, so the handler finds
            // running() false and may start the next download at once.
            owner.m_job->owner = nullptr;
            owner.m_job = nullptr;
            if (error == DownloadError::none) Callback<>(owner.onSuccess)();
            else Callback<DownloadError, const std::string&>(owner.onError)(error, text);
        });
    }

    void run() {
        // Held until the run ends, unpacking included. The wait may be long, so `stop` is looked
        // at after it. `fetch` reports its own errors, hence the plain return.
        const FileInUse mine(file);
        if (stop || !fetch() || stop) return;
        if (unpackTo.empty()) return end(DownloadError::none);
        tell([](Downloader& owner) { Callback<>(owner.onUnpackStart)(); });
        const bool whole = zip::unpack(file, unpackTo, prefix, [this](int entries, int of) {
            tellProgress(entries, of, [](Downloader& owner, int64_t now, int64_t most) {
                Callback<int, int>(owner.onUnpackProgress)(static_cast<int>(now), static_cast<int>(most));
            });
            return !stop;
        });
        // The archive goes whether or not it could be unpacked.
        files::remove(file);
        end(whole ? DownloadError::none : DownloadError::archive, whole ? "" : "cannot unpack " + url);
    }

    // What was broken off lies beside the file, with the version it is a part of: only that one is continued.
    bool fetch() {
        const std::string part = file + ".part", versionFile = part + ".version";
        int64_t have = std::max<int64_t>(files::size(part), 0);
        const std::string version = files::read(versionFile);
        HttpRequest request;
        request.url = url;
        request.timeout = 0;
        request.silence = silence;
        // With 1000 bytes stored this asks for `bytes=1000-`. If the file has another version by
        // now, If-Range makes the server send all of it with status 200.
        if (have > 0 && !version.empty())
            request.headers = {"Range: bytes=" + std::to_string(have) + "-", "If-Range: " + version};

        std::FILE* out = nullptr;
        bool stored = true;
        const auto begin = [&](const HttpSink::Head& head) {
            // Refused before a file is open; `take` needs one, so it may only be called after a
            // `begin` that gave true.
            if (head.status != 200 && head.status != 206) return false;
            if (head.status == 200) {
                have = 0;
                // A weak version does not promise the same bytes, so it is not kept; without a
                // version the next try asks for the whole file.
                const bool strong = !head.version.empty() && !head.version.starts_with("W/");
                files::remove(part);
                if (strong) files::write(versionFile, head.version);
                else files::remove(versionFile);
            }
            // The length of a 206 covers only the rest: 1000 stored and 4000 to come make 5000.
            all = head.length < 0 ? 0 : have + head.length;
            files::makeFolder(file.substr(0, file.rfind('/') + 1));
            // Appends: a 206 goes on behind the old bytes, while after a 200 the part was removed
            // and starts anew.
            out = std::fopen(part.c_str(), "ab");
            return stored = out != nullptr;
        };
        const auto take = [&](std::string_view piece) {
            stored = std::fwrite(piece.data(), 1, piece.size(), out) == piece.size();
            have += static_cast<int64_t>(piece.size());
            if (have > largest) return false;
            tellProgress(have, all, [](Downloader& owner, int64_t now, int64_t most) {
                Callback<int64_t, int64_t>(owner.onProgress)(now, most);
            });
            return stored;
        };
        const HttpReply reply = sendHttpAndWait(request, {begin, take}, &stop);
        // Closing writes out what is still buffered, so a full disk may show only here. It comes
        // first in the condition, so that the file is closed even after a failed write.
        if (out) stored = std::fclose(out) == 0 && stored;

        if (reply.status == 416 && !request.headers.empty()) {  // the part is as long as the file, or longer
            // With the part gone the second try sends no range, so it cannot come back here.
            files::remove(part);
            return fetch();
        }
        if (have > largest) files::remove(part);  // and none of it is continued
        if (reply.arrived && stored) stored = std::rename(part.c_str(), file.c_str()) == 0;
        // Storage is asked about first, because a failed write breaks off the transfer too and
        // would otherwise pass for a network error.
        if (!stored) end(DownloadError::storage, "cannot write " + file);
        else if (reply.status >= 400 && reply.status < 500) end(DownloadError::missing, url);
        else if (!reply.arrived) end(DownloadError::network, reply.error);
        else return files::remove(versionFile), true;
        return false;
    }
};

Downloader::~Downloader() { cancel(); }

void Downloader::download(const std::string& url, const std::string& file, const std::string& unpackTo,
                          const std::string& prefix) {
    cancel();
    m_job =
        std::make_shared<Job>(this, url, file.starts_with('/') ? file : files::writablePath() + file, unpackTo, prefix);
    // The thread's closure has its own reference, since `m_job` may be dropped while it runs.
    if (!startThread([job = m_job] { job->run(); })) m_job->end(DownloadError::network, "no thread for it");
}

void Downloader::cancel() {
    if (!m_job) return;
    m_job->stop = true;
    m_job->owner = nullptr;
    m_job = nullptr;
}

}  // namespace engine
