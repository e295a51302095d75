/*
 * Lets the player choose which goods go on a display stand. The constructor collects the goods in
 * stock that fit the stand's kind, and loads the layout and fills the list if there are any. A tap
 * on a cell comes back through display, which asks the stand to take the goods, notes what did not
 * fit and closes the picker. The stand is held weakly, so it may vanish while the picker is open
 * and is tested again before use. While the recipe tutorial runs, a tap outside does not close the
 * picker.
 */
#include "screens/recipes/UIDisplay.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Touch.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/people/BakingManager.h"
#include "screens/recipes/UIDisplayDP.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerNotes.h"
#include "state/recipes/RecipeInven.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/ListArrow.h"

namespace {

constexpr int kUnknownStand = 10;                  // takes so many

// Counts by recipe number, so goods of all levels of a recipe are taken together.
int held(const RecipeData& product) {
    return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, product.recipeNum);
}

// All goods of a recipe sell at the level that the player has learned.
const RecipeData* asSold(const RecipeData& row) {
    // A recipe with no learned level counts as level 1, and a learned level of 3 gives the row of
    // level 3. If that row does not exist, the row passed in is used, so the result is not null.
    const int level = std::max(1, RecipeInven::getInstance()->getMyMaximumLevelById(row.recipeNum));
    const RecipeData* own = RecipeManager::getInstance()->getItemByIdAndLv(row.recipeNum, level);
    return own ? own : &row;
}

// Gives null when the stand is gone, so callers have to test the result before they read a
// capacity.
const FurnitureData* itemOf(const FurnitureFuncStand* stand) {
    return stand ? FurnituresManager::getInstance()->getItemByID(stand->getM_type()) : nullptr;
}

}  // namespace

void UIDisplay::open(FurnitureFuncStand& stand) {
    // The Ptr owns the picker until it is opened. If there is nothing to choose, the return drops
    // it and the player gets a notice instead of an empty list.
    const auto picker = Ptr<UIDisplay>::adopt(new UIDisplay(&stand));
    if (picker->isListEmpty()) return tell(textOf("STR_NO_DP_ITEM"));
    picker->retain();  // openPopup takes it over
    openPopup(picker.get(), {.tag = Tag::display, .move = tUiMove::fromBelow});
    picker->once(0, {picker.get(), &UIDisplay::initGuideTutorial});
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->moveMapAtMapObject(stand.getM_sprite(), 0, 9, 0.25f);
}

// A stand may consist of several pieces, and the main one is kept. m_stand has to be set before
// m_kind, which is worked out from it; without a stand the kind is -1.
UIDisplay::UIDisplay(FurnitureFuncStand* stand)
    : m_stand(stand ? dynamic_cast<FurnitureFuncStand*>(stand->mainPiece()) : nullptr),
      m_kind(m_stand ? BakingManager::getRecipeKindByFurKind(m_stand->getKind()) : -1) {
    for (const RecipeData* row : RecipeManager::getInstance()->getListByKind(m_kind)) {
        // The manager lists a row for each level, so a recipe number already collected is skipped.
        // Since held counts all levels together, the first row met is enough to judge the stock.
        const bool isListed = std::any_of(m_products.begin(), m_products.end(),
                                          [&](const auto* one) { return one->recipeNum == row->recipeNum; });
        if (!isListed && held(*row) >= 1) m_products.push_back(asSold(*row));  // one row for all its levels
    }
    // Without goods no layout is loaded and m_list stays null. Callers can learn this from
    // isListEmpty.
    if (isListEmpty()) return;
    load("UI_Resources_Q/Xml/display.xml");
    constexpr float kAboveNotch = 10;
    if (PlayerLogin::sharedData()->getIsNotch()) setY(position().y + kAboveNotch);
    // Must follow load: the list is built after the layout's controls. While createControl makes
    // the arrows, m_list is still null.
    setDPList();
}

void UIDisplay::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_bg"): createSprite("sp_bg"); break;
        case hashStr("btn_left"): addListArrow(*this, r, m_list, -1); break;
        case hashStr("btn_right"): addListArrow(*this, r, m_list, 1); break;
        case hashStr("sp_title"):
            if (Sprite* title = createSprite("sp_title"))
                if (Texture* named = KivoUtility::initTexture("btn_title_" + std::to_string(m_kind + 2),
                                                              "UI_Resources_Q/Image_Display/"))
                    title->setPicture(named);
            break;
        default: break;
    }
}

void UIDisplay::setDPList() {
    const FurnitureData* item = itemOf(m_stand);
    m_list =
        fillList({.cell = {114, 123}, .visible = 5, .at = {23.5f, 2}, .extra = 23, .horizontal = true}, m_products,
                 [&](const RecipeData* product) {
                     // A product is marked short when the stock cannot fill the stand: with room
                     // for 20, a stock of 12 is short and one of 20 is not. Without data for the
                     // stand nothing is marked.
                     const int count = held(*product);
                     const bool isOrdered = FournitureMissionDataManager::getInstance()->isNeedItem(
                         InventoryItemData::kGoods, product->recipeNum);
                     return new UIDisplayDP(*this, *product, count, item && count < item->displayCapacity, isOrdered);
                 });
}

void UIDisplay::close() { slideOut(tUiMove::toBottom); }

// A tap beside the picker closes it.
void UIDisplay::onTouchEnded(Touch& touch) {
    const Node* background = element("sp_bg");
    const bool isTaught = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate);
    // The tap is measured against the background and not the whole screen. During the tutorial it
    // goes on to the base class wherever it lands.
    if (background && !background->worldBox().contains(touch.point) && !isTaught) return close();
    UISwallowPopup::onTouchEnded(touch);
}

void UIDisplay::display(const RecipeData& product) {
    // The stand may have gone or been filled since the picker opened, and a second tap can arrive
    // while the picker slides out. In these cases nothing is sent.
    if (!m_stand || isLeaving() || m_stand->state() != SaleState::empty) return;
    const FurnitureData* item = itemOf(m_stand);
    // The stock is read before the stand is asked, so the rest is worked out from the amount held
    // beforehand. With 30 held and room for 20, 20 are shown and 10 are left over.
    const int all = held(product), shown = item ? std::min(item->displayCapacity, all) : kUnknownStand;
    m_stand->callRecipeDisplay(product.recipeNum, product.lv, shown,
                               GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate));
    if (GameScene* floor = KivoUtility::getGameScenePtr())
        floor->moveMapAtMapObject(m_stand->getM_sprite(), 0, -30, 0.25f);
    const bool isTaken = m_stand->state() == SaleState::busy;  // a stand that the server does not know yet takes none
    // The state is read again after the call, because a rest may be noted only if the stand really
    // took the goods. The picker closes either way.
    if (isTaken && all > shown) {
        PlayerNotes::sharedData()->setM_dpRecipe(product.recipeNum, all - shown);
        CIconFurnitureStandMng::sharedMng()->convertWaitToRecipe();
    }
    close();
}

void UIDisplay::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    Node* first = m_list ? m_list->getItemIdx(0) : nullptr;
    if (!first) return;
    // Cell 0 was made from the first product, so the highlighted box and the product displayed
    // belong together. The step is registered before resume, which lets the tutorial go on with
    // it.
    tutorial->setObject(GuideTutorial::RecipeCreateStep::displayBread,
                        {GuideTutorial::boxOf(first), {this, [this] { display(*m_products.front()); }}});
    tutorial->resume();
}

// The last stand in the array serves as the example; with no stands there is nothing to open, and
// the result is null.
static TourStop stop{"display picker", []() -> Node* {
                         const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
                         if (stands.empty()) return nullptr;
                         auto* picker = new UIDisplay(stands.back());
                         return openPopup(picker, {.tag = Tag::display, .move = tUiMove::fromBelow});
                     }};
