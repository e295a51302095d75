/*
 * Runs the cash shop: a row of tabs, a second row for the kinds of packages, and one horizontal
 * list that is refilled for whichever tab is current. Loading the layout creates the controls
 * through createControl; after that each change of tab goes through showTab, which stores the tab,
 * updates the second row and calls setDPList. The same setDPList answers news about tickets,
 * offers and VIP, so it has to work from m_tab and m_packageTab alone. The VIP clock and the
 * experience line are refreshed from loopCheckTouched instead.
 */
#include "screens/shop/CPannelAddCashGoldNew.h"

#include <algorithm>

#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "platform/TrackingSDK.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace act = engine::act;

namespace {

// kVisible is more than a matter of looks: it also limits the energy offers and decides how far
// movePackage scrolls.
constexpr int kTabs = 7, kVisible = 4;
constexpr Color kRim{66, 35, 18, 255};

PackageItemDataManager& packages() { return *PackageItemDataManager::getInstance(); }

// Where nobody learns from tickets, the row ends with the packages.
bool isOffered(int tab) {
    // Tabs before kHiddenPackages pass whatever the rule says; those from it on need the value to
    // be exactly 1.
    return tab < CPannelAddCashGoldNew::kHiddenPackages || KivoRuleData::sharedData()->getUseExpTicket() == 1;
}

std::string experienceText() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    const LevelExpData* level = LevelExpManager::getInstance()->getItemByLevel(player.getM_level());
    // A level without a record, or one that asks for no experience, gives an empty line; this also
    // keeps the division below from dividing by zero.
    if (!level || level->exp <= 0) return "";
    // 100.0 makes this a floating-point division: 50 of 200 gives 25.00%, where whole numbers
    // could lose the fraction.
    const double done = 100.0 * static_cast<double>(player.getM_Exp()) / level->exp;
    return MakeStr("Exp : %s/%s (%.2f%%)", KivoUtility::getPriceString(player.getM_Exp()),
                   KivoUtility::getPriceString(level->exp), done);
}

}  // namespace

CPannelAddCashGoldNew::CPannelAddCashGoldNew(int firstTab, int packageTab) : m_tab(firstTab), m_packageTab(packageTab) {
    load("UI_Resources_Q/Xml/shop_cash.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    poll(m_tabs);
    // Has to come after load, which creates the buttons, and before addHotMark, which reads the
    // final place of the packages tab. The texts below must exist before selectTab, because
    // setDPList writes into them.
    closeRowWithoutSweeps();
    addHotMark();
    m_notice = addText(this, "", part(0.5, 0.75), {.color = engine::kWhite});
    m_empty = addText(this, "", part(0.5, 0.38), {.size = 14, .color = kRim});
    m_emptyPlace = addPicture(this, "UI_Resources_Q/Image_Shop_Cash/nothing", part(0.5, 0.52));
    if (m_tab != kPackages) TrackingSDK::getInstance()->setAdjustEvent("EnterCashshop", "");
    selectTab(m_tab);

    // The news refills the current tab through setDPList and not showTab, so the chosen tabs stay
    // as they are and the jump to the first item is left out.
    const auto fill = [this] { setDPList(); };
    news::hear<ExpTicketsChanged>({this, fill});
    news::hear<OffersChanged>({this, fill});
    news::hear<VipChanged>({this, fill});
    news::hear<StandBuffBought>(
        {this, [](const StandBuffBought& bought) {
             openPopup(new PopupXmlOneButton(PopupXmlOneButton::kBuffBought, {.value2 = bought.furniture}));
         }});
}

// --- The layout

void CPannelAddCashGoldNew::createControl(UIResource* r) {
    // The layout counts its tabs from 1 and the code from 0: msel_1 is tab 0, and msel_7 is tab 6.
    const bool isTab = r->number() >= 1 && r->number() <= kTabs;
    switch (hashStr(r->name())) {
        case hashStr("btn_close"):
            if (auto* close = makeButton(r, {this, &CPannelAddCashGoldNew::onBtnX}, this))
                close->setSoundOn(false);  // the slide is heard
            break;
        // setDPList takes the cell size from this element and fills nothing if it is absent.
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("top_vip"):
            // The text is a child of the plate, so it disappears along with it when the VIP time
            // runs out. Its anchor is at the right end, so a longer time grows to the left.
            m_vipTime = addText(createSprite("top_vip", false), "", part(0.9, 0.5),
                                {.size = 11, .color = engine::kWhite, .anchor = {1, 0.5f}});
            break;
        case hashStr("top_vip_mark"): createSprite("top_vip_mark", false); break;
        case hashStr("_sp_sub_text"): {
            PlayerOffers& player = *PlayerOffers::sharedData();
            // The flag is brought up to date before it is read on the next line.
            player.updateIsShowCashBack();
            if (player.getIsShowCashback())
                addPicture(createSprite(r->id.c_str()),
                           MakeStr("UI_Resources_Q/Image_Shop_cash/Shop_text_%d",
                                   KivoRuleData::sharedData()->m_cash_sale_percent),
                           part(0.5, 0.5));
            break;
        }
        case hashStr("btn_bg"):
            if (isTab && isOffered(r->number() - 1)) createSprite(r->id.c_str());
            break;
        case hashStr("msel"):
            if (isTab && isOffered(r->number() - 1)) addTab(r, r->number() - 1);
            break;
        case hashStr("sub_btn"):
        case hashStr("sub_sp"): addPackageTab(r); break;
        default: createSprite(r->id.c_str());
    }
}

void CPannelAddCashGoldNew::addTab(UIResource* r, int tab) {
    cUIButtonTab* button = createSpriteTabButton(r->id.c_str());
    // m_tabKinds must keep step with m_tabs: entry i is the tab behind button i. A button that was
    // refused therefore leaves no entry, or selectTab would mark the wrong one.
    if (m_tabs.addTab(button, {this, [this, tab] { showTab(tab); }}) < 0) return;
    m_tabKinds.push_back(tab);
}

void CPannelAddCashGoldNew::addPackageTab(UIResource* r) {
    constexpr const char* kNames[] = {"DESC_CASHSHOP_SUB_ALL",    "DESC_MERC",
                                      "DESC_INVENTORY_TAP02",     "DESC_FURNITURE",
                                      "DESC_CASHSHOP_SUB_TICKET", "DESC_CASHSHOP_SUB_MONEY",
                                      "DESC_CASHSHOP_SUB_SPECIAL"};
    // Unlike the main tabs, these count from 0, so the number is directly the index into kNames;
    // anything outside it is skipped.
    const int tab = r->number();
    if (tab < 0 || tab >= static_cast<int>(std::size(kNames))) return;
    // Each kind has two elements with the same text: a button while it can be chosen and a plain
    // picture while it is the chosen one. showPackageTabs swaps them. The cast gives both branches
    // one pointer type.
    Node* node = r->name() == "sub_sp" ? static_cast<Node*>(createSprite(r->id.c_str()))
                                       : makeButton(r, {this, [this, tab] { showPackageTab(tab); }}, this);
    addText(node, textOf(kNames[tab]), part(0.5, 0.5), {.color = kRim, .maxWidth = 76});
}

// Where nobody sweeps dungeons, the tabs after the sweeps move up.
void CPannelAddCashGoldNew::closeRowWithoutSweeps() {
    if (CommonDataManager::getInstance()->getUseSweep()) return;
    for (const char* part : {"btn_bg_", "msel_"})
        for (int tab = kTabs - 1; tab > kSweeps; --tab) {
            // Goes from the last tab down, so each takes its neighbour's place before the
            // neighbour moves: 7 goes to the old place of 6, then 6 to that of 5. Upwards, they
            // would all land on the same spot.
            Node *one = element(part + std::to_string(tab + 1)), *before = element(part + std::to_string(tab));
            if (one && before) one->setPosition(before->position());
        }
    for (const char* gone : {"btn_bg_4", "msel_4"})
        if (Node* sweeps = element(gone)) sweeps->removeFromParent();
}

void CPannelAddCashGoldNew::addHotMark() {
    constexpr float kStep = 0.45f, kRise = 2.1f;
    const Node* tab = element("btn_bg_" + std::to_string(kPackages + 1));
    Sprite* hot = tab ? addPicture(this, "UI_Resources_Q/Image_Common/icon_hot",
                                   points(tab->box().right() - 6, tab->box().top() - 2), {0.5f, 0.5f}, 100)
                      : nullptr;
    if (!hot) return;
    const auto move = [](float by) { return act::moveBy(kStep, {0, by}); };
    // Up, down, down, up adds up to zero, so the mark swings 2.1 to either side of its place and
    // doesn't drift, however often the 1.8 second round repeats.
    hot->run(act::forever(act::sequence({move(kRise), move(-kRise), move(-kRise), move(kRise)})));
}

// --- Tabs and their goods

void CPannelAddCashGoldNew::selectTab(int tab) {
    showTab(tab);
    // The position in the row can differ from the tab's number, so it is looked up. A tab without
    // a button still shows its goods, only no button is marked.
    const auto known = std::find(m_tabKinds.begin(), m_tabKinds.end(), tab);
    if (known != m_tabKinds.end()) m_tabs.initTab(static_cast<int>(known - m_tabKinds.begin()));
}

void CPannelAddCashGoldNew::showTab(int tab) {
    // Set first, because both calls below read it.
    m_tab = tab;
    showPackageTabs();
    setDPList();
    if (m_list) m_list->setItem(0);
}

void CPannelAddCashGoldNew::showPackageTab(int tab) {
    // Must be stored before showTab, which picks the list and the marked kind by it.
    m_packageTab = tab;
    showTab(kPackages);
}

void CPannelAddCashGoldNew::showPackageTabs() {
    // kTabs serves here for the kinds of packages too, as kNames also has seven entries. If either
    // count changes, this loop needs its own limit.
    for (int i = 0; i < kTabs; ++i) {
        const std::string number = std::to_string(i);
        if (Node* button = element("sub_btn_" + number)) button->setVisible(m_tab == kPackages && i != m_packageTab);
        if (Node* mark = element("sub_sp_" + number)) mark->setVisible(m_tab == kPackages && i == m_packageTab);
    }
}

void CPannelAddCashGoldNew::setDPList() {
    constexpr int kTicketLevel = 30;
    const Node* place = element("dp");
    if (!place) return;
    const ListLook look{.cell = {place->size().width + 2, place->size().height + 2},
                        .visible = kVisible, .at = {50, 20}, .horizontal = true};
    const auto fill = [&](const auto& goods) {
        m_list = fillList(look, goods, [this](const auto& one) {
            // Some managers give lists of pointers, others lists of values; this turns both into a
            // reference to the record, without a copy.
            const auto& record = [&]() -> const auto& {
                if constexpr (std::is_pointer_v<std::remove_cvref_t<decltype(one)>>) return *one;
                else return one;
            }();
            return new UICashGoldShop(this, record, {this, &CPannelAddCashGoldNew::onSelectDP});
        });
    };
    switch (m_tab) {
        case kCash: fill(CashDataManager::getInstance()->all()); break;
        case kGold: fill(GoldDataManager::getInstance()->all()); break;
        case kEnergy: {
            auto offers = AllCleanDataManager::getInstance()->getApItemList(ApItemData::kEnergy);
            // The minimum keeps resize from growing the list: six offers become four, but two stay
            // two and get no blank entries.
            offers.resize(std::min<size_t>(offers.size(), kVisible));
            fill(offers);
            break;
        }
        case kSweeps: fill(AllCleanDataManager::getInstance()->getApItemList(ApItemData::kSweeps)); break;
        case kPackages: fill(packages().getList(m_packageTab)); break;
        case kHiddenPackages: fill(packages().getHiddenPkgList()); break;
        case kExpTickets: fill(packages().getExpTicketItemList()); break;
        case kBoosts: fill(StandBuffDataManager::boostItems()); break;
        // An unknown tab gets an empty list, which replaces the former goods and leads to the
        // empty text below.
        default: fill(std::vector<CashData>());
    }
    const bool hasNotice = m_tab != kPackages && m_tab != kHiddenPackages;
    if (Node* plate = element("_sub_back")) plate->setVisible(hasNotice);
    if (m_notice) {
        m_notice->setVisible(hasNotice);
        m_notice->setText(m_tab == kExpTickets ? experienceText() : textOf("SCRIPT_CASHSHOP_STR1"));
    }
    const bool isFull = m_list && m_list->getItemCount() > 0;
    const bool isTooYoung = m_tab == kExpTickets && PlayerMoney::sharedData()->getM_level() < kTicketLevel;
    // The order matters: below level 30 the level text wins even if there are tickets to list. At
    // level 29 with five tickets both text and picture show; at level 30 the same five leave the
    // text blank and hide the picture.
    if (m_empty)
        m_empty->setText(isTooYoung             ? textOf("SCRIPT_CASHSHOP_STR11")
                         : isFull               ? ""
                         : m_tab == kExpTickets ? textOf("SCRIPT_CASHSHOP_STR12")
                                                : textOf("CASHSHOP_EMPTY"));
    if (m_emptyPlace) m_emptyPlace->setVisible(isTooYoung || !isFull);
}

void CPannelAddCashGoldNew::movePackage() {
    const int id = packages().getFindPackageItemId();
    // Cleared before the checks, so a request counts once and is dropped even when another tab is
    // open.
    packages().setFindPackageItemId(-1);
    if (id == -1 || m_tab != kPackages || !m_list) return;
    const auto shown = packages().getList(m_packageTab);
    // Uses the same list as setDPList, so the index fits the cells. The package becomes the last
    // of the four in view: index 5 scrolls to 2, showing 2 to 5, while index 1 stays at 0.
    for (int i = 0; i < static_cast<int>(shown.size()); ++i)
        if (shown[static_cast<size_t>(i)]->id == id) m_list->setItem(std::max(0, i - kVisible + 1));
}

// --- What changes while it is open

void CPannelAddCashGoldNew::loopCheckTouched(float seconds) {
    updateVipRemainTime();
    updateExpLb();
    UISwallowPopup::loopCheckTouched(seconds);
}

void CPannelAddCashGoldNew::updateVipRemainTime() {
    const int64_t left = packages().getVipRemainTime();
    for (const char* id : {"top_vip", "top_vip_mark"})
        if (Node* node = element(id)) node->setVisible(left > 0);
    // Days, hours, minutes and seconds: 93784 seconds read 1:02:03:04.
    if (m_vipTime && left > 0)
        m_vipTime->setText(MakeStr("%d:%02d:%02d:%02d", left / 86400, left / 3600 % 24, left / 60 % 60, left % 60));
}

void CPannelAddCashGoldNew::updateExpLb() {
    constexpr float kFrom = 0.7f, kSeconds = 0.8f;
    const int64_t exp = PlayerMoney::sharedData()->getM_Exp();
    // The exchange stands first so that the new value is remembered on every tab. Otherwise
    // experience gained elsewhere would set off the animation later, on entering the ticket tab,
    // where showTab has already written the text.
    if (std::exchange(m_shownExp, exp) == exp || m_tab != kExpTickets || !m_notice) return;
    m_notice->setText(experienceText());
    m_notice->setScale(kFrom);
    m_notice->run(act::elasticOut(act::scaleTo(kSeconds, 1)));
}

void CPannelAddCashGoldNew::onClose() { slideOut(tUiMove::toLeft); }

void CPannelAddCashGoldNew::onBtnX() {
    onClose();
    // Only the close button gets here; a close through onClose alone leaves the flag set. It is
    // cleared before the call, so a second press doesn't repeat it.
    if (!PlayerOffers::sharedData()->getIsDailySale()) return;
    PlayerOffers::sharedData()->setIsDailySale(false);
    KivoSendDataUser::callDailySale();
}

// Runs once at program start and makes one stop for each listed tab. The stops are not deleted
// here, so they outlive the loop.
static const bool onTour = [] {
    using Shop = CPannelAddCashGoldNew;
    // The first pair is spelled out because the bare braces after it take their type from it.
    for (const auto& [name, tab] : {std::pair{"gems", Shop::kCash},
                                    {"gold", Shop::kGold},
                                    {"energy", Shop::kEnergy},
                                    {"sweeps", Shop::kSweeps},
                                    {"packages", Shop::kPackages},
                                    {"secret", Shop::kHiddenPackages},
                                    {"experience", Shop::kExpTickets},
                                    {"boosts", Shop::kBoosts}})
        new TourStop{MakeStr("gem shop %s", name), [tab = tab] {
                         auto* shop = openPopup(new Shop(tab), {.tag = Tag::cashShop, .z = Z::screen});
                         shop->selectTab(tab);
                         return shop;
                     }};
    return true;
}();
