// Heroes whom the player can borrow: those who wait in a friend's shop, or those whom Mina lends.
//
//     openPopup(new CPannelMercenaryRental(friendId), {.tag = Tag::borrowing, .z = Z::panel, .move = tUiMove::fromLeft});
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct MercenaryRentalData;
struct sMERCENARY;

class CPannelMercenaryRental : public UISwallowPopup {
public:
    static constexpr int kMina = 100;             // in place of a friend
    explicit CPannelMercenaryRental(int64_t friendId);
    void createControl(UIResource* r) override;

private:
    void setDPList();

    const int64_t m_friend;
    InstanceManager::Entry m_entry{"CPannelMercenaryRental", this};
};
