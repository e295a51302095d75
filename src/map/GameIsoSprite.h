// A sprite on the shop map that tells which object it stands for.
#pragma once

#include "engine/Sprite.h"
#include "map/GameObject.h"

class GameIsoSprite : public Sprite {
public:
    explicit GameIsoSprite(GameObject* object = nullptr) : m_gameObject(object) {}
    virtual GameObject* getGameObject() { return m_gameObject; }  // null for portraits

private:
    Weak<GameObject> m_gameObject;
};
