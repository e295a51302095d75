/*
 * Makes labels, sprites, strips and price rows and puts them on a parent. The add functions check
 * the parent before they make anything, then hand the finished node to put(), which leaves anchor,
 * position and z to stand(). A Place becomes points there, from the size the parent has at that
 * moment, so a parent needs its size before parts are placed on it by share. showFor() and
 * typeText() work on nodes that exist already, through named timers on those nodes.
 */
#include "ui/MadeInCode.h"

#include <algorithm>

#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/Letters.h"
#include "engine/Action.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "state/Cost.h"
#include "ui/KivoUtilityUi.h"

namespace act = engine::act;

namespace {

bool has(const Node* parent, const std::string& what) {
    if (!parent) engine::log("nothing to put this on: " + what);
    return parent;
}

// Lies behind a label, a little wider than its text, whatever that becomes.
class Foot : public engine::NinePatch {
public:
    explicit Foot(Color text)
        : NinePatch(isDark(text) ? "EN/UI_Resources_Q/Image_Common/count_foot_pale.png"
                                 : "EN/UI_Resources_Q/Image_Common/count_foot.png") {
        setAnchor({0.5f, 0.5f});
    }
    // Size and position are taken from the label anew at each visit, because its text may change
    // after the foot was added. Under a text 20 wide the foot is 28 wide and centred at 10, so 4
    // stand out on each side. An empty text draws no foot.
    void visit(engine::Renderer& renderer, const engine::Transform& above) override {
        constexpr float kBeside = 4;
        const Size text = parent()->size();
        setSize({text.width + 2 * kBeside, text.height});
        setPosition(text.width / 2, text.height / 2);
        if (text.width > 0) NinePatch::visit(renderer, above);
    }

private:
    // The brightest channel decides. The default text colour (57, 32, 12) gives 57, which is below
    // 128, so it gets the pale foot.
    static bool isDark(Color text) { return std::max({text.r, text.g, text.b}) < 128; }
};

}  // namespace

// In a parent of 200 by 100, part(0.5, 0.6) gives (100, 60), while points(20, 30) stays (20, 30).
Point Place::in(const Node& parent) const {
    return isPart ? Point{parent.size().width * at.x, parent.size().height * at.y} : at;
}

bool stand(Node* node, Node* parent, Place place, Point anchor, int z) {
    if (!node || !has(parent, "a node")) return false;
    node->setAnchor(anchor);
    node->setPosition(place.in(*parent));
    parent->add(node, z);
    return true;
}

Label* addText(Node* parent, const std::string& text, Place place, const TextLook& look) {
    if (!has(parent, text)) return nullptr;
    auto* label = make<Label>(text, engine::TextStyle{.size = look.size,
                                                      .color = look.color,
                                                      .outline = look.outline,
                                                      .outlineColor = look.outlineColor,
                                                      .spacing = look.spacing,
                                                      .lineHeight = look.lineHeight,
                                                      .box = look.box,
                                                      .alignX = look.alignX,
                                                      .alignY = look.alignY,
                                                      .fits = look.fits});
    if (look.maxWidth > 0) label->setMaxWidth(look.maxWidth);
    if (look.onFoot) label->add(make<Foot>(look.color), -1);
    return put(label, parent, place, look.anchor, look.z);
}

Label* addCaption(Node* button, const std::string& caption, float size) {
    // On a button 100 wide, the caption is drawn narrower once it is wider than 84.
    return button ? addText(button, caption, part(0.5, 0.55), {.size = size, .maxWidth = button->size().width * 0.84f})
                  : nullptr;
}

Sprite* addPicture(Node* parent, const std::string& name, Place place, Point anchor, int z) {
    if (!has(parent, name)) return nullptr;
    return put(KivoUtility::spriteWithFile(name), parent, place, anchor, z);
}

Sprite* addStrip(Node* parent, const std::string& name, const StripLook& strip, Place place) {
    if (!has(parent, name)) return nullptr;
    const auto frames = engine::cut(KivoUtility::initTexture(name), strip.columns, strip.rows);
    // The sprite starts from the first frame, so there must be at least one.
    if (frames.empty()) return nullptr;
    auto* sprite = make<Sprite>(frames.front().get());
    engine::Action* pass = act::animate(make<engine::Animation>(frames, strip.seconds));
    // A strip with a set number of loops takes itself off its parent after the last pass, so the
    // returned pointer should not be relied on after that.
    sprite->run(strip.loops < 0 ? act::forever(pass)
                                : act::sequence({act::repeat(pass, strip.loops), act::removeSelf()}));
    return put(sprite, parent, place);
}

void showFor(Node* bubble, float seconds) {
    constexpr const char* kTimer = "showFor";
    // Only a bubble that is visible and has its timer running is left alone. One that is visible
    // without the timer is given one, and so hides after the given seconds too.
    if (!bubble || (bubble->isVisible() && engine::scheduler().runs(bubble, kTimer))) return;
    bubble->setVisible(true);
    bubble->once(seconds, {bubble, [bubble] { bubble->setVisible(false); }}, kTimer);
}

void typeText(Label* label, const std::string& text, float secondsPerLetter, Callback<> done) {
    if (!label) return;
    label->setText("");
    // Counted with letters() to match what firstLetters() is given below; text.size() would count
    // bytes.
    const int all = static_cast<int>(letters(text).size());
    label->every(secondsPerLetter, {label, [label, text, all, done, shown = 0]() mutable {
                     // The count is kept in the lambda between ticks: "abc" shows as "a", "ab",
                     // "abc", and the third tick stops the timer and calls done. An empty text
                     // also takes one tick before done is called.
                     label->setText(std::string(firstLetters(text, ++shown)));
                     if (shown < all) return;
                     label->stopTimer("typeText");
                     done();
                 }}, "typeText");
}

Node* addCost(Node* parent, const Cost& cost, Place place, const TextLook& look) {
    constexpr float kGap = 3;
    if (!has(parent, cost.icon())) return nullptr;
    auto* row = make<Node>();
    Sprite* icon = addPicture(row, cost.icon(), points(0, 0), {0, 0.5f});
    // The amount's anchor is replaced so that it starts where the icon ends; the anchor in the
    // caller's look has no effect, as the row is always centred on its place.
    TextLook amountLook = look;
    amountLook.anchor = {0, 0.5f};
    const float start = icon ? icon->size().width + kGap : 0;
    Label* amount = addText(row, KivoStringUtils::toCommaString(cost.amount), points(start, 0), amountLook);
    // The label's width is multiplied by its scale, since a maxWidth may have narrowed it. With an
    // icon 20 wide the amount starts at 23; if it is 30 wide at scale 0.5, the row is 38 wide.
    row->setSize({start + amount->size().width * amount->scaleX(), 0});
    return put(row, parent, place, {0.5f, 0.5f}, look.z);
}
