// A piece of furniture on the shop map: a door, a wall, a counter, a farm plot, a tree of the street.
//
// A piece larger than a cell is a group: one object for each cell, led by the main piece.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "data/furniture/FurnitureKind.h"
#include "map/GameObject.h"
#include "map/IntPoint.h"
#include "map/KivoSpriteMap.h"

namespace engine {
class Action;
}

class CkivoCharacter;
struct FurnitureData;

enum class TileColor { unusable = 0, usable = 1 };  // of the sign tile under a piece in decoration mode

class Furniture : public GameObject {
public:
    static constexpr int kGroupCells = 36;

    // What a new piece is made of.
    struct Plan {
        int id = -1;
        std::string name{};  // of its picture: "Furniture", a number and perhaps a letter
        int kind = 0, type = -1, x = 0, y = 0, size = 1;
        bool flipped = false;
        float scale = 1;
        int floor = 0;
    };

    ~Furniture() override;
    virtual bool init(const Plan& plan);
    bool init(bool isOffMap) { return m_isOffMap = isOffMap, true; }  // stands for no item

    // --- What it is
    int getM_objectID() const { return m_objectID; }
    const std::string& name() const { return m_name; }
    int imageNumber() const { return m_imageNumber; }
    int getKind() const { return m_kind; }
    void changeKind(int kind) { m_kind = kind; }
    int getSubKind() const { return m_subKind; }
    int getType() const { return m_type; }  // its item
    int getM_type() const { return m_type; }
    int getSize() const { return m_size; }                         // 1, 2, or columns * 10 + rows
    int columns() const { return m_size > 10 ? m_size / 10 : 1; }  // of a grid
    int rows() const { return m_size > 10 ? m_size % 10 : 1; }
    float getM_scale() const { return m_scale; }
    bool getNoCapa() const;  // does not count towards the limits

    // --- Where it stands
    int getM_tileX() const { return m_tile.x; }
    int getM_tileY() const { return m_tile.y; }
    IntPoint tile() const { return m_tile; }
    void setM_tileX(int x) { m_tile.x = x; }
    void setM_tileY(int y) { m_tile.y = y; }
    int getM_floor() const { return m_floor; }
    void setM_floor(int floor) {
        m_floor = floor;
        if (m_sprite) m_sprite->setM_floor(floor);
    }
    int orderOnCell() const override { return m_tileSlot; }
    int m_tileSlot = 0;              // its place on the cell; kept by the map
    bool m_isHiddenByFocus = false;  // another floor is looked at
    bool m_isOffMap = false;
    bool m_isDrawnByCharacter = false;  // its own sprite is hidden meanwhile

    // With `withGroup` all its pieces move along; `decorating` puts it where decoration mode keeps what it moves.
    virtual void moveByTile(int x, int y, bool withGroup, bool decorating);
    int getDirection() const { return m_direction; }  // 0 to 3; 1 and 3 are drawn mirrored
    void setDirection(int direction) {
        m_direction = direction;
        m_flipX = direction == 1 || direction == 3;
    }
    void setDirectionForDeco(int direction);  // of its whole group
    virtual void rotateByDirectionValue();    // shows the direction that was set
    int getMaxDirectionCnt() const;
    bool getM_flipX() const { return m_flipX; }

    // --- Its group
    bool isMainFurniture() const { return m_isMain; }
    int getMainFurniture() const { return m_mainId; }  // -1 on the main piece
    void setMainFurniture(int id) { m_mainId = id, m_isMain = false; }
    int getSubFurniture() const { return m_partnerId; }  // of a piece of size 2
    void setSubFurniture(int id) { m_partnerId = id, m_isMain = true; }
    int getSubFurniture(int index) const { return index >= 0 && index < kGroupCells ? m_group[index] : -1; }
    void setSubFurniture(int id, int index) {
        if (index >= 0 && index < kGroupCells) m_group[index] = id;
        m_isMain = true;
    }
    // The other piece of two; of a larger group the main piece, and null on that one itself.
    Furniture* getLinkedFurniture() const;
    const Furniture* mainPiece() const;
    Furniture* mainPiece() { return const_cast<Furniture*>(std::as_const(*this).mainPiece()); }  // null when it is gone
    std::vector<Furniture*> group();  // every piece of it, the main one first
    // The partner's cell beside the main piece of two; for directions 0 and 1.
    std::optional<IntPoint> getSubTilePointByDirection() const;

    // --- How it looks; without a picture it has no sprite
    KivoSpriteMap* getM_sprite() const { return m_sprite; }
    void playAni(bool play);                                            // from its first frame; a door opens once
    int frameCount() const { return m_frameCount; }                     // 0: a still picture
    engine::Action* getM_animateDoor() const { return m_animateDoor; }  // plays its frames once
    void makeSignTileForDeco(int index);
    void setVisibleSignTile(TileColor color, bool visible);
    void hideSignTile();
    Sprite* getSignSprite(int index) const { return index == 0 || index == 1 ? m_sign[index].get() : nullptr; }

    // --- Walls and doors
    void setTextureForWallBehindDoor(int doorId);  // cuts the door's opening out of the wall
    void restoreTextureForOriginalWall();
    void setVisibilityAroundWallByMove(int x, int y);
    void setTextureWallByMove(int x, int y);
    void rotateWallDecoByMove(int x, int y);

    int m_workerCharacter = -1;  // the character bound to it
    bool getM_bOccupied() const { return m_isOccupied; }
    void setM_bOccupied(bool on) { m_isOccupied = on; }
    int getM_dVfxId() const { return m_dVfxId; }  // a bird, say, that sits on it; -1: none
    void setM_dVfxId(int id) { m_dVfxId = id; }

    // --- Depth
    int getIso_Y() override { return m_isOffMap ? 0 : m_tile.y; }
    GameIsoSprite* getIso_Sprite() override { return m_sprite; }
    eObjectType getObjectType() override;
    Point getTilePos() override { return m_isOffMap ? Point() : m_tile.point(); }

protected:
    Texture* downloadedPicture(const std::string& name) const;  // null when it is missing
    void setFrames(Texture* texture);                           // its frames side by side

    const FurnitureData* m_item = nullptr;  // its row of the catalogue
    Ptr<KivoSpriteMap> m_sprite;
    int m_objectID = -1, m_imageNumber = 0, m_kind = 0, m_subKind = 0, m_type = -1, m_size = 1, m_floor = 0;
    std::string m_name;
    IntPoint m_tile;
    int m_direction = 0;
    bool m_flipX = false, m_isMain = true, m_isOccupied = false;
    float m_scale = 1;
    int m_partnerId = -1, m_mainId = -1;
    std::array<int, kGroupCells> m_group = [] {
        std::array<int, kGroupCells> none;
        none.fill(-1);
        return none;
    }();
    int m_frameCount = 0, m_dVfxId = -1;
    Ptr<engine::Frame> m_firstFrame;
    Ptr<engine::Action> m_animateDoor, m_looping;

private:
    bool facesFourWays() const;
    void loadPicture();
    void showPicture(const std::string& name);
    void showReverse(int direction);
    void flipSpriteByDirection();
    void addEffects();
    void setVfxPosition();

    Ptr<Sprite> m_sign[2];
    Ptr<Texture> m_wallTexture;                  // of a wall that a door has cut
    std::vector<Ptr<CkivoCharacter>> m_effects;  // play on its sprite
};
