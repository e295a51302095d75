// The answers about notices, push messages, the clock and action points, and small reports.
#include <algorithm>
#include <cstdlib>

#include "commands/KivoCallBack.h"
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/shop/DailyBonusDataManager.h"
#include "scene/cPatchManager.h"
#include "screens/notices/GameSceneNotice.h"
#include "screens/shop/PopupLevelEvent.h"
#include "state/KivoGameData.h"
#include "state/NoticeDataManager.h"
#include "state/PlayerNews.h"
#include "state/items/PostDataManager.h"
#include "ui/Popups.h"

namespace {

// Handles the server's answers about notices, push settings, the clock, action points and daily
// attendance. Data goes to the manager or player field that keeps it, and the screens follow
// through news, a popup or a live notice. For the clock and the action points the order matters:
// the time is stored first, and only then is the timer created or the points checked against it.
KivoGameData& player() { return *KivoGameData::sharedData(); }

// "#RRGGBB".
Color colorOf(const std::string& text) {
    // "#FF8000" gives 255, 128 and 0. A part beyond the end of the text becomes 255, so an empty
    // text gives white. The length check also keeps substr from throwing on a short text.
    const auto part = [&](size_t at) {
        return static_cast<uint8_t>(at < text.size() ? std::strtol(text.substr(at, 2).c_str(), nullptr, 16) : 255);
    };
    return {part(1), part(3), part(5), 255};
}

}  // namespace

// --- Notices

void KivoCallBackUser::callBackGetNoticeList(CommonMap reply) {
    constexpr const char* kFolder = "/Notice";
    if (!reply->ok()) return;
    NoticeDataManager& notices = *NoticeDataManager::getInstance();
    notices.setNotices(reply->data());
    // Only pictures that are not yet in the folder are downloaded, so a repeated list costs no
    // second download.
    for (const NoticeData& notice : notices.getNoticeList())
        if (!KivoUtility::isExistFile(kFolder, notice.pictureFile()))
            cPatchManager::getInstance()->addDownloadFileDirect(notice.picture, kFolder, notice.pictureFile(), {});
    news::tell(NoticesChanged{});
}

void KivoCallBackUser::callBackInGameNoticeList(CommonMap reply) {
    // The order of these names is the order of the values in a row, so a new one may only go where
    // the server sends it.
    enum { kId, kTitleColor, kTitle, kTextColor, kText, kStart, kEnd, kSeconds };
    if (!reply->ok()) return;
    NoticeDataManager& notices = *NoticeDataManager::getInstance();
    for (Row row : reply->data())
        notices.setLiveNoticeData({.id = row.integer(kId),
                                   .title = row.text(kTitle),
                                   .text = row.text(kText),
                                   .titleColor = colorOf(row.text(kTitleColor)),
                                   .textColor = colorOf(row.text(kTextColor)),
                                   .seconds = row.integer(kSeconds),
                                   .start = row.number(kStart),
                                   .end = row.number(kEnd)});
    // Called once after the loop, when every row has been stored.
    notices.showLiveNotice();
}

// --- Push messages and the level event

void KivoCallBackUser::callBackgetpushoption(CommonMap reply) {
    constexpr int kKinds = 6;
    if (!reply->ok()) return;
    const Row options = reply->data();  // 1 is off
    // An empty answer keeps the settings as they are, yet the push token is still saved below.
    for (int i = 0; options.size() > 0 && i < kKinds; ++i) player().setPushOption(i, options.number(i) == 0);
    // Whether the server is an old one, which tells fewer kinds.
    if (options.size() > 0) player().setPushOption(kKinds, options.size() < kKinds);
    KivoSendDataUser::callSavePushToken();
}

void KivoCallBackUser::callBackGetUserLevelEvent(CommonMap reply) {
    constexpr int kState = 1, kNotShownYet = 0;
    // A missing state reads as -1 and counts as already shown, so the popup opens only on a
    // definite 0.
    if (!reply->ok() || reply->data().number(kState, -1) != kNotShownYet) return;
    openPopup(new PopupLevelEvent);
    // Reports the level right after the popup opens, without waiting for the player to close it.
    KivoSendDataUser::callSaveLevelEvent(player().getM_level());
}

// --- Clock and action points

void KivoCallBackUser::callBackServerTime(CommonMap reply) {
    const std::string date = reply->data().text(0);
    if (!reply->ok() || date.empty()) return;
    // The clock is set before the timer is created. An empty date has left above, so it cannot
    // reset the clock.
    KivoCallBack::setClock(date);
    player().CreateGameTimer();
}

void KivoCallBackUser::callBackUpdateApData(CommonMap reply) {
    const Row data = reply->data();
    if (!reply->ok() || data.size() < 2) return;
    // Negative points mean no new value, and the old ones stay. The time is taken over in either
    // case.
    if (data.number(0) >= 0) player().setM_AP(data.integer(0));
    player().setLastApGetTime(data.number(1));
    player().checkLastGetAPTime();
}

void KivoCallBackUser::callBackGetActionPoint(CommonMap reply) {
    if (!reply->ok() || !reply->data().isThere()) return;
    KivoCallBack::updateUserData(reply);  // the points
    // Here the data is one plain number, the time, and not a row of points and time as in
    // callBackUpdateApData.
    player().setLastApGetTime(reply->data().asNumber());
    player().checkLastGetAPTime();
}

void KivoCallBackUser::callBackBuyActionPoint(CommonMap reply) {
    const Row data = reply->data();
    if (!reply->ok() || data.size() < 2) return;
    if (data.number(0) >= 0) player().setM_AP(data.integer(0));
    // Uses the points just stored. Below the limit the earlier time is kept, so buying some points
    // does not restart a wait already under way: with a limit of 30, reaching 25 changes no time,
    // reaching 30 does.
    if (player().getM_AP() >= player().getM_APlimit()) {
        player().setLastApGetTime(data.number(1));
        player().checkLastGetAPTime();
    }
    KivoCallBack::updateUserData(reply);
    news::tell(ActionPointsBought{});
}

// --- Small reports

void KivoCallBackUser::callBackDailyCheck(CommonMap reply) {
    const Row asked = reply->asked();
    // The kind comes back from the request and is held between 0 and kSpecials, the range
    // readAttendance fills.
    const int day = asked.integer(0), kind = std::clamp(asked.integer(1), 0, DailyBonusDataManager::kSpecials);
    if (asked.size() < 2) return;
    if (reply->ok()) DailyBonusDataManager::getInstance()->rewardTaken(kind, day);
    else DailyBonusDataManager::getInstance()->passOver(kind);
    // Told after a failure too, with the result, so a waiting screen can go on. The letter is
    // reported only after a success.
    news::tell(AttendanceAnswered{kind, reply->ok()});
    if (reply->ok()) PostDataManager::getInstance()->letterCame();
}

void KivoCallBackUser::callBackUserBaseInfo(CommonMap reply) {
    const Row data = reply->data();
    if (!reply->ok() || data.size() < 2 || !KivoUtility::getGameScenePtr()) return;
    // Without this sum the server's gold would wipe out what was earned since the last report:
    // 1000 from the server with 50 pending and 20 deferred gives 1070.
    const SaveActivity earned = player().pending + player().deferred;  // the server has not heard of it yet
    if (data.number(0) >= 0) player().setGold(data.number(0) + earned.gold);
    // Cash is taken as the server tells it, with no earnings added. A negative value leaves the
    // old one, as it does for gold.
    if (data.number(1) >= 0) player().setCash(data.integer(1));
}
