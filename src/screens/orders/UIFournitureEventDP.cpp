#include "screens/orders/UIFournitureEventDP.h"

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "map/GameScene.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/inventory/UIMtrlShop.h"
#include "screens/orders/UIFournitureInterface.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/riders/RiderInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {
enum Place { kFields = 1, kRiders = 3, kDailyDungeon = 7 };
}

UIFournitureEventDP::UIFournitureEventDP(UIBasePopup* board, int page, int mission,
                                         const EventFournitureMissionData& data)
    : OrderCell(board, {data.kind, data.itemId, data.count, data.extra1, data.extra2}),
      m_page(page),
      m_mission(mission),
      m_data(data) {
    load("UI_Resources_brask/Xml/fourniture_list.xml");
    Node* const ground = createSprite("bg_brown");  // the lid lies on it
    showItem(ground, createSprite("complete_brown"), data.done);
}

int UIFournitureEventDP::place() const {
    const RecipeMtrlData* row = m_data.kind < InventoryItemData::kGoods
                                    ? RecipeMtrlManager::getInstance()->getItemByID(m_data.itemId)
                                    : nullptr;
    return row ? row->getPlace : 0;
}

// The shop delivers much at once, and an event does not wait for the fields.
void UIFournitureEventDP::goToSource() {
    if (place() == kRiders && RiderInven::getInstance()->getListOpened().empty())
        return tell(textOf("SCRIPT_RIDER_NEED_OPEN"));
    if (place() != kFields || m_data.itemId > UIMtrlShop::kMaterials) return goToItem();
    setBubbleOff();
    GameScene* const floor = KivoUtility::getGameScenePtr();
    UIFournitureInterface::getInstance()->closeUI({floor, [floor] { floor->getGameUI()->onBtnMtrlShop(); }});
}

void UIFournitureEventDP::fillBubble(Node& bubble) {
    const char* const kPack = "UI_Resources_Q/Image_Common/btn_orange_9.png";
    addBubbleButton(bubble, "UI_Resources_Q/Image_Common/btn_yellow_9.png", textOf("SCRIPT_STR_MOVETO"), 2,
                    {this, &UIFournitureEventDP::goToSource});
    const bool cannotPack = !isCovered() && place() == kDailyDungeon;
    const char* const caption = isCovered()  ? "ORDER_PACKING"
                                : cannotPack ? "SCRIPT_STR_NOT_ENOUGH_ITEM"
                                             : "ORDER_PACKING_CASH";
    cUIButtonAction* button =
        addBubbleButton(bubble, kPack, textOf(caption), 0, {this, &UIFournitureEventDP::onBtnPacking});
    if (button && cannotPack) button->setEnable(false);
}

void UIFournitureEventDP::onBtnPacking() {
    if (isCovered()) return KivoSendDataFourniture::callEventFournitureMissionComplete(m_page, m_mission, false);
    FournitureSubMissionData box;
    box.kind = m_data.kind, box.itemId = m_data.itemId, box.count = m_data.count, box.cashPrice = m_data.price;
    auto* offer = new PopupInventory(box, OrderMaker::priceOfMissing(held(), m_data.count, m_data.price), false);
    offer->setSubMissionData(m_page, m_mission);
    openPopup(offer, {.tag = Tag::question});
}
