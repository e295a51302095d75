// Heroes whom the player can take into his deck. A tap tells the room.
#pragma once

#include "data/mercenary/sMERCENARY.h"
#include "ui/lists/PopupCell.h"

class UIArenaWaitRoomDP : public PopupCell {
public:
    static constexpr Size kCell{84.5f, 84.5f};

    UIArenaWaitRoomDP(UIBasePopup* room, int hero) : PopupCell(room, ""), m_hero(hero) {}
    int hero() const { return m_hero; }           // sMERCENARY::localIndex
    void setSelected(bool selected);
    bool getSelected() const { return m_isSelected; }

    void loadSprite() override;
    void removeSprites() override;
    bool touchEndedWithLocation(Point at) override;

protected:
    virtual bool isFavoured() const { return false; }

private:
    const int m_hero;
    bool m_isSelected = false;
    Ptr<Node> m_mark;
};

// In a daily dungeon some are stronger, and some may not go.
class UIDailyDungeonWaitRoomDP : public UIArenaWaitRoomDP {
public:
    using UIArenaWaitRoomDP::UIArenaWaitRoomDP;
    void onBuffIcon() { m_isFavoured = true; }
    void onLockIcon() { m_isLocked = true; }

    void loadSprite() override;
    bool touchEndedWithLocation(Point at) override {
        return !m_isLocked && UIArenaWaitRoomDP::touchEndedWithLocation(at);
    }

private:
    bool isFavoured() const override { return m_isFavoured; }

    bool m_isFavoured = false, m_isLocked = false;
};
