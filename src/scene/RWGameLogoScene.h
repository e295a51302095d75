// The first scene: the makers' logo, for a moment or until it is tapped.
#pragma once

#include "core/Engine.h"
#include "engine/Scene.h"

class RWGameLogoScene : public engine::Layer {
public:
    static constexpr int kTag = 112;  // in the engine's scene
    static engine::Scene* scene();

    RWGameLogoScene();
    void menuSceneStart();            // on to the next scene; twice is harmless
    void movieEnd();                  // the host has shown its film: now the logo has its moment

private:
    bool m_left = false;
};
