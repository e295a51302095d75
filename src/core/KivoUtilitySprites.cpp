// Pictures by name, and what is made of them.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/cKivoSprite.h"
#include "engine/Action.h"
#include "engine/Files.h"
#include "engine/Widget.h"

namespace act = engine::act;

namespace {

// The extension is looked for anywhere in the path, not just at its end. "EN/door" becomes
// "EN/door.png" and "EN/door.jpg" stays, but where only ".jpg" is wanted, "door.png" becomes
// "door.png.jpg".
std::string withExtension(std::string path, const char* wanted, const char* alsoFine = nullptr) {
    const bool fine = path.find(wanted) != std::string::npos || (alsoFine && path.find(alsoFine) != std::string::npos);
    return fine ? path : path + wanted;
}

// Turns the outcome of setPicture into the pointer that the callers return, so that each failed
// load is logged in one place.
template <class T>
T* found(T* sprite, bool has, const std::string& path) {
    if (has) return sprite;
    KIVOLOG("Can't find sprite in path : %s", path);
    return nullptr;
}

template <class T>
T* fromPath(const std::string& path) {
    auto* sprite = make<T>();
    return found(sprite, sprite->setPicture(path), path);
}

// Lets null through, so a failed load can be passed in without a test.
template <class T>
T* placed(T* sprite, Point at, Point anchor) {
    if (sprite) {
        sprite->setPosition(at);
        sprite->setAnchor(anchor);
    }
    return sprite;
}

}  // namespace

std::string KivoUtility::getImageFileFullPath(const std::string& name) {
    return withExtension("EN/" + name, ".png", ".jpg");
}
// Downloaded files lie outside the language folder, so nothing is put in front of the path.
std::string KivoUtility::getImageFileFullPathDown(const std::string& path) {
    return withExtension(path, ".png", ".jpg");
}
std::string KivoUtility::getImageFileFullPathJpg(const std::string& path) { return withExtension(path, ".jpg"); }
std::string KivoUtility::getPlistFileFullPath(const std::string& name) {
    return withExtension("EN/" + name, ".plist");
}

Sprite* KivoUtility::spriteWithFile(const std::string& name) { return fromPath<Sprite>(getImageFileFullPath(name)); }
// The path is used exactly as given: no language folder and no extension are added.
Sprite* KivoUtility::spriteWithFileAbsolute(const std::string& path) { return fromPath<Sprite>(path); }
Sprite* KivoUtility::initSprite(const std::string& name, const std::string& folder) {
    return spriteWithFile(folder + name);
}
Sprite* KivoUtility::makeSprite(const std::string& name, const std::string& folder, Point at, Point anchor) {
    return placed(spriteWithFile(folder + name), at, anchor);
}
cKivoSprite* KivoUtility::initKivoSprite(const std::string& name, const std::string& folder) {
    return fromPath<cKivoSprite>(getImageFileFullPath(folder + name));
}
cKivoSprite* KivoUtility::makeKivoSprite(const std::string& name, const std::string& folder, Point at, Point anchor) {
    return placed(initKivoSprite(name, folder), at, anchor);
}
cKivoSprite* KivoUtility::initKivoSpriteDown(const std::string& path) {
    return fromPath<cKivoSprite>(getImageFileFullPathDown(path));
}
cKivoSprite* KivoUtility::initKivoSpriteJpg(const std::string& path) {
    return fromPath<cKivoSprite>(getImageFileFullPathJpg(path));
}
// The sprite must not be null. The result tells whether the picture was set, and a failure is
// logged.
bool KivoUtility::initSpriteWithFile(Sprite* sprite, const std::string& name) {
    const std::string path = getImageFileFullPath(name);
    return found(sprite, sprite->setPicture(path), path) != nullptr;
}
bool KivoUtility::initSpriteWithFileDown(Sprite* sprite, const std::string& path) {
    return sprite->setPicture(getImageFileFullPathDown(path));
}
bool KivoUtility::initSpriteWithFileJpg(Sprite* sprite, const std::string& path) {
    return sprite->setPicture(getImageFileFullPathJpg(path));
}

engine::Button* KivoUtility::buttonWithFile(const std::string& name) {
    const std::string path = getImageFileFullPath(name);
    // Checked before the button is made, so that a missing picture gives null and not a button
    // without one.
    if (engine::files::exists(path)) return make<engine::Button>(path);
    KIVOLOG("Can't find button sprite in path : %s", path);
    return nullptr;
}
engine::ProgressTimer* KivoUtility::progressWithFile(const std::string& name) {
    return make<engine::ProgressTimer>(spriteWithFile(name));
}

Texture* KivoUtility::initTexture(const std::string& name, const std::string& folder) {
    return engine::textures().load(getImageFileFullPath(folder + name));
}
Texture* KivoUtility::initTextureJpg(const std::string& path) {
    return engine::textures().load(getImageFileFullPathJpg(path));
}
Texture* KivoUtility::initTextureDown(const std::string& path) {
    return engine::textures().load(getImageFileFullPathDown(path));
}
// Gives the pixels themselves, not a texture. `downloaded` only decides whether the language
// folder is put in front.
engine::Pixels KivoUtility::initWithImageFile(const std::string& name, bool downloaded) {
    return engine::readPicture(downloaded ? getImageFileFullPathDown(name) : getImageFileFullPath(name));
}
// No extension is added here, nor in addSpriteFrames, so the name must bring its own.
engine::SpriteBatch* KivoUtility::batchNodeWithFile(const std::string& name) {
    return make<engine::SpriteBatch>("EN/" + name);
}
void KivoUtility::addSpriteFrames(const std::string& name) { engine::sheets().load("EN/" + name); }
engine::Particles* KivoUtility::particleWithFile(const std::string& name) {
    return make<engine::Particles>(getPlistFileFullPath(name));
}
// The textures are dropped at the main thread's next step, not before this returns, so it may be
// called from any thread.
void KivoUtility::removeUnusedTexture() {
    addThread([] { engine::textures().dropUnused(); });
}

// A 100x50 picture with size 50 gets the scale 0.5. The size is taken without its scale, so a
// second call does not shrink it further. A size of 0 is accepted and makes it vanish.
void KivoUtility::setSpriteRatioScale(Node* sprite, float size) {
    const float larger = sprite ? std::max(sprite->size().width, sprite->size().height) : 0;
    if (size >= 0 && larger > 0) sprite->setScale(size / larger);
}

// Both directions get the same scale: 200x100 brought to the width 50 becomes 25 high. The test
// for a width above 0 prevents a division by zero.
void KivoUtility::scaleToWidth(Node* node, float width) {
    if (node && node->size().width > 0) node->setScale(width / node->size().width);
}

void KivoUtility::scaleToHeight(Node* node, float height) {
    if (node && node->size().height > 0) node->setScale(height / node->size().height);
}

// The picture is one row of `frames` equal cells, each shown for 0.8 seconds, so 5 frames take 4
// seconds a pass. The anchor is the corner, so `at` is where the lower left of the picture stands.
cKivoSprite* KivoUtility::initKivoSpriteAni(const std::string& name, Point at, int frames) {
    const auto strip = engine::cut(initTexture(name), frames, 1);
    if (strip.empty()) return nullptr;
    auto* sprite = placed(make<cKivoSprite>(strip.front().get()), at, {0, 0});
    sprite->run(act::forever(act::animate(make<engine::Animation>(strip, 0.8f))));
    return sprite;
}

// `rows` is needed to cut the cells at the right height, though only one row is played. With 4
// columns and 0.1 seconds a frame, a pass lasts 0.4 seconds.
Sprite* KivoUtility::createSpriteAnimation(const std::string& name, int columns, int rows, float secondsPerFrame,
                                           int repeat) {
    auto strip = engine::cut(initTexture(name), columns, rows);
    if (strip.empty()) return nullptr;
    strip.resize(static_cast<size_t>(columns));  // the top row alone
    auto* sprite = make<Sprite>(strip.front().get());
    auto* pass = act::animate(make<engine::Animation>(strip, secondsPerFrame));
    sprite->run(repeat == -1 ? act::forever(pass) : act::repeat(pass, repeat));
    return sprite;
}

// `seconds` is the length of a whole pass, shared by the frames that were found: if 8 of 10 exist,
// 2 seconds give 0.25 each. Frames count from 1 with four digits, as in key_0001.png, and their
// sheet must be loaded before.
void KivoUtility::playSpriteFrames(Sprite* sprite, const std::string& key, int frames, float seconds, float pause) {
    std::vector<Ptr<engine::Frame>> found;
    for (int i = 1; i <= frames; ++i)
        if (engine::Frame* frame = engine::sheets().frame(MakeStr("%s_%04d.png", key, i))) found.emplace_back(frame);
    // Without frames the sprite stays as it is; going on would read the front of an empty list and
    // divide by zero.
    if (found.empty()) return;
    sprite->setPicture(found.front().get());
    auto* animation = make<engine::Animation>(found, seconds / static_cast<float>(found.size()));
    sprite->run(act::forever(act::sequence({act::animate(animation), act::delay(pause)})));
}

// Gives a sprite even when no frame was found, so a caller can't tell a missing sheet by null.
Sprite* KivoUtility::spriteFramePlay(const std::string& key, int frames, float seconds, float pause) {
    auto* sprite = make<Sprite>();
    playSpriteFrames(sprite, key, frames, seconds, pause);
    return sprite;
}

// Makes an outline by drawing the sprite itself 24 times, once every 15 degrees, around a circle
// with the radius `size`. The copies overlap in one colour in a texture of their own. The result
// is not added to any parent; the caller has to do that.
engine::RenderTexture* KivoUtility::createStroke(Sprite* sprite, int size, Color color, int opacity) {
    if (!sprite || !sprite->texture()) return nullptr;
    const Size picture = sprite->texture()->size();
    const Point place = sprite->position();
    const Color ownColor = sprite->color();
    const int ownOpacity = sprite->opacity();
    const bool visible = sprite->isVisible();
    const engine::Blend blend = sprite->blend();

    auto* outline = make<engine::RenderTexture>(static_cast<int>(picture.width), static_cast<int>(picture.height));
    outline->clear();
    sprite->setColor(color);
    sprite->setOpacity(opacity);
    // A hidden sprite must be shown for the drawing; its own state comes back below.
    sprite->setVisible(true);
    sprite->setBlend(engine::Blend::additive);
    const auto reach = static_cast<float>(size);
    const Point base{picture.width * sprite->anchor().x + reach, picture.height * sprite->anchor().y + reach};
    for (int degrees = 0; degrees < 360; degrees += 15) {
        const float angle = static_cast<float>(degrees) * std::numbers::pi_v<float> / 180;
        // The same sprite is moved for each copy, so drawNode has to take it as it stands at the
        // call.
        sprite->setPosition(base + Point{std::sin(angle), std::cos(angle)} * reach);
        outline->drawNode(sprite);
    }
    // The sprite belongs to the caller, so all that was changed is put back: position, colour,
    // blend, visibility and opacity. A return added between the changes and this point would have
    // to do the same.
    sprite->setPosition(place);
    sprite->setColor(ownColor);
    sprite->setBlend(blend);
    sprite->setVisible(visible);
    sprite->setOpacity(ownOpacity);
    outline->setPosition(place + Point{picture.width, picture.height} / 2);
    return outline;
}

// Draws a red line with a clear inside. The z order is the largest int, which keeps it above its
// siblings. Without a parent, the drawing is only returned.
Node* KivoUtility::drawDebugRect(const Rect& box, Node* parent) {
    auto* drawing = make<engine::Drawing>();
    drawing->box(box, {0, 0, 0, 0}, 1, {255, 0, 0, 255});
    if (parent) parent->add(drawing, 2147483647);
    return drawing;
}
