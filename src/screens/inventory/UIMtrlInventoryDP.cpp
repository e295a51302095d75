/*
 * Draws one cell of the bag's list and turns a tap on it into what the bag's present mode asks
 * for. Which constructor ran decides what the cell stands for: a serial above 0 means gear, a mix
 * number other than -1 means a mix, and the rest are items. The cell keeps no choice of its own;
 * it asks the bag in showMark, both while it is built and after a tap. Mix cells also listen for
 * MixChosen, since choosing one has to clear the mark on another.
 */
#include "screens/inventory/UIMtrlInventoryDP.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "screens/friends/PopupChangeNickname.h"
#include "screens/gear/CEquipmentSellPopup.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "screens/inventory/PopupRegistItem.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/market/PopupDoubleSlider.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/quests/StoryDataManager.h"
#include "ui/Bubble.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kNewName = 997;  // the ticket for another nickname
constexpr const char* kLayout = "UI_Resources_Q/Xml/inventory_list.xml";

// Of the map that the story tells of. In the bag it is a single thing.
int foundPieces() {
    return StoryDataManager::getInstance()->getGoldMackerelMap(-1, -1);
}

}  // namespace

UIMtrlInventoryDP::UIMtrlInventoryDP(UIMtrlInventory& bag, const InventoryItemData& item)
    : PopupCell(&bag, kLayout), m_key(item.dbKey), m_type(item.type), m_id(item.id), m_count(item.quantity) {}

// Type and id stay 0 and the count stays 1. The gear is held as a const copy, so a lock that
// changes later shows on a new cell, not on this one.
UIMtrlInventoryDP::UIMtrlInventoryDP(UIMtrlInventory& bag, const _UserEquipmentData& gear)
    : PopupCell(&bag, kLayout), m_key(gear.serial), m_gear(gear) {}

// Mix cells share the key -1, so they are told apart by m_mix. The count is how many of the reward
// he already has, not how many can be mixed.
UIMtrlInventoryDP::UIMtrlInventoryDP(UIMtrlInventory& bag, const ItemMixData& mix)
    : PopupCell(&bag, kLayout),
      m_key(-1),
      m_id(mix.reward),
      m_count(InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, mix.reward)),
      m_mix(mix.id) {
    news::hear<MixChosen>({this, &UIMtrlInventoryDP::showMark});
}

void UIMtrlInventoryDP::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_bg"): isGear() ? addGear(createSprite("sp_bg")) : addItem(createSprite("sp_bg")); break;
        case hashStr("icon_lock"):
            if (Node* lock = createSprite("icon_lock", m_gear.lock)) lock->setZ(2);
            break;
        case hashStr("layer_check"):
            if (Node* mark = createSprite("layer_check", false)) mark->setZ(3);
            // A cell may be built while its key is already chosen, so the hidden mark is brought
            // up to date at once.
            showMark();
            break;
        case hashStr("recipe_icon"):
            if (!isGear() && FournitureMissionDataManager::getInstance()->isNeedItem(m_type, m_id))
                if (Node* needed = addButton(r, {this, &UIMtrlInventoryDP::tellNeed})) needed->setZ(2);
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIMtrlInventoryDP::addItem(Sprite* place) {
    using Bag = InventoryItemDataManager;
    put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(m_type), Bag::getFileNameString(m_type, m_id),
                                          {40, 40}, {0.5f, 0.5f}),
        place, part(0.5, 0.48));
    addText(place, Bag::getItemNameString(m_type, m_id), part(0.5, 0.88), {.size = 9, .maxWidth = 56, .z = 1});
    addText(place, MakeStr("x%d", m_type == InventoryItemData::kFirst ? foundPieces() : m_count), part(0.94, 0.14),
            {.size = 11, .maxWidth = 50, .anchor = {1, 0.5f}, .z = 1});
}

void UIMtrlInventoryDP::addGear(Sprite* place) {
    if (!place) return;
    KivoUtility::initSpriteWithFile(place, MakeStr("UI_Resources_Q/Image_Inventory/pn_item2_%d", m_gear.data->rank));
    MercenaryEquipmentCell::addPiece(place, m_gear);
}

// The bubble hangs on the popup, not in the cell, and so has to follow the mark. While it is up,
// further taps do nothing; after three seconds it removes itself and m_need is empty again.
void UIMtrlInventoryDP::tellNeed() {
    constexpr float kReadFor = 3;
    Node* mark = element("recipe_icon");
    if (m_need || !mark) return;
    Node* bubble = addBubble(popup(), textOf("SCRIPT_STR_FOURNITURE_REQ"), "UI_Resources_Q/Image_Inventory/bubble");
    if (!bubble) return;
    m_need = bubble;
    followMark(bubble, mark);
    bubble->run(engine::act::sequence({engine::act::delay(kReadFor), engine::act::removeSelf()}));
}

// In lock mode a chosen piece shows the lock as it would be afterwards: locked and chosen hides
// it, unlocked and chosen shows it. When selling, the lock stays as it is and the check mark tells
// the choice.
void UIMtrlInventoryDP::showMark() {
    const auto* bag = dynamic_cast<const UIMtrlInventory*>(popup());
    if (!bag) return;
    if (m_mix != -1) {
        if (Node* mark = element("layer_check")) mark->setVisible(bag->selectedMix() == m_mix);
        return;
    }
    const bool isChosen = bag->isInputItem(m_key);
    if (Node* mark = element("layer_check")) mark->setVisible(isChosen && bag->isSelling());
    if (Node* lock = element("icon_lock")) lock->setVisible(m_gear.lock != (isChosen && bag->isLocking()));
}

bool UIMtrlInventoryDP::touchEndedWithLocation(Point at) {
    if (!worldBox().contains(at)) return false;
    onSelectDPBox();
    return true;
}

void UIMtrlInventoryDP::onSelectDPBox() {
    auto* bag = dynamic_cast<UIMtrlInventory*>(popup());
    if (!bag) return;
    // Mixes go first, because the steps below work with m_key, which is -1 here.
    if (m_mix != -1) return bag->setSelectMixItem(m_mix);
    // Only gear can be locked, so in lock mode an item still opens as it does when just looking.
    if (!bag->isSelling() && !(bag->isLocking() && isGear())) return openItem();
    if (bag->isSelling()) {
        if (m_type == InventoryItemData::kTickets && m_id == kNewName)
            return tell(textOf("DESC_POPUP_CREATENICKNAME_TEXT10"));
        if (m_type == InventoryItemData::kFirst) return;
        if (m_gear.lock) return tell(textOf("STR_EQUIP_LOCKED"));
    }
    if (!bag->choose(m_key)) return tell(textOf("CANT_UPGRADE"));
    showMark();
}

void UIMtrlInventoryDP::openItem() {
    if (isGear()) {
        openPopup(new CEquipmentSellPopup(m_gear), {.z = Z::screen});
        return;
    }
    // Looked up afresh by key, since the item may have been used up after this cell was built;
    // then nothing opens.
    const InventoryItemData* item = InventoryItemDataManager::getInstance()->getInventoryItemByKey(m_key);
    if (!item) return;
    if (m_type == InventoryItemData::kFirst) {
        if (auto* bag = dynamic_cast<UIMtrlInventory*>(popup())) bag->showMap(foundPieces());
        return;
    }
    // The stall is asked about before the nickname ticket, so a ticket is then offered for sale
    // instead of being used.
    if (UIMtrlInventory::isForStall())
        openPopup(new PopupDoubleSlider(*item), {.tag = Tag::trade});
    else if (m_type == InventoryItemData::kTickets && m_id == kNewName)
        openPopup(new PopupChangeNickname, {.tag = Tag::named});
    else
        openPopup(new PopupRegistItem(*item));
}
