#include "screens/recipes/UIRecipeCreate.h"

#include <algorithm>

#include "core/Format.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryItemDataManager.h"
#include "data/recipes/RecipeInven.h"
#include "engine/Widget.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/people/BakingManager.h"
#include "map/people/DessertManager.h"
#include "network/KivoSendDataRecipe.h"
#include "scene/Tour.h"
#include "state/KivoGameData.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/Offers.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/uiutil.h"

namespace {

constexpr int kJobs = 5;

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

void UIRecipeCreate::createControl(UIResource* r) {
    for (int job = 0; job < kJobs; ++job) {
        const std::string tab = "tab" + std::to_string(job) + "_top";
        if (r->id == tab) {
            engine::Button* button = uiutil::ButtonWithResource(r);
            add(button, 1);
            return poll(button, {this, [this, job] { onSelectJobTab(job); }});
        }
        if (r->id != tab + "_select") continue;
        Sprite* chosen = createSprite(r->id.c_str(), job == m_job);
        if (!chosen) return;
        chosen->setZ(2);
        return m_chosenTabs.push_back(chosen);
    }
    RecipeShelf::createControl(r);
}

void UIRecipeCreate::onSelectJobTab(int job) {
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
        if (recipe.sellingQuantity > 0) m_machine->selectRecipeMake(&recipe, recipe.sellingQuantity);
    }
    slideOut(tUiMove::toRight);
}

// --- Its cells

const RecipeData* UIRecipeCreateDP::buildsOn() const {
    const RecipeData& row = *m_recipe.recipe;
    return RecipeManager::getInstance()->getItemByIdAndLv(row.requiredRecipe, row.requiredLevel);
}

void UIRecipeCreateDP::createControl(UIResource* r) {
    if (r->id.starts_with("sp_grade")) {
        if (r->id == "sp_grade" + std::to_string(m_recipe.level)) createSprite(r->id.c_str());
        return;
    }
    if (r->id == "sp_special" && m_recipe.recipe->group <= 0) return;
    if (r->id != "sp_builds_on") return RecipeShelfCell::createControl(r);
    const RecipeData* other = buildsOn();
    Sprite* plate = other && !m_recipe.isOwned() ? createSprite("sp_builds_on") : nullptr;
    if (!plate) return;
    addText(plate, MakeStr("Lv. %d", other->lv), part(0.62, 0.5), {.size = 10, .color = {248, 209, 143, 255}});
    cKivoIcon* picture = RecipeDPInfo(*other).icon(17);
    picture->setPosition(part(0.17, 0.5).in(*plate));
    plate->add(picture);
}

RecipeShelfCell::Action UIRecipeCreateDP::action() {
    const RecipeData& row = *m_recipe.recipe;
    const KivoGameData& player = *KivoGameData::sharedData();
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
    if (isForSale ? hasOther && m_recipe.nextLevel() : hasOther || !other)
        return {textOf("DESC_LEARN"), {this, &UIRecipeCreateDP::onBtnLearn}};
    if (!isForSale) return {textOf("NEED_LEVEL", other->lv)};
    return {textOf("DESC_QUICK_PURCHASE_BP", row.freeCash),
            {this, &UIRecipeCreateDP::onBtnBuy},
            "UI_Resources_Q/Image_Common/icon_cash_1.png"};
}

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
    if (CommonAlertPopup* question = askToLearn("STR_POPUP_TEXT_BUY"))
        question->setPositiveButton(
            {popup(), [row = m_recipe.recipe] { KivoSendDataRecipe::callRecipeLearn(*row, 0, false); }});
}

void UIRecipeCreateDP::onBtnBuy() {
    const Cost cost{Currency::cash, m_recipe.recipe->freeCash};
    if (!cost.canPay()) return offerMoney(cost.currency, closesList());
    ask(textOf("DESC_POPUP_BPQUICK", cost.amount),
        {popup(), [row = m_recipe.recipe] { KivoSendDataRecipe::callRecipeLearn(*row, row->freeCash, false); }});
}

static TourStop stop{"recipes of a machine by guests", [] {
                         constexpr int kBread = 3;
                         return openPopup(new UIRecipeCreate(nullptr, kBread),
                                          {.tag = Tag::recipeBook, .move = tUiMove::fromRight});
                     }};
