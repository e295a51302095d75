// The answers about guilds. They find their handler by a fixed table, and only while the shop floor runs.
#pragma once

#include <string>

#include "core/NotBuilt.h"
#include "network/Request.h"

// Sorts guild answers by command: `executeCallBack` looks the command up in a table of member
// pointers and calls the match on the shared object. A new answer therefore needs both a member
// here and an entry in that table, since a member alone is never reached that way. The command
// travels on to the handler next to the reply.
class KivoCallBackGuild : public ReplyHandlers<KivoCallBackGuild> {
public:
    // Static, so the caller needs no object of its own.
    static void executeCallBack(CommonMap reply, const std::string& command);  // nothing for other commands

    // This and the handlers below keep one signature, because the table stores them as a single
    // pointer type; a handler with other parameters would no longer fit in.
    void callBackGuildInfo(CommonMap reply, const std::string& command) NOT_BUILT();
    // Answers "getguild", whereas "guildinfo" goes to the handler above.
    void callBackMyGuildInfo(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackCreateGuild(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackCheckGuildName(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackRecommendedGuild(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackJoinGuild(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackFindGuild(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackJoiningGuildList(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackJoinCheck(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildOut(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildVoteStart(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildVoteCancel(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildHistory(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildListBoard(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildWriteBoard(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildDeleteBoard(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildVoteResult(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildAttend(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildMemberStatus(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildEdit(CommonMap reply, const std::string& command) NOT_BUILT();
    // The commands for this handler and the next do not begin with "guild": they are
    // "order_help_list" and "help_cnt_list".
    void callBackGuildHelpList(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildHelpRanking(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildAttendInfo(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildAttendReward(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildOrderContribute(CommonMap reply, const std::string& command) NOT_BUILT();
    void callBackGuildOrderContributeReward(CommonMap reply, const std::string& command) NOT_BUILT();
};
