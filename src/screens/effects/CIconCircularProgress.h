// A round gauge over a machine: one step of what it makes.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Node.h"

class CIconCircularProgress : public engine::Node {
public:
    int gaugeType() const { return m_gaugeType; }                    // 2, 3 or 4: steps 1 to 3
    void progressGaugeMake(int milliseconds) NOT_BUILT();
    bool getIsMakeSuccess() const NOT_BUILT(false);                  // it was tapped at the right moment
    void iconAniSuccess(int streak, float seconds, bool last) NOT_BUILT();
    void setEnableSelect(bool on) NOT_BUILT();

private:
    int m_gaugeType = 0;
};
