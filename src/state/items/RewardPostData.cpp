/*
 * Turns a reward's type and text into ids, counts and an icon. The constructor parses first,
 * because the icon is looked up by the itemKind and rewardId found there. Furniture, items,
 * equipment and heroes by index get an icon from their own data; other types, and ids without a
 * record among furniture, gear and heroes, get a local picture.
 */
#include "state/items/RewardPostData.h"

#include <algorithm>

#include "core/Cells.h"
#include "core/Format.h"
#include "core/Order.h"
#include "data/furniture/FurnituresManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"

namespace {

struct CountedReward {
    RewardType type;
    const char *small, *large;
};
// Being in this table also steers the parser: a listed type reads its number as an amount, an
// unlisted one without a case of its own as an id. Adding a row therefore changes both picture and
// parsing.
constexpr CountedReward kCounted[] = {
    {RewardType::gold, "UI_Resources_Q/Image_Common/icon_gold_1", "UI_Resources_Q/Image_Common/icon_gold_2"},
    {RewardType::cash, "UI_Resources_Q/Image_Common/icon_cash_1", "UI_Resources_Q/Image_Common/icon_cash_2"},
    {RewardType::energy, "UI_Resources_Q/Image_Common/icon_ap_1", "UI_Resources_Q/Image_Common/icon_ap_2"},
    {RewardType::exp, "UI_Resources_Q/Image_Common/icon_exp_1", "UI_Resources_Q/Image_Common/icon_exp_2"},
    {RewardType::ticket, "UI_Resources_Q/Image_Common/icon_ticket1_2", "UI_Resources_Q/Image_Common/icon_ticket1_2"},
    {RewardType::ticketHigh, "UI_Resources_Q/Image_Common/icon_ticket2_2",
     "UI_Resources_Q/Image_Common/icon_ticket2_2"},
    {RewardType::ticketTheme, "UI_Resources_brask/Image_Common/icon_ticket3",
     "UI_Resources_brask/Image_Common/icon_ticket3"},
    {RewardType::ticketPremium, "UI_Resources_Q/Image_Common/icon_ticket4_1",
     "UI_Resources_Q/Image_Common/icon_ticket4_1"},
    {RewardType::specialPoints, "UI_Resources_Q/Image_World/icon_sp_map", "UI_Resources_Q/Image_World/icon_sp_map"}};

}  // namespace

const char* rewardPicture(RewardType type, RewardPicture size) {
    const CountedReward* reward = firstOf(kCounted, [type](const CountedReward& one) { return one.type == type; });
    return !reward ? nullptr : size == RewardPicture::small ? reward->small : reward->large;
}

RewardPostData::RewardPostData(RewardType type, const std::string& text) : type(type) {
    postDataParser(text);
    setImgFilePath();
}

// Lists come in groups of three numbers, of which the last group counts, save for items. What is missing stays as it
// is.
void RewardPostData::postDataParser(const std::string& text) {
    const std::vector<int> numbers = cells::numbersIn(text, "[],");
    auto read = [&](size_t place, int& into) {
        if (place < numbers.size()) into = numbers[place];
    };
    // Start of the last group: 6 numbers give 5 / 3 * 3 = 3, and 2 numbers give 0, so "[205,3]" is
    // read from its beginning.
    const size_t last = numbers.empty() ? 0 : (numbers.size() - 1) / 3 * 3;
    switch (type) {
        case RewardType::item:
            read(0, itemKind), read(1, rewardId), read(2, rewardCount);
            return;
        case RewardType::box:
            itemKind = 0, rewardCount = 1;
            read(last, rewardId);
            // A box's count is taken only from a list of five numbers or more. "[12,4]" is box 12
            // once, while "[12,4,0,15,2,0]" is box 15 twice.
            if (numbers.size() >= 5) read(last + 1, rewardCount);
            return;
        case RewardType::equipment:
        case RewardType::secondBox:
            itemKind = 0;
            read(last, rewardId), read(last + 1, rewardCount);
            if (type == RewardType::secondBox) read(last + 2, rewardExtra);
            return;
        default: break;
    }
    // For gold, "500" sets rewardCount to 500 and leaves rewardId at 0; for furniture, "42" sets
    // rewardId to 42 and the count to 1.
    if (rewardPicture(type, RewardPicture::small)) {
        read(0, rewardCount);
    } else {
        read(0, rewardId);
        rewardCount = 1;
    }
}

void RewardPostData::setImgFilePath() {
    auto show = [this](const char* folder, const std::string& file, float scale) {
        imgFolder = folder, imgFile = file, imgScale = scale;
    };
    if (type == RewardType::furniture) {
        // When the lookup fails, control leaves the chain and reaches the local picture at the
        // end. The gear and hero branches work the same way.
        if (const auto* furniture = FurnituresManager::getInstance()->getItemByID(rewardId))
            return show("/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", furniture->imageNum), 1.4F);
    } else if (type == RewardType::item) {
        const bool isProduct = ItemType::isGoods(itemKind);
        // Items return here whether or not their id is known, so they never get the local picture.
        return show(isProduct ? "/Icon_Resources/Recipe" : "/Icon_Resources/Rmtrl",
                    InventoryItemDataManager::getFileNameString(itemKind, rewardId), isProduct ? 1 : 1.3F);
    } else if (type == RewardType::equipment) {
        if (const auto* gear = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(rewardId))
            return show("/Icon_Resources/gear", gear->image, 2);
    } else if (type == RewardType::mercenaryByIndex) {
        if (const auto* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(rewardId))
            return show("/Icon_Resources/Mercenary_thumb", hero->thumb, 0.8F);
    }
    setLocalImgFilePath();
}

void RewardPostData::setLocalImgFilePath() {
    const char* counted = rewardPicture(type, type == RewardType::exp ? RewardPicture::large : RewardPicture::small);
    const std::string picture = counted ? counted : "UI_Resources_Q/Image_Common/icon_lbox_pup";
    // Cuts after the last slash: "UI_Resources_Q/Image_Common/icon_cash_1" becomes the folder
    // "UI_Resources_Q/Image_Common/", slash included, and the file "icon_cash_1.png". The
    // downloadable folders above are written the other way round, with a slash in front and none
    // behind.
    const size_t name = picture.rfind('/') + 1;
    isLocalImage = true;
    imgFolder = picture.substr(0, name);
    imgFile = picture.substr(name) + ".png";
}
