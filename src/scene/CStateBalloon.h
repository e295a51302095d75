// A balloon over somebody's head: what he wants, feels or says.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Node.h"

class CStateBalloon : public engine::Node {
public:
    void setBalloonVisible(bool visible) NOT_BUILT();
};
