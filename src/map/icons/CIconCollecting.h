// The bubble over a piece of furniture or a person that has something to collect.
//
// A tap asks the server. Its answer sets the amounts and calls `callBackCollecting`: the ring fills, the rewards drop,
// and the bubble goes. A refused one calls `release`, and the bubble can be tapped again.
#pragma once

#include <memory>

#include "ui/UIBase.h"

class Furniture;
class GCharacter;
class KivoSpriteTouch;

enum class eICON_COLLECTING_TYPE {
    stand = 0,
    dessert = 1,
    standSpecial = 2,    // of a special sale
    dessertSpecial = 3,
    shopInShop = 4,
    chain = 5,           // over somebody who is back from a rider's task
    machine = 8,
    playZone = 9,
};

class CIconCollecting : public UIBase {
public:
    CIconCollecting(eICON_COLLECTING_TYPE type, int gold, int exp, Furniture* piece);
    CIconCollecting(GCharacter* character, int gold, int exp, int itemKind, int itemId, int reserved);

    void createControl(UIResource* element) override;
    void updatePosition();                         // over its piece
    void setVisible(bool visible) override;        // a hidden one takes no taps

    void CollectingAll_start() { collect(); }      // as if it was tapped
    void callBackCollecting();
    void release();                                // it can be tapped again
    void BackToGamePlay() override;                // pays out, and goes

    GCharacter* character() const { return m_character; }
    Furniture* piece() const { return m_piece; }
    void setRewards(int gold, int exp) { m_gold = gold, m_exp = exp; }
    void onEnter() override;

private:
    void collect();
    bool askServer();                              // false when nothing can be collected now
    bool askForMachine();
    void addItemPicture();
    void payChain();

    const eICON_COLLECTING_TYPE m_type;
    int m_gold, m_exp;
    int m_itemKind = -1, m_itemId = -1;            // what a rider brings besides
    const Weak<Furniture> m_piece;
    const Weak<GCharacter> m_character;
    Ptr<KivoSpriteTouch> m_touch;
    Ptr<engine::ProgressTimer> m_ring;
    bool m_isTapped = false, m_isPaid = false;
    std::weak_ptr<void> m_request;                 // as long as it is under way
};
