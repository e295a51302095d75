// The cells of the arena's lobby: a tier, one of the best players, and a thing that medals buy.
#pragma once

#include "state/mercenary/ArenaManager.h"
#include "ui/lists/PopupCell.h"
#include "ui/lists/RankingRow.h"

class UIArenaInfoDP : public PopupCell {
public:
    static constexpr Size kCell{341, 45};
    UIArenaInfoDP(UIBasePopup* lobby, const _pvpRankData& tier)
        : PopupCell(lobby, "UI_Resources_Q/Xml/PvP_1_list.xml"), m_tier(tier) {}
    void createControl(UIResource* r) override;

private:
    const _pvpRankData& m_tier;                   // a row of the table
};

class UIArenaRankingDP : public RankingRow {
public:
    static constexpr Size kCell{341, 52};
    explicit UIArenaRankingDP(const ArenaTopRankerData& one);
};

class UIArenaShopDP : public PopupCell {
public:
    static constexpr Size kCell{137.5f, 203.5f};
    UIArenaShopDP(UIBasePopup* lobby, const ArenaShopItemData& item)
        : PopupCell(lobby, "UI_Resources_Q/Xml/PvP_3_list.xml"), m_item(item) {}
    void createControl(UIResource* r) override;

private:
    void showItem(Node* card);
    bool isSoldOut() const { return m_item.data->limitCount > 0 && m_item.buyCount >= m_item.data->limitCount; }
    void onBtnRequest();

    const ArenaShopItemData m_item;
};
