/*
 * Lets the player pick one item from all that can be searched for, then sends a search for it. A
 * touched cell tells Chosen as news; the popup hears it to keep the choice and write its name into
 * the bubble, and the cells hear it to move the mark, so neither side calls the other. The choice
 * is held by the popup, not the list, and so outlasts a switch of view, which builds the cells
 * anew.
 */
#include "screens/market/PopupItemSearch.h"

#include "commands/market/KivoSendDataMarket.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Settings.h"
#include "screens/market/TradedItem.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PopupCell.h"

namespace {

using Item = PopupItemSearch::Item;

std::string nameOf(const Item& item) { return InventoryItemDataManager::getItemNameString(item.kind, item.id); }

class PopupItemSearchDP : public PopupCell {
public:
    // The cell is given its first state here, because the news of a choice reaches only the cells
    // that exist when it is told.
    PopupItemSearchDP(UIBasePopup& search, Item item, bool iconView, bool isChosen)
        : PopupCell(&search, iconView ? "UI_Resources_Q/Xml/errand_popup2_icon.xml"
                                      : "UI_Resources_Q/Xml/errand_popup2_list.xml"),
          m_item(item),
          m_iconView(iconView),
          m_isChosen(isChosen) {
        // Each cell compares the choice with its own item, so the one marked before clears itself
        // and nobody has to remember which it was.
        news::hear<PopupItemSearch::Chosen>({this, [this](const PopupItemSearch::Chosen& chosen) {
                                                 m_isChosen = chosen.item == m_item;
                                                 if (Node* mark = element("sp_soldout")) mark->setVisible(m_isChosen);
                                             }});
    }
    void createControl(UIResource* r) override {
        if (r->id == "sp_soldout") return void(createSprite("sp_soldout", m_isChosen));
        // Elements of the layout other than the mark and the background are left out.
        Sprite* card = r->id == "sp_bg" ? createSprite("sp_bg") : nullptr;
        if (!card) return;
        addItemIcon(card, m_item.kind, m_item.id, 36, m_iconView ? part(0.5, 0.5) : points(24, 22));
        if (m_iconView)
            addText(card, nameOf(m_item), part(0.5, 0.15),
                    {.size = 6,
                     .color = {255, 255, 255, 255},
                     .outline = 1,
                     .outlineColor = {106, 54, 27, 255},
                     .maxWidth = 40});
        else addText(card, nameOf(m_item), points(48, 22), {.size = 11, .maxWidth = 102, .anchor = {0, 0.5f}});
    }
    bool touchEndedWithLocation(Point at) override {
        if (!worldBox().contains(at)) return false;
        news::tell(PopupItemSearch::Chosen{m_item});
        return true;
    }

private:
    const Item m_item;
    const bool m_iconView;
    bool m_isChosen;
};

// Materials come as the manager lists them for a search; both sorts of goods are filtered here.
// Only a row of level 1 with a least price above 0 gets in: one with lv 2, or with tradeMinCost 0,
// is passed over.
std::vector<Item> searchable() {
    std::vector<Item> items;
    for (const auto* row : RecipeMtrlManager::getInstance()->getListForSearch())
        items.push_back({row->kind, row->mtrlNum});
    for (const auto& row : RecipeManager::getInstance()->all())
        if (row.lv == 1 && row.tradeMinCost > 0) items.push_back({InventoryItemData::kGoods, row.recipeNum});
    for (const auto& row : SpecialRecipeDataManager::getInstance()->all())
        if (row.lv == 1 && row.tradeMinCost > 0) items.push_back({InventoryItemData::kSpecialGoods, row.number});
    return items;
}

}  // namespace

PopupItemSearch::PopupItemSearch(bool iconView) : m_iconView(iconView) {
    load("UI_Resources_Q/Xml/errand_popup2.xml");
    setScroll();
    news::hear<Chosen>({this, [this](const Chosen& chosen) {
                            m_chosen = chosen.item;
                            if (m_words) m_words->setText(nameOf(m_chosen));
                        }});
}

// The view is stored once, when the popup goes, and not at each switch; UICityMerchant reads the
// same key to open the next search in that view.
PopupItemSearch::~PopupItemSearch() {
    engine::settings::set("CITY_MERC_VIEW", m_iconView);
    engine::settings::flush();
}

void PopupItemSearch::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("bubble"):
            m_words = addText(createSprite("bubble"), textOf("SCRIPT_CITY_MERCHANT_07"), part(0.5, 0.5),
                              {.size = 11, .maxWidth = 190});
            break;
        case hashStr("btn_search"): addButton(r, textOf("STR_SEND"), {this, &PopupItemSearch::onBtnSearch}); break;
        case hashStr("mode"):
            // Only the look changes: m_chosen and the words in the bubble stay as they are.
            addButton(r, textOf("SCRIPT_CITY_MERCHANT_08"), {this, [this] {
                                                                 m_iconView = !m_iconView;
                                                                 setScroll();
                                                             }}, 11);
            break;
        case hashStr("btn_close"): makeButton(r, {this, &PopupItemSearch::BackToGamePlay}, this); break;
        default: createSprite(r->id.c_str());
    }
}

// The old cells go before the new ones are made. Each new cell learns from m_chosen whether it
// bears the mark; until something is chosen that is kind -1 and id -1.
void PopupItemSearch::setScroll() {
    if (m_list) m_list->removeAllItems();
    // Both looks fill nearly the same width: two cells of 160 make 320, seven of 46 make 322.
    ListLook look{.cell = {160, 46}, .visible = 4, .at = {20, 56}, .lines = 2};
    if (m_iconView)
        look = {.cell = {46, 46}, .visible = 4, .at = {20, 57}, .lines = 7};  // a list of its own, a hair higher
    m_list = fillList(look, searchable(), [this](const Item& item) {
        return new PopupItemSearchDP(*this, item, m_iconView, item == m_chosen);
    });
}

void PopupItemSearch::onBtnSearch() {
    // An id below 0 is the starting value, so nothing has been chosen; the popup then stays open
    // and repeats what the bubble asked at first.
    if (m_chosen.id < 0) return tell(textOf("SCRIPT_CITY_MERCHANT_07"));
    KivoSendDataMarket::callSearchItem(m_chosen.kind, m_chosen.id);
    BackToGamePlay();
}

static TourStop stop{"city merchant search",
                     [] { return openPopup(new PopupItemSearch(false), {.tag = Tag::itemSearch}); }};
