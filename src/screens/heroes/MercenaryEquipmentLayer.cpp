/*
 * Runs the hero's screen: his card, stats and places stay beside one page that changes with the
 * tab. show() picks the tab and refresh() redraws everything from the managers' data; news about
 * gear and heroes leads back to refresh() too, so requests don't have to update the screen
 * themselves. The gear tab has two faces, a grid or one piece, chosen by m_shownPiece. Only the
 * hero's index is held, and his record is looked up at each use.
 */
#include "screens/heroes/MercenaryEquipmentLayer.h"

#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "screens/growth/AwakenLayer.h"
#include "screens/growth/LimitBreakLayer.h"
#include "screens/growth/MercEnchantLayer.h"
#include "screens/growth/PopupMercenaryGradeUp.h"
#include "screens/growth/SkillListLayer.h"
#include "screens/heroes/HeroCard.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

namespace {

constexpr Point kPageAt{316, 25};

}  // namespace

MercenaryEquipmentLayer::MercenaryEquipmentLayer(int hero, Tab tab) : m_hero(hero), m_tab(tab) {
    load("UI_Resources_Q/Xml/equipment.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // After load(), since it needs the tabs and places that createControl() has made.
    show(tab);
    news::hear<GearChanged>({this, &MercenaryEquipmentLayer::refresh});
    news::hear<HeroesChanged>({this, &MercenaryEquipmentLayer::refresh});
    // This news is told for any hero, so the screen answers only for its own.
    news::hear<HeroAwakened>({this, [this](const HeroAwakened& one) {
                                  if (one.hero == m_hero) celebrate(PopupMercenaryGradeUp::kAwakened, 0);
                              }});
    news::hear<HeroEnchanted>({this, [this](const HeroEnchanted& one) {
                                   // Goes through show() to build the enchant page again with the
                                   // new values, whatever tab was open.
                                   if (one.hero == m_hero) show(kEnchant);
                               }});
    news::hear<HeroLimitBroken>({this, [this](const HeroLimitBroken& one) {
                                     if (one.hero == m_hero) celebrate(PopupMercenaryGradeUp::kLimitBroken, one.grade);
                                 }});
    initGuideTutorial();
}

void MercenaryEquipmentLayer::createControl(UIResource* r) {
    const auto tab = [&](Tab which) { makeButton(r, {this, [this, which] { show(which); }}, this); };
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this); break;
        case hashStr("tab_equip"): tab(kGear); break;
        case hashStr("tab_skill"): tab(kSkills); break;
        case hashStr("tab_awaken"): tab(kAwaken); break;
        case hashStr("tab_enchant"): tab(kEnchant); break;
        case hashStr("tab_limit"):
        case hashStr("tabon_limit"):
            // Without limit breaks neither picture of the tab is made; show() copes, as it skips
            // elements that it doesn't find. The void() gives both branches of the choice the same
            // type.
            if (CommonDataManager::getInstance()->getUseLimitBreak())
                r->id == "tab_limit" ? tab(kLimits) : void(createSprite("tabon_limit"));
            break;
        case hashStr("layer_stat"):
            if (Node* board = createSprite("layer_stat")) {
                m_totals = addStatList(board, StatLook::onWood({114, 32}), points(3, 92));
                m_stats = addStatList(board, StatLook::onWood({114, 76}), points(3, 10));
            }
            break;
        // The layout numbers its places from 1, clickPlace() counts from 0.
        case hashStr("equipment"): makeButton(r, {this, [this, i = r->number() - 1] { clickPlace(i); }}, this); break;
        default: createSprite(r->id.c_str());
    }
}

// Null once he is no longer among the player's heroes. refresh() checks this first, and the steps
// that it calls rely on it.
const sMERCENARY* MercenaryEquipmentLayer::hero() const {
    return CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_hero);
}

// --- The hero

void MercenaryEquipmentLayer::refresh() {
    // Has to stay first: showHero() and the steps after it dereference hero().
    if (!hero()) return BackToGamePlay();                             // he has been used up for another one
    MercenaryEquipmentDataManager::getInstance()->initMyEquipment();  // its answer is news, too
    showHero();
    showStats();
    showParts();
    showPage();
    // Comes after showPage(), because the lesson points at a cell of the new grid.
    initGuideTutorial();
}

void MercenaryEquipmentLayer::showHero() {
    if (m_card) m_card->removeFromParent();
    m_card = put(make<HeroCard>(*hero()), this, points(48, 39), {0, 0});
}

void MercenaryEquipmentLayer::showStats() {
    EquipmentList worn;
    for (const auto& [type, part] : parts()) worn.push_back(part.equip);
    // The part of each stat that comes from the gear, shown in brackets after the total. A stat
    // that no piece raises has no entry and shows 0.
    const auto shares = CMercenaryDataManager::getEquipedEquipmentStats(worn, m_hero);
    const auto line = [&](int type) {
        const auto share = shares.find(type);
        return StatLine{statName(type), KivoUtility::getPriceString(CMercenaryDataManager::getTotalRate(m_hero, type)),
                        "(" + KivoUtility::getPriceString(share == shares.end() ? 0 : share->second) + ")"};
    };
    std::vector<StatLine> lines;
    for (const int type : CMercenaryDataManager::getMajorStatList()) lines.push_back(line(type));
    // Both lists exist only if the layout had the board for them.
    if (m_totals) m_totals->show({line(RATE_SEARCH), line(RATE_BATTLE_POINT)});
    if (m_stats) m_stats->show(lines);
}

void MercenaryEquipmentLayer::celebrate(int what, int limitBreak) {
    openPopup(new PopupMercenaryGradeUp(*hero(), static_cast<PopupMercenaryGradeUp::What>(what), limitBreak),
              {.tag = Tag::mercenaryUp});
}

// --- What lies beside him

void MercenaryEquipmentLayer::show(Tab tab) {
    m_tab = tab;
    // Changing the tab also leaves the piece that was open, so the gear tab starts with its grid.
    m_shownPiece = -1;
    // Each tab has two pictures in the same layout: with kSkills chosen, tabon_skill is shown and
    // tab_skill hidden, and for the others it is the other way round.
    for (const auto& [own, name] : {std::pair{kGear, "equip"},
                                    {kSkills, "skill"},
                                    {kAwaken, "awaken"},
                                    {kEnchant, "enchant"},
                                    {kLimits, "limit"}})
        for (const auto& [prefix, visible] : {std::pair{"tab_", own != tab}, {"tabon_", own == tab}})
            if (Node* node = element(std::string(prefix) + name)) node->setVisible(visible);
    refresh();
}

// The page is thrown away and made anew each time, so it holds no state that must outlive a
// refresh; the order and the chosen piece are kept in the screen. Other tabs bring their own
// layer, while gear gets a bare node that is filled below.
void MercenaryEquipmentLayer::showPage() {
    if (m_page) m_page->removeFromParent();
    m_page = nullptr;
    switch (m_tab) {
        case kGear: m_page = make<Node>(); break;
        case kSkills: m_page = make<SkillListLayer>(*this, *hero()); break;
        case kAwaken: m_page = make<AwakenLayer>(*this, *hero()); break;
        case kLimits: m_page = make<LimitBreakLayer>(*this, *hero()); break;
        case kEnchant: m_page = make<MercEnchantLayer>(*this, *hero()); break;
    }
    put(m_page.get(), this, points(kPageAt.x, kPageAt.y), {0, 0});
    if (m_tab != kGear) return;
    m_page->setSize(kPage);
    // Finds nothing for -1 or for a piece that has been sold meanwhile, and the grid appears
    // instead.
    const auto* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(m_shownPiece);
    piece ? showPiece(*piece) : initEquipmentListLayer();
}

// Opens the screen for the first hero from leastGrade up to grade 7, or gives null if the player
// has none.
static Node* openFirst(MercenaryEquipmentLayer::Tab tab, int leastGrade = 1) {
    const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(leastGrade, 7);
    return heroes.empty() ? nullptr
                          : openPopup(new MercenaryEquipmentLayer(heroes.front()->localIndex, tab),
                                      {.tag = Tag::named, .z = Z::inventory});
}

static TourStop gear{"hero gear", [] { return openFirst(MercenaryEquipmentLayer::kGear); }};
static TourStop piece{"hero piece", [] {
                          auto* screen =
                              dynamic_cast<MercenaryEquipmentLayer*>(openFirst(MercenaryEquipmentLayer::kGear));
                          // Each worn head piece is opened in turn, so the last one found stays on
                          // the screen.
                          for (const auto& one : MercenaryEquipmentDataManager::getInstance()->getMyEquipmentDatas())
                              if (screen && one.data->kind == EQUIPMENT_HEAD && one.mercIndex >= 0)
                                  screen->clickEquipment(one);
                          return screen;
                      }};
static TourStop skills{"hero skills", [] { return openFirst(MercenaryEquipmentLayer::kSkills); }};
static TourStop awakening{"hero awakening", [] { return openFirst(MercenaryEquipmentLayer::kAwaken, 5); }};
static TourStop limits{"hero limits", [] { return openFirst(MercenaryEquipmentLayer::kLimits, 5); }};
static TourStop enchant{"hero with enchant", [] { return openFirst(MercenaryEquipmentLayer::kEnchant); }};
