// A player's photo: a small square, at first with a stand-in.
#pragma once

#include <cstdint>
#include <string>

#include "engine/Sprite.h"

class UserPhotoSprite : public engine::Sprite {
public:
    UserPhotoSprite(int64_t member, int size, bool isDefaultAnchor);  // the lower-left corner, else the middle

    bool load(const std::string& path);           // false when there is no such picture
    int64_t member() const { return m_member; }
    bool isStandIn() const { return m_isStandIn; }

private:
    void fit();

    int64_t m_member;
    int m_size;                                   // points
    bool m_isStandIn = true;
};
