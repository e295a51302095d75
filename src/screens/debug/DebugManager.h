// For developers: the outlines of touch areas, in three groups, and the report of a data file that is missing or
// broken.
//
//     DebugManager::sharedDebug()->addTouchRect(button->worldBox(), 0);
//     DebugManager::sharedDebug()->drawTouchRect(0, renderer);      // in a node's `draw`
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/Types.h"

namespace engine {
class Renderer;
}

class DebugManager {
public:
    static constexpr int kGroups = 3;  // another number than 0 to 2 is no group: nothing is added or drawn

    static DebugManager* sharedDebug();
    void addTouchRect(const engine::Rect& area, int group);  // kept in whole points
    void removeToucRect(int group);                          // all of them
    void drawTouchRect(int group, engine::Renderer& renderer) const;

    // To the developers' server, whose address is the text QZ_DEV_LOG_ROOT. Without one nothing is sent.
    static void SendLog_GetDataFileFail(const std::string& file);

private:
    std::array<std::vector<engine::Rect>, kGroups> m_touchRects;
};
