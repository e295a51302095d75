/*
 * Shows what one corner pays, counts down its time, and offers the upgrade while it is below the
 * best level. Type, level and table records are read once at construction, before the layout is
 * loaded, because createControl() already depends on them. An upgrade either goes out as a command
 * or opens a popup when recipes are still unknown. The screen doesn't update itself afterwards:
 * when the news of the improvement arrives, it closes and a message takes its place.
 */
#include "screens/staff/UIShopInShop.h"

#include <algorithm>

#include "commands/staff/KivoSendDataSis.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSIS.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/recipes/RunningWork.h"
#include "screens/staff/UIShopInShopDP.h"
#include "screens/staff/UIShopInShopUpgradePopup.h"
#include "state/player/PlayerVisit.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Places.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/FurnitureIcon.h"

namespace {

constexpr int kBestLevel = 3;
constexpr Color kBrown{90, 42, 6, 255};

// Level 1 needs the first set to reach 2, and level 2 the second set to reach 3.
const std::array<int, 10>& recipesFor(const ShopInShopData& corner, int level) {
    return level <= 1 ? corner.upgrade1 : corner.upgrade2;
}

}  // namespace

// The members are set in the order of their declaration, and both lookups need m_type first. A
// corner with level 0 is treated as level 1, which also keeps the index into the awards from going
// below 0.
UIShopInShop::UIShopInShop(CFurnitureSIS* corner)
    : m_type(corner->getM_type()),
      m_level(std::max(1, corner->m_level)),
      m_data(ShopInShopDataManager::getInstance()->getItemByObjectNum(m_type)),
      m_piece(FurnituresManager::getInstance()->getItemByID(m_type)) {
    const bool isBest = m_level >= kBestLevel;
    load(isBest ? "UI_Resources/shopinshop_2.xml" : "UI_Resources/shopinshop_1.xml");
    // setRewardLabel() and loadBox() use both records without a test of their own, so they may run
    // only in here. Without the records the screen has no icon, texts or recipes.
    if (m_data && m_piece) {
        addFurnitureIcon(this, m_piece->imageNum, m_piece->frames, m_piece->frameTime, 66,
                         points(373, isBest ? 156 : 220), m_level);
        setRewardLabel();
        if (!isBest) loadBox();
    }
    // Started after the labels, so that the ticks find m_timer. It stays null when a record is
    // missing, which is why timeTick() tests it.
    m_left.run(this, corner->getTimeForDB(), &UIShopInShop::timeTick);
    news::hear<ShopInShopImproved>({this, [this] {
                                        BackToGamePlay();
                                        openPopup(new PopupXmlOneButton(PopupXmlOneButton::kShopInShopUpgraded));
                                    }});
    setPositionCenter();
}

void UIShopInShop::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"): makeButton(r, {this, &UIShopInShop::BackToGamePlay}, this); break;
        case hashStr("btn_upgrade"):
            // A visitor gets no button, so onUpgrade() can't be reached from someone else's shop.
            if (!isVisiting()) addButton(r, textOf("DESC_UPGRADE"), {this, &UIShopInShop::onUpgrade}, 15);
            break;
        case hashStr("icon_gold"):
        case hashStr("icon_exp"):
            // The comparison gives 0 or 1: an awardType of 1 draws icon_exp, 0 draws icon_gold,
            // and the other icon is left out.
            if (m_data && m_data->awardType == (r->id == "icon_exp")) createSprite(r->id.c_str());
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIShopInShop::setRewardLabel() {
    Node* words = element("text_bg");
    addText(element("title_bg"), textOf("DESC_SIS_MENT_01", m_piece->name, m_level), points(97, 8),
            {.size = 11, .color = engine::kWhite, .maxWidth = 150, .anchor = {0.5f, 0}});
    addText(words, m_data->cutLine, points(14, 108),
            {.size = 9, .color = kBrown, .box = {210, 0}, .alignX = engine::AlignX::left, .anchor = {0, 1}});
    const TextLook look{.size = 9, .color = kBrown, .anchor = {0, 0}};
    // Awards count from 0 and levels from 1, so level 2 reads the second entry. A level without an
    // entry shows a reward of 0.
    const int* reward = at(m_data->awards, m_level - 1);
    addText(words, textOf("DESC_SIS_MENT_02"), points(23, 34), look);
    addText(words, textOf("DESC_SIS_MENT_03"), points(23, 20), look);
    addText(words, KivoUtility::getPriceString(reward ? *reward : 0), points(121, 34), look);
    // Starts as the text for 0 and is replaced by the countdown.
    m_timer = addText(words, timerText(0), points(121, 20), look);
}

void UIShopInShop::timeTick(int64_t left) {
    if (m_timer) m_timer->setText(timerText(left));
}

void UIShopInShop::loadBox() {
    const auto& recipes = recipesFor(*m_data, m_level);
    // The place goes with the index in the set, so an id without a record leaves its box empty and
    // the others don't move up. The table of places needs an entry for each index used.
    for (size_t i = 0; i < recipes.size(); ++i)
        if (const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(recipes[i]))
            put(make<UIShopInShopDP>(this, *recipe), this,
                points(places::shopInShopBoxes[i].x, places::shopInShopBoxes[i].y), {0, 0});
}

void UIShopInShop::onUpgrade() {
    if (!m_data) return;
    const auto isKnown = [](int recipe) { return RecipeInven::getInstance()->IsRecipe(recipe); };
    // One unknown recipe is enough to open the popup instead of sending the command.
    if (std::ranges::all_of(recipesFor(*m_data, m_level), isKnown)) return KivoSendDataSis::callSisUpgrade(m_type);
    openPopup(new UIShopInShopUpgradePopup(*m_data, m_level), {.tag = Tag::shopInShopUpgrade});
}

namespace {

Node* openCorner(int level) {
    CFurnitureSIS* corner = CFurnitureMng::sharedMng()->first<CFurnitureSIS>([](const auto&) { return true; });
    if (!corner) return nullptr;
    // This sets the level on the corner that stands on the map, not on a copy, and the screen then
    // reads it from there. Without a corner on the map nothing opens.
    corner->m_level = level;
    return openPopup(new UIShopInShop(corner), {.tag = Tag::shopInShop});
}

}  // namespace

static TourStop corner{"shop in shop", [] { return openCorner(1); }};
static TourStop bestCorner{"shop in shop at its best", [] { return openCorner(kBestLevel); }};
