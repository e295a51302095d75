/*
 * Leads an answer of the server from its request number to the handlers that wait for it, and
 * keeps the shared player state in step with it. The clock and achievements are applied before the
 * handlers run, the player's totals only after them, so that a handler can still see the old
 * values. The floor is unlocked and the request finished at the end. An answer that says the
 * session is over takes a short way out, which skips all of this but the request's own response
 * and its finish.
 */
#include "commands/KivoCallBack.h"

#include <iterator>

#include "commands/account/KivoCallBackUser.h"
#include "commands/guild/KivoCallBackGuild.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Log.h"
#include "map/GameScene.h"
#include "network/CallBackFuncManager.h"
#include "network/KivoSendData.h"
#include "network/QZSsl.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/notices/CLevelUpPopup.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/KivoUtilityTime.h"
#include "state/items/PostDataManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/QuestBook.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kSessionOver = 3;                // return codes
constexpr int kForbiddenWord = 1808061823;
constexpr size_t kDateLength = 6;              // "YYMMDD" of "YYMMDDhhmmss"

void unlock(GameScene* floor) {
    if (floor) floor->setNetworkLock(false);
}

void raiseLevel(int level) {
    PlayerMoney& state = *PlayerMoney::sharedData();
    // Totals may lack a level or repeat the present one; neither is a level-up, and a lower one
    // never takes a level away.
    if (level <= 0 || level <= state.getM_level()) return;
    engine::log("Level UP:" + std::to_string(state.getM_level()) + " -> " + std::to_string(level));
    LevelUpManager::getInstance()->setM_bLevelUp(true);
    if (level <= state.maximumLevel) state.setM_level(level);
    // The floor announces it by itself, but stands still under the cash shop.
    if (findOnFloor<CPannelAddCashGoldNew>())
        CLevelUpPopup::announce(level, [] { LevelUpManager::getInstance()->setKnown(); });
}

}  // namespace

void Answers::take(int request, Reply& reply) { KivoCallBack::processWithRecivedData(request, &reply); }

void Answers::giveUp() { PopupManager::getInstance()->pushPopupOneButton(PopupManager::kDatabaseError); }

KivoCallBack* KivoCallBack::sharedCallBack() {
    // Made at the first call and never deleted, so the pointer stays valid until the program ends.
    static auto* const instance = new KivoCallBack;
    return instance;
}

void KivoCallBack::processWithRecivedData(int number, CommonMap reply) {
    RequestHTTP request;
    // A number that KivoSendData does not hand over as a request ends here, before the clock, the
    // totals or the lock are touched.
    if (!KivoSendData::take(number, request)) return;
    PlayerClock& state = *PlayerClock::sharedData();

    if (reply->code() == kSessionOver) {
        engine::log(">> retcode = 3");  // the floor stays locked, and its watchdog tells the player
        KivoSendData::response(request, reply);
        return KivoSendData::finish(request, reply);
    }
    const Row totals = reply->totals();
    // If the answer to request 8 comes before that to request 7, clockRequest is 8 and the clock
    // of 7 is left out. The rest of answer 7 is still handled.
    if (number > state.clockRequest) {  // one that a later answer has overtaken tells an older time
        state.clockRequest = number;
        applyClock(totals);
    }
    if (const Row log = totals.row("achievement_log"); log.isList()) {
        CommonDataManager::getInstance()->setUseAchievementLogInSdata(true);
        // The log has to be read before completion is checked, and the news goes out last, so that
        // listeners find the new state.
        DWMQuestManager::getInstance()->readAchievementLog(log);
        DWMQuestManager::getInstance()->checkAchieveComplete();
        news::tell(MissionsChanged{});
    }

    KivoSendData::settleActivity(request, *reply);  // a handler may lead to the title, which forgets it
    const std::string command = reply->command();
    // Guild handlers need a floor and come first, then the request's own response, then the
    // functions registered under the command. An answer without a command reaches only the
    // response.
    if (!command.empty() && KivoUtility::getGameScenePtr()) KivoCallBackGuild::executeCallBack(reply, command);
    KivoSendData::response(request, reply);
    if (!command.empty()) CallBackFuncManager::getInstance()->ExecuteFunc(command, reply);
    // Handlers that build a Gains have applied these totals already. Gold and experience are set
    // anew from the server's figure and not added up, so a second pass does not count them twice.
    if (!command.empty()) updateUserData(reply);
    // The floor is looked up again instead of being kept from above, because a handler may have
    // left it.
    unlock(KivoUtility::getGameScenePtr());
    KivoSendData::finish(request, reply);
}

void KivoCallBack::applyClock(const Row& totals) {
    const std::string date = totals.text("dttm");
    if (date.empty()) return;
    PlayerClock& state = *PlayerClock::sharedData();
    const int64_t unixTime = totals.number("unixtm");
    // Set by the first answer that has both times, and kept while it is not 0. If the date reads
    // as 32400 more than unixtm, the offset is 32400.
    if (state.clockOffset == 0 && unixTime > 0) state.clockOffset = KivoUtility::dateReading(date) - unixTime;
    setClock(date);
}

void KivoCallBack::setClock(const std::string& date) {
    PlayerClock& state = *PlayerClock::sharedData();
    const std::string day = date.substr(0, kDateLength);
    // Must be worked out before the stored day is overwritten below, or no day would ever look
    // new. Until the quests have been received, a change of day asks for nothing.
    const bool isNewDay = QuestBook::getInstance()->isReceived() && day != state.getM_sYYMMDD();
    state.setM_todayDate(date);
    state.getM_sYYMMDD() = day;
    state.MakeTotalSec();
    // Last, when the new day is already stored, so that the next answer of the same day does not
    // ask again.
    if (isNewDay) KivoCallBackUser::askForDay();
}

void KivoCallBack::updateUserData(CommonMap reply) {
    const Row totals = reply->totals();
    if (!totals.isMap()) return;
    PlayerMoney& state = *PlayerMoney::sharedData();
    PlayerEarnings& earnings = *PlayerEarnings::sharedData();
    auto* mercenaries = CMercenaryDataManager::Instance();
    const auto apply = [&](const char* name, auto use) {
        // The default of -1 makes an absent total look like a negative one, and both are skipped.
        // A 0 is a real value and is applied.
        const int64_t value = totals.number(name, -1);
        if (value >= 0) use(value);
    };
    const auto applyCount = [&](const char* name, auto use) {
        const int value = totals.integer(name, -1);
        if (value >= 0) use(value);
    };
    // The server's totals lack what the floor has earned and not reported yet.
    const SaveActivity earned = earnings.pending + earnings.deferred;
    // Only gold and experience get the floor's unreported earnings on top; the other totals are
    // taken as told. With 1000 from the server, 30 pending and 20 deferred, the player has 1050.
    apply("gold", [&](int64_t v) { state.setGold(v + earned.gold); });
    applyCount("cash", [&](int v) { state.setCash(v); });
    apply("exp", [&](int64_t v) {
        // The level is read only along with an "exp" of 0 or more; a level that comes alone
        // changes nothing here.
        raiseLevel(totals.integer("level"));  // first, or what counts towards the new level would raise the old one
        state.setEXP(v);
        if (!isVisiting()) state.addEXP(earned.exp);  // there his experience stays as it is
    });
    applyCount("fame", [&](int v) { state.setFame(v); });
    applyCount("ap", [&](int v) {
        const int limit = state.getM_APlimit();
        // Points grow only below the limit, so the time is set just when they fall under it. With
        // a limit of 10, going from 10 to 7 sets it, while going from 8 to 7 keeps the time that
        // is already running.
        if (state.getM_AP() >= limit && v < limit)
            state.setLastApGetTime(PlayerClock::sharedData()->get_totalsecond());  // it grows from now on
        state.setM_AP(v);
    });
    applyCount("pvpap", [&](int v) { state.setArenaActionPoint(v); });
    applyCount("pvpcoin", [&](int v) { state.setArenaHonorMedal(v); });
    if (CommonDataManager::getInstance()->getUseSweep()) applyCount("conap", [&](int v) { state.setM_SP(v); });
    applyCount("giftcnt", [](int v) { PostDataManager::getInstance()->setCheckPostCount(v); });
    applyCount("ticket", [&](int v) { mercenaries->setGachaTicket(v); });
    applyCount("ticket2", [&](int v) { mercenaries->setGachaTicketHigh(v); });
    applyCount("gacha_ticket", [&](int v) { mercenaries->setGachaTicketTheme(v); });
    applyCount("ticket3", [&](int v) { mercenaries->setGachaTicketPremium(v); });
}

void KivoCallBack::showErrorMsg(CommonMap reply) {
    // The server's own text comes before the one chosen by code. With neither, nothing is shown.
    const std::string text = reply->row("error").text("error_msg");
    if (!text.empty()) tell(text);
    else if (reply->code() == kForbiddenWord) tell(textOf("SCRIPT_CANT_USE_THIS_WORD"));
}
