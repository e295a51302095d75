/*
 * Builds a message window out of the pictures in Intro/phone, with a confirm button and, for a
 * question, a cancel button. Either button closes the popup first and then runs its callback.
 * While the popup is up, it claims each touch that reaches it.
 */
#include "scene/PopupNoUnzip.h"

#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MadeInCode.h"

namespace {

const std::string kIntro = "Intro/phone/";

}  // namespace

PopupNoUnzip::PopupNoUnzip(const std::string& lines, Callback<> confirmed, bool isQuestion) {
    Node* window = addPicture(this, kIntro + "16-hd", part(0.5, 0.5));
    // Title, text and buttons all hang on the window, so nothing more is built without it.
    if (!window) return;
    addPicture(window, kIntro + "title_notice-hd", points(100, 160), {0, 0});
    addText(window, lines, points(137.5, 107), {.color = {138, 103, 83, 255}, .maxWidth = 255});
    // Alone, the button sits at 95; beside a cancel button at 141 it moves left to 46.
    addButton(window, "btn_yes-hd", "SCRIPT_STR_CONFIRM3SP", {isQuestion ? 46.0f : 95.0f, 21}, confirmed);
    if (isQuestion) addButton(window, "btn_no-hd", "SCRIPT_STR_CANCEL1SP", {141, 21}, {});
}

void PopupNoUnzip::addButton(Node* window, const char* picture, const char* caption, Point place, Callback<> pressed) {
    // The callback is captured by value, because the parameter is gone by the time the button is
    // pressed.
    auto* button = KivoSpriteTouchCallback::kivoSpriteTouchWithfileCallback(kIntro + picture, {this, [this, pressed] {
                                                                                removeFromParent();
                                                                                pressed();
                                                                            }});
    put(button, window, {place}, {0, 0});
    addText(button, textOf(caption), part(0.5, 0.5), {.size = 13, .maxWidth = button->size().width - 10});
}

void PopupNoUnzip::onEnter() {
    setTouchHandler({.began = {this, [](Touch&) { return true; }}});
    Layer::onEnter();
}
