// A piece that people work at or use. Most kinds have a row on the server, which tells the state they are in.
#pragma once

#include <cstdint>

#include "map/furniture/Furniture.h"

struct SavedPiece;

class FurnitureFunc : public Furniture {
public:
    // False for a piece that must have a row and has none.
    bool init(const Plan& plan) override NOT_BUILT(false);
    void moveByTile(int x, int y, bool withGroup, bool decorating) override NOT_BUILT();

    virtual void selectFurniture() {}              // a tap on it
    // Derives its state from the time and what it knows, and shows it; called three times a second.
    virtual void checkState() {}
    // What its row tells: when it is made, and when the server has saved it. A kind reads its state here.
    virtual void takeSaved(const SavedPiece& row) NOT_BUILT();

    // --- Its row
    int getKeyForDB() const { return m_key; }      // -1: not saved yet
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
    bool m_isInUse = false;                        // somebody is at it now: `m_workerCharacter`
    bool getM_isAccessible() const { return m_isAccessible; }  // there is room to use it
    void setM_isAccessible(bool on) { m_isAccessible = on; }
    int getClerkKey() const { return m_clerkKey; }  // the clerk assigned to it; -1: none
    void setClerkKey(int key) { m_clerkKey = key; }
    bool getIsHasOccupied() NOT_BUILT(false);      // somebody is on it; one answer for its whole group
    void setIsHasOccupied(bool on, bool both) NOT_BUILT();

    // --- Cells beside it. They lie on the side that it faces, or for clerks on the other one.
    IntPoint getPointOccupiedByClerk() const NOT_BUILT(m_tile);
    IntPoint getPointOccupiedByGuest() const NOT_BUILT(m_tile);
    IntPoint generatePointOccupied() const { return getPointOccupiedByGuest(); }
    IntPoint getOccupiedTilePointByDirection() NOT_BUILT(m_tile);   // in front of the main piece
    IntPoint getOccupiedSideTilePoint() NOT_BUILT(m_tile);          // and beside that
    IntPoint GetPointforGuest() NOT_BUILT(m_tile);                  // the main piece's own

protected:
    int m_key = -1;
    IntPoint m_savedCell{-1, -1};
    int64_t m_time = -1;
    bool m_isAccessible = true, m_hasOccupant = false;
    int m_clerkKey = -1;
};
