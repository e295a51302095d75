// What decoration mode does after each decision of the player: the ring's buttons, and the answers to its questions.
#pragma once

#include "core/Engine.h"
#include "screens/decoration/GameSceneDeco.h"

class GameSceneDecoProcess : public Ref {
public:
    explicit GameSceneDecoProcess(GameSceneDeco& deco) : m_deco(deco) {}

    void processAfterCancelButton(bool backToShop);
    void processAfterSelectButton(bool forced);  // done; forced for the guided tutorial
    void processAfterRotateButton();
    void processAfterKeepButton();               // into the inventory, if it can go there
    void processAllBatchButton();                // the whole floor
    void processAfterSellButton() { showYesNoPopup(GameSceneDeco::kSell); }

    void showYesNoPopup(GameSceneDeco::Action action);
    void processPopupSelectYes();
    void processItemToInven();
    void processItemFromInven();
    bool isMovedSelectedFurniture() const;

    // What an action costs; a whole floor or all walls cost as often as there are cells.
    int countOf(GameSceneDeco::Action action) const;

private:
    void settle(Furniture& piece);               // it stays where it is
    int replaceOldOnes(Furniture& piece);        // answers the type of a replaced one, or 0
    void closeWallBehind(const Furniture& door);
    void showPopularity(const Furniture& piece, int replacedType);
    bool refuseToKeep(Furniture& piece);         // says why
    bool askBeforeKeeping(Furniture& piece);
    bool pay(int count);
    void takeBackPreview();

    GameSceneDeco& m_deco;                       // owns it
};
