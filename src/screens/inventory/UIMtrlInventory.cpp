/*
 * Shows the player's bag on three tabs, for items, gear and mixing, and lets him sell, lock and
 * filter what is there. Tabs, filters and news of changes all end in show(), which hides the old
 * list and fills the one for m_tab. m_mode says whether a tap looks, sells or locks, and m_chosen
 * holds the keys picked meanwhile; setMode() keeps the two in step. While the player's stall is
 * open, the screen is held to the items tab and leaves out selling and more room.
 */
#include "screens/inventory/UIMtrlInventory.h"

#include <algorithm>
#include <utility>

#include "commands/account/KivoSendDataUser.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "screens/inventory/ItemMixPanel.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/inventory/UIMtrlInventoryDP.h"
#include "screens/market/TradedItem.h"
#include "screens/market/UIKiosk.h"
#include "screens/shop/PopupRealTicket.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerStock.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RewardCell.h"
#include "ui/lists/SortButton.h"

namespace {

// The question in onBtnSellItem() has room for two rows of five.
constexpr size_t kMostChosen = 10;
constexpr Color kPale{255, 243, 220, 255}, kDark{57, 32, 12, 255}, kTooMany{173, 42, 25, 255};
// The place in the list is the tab's number; the layout counts the same tabs from 1.
constexpr const char* kTabs[] = {"DESC_INVENTORY_TAP01", "DESC_INVENTORY_TAP02", "INVENTORY_MIX"};
// The place in the list is the category's number, used both for the layout's ids and for asking
// the bag.
constexpr const char* kCategories[] = {"SCRIPT_LICENSE_TOTAL",    "DESE_HAVEST",        "INVENTORY_GOODS",
                                       "DESE_DUNGEON_1",          "DESE_DUNGEON_2",     "DESE_CHAIN_STORE",
                                       "DESC_DECOSHOP_FLOOR_002", "DESE_FURNITURE_RWD", "MTRL_INVEN_MIX_STAB_2"};
// Turns a menu choice into a rank and must keep the order of the names in the rank menu: the
// second choice, SS, is 6 and the last, D, is 1. 0 lets every rank through.
constexpr int kRanks[] = {0, 6, 5, 4, 3, 2, 1};
// In the order of the names in the kind menu, with 0 for all. The job menu has no such table,
// since there the choice is itself the value.
constexpr int kKinds[] = {0,
                          EQUIPMENT_WEAPON,
                          EQUIPMENT_SUB_WEAPON,
                          EQUIPMENT_HEAD,
                          EQUIPMENT_ARMOR,
                          EQUIPMENT_GLOVES,
                          EQUIPMENT_SHOES,
                          EQUIPMENT_CRAFT};

}  // namespace

UIMtrlInventory::UIMtrlInventory(int tab) : m_tab(isForStall() ? int{kItems} : tab) {
    auto* tickets = RealTicketDataManager::getInstance();
    if (tickets->getNeedToSyncRealTicket()) {
        // Cleared before the request goes out, so opening the bag again doesn't repeat it until
        // something sets the flag anew.
        tickets->setNeedToSyncRealTicket(false);
        KivoSendDataUser::callGetRealTicketData();
    }
    // The type filter is kept in the manager and outlives this screen, while the new menu starts
    // at its first choice, which stands for all.
    InventoryItemDataManager::getInstance()->setFilterNumber(0);
    load("UI_Resources_Q/Xml/inventory.xml");
    addTopInfo(this, {TOPINFO_DECO_POINT, TOPINFO_GOLD, TOPINFO_CASH}, part(0.7, 0.944));
    // The layout and this panel must be there before onBtnTab() runs, as it shows and hides parts
    // of both.
    m_mix = put(make<ItemMixPanel>(*this), this, points(46, 34), {0, 0});
    onBtnTab(m_tab);
    news::hear<RealTicketsChanged>({this, &UIMtrlInventory::updateRealTicketCount});
    news::hear<BagChanged>({this, &UIMtrlInventory::show});
    news::hear<InventoryUsed>({this, &UIMtrlInventory::show});
    news::hear<GearChanged>({this, &UIMtrlInventory::show});
    news::hear<SaleOffered>({this, &UIMtrlInventory::callbackMarketAdd});
    // Only now is there a list to move. The row is the one that callbackMarketAdd() left with the
    // stall.
    if (const auto* kiosk = findOnFloor<UIKiosk>(); kiosk && m_list) m_list->setItem(kiosk->bagRow());
    once(0, {this, &UIMtrlInventory::initGuideTutorial});
}

// Asked afresh at each call, so the answer follows the stall as it opens and closes.
bool UIMtrlInventory::isForStall() {
    return findOnFloor<UIKiosk>();
}

// Back to the stall. The next time the bag opens where it was.
void UIMtrlInventory::callbackMarketAdd() {
    // The row is read before closing, while the list still belongs to an open screen.
    if (auto* kiosk = findOnFloor<UIKiosk>(); kiosk && m_list) kiosk->setBagRow(m_list->currentRow());
    BackToGamePlay();
}

void UIMtrlInventory::createControl(UIResource* r) {
    // Each tab has two elements: a button for when it is not chosen, and a plain picture for when
    // it is. onBtnTab() shows one of the two.
    const auto tab = [&](int number, const char* caption) {
        if (r->id.starts_with("tabon"))
            addText(createSprite(r->id.c_str()), textOf(caption), part(0.5, 0.5));
        else
            addText(makeButton(r, {this, [this, number] { onBtnTab(number); }}, this), textOf(caption), part(0.5, 0.5),
                    {.color = kPale});
    };
    // Builds one gear filter. The member pointer says which field the choice sets, and values
    // translates it where the choice isn't the value. The callback keeps only the pointer, so the
    // table has to outlive the screen, as the constants above do.
    const auto menu = [&](std::vector<std::string> choices, int UIMtrlInventory::*filter, const int* values) {
        addMenu(r, choices, {this, [this, filter, values](int choice) {
                    this->*filter = values ? values[choice] : choice;
                    // Filtering ends locking and drops its choice, but selling goes on with what
                    // was chosen, so pieces from several filters can be sold together.
                    setMode(m_mode == Mode::lock ? Mode::look : m_mode);
                    show();
                }});
    };
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this); break;
        case hashStr("tab"):
        case hashStr("tabon"):
            // Tabs are numbered from 1 and categories from 0. For tab_2 the caption is kTabs[1]
            // and the press calls onBtnTab(1). Numbers outside the table make nothing.
            if (r->number() >= 1 && r->number() <= static_cast<int>(std::size(kTabs)))
                tab(r->number() - 1, kTabs[r->number() - 1]);
            break;
        case hashStr("sub_tab"):
            if (r->number() >= 0 && r->number() < static_cast<int>(std::size(kCategories)))
                addText(makeButton(r,
                                   {this,
                                    [this, i = r->number()] {
                                        m_category = i;
                                        // Another category ends selling and empties the choice,
                                        // unlike the gear filters.
                                        setMode(Mode::look);
                                        show();
                                    }},
                                   this),
                        textOf(kCategories[r->number()]), part(0.5, 0.5), {.size = 11, .maxWidth = 46});
            break;
        case hashStr("btn_extend"):
            addButton(r, textOf("POPUP_INVEN_EXTEND"), {this, &UIMtrlInventory::onBtnExtend}, 11);
            break;
        case hashStr("btn_up"): makeButton(r, {this, [this] { m_list->setItem(0); }}, this); break;
        case hashStr("btn_down"):
            makeButton(r, {this, [this] { m_list->setItem(m_list->rowCount() - 1); }}, this);
            break;
        case hashStr("btn_sell"): addButton(r, "", {this, &UIMtrlInventory::onBtnSellMode}); break;
        case hashStr("btn_lock"):
            addButton(r, textOf("INVENTORY_LOCK"), {this, &UIMtrlInventory::onBtnLock}, 11);
            break;
        // Starts empty; showRoom() writes the numbers once a page is filled.
        case hashStr("sp_room"): m_room = addText(createSprite("sp_room"), "", part(0.5, 0.5), {.size = 11}); break;
        case hashStr("filter_type"): addTypeFilter(r); break;
        case hashStr("filter_rank"):
            menu({textOf("SCRIPT_TEXT_QUALITY"), "SS", "S", "A", "B", "C", "D"}, &UIMtrlInventory::m_rank, kRanks);
            break;
        case hashStr("filter_job"):
            menu({textOf("DESC_RECIPE_BOTTAB05"), textOf("DESC_RECIPE_BOTTAB01"), textOf("DESC_RECIPE_BOTTAB02"),
                  textOf("DESC_RECIPE_BOTTAB03"), textOf("DESC_RECIPE_BOTTAB04")},
                 &UIMtrlInventory::m_job, nullptr);
            break;
        case hashStr("filter_kind"):
            menu({textOf("DESC_EQUIPMENT_KIND"), textOf("DESC_EQUIPMENT_WEAPON"), textOf("DESC_EQUIPMENT_SUB_WEAPON"),
                  textOf("DESC_EQUIPMENT_HEAD"), textOf("DESC_EQUIPMENT_ARMOR"), textOf("DESC_EQUIPMENT_GLOVES"),
                  textOf("DESC_EQUIPMENT_SHOES"), textOf("DESC_EQUIPMENT_CRAFT")},
                 &UIMtrlInventory::m_kind, kKinds);
            break;
        case hashStr("btn_ticket"):
        case hashStr("ticket_bubble"): addTickets(r); break;
        default: createSprite(r->id.c_str());
    }
}

// It offers the types that are in the bag.
void UIMtrlInventory::addTypeFilter(UIResource* r) {
    constexpr int kTypes = 6;
    auto* bag = InventoryItemDataManager::getInstance();
    std::vector<std::string> names{textOf("DESE_ALL")};
    std::vector<int> types{0};
    for (int i = 1; i <= kTypes; ++i) {
        // Names and types run in opposite directions: the first name belongs to type 6, the second
        // to 5 and the sixth to 1.
        const int type = kTypes + 1 - i;
        // Checked once, when the layout is loaded, so the menu doesn't change with the bag while
        // the screen is open.
        if (std::ranges::none_of(bag->items(), [type](const InventoryItemData& item) { return item.type == type; }))
            continue;
        // Names and types must grow together, since the choice's place in one is used as the index
        // into the other. Place 0 is the filter for all.
        names.push_back(translated(MakeStr("기준_%d", i)));
        types.push_back(type);
    }
    // The callback holds its own copy of the types, because the local list is gone by the time the
    // player chooses.
    standsFor(r->id, addMenu(r, names, {this, [this, bag, types](int choice) {
                                            bag->setFilterNumber(types[static_cast<size_t>(choice)]);
                                            show();
                                        }}));
}

void UIMtrlInventory::onBtnTab(int tab) {
    // Refused before anything is changed, so the player stays on the tab he was on.
    if (tab == kMix && InventoryItemDataManager::getInstance()->getItemMixDataList().empty())
        return tell(textOf("POPUP_MENT_NOT_READY"));
    m_tab = isForStall() ? int{kItems} : tab;
    // Forgets the other tab's capacity. Going from a bag of 50 slots to a gear storage of 80 would
    // otherwise look to showRoom() like room just bought.
    m_slots = 0;
    for (int i : {kItems, kGear, kMix}) {
        const std::string number = std::to_string(i + 1);
        if (Node* off = element("tab_" + number)) off->setVisible(i != m_tab);
        if (Node* on = element("tabon_" + number)) on->setVisible(i == m_tab);
    }
    for (size_t i = 0; i < std::size(kCategories); ++i)
        if (Node* category = element("sub_tab_" + std::to_string(i))) category->setVisible(m_tab == kItems);
    // The type filter is for items outside the stall; the categories above stay in both cases.
    if (Node* filter = element("filter_type")) filter->setVisible(m_tab == kItems && !isForStall());
    for (const char* ofGear : {"btn_lock", "filter_rank", "filter_job", "filter_kind"})
        if (Node* node = element(ofGear)) node->setVisible(m_tab == kGear);
    for (const char* ofBag : {"sp_room", "btn_extend", "btn_sell"})  // the stall doesn't take all that fills it
        if (Node* node = element(ofBag)) node->setVisible(m_tab != kMix && !isForStall());
    if (m_mix) m_mix->setVisible(m_tab == kMix);
    showAllGear();
    setSelectMixItem(-1);
    // The choice has to go with the tab, as its keys mean items on one and serials of gear on the
    // other.
    setMode(Mode::look);
    show();
}

void UIMtrlInventory::showAllGear() {
    m_rank = m_job = m_kind = 0;
    // The menus show their captions on their own, so these are put back along with the fields;
    // otherwise a menu would name a filter that no longer works.
    for (const auto& [filter, all] : {std::pair{"filter_rank", "SCRIPT_TEXT_QUALITY"},
                                      {"filter_job", "DESC_RECIPE_BOTTAB05"},
                                      {"filter_kind", "DESC_EQUIPMENT_KIND"}})
        if (auto* menu = element<SortButton>(filter)) menu->choose(textOf(all));
}

// What was chosen is forgotten with the mode.
void UIMtrlInventory::setMode(Mode mode) {
    // Setting the same mode again keeps the choice while selling or locking, which the gear
    // filters rely on. Looking has no choice to keep, so it is emptied each time.
    if (mode != m_mode || mode == Mode::look) m_chosen.clear();
    m_mode = mode;
    if (Node* lock = element("btn_lock"))
        lock->setColor(mode == Mode::lock ? Color{255, 150, 130, 255} : engine::kWhite);
    if (Node* sell = element("btn_sell")) {
        // The caption is a child of the button. Without this the new text would be laid over the
        // old one.
        sell->removeChildren();
        addText(sell, textOf(mode == Mode::sell ? "POPUP_INVEN_MULTI_SELL_02" : "POPUP_INVEN_MULTI_SELL_01"),
                part(0.5, 0.55), {.size = 11, .maxWidth = 74});
    }
}

void UIMtrlInventory::show() {
    constexpr Color kChosen{255, 205, 120, 255};
    // The pages share m_list, and filling a page sets it anew. The list shown so far is hidden
    // first, or it could stay visible under the next.
    if (m_list) m_list->setVisible(false);
    if (m_nothing) m_nothing->setVisible(false);
    showWays(false);
    for (size_t i = 0; i < std::size(kCategories); ++i)
        if (Node* category = element("sub_tab_" + std::to_string(i)))
            category->setColor(static_cast<int>(i) == m_category ? kChosen : engine::kWhite);
    if (m_tab == kItems) return setDPList();
    if (m_tab == kMix) return setItemMixList();
    // The gear may be ready only later, when the player has moved to another tab. The callback
    // looks at the tab again so as not to put gear over it.
    MercenaryEquipmentDataManager::getInstance()->initMyEquipment({this, [this] {
                                                                       if (m_tab == kGear) setDPListEquip();
                                                                   }});
}

namespace {

// kRows is also the measure for the up and down buttons: up to three rows are all in sight, and
// the buttons stay hidden.
constexpr int kRows = 3, kGearPage = -1;  // the others are categories of the bag
ListLook grid(int page) {
    return {.cell = {65, 65}, .visible = kRows, .at = {51, 29}, .lines = 8, .extra = 27, .page = page};
}

}  // namespace

void UIMtrlInventory::setDPList() {
    const auto* bag = InventoryItemDataManager::getInstance();
    // The bag itself leaves out what doesn't suit the stall or the category, so the list gets just
    // what is to be shown.
    m_list = fillList(grid(m_category), bag->getInventoryList(isForStall(), m_category),
                      [this](const InventoryItemData* item) { return new UIMtrlInventoryDP(*this, *item); });
    m_list->setVisible(true);
    showWays(m_list->rowCount() > kRows);
    showNothing("DECOSHOP_NOTHING");
    showRoom(bag->getM_iUseSpace(), bag->getM_iMaxSpace());
}

bool UIMtrlInventory::isListed(const _EquipmentData& gear) const {
    // A filter below 1 lets everything through, and a piece must pass all three. With rank 5 and
    // the others at 0, every piece of rank 5 is listed, whatever its job and kind.
    return (m_rank < 1 || gear.rank == m_rank) && (m_job < 1 || gear.job == m_job) &&
           (m_kind < 1 || gear.kind == m_kind);
}

void UIMtrlInventory::setDPListEquip() {
    // This is a copy, so taking out the filtered pieces below doesn't touch the manager's own.
    auto gear = MercenaryEquipmentDataManager::getInstance()->getMyUnequipEquipmentDatas();
    // Counted before filtering, as hidden pieces take up room too: with 40 pieces of which 3 pass,
    // the room still shows 40. It also tells an empty storage from a filter that nothing passes.
    const int used = static_cast<int>(gear.size());
    std::erase_if(gear, [this](const _UserEquipmentData& piece) { return !isListed(*piece.data); });
    m_list = fillList(grid(kGearPage), gear,
                      [this](const _UserEquipmentData& piece) { return new UIMtrlInventoryDP(*this, piece); });
    m_list->setVisible(true);
    showWays(m_list->rowCount() > kRows);
    showNothing(used == 0 ? "GEAR_NOTHING" : "DECOSHOP_NOTHING");
    const auto* room = InventoryEquipExtendDataManager::getInstance()->getItemByIndex(
        PlayerStock::sharedData()->getEquipInventoryGrade());
    showRoom(used, room ? room->slot : 0);
}

// To the first and the last row.
void UIMtrlInventory::showWays(bool show) {
    for (const char* way : {"btn_up", "btn_down"})
        if (Node* button = element(way)) button->setVisible(show);
}

// Where a page is empty, it says so.
void UIMtrlInventory::showNothing(const char* why) {
    // Made once and then reused with another text. The list must be filled before this method is
    // called, since its count decides whether the words appear.
    if (!m_nothing) m_nothing = addText(this, "", part(0.5, 0.45), {.size = 13});
    m_nothing->setText(textOf(why));
    m_nothing->setVisible(m_list->getItemCount() == 0);
}

void UIMtrlInventory::showRoom(int used, int slots) {
    namespace act = engine::act;
    if (!m_room) return;
    m_room->setText(textOf("MTRL_INVEN_SPACE", used, slots));
    // Takes the old number and stores the new one in one step. A change from 50 to 60 makes the
    // text spring; from 0, on first showing or after a change of tab, it doesn't.
    if (const int before = std::exchange(m_slots, slots); before > 0 && slots > before) {  // he has just bought more
        m_room->setScale(0.7f);
        m_room->run(act::elasticOut(act::scaleTo(0.8f, 1)));
    }
    // Exactly full is still dark; the warning colour needs more things than slots.
    m_room->setTextColor(used > slots ? kTooMany : kDark);
}

bool UIMtrlInventory::choose(int key) {
    // A second tap takes the thing out again. This comes before the limit, so that with ten chosen
    // the player can still change his mind.
    if (std::erase(m_chosen, key) > 0) return true;
    // The limit holds only for selling; any number can be marked for locking. False tells the
    // caller that nothing was chosen.
    if (isSelling() && m_chosen.size() >= kMostChosen) return false;
    return m_chosen.push_back(key), true;
}

// --- Mixing

// What was chosen stays so while other things come and go.
void UIMtrlInventory::setItemMixList() {
    constexpr ListLook kBeside{.cell = {65, 65}, .visible = 3, .at = {310, 29}, .lines = 4, .extra = 40};
    // Dropped before the list is filled, so that the new cells are made with the selection already
    // gone.
    if (m_mix && m_mix->isOutdated()) setSelectMixItem(-1);
    m_list = fillList(kBeside, InventoryItemDataManager::getInstance()->getItemMixDataList(),
                      [this](const ItemMixData& mix) { return new UIMtrlInventoryDP(*this, mix); });
    m_list->setVisible(true);
}

int UIMtrlInventory::selectedMix() const {
    return m_mix ? m_mix->selected() : -1;
}

void UIMtrlInventory::setSelectMixItem(int mix) {
    // Choosing the same mix again stops here and sends no news. The news below goes out after the
    // panel has changed, so whoever hears it gets the new answer from selectedMix().
    if (!m_mix || m_mix->selected() == mix) return;
    m_mix->setSelectMixItem(mix);
    news::tell(MixChosen{});
}

// --- Tickets for real goods, and the map that a story finds piece by piece

void UIMtrlInventory::addTickets(UIResource* r) {
    // Where tickets aren't in use, neither the button nor its bubble is made, and there is no
    // number to update.
    if (!KivoRuleData::sharedData()->getRealTicketUse()) return;
    if (r->id == "btn_ticket") {
        if (Node* button = makeButton(r, {this, [this] { showFor(element("ticket_bubble"), 5); }}, this))
            m_tickets = addText(button, "", part(0.9, 0.5), {.color = kPale, .anchor = {1, 0.5f}});
        // Fills in the number at once; later changes come through RealTicketsChanged.
        return updateRealTicketCount();
    }
    Sprite* bubble = createSprite(r->id.c_str(), false);
    if (!bubble) return;
    // Puts the bubble above its neighbours, in whatever order the layout creates them.
    bubble->setZ(100);
    addText(bubble, textOf("REAL_TICKET_02"), part(0.5, 0.76), {.size = 10, .maxWidth = 150});
    addText(bubble, textOf("REAL_TICKET_03"), part(0.5, 0.56), {.size = 10, .color = kTooMany, .maxWidth = 150});
    addPictureButton(bubble, "UI_Resources_Q/Image_Inventory/key", textOf("REAL_TICKET_04"), part(0.5, 0.27),
                     {this, [] {
                          // Keeps repeated presses from opening a second ticket dialog over the
                          // first.
                          if (!findOnFloor<PopupRealTicket>())
                              openPopup(new PopupRealTicket, {.tag = Tag::named});
                      }});
}

void UIMtrlInventory::updateRealTicketCount() {
    if (m_tickets)
        m_tickets->setText(KivoUtility::getPriceString(RealTicketDataManager::getInstance()->getRealTicketCount()));
}

void UIMtrlInventory::showMap(int pieces) {
    namespace act = engine::act;
    // One place for each of the eleven pieces, in the order of their pictures, Map0 to Map10.
    constexpr Point kPlaces[] = {{212, 63},  {212, 207}, {476, 87},  {504, 66},  {594, 76}, {727, 201},
                                 {535, 263}, {429, 380}, {614, 410}, {663, 338}, {832, 369}};
    auto* screen = make<engine::Widget>();
    // Covers the whole window and takes the touches, so that a tap closes the map and doesn't
    // reach the bag beneath.
    screen->setSize(engine::app().windowSize());
    screen->setTakesTouches(true);
    put(screen, this, points(0, 0), {0, 0}, Z::popup);
    Sprite* map = addPicture(screen, "UI_Resources_Q/Image_World/bg_lose", points(0, 0), {0, 0});
    // Five pieces show Map0 to Map4. A number above eleven stops at the last place, so neither the
    // table nor the pictures are overrun.
    for (int i = 0; i < std::min(pieces, static_cast<int>(std::size(kPlaces))); ++i)
        if (Sprite* piece = addPicture(map, MakeStr("UI_Resources_Q/Image_World/Map%d", i),
                                       halved(kPlaces[i].x, kPlaces[i].y), {0, 0})) {
            piece->setOpacity(0);
            piece->run(act::fadeIn(1));
        }
    screen->onClick({screen, [screen](engine::Widget*) {
                         // Opacity must be passed on twice, from the screen to the map and from
                         // the map to its pieces; otherwise only the empty screen would fade. The
                         // map is the screen's first child. Removal stands last in the sequence so
                         // that the fading is seen.
                         screen->setPassesOpacity(true);
                         if (!screen->children().empty()) screen->children().front()->setPassesOpacity(true);
                         screen->run(act::sequence({act::fadeOut(1), act::removeSelf()}));
                     }});
}

void UIMtrlInventory::onBtnSellMode() {
    // Selling and locking share m_chosen, so one can't start while the other is on.
    if (isLocking()) return;
    // One button has three uses: the first press starts selling, the next asks about what is
    // chosen, or goes back to looking if nothing is.
    if (isSelling() && !m_chosen.empty()) return onBtnSellItem();
    setMode(isSelling() ? Mode::look : Mode::sell);
    show();
}

void UIMtrlInventory::onBtnSellItem() {
    constexpr int kInLine = 5;
    constexpr float kSize = 44;
    const auto* bag = InventoryItemDataManager::getInstance();
    const auto* gear = MercenaryEquipmentDataManager::getInstance();
    auto* question = new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide);
    int64_t price = 0;
    for (int i = 0; const int key : m_chosen) {
        // The keys belong to the open tab, so the price is asked of the bag or of the gear
        // accordingly.
        price += m_tab == kItems ? bag->getTotalSellCost(key) : gear->getEquipmentSellCost(key);
        // Five stand in a row, from 0.14 to 0.86; the sixth begins the second row at 0.14 again.
        const Place place = part(0.14 + 0.18 * (i % kInLine), i < kInLine ? 0.82 : 0.565);
        const InventoryItemData* item = m_tab == kItems ? bag->getInventoryItemByKey(key) : nullptr;
        const _UserEquipmentData* piece = m_tab == kGear ? gear->getMyEquipmentData(key) : nullptr;
        if (item)
            addItemIcon(addPicture(question, "UI_Resources_Q/Image_Inventory/place", place), item->type, item->id,
                        kSize, part(0.5, 0.5));
        if (piece) addReward(question, {RewardKind::gear, piece->data->id}, place, kSize);
        // Counts also a key that finds nothing, whose place in the row then stays empty.
        ++i;
    }
    addText(question, textOf("POPUP_INVEN_MULTI_SELL_07", KivoUtility::getPriceString(price)), part(0.5, 0.35),
            {.size = 14, .maxWidth = 320});
    question->m_yesCallback = {this, [this](CommonPopup* answered) {
                                   // Copied before anything closes, so that what is sold no longer
                                   // depends on m_chosen, which setMode() empties below.
                                   const std::vector<int> keys = m_chosen;
                                   answered->BackToGamePlay();
                                   m_tab == kItems ? KivoSendDataItem::callInventoryItemSell(keys)
                                                   : KivoSendDataItem::callInventoryGearSell(keys);
                                   setMode(Mode::look);
                                   show();
                               }};
    openPopup(question, {.tag = Tag::question});
}

void UIMtrlInventory::onBtnLock() {
    if (isSelling()) return;
    std::vector<std::pair<int, int>> changes;  // with the lock as it is
    // The first press only starts the mode, and the second sends what was marked in it. Pieces
    // that are no longer there are passed over.
    if (isLocking())
        for (const int serial : m_chosen)
            if (const auto* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(serial))
                changes.emplace_back(serial, piece->lock);
    // With nothing marked, the second press just leaves the mode and sends no command.
    if (!changes.empty()) KivoSendDataItem::callEquipmentLock(changes);
    setMode(isLocking() ? Mode::look : Mode::lock);
}

void UIMtrlInventory::onBtnExtend() {
    const bool isGear = m_tab == kGear;
    const auto* player = PlayerStock::sharedData();
    // Looked up here as well as in the dialog, so that at the last grade the player is told so and
    // no dialog without a next step opens.
    const InventoryExtendData* next =
        isGear ? InventoryEquipExtendDataManager::getInstance()->getItemByIndex(player->getEquipInventoryGrade() + 1)
               : InventoryExtendDataManager::getInstance()->getItemByIndex(player->get_iInventoryGrade() + 1);
    if (!next) return tell(textOf(isGear ? "SCRIPT_STR_EQUIP_STORAGE_MAX" : "SCRIPT_STR_ITEM_STORAGE_MAX"));
    openPopup(new PopupInventory(isGear ? POPUP_INVENTORY_EQUIP_EXTEND : POPUP_INVENTORY_EXTEND),
              {.tag = Tag::question});
}

void UIMtrlInventory::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    // The guide needs a first cell to point at. With an empty page, or a cell of another type, it
    // is left as it is.
    auto* first = m_list ? dynamic_cast<UIMtrlInventoryDP*>(m_list->getItemIdx(0)) : nullptr;
    if (!first) return;
    // The guide's tap runs the same method as the cell, so it chooses the goods just as the player
    // would. The target is set before the tutorial resumes.
    tutorial->setObject(GuideTutorial::KioskStep::chooseGoods,
                        {GuideTutorial::boxOf(first), {first, &UIMtrlInventoryDP::onSelectDPBox}});
    tutorial->resume();
}

static TourStop items{"inventory",
                      [] { return openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = Tag::named}); }};
static TourStop gear{"inventory gear",
                     [] { return openPopup(new UIMtrlInventory(UIMtrlInventory::kGear), {.tag = Tag::named}); }};
static TourStop mix{"inventory mix", [] {
                        auto* bag = openPopup(new UIMtrlInventory(UIMtrlInventory::kMix), {.tag = Tag::named});
                        bag->setSelectMixItem(InventoryItemDataManager::getInstance()->getItemMixDataList().front().id);
                        return bag;
                    }};
static TourStop map{"inventory map",
                    [] {
                        auto* bag = openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = Tag::named});
                        bag->showMap(5);
                        return bag;
                    },
                    2};
static TourStop room{"inventory room", [] {
                         return openPopup(new PopupInventory(POPUP_INVENTORY_EQUIP_EXTEND), {.tag = Tag::question});
                     }};
