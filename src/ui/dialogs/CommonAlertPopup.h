// A message with one or two buttons, put together where it is needed.
//
//     CommonAlertPopup::create()->setMessageKey("NO_SPACE", {0.5f, 0.55f})->setPositiveButton(buy)->show(nullptr, Z::top);
#pragma once

#include <string>

#include "core/NotBuilt.h"
#include "ui/NotBuiltScreen.h"

struct Cost;

class CommonAlertPopup : public NotBuiltScreen {
public:
    CommonAlertPopup() : NotBuiltScreen("CommonAlertPopup") {}
    static CommonAlertPopup* create() { return make<CommonAlertPopup>(); }

    // The place is a part of the popup's size; captions have defaults.
    CommonAlertPopup* setMessage(const std::string& text, Point part) NOT_BUILT(this);
    CommonAlertPopup* setMessageKey(const std::string& key, Point part) NOT_BUILT(this);
    CommonAlertPopup* setPositiveButton(Callback<> pressed, const std::string& caption = {}) NOT_BUILT(this);
    CommonAlertPopup* setNegativeButton(Callback<> pressed, const std::string& caption = {}) NOT_BUILT(this);
    CommonAlertPopup* setCostBar(const Cost& cost) NOT_BUILT(this);    // what it will cost
    CommonAlertPopup* show(Node* parent, int z) NOT_BUILT(this);  // null: the running scene
};
