/*
 * Shows what a recipe set brings and, when the set is whole, asks the server to hand it over. The
 * constructor picks a layout, createControl fills its elements by id, and onSelectYes sends the
 * claim and closes. furnitureOf and recipeOf give null unless the reward is of their kind, so the
 * rest of the code branches on those pointers rather than on the reward type. addSetReward stands
 * outside the class and draws the reward's picture for other screens, too.
 */
#include "screens/decoration/PopupCollection.h"

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/staff/CostumeManager.h"
#include "engine/Action.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/FurnitureIcon.h"

namespace act = engine::act;

namespace {

constexpr Color kBrown{70, 43, 27, 255};

// The number in set.reward means something only together with rewardType, which names the table to
// search. Null therefore stands for two cases, a reward of another kind and an item that the table
// lacks, and callers treat both alike.
const FurnitureData* furnitureOf(const RecipeSetData& set) {
    return set.rewardType == RecipeSetData::kFurniture ? FurnituresManager::getInstance()->getItemByID(set.reward)
                                                       : nullptr;
}

const RecipeData* recipeOf(const RecipeSetData& set) {
    return set.rewardType == RecipeSetData::kRecipe
               ? RecipeManager::getInstance()->getItemByID(set.reward, set.isOfGroups)
               : nullptr;
}

Node* addRecipe(Node* parent, const RecipeData& recipe, float size, Place place) {
    return put(
        KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", recipe.imageName, {size, size}, {0.5f, 0.5f}),
        parent, place);
}

// The light behind a reward that waits trembles, and swells with it.
void addLight(Node* box) {
    // One round is 3 turns, a swelling, 5 turns, a shrinking and 4 turns: 14 steps of 0.1, or 1.4,
    // and five rounds last 7.
    constexpr float kStep = 0.1f;
    constexpr int kTimes = 5;
    Sprite* light = addPicture(box, "UI_Resources_Q/Image_Collection/collection_dish_reward_effect", part(0.5, 0.5));
    if (!light) return;
    std::vector<engine::Action*> steps;
    // The angles are absolute, not added to one another, and the steps run one after the other in
    // the order in which they are pushed.
    const auto turn = [&](std::initializer_list<float> angles) {
        for (const float angle : angles) steps.push_back(act::rotateTo(kStep, angle));
    };
    turn({-15, 13, -11});
    steps.push_back(act::scaleTo(kStep, 1.3f));
    turn({-7, 5, -3, 1, 1});
    steps.push_back(act::scaleTo(kStep, 1));
    // The first 0 brings the light back from 1 to upright and the other three hold it there as a
    // pause. With the scale back at 1 as well, the next round starts without a jump.
    turn({0, 0, 0, 0});
    light->run(act::repeat(act::sequence(steps), kTimes));
}

}  // namespace

// At most one of the three lookups can succeed, as each tests the reward type first. A furniture
// set with an unknown item thus falls through the other two and ends in null, and so does a set
// with a reward of a fourth kind.
Node* addSetReward(Node* parent, const RecipeSetData& set, float size, Place place) {
    if (const FurnitureData* item = furnitureOf(set))
        return addFurnitureIcon(parent, item->imageNum, item->frames, item->frameTime, size, place);
    if (const RecipeData* recipe = recipeOf(set)) return addRecipe(parent, *recipe, size, place);
    const CostumeData* piece =
        set.rewardType == RecipeSetData::kClothes ? CostumeManager::getInstance()->getItemByID(set.reward) : nullptr;
    return piece ? put(KivoUtility::createDownloadSprite("/Icon_Resources/Costume", piece->fileName, {size, size},
                                                         {0.5f, 0.5f}),
                       parent, place)
                 : nullptr;
}

// Both members are set before load, because building the controls reads them. The popup keeps a
// reference to the set, so the row must outlive it. A furniture reward that its table lacks gets
// the second layout, like recipes and clothes.
PopupCollection::PopupCollection(const RecipeSetData& set, bool isWhole) : m_set(set), m_isWhole(isWhole) {
    load(furnitureOf(set) ? "UI_Resources_brask/Xml/collection_pop1.xml" : "UI_Resources_brask/Xml/collection_pop.xml");
    setPositionCenter();
}

void PopupCollection::createControl(UIResource* r) {
    const FurnitureData* furniture = furnitureOf(m_set);
    const RecipeData* recipe = recipeOf(m_set);
    // The ids are compared as hashes because a switch needs integral constants; two cases with the
    // same hash would not compile.
    switch (hashStr(r->id)) {
        case hashStr("btn_yes"):
            addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupCollection::onSelectYes});
            break;
        case hashStr("btn_question"):
            // The button is made only for a recipe whose own set is known, which is also what
            // addLegend needs to fill the box. The box is looked up at the tap, so it doesn't
            // matter which of the two elements the layout brings first.
            if (recipe && RecipeSetManager::getInstance()->getItemByID(recipe->setNum))
                makeButton(r, {this, [this] {
                                   if (Node* box = element("bg_setbox")) box->setVisible(!box->isVisible());
                               }}, this);
            break;
        case hashStr("bg_recipe_box"):
            if (Sprite* box = createSprite("bg_recipe_box")) {
                // The light is added before the reward so that it lies behind it.
                if (m_isWhole) addLight(box);
                addSetReward(box, m_set, 76, part(0.5, 0.58));
                if (recipe)
                    addText(box, textOf("SCRIPT_POPUP_COLLECTION_COMMENT2"), part(0.5, 0.13),
                            {.size = 10, .color = kBrown, .maxWidth = 190});
            }
            break;
        case hashStr("bg_ribbon"):
            addText(createSprite("bg_ribbon"), recipe ? recipe->name : m_set.name, part(0.5, 0.6),
                    {.color = kBrown, .maxWidth = 150});
            break;
        case hashStr("lb_reward"):
            // Clothes, and rewards that weren't found, leave this element out altogether. Past
            // this line one of the two pointers is set, so recipe can be followed whenever
            // furniture is null.
            if (!furniture && !recipe) break;
            addText(createSprite("lb_reward"),
                    furniture ? MakeStr("+%d", furniture->popPoints) : KivoUtility::getPriceString(recipe->price),
                    part(0.66, 0.5), {.color = engine::kWhite, .maxWidth = 60});
            break;
        case hashStr("bg_setbox"):
            if (Sprite* box = createSprite("bg_setbox", false)) addLegend(box);
            break;
        default: createSprite(r->id.c_str());
    }
}

// The set to which the new recipe belongs: some of its members are rewards of other sets, too.
void PopupCollection::addLegend(Node* box) {
    // These are the centres of the five members from left to right. The loop takes its length from
    // here and uses the same index for legend->recipes, so a sixth place would need a sixth recipe
    // in each set.
    constexpr double kPlaces[] = {35, 89, 145, 203, 260};
    const auto* sets = RecipeSetManager::getInstance();
    const RecipeData* reward = recipeOf(m_set);
    // This is the set that the rewarded recipe is itself a member of, not m_set, which only gives
    // it away.
    const RecipeSetData* legend = reward ? sets->getItemByID(reward->setNum) : nullptr;
    if (!legend) return;
    addText(box, legend->name, part(0.5, 0.88), {.color = kBrown, .maxWidth = 200});
    for (size_t i = 0; i < std::size(kPlaces); ++i) {
        const RecipeData* member = RecipeManager::getInstance()->getItemByID(legend->recipes[i], legend->isOfGroups);
        // Looks for the set that has this member as its reward. A member of group 4 is sought by
        // 4, while one with group 0 and number 501 is sought by 501.
        const RecipeSetData* source =
            member ? sets->getItemByRewardRcId(member->group >= 1 ? member->group : member->recipeNum) : nullptr;
        // Comparing pointers is enough, as both come from RecipeManager. The mark goes in before
        // the recipe's picture, to lie beneath it, and before the test of the source, so it shows
        // even for a member that no set brings.
        if (member == reward)
            addPicture(box, "UI_Resources_Q/Image_Collection/popup_collection_question_select",
                       points(kPlaces[i], 46.5));
        if (!source) continue;
        // Once the player has begun the source set, the member's name appears; until then a hint
        // in green names the set that leads to it.
        const bool isBegun = RecipeSetInven::getInstance()->getRecipeSet(source->setNum);
        addText(box, isBegun ? member->name : textOf("SCRIPT_POPUP_COLLECTION_COMMENT3", source->name),
                points(kPlaces[i], 19),
                {.size = 9, .color = isBegun ? kBrown : Color{71, 103, 59, 255}, .maxWidth = 56, .anchor = {0.5f, 0}});
        addRecipe(box, *member, 33, points(kPlaces[i], 46.5));
    }
}

void PopupCollection::onSelectYes() {
    // For a set that isn't whole the button only closes the popup, and no claim is sent.
    if (m_isWhole) KivoSendDataRecipe::callRecipeReward(m_set.setNum, m_set.rewardType);
    BackToGamePlay();
}

namespace {

// Gives null instead of a popup when the table has no such set.
Node* openReward(int set, bool isWhole) {
    const RecipeSetData* row = RecipeSetManager::getInstance()->getItemByID(set);
    return row ? openPopup(new PopupCollection(*row, isWhole)) : nullptr;
}
// The two stops cover both states: set 1 is whole, with the light and a claim on confirming, and
// set 3 is not.
TourStop furniture{"reward of a set", [] { return openReward(1, true); }};
TourStop waiting{"reward of a set to come", [] { return openReward(3, false); }};

}  // namespace
