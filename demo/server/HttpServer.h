#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

namespace demo {

struct HttpRequest {
    std::string method;
    std::string path;                            // decoded, without doubled slashes, never with ".."
    std::map<std::string, std::string> headers;  // names in lower case
    std::string body;

    std::string header(const std::string& name) const;   // empty without it
};

struct HttpAnswer {
    int status = 200;
    std::string type = "application/octet-stream";
    std::string body;
    size_t breaksAfter = std::string::npos;      // bytes; then the connection ends
};

// A file descriptor that closes itself.
class Descriptor {
public:
    explicit Descriptor(int number = -1) : m_number(number) {}
    Descriptor(Descriptor&& other) noexcept : m_number(other.m_number) { other.m_number = -1; }
    Descriptor& operator=(Descriptor&& other) noexcept;
    ~Descriptor();
    operator int() const { return m_number; }

private:
    int m_number;
};

// HTTP/1.1 on 127.0.0.1: one thread serves all connections and calls the handler for one request after another.
class HttpServer {
public:
    using Handler = std::function<HttpAnswer(const HttpRequest&)>;

    // Port 0 takes a free one. Throws std::system_error when the port can't be had.
    HttpServer(int port, Handler handler);
    ~HttpServer();

    int port() const { return m_port; }
    // Its thread does nothing while this is held. A process that forks needs that: another thread's locks would stay
    // taken.
    std::unique_lock<std::mutex> rest() { return std::unique_lock(m_working); }

private:
    struct Connection {
        Descriptor socket;
        std::string in{};
        std::string out{};
        bool closing = false;    // ends when `out` has been sent
        bool continued = false;  // the client has been told to send the body
        uint64_t heard = 0;      // the last time that something came or went, counted by m_turn
    };

    void run();
    void accept();
    bool receive(Connection& connection);
    bool send(Connection& connection);
    void answerNext(Connection& connection);
    HttpAnswer answer(const HttpRequest& request) const;

    Handler m_handler;
    Descriptor m_listener;
    Descriptor m_wake;
    int m_port = 0;
    uint64_t m_turn = 0;
    std::list<Connection> m_connections;
    std::atomic<bool> m_running{true};
    std::mutex m_working;
    std::thread m_thread;
};

std::string urlDecode(std::string_view text, bool form = false);   // a form writes blanks as "+"

}  // namespace demo
