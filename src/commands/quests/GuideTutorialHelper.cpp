/*
 * Turns what the player does into progress through the guided tutorials and hands out the
 * chapters' rewards. The constructor listens to the game's news; each item goes through learn(),
 * which asks GuideTutorialManager whether the running tutorial wants that lesson and has
 * setProgressStep() report new progress. A reward starts in runRewardPopup(), which keeps the
 * continuation in m_next until the server has answered. Then rewarded() runs it, takeReward()
 * hands it to the manager after a new level, or notRewarded() drops it and restores the old step.
 */
#include "commands/quests/GuideTutorialHelper.h"

#include "commands/KivoCallBack.h"
#include "core/News.h"
#include "data/Player.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/TutorialDataManager.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "network/PlayerRequest.h"
#include "network/Reply.h"
#include "platform/TrackingSDK.h"
#include "state/KivoGameData.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/levels/LevelUpManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/HeroNews.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/StaffNews.h"
#include "ui/MadeInCode.h"
#include "ui/Portrait.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

// Asks the manager first, so a deed done outside its lesson changes nothing and returns false.
bool GuideTutorialHelper::learn(int learned) {
    GuideTutorialManager* tutorial = GuideTutorialManager::getInstance();
    if (!tutorial->asksFor(learned)) return false;
    // Progress only rises here: a deed that is repeated, or belongs to an earlier step, sends no
    // request, yet the running tutorial still gets its answer below.
    if (m_progress < learned) setProgressStep(learned, 0);
    tutorial->noteAnswer(learned);
    return true;
}

// Ties a kind of news to a lesson at compile time, so the listener captures nothing and looks up
// the instance when the news arrives. The manager moves on only if learn() has accepted the deed.
template <class News, int learned>
void GuideTutorialHelper::hear() {
    news::hear<News>([](const News&) {
        if (getInstance()->learn(learned)) GuideTutorialManager::getInstance()->answered(learned);
    });
}

// Furniture is listened for twice, as oven and as stand. The listeners don't look into the news;
// asksFor() in learn() decides which of the two lessons a purchase counts for.
GuideTutorialHelper::GuideTutorialHelper() {
    hear<MaterialSown, Learned::planted>();
    hear<MaterialHarvested, Learned::harvested>();
    hear<RecipeBegun, Learned::baking>();
    hear<BatchHurried, Learned::hurried>();
    hear<GoodsTaken, Learned::breadTaken>();
    hear<GoodsDisplayed, Learned::displayed>();
    hear<FurnitureBought, Learned::ovenBought>();
    hear<ClerkHired, Learned::clerkHired>();
    hear<RecipeLearned, Learned::recipeLearned>();
    hear<FurnitureBought, Learned::standBought>();
    hear<SaleOffered, Learned::offered>();
    hear<OrderPacked, Learned::boxPacked>();
    // She waits until it is celebrated, but he may close the board before that.
    news::hear<OrderPaid>([](const OrderPaid&) { getInstance()->learn(Learned::orders); });
    // If the payment has already been recorded, learn() finds the progress high enough and sends
    // nothing again, but answered() is still called from here.
    hear<OrderCelebrated, Learned::orders>();
    hear<HeroesDrawn, Learned::heroDrawn>();
    hear<HeroPlaced, Learned::recruiting>();
    hear<AttackBegun, Learned::battle>();
    hear<HeroFed, Learned::all>();
}

// Drops the continuation too, or a step that waited for one player's reward could run for the
// next.
void GuideTutorialHelper::forget() {
    m_progress = 0;
    m_next = {};
}

void GuideTutorialHelper::init() { m_progress = KivoGameData::sharedData()->getGuideTutorialStep(); }

bool GuideTutorialHelper::isComplete() const {
    return m_progress == Learned::all;
}

// Empties m_next while handing it over, so the same continuation can't be run twice.
Callback<> GuideTutorialManager::takeReward() { return GuideTutorialHelper::getInstance()->takeRwdCallBack(); }

// Relies on the order of the Learned values: later steps must stay greater than stand.
bool player::hasLearnedFirst() { return GuideTutorialHelper::getInstance()->getProgressStep() >= Learned::stand; }

namespace {

// Names an event only for the steps that close a chapter. For the others it returns null, and
// setProgressStep() reports no such event.
const char* eventOf(int progress) {
    switch (progress) {
        case Learned::stall: return "KioskGuideTutorialComplete";
        case Learned::orders: return "FournitureGuideTutorialComplete";
        case Learned::recruiting: return "MercenaryGuideTutorialComplete";
        case Learned::battle: return "BattleZoneGuideTutorialComplete";
        case Learned::gear: return "EquipmentGuideTutorialComplete";
        case Learned::storage: return "PackcenterGuideTutorialComplete";
        case Learned::all: return "EnchantGuideTutorialComplete";
        default: return nullptr;
    }
}

}  // namespace

// Changes the local step at once, before the server answers. Both copies, m_progress and the one
// in KivoGameData, must change together, because init() reads the second into the first.
void GuideTutorialHelper::setProgressStep(int progress, int reward) {
    KivoGameData* player = KivoGameData::sharedData();
    const int before = player->getGuideTutorialStep();
    m_progress = progress;
    player->setGuideTutorialStep(progress);

    // These values go out when there is no reward or its row isn't found. Type 2 is experience, as
    // in showReward(), so a plain step is sent as {progress, 2, 0}.
    int type = 2, value = 0;
    if (const TutorialData* row = reward ? TutorialDataManager::getInstance()->getItemByIdx(reward) : nullptr) {
        type = row->reward_type, value = row->reward_value;
        TrackingSDK::getInstance()->setAdjustEvent("Tutorialcomplete", reward);
        TrackingSDK::getInstance()->setFacebookTutorialComplete(reward);
    }
    if (const char* event = eventOf(progress)) TrackingSDK::getInstance()->setAdjustEvent(event, "");

    PlayerRequest r("set_tutorial", Procedure::user, {progress, type, value});
    // Only a step with a waiting continuation is taken back on refusal. The old step is captured
    // by value, since both stored copies already hold the new one.
    if (m_next) r.refused({player, [before] { getInstance()->notRewarded(before); }});
    // Success leads to rewarded() for plain steps as well as for those with a reward.
    r.send([](int code, Reply* reply) {
        if (code == 0) getInstance()->rewarded(reply);
        else tell(translated("가이드 튜토리얼 갱신 에러: %d", code));
    });
}

// A level that the reward brings is announced before the tutorial goes on.
void GuideTutorialHelper::rewarded(Reply* reply) {
    KivoCallBack::updateUserData(reply);
    // The continuation stays in m_next here, for takeReward() to fetch once the new level has been
    // shown.
    if (LevelUpManager::getInstance()->getM_bLevelUp()) return GuideTutorialManager::getInstance()->pause();
    takeRwdCallBack()();
}

// The chapter is not over without its reward: its end comes again with the next one that would start. Until then the
// shop is the player's.
void GuideTutorialHelper::notRewarded(int before) {
    // Cleared first, so that the next chapter can't start from a reward that was refused.
    m_next = {};
    m_progress = before;
    KivoGameData::sharedData()->setGuideTutorialStep(before);
    GuideTutorialManager::getInstance()->purgeManager();
}

namespace {

// What the chapter was about, what it brings, and the thanks of the one whom it has helped.
void showReward(CommonAlertPopup* popup, const TutorialData& row) {
    constexpr int kGoldPile = 1315, kStarPile = 1320, kExperience = 2;
    constexpr Color kBlack{0, 0, 0, 255}, kWhite{255, 255, 255, 255};
    std::string thanks;
    // Empty lines are skipped, and the break goes before every line but the first: "A", "", "B"
    // becomes "A\nB".
    for (const std::string& line : row.rwd_ment)
        if (!line.empty()) thanks += (thanks.empty() ? "" : "\n") + line;
    Node* speech = popup->createSprite("layer_ment");
    if (speech)
        addText(speech, thanks, part(0.5, 0.55),
                {.size = 13, .color = {119, 96, 67, 255}, .box = {speech->size().width - 20, 0}});
    addText(popup, row.story_title, points(175.5, 291.5), {.size = 16, .color = kWhite, .maxWidth = 250, .z = 1});
    addPortrait(popup->createSprite("layer_npc"), row.npc_no);
    addText(popup, row.npc_name, points(61.75, 206),
            {.size = 11, .color = kBlack, .outline = 2, .outlineColor = kWhite, .z = 1});
    auto* pile = make<CkivoCharacter>();
    // Any type other than experience is shown as a pile of gold.
    pile->readyToRender(0, row.reward_type == kExperience ? kStarPile : kGoldPile, false);
    put(pile, popup, part(0.43, 0.4), {0.5f, 0.5f}, 1);
    addText(popup, std::to_string(row.reward_value), part(0.5, 0.33), {.size = 18, .z = 1});
}

}  // namespace

// Only shows the window: nothing is recorded or sent until its button is pressed. The button's
// action copies its values because it runs long after this method has returned.
void GuideTutorialHelper::runRewardPopup(int progress, int reward, Callback<> next) {
    const TutorialData* row = TutorialDataManager::getInstance()->getItemByIdx(reward);
    const auto take = [this, progress, reward, next] {
        // Must come before setProgressStep(), which looks at m_next to decide whether a refusal is
        // to be undone.
        m_next = next;
        setProgressStep(progress, reward);
    };
    auto* popup = CommonAlertPopup::create("UI_Resources_Q/Xml/quest_complete.xml")
                      ->setPositiveButton({next.target(), take})
                      ->show(nullptr, Z::top);
    // Without a row the window still opens with its button, so the tutorial can go on.
    if (row) showReward(popup, *row);
}

// Opens the window with row 1 and no continuation. As runRewardPopup() returns nothing, the window
// is then found by its tag in the running scene.
static TourStop stop{"reward of a lesson", []() -> Node* {
                         GuideTutorialHelper::getInstance()->runRewardPopup(Learned::farm, 1, {});
                         return engine::runningScene()->child(CommonAlertPopup::kTag);
                     }};
