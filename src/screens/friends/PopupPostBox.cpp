/*
 * Shows the player's letters as a list and carries out the taking of their rewards. News from the
 * server fills m_posts, and showPosts() redraws the box from it after each change. Rewards of the
 * simple kinds are credited here and reported at once through take(). For the others the letter
 * waits in m_asked until the server has answered, and while it waits no other letter can be taken.
 * A refusal empties m_asked and fetches the list anew. The rows hold no logic of taking; they pass
 * presses on to the box.
 */
#include "screens/friends/PopupPostBox.h"

#include <algorithm>
#include <iterator>

#include "commands/friends/KivoSendDataPost.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Value.h"
#include "map/effects/KivoEffectManager.h"
#include "screens/friends/PopupPostBoxReceive.h"
#include "screens/friends/PopupPostBoxReceiveAll.h"
#include "screens/friends/PostRewards.h"
#include "screens/gear/PopupEquipGet.h"
#include "screens/gear/PopupItemSelect.h"
#include "screens/heroes/GachaAnimation.h"
#include "screens/heroes/HeroCard.h"
#include "state/KivoUtilityTime.h"
#include "state/friends/tFriendInfo.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/shop/AdMobManager.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/RoomForRewards.h"
#include "ui/lists/PopupCell.h"

namespace act = engine::act;

namespace {

constexpr int kFlyingZ = 10;

PlayerMoney& player() { return *PlayerMoney::sharedData(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// Adds a reward to the player's figures before the server has answered. Only take() calls it, with
// types that canGetAllPostRewardType() allows; a type without a case here adds nothing.
void credit(const PostData& post) {
    const int amount = static_cast<int>(post.rewardValue);
    // Stops before a balance is touched, so the tickets' cast to unsigned never meets a negative
    // number.
    if (amount < 1) return;
    const auto tickets = [amount](unsigned held) { return held + static_cast<unsigned>(amount); };
    switch (post.rewardType) {
        using enum RewardType;
        case gold: player().addGold(post.rewardValue); break;
        case cash: player().addCash(amount); break;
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

// The others bring one thing, or a box.
bool isCounted(RewardType type) {
    // These three show an amount on their row as well. That does not let them be taken at once,
    // since itemReceive() asks canGetAllPostRewardType() alone.
    return PostDataManager::canGetAllPostRewardType(type) || type == RewardType::hearts || type == RewardType::medal ||
           type == RewardType::realTicket;
}

bool hasGoneBack(const PostData& post) {
    // A letter without an expiry never goes back; one with exactly 0 seconds left already has.
    return !post.expiry.empty() && KivoUtility::calcRemainTimeForSec(post.expiry) <= 0;
}

// Tells minutes below one hour, and days with hours from then on. 93600 seconds give 93600 / 86400
// = 1 day and 93600 / 3600 % 24 = 26 % 24 = 2 hours; 3599 seconds give 59 minutes. A time already
// past counts as 0 minutes.
std::string timeLeft(const PostData& post) {
    constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
    const int64_t left = KivoUtility::calcRemainTime(post.expiry);
    if (left < kHour) return textOf("POSTBOX_DP_MINUTE", static_cast<int>(std::max<int64_t>(0, left) / kMinute));
    return textOf("POSTBOX_DP_DAY_HOUR", static_cast<int>(left / kDay), static_cast<int>(left / kHour % 24));
}

// One row of the list, for a letter or an ad. It keeps its own copy of the letter, because the
// places in m_posts shift whenever one is dropped, and it finds the letter again by postId.
class PopupPostBoxDP : public PopupCell {
public:
    PopupPostBoxDP(PopupPostBox& box, const PostData& post)
        : PopupCell(&box, "UI_Resources_Q/Xml/post_list.xml"), m_box(&box), m_post(post) {}

    void createControl(UIResource* r) override {
        const bool isAd = m_post.postKind == PostData::kMovie;
        switch (hashStr(r->id)) {
            case hashStr("sp_bg"): addTexts(createSprite("sp_bg"), isAd); break;
            case hashStr("face_layer"): addSender(createSprite("face_layer"), isAd); break;
            case hashStr("item_layer"): addReward(createSprite("item_layer"), isAd); break;
            case hashStr("btn_receive"):
                if (!isAd)
                    addButton(r, textOf("POSTBOX_DP_RECEIVE"),
                              {m_box.get(), [this] { m_box->itemReceive(m_post.postId); }});
                break;
            case hashStr("btn_movie"):
                if (isAd) createSprite("btn_movie");
                break;
            case hashStr("btn_delete"):
                if (isAd)
                    addButton(
                        r, {m_box.get(), [box = m_box] {
                                // Captures the box and not this row: the list can be filled anew
                                // while the question is open, and the answer must not need a row
                                // that is gone.
                                ask(textOf("POSTBOX_AD_DP_DELETE"), {box.get(), [box] { box->removeMoviePostItem(); }});
                            }});
                break;
            default: createSprite(r->id.c_str());
        }
    }

private:
    // A letter of a hero tells who he is.
    std::string message() const {
        // In a hero's letter detail holds his index as text. An index the table does not know
        // gives a line with that number instead of the usual words.
        if (m_post.rewardType != RewardType::mercenary) return m_post.message;
        const int hero = engine::toInt(m_post.detail);
        return heroes().getMercenaryDataFromPlistByIdx(hero) ? postWords(m_post)
                                                             : translated("%d번 용병은 존재하지않습니다", hero);
    }

    std::string title() const {
        // A title of "0" counts as none. A hero's letter then gets a general title, and the others
        // stay without one.
        if (m_post.title != "0") return m_post.title;
        return m_post.rewardType == RewardType::mercenary ? textOf("SCRIPT_MERC_LIMIT_SLOT") : "";
    }

    void addTexts(Sprite* ground, bool isAd) {
        constexpr Color kTitle{40, 108, 10, 255}, kTime{180, 40, 20, 255};
        const float width = ground ? ground->size().width * 0.55f : 0;
        const TextLook line{.size = 12, .color = {67, 53, 33, 255}, .maxWidth = width, .anchor = {0, 0.5f}};
        const auto add = [&](const std::string& text, double y, Color color) {
            TextLook look = line;
            look.color = color;
            addText(ground, text, points(126, y), look);
        };
        // An ad uses the three lines for a fixed heading, its own title and its message. A letter
        // has title, message and the time left, so the last line is the only place where
        // timeLeft() is seen.
        add(isAd ? textOf("POSTBOX_AD_TITLE") : title(), 46, kTitle);
        add(isAd ? title() : message(), 29, line.color);
        isAd ? add(message(), 12, line.color)
             : add(textOf("POSTBOX_DP_REMAINTIME") + "  " + timeLeft(m_post), 12, kTime);
    }

    void addSender(Sprite* frame, bool isAd) {
        if (!frame) return;
        // Only gifts and items can show a photo, and only if the sender is neither 0 nor kNpc. The
        // rest get a drawn face. Either way the picture is 6 points narrower than the frame: 44 in
        // a frame of 50.
        const bool hasPhoto = m_post.rewardType == RewardType::friendGift || m_post.rewardType == RewardType::item;
        if (hasPhoto && m_post.sender != 0 && m_post.sender != tFriendInfo::kNpc)
            return void(put(UserPhotoManager::getInstance()->getUserPhoto(
                                m_post.sender, static_cast<int>(frame->size().width) - 6, false),
                            frame, part(0.5, 0.5)));
        Sprite* face = addPicture(
            frame, isAd ? "UI_Resources_Q/Image_Post/face_tei" : "UI_Resources_Q/Image_Post/face_coco", part(0.5, 0.5));
        KivoUtility::scaleToWidth(face, frame->size().width - 6);
    }

    void addReward(Sprite* place, bool isAd) {
        constexpr float kIcon = 32;
        const auto addAmount = [place](const std::string& text, double x, double y) {
            addText(place, text, part(x, y), {.size = 11, .maxWidth = 48, .z = 1});
        };
        const std::string amount = KivoUtility::getPriceString(m_post.rewardValue);
        // An ad with the zero reward type has nothing of its own to draw and gets a fixed picture.
        // An ad with another type is drawn like a letter.
        if (isAd && m_post.rewardType == RewardType{}) {
            addPicture(place, "UI_Resources_Q/Image_Post/ad_rewardcash", part(0.5, 0.5));
        } else if (m_post.rewardType == RewardType::friendGift) {
            // A gift brings two sums, so it gets two small rows in place of one large picture:
            // gold at 0.7 of the height and experience at 0.3.
            for (const auto& [icon, sum, y] :
                 {std::tuple{"icon_gold_1", amount, 0.7},
                  {"icon_exp_1", KivoUtility::getPriceString(m_post.rewardSecondValue), 0.3}}) {
                if (Sprite* picture =
                        addPicture(place, std::string("UI_Resources_Q/Image_Common/") + icon, part(0.2, y)))
                    KivoUtility::scaleToWidth(picture, 14);
                addText(place, sum, part(0.36, y), {.size = 10, .maxWidth = 32, .anchor = {0, 0.5f}});
            }
        } else {
            put(makePostPicture(m_post, kIcon), place, part(0.5, 0.6));
            // This type takes its number from rewardItemCount and not from rewardValue. Types that
            // isCounted() leaves out show no number.
            if (m_post.rewardType == RewardType::researchBoost)
                addAmount("x" + KivoUtility::getPriceString(m_post.rewardItemCount), 0.6, 0.17);
            else if (isCounted(m_post.rewardType)) addAmount(amount, 0.5, 0.17);
        }
    }

    const Weak<PopupPostBox> m_box;
    const PostData m_post;
};

// A hero who has come by post.
CommonPopup* welcome(const sMERCENARY& hero) {
    auto* popup = new CommonPopup(CommonPopup::kConfirm, CommonPopup::kWide);
    put(make<HeroCard>(hero), popup, part(0.5, 0.62))->setScale(0.62f);
    addText(popup, textOf("DESC_POPUP_POST_GET_16", hero.nickname), part(0.5, 0.29), {.size = 12});
    return openPopup(popup, {.tag = Tag::question, .z = Z::screen});
}

}  // namespace

PopupPostBox::PopupPostBox() {
    load("UI_Resources_Q/Xml/post.xml");
    setPositionCenter();
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // The news lists the letters the other way round, so they are copied from its end to its
    // beginning.
    news::hear<PostsArrived>({this, [this](const PostsArrived& arrived) {
                                  m_posts.assign(arrived.posts.rbegin(), arrived.posts.rend());
                                  // From here on an empty list means that there is no mail.
                                  // Before, it only meant that no answer had come.
                                  m_isKnown = true;
                                  showPosts();
                              }});
    news::hear<PostTaken>({this, &PopupPostBox::taken});
    news::hear<PostRefused>({this, [this] {
                                 // Without this the refused letter would stay in m_asked, and
                                 // itemReceive() would turn down every later press.
                                 m_asked.clear();
                                 KivoSendDataPost::sendPostData();  // what he has thought his may still lie there
                             }});
    news::hear<AdWatched>({this, [this](const AdWatched& ad) {
                               // Films watched for another purpose leave the list alone.
                               if (ad.kind == AdMobManager::kPostBox) removeMoviePostItem();
                           }});
    // Asked for last, when the listeners above are in place to hear the answer.
    KivoSendDataPost::sendPostData();
}

void PopupPostBox::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("no_mail"):
            // Made hidden, so that the notice does not flash up before the letters have come;
            // showPosts() decides about it later.
            addText(createSprite("no_mail", false), textOf("POSTBOX_EMPTY"), part(0.5, -0.3), {.size = 12});
            break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toBottom); }}, this); break;
        case hashStr("btn_able"):
            addButton(r, textOf("POSTBOX_ALLRECEIVE"), {this, &PopupPostBox::askForAll}, 11);
            break;
        case hashStr("sp_count"):
            if (Sprite* plate = createSprite("sp_count")) {
                m_count = addText(plate, "", part(0.5, 0.5), {.size = 11, .color = {255, 243, 220, 255}});
                addText(plate, textOf("POSTBOX_NOTICE"), part(1.08, 0.5), {.size = 11, .anchor = {0, 0.5f}});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

// Brings the count, the notice, the button for all and the rows into line with m_posts. It has to
// follow every change of m_posts, or the rows would offer letters that are gone.
void PopupPostBox::showPosts() {
    const int count = static_cast<int>(m_posts.size());
    if (m_count) m_count->setText(textOf("POSTBOX_COUNT_ALL", count));
    if (Node* none = element("no_mail")) none->setVisible(m_isKnown && m_posts.empty());
    if (auto* all = element<cUIButton>("btn_able")) all->setEnable(!m_posts.empty());
    PostDataManager::getInstance()->setCheckPostCount(count);
    fillList({.cell = {532, 65}, .visible = 4, .at = {54, 43}}, m_posts,
             [this](const PostData& post) { return new PopupPostBoxDP(*this, post); });
}

// --- Taking

// Their time has run out while he looked at them.
bool PopupPostBox::dropReturned() {
    // True means that letters were dropped, and the callers then stop. The list has changed under
    // the player's finger, so he has to press again, even if the letter he wanted is still there.
    if (std::erase_if(m_posts, [](const PostData& one) { return hasGoneBack(one); }) == 0) return false;
    showPosts();
    tell(textOf("POSTBOX_GONE_BACK"));
    return true;
}

// Decides how one letter is taken. Equipment to choose from goes to choose(), the simple kinds are
// taken on the spot, and the rest are sent to the server and finished in taken().
void PopupPostBox::itemReceive(int postId) {
    // Has to come before the search, since dropping letters moves the others and would leave post
    // pointing at the wrong one.
    if (dropReturned()) return;
    const PostData* post = firstOf(m_posts, [postId](const PostData& one) { return one.postId == postId; });
    // The letter may be gone, another may still wait for its answer, or the box may be on its way
    // out.
    if (!post || !m_asked.empty() || isLeaving()) return;
    if (post->rewardType == RewardType::chooseEquipment) return choose(*post);
    if (post->rewardType == RewardType::mercenary && heroes().isRosterFull())
        return tell(textOf("SCRIPT_MERC_LIMIT_INVEN"));
    if (PostDataManager::canGetAllPostRewardType(post->rewardType)) {
        // A copy, because take() erases the letter from m_posts and post would no longer point at
        // it when showTaken() needs it.
        const PostData taken = *post;
        take({taken});
        return showTaken(taken, {});
    }
    // Filled before the request goes out, so that taken() finds the letter however soon the answer
    // comes.
    m_asked = {*post};
    KivoSendDataPost::sendGetPostData(*post);
}

// Credits, drops and reports the letters in one go. The vector must be the caller's own copy, as
// drop() erases from m_posts while the loop runs.
void PopupPostBox::take(const std::vector<PostData>& posts) {
    std::vector<int> ids;
    for (const PostData& post : posts) {
        credit(post);
        ids.push_back(post.postId);
        drop(post);
    }
    KivoSendDataPost::sendGetPostData(ids);  // at once, or the next answer's totals would lack it
    showPosts();
}

// Here post must not refer into m_posts: erase_if moves later letters forward while it still
// compares with post.postId. Callers pass copies. An id that is not in the list changes nothing.
void PopupPostBox::drop(const PostData& post) {
    std::erase_if(m_posts, [&](const PostData& one) { return one.postId == post.postId; });
}

void PopupPostBox::taken(const PostTaken& news) {
    if (m_asked.empty()) return;
    // Copies the letter out and empties m_asked in one step, before anything is shown, so the next
    // letter can be asked for. News that comes while nothing is asked for was turned away above.
    const PostData post = std::exchange(m_asked, {}).front();
    drop(post);
    showPosts();
    showTaken(post, news);
}

void PopupPostBox::showTaken(const PostData& post, const PostTaken& news) {
    const bool isHero = post.rewardType == RewardType::mercenaryByIndex, isDrawn = news.code == PostTaken::kMercenary;
    if (!isHero && !isDrawn)
        return void(openPopup(new PopupPostBoxReceive(post, news), {.tag = Tag::post, .z = Z::screen}));
    // A drawn hero's index comes with the server's news, that of a hero named by the letter from
    // its rewardValue. An index the table does not know opens nothing.
    const sMERCENARY* hero =
        heroes().getMercenaryDataFromPlistByIdx(isDrawn ? news.value : static_cast<int>(post.rewardValue));
    if (!hero) return;
    if (isDrawn) {
        for (const int burst : {GachaAnimation::kBurst, GachaAnimation::kOneCard, GachaAnimation::kManyCards})
            KivoEffectManager::getInstance()->addKivoEffect(burst);
        return void(openPopup(new GachaAnimation({*hero}), {.tag = Tag::named}));
    }
    welcome(*hero);
}

// Goes through four steps: fetch the items, let the player pick, send his pick, show it. m_asked
// is filled only while an answer is awaited and not while the picker is open, so a player who
// picks nothing keeps his letter.
void PopupPostBox::choose(const PostData& post) {
    m_asked = {post};
    // The callbacks copy post, since the reference points into m_posts, which may be filled anew
    // before the answer comes.
    KivoSendDataPost::sendGetItemList(static_cast<int>(post.rewardValue), {this, [this, post](int) {
        m_asked.clear();
        openPopup(new PopupItemSelect({this, [this, post](int gear) {
            // Nothing was held while he was picking, so m_asked is looked at again. This also
            // ignores a second pick made before the first is answered.
            if (!m_asked.empty() || !hasRoomForRewards()) return;
            m_asked = {post};
            KivoSendDataPost::sendGetSelectItem(post.postId, gear, {this, [this, post, gear](int) {
                m_asked.clear();
                // The letter leaves the list only now that the server has answered.
                drop(post);
                showPosts();
                openPopup(new PopupEquipGet(gear), {.tag = Tag::named, .z = Z::alert});
            }});
        }}), {.tag = Tag::named, .z = Z::alert});
    }});
}

static bool comesAtOnce(const PostData& post) { return PostDataManager::canGetAllPostRewardType(post.rewardType); }

void PopupPostBox::askForAll() {
    // Looks before asking, so the player does not confirm something that cannot be done.
    if (std::ranges::none_of(m_posts, comesAtOnce)) return tell(textOf("DESC_POPUP_POST_CANT_ALL_RECEIVE"));
    ask(textOf("POSTBOX_ALLRECEIVE_TEXT"), {this, &PopupPostBox::allReceive});
}

void PopupPostBox::allReceive() {
    // Time has passed while the question stood open, so everything is checked anew. Letters that
    // ran out meanwhile stop the whole taking.
    if (!m_asked.empty() || isLeaving() || dropReturned()) return;
    std::vector<PostData> posts;
    // Copies the letters that need no answer; the others stay in the box and have to be taken one
    // by one.
    std::ranges::copy_if(m_posts, std::back_inserter(posts), comesAtOnce);
    if (posts.empty()) return tell(textOf("DESC_POPUP_POST_CANT_ALL_RECEIVE"));
    take(posts);
    openPopup(new PopupPostBoxReceiveAll(posts), {.tag = Tag::post, .z = Z::screen});
}

// Removes all ads together, both after a film and when the player deletes one of them.
void PopupPostBox::removeMoviePostItem() {
    std::erase_if(m_posts, [](const PostData& one) { return one.postKind == PostData::kMovie; });
    showPosts();
}

// It pops up in the middle, bounces, flies to the player's things and bursts.
void PopupPostBox::addEffectMtrl(RewardType type, int index) {
    constexpr float kApart = 0.5f;
    constexpr Point kTarget{80, 50};              // the layout has a basket there
    // Done before the picture is looked up, so the sync is requested even if nothing can fly.
    if (type == RewardType::realTicket) RealTicketDataManager::getInstance()->setNeedToSyncRealTicket(true);
    const char* picture = flyingPicture(type);
    Sprite* icon = picture ? addPicture(this, picture, part(0.5, 0.5), {0.5f, 0.5f}, kFlyingZ) : nullptr;
    if (!icon) return;
    // Between 20 and 39 points, to the left or the right at random, so that several icons do not
    // fall on one spot.
    const int side = engine::randomBetween(20, 39) * (engine::randomBetween(0, 1) ? 1 : -1);
    const Point drift{static_cast<float>(side), static_cast<float>(engine::randomBetween(-3, 0))};
    // The hop of 0.21 and the bounce of 0.52 seconds add up to the 0.73 of the drift, so both end
    // together. With the pause of 0.2 and the flight of 1 an icon needs 1.93 seconds; index 2
    // starts 1 second later and ends at 2.93.
    icon->run(act::sequence({act::delay(kApart * static_cast<float>(index)),
                             act::together({act::scaleTo(0.3f, icon->scale() * 0.6f), act::moveBy(0.73f, drift),
                                            act::sequence({act::easeOut(act::moveBy(0.21f, {0, 26}), 1.9f),
                                                           act::bounceOut(act::moveBy(0.52f, {0, -28}))})}),
                             act::delay(0.2f), act::moveTo(1, kTarget), act::call({this, [this](Node* arrived) {
                                 // The burst hangs on the box and not on the icon, which is
                                 // removed in the next step and would take it along.
                                 addStrip(this, "UI_Resources_Q/Image_Legacy/effect_b", {.columns = 6, .seconds = 0.07f, .loops = 1},
                                          points(arrived->position().x, arrived->position().y));
                             }}),
                             act::removeSelf()}));
}

static TourStop stop{"post", [] { return openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen}); }};
// Needs a hero with index 13 in the table.
static TourStop hero{"hero by post", [] { return welcome(*heroes().getMercenaryDataFromPlistByIdx(13)); }};
