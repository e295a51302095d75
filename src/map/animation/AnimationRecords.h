// The records of the animation files, byte for byte as the files hold them (little-endian). Each is known by its place
// in its file.
#pragma once

#include <cstdint>

struct _ANIMATION_DATA {
    int32_t unread;
    int32_t firstFrame, lastFrame;     // both are part of it
};

struct _FRAMEDATA {
    int32_t unread;
    int32_t firstLayer, lastLayer;     // the last below the first: an empty frame
};

// How far a picture is moved, in texture pixels, y downwards.
struct _OFFSET {
    float x, y;                        // for sex 0
    float x1, y1;                      // for the other
};

// A strip of pictures: what a part of the body looks like in one kind of clothing.
struct _TEXTUREINFO {
    int32_t kind;                      // of the part
    int32_t type;  // the piece of clothing, item or item set; -1 and -2: the bare part of sex 0 and 1
    int32_t name;                      // place of the picture's name in the list of names
    float width;                       // of one frame; texture pixels, like all below
    float x, y;                        // of the first one
    int32_t unread1;
    float height;
    int32_t firstOffset;               // below 0: none
    int32_t unread2;
    int32_t linked[5];                 // strips that are worn together with this one; -1: none
    int32_t blend;                     // 1: additive
    int32_t unread3;
};

// One part of the body in one frame.
struct _ANIDATA_LAYER {
    int32_t kind;                      // 0 to 33 a part of the body, above that an extra sprite; below 0: nothing
    int32_t frame;                     // of the strip, from 1
    int32_t unread1;
    float rotation;                    // degrees, clockwise
    int32_t unread2[2];
    float x, y;                        // in a box of 100 × 125 texture pixels, y downwards
    int32_t unread3[2];
    float scaleX, scaleY;
    float opacity;                     // percent
    float flip;                        // -1: mirrored
};

// A piece that belongs to an item set.
struct _FURINFO {
    int32_t kind, type;
};

static_assert(sizeof(_ANIMATION_DATA) == 12 && sizeof(_FRAMEDATA) == 12 && sizeof(_OFFSET) == 16);
static_assert(sizeof(_TEXTUREINFO) == 68 && sizeof(_ANIDATA_LAYER) == 56 && sizeof(_FURINFO) == 8);
