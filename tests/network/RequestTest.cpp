/*
 * Sends real requests to a small server within the test and checks what arrives there and what
 * comes back to the handlers. GameServer unpacks and records each request, then lets the test's
 * own function choose the answer. It has to be built before the first request, since it writes the
 * address and the key that the client reads. Answers reach their handlers while pooling() is
 * called, so the tests wait in playUntil(). The player's state is shared by client and test, which
 * lets the tests compare it with what was reported.
 */
#include "network/Request.h"

#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <map>
#include <mutex>

#include "Patience.h"
#include "commands/KivoCallBack.h"
#include "core/Json.h"
#include "engine/Files.h"
#include "engine/Scene.h"
#include "network/BodyCipher.h"
#include "network/QZCurl.h"
#include "network/QZSsl.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "tests/engine/SmallServer.h"
#include "tests/network/Packed.h"

using engine::Value;

namespace {

// With true, the source pushes the whole text through at once, so bytes is filled when the
// statement ends. The source owns the filters made with new.
std::string fromBase64(const std::string& text) {
    std::string bytes;
    CryptoPP::StringSource(text, true, new CryptoPP::Base64Decoder(new CryptoPP::StringSink(bytes)));
    return bytes;
}

// What the game has asked, as the server reads it.
Value opened(const std::string& request) {
    std::string body;
    // Reads up to the end of the request, so req= must be present and be the last field. "%2B"
    // becomes "+": two digits are read, then i skips them.
    for (size_t i = request.find("req=") + 4; i < request.size(); ++i) {
        if (request[i] != '%') body += request[i];
        else body += static_cast<char>(std::stoi(request.substr(i + 1, 2), nullptr, 16)), i += 2;
    }
    // Must be the same as QZ_BODY_KEY in the texts below; its 16 bytes select AES-128.
    const std::string key = "0123456789abcdef";
    CryptoPP::ECB_Mode<CryptoPP::AES>::Decryption cipher(reinterpret_cast<const CryptoPP::byte*>(key.data()), 16);
    std::string inner;
    CryptoPP::StringSource(fromBase64(body), true,
                           new CryptoPP::StreamTransformationFilter(cipher, new CryptoPP::StringSink(inner)));
    return parseJson(fromBase64(inner));
}

// The name includes its colon and space, so that only the value up to the end of the line is left.
// A header that is absent gives an empty text.
std::string header(const std::string& request, const std::string& name) {
    const size_t at = request.find(name);
    if (at == request.npos) return {};
    return request.substr(at + name.size(), request.find('\r', at) - at - name.size());
}

struct Numbers {
    std::string request, report;
};

// A game server that answers "rdata" with what the test wants beside it.
class GameServer {
public:
    // An empty one: the gateway does not reach the server. A number: the server fails, and says nothing. A text: it
    // comes as it is.
    using Answer = std::function<Value(const Value& request)>;

    explicit GameServer(Answer answer)
        : m_server([this, answer](const std::string& request) {
              // Stays locked while answer runs, so an answer function must not call asked() or
              // numbers() of the same server: it would wait for itself.
              const std::lock_guard lock(m_mutex);
              const Value asked = opened(request);
              m_asked.push_back(asked);
              m_numbers.push_back({header(request, "Request-Number: "), header(request, "Report-Number: ")});
              Value reply = answer(asked);
              // Tested before the kinds, because an empty value stands for a server that was not
              // reached.
              if (reply.empty()) return SmallServer::response("503 Service Unavailable", "", "<html>");
              if (reply.kind() == Value::Kind::whole) return SmallServer::response("500 Internal Server Error", "", "");
              if (reply.kind() == Value::Kind::text) return SmallServer::response("200 OK", "", reply.text());
              // Only a map can carry it. A list goes out as it is, which gives the tests a
              // well-packed answer that is still no reply.
              if (reply.isMap()) reply.at("rdata") = asked["rdata"];
              return SmallServer::response("200 OK", "", packed(reply));
          }) {
        // The address is known only once m_server is running, so the texts are written here in the
        // body.
        const std::string texts = "<DATAPACKET><ROWDATA><ROW key=\"QZ_WEB_ROOT\" value=\"" + m_server.url("/game") +
                                  "\"/><ROW key=\"QZ_BODY_KEY\" value=\"0123456789abcdef\"/></ROWDATA></DATAPACKET>";
        engine::files::write("EN/UI_Resources_Q/Xml/StringDefineEN.xml", texts);
        QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(5);
    }
    // Runs before the members are destroyed, so the client stops asking while the server still
    // exists.
    ~GameServer() { QZCurl::sharedQZCurl()->kill(); }

    // Returns a copy made under the lock, since the server may add to the list meanwhile.
    std::vector<Value> asked() {
        const std::lock_guard lock(m_mutex);
        return m_asked;
    }
    // Of each request: its own number, and that of the earnings it reports.
    std::vector<Numbers> numbers() {
        const std::lock_guard lock(m_mutex);
        return m_numbers;
    }

private:
    std::mutex m_mutex;
    std::vector<Value> m_asked;
    std::vector<Numbers> m_numbers;
    // Declared last, so it starts after the mutex and the lists that its handler uses, and is
    // destroyed before them.
    SmallServer m_server;
};

// Handlers run inside pooling(), so what they change can be checked as soon as this returns.
template <class Done>
bool playUntil(Done done) {
    return waitUntil(done, [] { QZSsl::sharedQZSsl()->pooling(); });
}

Value accepted() { return engine::ValueMap{{"retCode", 0}}; }

std::vector<std::string> g_events;

class KivoCallBackOven : public ReplyHandlers<KivoCallBackOven> {
public:
    void callBackBake(CommonMap reply) {
        // Notes the gold at the moment of the call, which shows whether the server's numbers had
        // been taken over by then.
        g_events.push_back("baked " + reply->data().text(0) + " gold " +
                           std::to_string(PlayerMoney::sharedData()->getM_gold()));
    }
};

// Serves as the owner of callbacks and counts how often a request was undone.
struct Oven : Ref {
    int undone = 0;
    void undo() { ++undone; }
};

}  // namespace

TEST(Request, GoesOutAndItsAnswerReachesItsHandler) {
    GameServer server([](const Value& request) {
        Value reply = accepted();
        reply.at("data") = engine::ValueList{"bread"};
        reply.at("rdata2") = request["rdata2"];
        // Numbers may come as text, like the cash, and a fame of -1 means no change: the 4 set
        // below must remain.
        reply.at("sdata") = engine::ValueMap{{"gold", 500}, {"cash", "7"}, {"fame", -1}, {"dttm", "261222103000"},
                                             {"unixtm", 1'798'000'000}};
        return reply;
    });
    PlayerMoney& state = *PlayerMoney::sharedData();
    PlayerLogin& login = *PlayerLogin::sharedData();
    PlayerClock& clock = *PlayerClock::sharedData();
    login.setSesskey("key");
    login.setValueDB("3");
    state.setGold(100);
    state.setFame(4);
    Oven oven;
    Request request("bake", Procedure::item);
    // Covers what changes on the way: a number beyond 32 bits stays whole, true goes out as 1, and
    // an empty list as null.
    request.data = {int64_t{5'000'000'000}, "2", true, {1, "x"}, std::vector<int>{}};
    request.echo = {8};
    request.refused({&oven, &Oven::undo});
    engine::Layer screen;
    request.cover(&screen);
    request.then([](int code, CommonMap reply) {
        g_events.push_back("then " + std::to_string(code) + " " + reply->asked().text(0) + " gold " +
                           std::to_string(PlayerMoney::sharedData()->getM_gold()));
    });
    request.send(&KivoCallBackOven::callBackBake);
    // The cover lies on the screen while the request is open and is gone once it has been
    // answered.
    EXPECT_EQ(screen.childCount(), 1u);
    ASSERT_TRUE(playUntil([] { return g_events.size() == 2; }));
    // The command's own handler runs before the server's numbers are taken over and still sees 100
    // gold; what was given to then() runs afterwards and sees 500.
    EXPECT_EQ(g_events, (std::vector<std::string>{"baked bread gold 100", "then 0 8 gold 500"}));
    EXPECT_EQ(jsonText(server.asked()[0]), R"({"data":[5000000000,"2",1,[1,"x"],null],"db":"3","mode":"bake",)"
                                           R"("rdata":"bake","rdata2":[8],"sesskey":"key"})");
    EXPECT_EQ(state.getM_cash(), 7);
    EXPECT_EQ(state.getFame(), 4);
    // The day is the first six digits of dttm.
    EXPECT_EQ(clock.getM_sYYMMDD(), "261222");
    EXPECT_EQ(clock.get_totalsecond(), 1'798'000'000);
    EXPECT_EQ(oven.undone, 0);
    EXPECT_EQ(screen.childCount(), 0u);
}

TEST(Request, IsTriedAgainInItsOrderUntilTheServerAnswers) {
    // The first three requests to arrive get no proper answer, whichever they are.
    int failures = 3;
    GameServer server([&](const Value&) { return failures-- > 0 ? Value() : accepted(); });
    std::vector<int> answered;
    Oven owner;
    const std::string large(60'000, 'x');
    for (int i = 0; i < 400; ++i) {
        Request request("rdate", Procedure::user);
        request.data = {i, i == 0 ? large.c_str() : ""};
        request.send({&owner, [&, i](int code) { answered.push_back(code == 0 ? i : -1); }});
    }
    ASSERT_TRUE(playUntil([&] { return answered.size() == 400; }));
    for (int i = 0; i < 400; ++i) EXPECT_EQ(answered[static_cast<size_t>(i)], i);
    const auto asked = server.asked();
    // 3 failed tries and 400 answers make 403.
    EXPECT_EQ(asked.size(), 403u);
    // Index 3 is the fourth try, and it is still request 0 with its long text: the others waited
    // behind it, and the body was repeated in full.
    EXPECT_EQ(asked[3]["data"][1].text(), large);
    EXPECT_EQ(asked[3].size(), 3u);  // without session key and database
}

// Else a purchase that the server has made would be lost, or made twice.
TEST(Request, IsAskedAgainUnderItsNumberWhenSomethingElseAnswers) {
    const std::string whole = packed(accepted());
    // Five wrong answers in turn: a failure, an empty text, a foreign page, the first 5 bytes of a
    // good answer, and no server.
    std::vector<Value> answers{500, "", "<html>Your room number, please?</html>", whole.substr(0, 5), Value()};
    size_t asked = 0;
    GameServer server([&](const Value& request) {
        // Fails however often it is tried, so the client has to give it up in the end.
        if (request["mode"].text() == "hopeless") return Value(500);
        return asked < answers.size() ? answers[asked++] : accepted();
    });
    std::vector<int> codes;
    Oven owner;
    for (const char* command : {"buy", "hopeless", "bake"})
        Request(command, Procedure::item).send({&owner, [&](int code) { codes.push_back(code); }});
    ASSERT_TRUE(playUntil([&] { return codes.size() == 2; }));
    EXPECT_EQ(codes, (std::vector<int>{0, 0})) << "a lost request has no answer, but the next one has its turn";
    std::map<std::string, int> times;
    // Groups the tries by request number. Three groups mean that repeating a request did not
    // change its number.
    for (const Numbers& one : server.numbers()) ++times[one.request];
    std::vector<int> counts;
    for (const auto& [number, count] : times) counts.push_back(count);
    std::sort(counts.begin(), counts.end());
    // buy was asked 5 + 1 = 6 times, bake once, and hopeless as often as the client bears wrong
    // answers.
    EXPECT_EQ(counts, (std::vector<int>{1, 6, QZCurl::kMostWrongAnswers}))
        << "buy, hopeless and bake, each under its own";
}

// The server may have booked it before its answer was lost.
TEST(Request, RepeatsALostReportAsItWasUnderItsNumber) {
    GameServer server([](const Value& request) {
        if (request["mode"].text() == "hopeless") return Value(500);
        Value reply = accepted();
        // sakey tells the client that its report was booked, so it is sent only when there was
        // one.
        if (!request["saveactivity"].empty()) reply.at("sakey") = engine::ValueList{"", "0a0b", 10};
        return reply;
    });
    PlayerEarnings& state = *PlayerEarnings::sharedData();
    state.saveSaveActivity(50, 3);
    int ended = 0;
    Oven owner;
    const auto ask = [&](const char* command) {
        // then() is also called when the request was given up, which is why the lost ones can be
        // waited for here.
        Request(command, Procedure::item).then({&owner, [&] { ++ended; }}).send();
        const int before = ended;
        EXPECT_TRUE(playUntil([&] { return ended > before; }));
        return std::pair(server.asked().back()["saveactivity"], server.numbers().back().report);
    };
    const auto lost = ask("hopeless");
    EXPECT_EQ(lost.first, Value(engine::ValueList{50, 3}));
    state.saveSaveActivity(7, 0);
    // The 7 gold earned since are not mixed in: the report goes out again as 50 and 3 under the
    // same number.
    EXPECT_EQ(ask("hopeless"), lost);
    // 50 still unconfirmed and 7 new ones are stored together, so none would be missing at the
    // next start.
    EXPECT_EQ(PlayerEarnings::storedActivity().gold, 57) << "should the game end now";
    // This time the report is booked, and only then may the 7 go out, under a new number.
    EXPECT_EQ(ask("bake"), lost);
    const auto next = ask("bake");
    EXPECT_EQ(next.first, Value(engine::ValueList{7, 0}));
    EXPECT_NE(next.second, lost.second);
    EXPECT_TRUE(ask("bake").first.empty());
}

TEST(Request, UndoesWhatWasRefusedLostOrNeverSent) {
    GameServer server([](const Value& request) {
        if (request["mode"].text() == "lost") return Value(engine::ValueList{1});
        if (request["mode"].text() == "failed") return Value(500);
        // The first value of the data comes back as the code, so each request chooses how it is
        // refused.
        return Value(engine::ValueMap{{"retCode", request["data"][0]}});
    });
    Oven oven;
    { Request("unsent", Procedure::item).refused({&oven, &Oven::undo}); }
    // The request above was destroyed without being sent, and that alone undoes it.
    EXPECT_EQ(oven.undone, 1);

    int ended = 0;
    const auto send = [&](const char* command, int code) {
        Request request(command, Procedure::item);
        request.data = {code};
        request.refused({&oven, &Oven::undo});
        request.then({&oven, [&, code](int heard) {
                          EXPECT_EQ(heard, code);
                          ++ended;
                      }});
        // Returns false when the same command with the same data is still open. The request with 3
        // differs from the one with 5 and may go.
        return request.sendOnce();
    };
    EXPECT_TRUE(send("bake", 5));
    EXPECT_FALSE(send("bake", 5));  // the same one is open; this one undoes itself
    EXPECT_TRUE(send("bake", 3));
    EXPECT_TRUE(send("lost", Reply::kNoCode));
    EXPECT_TRUE(send("failed", Reply::kNoCode));
    ASSERT_TRUE(playUntil([&] { return ended == 4; }));
    // One never sent, one turned away as a double, and four that ended with a code or without an
    // answer: 1 + 1 + 4 = 6.
    EXPECT_EQ(oven.undone, 6);
    EXPECT_FALSE(PlayerLogin::sharedData()->replyError) << "the session goes on";
    // The first one has ended, so the same request may go out again.
    EXPECT_TRUE(send("bake", 5));
}

TEST(Request, CarriesEarningsUntilTheServerHasBookedThem) {
    bool books = false, sendsKey = false;
    GameServer server([&](const Value& request) {
        Value reply = accepted();
        if (sendsKey) reply.at("sdata") = engine::ValueMap{{"gold", 100}, {"exp", 20}};
        if (sendsKey || (books && !request["saveactivity"].empty()))
            reply.at("sakey") = engine::ValueList{"", "0a0b", 10};
        return reply;
    });
    PlayerEarnings& state = *PlayerEarnings::sharedData();
    PlayerMoney& money = *PlayerMoney::sharedData();
    state.pending = {.gold = 50, .exp = 3};
    // The fields were set directly, so they must be stored by hand; a report is taken only from
    // what the device has stored.
    state.storePendingActivity();
    int answers = 0;
    const auto ask = [&] {
        // Has to live until the answer is in, since the callback belongs to it.
        Oven owner;
        Request request("bake", Procedure::item);
        request.then({&owner, [&] { ++answers; }});
        request.send();
        state.deferred = {.gold = 1};  // earned while the report is under way
        const int before = answers;
        EXPECT_TRUE(playUntil([&] { return answers > before; }));
        return server.asked().back()["saveactivity"];
    };
    EXPECT_EQ(ask(), Value(engine::ValueList{50, 3}));  // not booked: it goes out again
    books = true;
    // The 50 that were not booked and the 1 earned meanwhile go out together.
    EXPECT_EQ(ask(), Value(engine::ValueList{51, 3}));
    // The booked 51 are gone, and the 1 earned during this second request is left for the next.
    EXPECT_EQ(state.pending, (SaveActivity{.gold = 1}));
    EXPECT_EQ(PlayerEarnings::storedActivity(), state.pending);

    state.pending.gold = 1'000'000;  // which the device has never stored
    // The sum in memory does not match the stored one, so nothing is reported and the pending
    // earnings are dropped.
    EXPECT_TRUE(ask().empty());
    EXPECT_EQ(state.pending, SaveActivity());

    sendsKey = true;
    // Each ask() has set it to 1 gold, which would otherwise join the sums below.
    state.deferred = {};
    Oven owner;
    Request request("bake", Procedure::item);
    request.then({&owner, [&] { ++answers; }});
    request.send();
    // This report is not in the request under way, so the answer with its new key must not count
    // it as booked.
    state.saveSaveActivity(7, 1);  // after it left
    const int before = answers;
    EXPECT_TRUE(playUntil([&] { return answers > before; }));
    EXPECT_EQ(state.pending.gold, 7);
    EXPECT_EQ(PlayerEarnings::storedActivity().gold, 7) << "under the new key";
    // The server's 100 replace the old gold and the 7 it has not heard of are added. In the same
    // way 20 and 1 make 21 for exp.
    EXPECT_EQ(money.getM_gold(), 107) << "the server knows of 100";
    EXPECT_EQ(money.getM_Exp(), 21);
}
