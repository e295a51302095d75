/*
 * Keeps a list of screens for each name, in the order they were entered, and answers with the
 * front one. The pointers are not owned, so a screen must be erased before it dies, as Entry does.
 */
#include "data/InstanceManager.h"

#include <algorithm>

InstanceManager* InstanceManager::getInstance() {
    static auto* const instance = new InstanceManager;
    return instance;
}

void InstanceManager::setItem(const std::string& name, Ref* screen) {
    auto& open = m_screens[name];
    // A screen entered twice is listed once.
    if (screen && std::find(open.begin(), open.end(), screen) == open.end()) open.push_back(screen);
}

Ref* InstanceManager::getItem(const std::string& name) {
    // Searches with find, since [] would add an empty list for each unknown name.
    const auto found = m_screens.find(name);
    return found == m_screens.end() || found->second.empty() ? nullptr : found->second.front();
}

void InstanceManager::eraseItem(const std::string& name, const Ref* screen) {
    std::erase(m_screens[name], screen);
}
