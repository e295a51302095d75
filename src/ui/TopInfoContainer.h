// What the player owns, in a row near the top of a screen. It keeps itself up to date.
//
//     addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"
#include "ui/MadeInCode.h"

enum eTOPINFO_TYPE {
    TOPINFO_GOLD = 1,
    TOPINFO_CASH,
    TOPINFO_FAME,
    TOPINFO_DECO_POINT,
    TOPINFO_GACHA_TICKET,
    TOPINFO_GACHA_TICKET_HIGH,
    TOPINFO_GACHA_TICKET_THEME,
    TOPINFO_GACHA_TICKET_PREMIUM,
    TOPINFO_AP,
    TOPINFO_ARENA_AP,
    TOPINFO_ARENA_MEDAL,
    TOPINFO_PASS,
    TOPINFO_SP,
    TOPINFO_HEARTS,
};

class TopInfoContainer : public Node {
public:
    // By hand: only `update` brings it up to date.
    static TopInfoContainer* create(bool byHand = false);

    TopInfoContainer* setList(std::vector<eTOPINFO_TYPE> kinds) { return m_kinds = std::move(kinds), this; }
    TopInfoContainer* setDistance(float gap) { return m_gap = gap, this; }
    TopInfoContainer* show(Node* parent, int z);  // centred on its position; null without a parent
    void update(float seconds) override;

    // --- A second way: `setName`
    TopInfoContainer* setNameTag(const std::string& name) { return setName(name), this; }

private:
    struct Shown {
        eTOPINFO_TYPE kind;
        Ptr<Label> label;
    };
    std::vector<eTOPINFO_TYPE> m_kinds;
    std::vector<Shown> m_shown;
    float m_gap = 0;
};

// The row in its usual form, centred there. Called after `load`: the "+" buttons of a layout lie on it.
TopInfoContainer* addTopInfo(Node* screen, std::vector<eTOPINFO_TYPE> kinds, Place place);
