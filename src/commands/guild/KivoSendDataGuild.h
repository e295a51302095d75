// Requests about guilds. The callback gets the answer's result, mostly 0, when the server has done it; of an applicant
// it gets the refusal as well.
#pragma once

#include <string>

#include "core/Engine.h"

class KivoSendDataGuild {
public:
    using Done = Callback<int>;
    struct Settings {                                                         // of a guild; "-1" and -1: as they are
        std::string name = "-1";
        int emblem = -1, joinPermission = -1;
        std::string comment{};
    };

    // --- The player's guild
    static void callMyGuildInfo(Done done);                                   // -1: he has none
    static void callCreateGuild(const Settings& guild, int payment, Done done);  // 1 gold, 2 cash
    static void callCheckGuildName(const std::string& name, Done done);       // 1: it is free
    static void callGuildEdit(int guild, const Settings& changes, Done done);
    static void callGuildOut(int guild, Done done);

    // --- Other guilds
    static void callGuildInfo(int guild, Done done);
    static void callRecommendedGuild(Done done);
    static void callFindGuild(const std::string& text, Done done);
    enum Join {
        kLeftOneLately = 0,
        kIsDismissed = 1,
        kIsFull = 2,
        kIsMember = 3,
        kJoined = 4,
        kApplied = 5,
        kIsGone = 6
    };
    static void callJoinGuild(int guild, Done done);                          // Join

    // --- Members and applicants
    enum Status { kMakeMember = 0, kMakeManager = 10, kMakeMaster = 20, kExpel = 30 };
    static void callGuildJoininglist(int guild, Done done);
    static void callGuildJoinCheck(int guild, int64_t userId, bool accepts, Done done);
    static void callGuildMemberStatus(int guild, int64_t userId, Status status, Done done);

    // --- The vote about the master's dismissal
    static void callGuildVoteStart(int guild, Done done);
    static void callGuildVoteCancel(int guild, Done done);
    static void callGuildVoteResult(int guild, Done done);
    static void callGuildVote(int guild, bool against);

    // --- History, board, help and attendance
    static void callGuildHistory(int guild);                                  // GuildHistoryTold
    static void callGuildBoardList(int guild, Done done);
    static void callGuildBoardWrite(int guild, const std::string& text, int entry, Done done);  // 0: a new one
    static void callGuildBoardDelete(int guild, int entry, Done done);
    static void callGuildHelpList(int guild, Done done);
    static void callGuildHelpRanking(int guild, Done done);
    static void callGuildAttend(int guild, Done done);
    static void callGuildAttendInfo(int guild, Done done = {});               // opens the rewards for it
    static void callGuildAttendReward(int guild, int type, int count, Done done = {});  // eGuildAttendType

    // --- Points for the guild's orders
    static void callGuildOrderContribute(int guild, int week);                // eWeek; GuildContributionsTold
    static void callGuildOrderContributeReward();
};
