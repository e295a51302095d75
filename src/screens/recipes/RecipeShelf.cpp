/*
 * Shows a screen with one row of recipe cells, and fills the cells themselves. build() loads the
 * layout, asks the derived screen for its list through setDPList(), and then hears the news of
 * recipes learned or improved. That news opens a popup and has the list built anew, as a choice in
 * the sort menu does without a popup. A cell turns the layout's elements into captions and
 * pictures of its recipe. Its one button gets its meaning last, from the derived cell's action().
 */
#include "screens/recipes/RecipeShelf.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "screens/recipes/PopupRecipe.h"
#include "screens/recipes/RecipeNextLevel.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/player/PlayerMoney.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"

// --- The screen

void RecipeShelf::build(const char* layout, bool special) {
    // Set first, since the news reaches shelves of both kinds and each handler compares it with
    // this.
    m_isSpecial = special;
    load(layout);
    addTopInfo(this, {TOPINFO_FAME, TOPINFO_GOLD, TOPINFO_CASH}, part(0.704, 0.944));
    // Needs the loaded layout, because fill() takes the place and size of the cells from the
    // element "dp".
    setDPList();
    news::hear<RecipeLearned>({this, &RecipeShelf::msgRecvLearn});
    news::hear<RecipeImproved>({this, &RecipeShelf::msgRecvLvup});
}

RecipeShelf* RecipeShelf::findOpen(bool special) {
    return findOnFloor<RecipeShelf>(special ? Tag::specialRecipes : Tag::recipeBook);
}

void RecipeShelf::createControl(UIResource* r) {
    const auto toShop = [&](int tab) {
        // The screen slides out even where there is no game scene; then no shop opens.
        const auto go = [this, tab] {
            slideOut(tUiMove::toRight);
            if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartAddCashGold(tab);
        };
        if (Node* button = makeButton(r, {this, go}, this)) button->setZ(1);  // on the plate with the money
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("cash_add"): toShop(CPannelAddCashGoldNew::kCash); break;
        case hashStr("gold_add"): toShop(CPannelAddCashGoldNew::kGold); break;
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this); break;
        case hashStr("btn_sort"):
            // The choice is stored before the list is built, so that the derived setDPList() can
            // already go by it.
            addMenu(r, recipeSorts(), {this, [this](int choice) {
                                           m_choice = choice;
                                           setDPList();
                                       }});
            break;
        default: break;
    }
}

// A cell is the element "dp" plus a gap of 2, so 100 by 150 gives 102 by 152. A layout without
// "dp" gets no list.
void RecipeShelf::fill(const std::vector<Ptr<cUIScrollitem>>& cells) {
    const Node* place = element("dp");
    if (!place) return;
    fillList({.cell = {place->size().width + 2, place->size().height + 2},
              .visible = 4,
              .at = place->box().corner(),
              .horizontal = true},
             cells);
}

// A recipe just learned is looked up at level 1. If it has no row there, the popup is left out,
// but the list is still built anew.
void RecipeShelf::msgRecvLearn(const RecipeLearned& learned) {
    if (learned.special != m_isSpecial) return;
    if (const auto recipe = RecipeDPInfo::find(m_isSpecial, learned.recipe, 1))
        PopupRecipe::open(POPUP_RC_TYPE::acquired, *recipe, Z::popup);
    setDPList();
}

void RecipeShelf::msgRecvLvup(const RecipeImproved& improved) {
    if (improved.special != m_isSpecial) return;
    if (const auto better = RecipeDPInfo::find(m_isSpecial, improved.recipe, improved.level))
        PopupRecipe::open(POPUP_RC_TYPE::levelUp, *better, Z::popup);
    setDPList();
}

// --- Its cells

void RecipeShelfCell::createControl(UIResource* r) {
    const char* id = r->id.c_str();
    // Text goes on the element's plate and takes up to 92 percent of its width. Without a plate
    // there is no text either.
    const auto captioned = [&](const std::string& text, Color color = {248, 209, 143, 255}) {
        if (Sprite* plate = createSprite(id))
            addText(plate, text, part(0.5, 0.5), {.size = 10, .color = color, .maxWidth = plate->size().width * 0.92f});
    };
    // Elements count from 1, materials from 0. A number of 0 turns into the largest size_t and so,
    // like one past the last material, ends in an empty RecipeMtrl.
    const auto place = static_cast<size_t>(r->number() - 1);
    const MaterialNeed need(place < m_recipe.materials.size() ? m_recipe.materials[place] : RecipeMtrl{});
    const bool isNeeded = need.row && need.needed > 0;
    // Goes by the name without its number, so that all places for materials share one case.
    // Sprites are made by the full id.
    switch (hashStr(r->name())) {
        case hashStr("mtrlbg"):
            if (isNeeded) put(need.icon(27), createSprite(id), part(0.5, 0.5));
            break;
        case hashStr("mtrlname"):
            if (isNeeded) captioned(need.text(), need.isShort() ? engine::kWhite : Color{248, 209, 143, 255});
            break;
        case hashStr("sp_name"): captioned(m_recipe.name); break;
        case hashStr("sp_level"): captioned(MakeStr("Lv.%d", m_recipe.level)); break;
        case hashStr("sp_fame"):
            // White marks what the player still lacks. Fame equal to the limit is enough and keeps
            // the usual colour.
            captioned(textOf("MTRL_SHOP_FAME", m_recipe.fameLimit),
                      PlayerMoney::sharedData()->getFame() < m_recipe.fameLimit ? engine::kWhite
                                                                                 : Color{248, 209, 143, 255});
            break;
        case hashStr("sp_time"): {
            // 3725 seconds give 1, 2 and 5 for hours, minutes and seconds.
            const int64_t seconds = secondsOf(m_recipe);
            captioned(textOf("DESC_RIVAL_RANKING_05", seconds / 3600, seconds / 60 % 60, seconds % 60));
            break;
        }
        case hashStr("sp_gold"): captioned(KivoUtility::getPriceString(m_recipe.gold)); break;
        case hashStr("sp_exp"): captioned(KivoUtility::getPriceString(m_recipe.exp)); break;
        case hashStr("sp_gauge_bg"):
        case hashStr("sp_gauge"): createSprite(id, false); break;
        case hashStr("btn_upgrade"):
            if (Node* next = addButton(r, {this, [this] { askForNextLevel(m_recipe); }}, false))
                next->setVisible(false);
            break;
        // Reads m_pressed at the press and does not copy it here, because load() sets it only
        // after the layout has made this button.
        case hashStr("button"): addButton(r, {this, [this] { m_pressed(); }}); break;
        default: createSprite(id); break;
    }
}

// The callback holds the popup, not the cell, so it needs nothing of the cell when it runs.
Callback<> RecipeShelfCell::closesList() const {
    UIBasePopup* list = popup();
    return {list, [list] { list->slideOut(tUiMove::toRight); }};
}

bool RecipeShelfCell::load(const char* layout) {
    if (!RecipeCell::load(layout)) return false;
    showPicture(element("sp_bg"), {0.5f, 0.51f}, 70);
    // The gauge is for a recipe that the player owns and that still has a level above it.
    const bool isOwned = m_recipe.nextLevel() && m_recipe.needed > 0 && m_recipe.isOwned();
    if (isOwned) setGauge(MakeStr("Lv.%d  %s", m_recipe.level, textOf("DESC_DO_UPGRADE")));

    // The local variable hides the method of the same name, hence this->.
    const Action action = this->action();
    m_pressed = action.pressed;
    Node *button = element("button"), *state = element("sp_state");
    if (!button || !state) return true;
    // Without a callback the button disappears and its caption goes on the state plate instead.
    // With an icon the caption moves right, to 0.56, to leave room for it.
    button->setVisible(static_cast<bool>(m_pressed));
    addText(m_pressed ? button : state, action.caption, part(action.icon ? 0.56 : 0.5, 0.55),
            {.size = 11, .maxWidth = 92});
    if (action.icon) addPicture(button, action.icon, points(16, 15));
    return true;
}
