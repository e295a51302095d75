/*
 * Handles the answers about trainings and about the part-timers that friends send each other, with
 * TrainingInven as the common store. A list answer replaces the stored requests and then settles
 * those whose time is up. Refusing, accepting and settling each change the store at once and ask
 * for the list anew, so the server's state replaces the local guess. Lists and offers of a friend
 * are kept apart from the player's own by what the request had in its echo.
 */
#include "commands/staff/KivoCallBackTraining.h"

#include <algorithm>

#include "commands/KivoCallBack.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/ShopFloor.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/UIMain.h"
#include "state/KivoUtilityTime.h"
#include "state/friends/cFriendManager.h"
#include "state/items/PostDataManager.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

using Sent = InvenSendRequestTrainingInfo;
using Received = InvenReceiveRequestTrainingInfo;

constexpr int kHighestReward = 5, kMostOffers = 10;

TrainingInven& trainings() { return *TrainingInven::getInstance(); }
PlayerGuests& player() { return *PlayerGuests::sharedData(); }

// Places 3 and 7 are not read. The rewards are missing here because the two kinds keep them at
// different places.
enum { kKey, kWho, kFurniture, kState = 4, kWorkTime, kDate, kEnd = 8 };  // places that both kinds have

// Reads what sent and received requests share; receivedOf and takeSent add the rest, each with its
// own places.
template <class Request>
Request requestOf(Row row) {
    Request request;
    request.requestKey = row.text(kKey);
    request.friendNo = row.number(kWho);
    request.furnitureKey = row.integer(kFurniture);
    request.state = row.integer(kState);
    request.workSeconds = row.integer(kWorkTime);
    request.dateText = row.text(kDate);
    request.endTimeText = row.text(kEnd);
    return request;
}

// Besides reading the row, this makes the worker known to cFriendManager, so that his photo can be
// found later.
Received receivedOf(Row row) {
    enum { kName = 9, kPhoto, kFirst, kSecond, kMember };
    auto request = requestOf<Received>(row);
    request.workerText = row.text(kName);
    request.photo = row.text(kPhoto);
    request.firstReward = row.integer(kFirst);
    request.secondReward = row.integer(kSecond);
    request.workerNo = row.number(kMember);

    cFriendManager& known = *cFriendManager::getInstance();
    if (!request.photo.empty()) known.addPhotoList(row.text(kMember), request.photo);
    // Only someone who is neither a friend nor a known stranger is added, which keeps repeated
    // lists from adding him again.
    if (!known.GetFriendInfoByMemberNo(request.workerNo) && !known.GetNotFriendInfoByMemberNo(request.workerNo))
        known.AddNotFriend(request.workerNo, request.photo);
    return request;
}

// A request whose end is exactly now counts as over.
bool isOver(const TrainingRequest& request) {
    return KivoUtility::calcTotalSec(request.endTimeText) <= KivoUtility::getCurrentTimeSecond();
}

void takeSent(Row rows) {
    enum { kFirst = 10, kSecond = 12 };
    trainings().clearListSendRequestTraining();
    for (Row row : rows) {
        const tFriendInfo* host = cFriendManager::getInstance()->GetFriendInfoByUserID(row.number(kWho));
        // An offer to someone who is not among the friends is dropped, so it does not count
        // towards the offers made either.
        if (!host) continue;
        auto request = requestOf<Sent>(row);
        request.firstReward = row.integer(kFirst);
        request.secondReward = row.integer(kSecond);
        request.memberNo = host->llMemberNo;
        request.nickname = host->szNickName;
        trainings().setSendRequest(request);
    }
}

// Whatever has run out is settled at once, with the next list.
void settleWhatIsOver() {
    // The loops run over copies, so a change to the stored lists while requests are checked and
    // sent does not disturb them.
    const auto received = trainings().getReceiveRequestList();
    for (const Received& request : received) {
        trainings().CheckIsCanAlba(request);
        const bool works = request.state == TrainingRequest::kWorking || request.state == TrainingRequest::kInProgress;
        // Received work is settled only at home, while the player's own offers below are settled
        // during a visit as well. The states differ too: an offer that is still open can run out,
        // a received request has to be at work.
        if (works && isOver(request) && !isVisiting()) KivoSendDataTraining::callDataTrainingComplete(request);
    }
    const auto sent = trainings().getSendRequestList();
    for (const Sent& request : sent)
        if ((request.state == TrainingRequest::kWorking || request.state == TrainingRequest::kOpen) && isOver(request))
            KivoSendDataTraining::callDataTrainingGreceipt(request);
}

void askAgain() { KivoSendDataTraining::callDataTrainingOrderList(); }

// A reward comes by post.
void markPost(CommonMap reply) {
    // Either of the two rewards is enough for a letter; when both are 0 the post stays unmarked.
    if (reply->data().number(1) > 0 || reply->data().number(2) > 0) PostDataManager::getInstance()->letterCame();
}

}  // namespace

// --- Trainings

void KivoCallBackTraining::callBackMyTrainingList(CommonMap reply) {
    if (!reply->ok()) return;
    const int64_t whose = reply->asked().number(0);
    const bool isOwn = PlayerLogin::sharedData()->isMine(whose);
    for (Row row : reply->data()) {
        // Steps above 5 are stored as 5, so a 7 in the answer becomes 5.
        const int training = row.integer(0), step = std::min(kHighestReward, row.integer(1));
        if (isOwn)
            trainings().set(training, step);
        else
            trainings().setFriend(training, step);
    }
    // The requests of a friend are asked for only after his trainings are stored.
    if (!isOwn) KivoSendDataTraining::callDataTrainingOrderList(whose);
    news::tell(TrainingsChanged{});
}

void KivoCallBackTraining::callBackTrainingBuy(CommonMap reply) {
    enum { kPrice, kLevel, kCurrency };
    enum { kForGold = 1, kForCash = 2 };
    if (!reply->ok()) return;
    const Row data = reply->data();
    trainings().add(reply->asked().integer(1), data.integer(kLevel));
    // The currency decides which purse pays; a value other than 1 or 2 takes nothing from either.
    if (data.number(kCurrency) == kForCash) PlayerMoney::sharedData()->reduceCash(data.integer(kPrice));
    if (data.number(kCurrency) == kForGold) PlayerMoney::sharedData()->reduceGold(data.number(kPrice));
    KivoCallBack::updateUserData(reply);
    news::tell(TrainingsChanged{});
}

// --- Part-timers

void KivoCallBackTraining::callBackTrainingOrderList(CommonMap reply) {
    enum { kSent, kReceived };
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const Row data = reply->data();
    // While the floor is being rearranged the whole answer is dropped and the stored lists stay as
    // they are.
    if (!reply->ok() || !floor || floor->getM_isRelocateMode() || data.size() == 0) return;
    // An echo marks the list of a friend. Only his received requests are read then, and nothing is
    // settled, since that is for the player's own list.
    if (reply->asked().size() > 0) {
        trainings().clearListFriendReceiveRequestTraining();
        trainings().canAlba = true;  // whatever he has done for another friend
        for (Row row : data.row(kReceived)) {
            if (row.size() == 0) continue;
            trainings().setFriendReceiveRequest(receivedOf(row));
            // The check needs the request as it was just stored, which is the last one in the
            // list.
            trainings().CheckIsCanAlba(trainings().getFriendReceiveRequestList().back());
        }
        return news::tell(HelpChanged{});
    }
    takeSent(data.row(kSent));
    trainings().clearListReceiveRequestTraining();
    for (Row row : data.row(kReceived))
        if (row.size() > 0) trainings().setReceiveRequest(receivedOf(row));
    // Both lists have to be complete before anything in them is settled.
    settleWhatIsOver();
    // What remains of ten offers: 3 sent leave 7, and more than ten sent leave 0 rather than a
    // negative number.
    if (!isVisiting()) player().setAlbaCount(std::max(0, kMostOffers - trainings().getCountSendRequestList()));
    news::tell(HelpChanged{});
}

void KivoCallBackTraining::callBackTrainingOrder(CommonMap reply) {
    enum { kHost = 1, kPiece, kFirst = 5, kSecond, kTime, kType = 13 };
    constexpr int kOccupied = 92;
    const Row asked = reply->asked();
    // This code is looked at before the general check for failure, which would end the answer
    // without a word to the player.
    if (reply->code() == kOccupied) {
        tell(textOf("POPUP_ALBA_OCCUPIED"));
        return news::tell(HelpOffered{asked.integer(kPiece), false});
    }
    if (!reply->ok()) return;
    // The offer is noted from the echo and the host being visited, so it shows before the next
    // list replaces it. Without a host no note is made, but the offer is still counted below.
    if (const tFriendInfo* host = cFriendManager::getInstance()->host()) {
        Sent request;
        request.friendNo = host->nUserID;
        request.furnitureKey = asked.integer(kPiece);
        request.workSeconds = asked.integer(kTime);
        request.firstReward = asked.integer(kFirst);
        request.secondReward = asked.integer(kSecond);
        request.state = TrainingRequest::kRequested;
        trainings().setSendRequest(request);
    }
    player().setAlbaCount(std::max(0, player().getAlbaCount() - 1));
    news::tell(Deed{questConfirmTraining, asked.integer(kType)});
    news::tell(Deed{questAnyTraining});
    news::tell(HelpOffered{asked.integer(kPiece), true});
}

void KivoCallBackTraining::callBackTrainingRefuse(CommonMap reply) {
    if (!reply->ok()) return;
    // The answer names the request by its key at place 2, as it does for accepting.
    trainings().removeReceiveRequest(reply->data().text(2));
    askAgain();
}

// The part-timer shortens what is left of the play zone's time.
void KivoCallBackTraining::callBackTrainingAccept(CommonMap reply) {
    if (!reply->ok()) return;
    const int seconds = reply->asked().integer(0), piece = reply->asked().integer(1);
    trainings().AcceptTrain(reply->data().text(2), TrainingRequest::kWorking, reply->data().text(3));
    // The piece may be gone or be no play zone, and negative seconds mean no new time; the request
    // counts as accepted all the same.
    if (auto* zone = dynamic_cast<CFurniturePlayZone*>(CFurnitureMng::sharedMng()->getFuncFurniture(piece));
        zone && seconds >= 0) {
        zone->m_workSeconds = seconds;
        // The remaining seconds count from now on, so start and length must change together: 600
        // seconds set at 1000 end at 1600. Both are in place before the zone goes into its working
        // state.
        zone->m_workStart = KivoUtility::getCurrentTimeSecond();
        zone->setPlayZoneState_DOING();
    }
    askAgain();
}

void KivoCallBackTraining::callBackTrainingComplete(CommonMap reply) {
    if (!reply->ok()) return;
    markPost(reply);
    // The request leaves the list before it is asked for again, so it is not left there to be
    // settled twice.
    trainings().rrRemove(reply->asked().integer(0));
    askAgain();
}

void KivoCallBackTraining::callBackTrainingGreceipt(CommonMap reply) {
    if (!reply->ok()) return;
    markPost(reply);
    // An offer is removed by two values of the echo, the second of which is passed first.
    trainings().srRemove(reply->asked().integer(1), reply->asked().number(0));
    askAgain();
}

void KivoCallBackTraining::callBackTrainingOrderExpand(CommonMap reply) {
    if (!reply->ok()) return;
    KivoCallBack::updateUserData(reply);
    const int expansions = reply->data().integer(0);
    if (expansions <= 0) return;
    // The answer gives the number of expansions, not the new limit: 2 expansions make 12, and the
    // notice is given 11 and 12.
    const int most = expansions + kMostOffers;
    player().set_TrainingRequestMax(most);
    auto* notice = new PopupXmlOneButton(PopupXmlOneButton::kTrainingList);
    notice->setLabelMainText(textOf("DESC_TRAINING_POPUP_EXPAND04", most - 1, most),
                             textOf("DESC_TRAINING_POPUP_EXPAND05"));
    openPopup(notice);
}
