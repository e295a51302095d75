// Plays every animation: a tester chooses its number, the angle, the size and the clothes.
#pragma once

#include <array>

#include "map/animation/CkivoCharacter.h"
#include "screens/debug/DebugPanel.h"

class PopupAnimationView : public DebugPanel {
public:
    PopupAnimationView();
    void createControl(UIResource* r) override;
    void onEnter() override;
    void onExit() override;

private:
    // Index into `m_places` and `m_figures`, so the values must stay 0 and 1.
    enum Who { kPerson, kMonster };

    void addClothes(UIResource* r, size_t part);
    void refresh() override;
    void onBtnHide();

    // `m_action` is the number before the angle is added; `m_weapon` is -1 when none is chosen.
    int m_action = 2235, m_angle = 0, m_recipe = 0, m_weapon = -1;
    float m_scale = 1;
    Who m_who = kPerson;
    bool m_isHidden = false;
    CkivoCharacter::Look m_clothes{1, 1, 0, 1, 1, 1, 0, 1};
    // One for each Who; the other settings are shared.
    std::array<Point, 2> m_places{Point{100, 30}, Point{500, 30}};
    std::array<Ptr<CkivoCharacter>, 2> m_figures;
    // Null for a part whose box the layout lacks.
    std::array<Ptr<Label>, 7> m_parts;
    Ptr<Label> m_actionLabel, m_recipeLabel;
};
