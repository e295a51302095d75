/*
 * Shows a card about reputation or decoration that removes itself after three seconds. The flag
 * given to the constructor chooses the layout, the title and the lines; for decoration they also
 * depend on whether the player is in the shop or on the farm. A layout with a gauge shows how full
 * the floor is.
 */
#include "screens/dialogs/PopupPopInfo.h"

#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "state/player/PlayerFloors.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace {

bool inTheShop() { return PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kShop; }

}  // namespace

PopupPopInfo::PopupPopInfo(bool reputation) : m_reputation(reputation) {
    constexpr float kSeconds = 3;
    load(reputation ? "UI_Resources_Q/Xml/pop_info2.xml" : "UI_Resources_Q/Xml/pop_info.xml");
    // The timer belongs to this card and runs once; the card has no button of its own here.
    once(kSeconds, {this, [this] { removeFromParent(); }}, "close");
}

void PopupPopInfo::createControl(UIResource* r) {
    if (r->id == "gage") addGauge(r);
    if (r->id == "bg") addCard();
}

// How full the floor is.
void PopupPopInfo::addGauge(UIResource* r) {
    engine::ProgressTimer* bar = uiutil::progressTimerWithResource(r);
    if (!bar) return;
    // The bar stops at 100 while the text keeps the real figure: at 130 percent the bar is full
    // and the text says 130.
    const int percent = CFurnitureMng::sharedMng()->getCurComplexityPercent();
    // The fill starts from the left edge, halfway up.
    bar->setMidpoint({0, 0.5f});
    bar->setPercentage(static_cast<float>(std::min(percent, 100)));
    add(bar, 1);
    addText(bar, textOf("POPUP_DECO_INFO_03", textOf(inTheShop() ? "TITLE_ZUNA" : "TITLE_FARM"), percent),
            part(0.5, 0.48), {.size = 9, .color = {61, 43, 26, 255}});
}

void PopupPopInfo::addCard() {
    Sprite* card = createSprite("bg");
    if (!card) return;
    const Size size = card->size();
    // Reputation comes first, so the place matters only for decoration.
    const char* title = m_reputation ? "pop_title_3_1" : inTheShop() ? "pop_title_1" : "pop_title_2";
    addPicture(card, std::string("UI_Resources_Q/Image_Main/") + title, points(size.width / 2, size.height - 26.5f));

    const auto line = [&](const char* key, double y) {
        addText(card, textOf(key), points(size.width / 2, y),
                {.size = 9, .color = {128, 105, 76, 255}, .lineHeight = 18, .box = {size.width * 0.92f, 0}});
    };
    // Reputation has one line, at 40% of the height, and ends here. Decoration goes on with two
    // lines at fixed heights.
    if (m_reputation) return line("POPUP_REPUTATION_INFO_03", size.height * 0.4);
    // The upper line starts 7 points lower on the farm, at 81 instead of 88.
    line(inTheShop() ? "POPUP_DECO_INFO_01" : "POPUP_DECO_INFO_01_1", inTheShop() ? 88 : 81);
    line(inTheShop() ? "POPUP_DECO_INFO_02" : "POPUP_DECO_INFO_02_1", 20);
}

// The card needs the floor as its parent, so without a floor the stop gets null.
static Node* onTour(bool reputation) {
    Node* floor = KivoUtility::floorNode();
    auto* card = make<PopupPopInfo>(reputation);
    if (floor) floor->add(card, 9999);
    return floor ? card : nullptr;
}
static TourStop decoration{"decoration info", [] { return onTour(false); }};
static TourStop reputation{"reputation info", [] { return onTour(true); }};
