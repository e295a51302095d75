// A whole set of recipes brings two new part-timers.
#pragma once

#include <vector>

#include "ui/UIBasePopup.h"

struct TrainingData;

class PopupNewAlba : public UISwallowPopup {
public:
    explicit PopupNewAlba(int recipeSet);
    void createControl(UIResource* r) override;

private:
    const std::vector<const TrainingData*> m_trainings;
};
