/*
 * Lays out a window with a place for each material, a message, and two buttons built by the same
 * helper. Either button runs its own callback first and closes the popup afterwards, so the
 * caller's code still finds the popup open. If the window picture can't be made, the constructor
 * stops early and the popup stays empty.
 */
#include "screens/inventory/CBuyMtrlPopup.h"

#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "ui/BackKey.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

CBuyMtrlPopup::CBuyMtrlPopup(const Materials& materials, const std::string& message, const std::string& buyText,
                             Callback<> buys, Callback<> leaves) {
    constexpr Color kDark{57, 32, 12, 255}, kShort{173, 42, 25, 255};
    setSize(engine::app().windowSize());
    Sprite* window = addPicture(this, "UI_Resources_Q/Image_Popup/popup_2", part(0.5, 0.5));
    if (!window) return;
    // The places stand at 0.24, 0.50 and 0.76 of the window's width, so a fourth would land at
    // 1.02, beyond its edge.
    for (double x = 0.24; const RecipeMtrl& material : materials) {
        const MaterialNeed need(material);
        Sprite* place = addPicture(window, "UI_Resources_Q/Image_Inventory/place", part(x, 0.66));
        if (need.row) put(need.icon(40), place, part(0.5, 0.56));
        addText(place, need.text(), part(0.5, 0.14),
                {.size = 10, .color = need.isShort() ? kShort : kDark, .maxWidth = 56, .z = 1});
        x += 0.26;
    }
    addText(window, message, part(0.5, 0.38), {.size = 13, .maxWidth = 300});
    const auto closing = [this](const Callback<>& then) {
        return KivoSpriteTouch::TapHandler{this, [this, then] {
                                               // The callback may drop the last other reference to
                                               // this popup; holding one here keeps it alive until
                                               // BackToGamePlay has returned.
                                               const Ptr<Node> kept = this;
                                               then();
                                               BackToGamePlay();
                                           }};
    };
    addPictureButton(window, "UI_Resources_brask/Image_Common/btn_green_s", buyText, part(0.5, 0.17), closing(buys));
    wayOut(addPictureButton(window, "UI_Resources_Q/Image_Common/btn_x7", "", part(0.965, 0.95), closing(leaves)));
}

static TourStop stop{
    "materials to buy", [] {
        return openPopup(new CBuyMtrlPopup({{{1, 400}, {2, 20}, {20, 30}}}, textOf("BUY_MISSING_MATERIALS"),
                                           textOf("STR_POPUP_BUTTON_BUY"), {}));
    }};
