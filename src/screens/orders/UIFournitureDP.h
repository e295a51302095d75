// One box of a customer's order, on the player's board or on a friend's.
#pragma once

#include <functional>
#include <vector>

#include "screens/orders/OrderCell.h"
#include "state/orders/FournitureMissionDataManager.h"

class UIFournitureDP : public OrderCell {
public:
    // `host`: the user whose board it is; 0: the player's own. Without a board it only shows.
    struct Look {
        const char *layout, *lid, *asked;  // its file, and how lids and the grounds of boxes that ask for help begin
    };
    static constexpr Look kCustomers{"UI_Resources_Q/Xml/order_list3.xml", "complete", "red"};
    static constexpr Look kDrone{"UI_Resources_Q/Xml/dron_list.xml", "cap", "brown"};
    UIFournitureDP(UIBasePopup* board, int order, int box, const FournitureSubMissionData& data, int64_t host,
                   const Look& look = kCustomers);

    // All boxes of the order that a board shows; null for none. Those that are as they were stay, with an open bubble.
    using Cells = std::vector<Weak<UIFournitureDP>>;
    static void fill(Cells& cells, const FournitureMissionData* order, size_t most,
                     const std::function<UIFournitureDP*(size_t box)>& make);

    void onBtnPacking();
    cUIButtonAction* getbtnPacking() const { return m_btnPacking; }  // null while the bubble is closed
    void onSelectDPBox() override;
    bool canOpen() const override;

protected:
    void createControl(UIResource* r) override;
    void fillBubble(Node& bubble) override;

private:
    bool isOwn() const { return m_host == 0; }
    void addHelpButton(Node& bubble);
    void askForHelp(bool fromGuild);
    void initFriendPhoto(Node* place);
    void teach();

    const int m_order, m_box;
    const int64_t m_host;
    const FournitureSubMissionData m_data;
    const bool m_isGuildMember;                    // whose board it is
    Weak<cUIButtonAction> m_btnPacking;
};
