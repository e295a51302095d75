/*
 * Runs the heroes' screen: a popup that shows one page at a time and keeps the order and filters
 * for the lists. A tab leads through onBtnTab to show(), which makes a page at its first visit,
 * later just shows or hides it, and ends in refresh(). News about heroes, gear and rentals goes to
 * refresh() too. The book takes a detour: its tab only sends a request, and HeroBookKnown opens
 * the page. Lessons and tour stops enter through the same pages.
 */
#include "screens/heroes/UIMercenary.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/MercenaryMix.h"
#include "screens/heroes/GachaTheme.h"
#include "screens/heroes/MercenaryArrange.h"
#include "screens/heroes/MercenaryGacha.h"
#include "screens/heroes/MercenaryManage.h"
#include "screens/heroes/UIMercDictionary.h"
#include "screens/hud/UIMain.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/ExtendCommonPopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/SortButton.h"

namespace {

constexpr Color kPale{255, 243, 220, 255};

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// For each tab the picture to touch while it is closed, the one shown while it is open, and the
// text on both. kTheme has no row, so on that page all tabs look closed.
constexpr struct {
    int tab;
    const char *off, *on, *title;
} kTabs[] = {{UIMercenary::kArrange, "btn_arrange_off", "btn_arrange", "DESC_MERC_ARRANGE"},
             {UIMercenary::kManage, "btn_manage_off", "btn_manage", "DESC_MERC_MANAGE"},
             {UIMercenary::kGacha, "btn_gacha_off", "btn_gacha", "DESC_MERC_GACHA"},
             {UIMercenary::kDictionary, "btn_dictionary_off", "btn_dictionary", "DESC_MERC_DICTIONARY"},
             {UIMercenary::kMix, "btn_mix_off", "btn_mix", "DESC_MERC_MIX"}};

}  // namespace

UIMercenary::UIMercenary(int tab) {
    // The layout comes first, because show() and the lessons look up its pictures by id.
    load("UI_Resources_Q/Xml/manage_E1.xml");
    addTopInfo(
        this,
        {TOPINFO_GACHA_TICKET_PREMIUM, TOPINFO_GACHA_TICKET_HIGH, TOPINFO_GACHA_TICKET, TOPINFO_GOLD, TOPINFO_CASH},
        part(0.615, 0.95));
    // The book can't be shown before its data is known. The screen therefore starts with the
    // places in the shop, and the next line asks for the book, which replaces them when the news
    // comes.
    show(tab == kDictionary ? kArrange : tab);
    if (tab == kDictionary) onBtnTab(tab);
    news::hear<HeroesChanged>({this, &UIMercenary::refresh});
    news::hear<GearChanged>({this, &UIMercenary::refresh});
    news::hear<RentalsChanged>({this, &UIMercenary::refresh});
    news::hear<HeroPlaceOffered>({this, &UIMercenary::offerPlace});
    news::hear<HeroPlacesExtended>({this, [this] {
        refresh();
        tell(textOf("SCRIPT_MERC_EXTEND_SUCCESS"));
    }});
    // Switches to the book from whatever page is open at that moment. Once made, the book's page
    // also hears this news itself and fills its list anew.
    news::hear<HeroBookKnown>({this, [this] { show(kDictionary); }});
    every(1, {this, &UIMercenary::updateNoticeIcon});
    initGuideTutorial();
}

void UIMercenary::createControl(UIResource* r) {
    const bool hasBook = CommonDataManager::getInstance()->getUseDictionary();
    for (const auto& one : kTabs) {
        // Without the book neither of its pictures is made, which is one reason why show() tests
        // what element() returns.
        if (one.tab == kDictionary && !hasBook) continue;
        if (r->id == one.off)
            addText(makeButton(r, {this, [this, tab = one.tab] { onBtnTab(tab); }}, this), textOf(one.title),
                    part(0.5, 0.5), {.color = kPale, .maxWidth = 58});
        if (r->id == one.on) addText(createSprite(one.on), textOf(one.title), part(0.5, 0.5), {.maxWidth = 58});
    }
    // Wraps a drop-down menu: the index is its place in m_menus, and refresh() follows each
    // choice, so the callers only have to store the number. The callback takes its own copy of
    // chosen, as it outlives this call.
    const auto menu = [&](size_t index, std::vector<std::string> choices, auto chosen) {
        m_menus[index] = addMenu(r, choices, {this, [this, chosen](int choice) {
            chosen(choice);
            refresh();
        }});
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"):
        case hashStr("page"): createSprite(r->id.c_str()); break;
        case hashStr("btn_close"): makeButton(r, {this, &UIMercenary::onBtnClose}, this); break;
        case hashStr("count"): m_count = addText(createSprite("count"), "", part(0.5, 0.5), {.maxWidth = 56}); break;
        case hashStr("btn_plus"):
            makeButton(r, {this, [this] {
                // The tab is read at the touch, not when the button is made: one button asks for
                // more places in the shop on kArrange and for a larger roster otherwise.
                KivoSendDataMercenary::sendDataExtendInfo(m_tab == kArrange ? KivoSendDataMercenary::kArrangement
                                                                            : KivoSendDataMercenary::kRoster);
            }}, this);
            break;
        case hashStr("notice"): m_notice = createSprite("notice", false); break;
        case hashStr("btn_drop1"):
            // The texts stand in the order of the enum Order, since the index of the choice is
            // stored as m_order. Choice 2, the highest level, is kHighestLevel. A new entry has to
            // go into both at the same position.
            menu(0, {textOf("DESC_MERC_SORT_BEST"), textOf("DESC_MERC_SORT_WEAKEST"), textOf("DESC_MERC_SORT_HIGHEST"),
                     textOf("DESC_MERC_SORT_LOWEST"), textOf("DESC_MERC_SORT_NEWEST")},
                 [this](int choice) { m_order = choice; });
            break;
        case hashStr("btn_drop2"):
            // The first choice is 0, which showsJob takes as no filter; the others pass only
            // heroes whose job equals the index.
            menu(1, {textOf("DESC_MERC_ALL_KINDS"), textOf("DESC_RECIPE_BOTTAB01"), textOf("DESC_RECIPE_BOTTAB02"),
                     textOf("DESC_RECIPE_BOTTAB03"), textOf("DESC_RECIPE_BOTTAB04")},
                 [this](int choice) { m_job = choice; });
            break;
        case hashStr("btn_drop3"): {
            // The entry for all tastes takes index 0, so tastes 1 to 5 land on their own numbers,
            // as showsElement expects.
            std::vector<std::string> tastes{textOf("DESC_MERC_ALL_TASTES")};
            for (int taste = 1; taste <= 5; ++taste) tastes.push_back(textOf(MakeStr("SCRIPT_MERC_ELEMENT_%d", taste)));
            menu(2, tastes, [this](int choice) { m_element = choice; });
            break;
        }
    }
}

// --- Its pages

void UIMercenary::onBtnTab(int tab) {
    if (tab == kDictionary) return KivoSendDataMercenary::sendDataMercCollectInfo();  // the answer opens it
    show(tab);
}

void UIMercenary::show(int tab) {
    // Set before anything else, because refresh() at the end picks the page by m_tab.
    m_tab = tab;
    // Takes the page's class from the type of the member, so one body serves all six. A page that
    // was never chosen stays null and costs nothing; a visited one is hidden but kept, with its
    // state.
    const auto page = [&](auto& node, int its) {
        using Page = std::remove_pointer_t<decltype(node.get())>;
        if (its == tab && !node) add(node = make<Page>(*this));
        if (node) node->setVisible(its == tab);
    };
    page(m_arrange, kArrange);
    page(m_manage, kManage);
    page(m_gacha, kGacha);
    page(m_dictionary, kDictionary);
    page(m_mix, kMix);
    page(m_theme, kTheme);
    for (const auto& one : kTabs)
        for (const auto& [id, isShown] : {std::pair{one.on, one.tab == tab}, {one.off, one.tab != tab}})
            if (Node* picture = element(id)) picture->setVisible(isShown);
    // These two pages show lists, and the count and the plus button belong to them alone.
    const bool isList = tab == kArrange || tab == kManage;
    // The roster has all three menus, the shop's places only the first, for the order, and the
    // other pages none.
    for (size_t i = 0; i < m_menus.size(); ++i)
        if (m_menus[i]) m_menus[i]->setVisible(tab == kManage || (isList && i == 0));
    for (const char* id : {"count", "btn_plus"})
        if (Node* picture = element(id)) picture->setVisible(isList);
    refresh();
}

void UIMercenary::refresh() {
    updateCount();
    // The page is used without a test: show() has made the one m_tab names before it calls this,
    // and the constructor calls show() before it listens to any news. The book, the fusion and the
    // themes get nothing but the count from here.
    if (m_tab == kArrange) m_arrange->updateDPList();
    if (m_tab == kManage) m_manage->updateDPList();
    if (m_tab == kGacha) m_gacha->refreshButtonState();
}

void UIMercenary::sort(MercenaryList& list) const {
    // Sorts the caller's list in place. Heroes of equal level keep the order they came in, because
    // the sort is stable. Both orders by grade share the default branch, where the flag is true
    // for the best first.
    switch (m_order) {
        case kHighestLevel: std::stable_sort(list.begin(), list.end(), compareWithLevelDescending); break;
        case kLowestLevel: std::stable_sort(list.begin(), list.end(), compareWithLevelAscending); break;
        case kNewest: CMercenaryDataManager::sortedByRecent(list); break;
        default: CMercenaryDataManager::sortedByGrade(list, m_order == kBestFirst);  // after those in the shop
    }
}

void UIMercenary::updateCount() {
    const bool isArrange = m_tab == kArrange;
    // Counts those placed in the shop on kArrange and the whole roster elsewhere, each against its
    // own limit, as in 12/50.
    const int count = static_cast<int>(isArrange ? heroes().getArrangedList().size() : heroes().getInvenList().size());
    const int most = isArrange ? heroes().getMaxArrangedSlotCount() : heroes().getMaxInvenSlotCount();
    if (m_count) m_count->setText(MakeStr("%d/%d", count, most));
}

// A mark while there is a free place in the shop.
void UIMercenary::updateNoticeIcon() {
    // The state is brought up to date before it is read from the main screen. Without a main
    // screen the mark is hidden, and so it is on kArrange, where the places themselves are in
    // view.
    heroes().MercenaryNoticeUpdate();
    const UIMain* hud = KivoUtility::getUIMain();
    if (m_notice) m_notice->setVisible(hud && hud->getIsMercenaryNoticeOn() && m_tab != kArrange);
}

void UIMercenary::onBtnClose() { slideOut(tUiMove::toLeft); }

// --- Questions

void UIMercenary::offerPlace(const HeroPlaceOffered& offer) {
    if (offer.isFull) return tell(textOf("SCRIPT_MERC_EXTEND_MAX"));
    // The offer carries the same capacity code that the plus button sent; it decides the text and
    // which limit is shown as the current one.
    const bool isRoster = offer.capacity == KivoSendDataMercenary::kRoster;
    ExtendCommonPopup::create()
        ->setMessageKey(isRoster ? "SCRIPT_MERC_EXTEND_MANAGE" : "SCRIPT_MERC_EXTEND_ARRANGE", {0.5f, 0.7f})
        ->setCachCost(offer.cash, {0.6f, 0.55f})
        ->setExtendCurrent(isRoster ? heroes().getMaxInvenSlotCount() : heroes().getMaxArrangedSlotCount(),
                           {0.33f, 0.392f})
        ->setExtendNext(offer.places, {0.65f, 0.392f})
        ->setPositiveButton({this,
                             [offer] {
                                 // Cash is checked at the press, since it may have changed while
                                 // the popup was open. The offer is captured by value, because the
                                 // reference needn't live that long.
                                 if (!Cost{Currency::cash, offer.cash}.canPay()) return offerMoney(Currency::cash);
                                 KivoSendDataMercenary::sendDataExtendMercenary(offer.capacity);
                             }})
        ->show(KivoUtility::floorNode(), Z::popup);
}

void UIMercenary::showPrice(CommonPopup* question, eGACHA_MONEY money, int amount) {
    // The plate is a child of the question and goes away with it.
    Sprite* plate = addPicture(question, "UI_Resources_Q/Image_Manage/price_plate", part(0.5, 0.43), {0.5f, 0.5f}, 1);
    addPrice(plate, money, amount, part(0.5, 0.5), {.size = 13});
}

// --- The lessons that lead through this screen

void UIMercenary::initGuideTutorial() {
    using GuideTutorial::EquipmentEquipStep, GuideTutorial::MercEnhanceStep;
    using Step = GuideTutorial::MercGachaStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    // Joins the place of a picture with what its touch does in the lesson. The picture is looked
    // up at once, so this needs the loaded layout.
    const auto key = [this](const char* id, auto touched) {
        return GuideTutorial::Target{GuideTutorial::boxOf(element(id)), {this, touched}};
    };
    tutorial->setObject(Step::chooseBoxes, key("btn_gacha_off", [this] { show(kGacha); }));
    tutorial->setObject(Step::choosePlaces, key("btn_arrange_off", [this] { show(kArrange); }));
    // This step has no picture to touch; it just makes sure that the right page is open.
    tutorial->setObject(Step::hearAboutPlaces,
                        {.prepared = {this, [this] { show(kArrange); }}});  // where he goes on who was here before
    tutorial->setObject(Step::closeHeroes, key("btn_close", [this] { onBtnClose(); }));

    // Two lessons begin with the same touch, so they share this target. show() must come first: it
    // makes the roster's page, which then registers the steps that follow there.
    const GuideTutorial::Target roster = key("btn_manage_off", [this] {
        show(kManage);
        m_manage->initGuideTutorial();
    });
    tutorial->setObject(EquipmentEquipStep::chooseRoster, roster);
    tutorial->setObject(MercEnhanceStep::chooseRoster, roster);
    // Comes last, when the steps of this screen are registered, so that a lesson waiting at one of
    // them finds it.
    tutorial->resume();
}

static TourStop places{"heroes in the shop",
                       [] { return openPopup(new UIMercenary(UIMercenary::kArrange), {.tag = Tag::mercenaries}); }};
static TourStop roster{"heroes",
                       [] { return openPopup(new UIMercenary(UIMercenary::kManage), {.tag = Tag::mercenaries}); }};
static TourStop boxes{"new heroes",
                      [] { return openPopup(new UIMercenary(UIMercenary::kGacha), {.tag = Tag::mercenaries}); }};
// Takes the constructor's detour: it opens on the places in the shop and turns to the book when
// the data comes.
static TourStop book{"book of heroes",
                     [] { return openPopup(new UIMercenary(UIMercenary::kDictionary), {.tag = Tag::mercenaries}); }, 2};
static TourStop fusion{"fusion of heroes",
                       [] { return openPopup(new UIMercenary(UIMercenary::kMix), {.tag = Tag::mercenaries}); }, 2};
static TourStop themes{"themed heroes", [] {
                           // The themes are requested before the page is made, and the screen
                           // opens without waiting for them.
                           KivoSendDataMercenary::sendDataMercenaryThemeList(true);
                           return openPopup(new UIMercenary(UIMercenary::kTheme), {.tag = Tag::mercenaries});
                       }, 2};
