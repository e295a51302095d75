/*
 * Turns a reward, or a row of a box, into a common description and draws that. The two `shown`
 * functions choose picture, text and grade; the helpers below them draw the ground, the picture on
 * it and the text under it. Box rows of known types are first rewritten as a `Reward`, so both
 * look alike. Letters take a path of their own, without ground or text.
 */
#include "ui/lists/RewardCell.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Sprite.h"
#include "state/items/RewardPostData.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"

namespace {

// `picture` goes before `folder`, and with neither there is no picture. Grade 0 means the plain
// ground.
struct Shown {
    const char* picture = nullptr;  // of the package
    const char* folder = nullptr;   // else a downloaded one
    std::string file{}, text{};
    int grade = 0;
};

Shown shown(const Reward& reward) {
    // `value` is read both ways, as a number in a table and as an amount; the kind decides which
    // one counts.
    const int id = static_cast<int>(reward.value);
    const std::string amount = KivoUtility::getPriceString(reward.value);
    const auto counted = [&](const std::string& name) {
        // A count of 3 gives "name x3"; 1 or less gives the bare name.
        return reward.count > 1 ? MakeStr("%s x%d", name.c_str(), reward.count) : name;
    };
    switch (reward.kind) {
        // For these four kinds the amount is `value` alone, and `count` is not shown.
        case RewardKind::gold: return {.picture = "icon_gold_2", .text = amount};
        case RewardKind::cash: return {.picture = "icon_cash_2", .text = amount};
        case RewardKind::exp: return {.picture = "icon_exp_2", .text = amount};
        case RewardKind::orderPoints: return {.picture = "icon_order_2", .text = amount};
        case RewardKind::realTicket: return {.picture = "icon_ticket3", .text = textOf("REAL_TICKET_01")};
        case RewardKind::material:
            if (const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(id))
                return {.folder = "/Icon_Resources/Rmtrl", .file = row->image, .text = counted(row->name)};
            break;
        case RewardKind::gear:
            if (const _EquipmentData* row = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(id))
                return {.folder = "/Icon_Resources/gear",
                        .file = row->image,
                        .text = counted(row->name),
                        .grade = row->rank};
            break;
        case RewardKind::mercenary:
            // A hero is told by nickname, without the count.
            if (const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(id))
                return {.folder = "/Icon_Resources/Mercenary_thumb",
                        .file = hero->thumb,
                        .text = hero->nickname,
                        .grade = hero->grade};
            break;
    }
    // An id that its table lacks ends here too: `add` then draws an empty plain ground, and
    // `addRewardPicture` gives null.
    return {};
}

Shown shown(const BoxItemsData& row, int count) {
    switch (row.itemType) {
        // `type1` becomes the id that is looked up in the table of its kind.
        case BoxItemType::material: return shown({RewardKind::material, row.type1, count});
        case BoxItemType::equipment: return shown({RewardKind::gear, row.type1, count});
        case BoxItemType::mercenary: return shown({RewardKind::mercenary, row.type1, count});
        case BoxItemType::realTicket: return shown({RewardKind::realTicket, row.type1, count});
        default:
            // Other types bring their own picture and name. The count is dropped and the grade
            // stays 0.
            return {.folder = BoxItemsDataManager::getBoxItemIconCDNPath(row.itemType),
                    .file = row.image,
                    .text = row.itemName};
    }
}

Node* addPicture(Node* parent, const Shown& what, Place place, float size) {
    if (what.picture) {
        Sprite* icon = addPicture(parent, std::string("UI_Resources_Q/Image_Common/") + what.picture, place);
        // At size 44 the icon becomes 35.2 wide, while a downloaded picture gets the full 44.
        KivoUtility::scaleToWidth(icon, size * 0.8f);  // it fills its picture
        return icon;
    }
    if (!what.folder) return nullptr;
    return put(KivoUtility::createDownloadSprite(what.folder, what.file, {size, size}, {0.5f, 0.5f}), parent, place);
}

Node* add(Node* parent, const Shown& what, Place place, float size) {
    Sprite* ground = addPicture(parent,
                                what.grade > 0 ? MakeStr("UI_Resources_Q/Image_Inventory/pn_item2_%d", what.grade)
                                               : "UI_Resources_Q/Image_Inventory/place",
                                place);
    if (!ground) return nullptr;
    KivoUtility::scaleToWidth(ground, size);
    // The picture is a child of the scaled ground and shrinks or grows with it, so 44 is in the
    // ground's own points and not in those of `size`.
    addPicture(ground, what, part(0.5, 0.5), 44);
    constexpr float kWithGap = 1.25f;             // a long name takes some of the gap, and a second line
    // Anchored by its upper edge just below the ground, so further lines grow downwards.
    addText(ground, what.text, part(0.5, -0.02),
            {.size = 12, .box = {ground->size().width * kWithGap, 0}, .anchor = {0.5f, 1}});
    return ground;
}

}  // namespace

Node* addReward(Node* parent, const Reward& reward, Place place, float size) {
    return add(parent, shown(reward), place, size);
}

Node* addReward(Node* parent, const BoxItemsData& row, int count, Place place, float size) {
    return add(parent, shown(row, count), place, size);
}

Node* addRewardPicture(Node* parent, const BoxItemsData& row, Place place, float size) {
    // The text isn't drawn here, so any count would do.
    return addPicture(parent, shown(row, 1), place, size);
}

Node* makeRewardPicture(const RewardPostData& reward, float size) {
    if (!reward.isLocalImage)
        return KivoUtility::createDownloadSprite(reward.imgFolder, reward.imgFile, {size, size}, {0.5f, 0.5f});
    // Folder and file are joined as they are, so the folder has to bring its own slash at the end.
    Sprite* icon = KivoUtility::spriteWithFile(reward.imgFolder + reward.imgFile);
    KivoUtility::setSpriteRatioScale(icon, size);
    return icon;
}
