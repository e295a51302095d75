// What the state machines of the people share: animations by direction, how long they take, and the ways from stand to
// stand.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/Engine.h"
#include "map/people/FSM.h"

class FurnitureFuncStand;
class GCharacter;

// A part of a way through the shop: from the place before to a stand.
struct PATH_STAND {
    int stand = -1;              // its object id
    int face = -1;               // how one stands there, 0 to 7
    std::vector<IntPoint> path;  // from the stand back to the place before
};

class FSMUtil {
public:
    static Ptr<FSM> getFSM(eAI_TYPE type, NpcAI& ai);
    static eAI_TYPE getMachineType(int npcType, int job);

    static bool isDelayTimeOut(const GCharacter& character);  // he need not wait any more
    static void setCommonOccupyFree(GCharacter& character);   // he leaves all furniture

    // --- Animations. Each has five forms, for the ways one can face (0 to 7); loops 0 plays it once, -1 for ever.
    static void setAnimationByDirection(GCharacter* character, int action, int loops);
    static void setAnimationByDirectionForDragon(GCharacter* character, int action);
    static int getFlipCharByOccupyPos(int face);  // -1: he is drawn mirrored
    // Of a making step (a type of WorkCommand, 0 to 8) at a production piece; -1 for another piece or type.
    static int getAnimationMake(int furnitureKind, int commandType);
    static int getAnimationTimeMake(int furnitureKind, int commandType);  // milliseconds

    // --- Ways from stand to stand (FSMUtilShopping.cpp); up to three, one beginning at each stand near the entrance.
    static void initPathData();                                            // forgets them
    static void updatePathShopping();                                      // plans them anew
    static const std::vector<PATH_STAND>* getArrPathShopping(int number);  // null without any
    static int getArrPathTypeRandom();                                     // the number of one of them
};
