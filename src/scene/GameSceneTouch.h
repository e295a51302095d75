// What a tap on the shop floor means. It is tried on people's balloons, care icons, the HUD's info areas, floor icons,
// people and furniture, in this order; whoever uses it ends the search. People behind a floating sign leave the tap to
// it, and so does what grows on the farm to a piece before it.
#pragma once

#include "core/Engine.h"

class CIconCare;
class CStateBalloon;
class Furniture;
class GCharacter;
class GameScene;

class GameSceneTouch : public Ref {
public:
    explicit GameSceneTouch(GameScene* scene) : m_scene(scene) {}

    void touchBeganGameTouch(Point at);       // the piece under the finger may be moved in decoration mode
    bool touchEndedGameTouch(Point at, bool wasPull = false);  // whether somebody used the tap
    void resetRelocateModeValue();            // no piece is selected

    bool isSignAt(Point at) const;            // over a piece, or a helper's

    bool isEnableTouchCare() const;
    bool isEnableTouchFurniture() const;

    // The box that a touch must hit, in points of the window.
    Rect boxOf(GCharacter& character) const;
    bool isOnShownFloor(const GCharacter& character) const;  // or on the street

    // --- People (GameSceneTouchPeople.cpp)
    bool onTouchCharacter(GCharacter* character);

    bool useFurniture(Furniture& touched);    // selects it; whether a tap on it means anything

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
    bool tapPerson(GCharacter& character);
    bool tapBalloonOfPeople(Point at);
    bool tapPeople(Point at, const Furniture* front, bool last);  // those who come last, or all others
    CIconCare* careIconAt(Point at) const;
    bool isBehindOwnSign(const Furniture& piece, const Node& helper, Point at) const;
    bool tapCareIcon(CIconCare& icon);
    bool tapInfoArea(Point at);
    Furniture* pieceOfSign(Point at) const;
    Furniture* pieceOfIcon(Point at) const;   // over which an icon was tapped
    bool isBalloonHit(const Furniture& piece, Point at) const;
    bool isBodyHit(Furniture& piece, Point at) const;
    std::vector<Ptr<Furniture>> piecesAt(Point at) const;
    bool tapPiece(Furniture* picked);
    bool tapExtensionSign(const Furniture& sign);
    bool isHit(const CStateBalloon* balloon, Point at, bool onShownFloor) const;

    // --- What people do when they are tapped
    bool tapGuest(GCharacter& guest);
    bool tapClerk(GCharacter& clerk);
    bool tapPasserby(GCharacter& passerby);
    bool tapIntruder(GCharacter& intruder);
    bool tapMessenger(GCharacter& messenger);
    bool tapCar(GCharacter& car);
    bool tapChainClerk(GCharacter& clerk);
    bool tapOrderRider(GCharacter& rider);
    bool tapFarmWorker(GCharacter& worker);
    bool tapCrafter(GCharacter& crafter);
    void rewardParty(GCharacter& guest);
    void dropGold(const GCharacter& from, int gold, Point offset);

    // --- The selected piece; null for another class
    template <class T>
    T* selected() const;
    void dropReward(const Furniture& from, int gold, int exp);
    void openEmployees(int job, int furnitureKey);

    GameScene* const m_scene;                 // it owns this
};
