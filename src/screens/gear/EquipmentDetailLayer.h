// One piece of gear for one hero: its numbers, what would change if he wore it, and what can be done with it.
#pragma once

#include "core/Engine.h"
#include "data/mercenary/EquipmentData.h"
#include "engine/Node.h"

class UIBasePopup;

class EquipmentDetailLayer : public Node {
public:
    struct Actions {
        Callback<> equip, unequip, sell, enchant, close;
    };
    // The screen takes care of the buttons. `worn` is what he has in the piece's place.
    EquipmentDetailLayer(UIBasePopup& screen, int hero, const _UserEquipmentData& piece, const _UserEquipmentData& worn,
                         const Actions& actions);
    Node* mainButton() const { return m_main; }  // to wear it, or to take it off

    // What makes a piece better next; null when nothing can.
    static const char* nextStepText(const _UserEquipmentData& piece);
    static void openNextStep(const _UserEquipmentData& piece);
    static constexpr int kTopEnchant = 15;

private:
    void showStats(int hero, const _UserEquipmentData& worn);

    const _UserEquipmentData m_piece;
    Node* m_main = nullptr;  // a child
};
