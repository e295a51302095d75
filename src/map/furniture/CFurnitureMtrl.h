// A storage place for materials: it shows how far an order of them has come.
#pragma once

#include "map/furniture/FurnitureFunc.h"

enum class MtrlOrderState { unset = -1, none = 0, ordered = 1, due = 2, expired = 3 };

class CFurnitureMtrl : public FurnitureFunc {
public:
    MtrlOrderState m_orderState = MtrlOrderState::none;
    MtrlOrderState m_shownState = MtrlOrderState::unset;  // whose bubble is up
    int m_orderedMaterial = -1;
    int64_t m_endTime = -1;  // when it expires; `getTimeForDB` tells when it is due
    bool m_isOrdering = false;

    bool init(const Plan& plan) override;
    void takeSaved(const SavedPiece& row) override;

    // --- Its bubbles; the getters make a new one, which the caller places
    Sprite* getM_bSprite();  // the order on its way
    Sprite* getM_bMtrlBoxSprite();
    Sprite* getM_MaterialSprite(int state);
    Sprite* getMtrlStateBalloon() const;  // the one that is up
    void remove_bSprite();
    void remove_bMtrlBoxSprite();
    void remove_spSprite();

private:
    Ptr<Sprite> m_orderBubble, m_boxBubble, m_materialBubble;
};
