// What is being made just now, and how many of today's films are left.
#pragma once

#include "ui/UIBase.h"

struct RecipeData;

class UIDailyMakeMode : public UIBase {
public:
    explicit UIDailyMakeMode(const RecipeData* recipe);
    void createControl(UIResource* r) override;

private:
    const int m_kind;                              // of the recipe
};
