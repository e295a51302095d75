// The answers about guilds. They find their handler by a fixed table, and only while the shop floor runs.
#pragma once

#include <string>

#include "network/Request.h"

class KivoCallBackGuild : public ReplyHandlers<KivoCallBackGuild> {
public:
    static void executeCallBack(CommonMap reply, const std::string& command);  // nothing for other commands

private:
    void callBackMyGuildInfo(CommonMap reply);
    void callBackCreateGuild(CommonMap reply);
    void callBackGuildOut(CommonMap reply);
    void callBackGuildInfo(CommonMap reply);
    void callBackRecommendedGuild(CommonMap reply);
    void callBackFindGuild(CommonMap reply);
    void callBackJoiningGuildList(CommonMap reply);
    void callBackGuildVoteResult(CommonMap reply);
    void callBackGuildHistory(CommonMap reply);
    void callBackGuildListBoard(CommonMap reply);
    void callBackGuildHelpList(CommonMap reply);
    void callBackGuildHelpRanking(CommonMap reply);
    void callBackGuildAttendInfo(CommonMap reply);
    void callBackGuildAttendReward(CommonMap reply);
    void callBackGuildOrderContribute(CommonMap reply);
    void callBackGuildOrderContributeReward(CommonMap reply);
    void done(CommonMap) {}  // whoever has asked goes on
};
