/*
 * Dresses the hired clerks: shop pieces are tried on a figure and then bought, while wardrobe
 * pieces are put on at once. Whatever is to change goes into m_buyBucket, and
 * sendMsg_ChangeBuyCostume() turns that into one request with the price, the trades and the
 * clerk's complete outfit. From then until answered() runs, m_isAsking holds back further choices.
 * Moving to another clerk, or between shop and wardrobe, empties the bucket and sets the figure up
 * again.
 */
#include "screens/staff/UIDressClerk.h"

#include <algorithm>

#include "commands/staff/KivoSendDataClerk.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/ShopFloor.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupLockNotice.h"
#include "screens/staff/PopupCharacter.h"
#include "screens/staff/UIDressCharacterDP.h"
#include "state/Cost.h"
#include "state/player/PlayerFloors.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/StaffNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace {

enum { kForGold = 1, kForCash };
constexpr int kFirst = -1;  // in place of a clerk's id
constexpr Color kPale{255, 243, 220, 255};

// Sums gold and cash apart, gold first. Two pieces for 300 and 200 gold and one for 5 cash give
// {500, 5}; a piece of any other cost type adds nothing.
std::pair<int64_t, int64_t> priceOf(const std::vector<CostumeData>& pieces) {
    std::pair<int64_t, int64_t> sum;
    for (const CostumeData& piece : pieces) {
        if (piece.costType == kForGold) sum.first += piece.gold;
        if (piece.costType == kForCash) sum.second += piece.cash;
    }
    return sum;
}

// Takes off what is worn there, all of it on the head: a piece of no type is none.
std::vector<CostumeData> nothingInstead(const CostumeData& chosen) {
    constexpr int kHead[] = {DressCharacter::CostumeIdxToParts[DressCharacter::indexHat],
                             DressCharacter::CostumeIdxToParts[DressCharacter::indexGlasses]};
    CostumeData bare;
    bare.gender = chosen.gender;
    bare.gold = bare.cash = 0;
    bare.part = chosen.part;
    // Hat and glasses come off together: choosing to remove either yields two bare pieces, one for
    // each part. Any other part yields a single one.
    if (std::ranges::find(kHead, chosen.part) == std::end(kHead)) return {bare};
    std::vector<CostumeData> both(2, bare);
    for (size_t i = 0; i < both.size(); ++i) both[i].part = kHead[i];
    return both;
}

// Special clerks are left out, so the arrows never reach them. The order of the inventory is kept,
// and canChange() relies on it for the first clerk.
std::vector<ClerkData*> hired() {
    std::vector<ClerkData*> found;
    for (const auto& one : ClerkInven::getInstance()->clerkList())
        if (one && !one->m_isSpecial) found.push_back(one);
    return found;
}

// Type 0 means that nothing is worn on that part, and gives null without a search.
const CostumeData* pieceOf(int part, int type) {
    return type ? CostumeManager::getInstance()->getItemByKindType(part, type) : nullptr;
}

}  // namespace

UIDressClerk::UIDressClerk(int clerkId) : m_clerkId(clerkId), m_tabs({this, &UIDressClerk::setDPList}) {
    // kFirst is replaced by the first hired clerk here, before anything looks one up. With nobody
    // hired it stays as it is.
    if (const auto all = hired(); clerkId == kFirst && !all.empty()) m_clerkId = all.front()->m_clerkId;
    load("UI_Resources_Q/Xml/shop_character_clothes.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // Created before setShopInvenUI(), which fills the list and writes the reason for an empty one
    // into this text.
    m_whyEmpty = addText(this, "", points(400, 140),
                        {.size = 14, .color = {120, 84, 60, 255}, .box = {380, 0}});
    // The character comes before the list, because the shop's cells are compared with what is
    // worn.
    setCharacter();
    setShopInvenUI();
    GaugingWithPopul();
    news::hear<ClothesAnswered>({this, &UIDressClerk::answered});
}

void UIDressClerk::createControl(UIResource* r) {
    // Wraps a button's action so that a tap during a running request does nothing. Otherwise the
    // clerk or the bucket could change before the answer to them arrives. Closing is not wrapped
    // and works at any time.
    const auto unlessAsking = [this](auto act) {
        return KivoSpriteTouch::TapHandler{this, [this, act] {
                                               if (!m_isAsking) act();
                                           }};
    };
    if (m_tabs.add(*this, r)) return;
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this); break;
        case hashStr("btn_move"): makeButton(r, unlessAsking([this] { onBtnMove(); }), this); break;
        case hashStr("btn_prev"): makeButton(r, unlessAsking([this] { walk(-1); }), this); break;
        case hashStr("btn_next"): makeButton(r, unlessAsking([this] { walk(1); }), this); break;
        case hashStr("btn_return"):
            addButton(r, textOf("DESC_DRESS_CLERK04"), unlessAsking([this] { walk(0); }), 10);
            break;
        case hashStr("btn_save"):
            addButton(r, textOf("DESC_DRESS_CLERK05"), unlessAsking([this] { onBtnBuyAll(); }), 10);
            break;
        case hashStr("title_shop"):
        case hashStr("title_inven"):
            addText(createSprite(r->id.c_str()), textOf(r->id == "title_shop" ? "DRESS_SHOP" : "DRESS_WARDROBE"),
                    part(0.5, 0.5), {.color = kPale});
            break;
        case hashStr("name"):
            m_name = addText(createSprite("name"), "", part(0.5, 0.5), {.color = kPale, .maxWidth = 90});
            break;
        case hashStr("info_red"): {
            Sprite* sums = createSprite("info_red");
            const TextLook look{.size = 11, .color = {255, 255, 0, 255}, .anchor = {0, 0.5f}};
            addText(sums, textOf("DRESS_TOTAL"), part(0.5, 0.74), {.size = 10, .color = kPale});
            m_gold = addText(sums, "0", part(0.22, 0.3), look);
            m_cash = addText(sums, "0", part(0.74, 0.3), look);
            break;
        }
        case hashStr("sp_point_box"):
            m_popularity = addText(createSprite("sp_point_box"), "", part(0.6, 0.5),
                                   {.size = 12, .color = engine::kWhite, .maxWidth = 70});
            break;
        case hashStr("deco_m1"):
        case hashStr("deco_m2"):
        case hashStr("deco_m3"):
        case hashStr("deco_m4"):
            // Just one of the four faces is drawn, counted backwards: a popularityCatFace() of 1
            // keeps the element numbered 3.
            if (r->number() == 4 - PlayerFloors::sharedData()->popularityCatFace()) createSprite(r->id.c_str());
            break;
        default: createSprite(r->id.c_str());
    }
}

// --- Whom it dresses

ClerkData* UIDressClerk::clerk() const {
    return ClerkInven::getInstance()->getClerkDataByClerkID(m_clerkId);
}

CkivoCharacter* UIDressClerk::body() const {
    const ClerkData* one = clerk();
    const GCharacter* person = one ? shopfloor::character(one->m_charIndex) : nullptr;
    return person ? person->getM_kivoCharacter() : m_standIn.get();
}

// Steps through the hired clerks in a ring and starts afresh with the one it reaches. Of three
// clerks, a step of -1 from place 0 gives (0 - 1 + 3) % 3 = 2, the last. Step 0 stays with the
// same clerk and just drops what was chosen. A clerk no longer in the list counts as place 0.
void UIDressClerk::walk(int step) {
    const auto all = hired();
    const auto now = std::ranges::find(all, m_clerkId, &ClerkData::m_clerkId);
    if (all.empty()) return;
    const int count = static_cast<int>(all.size()), place = now == all.end() ? 0 : static_cast<int>(now - all.begin());
    m_clerkId = all[static_cast<size_t>((place + step + count) % count)]->m_clerkId;
    m_buyBucket.clear();
    setCharacter();
    setDPList();
}

void UIDressClerk::setCharacter() {
    const ClerkData* one = clerk();
    if (!one) return;
    if (m_name) m_name->setText(one->m_nickname);
    m_standIn = make<CkivoCharacter>();
    m_standIn->readyToRender(one->m_sex, 0, false);
    m_standIn->setSetClothes(lookOf(*one));
    DressCharacter::setCharacter(*body());
    showFigure(this, {40, 118});
    setLabelCostGoldCash();
}

// --- What it shows

void UIDressClerk::setShopInvenUI() {
    // Each element is paired with the mode it belongs to. In the shop m_isInvenMode is false, so
    // the entries marked true show and title_inven hides; in the wardrobe it is the other way
    // round.
    for (const auto& [id, inShop] : {std::pair{"title_shop", true},
                                     {"info_red", true},
                                     {"icon_gold", true},
                                     {"icon_cash", true},
                                     {"btn_return", true},
                                     {"btn_save", true},
                                     {"title_inven", false}})
        if (Node* node = element(id)) node->setVisible(inShop != m_isInvenMode);
    setDPList();
}

// Whoever bakes or makes coffee keeps his cap on.
bool UIDressClerk::canChange(int kind) const {
    const ClerkData* one = clerk();
    const auto all = hired();
    // The first hired clerk is exempt whatever his job. For the others the uniform blocks three
    // kinds, and the remaining tabs stay open to them.
    const bool hasUniform = one && one != all.front() && (one->m_job == jobBarista || one->getM_isMakingJob());
    return !hasUniform || (kind != costumePart0 && kind != costumePart3 && kind != costumeExtras);
}

// Fills the list for the current tab and mode. A part the clerk may not change gives an empty
// list, and the text then tells that reason apart from a wardrobe with nothing in it.
void UIDressClerk::setDPList() {
    const ClerkData* one = clerk();
    const int kind = m_tabs.kind();
    const bool canDress = one && canChange(kind);
    const auto* clothes = CostumeManager::getInstance();
    const CostumeManager::List pieces = !canDress       ? CostumeManager::List()
                                        : m_isInvenMode ? clothes->getListInvenByKind(one->m_sex, kind)
                                                        : clothes->getListByKind(one->m_sex, kind, true);
    if (m_whyEmpty)
        m_whyEmpty->setText(!pieces.empty() ? "" : textOf(canDress ? "DRESS_WARDROBE_EMPTY" : "NPC_CANT_CHANGE_PART"));
    m_list = fillList({.cell = {112, 121},
                       .visible = 4,
                       .at = {180, 12},
                       .lines = 2,
                       .horizontal = true,
                       .page = 2 * kind + m_isInvenMode},
                      pieces, [this](const CostumeData* piece) {
                          using Cell = UIDressCharacterDP;
                          if (m_isInvenMode)
                              return new Cell(this, *piece, Cell::From::wardrobe,
                                              {this, &UIDressClerk::onSelectInvenDP});
                          auto* cell = new Cell(this, *piece, Cell::From::shop, {this, &UIDressClerk::onSelectShopDP},
                                                {this, &UIDressClerk::onSelectBuyDP});
                          const int place = PartsToCostumeIdx(piece->part);
                          // The place is tested before it is used as an index, as a part without
                          // one gives a negative number. Entries without a price, which take
                          // something off, are not marked as worn.
                          if (place >= 0 && piece->isPriced() && worn()[static_cast<size_t>(place)] == piece->type)
                              cell->setWorn();
                          return cell;
                      });
}

void UIDressClerk::setLabelCostGoldCash() {
    const auto [gold, cash] = getCostGoldCashBucketCostume();
    if (m_gold) m_gold->setText(KivoUtility::getPriceString(gold));
    if (m_cash) m_cash->setText(KivoUtility::getPriceString(cash));
    // This changes the button's look; onBtnBuyAll() makes its own check and returns when nothing
    // is tried on.
    if (auto* buy = element<cUIButton>("btn_save")) buy->setLooksOff(gold == 0 && cash == 0);
}

void UIDressClerk::GaugingWithPopul() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    if (m_popularity && floor && floor->decoPop() && floor->getM_isometricManager())
        m_popularity->setText(KivoUtility::progressText(
            PlayerFloors::sharedData()->getMyDecoPoint(floor->getM_isometricManager()->m_focusedFloor),
            floor->decoPop()->getPopPointMax()));
}

// The button shows where the next tap leads, so in the wardrobe it carries the shop's picture.
void UIDressClerk::onBtnMove() {
    m_isInvenMode = !m_isInvenMode;
    if (auto* button = element<Sprite>("btn_move"))
        button->setPicture(KivoUtility::initTexture(m_isInvenMode
                                                        ? "UI_Resources_Q/Image_Sub_Character/btn_character_shop"
                                                        : "UI_Resources_Q/Image_Sub_Character/btn_myitem"));
    setShopInvenUI();
    // Starts over with the same clerk, so that pieces chosen in one mode are not carried into the
    // other.
    walk(0);
}

// --- Trying on and buying

void UIDressClerk::onSelectShopDP(UIDressCharacterDP* cell) {
    if (m_isAsking) return;
    if (cell->isLocked() || cell->piece().buyLevel < 0) {  // one without a level is not for sale
        openPopup(new PopupLockNotice(PopupLockNotice::kCostumeLevel, 0));
        return;
    }
    // Goes through the whole list so that the cell selected before loses its line and buy button.
    for (int i = 0; i < m_list->getItemCount(); ++i)
        if (auto* other = dynamic_cast<UIDressCharacterDP*>(m_list->getItemIdx(i))) other->setSelected(other == cell);
    const CostumeData& piece = cell->piece();
    changeCostume(piece.part, piece.type);
    setLabelCostGoldCash();
    // A priced piece is only tried on and waits for a buy button. One without a price takes
    // something off, which is sent straight away.
    if (piece.isPriced()) return;
    // Tells answered() not to set the figure up anew, which would lose other pieces still being
    // tried on.
    m_isFreeChange = true;
    m_buyBucket = nothingInstead(piece);
    sendMsg_ChangeBuyCostume();
}

// Pieces here are owned already, so a tap needs no question and no price: it fills the bucket,
// changes the figure and sends the request.
void UIDressClerk::onSelectInvenDP(UIDressCharacterDP* cell) {
    if (m_isAsking) return;
    const CostumeData& piece = cell->piece();
    m_buyBucket = piece.isPriced() ? std::vector{piece} : nothingInstead(piece);
    changeCostume(piece.part, piece.type);
    sendMsg_ChangeBuyCostume();
}

void UIDressClerk::onSelectBuyDP(UIDressCharacterDP* cell) {
    const CostumeData& piece = cell->piece();
    if (m_isAsking || (piece.part == partBottom && piece.isOnePiece)) return;
    // Replaces the whole bucket, so this button buys its own piece even when others are tried on.
    // It is filled before the question opens, because onPopupBuyItem() reads the price from it.
    m_buyBucket = {piece};
    const bool isForCash = piece.costType == kForCash;
    openPopup(
        (new PopupCharacter(isForCash ? buyClothesForCash : buyClothesForGold, {this, &UIDressClerk::onPopupBuyItem}))
            ->initBuyCashGoldPopup(isForCash ? Cost{Currency::cash, piece.cash} : Cost{Currency::gold, piece.gold},
                                   piece.popularity)
            ->setCostumeData(piece),
        {.tag = Tag::question});
}

// Collects one piece for each place where something is tried on; places with type 0 give null and
// are skipped.
void UIDressClerk::onBtnBuyAll() {
    m_buyBucket.clear();
    for (size_t i = 0; i < indexCount; ++i)
        if (const CostumeData* piece = pieceOf(CostumeIdxToParts[i], tried()[i])) m_buyBucket.push_back(*piece);
    if (m_buyBucket.empty()) return;
    const auto [gold, cash] = priceOf(m_buyBucket);
    openPopup((new PopupCharacter(buyAllClothes, {this, &UIDressClerk::onPopupBuyItem}))->initBuyAllPopup(gold, cash),
              {.tag = Tag::question});
}

void UIDressClerk::onPopupBuyItem() {
    const auto [gold, cash] = priceOf(m_buyBucket);
    // Both currencies must suffice before anything is sent. With enough gold but too little cash,
    // the player is offered cash and the request is not made.
    for (const Cost price : {Cost{Currency::gold, gold}, {Currency::cash, cash}})
        if (!price.canPay()) return offerMoney(price.currency);
    sendMsg_ChangeBuyCostume();
}

// --- The request: what is bought, and what the clerk wears from then on

CkivoCharacter::Clothes UIDressClerk::getEquipsAfterChangeBuy() const {
    CkivoCharacter::Clothes clothes{};
    if (const CkivoCharacter* person = body()) clothes = person->getClothesInfo();
    // worn() is indexed by place, but the clothes below by part, so indexTop and partTop must not
    // be exchanged.
    const CostumeData* wornTop = pieceOf(partTop, worn()[indexTop]);
    bool wearsOnePiece = wornTop && wornTop->isOnePiece;
    for (const CostumeData& piece : m_buyBucket) {
        const bool isHalf = !piece.isOnePiece && (piece.part == partTop || piece.part == partBottom);
        // A one-piece fills both halves, so it cannot stay under a single new half. If one is worn
        // and only bottom 7 is bought, top and bottom are cleared and the result is top 0, bottom
        // 7. With top 4 and bottom 7 in the bucket, the first clears both and resets the flag, so
        // the result is 4 and 7.
        if (piece.isOnePiece || (isHalf && wearsOnePiece)) clothes[partTop] = clothes[partBottom] = 0;
        if (isHalf) wearsOnePiece = false;         // the other half stays when it was bought, too
        clothes[static_cast<size_t>(piece.part)] = piece.type;
    }
    return clothes;
}

void UIDressClerk::sendMsg_ChangeBuyCostume() {
    const ClerkData* one = clerk();
    if (!one) return;
    using Send = KivoSendDataClerk;
    std::vector<Request::Item> trades;
    // Wardrobe pieces are paid for already: the price stays at zero and no trades are added, so
    // the request carries only the outfit.
    const auto [gold, cash] = m_isInvenMode ? std::pair<int64_t, int64_t>() : priceOf(m_buyBucket);
    if (!m_isInvenMode)
        for (const CostumeData& piece : m_buyBucket)
            trades.push_back(Send::makeClerkDPTradeUnit(piece.part, piece.type, kBuyClothes,
                                                        static_cast<MSG_COST_TYPE_DP>(piece.costType), 1));
    const Request::Item clothes = Send::makeClerkDPEquipClothes(getEquipsAfterChangeBuy());
    // Set before the call, so that an answer arriving during it is not overwritten and the screen
    // left blocked.
    m_isAsking = true;
    // Cash comes before gold here, the reverse of the order in which priceOf() returns them.
    Send::callClerkDP(cash, gold, trades, {Send::makeClerkDPEquipUnit(one->m_clerkId, clothes)});
}

void UIDressClerk::answered(const ClothesAnswered& answer) {
    m_isAsking = false;
    if (answer.isBought) {
        m_buyBucket.clear();
        if (const ClerkData* one = clerk(); one && m_standIn) m_standIn->setSetClothes(lookOf(*one));
        if (!m_isFreeChange) setCharacter();
        else if (const CkivoCharacter* person = body()) takeWorn(*person);
        setLabelCostGoldCash();
        GaugingWithPopul();
    }
    // Cleared after a refusal too, or the next purchase would be treated as a free change.
    m_isFreeChange = false;
    setDPList();
}

static TourStop dress{"clothes of the clerks",
                      [] { return openPopup(new UIDressClerk(kFirst), {.tag = Tag::dressClerk}); }};
