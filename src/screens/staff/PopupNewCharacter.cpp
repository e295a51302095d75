/*
 * Offers one button for each gender and replaces itself with the dressing screen for the one
 * chosen.
 */
#include "screens/staff/PopupNewCharacter.h"

#include "data/StringDefineDataManager.h"
#include "screens/staff/UIDressNewCharacter.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupNewCharacter::PopupNewCharacter() {
    load("UI_Resources_Q/Xml/pop_gender.xml");
    const TextLook look{.color = engine::kWhite, .anchor = {0.5f, 0}, .z = 1};
    addText(this, textOf("DESC_POPUP_CHARACTER06"), points(164, 132), look);
    addText(this, textOf("DESC_POPUP_CHARACTER07"), points(96, 23.6), look);
    addText(this, textOf("DESC_POPUP_CHARACTER08"), points(211.3, 23.6), look);
    setPositionCenter();
}

void PopupNewCharacter::createControl(UIResource* r) {
    // Only the two buttons are made; other elements of the layout are passed over without a
    // sprite.
    if (r->id == "btn_female")
        makeButton(r, {this, [this] { choose(genderFemale); }}, this);
    else if (r->id == "btn_male")
        makeButton(r, {this, [this] { choose(genderMale); }}, this);
}

void PopupNewCharacter::choose(eGENDER_TYPE gender) {
    auto* screen = openPopup(new UIDressNewCharacter(gender), {.tag = Tag::dressClerk, .z = Z::hud});
    // The screen must be open before its name entry can be called up, and only the male choice
    // does so from here.
    if (gender == genderMale) screen->OpenNickName();
    // Closes this popup last, when its successor already stands.
    BackToGamePlay();
}

static TourStop who{"whom to be", [] { return openPopup(new PopupNewCharacter, {.tag = Tag::dressClerk}); }};
