/*
 * Draws one box of an order, offers what can be done with it and sends the matching command. The
 * constructor draws the whole cell from its own copy of the box's data and does not repaint it
 * later; instead fill() compares these copies with the current order and has changed boxes made
 * anew. canOpen() tells whether the box can still be dealt with, and fillBubble() adds the buttons
 * that lead to packing, to a request for help or to the item. A host of 0 marks the player's own
 * board, and nearly every choice here depends on that.
 */
#include "screens/orders/UIFournitureDP.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Value.h"
#include "screens/inventory/PopupInventory.h"
#include "state/guild/GuildDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/player/PlayerStock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

using Box = FournitureSubMissionData;

constexpr const char *kGreen = "UI_Resources_Q/Image_Common/btn_green_9.png",
                     *kYellow = "UI_Resources_Q/Image_Common/btn_yellow_9.png",
                     *kOrange = "UI_Resources_Q/Image_Common/btn_orange_9.png";

// While this holds, the buttons for moving to the item and for asking help do nothing, which
// leaves packing as the way on.
bool isTaught() { return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kOrders); }

// True while a request is still waiting; a box that a friend has packed no longer counts.
bool isAsked(const Box& box) { return box.state == Box::kAsksFriends || box.state == Box::kAsksGuild; }

}  // namespace

// m_isGuildMember is settled once, here: it is true on another user's board if the guild data
// knows that user, and false on the player's own.
UIFournitureDP::UIFournitureDP(UIBasePopup* board, int order, int box, const Box& data, int64_t host, const Look& look)
    : OrderCell(board, {data.kind, data.itemId, data.count, data.rewardGold, data.rewardExp}),
      m_order(order),
      m_box(box),
      m_host(host),
      m_data(data),
      m_isGuildMember(host != 0 && GuildDataManager::getInstance()->getUserData(host)) {
    load(look.layout);
    // On a friend's board a request to the guild concerns the player just if both share a guild.
    // For an outsider a box in state kAsksGuild gets the ground of an asked box, since wasAsked is
    // true, but no help sign.
    const bool asksMe = isOwn() ? isAsked(data) : data.state == Box::kAsksFriends || m_isGuildMember;
    const bool wasAsked = isAsked(data) || data.state == Box::kPackedByFriend;
    // Builds the picture's name from its part and a colour. The ground is "bg_brown" on the
    // player's own board; on a friend's board with the look kCustomers it is "bg_red" if help was
    // asked for and "bg_gray" if not.
    const auto part = [&](const char* name, bool isAskedFor) {
        return createSprite(MakeStr("%s_%s", name, isOwn() ? "brown" : isAskedFor ? look.asked : "gray"));
    };
    Node* const ground = part("bg", wasAsked);  // the lid lies on it
    showItem(ground, part(look.lid, data.state == Box::kPackedByFriend), data.isDelivered());
    if (isAsked(data) && asksMe) createSprite("sp_help");
    if (data.state == Box::kPackedByFriend) initFriendPhoto(createSprite("dummy"));
}

// Runs over the longer of the old and the new list. If three cells meet an order of two boxes, the
// first two are compared, the third is removed and the list is cut to two. A null order counts as
// no boxes, so the whole list is emptied. Cells are held weakly, so one that has gone in the
// meantime is simply made again.
void UIFournitureDP::fill(Cells& cells, const FournitureMissionData* order, size_t most,
                          const std::function<UIFournitureDP*(size_t box)>& make) {
    const size_t count = order ? std::min(order->subMissions.size(), most) : 0;
    for (size_t box = 0; box < std::max(count, cells.size()); ++box) {
        UIFournitureDP* const before = box < cells.size() ? cells[box].get() : nullptr;
        // The order's id is compared too, since two orders may want exactly the same in a box.
        if (before && box < count && before->m_order == order->missionId && before->m_data == order->subMissions[box])
            continue;
        if (before) before->removeFromParent();
        if (box >= count) continue;
        cells.resize(std::max(cells.size(), box + 1));
        cells[box] = make(box);
    }
    cells.resize(count);
}

// Which of the pictures show depends on the box, see above.
void UIFournitureDP::createControl(UIResource*) {}

void UIFournitureDP::initFriendPhoto(Node* place) {
    constexpr int kPhotoSize = 37;
    createSprite("frame");
    if (place)
        put(UserPhotoManager::getInstance()->getUserPhoto(engine::toInt64(m_data.helpMemberNo), kPhotoSize, true),
            place, part(0.5, 0.5));
}

// --- Taps

bool UIFournitureDP::canOpen() const {
    if (isOwn()) return m_data.isOpen();
    return m_data.state == Box::kAsksFriends || (m_data.state == Box::kAsksGuild && m_isGuildMember);
}

// Whoever has helped shows himself.
void UIFournitureDP::onSelectDPBox() {
    constexpr int kAboutHelper = 3;
    OrderCell::onSelectDPBox();
    if (isOwn() && m_data.state == Box::kPackedByFriend)
        KivoSendDataSocial::callGetUserProfile(engine::toInt64(m_data.helpMemberNo), kAboutHelper);
}

void UIFournitureDP::fillBubble(Node& bubble) {
    if (isOwn()) {
        addBubbleButton(bubble, kYellow, textOf("SCRIPT_STR_MOVETO"), 2, {this, [this] {
                                                                             if (!isTaught()) goToItem();
                                                                         }});
        addHelpButton(bubble);
    }
    // Kept for teach() below, which points the tutorial at this button.
    m_btnPacking = addBubbleButton(bubble, kOrange, textOf("ORDER_PACKING"), 0, {this, &UIFournitureDP::onBtnPacking});
    // Packing for others uses up a limited number of helps; the player's own boxes are not bound
    // by it.
    if (!isOwn() && m_btnPacking && PlayerStock::sharedData()->get_iFournitureRemainHelp() <= 0)
        m_btnPacking->setEnable(false);
    if (isTaught()) teach();
}

void UIFournitureDP::addHelpButton(Node& bubble) {
    const auto* orders = FournitureMissionDataManager::getInstance();
    const int friends = orders->getNormalHelpCount(), guild = orders->getGuildHelpCount();
    // Friends are asked first, the guild once no request to friends is left. With 3 and 2 left the
    // button offers friends and shows 3; with 0 and 2 it offers the guild and shows 2. For a box
    // that has already asked, the label stays with the friends and the button is disabled below.
    const bool fromGuild = !isAsked(m_data) && friends < 1 && guild >= 1;
    cUIButtonAction* button = addBubbleButton(
        bubble, kGreen, fromGuild ? textOf("ORDER_GUILD_REQUEST_C", guild) : textOf("ORDER_REQUEST_COUNT", friends), 1,
        {this, [this, fromGuild] { askForHelp(fromGuild); }});
    if (button && (isAsked(m_data) || (friends < 1 && guild < 1))) button->setEnable(false);
}

void UIFournitureDP::askForHelp(bool fromGuild) {
    if (isTaught()) return;
    KivoSendDataFourniture::callFournitureMissionHelpMode(m_order, m_box, fromGuild);
    setBubbleOff();
}

// A covered box is sent off at once. Otherwise nothing is sent from here: the popup opens with the
// price of what is missing, worked out from the amount held, the amount wanted and the box's cash
// price, and is told which box it is for.
void UIFournitureDP::onBtnPacking() {
    if (isCovered())
        return m_order == FournitureMissionData::kDroneId
                   ? KivoSendDataFourniture::callDronSubOrderComplete(m_order, m_box, 0, false)
                   : KivoSendDataFourniture::callFournitureSubMissionComplete(m_order, m_box, 0, false);
    auto* offer = new PopupInventory(m_data, OrderMaker::priceOfMissing(held(), m_data.count, m_data.cashPrice), true);
    offer->setSubMissionData(m_order, m_box);
    openPopup(offer, {.tag = Tag::question});
}

void UIFournitureDP::teach() {
    auto* tutorial = GuideTutorialManager::getInstance();
    // The tutorial gets the button's area together with the action that a tap would run. Both must
    // be set before resume() lets it go on.
    tutorial->setObject(GuideTutorial::FournitureStep::packBox,
                        {GuideTutorial::boxOf(m_btnPacking.get()), {this, &UIFournitureDP::onBtnPacking}});
    tutorial->resume();
}
