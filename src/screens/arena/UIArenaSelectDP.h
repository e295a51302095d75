// Somebody whom the player can fight in the arena, what it brings, and the way to him.
#pragma once

#include <optional>

#include "state/mercenary/ArenaManager.h"
#include "ui/Gauge.h"
#include "ui/lists/PopupCell.h"

class UIArenaSelectDP : public PopupCell {
public:
    static constexpr Size kCell{343, 46};

    UIArenaSelectDP(UIBasePopup* popup, const RivalData& rival);
    UIArenaSelectDP(UIBasePopup* popup, const ArenaMatchUpData& player);
    void createControl(UIResource* r) override;
    void removeSprites() override;

private:
    bool isLocked() const;                        // a rival for a higher level
    void showWords(Node* row);
    void addPortrait(Node* frame);
    void addFightButton(UIResource* r);
    void nextFightTimeCheck(int64_t left);
    void onBtnFight();

    const std::optional<RivalData> m_rival;       // or; copies, for answers replace the records
    const std::optional<ArenaMatchUpData> m_player;
    Ptr<Node> m_fightButton, m_restPlate;
    Ptr<Label> m_restLabel;
    Countdown m_rest;
};
