/*
 * Keeps the player's and the visited friend's trainings, and the requests for work sent or
 * received, in plain vectors that are searched from the front. A training is joined to its table
 * row once, when it is first entered, and its reward is read through that row. Lookups hand out
 * pointers into these vectors, so a pointer must not be kept across a call that adds or removes
 * entries. The received requests are tied to canAlba: clearing them raises the flag, and
 * CheckIsCanAlba can then lower it request by request.
 */
#include "state/items/TrainingInven.h"

#include <tuple>

#include "core/Order.h"
#include "state/KivoUtilityTime.h"
#include "state/RWSocialUserData.h"

namespace {

// The number is captured by value because the returned predicate outlives this parameter.
auto isOpenAt(int furniture) {
    return [=](const TrainingRequest& one) { return one.furnitureKey == furniture && !one.isComplete(); };
}

}  // namespace

int InvenTrainingInfo::reward() const {
    // Steps count from 1 but the values from 0, so step 3 reads index 2. Step 0 is clamped and
    // reads index 0 like step 1, while a negative step or a missing row gives 0.
    const int* value = trainingRow && rewardStep >= 0 ? at(trainingRow->values, std::max(0, rewardStep - 1)) : nullptr;
    return value ? *value : 0;
}

bool TrainingRequest::wasCompletedToday() const { return isComplete() && KivoUtility::IsToday(dateText); }

// --- Trainings

const InvenTrainingInfo* TrainingInven::find(const Trainings& list, int training) {
    return firstOf(list, [=](const auto& one) { return one.trainingNum == training; });
}

void TrainingInven::set(Trainings& list, int training, int rewardStep) {
    // A known training only gets the new step; its row and the friend's mark stay as they were.
    for (InvenTrainingInfo& one : list)
        if (one.trainingNum == training) return void(one.rewardStep = rewardStep);
    list.push_back({training, rewardStep, TrainingManager::getInstance()->getItemByTrainingNum(training)});
}

void TrainingInven::add(int training, int rewardStep) {
    if (!IsOwnTraining(training)) set(training, rewardStep);
}

void TrainingInven::setFriendTraining(int training, int64_t value, const std::string& text) {
    // Marks an entry that is there already; an unknown number is ignored, so setFriend has to come
    // first.
    for (InvenTrainingInfo& one : m_friendTrainings) {
        if (one.trainingNum != training) continue;
        one.marked = true;
        one.markValue = value;
        one.markText = text;
        return;
    }
}

std::vector<InvenTrainingInfo> TrainingInven::getListFriend() const {
    Trainings list = m_friendTrainings;
    // False sorts before true, and the negated reward puts high ones first: unmarked 20 and 50
    // with a marked 90 come out as 50, 20, 90. The sort works on a copy, so the stored order
    // stays.
    sortBy(list, [](const InvenTrainingInfo& one) { return std::tuple(one.marked, -one.reward()); });
    return list;
}

void TrainingInven::remove(int training) {
    std::erase_if(m_friendTrainings, [=](const auto& one) { return one.trainingNum == training; });
}

// --- Requests that the player has sent

void TrainingInven::setSendRequest(const InvenSendRequestTrainingInfo& request) {
    // Piece and friend together are the key, and a match is overwritten as a whole.
    for (InvenSendRequestTrainingInfo& one : m_sent)
        if (one.furnitureKey == request.furnitureKey && one.friendNo == request.friendNo) return void(one = request);
    m_sent.push_back(request);
}

const InvenSendRequestTrainingInfo* TrainingInven::getSendRequest(int furniture, int64_t friendNo) const {
    return firstOf(m_sent, [=](const auto& one) { return one.furnitureKey == furniture && one.friendNo == friendNo; });
}

const InvenSendRequestTrainingInfo* TrainingInven::getSendRequestFriendTraining(int64_t friendNo) const {
    return firstOf(m_sent, [=](const auto& one) { return one.friendNo == friendNo; });
}

void TrainingInven::srRemove(int furniture, int64_t friendNo) {
    std::erase_if(m_sent, [=](const auto& one) { return one.furnitureKey == furniture && one.friendNo == friendNo; });
}

int TrainingInven::getCountSendRequestList() const {
    return static_cast<int>(
        std::count_if(m_sent.begin(), m_sent.end(), [](const auto& one) { return !one.isComplete(); }));
}

bool TrainingInven::getSendRequestTrainingUID(int64_t friendNo) const {
    const auto* request = getSendRequestFriendTraining(friendNo);
    // With no request to this friend the answer is yes; otherwise states 1, 2 and 4 refuse.
    return !request || request->canRequestAgain();
}

// --- Requests that were received

const InvenReceiveRequestTrainingInfo* TrainingInven::getReceiveRequest(int furniture) const {
    // Complete requests count here too; getNotCompleteReceiveRequest passes over them.
    return firstOf(m_received, [=](const auto& one) { return one.furnitureKey == furniture; });
}

std::vector<InvenReceiveRequestTrainingInfo> TrainingInven::getReceiveRequestListByNpcIdx(int furniture) const {
    auto list = m_received;
    std::erase_if(list, [=](const auto& one) { return one.furnitureKey != furniture; });
    return list;
}

const InvenReceiveRequestTrainingInfo* TrainingInven::getNotCompleteReceiveRequest(int furniture) const {
    return firstOf(m_received, isOpenAt(furniture));
}

const InvenReceiveRequestTrainingInfo* TrainingInven::getNotCompleteFriendReceiveRequest(int furniture) const {
    return firstOf(m_friendReceived, isOpenAt(furniture));
}

const InvenReceiveRequestTrainingInfo* TrainingInven::getReceiveRequestTrainingNum(
    const std::string& requestKey) const {
    return firstOf(m_received, [&](const auto& one) { return one.requestKey == requestKey; });
}

void TrainingInven::AcceptTrain(const std::string& requestKey, int state, const std::string& endTime) {
    for (InvenReceiveRequestTrainingInfo& one : m_received) {
        // Keys that don't match are skipped, so an unknown key changes nothing.
        if (one.requestKey != requestKey) continue;
        one.state = state;
        one.endTimeText = endTime;
        return;
    }
}

void TrainingInven::removeReceiveRequest(const std::string& requestKey) {
    std::erase_if(m_received, [&](const auto& one) { return one.requestKey == requestKey; });
}

void TrainingInven::rrRemove(int furniture) {
    std::erase_if(m_received, [=](const auto& one) { return one.furnitureKey == furniture; });
}

void TrainingInven::clearListReceiveRequestTraining() {
    m_received.clear();
    // The flag starts from true with the empty list, and CheckIsCanAlba only ever lowers it.
    // Clearing after the checks would lose their result.
    canAlba = true;
}

void TrainingInven::CheckIsCanAlba(const InvenReceiveRequestTrainingInfo& request) {
    // By number, not by name: all guests share one.
    const int64_t own = RWSocialUserData::ownMember();
    // While the own number is 0 it is unknown, and the flag is left as it is.
    if (own == 0 || request.workerNo != own) return;
    // States 1 to 3 block; 4 lies outside the range, and 10 blocks only if the work was completed
    // today.
    const bool works = request.state >= TrainingRequest::kRequested && request.state <= TrainingRequest::kInProgress;
    if (works || request.wasCompletedToday()) canAlba = false;
}

void TrainingInven::forgetShop() {
    // Only what belongs to the visited friend goes; the player's own trainings and requests
    // outlast the visit.
    m_friendTrainings.clear();
    m_friendReceived.clear();
    orderTraining = 0;
}

void TrainingInven::forget() {
    forgetShop();
    m_trainings.clear();
    m_sent.clear();
    m_received.clear();
    canAlba = false;
}
