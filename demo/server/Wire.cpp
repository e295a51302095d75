/*
 * Translates between what travels over the wire and JSON values. openRequest takes the layers off
 * a form body and gives the rest to parseJson, while packAnswer walks through a value recursively
 * and writes it as msgpack. numberOf and textOf read values whose type is not certain, with a
 * fallback for those that do not fit.
 */
#include "server/Wire.h"

#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>
#include <json/reader.h>
#include <json/writer.h>

#include <cstdlib>
#include <memory>
#include <msgpack.hpp>
#include <random>

#include "server/Base64.h"
#include "server/HttpServer.h"

namespace demo {

std::string fromBase64(const std::string& text) {
    std::string plain;
    // The source owns the filters made with new and deletes them. With true it pumps the whole
    // text at once, so plain is complete after this line.
    CryptoPP::StringSource(text, true, new CryptoPP::Base64Decoder(new CryptoPP::StringSink(plain)));
    return plain;
}

namespace {

void pack(msgpack::packer<msgpack::sbuffer>& packer, const Value& value) {
    switch (value.type()) {
        case Json::nullValue: packer.pack_nil(); break;
        case Json::booleanValue: packer.pack(value.asInt()); break;  // where the game wants a number, it reads no other
        case Json::intValue: packer.pack(int64_t{value.asInt64()}); break;
        case Json::uintValue: packer.pack(uint64_t{value.asUInt64()}); break;
        case Json::realValue: packer.pack(value.asDouble()); break;
        case Json::stringValue: packer.pack(value.asString()); break;
        case Json::arrayValue:
            // The count is written ahead of the elements, so exactly that many must follow.
            packer.pack_array(value.size());
            for (const Value& element : value) pack(packer, element);
            break;
        case Json::objectValue:
            packer.pack_map(value.size());
            for (auto member = value.begin(); member != value.end(); ++member) {
                packer.pack(member.name());
                pack(packer, *member);
            }
    }
}

}  // namespace

std::string drawKey(int digits) {
    std::random_device random;
    std::string key;
    while (digits-- > 0) key += "0123456789abcdef"[random() % 16];
    return key;
}

std::optional<Value> openRequest(std::string_view body, const std::string& key) {
    if (!body.starts_with("req=")) return {};
    try {
        // The key's length selects the kind of AES: 16 bytes give AES-128. A length that AES does
        // not have throws, which is why this stands inside the try.
        CryptoPP::ECB_Mode<CryptoPP::AES>::Decryption cipher(reinterpret_cast<const CryptoPP::byte*>(key.data()),
                                                             key.size());
        std::string inner;
        // The filter also takes off the padding and throws when that or the length does not fit.
        CryptoPP::StringSource(fromBase64(urlDecode(body.substr(4), true)), true,
                               new CryptoPP::StreamTransformationFilter(cipher, new CryptoPP::StringSink(inner)));
        return parseJson(fromBase64(inner));
    } catch (const CryptoPP::Exception&) {
        return {};
    }
}

std::string packAnswer(const Value& answer) {
    msgpack::sbuffer buffer;
    msgpack::packer<msgpack::sbuffer> packer(buffer);
    pack(packer, answer);
    return {buffer.data(), buffer.size()};
}

int64_t numberOf(const Value& value, int64_t otherwise) {
    // A real number without a fraction counts here, too; 2.5 becomes the fallback, as null and
    // lists do.
    if (value.isInt64() || value.isBool()) return value.asInt64();
    if (!value.isString()) return otherwise;
    const std::string text = value.asString();
    char* end = nullptr;
    const int64_t number = std::strtoll(text.c_str(), &end, 10);
    // "12,5" gives 12. Without digits at the start, strtoll leaves end where the text begins.
    return end == text.c_str() ? otherwise : number;
}

std::string textOf(const Value& value) {
    // Null, numbers and booleans convert as well; asString would throw for lists and objects.
    return value.isConvertibleTo(Json::stringValue) ? value.asString() : std::string();
}

std::optional<Value> parseJson(std::string_view text) {
    Json::CharReaderBuilder builder;
    builder["collectComments"] = false;
    const std::unique_ptr<Json::CharReader> reader(builder.newCharReader());
    Value value;
    if (!reader->parse(text.data(), text.data() + text.size(), &value, nullptr)) return {};
    return value;
}

std::string writeJson(const Value& value) {
    Json::StreamWriterBuilder builder;
    builder["indentation"] = "";
    builder["emitUTF8"] = true;
    return Json::writeString(builder, value);
}

}  // namespace demo
