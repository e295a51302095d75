// The laboratory: the player drags research onto one of three places, where it runs for some hours.
#pragma once

#include <array>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class UILaboratoryDP;
class UILaboratorySlot;
struct ResearchData;

class UILaboratory : public UISwallowPopup {
public:
    UILaboratory();
    void createControl(UIResource* element) override;
    void createPopup(int research);  // asks before it begins

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

private:
    void setScroll();
    void makeResearchSlot();
    void updateMaterials();
    void updateNeedItemImg();      // what the chosen research is about
    void placeInfo();
    void drag(Point to);
    void drop(Point at);
    void confirm(const ResearchData& research, bool withTicket);
    UILaboratoryDP* cellAt(Point at) const;

    std::array<Label*, 4> m_counts{};
    std::array<Ptr<UILaboratorySlot>, 3> m_slots;
    Ptr<CellList> m_list;
    Ptr<Sprite> m_moveBox, m_infoPanel;
    int m_selected = -1, m_selectedBefore = -1;  // numbers of researches
    InstanceManager::Entry m_entry{"UILaboratory", this};
};
