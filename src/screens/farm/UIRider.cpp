/*
 * Shows riders as a row of cards in a popup with two pages, the player's own and those for sale.
 * m_page is the shared state: the page buttons set it, then refresh the buttons and the help text
 * and fill the list anew. The cards ask the questions themselves, and this popup hears of the
 * outcome through news messages. A purchase, a sale or a placement each rebuilds the list, so a
 * card should not be held on to across such a message.
 */
#include "screens/farm/UIRider.h"

#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/riders/RiderDataManager.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/farm/UIRiderDP.h"
#include "screens/staff/PopupTrainingQustion.h"
#include "state/player/PlayerMoney.h"
#include "state/riders/RiderInven.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kPale{255, 243, 220, 255};
constexpr int kHelp = 38;  // the riders' page of advice
// Picked with a comparison as the index: false gives 0, the player's own riders, and true gives 1,
// the store.
constexpr const char* kPages[] = {"DESC_RIDER_MANAGE", "DESC_RIDER_STORE"};

}  // namespace

UIRider::UIRider(int page) : m_page(page) {
    load("UI_Resources_brask/Xml/shop_delivery.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.77, 0.944));
    addText(this, textOf("POPUP_DELIVERY_RIDERSTATE"), points(455, 272),
            {.maxWidth = 110, .anchor = {0, 0.5f}, .z = 1});
    m_help = addText(this, "", points(50, 272), {.maxWidth = 380, .anchor = {0, 0.5f}, .z = 1});
    m_count = addText(this, "", points(617, 272), {.color = {254, 224, 89, 255}, .anchor = {1, 0.5f}, .z = 1});
    // Comes after the labels are made, since it writes the help text into m_help. The count in
    // m_count is filled by InitLabelRiderState below.
    UpdateStateBtn();
    setDPList();
    InitLabelRiderState();
    news::hear<RiderBought>({this, &UIRider::recvMsg_RiderBuy});
    news::hear<RiderSold>({this, &UIRider::recvMsg_RiderSell});
    // Placing a rider or putting him away changes both his card's buttons and the number of placed
    // riders, so both are refreshed. Buying and selling leave the count as it is.
    news::hear<RiderPlaced>({this, [this] {
                                 setDPList();
                                 InitLabelRiderState();
                             }});
}

void UIRider::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("btn_close"):
            if (auto* close = makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this))
                close->setSoundOn(false);  // the slide is heard
            break;
        case hashStr("btn_question"):
            makeButton(r, {this, [] { openPopup(new PopupTrainingQustion(kHelp), {.tag = Tag::question}); }}, this);
            break;
        case hashStr("statebtn"):
            // The page number is copied into the handler, so a later tap does not depend on the
            // resource r. m_page has to change before the two calls, as both read it.
            addText(makeButton(r, {this, [this, page = r->number()] {
                                       m_page = page;
                                       UpdateStateBtn();
                                       setDPList();
                                   }},
                               this),
                    textOf(kPages[r->number() == pageShop]), part(0.5, 0.5), {.color = kPale, .maxWidth = 84});
            break;
        case hashStr("statebtn_on"):
            addText(createSprite(r->id.c_str()), textOf(kPages[r->number() == pageShop]), part(0.5, 0.5),
                    {.maxWidth = 84});
            break;
        default: createSprite(r->id.c_str());
    }
}

// Each page has two elements, one for the resting button and one for the chosen look, and exactly
// one of the pair is visible. Page 1 uses statebtn_01 and statebtn_on_01. Elements that the layout
// lacks are passed over.
void UIRider::UpdateStateBtn() {
    for (int page = 0; page < pageCount; ++page) {
        if (Node* off = element(MakeStr("statebtn_%02d", page))) off->setVisible(page != m_page);
        if (Node* on = element(MakeStr("statebtn_on_%02d", page))) on->setVisible(page == m_page);
    }
    if (m_help) m_help->setText(textOf(m_page == pageShop ? "POPUP_DELIVERY_HELP_01" : "POPUP_DELIVERY_HELP_00"));
}

void UIRider::setDPList() {
    const ListLook look{.cell = {153, 245}, .visible = 4, .at = {14, 12}, .horizontal = true};
    if (m_page == pageShop)
        fillList(look, RiderDataManager::getInstance()->getList(),
                 [this](const RiderData& rider) { return new UIRiderDP(this, rider, nullptr); });
    else
        fillList(look, RiderInven::getInstance()->getList(), [this](const Ptr<InvenRiderInfo>& own) {
            // A card keeps a reference to the rider's data, so a record without any gives null
            // instead of a card.
            return own->rider ? new UIRiderDP(this, *own->rider, own) : nullptr;
        });
}

void UIRider::InitLabelRiderState() {
    // A level without a row in the table counts as a limit of 0, so two placed riders would read
    // "2/0".
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(PlayerMoney::sharedData()->getM_level());
    if (m_count)
        m_count->setText(MakeStr("%d/%d", RiderInven::getInstance()->getBatchRiderCount(), cap ? cap->rider : 0));
}

// The list is filled first, so the card already shows the new state behind the message. A rider
// number without data still refreshes the list but opens no message.
void UIRider::recvMsg_RiderBuy(const RiderBought& bought) {
    setDPList();
    if (const RiderData* row = RiderDataManager::getInstance()->getDataById(bought.rider))
        openPopup(new PopupXmlOneButton(PopupXmlOneButton::kRiderBought, {.text = row->name}));
}

void UIRider::recvMsg_RiderSell() {
    setDPList();
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kRiderSold));
}

// Two named ways into the same popup, one for each starting page.
static TourStop mine{"riders", [] { return openPopup(new UIRider(UIRider::pageMine)); }};
static TourStop shop{"riders to buy", [] { return openPopup(new UIRider(UIRider::pageShop)); }};
