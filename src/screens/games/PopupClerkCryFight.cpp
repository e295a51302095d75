/*
 * Shows a crying clerk with a button, and turns the player's reaction into one of two calls to
 * ConfuseFightManager. A press within seven seconds starts the arbitration; otherwise the timer
 * ends the fight. Either way the popup removes itself.
 */
#include "screens/games/PopupClerkCryFight.h"

#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/games/ConfuseFightManager.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

PopupClerkCryFight::PopupClerkCryFight() {
    constexpr int kCries = 860;
    constexpr float kPatience = 7;
    load("UI_Resources_brask/Xml/popup_cry.xml");
    auto* clerk = make<CkivoCharacter>();
    clerk->readyToRender(0, kCries, false);
    clerk->setSetClothes({7, 7, 7, 7, 7, 7, 0, 7});
    clerk->setScale(2);
    put(clerk, this, points(127, 10));
    // The manager is called first and the popup removed last, since nothing may use it once it has
    // been released.
    once(kPatience, {this, [this] {
                         ConfuseFightManager::getInstance()->finishedFightByTimer();
                         removeFromParent();
                     }});
}

void PopupClerkCryFight::createControl(UIResource* r) {
    constexpr Color kBlack{0, 0, 0, 255}, kSand{253, 222, 156, 255};
    if (r->id == "btn_close") {
        engine::Button* button = standsFor(r->id, uiutil::ButtonWithResource(r));
        // No button, no way to answer: the timer then settles the matter.
        if (!button) return;
        add(button);
        button->onClick({this, &PopupClerkCryFight::come});
        addText(button, textOf("POPUP_FIGHT_START_03"), part(0.5, 0.55), {.size = 12});
        return;
    }
    Sprite* sprite = createSprite(r->id.c_str());
    // The same picture is made for each remaining control; these two also carry a text.
    if (r->id == "balloon")
        addText(sprite, textOf("POPUP_FIGHT_START_01"), part(0.5, 0.55), {.size = 9, .color = kBlack, .maxWidth = 110});
    if (r->id == "bg")
        addText(sprite, textOf("POPUP_FIGHT_START_02"), points(80, 78), {.size = 10, .color = kSand, .box = {140, 40}});
}

void PopupClerkCryFight::come() {
    ConfuseFightManager::getInstance()->startArbitration();
    removeFromParent();
}
