/*
 * Finds a function registered under a command or name and calls it; an unknown name or an empty
 * function is passed over in silence. Handlers stay for the next answer, while a numbered callback
 * of the first manager is used up by its call. Both managers are made on first use and never
 * destroyed.
 */
#include "network/CallBackFuncManager.h"

namespace {

// A copy is called, so that the function may remove or replace itself.
template <class Map, class Argument>
void callCopy(const Map& functions, const std::string& name, Argument argument) {
    const auto found = functions.find(name);
    if (found == functions.end()) return;
    const auto function = found->second;
    if (function) function(argument);
}

}  // namespace

CallBackFuncManager* CallBackFuncManager::getInstance() {
    static auto* const instance = new CallBackFuncManager;
    return instance;
}

void CallBackFuncManager::ExecuteFunc(const std::string& command, CommonMap reply) {
    callCopy(m_handlers, command, reply);
}

void CallBackFuncManager::ExecuteCallBack(const std::string& name, int value) {
    // Out of the map before it runs, so the callback may register a successor under the same name,
    // which `try_emplace` would refuse while the old entry stood.
    const auto callback = m_callbacks.extract(name);
    if (callback && callback.mapped()) callback.mapped()(value);
}

void CallBackFuncManager::ClearFunc() {
    m_handlers.clear();
    m_callbacks.clear();
}

CallBackFuncSecondManager* CallBackFuncSecondManager::getInstance() {
    static auto* const instance = new CallBackFuncSecondManager;
    return instance;
}

void CallBackFuncSecondManager::ExecuteFunc(const std::string& name, int value) { callCopy(m_callbacks, name, value); }
