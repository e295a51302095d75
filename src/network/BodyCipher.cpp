/*
 * Turns a request's fields into its body: the JSON text, in base64, is enciphered with AES, put
 * into base64 again and percent-encoded behind "req=". Without a usable key both requestBody and
 * encryptStringCrypto return an empty string, so callers have to test for it.
 */
#include "network/BodyCipher.h"

#include <cryptopp/aes.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>

#include "core/Json.h"
#include "data/StringDefineDataManager.h"
#include "engine/Log.h"
#include "state/StoredValues.h"

namespace {

std::string bodyKey() {
    const char* text = StringDefineDataManager::getInstance()->getUIStringForStringKey("QZ_BODY_KEY");
    const std::string key = text ? text : "";
    if (key.size() == CryptoPP::AES::DEFAULT_KEYLENGTH) return key;
    engine::log("network: QZ_BODY_KEY has to be a text of 16 characters");
    return {};
}

bool travelsAsItIs(char letter) {
    // '-', '_' and '.' aren't in the set, so they are escaped as well.
    return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') ||
           std::string_view("!'()*~").find(letter) != std::string_view::npos;
}

}  // namespace

std::string requestBody(const engine::Value& fields) {
    const std::string sealed = encryptStringCrypto(jsonText(fields));
    return sealed.empty() ? sealed : "req=" + urlencode(sealed);
}

std::string encryptStringCrypto(std::string_view text) {
    static std::string key;
    // Once found, the key is kept for good; until then each call asks again.
    if (key.empty()) key = bodyKey();  // the texts may come later
    if (key.empty()) return {};
    CryptoPP::ECB_Mode<CryptoPP::AES>::Encryption cipher(reinterpret_cast<const CryptoPP::byte*>(key.data()),
                                                         key.size());
    std::string bytes;
    // True makes the source run through at once, so bytes is complete on the next line; the source
    // owns the filter and the sink. The text abc becomes 4 base64 letters, then one padded block
    // of 16 bytes.
    CryptoPP::StringSource(base64Of(std::string(text)), true,
                           new CryptoPP::StreamTransformationFilter(cipher, new CryptoPP::StringSink(bytes)));
    return base64Of(bytes);
}

std::string urlencode(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    encoded.reserve(text.size() + text.size() / 8);
    for (const char letter : text) {
        if (travelsAsItIs(letter)) {
            encoded += letter;
        } else {
            // Unsigned, as a negative char would give a negative index. '+' is 0x2B and becomes
            // %2B.
            const auto byte = static_cast<unsigned char>(letter);
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
        }
    }
    return encoded;
}
