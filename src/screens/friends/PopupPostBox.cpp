#include "screens/friends/PopupPostBox.h"

#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Value.h"
#include "mercenary/PopupEquipGet.h"
#include "mercenary/PopupItemSelect.h"
#include "network/KivoSendDataPost.h"
#include "platform/AdMobManager.h"
#include "scene/Tour.h"
#include "screens/friends/PopupPostBoxReceive.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/PopupCell.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/dialogs/Notices.h"

namespace {

KivoGameData& player() { return *KivoGameData::sharedData(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

void credit(const PostData& post) {
    const int amount = static_cast<int>(post.rewardValue);
    if (amount < 1) return;
    const auto tickets = [amount](unsigned held) { return held + static_cast<unsigned>(amount); };
    switch (post.rewardType) {
        using enum RewardType;
        case gold: player().addGold(post.rewardValue); break;
        case cash: player().addCash(amount); break;
        case hearts: player().setM_socialHeart(player().getM_socialHeart() + amount); break;
        case friendGift:
            player().addGold(post.rewardValue);
            player().addEXP(post.rewardSecondValue);
            break;
        case energy: player().setM_AP(player().getM_AP() + amount); break;
        case ticket: heroes().setGachaTicket(tickets(heroes().getGachaTicket())); break;
        case ticketHigh: heroes().setGachaTicketHigh(tickets(heroes().getGachaTicketHigh())); break;
        case ticketTheme: heroes().setGachaTicketTheme(tickets(heroes().getGachaTicketTheme())); break;
        case ticketPremium: heroes().setGachaTicketPremium(tickets(heroes().getGachaTicketPremium())); break;
        case exp: player().addEXP(post.rewardValue); break;
        case specialPoints: player().setM_SP(player().getM_SP() + amount); break;
        default: break;
    }
}

std::string timeLeft(const PostData& post) {
    constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
    const int64_t left = KivoUtility::calcRemainTime(post.expiry);
    if (left < kHour) return textOf("POSTBOX_DP_MINUTE", static_cast<int>(std::max<int64_t>(0, left) / kMinute));
    return textOf("POSTBOX_DP_DAY_HOUR", static_cast<int>(left / kDay), static_cast<int>(left / kHour % 24));
}

class PopupPostBoxDP : public PopupCell {
public:
    PopupPostBoxDP(PopupPostBox& box, const PostData& post)
        : PopupCell(&box, "UI_Resources_Q/Xml/post_list.xml"), m_box(&box), m_post(post) {}

    void createControl(UIResource* r) override {
        const bool isAd = m_post.postKind == PostData::kMovie;
        switch (hashStr(r->id)) {
            case hashStr("sp_bg"): addTexts(createSprite("sp_bg"), isAd); break;
            case hashStr("item_layer"): addPostReward(createSprite("item_layer"), m_post, part(0.5, 0.58), 40); break;
            case hashStr("btn_receive"):
                if (!isAd) addButton(r, textOf("POSTBOX_DP_RECEIVE"), {m_box.get(), [this] { m_box->itemReceive(m_post.postId); }});
                break;
            case hashStr("btn_delete"):
                if (isAd)
                    addButton(r, textOf("DESC_SORT_DELETE"), {m_box.get(), [box = m_box] {
                                                                  ask(textOf("POSTBOX_AD_DP_DELETE"), {box.get(), [box] { box->removeMoviePostItem(); }});
                                                              }});
                break;
            default: createSprite(r->id.c_str());
        }
    }

private:
    void addTexts(Sprite* ground, bool isAd) {
        constexpr Color kTitle{40, 108, 10, 255}, kTime{180, 40, 20, 255};
        const float width = ground ? ground->size().width * 0.6f : 0;
        const TextLook line{.size = 12, .color = {67, 53, 33, 255}, .maxWidth = width, .anchor = {0, 0.5f}};
        TextLook title = line, time = line;
        title.color = kTitle;
        time.color = kTime;
        addText(ground, m_post.title == "0" ? textOf("POSTBOX_TITLE") : m_post.title, points(72, 46), title);
        addText(ground, m_post.message, points(72, 29), line);
        if (!isAd) addText(ground, textOf("POSTBOX_DP_REMAINTIME") + "  " + timeLeft(m_post), points(72, 12), time);
    }

    const Weak<PopupPostBox> m_box;
    const PostData m_post;
};

}  // namespace

PopupPostBox::PopupPostBox() {
    load("UI_Resources_Q/Xml/post.xml");
    setPositionCenter();
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    news::hear<PostsArrived>({this, [this](const PostsArrived& arrived) {
                                  m_posts.assign(arrived.posts.rbegin(), arrived.posts.rend());
                                  m_isKnown = true;
                                  showPosts();
                              }});
    news::hear<PostTaken>({this, &PopupPostBox::taken});
    news::hear<PostRefused>({this, [this] { m_asked.clear(); }});
    news::hear<AdWatched>({this, [this](const AdWatched& ad) {
                               if (ad.kind == AdMobManager::kPostBox) removeMoviePostItem();
                           }});
    KivoSendDataPost::sendPostData();
}

void PopupPostBox::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("no_mail"): addText(createSprite("no_mail", false), textOf("POSTBOX_EMPTY"), part(0.5, -0.3), {.size = 12}); break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toBottom); }}, this); break;
        case hashStr("btn_able"): addButton(r, textOf("POSTBOX_ALLRECEIVE"), {this, &PopupPostBox::askForAll}, 11); break;
        case hashStr("sp_count"):
            m_count = addText(createSprite("sp_count"), "", part(0.5, 0.5), {.size = 11, .color = {255, 243, 220, 255}});
            addText(this, textOf("POSTBOX_NOTICE"), points(150, 25), {.size = 11, .anchor = {0, 0.5f}, .z = 1});
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupPostBox::showPosts() {
    const int count = static_cast<int>(m_posts.size());
    if (m_count) m_count->setText(textOf("POSTBOX_COUNT_ALL", count));
    if (Node* none = element("no_mail")) none->setVisible(m_isKnown && m_posts.empty());
    PostDataManager::getInstance()->setCheckPostCount(count);
    fillList({.cell = {532, 66}, .visible = 3, .at = {54, 48}, .extra = 20}, m_posts,
             [this](const PostData& post) { return new PopupPostBoxDP(*this, post); });
}

// --- Taking

void PopupPostBox::itemReceive(int postId) {
    const PostData* post = firstOf(m_posts, [postId](const PostData& one) { return one.postId == postId; });
    if (!post || !m_asked.empty() || isLeaving()) return;
    if (post->rewardType == RewardType::chooseEquipment) return choose(*post);
    if (post->rewardType == RewardType::mercenary &&
        static_cast<int>(heroes().getInvenList().size()) >= heroes().getMaxInvenSlotCount())
        return tell(textOf("SCRIPT_MERC_LIMIT_INVEN"));
    if (PostDataManager::canGetAllPostRewardType(post->rewardType)) return take({*post});
    m_asked = {*post};
    KivoSendDataPost::sendGetPostData(*post);
}

void PopupPostBox::take(const std::vector<PostData>& posts) {
    std::vector<int> ids;
    for (const PostData& post : posts) {
        credit(post);
        ids.push_back(post.postId);
        std::erase_if(m_posts, [&](const PostData& one) { return one.postId == post.postId; });
    }
    KivoSendDataPost::sendGetPostData(ids);  // at once, or the next answer's totals would lack it
    openPopup(new PopupPostBoxReceive(posts), {.tag = Tag::post, .z = Z::screen});
    showPosts();
}

void PopupPostBox::taken(const PostTaken& news) {
    if (m_asked.empty()) return;
    const std::vector<PostData> posts = std::exchange(m_asked, {});
    std::erase_if(m_posts, [&](const PostData& one) { return one.postId == posts.front().postId; });
    openPopup(new PopupPostBoxReceive(posts, news), {.tag = Tag::post, .z = Z::screen});
    showPosts();
}

void PopupPostBox::choose(const PostData& post) {
    KivoSendDataPost::sendGetItemList(static_cast<int>(post.rewardValue), {this, [this, post](int) {
        openPopup(new PopupItemSelect({this, [this, post](int gear) {
            m_asked = {post};
            KivoSendDataPost::sendGetSelectItem(post.postId, gear, {this, [this, gear](int) {
                std::erase_if(m_posts, [this](const PostData& one) { return one.postId == m_asked.front().postId; });
                m_asked.clear();
                openPopup(new PopupEquipGet(gear));
                showPosts();
            }});
        }}));
    }});
}

void PopupPostBox::askForAll() { ask(textOf("POSTBOX_ALLRECEIVE_TEXT"), {this, &PopupPostBox::allReceive}); }

void PopupPostBox::allReceive() {
    if (!m_asked.empty() || isLeaving()) return;
    std::vector<PostData> posts;
    for (const PostData& post : m_posts)
        if (PostDataManager::canGetAllPostRewardType(post.rewardType)) posts.push_back(post);
    posts.empty() ? tell(textOf("DESC_POPUP_POST_CANT_ALL_RECEIVE")) : take(posts);
}

void PopupPostBox::removeMoviePostItem() {
    std::erase_if(m_posts, [](const PostData& one) { return one.postKind == PostData::kMovie; });
    showPosts();
}

static TourStop stop{"post", [] { return openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen}); }};
