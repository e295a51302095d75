// The two buttons over a machine whose goods are done: take them, or put them on a stand.
//
// Rests: no item of the shop makes such a machine at present.
#include "commands/recipes/KivoSendDataStand.h"
#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/people/BakingManager.h"
#include "map/people/SellingManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/staff/ClerkInven.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

namespace {

namespace act = engine::act;
constexpr Color kGrey{127, 127, 127, 255};

// Pops out of its corner, then beats about its middle.
void popAndBeat(Node* button) {
    // Half size first, then past the mark to 1.08, back to 0.96 and to rest at exactly 1. That
    // takes 0.4 s, and the beat starts 0.5 s later.
    button->setScale(0.5f);
    button->run(act::sequence({act::scaleTo(0.15f, 1.08f), act::scaleTo(0.15f, 0.96f), act::scaleTo(0.1f, 1),
                               act::delay(0.5f), act::call({button, [button] {
                                   // The buttons come in anchored at a corner and would beat about
                                   // it. Moving only the anchor would make the picture jump, so
                                   // the position shifts by size times the change of anchor. A 40
                                   // by 40 button anchored at {0, 1} moves by 20 and -20. The
                                   // unscaled size will do, because the scale is 1 by now.
                                   const Point middle{0.5f, 0.5f}, moved = middle - button->anchor();
                                   button->setPosition(button->position() + Point{button->size().width * moved.x,
                                                                                  button->size().height * moved.y});
                                   button->setAnchor(middle);
                                   button->run(
                                       act::forever(act::sequence({act::sineInOut(act::scaleTo(0.8f, 1.05f)),
                                                                   act::sineInOut(act::scaleTo(0.8f, 0.95f))})));
                               }})}));
}

// The cast gives null for a piece that is no machine, so callers must test the result before use.
FurnitureFuncMake* machineOf(int objectId) {
    return dynamic_cast<FurnitureFuncMake*>(CFurnitureMng::sharedMng()->getFurniture(objectId));
}

}  // namespace

// The buttons become children of the balloon's picture and share its place. Their handlers keep
// the object id, not the pointer, and look the machine up again when clicked.
void GameScene::openBakingSelectBubble(FurnitureFuncMake* machine) {
    constexpr int kFrontMost = 2147483646, kRecipe = 6;  // a kind of goods
    const CStateBalloon* balloon =
        CIconFunitureMakeMng::sharedMng()->getIconRecipeByFurnitureId(machine->getM_objectID());
    Sprite* picture = balloon ? balloon->picture() : nullptr;
    // One child is the icon at most. Two or more mean the buttons are already there, so a second
    // call adds none.
    if (!picture || picture->children().size() > 1) return;
    picture->setColor(kGrey);
    if (!picture->children().empty())
        if (auto* icon = dynamic_cast<cKivoIcon*>(picture->children().front().get())) {
            // A running action would keep the icon moving while it is greyed out behind the
            // buttons.
            icon->stopActions();
            icon->setColor(kGrey);
        }
    picture->setZ(kFrontMost);

    engine::Button* take = KivoUtility::buttonWithFile("UI_Resources_Q/Image_Legacy/make1_icon.png");
    engine::Button* display = KivoUtility::buttonWithFile("UI_Resources_Q/Image_Legacy/make2_icon.png");
    if (!take || !display) return;
    const int id = machine->getM_objectID();
    take->setAnchor({0, 1});
    // The upper left corner of this button lies 11 points inside the picture's lower right corner,
    // and the other one mirrors it at the left. With a picture 80 wide, the corners are at x 69
    // and x 11.
    take->setPosition(picture->size().width - 11, 11);
    take->onClick({this, [this, id] { takeBaked(id); }});
    // A third picture marks the button when an open mission asks for just this recipe.
    if (FournitureMissionDataManager::getInstance()->isNeedItem(kRecipe, machine->recipeId()))
        addPicture(take, "UI_Resources_Q/Image_Legacy/make3_icon.png", points(48, 8));
    display->setAnchor({1, 1});
    display->setPosition(11, 11);
    display->onClick({this, [this, id] { displayBaked(id); }});
    for (engine::Button* button : {take, display}) {
        picture->add(button);
        popAndBeat(button);
    }
}

void GameScene::takeBaked(int objectId) {
    const FurnitureFuncMake* machine = machineOf(objectId);
    if (!machine) return;
    // Room is asked for the whole batch before anything is sent; without it the goods stay in the
    // machine.
    if (!InventoryItemDataManager::getInstance()->checkCanRecipeTake(machine->recipeId(), machine->getMakeCntForDB()))
        return tell(textOf("POPUP_MENT_NEED_MORE_INVEN"));
    // The rate belongs to the clerk noted on the machine as maker, not to one who is chosen now.
    const int more =
        ClerkInven::getInstance()->getClerkBuffRate(NpcWorkSkillData::kMoreExp, machine->getMakeNpcIDForDB());
    KivoSendDataStand::callFuncRecipeTake(machine->getKeyForDB(), objectId, more, false);
}

void GameScene::displayBaked(int objectId) {
    FurnitureFuncMake* machine = machineOf(objectId);
    if (!machine) return;
    const auto* baking = BakingManager::getInstance();
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(machine->recipeId());
    // A recipe that is not found counts as kind -1, so the null pointer is not followed.
    const int standKind = BakingManager::getStandKindByRecipeKind(recipe ? recipe->kind : -1);
    // Two questions in this order, so that the player hears the right reason: first whether any
    // stand of this kind is free, then whether one can hold the full count.
    if (!baking->haveEmptyStandFurniture(standKind)) return tell(textOf("STR_POPUP_ONE_TEXT_NO_EMPTY_STAND"));
    if (!baking->haveEmptyStandFurniture(standKind, machine->getMakeCntForDB()))
        return tell(textOf("STR_POPUP_ONE_TEXT_NO_EMPTY_STAND_CAPA"));
    SellingManager::getInstance()->collect_processBaking(machine);
}
