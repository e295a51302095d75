// The clerks: those to hire, and those who work for the player.
#pragma once

#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIEmployeesDP;
struct ClerkFired;
struct ClerkLoved;

class UIEmployees : public UISwallowPopup, public GuideTutorialObject {
public:
    static constexpr int kNobody = -2;

    // Shows one of the lists of EMPLOYEES_FILTER, with the person of this NPC id marked. Whoever is hired goes to the
    // piece of furniture with the key; -1 for any.
    UIEmployees(int filter, int npcId, int furnitureKey);

    void createControl(UIResource* element) override;
    void initGuideTutorial() override;
    void initGuideTutorialPopup(UIBasePopup* question);  // the steps on the question whether to hire
    void setLabelEmployees();                            // how many there are
    int getM_targetFurKey() const { return m_targetFurKey; }

private:
    void show(int filter);
    void showTabs();
    void setDPList(int npcId);
    void showFired(const ClerkFired& fired);
    void callbackAddLoveDegree(const ClerkLoved& loved);
    void onBtnX();
    bool isTaught() const;

    int m_filter;
    const int m_targetFurKey;
    Ptr<CellList> m_list;
    Weak<UIEmployeesDP> m_selected;
    Label* m_count = nullptr;     // a child
    Sprite* m_notice = nullptr;   // another: somebody can be hired
};
