// A piece that people work at or use. Most kinds have a row on the server, which tells the state they are in.
#pragma once

#include <cstdint>
#include <optional>

#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/Furniture.h"

struct SavedPiece;

class FurnitureFunc : public Furniture {
public:
    bool init(const Plan& plan) override;
    void moveByTile(int x, int y, bool withGroup, bool decorating) override;

    virtual void selectFurniture() {}  // a tap on it
    // Derives its state from the time and what it knows, and shows it; called three times a second.
    virtual void checkState() {}
    // What its row tells: when it is made, and when the server has saved it. A kind reads its state here.
    virtual void takeSaved(const SavedPiece& row);

    // --- Its row
    int getKeyForDB() const { return m_key; }  // -1: not saved yet
    void setKeyForDB(int key) { m_key = key; }
    int getPosXForDB() const { return m_savedCell.x; }
    int getPosYForDB() const { return m_savedCell.y; }
    void setPosXForDB(int x) { m_savedCell.x = x; }
    void setPosYForDB(int y) { m_savedCell.y = y; }
    int64_t getTimeForDB() const { return m_time; }  // when what it does ends; -1: nothing does
    void setTimeForDB(int64_t time) { m_time = time; }
    virtual int getRemainCntForDB() const { return -1; }
    virtual void setRemainCntForDB(int count) {}

    // --- Who works at it
    bool m_isInUse = false;                                    // somebody is at it now: `m_workerCharacter`
    bool getM_isAccessible() const { return m_isAccessible; }  // there is room to use it
    void setM_isAccessible(bool on) { m_isAccessible = on; }
    int getClerkKey() const { return m_clerkKey; }  // the clerk assigned to it; -1: none
    void setClerkKey(int key) { m_clerkKey = key; }
    bool getIsHasOccupied() const;  // somebody is on it; one answer for its whole group
    void setIsHasOccupied(bool on, bool both);

    // --- Cells beside it. They lie on the side that it faces, or for clerks on the other one.
    IntPoint getPointOccupiedByClerk() const;
    IntPoint getPointOccupiedByGuest() const;
    IntPoint generatePointOccupied() const { return getPointOccupiedByGuest(); }
    std::optional<IntPoint> getOccupiedTilePointByDirection()
        const;                                                 // in front of the main piece; for directions 0 and 1
    std::optional<IntPoint> getOccupiedSideTilePoint() const;  // and beside that
    IntPoint GetPointforGuest() const;                         // the main piece's own

    // The row of a piece that has not been saved yet, or null.
    SavedPiece* unsavedRow() const;

protected:
    int m_key = -1;
    IntPoint m_savedCell{-1, -1};
    int64_t m_time = -1;
    bool m_hasRow = false;  // it had one when it was made
    bool m_isAccessible = true, m_hasOccupant = false;
    int m_clerkKey = -1;

private:
    std::optional<IntPoint> besideMain(TileDirection facingLeft, TileDirection facingRight) const;
};
