#include "server/DemoServer.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <thread>

#include "server/Command.h"
#include "server/PlatformLogin.h"
#include "server/PlayerStates.h"

using namespace demo;
namespace fs = std::filesystem;

namespace {

constexpr char textFile[] = "EN/UI_Resources_Q/Xml/StringDefineEN.xml";

int64_t systemTime() {
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch()).count();
}

std::optional<std::string> readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!fs::is_regular_file(path) || !file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

void replaceAll(std::string& text, std::string_view what, std::string_view with) {
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
}

// The game unpacks an archive only when it is called one.
std::string typeOf(const fs::path& path) {
    static const std::map<std::string, std::string> types = {
        {".zip", "application/zip"}, {".json", "application/json"}, {".txt", "text/plain"}, {".png", "image/png"},
        {".plist", "application/xml"}, {".xml", "application/xml"}, {".mp3", "audio/mpeg"}, {".html", "text/html"}};
    const auto type = types.find(path.extension().string());
    return type == types.end() ? HttpAnswer().type : type->second;
}

}  // namespace

DemoServer::DemoServer(Options options)
    : m_world(options.world),
      m_clock(options.clock ? options.clock : systemTime),
      m_player(playerIn(options.state, m_clock())),
      m_tables(options.world / "cdn/patch_new/Plist"),
      m_http(std::make_unique<HttpServer>(options.port, [this](const HttpRequest& request) { return serve(request); })) {
    writeTexts(options);
}

// The game learns from its texts where the servers are, and the key they share.
void DemoServer::writeTexts(const Options& options) const {
    auto texts = readFile(m_world / "package" / textFile);
    if (!texts) return;
    replaceAll(*texts, "@PORT@", std::to_string(port()));
    replaceAll(*texts, "@KEY@", bodyKey);
    const fs::path target = options.texts.empty() ? m_world / "texts" / textFile : options.texts;
    if (target.has_parent_path()) fs::create_directories(target.parent_path());
    std::ofstream file(target, std::ios::binary);
    if (!(file << *texts).flush()) throw std::runtime_error("can't write " + target.string());
}

void DemoServer::refuse(const std::string& mode, int code) {
    const std::lock_guard lock(m_mutex);
    m_refused[mode] = code;
}

int DemoServer::asked(const std::string& mode) {
    const std::lock_guard lock(m_mutex);
    return m_asked[mode];
}

HttpAnswer DemoServer::serve(const HttpRequest& request) {
    if (request.method == "GET" || request.method == "HEAD") return file(request.path);
    if (request.method != "POST") return {405, "text/plain", ""};
    if (request.path.ends_with("/qzlive.php")) return {200, "text/plain", answerPlatformLogin(request.body)};
    if (!request.path.starts_with("/game/") || !request.path.ends_with(".php")) return {404, "text/plain", ""};
    return command(request.body);
}

// The game asks again in the same words when an answer was lost. It gets that answer, and nothing is paid twice.
HttpAnswer DemoServer::command(const std::string& body) {
    const auto request = openRequest(body);
    if (!request || !request->isObject()) return {400, "text/plain", "no request of the game"};
    const bool again = body == m_lostRequest;
    std::string answer = again ? m_lostAnswer : packAnswer(play(*request));
    m_lostRequest.clear();
    std::this_thread::sleep_for(m_delay.load());
    if (m_answersToLose > 0) {
        --m_answersToLose;
        m_lostRequest = body;
        m_lostAnswer = std::move(answer);
        return {503, "text/plain", ""};
    }
    return {200, "application/x-msgpack", std::move(answer)};
}

HttpAnswer DemoServer::file(const std::string& path) const {
    if (path.starts_with("/cdn/"))
        if (auto bytes = readFile(m_world / path.substr(1))) return {200, typeOf(path), std::move(*bytes)};
    return {404, "text/plain", ""};
}

// What the player earned on the floor comes along with any request, and counts even when that is refused.
bool DemoServer::bookActivity(const Value& earned) {
    if (!earned.isArray()) return false;
    m_player["gold"] += std::max<int64_t>(0, numberOf(earned[0]));
    m_player["exp"] += std::max<int64_t>(0, numberOf(earned[1]));
    return true;
}

Value DemoServer::play(const Value& request) {
    const std::lock_guard lock(m_mutex);
    Value answer(Json::objectValue);
    answer["retCode"] = 0;
    if (!request.isMember("mode")) return answer;

    const auto walletBefore = m_player.wallet;
    const bool booked = bookActivity(request["saveactivity"]);
    const Player before = m_player;
    Call call{.mode = textOf(request["mode"]), .data = request["data"], .request = request, .player = m_player,
              .tables = m_tables, .now = now(),
              .files = "http://127.0.0.1:" + std::to_string(port()) + "/cdn/patch_new"};
    ++m_asked[call.mode];
    try {
        if (const auto refused = m_refused.find(call.mode); refused != m_refused.end() && refused->second)
            call.refuse(refused->second);
        const Handler* handler = Commands::find(call.mode);
        if (!handler) call.refuse();
        Value data = (*handler)(call);
        riseInLevel(m_player, m_tables);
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
    if (booked) answer["sakey"] = activityKey();
    Value& totals = answer["sdata"];
    totals["dttm"] = dateText(call.now);
    totals["unixtm"] = call.now;
    for (const auto& [money, amount] : m_player.wallet)
        if (const auto old = walletBefore.find(money);
            call.allTotals || old == walletBefore.end() || old->second != amount)
            totals[money] = amount;
    return answer;
}
