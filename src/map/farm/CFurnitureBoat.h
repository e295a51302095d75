// A fishing boat: it sails out, stays at sea for a while and comes back full.
#pragma once

#include "map/farm/CFurnitureHarvest.h"

class CFurnitureBoat : public CFurnitureHarvest {
public:
    ~CFurnitureBoat() override;
    void makeMovingCharac();  // sails out, or in when it is ripe
    void delMovingCharac();
    bool getM_bMovingAniReserve() const { return m_sailsNext; }
    void setM_bMovingAniReserve(bool on) { m_sailsNext = on; }  // its next state begins with sailing

protected:
    eHARVEST_FUR_STATE stateByTime(int64_t left) override;
    int look() const override;
    void show(GCharacter& character) override;

private:
    void arrived();

    Ptr<CkivoCharacter> m_sailing;
    bool m_sailsNext = false;
};
