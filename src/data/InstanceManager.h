// The open screens, by the name of their class.
//
//     InstanceManager::Entry m_entry{"UICraft", this};     // the screen's last member
//     if (findScreen<UICraft>("UICraft")) …                // to refresh it, tell news (core/News.h)
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"

class InstanceManager {
public:
    static InstanceManager* getInstance();

    // Where several screens are open under one name, the first one counts; when it closes, the next takes its place.
    void setItem(const std::string& name, Ref* screen);
    Ref* getItem(const std::string& name);  // null when none is open
    void eraseItem(const std::string& name, const Ref* screen);

    // Enters a screen for as long as it lives.
    class Entry {
    public:
        Entry(std::string name, Ref* screen) : m_name(std::move(name)), m_screen(screen) {
            getInstance()->setItem(m_name, screen);
        }
        ~Entry() { getInstance()->eraseItem(m_name, m_screen); }
        Entry(const Entry&) = delete;
        Entry& operator=(const Entry&) = delete;

    private:
        std::string m_name;
        const Ref* m_screen;
    };

private:
    std::map<std::string, std::vector<Ref*>> m_screens;
};

// The open screen of this name; null when none is open, or when it is of another class.
template <class T>
T* findScreen(const char* name) {
    return dynamic_cast<T*>(InstanceManager::getInstance()->getItem(name));
}
