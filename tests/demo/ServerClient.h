// A server with a player of its own, and what the game does to talk to it: written apart from the server's own code.
#pragma once

#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>
#include <curl/curl.h>
#include <gtest/gtest.h>
#include <json/json.h>

#include <msgpack.hpp>

#include "server/DemoServer.h"

// Plays the game's part against a DemoServer that it starts and owns, so that a test can both send
// commands and look into the server directly. A command goes from call to ask, which builds the
// request, and on to post, which gives it the next number. postAgain then seals it, sends it over
// HTTP and turns the MessagePack answer into a Json::Value. Session, number and curl handle last
// as long as the client, and requests go out one after the other.
class GameClient {
public:
    DemoServer server;

    explicit GameClient(const std::filesystem::path& kept = {}, bool resumes = false)
        : GameClient({.world = "world", .kept = kept, .resumes = resumes}) {}
    explicit GameClient(DemoServer::Options options) : server(withClock(std::move(options))) {}
    // This runs before the members are destroyed, so the connection is closed while the server
    // still exists.
    ~GameClient() { curl_easy_cleanup(m_curl); }

    template <class... V>
    static Json::Value list(V&&... values) {
        return demo::list(std::forward<V>(values)...);
    }

    // Sends a command as the game does. "data" holds the player's id first, as most commands have it.
    template <class... V>
    Json::Value call(const char* mode, V&&... arguments) {
        return ask(mode, list(1001, std::forward<V>(arguments)...));
    }

    // For commands whose data doesn't begin with the player's id. A null "data" or "echo" is left
    // out of the request instead of being sent as null.
    Json::Value ask(const char* mode, const Json::Value& data = {}, const Json::Value& echo = {}) {
        Json::Value request;
        request["mode"] = request["rdata"] = mode;
        request["sesskey"] = session;
        if (!data.isNull()) request["data"] = data;
        if (!echo.isNull()) request["rdata2"] = echo;
        return post("user", request);
    }

    Json::Value post(const std::string& procedure, const Json::Value& request) {
        // Only a new request gets a new number; a repeated one must keep its own, or the server
        // would take it for another.
        ++m_number;
        return postAgain(procedure, request);
    }

    // Declared after the server, because members are initialized in this order. Tests put an older
    // key here to speak for a session that is over.
    std::string session = server.sessionKey();

private:
    static DemoServer::Options withClock(DemoServer::Options options) {
        // A clock that stands still lets tests compare times to the second; it shows 2020-11-22
        // 03:33:44 UTC.
        if (!options.clock) options.clock = [] { return int64_t{1606016024}; };
        return options;
    }

    // Under the same number, as the game does when an answer is lost.
    Json::Value postAgain(const std::string& procedure, const Json::Value& request) {
        const std::string url = "http://127.0.0.1:" + std::to_string(server.port()) + "/game/" + procedure + ".php";
        const std::string sealed = seal(Json::FastWriter().write(request));
        // Base64 may contain "+", which would be read as a space in a form.
        char* escaped = curl_easy_escape(m_curl, sealed.data(), static_cast<int>(sealed.size()));
        const std::string body = std::string("req=") + escaped;
        curl_free(escaped);
        std::string answer;
        curl_slist* number = curl_slist_append(nullptr, ("Request-Number: " + std::to_string(m_number)).c_str());
        curl_easy_setopt(m_curl, CURLOPT_HTTPHEADER, number);
        curl_easy_setopt(m_curl, CURLOPT_URL, url.c_str());
        // libcurl keeps only the pointer, so the body must live until the request is done, as must
        // the header list.
        curl_easy_setopt(m_curl, CURLOPT_POSTFIELDS, body.c_str());
        curl_easy_setopt(m_curl, CURLOPT_WRITEDATA, &answer);
        // The plus makes a plain function pointer of the lambda, which a variadic call needs.
        // Returning less than was given would abort the transfer.
        curl_easy_setopt(m_curl, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t size, size_t count, std::string* to) {
            to->append(bytes, size * count);
            return size * count;
        });
        EXPECT_EQ(curl_easy_perform(m_curl), CURLE_OK);
        curl_slist_free_all(number);
        long status = 0;
        curl_easy_getinfo(m_curl, CURLINFO_RESPONSE_CODE, &status);
        // The same request goes out under the same number until another status comes.
        if (status == 503) return postAgain(procedure, request);
        const msgpack::object_handle unpacked = msgpack::unpack(answer.data(), answer.size());
        // msgpack prints its objects as JSON, which saves converting them one by one.
        std::ostringstream json;
        json << unpacked.get();
        Json::Value value;
        EXPECT_TRUE(Json::Reader().parse(json.str(), value)) << json.str();
        return value;
    }

    static std::string base64(const std::string& text) {
        std::string encoded;
        // The false leaves out the line breaks that the encoder would otherwise insert.
        CryptoPP::StringSource(text, true, new CryptoPP::Base64Encoder(new CryptoPP::StringSink(encoded), false));
        return encoded;
    }

    // The text is encoded in Base64, encrypted with the first 16 bytes of the body key, and
    // encoded once more, because the cipher's output is binary.
    std::string seal(const std::string& json) {
        CryptoPP::ECB_Mode<CryptoPP::AES>::Encryption cipher(
            reinterpret_cast<const CryptoPP::byte*>(server.bodyKey().data()), 16);
        std::string sealed;
        CryptoPP::StringSource(base64(json), true,
                               new CryptoPP::StreamTransformationFilter(cipher, new CryptoPP::StringSink(sealed)));
        return base64(sealed);
    }

    CURL* m_curl = curl_easy_init();
    int m_number = 0;
};
