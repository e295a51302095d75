// Requests about guilds.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"

class KivoSendDataGuild {
public:
    static void callMyGuildInfo(Callback<int> done) NOT_BUILT();
    static void callGuildOrderContribute(int guild, int week, Callback<int> done) NOT_BUILT();
    static void callGuildOrderContributeReward() NOT_BUILT();
    static void callGuildVoteResult(int guild, Callback<int> done) NOT_BUILT();
    static void callGuildVote(int guild, bool against) NOT_BUILT();
};
