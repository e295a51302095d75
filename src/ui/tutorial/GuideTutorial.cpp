#include "ui/tutorial/GuideTutorial.h"

#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "ui/MadeInCode.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

namespace GuideTutorial {

StepObject::StepObject(Plan plan, Callback<> done) : m_plan(std::move(plan)), m_done(std::move(done)) {
    const Size window = engine::app().windowSize();
    setSize(window);
    auto* guard = make<engine::Widget>(window);
    guard->setAnchor({0, 0});
    guard->setTakesTouches(true);
    add(guard, -2);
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
    if (speaks) {
        auto* mentor = make<TutorialNpcTalkBox>(m_plan.row, m_plan.part, Callback<>{this, &StepObject::onComplete});
        if (!m_plan.target) mentor->setPosition(mentor->position() + m_plan.offset);
        add(mentor, 1);
    }
    if (m_plan.target) showArrow(!speaks);
}

void StepObject::showArrow(bool isTouchable) {
    const Rect box = m_plan.target();
    if (box.width <= 0 || box.height <= 0) {  // there is nothing to touch: the tutorial goes on without this step
        const auto done = std::exchange(m_done, {});
        removeFromParent();
        return done();
    }
    constexpr const char* kNames[] = {"up", "up", "down", "left", "right"};
    Sprite* arrow = addStrip(this, std::string("UI_Resources_Q/Image_tutorial/tutorial_arrow_ani_") + kNames[m_plan.arrow],
                             {.columns = 4, .rows = 4, .seconds = 0.05f}, points(0, 0));
    if (arrow) {
        const Size size = arrow->size();
        const Point middle = box.middle();
        struct {
            Point anchor, at;
        } const places[] = {{{0.5f, 0.5f}, middle},
                            {{0.5f, 1}, {middle.x, box.y + size.height / 4}},
                            {{0.5f, 0}, {middle.x, box.top() - size.height / 4}},
                            {{0, 0.5f}, {box.right() - size.width / 4, middle.y}},
                            {{1, 0.5f}, {box.x + size.width / 4, middle.y}}};
        arrow->setAnchor(places[m_plan.arrow].anchor);
        arrow->setPosition(places[m_plan.arrow].at + m_plan.offset);
        arrow->setScale(1.5f);
        arrow->setZ(-1);
    }
    if (!isTouchable) return;
    auto* area = make<engine::Widget>(Size{box.width, box.height});
    area->setAnchor({0, 0});
    area->setPosition(Point{box.x, box.y} + m_plan.offset);
    area->setTakesTouches(true);
    area->onClick({this, [this] { onComplete(); }});
    add(area);
}

void StepObject::onComplete() {
    if (std::exchange(m_isCompleted, true)) return;
    m_plan.completed();
    const auto done = m_done;
    removeFromParent();
    done();
}

}  // namespace GuideTutorial
