/*
 * Sends requests to small servers inside the test and follows what the client and the downloader
 * make of their answers. Callbacks arrive while the scheduler is stepped, so a test starts
 * something and then calls stepUntil until its Listener or Outcome has heard the end;
 * sendHttpAndWait needs no such loop. The servers' handlers look at the raw request text and
 * choose an answer by it, whole, partial or cut short. Counters shared with a handler are atomic,
 * and shared contents are changed only between two fetches.
 */
#include "engine/Http.h"

#include <gtest/gtest.h>
#include <zip.h>

#include <atomic>
#include <chrono>

#include "Patience.h"
#include "engine/Downloader.h"
#include "engine/Files.h"
#include "engine/Scheduler.h"
#include "tests/engine/SmallServer.h"

using namespace engine;

namespace {

template <class Done>
bool stepUntil(Done done) {
    return waitUntil(done, [] { scheduler().step(1.0f / 60); });
}

// Counts its answers and keeps the last one, along with the thread it came on, which has to be the
// one that steps the scheduler.
struct Listener : Ref {
    int answers = 0;
    HttpReply last;
    std::thread::id thread;
    void answered(const HttpReply& reply) {
        ++answers;
        last = reply;
        thread = std::this_thread::get_id();
    }
};

// Gathers what a downloader reports. The callbacks point back to this object, so it must stay in
// its place as long as the loader may call them; success and failure both set `ended`, and only
// `error` tells them apart.
struct Outcome {
    bool ended = false, unpacking = false;
    int64_t bytes = 0;
    DownloadError error = DownloadError::none;
    void hear(Downloader& loader) {
        loader.onProgress = {&loader, [this](int64_t done, int64_t) { bytes = done; }};
        loader.onUnpackStart = {&loader, [this] { unpacking = true; }};
        loader.onSuccess = {&loader, [this] { ended = true; }};
        loader.onError = {&loader, [this](DownloadError kind) {
                              ended = true;
                              error = kind;
                          }};
    }
};

}  // namespace

TEST(Http, AnswersOnTheMainThread) {
    SmallServer server([](const std::string& request) {
        if (request.find(" /moved ") != request.npos)
            return SmallServer::response("302 Found", "Location: /there\r\n", "");
        if (request.starts_with("GET /none")) return SmallServer::response("404 Not Found", "", "no such page");
        // Sends the body of the request back: it begins after the empty line, whose mark is four
        // characters long.
        return SmallServer::response("200 OK", "Content-Type: text/plain\r\n",
                                     request.substr(request.find("\r\n\r\n") + 4));
    });
    Listener listener;
    const std::string large(300'000, 'x');
    HttpRequest request;
    request.url = server.url("/echo");
    request.body = large;
    sendHttp(request, {&listener, &Listener::answered});
    ASSERT_TRUE(stepUntil([&] { return listener.answers == 1; }));
    EXPECT_EQ(listener.thread, std::this_thread::get_id());
    EXPECT_TRUE(listener.last.ok());
    EXPECT_EQ(listener.last.body, large);
    EXPECT_EQ(listener.last.type, "text/plain");

    // The echo of 300,000 letters is far above this limit, so the request must fail instead of
    // giving a part.
    request.largest = 1000;
    EXPECT_FALSE(sendHttpAndWait(request).ok());
    request.url = server.url("/moved");
    request.body = "secret";
    // A request with a body stops at the redirection and shows its 302; without a body, as below,
    // it is followed to /there.
    EXPECT_EQ(sendHttpAndWait(request).status, 302) << "it is told to nobody else";
    request.body.clear();
    EXPECT_TRUE(sendHttpAndWait(request).ok());
    request.url = server.url("/none of these");
    const HttpReply missing = sendHttpAndWait(request);
    // An answer that says no has still arrived: `arrived` is about the connection, ok() about
    // success.
    EXPECT_TRUE(missing.arrived);
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "no such page");

    // The listener of one answer dies before it comes; the other answers still find theirs.
    auto* gone = new Listener;
    // One answer was counted before; nine of these ten reach the listener, which makes ten.
    for (int i = 0; i < 10; ++i) sendHttp(request, {i == 3 ? gone : &listener, &Listener::answered});
    gone->release();
    EXPECT_TRUE(stepUntil([&] { return listener.answers == 10; }));
}

TEST(Http, TellsWhenNobodyAnswers) {
    // The server lives only for the statement that asks its address, so nobody listens there
    // afterwards.
    std::string address;
    { address = SmallServer([](const std::string&) { return ""; }).url("/"); }
    HttpRequest request;
    for (const std::string& url : {address, std::string("file:///etc/hostname"), std::string()}) {
        request.url = url;
        const HttpReply reply = sendHttpAndWait(request);
        EXPECT_FALSE(reply.arrived) << url;
        EXPECT_FALSE(reply.error.empty()) << url;
    }
}

TEST(Downloader, ContinuesWhatWasBrokenOffUnlessTheFileHasChanged) {
    const std::string bytes(100'000, 'a');
    std::string content = bytes, version = "\"1\"";
    std::atomic<int> requests{0}, continued{0};
    SmallServer server([&](const std::string& request) {
        ++requests;
        const std::string head = "ETag: " + version + "\r\n";
        // Continues only if the client names both a place to start and the version it has;
        // otherwise the whole content is sent. The 13 skips "Range: bytes=", and the number ends
        // at the dash.
        if (const size_t range = request.find("Range: bytes="); range != request.npos &&
                                                                request.find("If-Range: " + version) != request.npos) {
            ++continued;
            return SmallServer::response("206 Partial Content", head,
                                         content.substr(std::strtoul(request.c_str() + range + 13, nullptr, 10)));
        }
        const std::string whole = SmallServer::response("200 OK", head, content);
        // The first and the third request lose their last 40,000 bytes, so 60,000 of the 100,000
        // arrive.
        return requests == 3 || requests == 1 ? whole.substr(0, whole.size() - 40'000) : whole;
    });
    const auto fetch = [&] {
        Downloader loader;
        Outcome outcome;
        outcome.hear(loader);
        loader.download(server.url("/data"), "cache/data.bin");
        EXPECT_TRUE(stepUntil([&] { return outcome.ended; }));
        EXPECT_FALSE(loader.running());
        return outcome;
    };
    // The first fetch breaks off and leaves no finished file. The second gets the remaining 40,000
    // bytes, and its progress counts the earlier ones too.
    EXPECT_EQ(fetch().error, DownloadError::network);
    EXPECT_FALSE(files::exists("cache/data.bin"));
    EXPECT_EQ(fetch().bytes, 100'000);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(files::read("cache/data.bin"), bytes);
    EXPECT_EQ(files::list("cache"), std::vector<std::string>{"data.bin"});

    // The third request breaks off again, but now the version changes. What was kept no longer
    // matches, so all 90,000 new bytes are sent and `continued` stays at 1.
    EXPECT_EQ(fetch().error, DownloadError::network);
    content.assign(90'000, 'b');
    version = "\"2\"";
    EXPECT_EQ(fetch().error, DownloadError::none);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(files::read("cache/data.bin"), content);
}

TEST(Downloader, FetchesAFileThatIsOnItsWayAlready) {
    std::string content(4'000'000, ' ');
    // Each letter fills 1000 bytes, so pieces written to the wrong place show: byte 27,500 has to
    // be a 'b'.
    for (size_t i = 0; i < content.size(); ++i) content[i] = static_cast<char>('a' + i / 1000 % 26);
    const auto answer = [&](const std::string&) { return SmallServer::response("200 OK", "ETag: \"1\"\r\n", content); };
    SmallServer servers[]{SmallServer(answer), SmallServer(answer)};   // each serves one at a time
    for (int i = 0; i < 10; ++i) {
        // Both loaders write to the same name at once; both must succeed and the file must be
        // whole. Ten rounds give their timing several chances to differ.
        Downloader loaders[2];
        Outcome outcomes[2];
        for (int n : {0, 1}) {
            outcomes[n].hear(loaders[n]);
            loaders[n].download(servers[n].url("/data"), "data.bin");
        }
        ASSERT_TRUE(stepUntil([&] { return outcomes[0].ended && outcomes[1].ended; }));
        for (const Outcome& one : outcomes) EXPECT_EQ(one.error, DownloadError::none);
        // Compared outside of ASSERT_EQ, which would print both texts of four million letters.
        ASSERT_TRUE(files::read("data.bin") == content) << i;
        files::remove("data.bin");
    }
}

TEST(Downloader, UnpacksAndTellsTheKindOfError) {
    // Makes an archive with a single entry, stored without compression.
    const zipFile file = zipOpen("pack.zip", APPEND_STATUS_CREATE);
    zipOpenNewFileInZip(file, "EN/a.txt", nullptr, nullptr, 0, nullptr, 0, nullptr, 0, 0);
    zipWriteInFileInZip(file, "hello", 5);
    zipCloseFileInZip(file);
    zipClose(file, nullptr);
    const std::string archive = files::read("pack.zip");
    SmallServer server([&](const std::string& request) {
        if (request.starts_with("GET /none")) return SmallServer::response("404 Not Found", "", "<html>");
        return SmallServer::response("200 OK", "", request.starts_with("GET /pack") ? archive : "no archive");
    });
    // In the last case the target would lie in a folder called pack.zip, but a file has that name,
    // so nothing can be stored.
    const struct {
        const char* path;
        const char* to;
        DownloadError error;
    } cases[] = {{"/pack", "a.zip", DownloadError::none},
                 {"/none", "b.zip", DownloadError::missing},
                 {"/text", "c.zip", DownloadError::archive},
                 {"/pack", "pack.zip/d.zip", DownloadError::storage}};
    for (const auto& c : cases) {
        Downloader loader;
        Outcome outcome;
        outcome.hear(loader);
        loader.download(server.url(c.path), c.to, "unpacked");
        ASSERT_TRUE(stepUntil([&] { return outcome.ended; })) << c.path;
        EXPECT_EQ(outcome.error, c.error) << c.path;
        EXPECT_FALSE(files::exists(c.to)) << c.to;
        // Unpacking is announced once the download itself has worked, even if the bytes then prove
        // to be no archive.
        EXPECT_EQ(outcome.unpacking, c.error == DownloadError::none || c.error == DownloadError::archive);
    }
    EXPECT_EQ(files::read("unpacked/EN/a.txt"), "hello");

    // Only entries below the prefix are unpacked, and they lose it: with "EN/" the entry EN/a.txt
    // becomes below/a.txt. A prefix that matches nothing is no error.
    const auto fetch = [&](const char* prefix, int64_t largest) {
        Downloader loader;
        Outcome outcome;
        outcome.hear(loader);
        loader.largest = largest;
        loader.download(server.url("/pack"), "f.zip", "below", prefix);
        EXPECT_TRUE(stepUntil([&] { return outcome.ended; }));
        return outcome.error;
    };
    EXPECT_EQ(fetch("Plist/", 1 << 20), DownloadError::none);
    EXPECT_TRUE(files::list("below").empty()) << "it has nothing of that folder";
    // The records of a zip file with one entry take 98 bytes even without names and contents, so
    // 50 are too few; the part that came must not stay.
    EXPECT_EQ(fetch("EN/", 50), DownloadError::network);
    EXPECT_FALSE(files::exists("f.zip.part"));
    EXPECT_EQ(fetch("EN/", 1 << 20), DownloadError::none);
    EXPECT_EQ(files::read("below/a.txt"), "hello");

    Outcome outcome;
    Downloader loader;
    outcome.hear(loader);
    loader.download(server.url("/pack"), "e.zip");
    loader.cancel();
    // The loader is still alive during these steps, so only the cancelling keeps it from
    // reporting.
    for (int i = 0; i < 50; ++i) {
        scheduler().step(1.0f / 60);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_FALSE(outcome.ended);
}
