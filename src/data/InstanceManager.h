// The open screens by the names of their classes, for rooms that don't know these. Who knows the class finds its screen
// with `findOnFloor` (core/KivoUtilityScene.h).
//
//     InstanceManager::Entry m_entry{"UICraft", this};     // the screen's last member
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
