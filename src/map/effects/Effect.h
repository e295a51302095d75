// A number or a short notice that rises over the shop floor and fades.
#pragma once

#include <string>

#include "map/effects/EffectBase.h"

class Effect : public EffectBase {
public:
    enum Fading { whileRising, afterwards };
    struct Look {
        const char* icon;                     // null: none
        float seconds = 2;
        Fading fading = whileRising;
        float signX = 20, digitX = 25, digitStep = 12;
        float iconScale = 1, numberScale = 1;
    };

    static Effect* number(GameScene* scene, const Look& look, int amount, Point at);
    static Effect* notice(GameScene* scene, const char* picture, float seconds, Point at, float scale = 1);
    // Wins a star's worth of glitter.
    static Effect* star(GameScene* scene, Point at);
    static Effect* visitBonus(GameScene* scene, Point at);
    // 0 red, 1 blue, 2 green, 3 yellow, 4 magenta, 5 orange, 6 gray; the rest is plain.
    static Effect* debugText(GameScene* scene, int color, int value, Point at);

    bool isLive() override { return age(); }
    Node* icon() const { return m_icon; }

private:
    Effect(GameScene* scene, float life, Point at);
    void addNumber(const Look& look, int amount);
    void rise(float seconds, Fading fading);
};
