// Who was here.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupRecentVisitor : public NotBuiltScreen {
public:
    PopupRecentVisitor() : NotBuiltScreen("PopupRecentVisitor") {}
};
