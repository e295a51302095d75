// A fishing boat: it sails out, stays at sea for a while and comes back full.
#pragma once

#include "map/furniture/CFurnitureHarvest.h"

class CFurnitureBoat : public CFurnitureHarvest {
public:
    ~CFurnitureBoat() override {}
    void checkState() override NOT_BUILT();
    void changeState(eHARVEST_FUR_STATE state) override NOT_BUILT();
    void makeMovingCharac() NOT_BUILT();                   // sails out, or in when it is ripe
    void delMovingCharac() NOT_BUILT();
    bool getM_bMovingAniReserve() const { return m_sailsNext; }
    void setM_bMovingAniReserve(bool on) { m_sailsNext = on; }  // its next state begins with sailing

private:
    Ptr<CkivoCharacter> m_sailing;
    bool m_sailsNext = false;
};
