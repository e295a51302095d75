/*
 * Puts the whole title picture together in its constructor, after which the logo and the strips
 * move by their own actions and nobody has to drive them.
 */
#include "scene/MenuLoadingAnimation.h"

#include <string>

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

namespace {

const std::string kArt = "UI_Resources_Q/Image_Main/";

// Columns and rows must match the grid named in the sheet's file name, such as 5 by 3 for "(5x3)".
struct Detail {
    const char* sheet;
    int columns, rows;
    Point at;  // layout pixels
};
constexpr Detail kDetails[] = {
    {"sweatA1(4x4)", 4, 4, {465, 640}},       {"redhood_foodA1(5x3)", 5, 3, {88, 540}},
    {"glass_shineA1(6x5)", 6, 5, {1003, 570}}, {"fish_shineA1(5x3)", 5, 3, {744, 620}},
    {"captain_shine(5x3)", 5, 3, {512, 594}}, {"bubleGumA1(4x4)", 4, 4, {800, 122}},
};

// Up 2.1, down 4.2 and up 2.1 add up to zero, so the logo ends each 1.8-second round where it
// began and never drifts.
engine::Action* bobbing() {
    constexpr float kStep = 0.15f, kWay = 0.7f;
    return act::forever(act::sequence({act::moveBy(3 * kStep, {0, 3 * kWay}), act::moveBy(6 * kStep, {0, -6 * kWay}),
                                       act::moveBy(3 * kStep, {0, 3 * kWay})}));
}

}  // namespace

MenuLoadingAnimation::MenuLoadingAnimation() {
    addPicture(this, kArt + "Rivivoz_A_Title_with_Title", points(0, 0), {0, 0});
    if (Sprite* logo = addPicture(this, kArt + "company_logo", points(65, 45))) {
        logo->setScale(0.8f);
        logo->run(bobbing());
    }
    for (const Detail& d : kDetails)
        if (Sprite* detail = addStrip(this, kArt + d.sheet, {.columns = d.columns, .rows = d.rows},
                                      halved(d.at.x, d.at.y)))
            detail->setAnchor({0, 0});
}
