/*
 * Leads a guild answer from its command's name to the member function that deals with it. The
 * table holds pointers to members, so the call needs an object, which `sharedCallBack` supplies.
 * The handler gets the reply and also the command by which it was found.
 */
#include "network/KivoCallBackGuild.h"

void KivoCallBackGuild::executeCallBack(CommonMap reply, const std::string& command) {
    using Guild = KivoCallBackGuild;
    // Built at the first call and kept for good. Keys must match the command's spelling exactly:
    // "guildout" leads to `callBackGuildOut`, "guildOut" to nothing.
    static const auto* const handlers = new std::map<std::string, void (Guild::*)(CommonMap, const std::string&)>{
        {"guildinfo", &Guild::callBackGuildInfo},
        {"getguild", &Guild::callBackMyGuildInfo},
        {"guildopen", &Guild::callBackCreateGuild},
        {"guildnamecheck", &Guild::callBackCheckGuildName},
        {"guildrecommend", &Guild::callBackRecommendedGuild},
        {"guildjoin", &Guild::callBackJoinGuild},
        {"guildsearch", &Guild::callBackFindGuild},
        {"guildjoininglist", &Guild::callBackJoiningGuildList},
        {"guildjoincheck", &Guild::callBackJoinCheck},
        {"guildout", &Guild::callBackGuildOut},
        {"guildvotestart", &Guild::callBackGuildVoteStart},
        {"guildvotecancel", &Guild::callBackGuildVoteCancel},
        {"guildhistorylist", &Guild::callBackGuildHistory},
        {"guildboardlist", &Guild::callBackGuildListBoard},
        {"guildboardwrite", &Guild::callBackGuildWriteBoard},
        {"guildboarddel", &Guild::callBackGuildDeleteBoard},
        {"guildvoteresult", &Guild::callBackGuildVoteResult},
        {"guildattend", &Guild::callBackGuildAttend},
        {"guildmemberstatus", &Guild::callBackGuildMemberStatus},
        {"guildedit", &Guild::callBackGuildEdit},
        {"order_help_list", &Guild::callBackGuildHelpList},
        {"help_cnt_list", &Guild::callBackGuildHelpRanking},
        {"guildattend_info", &Guild::callBackGuildAttendInfo},
        {"guildattend_reward", &Guild::callBackGuildAttendReward},
        {"guildcontribute", &Guild::callBackGuildOrderContribute},
        {"guildcontributereward", &Guild::callBackGuildOrderContributeReward},
    };
    const auto found = handlers->find(command);
    // The outer parentheses are needed, because a call binds tighter than `->*`. `found->second`
    // is read first, and the pointer is then applied to the shared object.
    if (found != handlers->end()) (sharedCallBack()->*found->second)(reply, command);
}
