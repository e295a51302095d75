// The decoration shop.
#pragma once

#include "core/KivoUtility.h"
#include "map/decoration/GameSceneDeco.h"
#include "scene/GameScene.h"
#include "ui/NotBuiltScreen.h"

class UIDecoShop : public NotBuiltScreen {
public:
    UIDecoShop() : NotBuiltScreen("UIDecoShop") {
        GameScene* floor = KivoUtility::getGameScenePtr();
        setEndListener({floor, [floor] {  // the shop opens again, too
                            if (GameSceneDeco* mode = floor->getM_gameDeco()) mode->exitDecoMode();
                        }});
    }
    void onInit(int tab) NOT_BUILT();                     // below 0: the usual one
    void onInitByFurnitureKind(int kind) NOT_BUILT();
    void initGuideTutorial() NOT_BUILT();
    int mode() const NOT_BUILT(0);
    void processForShopExtend(int level) NOT_BUILT();     // the map grows, before the server knows
    void processForFarmExtend(int level) NOT_BUILT();
};
