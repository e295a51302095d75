/*
 * Turns a recipe's reward into a picture and builds the question asked before crafting.
 * craftPicture chooses folder and file by the kind of reward, makeCraftPicture fits that picture
 * into a box, and askAboutCraft puts it on an alert with name and price.
 */
#include "screens/recipes/CraftThing.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/recipes/CraftDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopup.h"

CraftPicture craftPicture(const CraftRecipeData& recipe) {
    switch (recipe.rewardKind) {
        case CraftRecipeData::kEquipment: return {"/Icon_Resources/Recipe", recipe.imageName};
        case CraftRecipeData::kFurniture:
            // The file follows from the reward's number: 12 gives FurnitureIcon12.png.
            return {"/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", recipe.reward)};
        case CraftRecipeData::kMercenary: {
            const auto* fighter = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(recipe.reward);
            // An unknown fighter gives an empty file name, which makeCraftPicture turns into null.
            return {"/Icon_Resources/Mercenary_thumb", fighter ? fighter->thumb : ""};
        }
        default: return {};
    }
}

Node* makeCraftPicture(const CraftRecipeData& recipe, Size box) {
    constexpr Size kFurniture{117.5f, 89};  // pictures of furniture are wide
    const CraftPicture picture = craftPicture(recipe);
    if (picture.file.empty()) return nullptr;
    const bool isWide = recipe.rewardKind == CraftRecipeData::kFurniture;
    const float side = std::min(box.width, box.height);
    // The smaller ratio keeps the whole picture inside. In a box of 88 by 66 the ratios are 0.749
    // and 0.742, so furniture becomes about 87 by 66, while other things get a square of 66.
    const float scale = std::min(box.width / kFurniture.width, box.height / kFurniture.height);
    return KivoUtility::createDownloadSprite(
        picture.folder, picture.file,
        isWide ? Size{kFurniture.width * scale, kFurniture.height * scale} : Size{side, side}, {0.5f, 0.5f});
}

// The price is only shown here; whether the player can pay, and the paying, are left to the
// callback. The no button has no callback, so a refusal isn't reported.
void askAboutCraft(const CraftRecipeData& recipe, const std::string& question, const Cost& cost, Callback<> yes) {
    auto* popup = CommonAlertPopup::create()
                      ->setMessage(question, {0.5f, 0.35f})
                      ->setPositiveButton({yes.target(), [yes] { yes(); }})
                      ->setNegativeButton({})
                      ->show(nullptr, Z::top - 1);
    addText(popup, MakeStr("[ %s ]", recipe.name), part(0.5, 0.86),
            {.size = 14, .color = {248, 209, 143, 255}, .outline = 1, .outlineColor = {66, 35, 18, 255}});
    put(makeCraftPicture(recipe, {88, 66}), popup, part(0.5, 0.64));
    addCost(popup, cost, part(0.5, 0.46), {.size = 12});
}
