#include "engine/Thread.h"

#include <system_error>
#include <thread>

#include "engine/Log.h"

bool engine::startThread(std::function<void()> work) {
    try {
        std::thread(std::move(work)).detach();
        return true;
    } catch (const std::system_error& none) {
        log(std::string("no thread: ") + none.what());
        return false;
    }
}
