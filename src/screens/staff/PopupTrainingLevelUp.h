// A training: announced with what has unlocked it, or shown with its hours.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBasePopup.h"

struct TrainingData;

class PopupTrainingLevelUp : public UISwallowPopup {
public:
    enum tPopup { kIsNew = 0, kAsks = 1 };

    PopupTrainingLevelUp(int training, tPopup kind);
    void createControl(UIResource* r) override;

private:
    const TrainingData* const m_training;          // null where the table lacks it
    const tPopup m_kind;
    int m_owned = 0;                               // of the five recipes that unlock it
};
