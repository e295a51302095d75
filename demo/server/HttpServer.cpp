/*
 * Serves HTTP/1.1 on the loopback address with one thread that polls all connections. What
 * receive() reads gathers in a connection's `in` until answerNext() finds a whole request there;
 * the handler's answer is formatted into `out`, which send() empties over as many turns as the
 * socket needs. While `out` holds something, the connection is polled for writing only, so the
 * next request waits until the answer before has left. The thread holds m_working except while it
 * waits in poll(), which lets rest() keep it still from outside.
 */
#include "server/HttpServer.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <optional>
#include <system_error>
#include <vector>

namespace demo {
namespace {

constexpr size_t maxHead = 16 * 1024;
constexpr size_t maxBody = 4 * 1024 * 1024;   // the largest layout of a shop stays far below
constexpr size_t maxConnections = 500;        // with one more, the one ends that has been silent longest

// format() looks a status up with at(), which throws for one that isn't here, so a handler may
// answer with another only once it has been added.
const std::map<int, const char*> reasons = {
    {200, "OK"}, {206, "Partial Content"}, {400, "Bad Request"}, {404, "Not Found"}, {405, "Method Not Allowed"},
    {413, "Content Too Large"}, {416, "Range Not Satisfiable"}, {431, "Request Header Fields Too Large"},
    {500, "Internal Server Error"}, {501, "Not Implemented"}, {503, "Service Unavailable"}};

int checked(int result, const char* what) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), what);
    return result;
}

std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

std::string_view trim(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t") - first + 1);
}

std::optional<size_t> wholeNumber(std::string_view digits) {
    size_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    return value;
}

// Addresses are joined from a root that ends in a slash and a path that starts with one.
std::optional<std::string> cleanPath(std::string_view target) {
    // Decoding comes first, so that "%2e%2e" is seen as ".." and "%2F" as a slash below.
    const std::string decoded = urlDecode(target.substr(0, target.find('?')));
    if (!decoded.starts_with('/') || decoded.find('\0') != decoded.npos) return {};
    std::string path;
    // Each part carries its leading slash: "/a//./b" falls into "/a", "/", "/." and "/b" and
    // becomes "/a/b". A part ".." refuses the whole path instead of going up.
    for (size_t at = 0; at < decoded.size();) {
        const size_t next = std::min(decoded.find('/', at + 1), decoded.size());
        const std::string_view part = std::string_view(decoded).substr(at, next - at);
        if (part == "/..") return {};
        if (part != "/" && part != "/.") path += part;
        at = next;
    }
    return path.empty() ? "/" : path;
}

std::optional<HttpRequest> readHead(std::string_view head) {
    HttpRequest request;
    const std::string_view line = head.substr(0, head.find("\r\n"));
    const size_t method = line.find(' '), target = line.find(' ', method + 1);
    if (method == line.npos || target == line.npos) return {};
    request.method = line.substr(0, method);
    const auto path = cleanPath(line.substr(method + 1, target - method - 1));
    if (!path) return {};
    request.path = *path;
    for (size_t at = line.size() + 2; at < head.size();) {
        // The last field has no line end, since the head was cut before the blank line.
        const size_t end = std::min(head.find("\r\n", at), head.size());
        const std::string_view field = head.substr(at, end - at);
        const size_t colon = field.find(':');
        if (colon == field.npos) return {};
        request.headers[lowerCase(field.substr(0, colon))] = trim(field.substr(colon + 1));
        at = end + 2;
    }
    return request;
}

// The part "bytes=first-last" of a body, so that a broken download goes on where it stopped.
std::string cutRange(HttpAnswer& answer, std::string_view range) {
    const size_t total = answer.body.size(), dash = range.find('-');
    if (!range.starts_with("bytes=") || dash == range.npos) return {};
    const auto first = wholeNumber(range.substr(6, dash - 6));
    const auto last = wholeNumber(range.substr(dash + 1));
    if (!first || (!last && dash + 1 < range.size())) return {};   // several parts, or the last n bytes: send it whole
    if (*first >= total || (last && *last < *first)) {
        answer = {416, "text/plain", ""};
        return "Content-Range: bytes */" + std::to_string(total) + "\r\n";
    }
    // A last byte beyond the end is moved back to it: of 1000 bytes, "900-2000" gives 900 to 999,
    // and so does "900-".
    const size_t end = last ? std::min(*last, total - 1) : total - 1;
    answer.status = 206;
    answer.body = answer.body.substr(*first, end - *first + 1);
    return "Content-Range: bytes " + std::to_string(*first) + '-' + std::to_string(end) + '/' + std::to_string(total) +
           "\r\n";
}

std::string format(HttpAnswer answer, const HttpRequest& request, bool closing) {
    std::string extra;
    const auto range = request.headers.find("range");
    if (range != request.headers.end() && answer.status == 200 && request.method == "GET")
        extra = cutRange(answer, range->second);
    std::string text = "HTTP/1.1 " + std::to_string(answer.status) + ' ' + reasons.at(answer.status) +
                       "\r\nContent-Type: " + answer.type +
                       "\r\nContent-Length: " + std::to_string(answer.body.size()) + "\r\nAccept-Ranges: bytes\r\n" +
                       extra + (closing ? "Connection: close\r\n\r\n" : "\r\n");
    // The head has already told the body's length; a HEAD request gets that length without the
    // body itself.
    if (request.method != "HEAD") text += answer.body;
    return text;
}

}  // namespace

std::string urlDecode(std::string_view text, bool form) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        // Only a % with two hex digits after it is decoded; "100%" and "%4g" stay as they are.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(&text[i + 1], &text[i + 1] + 2, byte, 16).ptr == &text[i + 1] + 2) {
            plain += static_cast<char>(byte);
            i += 2;
        } else {
            plain += form && text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

std::string HttpRequest::header(const std::string& name) const {
    const auto found = headers.find(name);
    return found == headers.end() ? std::string() : found->second;
}

Descriptor& Descriptor::operator=(Descriptor&& other) noexcept {
    // The old descriptor goes to `other`, whose destructor closes it.
    std::swap(m_number, other.m_number);
    return *this;
}

Descriptor::~Descriptor() {
    if (m_number >= 0) close(m_number);
}

HttpServer::HttpServer(int port, Handler handler)
    : m_handler(std::move(handler)),
      m_listener(checked(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), "socket")),
      m_wake(checked(eventfd(0, EFD_CLOEXEC), "eventfd")) {
    const int on = 1;
    setsockopt(m_listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof address;
    checked(bind(m_listener, reinterpret_cast<sockaddr*>(&address), length),
            ("port " + std::to_string(port)).c_str());
    checked(listen(m_listener, SOMAXCONN), "listen");
    // With port 0 the system has chosen one, so the real number is asked for.
    checked(getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &length), "getsockname");
    m_port = ntohs(address.sin_port);
    // The thread comes last, because run() uses all that is set up above. When an earlier step
    // throws, the descriptors close themselves.
    m_thread = std::thread(&HttpServer::run, this);
}

HttpServer::~HttpServer() {
    m_running = false;
    // Nobody reads m_wake, so it stays readable and poll() returns even if the thread wasn't
    // waiting yet. rest() must not be held here: the thread needs m_working to leave its loop.
    eventfd_write(m_wake, 1);
    m_thread.join();
}

void HttpServer::run() {
    std::vector<pollfd> polled;
    std::unique_lock working(m_working);
    while (m_running) {
        polled.assign({{m_wake, POLLIN, 0}, {m_listener, POLLIN, 0}});
        for (const Connection& c : m_connections)
            polled.push_back({c.socket, short(c.out.empty() ? POLLIN : POLLOUT), 0});
        // Within the loop, rest() can get the lock only here, while the thread waits and touches
        // no connection.
        working.unlock();
        const int ready = poll(polled.data(), polled.size(), -1);
        working.lock();
        if (ready < 0) continue;
        ++m_turn;
        // The first two entries are m_wake and m_listener; from 2 on they run in step with
        // m_connections. That is why accept(), which adds and removes connections, has to wait
        // until after the loop.
        size_t i = 2;
        for (auto c = m_connections.begin(); c != m_connections.end(); ++i) {
            if (polled[i].revents) c->heard = m_turn;
            const bool alive = !polled[i].revents || (c->out.empty() ? receive(*c) : send(*c));
            c = alive ? std::next(c) : m_connections.erase(c);
        }
        if (polled[1].revents) accept();
    }
}

void HttpServer::accept() {
    Descriptor socket(accept4(m_listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC));
    if (socket < 0) return;
    const int on = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    if (m_connections.size() == maxConnections)
        m_connections.erase(std::ranges::min_element(m_connections, {}, &Connection::heard));
    m_connections.push_back({.socket = std::move(socket), .heard = m_turn});
}

// Both answer false when the connection is over.
bool HttpServer::receive(Connection& connection) {
    char buffer[64 * 1024];
    const ssize_t count = recv(connection.socket, buffer, sizeof buffer, 0);
    // Zero means that the client has closed; a socket that merely has nothing yet is kept.
    if (count <= 0) return count < 0 && (errno == EAGAIN || errno == EINTR);
    connection.in.append(buffer, static_cast<size_t>(count));
    answerNext(connection);
    return connection.out.empty() ? !connection.closing : send(connection);
}

bool HttpServer::send(Connection& connection) {
    // Without MSG_NOSIGNAL, writing to a client that has gone could end the whole process by
    // SIGPIPE.
    const ssize_t count = ::send(connection.socket, connection.out.data(), connection.out.size(), MSG_NOSIGNAL);
    if (count < 0) return errno == EAGAIN || errno == EINTR;
    connection.out.erase(0, static_cast<size_t>(count));
    if (!connection.out.empty()) return true;
    // poll() wouldn't tell of requests that already lie in `in`, so they are looked for here.
    answerNext(connection);   // of several that came in one go
    return !connection.out.empty() || !connection.closing;
}

// One at a time, when the answer before has been taken: a client that only asks can't fill the memory.
void HttpServer::answerNext(Connection& connection) {
    const auto refuse = [&](int status) {
        // What follows a refused request isn't read as another one, so the connection ends with
        // the answer.
        connection.closing = true;
        connection.out += format({status, "text/plain", reasons.at(status)}, {}, true);
    };
    if (connection.closing) return;
    const size_t head = connection.in.find("\r\n\r\n");
    if (head == std::string::npos) {
        if (connection.in.size() > maxHead) refuse(431);
        return;
    }
    auto request = readHead(std::string_view(connection.in).substr(0, head));
    if (!request) return refuse(400);
    // The body's end is found by content-length alone, so a body sent in chunks can't be taken.
    if (request->headers.contains("transfer-encoding")) return refuse(501);
    const auto length =
        wholeNumber(request->headers.contains("content-length") ? request->headers["content-length"] : "0");
    if (!length) return refuse(400);
    if (*length > maxBody) return refuse(413);
    // The 4 is for the blank line: with the head ending at 100 and a length of 20, this waits for
    // 124 bytes.
    if (connection.in.size() < head + 4 + *length) {
        // Such a client may hold its body back until it is told; `continued` keeps this from being
        // said again with each piece that comes in.
        if (request->headers.contains("expect") && !connection.continued)
            connection.out += "HTTP/1.1 100 Continue\r\n\r\n";
        connection.continued = true;
        return;
    }
    request->body = connection.in.substr(head + 4, *length);
    connection.in.erase(0, head + 4 + *length);
    connection.continued = false;
    connection.closing = lowerCase(request->headers["connection"]) == "close";
    HttpAnswer reply = answer(*request);
    const size_t breaksAfter = reply.breaksAfter;
    connection.out += format(std::move(reply), *request, connection.closing);
    // Counted from the first byte of the head, since `out` was empty before. The default npos is
    // never smaller, so such an answer goes out whole.
    if (breaksAfter < connection.out.size()) {
        connection.out.resize(breaksAfter);
        connection.closing = true;
    }
}

HttpAnswer HttpServer::answer(const HttpRequest& request) const {
    try {
        // An exception that left the thread would end the process; the client only learns of a
        // 500, and the reason goes to stderr.
        return m_handler(request);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", request.path.c_str(), error.what());
        return {500, "text/plain", "the server failed"};
    }
}

}  // namespace demo
