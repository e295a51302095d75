/*
 * Shows one box of the shop and turns taps on it into requests. Its state isn't stored: show()
 * works it out from the player's box count and the order at the box's index, then rebuilds the
 * picture, while a countdown keeps the time label going. A tap buys the next box, takes an order
 * that has come, or opens a bubble from which the rest of the wait can be paid off. Nothing here
 * changes an order or the count, so show() has to be called again once they have changed.
 */
#include "screens/inventory/UIMtrlShopOrderDP.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/Press.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Touch.h"
#include "screens/dialogs/Offers.h"
#include "state/KivoUtilityTime.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/player/PlayerStock.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kHoursAndLess = 7;

// Boxes are numbered from 0, so the count is also the index of the first one not owned: with 3
// boxes, 0 to 2 are owned and 3 is for sale.
int boxCount() {
    return PlayerStock::sharedData()->get_iMtrlOrderBoxCount();
}

// Goes by the grade stored in the order, not by the one the player has now.
Cost priceNow(const MtrlOrderData& order) {
    const auto* grade = MtrlOrderGradeDataManager::getInstance()->getItemByIndex(order.gradeIndex);
    return {Currency::cash, grade ? grade->cash : 0};
}

// The screen closes before the shop for gems opens.
void offerGems(UIBasePopup* shop) {
    offerMoney(Currency::cash, {shop, [shop] { shop->BackToGamePlay(); }});
}

}  // namespace

UIMtrlShopOrderDP::UIMtrlShopOrderDP(UIBasePopup* shop, int box) : m_box(box), m_shop(shop) {
    load("UI_Resources_brask/Xml/Material_new_list2.xml");
    show();
    // The news reaches the sender too, so it has to skip itself or its bubble would close at once.
    news::hear<BubbleOpened>({this, [this](const BubbleOpened& opened) {
                                  if (opened.box != this) setBubble(false);
                              }});
}

void UIMtrlShopOrderDP::createControl(UIResource* r) {
    Sprite* sprite = createSprite(r->id.c_str());
    if (r->id == "lock")
        addText(sprite, textOf("MTRL_SHOP_EXTEND_SLOT"), part(0.5, 0.78), {.size = 10, .maxWidth = 66});
    // Asks for the same row as buyBox() when this is the box for sale: with 3 boxes owned, m_box
    // is 3 and both look up 4.
    if (r->id == "lockbtn")
        if (const auto* next = MtrlOrderGradeDataManager::getInstance()->getExtendItemByIndex(m_box + 1))
            addCost(sprite, {Currency::cash, next->cash}, part(0.5, 0.5), {.size = 11});
}

// Indexes the list unchecked, so callers first make sure that the box is owned.
const MtrlOrderData& UIMtrlShopOrderDP::order() const {
    return MtrlOrderManager::getInstance()->getList()[static_cast<size_t>(m_box)];
}

int64_t UIMtrlShopOrderDP::secondsLeft() const {
    return KivoUtility::calcTotalSec(order().endTimeText) - KivoUtility::getCurrentTimeSecond();
}

bool UIMtrlShopOrderDP::isDelivered() const {
    return m_box < boxCount() && order().orderId > MtrlOrderData::kReserved && secondsLeft() <= 0;
}

void UIMtrlShopOrderDP::show() {
    // A locked box must not reach order(); the short circuit sees to that. An id up to kReserved
    // means that the box holds no order.
    const bool isLocked = m_box >= boxCount(), isFull = !isLocked && order().orderId > MtrlOrderData::kReserved;
    // Besides the owned boxes only the next one is seen; those after it stay hidden until their
    // turn comes.
    setVisible(m_box <= boxCount());
    for (const auto& [id, visible] :
         {std::pair{"bg", !isLocked}, {"box", isFull}, {"lock", isLocked}, {"lockbtn", isLocked}})
        if (Node* node = element(id)) node->setVisible(visible);
    // The countdown goes first, or one for the former order could still close a bubble or hide the
    // box.
    m_left.stop();
    setBubble(false);
    if (m_shown) m_shown->removeFromParent();
    m_shown = nullptr;
    if (isFull) showOrder();
}

void UIMtrlShopOrderDP::showOrder() {
    const Node* back = element("bg");
    if (!back) return;
    m_shown = make<Node>();
    m_shown->setSize(back->size());
    put(m_shown.get(), this, points(back->box().x, back->box().y), {0, 0}, 1);
    if (const auto* material = RecipeMtrlManager::getInstance()->getItemByID(order().orderMtrlNo))
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", material->image, {36, 36}, {0.5f, 0.5f}),
            m_shown.get(), part(0.5, 0.5));
    addText(m_shown, std::to_string(order().quantity), part(0.5, 0.13), {.size = 11});
    // Starts with the text for an order that has come, so one without time left needs no
    // countdown.
    m_time = addText(m_shown, textOf("SCRIPT_OPTION_ML2"), part(0.5, 0.87), {.size = 11, .maxWidth = 68});
    if (secondsLeft() > 0)
        m_left.run(this, KivoUtility::calcTotalSec(order().endTimeText), &UIMtrlShopOrderDP::timeTick);
}

void UIMtrlShopOrderDP::timeTick(int64_t left) {
    if (left > 0)
        return m_time->setText(KivoUtility::MakeTimeStringBySec(static_cast<int>(left), false, true,
                                                                TIME_TYPE_OPTION::all, kHoursAndLess));
    m_time->setText(textOf("SCRIPT_OPTION_ML2"));
    setBubble(false);
    if (Node* box = element("box")) box->setVisible(false);  // it has been opened
}

// --- Taps

void UIMtrlShopOrderDP::onEnter() {
    UIBase::onEnter();
    KivoUtility::addTouchListener(this, true);
}

bool UIMtrlShopOrderDP::onTouchBegan(Touch& touch) {
    const Node* back = element("bg");
    if (!back || !isVisible() || !back->worldBox().contains(touch.point)) return false;
    // m_press is weak: while something else keeps the last press alive, further taps are swallowed
    // but ask for nothing.
    if (m_press.expired()) onSelectDPBox();
    return true;
}

void UIMtrlShopOrderDP::onSelectDPBox() {
    constexpr int kSound = 114;
    playSound(kSound);
    if (m_box >= boxCount()) return buyBox();
    if (order().orderId <= MtrlOrderData::kReserved) return;
    if (secondsLeft() > 0) return setBubble(!m_bubble);
    const Press::Handler press;
    m_press = press.press();
    KivoSendDataItem::callMtrlOrderGet(order(), m_box, 0);
}

// Any earlier bubble goes first, so there is at most one and the call also serves to refresh or
// close it. Closing returns before the news is told, which keeps boxes from answering each other
// endlessly.
void UIMtrlShopOrderDP::setBubble(bool on) {
    if (m_bubble) m_bubble->removeFromParent();
    m_bubble = nullptr;
    setZ(on);
    if (!on || !m_shop) return;
    m_bubble = addPicture(this, "UI_Resources_brask/Image_Material/tool_buy_BG.png", points(36, 60), {0.5f, 0}, 2);
    if (!m_bubble) return;
    if (const auto* material = RecipeMtrlManager::getInstance()->getItemByID(order().orderMtrlNo))
        addText(m_bubble, material->name, part(0.5, 0.86), {.maxWidth = 84});
    addText(m_bubble, textOf("DESC_PIECES", order().quantity), part(0.5, 0.67), {.size = 10});
    m_shop->addPictureButton(m_bubble, "UI_Resources_brask/Image_Common/btn_green_s.png",
                             textOf("MTRL_SHOP_BUY_IMMEDIATELY"), part(0.5, 0.36),
                             {this, &UIMtrlShopOrderDP::onBtnBuyCash});
    news::tell(BubbleOpened{this});
}

// --- Paying

void UIMtrlShopOrderDP::onBtnBuyCash() {
    ask(textOf("MTRL_SHOP_ASK_IMMEDIATELY"), {this, &UIMtrlShopOrderDP::get})
        ->setCostBar(priceNow(order()), -14.5f)
        ->setMtrlIcon(order().orderMtrlNo, order().quantity);
}

// Runs after the player has confirmed, so order and time are looked at again: if the order arrived
// while the question was open, it is taken for 0 gems.
void UIMtrlShopOrderDP::get() {
    if (order().orderId <= MtrlOrderData::kReserved) return;
    const Cost price = secondsLeft() > 0 ? priceNow(order()) : Cost{Currency::cash, 0};  // it may have come meanwhile
    if (!price.canPay()) return offerGems(m_shop);
    KivoSendDataItem::callMtrlOrderGet(order(), m_box, static_cast<int>(price.amount));
    setBubble(false);
}

void UIMtrlShopOrderDP::buyBox() {
    const auto* next = MtrlOrderGradeDataManager::getInstance()->getExtendItemByIndex(boxCount() + 1);
    if (!next) return;
    const Cost price{Currency::cash, next->cash};
    if (!price.canPay()) return offerGems(m_shop);
    ask(textOf("MTRL_SHOP_EXTEND_ORDER_BOX"), {this, &KivoSendDataItem::callMtrlSlotBuy})->setCostBar(price);
}
