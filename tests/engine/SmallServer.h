// A small HTTP server on the loopback address. Each request is answered by a function, and then the connection closes.
#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <functional>
#include <string>
#include <thread>

// Serves one connection after another on a thread of its own. The answer function runs on that
// thread, so what it shares with the test needs guarding or has to wait until the server is gone.
class SmallServer {
public:
    // Takes the whole request and gives the whole response, from "HTTP/1.1 …" on; what is missing of the content's
    // length is a connection that broke.
    using Answer = std::function<std::string(const std::string& request)>;

    explicit SmallServer(Answer answer) : m_answer(std::move(answer)), m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
        // The port stays 0, which lets the system pick a free one; getsockname() then tells which.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(m_socket, 16) != 0)
            std::abort();
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &length);
        m_port = ntohs(address.sin_port);
        // Comes last, when the socket listens and the port is known.
        m_thread = std::thread([this] { serve(); });
    }
    ~SmallServer() {
        // Wakes the thread from accept(), which then fails and ends the loop. The socket is closed
        // after the join, so that its number cannot go to another file while the thread still uses
        // it.
        shutdown(m_socket, SHUT_RDWR);
        m_thread.join();
        close(m_socket);
    }

    std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(m_port) + path; }

    // Each line in headers must bring its own "\r\n", as just the blank line is added after them.
    static std::string response(const std::string& status, const std::string& headers, const std::string& body) {
        return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\n" + headers + "\r\n" + body;
    }

private:
    void serve() {
        for (int client; (client = accept(m_socket, nullptr, nullptr)) >= 0; close(client)) {
            const std::string request = read(client);
            const std::string answer = request.empty() ? request : m_answer(request);
            size_t sent = 0;
            while (sent < answer.size()) {
                // May take just a part, hence the loop. MSG_NOSIGNAL turns a client that has gone
                // into an error instead of a signal that would end the process.
                const ssize_t now = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
                if (now <= 0) break;
                sent += static_cast<size_t>(now);
            }
        }
    }

    // Empty when the client has gone before its end.
    static std::string read(int client) {
        std::string request;
        char piece[4096];
        size_t whole = std::string::npos;
        while (request.size() < whole) {
            const ssize_t length = recv(client, piece, sizeof piece, 0);
            if (length <= 0) return {};
            request.append(piece, static_cast<size_t>(length));
            const size_t head = request.find("\r\n\r\n");
            if (head == std::string::npos) continue;
            const size_t field = request.find("Content-Length: ");
            // With the head ending at 60 and a length of 5, the request is whole at 60 + 4 + 5 =
            // 69 bytes. A field found after the head belongs to the content and does not count; 16
            // is the length of the field's name with colon and space.
            whole = head + 4 + (field < head ? std::strtoul(request.c_str() + field + 16, nullptr, 10) : 0);
        }
        return request;
    }

    Answer m_answer;
    int m_socket;
    int m_port = 0;
    std::thread m_thread;
};
