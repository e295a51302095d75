// One level of a shop class: the friends who are there, and what they say.
#pragma once

#include <array>
#include <vector>

#include "ui/UIBase.h"

struct tFriendInfo;

class UIShopClassDPInside : public UIBase {
public:
    static constexpr int kShown = 3;
    static std::vector<const tFriendInfo*> friendsAt(int level);

    UIShopClassDPInside(int level, int rowFriends);  // the more friends the row has, the more they talk
    void createControl(UIResource* element) override;
    void addBubble(int z);  // on the row, above all its cells
    void showBubble();

private:
    void setDPBox();
    void showBubbleAni(Node* bubble, Label* line) const;

    const int m_level, m_rowFriends;
    size_t m_photos = 0;
    std::array<Sprite*, kShown> m_bubbles{};  // children of the row
};
