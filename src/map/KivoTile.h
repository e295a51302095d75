// What a tile id looks like.
#pragma once

#include <string>

#include "core/Engine.h"

class KivoTile {
public:
    // Where the picture of a tile comes from.
    enum Kind {
        kEmpty = -1,   // the id is not registered
        kFile = 0,     // a downloaded floor, by its name in "/Tile"
        kFrame = 1,    // a frame of the street's sheet, by its name
    };

    KivoTile() = default;
    KivoTile(const std::string& name, int kind);
    ~KivoTile();
    KivoTile(const KivoTile&) = delete;

    const std::string& getM_fileName() const { return m_fileName; }  // without its extension
    Sprite* getM_sprite() const { return m_sprite; }                 // null when the picture did not load
    bool getM_isDummy() const { return m_kind == kEmpty; }
    int getM_kind() const { return m_kind; }

private:
    void bitmapLoader();
    void bitmapBackgroundTileLoader();

    std::string m_fileName;
    Ptr<Sprite> m_sprite;
    int m_kind = kEmpty;
};
