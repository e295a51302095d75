/*
 * Asks the player to confirm getting one reward of a collection, either for cash or in exchange
 * for collected items. The constructor loads the layout and signs up for the news of a purchase,
 * and createControl builds each control by its id in that layout. Yes only sends the request; the
 * window turns into its finished form when CollectionBought arrives. The collection, the place of
 * the reward and the way of paying are set at the start and decide both what is shown and what is
 * sent.
 */
#include "screens/decoration/PopupCollectItem.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/collections/CollectDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "state/Cost.h"
#include "state/collections/CollectInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/FurnitureIcon.h"

// `place` is the index into the collection's lists of cash prices, rewards, names and values
// alike, so it must lie within each list that is used.
PopupCollectItem::PopupCollectItem(const CollectData& collection, size_t place, bool forCash)
    : m_collection(collection), m_place(place), m_forCash(forCash) {
    load("UI_Resources_Q/Xml/pop_buyitem.xml");
    news::hear<CollectionBought>({this, &PopupCollectItem::recvCompletePurchase});
}

void PopupCollectItem::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_yes"): addButton(r, textOf("DESC_PURCHASE"), {this, &PopupCollectItem::onSelectYes}); break;
        case hashStr("btn_no"): addButton(r, textOf("DESC_CANCEL"), {this, &PopupCollectItem::BackToGamePlay}); break;
        case hashStr("btn_buy"):
            // Hidden until recvCompletePurchase shows it in place of the other two buttons. Like
            // the button for no, it just goes back to the game.
            if (Node* button = addButton(r, textOf("DESC_CONFIRM"), {this, &PopupCollectItem::BackToGamePlay}))
                button->setVisible(false);
            break;
        case hashStr("bk_sp"):
            if (Sprite* plate = createSprite("bk_sp")) {
                if (m_forCash) addCost(plate, {Currency::cash, m_collection.cash[m_place]}, part(0.5, 0.5));
                else
                    addText(plate, textOf("COLLECT_COST", m_collection.rewardValues[m_place], m_collection.item),
                            part(0.5, 0.5), {.maxWidth = 130});
            }
            break;
        case hashStr("sub_pop"):
            if (Sprite* window = createSprite("sub_pop")) {
                if (const FurnitureData* item =
                        FurnituresManager::getInstance()->getItemByID(m_collection.rewards[m_place]))
                    addFurnitureIcon(window, item->imageNum, item->frames, item->frameTime, 80, part(0.26, 0.58));
                addText(window, m_collection.rewardNames[m_place], part(0.68, 0.76), {.size = 14, .maxWidth = 160});
                m_text = addText(window, textOf("STR_POPUP_COLLECT_ITEM03"), part(0.68, 0.6), {.box = {160, 0}});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupCollectItem::onSelectYes() {
    // Without enough cash nothing is sent, and the window keeps its buttons.
    if (m_forCash && !Cost{Currency::cash, m_collection.cash[m_place]}.canPay()) return;
    const int id = m_collection.id, item = m_collection.rewards[m_place];
    if (m_forCash) KivoSendDataSocial::callBuyCollectItem(id, item, m_collection.cash[m_place]);
    else KivoSendDataSocial::callExchangeCollectItem(id, item, m_collection.rewardValues[m_place]);
}

void PopupCollectItem::recvCompletePurchase() {
    // The question's buttons and the price give way to the single button that closes the window.
    // An id without an element is passed over.
    for (const auto& [id, visible] :
         {std::pair{"btn_yes", false}, {"btn_no", false}, {"btn_buy", true}, {"bk_sp", false}})
        if (Node* node = element(id)) node->setVisible(visible);
    if (m_text) m_text->setText(textOf("STR_POPUP_COLLECT_ITEM04") + "\n" + textOf("STR_POPUP_COLLECT_ITEM05"));
}

// The function runs only when the stop is opened, so the collection is looked up then and not at
// program start. It shows the first reward of collection 1 for cash, or nothing if that collection
// is not found.
static TourStop stop{"collection item", []() -> Node* {
                         const CollectData* clovers = CollectDataManager::getInstance()->getItemByID(1);
                         return clovers ? openPopup(new PopupCollectItem(*clovers, 0, true), {.tag = Tag::named})
                                        : nullptr;
                     }};
