/*
 * Turns the reward of a letter into a picture and a sentence, and the contents of an opened box
 * into a letter of its own, so that the same functions can show both. The table kLooks holds text
 * keys and pictures for simple rewards; rewards that need a lookup, such as items, gear or
 * research, are handled in code. makePostPicture asks the table early, while postWords treats the
 * special types first and comes to the table last.
 */
#include "screens/friends/PostRewards.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/shop/DailyBonusDataManager.h"
#include "engine/Sprite.h"
#include "engine/Value.h"
#include "map/animation/CkivoCharacter.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/lists/RewardCell.h"

namespace {

// How one type of reward is shown. Null words mean that the table has no text for it; a null
// ownPicture means the large picture shared by all screens that ask rewardPicture; flies = false
// makes flyingPicture return null.
struct Look {
    RewardType type;
    const char *words, *ownPicture = nullptr;
    bool flies = true;

    const char* picture() const { return ownPicture ? ownPicture : rewardPicture(type, RewardPicture::large); }
};
constexpr Look kLooks[] = {
    {RewardType::gold, "DESC_POPUP_POST_GET_01"},
    {RewardType::cash, "DESC_POPUP_POST_GET_02"},
    {RewardType::hearts, "DESC_POPUP_POST_GET_03", "UI_Resources_Q/Image_Drop/icon_pbox_heart"},
    {RewardType::cashLetter, nullptr, "UI_Resources_Q/Image_Legacy/icon_letter_cash"},
    {RewardType::energy, "AP_GET_MENT"},
    {RewardType::mercenary, nullptr, "UI_Resources_Q/Image_Legacy/icon_pbox_mercenary"},
    {RewardType::ticket, "DESC_POPUP_POST_GET_10"},
    {RewardType::ticketHigh, "DESC_POPUP_POST_GET_11"},
    {RewardType::exp, "DESC_POPUP_POST_GET_09"},
    {RewardType::standBoost, "POST_MERC_BOOST", "UI_Resources_brask/Image_post/icon_pbox_booster_b", false},
    {RewardType::medal, "POST_PVP_MEDAL", "UI_Resources_Q/Image_Common/icon_reward_medal"},
    {RewardType::ticketTheme, "DESC_POPUP_POST_GET_13"},
    {RewardType::specialPoints, "SP_GET_MENT", nullptr, false},
    {RewardType::ticketPremium, "DESC_POPUP_POST_GET_15"},
    {RewardType::realTicket, nullptr, "UI_Resources_Q/Image_Common/icon_ticket3"},
};

// Null for a type without a row, which callers have to expect. The first match wins, so a second
// row for the same type would never be seen.
const Look* lookOf(RewardType type) {
    return firstOf(kLooks, [type](const Look& look) { return look.type == type; });
}

bool isBox(const PostData& post) {
    return post.rewardType == RewardType::box || post.rewardType == RewardType::chooseEquipment ||
           post.rewardType == RewardType::secondBox;
}

// An image named in the daily bonus table comes before the bundled ones. Without it, boxes 1 to 4
// have a color: box 2 reads index 1 and gets icon_lbox_red.png. Other numbers find null and get
// the general picture.
Node* makeBoxPicture(int box, float size) {
    constexpr int kBoxInAttendance = 3;
    constexpr const char* kColors[] = {"blue", "red", "gre", "pup"};
    const auto* bonus = DailyBonusDataManager::getInstance()->findIf([box](const DailyBonusData& row) {
        return row.rewardType == kBoxInAttendance && row.rewardValue == box;
    });
    if (bonus && !bonus->image.empty())
        return KivoUtility::createDownloadSprite("/Icon_Resources/AttendReward", bonus->image, {size, size},
                                                 {0.5f, 0.5f});
    const char* color = at(kColors, box - 1);
    return KivoUtility::spriteWithFile(color ? MakeStr("UI_Resources_brask/Image_Common/icon_lbox_%s.png", color)
                                             : "UI_Resources_Q/Image_Legacy/icon_pbox_all.png");
}

// Tries a box first, then the table, then research, and last the picture that post.reward brings.
// The result is null for an unknown research number and for a local image that has no row in
// kLooks.
Node* makePicture(const PostData& post, float size) {
    // rewardValue is an amount for gold but an id for a box or research. The branches that read
    // this narrowed copy are those where it is an id.
    const int id = static_cast<int>(post.rewardValue);
    if (isBox(post)) return makeBoxPicture(id, size);
    if (const Look* look = lookOf(post.rewardType))
        return KivoUtility::spriteWithFile(std::string(look->picture()) + ".png");
    if (post.rewardType == RewardType::researchBoost) {
        const ResearchData* research = LaboratoryManager::getInstance()->getResearchDataByNumber(id);
        return research ? KivoUtility::createDownloadSprite("/Icon_Resources/order", research->thumb, {size, size},
                                                            {0.5f, 0.5f})
                        : nullptr;
    }
    return post.reward.isLocalImage ? nullptr : makeRewardPicture(post.reward, size);
}

std::string nameOf(const PostData& post) {
    const int id = static_cast<int>(post.rewardValue);
    if (post.rewardType == RewardType::item)
        return InventoryItemDataManager::getItemNameString(post.rewardItemKind, id);
    if (post.rewardType == RewardType::researchBoost) {
        const ResearchData* research = LaboratoryManager::getInstance()->getResearchDataByNumber(id);
        return research ? "[" + research->name + "]" : "";
    }
    // Whatever is neither item nor research is looked up as gear, so a caller with another type
    // would get the name of an unrelated piece or nothing.
    const _EquipmentData* gear = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(id);
    return gear ? gear->name : "";
}

}  // namespace

// Scales by the longer side, which keeps the proportions: a picture of 80 by 40 with size 40 gets
// the scale 0.5 and covers 40 by 20.
Node* makePostPicture(const PostData& post, float size) {
    Node* picture = makePicture(post, size);
    // Stays 0 for a missing picture or one without a size, and then the division below is skipped.
    const float longest = picture ? std::max(picture->size().width, picture->size().height) : 0;
    if (longest > 0) picture->setScale(size / longest);
    return picture;
}

// The result is empty when nothing fits: furniture or a mercenary that the data doesn't know, a
// type without a row in kLooks, or a row without words.
std::string postWords(const PostData& post) {
    const std::string amount = KivoUtility::getPriceString(post.rewardValue);
    switch (post.rewardType) {
        using enum RewardType;
        case cashLetter: return post.message;
        case several: return textOf("DESC_POPUP_POST_GET_06");
        case friendGift: return textOf("DESC_TRAINING_POPUP_MENT_03", post.detail);
        case standBoost: return textOf("POST_MERC_BOOST");
        case realTicket: return textOf("REAL_TICKET_01") + " " + textOf("UICASHGOLDSHOP_AP", post.rewardValue);
        // These three take the plain number instead of the formatted amount. The row is used
        // without a check, so a type added here needs one in kLooks, with words.
        case energy:
        case medal:
        case specialPoints: return textOf(lookOf(post.rewardType)->words, post.rewardValue);
        case furniture:
            if (const auto* piece = FurnituresManager::getInstance()->getItemByID(static_cast<int>(post.rewardValue)))
                return textOf("DESC_POPUP_POST_GET_05", piece->name);
            return "";
        // The index of the mercenary comes as text in post.detail; rewardValue isn't read for it.
        case mercenary:
        case mercenaryByIndex:
            if (const auto* hero =
                    CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(engine::toInt(post.detail)))
                return textOf("DESC_POPUP_POST_GET_MERC", hero->getNameOfGrade(), hero->getNameOfJob());
            return "";
        case item:
        case equipment:
            // A negative count means that there is none to tell, so the sentence names the thing
            // alone.
            return post.rewardItemCount < 0 ? textOf("DESC_POPUP_POST_GET_05", nameOf(post))
                                            : textOf("DESC_POPUP_POST_GET_08", nameOf(post), post.rewardItemCount);
        case researchBoost: return MakeStr("%s x%d", nameOf(post), post.rewardItemCount);
        default: {
            const Look* look = lookOf(post.rewardType);
            return look && look->words ? textOf(look->words, amount) : "";
        }
    }
}

// mercenaryByIndex has no row and borrows that of mercenary. Null comes back for a missing row as
// well as for flies = false, as with standBoost.
const char* flyingPicture(RewardType type) {
    const Look* look = lookOf(type == RewardType::mercenaryByIndex ? RewardType::mercenary : type);
    return look && look->flies ? look->picture() : nullptr;
}

// Sets nothing but type and value. That is enough for gold or energy, but not for types whose
// words come from other fields, such as cashLetter with its message or friendGift with its detail.
PostData amountOf(RewardType type, int64_t amount) {
    PostData post;
    post.rewardType = type;
    post.rewardValue = amount;
    return post;
}

// The new letter goes through makePostPicture and postWords like any other. For a kind that the
// switch doesn't know, the box itself comes back, so there is still something to show.
PostData openedBox(const PostData& box, const PostTaken& inside) {
    // The numbers by which PostTaken names its kinds. The switch translates them, so they needn't
    // agree with RewardType.
    enum Inside {
        kItem = 3,
        kEquipment = 8,
        kFurniture = 15,
        kSpecialPoints = 24,
        kTicketPremium = 25,
        kRealTicket = 99
    };
    const auto is = [&](RewardType type) {
        PostData post = amountOf(type, inside.value);
        // Needed besides the value: postWords reads rewardValue, but makePicture falls back to
        // post.reward for things that aren't in the table.
        post.reward = RewardPostData(type, std::to_string(inside.value));
        return post;
    };
    switch (inside.kind) {
        case kItem: {
            constexpr int kMaterial = 0;
            PostData post = is(RewardType::item);
            post.rewardItemKind = kMaterial;
            // For a single piece the count keeps its default from PostData, and postWords chooses
            // its sentence by that.
            if (inside.count > 1) post.rewardItemCount = inside.count;
            // Replaces the reward made by is(), which holds the value alone. Three pieces of item
            // 12 give "[0,12,3]".
            post.reward =
                RewardPostData(RewardType::item, MakeStr("[%d,%d,%d]", kMaterial, inside.value, inside.count));
            return post;
        }
        case kEquipment: return is(RewardType::equipment);
        case kFurniture: return is(RewardType::furniture);
        case kSpecialPoints: return is(RewardType::specialPoints);
        case kTicketPremium: return is(RewardType::ticketPremium);
        case kRealTicket: return is(RewardType::realTicket);
        default: return box;
    }
}

void addGlow(Node* parent, Place place, bool isGold) {
    enum { kGold = 1315, kShine = 1470 };
    constexpr Point kMiddle{25, 31};  // of what it shows
    if (!parent) return;
    auto* glow = make<CkivoCharacter>();
    glow->readyToRender(0, isGold ? kGold : kShine, false);
    // The character's own position isn't the middle of what it draws, so that offset is taken off:
    // for a place at (60, 60) it is set to (35, 29).
    glow->setPosition(place.in(*parent) - kMiddle);
    parent->add(glow);
}
