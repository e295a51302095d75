/*
 * Shows one piece of furniture as a card in the shop's list and answers the taps on it. m_stored
 * tells the two sorts of card apart: -1 for the catalogue, otherwise the number in the storage,
 * and the small tests built on it decide what appears. createControl makes the pictures and
 * buttons by their ids in the layout; loadSprite then writes texts on them. A card that stands for
 * a group waits for the pictures of its members and then shows them in turn on a timer. Taps lead
 * to the shop, the group's list or the question whether to sell.
 */
#include "screens/decoration/UIDecoShopDP.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/Player.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/CFurnitureUtil.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/decoration/UIDecoShopGroup.h"
#include "state/KivoUtilityTime.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/LaboratoryManager.h"
#include "state/player/PlayerFloors.h"
#include "ui/MadeInCode.h"

namespace {

constexpr const char* kPictures = "/Icon_Resources/Furniture";
constexpr Color kPale{254, 237, 195, 255}, kGreen{122, 219, 39, 255}, kRed{250, 118, 121, 255},
    kGold{245, 189, 37, 255}, kDark{75, 50, 28, 255};
constexpr int kGardenLevel = 10;
constexpr Size kPicture{130, 106};
constexpr float kPictureAt = 0.65f;  // of the card's height

std::string pictureOf(const FurnitureData& item) { return MakeStr("FurnitureIcon%d.png", item.imageNum); }

int priceOf(const FurnitureData& item) {
    if (GameSceneDeco::tutorialStep() != 0) return 0;  // the mentor pays
    // The price type is the index: 2 picks the cash price. Type 0, or one outside the table, costs
    // 0.
    const int prices[] = {0, item.price, item.priceCash, item.priceHeart};
    const int* price = at(prices, item.priceType);
    return price ? *price : 0;
}

// A negative number brings its own sign, so 5 becomes "+5", -3 stays "-3" and 0 becomes "+0".
std::string withSign(int points) { return MakeStr(points < 0 ? "%d" : "+%d", points); }

}  // namespace

// A group is shown on the card of the member whose number is also the group's number. The other
// members get plain cards even when groups are wanted.
UIDecoShopDP::UIDecoShopDP(UIBasePopup& shop, const FurnitureData& item, bool showsGroup)
    : PopupCell(&shop, CFurnitureUtil::isPlayZoneFurniture(item.kind) ? "UI_Resources_Q/Xml/shop_deco_list2.xml"
                                                                      : "UI_Resources_Q/Xml/shop_deco_list.xml"),
      m_item(item), m_stored(-1), m_showsGroup(showsGroup && item.groupNum == item.objectNum) {}

// The entry must point to its furniture, which is read here without a test. A count of 0 still
// makes a storage card.
UIDecoShopDP::UIDecoShopDP(UIBasePopup& shop, const InvenFurnitureInfo& stored)
    : PopupCell(&shop, CFurnitureUtil::isPlayZoneFurniture(stored.furniture->kind)
                           ? "UI_Resources_Q/Xml/shop_deco_list2.xml"
                           : "UI_Resources_Q/Xml/shop_deco_list.xml"),
      m_item(*stored.furniture),
      m_stored(stored.count),
      m_showsGroup(false) {}

bool UIDecoShopDP::isProduction() const {
    return CFurnitureUtil::isBakingFurniture(m_item.kind) || CFurnitureUtil::isStandFurniture(m_item.kind);
}
bool UIDecoShopDP::isReplacementFurniture() const { return m_item.kind == kindDoor || m_item.kind == kindStairs; }
// Stored pieces are not locked, whatever the player's level.
bool UIDecoShopDP::isLocked() const { return m_stored < 0 && player::level() < m_item.level; }
// Garden pieces have a second threshold: one that asks for level 3 is not locked at level 5, yet
// not for sale before kGardenLevel. loadSprite has a text of its own for that case.
bool UIDecoShopDP::isForSale() const {
    return m_stored < 0 && !isLocked() && !(m_item.isGarden && player::level() < kGardenLevel);
}
// A stored piece can be sold if it has a gold price and no other: 500 gold and no cash qualifies,
// 500 gold with a cash price of 3 does not.
bool UIDecoShopDP::isSold() const {
    return m_stored > 0 && m_item.priceType != buyForHearts && m_item.price >= 1 && m_item.priceCash == 0;
}

// Handles one element of the layout per call. An element whose condition fails is left out, so
// code that looks it up later has to expect that it isn't there.
void UIDecoShopDP::createControl(UIResource* r) {
    const bool inShop = PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kShop,
               hasPoints = m_item.popPoints != 0;
    const auto addIf = [&](bool wanted) {
        if (wanted) createSprite(r->id.c_str());
    };
    // Hashing allows a switch over strings. Two ids with the same hash would be duplicate cases
    // and would not compile.
    switch (hashStr(r->id)) {
        case hashStr("bg_normal"): addIf(true); break;
        case hashStr("btn"):
            // A locked card gets no button; loadSprite draws the lock on the card itself instead
            // of writing on the button.
            if (!isLocked()) addButton(r, {this, &UIDecoShopDP::onBtnAction});
            break;
        case hashStr("icon_sell"):
            if (isSold()) addButton(r, textOf("DECOSHOP_SELL"), {this, &UIDecoShopDP::onSelectDPBoxSell}, 10);
            break;
        case hashStr("btn_group"):
            if (m_showsGroup && isForSale())
                addButton(r, textOf("DECOSHOP_GROUP"), {this, &UIDecoShopDP::openGroup}, 11);
            break;
        case hashStr("icon_gold"): addIf(isForSale() && m_item.priceType == 1); break;
        case hashStr("icon_cash"): addIf(isForSale() && m_item.priceType == 2); break;
        case hashStr("icon_heart"): addIf(isForSale() && m_item.priceType == 3); break;
        case hashStr("icon_deco"):
        case hashStr("icon_earns"): addIf(isForSale()); break;
        case hashStr("panel_left"):
        case hashStr("panel_right"):
        case hashStr("icon_deco_l"):
            // Stands show these panels in any case, baking furniture just when it has a time
            // bonus, matching the texts in addStats.
            addIf(isProduction() && (m_item.timeBonus != 0 || CFurnitureUtil::isStandFurniture(m_item.kind)));
            break;
        case hashStr("panel_center"):
        case hashStr("icon_deco_c"): addIf(!isProduction() && hasPoints); break;
        case hashStr("icon_clock"):
            // Goes with the time and the amount that addHarvest writes, under the same conditions.
            addIf(isForSale() && TaskMtrlManager::getInstance()->getItemByFurnitureType(m_item.objectNum));
            break;
        // At most one of the next three icons appears: this one in the shop, another in the shop
        // for doors and stairs, and the heart outside the shop.
        case hashStr("icon_pop1"): addIf(inShop && hasPoints && !isReplacementFurniture()); break;
        case hashStr("icon_pop_replacement"): addIf(inShop && hasPoints && isReplacementFurniture()); break;
        case hashStr("icon_heart1"): addIf(!inShop && hasPoints); break;
        case hashStr("new_fur"): addIf(m_stored < 0 && m_item.isNew == 1); break;
        case hashStr("balloon"):
            if (Sprite* bubble = createSprite("balloon", false)) setPlayZoneBubble(*bubble);
            break;
        case hashStr("playzone_info_bg"): addButton(r, {this, &UIDecoShopDP::togglePlayZoneBubble}); break;
    }
}

void UIDecoShopDP::loadSprite() {
    // Comes first, because the texts below are attached to elements that must exist by then.
    PopupCell::loadSprite();
    Node* card = element("bg_normal");
    if (!card) return;
    addText(card, m_showsGroup ? m_item.groupName : m_item.name, part(0.5, 0.95),
            {.size = 10, .color = kPale, .maxWidth = card->size().width * 0.92f});
    addStats(*card);
    addAnimalLimit(*card);
    if (m_item.saleValue > 0) addSaleBadge();
    // The cases exclude one another, and their order counts: storage first, then locked, then for
    // sale. What remains is a garden piece for which the level is too low.
    if (m_stored >= 0)
        addText(element("btn"), textOf("DECOSHOP_PUT_UP", m_stored), part(0.5, 0.55));
    else if (isLocked())
        addLock(*card);
    else if (isForSale())
        addPrice(), addHarvest(*card);
    else
        addText(element("btn"), textOf("SCRIPT_STR_ITEM_LIMIT_LEVEL", kGardenLevel), part(0.5, 0.55),
                {.size = 10, .maxWidth = 96});
    if (m_item.popPoints != 0) setDecoPopLabel(*card);
    // A group card gets no picture here; initIconForAni adds it when all are ready.
    if (m_showsGroup) return initIconForAni();
    cKivoIcon* icon = KivoUtility::createDownloadSprite(kPictures, pictureOf(m_item), kPicture, {0.5f, 0.5f});
    if (m_item.kind == kindPlot) icon->setScale(0.85f);
    put(icon, card, part(0.5, kPictureAt));
}

void UIDecoShopDP::removeSprites() {
    // The timer goes first, since changeInfo writes to the labels and pictures that are given up
    // next. The pointers are cleared before the base class removes the sprites.
    stopTimers();
    m_price = m_points = nullptr;
    m_groupPictures.clear();
    PopupCell::removeSprites();
}

// --- What the card tells

void UIDecoShopDP::addStats(Node& card) {
    // There is room for one line, so a later match replaces an earlier one. If none applies, no
    // label is made.
    std::string text;
    float size = 12;
    if (CFurnitureUtil::isBakingFurniture(m_item.kind) && m_item.timeBonus != 0)
        text = textOf("SCRIPT_STR_TIME_BUFF", m_item.timeBonus);
    if (CFurnitureUtil::isStandFurniture(m_item.kind)) text = textOf("SCRIPT_STR_STAND_CAPA", m_item.displayCapacity);
    // Both numbers must be above 0, and the text takes them in reverse order, the second one
    // first.
    if (const auto& luck = m_item.farmLuck; m_item.kind == kindField && luck.size() > 1 && luck[0] > 0 && luck[1] > 0) {
        text = textOf("SCRIPT_STR_FIELD_DESC", luck[1], luck[0]);
        size = 11;
    }
    if (!text.empty())
        addText(this, text, points(card.box().middle().x, card.box().y + card.size().height * 0.325f),
                {.size = size, .color = kDark, .spacing = -2, .maxWidth = card.size().width * 0.85f, .z = 1});
}

// How many of these animals the farm has, and has houses for.
void UIDecoShopDP::addAnimalLimit(Node& card) {
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(player::level());
    if (m_item.kind != kindLivestock || !cap) return;
    constexpr int kOrder[] = {-1, 0, 3, 1, 2, 4};  // the table's columns by sub-kind: chicken, dairy, pig, cow, goat
    const int* column = at(kOrder, m_item.subKind);
    const int* each = column ? at(cap->animals, *column) : nullptr;
    // The level gives the number per house. With 4 per house, 2 houses and 5 animals the card
    // reads "5/8". Without a house or a matching column the limit is 0 and nothing is shown.
    const int limit = each ? *each * CFurnitureMng::sharedMng()->getLivestockHouseCountBySubkind(m_item.subKind) : 0;
    if (limit >= 1)
        addText(&card, MakeStr("%d/%d", CFurnitureUtil::getAnimalInstallCount(m_item.subKind), limit), part(0.94, 0.84),
                {.color = {200, 100, 0, 255}, .anchor = {1, 0.5f}});
}

void UIDecoShopDP::addSaleBadge() {
    constexpr const char* kBadges[] = {"UI_Resources_braskImage_Commonsale_20.png",
                                       "UI_Resources_braskImage_Commonsale_30.png.png",
                                       "UI_Resources_braskImage_Commonsale_50.png"};
    const Size window = engine::app().windowSize();
    // The two comparisons add up to the index: 20 gives 0, 30 gives 1, 50 gives 2. Values between
    // take the lower picture, so 45 has the second, while the text shows the real number.
    const char* badge = kBadges[(m_item.saleValue >= 30) + (m_item.saleValue >= 50)];
    if (Sprite* sign = addPicture(this, badge, points(window.width / 120, window.height * 0.228125f), {0, 0}, 1))
        addText(sign, MakeStr("%d%%", m_item.saleValue), points(26, 32),
                {.size = 13, .color = engine::kWhite, .anchor = {0.5f, 0}});
}

void UIDecoShopDP::addLock(Node& card) {
    if (Sprite* lock =
            addPicture(this, "UI_Resources_Q/Image_Common/pn_02_lock", points(card.box().x, card.box().y), {0, 0}, 1))
        addText(lock, MakeStr("Lv.%d", m_item.level), points(59, 108), {.size = 11, .color = kPale});
    // The lock lies at depth 1, so the badge for new pieces is raised above it.
    if (Node* badge = element("new_fur")) badge->setZ(2);
}

void UIDecoShopDP::addPrice() {
    // The label is kept in m_price so that changeInfo can rewrite it for a group. Without a price
    // type it stays null, which changeInfo allows for.
    if (m_item.priceType != 0)
        m_price = addText(element("btn"), KivoUtility::getPriceString(priceOf(m_item)), part(0.6, 0.52),
                          {.size = 14, .color = kDark, .spacing = -2, .maxWidth = 70});
}

void UIDecoShopDP::addHarvest(Node& card) {
    const TaskMtrlData* task = TaskMtrlManager::getInstance()->getItemByFurnitureType(m_item.objectNum);
    // Furniture that produces nothing has no such row and gets neither time nor amount.
    if (!task) return;
    const Point corner = card.box().corner();
    addText(this, KivoUtility::getMSecondString(task->time), points(corner.x + 25, corner.y + 69.75f),
            {.size = 10, .color = {198, 159, 83, 255}, .anchor = {0, 0.5f}, .z = 1});
    // A boost from the laboratory turns the amount green and gives it an outline.
    const float boost = LaboratoryManager::getInstance()->harvestBoost(m_item.kind);
    TextLook look{.size = 10, .color = kPale, .anchor = {1, 0.5f}, .z = 1};
    if (boost > 0) {
        look.color = {0, 255, 0, 255};
        look.outline = 1;
        look.outlineColor = {106, 54, 27, 255};
        look.spacing = -3;
    }
    // The boost is a percentage, and the cast drops the fraction: 25 on a reward of 10 adds 2.5,
    // cut to 2, so the card reads "x12".
    const int more = static_cast<int>(boost / 100 * static_cast<float>(task->rewardCount));
    addText(this, MakeStr("x%d", task->rewardCount + more), points(corner.x + 110.5f, corner.y + 69.75f), look);
}

// --- Popularity

void UIDecoShopDP::setDecoPopLabel(Node& card) {
    // The underscore keeps the name apart from the function points(), which is called below.
    const int points_ = m_item.popPoints;
    const Point corner = card.box().corner();
    if (isReplacementFurniture()) {
        Label* label = addText(this, withSign(points_), points(corner.x + 27.5f, corner.y + 44),
                               {.color = points_ < 0 ? kRed : kGold, .anchor = {0, 0.5f}, .z = 1});
        // Doors and stairs return here without setting m_points, so for them the number is not
        // rewritten by changeInfo.
        return setGapPointLabel(card, *label);
    }
    m_points = addText(this, withSign(points_), points(corner.x + 64.25f, corner.y + 44),
                       {.size = 14, .color = points_ < 0 ? kRed : kGreen, .z = 1});
}

// How much better it is than the one that it would replace.
void UIDecoShopDP::setGapPointLabel(Node&, const Label& beside) {
    // Stairs are compared with those of the floor in view, other kinds with any piece of the same
    // kind. If there is no old piece, or the catalogue doesn't know it, no comparison is shown.
    auto* pieces = CFurnitureMng::sharedMng();
    const Furniture* old = m_item.kind == kindStairs
                               ? pieces->getStairFurnitureByFloor(CIsometricMap::sharedMap()->m_focusedFloor)
                               : pieces->getAnyFurnitureWithKind(m_item.kind);
    const FurnitureData* row = old ? FurnituresManager::getInstance()->getItemByID(old->getType()) : nullptr;
    if (!row) return;
    // A piece worth 12 in place of one worth 8 shows "(+4)" in green, one worth 5 "(-3)" in red,
    // and an equal one "(0)" in white.
    const int gap = m_item.popPoints - row->popPoints;
    addText(this, MakeStr(gap > 0 ? "(+%d)" : "(%d)", gap),
            points(beside.position().x + beside.size().width + 3, beside.position().y),
            {.color = gap > 0   ? kGreen
                      : gap < 0 ? kRed
                                : engine::kWhite,
             .anchor = {0, 0.5f},
             .z = 1});
}

// --- Taps

void UIDecoShopDP::onBtnAction() {
    if (m_showsGroup && isForSale()) return openGroup();  // colours and prices change under the finger
    if (auto* shop = findOnFloor<UIDecoShop>()) shop->onBtnDPAction(m_item);
}

// Enters decoration mode as a purchase does, but with nothing to put up: it fills in the piece,
// then asks the player. Just the gold price is handed over, since isSold lets no other currency
// through.
void UIDecoShopDP::onSelectDPBoxSell() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    floor->initDeco();
    GameSceneDeco* deco = floor->getM_gameDeco();
    if (!deco) return;
    deco->m_item = {.gold = m_item.price,
                    .learnExp = m_item.learnExp,
                    .image = m_item.imageNum,
                    .frames = m_item.frames,
                    .frameTime = m_item.frameTime,
                    .infoKind = m_item.kind};
    deco->m_sellType = m_item.objectNum;
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kSell);
}

// --- A group of furniture

void UIDecoShopDP::openGroup() {
    if (auto* shop = findOnFloor<UIDecoShop>()) UIDecoShopGroup::open(*shop, m_item.groupNum);
}

// Starts once the pictures of all members are here; each that comes asks again.
void UIDecoShopDP::initIconForAni() {
    // Can run several times, once from loadSprite and again as downloads arrive.
    const auto members = FurnituresManager::getInstance()->getListByGroup(m_item.groupNum);
    // count_if visits all the members, where a search would stop at the first one missing; that
    // way each missing picture gets its callback.
    const auto ready = std::count_if(members.begin(), members.end(), [this](const FurnitureData* one) {
        return KivoUtility::isExistResourceFile(kPictures, pictureOf(*one), false,
                                                {this, &UIDecoShopDP::initIconForAni});
    });
    // The test for m_groupIcon keeps a late callback from starting a second timer. The cast makes
    // both sides signed.
    if (ready == static_cast<std::ptrdiff_t>(members.size()) && !m_groupIcon) FurnitureRepeatAction();
}

void UIDecoShopDP::FurnitureRepeatAction() {
    const Node* card = element("bg_normal");
    // Loaded in the order of the group's list, because changeInfo uses one index for both the list
    // and the pictures.
    for (const FurnitureData* one : FurnituresManager::getInstance()->getListByGroup(m_item.groupNum))
        m_groupPictures.push_back(
            KivoUtility::initTextureDown(KivoUtility::getResourceFilePath(kPictures, pictureOf(*one))));
    // Without the card or the first picture there is nothing to show, and the timer is not
    // started.
    if (!card || m_groupPictures.empty() || !m_groupPictures.front()) return;
    m_groupIcon = put(make<Sprite>(m_groupPictures.front().get()), this,
                      points(card->box().middle().x, card->box().y + card->size().height * kPictureAt));
    KivoUtility::scaleToHeight(m_groupIcon, kPicture.height);
    // The first tick fills in member 0 with its price and points, then moves on.
    m_groupNext = 0;
    every(1, {this, &UIDecoShopDP::changeInfo});
}

// Runs once a second and brings points, price and picture to the same member, so they have to
// change together.
void UIDecoShopDP::changeInfo() {
    const auto members = FurnituresManager::getInstance()->getListByGroup(m_item.groupNum);
    const FurnitureData* one = at(members, m_groupNext);
    if (!one || !m_groupIcon) return;
    if (m_points) m_points->setText(withSign(one->popPoints));
    if (m_price) m_price->setText(KivoUtility::getPriceString(priceOf(*one)));
    // A member whose picture could not be loaded keeps the one before it.
    if (Texture* picture = m_groupPictures[m_groupNext]) m_groupIcon->setPicture(picture);
    // With three members the index goes 0, 1, 2 and back to 0. The list can't be empty here, since
    // a member was found above, so the division is defined.
    m_groupNext = (m_groupNext + 1) % members.size();
}
