#include "engine/Thread.h"

#include <future>
#include <system_error>
#include <thread>

#include "engine/Log.h"

bool engine::startThread(std::function<void()> work) {
    try {
        // The system still looks at the thread while it detaches it: one that has ended by then would crash the game.
        std::promise<void> detached;
        std::thread([work = std::move(work), isDetached = detached.get_future()] {
            isDetached.wait();
            work();
        }).detach();
        detached.set_value();
        return true;
    } catch (const std::system_error& none) {
        log(std::string("no thread: ") + none.what());
        return false;
    }
}
