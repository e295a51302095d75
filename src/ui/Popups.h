// Opening screens and popups on the shop floor, and finding those that are open. Each goes above all that is open.
//
//     auto* popup = openPopup(new PopupStock(item), {.tag = Tag::stock});                   // pops in
//     openPopup(new UIShopClass(true), {.tag = Tag::shopClass, .z = 6, .move = tUiMove::fromBelow});
//     if (auto* popup = findOnFloor<PopupStock>()) popup->refresh();       // core/KivoUtilityScene.h
#pragma once

#include <optional>

#include "core/KivoUtilityScene.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"

struct Opening {
    int tag = Tag::popup;
    int z = Z::popup;               // at least
    std::optional<tUiMove> move{};  // slides in; otherwise it pops in
    Point offset{};                 // of a popup, from the middle of the window
    Callback<> done{};              // when it has slid in
};

void openOnFloor(UIBase* screen, const Opening& opening);
void placeOnFloor(UIBase* screen, int z, int tag);  // the same at once, without any movement

// A screen, a popup or a notice, and no part of the HUD.
bool isWindow(const UIBase& screen);
UIBase* frontWindow();  // on the floor; null when none is open

// Takes over the reference of `new`. The popup can be used until the frame ends, even when no floor takes it.
template <class T>
T* openPopup(T* popup, const Opening& opening = {}) {
    openOnFloor(popup, opening);
    return popup;
}
