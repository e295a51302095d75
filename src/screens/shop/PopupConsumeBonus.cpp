/*
 * Shows the three steps of a spending event with their rewards, what was spent and the time left.
 * The layout creates the rows and labels first; `setButtonState` and `setLockState` then fill them
 * from the shared event data and can be called again whenever that changes. The countdown drives
 * `showTime`, which redraws both when the time is up.
 */
#include "screens/shop/PopupConsumeBonus.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/shop/VIPSystemManager.h"
#include "engine/Sprite.h"
#include "network/KivoSendData.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerOffers.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

VIPSystemManager& event() { return *VIPSystemManager::getInstance(); }

// Locked by the player's flag or by time; the second in which the event ends already counts as
// locked.
bool isLocked() {
    return PlayerOffers::sharedData()->getm_bConsumeBonusLock() == 1 ||
           KivoUtility::getCurrentTimeSecond() >= event().eventEndTime;
}

}  // namespace

// The order matters: buttons and lock look up elements that only exist once the layout is loaded.
PopupConsumeBonus::PopupConsumeBonus() {
    load("UI_Resources_Q/Xml/cashbonus.xml");
    setButtonState();
    setLockState();
    m_left.run(this, event().eventEndTime, &PopupConsumeBonus::showTime);
}

void PopupConsumeBonus::createControl(UIResource* r) {
    // Positions in a step's four reward numbers: the gold is at 0, the furniture at 3.
    enum { kGold, kFurniture = 3 };
    constexpr Color kCream{255, 243, 220, 255};
    const int step = r->number();
    // May be null, as it is asked for every element, also for those that belong to no step. The
    // gold then reads 0 and the furniture box stays empty.
    const std::array<int, 4>* rewards = event().getRewardByIndex(step);
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("usecash"):
            m_spent = addText(createSprite(r->id.c_str()), "", part(0.55, 0.5), {.size = 15, .color = kCream});
            break;
        case hashStr("timer"):
            m_time = addText(createSprite(r->id.c_str()), "", part(0.5, 0.5),
                             {.size = 11, .color = kCream, .maxWidth = 180});
            break;
        case hashStr("step"):
            addText(createSprite(r->id.c_str()), textOf("DESC_CONSUMEBONUS_02", event().getUsedCashByIndex(step)),
                    part(0.03, 0.5), {.size = 12, .maxWidth = 130, .anchor = {0, 0.5f}});
            break;
        case hashStr("rewardcashbox"):
            addText(createSprite(r->id.c_str()), KivoUtility::getPriceString(rewards ? (*rewards)[kGold] : 0),
                    part(0.9, 0.5), {.size = 12, .color = kCream, .anchor = {1, 0.5f}});
            break;
        case hashStr("rewardfurbox"): {
            Sprite* box = createSprite(r->id.c_str());
            if (rewards)
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Furniture",
                                                      MakeStr("FurnitureIcon%d.png", (*rewards)[kFurniture]), {40, 40},
                                                      {0.5f, 0.5f}),
                    box, part(0.5, 0.5));
            break;
        }
        case hashStr("lock_gauge"): m_charged = Gauge(createSprite(r->id.c_str())); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupConsumeBonus::setButtonState() {
    constexpr const char* kImages[] = {"cashbonus_btn1", "cashbonus_btn2", "cashbonus_btn3"};
    constexpr double kAt = 0.87;
    // While locked, the cash spent is shown as 0, whatever the event data says.
    if (m_spent) m_spent->setText(KivoUtility::getPriceString(isLocked() ? 0 : event().consumedCash));
    for (size_t i = 0; i < m_buttons.size(); ++i) {
        Node* row = element(MakeStr("step%d", static_cast<int>(i)));
        const int state = event().stepStates[i];
        const bool canTake = state == VIPSystemManager::kReached && !isLocked();
        // The state is the index of the picture, so it must stay within the three. A step that was
        // reached but cannot be taken because of the lock borrows the locked picture.
        const std::string image =
            std::string("UI_Resources_Q/Image_UI_Cashbonus/") +
            kImages[state == VIPSystemManager::kReached && !canTake ? VIPSystemManager::kLocked : state];
        // Each call builds the buttons anew, so the old one has to leave its row first or they
        // would pile up.
        if (m_buttons[i]) m_buttons[i]->removeFromParent();
        // Only a reward that can be taken becomes a real button; otherwise the same place holds a
        // plain picture that takes no taps.
        m_buttons[i] = canTake ? addPictureButton(row, image, "", part(kAt, 0.5), {this, [this, i] { onBtnReward(i); }})
                               : static_cast<Node*>(addPicture(row, image, part(kAt, 0.5)));
    }
}

void PopupConsumeBonus::setLockState() {
    // The four parts of the lock appear and vanish together, over the same rows.
    for (const char* id : {"lock", "lock_back", "lock_gauge", "lock_icon"})
        if (Node* part = element(id)) part->setVisible(isLocked());
    m_charged.show(event().progressCount, KivoRuleData::sharedData()->m_resetChargingCash);
}

void PopupConsumeBonus::showTime(int64_t left) {
    constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
    // 183845 seconds read as 2 days, 3 hours and 4 minutes; the seconds left over are not shown.
    // While locked, all three are 0.
    const int seconds = isLocked() ? 0 : static_cast<int>(left);
    if (m_time)
        m_time->setText(textOf("DESC_CONSUMEBONUS_01", seconds / kDay, seconds / kHour % 24, seconds / kMinute % 60));
    // At the end the event has become locked by time, so buttons and lock are drawn again to show
    // it.
    if (left > 0) return;
    setButtonState();
    setLockState();
}

// The server knows which one is next.
void PopupConsumeBonus::onBtnReward(size_t step) {
    KivoSendData::callConsumeBonusReward();
    // Marked as taken without waiting for the answer, so the redraw removes the button and it
    // cannot be tapped twice.
    event().stepStates[step] = VIPSystemManager::kTaken;
    setButtonState();
}

static TourStop stop{"spending bonus", [] {
                         constexpr int kDays = 3 * 86400;
                         // Changes the shared event data: three days left and 320 spent.
                         event().eventEndTime = KivoUtility::getCurrentTimeSecond() + kDays;
                         event().consumedCash = 320;
                         event().setSteps(320, 1);
                         return openPopup(new PopupConsumeBonus, {.tag = PopupConsumeBonus::kTag});
                     }};
