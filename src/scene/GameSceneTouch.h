// What a tap on the shop floor means. It is tried on balloons, people, care icons, the HUD's info areas, floor icons and
// furniture, in this order; whoever uses it ends the search.
#pragma once

#include "core/Engine.h"

class CStateBalloon;
class Furniture;
class GCharacter;
class GameScene;

class GameSceneTouch : public Ref {
public:
    explicit GameSceneTouch(GameScene* scene) : m_scene(scene) {}

    void touchBeganGameTouch(Point at);       // the piece under the finger may be moved in decoration mode
    void touchMovedGameTouch() { m_moved = true; }  // this is no tap any more
    bool touchEndedGameTouch(Point at);       // whether somebody used the tap
    void resetRelocateModeValue();            // no piece is selected

    bool isEnableTouchCare() const;
    bool isEnableTouchFurniture() const;

    // The box that a touch must hit, in points of the window.
    Rect boxOf(GCharacter& character) const;

    // --- People (GameSceneTouchPeople.cpp)
    bool onTouchCharacter(GCharacter* character);

    // --- Furniture (GameSceneTouchFurniture.cpp): the piece that is selected
    void onTouchFurnitureStand();
    void onTouchFurnitureBaking();
    void onTouchFurnitureSofa();
    void onTouchFurnitureTable();
    void onTouchFurnitureSis();
    void onTouchFurniturePlayZone();
    void onTouchFurnitureFire();
    void onTouchFurnitureTrain();
    void onTouchFurnitureOrderBoard();
    void onTouchFurnitureField();
    void onTouchFurnitureCounter();
    bool touchFriendCare();                   // the player cares for a friend's piece

private:
    GameScene* const m_scene;                 // it owns this
    bool m_moved = false;
};
