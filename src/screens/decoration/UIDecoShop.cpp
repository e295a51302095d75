/*
 * Runs the decoration shop and the player's storage, which share one window, two rows of tabs and
 * one list. The upper tab and the lower slot together name a kind of furniture, and resetDPList
 * fills the list for it from the store, the storage or the steps of extension, as the mode and the
 * tab ask. Changes flow downwards: resetTopTab calls resetBotTab, that calls resetDPList, and this
 * ends with the counts and the marks on the tabs. m_lastBotTabs remembers the slot of each upper
 * tab, and the player's notes keep the page from one opening to the next.
 */
#include "screens/decoration/UIDecoShop.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/decoration/UIDecoShopDP.h"
#include "screens/decoration/UIDecoShopExtendDP.h"
#include "screens/hud/UIMain.h"
#include "state/PlayerNews.h"
#include "state/furniture/FurnitureInven.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/lists/ListArrow.h"

namespace {

// m_sort takes the number that the menu hands back and is compared with these, so they must stand
// in the order of the menu's entries.
enum Sort { kAll, kOnlyNew, kOnlyForCash };
constexpr int kSlots = 9;                      // kinds on one tab, at most
constexpr float kFirstTab = 43, kTopTab = 65, kBotTab = 48;
constexpr Color kPale{255, 243, 220, 255};

PlayerMoney& player() { return *PlayerMoney::sharedData(); }
PlayerNotes& notes() { return *PlayerNotes::sharedData(); }
// Asked anew at each call, unlike m_floor, which keeps the floor on which the shop was opened.
int shownFloor() { return CIsometricMap::sharedMap()->m_focusedFloor; }

}  // namespace

UIDecoShop::UIDecoShop()
    : m_isShop(PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kShop ||
               GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kPackCenter)),
      m_floor(shownFloor()) {
    load("UI_Resources_Q/Xml/shop_deco.xml");
    addTopInfo(this, {TOPINFO_DECO_POINT, TOPINFO_HEARTS, TOPINFO_GOLD, TOPINFO_CASH}, part(0.65, 0.94));
    // The layout comes before this, as the list is measured by its dp element. resetTopTab walks
    // over both rows and fills the list, so it needs the tabs to be there.
    createTabs();
    resetTopTab();
    // A piece put away changes only what the storage shows; the store's list can stay.
    news::hear<FurnitureStored>({this, [this] {
                                     if (m_mode == SHOP_STATE_INVEN) resetDPList();
                                 }});
}

void UIDecoShop::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        // It serves as a measure: resetDPList takes the size and the corner of the list from it.
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("count_board"):
            if (Sprite* board = createSprite("count_board")) {
                m_kindName = addText(board, "", points(57, 24), {.size = 11});
                m_count = addText(board, "", points(57, 10), {.size = 12});
            }
            break;
        // The words name the place to which a tap leads, not the one in sight; onBtnMove changes
        // them with the mode.
        case hashStr("btn_myitem"):
            m_modeName = addText(makeButton(r, {this, &UIDecoShop::onBtnMove}, this), textOf("DESE_INVEN"),
                                 part(0.5, 0.5), {.size = 10, .color = kPale});
            break;
        case hashStr("btn_sort"):
            addMenu(
                r,
                {textOf("SCRIPT_SHOPDECO_SORT_1"), textOf("SCRIPT_SHOPDECO_SORT_2"), textOf("SCRIPT_SHOPDECO_SORT_3")},
                {this, [this](int sort) {
                     m_sort = sort;
                     resetDPList();
                 }});
            break;
        case hashStr("btn_close"): makeButton(r, {this, &UIDecoShop::onBtnX}, this); break;
        case hashStr("move_left"):
            fadeAtEnd(makeButton(r, {this, [this] { m_list->setItem(0, true); }}, this), m_list, true);
            break;
        case hashStr("move_right"): {
            static constexpr int kFarRight = 9;  // a second tap leads to the end of a longer list
            const auto leadOn = [this] {
                const int last = m_list->getItemCount() - 1;
                // In a list of 30 a tap at row 0 leads to row 9, and one at row 8 or later to row
                // 29. In a list of 5 it leads to row 4 at once.
                m_list->setItem(m_list->currentRow() >= kFarRight - 1 ? last : std::min(kFarRight, last), true);
            };
            fadeAtEnd(makeButton(r, {this, leadOn}, this), m_list, false);
            break;
        }
        default: createSprite(r->id.c_str());
    }
}

// --- The tabs

UIDecoShop::Tab UIDecoShop::addTab(const std::string& picture, Point corner, std::function<void()> tapped) {
    const std::string image = "UI_Resources_Q/Image_Common/" + picture;
    Tab tab;
    // Everything else hangs on this node, so hiding or moving it does the same to the whole tab.
    tab.place = put(make<Node>(), this, points(corner.x, corner.y), {0, 0});
    cUIButtonAction* button =
        addPictureButton(tab.place, image + "_off", "", points(0, 0), {this, [tapped] { tapped(); }});
    // The place is set even then, and callers may use it unchecked; the button, pictures and icon
    // stay null and must be tested.
    if (!button) return tab;
    // Half the button's size, so that the button, its chosen picture and the icon share one
    // centre.
    const Place middle = points(button->size().width / 2, button->size().height / 2);
    button->setPosition(middle.at);
    button->setZoomScale(0);
    tab.button = button;
    tab.chosen = addPicture(tab.place, image + "_on", middle);
    tab.icon = put(make<Sprite>(), tab.place, middle);
    tab.note = addPicture(tab.place, "UI_Resources_Q/Image_Main/icon_note",
                          points(button->size().width * 0.9f, button->size().height * 0.9f));
    return tab;
}

void UIDecoShop::createTabs() {
    const int count = static_cast<int>(FurnituresManager::kindsByTab(m_isShop).size());
    // The picture of the second tab is btn_subtitle_2 outside the shop, btn_subtitle_02 on its
    // ground floor and btn_subtitle_002 upstairs.
    const char* const subtitle = !m_isShop      ? "btn_subtitle_%d"
                                 : shownFloor() ? "btn_subtitle_00%d"
                                                : "btn_subtitle_0%d";
    // They stand 65 apart from 43 on: the third is at 173.
    for (int i = 0; i < count; ++i) {
        const Tab tab =
            addTab("btn02", {kFirstTab + kTopTab * static_cast<float>(i), 289}, [this, i] { setSelectedTopIdx(i); });
        if (tab.icon)
            KivoUtility::initSpriteWithFile(tab.icon,
                                            std::string("UI_Resources_Q/Image_Shop_Deco/") + MakeStr(subtitle, i + 1));
        m_topTabs.push_back(tab);
    }
    // Made once for all upper tabs, which share them, and all at the same spot. resetBotTab gives
    // them their pictures and places and hides those without use.
    for (int i = 0; i < kSlots; ++i)
        m_botTabs.push_back(addTab("btn03", {kFirstTab, 243}, [this, i] { selectBottom(i); }));
}

const std::vector<int>& UIDecoShop::kindsOf(int tab) const {
    // It is static because a reference is returned. A tab out of range thus counts as one without
    // kinds, and callers need no null check.
    static const std::vector<int> none;
    const auto* kinds = at(FurnituresManager::kindsByTab(m_isShop), tab);
    return kinds ? *kinds : none;
}

int UIDecoShop::slotKind(const std::vector<int>& kinds, int slot) {
    const int* kind = at(kinds, slot);
    // A slot past the end gives kindNone, which isSold takes as nothing to sell, so loops may run
    // over all kSlots.
    return kind ? *kind : kindNone;
}

FurnituresManager::ShopPage UIDecoShop::pageOf(int tab, int slot) const {
    // The sort menu has no say here. isSold therefore finds the same tabs whatever is chosen, and
    // "only new" can empty the list but not hide a tab.
    return {.kind = getSelectedFurnKind(tab, slot), .inShop = m_isShop, .location = slot};
}

bool UIDecoShop::isSold(int tab, int slot) const {
    return getSelectedFurnKind(tab, slot) != kindNone &&
           !FurnituresManager::getInstance()->getListByKindBuyType(pageOf(tab, slot)).empty();
}

// Empty for a tab with a single kind.
std::string UIDecoShop::iconOf(int tab, int slot) const {
    // One pattern for each upper tab, in their order, with the slot as its number: tab 1, slot 2
    // on the ground floor gives icon_display_2. A tab past the end gets an empty name, and
    // resetBotTab then shows no lower tabs.
    static const std::vector<const char*> farm{"icon_farm_%d", "icon_farm_deco_%d"},
        ground{"icon_corner_%d", "icon_display_%d", "icon_hall_%d", "icon_deco_%d"},
        upper{"icon_hall_floor_%d", "icon_deco_%d"};
    const bool isUpper = m_isShop && shownFloor() != 0;
    const char* icon = at(!m_isShop ? farm : isUpper ? upper : ground, tab);
    if (!icon) return {};
    const bool isDecorationUpstairs = isUpper && tab == 1;  // there are no doors
    // The flag counts as 1, so upstairs the first slot of tab 1 has icon_deco_1 instead of
    // icon_deco_0.
    return std::string("UI_Resources_Q/Image_Recipe/") + MakeStr(icon, slot + isDecorationUpstairs);
}

void UIDecoShop::setSelectedTopIdx(int tab) {
    // A tab that doesn't exist falls back to the first, which keeps m_topTab fit as an index of
    // m_lastBotTabs.
    m_topTab = at(m_topTabs, tab) ? tab : 0;
    resetTopTab();
    if (m_list) m_list->setItem(0);
}

void UIDecoShop::selectBottom(int slot) {
    // Also stored for this upper tab, since resetTopTab reads it there when the player comes back.
    m_botTab = m_lastBotTabs[static_cast<size_t>(m_topTab)] = slot;
    resetBotTab();
    if (m_list) m_list->setItem(0);
}

void UIDecoShop::resetTopTab() {
    for (int i = 0; const Tab& tab : m_topTabs) {
        if (tab.chosen) tab.chosen->setVisible(i == m_topTab);
        if (tab.icon) tab.icon->setColor(tabWords(i == m_topTab));
        ++i;
    }
    // resetBotTab may move m_botTab to another slot if this one sells nothing; the remembered slot
    // isn't changed by that.
    m_botTab = m_lastBotTabs[static_cast<size_t>(m_topTab)];
    resetBotTab();
}

void UIDecoShop::resetBotTab() {
    // The loop runs downwards so that the lowest slot is set last and stays: with slots 2 and 5
    // sold, it ends on 2. If nothing is sold, m_botTab stays as it was.
    if (!isSold(m_topTab, m_botTab))  // else the shop would open on an empty page
        for (int slot = kSlots - 1; slot >= 0; --slot)
            if (isSold(m_topTab, slot)) m_botTab = slot;
    float x = kFirstTab;  // they close ranks where a kind is not sold
    for (int slot = 0; const Tab& tab : m_botTabs) {
        const std::string icon = iconOf(m_topTab, slot);
        const bool isShown = tab.icon && !icon.empty() && isSold(m_topTab, slot);
        tab.place->setVisible(isShown);
        if (isShown) {
            KivoUtility::initSpriteWithFile(tab.icon, icon);
            if (tab.chosen) tab.chosen->setVisible(slot == m_botTab);
            // exchange returns the old x and moves it on by 48. If slots 0 and 2 are shown, they
            // stand at 43 and 91; the hidden one takes no room.
            tab.place->setX(std::exchange(x, x + kBotTab));
        }
        ++slot;
    }
    // Only now, as m_botTab may have changed above.
    resetDPList();
}

// --- The list

FurnitureInven::List UIDecoShop::storedOn(int tab, int slot) const {
    const int kind = getSelectedFurnKind(tab, slot);
    const bool hasNoPieces = kind == kindTile || kind == kindWall;  // they lie where they were laid
    if (hasNoPieces || !isSold(tab, slot)) return {};
    return FurnitureInven::getInstance()->getListByKindBuyType(
        {.kind = kind, .anyLocation = m_isShop, .location = slot});
}

// Goes through the upper tabs in order and the slots within each, and returns the first pair with
// something in it. Empty means that no page has anything in storage.
std::optional<std::pair<int, int>> UIDecoShop::firstStored() const {
    for (int tab = 0; tab < static_cast<int>(m_topTabs.size()); ++tab)
        for (int slot = 0; slot < kSlots; ++slot)
            if (!storedOn(tab, slot).empty()) return std::pair(tab, slot);
    return {};
}

void UIDecoShop::resetDPList() {
    constexpr float kGap = 6, kHalfACard = 52;
    const Node* dp = element("dp");
    if (!dp) return;
    const ListLook look{.cell = {dp->size().width + kGap, dp->size().height},
                        .visible = 4,
                        .at = dp->box().corner(),
                        .extra = kHalfACard,
                        .horizontal = true};
    // The storage mode is asked first, so a tab without kinds lists its extension steps only in
    // the store. The sort menu bears on the last case alone.
    auto page = pageOf(m_topTab, m_botTab);
    if (m_mode == SHOP_STATE_INVEN) {
        m_list = fillList(look, storedOn(m_topTab, m_botTab),
                          [this](const auto* entry) { return new UIDecoShopDP(*this, *entry); });
    } else if (kindsOf(m_topTab).empty()) {
        const auto* steps = ShopExtendDataManager::getInstance();
        m_list = fillList(look, m_isShop ? steps->getListByTargetFloor(m_floor) : steps->getListInFarm(),
                          [this](const auto* step) { return new UIDecoShopExtendDP(*this, *step); });
    } else {
        page.buyType = m_sort == kOnlyForCash ? buyForEither : buyForMoney;
        page.onlyNew = m_sort == kOnlyNew;
        m_list = fillList(look, FurnituresManager::getInstance()->getListByKindBuyType(page),
                          [this](const auto* item) { return new UIDecoShopDP(*this, *item); });
    }
    // Made at the first filling and then kept; later calls change only its words and whether it
    // shows.
    if (!m_nothing) m_nothing = addText(this, "", part(0.5, 0.34));
    // firstStored may search every page, so it is asked only in the storage. It tells an empty
    // storage from one that merely has nothing on this page.
    const bool isAllEmpty = m_mode == SHOP_STATE_INVEN && !firstStored();
    m_nothing->setText(textOf(isAllEmpty ? "DECOSHOP_NOTHING_STORED" : "DECOSHOP_NOTHING"));
    m_nothing->setVisible(m_list->getItemCount() == 0);
    noticeLabelSet();
}

int UIDecoShop::getFurnitureCount(int kind) const {
    // Counts pieces of this kind on the floor in sight. Parts that aren't the main one are left
    // out, so that furniture of several parts counts once, and so are pieces marked as taking no
    // capacity. The list may hold null entries, hence the first test.
    const auto& pieces = CFurnitureMng::sharedMng()->getM_furnitureObjectIDList();
    return static_cast<int>(std::count_if(pieces.begin(), pieces.end(), [kind](const auto& piece) {
        return piece && piece->getKind() == kind && piece->isMainFurniture() && piece->getM_floor() == shownFloor() &&
               !piece->getNoCapa();
    }));
}

// How many of the chosen kind stand, and may stand, on this floor.
void UIDecoShop::noticeLabelSet() {
    const int kind = getSelectedFurnKind(m_topTab, m_botTab), level = player().getM_level();
    const auto* caps = LevelCapManager::getInstance();
    // Without caps for this level there is nothing to compare with: the labels stay, and the marks
    // on the tabs aren't renewed either.
    if (!caps->getItemByLevel(level)) return;
    const bool isLimited = CFurnitureUtil::isInstallLimitFuniture(kind);
    if (m_kindName) m_kindName->setText(isLimited ? textOf(MakeStr("STR_DECOSHOP_NOTICE_KIND%d", kind)) : "");
    // With 3 standing and 5 allowed it reads "3 / 5". Kinds without a limit get no text, and their
    // board is hidden.
    if (m_count)
        m_count->setText(
            isLimited ? MakeStr("%d / %d", getFurnitureCount(kind), caps->getMaxCountByFurnitureKind(level, kind))
                      : "");
    if (Node* board = element("count_board")) board->setVisible(isLimited);
    updateNoticeIcon();
}

bool UIDecoShop::canExtend() const {
    constexpr int kForCash = 2;
    const auto steps = ShopExtendDataManager::getInstance()->getListByTargetFloor(shownFloor());
    // One step is enough, but it must meet all three tests itself: with level 12 and 4000 gold, a
    // step for level 10 at 5000 gold doesn't count.
    return std::any_of(steps.begin(), steps.end(), [](const ShopExtendData* step) {
        return step->level <= player().getM_level() && step->price != kForCash && step->gold <= player().getM_gold();
    });
}

// Marks the tabs of which the shop may hold more, or in the storage those with something to put up.
void UIDecoShop::updateNoticeIcon() {
    const int level = player().getM_level();
    const bool isStorage = m_mode == SHOP_STATE_INVEN;
    // In the store a kind is missing while fewer stand than the level allows: 3 of 4 gives a mark,
    // 4 of 4 doesn't. Rugs and kinds without a limit get none. In the storage any piece on the
    // page is enough.
    const auto isMissing = [&](int tab, int slot) {
        if (isStorage) return !storedOn(tab, slot).empty();
        const int kind = getSelectedFurnKind(tab, slot);
        return kind != kindRug && CFurnitureUtil::isInstallLimitFuniture(kind) && isSold(tab, slot) &&
               getFurnitureCount(kind) < LevelCapManager::getInstance()->getMaxCountByFurnitureKind(level, kind);
    };
    for (int i = 0; const Tab& tab : m_topTabs) {
        // A tab without kinds has no slot that could mark it, so its mark comes from canExtend,
        // and only in the store with more than three upper tabs.
        bool hasNews = !isStorage && m_topTabs.size() > 3 && kindsOf(i).empty() && canExtend();
        for (int slot = 0; slot < kSlots; ++slot) {
            // Worked out for every slot, even when the upper tab has its mark already, because the
            // lower tab needs its own answer. The lower row is shared, so only the chosen upper
            // tab may set its notes.
            const bool missing = isMissing(i, slot);
            hasNews = hasNews || missing;
            const Tab& below = m_botTabs[static_cast<size_t>(slot)];
            if (i == m_topTab && below.note) below.note->setVisible(missing);
        }
        if (tab.note) tab.note->setVisible(hasNews);
        ++i;
    }
    news::tell(FurnitureNeeded{false});  // the player has come to see
}

void UIDecoShop::onBtnMove() {
    m_mode = m_mode == SHOP_STATE_STORE ? SHOP_STATE_INVEN : SHOP_STATE_STORE;
    if (m_modeName) m_modeName->setText(textOf(m_mode == SHOP_STATE_STORE ? "DESE_INVEN" : "DESC_STORE"));
    if (m_mode == SHOP_STATE_INVEN) {  // on the page in sight, or where something lies
        const auto page = storedOn(m_topTab, m_botTab).empty() ? firstStored() : std::pair(m_topTab, m_botTab);
        // The slot is indexed by page->first, as m_topTab still holds the old tab when tie binds
        // its references. resetTopTab then takes m_botTab from that entry.
        if (page) std::tie(m_topTab, m_lastBotTabs[static_cast<size_t>(page->first)]) = *page;
    }
    resetTopTab();
}

// --- Opening and closing

void UIDecoShop::onInit(int tab) {
    // A tab asked for by number wins over the remembered page; a negative one restores tab, slot,
    // row and mode as onExit left them.
    if (tab >= 0) return setSelectedTopIdx(tab);
    const ShopTab last = notes().getLastShopTab(m_isShop);
    // There are two modes, so one switch reaches the other. It may turn to another page by itself
    // and therefore has to come before the tab is set.
    if (notes().getLastShopMode(m_isShop) != m_mode) onBtnMove();
    setSelectedTopIdx(last.first);
    // Set after setSelectedTopIdx, which puts the slot from m_lastBotTabs here and rewinds the
    // list. For the same reason the row comes last, once the list is filled for this slot.
    m_botTab = last.second;
    resetBotTab();
    if (m_list) m_list->setItem(last.third);
}

void UIDecoShop::onInitByFurnitureKind(int kind, int furniture) {
    const auto place = FurnituresManager::getKindIdxFromList(kind, m_isShop);
    const int tab = std::max(0, place.tab);
    // The slot must be stored before setSelectedTopIdx, which picks it up through resetTopTab. A
    // negative tab or slot counts as the first.
    m_lastBotTabs[static_cast<size_t>(tab)] = std::max(0, place.slot);
    setSelectedTopIdx(tab);
    // Looks for the piece among the cards that were just made. The cast passes over cards of
    // extension steps, and if no card matches, the list stays at its start.
    for (int i = 0; m_list && i < m_list->getItemCount(); ++i)
        if (const auto* card = dynamic_cast<UIDecoShopDP*>(m_list->getItemIdx(i));
            card && card->item().objectNum == furniture)
            m_list->setItem(i);
}

void UIDecoShop::onBtnX() {
    notes().decoPlacement = false;
    // Dropped while the shop still exists, so that a download that ends later doesn't call on it.
    KivoUtility::removeDownloadCallBack(this);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setM_isInteriorMode(false);
    slideOut(tUiMove::toLeft);
}

void UIDecoShop::BackToGamePlay() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (GameSceneDeco* deco = floor ? floor->getM_gameDeco() : nullptr) {
        // A piece still waiting to be bought is cancelled first, and only then is the placing
        // brought to its end.
        if (deco->isBeforeBuyItem()) deco->getM_decoProcess().processAfterCancelButton(false);
        deco->touchEndedButtonCompleteDP(true);
    }
    UISwallowPopup::BackToGamePlay();
    // updateNoticeIcon told the main screen that nothing is needed while the shop was open; here
    // it is worked out afresh from what now stands.
    news::tell(FurnitureNeeded{LevelCapManager::getInstance()->checkFurnitureNeedIcon()});
}

void UIDecoShop::onExit() {
    // Kept apart for the shop and the other area, and read by onInit at the next opening. Without
    // a list the row is saved as 0.
    notes().setLastShopTab(m_isShop, {m_topTab, m_botTab, m_list ? m_list->currentRow() : 0}, m_mode);
    UISwallowPopup::onExit();
}

// On the tour it is opened by the button of the main screen's menu, and put away with decoration mode.
static Node* visit(int tab, bool storage) {
    UIMain* hud = KivoUtility::getUIMain();
    if (!hud) return nullptr;
    hud->ProcessBtnShopDeco(tab);
    auto* shop = findOnFloor<UIDecoShop>();
    // Despite its name, the flag doesn't change the mode: it turns the shop to the page of
    // kindDecoration. The shop may be null here if the button opened none, and then null is
    // returned.
    if (shop && storage) shop->onInitByFurnitureKind(kindDecoration);
    return shop;
}
static TourStop machines{"decoration shop", [] { return visit(0, false); }, 2};
static TourStop hall{"decoration shop hall", [] { return visit(2, false); }, 2};
static TourStop decoration{"decoration shop things", [] { return visit(3, true); }, 2};
static TourStop larger{"decoration shop sizes", [] { return visit(4, false); }, 2};
