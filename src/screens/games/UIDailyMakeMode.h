// What is being made today.
#pragma once

#include "ui/NotBuiltScreen.h"

struct RecipeData;

class UIDailyMakeMode : public NotBuiltScreen {
public:
    explicit UIDailyMakeMode(const RecipeData*) : NotBuiltScreen("UIDailyMakeMode") {}
};
