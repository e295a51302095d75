/*
 * Shows a part-timer's picture, training and hours while a gauge fills, then closes without any
 * button. Loading the layout creates the gauge, and a repeating timer advances it until the last
 * tick ends the popup.
 */
#include "screens/staff/PopupTrainingStart.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "state/RWSocialUserData.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// Fifteen ticks of 0.1 seconds keep the popup open for about 1.5 seconds.
constexpr int kTicks = 15;                         // a tenth of a second each

}  // namespace

PopupTrainingStart::PopupTrainingStart(const std::string& image, const std::string& name, int hours)
    : m_image(image), m_name(name) {
    constexpr Color kBrown{92, 49, 20, 255}, kRose{229, 0, 79, 255};
    load("UI_Resources_brask/Xml/alba_pop2.xml");
    addText(this, textOf("STR_ARBEIT_REQUEST01", RWSocialUserData::sharedRWSocialUserData()->getNickname()),
            part(0.5, 0.4), {.size = 11, .color = kBrown, .maxWidth = 230});
    // The hours end at 0.47 and the next text starts at 0.49, so the gap between them stays the
    // same however long either is.
    addText(this, textOf("STR_ARBEIT_REQUEST_HOUR", hours), part(0.47, 0.31),
            {.size = 11, .color = kRose, .anchor = {1, 0.5f}});
    addText(this, textOf("STR_ARBEIT_REQUEST02"), part(0.49, 0.31), {.size = 11, .color = kBrown, .anchor = {0, 0.5f}});
    // Has to follow load(), as createControl() puts the real gauge into m_gauge only then.
    m_gauge.show(0, kTicks);
    every(0.1f, {this, &PopupTrainingStart::timeTick}, "gauge");
}

void PopupTrainingStart::createControl(UIResource* r) {
    Sprite* sprite = createSprite(r->id.c_str());
    if (r->id == "gage_gift") m_gauge = Gauge(sprite);
    if (r->id != "thumb_bg" || !sprite) return;
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Training", m_image + ".jpg", {78, 58}, {0.5f, 0.5f}), sprite,
        part(0.5, 0.58));
    addText(sprite, m_name, part(0.5, 0.12), {.size = 10, .maxWidth = 84});
}

void PopupTrainingStart::timeTick() {
    m_gauge.show(++m_ticks, kTicks);
    // The count rises by one from 0, so it meets kTicks exactly, on the fifteenth tick.
    if (m_ticks == kTicks) BackToGamePlay();
}

static TourStop stop{"part-timer goes",
                     [] { return openPopup(new PopupTrainingStart("training_3", "Sweeping in style", 4)); }};
