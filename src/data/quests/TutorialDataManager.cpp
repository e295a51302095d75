/*
 * Sets up the table of tutorial texts, voices and rewards from tutorial.plist. A free function
 * builds the list of columns, since the numbered ones are added in a loop, and the constructor
 * hands that list to the base store. The lookups by index and by story number in the header then
 * work on the rows.
 */
#include "data/quests/TutorialDataManager.h"

namespace {

std::vector<Column<TutorialData>> columns() {
    using D = TutorialData;
    // The reward lines count from 1 in the table but from 0 in the array, so rwd_ment1 goes to
    // place 0.
    std::vector<Column<D>> all{{"index", &D::index},
                               {"step", &D::step},
                               {"story_no", &D::story_no},
                               {"npc_no", &D::npc_no},
                               {"sound0", &D::sound0},
                               {"sound1", &D::sound1},
                               {"reward_type", &D::reward_type},
                               {"reward_value", &D::reward_value},
                               {"start_ment", &D::start_ment},
                               {"comp_ment", &D::comp_ment},
                               {"story_title", &D::story_title},
                               {"npc_name", &D::npc_name},
                               {"start_ment_voice", &D::start_ment_voice},
                               {"comp_ment_voice", &D::comp_ment_voice},
                               {"rwd_ment1", &D::rwd_ment, 0},
                               {"rwd_ment2", &D::rwd_ment, 1},
                               {"rwd_ment3", &D::rwd_ment, 2}};
    // The names are literals, which last as long as the program, so they stay valid whether or not
    // a column copies them.
    static constexpr const char* kLines[] = {"ment0", "ment1", "ment2", "ment3", "ment4",
                                             "ment5", "ment6", "ment7", "ment8", "ment9"};
    static constexpr const char* kVoices[] = {"ment0_voice", "ment1_voice", "ment2_voice", "ment3_voice",
                                              "ment4_voice", "ment5_voice", "ment6_voice", "ment7_voice",
                                              "ment8_voice", "ment9_voice"};
    // Here both sides count from 0: ment4 fills ment[4], and ment4_voice fills ment_voice[4]. The
    // ten must agree with both name lists and with both arrays in TutorialData.
    for (int i = 0; i < 10; ++i) {
        all.emplace_back(kLines[i], &D::ment, i);
        all.emplace_back(kVoices[i], &D::ment_voice, i);
    }
    return all;
}

}  // namespace

TutorialDataManager::TutorialDataManager() : TableStore("tutorial.plist", columns()) {}

TutorialDataManager* TutorialDataManager::getInstance() {
    static auto* const instance = new TutorialDataManager;
    return instance;
}
