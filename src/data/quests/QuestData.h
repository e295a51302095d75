// One quest of a line.
#pragma once

#include <array>
#include <string>

struct QuestData {
    std::string s_title;
    int s_reward_type = -1, s_reward_value = -1;
    int s_rwd_npc = -1;                                        // who hands over the reward, and what he says
    std::string s_rwd_npc_name;
    std::array<std::string, 3> s_rwd_ment;
    int s_story_num = -1;
    int s_sent_reward_type = -1, s_sent_reward_value = -1;     // as the server has told the reward
};
