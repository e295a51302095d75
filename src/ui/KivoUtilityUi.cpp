/*
 * Holds what screens share: slides of whole windows and of bars at the edges, the popping up of
 * popups, plates that catch touches, scroll lists, texts cut or scaled to fit, and nodes made from
 * layout elements. Window slides use one table of directions, in which coming from a side and
 * leaving to it are the same offset. A list is made in two steps, a container as large as all its
 * items and then a view on it.
 */
#include "ui/KivoUtilityUi.h"

#include <algorithm>
#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "core/Letters.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Scene.h"
#include "engine/ScrollView.h"
#include "engine/Touch.h"
#include "engine/TouchDispatcher.h"
#include "state/player/PlayerClock.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/cUIScrollitem.h"
#include "ui/uiutil.h"

namespace act = engine::act;

namespace {

constexpr float kSlideIn = 0.5f, kSlideOut = 0.45f;  // seconds
constexpr int kSlideInSound = 21, kSlideOutSound = 22;

Size window() { return engine::app().windowSize(); }

// Rests on the order of the enum: what stands from toLeft on is treated as leaving, so a new way
// in must be put before it.
bool leaves(tUiMove move) { return move >= tUiMove::toLeft; }

// How far off the screen stands at the other end of its slide, in windows.
Point offStage(tUiMove move) {
    switch (move) {
        case tUiMove::fromLeft:
        case tUiMove::fromLeft2:
        case tUiMove::toLeft: return {-1, 0};
        case tUiMove::fromRight:
        case tUiMove::fromRight2:
        case tUiMove::toRight: return {1, 0};
        case tUiMove::fromBelow:
        case tUiMove::fromBelow2:
        case tUiMove::fromBelow3:
        case tUiMove::toBottom: return {0, -1};
        case tUiMove::fromAbove:
        case tUiMove::fromAbove2:
        case tUiMove::toTop: return {0, 1};
    }
    // A move that is not listed has no offset, so the screen stays where it is.
    return {};
}

void slide(cKivoSprite* sprite, Point shown, Point hidden, bool show) {
    if (sprite) sprite->run(act::moveTo(PlayerClock::uiActionTime(), show ? shown : hidden));
}

// The host counts texts in UTF-16 units: a character outside the basic plane takes two.
int units(std::string_view letter) { return letter.size() > 3 ? 2 : 1; }

// The text's first characters that fit into `limit` units.
std::string firstUnits(const std::string& text, int limit) {
    std::string part;
    for (std::string_view letter : letters(text)) {
        limit -= units(letter);
        // The units are taken off before the character is added, so one that takes two is never
        // split: with a limit of 3, two letters and an emoji keep only the letters.
        if (limit < 0) break;
        part += letter;
    }
    return part;
}

}  // namespace

void KivoUtility::MoveUiAnimation(UIBase* screen, tUiMove move, Callback<> done, bool sound) {
    if (!screen) return;
    screen->setLeaving(leaves(move));
    // Told after the leaving flag is set, and at the start of the slide rather than at its end.
    if (leaves(move)) engine::touches().windowChanged(engine::runningScene());
    const Point here = screen->position();
    // In a window of 320 by 480, a screen at 0, 0 leaves to the bottom at 0, -480, and one from
    // the right starts at 320, 0.
    const Point off = here + Point{offStage(move).x * window().width, offStage(move).y * window().height};
    // Its place was read before this jump and is where the slide ends, so a screen must stand at
    // its final place when it is shown.
    if (!leaves(move)) screen->setPosition(off);
    if (sound)
        playSound(leaves(move) ? kSlideOutSound : kSlideInSound);

    // Leaving starts slowly and gathers speed; entering starts fast and settles.
    engine::Action* way = leaves(move) ? act::sineIn(act::moveTo(kSlideOut, off))
                                       : act::exponentialOut(act::moveTo(kSlideIn, here));
    screen->run(act::sequence({way, act::call({screen, [screen, done] {
                                   // Without a callback the open flag is not touched. With one it
                                   // is set after the callback has returned, for leaving moves as
                                   // well.
                                   if (!done) return;
                                   done();
                                   screen->setIsOpen(true);
                               }})}));
}

void KivoUtility::setPopupAnimation(UIBase* popup, Point offset) {
    if (!popup) return;
    // A popup 200 wide in a window of 320 gets x = 60, plus the offset.
    popup->setPosition((window().width - popup->size().width) / 2 + offset.x,
                       (window().height - popup->size().height) / 2 + offset.y);
    popup->setScale(0.4f);
    popup->setAnchor({0.5f, 0.5f});
    // From 0.4 it grows threefold to 1.2 and falls back to 1.2 * 0.84 = 1.008, so it overshoots
    // and ends at about its own size.
    popup->run(act::sequence({act::scaleBy(0.2f, 3), act::scaleBy(0.2f, 0.84f)}));
}

void KivoUtility::bottomUIMove(cKivoSprite* sprite, Point at, bool show) {
    // Hidden means a whole height below the edge, so that no anchor from 0 to 1 leaves a strip in
    // view: a bar 60 high goes to -60. The three moves below do the same for their edges.
    if (sprite) slide(sprite, at, {at.x, -sprite->size().height}, show);
}
void KivoUtility::topUIMove(cKivoSprite* sprite, Point at, bool show) {
    if (sprite) slide(sprite, at, {at.x, window().height + sprite->size().height}, show);
}
void KivoUtility::leftUIMove(cKivoSprite* sprite, Point at, bool show) {
    if (sprite) slide(sprite, at, {-sprite->size().width, at.y}, show);
}
void KivoUtility::rigthUIMove(cKivoSprite* sprite, Point at, bool show) {
    if (sprite) slide(sprite, at, {window().width + sprite->size().width, at.y}, show);
}

void KivoUtility::addTouchListener(UIBase* screen, bool swallow) {
    screen->listenToTouches(swallow);
}

void KivoUtility::VectouchEndedWithLocation(const std::vector<Ptr<cUIScrollitem>>& cells, Touch& touch) {
    const auto asked = cells;  // a cell may close the list it is in
    // The first cell that takes the touch ends the search, so the order of the cells decides.
    for (const auto& cell : asked)
        if (cell && cell->touchEndedWithLocation(touch.point)) return;
}

void KivoUtility::addTouchDisable(Node* parent, const std::string& name) {
    // As large as the window and ordered at -1, the plate lies beneath the parent's usual children
    // and catches what they leave. Its name is what removeTouchDisable finds it by, so both need
    // the same parent and name.
    auto* plate = make<engine::Widget>(window());
    plate->setAnchor({0, 0});
    plate->setTakesTouches(true);
    parent->add(plate, -1, name);
}

void KivoUtility::removeTouchDisable(Node* parent, const std::string& name) { parent->remove(parent->child(name)); }

Layer* KivoUtility::createScrollContainer(Size size, bool colored) {
    Layer* container = colored ? make<engine::ColorLayer>(Color{0, 0, 255, 255}) : make<Layer>();
    container->setAnchor({0, 0});
    container->setSize(size);
    return container;
}

engine::ScrollView* KivoUtility::createScrollview(Node* container, Point at, Size view, engine::Direction direction,
                                                  Node* parent) {
    auto* scroll = make<engine::ScrollView>(view, container);
    scroll->setDirection(direction);
    scroll->setOffset({0, 0});
    scroll->setPosition(at);
    parent->add(scroll);
    return scroll;
}

// The margin is added once, not for each item, and only along the direction: 5 items of 60 by 40
// with a margin of 10 give 310 by 40 when horizontal.
Size KivoUtility::getViewSize(float itemWidth, float itemHeight, int count, engine::Direction direction, int margin) {
    const auto all = static_cast<float>(count), rest = static_cast<float>(margin);
    return direction == engine::Direction::horizontal ? Size{all * itemWidth + rest, itemHeight}
                                                      : Size{itemWidth, all * itemHeight + rest};
}

void KivoUtility::initScroll(UIBasePopup* popup, float itemWidth, float itemHeight, int count, int inView,
                             engine::Direction direction, Point at, int margin) {
    // The container holds all items without the margin, the view those in sight with it: 10 items
    // 60 wide, 4 in view and a margin of 10 make 600 behind an opening of 250.
    createScrollview(createScrollContainer(getViewSize(itemWidth, itemHeight, count, direction, 0)), at,
                     getViewSize(itemWidth, itemHeight, inView, direction, margin), direction, popup);
}

void KivoUtility::shortenLabelTTFString(Label* label, int characters, const std::string& suffix) {
    // The suffix comes on top of the limit: "abcdef" cut to 4 with ".." becomes "abcd..", as long
    // as before. A text that fits gets none.
    const std::string start = firstUnits(label->text(), characters);
    if (start != label->text()) label->setText(start + suffix);
}

void KivoUtility::shortenLabelChageFontSize(Label* label, int characters, int fontSize) {
    // The text stays whole; passing the limit only changes its size.
    if (firstUnits(label->text(), characters) != label->text()) label->setFontSize(static_cast<float>(fontSize));
}

float KivoUtility::getFontScaleX(float textWidth, float width) {
    const float scale = width / textWidth;
    // Nothing is ever enlarged: a text 200 wide in 100 gives 0.5, one 50 wide gives 1. An empty
    // text in an empty box is 0 / 0, which is not a number and counts as 1.
    return std::isnan(scale) ? 1 : std::min(scale, 1.0f);
}

float KivoUtility::getFontScaleX(int fontSize, const std::string& text, float width) {
    // Made only to be measured; it is never added to a parent.
    const engine::Label measured(text, {.size = static_cast<float>(fontSize)});
    return getFontScaleX(measured.size().width, width);
}

float KivoUtility::getFontScaleX(int fontSize, const std::string& text, Node* box) {
    return box ? getFontScaleX(fontSize, text, box->size().width) : 1;
}

Label* KivoUtility::addLabel(Node* parent, const std::string& text, int fontSize, Color color, engine::AlignX align,
                             const std::string& font) {
    if (!parent) return nullptr;
    auto* label = make<Label>(text, engine::TextStyle{.font = font,
                                                      .size = static_cast<float>(fontSize),
                                                      .color = color,
                                                      .alignX = align,
                                                      .alignY = engine::AlignY::middle});
    label->setPosition(parent->size().width / 2, parent->size().height / 2);
    parent->add(label);
    return label;
}

Sprite* KivoUtility::SPRITE_ADDCHILD(UIResource* element, Node* parent) {
    Sprite* sprite = uiutil::SpriteWithResource(element);
    parent->add(sprite);
    return sprite;
}

engine::Button* KivoUtility::BUTTON_ADDCHILD(UIResource* element, Node* parent, bool zoom) {
    engine::Button* button = uiutil::ButtonWithResource(element);
    if (button && !zoom) button->setPressZoom(0);
    parent->add(button);
    return button;
}

cKivoSprite* KivoUtility::addKivoSpriteFromXML(const std::string& name, UIResource* element, Node* parent) {
    // Lets a caller go through layout elements and ask for one by name: any other id gives null
    // and adds nothing.
    if (!element || element->id != name) return nullptr;
    cKivoSprite* sprite = uiutil::SpriteKivoWithResource(element);
    parent->add(sprite);
    return sprite;
}

bool KivoUtility::PtInRectToSpace(const Node* node, Point at, bool grown) {
    if (!node || !node->isVisible()) return false;
    const float beside = grown ? 5 : 0;
    const Rect box = node->worldBox();
    // When grown, the box gains 5 points on each side, so 40 by 20 becomes 50 by 30.
    return Rect{box.x - beside, box.y - beside, box.width + 2 * beside, box.height + 2 * beside}.contains(at);
}

bool KivoUtility::PtInRectToSpace(const Node* node, const Touch& touch) {
    return PtInRectToSpace(node, touch.point, true);
}

Point KivoUtility::getNotchPosition(Point at, int side) {
    // Sides 1 and 2 mirror each other across and both rise by 5, side 3 only rises. Side 0 and
    // numbers outside the table leave the place as it is.
    constexpr Point kBy[] = {{0, 0}, {18, 5}, {-18, 5}, {0, 10}};
    return side >= 0 && side < static_cast<int>(std::size(kBy)) ? at + kBy[side] : at;
}

void KivoUtility::setAnchorPointCenter(Node* node) {
    constexpr Point kMiddle{0.5f, 0.5f};
    if (!node) return;
    const Point by = kMiddle - node->anchor();
    // Moving the anchor alone would shift the picture, so the position goes along: at scale 1, a
    // node of 100 by 40 with its anchor at 0, 0 goes from 10, 10 to 60, 30 and looks unmoved.
    node->setPosition(node->position() + Point{by.x * node->size().width, by.y * node->size().height});
    node->setAnchor(kMiddle);
}

void KivoUtility::setVisibleWithChild(Node* node, bool visible) {
    if (!node) return;
    // Reaches direct children only, and overwrites their own setting: a child that was hidden by
    // itself is seen again after a call with true.
    for (const auto& child : node->children()) child->setVisible(visible);
    node->setVisible(visible);
}

void KivoUtility::setOpacityWithChild(Node* node, int opacity) {
    if (!node) return;
    // The children get the same value, not a share of their own, so differences between them are
    // lost.
    for (const auto& child : node->children()) child->setOpacity(opacity);
    node->setOpacity(opacity);
}

void KivoUtility::attachTestLayer(Node* node) {
    // A translucent magenta plate with the node's size, anchor and place. It becomes a sibling, so
    // the node must already have a parent, and it does not follow later moves.
    auto* layer = make<engine::ColorLayer>(Color{255, 0, 255, 150}, node->size());
    layer->setAnchorOnlyPivot(false);
    layer->setAnchor(node->anchor());
    layer->setPosition(node->position());
    node->parent()->add(layer);
}

