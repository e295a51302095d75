// One box of an order on its board: what is wanted, how much of it the player has, and a bubble with buttons that opens
// at a tap. All order boards have one of these for each box.
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

class OrderCell : public UIBase {
public:
    static constexpr int kZ = 6;                   // on its board, above the story

    struct Wish {
        int kind = 0, itemId = 0, count = 0;
        int gold = 0, exp = 0;
    };
    struct BubbleOpened {                          // news: the others close
        const OrderCell* cell;
    };

    OrderCell(UIBasePopup* board, const Wish& wish);
    static Point placeOf(int box);                 // on its board: four to a row, from the upper left on

    int held() const;
    bool isCovered() const { return held() >= m_wish.count; }
    void setBubbleOff();
    void setIsTouchStop(bool on) { m_ignoresTaps = on; }
    void playBoxAnimation();                       // the lid falls onto it

    void onEnter() override;
    bool onTouchBegan(Touch& touch) override;

protected:
    virtual bool canOpen() const = 0;
    virtual Node* makeBubble();                    // with the name of the item and what the box pays
    virtual void fillBubble(Node& bubble) = 0;     // its buttons
    virtual std::string countText() const;
    virtual void onSelectDPBox();                  // a tap

    void showItem(Node* background, Node* lid, bool isPacked);
    // In the bubble, from the top: 2, 1, 0.
    cUIButtonAction* addBubbleButton(Node& bubble, const char* image, const std::string& caption, int row,
                                     KivoSpriteTouch::TapHandler handler);
    void goToItem();                               // the board closes, and the place opens where the item comes from
    UIBasePopup* board() const { return m_board; }
    Node* background() const { return m_background; }

    const Wish m_wish;

private:
    void updateCountLabel();
    void createBubble();

    Weak<UIBasePopup> m_board;
    Ptr<Node> m_background, m_lid, m_icon, m_bubble;
    Ptr<Label> m_count;
    bool m_ignoresTaps = false;
};
