/*
 * Draws one row of the mission window and sends what its buttons ask for. The constructors of
 * MissionRow bring daily and weekly tasks, point tasks and achievements into one form, and
 * createControl decides from the tab, isTaken, isDone and isAllClear which elements of the shared
 * layout appear. The row is a copy that the buttons do not change; a new state shows when the
 * panel rebuilds its list.
 */
#include "screens/quests/PannelDWMQuestDP.h"

#include <algorithm>

#include "commands/quests/KivoSendDataQuest.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Widget.h"
#include "screens/dialogs/Offers.h"
#include "screens/quests/GoTo.h"
#include "screens/quests/PannelDWMQuest.h"
#include "state/Cost.h"
#include "state/items/RewardPostData.h"
#include "ui/Bubble.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kAllOfDay = 1000, kAllOfWeek = 0;  // the names of the rewards for all
constexpr int kPoints = -1;                       // a reward, beside those of the server

// Points are no reward type of the server, so they are caught before the lookup of pictures.
const char* iconOf(int reward) {
    return reward == kPoints ? "UI_Resources_Q/Image_Quest/icon_key"
                             : rewardPicture(RewardType{reward}, RewardPicture::small);
}

}  // namespace

MissionRow::MissionRow(const DWMQuestData& quest)
    : tab(quest.period),
      index(quest.quest_index),
      kind(quest.kind),
      target(quest.target),
      goal(quest.goal),
      progress(quest.progress),
      price(quest.clear_price),
      isAllClear(quest.kind == -1),
      isTaken(quest.reward_taken),
      rewards(quest.rewards) {
    // A reward for all has kind -1, under which no name is looked up: a daily one is named by
    // 1000, a weekly one by 0. This runs in the body because nameIt reads kind and target.
    nameIt(!isAllClear ? kind : tab == missionDaily ? kAllOfDay : kAllOfWeek);
}

MissionRow::MissionRow(const NewDailyQuestProgressData& quest)
    : tab(missionPoints),
      index(quest.quest_id),
      kind(quest.kind),
      target(quest.target),
      goal(quest.goal),
      progress(quest.progress),
      isTaken(quest.isTaken()) {
    // Types and values are parallel lists. If their lengths differ, no reward is shown, not even
    // the points; if they match, the points come last, so two rewards and 20 points make three
    // entries.
    if (quest.reward_types.size() == quest.reward_values.size()) {
        for (size_t i = 0; i < quest.reward_types.size(); ++i)
            rewards.push_back({quest.reward_types[i], quest.reward_values[i]});
        if (quest.quest_points > 0) rewards.push_back({kPoints, quest.quest_points});
    }
    nameIt(kind);
}

void MissionRow::nameIt(int nameKind) {
    // Tasks to make something share one name under target 0, whatever the recipe; the recipe's own
    // name is put before the subject below.
    const auto* name = DWMQuestManager::getInstance()->getDWMInfoData(nameKind, kind == questMake ? 0 : target);
    // Without an entry the title, subject and tip stay empty, and the row still works.
    if (!name) return;
    title = name->quest_name;
    subject = name->quest_subject;
    tip = name->explain;
    const RecipeData* recipe = kind == questMake ? RecipeManager::getInstance()->getItemByID(target) : nullptr;
    if (recipe) subject = recipe->name + " " + subject;
}

MissionRow::MissionRow(const DWMAchieveData& achievement)
    : tab(achievements),
      index(achievement.index),
      kind(achievement.achieve_kind),
      target(achievement.achieve_target),
      goal(achievement.achieve_value),
      progress(achievement.progress),
      isTaken(achievement.rewarded),
      title(achievement.title),
      subject(achievement.description) {
    // Empty slots are dropped and the rest move up, so addReward fills its places from the first
    // without gaps. The texts come with the achievement, which is why nameIt is not called.
    std::copy_if(achievement.rewards.begin(), achievement.rewards.end(), std::back_inserter(rewards),
                 [](const auto& reward) { return reward.reward_type != 0 && reward.reward_value != 0; });
}

PannelDWMQuestDP::PannelDWMQuestDP(PannelDWMQuest& panel, MissionRow row)
    : PopupCell(&panel, "UI_Resources_Q/Xml/mission_list.xml"), m_row(std::move(row)) {}

void PannelDWMQuestDP::createControl(UIResource* r) {
    // Open means neither done nor taken. Together with those two states it decides which buttons a
    // row gets.
    const bool isAchievement = m_row.tab == achievements, isOpen = !m_row.isTaken && !m_row.isDone();
    switch (hashStr(r->name())) {
        case hashStr("bg"): {
            Sprite* ground = createSprite("bg");
            if (m_row.isAllClear && ground)
                KivoUtility::initSpriteWithFile(ground, "UI_Resources_Q/Image_Quest/pn_quest2");
            addNames(ground);
            break;
        }
        case hashStr("sp_num"):
        case hashStr("sp_num_a"):
            // The layout holds two places for the progress; achievements use sp_num_a, other rows
            // sp_num, and the unused one is not created.
            if ((r->id == "sp_num_a") == isAchievement) {
                constexpr int kTwoLines = 9999;
                constexpr size_t kWide = 6;  // letters
                // Progress beyond the goal is cut off for display: 12 of 10 reads as 10 of 10. The
                // choice of two lines goes by the uncut number, so 12000 of 10000 is split
                // although 10000 is shown.
                const int done = std::min(m_row.progress, m_row.goal);
                const std::string progress = m_row.progress > kTwoLines ? KivoUtility::getPriceString(done) + " /\n" +
                                                                              KivoUtility::getPriceString(m_row.goal)
                                                                        : KivoUtility::progressText(done, m_row.goal);
                addText(
                    createSprite(r->id.c_str()), progress, part(0.5, 0.5),
                    {.size = progress.size() <= kWide ? 12.f : 9.5f, .color = {254, 237, 195, 255}, .maxWidth = 44});
            }
            break;
        case hashStr("sp_reward"): addReward(r); break;
        case hashStr("reward_able"):
            if (!m_row.isTaken && m_row.isDone())
                addButton(r, textOf(m_row.isAllClear ? "PANNELDWMQUESTDP_ALLCLEAR_BTN" : "PANNELDWMQUESTDP_REWARD_BTN"),
                          {this, &PannelDWMQuestDP::onBtnReceiveReward}, 12);
            break;
        case hashStr("reward_unable"):
            // Only for rows that have no button to finish or to go; the other open rows use that
            // room for those.
            if (isOpen && (isAchievement || m_row.isAllClear))
                addText(createSprite(r->id.c_str()), textOf("PANNELDWMQUESTDP_REWARD_BTN"), part(0.5, 0.5),
                        {.color = {255, 243, 220, 255}});
            break;
        case hashStr("clear_immediately"):
            // Only single tasks of the day or the week can be finished for cash; point tasks bring
            // no price with them.
            if (isOpen && !isAchievement && !m_row.isAllClear && m_row.tab != missionPoints)
                if (Node* button = addButton(r, {this, &PannelDWMQuestDP::onBtnClearImmediately}))
                    addCost(button, {Currency::cash, m_row.price}, part(0.5, 0.55), {.size = 11});
            break;
        case hashStr("go_immediately"):
            if (!isOpen || isAchievement || m_row.isAllClear) break;
            // Each open task gets one of the two buttons here, so a kind that goTo cannot serve at
            // least explains itself.
            if (canGoTo(m_row.kind))
                addButton(r, textOf("PANNELDWMQUESTDP_QUICK_GO"), {this, &PannelDWMQuestDP::onBtnGoImmediately}, 12);
            else
                addButton(r, textOf("PANNELDWMQUESTDP_TIP"), {this, &PannelDWMQuestDP::toggleTip}, 12);
            break;
        case hashStr("cover_clear"):
        case hashStr("sp_complete"):
            if (Node* node = m_row.isTaken ? createSprite(r->id.c_str()) : nullptr) node->setZ(3);
            break;
        default: createSprite(r->id.c_str());
    }
}

void PannelDWMQuestDP::addNames(Sprite* ground) {
    // Achievements have no buttons to finish or go, so their texts may run wider.
    const float widest = m_row.tab == achievements ? 219 : 160;
    addText(ground, m_row.title, points(9.5, 34),
            {.size = 12, .color = {67, 53, 33, 255}, .maxWidth = widest, .anchor = {0, 0.5f}});
    addText(ground, m_row.subject, points(9.5, 16),
            {.size = 10, .color = {138, 84, 48, 255}, .maxWidth = widest, .anchor = {0, 0.5f}});
}

void PannelDWMQuestDP::addReward(UIResource* r) {
    // The number of the element picks the reward. Past the end of the list there is none, and the
    // place is not created.
    const DWMQuestRewardData* reward = at(m_row.rewards, r->number());
    Sprite* place = reward ? createSprite(r->id.c_str()) : nullptr;
    if (!place) return;
    if (const char* icon = iconOf(reward->reward_type))
        if (Sprite* picture = addPicture(place, icon, part(0.5, 0.62))) picture->setScale(0.9f);
    addText(place, KivoUtility::getPriceString(reward->reward_value), part(0.5, 0.18),
            {.size = 10, .maxWidth = place->size().width});
}

void PannelDWMQuestDP::toggleTip(engine::Widget* key) {
    // A second press takes the tip away. m_tip is not reset here, so showing it again depends on
    // m_tip turning null along with the node.
    if (m_tip) return m_tip->removeFromParent();
    Sprite* tip = addPicture(popup(), "UI_Resources_Q/Image_Care/balloon_017.png", points(0, 0), {0.5f, 0}, Z::top);
    if (!tip) return;
    m_tip = tip;
    addText(tip, m_row.tip, part(0.5, 0.6),
            {.size = 11, .color = {64, 41, 28, 255}, .box = {tip->size().width * 0.95f, tip->size().height}});
    // The tip hangs on the popup, not on the row, and starts at 0, 0; this ties it to the button
    // pressed.
    followMark(tip, key);
}

void PannelDWMQuestDP::onBtnReceiveReward() {
    // Tested first, because such a row also carries the daily or weekly tab. It is claimed by its
    // period, the others by their index.
    if (m_row.isAllClear)
        KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kTakeAllClear, m_row.tab);
    else if (m_row.tab == achievements)
        KivoSendDataQuest::callAchievementReward(m_row.index);
    else if (m_row.tab == missionPoints)
        KivoSendDataQuest::callNewDailyQuestUpdate(KivoSendDataQuest::kTakePoints, m_row.index);
    else
        KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kTakeReward, m_row.index);
}

void PannelDWMQuestDP::onBtnClearImmediately() {
    const Cost price{Currency::cash, m_row.price};
    // Checked before asking, so that nobody confirms a price he cannot pay.
    if (!price.canPay()) return offerMoney(price.currency);
    ask(textOf("PANNELDWMQUESTDP_FINISH", m_row.title),
        {popup(),
         [index = m_row.index] { KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kFinishForCash, index); }})
        ->setCostBar(price);
}

void PannelDWMQuestDP::onBtnGoImmediately() {
    auto* panel = dynamic_cast<PannelDWMQuest*>(popup());
    // The panel goes first to clear the way for what goTo opens. m_row is read after that, so the
    // row must outlive the call to close.
    if (panel) panel->close();
    goTo(m_row.kind, m_row.target);
}
