// The whole road: from a request to the demo server, and back to its handler.
#include <gtest/gtest.h>
#include <unistd.h>

#include <optional>
#include <thread>

#include "Patience.h"
#include "engine/Files.h"
#include "network/QZCurl.h"
#include "network/QZSsl.h"
#include "network/Request.h"
#include "server/DemoServer.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerEarnings.h"

namespace {

// This is 16,000 seconds past midnight UTC, or 04:26:40, which is why the expected dates end in
// 042640.
constexpr int64_t kNow = 1'798'000'000;

std::vector<std::string> g_dates;

class KivoCallBackDate : public ReplyHandlers<KivoCallBackDate> {
public:
    // Joins the server's date with the word the request carried as its echo, so the list shows
    // which request was answered and in what order. Failed replies leave no trace.
    void callBackDate(CommonMap reply) {
        if (reply->ok()) g_dates.push_back(reply->data().text(0) + " " + reply->asked().text(0));
    }
};

void ask(const char* why) {
    Request request("rdate", Procedure::user);
    request.echo = {why};
    request.send(&KivoCallBackDate::callBackDate);
}

// Waits for at least the count but accepts only exactly that many, so a request answered twice
// fails the test.
bool playUntilDates(size_t count) {
    return waitUntil([=] { return g_dates.size() >= count; }, [] { QZSsl::sharedQZSsl()->pooling(); }) &&
           g_dates.size() == count;
}

}  // namespace

TEST(DemoWorld, AnswersAndIsMissedOnlyUntilItIsBack) {
    engine::files::write("world/package/EN/UI_Resources_Q/Xml/StringDefineEN.xml",
                         R"(<DATAPACKET><ROWDATA><ROW key="QZ_WEB_ROOT" value="http://127.0.0.1:@PORT@/game"/>)"
                         R"(<ROW key="QZ_BODY_KEY" value="@KEY@"/></ROWDATA></DATAPACKET>)");
    engine::files::setSearchPaths({"world/texts", "world/package"});
    // A short pause between tries, so that several of them fall into the time without a server.
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(20);
    const DemoServer::Options options{.world = "world",
                                      .port = 20000 + getpid() % 10000,  // below those that the system gives others
                                      .clock = [] { return kNow; },
                                      .kept = "player.db",
                                      .resumes = true};
    // Held in an optional, so that the server can be stopped in the middle of the test and started
    // again with the same options.
    std::optional<DemoServer> server(std::in_place, options);

    ask("first");
    ASSERT_TRUE(playUntilDates(1));
    EXPECT_EQ(PlayerClock::sharedData()->get_totalsecond(), kNow);

    server.reset();
    // Earned while nobody listens: the 70 gold must wait on this side together with the two
    // requests.
    PlayerEarnings::sharedData()->saveSaveActivity(70, 0);
    ask("second");
    ask("third");
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    server.emplace(options);
    ASSERT_TRUE(playUntilDates(3));
    // The new server has counted only what reached it, the second and the third request.
    EXPECT_EQ(server->asked("rdate"), 2);
    // The 70 gold are booked once on top of 5000, though two requests went out after they were
    // earned.
    EXPECT_EQ((*server->player())["gold"], 5070);
    EXPECT_EQ(PlayerEarnings::sharedData()->pending, SaveActivity());
    EXPECT_EQ(g_dates, (std::vector<std::string>{"261223042640 first", "261223042640 second", "261223042640 third"}));
    // Stops the client while the server still exists; the server goes at the end of the scope.
    QZCurl::sharedQZCurl()->kill();
}
