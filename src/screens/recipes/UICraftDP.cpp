/*
 * Draws one recipe card and lets the player learn or make the recipe from it. The constructor
 * settles the card's state once, from gold, fame, level, free slots and materials. The layout's
 * controls then pass through createControl, where that state decides which buttons appear;
 * controls numbered 1 to 3 go on to createMaterial. Learning and making check the gold again, ask
 * the player, and then send a command with the recipe's number. The details box and the material
 * bubbles are made hidden, and taps show or hide them.
 */
#include "screens/recipes/UICraftDP.h"

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Widget.h"
#include "screens/dialogs/Offers.h"
#include "screens/heroes/PopupDictionaryMercInfo.h"
#include "screens/recipes/CraftThing.h"
#include "screens/recipes/MaterialSource.h"
#include "screens/recipes/UICraft.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/recipes/CraftDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/StatList.h"

namespace {

constexpr Color kBrown{57, 32, 12, 255}, kRed{255, 0, 0, 255};
// Places for materials on a card. It bounds the loops over places 0 to 2, which index the recipe's
// materials, quantities and materialKinds alike.
constexpr int kMaterials = 3;

const KivoGameData& player() {
    return *KivoGameData::sharedData();
}

// A recipe without a level is for nobody.
bool isTooYoungFor(const CraftRecipeData& recipe) {
    // A negative limit bars any level. With a limit of 5, level 4 is too young and level 5 is not.
    return recipe.limitLevel < 0 || player().getM_level() < recipe.limitLevel;
}

// Places count from 0 but the ids in the layout from 1, so place 0 has the bubble mtrlbubble1.
// createControl takes the 1 off again.
std::string bubbleId(int place) {
    return "mtrlbubble" + std::to_string(place + 1);
}

}  // namespace

// m_recipe is declared before m_state, so checkDpState can already read it here; with the two
// members swapped it would read an unset reference. The recipe is held by reference and must
// outlive the card.
UICraftDP::UICraftDP(UICraft& workshop, const CraftRecipeData& recipe)
    : PopupCell(&workshop, "UI_Resources_Q/Xml/craft_list1.xml"), m_recipe(recipe), m_state(checkDpState()) {}

// The first obstacle found decides the state. An unlearned recipe ends as locked or learnable, and
// its slots and materials are not looked at. For a learned one the slot goes before the materials,
// so a player who lacks both gets noSlot. The making price plays no part here; onBtnMake checks
// it.
UICraftDP::State UICraftDP::checkDpState() const {
    const auto* crafts = CraftDataManager::getInstance();
    if (!crafts->canMakeCraftRecipeByID(m_recipe.number)) {
        const bool isLocked = player().getM_gold() < m_recipe.learnGold || player().getFame() < m_recipe.limitFame ||
                              isTooYoungFor(m_recipe);
        return isLocked ? State::locked : State::learnable;
    }
    if (crafts->getUseableCraftSlotNumber() < 1) return State::noSlot;
    for (int i = 0; i < kMaterials; ++i)
        if (need(i).isShort()) return State::lacksMaterial;
    return State::makeable;
}

// The three arrays run in parallel: one index gives the id, the quantity and the kind of the same
// material. The place must lie within 0 to 2.
MaterialNeed UICraftDP::need(int place) const {
    const auto i = static_cast<size_t>(place);
    return {{m_recipe.materials[i], m_recipe.quantities[i]}, m_recipe.materialKinds[i]};
}

// Gives one reason even when several hold. For a locked recipe the level goes before fame and fame
// before gold, so the gold text is reached once the other two limits are met.
std::string UICraftDP::lacking() const {
    if (m_state == State::noSlot) return textOf("SCRIPT_STR_NOT_ENOUGH_SLOT");
    if (m_state != State::locked) return textOf("SCRIPT_STR_NOT_ENOUGH_ITEM");
    if (isTooYoungFor(m_recipe)) return textOf("SCRIPT_STR_NOT_ENOUGH_LEVEL");
    if (player().getFame() < m_recipe.limitFame) return textOf("SCRIPT_STR_NOT_ENOUGH_FAME");
    return textOf("SCRIPT_STR_NEED_MORE_GOLD_S", KivoUtility::getPriceString(m_recipe.learnGold));
}

// If the layout fails to load, nothing is added and the caller gets false. The thing's picture and
// the text of its name are not controls of the layout, so they are put straight on the card.
bool UICraftDP::load(const char* layout) {
    if (!PopupCell::load(layout)) return false;
    put(makeCraftPicture(m_recipe, {117.5f, 85}), this, part(0.5, 0.5));
    addText(this, m_recipe.name, points(62.75, 237), {.size = 9, .color = {253, 233, 188, 255}, .maxWidth = 112});
    return true;
}

void UICraftDP::createMaterial(UIResource* r, int place) {
    const MaterialNeed material = need(place);
    // A recipe may use fewer than three materials. An unused place gets no controls at all, and
    // showBubble passes over the ids that it cannot find.
    if (material.needed < 1) return;
    switch (hashStr(r->name())) {
        case hashStr("mtrlbg"):
            // The handler captures the place and not the material, which is a local and gone by
            // the time of a tap.
            put(material.icon(35.4f), addButton(r, {this, [this, place] { showBubble(place); }}, false),
                part(0.5, 0.5));
            break;
        case hashStr("mtrlcntbg"):
            addText(createSprite(r->id.c_str()), material.text(), part(0.5, 0.5),
                    {.size = 8,
                     .color = material.isShort() ? kMissingMaterial : Color{227, 209, 163, 255},
                     .maxWidth = 34});
            break;
        case hashStr("mtrlbubble"): addMaterialBubble(r, material); break;
    }
}

void UICraftDP::createControl(UIResource* r) {
    const char* id = r->id.c_str();
    // A number from 1 to 3 marks a material control, so mtrlbg2 belongs to place 1. Anything
    // outside that range goes on to the switch and is matched by its full id.
    if (const int place = r->number() - 1; place >= 0 && place < kMaterials) return createMaterial(r, place);
    const bool isFurniture = m_recipe.rewardKind == CraftRecipeData::kFurniture;
    // Makes a button with its caption. It borrows r by reference, so it has to be used before
    // createControl returns; the button keeps this card and the member function to call.
    const auto action = [&](const std::string& text, void (UICraftDP::*pressed)(), Place at) {
        addText(addButton(r, {this, pressed}), text, at, {.size = 12, .color = {52, 32, 12, 255}});
    };
    switch (hashStr(id)) {
        case hashStr("sp_bg"):
            if (!isFurniture) createSprite(id);
            break;
        case hashStr("sp_bg_furniture"):
            if (isFurniture) createSprite(id);
            break;
        case hashStr("sp_name"): createSprite(id); break;
        case hashStr("icon_clock"):
            createSprite(id);
            // Cuts one count of seconds into three figures: 3725 gives 1, 2 and 5. Hours do not
            // roll over into days, so 90000 gives 25, 0 and 0.
            addText(this,
                    textOf("DESC_RIVAL_RANKING_05", m_recipe.seconds / 3600, m_recipe.seconds / 60 % 60,
                           m_recipe.seconds % 60),
                    points(30, 67), {.size = 11, .color = {185, 143, 66, 255}, .anchor = {0, 0.5f}, .onFoot = true});
            break;
        case hashStr("sp_require"):
            addText(createSprite(id), lacking(), part(0.5, 0.5), {.size = 8, .maxWidth = 108});
            break;
        case hashStr("sp_level"):
            createSprite(id);
            // Level and fame turn red by the same tests that lock an unlearned recipe in
            // checkDpState. Keep them alike, or the colours and the state will disagree.
            addText(this, MakeStr("Lv. %d", m_recipe.limitLevel), points(38.5, 42.5),
                    {.size = 9, .color = isTooYoungFor(m_recipe) ? kRed : kBrown});
            addText(this, std::to_string(m_recipe.limitFame), points(102.5, 42.5),
                    {.size = 9, .color = player().getFame() < m_recipe.limitFame ? kRed : kBrown});
            break;
        // The learn and make buttons each ask for one value of m_state, so a card has at most one
        // of them.
        case hashStr("button_learn"):
            if (m_state == State::learnable)
                action(textOf("DESC_LICENSE_DP02"), &UICraftDP::onBtnLearn, part(0.5, 0.55));
            break;
        case hashStr("button_make"):
            if (m_state == State::makeable)
                action(KivoUtility::getPriceString(m_recipe.makingGold), &UICraftDP::onBtnMake, part(0.6, 0.55));
            break;
        case hashStr("icon_gold"):
            if (m_state == State::makeable) createSprite(id);
            break;
        case hashStr("question"):
        case hashStr("question_play"): {
            // Just one of the two question controls is made. Furniture with a row in
            // FuncFurDataManager takes question_play; other furniture and all other rewards take
            // question.
            const bool hasPlay = isFurniture && FuncFurDataManager::getInstance()->getItemByObjectNum(m_recipe.reward);
            if (hasPlay != (r->id == "question_play")) break;
            // 20 lies between the details box at 10 and the material bubbles at 30, so the open
            // box does not cover the button that closes it.
            if (Node* button = addButton(r, {this, &UICraftDP::onBtnQuestion})) button->setZ(20);
            break;
        }
        // Both start hidden, and addBadge shows them once there is a picture to put in. They have
        // to be made before sp_details, because addDetails looks them up there and leaves out a
        // badge whose holder is missing.
        case hashStr("layer_grade"):
        case hashStr("layer_job"): createSprite(id, false); break;
        case hashStr("sp_details"):
            if (Sprite* box = createSprite(id, false)) {
                box->setZ(10);
                addDetails(box);
            }
            break;
        default: break;
    }
}

void UICraftDP::addMaterialBubble(UIResource* r, const MaterialNeed& need) {
    Sprite* bubble = createSprite(r->id.c_str(), false);
    if (!bubble) return;
    bubble->setZ(30);
    addText(bubble, need.name(), points(11.5, 25.5), {.size = 10, .maxWidth = 78, .anchor = {0, 0.5f}});
    // The lead is copied into the handler, since it runs long after this method has returned. The
    // workshop is fetched before the lead runs, so the handler no longer needs the card once the
    // lead has taken the player elsewhere.
    const auto addArrow = [&](auto lead) {
        addWay(bubble, part(0.88, 0.55).in(*bubble), {this, [this, lead] {
                                                          const Ptr<UIBasePopup> workshop = popup();
                                                          lead();
                                                          if (workshop) workshop->BackToGamePlay();
                                                      }});
    };
    // A material without a row has no dungeon or difficulty to show, so its bubble ends with the
    // arrow. Type and id are copied because need refers to a local of createMaterial.
    if (!need.row) return addArrow([type = need.type, id = need.id] { goToItemSource(type, id); });

    const auto* materials = RecipeMtrlManager::getInstance();
    const DungeonData* dungeon = materials->getDropDungeon(need.row->mtrlNum);
    constexpr Color kOfDifficulty[] = {
        {156, 249, 56, 255}, {251, 186, 12, 255}, {254, 12, 62, 255}, {128, 65, 217, 255}};
    // Without a dungeon the difficulty counts as 1. Values 1 to 4 pick colours 0 to 3; any other
    // value gets brown, and the table is not read.
    const int difficulty = dungeon ? dungeon->difficulty : 1;
    const bool isKnown = difficulty >= 1 && difficulty <= static_cast<int>(std::size(kOfDifficulty));
    const Label* word = addText(bubble, materials->getDifficultyString(difficulty), points(11.5, 13),
                                {.size = 8.5f,
                                 .color = isKnown ? kOfDifficulty[difficulty - 1] : kBrown,
                                 .outline = 1,
                                 .outlineColor = kBrown,
                                 .anchor = {0, 0.5f}});
    // The word is anchored at its left edge, so its position plus its width is its right end. A
    // word at 11.5 that is 30 wide puts the stage name at 43.5.
    if (dungeon)
        addText(bubble, DungeonDataManager::getInstance()->getDropStageName(*dungeon),
                points(word->position().x + word->size().width + 2, 13),
                {.size = 8, .color = {75, 55, 38, 255}, .anchor = {0, 0.5f}});
    addArrow([material = need.row, dungeon] { goToCraftMaterialSource(*material, dungeon); });
}

// One pass sets all three bubbles: the tapped one gets the opposite of its present state, the
// others are hidden. With the first open, a tap on the second closes the first and opens the
// second.
void UICraftDP::showBubble(int place) {
    for (int i = 0; i < kMaterials; ++i)
        if (Node* bubble = element(bubbleId(i))) bubble->setVisible(i == place && !bubble->isVisible());
}

// --- Learning and making

void UICraftDP::onBtnLearn() {
    // The state dates from when the card was built, so the gold is checked again at the tap.
    const Cost cost{Currency::gold, m_recipe.learnGold};
    if (!cost.canPay()) return offerMoney(cost.currency);
    // The command goes out after the player agrees. The card may be gone by then, so the callback
    // carries the recipe's number instead of the card and is tied to the popup.
    askAboutCraft(m_recipe, textOf("ASK_CRAFT_LEARN"), cost,
                  {popup(), [id = m_recipe.number] { KivoSendDataRecipe::callCraftRecipeLearn(id); }});
}

void UICraftDP::onBtnMake() {
    // A makeable card can still fail here, because its state says nothing about makingGold.
    const Cost cost{Currency::gold, m_recipe.makingGold};
    if (!cost.canPay()) return offerMoney(cost.currency);
    askAboutCraft(m_recipe, textOf("ASK_CRAFT_START"), cost,
                  {popup(), [id = m_recipe.number] {
                       // The slot is picked after the answer and not when the question opens,
                       // since the slots may change in between. A number below 1 means that none
                       // is free, and then nothing is sent.
                       const int slot = CraftDataManager::getInstance()->getUseableCraftSlotNumber();
                       if (slot < 1) return tell(textOf("WARRING_CRAFT_SLOT_NEED"));
                       KivoSendDataRecipe::callCraftMakeStart(id, slot);
                   }});
}

// --- More about the thing

void UICraftDP::addBadge(const char* place, const std::string& picture) {
    Node* holder = element(place);
    if (!holder) return;
    holder->setVisible(true);
    // Opacity 0 hides the holder's own picture; the badge is added as its child and shows in its
    // place.
    holder->setOpacity(0);
    addPicture(holder, "UI_Resources_Q/Image_Manage/" + picture + ".png", part(0.5, 0.5));
}

// The kind of reward decides which manager is asked about m_recipe.reward. A mercenary gets badges
// and leaves the box empty, as onBtnQuestion opens a popup for it instead.
void UICraftDP::addDetails(Sprite* box) {
    switch (m_recipe.rewardKind) {
        case CraftRecipeData::kMercenary:
            if (const auto* fighter =
                    CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(m_recipe.reward)) {
                addBadge("layer_grade", MakeStr("grade_s_%d", fighter->grade));
                addBadge("layer_job", MakeStr("job_icon_%d", fighter->job));
            }
            break;
        case CraftRecipeData::kFurniture: setPlayZoneBubble(box); break;
        case CraftRecipeData::kEquipment: addStats(box); break;
        default: break;
    }
}

void UICraftDP::addStats(Node* box) {
    const auto* equipment = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(m_recipe.reward);
    if (!equipment) return;
    addBadge("layer_grade", MakeStr("grade_s_%d", equipment->rank));
    if (equipment->job > 0) addBadge("layer_job", MakeStr("job_icon_%d", equipment->job));  // else it is for everybody
    double y = 46.5;
    // The index of a stat is also the number of its name, so i has to count the skipped ones too.
    // y moves down only after a printed line: stats of 12, 0 and 5 stand at 46.5 and 31, with no
    // gap between them.
    for (size_t i = 0; i < equipment->stats.size(); ++i) {
        if (equipment->stats[i] < 1) continue;
        addText(box, statName(static_cast<int>(i)), points(box->size().width * 0.05, y),
                {.size = 11, .anchor = {0, 0.5f}});
        addText(box, std::to_string(equipment->stats[i]), points(box->size().width * 0.95, y),
                {.size = 11, .anchor = {1, 0.5f}});
        y -= 15.5;
    }
}

// What one play takes and brings; of other furniture how much better the shop looks with it.
void UICraftDP::setPlayZoneBubble(Sprite* bubble) {
    const FuncFurnitureData* play = FuncFurDataManager::getInstance()->getItemByObjectNum(m_recipe.reward);
    const std::string common = "UI_Resources_Q/Image_Common/", care = "UI_Resources_Q/Image_Care/";
    // Furniture without play data keeps the box's own picture and shows its popPoints, with an
    // icon chosen by locationKind. The icon's right edge and the text's left edge meet at a fifth
    // of the width. If the id is not found, the box stays empty.
    if (!play) {
        const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(m_recipe.reward);
        if (!item) return;
        addPicture(bubble, common + (item->locationKind != 0 ? "icon_cleanliness_1.png" : "icon_popularity_1.png"),
                   part(0.2, 0.5), {1, 0.5f});
        addText(bubble, "+" + KivoUtility::getPriceString(item->popPoints), part(0.2, 0.5),
                {.size = 10,
                 .color = engine::kWhite,
                 .outline = 1,
                 .outlineColor = kBrown,
                 .spacing = -1,
                 .anchor = {0, 0.5f}});
        return;
    }
    // The box gets another picture here, so its anchor and position are set anew. With the anchor
    // in the corner, its children are placed from the point (10, 77.5) of the cell.
    KivoUtility::initSpriteWithFile(bubble, care + "balloon_playzone2.png");
    bubble->setAnchor({0, 0});
    bubble->setPosition(10, 77.5f);
    // Takes off the bubble's own position: (9, 92) in the cell becomes (-1, 14.5) in the bubble.
    // The two offsets must match the setPosition above.
    const auto inBubble = [&](double x, double y) { return points(x - 10, y - 77.5); };  // places of the cell
    // Without a file name there is no icon, but the count is still written. Its z of 1 keeps it
    // above the icon.
    const auto addItem = [&](Node* to, int material, int count, Size size) {
        const std::string file = InventoryItemDataManager::getInstance()->getFileNameString(0, material);
        if (!file.empty()) {
            Node* icon = KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", file, size, {0.5f, 0.5f});
            icon->setPosition(size.width / 2, size.height / 2);
            to->add(icon);
        }
        addText(to, MakeStr("x%d", count), points(size.width * 0.9, size.height * 0.2),
                {.size = 8, .anchor = {1, 0.5f}, .z = 1});
    };
    // The strip is made when the play needs something. Its slots stand 35.5 apart, the first three
    // at 3, 38.5 and 74.
    if (Sprite* strip = play->needCount()
                            ? addPicture(bubble, care + "balloon_playzone3.png", inBubble(2, 132.5), {0, 0})
                            : nullptr)
        for (int i = 0; i < play->needCount(); ++i) {
            const auto& item = play->needs[static_cast<size_t>(i)];
            Sprite* slot =
                addPicture(strip, "UI_Resources_Q/Image_Recipe/pn_item3_on.png", points(3 + 35.5 * i, 14.5), {0, 0});
            if (slot) addItem(slot, item.id, item.count, slot->size());
        }
    // An item is shown if at least one is given and RecipeMtrlManager knows its id. Otherwise a
    // picture of a word takes its place.
    if (play->reward.count >= 1 && RecipeMtrlManager::getInstance()->getItemByID(play->reward.id)) {
        auto* holder = make<Node>();
        holder->setPosition(inBubble(3, 92).at);
        holder->setPosition(holder->position() + Point{10, 0});
        bubble->add(holder);
        addItem(holder, play->reward.id, play->reward.count, {43.5f, 43.5f});
    } else if (Sprite* word =
                   addPicture(bubble, "UI_Resources_Q/Image_Friend/text_reward_2.png", inBubble(9, 92), {0, 0})) {
        word->setScale(0.6f);
    }
    struct Figure {
        const char* icon;
        std::string text;
        double y;
    };
    // The three rows share one x for icons and another for texts, so a row is described by its
    // icon, its text and its height.
    for (const Figure& one : {Figure{"icon_clock_1.png", KivoUtility::lengthText(play->playTime), 54.5},
                              Figure{"icon_exp.png", KivoUtility::getPriceString(play->reward.exp), 38.75},
                              Figure{"icon_gold.png", KivoUtility::getPriceString(play->reward.balloon), 22.25}}) {
        if (Sprite* icon = addPicture(bubble, common + one.icon, points(46, one.y))) icon->setScale(0.6f);
        addText(bubble, one.text, points(54, one.y), {.size = 8, .anchor = {0, 0.5f}});
    }
}

// A mercenary opens its dictionary popup, or nothing happens if the id finds no fighter. For any
// other reward the button shows or hides the details box.
void UICraftDP::onBtnQuestion() {
    if (m_recipe.rewardKind == CraftRecipeData::kMercenary) {
        if (const auto* fighter = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(m_recipe.reward))
            openPopup(new PopupDictionaryMercInfo(*fighter));
        return;
    }
    if (Node* details = element("sp_details")) details->setVisible(!details->isVisible());
}
