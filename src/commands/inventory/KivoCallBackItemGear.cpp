// Gear. Most answers bring all of the player's pieces.
#include "commands/inventory/KivoCallBackItem.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Widget.h"
#include "screens/gear/PopupEquipGet.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

MercenaryEquipmentDataManager& gear() { return *MercenaryEquipmentDataManager::getInstance(); }

// The rows replace the whole collection, so only a complete list may be passed. The news comes
// last, when listeners already find the new pieces.
void take(Row pieces) {
    gear().resetMyEquipment(pieces);
    gear().setDataChanged(true);
    news::tell(GearChanged{});
}

// What was used up: behind the piece itself in what was asked.
std::vector<int> usedUp(CommonMap reply) {
    // Asked {7, 12, 15} gives 12 and 15; asked {7} gives an empty list.
    std::vector<int> ids;
    for (int i = 1; i < reply->asked().size(); ++i) ids.push_back(reply->asked().integer(i));
    return ids;
}

}  // namespace

void KivoCallBackItem::callBackInventoryGearSell(CommonMap reply) {
    constexpr int kSold = 185;
    if (!reply->ok()) return tell(translated("장비 판매 에러: %d", reply->code()));
    const Row asked = reply->asked();
    // Asked {1, [31, 32]} removes both pieces, {0, 31} only the one. The answer itself is not read
    // beyond its code.
    if (asked.number(0) != 0)
        for (Row serial : asked.row(1)) gear().removeMyEquipmentData(serial.asInteger());
    else
        gear().removeMyEquipmentData(asked.integer(1));
    news::tell(GearChanged{});
    playSound(kSold);
}

void KivoCallBackItem::callBackEquipmentList(CommonMap reply) {
    // A refusal is passed on as an empty row, and the news goes out in both cases.
    gear().callBackMyEquipment(reply->ok() ? reply->data() : Row());
    news::tell(GearChanged{});
}

void KivoCallBackItem::callBackEquipmentGet(CommonMap reply) {
    constexpr int kFound = 5;
    if (!reply->ok()) return;
    const int id = reply->asked().integer(0), marker = reply->asked().integer(1);
    // The change is marked even when no popup follows.
    gear().setDataChanged(true);
    if (id <= 0 || marker <= 0) return;
    playSound(kFound);
    openPopup(new PopupEquipGet(id), {.tag = Tag::question});
}

void KivoCallBackItem::callBackEquipmentLock(CommonMap reply) {
    if (reply->ok()) take(reply->data());
}

void KivoCallBackItem::callBackEnchantEquipItem(CommonMap reply) {
    if (!reply->ok()) return;
    // The flag in column 0 is turned round: set means that the enchanting failed.
    const bool isSuccess = !reply->data().row(0).value().flag();
    // The pieces are taken over after a failure too, and before the news, so listeners see the new
    // list. Only a success counts as a deed.
    take(reply->data().row(1));
    news::tell(GearEnchanted{isSuccess, usedUp(reply)});
    if (isSuccess) news::tell(Deed{questEnchantGear});
}

void KivoCallBackItem::callBackUpgradeEquipItem(CommonMap reply) {
    if (!reply->ok()) return;
    take(reply->data().row(2));
    news::tell(GearUpgraded{reply->data().integer(0), usedUp(reply)});
}

void KivoCallBackItem::callBackEquipmentAwaken(CommonMap reply) {
    // Column 3 is not read here, hence the jump to 4.
    enum { kSerial, kEquipment, kType, kPieces = 4 };
    constexpr int kFixed = 1, kCannotBeFixed = 1811141154, kLacksMaterials = 2003241536;
    // These two codes are refusals with a text of their own, so they must be tested before the
    // general message for all others.
    if (reply->code() == kCannotBeFixed) return void(tell(translated("확정 각성이\n불가능한 장비입니다.")));
    if (reply->code() == kLacksMaterials) return void(tell(translated("장비 각성에 필요한\n재료가 부족합니다.")));
    if (!reply->ok()) return engine::showMessageBox(MakeStr("Error Code : %d", reply->code()), "Notice");
    const Row data = reply->data();
    take(data.row(kPieces));
    // Only gear is taken from this answer, so the list of items is asked for separately.
    KivoSendDataItem::callGetInventoryItemList();
    // A fixed awakening passes 0 in place of the serial.
    openPopup(new PopupEquipGet(data.integer(kEquipment), data.number(kType) == kFixed ? 0 : data.integer(kSerial)),
              {.tag = Tag::question});
}

void KivoCallBackItem::callBackEquipGear(CommonMap reply) {
    if (reply->ok()) take(reply->data());
}

void KivoCallBackItem::callBackUnEquipGear(CommonMap reply) {
    if (reply->ok()) take(reply->data());
}

void KivoCallBackItem::callBackEquipmentSlotOpen(CommonMap reply) {
    if (!reply->ok()) return tell(translated("장비 해제 판매 에러: %d", reply->code()));
    // The answer brings nothing that is used: which part opens, and whose, comes from what was
    // asked.
    gear().unlockMyMercenaryPart(reply->asked().integer(0), static_cast<PartEquipmentType>(reply->asked().integer(1)));
    news::tell(GearChanged{});
}
