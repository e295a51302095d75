/*
 * Shows one recipe of the book as a card, with a picture, the yield, the materials and a button
 * that fits its state. The constructor works the state out once, and what is built later goes by
 * it, so a changed state needs a new cell. load first lets the base class build the elements
 * through createControl, and then adds the figures, sets the action and reveals what was made
 * hidden. A tap runs the stored action, which takes the machine or the workbench from the book
 * that holds the cell.
 */
#include "screens/recipes/UIRecipePannelDP.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Widget.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/MaterialSource.h"
#include "screens/recipes/RecipeYield.h"
#include "screens/recipes/UIRecipePannel.h"
#include "state/KivoUtilityTime.h"
#include "ui/Bubble.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopup.h"

namespace {

using State = eRECIPE_DP_STATE;

constexpr Color kLight{254, 237, 195, 255}, kSoft{140, 98, 57, 255};
constexpr Color kWhite{255, 255, 255, 255}, kPlate{249, 233, 191, 255};

// The flags of the two managers point opposite ways: for an ordinary recipe true means the list of
// a machine, for a special one it means that there is no workbench. Without a workbench its type
// is passed as -1.
State stateOf(const RecipeDPInfo& recipe, const UIRecipePannel& book) {
    if (!recipe.special)
        return RecipeManager::getInstance()->getDPState(*recipe.recipe, book.mode() == RECIPE_PANNEL_TYPE::machine);
    const CFurnitureSpecialRecipe* bench = book.bench();
    return SpecialRecipeDataManager::getInstance()->getDPState(*recipe.special, !bench,
                                                               bench ? bench->getM_type() : -1);
}

// The lists can put the player's own recipes first, or the others.
void markForSort(const RecipeDPInfo& recipe, State state) {
    enum Sort { kOwned = 1, kNotOwned = 2 };
    if (state == State::needsFurniture) return;
    // Relies on the order of the enum: a state up to learnable counts as not owned, a later one as
    // owned. needsFurniture doesn't fit this order and has already left above.
    const int sort = state <= State::learnable ? kNotOwned : kOwned;
    if (recipe.special)
        SpecialRecipeDataManager::getInstance()->setRecipeSort(sort, *recipe.special);
    else
        RecipeManager::getInstance()->setRecipeSort(sort, *recipe.recipe);
}

// A locked card shows a reason in place of yield, materials and button. needsFurniture is named
// separately because the comparison doesn't cover it.
bool isLocked(State state) { return state <= State::fameTooLow || state == State::needsFurniture; }

void addFigure(Node* box, const std::string& text, bool isBoosted, Place place, const TextLook& look) {
    addText(box, text, place, isBoosted ? boosted(look) : look);
}

}  // namespace

UIRecipePannelDP::UIRecipePannelDP(UIRecipePannel& book, const RecipeDPInfo& recipe)
    : RecipeCell(&book, "UI_Resources_Q/Xml/recipe_list.xml", recipe), m_state(stateOf(recipe, book)) {
    // Making a cell thus also changes data in the shared manager, which sorts by it.
    markForSort(recipe, m_state);
}

// Null if the cell isn't in a recipe book; the callers test for that.
UIRecipePannel* UIRecipePannelDP::book() const { return dynamic_cast<UIRecipePannel*>(popup()); }

bool UIRecipePannelDP::showsMaterials() const { return book() && book()->mode() != RECIPE_PANNEL_TYPE::book; }

// Works before and after the layout is loaded: createControl reads the flag when it makes the
// mark, and a mark that already exists is shown here.
void UIRecipePannelDP::showSelectMark() {
    m_isSelected = true;
    if (Node* mark = element("sp_select")) mark->setVisible(true);
}

// --- How it is built

// Its button and its count, from 0 on; and its bubble, from 1 on.
bool UIRecipePannelDP::createMaterial(UIResource* r) {
    const std::string name = r->name();
    const bool isBubble = name == "mtrlbubble";
    if (!isBubble && name != "mtrlbg" && name != "mtrlname") return false;
    // Bubbles count from 1, so the bool takes 1 off for them: "mtrlbubble1" and "mtrlbg0" both
    // belong to place 0.
    const int place = r->number() - isBubble;
    // A recipe can have fewer materials than the layout has places. Such a place gets an empty
    // material, whose need has no row, and stays blank.
    const RecipeMtrl* material = at(m_recipe.materials, place);
    const MaterialNeed need(material ? *material : RecipeMtrl{});
    // True means that the element is dealt with, even if nothing is drawn for it, so createControl
    // doesn't try it again.
    if (!showsMaterials() || isLocked(m_state) || !need.row) return true;
    if (isBubble) {
        addMaterialBubble(r, need);
    } else if (name == "mtrlname") {
        addText(createSprite(r->id.c_str()), need.text(), part(0.5, 0.5),
                {.size = 8,
                 .color = need.isShort() ? kWhite : Color{236, 208, 155, 255},
                 .outline = 1,
                 .outlineColor = kSoft,
                 .spacing = -1,
                 .maxWidth = 34});
    } else {
        // The button of place 0 opens "mtrlbubble1". The bubble is looked up at the tap, so it
        // doesn't matter whether the layout has it before or after the button.
        const std::string bubble = "mtrlbubble" + std::to_string(place + 1);
        if (Node* button = addButton(r, {this, [this, bubble] { showFor(element(bubble)); }}, false))
            put(need.icon(35.4f), button, part(0.5, 0.5));
    }
    return true;
}

// Goes through the id twice: the first switch makes what a card can have in any state, the second
// what only an unlocked one has.
void UIRecipePannelDP::createControl(UIResource* r) {
    const char* id = r->id.c_str();
    const auto captioned = [&](const std::string& text, const TextLook& look) {
        addText(createSprite(id), text, part(0.5, 0.5), look);
    };
    if (createMaterial(r)) return;
    switch (hashStr(id)) {
        case hashStr("sp_bg"): createSprite(id); break;
        case hashStr("sp_select"): createSprite(id, m_isSelected); break;
        case hashStr("sp_name"):
            captioned(m_recipe.name, {.size = 10, .color = {255, 239, 201, 255}, .maxWidth = 112});
            break;
        case hashStr("sp_need"): createSprite(id, isLocked(m_state)); break;
        case hashStr("sp_fame"): createSprite(id, m_state == State::fameTooLow); break;
        case hashStr("sp_max"):
        case hashStr("sp_gauge_bg"):
        case hashStr("sp_gauge"):
        // Made but hidden. load reveals sp_max at the highest level, while setLocked uses
        // need_recipe only as a measure for the place and size of a picture.
        case hashStr("need_recipe"): createSprite(id, false); break;
        case hashStr("sp_reward"):
            // Special recipes get no such box. For the others it names the reward of the next
            // level, or says that there is none.
            if (Sprite* box = m_recipe.special ? nullptr : createSprite(id, false)) {
                box->setZ(Z::top);
                const auto next = m_recipe.nextLevel();
                const TextLook look{.size = 8, .color = kSoft};
                addText(box, textOf(next ? "UPGRADE_REWARD" : "SCRIPT_STR_MAX_LEVEL"), part(0.5, 0.744), look);
                if (next) addText(box, textOf("UPGRADE_REWARD2", next->rewardFame, 1), part(0.5, 0.439), look);
            }
            break;
        case hashStr("quest_icon"): addMark(r, m_isQuestTarget, "SCRIPT_STR_QUESR_REQ"); break;
        case hashStr("order_icon"): addMark(r, m_isOrdered, "SCRIPT_STR_FOURNITURE_REQ"); break;
        default: break;
    }
    if (isLocked(m_state)) return;  // the rest tells of making it
    switch (hashStr(id)) {
        case hashStr("sp_level"): captioned(MakeStr("Lv.%d", m_recipe.level), {.size = 8, .color = kPlate}); break;
        case hashStr("icon_clock"):
            if (Sprite* icon = createSprite(id)) icon->setZ(1);
            break;
        case hashStr("icon_gold"):
        case hashStr("icon_exp"):
            if (Sprite* icon = createSprite(id)) {
                icon->setScale(r->id == "icon_gold" ? 0.8f : 0.7f);
                icon->setZ(1);
            }
            break;
        case hashStr("sp_state"):
            if (Sprite* plate = createSprite(id)) plate->setOpacity(50);
            break;
        // The lambda reads m_action at the tap, because load sets it only after this button is
        // made. Passing m_action itself here would hand over a callback that is still empty.
        case hashStr("button"): addButton(r, {this, [this] { m_action(); }}); break;
        case hashStr("btn_upgrade"):
            if (Node* button = addButton(r, {this, &UIRecipePannelDP::onBtnUpgrade}, false)) button->setVisible(false);
            break;
        case hashStr("question"):
            // Stays hidden until showProgress; a tap opens the box with the reward.
            if (Node* button = addButton(r, {this, [this] { showFor(element("sp_reward")); }}))
                button->setVisible(false);
            break;
        default: break;
    }
}

// A button whose bubble tells why the recipe is wanted.
void UIRecipePannelDP::addMark(UIResource* r, bool visible, const char* key) {
    // The button is looked up by its id at the tap, since it doesn't exist yet when the lambda is
    // made. Its first child is the bubble added below.
    Node* mark = visible ? addButton(r, {this,
                                         [this, id = r->id] {
                                             if (Node* tapped = element(id)) showFor(tapped->childAt(0));
                                         }})
                         : nullptr;
    if (!mark) return;
    mark->setZ(2);
    addBubble(mark, textOf(key));
}

void UIRecipePannelDP::addMaterialBubble(UIResource* r, const MaterialNeed& need) {
    Sprite* bubble = createSprite(r->id.c_str(), false);
    if (!bubble) return;
    bubble->setZ(3);
    const Size size = bubble->size();
    // The words begin at 10 percent of the width and take at most 65, so they end at 75 percent
    // and leave the way at 87 percent free.
    addText(bubble, need.row->name, part(0.1, 0.55), {.size = 10, .maxWidth = size.width * 0.65f, .anchor = {0, 0.5f}});
    addWay(bubble, {size.width * 0.87f, size.height * 0.55f}, {this, [this, material = need.row] {
                                                                   // Holds the book before leaving for the source,
                                                                   // because that step may close it and take this cell
                                                                   // along. After the step only this local pointer is
                                                                   // used and no member of the cell.
                                                                   const Ptr<UIRecipePannel> shown = book();
                                                                   goToMaterialSource(*material);
                                                                   if (shown) shown->BackToGamePlay();
                                                               }});
}

// The base class has to build the elements first, since all that follows looks them up by id. A
// layout without sp_bg counts as failed.
bool UIRecipePannelDP::load(const char* layout) {
    Node* box = RecipeCell::load(layout) ? element("sp_bg") : nullptr;
    if (!box) return false;
    if (showsMaterials() && !isLocked(m_state))
        showPicture(box, {0.5f, 0.51f}, 70);
    else
        showPicture(box, {0.5f, 0.6f}, 98);  // in the place of the materials, too
    if (!isLocked(m_state)) setReward();
    // The plain book has no buttons for the materials, so the card tells in words what the recipe
    // takes.
    if (!showsMaterials())
        addText(box, takes(), points(box->size().width / 2, 215), {.size = 9, .color = kSoft, .maxWidth = 120});

    switch (m_state) {
        case State::learnable:
            // A special recipe gets a caption without a price; an ordinary one shows its cost next
            // to the icon of the currency.
            if (m_recipe.special)
                setAction(textOf("DESC_LICENSE_DP02"), {this, &UIRecipePannelDP::onBtnLearn}, false);
            else
                setAction(textOf("DESC_RECIPE_DP01_STR", KivoUtility::getPriceString(learningCost().amount)),
                          {this, &UIRecipePannelDP::onBtnLearn}, true);
            break;
        case State::lacksMaterial:
            setState(textOf("DESC_NOT_ENOUGH_MTRL"), true);
            // Needs the plate and the bubbles from createControl, as it makes the words on the
            // plate lead to a bubble.
            leadToMissing();
            showProgress();
            break;
        case State::makeable:
            setAction(textOf("DESC_RECIPE_MAKE"), {this, &UIRecipePannelDP::onCreateRecipe}, false);
            // needed is 0 when there is no higher level to work for, and then there is no progress
            // to show.
            if (m_recipe.needed > 0) showProgress();
            break;
        case State::upgradeable:
            setAction(textOf("DESC_UPGRADE"), {this, &UIRecipePannelDP::onBtnUpgrade}, false);
            if (m_recipe.needed > 0) showProgress();
            break;
        case State::notYet:
            // Two cases share this state: with 1 or more still needed the card shows the way to
            // the next level, otherwise it says that the highest one is reached.
            if (m_recipe.needed >= 1) {
                setState(textOf("DESC_UPGRADE"), true);
                showProgress();
                break;
            }
            // Called only to hide the button; the plate for the words is hidden right after it.
            setState("", true);
            if (Node* plate = element("sp_state")) plate->setVisible(false);
            if (Node* highest = element("sp_max")) {
                highest->setVisible(true);
                addText(highest, textOf("SCRIPT_STR_MAX_LEVEL"), part(0.5, 1), {.size = 14, .anchor = {0.5f, 0}});
            }
            break;
        default: setLocked(); break;
    }
    return true;
}

RecipePlace UIRecipePannelDP::place() const {
    const UIRecipePannel* shown = book();
    return shown ? RecipePlace{shown->machine(), shown->bench(), shown->kind()} : RecipePlace{};
}

void UIRecipePannelDP::setReward() {
    Node* box = element("sp_bg");
    if (!box) return;
    // Depends on the place as well as on the recipe. Each figure has its own isBoosted, so one of
    // them can change its look while the others keep theirs.
    const RecipeYield yield(m_recipe, place());
    const TextLook money{.size = 11,
                         .color = kLight,
                         .outline = 1,
                         .outlineColor = {96, 57, 19, 255},
                         .spacing = -1,
                         .anchor = {0, 0.5f}};
    addFigure(box, KivoUtility::getPriceString(yield.gold.value), yield.gold.isBoosted, points(22, 44), money);
    addFigure(box, KivoUtility::getPriceString(yield.exp.value), yield.exp.isBoosted, points(84, 44), money);

    constexpr int kToSeconds = 7;
    const std::string time = KivoUtility::MakeTimeStringBySec(
        static_cast<int>(yield.seconds.value), false, m_recipe.isSpecial(), TIME_TYPE_OPTION::notLeading, kToSeconds);
    addFigure(box, time, yield.seconds.isBoosted, points(23, 84), {.size = 10, .color = kSoft, .anchor = {0, 0.5f}});
    // Anchored at its right edge: "x5" and "x120" both end at 121, and the longer one grows to the
    // left instead of out of the card.
    addFigure(box, MakeStr("x%d", yield.count.value), yield.count.isBoosted, points(121, 84),
              {.size = 10, .color = kSoft, .anchor = {1, 0.5f}});
    addText(box, textOf("DESC_RECIPE_COUNT_HAVE", m_recipe.heldGoods()), points(6, 98),
            {.size = 10, .color = kSoft, .outline = 1, .outlineColor = kWhite, .anchor = {0, 0.5f}});
}

void UIRecipePannelDP::showProgress() {
    // Only a list with materials puts words on the gauge; in the plain book it stays without.
    setGauge(showsMaterials() ? textOf("DESC_DO_UPGRADE") : "");
    if (Node* question = element("question")) question->setVisible(true);
}

void UIRecipePannelDP::setAction(const std::string& text, Callback<> action, bool showsCost) {
    // Stored before the button is looked up, so the action is set even where the layout has no
    // button to show.
    m_action = std::move(action);
    Node* button = element("button");
    if (!button) return;
    constexpr Color kCaption{67, 32, 1, 255};
    if (showsCost) {
        // Anchored at the right and limited in width, so that a long price shrinks instead of
        // running into the icon at the left.
        addText(button, text, part(0.92, 0.55), {.size = 13, .color = kCaption, .maxWidth = 79, .anchor = {1, 0.5f}});
        const bool isCash = m_recipe.cost.currency == Currency::cash;
        addPicture(
            button,
            isCash ? "UI_Resources_Q/Image_Common/icon_cash_1.png" : "UI_Resources_Q/Image_Common/icon_gold_1.png",
            points(16, button->size().height * 0.6f));
    } else {
        addText(button, text, part(0.5, 0.55), {.size = 13, .color = kCaption, .maxWidth = 105});
    }
}

// Replaces the button by plain words if told to. The button is only hidden and keeps its place in
// the layout.
void UIRecipePannelDP::setState(const std::string& text, bool hidesAction) {
    if (Node* button = element("button")) button->setVisible(!hidesAction);
    if (Node* plate = element("sp_state")) addText(plate, text, part(0.5, 0.55), {.size = 10, .maxWidth = 110});
}

// A tap on the words shows where the first thing that is missing comes from.
void UIRecipePannelDP::leadToMissing() {
    constexpr float kSeconds = 6;                  // he looks for it first
    Node* plate = element("sp_state");
    if (!plate) return;
    // An empty widget of the plate's size takes the touches for it, so that the whole plate reacts
    // and not just the arrow.
    auto* area = put(make<engine::Widget>(plate->size()), plate, part(0.5, 0.5));
    area->setTakesTouches(true);
    Sprite* arrow = addPicture(area, "UI_Resources_Q/Image_Common/arrow_right4.png", part(0.92, 0.54));
    if (arrow) arrow->setScale(0.6f);
    area->onClick({this, [this] {
                       // Goes through the places in their order and stops at the first that is
                       // short: if the first has enough and the second doesn't, "mtrlbubble2"
                       // opens. The need is worked out at the tap, so it goes by the stock of that
                       // moment.
                       for (int i = 0; i < 3; ++i) {
                           const MaterialNeed need(m_recipe.materials[static_cast<size_t>(i)]);
                           Node* bubble =
                               need.row && need.isShort() ? element("mtrlbubble" + std::to_string(i + 1)) : nullptr;
                           if (bubble) return showFor(bubble, kSeconds);
                       }
                   }});
}

// Shows the one reason that belongs to the state. The words are added to the cell itself at a
// higher z, so that they lie over the plate for locked recipes.
void UIRecipePannelDP::setLocked() {
    const TextLook look{.size = 13, .color = kLight, .maxWidth = 110, .z = 2};
    if (m_state == State::levelTooLow) {
        addText(this, textOf("LEVEL_FOR_OPEN", m_recipe.levelLimit), points(65, 39), look);
    } else if (m_state == State::fameTooLow) {
        auto* row = make<Node>();
        Sprite* icon = addPicture(row, "UI_Resources_Q/Image_Common/icon_fame_2.png", points(30, 15), {1, 0.5f});
        if (icon) icon->setScale(0.8f);
        const Label* text = addText(row, textOf("MTRL_SHOP_FAME", m_recipe.fameLimit), points(33, 15),
                                    {.size = 13, .color = kLight, .maxWidth = 90, .anchor = {0, 0.5f}});
        // The label may have been shrunk to its greatest width, so its size is multiplied by its
        // scale. An icon of 28 and a label of 100 at scale 0.9 give 28 + 8 + 90 = 126. Without a
        // true width the row wouldn't be centred.
        row->setSize({(icon ? icon->size().width : 0) + 8 + text->size().width * text->scaleX(), 30});
        row->setAnchor({0.5f, 0.5f});
        row->setPosition(65, 39);
        add(row, 2);
    } else if (m_state == State::needsOther && m_recipe.recipe) {
        // Looks for the very level that is required, since the words name it. If there is no such
        // row, the card stays without words and picture.
        const auto other = RecipeDPInfo::find(false, m_recipe.recipe->requiredRecipe, m_recipe.recipe->requiredLevel);
        Node* place = element("need_recipe");
        if (!other) return;
        addText(this, textOf("NEED_LEVEL", other->level), points(76, 39),
                {.size = 11, .color = kLight, .maxWidth = 76, .z = 2});
        if (!place) return;
        cKivoIcon* picture = other->icon(place->size().width);
        picture->setScale(1.4f);
        // need_recipe is hidden and only marks the spot: its corner plus half its size is the
        // centre, where the picture goes.
        picture->setPosition(place->box().corner() + Point{place->size().width / 2, place->size().height / 2});
        add(picture, 2);
    } else if (m_state == State::needsFurniture && m_recipe.special) {
        Node* box = element("sp_need");
        // Shows the first piece of furniture that is found and then stops, because picture and
        // words have just one fixed place on the card.
        for (int type : m_recipe.special->needFurniture) {
            const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(type);
            if (!item || !box) continue;
            Node* picture = KivoUtility::createDownloadSprite(
                "/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", item->imageNum), {50, 50}, {0, 0});
            picture->setPosition(box->size().width * 0.05f, box->size().height * 0.05f);
            box->add(picture);
            addText(box, textOf("DESC_RECIPE_FURNITURE_NEED", item->name), points(box->size().width * 0.95, 42),
                    {.size = 11, .color = kLight, .maxWidth = 105, .anchor = {1, 0.5f}});
            break;
        }
    }
}

// --- What its button does

void UIRecipePannelDP::onCreateRecipe() {
    UIRecipePannel* shown = book();
    // A machine's book closes as soon as the batch is sent. While it slides out, a second tap must
    // not send the batch again.
    if (!shown || shown->isLeaving()) return;
    auto* pieces = CFurnitureMng::sharedMng();
    const auto& materials = m_recipe.materials;
    // An ordinary recipe needs a machine and a special one a workbench. In the plain book neither
    // is there, and the tap does nothing.
    if (CFurnitureMake* machine = shown->machine(); machine && m_recipe.recipe) {
        // Count and seconds are worked out for this machine, and the same values go into the
        // request.
        const RecipeBatch batch(*m_recipe.recipe, *machine);
        KivoSendDataStand::callRecipeCreate(
            machine->getKeyForDB(), machine->getM_objectID(), m_recipe.number, m_recipe.level, batch.count, materials,
            false, machine->getClerkKey(), batch.seconds,
            GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate));
        pieces->inputMtrlAni(machine, materials[0].no, materials[1].no);
        shown->processCreateRecipe();
    } else if (CFurnitureSpecialRecipe* bench = shown->bench(); bench && m_recipe.special) {
        if (bench->getMakeState() != eSP_RCP_FUR_STATE::free) return;  // the answer to the first tap closes the book
        // The book stays open here until the news of the begun recipe arrives; only the machine's
        // branch closes it itself.
        KivoSendDataItem::callOrderCraft(bench->getKeyForDB(), m_recipe.number, m_recipe.level,
                                         m_recipe.special->count);
        pieces->inputMtrlAni(bench, materials[0].no, materials[1].no);
    }
}

void UIRecipePannelDP::onBtnLearn() {
    UIRecipePannel* shown = book();
    if (!shown) return;
    // The money is checked before the question, so that the player isn't asked to confirm what he
    // can't pay. He gets an offer in the missing currency instead.
    if (const Cost cost = learningCost(); !cost.canPay()) return offerMoney(cost.currency);
    // The question goes to the book, which lets the tutorial point at its button and does nothing
    // if there is no question.
    shown->initGuideTutorialPopup(askToLearn("STR_POPUP_TEXT_LICENSE_LEARN"), m_recipe);
}
