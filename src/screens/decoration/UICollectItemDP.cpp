/*
 * Draws one cell of a collection's furniture list, and offers the piece for what was gathered or
 * for gems. The layout hands its elements to createControl one by one, and the id decides what
 * becomes of each. The layout holds a live and a dead form of both buttons, of which one each is
 * made. A tap on a live one opens PopupCollectItem with the place and the way of paying; nothing
 * is bought here.
 */
#include "screens/decoration/UICollectItemDP.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/collections/CollectDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Widget.h"
#include "screens/decoration/PopupCollectItem.h"
#include "state/Cost.h"
#include "state/collections/CollectInven.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/FurnitureIcon.h"

static constexpr Color kOff{255, 243, 220, 255};  // words on what can't be used

// The place indexes the rewards, names, amounts, points and prices of the collection without a
// check, so it must be valid in all five. The collection is kept by reference and has to outlive
// the cell.
UICollectItemDP::UICollectItemDP(UIBasePopup& screen, const CollectData& collection, int place)
    : PopupCell(&screen, "UI_Resources_brask/Xml/collection_Item_List.xml"),
      m_collection(collection),
      m_place(static_cast<size_t>(place)) {}

void UICollectItemDP::createControl(UIResource* r) {
    const InvenCollectInfo* held = CollectInven::getInstance()->get(m_collection.id);
    const int needed = m_collection.rewardValues[m_place], price = m_collection.cash[m_place];
    const Cost cost{Currency::cash, price};
    const auto ask = [&](bool forCash) {
        return Callback<engine::Widget*>{
            this,
            [this, forCash] { openPopup(new PopupCollectItem(m_collection, m_place, forCash), {.tag = Tag::named}); }};
    };
    switch (hashStr(r->id)) {
        case hashStr("bg"):
            if (Sprite* card = createSprite("bg")) {
                // A piece that the manager doesn't know costs the card only its picture: the name
                // and the points come from the collection itself.
                const FurnitureData* item =
                    FurnituresManager::getInstance()->getItemByID(m_collection.rewards[m_place]);
                addText(card, m_collection.rewardNames[m_place], part(0.5, 0.9),
                        {.size = 11, .maxWidth = card->size().width * 0.9f});
                Label* points = addText(card, MakeStr("+%d", m_collection.pops[m_place]), part(0.94, 0.78),
                                        {.size = 10, .color = {38, 84, 36, 255}, .anchor = {1, 0.5f}});
                // The label is anchored at its right end, so its position less its width is its
                // left edge; the flower ends 3 points before that.
                if (Sprite* flower =
                        addPicture(card, "UI_Resources_Q/Image_Common/icon_popularity_1",
                                   Place{points->position() - Point{points->size().width + 3, 0}}, {1, 0.5f}))
                    flower->setScale(0.6f);
                if (item) addFurnitureIcon(card, item->imageNum, item->frames, item->frameTime, 66, part(0.5, 0.57));
            }
            break;
        case hashStr("btn_action"):
        case hashStr("btn_unable"):
            // Both ids pass here and the comparison lets one through. With 30 needed and 30 held,
            // btn_action matches and btn_unable doesn't; with 29, or no record at all, it is the
            // reverse.
            if ((held && held->count >= needed) == (r->id == "btn_action")) {
                const std::string text = MakeStr("%s %d", textOf("SCRIPT_COLLECT_ITEM_EXCHANGE").c_str(), needed);
                if (r->id == "btn_action") addButton(r, text, ask(false), 10);
                else
                    addText(createSprite("btn_unable"), text, part(0.5, 0.55),
                            {.size = 10, .color = kOff, .maxWidth = 62});
            }
            break;
        case hashStr("btn_cash"):
        case hashStr("btn_cash_off"):
            // A negative price means that gems can't buy it: the dead button is drawn, and without
            // a cost on it.
            if ((price >= 0 && cost.canPay()) == (r->id == "btn_cash")) {
                Node* button =
                    r->id == "btn_cash" ? static_cast<Node*>(addButton(r, ask(true))) : createSprite(r->id.c_str());
                const Color words = r->id == "btn_cash" ? TextLook{}.color : kOff;
                if (price >= 0) addCost(button, cost, part(0.5, 0.55), {.size = 10, .color = words});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}
