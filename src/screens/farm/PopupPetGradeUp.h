// Celebrates the selected pet's new grade.
#pragma once

#include "screens/growth/ResultPopup.h"

class CkivoCharacter;
struct PetBasicData;

class PopupPetGradeUp : public ResultPopup {
public:
    PopupPetGradeUp();

private:
    void dress(const PetBasicData* looks);

    Ptr<CkivoCharacter> m_figure;
};
