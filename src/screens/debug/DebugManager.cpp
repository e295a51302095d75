/*
 * Keeps lists of rectangles by group and outlines them, so that a developer sees where touches
 * land, and reports a data file that could not be used. On each update the node at the end empties
 * group 0, walks the running scene and adds the world box of every visible touch sprite and
 * widget; its `draw` then outlines that list. Both steps go through the one shared manager. The
 * emptying has to come first, or the boxes of earlier frames would pile up.
 */
#include "screens/debug/DebugManager.h"

#include <cmath>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Http.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"
#include "engine/Widget.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"

DebugManager* DebugManager::sharedDebug() {
    // Made at the first call and not deleted, so the pointer stays good even while static objects
    // are being destroyed.
    static auto* const instance = new DebugManager;
    return instance;
}

void DebugManager::addTouchRect(const engine::Rect& area, int group) {
    // Place and size are rounded apart, so the far edge may move: x 10.4 and width 20.4 end at
    // 30.8, but are kept as 10 and 20, which end at 30.
    if (auto* areas = at(m_touchRects, group))
        areas->push_back({std::round(area.x), std::round(area.y), std::round(area.width), std::round(area.height)});
}

void DebugManager::removeToucRect(int group) {
    if (auto* areas = at(m_touchRects, group)) areas->clear();
}

void DebugManager::drawTouchRect(int group, engine::Renderer& renderer) const {
    constexpr float kWidth = 2;
    constexpr Color kOutline{214, 40, 90, 255};
    const auto* areas = at(m_touchRects, group);
    if (!areas) return;
    for (const auto& [x, y, width, height] : *areas) {
        const Point corners[] = {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}};
        // The remainder closes the outline: after corner 3 comes corner 0.
        for (size_t i = 0; i < std::size(corners); ++i)
            renderer.line(corners[i], corners[(i + 1) % std::size(corners)], {}, kOutline, kWidth);
    }
}

void DebugManager::SendLog_GetDataFileFail(const std::string& file) {
    const char* server = StringDefineDataManager::getInstance()->getUIStringForStringKey("QZ_DEV_LOG_ROOT");
    if (!server) return;
    const std::string report = MakeStr("log=zuna_real_file_error:%s (cdn_%s)", file, textOf("QZ_CDN_ROOT_GOOGLE"));
    engine::HttpRequest request;
    request.url = MakeStr("%s/img_err_log.php?%s", server, report);
    // The reply is dropped; a report that fails is not sent again here.
    engine::sendHttp(request, [](const engine::HttpReply&) {});
}

namespace {

// Where a finger finds something on the shop floor and its HUD.
class TouchAreas : public Node {
public:
    TouchAreas() { setUpdating(true); }
    void update(float) override {
        DebugManager::sharedDebug()->removeToucRect(kGroup);
        mark(*engine::runningScene());
    }
    // The transform is ignored because the boxes are already in world coordinates.
    void draw(engine::Renderer& renderer, const engine::Transform&) override {
        DebugManager::sharedDebug()->drawTouchRect(kGroup, renderer);
    }

private:
    static constexpr int kGroup = 0;
    static void mark(const Node& node) {
        // Leaves out the whole branch below a hidden node, even children that are themselves
        // marked visible.
        if (!node.isVisible()) return;
        if (dynamic_cast<const KivoSpriteTouch*>(&node) || dynamic_cast<const engine::Widget*>(&node))
            DebugManager::sharedDebug()->addTouchRect(node.worldBox(), kGroup);
        // Goes on below a match too, so a button inside a widget gets its own outline.
        for (const auto& child : node.children()) mark(*child);
    }
};

TourStop stop{"touch areas", [] {
                  auto* areas = make<TouchAreas>();
                  KivoUtility::addToGameScene(areas, Z::top, Node::kNoTag);
                  return areas;
              }};

}  // namespace
