#include "screens/friends/PopupPostBoxReceive.h"

#include <map>

#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "scene/KivoUtilityDownloads.h"
#include "scene/Tour.h"
#include "ui/Popups.h"
#include "ui/RewardCell.h"

namespace {

bool isGift(const PostData& post) { return post.rewardType == RewardType::friendGift; }

PostData amountOf(RewardType type, int64_t amount) {
    PostData post;
    post.rewardType = type;
    post.rewardValue = amount;
    post.reward = RewardPostData(type, std::to_string(amount));
    return post;
}

// Gold with gold, gems with gems; a friend's gift is gold and experience.
std::vector<PostData> summed(const std::vector<PostData>& posts) {
    std::map<RewardType, int64_t> sums;
    std::vector<PostData> rows;
    for (const PostData& post : posts) {
        if (isGift(post)) sums[RewardType::gold] += post.rewardValue, sums[RewardType::exp] += post.rewardSecondValue;
        else if (PostDataManager::canGetAllPostRewardType(post.rewardType)) sums[post.rewardType] += post.rewardValue;
        else rows.push_back(post);
    }
    for (const auto& [type, sum] : sums) rows.push_back(amountOf(type, sum));
    return rows;
}

}  // namespace

void addPostReward(Node* parent, const PostData& post, Place place, float size) {
    const RewardPostData& reward = isGift(post) ? amountOf(RewardType::gold, 0).reward : post.reward;
    if (!parent || reward.imgFile.empty()) return;
    Sprite* icon = reward.isLocalImage ? KivoUtility::spriteWithFile(reward.imgFolder + reward.imgFile) : nullptr;
    if (reward.isLocalImage) {
        if (icon) icon->setScale(size / std::max(1.f, icon->size().width));
        put(icon, parent, place);
    } else {
        put(KivoUtility::createDownloadSprite(reward.imgFolder, reward.imgFile, {size, size}, {0.5f, 0.5f}), parent, place);
    }
    const int64_t amount = PostDataManager::canGetAllPostRewardType(post.rewardType) ? post.rewardValue : post.rewardItemCount;
    if (amount < 1) return;
    Place below = place;
    below.at.y -= place.isPart ? (size * 0.72f) / parent->size().height : size * 0.72f;
    addText(parent, KivoUtility::getPriceString(amount), below, {.size = 11});
}

PopupPostBoxReceive::PopupPostBoxReceive(const std::vector<PostData>& posts, const PostTaken& inside) {
    enum Inside { kItem = 3, kEquipment = 8, kMercenary = 11 };
    constexpr size_t kMost = 5;
    constexpr double kStep = 58;
    load("UI_Resources_Q/Xml/post_popup.xml");
    setPositionCenter();
    const auto kind = inside.kind == kItem        ? RewardKind::material
                      : inside.kind == kEquipment ? RewardKind::gear
                                                  : RewardKind::mercenary;
    if (inside.kind == kItem || inside.kind == kEquipment || inside.kind == kMercenary) {
        addReward(this, {kind, inside.value, 1}, part(0.5, 0.56));
        return;
    }
    std::vector<PostData> rows = summed(posts);
    if (rows.size() > kMost) rows.resize(kMost);
    double x = size().width / 2 - kStep * static_cast<double>(rows.size() - 1) / 2;
    for (const PostData& row : rows) addPostReward(this, row, points(x, size().height * 0.58), 44), x += kStep;
}

void PopupPostBoxReceive::createControl(UIResource* r) {
    if (r->id == "btn_ok") addButton(r, textOf("DESC_CONFIRM"), {this, [this] { BackToGamePlay(); }});
    else createSprite(r->id.c_str());
}

static TourStop stop{"post taken", [] {
                         return openPopup(new PopupPostBoxReceive({amountOf(RewardType::gold, 12000), amountOf(RewardType::cash, 20),
                                                                   amountOf(RewardType::energy, 5)}),
                                          {.tag = Tag::post, .z = Z::screen});
                     }};
