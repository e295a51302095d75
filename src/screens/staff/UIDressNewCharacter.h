// A new player chooses the clothes to begin in.
//
// Rests: only the tour opens it at present.
#pragma once

#include "screens/staff/DressCharacter.h"
#include "screens/staff/DressTabs.h"
#include "ui/UIBasePopup.h"

class UIDressCharacterDP;

class UIDressNewCharacter : public UISwallowPopup, public DressCharacter {
public:
    explicit UIDressNewCharacter(eGENDER_TYPE gender);
    void createControl(UIResource* element) override;
    void OpenNickName();  // asks a new player for a name

private:
    void setCharacter();
    void setDPList();
    void onSelectDP(UIDressCharacterDP* cell);
    void onBtnSave();
    void onPopupCompleted();

    const eGENDER_TYPE m_chosenGender;
    DressTabs m_tabs;
    Ptr<CellList> m_list;
};
