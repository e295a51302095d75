/*
 * Fills the rows of NPC.plist, lists them by level and finds the text for a job number. The
 * constructor ties columns to fields, while complete() works on a row together with its raw cells.
 * The sorted list holds pointers to the table's own rows, not copies.
 */
#include "data/staff/NpcManager.h"

#include <tuple>

#include "data/NpcKinds.h"
#include "data/StringDefineDataManager.h"

namespace {

using D = NpcData;

}  // namespace

NpcManager::NpcManager()
    : TableStore("NPC.plist", {{"npc_id", &D::npcId},
                               {"nickname", &D::nickname},
                               {"gender", &D::gender},
                               {"thumb", &D::thumbnail},
                               {"levelcap", &D::levelCap},
                               {"jobtype", &D::job},
                               {"cost_type", &D::costType},
                               {"cost_gold", &D::costGold},
                               {"cost_cash", &D::costCash},
                               {"like_item", &D::likedItem},
                               {"tip", &D::tips},
                               {"NPC_Cloth", &D::clothes}}) {}

NpcManager* NpcManager::getInstance() {
    static auto* const instance = new NpcManager;
    return instance;
}

// Touches only a row whose npcId is still -1 but which has a "gender" cell: its gender becomes 1,
// whatever that cell says.
void NpcManager::complete(D& row, const QZStrDict& cells) const {
    if (row.npcId == -1 && cells.text("gender")) row.gender = 1;
}

std::vector<const D*> NpcManager::getSortList() const {
    auto people = findAllIf([](const D&) { return true; });
    sortBy(people, &D::levelCap);
    return people;
}

const char* NpcManager::getJobName(int job) {
    // The job number itself is the index here, so the names must stay in the order of the job
    // numbers: job 3 gives "JOB_BAKER".
    static constexpr const char* kMakers[] = {"JOB_CASHIER",    "JOB_VEGETABLE", "JOB_GRAIN",   "JOB_BAKER",
                                              "JOB_MEAT",       "JOB_FOOD",      "JOB_AQUATIC", "JOB_FREEZE",
                                              "JOB_INDUSTRIAL", "JOB_FRESH"};
    const char* key = job == jobWaitress ? "JOB_WAITRESS" : "JOB_UNDEFINED";
    // The range check guards the array. A job of -1 falls through it and keeps "JOB_UNDEFINED".
    if (job >= jobCashier && job <= jobFresh) key = kMakers[job];
    return StringDefineDataManager::getInstance()->getStringForKey(key);
}
