/*
 * Turns the elements of a loaded layout into nodes that stand where the layout says. Most makers
 * go the same way: image() gives the picture's name, a KivoUtility or button function makes the
 * node, and placed() puts its lower left corner at the element's position. For a null element, one
 * of another kind or one without a picture name they return null, so callers must check. The last
 * function is apart from this: it builds a character's face with moving eyes and mouth.
 */
#include "ui/uiutil.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "ui/Buttons.h"
#include "ui/KivoSpriteTouch.h"

namespace uiutil {
namespace {

// The picture of a sprite element; empty for anything else.
std::string image(UIResource* element) {
    SpriteResource* sprite = element ? element->toSpriteResource() : nullptr;
    return sprite ? sprite->image : std::string();
}

// Lets null through, so the makers can be nested without a check between them. The element is read
// for a real node, and by then image() has shown that it isn't null.
template <class N>
N* placed(N* node, const UIResource* element) {
    if (node) {
        node->setAnchor({0, 0});
        node->setPosition(element->position);
    }
    return node;
}

// A button whose picture is missing is none.
template <class B>
B* drawn(B* button) {
    // Reads the button at once, so unlike placed() it must not be given null.
    return button->texture() ? button : nullptr;
}

// The points are measured on the face's picture as it is drawn, before any flip.
struct Face {
    int type;
    Point eyes, mouth;
};

constexpr Face kFaces[] = {
    {0, {126, 273.5f}, {123.5f, 246.5f}},
    {1, {152, 270.5f}, {155.5f, 252.5f}},
    {2, {131.0625f, 307.125f}, {129.9375f, 281.25f}},
    {3, {100.6875f, 257.0625f}, {100.6875f, 231.75f}},
    {4, {104.625f, 309.9375f}, {110.25f, 282.9375f}},
    {5, {111.9375f, 271.6875f}, {110.8125f, 246.375f}},
    {6, {100.125f, 301.5f}, {98.4375f, 110.25f}},
    {7, {111.9375f, 265.5f}, {108, 245.25f}},
    {8, {111.9375f, 270}, {114.75f, 250.875f}},
    {9, {109.125f, 241.3125f}, {109.6875f, 222.75f}},
    {101, {113.625f, 276.1875f}, {113.625f, 254.8125f}},
    {102, {130.5f, 309.375f}, {123.75f, 284.0625f}},
    {103, {110.8125f, 277.3125f}, {112.5f, 252}},
    {104, {105.75f, 257.0625f}, {108, 235.125f}},
    {105, {122.625f, 286.3125f}, {122.0625f, 261}},
};
// For types without a line in kFaces; its -1 isn't compared with anything.
constexpr Face kOtherFace{-1, {113.625f, 276.1875f}, {84, 226}};
constexpr int kNoFace = 100, kLastMovingFace = 200;
constexpr const char* kFaceFolder = "UI_Resources_brask/Image_UI_Quest_Ep/";

// A strip of frames that plays for ever on the face; false when its picture is missing.
bool addMovingPart(cKivoSprite& face, const std::string& name, int columns, int rows, Point at, bool flipped) {
    const auto frames = engine::cut(KivoUtility::initTexture(name, kFaceFolder), columns, rows);
    if (frames.empty()) return false;
    auto* part = make<Sprite>(frames.front().get());
    part->setFlipX(flipped);
    // Flipping the face doesn't move its children, so the place is mirrored here: on a face 220
    // wide, x 126 becomes 94. The part's own picture is flipped above.
    part->setPosition(flipped ? face.size().width - at.x : at.x, at.y);
    face.add(part, 100);
    part->run(engine::act::forever(engine::act::animate(make<engine::Animation>(frames, 0.1f))));
    return true;
}

}  // namespace

Sprite* SpriteWithResource(UIResource* element) {
    const std::string name = image(element);
    return name.empty() ? nullptr : placed(KivoUtility::spriteWithFile(name), element);
}

// The picture lies where it would without an anchor, but turns and scales around it. At (10, 20)
// with a size of 40 by 30 and the anchor (0.5, 0.5), the position becomes (30, 35) and the lower
// left corner is still (10, 20).
Sprite* SpriteWithResource(UIResource* element, Point anchor) {
    Sprite* sprite = SpriteWithResource(element);
    if (!sprite) return nullptr;
    sprite->setAnchor(anchor);
    sprite->setPosition(element->position + Point{sprite->size().width * anchor.x, sprite->size().height * anchor.y});
    return sprite;
}

cKivoSprite* SpriteKivoWithResource(UIResource* element) {
    const std::string name = image(element);
    return name.empty() ? nullptr : placed(KivoUtility::initKivoSprite(name), element);
}

KivoSpriteTouch* SpriteTouchKivoWithResource(UIResource* element) {
    const std::string name = image(element);
    return name.empty() ? nullptr : placed(KivoSpriteTouch::kivoSpriteTouchWithfile(name), element);
}

// With ownKind the caller's button gets the picture instead of a new one being made. When that
// picture can't be had, the result is null and the button is left without a place.
engine::Button* ButtonWithResource(UIResource* element, engine::Button* ownKind) {
    const std::string name = image(element);
    if (name.empty()) return nullptr;
    if (!ownKind) return placed(KivoUtility::buttonWithFile(name), element);
    ownKind->setPictures(KivoUtility::getImageFileFullPath(name));
    return ownKind->picture() ? placed(ownKind, element) : nullptr;
}

engine::ProgressTimer* progressTimerWithResource(UIResource* element) {
    const std::string name = image(element);
    engine::ProgressTimer* timer = name.empty() ? nullptr : KivoUtility::progressWithFile(name);
    // Half the size is added because the timer is set by its middle, not by its corner as in
    // placed(): at (10, 20), 100 by 16, it goes to (60, 28).
    if (timer) timer->setPosition(element->position + Point{timer->size().width, timer->size().height} / 2);
    return timer;
}

Label* LabelWithResource(UIResource* element, const UIContiner* layout) {
    LabelResource* label = element ? element->toLabelResource() : nullptr;
    // The layout is needed for its height, so without one there is no label either.
    if (!label || !layout) return nullptr;
    // The text is first taken as a key of the string table. If the table doesn't know it, the text
    // itself is shown; an empty one isn't looked up.
    const char* known = label->text.empty()
                            ? nullptr
                            : StringDefineDataManager::getInstance()->getUIStringForStringKey(label->text.c_str());
    auto* node = make<Label>(known ? known : label->text,
                             engine::TextStyle{.size = static_cast<float>(label->fontSize),
                                               .color = label->color,
                                               .outline = static_cast<float>(std::max(0, label->strokeSize)),
                                               .outlineColor = label->strokeColor,
                                               .spacing = label->kerning,
                                               .alignX = engine::AlignX::middle,
                                               .alignY = engine::AlignY::middle});
    node->setAnchor({0, 1});
    // Labels count y from the top of the layout, so it is turned round: in a layout 640 high, 100
    // becomes 540, where the label's upper edge lies.
    node->setPosition(label->position.x, layout->size().height - label->position.y);
    return node;
}

cUIButton* createSpriteButton(UIResource* element, const std::string& text, int fontSize, Color color) {
    const std::string name = image(element);
    return name.empty() ? nullptr : placed(drawn(cUIButton::createButton(name, text, fontSize, color)), element);
}

cUIButtonAction* createSpriteButtonAction(UIResource* element, const std::string& text, int fontSize, Color color) {
    const std::string name = image(element);
    return name.empty() ? nullptr : placed(drawn(cUIButtonAction::createButton(name, text, fontSize, color)), element);
}

cUIButtonTab* CreateSpriteTabButton(UIResource* element) {
    const std::string name = image(element);
    return name.empty() ? nullptr : placed(drawn(cUIButtonTab::createButton(name)), element);
}

// The button stands where the tab stands. The icon gets its own position as it is in the layout,
// without the tab's being taken off.
cUIButtonTab* CreateSpriteTabButton(UIResource* icon, UIResource* tab) {
    if (image(icon).empty() || image(tab).empty()) return nullptr;
    auto* button = placed(cUIButtonTab::createButton(image(icon), image(tab)), tab);
    button->icon()->setPosition(icon->position);
    return button;
}

// The track gives the place; of the knob, the picture alone is used.
cUIButtonToggle* CreateSpriteToggleButton(bool on, UIResource* knob, UIResource* track) {
    if (image(knob).empty() || image(track).empty()) return nullptr;
    return placed(cUIButtonToggle::createButton(on, image(knob), image(track)), track);
}

engine::EditBox* CreateEditBox(UIResource* element) {
    const std::string name = image(element);
    if (name.empty()) return nullptr;
    auto* background = make<engine::NinePatch>("EN/" + name);
    // The field is as large as its background picture, so that is made first.
    auto* box = make<engine::EditBox>(background->size(), background);
    box->setAnchor({0, 0});
    box->setPosition(element->position);
    return box;
}

// The point is the middle of the face's left edge. Null comes back for kNoFace and for a missing
// picture. Types are padded to three digits: 7 uses questnpc_007.
cKivoSprite* getKivospriteCharacterAnimation(int npcType, Point at, bool flipped) {
    if (npcType == kNoFace) return nullptr;
    cKivoSprite* face = KivoUtility::initKivoSprite(MakeStr("questnpc_%03d", npcType), kFaceFolder);
    if (!face) return nullptr;
    face->setAnchor({0, 0.5f});
    face->setPosition(at);
    face->setFlipX(flipped);
    // Types above 200 are a still picture, and no strips are looked for.
    if (npcType > kLastMovingFace) return face;

    const Face* look =
        std::find_if(std::begin(kFaces), std::end(kFaces), [&](const Face& f) { return f.type == npcType; });
    if (look == std::end(kFaces)) look = &kOtherFace;
    // The mouth is tried after the eyes have been found. A face without the eye strip stays still
    // but is returned all the same.
    if (addMovingPart(*face, MakeStr("questnpc_%03d_eye-hd", npcType), 3, 5, look->eyes, flipped))
        addMovingPart(*face, MakeStr("questnpc_%03d_mouth-hd", npcType), 4, 5, look->mouth, flipped);
    return face;
}

}  // namespace uiutil
