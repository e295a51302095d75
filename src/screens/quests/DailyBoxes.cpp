/*
 * Draws the gauge of the day's points with its reward boxes, and answers taps on them. Everything
 * is built once in the constructor from what DWMQuestManager holds; a tap asks the manager again,
 * so the answer follows the current points. Depending on these, a box gives a notice, shows its
 * contents in a bubble, or sends a request to open it.
 */
#include "screens/quests/DailyBoxes.h"

#include "commands/quests/KivoSendDataQuest.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "screens/friends/PostRewards.h"
#include "screens/quests/PopupNewDailyStepReward.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/Buttons.h"
#include "ui/Gauge.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Quest/";
constexpr float kLeft = 43, kGround = 236.5f;

DWMQuestManager& missions() { return *DWMQuestManager::getInstance(); }

}  // namespace

// Having the panel's size lets this node use the same coordinates as the panel. Without the
// gauge's picture there is nothing to stand on, so no boxes are made either.
DailyBoxes::DailyBoxes(UIBasePopup* panel) {
    setSize(panel->size());
    Sprite* gauge = addPicture(this, std::string(kFolder) + "gauge_quest_empty", points(kLeft, kGround), {0, 0});
    if (!gauge) return;
    Gauge(addPicture(gauge, std::string(kFolder) + "gauge_quest_full", points(0, 0), {0, 0}))
        .show(missions().getNewDailyQuestPoint(), missions().getNewDailyQuestMaxPoint());
    for (const NewDailyQuestStepRwdData& box : missions().newDailySteps()) addBox(panel, gauge, box);
}

void DailyBoxes::addBox(UIBasePopup* panel, Node* gauge, const NewDailyQuestStepRwdData& box) {
    constexpr int kWithNumber = 50;
    constexpr double kAbove = 25;
    // Boxes are opened in order, so one number, the last step opened, tells the state of them all.
    const bool isOpened = box.step <= missions().getNewDailyQuestRwdGet();
    const bool isNext = box.step == missions().getNewDailyQuestRwdGet() + 1 && missions().isHaveOpenBox();
    // A box stands where the gauge will be when its points are reached: 50 of 100 points on a
    // gauge 240 wide gives 120.
    const double x = gauge->size().width * box.point / missions().getNewDailyQuestMaxPoint();
    if (isNext) addGlow(gauge, points(x, kAbove));
    // x counts from the gauge's left end, but the bubble is added to this node, so the gauge's own
    // place has to be added.
    const Point at{kLeft + static_cast<float>(x), kGround};
    cUIButtonAction* button =
        panel->addPictureButton(gauge, MakeStr(isOpened ? "%sbox_quest%d_2" : "%sbox_quest%d", kFolder, box.step), "",
                                points(x, kAbove), {this, [this, step = box.step, at] { onBtnBox(step, at); }});
    if (!button) return;
    button->setMinTouchSize(kWithNumber);
    addText(button, std::to_string(box.point), part(0.5, -0.3), {.size = 12});
}

// The order of the checks matters. Too few points shows the contents, even if earlier boxes are
// still closed. With step 1 opened and points enough for step 3, a tap on 3 gives a notice,
// because 2 comes first; a tap on 2 sends the request.
void DailyBoxes::onBtnBox(int step, Point at) {
    const NewDailyQuestStepRwdData* box = missions().getNewDailyQuestStepRwdDataByStep(step);
    const int opened = missions().getNewDailyQuestRwdGet();
    if (!box) return;
    if (step <= opened) return tell(textOf("STR_NEW_DAILY_REWARDS_02"));
    if (missions().getNewDailyQuestPoint() < box->point) return showRewards(*box, at);
    if (step > opened + 1) return tell(textOf("STR_NEW_DAILY_REWARDS_03"));
    KivoSendDataQuest::callNewDailyQuestUpdate(KivoSendDataQuest::kOpenBox, step);
}

void DailyBoxes::showRewards(const NewDailyQuestStepRwdData& box, Point at) {
    constexpr double kLine = 24;
    // Has to be read before the old bubble is dropped. A second tap on the same box only closes
    // the bubble; a tap on another box replaces it.
    const bool wasShown = m_rewards && m_shown == box.step;
    if (m_rewards) m_rewards->removeFromParent();
    m_rewards = nullptr;
    if (wasShown) return;
    m_shown = box.step;
    Sprite* bubble =
        addPicture(this, std::string(kFolder) + "balloon_quest", points(at.x, at.y - 12), {0.5f, 1}, Z::popup);
    if (!bubble) return;
    m_rewards = bubble;
    const float width = bubble->size().width;
    addText(bubble, textOf("STR_NEW_DAILY_REWARDS_01"), part(0.5, 0.84), {.size = 12, .maxWidth = width - 12});
    // The rows go downwards from 62% of the height: a bubble 100 high has them at 62, 38 and 14.
    // The bubble does not grow with the number of rewards.
    double y = bubble->size().height * 0.62;
    for (const NewDailyQuestStepReward& reward : box.rewards) {
        PopupNewDailyStepReward::addIcon(bubble, reward, points(width * 0.24, y), 20);
        addText(bubble, KivoUtility::getPriceString(reward.amount), points(width * 0.88, y), {.anchor = {1, 0.5f}});
        y -= kLine;
    }
}
