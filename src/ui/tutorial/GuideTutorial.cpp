#include "ui/tutorial/GuideTutorial.h"

#include <algorithm>
#include <cmath>

#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "engine/Widget.h"
#include "ui/MadeInCode.h"
#include "ui/PassingHint.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

namespace act = engine::act;

namespace GuideTutorial {

StepObject::StepObject(Plan plan, Callback<> done) : m_plan(std::move(plan)), m_done(std::move(done)) {
    setSize(engine::app().windowSize());
    setTouchHandler({.began = {this, [this](Touch&) { return isShown(); }}, .ended = {this, &StepObject::missed}});
}

void StepObject::start() {
    m_plan.prepared();
    if (m_plan.delay > 0)
        once(m_plan.delay, {this, &StepObject::show});
    else
        show();
}

void StepObject::show() {
    const bool speaks = m_plan.part >= 0;
    if (speaks && TutorialNpcTalkBox::isBlank(m_plan.row, m_plan.part))
        return once(0, {this, &StepObject::onComplete});  // the next one may point at a screen that only now comes
    if (speaks) {
        auto* mentor = make<TutorialNpcTalkBox>(m_plan.row, m_plan.part, Callback<Point>{this, [this](Point at) {
                                                                                             m_plan.read(at);
                                                                                             onComplete();
                                                                                         }});
        if (!m_plan.target) mentor->setPosition(mentor->position() + m_plan.offset);
        add(mentor, 1);
    }
    if (m_plan.target)
        showArrow(!speaks);
    else if (!speaks)
        leaveOut();
}

void StepObject::leaveOut() {
    if (!std::exchange(m_isCompleted, true)) end();
}

namespace {

// From below at what hangs under the upper edge, and from the left at a key in the column at the right one: the arrow
// would lie over the key above and seem to mean that.
ArrowDirection wayTo(const Rect& box, const Plan& plan) {
    constexpr float kRoom = 70, kEdge = 10;
    const Size window = engine::app().windowSize();
    if (plan.arrow != kDown || box.height >= kRoom) return plan.arrow;
    if (box.top() + kRoom > window.height && box.y > 2 * kRoom) return kUp;
    return box.right() + kEdge > window.width && box.width < kRoom ? kRight : kDown;
}

void pointAt(const Rect& box, const Plan& plan, ArrowDirection way, Node* arrow, Node* area) {
    if (arrow) {
        const Size size = arrow->size();
        const Size clear{size.width * 0.42f, size.height * 0.42f};  // the arrow fills only the middle of its picture
        const Point middle = box.middle();
        struct {
            Point anchor, at;
        } const places[] = {{{0.5f, 0.5f}, middle},
                            {{0.5f, 1}, {middle.x, box.y + clear.height}},
                            {{0.5f, 0}, {middle.x, box.top() - clear.height}},
                            {{0, 0.5f}, {box.right() - clear.width, middle.y}},
                            {{1, 0.5f}, {box.x + clear.width, middle.y}}};
        arrow->setAnchor(places[way].anchor);
        // Never into what it points at: there are words on it.
        Point moved = way == plan.arrow ? plan.offset : Point{};
        if (way == kDown) moved.y = std::max(moved.y, 0.0f);
        if (way == kUp) moved.y = std::min(moved.y, 0.0f);
        arrow->setPosition(places[way].at + moved);
        constexpr Point kHalf{26, 36};  // of what is drawn of it; at the screen's edge it lies over its target
        const Size window = engine::app().windowSize();
        const Point drawn = arrow->box().middle();
        const Point seen{std::clamp(drawn.x, kHalf.x, window.width - kHalf.x),
                         std::clamp(drawn.y, kHalf.y, window.height - kHalf.y)};
        arrow->setPosition(arrow->position() + seen - drawn);
    }
    if (!area) return;
    // All of the target can be touched, and where the arrow was moved to.
    const Point moved = plan.offset;
    area->setSize({box.width + std::abs(moved.x), box.height + std::abs(moved.y)});
    area->setPosition(box.x + std::min(moved.x, 0.0f), box.y + std::min(moved.y, 0.0f));
}

}  // namespace

void StepObject::showArrow(bool isTouchable) {
    const Rect box = m_plan.target();
    if (box.width <= 0 || box.height <= 0) {
        if (isTouchable) leaveOut();  // her words do without an arrow
        return;
    }
    const ArrowDirection way = wayTo(box, m_plan);
    constexpr const char* kNames[] = {"up", "up", "down", "left", "right"};
    const Ptr<Node> arrow =
        addStrip(this, std::string("UI_Resources_Q/Image_tutorial/tutorial_arrow_ani_") + kNames[way],
                 {.columns = 4, .rows = 4, .seconds = 0.05f}, points(0, 0));
    if (arrow) {
        arrow->setScale(1.5f);
        arrow->setZ(-1);
    }
    if (isTouchable) m_arrow = arrow;
    engine::Widget* area = isTouchable ? make<engine::Widget>(Size{1, 1}) : nullptr;
    if (area) {
        area->setAnchor({0, 0});
        area->setTakesTouches(true);
        area->onClick({this, [this] {
                           if (m_plan.target().width > 0) onComplete();  // its screen may be closed
                       }});
        add(area);
    }
    pointAt(box, m_plan, way, arrow.get(), area);
    // Popups still grow, and screens still slide in, when their first step begins.
    every(0.05f, {this, [this, way, arrow, area] {
                      const Rect now = m_plan.target();
                      if (now.width > 0 && now.height > 0) pointAt(now, m_plan, way, arrow.get(), area);
                  }});
}

void StepObject::touchedAt(Point at) {
    if (m_plan.target && m_plan.delay <= 0 && m_plan.target().contains(at)) onComplete();
}

// Whoever taps an oven meanwhile would think that it is broken.
void StepObject::missed(Touch& touch) {
    if (!m_arrow) return;
    hintAt(this, textOf("LESSON_ARROW_FIRST"), touch.point);
    m_arrow->run(act::sequence({act::scaleTo(0.15f, 2), act::scaleTo(0.25f, 1.5f)}));
}

void StepObject::onComplete() {
    if (std::exchange(m_isCompleted, true)) return;
    m_plan.completed();
    end();
}

void StepObject::end() {
    const auto done = m_done;
    removeFromParent();
    done();
}

}  // namespace GuideTutorial
