// A storage place for materials: it shows how far an order of them has come.
#pragma once

#include "map/furniture/FurnitureFunc.h"

enum class MtrlOrderState { unset = -1, none = 0, ordered = 1, due = 2, expired = 3 };

class CFurnitureMtrl : public FurnitureFunc {
public:
    MtrlOrderState m_orderState = MtrlOrderState::none;
    MtrlOrderState m_shownState = MtrlOrderState::unset;   // whose bubble is up
    int m_orderedMaterial = -1;
    int64_t m_endTime = -1;                                // when it expires; `getTimeForDB` tells when it is due
    bool m_isOrdering = false;

    bool init(const Plan& plan) override NOT_BUILT(false);
    void takeSaved(const SavedPiece& row) override NOT_BUILT();

    // --- Its bubbles; the getters make a new one, which the caller places
    Sprite* getM_bSprite() NOT_BUILT(nullptr);             // the order on its way
    Sprite* getM_bMtrlBoxSprite() NOT_BUILT(nullptr);
    Sprite* getM_MaterialSprite(int state) NOT_BUILT(nullptr);
    Sprite* getMtrlStateBalloon() const NOT_BUILT(nullptr);  // the one that is up
    void remove_bSprite() NOT_BUILT();
    void remove_bMtrlBoxSprite() NOT_BUILT();
    void remove_spSprite() NOT_BUILT();

private:
    Ptr<Sprite> m_orderBubble, m_boxBubble, m_materialBubble;
};
