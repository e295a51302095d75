/*
 * Turns small texts into AES-CBC cipher text in Base64 and back, and gives each player's stored
 * values a name. Key and vector come from PlayerLogin at every call, so they must be set before,
 * and a text can be read back only under the pair that wrote it. If reading fails, decryptString
 * may reset a whole group of settings through startAnew.
 */
#include "state/StoredValues.h"

#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>

#include <algorithm>
#include <array>

#include "core/Format.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "state/player/PlayerLogin.h"

namespace {

using Block = std::array<CryptoPP::byte, 16>;

// What a shorter text leaves open is zero.
Block blockOf(const std::string& digits) {
    Block block{};
    // An odd last digit is dropped, and more than 32 digits are cut, so hex2byte stays within the
    // 16 bytes.
    hex2byte(digits.data(), static_cast<int>(std::min<size_t>(digits.size() / 2 * 2, 2 * block.size())), block.data());
    return block;
}

template <class Mode>
Mode cipher() {
    const auto* state = PlayerLogin::sharedData();
    const Block key = blockOf(state->cipherKey), vector = blockOf(state->cipherVector);
    return Mode(key.data(), key.size(), vector.data());
}

void startAnew() {
    // The zeros are enciphered under the present key, so the next reading of these settings
    // succeeds.
    for (const char* key : {"SAG", "SAE", "SAH", "SAS", "SAC1", "SAC2", "SAC3", "SAC4"})
        engine::settings::set(key, encryptString("0"));
    engine::settings::flush();
}

}  // namespace

std::string encryptString(const std::string& text) {
    using namespace CryptoPP;
    auto mode = cipher<CBC_Mode<AES>::Encryption>();
    std::string result;
    // With its final zero: so the stored form has always been.
    StringSource(reinterpret_cast<const CryptoPP::byte*>(text.c_str()), text.size() + 1, true,
                 new StreamTransformationFilter(mode, new Base64Encoder(new StringSink(result))));
    return result;
}

std::string decryptString(const std::string& cipherText, int keepOthers) {
    using namespace CryptoPP;
    auto mode = cipher<CBC_Mode<AES>::Decryption>();
    std::string bytes, text;
    try {
        StringSource(cipherText, true, new Base64Decoder(new StringSink(bytes)));
        // Sends empty input down the same path as a text that fails to decipher.
        if (bytes.empty()) throw InvalidCiphertext("no cipher text");
        StringSource(bytes, true, new StreamTransformationFilter(mode, new StringSink(text)));
        // Cuts off the final zero that encryptString enciphers with the text.
        return text.substr(0, text.find('\0'));
    } catch (const CryptoPP::Exception& error) {
        engine::log(MakeStr("복호화 오류 데이터 초기화\n%s", error.what()));
    }
    if (keepOthers == 0) startAnew();
    return {};
}

void hex2byte(const char* digits, int count, unsigned char* bytes) {
    // Bit 0x40 tells letters from digits, and 0x20 lower case from upper: 'a' is 97 - 87 = 10, 'A'
    // is 65 - 55 = 10. Other characters aren't checked for.
    auto value = [](char digit) { return digit & 0x40 ? digit - (digit & 0x20 ? 87 : 55) : digit - '0'; };
    for (int i = 0; i + 1 < count; i += 2)
        bytes[i / 2] = static_cast<unsigned char>(value(digits[i]) << 4 | (value(digits[i + 1]) & 0x0F));
}

// By hand: requests go through this twice, and the library's filters take five times as long.
std::string base64Of(const std::string& bytes) {
    constexpr char kDigits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    const size_t whole = bytes.size() / 3 * 3, rest = bytes.size() - whole;
    // Past the end come zeros. The cast to unsigned matters: a negative char would spill ones into
    // the neighbouring bytes.
    const auto byte = [&](size_t at) { return at < bytes.size() ? static_cast<unsigned char>(bytes[at]) : 0u; };
    // Filled with '=' from the start, so the last group needs only its real digits written.
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    char* out = text.data();
    // Three bytes make 24 bits, read as four digits of 6 bits from the top.
    const auto put = [&](size_t at, int digits) {
        const unsigned bits = byte(at) << 16 | byte(at + 1) << 8 | byte(at + 2);
        for (int i = 0; i < digits; ++i) out[i] = kDigits[bits >> (18 - 6 * i) & 63];
        out += 4;
    };
    for (size_t at = 0; at < whole; at += 3) put(at, 4);
    // One byte left needs two digits, two bytes need three: "Ma" becomes "TWE=".
    if (rest > 0) put(whole, static_cast<int>(rest) + 1);
    return text;
}

// The first player seen on the device is recorded once and keeps the plain name. If that was 7,
// player 9 gets "9_" before it. A negative id, too, gets the plain name, and records nothing.
std::string ownName(const std::string& name) {
    constexpr const char* kFirst = "FIRST_PLAYER";
    const int64_t player = PlayerLogin::sharedData()->userID();
    if (player < 0) return name;
    const std::string own = std::to_string(player);
    if (!engine::settings::has(kFirst)) {
        engine::settings::set(kFirst, own);
        engine::settings::flush();
    }
    return engine::settings::text(kFirst) == own ? name : own + "_" + name;
}
