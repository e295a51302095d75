// The answers about guilds. They find their handler by a fixed table, and only while the shop floor runs. What a handler
// returns is the result for whoever has asked; -1 means that the player has no guild.
#pragma once

#include <optional>
#include <string>

#include "network/Request.h"

class KivoCallBackGuild : public ReplyHandlers<KivoCallBackGuild> {
public:
    static void executeCallBack(CommonMap reply, const std::string& command);  // nothing for other commands

private:
    using Result = std::optional<int>;                                          // none: nobody is called
    Result callBackMyGuildInfo(CommonMap reply);
    Result callBackCreateGuild(CommonMap reply);
    Result callBackGuildOut(CommonMap reply);
    Result callBackGuildInfo(CommonMap reply);
    Result callBackRecommendedGuild(CommonMap reply);
    Result callBackFindGuild(CommonMap reply);
    Result callBackJoiningGuildList(CommonMap reply);
    Result callBackGuildVoteResult(CommonMap reply);
    Result callBackGuildHistory(CommonMap reply);
    Result callBackGuildListBoard(CommonMap reply);
    Result callBackGuildHelpList(CommonMap reply);
    Result callBackGuildHelpRanking(CommonMap reply);
    Result callBackGuildAttendInfo(CommonMap reply);
    Result callBackGuildAttendReward(CommonMap reply);
    Result callBackGuildOrderContribute(CommonMap reply);
    Result callBackGuildOrderContributeReward(CommonMap reply);
    Result done(CommonMap) { return 0; }                                        // the screens ask for what has changed
    Result told(CommonMap reply);                                               // the answer is a number
};
