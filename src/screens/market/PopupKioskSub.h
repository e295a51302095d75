// Goods of a stall or of a merchant, before they are bought; or the player's own, before he takes them back.
#pragma once

#include <optional>

#include "state/Cost.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "ui/UIBasePopup.h"

class PopupKioskSub : public UISwallowPopup {
public:
    static constexpr int kOwnStall = -1;

    // Opens it, or tells why the player can't have them.
    static void open(const MarketItemData& sale, int64_t owner);
    static void open(const NpcMarketItemData& goods, bool isCitys);
    void createControl(UIResource* element) override;

private:
    struct Shown {
        int kind, id, count;
        Cost price;              // of all
        int pin = 0;             // that the player has set
    };
    PopupKioskSub(const Shown& shown, const char* caption, Callback<> taken);
    static bool lacksMoney(const Shown& shown);  // and tells the player
    static bool lacksRoom(const Shown& shown);

    const Shown m_shown;
    const char* const m_caption;
    const Callback<> m_taken;
};
