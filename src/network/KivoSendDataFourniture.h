// Requests about orders.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataFourniture {
public:
    static void callFournitureList(int kind, int page) NOT_BUILT();
    static void callFournitureRankList(bool last) NOT_BUILT();
    static void callEventFournitureList() NOT_BUILT();
    static void callGetGuildOrderRankingList() NOT_BUILT();
    static void callGuildOrderWeeklyRanking(int week) NOT_BUILT();  // 0: this one, 1: the last
};
