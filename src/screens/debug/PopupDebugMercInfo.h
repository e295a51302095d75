// Shows a tester every hero and every creature in each of their movements, and what a hero of the server's wears.
#pragma once

#include "engine/Widget.h"
#include "screens/debug/DebugPanel.h"
#include "state/mercenary/CMercenaryDataManager.h"

struct HeroInspected;

class PopupDebugMercInfo : public DebugPanel, public engine::EditBoxDelegate {
public:
    PopupDebugMercInfo();
    ~PopupDebugMercInfo() override;
    void createControl(UIResource* element) override;
    void editChanged(engine::EditBox* box, const std::string& text) override;

private:
    void addChoice(UIResource* element, const std::string& caption, int& chosen, float x);
    void refresh() override;
    void drawMerc();
    void drawMonster();
    void onBtnFind();
    void onBtnEquipGet();
    void printMercInfo();

    MercenaryList heroes() const;

    int m_grade = 0, m_job = 0, m_element = 0, m_awakening = 0;  // whom it lists; 0: all
    int m_hero = 0, m_heroMotion = 0, m_monster = 0, m_monsterMotion = 0;
    Ptr<Label> m_heroPlace, m_heroMotionText, m_heroText, m_monsterPlace, m_monsterText, m_monsterMotionText;
    Ptr<Node> m_heroFigure, m_monsterFigure, m_elementIcon;

    // --- Whom the server tells about
    int64_t m_userId = 0, m_localIndex = -1;
    std::array<int, 5> m_values{};                               // hero, level, and three more
    std::vector<int> m_gear;                                     // serials
    std::vector<Ptr<Label>> m_lines;
};
