#include "network/KivoSendData.h"

#include <algorithm>
#include <iterator>
#include <map>

#include "core/Json.h"
#include "core/KivoUtilityScene.h"
#include "engine/Settings.h"
#include "network/BodyCipher.h"
#include "network/QZCurl.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerLogin.h"
#include "ui/LoadingLayer.h"

namespace {

constexpr int kActivityTampered = 2;  // the save-sync marker

template <size_t Count>
bool isOneOf(std::string_view command, const char* const (&commands)[Count]) {
    return std::find(std::begin(commands), std::end(commands), command) != std::end(commands);
}

// Never destroyed; by number.
std::map<int, RequestHTTP>& open() {
    static auto* const requests = new std::map<int, RequestHTTP>;
    return *requests;
}

// The number of a report whose answer never came: it may be booked. 0: none. Meanwhile nothing is added to `pending`.
int g_reportInDoubt = 0;

// With it the server tells that it has booked what was earned, and how to keep the rest; else it is too short.
Row bookingKey(const Reply& reply) { return reply.row(reply.command() == "saveactivity" ? "data" : "sakey"); }
constexpr int kWholeKey = 3;

// What was earned on the floor goes along with the next request. It counts only while it agrees with what the device
// has stored, so that nobody helps it along there.
engine::Value pendingActivity(std::string_view command) {
    constexpr const char* without[] = {"init", "friends", "check_firebase_token", "openidlogin"};
    PlayerEarnings& state = *PlayerEarnings::sharedData();
    const bool isFree = (state.recordsActivity || g_reportInDoubt != 0) && !PlayerLogin::sharedData()->replyError;
    if (!isFree || state.pending == SaveActivity() || isOneOf(command, without)) return {};
    if (!(PlayerEarnings::storedActivity() == state.pending + state.deferred)) {
        state.pending = state.deferred = {};
        state.recordsActivity = true;
        g_reportInDoubt = 0;
        state.storePendingActivity();
        state.saveSyncMarker = kActivityTampered;
        return {};
    }
    // First: a game that ends now would find what it had kept before, and report this once more.
    engine::settings::writeNow();
    state.recordsActivity = false;
    return engine::ValueList{state.pending.gold, state.pending.exp};
}

}  // namespace

void KivoSendData::callCommonProcess(engine::ValueMap fields, int procedure, RequestHTTP request) {
    PlayerLogin& state = *PlayerLogin::sharedData();
    static int s_latest = 0;  // goes on over logins: the transport may still hold requests of the one before
    const int number = ++s_latest;
    KivoUtility::setNetworkLock(true);

    fields["mode"] = fields["rdata"] = request.command;
    if (isNeedSesskeyDB(request.command)) {
        fields["sesskey"] = state.getSesskey();
        fields["db"] = state.getValueDB();
    }
    if (engine::Value activity = pendingActivity(request.command); !activity.empty()) {
        fields["saveactivity"] = std::move(activity);
        // One in doubt keeps its number, and the server books it once.
        request.report = g_reportInDoubt != 0 ? std::exchange(g_reportInDoubt, 0) : number;
    }
    const engine::Value whole = std::move(fields);
    // The host may call while the player is still on his way in. The server would refuse that, which locks the floor.
    const bool isNobodyIn =
        KivoUtility::floorNode() && isNeedSesskeyDB(request.command) && state.getSesskey().empty();
    std::string body = isNobodyIn ? std::string() : requestBody(whole);

    request.data = whole["data"];
    request.press = Press::current();
    const int report = request.report;
    open()[number] = std::move(request);
    QZCurl::sharedQZCurl()->requestToSeverAsync(procedure, std::move(body), number, report);
}

bool KivoSendData::isOpen(std::string_view command, const engine::Value& data) {
    return std::any_of(open().begin(), open().end(), [&](const auto& entry) {
        return entry.second.command == command && entry.second.data == data;
    });
}

bool KivoSendData::isOpen(std::string_view command) {
    return std::any_of(open().begin(), open().end(), [&](const auto& entry) {
        return command.empty() || entry.second.command == command;
    });
}

bool KivoSendData::isNeedSesskeyDB(std::string_view command) {
    constexpr const char* without[] = {
        "init",       "rdate",       "getnewsid",   "addaccount",      "delaccount",
        "rejoingame", "chknickname", "openidlogin", "addplaystepstat", "check_firebase_token"};
    return !isOneOf(command, without);
}

bool KivoSendData::take(int number, RequestHTTP& request) {
    auto found = open().extract(number);
    if (!found) return false;
    request = std::move(found.mapped());
    return true;
}

void KivoSendData::response(const RequestHTTP& request, Reply* reply) {
    if (!reply->ok())
        for (const Callback<>& undo : request.undo) undo();
    request.listener(reply->code(), reply);
}

// An answer with a "sakey" tells that the server has booked what was earned, and under which key to keep the rest.
// Without one, what the request carried goes out again with the next. An answer to a request that carried nothing
// settles nothing: what was earned since it left has not been told to anybody.
void KivoSendData::settleActivity(const RequestHTTP& request, const Reply& reply) {
    const Row key = bookingKey(reply);
    const bool booked = key.size() >= kWholeKey && reply.command() != "init";
    if (!booked && request.report == 0) return;
    PlayerEarnings& state = *PlayerEarnings::sharedData();
    if (booked) {
        PlayerLogin::sharedData()->cipherVector = key.text(1);
        state.saveActivityBatch = key.integer(2);
    }
    if (request.report != 0) {
        state.recordsActivity = true;
        state.pending = (booked ? SaveActivity() : state.pending) + std::exchange(state.deferred, {});
        state.saveActivityCount = state.pending == SaveActivity() ? 0 : 1;
    }
    state.storePendingActivity();
}

void KivoSendData::finish(const RequestHTTP& request, Reply* reply) {
    for (const Ptr<LoadingLayer>& cover : request.covers) cover->dismiss();
    for (const RequestHTTP::Listener& then : request.then) then(reply->code(), reply);
}

bool KivoSendData::lost(int number) {
    RequestHTTP request;
    if (!take(number, request)) return false;
    Reply none;
    for (const Callback<>& undo : request.undo) undo();
    if (request.report != 0) g_reportInDoubt = request.report;
    KivoUtility::setNetworkLock(false);
    finish(request, &none);
    return true;
}

void KivoSendData::forget() {
    const std::map<int, RequestHTTP> forgotten = std::exchange(open(), {});
    g_reportInDoubt = 0;
}

bool KivoSendData::XorCrypto(std::string_view key, std::string& bytes) {
    if (key.empty() || bytes.size() < key.size()) return false;
    for (size_t i = 0; i < bytes.size(); ++i) bytes[i] = static_cast<char>(bytes[i] ^ key[i % key.size()]);
    return true;
}

std::string KivoSendData::getJsonString(const engine::Value& value) { return jsonText(value); }
