/*
 * Takes an answer of the login server apart into a flat list of values and hands them to the
 * receiver for its mode. A receiver first stores what came, such as the next key, and then calls
 * MobileKivoCallBack, so that the following step finds everything in place. An answer without a
 * leading number leads to the network error at the title and leaves the keys alone. A code other
 * than 0 removes the main key's file.
 */
#include "platform/kivoSsl.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "engine/Log.h"
#include "engine/Utf8.h"
#include "engine/Value.h"
#include "platform/MobileKivoCallBack.h"
#include "platform/TitleState.h"
#include "platform/VXRManagerAndroid.h"
#include "platform/kivoSaveData.h"

namespace {

// The 16-bit number behind "\u"; below 0 for something else.
int unitAt(std::string_view text, size_t at) {
    // from_chars leaves the number untouched when it finds no digit, so it has to start below 0.
    int unit = -1;
    // substr throws for a start beyond the end; `min` turns that into an empty text.
    const std::string_view digits = text.substr(std::min(at, text.size()), 4);
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), unit, 16);
    // All four digits are needed: "12" before a closing quote is refused.
    return error == std::errc() && end == digits.data() + 4 ? unit : -1;
}

// Reads on from behind an opening quote; false when the text does not end. Only quotes, slashes, backslashes and
// characters by their number are written with a backslash; before all else it is one.
bool readText(std::string_view answer, size_t& at, std::string& text) {
    for (; at < answer.size(); ++at) {
        const char letter = answer[at], next = at + 1 < answer.size() ? answer[at + 1] : '\0';
        // Leaves `at` behind the closing quote, where `values` looks for a colon.
        if (letter == '"') return ++at, true;
        if (letter != '\\') {
            text += letter;
        } else if (next == '"' || next == '/' || next == '\\') {
            text += answer[++at];
        } else if (int unit = next == 'u' ? unitAt(answer, at + 2) : -1; unit >= 0) {
            // Now `at` is on the last of the four digits, and the loop's own step goes past it.
            at += 5;
            const int second = answer.substr(at + 1, 2) == "\\u" ? unitAt(answer, at + 3) : -1;
            if (unit >= 0xD800 && unit < 0xDC00 && second >= 0xDC00 && second < 0xE000) {
                // Two halves make one character beyond 16 bits: D83D and DE00 give 0x10000 +
                // 0xF400 + 0x200 = 0x1F600.
                unit = 0x10000 + ((unit - 0xD800) << 10) + (second - 0xDC00);
                at += 6;
            }
            const bool isHalfPair = unit >= 0xD800 && unit < 0xE000;  // that is no character
            engine::addLetter(text, static_cast<char32_t>(isHalfPair ? 0xFFFD : unit));
        } else {
            text += letter;
        }
    }
    return false;
}

VXRManagerAndroid& platform() { return *VXRManagerAndroid::getInstance(); }

bool isNumber(const std::string& text) {
    // Looking at the last character lets "-5" pass as well as "0". A page that begins with <html>
    // gives "html" first and so counts as no answer.
    return !text.empty() && std::isdigit(static_cast<unsigned char>(text.back()));
}

}  // namespace

std::vector<std::string> kivoSsl::values(std::string_view answer) {
    std::vector<std::string> found;
    // {"c":0,"m":"cchklogin","d":["key",42,7]} gives 0, cchklogin, key, 42 and 7.
    for (size_t at = 0; at < answer.size();) {
        std::string value;
        if (answer[at] == '"') {
            if (!readText(answer, ++at, value)) break;
            // Only a colon directly behind the quote makes the text a name.
            if (at < answer.size() && answer[at] == ':') continue;  // a name
            found.push_back(std::move(value));
        } else {
            // Words without quotes, such as true or null, become values, too; a point separates,
            // so 1.5 gives "1" and "5".
            while (at < answer.size() && (std::isalnum(static_cast<unsigned char>(answer[at])) || answer[at] == '-'))
                value += answer[at++];
            // Brackets, commas and spaces are passed one by one, so the loop moves on in either
            // case.
            value.empty() ? void(++at) : found.push_back(std::move(value));
        }
    }
    return found;
}

void kivoSsl::executeMsg(std::string_view answer) {
    Values data = values(answer);
    if (data.empty() || !isNumber(data[0])) {
        engine::log("platform: the login server did not answer");
        return platform().showTitle(eMENU_POPUP_NETWORK_ERROR);
    }
    if (engine::toInt(data[0]) != 0) return kivoSaveData::sharedKivoSaveData()->removeKeyAndCloseWeb();
    if (data.size() < 2) return;
    const std::string mode = data[1];
    // Code and mode go, so the receivers count from the first value of the data. The mode was
    // copied before, as this would destroy it.
    data.erase(data.begin(), data.begin() + 2);
    if (mode == "cchkservice") recvCheckService(answer, data);
    if (mode == "cchklogin") recvCheckLogin(data);
    if (mode == "cprofile") recvGetProfile(data);
    if (mode == "cfriends") recvGetFriends(data);
}

// A state counts only where it follows the name at once; in a list it is none.
void kivoSsl::recvCheckService(std::string_view answer, const Values& data) {
    // The search starts at the mode to pass the colons before it. For "m":"cchkservice","d":3 it
    // finds the one before the 3.
    const size_t name = answer.find(':', answer.find("cchkservice"));
    platform().setLaunchingServerInfo(data.size() > 1 ? data[1] : "");
    platform().setLaunchingState(name == answer.npos ? 0 : engine::toInt(answer.substr(name + 1)));
    MobileKivoCallBack::getInstance()->initializeRes(0);
}

void kivoSsl::recvCheckLogin(const Values& data) {
    // Positions in the data: ["key",42,7] gives the next key, member 42 and the value 7. A shorter
    // answer leaves the missing ones as they were.
    enum { key, member, memberValue };
    kivoSaveData* keys = kivoSaveData::sharedKivoSaveData();
    if (data.size() > key) keys->setNextKey(data[key]);
    if (data.size() > member) platform().setMemberNo(engine::toInt64(data[member]));
    if (data.size() > memberValue) keys->setMemberValue(engine::toInt(data[memberValue]));
    MobileKivoCallBack::getInstance()->onLogin();
}

void kivoSsl::recvGetProfile(const Values& data) {
    enum { key, nickname, photo };
    if (data.size() > key) kivoSaveData::sharedKivoSaveData()->setNextKey(data[key]);
    // setPicPath ignores an empty text, so a profile without a photo keeps the former one.
    if (data.size() > photo) platform().setPicPath(data[photo]);
    MobileKivoCallBack::getInstance()->getUserProfileRes(data.size() > nickname ? data[nickname] : "");
}

void kivoSsl::recvGetFriends(const Values& data) {
    if (!data.empty()) kivoSaveData::sharedKivoSaveData()->setNextKey(data[0]);
    std::vector<PlatformFriend> friends;
    // The key comes first, then three values for each friend. Seven values give two friends; with
    // six, the incomplete second one is left out.
    for (size_t i = 1; i + 2 < data.size(); i += 3)
        friends.push_back({engine::toInt64(data[i]), data[i + 1], data[i + 2]});
    MobileKivoCallBack::getInstance()->getRelationsRes(friends);
}
