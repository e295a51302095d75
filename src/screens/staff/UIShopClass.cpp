/*
 * Builds a sideways-scrolling list of shop classes and marks the player's level on it with a
 * framed photo. Loading the layout runs createControl(), which measures the cell that the list is
 * sized by, so load() comes before resetDPList(). The rows in m_rows then supply the marks, and
 * putOn() hangs a mark in the same list, so that it scrolls with them. On a level-up the mark is
 * placed at the level before and moves to the new one. The stars are set by a separate call to
 * setStar() after construction.
 */
#include "screens/staff/UIShopClass.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/Player.h"
#include "data/levels/ShopClassManager.h"
#include "engine/Action.h"
#include "engine/ScrollView.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/staff/PopupShopClass.h"
#include "screens/staff/PopupTrainingQustion.h"
#include "screens/staff/UIShopClassDP.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerFloors.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"

namespace act = engine::act;

namespace {

constexpr int kPhotoSize = 35;

}  // namespace

UIShopClass::UIShopClass(bool isLevelUp) {
    load("UI_Resources_brask/Xml/class.xml");
    addHelpButton(this, Tag::shopClass, part(257 / 480., 239 / 320.));
    if (const ShopClassData* mine = ShopClassManager::getInstance()->getItemByLevel(player::level()))
        addText(this, MakeStr("%s: %s", mine->name, mine->service), points(28, 280),
                {.size = 13, .maxWidth = 290, .anchor = {0, 0.5f}});
    // The rows must exist before a mark is placed, because both ways below ask m_rows for it. The
    // climb also needs a class for the level before, or there is no place to start from.
    resetDPList();
    if (isLevelUp && ShopClassManager::getInstance()->getItemByLevel(player::level() - 1))
        animateLevelMarkMove();
    else
        setLevelMark();
}

void UIShopClass::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("dp"):
            // Two thirds of this sprite's width counts as one cell. setDPList() shows five such
            // cells at once and scrolls by the same measure.
            if (const Sprite* place = createSprite("dp", false))
                m_cell = {place->size().width * 2 / 3, place->size().height};
            break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toBottom); }}, this); break;
        case hashStr("h_star"): createSprite(r->id.c_str(), false); break;
        default: createSprite(r->id.c_str());
    }
}

void UIShopClass::setStar() {
    const int stars = ShopClassManager::getInstance()->getComputedStarNumber(player::level());
    for (int i = 1; i <= ShopClassData::kStars; ++i)
        if (Node* star = elementIfAny(MakeStr("star_%d", i))) star->setVisible(i <= stars);
}

// Classes without stars have no rank either.
void UIShopClass::resetDPList() {
    // A second call changes the text of the label but builds the list anew, and marks hung in the
    // old list go with it.
    const int most = ShopClassManager::getInstance()->getMaxStarNumByLevel(player::level());
    const std::string rank = most > 0 ? MakeStr("%d/%d", PlayerFloors::sharedData()->getM_ShopRank(), most) : "";
    if (m_rank)
        m_rank->setText(rank);
    else
        m_rank =
            addText(this, rank, part(215 / 480., 234 / 320.), {.color = engine::kWhite, .anchor = {0.5f, 0}, .z = 1});
    setDPList();
}

// One row for each class, and one more where the class opens something at its end.
void UIShopClass::setDPList() {
    constexpr float kOverlap = 6;
    constexpr int kVisible = 5, kShortClass = 2;  // levels after the first one
    remove(m_list);
    m_rows.clear();
    m_list = make<engine::ScrollView>(Size{kVisible * m_cell.width, m_cell.height});
    m_list->setDirection(engine::Direction::horizontal);
    float x = 0, playersPlace = 0;
    const auto addRow = [&](SHOPCLASSDP_STATE kind, const ShopClassData& one, float at) {
        auto* row = make<UIShopClassDP>(kind, one);
        row->setPosition(at, 0);
        m_list->addToContainer(row);
        m_rows.emplace_back(row);
        x += row->getItemWidth();
    };
    for (const ShopClassData& one : ShopClassManager::getInstance()->getSortList()) {
        // Taken before addRow() moves x on, so this is the left edge of the player's row.
        if (one.holds(player::level())) playersPlace = x;
        // Both ends count: a class from 4 to 6 has a difference of 2 and three levels. Any other
        // difference gets the row of four.
        addRow(one.end - one.start == kShortClass ? classOfThree : classOfFour, one, x);
        // The extra row starts 6 points early, but x still grows by its full width. After a first
        // row of 202 it stands at 196, and with a width of 141 the next class starts at 343.
        if (one.isSkillOpen) addRow(classUp, one, x - kOverlap);
    }
    m_list->setContentSize({x, m_cell.height});
    // Scrolling right takes a negative offset. One cell before the player's row stays in view:
    // with a row at 404 and a cell of 50 the offset is -354. The maximum keeps a player in the
    // first row at 0.
    m_list->setOffset({-std::max(0.f, playersPlace - m_cell.width), 0});
    add(m_list.get());
}

// --- The player's photo

void UIShopClass::putOn(Sprite* mark) {
    const int64_t member = RWSocialUserData::ownMember();
    // The frame goes into the list even when there is no photo to put in it.
    if (Sprite* photo = UserPhotoManager::getInstance()->getUserPhoto(member, kPhotoSize, true)) {
        photo->setPosition(0, 0);
        mark->add(photo, 1);
    }
    m_list->addToContainer(mark, 1);
}

void UIShopClass::setLevelMark() {
    // A row returns null for a level outside its class, so the loop can ask them all.
    for (const auto& row : m_rows)
        if (Sprite* mark = row->setLevelMark(player::level())) putOn(mark);
}

void UIShopClass::animateLevelMarkMove() {
    constexpr float kWait = 0.3f, kStep = 25, kStepSeconds = 0.2f;
    Sprite *mark = nullptr, *end = nullptr;
    // Both levels may lie in one row or in two neighbours, so each row is asked for both. Only the
    // old mark is put in the list; the new one just lends its position as the goal.
    for (const auto& row : m_rows) {
        Sprite* old = row->setLevelMark(player::level() - 1);
        Sprite* now = row->setLevelMark(player::level());
        if (old) mark = old;
        if (now) end = now;
        if (old || now) row->showInsideBubble();
    }
    if (!mark || !end) return setLevelMark();
    putOn(mark);
    // The time grows by 0.2 seconds for each full 25 points. From 141 to 243 is 102 points, so 4
    // steps and 0.8 seconds. Rounding down affects the time only, as the move still ends exactly
    // at the goal.
    const float way = std::floor(std::max(0.f, end->position().x - mark->position().x) / kStep);
    mark->run(act::sequence({act::delay(kWait), act::moveTo(way * kStepSeconds, end->position()),
                             act::call({this, &UIShopClass::animateLevelMarkEffect})}));
}

void UIShopClass::animateLevelMarkEffect(Node* mark) {
    constexpr int kSparkleSound = 28;
    playSound(kSparkleSound);
    for (const char* strip : {"shopclass_lvup_sprite_2-hd", "shopclass_lvup_sprite_1-hd"})
        addStrip(m_list->container(), std::string("UI_Resources_Q/Image_Class/") + strip, {.columns = 7},
                 points(mark->position().x, mark->position().y));
}

// ---

bool UIShopClass::upgradeShopClass() {
    // Looks at the class of the level before. If it ends at 6, a player who reaches 7 has left it,
    // while one who reaches 6 is still inside and gets false.
    const ShopClassData* last = ShopClassManager::getInstance()->getItemByLevel(player::level() - 1);
    if (!last || last->end >= player::level() || !last->isSkillOpen) return false;
    openPopup(new PopupShopClass(shopClassRegistered, *last));
    return true;
}

void UIShopClass::BackToGamePlay() {
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->removeMainTopNotice();
    UISwallowPopup::BackToGamePlay();
    if (UIMain* hud = KivoUtility::getUIMain()) hud->initGuideTutorial();
}

static Node* open(bool isLevelUp) {
    auto* screen = new UIShopClass(isLevelUp);
    // The constructor leaves the stars alone, so whoever opens the screen calls this.
    screen->setStar();
    return openPopup(screen, {.tag = Tag::shopClass});
}
static TourStop ladder{"shop class", [] { return open(false); }};
static TourStop levelUp{"shop class rises", [] { return open(true); }, 2};
