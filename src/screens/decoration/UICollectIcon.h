// The HUD's way to a collection that runs today: its picture, between two glows.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class KivoSpriteTouch;

class UICollectIcon : public engine::Node {
public:
    static void create();                        // on the HUD, for the last one; nothing when none runs

    explicit UICollectIcon(int collection);

private:
    void loadIcon();                             // the collection's own, once it has come
    void loopCheckTouched();

    const int m_collection;
    KivoSpriteTouch* m_picture = nullptr;        // a child
};
