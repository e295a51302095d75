// Requests about trainings and their orders.
#pragma once

#include <string>

#include "core/NotBuilt.h"

struct InvenReceiveRequestTrainingInfo;

class KivoSendDataTraining {
public:
    static void callDataTrainingBuy(int training) NOT_BUILT();
    static void callDataTrainingOrderExpand() NOT_BUILT();
    static void callDataTrainingOrderList() NOT_BUILT();
    static void callDataTrainingOrderList(int friendNo) NOT_BUILT();  // those of the shop that is visited
    static void callDataTrainingRefuse(int friendNo, const std::string& requestKey) NOT_BUILT();
    static void callDataTrainingComplete(const InvenReceiveRequestTrainingInfo& request) NOT_BUILT();
};
