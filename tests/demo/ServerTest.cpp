// The demo server, asked over its socket in the game's own words.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <malloc.h>
#include <sqlite3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <functional>
#include <set>
#include <thread>

#include "ServerClient.h"
#include "World.h"
#include "server/Command.h"
#include "server/PlayerStates.h"

namespace fs = std::filesystem;

namespace {

// Runs DemoServer inside the test's own process and asks it through a real socket. Files and
// connections are tested with raw HTTP, commands through GameClient, whose answers are compared
// with the player that the server holds. The DemoShop tests write a few small tables of their own,
// so that each sum can be worked out by hand; the ChangedDateTest ones take the built world and
// two clocks that they set. Worlds and saved players lie under relative paths, and a server must
// be closed before the next one opens its file.
demo::Descriptor sent(int port, const std::string& text) {
    demo::Descriptor socket(::socket(AF_INET, SOCK_STREAM, 0));
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    EXPECT_EQ(connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    EXPECT_EQ(send(socket, text.data(), text.size(), MSG_NOSIGNAL), static_cast<ssize_t>(text.size()));
    return socket;
}

// Reads until the server closes the connection, so the last request must say "Connection: close",
// or this waits as long as the server does.
std::string received(const demo::Descriptor& socket) {
    std::string answer;
    char buffer[4096];
    for (ssize_t count; (count = recv(socket, buffer, sizeof buffer, 0)) > 0;)
        answer.append(buffer, static_cast<size_t>(count));
    return answer;
}

std::string exchange(int port, const std::string& text) { return received(sent(port, text)); }

// Replaces what the file held. The stream is closed at the end of the statement, so a server
// started afterwards finds the whole text.
void write(const fs::path& path, const std::string& text) {
    fs::create_directories(path.parent_path());
    std::ofstream(path) << text;
}

}  // namespace

TEST(DemoServer, ServesTheContentFolderAndNothingElse) {
    write("world/cdn/patch/downloadlist.zip", "0123456789");
    write("world/secret.txt", "secret");
    DemoServer server({.world = "world"});
    // The request lacks its end, which the loop adds. The status is only the beginning of what
    // follows the version, and the part may stand anywhere in the answer; an empty one always
    // matches.
    struct Case {
        const char *request, *status, *part;
    };
    // The file has ten bytes, 0 to 9: a range from 7 gives the last three, and one from 10 begins
    // behind the end. "%6c" is an "l" and "%2e%2e" is "..", so a path has to be judged after it is
    // decoded.
    for (const Case& c : {
             Case{"GET /cdn//patch/downloadlist.zip", "200 OK", "Content-Type: application/zip\r\n"},
             Case{"GET /cdn/patch/download%6cist.zip?a=1", "200 OK", "\r\n\r\n0123456789"},
             Case{"GET /cdn/patch/downloadlist.zip HTTP/1.1\r\nRange: bytes=7-", "206 Partial", "\r\n\r\n789"},
             Case{"GET /cdn/patch/downloadlist.zip HTTP/1.1\r\nRange: bytes=2-3", "206 Partial", "bytes 2-3/10\r\n"},
             Case{"GET /cdn/patch/downloadlist.zip HTTP/1.1\r\nRange: bytes=10-", "416 Range", "bytes */10\r\n"},
             Case{"HEAD /cdn/patch/downloadlist.zip", "200 OK", "Content-Length: 10\r\n"},
             Case{"GET /cdn/patch", "404 Not Found", ""},
             Case{"GET /community/chat", "200 OK",
                  "Content-Type: text/plain\r\n"},  // a page that the game shows itself
             Case{"GET /cdn/../secret.txt", "400 Bad Request", ""},
             Case{"GET /cdn/%2e%2e/secret.txt", "400 Bad Request", ""},
             Case{"GET /secret.txt", "404 Not Found", ""},
             Case{"POST /game/user.php HTTP/1.1\r\nContent-Length: 99999999", "413 Content", ""},
             Case{"POST /game/user.php HTTP/1.1\r\nContent-Length: -1", "400 Bad Request", ""},
             Case{"nonsense", "400 Bad Request", ""},
         }) {
        std::string request = c.request;
        // Cases with headers of their own already name the version, and "nonsense" must stay
        // malformed.
        if (request.find("HTTP/") == request.npos && request != "nonsense") request += " HTTP/1.1";
        const std::string answer = exchange(server.port(), request + "\r\nConnection: close\r\n\r\n");
        EXPECT_TRUE(answer.starts_with(std::string("HTTP/1.1 ") + c.status)) << c.request << '\n' << answer;
        EXPECT_NE(answer.find(c.part), answer.npos) << c.request << '\n' << answer;
    }
}

// Both requests arrive in one piece, and only the second asks to close, so the server has to find
// where the first one ends.
TEST(DemoServer, KeepsAConnectionForManyRequests) {
    write("world/cdn/a", "first");
    write("world/cdn/b", "second");
    DemoServer server({.world = "world"});
    const std::string answers = exchange(
        server.port(), "GET /cdn/a HTTP/1.1\r\n\r\nGET /cdn/b HTTP/1.1\r\nConnection: close\r\n\r\n");
    EXPECT_LT(answers.find("first"), answers.find("second"));
    // A missing text is found at npos, the largest value, so the comparison above would pass
    // without the second answer.
    EXPECT_NE(answers.find("second"), answers.npos);
}

// Whoever only asks and takes nothing must not fill the server's memory.
TEST(DemoServer, AnswersTheNextRequestWhenTheLastAnswerIsTaken) {
    constexpr size_t kRequests = 100, kLarge = 1 << 20;
    write("world/cdn/large", std::string(kLarge, 'x'));
    DemoServer server({.world = "world"});
    const std::string get = "GET /cdn/large HTTP/1.1\r\n";
    std::string requests;
    // Counting from 1 leaves room for the last request, which is added below and closes the
    // connection.
    for (size_t i = 1; i < kRequests; ++i) requests += get + "\r\n";
    // The server shares this process, so what it allocates shows in this heap.
    const size_t before = mallinfo2().uordblks;
    const demo::Descriptor client = sent(server.port(), requests + get + "Connection: close\r\n\r\n");
    // Time for the server to read ahead and prepare as many answers as it wants to, while nobody
    // takes them.
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    // All answers together are 100 MiB; ten are allowed for, which leaves room for the one being
    // sent and for buffers.
    EXPECT_LT(mallinfo2().uordblks, before + 10 * kLarge);
    // The headers come on top of the hundred files, so the total is larger than the files alone.
    EXPECT_GT(received(client).size(), kRequests * kLarge);
}

TEST(DemoServer, HearsTheNextOneThoughManyAreSilent) {
    constexpr int kMore = 600;   // than it keeps
    write("world/cdn/a", "first");
    DemoServer server({.world = "world"});
    std::vector<demo::Descriptor> silent;
    // The vector holds the sockets open, and "GET" is no complete request, so the server goes on
    // waiting for the rest of each.
    for (int i = 0; i < kMore; ++i) silent.push_back(sent(server.port(), "GET"));
    EXPECT_NE(exchange(server.port(), "GET /cdn/a HTTP/1.1\r\nConnection: close\r\n\r\n").find("first"),
              std::string::npos);
}

// The port is known only once the server listens, so it is put in place of "@PORT@" when the texts
// are written to the given path.
TEST(DemoServer, TellsTheGameItsAddress) {
    write("world/package/EN/UI_Resources_Q/Xml/StringDefineEN.xml", "http://127.0.0.1:@PORT@/game");
    DemoServer server({.world = "world", .texts = "texts/en.xml"});
    std::string address;
    std::ifstream("texts/en.xml") >> address;
    EXPECT_EQ(address, "http://127.0.0.1:" + std::to_string(server.port()) + "/game");
}

TEST(DemoServer, AnswersEveryRequestWithItsEchoes) {
    GameClient game;
    // Even a command that nobody knows must come back with its name and its echo unchanged, next
    // to the code that refuses it.
    const Json::Value unknown = game.ask("nobodyknowsthis", game.list(1, "text"), game.list(501, "a", game.list()));
    EXPECT_EQ(unknown["retCode"], 1);
    EXPECT_EQ(unknown["rdata"], "nobodyknowsthis");
    EXPECT_EQ(unknown["rdata2"], game.list(501, "a", game.list()));
    EXPECT_EQ(game.post("user", Json::Value(Json::objectValue))["retCode"], 0);   // a request without "mode"
    // Two separate requests give the same time only because the client's clock stands still.
    EXPECT_EQ(game.ask("rdate")["data"][0], game.ask("rdate")["sdata"]["dttm"]);
}

TEST(DemoServer, LetsThePlayerIn) {
    GameClient game;
    // Changes the server's player directly, without a command, and the next answer must show it.
    game.server.player()->wallet["gold"] = 1234;
    const Json::Value init = game.ask("init");
    EXPECT_EQ(init["data"]["user"][1], 1234);
    EXPECT_EQ(init["data"]["user"][7], init["data"]["mapsize"][0]);
    EXPECT_TRUE(init["data"]["fmap"].isString());
    // The same moment twice: as two digits each for year, month, day, hour, minute and second in
    // UTC, and as Unix seconds.
    EXPECT_EQ(init["sdata"]["dttm"], "201122033344");
    EXPECT_EQ(init["sdata"]["unixtm"], 1606016024);

    // A new player is turned away with 5 until addaccount has given him a name.
    game.server.player()->isNew = true;
    EXPECT_EQ(game.ask("init")["retCode"], 5);
    EXPECT_EQ(game.ask("chknickname", game.list("Bora"))["retCode"], 7);
    // Blanks, zero-width spaces, wide and no-break spaces and the Hangul filler all show nothing.
    // chknickname refuses them by its code, guildnamecheck by a 2 in its data.
    for (const char* unseen : {"   ", "\u200B\u200B", "\u3000\u00A0", "\u3164"}) {
        EXPECT_EQ(game.ask("chknickname", game.list(unseen))["retCode"], 1);
        EXPECT_EQ(game.ask("guildnamecheck", game.list(unseen))["data"], 2);
    }
    // A blank between visible letters is allowed, so names must not be refused for containing one.
    EXPECT_EQ(game.ask("chknickname", game.list("안 ㅋ"))["retCode"], 0);
    EXPECT_EQ(game.ask("addaccount", game.list("1001", "Mira", 1, game.list(), 2, 0))["retCode"], 0);
    EXPECT_EQ(game.ask("init")["retCode"], 0);
    EXPECT_EQ(game.server.player()->name, "Mira");
}

// Each of these games sends its first request under the same number.
TEST(DemoServer, KeepsThePlayerAndTheAnswerThatWasLost) {
    Json::Value answer;
    std::string session;
    {
        // The braces close this server before the next one opens the same file.
        GameClient game("player.db");
        answer = game.call("saveactivity", 70, 0, 0);
        session = game.session;
    }
    {
        GameClient game("player.db", true);
        EXPECT_EQ(game.session, session);
        // Same session and same number 1, so the stored answer comes back and nothing is paid
        // again: the gold below is 5070 and not 5140.
        EXPECT_EQ(game.call("saveactivity", 70, 0, 0), answer);
        EXPECT_EQ(game.ask("init")["data"]["user"][1], 5070);
    }
    // Without resuming, a new session begins, though the player's gold is still there.
    GameClient later("player.db");
    later.ask("rdate");
    // This is request 2 of the new session, and it adds 30 to the 5070 kept in the file.
    EXPECT_EQ(later.call("saveactivity", 30, 0, 0)["sdata"]["gold"], 5100);
    later.session = session;
    // The old key gets a 3, and the 1000 must not reach the player.
    EXPECT_EQ(later.call("saveactivity", 1000, 0, 0)["retCode"], 3) << "its session is over";
    EXPECT_EQ((*later.server.player())["gold"], 5100);
}

// Changes the saved player behind the server's back. Call it only after the client that used the
// file is gone.
void sql(const char* statement) {
    sqlite3* file = nullptr;
    sqlite3_open("player.db", &file);
    EXPECT_EQ(sqlite3_exec(file, statement, nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(file);
}

// Nobody would sit down at its party tables.
TEST(DemoServer, HangsASodaTapInAShopThatWasBegunWithoutOne) {
    // How the tap stands in the map's text; the third number is its type, by which it is counted
    // below.
    const std::string tap = "[23,53,20001,200,2,0,0]";
    const auto shop = [](GameClient& game) { return game.server.player()->floors[0].furniture; };
    {
        GameClient game({.world = "world", .state = "new", .kept = "player.db"});
        // If the text weren't there, the replacement below would change nothing and the test would
        // prove nothing.
        ASSERT_NE(shop(game).find(tap), std::string::npos);
        game.call("saveactivity", 70, 0, 0);
    }
    // The comma goes too, so that the list stays valid JSON.
    sql(("UPDATE kept SET value = replace(value, '" + tap + ",', '') WHERE name = 'player.floors'").c_str());
    GameClient later("player.db");
    // The first two numbers are left out, since it may hang in another place than before.
    EXPECT_NE(shop(later).find(",20001,200,2,0,0]"), std::string::npos) << shop(later);
    EXPECT_EQ(later.server.player()->owned(20001), 1);
}

// Whatever happened to the file on the disk: he loses a day at most, and is told.
TEST(DemoServer, GoesOnWithYesterdaysCopyOfADamagedPlayer) {
    // Each entry spoils the file in its own way, from bytes that are no database to one that opens
    // but lacks a part or holds a broken one.
    const std::pair<const char*, std::function<void()>> damages[]{
        {"other bytes", [] { std::ofstream("player.db") << std::string(20'000, 'x'); }},
        {"cut", [] { fs::resize_file("player.db", 5000); }},
        {"empty", [] { fs::resize_file("player.db", 0); }},
        {"a part is missing", [&] { sql("DELETE FROM kept WHERE name = 'latest.answer'"); }},
        {"a part of the player is missing", [&] { sql("DELETE FROM kept WHERE name = 'player.wallet'"); }},
        {"a part is spoilt", [&] { sql("UPDATE kept SET value = '[[1,' WHERE name = 'player.pieces'"); }},
    };
    for (const auto& [damage, happens] : damages) {
        SCOPED_TRACE(damage);
        // Every file whose name begins so goes, copies included, or the copy from the last round
        // would be found.
        for (const auto& file : fs::directory_iterator("."))
            if (file.path().string().starts_with("./player.db")) fs::remove(file);
        {
            GameClient game("player.db");
            game.call("saveactivity", 70, 0, 0);
            // A day has to pass before the next command makes a new copy.
            game.server.advance(24 * 3600);
            game.call("saveactivity", 5, 0, 0);   // the copy is made with it
            game.call("saveactivity", 1000, 0, 0);
            EXPECT_EQ(game.server.notice(), "");
        }
        happens();
        GameClient game("player.db");
        // 5000 + 70 + 5: the copy was made with the 5, so the 1000 that came after it is what he
        // loses.
        EXPECT_EQ((*game.server.player())["gold"], 5075);
        EXPECT_NE(game.server.notice(), "");
    }
    // With no copy to go back to, opening must fail instead of beginning a new player.
    std::ofstream("other.db") << "no player";
    EXPECT_THROW(GameClient("other.db"), std::runtime_error);
}

TEST(DemoServer, ReadsTheFilesOfOlderServersAndLeavesThoseOfNewerOnes) {
    // The ledger is a temporary and closed at the end of the statement, before the client opens
    // the file. Of the player it has only name and wallet, and that must be enough.
    demo::Ledger("old.db").write({{"latest.request", ""}, {"latest.answer", ""}, {"latest.report", ""},
                                  {"player.name", "Mira"}, {"player.wallet", R"({"gold":77,"level":9})"}});
    GameClient game("old.db");
    EXPECT_EQ(game.server.player()->name, "Mira");
    EXPECT_EQ(game.ask("init")["data"]["user"][1], 77);

    sqlite3* file = nullptr;
    sqlite3_open("new.db", &file);
    // SQLite leaves this number to the application; one that is too high stands for a file from a
    // newer server, which must be refused.
    sqlite3_exec(file, "PRAGMA user_version = 1000", nullptr, nullptr, nullptr);
    sqlite3_close(file);
    EXPECT_THROW(demo::Ledger("new.db"), std::runtime_error);
}

namespace {

// Replaces the whole table, so a test can write its own rows over those of SetUp.
void writeTable(const char* name, const std::string& rows) {
    write("world/cdn/patch_new/Plist/" + std::string(name) + ".plist", "<plist><array>" + rows + "</array></plist>");
}

// Writes whole numbers only; a row with a text in it has to be spelled out by hand.
std::string row(std::initializer_list<std::pair<const char*, int>> columns) {
    std::string text = "<dict>";
    for (const auto& [name, value] : columns)
        text += "<key>" + std::string(name) + "</key><integer>" + std::to_string(value) + "</integer>";
    return text + "</dict>";
}

// The client is a member, so its server already runs when SetUp writes the tables: they count only
// because it reads them later. A test that replaces a table does so before its first command.
class DemoShop : public testing::Test {
protected:
    void SetUp() override {
        writeTable("recipe",
                   row({{"RecipeNum", 501}, {"lv", 1}, {"Price", 12}, {"Exp", 20}, {"mtrl1_no", 1}, {"mtrl1_qty", 3}}));
        writeTable("ShopItems", row({{"ObjectNum", 12003}, {"Price", 900}}));
        writeTable("gameData", row({{"max_level", 10}}));
        // Level 4 is filled with 20 experience, just what one batch of recipe 501 earns.
        writeTable("level_xp", row({{"level", 4}, {"exp", 20}}) + row({{"level", 5}, {"exp", 1000}}));
    }

    GameClient game;
};

}  // namespace

// Ten rolls go from the bag onto stand 5, which leaves 90. Sold at 12 each they bring 120, so 5000
// gold become 5120. Collecting again isn't refused but pays 0.
TEST_F(DemoShop, PaysForGoodsOnceAndTakesThemFromTheBag) {
    const Json::Value full = game.call("recipedisplay", 5, 501, 1, 10, 90, 0);
    EXPECT_EQ(full["data"][0], game.list(1, 6, 501, 90));
    EXPECT_EQ(game.call("recipedisplay", 5, 501, 1, 10, 90, 0)["retCode"], 1);   // not onto a stand in use
    EXPECT_EQ(game.call("standbillcollect", 5)["retCode"], 1);                   // nor before all is sold
    game.call("standsell", 5, 10, 0);
    const Json::Value paid = game.call("standbillcollect", 5);
    EXPECT_EQ(paid["data"][0], 120);
    EXPECT_EQ(paid["sdata"]["gold"], 5120);
    EXPECT_EQ(game.call("standbillcollect", 5)["data"][0], 0);
    EXPECT_EQ(game.call("inventoryitemlist")["data"][0][3], 90);
}

TEST_F(DemoShop, GoesOnWhileTheGameSleepsOrIsClosed) {
    std::string recipes;
    // The stands hold different recipes, and each needs its price in the table before its sales
    // can be tipped.
    for (const int recipe : {501, 502, 503}) recipes += row({{"RecipeNum", recipe}, {"lv", 1}, {"Price", 12}});
    writeTable("recipe", recipes);
    EXPECT_EQ(game.ask("reinit")["data"]["gold"], 0);
    game.server.advance(3600);   // three stands sell ten rolls each, and one gold of ten is tipped
    const Json::Value back = game.ask("reinit");
    // Each stand sells 10 * 12 = 120 and is tipped 12, which makes 36. The 360 for the goods
    // aren't in the gold yet, hence 5036.
    EXPECT_EQ(back["data"]["gold"], 36);
    EXPECT_EQ(back["sdata"]["gold"], 5036);
    EXPECT_EQ(game.ask("reinit")["data"]["gold"], 0);
}

TEST_F(DemoShop, TipsWhoeverWasAwayWithHisLogin) {
    // The player's list in "init" has his gold in this place.
    constexpr int kGold = 1;
    game.server.player()->isNew = false;
    game.ask("rdate");
    game.server.advance(3600);
    game.ask("rdate");
    game.server.advance(600);  // the title waits for him
    // Only recipe 501 is in the table here, so one stand tips 12.
    EXPECT_EQ(game.ask("init")["data"]["user"][kGold], 5012);
    // Asking again must not tip him twice.
    EXPECT_EQ(game.ask("init")["data"]["user"][kGold], 5012);
}

TEST_F(DemoShop, PaysOnceWhenAnAnswerIsLost) {
    // The client repeats the request under its old number until an answer arrives. A refusal has
    // to survive this just as a payment does.
    game.server.loseAnswers(2);
    EXPECT_EQ(game.call("bakingharvestcash", 5, 10)["retCode"], 1);
    game.call("standsell", 2, 10, 0);
    game.server.loseAnswers(2);
    EXPECT_EQ(game.call("standbillcollect", 2)["data"][0], 120);
    // Counted once although it was sent more often: the repeats got the kept answer.
    EXPECT_EQ(game.server.asked("standbillcollect"), 1);
    game.server.refuse("rdate", 98);
    EXPECT_EQ(game.ask("rdate")["retCode"], 98);
}

TEST_F(DemoShop, BakesOnNewFurnitureAndRaisesTheLevel) {
    Json::Value changes;
    changes["trade"] = game.list(game.list(12003, 1, 1, 1));
    // The new oven is bought, put among the furniture and placed on the map in one command, which
    // has to take effect as a whole.
    changes["fitemin"] = game.list(game.list(12003, 13, 30, 60));
    changes["savemap"] = "[[30,60,12003,13,1,0,3]]";
    const Json::Value saved = game.call("myshopdp", 900, 0, 0, changes, 0, 0);
    EXPECT_EQ(saved["sdata"]["gold"], 4100);
    const int oven = saved["data"][0][0].asInt();
    const Json::Value init = game.ask("init")["data"];
    // The sixth number was sent as 0 and is filled in by the server.
    EXPECT_EQ(init["fmap"], "[[30,60,12003,13,1,3,3]]");
    // New furniture is added at the end, and its id is a text here though a number in the answer
    // above.
    EXPECT_EQ(init["fitem"][init["fitem"].size() - 1][0], std::to_string(oven));

    const Json::Value baking = game.call("dpproductcraft", oven, oven, 501, 1, 10, 30, 1, -1, 0);
    EXPECT_EQ(baking["data"][2], 1606016024 + 30);
    // The recipe takes 3 of material 1, which leaves 47.
    EXPECT_EQ(baking["data"][3][1], game.list(2, 1, 1, 47));
    (*game.server.player())["exp"] = 5;
    EXPECT_EQ(game.call("funcrecipetake", oven, 0, 0)["retCode"], 1) << "it is not ready";
    game.server.advance(30);
    const Json::Value taken = game.call("funcrecipetake", oven, 0, 0);
    // The ten rolls join the 100 of that recipe already in the bag.
    EXPECT_EQ(taken["data"][0][0][3], 110);
    EXPECT_EQ(taken["sdata"]["level"], 5);
    EXPECT_EQ(taken["sdata"]["exp"], 5);   // 20 earned, and 20 for the level: told, though it is as much as before
    // Taking the batch empties the oven, so a second try finds nothing.
    EXPECT_EQ(game.call("funcrecipetake", oven, 0, 0)["retCode"], 1);
}

// The date is set ahead, a batch is begun, and the date is set right again. The end must move back
// with it: not ready at once, but ready 30 seconds later, instead of after the whole month or
// minute.
TEST_F(DemoShop, BakesNoLongerThoughTheDateWasAheadWhenItBegan) {
    constexpr int month = 30 * 24 * 3600, minute = 60, oven = 6, seconds = 30;
    for (const int ahead : {month, minute}) {
        game.server.advance(ahead);
        EXPECT_EQ(game.call("dpproductcraft", oven, oven, 501, 1, 10, seconds, 1, -1, 0)["retCode"], 0);
        game.server.advance(-ahead);
        EXPECT_EQ(game.call("funcrecipetake", oven, 0, 0)["retCode"], 1) << "it is not ready";
        game.server.advance(seconds);
        EXPECT_EQ(game.call("funcrecipetake", oven, 0, 0)["retCode"], 0) << ahead;
    }
}

// On a machine whose date is changed, and where the server is started again and again.
class ChangedDateTest : public testing::Test {
protected:
    static constexpr std::chrono::seconds kHour{3600}, kDay{24 * kHour}, kMonth{30 * kDay};

    // Time that really passes moves both clocks. A test that changes only the date plays somebody
    // setting the machine's clock.
    void pass(std::chrono::seconds time) { date += time, running += time; }
    void start(bool resumes = false) {
        // The old server must let go of the file before the new one opens it.
        game.reset();
        // The clocks refer to the fixture's members, so a change of date reaches a running server
        // at once.
        const auto told = [](const std::chrono::seconds& clock) { return [&clock] { return clock; }; };
        game = std::make_unique<GameClient>(DemoServer::Options{.world = builtWorld(),
                                                                .state = "grown",
                                                                .texts = "texts",
                                                                .clock = demo::unbrokenTime(told(date), told(running)),
                                                                .kept = "player.db",
                                                                .resumes = resumes});
    }
    // For commands that must succeed; it returns only their data. Where a refusal is expected, the
    // tests use game->call.
    template <class... V>
    Json::Value ask(const char* mode, V&&... arguments) {
        const Json::Value answer = game->call(mode, std::forward<V>(arguments)...);
        EXPECT_EQ(answer["retCode"], 0) << mode;
        return answer["data"];
    }

    // It is 22:15 UTC, so an hour either way is still the same day. Both clocks are declared
    // before the game, which reads them and is therefore destroyed first.
    std::chrono::seconds date{1798150500}, running{};  // a Thursday evening
    std::unique_ptr<GameClient> game;
};

TEST_F(ChangedDateTest, LeavesReadyWhatIsReadyWhileTheGameIsOpen) {
    constexpr int oven = 6, seconds = 1536;
    start();
    // First the date changes under a running server, then also across a restart that resumes the
    // session.
    for (const bool isKilled : {false, true}) {
        ask("dpproductcraft", oven, oven, 501, 1, 10, seconds, 1, -1, 0);
        pass(std::chrono::seconds(seconds));
        ask("rdate");  // as the game does every few minutes
        const int64_t end = game->server.now();
        // Only the date goes back; the time since the machine started does not.
        date -= kDay;
        if (isKilled) start(true);
        EXPECT_GE(game->server.now(), end) << "the game goes by the time that it is told";
        ask("funcrecipetake", oven, 0, 0);
    }
    const int64_t before = game->server.now();
    // Holding the time still would also keep it from falling back, so it must be seen to go on.
    pass(kHour);
    EXPECT_EQ(game->server.now(), before + 3600) << "it doesn't stand still";
    // A start that doesn't resume takes the machine's date as it is, even though that is earlier.
    start();
    EXPECT_EQ(game->server.now(), date.count());
}

TEST_F(ChangedDateTest, MakesNothingTakeLongerThatBeganWhileItWasAhead) {
    constexpr int oven = 6, seconds = 1536, place = 5, forADay = 3, flour = 1, film = 1, always = 5;
    const Json::Value heroes = demo::list(1, 3, 2, 4);
    // A month ahead is plainly wrong, an hour might pass unnoticed; neither may make him wait
    // longer.
    for (const auto ahead : {kMonth, kHour}) {
        date += ahead;
        start();
        // From here on one wait of each sort begins while the date is ahead: a batch, an offer,
        // city shop, advert and dungeon.
        ask("dpproductcraft", oven, oven, 501, 1, 10, seconds, 1, -1, 0);
        const Json::Value sales = ask("saleitemadd", 6, 501, 1, 15, 0, place, "1001", "", 0, 0)[0][2];
        ask("get_city_shop", forADay);
        ask("search_city_shop", 1, flour);
        ask("get_ad_reward", film);
        ask("event_dungeon_go", always, 0, heroes);
        ask("event_dungeon_compete", always, 0, 1, 0, 0);
        date -= ahead;
        start();
        // Setting the date right must not finish the batch at once either.
        EXPECT_EQ(game->call("funcrecipetake", oven, 0, 0)["retCode"], 1) << "it is not ready";
        EXPECT_LE(ask("get_ad_reward", 0)[0][2].asInt64(), date.count());
        // An hour is longer than the 1536 seconds in the oven, and each of the others must be
        // possible again by then too.
        pass(kHour);
        ask("funcrecipetake", oven, 0, 0);
        ask("search_city_shop", 1, flour);
        ask("marketitemlist");
        ask("salecomplete", sales[0][0]);
        ask("event_dungeon_go", always, 0, heroes);
        ask("event_dungeon_compete", always, 0, 0, 1, 0);
    }
}

TEST_F(ChangedDateTest, ShortensNothingThatIsHisUntilADay) {
    constexpr int forADay = 3, group = 1, until = 5;
    // Gathers the ends of five things that he holds until a day. They are texts, which sort by
    // time as long as they have equally many digits.
    const auto ends = [&] {
        const Json::Value letters = ask("giftlist");
        return std::vector{game->ask("init")["data"]["package2"]["V"].asString(), ask("get_city_shop", 0)[0].asString(),
                           ask("event_dungeon_list")[2][0][1].asString(), ask("research_list")[0][0][2].asString(),
                           letters[letters.size() - 1][until].asString()};
    };
    start();
    ask("checkitem", "", "", "receipt", "order-1", "zunaen.pack.109");
    ask("get_city_shop", forADay);
    ask("daily_pass_buy", group);
    const auto before = ends();
    // An hour ahead and then back to the right date, with a new start after each step.
    for (const auto wrong : {kHour, -kHour}) {
        date += wrong;
        start();
        ask("myitem");
    }
    const auto after = ends();
    // Later is allowed, earlier is not: he must not lose a part of what is his.
    for (size_t i = 0; i < before.size(); ++i) EXPECT_GE(after[i], before[i]) << i;
}

TEST_F(DemoShop, RefusesWithoutLeavingHalfAChange) {
    Json::Value changes;
    changes["trade"] = game.list(game.list(12003, 1, 1, 1));
    // The trade could be carried out, but the map can't be read, so neither may happen.
    changes["savemap"] = "no list";
    EXPECT_EQ(game.call("myshopdp", 900, 0, 0, changes, 0, 0)["retCode"], 1);
    // He has 5000, and too little money gets a code of its own, 12.
    EXPECT_EQ(game.call("myshopdp", 999999, 0, 0, changes, 0, 0)["retCode"], 12);
    EXPECT_EQ(game.call("myshopdp", 900, 0, 0, "no changes", 0, 0)["retCode"], 1);
    EXPECT_EQ((*game.server.player())["gold"], 5000);
    EXPECT_TRUE(game.ask("myitem")["data"].size() > 0);
}

TEST_F(DemoShop, SurvivesEveryCommandWithOddArguments) {
    // Nothing at all, an empty list, only the id, wrong types and negative numbers, too many
    // values, and nested or broken lists. 4294967295 doesn't fit into 32 bits with a sign.
    const Json::Value odd[] = {
        {},
        game.list(),
        game.list(1001),
        game.list("x", -1, "", game.list(-1), -1, -1, -1, -1, -1),
        game.list(1001, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1),
        game.list(1001, game.list(game.list()), game.list(1, 2), 4294967295, "[1", "[[1]]", "{}")};
    for (const std::string& mode : demo::Commands::all())
        for (const Json::Value& data : odd) {
            const Json::Value answer = game.ask(mode.c_str(), data);
            // Stops at the first command that answers wrongly, and names it with its arguments.
            ASSERT_EQ(answer["rdata"], mode) << data;
            ASSERT_NE(answer["retCode"], 3) << mode << data;   // it would freeze the game
        }
    // Negative amounts and prices must not have taken more than he had.
    for (const auto& [money, amount] : game.server.player()->wallet) EXPECT_GE(amount, 0) << money;
    EXPECT_EQ(game.ask("init")["retCode"], 0);
}

TEST_F(DemoShop, LetsFriendsPackWhatTheyWereAskedFor) {
    constexpr int state = 3, isRunning = 2, isPacked = 3;
    game.call("ordersheetadd", 3, 0, R"([[6,501,10,0,1001,30,2,"-1","-1",30]])", 3600, 1, 1, 50, 0, 0);
    EXPECT_EQ(game.call("ordersheethelpme", 3, 0, 0)["retCode"], 0);
    EXPECT_EQ(game.call("ordersheetlist")["data"][0][0][state], isRunning);
    // Ten minutes are enough for the friends to pack the only box.
    game.server.advance(600);
    EXPECT_EQ(game.call("ordersheetlist")["data"][0][0][state], isPacked);

    constexpr int packedAlready = 7540;
    EXPECT_EQ(game.call("ordersheethelpme", 3, 0, 0)["retCode"], packedAlready) << "it would be open again";

    // How often he has asked counts all day, and not only until the game is closed.
    constexpr int most = 4;
    // Four such boxes in one order give him something to ask for each time.
    const std::string box = R"([6,501,10,0,1001,30,2,"-1","-1",30])";
    game.call("ordersheetadd", 4, 0, "[" + box + "," + box + "," + box + "," + box + "]", 3600, 1, 1, 50, 0, 0);
    // The help for the order above was the first. Boxes 0 to 2 bring the count to 4, so the
    // request for box 3 is refused.
    for (int asked = 1; asked <= most; ++asked) {
        EXPECT_EQ(game.ask("init")["data"]["orderhelp"], asked);
        EXPECT_EQ(game.call("ordersheethelpme", 4, asked - 1, 0)["retCode"], asked < most ? 0 : 1);
    }
    // A day later the count begins again at 0.
    game.server.advance(24 * 60 * 60);
    EXPECT_EQ(game.ask("init")["data"]["orderhelp"], 0);
}

TEST_F(DemoShop, SendsTheThanksForAnOrderThatFriendsHavePackedUnseen) {
    constexpr int hour = 3600, type = 2, value = 3, goldAndExperience = 6;
    const auto letters = [&] { return game.call("giftlist")["data"]; };
    const auto before = letters().size();
    // The same order runs out twice, and only the one that friends have packed may bring a letter.
    for (const bool asksFriends : {false, true}) {
        game.call("ordersheetadd", 3, 0, R"([[6,501,10,0,1001,30,2,"-1","-1",30]])", hour, 1, 1, 50, 7, 0);
        if (asksFriends) game.call("ordersheethelpme", 3, 0, 0);
        game.server.advance(hour);
        EXPECT_EQ(game.call("ordersheetdel", 3, 0)["retCode"], 0);
        // The bool counts as 0 or 1, so a letter is expected only in the second round.
        EXPECT_EQ(letters().size(), before + asksFriends);
    }
    // New letters come last, so the one that was added stands where the old ones ended.
    const Json::Value letter = letters()[before];
    EXPECT_EQ(letter[type], goldAndExperience);
    EXPECT_EQ(letter[value], "50,7");
}

TEST_F(DemoShop, PacksOrdersAndPaysForThem) {
    const char* boxes = R"([[6,501,10,0,1001,30,2,"-1","-1",30],[6,502,5,0,1001,20,1,"-1","-1",30]])";
    // The order ends 600 seconds after 03:33:44, at 03:43:44.
    EXPECT_EQ(game.call("ordersheetadd", 3, 0, boxes, 600, 1, 1, 50, 0, 0)["data"], "201122034344");
    EXPECT_EQ(game.call("ordersheettotalreward", 3, game.list(8), 60, 1, 0)["retCode"], 1);   // nothing is packed
    // The box takes ten rolls out of the bag's 100.
    EXPECT_EQ(game.call("ordersheetindividualreward", 3, 0, 0, -1, 0, 0)["data"][0][3], 90);
    EXPECT_EQ(game.call("ordersheetindividualreward", 3, 0, 0, -1, 0, 0)["retCode"], 7540) << "it is packed";
    // The second box is paid for with 30 of his 50 gems instead of goods.
    EXPECT_EQ(game.call("ordersheetindividualreward", 3, 1, 30, -1, 0, 0)["sdata"]["cash"], 20);
    EXPECT_EQ(game.call("ordersheetlist")["data"][0][0][3], 3);
    EXPECT_EQ(game.call("ordersheettotalreward", 3, game.list(8), 60, 1, 0)["sdata"]["gold"], 5100);
}

TEST_F(DemoShop, LetsAPlayerHelpWithEachOrderOnce) {
    constexpr int otto = 2004, asked = 2, helped = 3;
    *game.server.player() = demo::playerIn("grown", game.server.now());
    // The boxes come as JSON inside a text, so they are parsed a second time. The box with index 2
    // is the one for which Otto asks.
    const auto state = [&] {
        Json::Value boxes;
        std::istringstream(game.ask("ordersheetlist", game.list(otto))["data"][0][0][4].asString()) >> boxes;
        return boxes[2][3].asInt();
    };
    EXPECT_EQ(state(), asked);
    EXPECT_EQ(game.call("ordersheetindividualreward", 0, 1, 0, otto, 0, 0)["retCode"], 1);   // nobody asks for that one
    EXPECT_EQ(game.call("ordersheetindividualreward", 0, 2, 0, otto, 0, 0)["retCode"], 0);
    EXPECT_EQ(state(), helped);
    EXPECT_EQ(game.call("ordersheetindividualreward", 0, 2, 0, otto, 0, 0)["retCode"], 1);
    EXPECT_EQ(game.call("ordersheetlist")["data"][1], 1);                                     // one help is used
    EXPECT_EQ(game.ask("getguestbook", game.list(1001))["data"]["list"][0][2], "Otto") << "he says thank you";
    // After half an hour Otto has another order, and its box asks again.
    game.server.advance(1800);
    EXPECT_EQ(state(), asked) << "with the next one";
    constexpr int before = 0, friendWasFaster = 7539;
    // The echo still names the order from before, so the help must not be counted for the new one.
    EXPECT_EQ(game.ask("ordersheetindividualreward", game.list(1001, 0, 2, 0, otto, 0, 0),
                       game.list(0, 2, before))["retCode"],
              friendWasFaster);
}

// The guild's list of helpers tells how many he has had.
TEST_F(DemoShop, SendsExtraBoxesToWhoeverHelpsHisGuild) {
    constexpr int guild = 1, inBoxes = 2;
    *game.server.player() = demo::playerIn("grown", game.server.now());
    // A count as int, so that it can be compared with the sums below.
    const auto letters = [&] { return static_cast<int>(game.call("giftlist")["data"].size()); };
    const auto extraBoxes = [&] {
        const Json::Value helpers = game.ask("help_cnt_list", game.list(guild))["data"];
        return helpers[helpers.size() - 1][3].asInt();   // he stands last
    };
    const int lettersBefore = letters(), boxesBefore = extraBoxes();
    // Three members are helped, and two of these helps bring an extra box, each with a letter.
    for (const int member : {2003, 2004, 2005})
        EXPECT_EQ(game.call("ordersheetindividualreward", 0, 2, 0, member, 0, 1)["retCode"], 0) << member;
    EXPECT_EQ(extraBoxes(), boxesBefore + inBoxes);
    EXPECT_EQ(letters(), lettersBefore + inBoxes);
}

TEST_F(DemoShop, KnowsAPlayerWhoHasEverything) {
    *game.server.player() = demo::playerIn("grown", game.server.now());
    EXPECT_EQ(game.ask("init")["data"]["mapsize"].size(), 3u);
    const Json::Value heroes = game.call("mercenaryinvenlist")["data"], gear = game.call("equipment_list")["data"];
    // Whatever a hero wears must be among the gear, and no piece may be worn twice: a second
    // insert of the same id reports false. A part that begins with 0 is an empty place.
    std::set<int> pieces, worn;
    for (const Json::Value& piece : gear) pieces.insert(piece[0].asInt());
    for (const Json::Value& hero : heroes)
        for (const Json::Value& part : hero[18])
            EXPECT_TRUE(part[0] == 0 || (pieces.count(part[1].asInt()) && worn.insert(part[1].asInt()).second)) << part;
    // If nobody wore anything, the loops above would pass without a check.
    EXPECT_GT(worn.size(), 10u);
    EXPECT_FALSE(game.call("mypetlist")["data"].empty());
    const Json::Value guild = game.call("getguild")["data"];
    // The guild tells its number of members apart from the list of them, and the two must agree.
    EXPECT_EQ(guild[0][9].asUInt(), guild[1].size());
    EXPECT_GE(game.call("ordersheetlist")["data"][0].size(), 4u);
}

TEST_F(DemoShop, DeliversTheMaterialsThatWereOrdered) {
    writeTable("recipe_mtrl", row({{"mtrlNum", 3}}));
    writeTable("recipe_mtrl2", row({{"index", 1}, {"quantity", 10}, {"cost", 50}, {"time", 300}}) +
                                   row({{"index", 2}, {"quantity", 20}, {"extend_gold", 500}}));
    // The first row gives 300 seconds, so the order ends at 03:38:44, and its quantity of 10 is
    // what is brought below.
    EXPECT_EQ(game.call("ordermtrl", 3, 1)["data"], game.list("1", "3", "1", "201122033844"));
    EXPECT_EQ(game.call("ordermtrllist")["data"].size(), 1u);
    const Json::Value brought = game.call("ordermtrlcomplete", "1", 0)["data"][0];
    EXPECT_EQ(brought[2], 3);
    EXPECT_EQ(brought[3], 10);
    // An order that was delivered is gone and can't be delivered twice.
    EXPECT_EQ(game.call("ordermtrlcomplete", "1", 0)["retCode"], 1);
    // 5000 less 50 for the order and 500 for the second row's grade.
    EXPECT_EQ(game.call("buy_ordergrade", 0)["data"][0], game.list(2, 4450));
}

TEST_F(DemoShop, SellsToNeighboursAfterAWhile) {
    // Ten rolls at 15 each, though the table's price is 12; the neighbours take longer over such
    // an offer.
    game.call("saleitemadd", 6, 501, 10, 15, 0, 0, "1001", "", 0, 0);
    // As long as nobody has bought them, there is no money to fetch.
    EXPECT_EQ(game.call("salecomplete", 1)["retCode"], 1);
    game.server.advance(600);
    EXPECT_EQ(game.call("marketitemlist")["data"][2][0][5], 0) << "they cost more than they must";
    game.server.advance(450);
    EXPECT_NE(game.call("marketitemlist")["data"][2][0][5], 0);
    // 10 * 15 = 150 on top of 5000.
    EXPECT_EQ(game.call("salecomplete", 1)["sdata"]["gold"], 5150);
}

TEST_F(DemoShop, BringsOthersIntoTheArenaAndKeepsItsClock) {
    constexpr int others = 1, free = 0, bora = 2001;
    const Json::Value first = game.call("getpvplist", 0, free)["data"],
                      next = game.call("getpvplist", others, free)["data"];
    // Asking for others must bring new rivals, and not the same list again.
    EXPECT_NE(first[0][1], next[0][1]);
    game.call("pvpfightstart", bora, free);
    const int64_t due = game.call("updatearenaap")["data"][1].asInt64();
    game.server.advance(300);
    const Json::Value user = game.ask("init")["data"]["user"];
    EXPECT_EQ(user[20], 4);
    // The wait lasts 600 seconds and still counts from its old beginning. Had "init" begun it
    // anew, it would end 300 seconds later.
    EXPECT_EQ(user[21].asInt64() + 600, due) << "a new start makes nobody wait longer";
}

TEST_F(DemoShop, TakesFewerPointsForADefeatByTheBetter) {
    constexpr int leon = 2002, oona = 2501, free = 0, lost = 0;
    const auto pointsLostTo = [&](int rival) {
        game.call("pvpfightstart", rival, free);
        return game.call("pvpfightcomplete", rival, lost)["data"][4].asInt();
    };
    const int equal = pointsLostTo(leon), better = pointsLostTo(oona);
    // Without this, a defeat that costs nothing would pass as the smaller loss.
    EXPECT_GT(better, 0);
    EXPECT_LT(better, equal);
}

TEST_F(DemoShop, TakesGemsForTheMaterialsThatAreMissing) {
    constexpr int flour = 1, wanted = 500, gems = 50, price = 2;
    writeTable("recipe_mtrl", row({{"mtrlNum", flour}, {"mtrlCash", price}}));
    // Written by hand because the materials are a text: 500 of material 1.
    writeTable("inventory_extendtable",
               "<dict><key>index</key><integer>1</integer><key>mtrl1</key><string>1^500</string></dict>");
    // Too much flour is missing for his 50 gems to replace at 2 each.
    EXPECT_EQ(game.call("buy_invengrade", 1)["retCode"], 1);
    const int64_t held = game.server.player()->count(demo::material, flour);
    // Brings him to 490, so 10 are missing and cost 20 gems, which leaves 30.
    game.server.player()->add(demo::material, flour, wanted - 10 - held);
    EXPECT_EQ(game.call("buy_invengrade", 1)["sdata"]["cash"], gems - 10 * price);
    // The 490 that he had are used up as well; gems pay only for the rest.
    EXPECT_EQ(game.server.player()->count(demo::material, flour), 0);
}

TEST_F(DemoShop, LimitsOffersAndAdvertsAndKeepsWhatHasAPin) {
    constexpr int someday = 86400, offersADay = 20;
    const auto offer = [&](int slot, int advert, int pin = 0) {
        return game.call("saleitemadd", 6, 501, 1, 15, advert, slot, "1001", "", pin, 0)["retCode"].asInt();
    };
    EXPECT_EQ(offer(0, 1), 0);
    // The refused offer must not count towards the day's number, as the 17 left over below show.
    EXPECT_EQ(offer(1, 1), 1) << "the next advert needs patience";
    EXPECT_EQ(game.call("adusecash")["sdata"]["cash"], 49);
    EXPECT_EQ(offer(1, 1), 0) << "or a gem";
    EXPECT_EQ(offer(2, 0, 1234), 0);
    game.server.advance(1000);
    const Json::Value offers = game.call("marketitemlist")["data"];
    EXPECT_EQ(offers[1], offersADay - 3);
    EXPECT_NE(offers[2][0][5], 0);
    EXPECT_EQ(offers[2][2][5], 0) << "strangers don't know the number";
    // Seventeen more make twenty. Each is taken back to free the place, but that doesn't give the
    // offer back.
    for (int i = 3; i < offersADay; ++i) {
        EXPECT_EQ(offer(3, 0), 0);
        // The fourth place holds offer 4: the places count from 0, the offers from 1.
        EXPECT_EQ(game.call("returnitem", 4)["retCode"], 0);
    }
    EXPECT_EQ(offer(3, 0), 1) << "enough for today";
    game.server.advance(someday);
    EXPECT_EQ(offer(3, 0), 0);
}

TEST_F(DemoShop, ShowsANeighboursShopAndLeadsHomeAgain) {
    // The id in the answer tells whose shop is shown. His own leads home by the same command, and
    // an id that nobody has is refused.
    EXPECT_EQ(game.call("finit", "2001")["data"]["user"][0], "2001");
    EXPECT_TRUE(game.ask("getmapinfo", game.list(2001, 0), 0)["data"]["fmap"].isString());
    EXPECT_EQ(game.call("finit", "1001")["data"]["user"][0], "1001");
    EXPECT_EQ(game.call("finit", "77")["retCode"], 1);
}
