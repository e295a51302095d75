/*
 * Builds captioned buttons and decides when each kind takes a touch. An object is made first and
 * then initialised, picture before caption, because the caption is centred on the picture and
 * coloured to suit it. Touches run through press and release of the base class, which only record
 * a tap; the kinds put their own gates before these and add a zoom, a flip of visibility or a
 * sliding knob. Looking off is a matter of colours, which are remembered so that looking on can
 * bring them back.
 */
#include "ui/Buttons.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "engine/Label.h"
#include "engine/Texture.h"

namespace {

constexpr Color kGrey{128, 128, 128, 255}, kCocoa{57, 32, 12, 255}, kCream{255, 243, 220, 255};

// The three channels add up to 765 at most. kCream makes 255 + 243 + 220 = 718 and is pale.
bool isPale(Color color) {
    return color.r + color.g + color.b > 600;
}

// kCocoa makes 57 + 32 + 12 = 101 and is dark. Words between the two limits keep their colour on
// any ground.
bool isDark(Color color) {
    return color.r + color.g + color.b < 300;
}

// Pale words are meant for dark buttons, and dark ones for pale buttons. On others they look as all words there.
Color wordsOn(const Sprite& button, Color words) {
    constexpr double kPlaces[] = {0.2, 0.4, 0.6, 0.8};
    // Without a texture, or with words neither pale nor dark, there is nothing to compare and the
    // wanted colour stays.
    engine::Texture* ground = isPale(words) || isDark(words) ? button.texture() : nullptr;
    if (!ground) return words;
    const engine::Pixels& pixels = ground->pixels();
    int pale = 0, dark = 0;
    for (const double across : kPlaces)
        if (const Color at = pixels.at(static_cast<int>(pixels.width * across), pixels.height / 2); at.a > 128) {
            // A sample whose sum lies from 360 to 450 counts for neither side, nor does one that
            // is half transparent or more.
            pale += at.r + at.g + at.b > 450;
            dark += at.r + at.g + at.b < 360;
        }
    // Three of the four samples must agree. With 3 pale ones white words turn to cocoa; with 2
    // pale and 2 dark they stay white.
    if (isPale(words) && pale > 2) return kCocoa;
    return isDark(words) && dark > 2 ? kCream : words;
}
float rimFor(Color words) {
    return isPale(words) ? 1 : 0;
}

template <class B, class Init>
B* make(Init init) {
    B* button = engine::make<B>();
    init(button);
    return button;
}

// A button that acts on the scene takes no touches while a request is out or the loading screen shows.
bool floorIsBusy() { return TouchGates::networkLocked() || TouchGates::loading(); }

// The loading screen keeps action buttons still, unless a popup above it waits for an answer.
bool loadingBlocks() {
    return !TouchGates::rejoinNotice() && TouchGates::loading() && !TouchGates::popupTakesTouches();
}

}  // namespace

cUIButton* cUIButton::createButton(const std::string& image, const std::string& text, int fontSize, Color color) {
    return make<cUIButton>([&](cUIButton* b) { b->initButton(image, text, fontSize, color); });
}

void cUIButton::initButton(const std::string& image, const std::string& text, int fontSize, Color color) {
    setPicture(KivoUtility::initTexture(image));
    if (!text.empty()) setLabelString(text, fontSize, color);
}

void cUIButton::initButtonDown(const std::string& path, const std::string& text, int fontSize, Color color) {
    setPicture(KivoUtility::initTextureDown(path));
    if (!text.empty()) setLabelString(text, fontSize, color);
}

// A label that exists keeps its size, colour and place; only a button without one gets white words
// of size 10.
void cUIButton::setLabelString(const std::string& text) {
    if (m_label)
        m_label->setText(text);
    else
        setLabelString(text, 10, engine::kWhite);
}

// Makes a new label each time, so an anchor, outline or alignment set on the old one is gone. The
// picture must be set before, since wordsOn reads it and the middle is taken from its size.
void cUIButton::setLabelString(const std::string& text, int fontSize, Color wanted) {
    if (m_label) remove(m_label);
    const Color color = wordsOn(*this, wanted);
    m_label = engine::make<Label>(text, engine::TextStyle{.size = static_cast<float>(fontSize),
                                                          .color = color,
                                                          .outline = rimFor(color),
                                                          .outlineColor = kCocoa,
                                                          .alignX = engine::AlignX::middle});
    m_label->setPosition(size().width / 2, size().height / 2);
    add(m_label);
}

// The label is only remembered here, not added or moved: whoever made it has put it on the button.
void cUIButton::setLabel(Label* label) {
    if (m_label) remove(m_label);
    m_label = label;
}

void cUIButton::enableOutline(Color color, int width) {
    if (m_label) m_label->setOutline(color, static_cast<float>(width));
}
void cUIButton::setLabelAnchorPoint(Point anchor) {
    if (m_label) m_label->setAnchor(anchor);
}
void cUIButton::setLabelColor(Color wanted) {
    if (!m_label) return;
    const Color color = wordsOn(*this, wanted);
    m_label->setTextColor(color);
    // The rim follows the colour that came out, not the wanted one: white words turned to cocoa
    // lose it.
    enableOutline(kCocoa, static_cast<int>(rimFor(color)));
}
void cUIButton::setLabelAlignmentCenter() {
    if (m_label) m_label->setAlign(engine::AlignX::middle, m_label->style().alignY);
}

void cUIButton::setEnable(bool enabled) {
    setLooksOff(!enabled);
    setTouchStop(!enabled);
}

// Only the look changes, so a button that looks off can still be tapped; setEnable adds the touch
// stop.
void cUIButton::setLooksOff(bool off) {
    setColor(off ? kGrey : engine::kWhite);
    if (off) return paleWords(*this);
    for (const Words& words : m_paled) words.label->setTextColor(words.color);
    m_paled.clear();
}

void cUIButton::paleWords(Node& node) {
    // Goes down through all levels, so that words on nested pictures turn pale as well.
    for (const auto& child : node.children()) {
        paleWords(*child);
        auto* label = dynamic_cast<Label*>(child.get());
        // A label already remembered is skipped. Otherwise a second call in a row would store
        // kCream as the colour to go back to.
        if (!label ||
            std::ranges::find(m_paled, label, [](const Words& words) { return words.label.get(); }) != m_paled.end())
            continue;
        m_paled.push_back({label, label->style().color});
        label->setTextColor(kCream);
    }
}

void showSteps(Node* minus, bool canFall, Node* plus, bool canRise) {
    // Only the colour changes; a grey step still takes touches, so its handler has to keep the
    // range itself.
    for (const auto& [button, isOn] : {std::pair{minus, canFall}, {plus, canRise}})
        if (button) button->setColor(isOn ? engine::kWhite : kGrey);
}

cUIButtonAction* cUIButtonAction::createButton(const std::string& image, const std::string& text, int fontSize,
                                               Color color) {
    return make<cUIButtonAction>([&](cUIButtonAction* b) { b->initButton(image, text, fontSize, color); });
}

cUIButtonAction* cUIButtonAction::createButtonDown(const std::string& path, const std::string& text, int fontSize,
                                                   Color color) {
    return make<cUIButtonAction>([&](cUIButtonAction* b) { b->initButtonDown(path, text, fontSize, color); });
}

// Unlike the base class, it refuses the touch under the loading screen instead of swallowing it,
// and a popup that waits for an answer opens both gates. The test with press comes last because it
// changes the state.
bool cUIButtonAction::onTouchBegan(Touch& touch) {
    if (TouchGates::networkLocked() && !TouchGates::popupTakesTouches()) return false;
    if ((!m_forceTouch && !isVisible()) || isOnHiddenPage()) return false;
    if (loadingBlocks() || m_touchStop || isResting()) return false;
    if (!press(touch)) return false;
    // The scale is read at each press, so a button that was scaled by its screen returns to that:
    // 0.8 grows to 0.88 with the usual zoom of 0.1, then goes back to 0.8.
    m_ownScale = scale();
    setScale(m_ownScale * (1 + m_zoomScale));
    return true;
}

void cUIButtonAction::onTouchEnded(Touch& touch) {
    // When loading has begun during the press no tap is recorded, but the size goes back all the
    // same.
    if (!loadingBlocks()) release(touch);
    setScale(m_ownScale);
}

void cUIButtonAction::onTouchCancelled(Touch& touch) {
    cUIButton::onTouchCancelled(touch);
    setScale(m_ownScale);
}

cUIButtonTab* cUIButtonTab::createButton(const std::string& image) {
    return make<cUIButtonTab>([&](cUIButtonTab* b) {
        b->initButton(image, {}, 10, engine::kWhite);
        b->setAnchor({0, 0});
    });
}

cUIButtonTab* cUIButtonTab::createButton(const std::string& iconImage, const std::string& image) {
    cUIButtonTab* tab = createButton(image);
    tab->m_icon = engine::make<cKivoSprite>(iconImage);
    tab->m_icon->setAnchor({0, 0});
    return tab;
}

void cUIButtonTab::selected() {
    // Set as if it had been tapped, so the next isSelected runs the handlers too.
    m_state = State::tapped;
    setVisible(true);
}

void cUIButtonTab::unselected() {
    m_state = State::idle;
    setVisible(false);
}

bool cUIButtonTab::onTouchBegan(Touch& touch) {
    return !floorIsBusy() && m_takesTouches && !isOnHiddenPage() && press(touch);
}

void cUIButtonTab::onTouchEnded(Touch& touch) {
    // The flip shows at once, before the screen polls the tap.
    if (release(touch)) setVisible(!isVisible());
}

cUIButtonToggle* cUIButtonToggle::createButton(bool on, const std::string& knobImage,
                                               const std::string& backgroundImage) {
    return make<cUIButtonToggle>([&](cUIButtonToggle* b) {
        b->initButton(backgroundImage, {}, 10, engine::kWhite);
        b->setAnchor({0, 0});
        b->m_on = on;
        b->m_knob = engine::make<cKivoSprite>(knobImage);
        b->m_knob->setAnchor({0, 0.5f});
        b->add(b->m_knob);
        b->placeKnob();
    });
}

// Off puts the knob's left edge at 0, on moves it by its own width: a knob 30 wide goes to 30,
// which suits a background of 60.
void cUIButtonToggle::placeKnob() { m_knob->setPosition(m_on ? m_knob->size().width : 0, size().height / 2); }

bool cUIButtonToggle::onTouchBegan(Touch& touch) {
    return !floorIsBusy() && (m_forceTouch || isVisible()) && !isOnHiddenPage() && press(touch);
}

void cUIButtonToggle::onTouchEnded(Touch& touch) {
    if (!release(touch)) return;
    // The switch turns at the release, so a handler that is called by the later poll reads the new
    // value from isOn.
    m_on = !m_on;
    placeKnob();
}

bool KivoUIButton::hit(Point world) const {
    // The area begins at the button's own origin, so a larger one reaches beyond the far sides
    // only: 80 by 60 on a picture of 50 by 40 adds 30 across and 20 in height.
    const Size area = m_area == Size() ? size() : m_area;
    return Rect({0, 0}, area).contains(fromWorld(world));
}
