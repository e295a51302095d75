/*
 * Builds the title's gauge and notices in code. The bar is one picture of which a crop shows the
 * left part, set directly by show() or moved on by the timer of climb(). m_status holds a picture
 * or a text, and a new one replaces the old. A notice places its panel and buttons once, in its
 * constructor.
 */
#include "scene/TitleArt.h"

#include <algorithm>

#include "core/Format.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Scheduler.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MadeInCode.h"

namespace {

constexpr const char* kIntro = "Intro/phone/";
constexpr Point kGauge{163, 22.5f};

}  // namespace

TitleGauge::TitleGauge() {
    addPicture(this, std::string(kIntro) + "loading_bg-hd", {kGauge}, {0, 0});
    m_bar = addPicture(this, std::string(kIntro) + "loading_gauge-hd", {kGauge}, {0, 0});
    // Kept before the first crop, since each later crop is measured from the full width.
    if (m_bar) m_full = m_bar->size();
    m_number = addText(this, "", {kGauge + Point{m_full.width, m_full.height} / 2},
                       {.size = 9, .color = engine::kWhite, .outline = 1, .z = 1});
    draw(0);
}

void TitleGauge::draw(float percent) {
    // A bar 200 wide shows 50 of it at 25 percent; values beyond 0 to 100 are held at the ends.
    if (m_bar) m_bar->setCrop({0, 0, m_full.width * std::clamp(percent, 0.0f, 100.0f) / 100, m_full.height});
}

void TitleGauge::show(float percent) {
    draw(percent);
    showNumber(MakeStr("%d%%", static_cast<int>(percent)));
}

void TitleGauge::showNumber(const std::string& text) { m_number->setText(text); }

void TitleGauge::climb(int from, int to, float seconds) {
    // An earlier climb ends first, even if the new one has no way to go. From 10 to 60 in 5
    // seconds makes a step every 0.1 s. Steps are never set shorter than 0.01 s, so a climb of 100
    // in half a second is stretched to about one.
    stop();
    if (from >= to) return;
    m_climbed = from;
    showNumber("");
    every(std::max(seconds / static_cast<float>(to - from), 0.01f), {this, [this, to] {
              draw(static_cast<float>(++m_climbed));
              if (m_climbed >= to) stop();
          }}, "climb");
}

bool TitleGauge::climbs() const { return engine::scheduler().runs(this, "climb"); }

void TitleGauge::stop() { stopTimer("climb"); }

void TitleGauge::setStatus(const std::string& picture, float height) {
    // The old status goes even when no new picture is named; setStatusText() relies on this to
    // clear the place for its text.
    if (m_status) remove(m_status);
    m_status = nullptr;
    if (picture.empty()) return;
    const Size window = engine::app().windowSize();
    m_status = addPicture(this, kIntro + picture, points(window.width / 2, window.height * height), {0.5f, 0});
}

void TitleGauge::setStatusText(const std::string& text) {
    setStatus({});
    m_status = addText(this, text, points(engine::app().windowSize().width / 2, 5),
                       {.size = 10, .color = engine::kWhite, .outline = 1, .outlineColor = {85, 33, 15, 255},
                        .spacing = -3, .anchor = {0.5f, 0}});
}

void TitleGauge::showStep(const char* picture, const char* text) {
    CommonDataManager::getInstance()->getIsLauncher() ? setStatusText(textOf(text)) : setStatus(picture);
}

TitleNotice::TitleNotice(const std::string& message, const std::vector<Answer>& answers) {
    Node* panel = addPicture(this, "UI_Resources_Q/Image_Popup/popup_2", part(0.5, 0.5));
    if (!panel) return;
    addPicture(panel, "UI_Resources_Q/Image_Popup/title_notice", part(0.5, 0.89));
    addText(panel, message, part(0.5, 0.5), {.size = 14, .maxWidth = panel->size().width - 20});
    for (size_t i = 0; i < answers.size(); ++i) {
        const Answer& answer = answers[i];
        // The callback keeps its own copy of the answer, as the list belongs to the caller and
        // need not outlive this constructor. The notice is taken off before the answer runs, so a
        // new notice put up by it does not meet the old one.
        auto* button = KivoSpriteTouchCallback::kivoSpriteTouchWithfileCallback(
            answer.isOrange ? "UI_Resources_Q/Image_Common/btn_orange_4" : "UI_Resources_Q/Image_Common/btn_yellow_4",
            {this, [this, pressed = answer.pressed] {
                 removeFromParent();
                 pressed();
             }});
        // Spreads the buttons evenly: one stands at 1/2 of the width, two at 1/3 and 2/3.
        const double place = (static_cast<double>(i) + 1) / (static_cast<double>(answers.size()) + 1);
        button->setPosition(part(place, 0.15).in(*panel));
        panel->add(button);
        addText(button, answer.caption, part(0.5, 0.5), {.size = 14, .maxWidth = button->size().width - 10});
    }
}

void TitleNotice::onEnter() {
    setTouchHandler({.began = {this, [](Touch&) { return true; }}});
    Layer::onEnter();
}
