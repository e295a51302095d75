// Requests about guilds. The callback gets the answer's result, mostly 0; for some it is not called when the server
// refuses.
#pragma once

#include <string>

#include "core/Engine.h"
#include "core/NotBuilt.h"

class KivoSendDataGuild {
public:
    using Done = Callback<int>;
    struct Settings {                                                         // of a guild; "-1" and -1: as they are
        std::string name = "-1";
        int emblem = -1, joinPermission = -1;
        std::string comment{};
    };

    // --- The player's guild
    static void callMyGuildInfo(Done done) NOT_BUILT();                       // -1: he has none
    static void callCreateGuild(const Settings& guild, int payment, Done done) NOT_BUILT();  // 1 gold, 2 cash
    static void callCheckGuildName(const std::string& name, Done done) NOT_BUILT();
    static void callGuildEdit(int guild, const Settings& changes, Done done) NOT_BUILT();
    static void callGuildOut(int guild, Done done) NOT_BUILT();

    // --- Other guilds
    static void callGuildInfo(int guild, Done done) NOT_BUILT();
    static void callRecommendedGuild(Done done) NOT_BUILT();
    static void callFindGuild(const std::string& text, Done done) NOT_BUILT();
    static void callJoinGuild(int guild, Done done) NOT_BUILT();

    // --- Members and applicants
    enum Status { kMakeMember = 0, kMakeManager = 10, kMakeMaster = 20, kExpel = 30 };
    static void callGuildJoininglist(int guild, Done done) NOT_BUILT();
    static void callGuildJoinCheck(int guild, int userId, bool accepts, Done done) NOT_BUILT();
    static void callGuildMemberStatus(int guild, int userId, Status status, Done done) NOT_BUILT();

    // --- The vote about the master's dismissal
    static void callGuildVoteStart(int guild, Done done) NOT_BUILT();
    static void callGuildVoteCancel(int guild, Done done) NOT_BUILT();
    static void callGuildVoteResult(int guild, Done done) NOT_BUILT();
    static void callGuildVote(int guild, bool against, Done done = {}) NOT_BUILT();

    // --- History, board, help and attendance
    static void callGuildHistory(int guild, Done done) NOT_BUILT();
    static void callGuildBoardList(int guild, Done done) NOT_BUILT();
    static void callGuildBoardWrite(int guild, const std::string& text, int entry, Done done) NOT_BUILT();  // 0: a new one
    static void callGuildBoardDelete(int guild, int entry, Done done) NOT_BUILT();
    static void callGuildHelpList(int guild, Done done) NOT_BUILT();
    static void callGuildHelpRanking(int guild, Done done) NOT_BUILT();
    static void callGuildAttend(int guild, Done done) NOT_BUILT();
    static void callGuildAttendInfo(int guild, Done done) NOT_BUILT();
    static void callGuildAttendReward(int guild, int type, int count, Done done) NOT_BUILT();  // eGuildAttendType

    // --- Points for the guild's orders
    static void callGuildOrderContribute(int guild, int week, Done done) NOT_BUILT();          // eWeek
    static void callGuildOrderContributeReward() NOT_BUILT();
};
