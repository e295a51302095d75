// The bubble over a piece of furniture or a person that has something to collect.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBase.h"

class GCharacter;

class CIconCollecting : public UIBase {
public:
    // Over somebody who is back from a rider's task.
    CIconCollecting(GCharacter* character, int gold, int exp, int itemKind, int itemId, int reserved)
        : m_character(character) {}
    GCharacter* character() const { return m_character; }

private:
    Weak<GCharacter> m_character;
};
