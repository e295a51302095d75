/*
 * Builds several small dialogs out of one class. Each constructor lays out one of them, sets
 * m_price where money is involved, and points m_yesCallback at the method that carries the choice
 * out. Those methods check again what can have changed since the dialog opened, send one command
 * and close. For a finished order, OrderThanks first gathers the pay and the story's thanks, and
 * the reward constructor merges them with the finds into one row of cells. The box dialog also
 * needs setSubMissionData() before its buttons are pressed, since pack() sends the mission and box
 * stored there.
 */
#include "screens/inventory/PopupInventory.h"

#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "data/staff/CostumeDataManager.h"
#include "map/GameScene.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/BakingManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/inventory/ItemSale.h"
#include "screens/orders/UIFourniture.h"
#include "screens/orders/UIFournitureInterface.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/orders/EventFournitureDataManager.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/player/PlayerStock.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RewardCell.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// The material id under which pack() counts the tickets before it lets one pay for a box.
constexpr int kOrderTicket = 175;
constexpr Color kDark{57, 32, 12, 255}, kShort{173, 42, 25, 255};

// The gold and the cash dialog for gear both count, so a handler can tell gear from the bag
// without knowing how the player pays.
bool isOfGear(POPUP_INVENTORY_TYPE kind) {
    return kind == POPUP_INVENTORY_EQUIP_EXTEND || kind == POPUP_INVENTORY_EQUIP_EXTEND_CASH;
}

// Both tables share one base type, so the callers can work on either without a branch of their
// own.
const InventoryExtendTable& roomOf(bool isGear) {
    if (isGear) return *InventoryEquipExtendDataManager::getInstance();
    return *InventoryExtendDataManager::getInstance();
}

// The grade is an index into the table that roomOf() gives for the same flag; grade + 1 is the
// next step up.
int gradeOf(bool isGear) {
    const auto* player = PlayerStock::sharedData();
    return isGear ? player->getEquipInventoryGrade() : player->get_iInventoryGrade();
}

// What the materials cost that the player lacks.
int cashForMissing(const Materials& materials) {
    int cash = 0;
    for (const RecipeMtrl& material : materials) {
        const MaterialNeed need(material);
        // The zero keeps a surplus of one material from paying for another. With 5 needed, 3 held
        // and 4 cash a piece it adds 8; with 9 held it adds 0, not -16. A material without a row
        // adds nothing.
        if (need.row) cash += std::max(0, need.needed - need.held) * need.row->cash;
    }
    return cash;
}

// For cash the value is the amount itself, while materials and gear carry an id there and a count
// beside it. Whatever type isn't listed is shown as real tickets.
Reward rewardOf(const BoxFind& found) {
    enum { kCash = 2, kMaterial = 3, kGear = 8, kMercenary = 15 };
    switch (found.type) {
        case kCash: return {RewardKind::cash, found.value};
        case kMaterial: return {RewardKind::material, found.value, found.count};
        case kGear: return {RewardKind::gear, found.value, found.count};
        case kMercenary: return {RewardKind::mercenary, found.value};
        default: return {RewardKind::realTicket, found.value};
    }
}

// Several of a thing take one place.
void addTo(std::vector<Reward>& shown, const Reward& reward) {
    // Only materials and gear are merged, as their value is an id. Finds of 5 and 3 of material 1
    // become one cell of 8, but two finds of 10 cash stay two cells, because equal amounts don't
    // make them the same thing.
    const bool isThing = reward.kind == RewardKind::material || reward.kind == RewardKind::gear;
    const auto same = std::ranges::find_if(
        shown, [&](const Reward& one) { return isThing && one.kind == reward.kind && one.value == reward.value; });
    if (same == shown.end())
        shown.push_back(reward);
    else
        same->count += reward.count;
}

}  // namespace

// --- More room

PopupInventory::PopupInventory(POPUP_INVENTORY_TYPE kind) : CommonPopup(kYesNo, kWide), m_kind(kind) {
    if (kind == POPUP_INVENTORY_ORDER_GRADE_UP) {
        // The row after the player's grade holds both the cash price and the materials. The price
        // is taken as it stands there, not worked out from what the player lacks.
        const auto* next = MtrlOrderGradeDataManager::getInstance()->getItemByIndex(
            PlayerStock::sharedData()->get_iMtrlOrderGrade() + 1);
        m_price = {Currency::cash, next ? next->extendCash : 0};
        addText(this, textOf("POPUP_INVEN_TEXT_01") + "\n" + textOf("POPUP_INVEN_TEXT_02"), part(0.5, 0.83),
                {.size = 13});
        if (next) addMaterials(next->materials);
        m_yesCallback = {this, &PopupInventory::orderGradeUp};
    } else {
        const bool isGear = isOfGear(kind);
        // A grade without a row counts as 0 slots in the text, so only the next row has to exist.
        const auto* now = roomOf(isGear).getItemByIndex(gradeOf(isGear));
        m_next = roomOf(isGear).getItemByIndex(gradeOf(isGear) + 1);
        // At the last grade there is no next row, and everything below reads m_next.
        // UIMtrlInventory::onBtnExtend() looks in the same tables first and tells the player
        // instead of opening the dialog.
        if (!m_next) return;
        addRoom(*m_next, now ? now->slot : 0);
        const bool isForCash = kind == POPUP_INVENTORY_EXTEND_CASH || kind == POPUP_INVENTORY_EQUIP_EXTEND_CASH;
        if (isForCash) addText(this, textOf("POPUP_INVEN_TEXT_04"), part(0.5, 0.465), {.size = 10});
        // The cash price covers just the missing materials. If the row asks 1000 gold and 5 of a
        // material worth 4 cash each, and the player holds 3, the gold dialog shows 1000 and the
        // cash dialog 8.
        m_price =
            isForCash ? Cost{Currency::cash, cashForMissing(m_next->materials)} : Cost{Currency::gold, m_next->gold};
        m_yesCallback = isForCash ? Callback<CommonPopup*>{this, &PopupInventory::extendForCash}
                                  : Callback<CommonPopup*>{this, &PopupInventory::extend};
    }
    setCostBar(m_price, -12);
}

void PopupInventory::addRoom(const InventoryExtendData& next, int slotsNow) {
    addText(this, textOf("POPUP_INVEN_ROOM", slotsNow, next.slot), part(0.5, 0.82), {.size = 14});
    addMaterials(next.materials);
}

void PopupInventory::addMaterials(const Materials& materials) {
    const int count = countNeeded(materials);
    for (int i = 0; i < count; ++i) {
        const MaterialNeed need(materials[static_cast<size_t>(i)]);
        // The places are centred on 0.5: three stand at 0.3, 0.5 and 0.7, two at 0.4 and 0.6. The
        // divisor must stay 2.0, as whole-number division would push two places to 0.5 and 0.7.
        Sprite* place =
            addPicture(this, "UI_Resources_Q/Image_Inventory/place", part(0.5 + 0.2 * (i - (count - 1) / 2.0), 0.62));
        // A material without a row keeps its empty place, so the others don't move; its icon and
        // numbers are left out.
        if (!place || !need.row) continue;
        put(need.icon(36), place, part(0.5, 0.56));
        addText(place, need.text(), part(0.5, 0.14),
                {.size = 10, .color = need.isShort() ? kShort : kDark, .maxWidth = 56, .z = 1});
    }
}

void PopupInventory::extend() {
    // Read before the dialog closes, so that choosing the next dialog below needs nothing of this
    // one any more.
    const bool isGear = isOfGear(m_kind);
    // Materials come before gold: whoever lacks some is led to the cash dialog and isn't asked for
    // gold first. They are counted at the press, not when the dialog opened.
    if (InventoryItemDataManager::getInstance()->lacks(m_next->materials)) {
        BackToGamePlay();
        openPopup(new PopupInventory(isGear ? POPUP_INVENTORY_EQUIP_EXTEND_CASH : POPUP_INVENTORY_EXTEND_CASH),
                  {.tag = Tag::question});
        return;
    }
    // Lacking money ends here without a command. The callback lets the offer close this dialog
    // too.
    if (!m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    // The argument is the cash paid. This way goes by gold and materials, so it is 0, where
    // extendForCash() passes its price.
    isGear ? KivoSendDataItem::callEquipInventoryExtend(0) : KivoSendDataItem::callInventoryExtend(0);
    BackToGamePlay();
}

void PopupInventory::extendForCash() {
    if (!m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    // This is the price worked out in the constructor, so the command gets the same figure that
    // the player saw on the bar.
    const int cash = static_cast<int>(m_price.amount);
    isOfGear(m_kind) ? KivoSendDataItem::callEquipInventoryExtend(cash) : KivoSendDataItem::callInventoryExtend(cash);
    BackToGamePlay();
}

void PopupInventory::orderGradeUp() {
    if (!m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    KivoSendDataItem::callUpgradeOrder(static_cast<int>(m_price.amount));
    BackToGamePlay();
}

// --- Some of an item

PopupInventory::PopupInventory(const InventoryItemData& item)
    : CommonPopup(kYesNo, kWide),
      m_kind(POPUP_INVENTORY_SELL_ITEM),
      m_goods(item.recipe ? item.id : -1),
      m_sale(put(make<ItemSale>(*this, item), this, points(0, 0), {0, 0})) {
    // The panel keeps the chosen count, so the yes button goes straight to it. It is a child of
    // the dialog and m_sale only points at it.
    m_yesCallback = {m_sale, &ItemSale::sell};
}

// Goes from the recipe to its kind, from there to the kind of stand, and then asks for a stand
// that takes the count. Without a recipe it asks with kind -1.
FurnitureFuncStand* PopupInventory::standFor(int count, bool largest) const {
    const auto* baking = BakingManager::getInstance();
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(m_goods);
    return baking->getTargetStandFurnitureNew(baking->getStandKindByRecipeKind(recipe ? recipe->kind : -1), count,
                                              largest);
}

// As many as the largest free stand takes; 0 when none takes as many as are chosen.
int PopupInventory::getMaxDisplayCount() const {
    // Dialogs not built from an item have no m_sale and ask with a count of 0. A missing stand or
    // furniture row ends in 0 as well.
    const FurnitureFuncStand* stand = standFor(m_sale ? m_sale->count() : 0, true);
    const FurnitureData* row = stand ? FurnituresManager::getInstance()->getItemByID(stand->getType()) : nullptr;
    return row ? row->displayCapacity : 0;
}

// Works only in the dialog of an item, whose constructor sets both m_sale and m_goods.
void PopupInventory::onBtnRecipeDisplay() {
    const int count = m_sale->count();
    if (count < 1) return;
    FurnitureFuncStand* stand = standFor(count, false);
    // The dialog stays open here with the chosen count as it was; it closes only after the goods
    // have gone to a stand.
    if (!stand) return tell(textOf("CANT_DISPLAY_STAND"));
    stand->callRecipeDisplay(m_goods, RecipeInven::getInstance()->getMyMaximumLevelById(m_goods, false), count, false);
    BackToGamePlay();
}

// --- A piece of gear

PopupInventory::PopupInventory(const _UserEquipmentData& gear)
    : CommonPopup(kYesNo, kWide),
      m_kind(POPUP_INVENTORY_EQUIP_INFO),
      m_gear(gear),
      m_price{Currency::gold, gear.data->sellCost} {
    addReward(this, {RewardKind::gear, gear.data->id}, part(0.22, 0.62), 74);
    addText(this, MercenaryEquipmentDataManager::getEquipmentKindName(gear.data->kind), part(0.66, 0.8), {.size = 14});
    addText(this, MercenaryEquipmentDataManager::getEquipmentJobName(gear.data->job), part(0.66, 0.69));
    addText(this, textOf("POPUP_SELL_GEAR"), part(0.66, 0.58), {.maxWidth = 190});
    // Here the bar shows what the player receives, which is why sellGear() doesn't ask whether he
    // can pay it.
    setCostBar(m_price, -12);
    m_yesCallback = {this, &PopupInventory::sellGear};
}

void PopupInventory::sellGear() {
    // m_gear is a copy made when the dialog opened, so this is the lock the piece had then. A
    // locked piece is refused and the dialog stays.
    if (m_gear.lock) return tell(textOf("STR_EQUIP_LOCKED"));
    KivoSendDataItem::callInventoryGearSell(m_gear.serial, m_gear.data->sellCost);
    BackToGamePlay();
}

// --- A box of an order

PopupInventory::PopupInventory(const FournitureSubMissionData& box, int cash, bool ticketAllowed)
    : CommonPopup(kYesNo, kWide), m_kind(POPUP_INVENTORY_ORDER_BOX), m_price{Currency::cash, cash} {
    using Bag = InventoryItemDataManager;
    // Goods are counted under their own kind, and whatever else a box asks for under kMaterials.
    // The picture below still goes by the kind of the box.
    const bool isGoods = ItemType::isGoods(box.kind);
    const int held =
        Bag::getInstance()->getItemTotalCount(isGoods ? box.kind : InventoryItemData::kMaterials, box.itemId);
    addText(this, textOf(ticketAllowed ? "ORDER_MTRL_CASH_OR_TICKET_USE" : "ORDER_MTRL_CASH_USE"), part(0.5, 0.84),
            {.size = 13});
    if (Sprite* place = addPicture(this, "UI_Resources_Q/Image_Inventory/place", part(0.5, 0.62)))
        put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(box.kind),
                                              Bag::getFileNameString(box.kind, box.itemId), {44, 44}, {0.5f, 0.5f}),
            place, part(0.5, 0.58));
    addText(this, MakeStr("%d/%d", held, box.count), part(0.5, 0.535),
            {.size = 11, .color = engine::kWhite, .z = 1, .onFoot = true});
    setCostBar(m_price, -16);
    // The yes button pays with cash; the ticket has its own button, which is added only where
    // tickets are allowed.
    m_yesCallback = {this, [this] { pack(false); }};
    if (ticketAllowed)
        addPictureButton(this, "UI_Resources_Q/Image_Common/btn_yellow_4", textOf("SCRIPT_FOURNITURE_USER_TICKET"),
                         part(0.83, 0.62), {this, [this] { pack(true); }});
    // Refusing runs the exit callback through leave(), while pack() closes the dialog without
    // running it.
    m_noCallback = {this, &PopupInventory::leave};
}

// Tickets come in packages.
void PopupInventory::offerTickets() {
    BackToGamePlay();
    // The answer may come after this dialog has gone, so the function captures nothing and looks
    // up the board and the floor afresh. The order board closes before the shop opens.
    ask(textOf("SCRIPT_NEED_TICKET"), [] {
        if (UIBasePopup* board = findOnFloor<UIFourniture>()) board->BackToGamePlay();
        if (GameScene* floor = KivoUtility::getGameScenePtr())
            floor->onStartAddCashGold(CPannelAddCashGoldNew::kPackages);
    });
}

void PopupInventory::pack(bool withTicket) {
    // Tickets are counted at the press. Without one the player is led to the packages; the cash
    // price is checked only when he pays with cash.
    if (withTicket &&
        InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, kOrderTicket) < 1)
        return offerTickets();
    if (!withTicket && !m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    const int cash = static_cast<int>(m_price.amount);
    // The event tab decides first, whatever the mission's number, and its command carries neither
    // cash nor ticket. Otherwise the number tells a drone's order from an ordinary one. The
    // drone's command gets 0 cash when a ticket pays.
    if (UIFournitureInterface::getInstance()->getCurTab() == UIFournitureInterface::kEvent)
        KivoSendDataFourniture::callEventFournitureMissionComplete(m_mission, m_box, true);
    else if (m_mission >= FournitureMissionData::kDroneId)
        KivoSendDataFourniture::callDronSubOrderComplete(m_mission, m_box, withTicket ? 0 : cash, withTicket);
    else
        KivoSendDataFourniture::callFournitureSubMissionComplete(m_mission, m_box, cash, withTicket);
    BackToGamePlay();
}

// --- What an order has brought

namespace {

// A template because orders and events keep their stories in different types; it needs image,
// character and rewardComment of either.
template <class Story>
void addStory(OrderThanks& thanks, const Story* story) {
    // Without a story the thanks keep an empty image and empty words, and the dialog then leaves
    // the picture out.
    if (!story) return;
    thanks.image = story->image;
    // The words are used only if the costume table knows the character; the image above doesn't
    // depend on that.
    if (CostumeDataManager::getInstance()->getItemByNpcId(story->character)) thanks.words = story->rewardComment;
}

}  // namespace

OrderThanks OrderThanks::forOrder(int mission, int bonusLevel) {
    const auto* orders = FournitureMissionDataManager::getInstance();
    const auto* stories = FournitureStoryDataManager::getInstance();
    const bool isDrone = mission >= FournitureMissionData::kDroneId;
    const FournitureMissionData* order =
        isDrone ? orders->getDronMissionByID(mission) : orders->getMissionByID(mission);
    // An unknown mission gives thanks of zeros, so the dialog can still show the finds.
    if (!order) return {};
    OrderThanks thanks{.gold = order->rewardGold, .exp = order->rewardExp, .points = order->orderPoint};
    // This is only a mark for the dialog's colours. No amount is changed by the research here.
    thanks.isRaised = !isDrone && LaboratoryManager::getInstance()->getBuffRate(ResearchData::kOrderGold) > 0;
    // Level 2 adds the second pay, and levels above it the total points too. With points of 10, 5
    // and 20, level 1 gives 10, level 2 gives 15 and level 3 gives 35. Gold and exp don't grow
    // beyond level 2.
    if (isDrone && bonusLevel >= 2) {
        thanks.gold += order->secondGold;
        thanks.exp += order->secondExp;
        thanks.points += order->secondPoint + (bonusLevel > 2 ? order->totalPoint : 0);
    }
    // An order whose index finds no story gets a random one of the drone's, so that someone still
    // gives thanks.
    const FournitureStoryData* story = stories->getItemByIndex(order->storyIndex);
    addStory(thanks, story ? story : stories->getRandomStory(FournitureStoryData::kDrone));
    return thanks;
}

OrderThanks OrderThanks::forEvent(const EventFourniturePageData& page) {
    OrderThanks thanks{.gold = page.rewardGold, .exp = page.rewardExp};
    addStory(thanks, EventFournitureDataManager::getInstance()->storyOf(page));
    return thanks;
}

PopupInventory::PopupInventory(const BoxFinds& rewards, const OrderThanks& thanks)
    : CommonPopup(kConfirm, kWide), m_kind(POPUP_INVENTORY_ORDER_REWARD) {
    constexpr Color kBrown{119, 96, 67, 255}, kRaised{38, 110, 36, 255};
    // Gold and exp must stay the first two entries, even at 0: the colouring below finds them by
    // position.
    std::vector<Reward> shown{{RewardKind::gold, thanks.gold}, {RewardKind::exp, thanks.exp}};
    if (thanks.points > 0) shown.push_back({RewardKind::orderPoints, thanks.points});
    for (const BoxFind& found : rewards) addTo(shown, rewardOf(found));
    addText(this, textOf("ORDER_REWARD_TITLE"), part(0.5, 0.9), {.size = 15});
    if (!thanks.image.empty())
        put(KivoUtility::createDownloadSprite("/Icon_Resources/order", thanks.image, {58, 58}, {0.5f, 0.5f}), this,
            part(0.16, 0.72));
    addText(this, thanks.words, part(0.28, 0.72),
            {.size = 11,
             .color = kBrown,
             .lineHeight = 30,
             .box = {226, 0},
             .alignX = engine::AlignX::left,
             .anchor = {0, 0.5f}});
    // Up to five cells stand 0.17 apart; from six on they share 0.94 of the width, which makes
    // 0.157 for six. Gold and exp are there from the start, so the divisor is at least 2.
    const double step = std::min(0.17, 0.94 / static_cast<double>(shown.size()));
    for (size_t i = 0; i < shown.size(); ++i) {
        // The row is centred on 0.5, so three cells stand at 0.33, 0.5 and 0.67. Their size
        // shrinks with the step, from about 46 for five cells to 42 for six.
        Node* cell =
            addReward(this, shown[i],
                      part(0.5 + step * (static_cast<double>(i) - (static_cast<double>(shown.size()) - 1) / 2), 0.43),
                      static_cast<float>(step) * 270);
        // Colours the last child of the gold and exp cells, and so relies on the order in which
        // addReward() fills a cell.
        if (thanks.isRaised && i < 2 && cell) cell->children().back()->setColor(kRaised);
    }
    const auto isIdea = [](const BoxFind& found) {  // the storage doesn't show it
        return found.type == static_cast<int>(BoxItemType::material) &&
               RecipeMtrlManager::getInstance()->getItemKindById(found.value) == InventoryItemData::kHidden;
    };
    if (std::ranges::any_of(rewards, isIdea))
        addText(this, textOf("IDEAS_FOR_LABORATORY"), part(0.5, 0.07), {.size = 9, .color = kBrown, .maxWidth = 320});
    m_yesCallback = {this, &PopupInventory::leave};
    // Comes after the rest of the dialog because it hands the tutorial a box around the confirm
    // button.
    initGuideTutorial();
}

void PopupInventory::initGuideTutorial() {
    // The tutorial gets the same method as the button, so both ways of closing run the exit
    // callback.
    GuideTutorialManager::getInstance()->setObject(
        GuideTutorial::FournitureStep::closeThanks,
        {GuideTutorial::boxOf(element("btn_confirm")), {this, &PopupInventory::leave}});
}

void PopupInventory::leave() {
    // Copied first, as the member may be gone once the dialog has closed. The callback runs after
    // closing, so it can open something else in its place.
    const auto closed = m_callFuncExit;
    BackToGamePlay();
    closed();
}

static TourStop thanked{"order reward", [] {
                            const BoxFinds rewards{{static_cast<int>(BoxItemType::material), 1, 5},
                                                   {static_cast<int>(BoxItemType::material), 137, 1}};
                            return openPopup(new PopupInventory(rewards, OrderThanks::forOrder(0, 0)));
                        }};
