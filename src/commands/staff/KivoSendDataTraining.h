// Requests about trainings, and about part-timers who help in other players' shops.
#pragma once

#include <string>

struct InvenReceiveRequestTrainingInfo;
struct InvenSendRequestTrainingInfo;

// Help that the player offers at a piece of the shop that he visits.
struct TrainingOffer {
    int furniture = 0;                            // the server's key of the piece
    int workTime = 0;                             // of a play zone in seconds, of a stand in hours
    int firstReward = 0, secondReward = 0;
    int furnitureKind = 0, furnitureType = 0;
    int timeLimit = 0;                            // seconds in which the owner may agree
    bool flag = false;
    int itemType = 1, item = 1;                   // that it pays
};

class KivoSendDataTraining {
public:
    static void callDataMyTrainingList(int64_t friendNo = 0);             // 0: the player's own
    static void callDataTrainingBuy(int training);

    // --- Part-timers. The keys are those of the requests.
    static void callDataTrainingOrder(const TrainingOffer& offer);
    static void callDataTrainingOrderList();
    static void callDataTrainingOrderList(int64_t friendNo);              // those of the shop that is visited
    static void callDataTrainingAccept(int64_t friendNo, const std::string& requestKey, int seconds, int furniture);
    static void callDataTrainingRefuse(int64_t friendNo, const std::string& requestKey);
    static void callDataTrainingComplete(const InvenReceiveRequestTrainingInfo& request);
    static void callDataTrainingGreceipt(const InvenSendRequestTrainingInfo& request);
    static void callDataTrainingOrderExpand();
};
