/*
 * Answers the game's HTTP requests for one player. serve() sends GET and HEAD to file(), and
 * posted commands through command() to answerOnce(), where play() changes the player and keep()
 * saves him together with the answer before it leaves. m_mutex guards the player, the ledger and
 * the latest answer; play(), keep(), restore() and bookActivity() take no lock themselves and
 * count on their caller's. A refused command falls back to a copy of the player, a failed save to
 * the ledger.
 */
#include "server/DemoServer.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <thread>
#include <utility>

#include "server/Base64.h"
#include "server/Command.h"
#include "server/KeptPlayer.h"
#include "server/Pages.h"
#include "server/PlayerStates.h"
#include "server/Town.h"

using namespace demo;
namespace fs = std::filesystem;

namespace {

constexpr char textFile[] = "EN/UI_Resources_Q/Xml/StringDefineEN.xml";

constexpr int sessionOver = 3;

// A stranger may ask these: who comes in has no session yet.
bool needsSession(std::string_view mode) {
    constexpr std::string_view open[] = {
        "init",       "rdate",       "getnewsid",   "addaccount",      "delaccount",
        "rejoingame", "chknickname", "openidlogin", "addplaystepstat", "check_firebase_token"};
    return std::ranges::find(open, mode) == std::end(open);
}

template <class Clock>
std::chrono::microseconds told() {
    return std::chrono::duration_cast<std::chrono::microseconds>(Clock::now().time_since_epoch());
}

std::optional<std::string> readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    // Opening a directory can succeed on Linux, so the kind of file is asked as well.
    if (!fs::is_regular_file(path) || !file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

void replaceAll(std::string& text, std::string_view what, std::string_view with) {
    // Goes on behind what was put in, so a replacement that holds the searched text isn't replaced
    // again.
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
}

// The list of files doesn't know this change, so the game fetches the table at each start. While it runs, it is told of
// later contests by passes.
void endContest(std::string& table, int64_t now) {
    constexpr std::string_view never = "991231";
    replaceAll(table, never, dayOf(contestEnds(now)));
}

// The game unpacks an archive only when it is called one.
std::string typeOf(const fs::path& path) {
    static const std::map<std::string, std::string> types = {
        {".zip", "application/zip"}, {".json", "application/json"}, {".txt", "text/plain"}, {".png", "image/png"},
        {".plist", "application/xml"}, {".xml", "application/xml"}, {".mp3", "audio/mpeg"}, {".html", "text/html"}};
    const auto type = types.find(path.extension().string());
    return type == types.end() ? HttpAnswer().type : type->second;
}

// The one file that the player brings himself.
std::string photoAt(const std::string& path, const Player& player) {
    // Empty for any other path; file() then looks on the disk.
    if (!path.ends_with("/Photos/" + std::to_string(player.id) + ".jpg")) return {};
    return fromBase64(textOf(player.more["profile"]["photo"]));
}

}  // namespace

DemoServer::DemoServer(Options options)
    : m_world(options.world),
      m_clock(options.clock ? options.clock
                            : unbrokenTime(told<std::chrono::system_clock>, told<std::chrono::steady_clock>)),
      m_keys{drawKey(16), drawKey(32)},
      m_player(playerIn(options.state, m_clock())),
      m_tables(options.world / "cdn/patch_new/Plist") {
    // Without a file to keep him in, the player lives no longer than the process.
    if (!options.kept.empty()) {
        open(options.kept);
        // A game that is still running holds the keys of the last run. With new ones its requests
        // could not be opened and its session would be over.
        if (const auto& kept = m_ledger->values(); options.resumes && kept.contains("key.body"))
            m_keys = {kept.at("key.body"), kept.at("key.session")};
        // How far the last visit lies ahead of the clock: 5000 against 4700 gives 300, and a visit
        // in the past gives 0.
        if (options.resumes) m_ahead = std::max<int64_t>(0, m_player.lastSeen - m_clock());
        m_ledger->write({{"key.body", m_keys.body}, {"key.session", m_keys.session}});
        // Saved before the first request, because restore() needs something to go back to after a
        // failed save. With an empty ledger it would only seed the luck.
        keep();
    }
    {
        // A request that arrives before m_http is set waits for this lock, as its answer may name
        // the port.
        const std::lock_guard starting(m_mutex);  // its thread is there before its port is known
        m_http =
            std::make_unique<HttpServer>(options.port, [this](const HttpRequest& request) { return serve(request); });
    }
    // Comes last, since the texts hold the port and the key.
    writeTexts(options);
}

// A damaged file makes way for the copy of the day before.
void DemoServer::open(const fs::path& file) {
    m_copy = file.string() + ".yesterday";
    // Asked first, since opening the ledger may create the file.
    const bool isNew = !fs::exists(file);
    const auto begin = [&] {
        m_ledger = std::make_unique<Ledger>(file);
        // A file that was there but holds nothing counts as damaged only if there is a copy.
        // Otherwise the player begins anew.
        if (!isNew && m_ledger->values().empty() && fs::exists(m_copy)) throw Damaged("it is empty");
        restore();
    };
    try {
        begin();
    } catch (const Damaged& damage) {
        // Lets go of the file before it is moved.
        m_ledger = nullptr;
        if (!fs::exists(m_copy))
            throw std::runtime_error(file.string() + " is damaged, and there is no copy yet: delete it to begin anew");
        // SQLite's log goes along, or it could be applied to the copy that takes this name.
        for (const char* part : {"", "-wal", "-shm"})
            if (fs::exists(file.string() + part)) fs::rename(file.string() + part, file.string() + ".damaged" + part);
        // Copied, not moved, so that the copy is still there if this happens again.
        fs::copy_file(m_copy, file);
        // Damage in the copy is not caught here and ends the start.
        begin();
        m_notice = "Your shop was damaged on the disk. It goes on as it was yesterday.";
        std::fprintf(stderr, "%s\n", damage.what());
    }
}

// All that counts: a player is what his file says, and his latest answer can be given again.
void DemoServer::keep() {
    if (!m_ledger) return;
    Ledger::Values values = toKeep(m_player);
    // Written together with the player, so that a repeated request finds its answer even after a
    // restart.
    values["latest.request"] = m_latest.request;
    values["latest.answer"] = m_latest.answer;
    values["latest.report"] = m_latest.report;
    const std::string today = std::to_string(now() / kDay);
    const auto copied = m_ledger->values().find("copied");
    // Has to be read before write() renews the mark.
    const bool isCopied = copied != m_ledger->values().end() && copied->second == today;
    // The mark is saved before the copy is made. So the copy follows the first save of a day, and
    // one that fails is next tried on another day.
    values["copied"] = today;
    m_ledger->write(values);
    if (isCopied) return;
    try {
        m_ledger->copyTo(m_copy);
    } catch (const std::exception& error) {   // the shop itself is safe
        std::fprintf(stderr, "no copy of the player: %s\n", error.what());
    }
}

void DemoServer::restore() {
    const Ledger::Values& kept = m_ledger->values();
    if (!kept.contains("latest.request")) return m_player.luck.seed(std::random_device()());   // he is new here
    // A missing or unreadable value becomes Damaged, which makes open() turn to the copy.
    try {
        m_player = keptPlayer(kept, m_clock());
        m_latest = {kept.at("latest.request"), kept.at("latest.answer"), kept.at("latest.report")};
    } catch (const std::exception& error) {
        throw Damaged(error.what());
    }
}

// The game learns from its texts where the servers are, and the key they share.
void DemoServer::writeTexts(const Options& options) const {
    auto texts = readFile(m_world / "package" / textFile);
    if (!texts) return;
    replaceAll(*texts, "@PORT@", std::to_string(port()));
    replaceAll(*texts, "@KEY@", m_keys.body);
    const fs::path target = options.texts.empty() ? m_world / "texts" / textFile : options.texts;
    if (target.has_parent_path()) fs::create_directories(target.parent_path());
    std::ofstream file(target, std::ios::binary);
    // Flushed here, because the destructor would hide a failed write.
    if (!(file << *texts).flush()) throw std::runtime_error("can't write " + target.string());
}

std::string DemoServer::joinPlatform() {
    const std::lock_guard lock(m_mutex);
    return m_platform.join();
}

// From now on play() refuses the command with this code, until a code of 0 lifts it.
void DemoServer::refuse(const std::string& mode, int code) {
    const std::lock_guard lock(m_mutex);
    m_refused[mode] = code;
}

// Counts the commands that were played, refused ones too, but not answers that were given again.
int DemoServer::asked(const std::string& mode) {
    const std::lock_guard lock(m_mutex);
    return m_asked[mode];
}

HttpAnswer DemoServer::serve(const HttpRequest& request) {
    if (request.method == "GET" || request.method == "HEAD") return file(request.path);
    if (request.method != "POST") return {405, "text/plain", ""};
    if (request.path.ends_with("/qzlive.php")) {
        const std::lock_guard lock(m_mutex);
        return {200, "text/plain", m_platform.answer(request.body, m_player)};
    }
    if (!request.path.starts_with("/game/") || !request.path.ends_with(".php")) return {404, "text/plain", ""};
    return m_isTroubled ? troubled(request) : command(request);
}

// Whoever asks again under the same number has lost the answer. He gets that one, and nothing is paid twice.
std::string DemoServer::answerOnce(const HttpRequest& request, const Value& asked) {
    const std::string number = request.header("request-number");
    const std::lock_guard lock(m_mutex);
    // A request without a number never counts as repeated and is played anew.
    if (!number.empty() && number == m_latest.request) return m_latest.answer;
    m_latest.answer = packAnswer(play(asked, request.header("report-number")));
    // Set after the answer: if play() throws, the old number still belongs to the old answer.
    m_latest.request = number;
    try {
        keep();
    } catch (const std::exception&) {   // then it has not happened
        // Brings back the latest answer and report as well as the player, so the same request can
        // be played again.
        restore();
        throw;
    }
    return m_latest.answer;
}

HttpAnswer DemoServer::command(const HttpRequest& request) {
    const auto asked = openRequest(request.body, m_keys.body);
    if (!asked || !asked->isObject()) return {400, "text/plain", "no request of the game"};
    HttpAnswer answer{200, "application/x-msgpack", answerOnce(request, *asked)};
    // Changes what is sent and not what is kept, so a repeated request starts again from the kept
    // answer.
    if (const std::lock_guard lock(m_mutex); m_change) answer.body = m_change(std::move(answer.body));
    // The lock is free by now, so the delay doesn't hold up other requests.
    std::this_thread::sleep_for(m_delay.load());
    if (m_answersToLose <= 0) return answer;
    // The command has run and is saved. Asking again under the same number brings its answer.
    --m_answersToLose;
    return {503, "text/plain", ""};
}

void DemoServer::changeAnswers(std::function<std::string(std::string)> change) {
    const std::lock_guard lock(m_mutex);
    m_change = std::move(change);
}

void DemoServer::makeTrouble(unsigned seed) {
    // Stored before the switch is turned, so that the first troubled request finds the seed. The
    // exchange there takes it just once.
    m_newTrouble = seed;
    m_isTroubled = seed != 0;
}

HttpAnswer DemoServer::troubled(const HttpRequest& request) {
    if (const unsigned seed = m_newTrouble.exchange(0)) m_chance.seed(seed);
    enum {
        lostRequest,
        lostAnswer,
        cutOnTheWay,
        cutByTheServer,
        nothingToSay,
        serverFailed,
        gateway,
        loginPage,
        comesTwice,
        comesLate,
        kinds
    };
    // Nothing to choose from gives 0, as a remainder by 0 is undefined.
    const auto chance = [this](size_t below) { return below == 0 ? 0 : m_chance() % below; };
    // The 10 kinds make this 0 to 19, and from 10 on nothing goes wrong.
    const auto kind = chance(2 * kinds);   // every other time all is well
    // The only trouble in which the command doesn't run at all.
    if (kind == lostRequest) return {200, "", "", 0};
    // If the request has a number, the second run gets the kept answer and changes nothing.
    if (kind == comesTwice) command(request);
    if (kind == comesLate) std::this_thread::sleep_for(std::chrono::milliseconds(chance(20)));
    HttpAnswer answer = command(request);
    switch (kind) {
        case lostAnswer: answer.breaksAfter = 0; break;
        case cutOnTheWay: answer.breaksAfter = 1 + chance(100 + answer.body.size()); break;
        // At least one byte is lost: of 50 there remain 0 to 49.
        case cutByTheServer: answer.body.resize(chance(answer.body.size())); break;
        case nothingToSay: answer.body.clear(); break;
        // The command has run all the same, here and in the next two cases, so asking again is
        // right only under the same number.
        case serverFailed: return {500, "text/plain", "the server failed"};
        case gateway: return {503, "text/html", "<html>try again</html>"};
        case loginPage: return {200, "text/html", "<html>Welcome! Your room number, please?</html>"};
        default: break;
    }
    return answer;
}

HttpAnswer DemoServer::file(const std::string& path) {
    ++m_filesAsked;
    if (m_fileFailure != 0) return {m_fileFailure, "text/plain", ""};
    const std::lock_guard lock(m_mutex);
    if (std::string photo = photoAt(path, m_player); !photo.empty()) return {200, "image/jpeg", std::move(photo)};
    // Joined with its leading slash, the path would replace m_world, so relative_path() drops it.
    if (path.starts_with("/cdn/"))
        for (const fs::path& name :
             {fs::path(path), fs::path(path).replace_extension(".png")})  // photos are drawn, too
            if (auto bytes = readFile(m_world / name.relative_path())) {
                // The port is known only while the server runs, so the files hold a mark for it.
                if (name.extension() == ".json") replaceAll(*bytes, "@PORT@", std::to_string(port()));
                if (name.filename() == "event_dungeon.plist") endContest(*bytes, now());
                return {200, typeOf(name), std::move(*bytes)};
            }
    if (std::string page = pageAt(path, m_tables, m_player["level"], now()); !page.empty())
        return {200, "text/plain", std::move(page)};
    return {404, "text/plain", ""};
}

// What the player earned on the floor comes along with any request, and counts even when that is refused.
// A report whose answer was lost comes again with another request, and is known by its number.
bool DemoServer::bookActivity(const Value& earned, const std::string& report) {
    if (!earned.isArray()) return false;
    // Stores the new number and compares the old one in a single step. A repeated report returns
    // true without being booked, so that play() sends the key again.
    if (!report.empty() && report == std::exchange(m_latest.report, report)) return true;
    m_player["gold"] += m_player.believe(Player::gold, numberOf(earned[0]), now());
    m_player["exp"] += m_player.believe(Player::experience, numberOf(earned[1]), now());
    m_player.renewActivityKey();
    return true;
}

Value DemoServer::play(const Value& request, const std::string& report) {
    Value answer(Json::objectValue);
    answer["retCode"] = 0;
    if (!request.isMember("mode")) return answer;
    // Returns before anything is booked or counted, so a stale session changes nothing.
    if (needsSession(textOf(request["mode"])) && textOf(request["sesskey"]) != m_keys.session) {
        answer["retCode"] = sessionOver;
        answer["rdata"] = request["mode"];
        return answer;
    }

    // Taken before the activity is booked, so that the totals tell of these earnings, too.
    const auto walletBefore = m_player.wallet;
    // as_const, because looking up a missing name in a changeable Value would add it.
    const auto letters = [this] { return std::as_const(m_player.more)["posts"].size(); };
    const auto lettersBefore = letters();
    m_player.see(now());
    const bool booked = bookActivity(request["saveactivity"], report);
    Call call{.mode = textOf(request["mode"]), .data = request["data"], .request = request, .player = m_player,
              .tables = m_tables, .now = now(), .session = m_keys.session,
              .files = "http://127.0.0.1:" + std::to_string(port()) + "/cdn/patch_new"};
    liveOn(call);
    // Taken after the booking and liveOn(), so that a refusal undoes the command alone.
    const Player before = m_player;
    ++m_asked[call.mode];
    try {
        if (const auto refused = m_refused.find(call.mode); refused != m_refused.end() && refused->second)
            call.refuse(refused->second);
        Value data = Commands::answer(call);
        riseInLevel(m_player, m_tables);
        // Replaces the whole object, so retCode has to be set once more.
        answer = std::move(call.answer);
        answer["retCode"] = 0;
        answer["data"] = std::move(data);
    } catch (const Refusal& refusal) {
        m_player = before;
        answer["retCode"] = refusal.code;
    } catch (const std::exception& error) {   // arguments of another kind than the command has
        std::fprintf(stderr, "%s: %s\n", call.mode.c_str(), error.what());
        m_player = before;
        answer["retCode"] = 1;
    }
    // The client finds the handler by the first echo, and what its caller wanted by the second.
    answer["rdata"] = request["mode"];
    if (request.isMember("rdata2")) answer["rdata2"] = request["rdata2"];
    if (booked) answer["sakey"] = m_player.activityKey();
    Value& totals = answer["sdata"];
    totals["dttm"] = dateText(call.now);
    totals["unixtm"] = call.now;
    if (letters() != lettersBefore) totals["giftcnt"] = letters();   // the post button marks them
    // Compares with the wallet from before the booking, so even a refused command tells what was
    // earned on the floor.
    const auto isNews = [&](const std::string& money) {
        const auto old = walletBefore.find(money);
        return old == walletBefore.end() || old->second != m_player[money.c_str()];
    };
    for (const auto& [money, amount] : m_player.wallet)   // a level is never told without what counts towards the next
        if (call.allTotals || isNews(money) || (money == "exp" && isNews("level"))) totals[money] = amount;
    return answer;
}
