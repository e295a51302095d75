// What stands around a friend's shop: whose it is, what one may do there, and the way home.
#pragma once

#include <cstdint>
#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBase.h"

namespace engine {
class Button;
}
struct tFriendInfo;

class UIFriendShop : public UIBase {
public:
    UIFriendShop();
    ~UIFriendShop() override;
    void createControl(UIResource* element) override;

    void setMoveAllUI(bool slideIn);
    void setKioskBalloon() { showMark(kStall, true); }    // his stall has something that all may buy
    void setAddFavoriteFriend(int64_t userId);
    void setDelFriend();                                   // whose shop is shown

private:
    enum Side { kLeft, kRight, kTop, kBottom, kSides };
    // What one may do here, its sign, and the balloon that tells of it at first.
    struct Mark {
        const char *button, *sign, *balloon;
    };
    static constexpr Mark kStall{"btnKiosk", "icon_mark_0", "balloon_kiosk"},
        kHeroes{"btn_mercenary", "icon_mark_1", "balloon_mercenary"},
        kOrders{"btn_forniture", "icon_mark_2", "balloon_forniture"};

    engine::Button* addButton(UIResource* element, Side side, Callback<> tapped);
    void addHost(UIResource* element);
    void addSign(UIResource* element, const Mark& mark);
    void addBalloon(UIResource* element, const char* key);
    void addCounter(UIResource* element, Label*& label);
    void showName();
    void showCounts();
    void showMark(const Mark& mark, bool show);
    void showProfiles(bool show);
    void showArea();
    void showFloor(int floor);
    void onBtnFloor(int floor);
    void onBtnAreaChange();
    void onBtnMercenary();
    void onBtnFourniture();
    void onBtnHome();
    const tFriendInfo* host() const;                       // null for a stranger

    const int64_t m_member;
    bool m_lendsHeroes = false;
    std::vector<Ptr<Node>> m_sides;
    Label *m_name = nullptr, *m_visitors = nullptr;        // these are children
    Label *m_helpers = nullptr, *m_orders = nullptr, *m_heroes = nullptr;
    InstanceManager::Entry m_entry{"UIFriendShop", this};
};
