// Somebody's nickname, in small letters over his head. It goes with the balloon.
#pragma once

#include "core/Engine.h"

class GCharacter;

class CNameBalloon : public Ref {
public:
    ~CNameBalloon() override { ClearSprite(); }
    void BalloonWithName(GCharacter* character);
    void ClearSprite();

private:
    Ptr<Label> m_label;
};
