// demo_server WORLD [--state NAME] [--keep FILE [--resume]] [--port N] [--texts FILE] [--until-eof]
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>

#include <sys/stat.h>
#include <unistd.h>

#include "server/DemoServer.h"

namespace {

// Returns 2, which tells a wrong call from a server that failed, where main returns 1.
int usage() {
    std::fputs(
        "usage: demo_server WORLD [--state NAME] [--keep FILE [--resume]] [--port N] [--texts FILE] [--until-eof]\n"
        "Serves the demo world on 127.0.0.1 until SIGTERM or, with --until-eof, until its input closes.\n"
        "The player is kept in FILE; with --resume the game that talked to the last server goes on.\n",
        stderr);
    return 2;
}

void waitForInputToClose() {
    char ignored[256];
    // What arrives is thrown away. The loop ends when the other side closes, also because its
    // process has died, or when reading fails.
    while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) {}
}

}  // namespace

int main(int argc, char** argv) {
    DemoServer::Options options;
    bool untilEof = false;
    for (int i = 1; i < argc; ++i) {
        // An option that lacks its value matches none of the branches that need one and, as it
        // begins with a dash, ends in usage. So does a second world.
        const bool hasValue = i + 1 < argc;
        if (!std::strcmp(argv[i], "--until-eof")) untilEof = true;
        else if (!std::strcmp(argv[i], "--resume")) options.resumes = true;
        else if (!std::strcmp(argv[i], "--keep") && hasValue) options.kept = argv[++i];
        else if (!std::strcmp(argv[i], "--port") && hasValue) options.port = std::atoi(argv[++i]);
        else if (!std::strcmp(argv[i], "--texts") && hasValue) options.texts = argv[++i];
        else if (!std::strcmp(argv[i], "--state") && hasValue) options.state = argv[++i];
        else if (argv[i][0] != '-' && options.world.empty()) options.world = argv[i];
        else return usage();
    }
    if (options.world.empty()) return usage();

    // Has to come before the server is made, as it affects just the files created afterwards.
    umask(077);   // the files hold the keys of the game
    // Blocked before the server's thread starts, so that the signal waits for sigwait.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGTERM);
    sigaddset(&ends, SIGINT);
    // With --until-eof nothing waits for the signals, so they are left to end the process as
    // usual.
    if (!untilEof) pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        DemoServer server(options);
        if (!server.notice().empty()) std::printf("%s\n", server.notice().c_str());
        std::printf("listening on %d\n", server.port());
        // Into a pipe the output is buffered, and whoever started the server would wait in vain
        // for the port.
        std::fflush(stdout);
        int signal;
        // Either way of waiting returns normally, so the server is destroyed at the end of the
        // block and the program ends with 0.
        if (untilEof) waitForInputToClose();
        else sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "demo_server: %s\n", error.what());
        return 1;
    }
}
