/*
 * Reads the player's post and carries out what follows when a piece of it is taken. postOf turns a
 * row into a PostData, with readReward taking the reward's text apart according to its type. When
 * something is taken, the type in the request's echo decides which store is refreshed or changed,
 * and PostTaken then tells the listeners what came out. Refusals while taking go through refuse.
 */
#include "commands/friends/KivoCallBackPost.h"

#include "commands/KivoCallBack.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "engine/Value.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/items/PostDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFriends.h"
#include "state/shop/RealTicketDataManager.h"

namespace {

// What a box gave.
enum Inside { kItem = 3, kEquipment = 8, kMercenary = 11, kRealTicket = 99 };

// The numbers between brackets and commas.
std::vector<int64_t> numbersIn(const std::string& text) {
    std::vector<int64_t> numbers;
    // Nesting is flattened: "[[1,2],[3,4]]" gives 1, 2, 3, 4, and a text without numbers gives an
    // empty list.
    for (size_t at = text.find_first_not_of("[], "); at != std::string::npos; at = text.find_first_not_of("[], ", at)) {
        // The last number may have no bracket or comma behind it; then the search finds nothing
        // and min makes the end of the text its end.
        const size_t end = std::min(text.find_first_of("[],", at), text.size());
        numbers.push_back(engine::toInt64(text.substr(at, end - at)));
        at = end;
    }
    return numbers;
}

// An item is [kind, number, count], a box or a piece of gear [number, count, …]; of several the last one counts.
void readReward(PostData& post, const std::string& text) {
    constexpr size_t kGroup = 3;
    std::vector<int64_t> numbers = numbersIn(text);
    // A reward may have fewer numbers than its type allows for, so each place is read with a value
    // to fall back on.
    const auto number = [&](size_t place, int64_t otherwise) {
        return place < numbers.size() ? numbers[place] : otherwise;
    };
    switch (post.rewardType) {
        using enum RewardType;
        case friendGift:
            post.rewardValue = number(0, 0);
            // The second value is the last number, however many stand between: 7, 2, 9 gives 7 and
            // 9. A single number is not used twice.
            post.rewardSecondValue = numbers.size() > 1 ? static_cast<int>(numbers.back()) : 0;
            return;
        case item:
        case box:
        case equipment:
            // Keeps the last group and drops those before it. Six numbers 3, 10, 1, 3, 20, 5 have
            // (6 - 1) % 3 + 1 = 3 in the last group, so 3, 20, 5 remain: for an item that is kind
            // 3, number 20, count 5. Five numbers would leave the last two.
            if (numbers.size() > kGroup)
                numbers.erase(numbers.begin(), numbers.end() - static_cast<int>((numbers.size() - 1) % kGroup) - 1);
            if (post.rewardType == item) post.rewardItemKind = static_cast<int>(number(0, -1));
            // An item begins with its kind, which moves number and count one place back compared
            // with a box or gear.
            post.rewardValue = number(post.rewardType == item ? 1 : 0, 0);
            post.rewardItemCount = static_cast<int>(number(post.rewardType == item ? 2 : 1, -1));
            return;
        case researchBoost:
            post.rewardValue = number(0, 0);
            post.rewardItemCount = static_cast<int>(number(1, -1));
            return;
        default: post.rewardValue = engine::toInt64(text);
    }
}

PostData postOf(Row row) {
    // The values are column numbers, so the jump to 7 matters: column 6 is not read, and
    // kOtherDetail comes out as 12.
    enum { kId, kKind, kType, kReward, kFirst, kExpiry, kDetail = 7, kSecond, kMessage, kTitle, kSender, kOtherDetail };
    PostData post;
    post.postId = row.integer(kId);
    post.postKind = row.integer(kKind);
    post.rewardType = static_cast<RewardType>(row.integer(kType));
    readReward(post, row.text(kReward));
    post.reward = RewardPostData(post.rewardType, row.text(kReward));
    // These two types have their detail in the last column instead of the usual one.
    const bool hasOther = post.rewardType == RewardType::friendGift || post.rewardType == RewardType::item;
    post.firstText = row.text(kFirst);
    post.expiry = row.text(kExpiry);
    post.detail = row.text(hasOther ? kOtherDetail : kDetail);
    post.secondText = row.text(kSecond);
    post.message = row.text(kMessage);
    post.title = row.text(kTitle);
    post.sender = row.number(kSender);
    return post;
}

void askForMercenaries() { KivoSendDataMercenary::sendDataMercenaryInvenList(-1); }
void askForGear() { MercenaryEquipmentDataManager::getInstance()->setDataChanged(true); }

// Refreshes the store that the box's content belongs to and returns the code for PostTaken. Items
// and mercenaries are asked for at once; gear and real tickets are only marked as out of date. The
// comma does the work first and then yields the code.
int openBox(int kind) {
    switch (kind) {
        case kItem: return KivoSendDataItem::callGetInventoryItemList(), PostTaken::kPlain;
        case kEquipment: return askForGear(), PostTaken::kPlain;
        case kMercenary: return askForMercenaries(), PostTaken::kMercenary;
        case kRealTicket:
            return RealTicketDataManager::getInstance()->setNeedToSyncRealTicket(true), PostTaken::kRealTicket;
        default: return PostTaken::kPlain;
    }
}

void boostStands(int days) {
    StandBuffDataManager& stands = *StandBuffDataManager::getInstance();
    const int64_t seconds = StandBuffDataManager::dayToSec(days);
    // A running boost is lengthened by the new days, so what remains of it is not lost. Otherwise
    // the end is set, counted from the player's clock.
    if (stands.isOnBoost()) stands.addBoostRemainTime(static_cast<int>(seconds));
    else stands.setMercExpBoostEnd(PlayerClock::sharedData()->get_totalsecond() + seconds);
    news::tell(MercExpBoostKnown{});
}

// No answer tells their total.
void takeHearts(int hearts) {
    PlayerFriends& player = *PlayerFriends::sharedData();
    if (hearts > 0) player.setM_socialHeart(player.getM_socialHeart() + hearts);
}

// The message is for the player, the news for whoever waits for the taking to finish. A failed
// list, in callPostList, shows the message alone.
void refuse(CommonMap reply) {
    KivoCallBack::showErrorMsg(reply);
    news::tell(PostRefused{});
}

}  // namespace

void KivoCallBackPost::callPostList(CommonMap reply) {
    if (!reply->ok()) return KivoCallBack::showErrorMsg(reply);
    std::vector<PostData> posts;
    for (Row row : reply->data()) posts.push_back(postOf(row));
    news::tell(PostsArrived{posts});
}

void KivoCallBackPost::callpostItem(CommonMap reply) {
    enum { kType, kValue, kCount = 3 };
    if (!reply->ok()) return refuse(reply);
    PostTaken taken;
    // Each row overwrites the one before, so of several the last is told. Without rows, taken
    // keeps its own defaults.
    for (Row row : reply->data())
        taken.kind = row.integer(0, -1), taken.value = row.integer(1, -1), taken.count = row.integer(2, 1);
    // What was taken is known from the request: the answer's rows hold just what came out. Place 2
    // of the echo is not read here.
    const Row asked = reply->asked();
    switch (const auto type = static_cast<RewardType>(asked.integer(kType)); type) {
        using enum RewardType;
        // Taking everything ends here, without PostTaken and without refreshing a store.
        case all: return;
        case mercenary:
        case mercenaryByIndex: askForMercenaries(); break;
        case item: KivoSendDataItem::callGetInventoryItemList(); break;
        case box:
        // A box is sorted by what it gave, in the answer's first column, and not by its own type.
        case secondBox: taken.code = static_cast<PostTaken::Code>(openBox(taken.kind)); break;
        case equipment: askForGear(); break;
        case hearts: takeHearts(asked.integer(kValue)); break;
        case standBoost: boostStands(asked.integer(kValue)); break;
        // Replaces what the answer's row put there with the request's own value and count.
        case researchBoost: taken.kind = asked.integer(kValue), taken.value = asked.integer(kCount); break;
        default: break;
    }
    news::tell(taken);
}

void KivoCallBackPost::callBackItemList(CommonMap reply) {
    if (!reply->ok()) return refuse(reply);
    if (!reply->data().isList()) return;
    auto& gear = *MercenaryEquipmentDataManager::getInstance();
    // The choice is built anew for each answer, so nothing from an earlier box stays among it. An
    // answer that is no list returns before this and leaves the old choice.
    gear.clearSelectEquipmentData();
    for (Row row : reply->data())
        if (row.size() > 0) gear.addSelectEquipmentData(row.integer(1));
}

void KivoCallBackPost::callBackGetSelectItem(CommonMap reply) {
    if (!reply->ok()) return refuse(reply);
    // The chosen piece is not added here; the gear is marked as changed, and no PostTaken is told.
    askForGear();
}
