// Who takes the answers: a handler for each command, and callbacks by name that get a number.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "network/Reply.h"

class CallBackFuncManager {
public:
    using CommonMap = ::CommonMap;
    using Handler = std::function<void(CommonMap)>;
    using NumberCallback = std::function<void(int)>;

    static CallBackFuncManager* getInstance();

    // The handler of a command's answers. The first one stays, so that every request may register its own again.
    void AddFunc(const std::string& command, Handler handler) { m_handlers.try_emplace(command, std::move(handler)); }
    void DeleteFunc(const std::string& command) { m_handlers.erase(command); }
    void ExecuteFunc(const std::string& command, CommonMap reply);

    // Fires once.
    void AddCallback(const std::string& name, NumberCallback callback) {
        m_callbacks.try_emplace(name, std::move(callback));
    }
    void ExecuteCallBack(const std::string& name, int value);

    void ClearFunc();

private:
    std::map<std::string, Handler> m_handlers;
    std::map<std::string, NumberCallback> m_callbacks;
};

// Callbacks by name: the last one counts, and it stays until it is deleted. Who wants to hear the end of his own
// request takes `Request::then`.
class CallBackFuncSecondManager {
public:
    static CallBackFuncSecondManager* getInstance();

    void AddFunc(const std::string& name, std::function<void(int)> callback) {
        m_callbacks[name] = std::move(callback);
    }
    void DeleteFunc(const std::string& name) { m_callbacks.erase(name); }
    void ExecuteFunc(const std::string& name, int value);
    bool isExistFunc(const std::string& name) const { return m_callbacks.contains(name); }

private:
    std::map<std::string, std::function<void(int)>> m_callbacks;
};
