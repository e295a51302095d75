#include "server/PlatformLogin.h"

#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>

#include "server/HttpServer.h"

namespace demo {

std::string PlatformLogin::join() { return m_mainKey = drawKey(16); }

// The client reads by position, not by name: code, mode, data.
std::string PlatformLogin::answer(std::string_view body, const Player& player) {
    const auto request = body.starts_with("req=") ? parseJson(urlDecode(body.substr(4), true)) : std::nullopt;
    const bool isRequest = request && request->isObject();
    const std::string mode = isRequest ? textOf((*request)["mode"]) : "";
    const auto answer = [&](int code, const Value& data) {
        return R"({"c":)" + std::to_string(code) + R"(,"m":")" + mode + R"(","d":)" + writeJson(data) + "}";
    };
    if (mode == "cchkservice") return R"({"c":0,"m":"cchkservice","d":1,"demo"})";   // 1: the service is open
    const bool isLogin = mode == "cchklogin", isProfile = mode == "cprofile", isFriends = mode == "cfriends";
    if (!isLogin && !isProfile && !isFriends) return R"({"c":1,"m":"","d":0})";
    if (!isSigned((*request)["data"], isLogin ? "" : m_nextKey))
        return answer(1, 0);  // a login begins without a next key
    m_nextKey = drawKey(32);
    if (isLogin) return answer(0, list(m_nextKey, player.id, 1));
    if (isProfile) return answer(0, list(m_nextKey, player.name, "", "", ""));
    return answer(0, list(m_nextKey, list(list("2001", "Bora", ""), list("2002", "Leon", ""))));
}

// Its values are the signature, the device and more: next key and device, under the host's key.
bool PlatformLogin::isSigned(const Value& data, const std::string& key) const {
    if (m_mainKey.empty() || !data.isArray() || data.size() < 2) return false;
    try {
        CryptoPP::ECB_Mode<CryptoPP::AES>::Decryption cipher(reinterpret_cast<const CryptoPP::byte*>(m_mainKey.data()),
                                                             m_mainKey.size());
        std::string text;
        CryptoPP::StringSource(
            textOf(data[0]), true,
            new CryptoPP::Base64Decoder(new CryptoPP::StreamTransformationFilter(
                cipher, new CryptoPP::StringSink(text), CryptoPP::StreamTransformationFilter::NO_PADDING)));
        text.erase(text.find_last_not_of('\0') + 1);
        return text == key + textOf(data[1]);
    } catch (const CryptoPP::Exception&) {
        return false;
    }
}

}  // namespace demo
