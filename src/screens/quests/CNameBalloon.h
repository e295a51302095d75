// Somebody's nickname, in small letters over his head.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"

class GCharacter;

class CNameBalloon : public Ref {
public:
    void BalloonWithName(GCharacter* character) NOT_BUILT();
};
