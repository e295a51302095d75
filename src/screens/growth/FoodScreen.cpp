/*
 * Lets the player pick which heroes to use up, and leaves what that brings and costs to the
 * deriving screen. The constructor lays out the fixed parts, then start() draws the hero and the
 * list and has refresh() run again at HeroesChanged. A refresh, a change of cell size and an
 * accepted tap all lead to showGain(), where the deriving screen fills in numbers, note and price.
 * The choice itself lives in m_chosen as local indexes, so it outlasts the cells, which are built
 * anew by each fill().
 */
#include "screens/growth/FoodScreen.h"

#include <algorithm>

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "state/Cost.h"
#include "state/mercenary/HeroNews.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/TopInfoContainer.h"

namespace {

std::string picture(const char* name) {
    return std::string("UI_Resources_Q/Image_Manage/").append(name);
}
constexpr Color kCream{255, 243, 220, 255};

}  // namespace

FoodScreen::FoodScreen(int hero, const char* title) : m_hero(hero) {
    setSize(engine::app().windowSize());
    addPicture(this, picture("food_board"), points(0, 0), {0, 0});
    addText(
        this, textOf(title), points(16, 342),
        {.size = 17, .color = kCream, .outline = 0.4f, .outlineColor = kCream, .maxWidth = 300, .anchor = {0, 0.5f}});
    addPicture(this, picture("page"), points(14, 8), {0, 0});
    wayOut(addPictureButton(this, "UI_Resources_Q/Image_Recipe/btn_close", "", points(616, 342),
                            {this, [this] { BackToGamePlay(); }}));
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    addPictureButton(this, picture("key_small"), textOf("SCRIPT_MERC_VIEW_CHANGE"), points(576, 298),
                     {this, [this] {
                          m_isSmall = !m_isSmall;
                          fill();
                      }});
    Sprite* board = addPicture(this, picture("food_numbers"), points(164, 110), {0, 0});
    m_numbers = addStatList(board, StatLook::onWood({172, 124}), points(4, 6));
    m_note = addText(this, "", points(252, 94), {.size = 10, .maxWidth = 174});
    m_button = addPictureButton(this, picture("food_key"), "", points(252, 50), {this, &FoodScreen::onBtnUpgrade});
    m_price = make<Node>();
    // Without a button the price node stays unattached, and showPrice() returns before it touches
    // the node.
    if (m_button) put(m_price, m_button, part(0, 0), {0, 0});
}

Node* FoodScreen::addTab(const char* caption, KivoSpriteTouch::TapHandler handler) {
    return addPictureButton(this, picture("food_tab"), textOf(caption), points(252, 264), std::move(handler));
}

void FoodScreen::start() {
    // This reaches candidates() and showGain(), which are pure virtual here, so it can't run from
    // this class's own constructor.
    refresh();
    news::hear<HeroesChanged>({this, &FoodScreen::refresh});
}

void FoodScreen::refresh() {
    const sMERCENARY* one = hero();
    // The news may come because this very hero is gone. Leaving before fill() matters, since a
    // showGain() may use hero() without a check.
    if (!one) return BackToGamePlay();
    if (m_card) m_card->removeFromParent();
    m_card = put(make<HeroCard>(*one), this, points(26, 32), {0, 0});
    fill();
}

// Whoever was chosen stays so, unless he is gone.
void FoodScreen::fill() {
    const MercenaryList foods = candidates();
    // Done before the cells are made, so that their marks and the sums in showGain() rest on the
    // same choice.
    std::erase_if(m_chosen, [&](int one) {
        return std::ranges::none_of(foods, [one](const sMERCENARY* food) { return food->localIndex == one; });
    });
    const ListLook look =
        m_isSmall ? ListLook{.cell = CUpgradeDP::kSmall, .visible = 4, .at = {350, 16}, .lines = 4, .extra = 8}
                  : ListLook{.cell = CUpgradeDP::kLarge, .visible = 2, .at = {358, 16}, .lines = 2, .extra = 22};
    if (m_list) m_list->removeAllItems();
    m_list = fillList(look, foods, [&](const sMERCENARY* food) {
        auto* cell = new CUpgradeDP(this, *food, look.cell, {this, &FoodScreen::onBtnDP}, worthOf(*food));
        cell->setSelected(std::ranges::count(m_chosen, food->localIndex) > 0);
        return cell;
    });
    showGain();
}

// Somebody who is fed alone takes the place of all others.
void FoodScreen::onBtnDP(CUpgradeDP* cell) {
    const int food = cell->hero().localIndex;
    if (cell->getIsSelected()) {
        std::erase(m_chosen, food);
    } else {
        const bool isAlone = isFedAlone(cell->hero());
        const sMERCENARY* first = firstChosen();
        // The kind of the first one chosen decides. If two ordinary heroes are chosen and one who
        // is fed alone is tapped, they give way; if the first is already of his kind, he is added
        // to them.
        const bool replaces = isAlone && !(first && first->kind == cell->hero().kind);
        // Asked before anybody is taken out, so a refusal leaves the choice and the marks as they
        // were.
        if (!mayAdd(cell->hero())) return;
        // Clearing m_chosen doesn't touch the cells, so each marked one is switched back by hand.
        for (int i = 0; replaces && i < m_list->getItemCount(); ++i)
            if (auto* other = dynamic_cast<CUpgradeDP*>(m_list->getItemIdx(i)); other && other->getIsSelected())
                other->onBtnSelect();
        if (replaces) m_chosen.clear();
        m_chosen.push_back(food);
    }
    cell->onBtnSelect();
    showGain();
}

const sMERCENARY* FoodScreen::firstChosen() const {
    return m_chosen.empty() ? nullptr
                            : CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_chosen.front());
}

void FoodScreen::showPrice(int64_t gold, const std::string& caption, bool isReady) {
    // Kept even without a button, because canPay() goes by it.
    m_gold = gold;
    if (!m_button) return;
    // Every change of the choice comes through here, so the old caption and cost have to go first.
    // The caption sits higher, at 0.72 instead of 0.54, when a cost goes below it.
    m_price->removeChildren();
    m_price->setSize(m_button->size());
    addText(m_price, caption, part(0.5, gold > 0 ? 0.72 : 0.54), {.size = 14, .maxWidth = 130});
    if (gold > 0) addCost(m_price, {Currency::gold, gold}, part(0.5, 0.34), {.size = 12});
    m_button->setLooksOff(!isReady);
}

void FoodScreen::setNote(const std::string& text) {
    if (m_note) m_note->setText(text);
}

bool FoodScreen::canPay() const {
    return Cost{Currency::gold, m_gold}.canPay();
}
