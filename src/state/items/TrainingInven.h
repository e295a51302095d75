// The player's trainings, those of the friend whom he visits, and the requests of part-timers.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/recipes/TrainingManager.h"

struct InvenTrainingInfo {
    int trainingNum = -1;
    int rewardStep = 0;                         // up to 5
    const TrainingData* trainingRow = nullptr;  // null when the table lacks it
    bool marked = false;                        // the friend gives it at the moment
    int64_t markValue = 0;
    std::string markText{};

    int reward() const;                         // 0 for an unknown step
};

// Work for a friend, at a play zone or a stand, by whom it was asked for.
struct TrainingRequest {
    enum State { kRequested = 1, kWorking = 2, kInProgress = 3, kOpen = 4, kComplete = 10 };
    std::string requestKey;
    int64_t friendNo = -1;                          // user id of the other one
    int furnitureKey = -1;                      // the server's key of the piece
    int state = 0;
    int workSeconds = 0;
    std::string dateText, endTimeText;          // YYMMDDhhmmss
    int firstReward = 0, secondReward = 0;

    bool isComplete() const { return state == kComplete; }
    bool wasCompletedToday() const;
};
struct InvenSendRequestTrainingInfo : TrainingRequest {
    int64_t memberNo = 0;                       // the friend's
    std::string nickname;

    bool canRequestAgain() const { return state != kRequested && state != kWorking && state != kOpen; }
};
struct InvenReceiveRequestTrainingInfo : TrainingRequest {
    int64_t workerNo = 0;                       // the part-timer's member number
    std::string workerText, photo;              // his name, and the address of his photo
};

// News: there are other trainings, or other requests of part-timers.
struct TrainingsChanged {};
struct HelpChanged {};
// News: the player has offered his help at this piece, by the server's key; refused when somebody works there already.
struct HelpOffered {
    int furniture;
    bool isTaken;
};

class TrainingInven : public Lasting<TrainingInven, Until::otherPlayer> {
public:
    // --- Trainings
    void set(int training, int rewardStep) { set(m_trainings, training, rewardStep); }
    void add(int training, int rewardStep);     // nothing changes when he has it
    void setFriend(int training, int rewardStep) { set(m_friendTrainings, training, rewardStep); }
    void setFriendTraining(int training, int64_t value, const std::string& text);  // marks it
    const InvenTrainingInfo* getTraining(int training) const { return find(m_trainings, training); }
    const InvenTrainingInfo* getTrainingFriend(int training) const { return find(m_friendTrainings, training); }
    bool IsOwnTraining(int training) const { return getTraining(training); }
    const std::vector<InvenTrainingInfo>& getList() const { return m_trainings; }
    std::vector<InvenTrainingInfo> getListFriend() const;  // the marked ones last, the best first
    void remove(int training);                             // of the friend
    void clearListTraining() { m_trainings.clear(); }
    void clearListFriendTraining() { m_friendTrainings.clear(); }

    // --- Requests that the player has sent
    void setSendRequest(const InvenSendRequestTrainingInfo& request);  // in place of one for the same piece
    const InvenSendRequestTrainingInfo* getSendRequest(int furniture, int64_t friendNo) const;
    const InvenSendRequestTrainingInfo* getSendRequestFriendTraining(int64_t friendNo) const;
    void srRemove(int furniture, int64_t friendNo);
    const std::vector<InvenSendRequestTrainingInfo>& getSendRequestList() const { return m_sent; }
    int getCountSendRequestList() const;                   // that are not complete
    bool getSendRequestTrainingUID(int64_t friendNo) const;    // he may be asked again
    void clearListSendRequestTraining() { m_sent.clear(); }

    // --- Requests at the player's own pieces
    void setReceiveRequest(const InvenReceiveRequestTrainingInfo& request) { m_received.push_back(request); }
    const InvenReceiveRequestTrainingInfo* getReceiveRequest(int furniture) const;
    std::vector<InvenReceiveRequestTrainingInfo> getReceiveRequestListByNpcIdx(int furniture) const;
    const InvenReceiveRequestTrainingInfo* getNotCompleteReceiveRequest(int furniture) const;
    const InvenReceiveRequestTrainingInfo* getReceiveRequestTrainingNum(const std::string& requestKey) const;
    void AcceptTrain(const std::string& requestKey, int state, const std::string& endTime);
    void removeReceiveRequest(const std::string& requestKey);
    void rrRemove(int furniture);
    const std::vector<InvenReceiveRequestTrainingInfo>& getReceiveRequestList() const { return m_received; }
    void clearListReceiveRequestTraining();

    // --- Requests at the pieces of the friend whom he visits
    void setFriendReceiveRequest(const InvenReceiveRequestTrainingInfo& request) {
        m_friendReceived.push_back(request);
    }
    const std::vector<InvenReceiveRequestTrainingInfo>& getFriendReceiveRequestList() const { return m_friendReceived; }
    const InvenReceiveRequestTrainingInfo* getNotCompleteFriendReceiveRequest(int furniture) const;
    void clearListFriendReceiveRequestTraining() { m_friendReceived.clear(); }

    bool canAlba = false;                                  // the player may work for a friend now
    void CheckIsCanAlba(const InvenReceiveRequestTrainingInfo& request);  // not when this is his own work of today
    int orderTraining = 0;                                 // of the friend, for the training screen

    void forget() override;
    void forgetShop() override;

private:
    using Trainings = std::vector<InvenTrainingInfo>;
    static const InvenTrainingInfo* find(const Trainings& list, int training);
    static void set(Trainings& list, int training, int rewardStep);

    Trainings m_trainings, m_friendTrainings;
    std::vector<InvenSendRequestTrainingInfo> m_sent;
    std::vector<InvenReceiveRequestTrainingInfo> m_received, m_friendReceived;
};
