/*
 * Lets the player choose a recipe for one machine under tabs for groups of guests, and turns the
 * choice into a work order. A tab sets the job, and setDPList then fills the list with a cell for
 * each recipe of that kind and job. A cell derives its button from what the player owns and hands
 * an owned recipe to finishSelectRecipe. From there the order is queued, and the screen either
 * plays the bonus steps, each of which starts the next one, or slides out at once. The tour stops
 * at the end open it without a machine, so no order is queued there.
 */
#include "screens/recipes/UIRecipeCreate.h"

#include <algorithm>
#include <array>

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Widget.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/people/BakingManager.h"
#include "map/people/DessertManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/recipes/NGameData.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/uiutil.h"

namespace act = engine::act;

namespace {

constexpr int kJobs = 5;

// Fills the fields that both kinds of order share; the caller adds what only one of them carries.
// The order names the machine by its object id and not by a pointer.
template <class Command>
Ptr<Command> orderFor(const FurnitureFuncMake& machine, const RecipeData& recipe) {
    auto command = Ptr<Command>::adopt(new Command);
    command->type = WorkCommand::kStep1;
    command->furniture = machine.getM_objectID();
    command->recipe = recipe.recipeNum;
    return command;
}

}  // namespace

UIRecipeCreate::UIRecipeCreate(FurnitureFuncMake* machine, int kind) : m_machine(machine), m_kind(kind) {
    build("UI_Resources_brask/Xml/work.xml", false);
}

// The tabs are matched first, by names built from their number. The other ids go through the
// switch, and what it doesn't know is left to RecipeShelf.
void UIRecipeCreate::createControl(UIResource* r) {
    for (int job = 0; job < kJobs; ++job) {
        const std::string tab = "tab" + std::to_string(job) + "_top";
        if (r->id == tab) {
            engine::Button* button = uiutil::ButtonWithResource(r);
            add(button, 1);
            return poll(button, {this, [this, job] { onSelectJobTab(job); }});
        }
        // Neither the tab nor its overlay of this number, so the next number is tried. An id that
        // fits none of the five leaves the loop for the switch.
        if (r->id != tab + "_select") continue;
        Sprite* chosen = createSprite(r->id.c_str(), job == m_job);
        if (!chosen) return;
        chosen->setZ(2);
        // onSelectJobTab takes the position in this vector for the job number, so the layout has
        // to deliver the overlays in the order of their numbers.
        return m_chosenTabs.push_back(chosen);
    }
    switch (hashStr(r->id)) {
        case hashStr("sp_set_bonus"):
            // Hidden until finishAction has a bonus to show. The anchor moves to the centre so
            // that the panel grows evenly to all sides when it is scaled there.
            if (Sprite* panel = createSprite("sp_set_bonus", false))
                KivoUtility::setAnchorPointCenter(panel), panel->setZ(5);
            break;
        case hashStr("set_bonus_question_mark"): {
            constexpr int kWideTouch = 40;
            auto* mark = makeButton(r, {this, &UIRecipeCreate::onBtn_setBonusHelpMark}, this);
            if (!mark) break;
            mark->setMinTouchSize(kWideTouch);
            // Shown together with the panel, since there is nothing to explain before that.
            mark->setVisible(false);
            mark->setZ(6);
            break;
        }
        case hashStr("sp_set_bonus_help"):
            if (Sprite* balloon = createSprite(r->id.c_str(), false)) {
                // Drawn above the panel (5) and its question mark (6), so that neither covers the
                // explanation.
                balloon->setZ(7);
                closeByTouch(balloon);
                addText(balloon, textOf("SET_BONUS_HELP"), part(0.5, 0.5),
                        {.size = 9, .box = {balloon->size().width * 0.9f, 0}});
            }
            break;
        default: RecipeShelf::createControl(r); break;
    }
}

// Works as a switch: a tap while the balloon is open hides it, any other tap goes to showFor.
void UIRecipeCreate::onBtn_setBonusHelpMark() {
    Node* balloon = element("sp_set_bonus_help");
    if (!balloon || !balloon->isVisible()) return showFor(balloon);
    balloon->setVisible(false);
}

void UIRecipeCreate::onSelectJobTab(int job) {
    // Has to be set before setDPList, which reads it for its query.
    m_job = job;
    for (size_t i = 0; i < m_chosenTabs.size(); ++i) m_chosenTabs[i]->setVisible(static_cast<int>(i) == job);
    setDPList();
}

void UIRecipeCreate::setDPList() {
    std::vector<Ptr<cUIScrollitem>> cells;
    for (const auto* row : RecipeManager::getInstance()->getListByKindJobForStore(m_kind, m_job, 0, m_choice, 0))
        cells.push_back(Ptr<cUIScrollitem>::adopt(new UIRecipeCreateDP(*this, RecipeDPInfo(*row))));
    fill(cells);
}

// Kinds 12 to 14 go to the DessertManager with the shared fields alone; another kind, such as 3,
// goes to the BakingManager with level, count and materials as well. Without a machine all of this
// is skipped, but the bonus and the closing still follow.
void UIRecipeCreate::finishSelectRecipe(const RecipeData& recipe) {
    if (m_machine) {
        constexpr int kFirstDessert = 12, kLastDessert = 14;
        m_machine->m_isInteractive = false;
        if (recipe.kind >= kFirstDessert && recipe.kind <= kLastDessert) {
            DessertManager::getInstance()->addCommand(orderFor<DessertCommand>(*m_machine, recipe));
        } else {
            auto command = orderFor<BakingCommand>(*m_machine, recipe);
            command->recipeLevel = recipe.lv;
            command->count = recipe.sellingQuantity;
            command->materials = recipe.materials;
            BakingManager::getInstance()->addCommand(command);
        }
        // The machine is told of the batch only for a quantity above 0; the order is queued in
        // either case.
        if (recipe.sellingQuantity > 0) m_machine->selectRecipeMake(&recipe, recipe.sellingQuantity);
    }
    // A recipe of a group is looked up by the number of the group, a single one by its own. The
    // flag keeps the two apart: group 4 and recipe 4 are different things.
    const bool isGroup = recipe.group > 0;
    const int bonus =
        NGameData::getInstance()->getLicenceSetBonusRate(isGroup ? recipe.group : recipe.recipeNum, isGroup);
    bonus > 0 ? finishAction(bonus) : finishStyling();
}

void UIRecipeCreate::finishAction(int bonus) {
    // The index is the style type: style 3 plays sound 32, while styles 1 and 2 share 25. The 0
    // for style 0 means silence, and a style without an entry plays nothing either.
    constexpr std::array kSoundByStyle{0, 25, 25, 32, 33, 34, 35, 36};
    setLeaving(true);  // one order is enough
    const int style = NGameData::getInstance()->getShopStyleSet().styleType;
    if (const int* sound = at(kSoundByStyle, style); sound && *sound)
        playSound(*sound);
    Node* panel = element("sp_set_bonus");
    // Without the panel there is nothing to animate, but the screen must still close, or it would
    // stay marked as leaving.
    if (!panel) return finishStyling();
    addText(panel, textOf("SET_BONUS", bonus), part(0.6, 0.5), {.size = 13, .maxWidth = panel->size().width * 0.65f});
    panel->setVisible(true);
    if (Node* mark = element("set_bonus_question_mark")) mark->setVisible(true);
    if (style != 1) return finishBoxAction();
    // scaleBy multiplies: 0.4 times 3 gives 1.2, and times 0.84 about 1.01. The panel thus
    // overshoots and settles near its full size before the coin bursts.
    panel->setScale(0.4f);
    panel->run(act::sequence(
        {act::scaleBy(0.2f, 3), act::scaleBy(0.2f, 0.84f), act::call({this, &UIRecipeCreate::finishBoxAction})}));
}

// A coin bursts where the panel has its own.
void UIRecipeCreate::finishBoxAction() {
    // The strip runs for 6 times 0.07, or 0.42 seconds. With the coin's 0.3 before it and the rest
    // of 0.5 after it, finishStyling comes about 1.22 seconds after the start.
    constexpr int kFrames = 6;
    constexpr float kCoin = 0.3f, kFrame = 0.07f, kRest = 0.5f;
    if (Sprite* coin = addPicture(this, "UI_Resources_Q/Image_Drop/main_gold_bonus-hd", part(0.073, 0.822)))
        coin->setZ(100), coin->run(act::together({act::scaleTo(kCoin, 3), act::fadeOut(kCoin)}));
    const auto burst = [this] {
        Sprite* light = addStrip(this, "UI_Resources/Image_UI_Clean/effect_b",
                                 {.columns = kFrames, .seconds = kFrame, .loops = 1}, part(0.073, 0.822));
        if (light) light->setZ(100);
    };
    // Runs on the screen and not on the coin, so the screen closes even if the coin's picture is
    // missing.
    run(act::sequence({act::delay(kCoin), act::call({this, burst}), act::delay(kFrames * kFrame + kRest),
                       act::call({this, &UIRecipeCreate::finishStyling})}));
}

void UIRecipeCreate::finishStyling() {
    // Takes back the mark that finishAction set, so that slideOut starts from a screen that
    // doesn't count as leaving yet.
    setLeaving(false);
    slideOut(tUiMove::toRight);
}

// --- Its cells

const RecipeData* UIRecipeCreateDP::buildsOn() const {
    const RecipeData& row = *m_recipe.recipe;
    return RecipeManager::getInstance()->getItemByIdAndLv(row.requiredRecipe, row.requiredLevel);
}

void UIRecipeCreateDP::createControl(UIResource* r) {
    if (r->name() == "sp_grade") {
        // The layout has an sp_grade element for each level; only the one whose number is the
        // recipe's level gets a picture.
        if (r->number() == m_recipe.level) createSprite(r->id.c_str());
        return;
    }
    if (r->id == "sp_special" && m_recipe.recipe->group <= 0) return;
    if (r->id != "sp_builds_on") return RecipeShelfCell::createControl(r);
    const RecipeData* other = buildsOn();
    // What a recipe builds on matters only until the player owns it, so an owned one gets no
    // plate.
    Sprite* plate = other && !m_recipe.isOwned() ? createSprite("sp_builds_on") : nullptr;
    if (!plate) return;
    addText(plate, MakeStr("Lv. %d", other->lv), part(0.62, 0.5), {.size = 10, .color = {248, 209, 143, 255}});
    put(RecipeDPInfo(*other).icon(17), plate, part(0.17, 0.5));
}

// The order of the tests decides which reason the player reads: level before fame, and both before
// the recipe that this one builds on. The answers that only give a reason carry no callback.
RecipeShelfCell::Action UIRecipeCreateDP::action() {
    const RecipeData& row = *m_recipe.recipe;
    const PlayerMoney& player = *PlayerMoney::sharedData();
    if (m_recipe.isOwned()) {
        const bool isShort = InventoryItemDataManager::getInstance()->lacks(row.materials);
        return {textOf("DESC_RECIPE_MAKE"),
                isShort ? Callback<>() : Callback<>(this, &UIRecipeCreateDP::onCreateStart)};
    }
    if (player.getM_level() < row.limitLevel) return {textOf("DESC_LICENSE_DP01", row.limitLevel)};
    if (player.getFame() < row.limitFame) return {textOf("MTRL_SHOP_FAME", row.limitFame)};
    const RecipeData* other = buildsOn();
    const bool hasOther =
        other && RecipeInven::getInstance()->checkPrecedeCondition(row.requiredRecipe, row.requiredLevel);
    const bool isForSale = row.freeCash >= 0;
    // A freeCash of 0 or more is a price for buying early, a negative one means there is none.
    // With a price, learning needs the other recipe and a next level; without one, it needs the
    // other recipe or that there is none. So a recipe with freeCash 10 whose other recipe is
    // missing is offered for 10 cash.
    if (isForSale ? hasOther && m_recipe.nextLevel() : hasOther || !other)
        return {textOf("DESC_LEARN"), {this, &UIRecipeCreateDP::onBtnLearn}};
    // other can't be null here: a recipe that isn't for sale and builds on nothing was already
    // offered for learning above.
    if (!isForSale) return {textOf("NEED_LEVEL", other->lv)};
    return {textOf("DESC_QUICK_PURCHASE_BP", row.freeCash),
            {this, &UIRecipeCreateDP::onBtnBuy},
            "UI_Resources_Q/Image_Common/icon_cash_1.png"};
}

// Checks the stock material by material at the tap. An entry with number 0 or less is an empty
// place and is skipped. If 3 are asked for and 2 are held, the popup comes instead of the order.
void UIRecipeCreateDP::onCreateStart() {
    constexpr unsigned kMaterialShort = 89;
    for (const RecipeMtrl& material : m_recipe.materials)
        if (material.no > 0 &&
            MaterialNeed(material).held < std::max(1, material.quantity))  // one must be there to see
            return PopupManager::getInstance()->pushPopupOneButton(kMaterialShort);
    if (auto* screen = dynamic_cast<UIRecipeCreate*>(popup())) screen->finishSelectRecipe(*m_recipe.recipe);
}

void UIRecipeCreateDP::onBtnLearn() {
    if (!m_recipe.cost.canPay()) return offerMoney(m_recipe.cost.currency, closesList());
    // The callback belongs to the popup and keeps the recipe row, not this cell, because the list
    // can be filled anew while the question is open.
    if (CommonAlertPopup* question = askToLearn("STR_POPUP_TEXT_BUY"))
        question->setPositiveButton(
            {popup(), [row = m_recipe.recipe] { KivoSendDataRecipe::callRecipeLearn(*row, 0, false); }});
}

// Asks for freeCash in cash, whatever currency the normal cost has, and passes the same amount on
// with the request, where onBtnLearn passes 0.
void UIRecipeCreateDP::onBtnBuy() {
    const Cost cost{Currency::cash, m_recipe.recipe->freeCash};
    if (!cost.canPay()) return offerMoney(cost.currency, closesList());
    ask(textOf("DESC_POPUP_BPQUICK", cost.amount),
        {popup(), [row = m_recipe.recipe] { KivoSendDataRecipe::callRecipeLearn(*row, row->freeCash, false); }});
}

namespace {

UIRecipeCreate* show() {
    constexpr int kBread = 3;
    return openPopup(new UIRecipeCreate(nullptr, kBread), {.tag = Tag::recipeBook, .move = tUiMove::fromRight});
}

const TourStop list{"recipes of a machine by guests", show};
// Calls finishAction directly with 4 percent, so the stop shows the panel whatever bonus the shop
// has, and then opens the balloon over it.
const TourStop bonus{"bonus for a set of recipes", [] {
                         UIRecipeCreate* screen = show();
                         screen->once(0.6f,
                                      {screen,
                                       [screen] {
                                           screen->finishAction(4);
                                           screen->onBtn_setBonusHelpMark();
                                       }},
                                      "bonus");
                         return screen;
                     }};

}  // namespace
