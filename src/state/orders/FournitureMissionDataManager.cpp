/*
 * Keeps the orders of the shop's board and those of the drone in two lists, told apart by whether
 * the id reaches Mission::kDroneId. Changes go through the setters, which alter the order first,
 * then look for completed board orders where boxes may have changed, and mostly send OrderChanged
 * last, so that listeners see the finished state. Beside the orders runs a list of boxes already
 * announced as covered: the constructor reads it from the settings,
 * checkFournitureSubmissionComplete adds to it, and saveSkipData trims and stores it.
 */
#include "state/orders/FournitureMissionDataManager.h"

#include <algorithm>

#include "core/Cells.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Order.h"
#include "engine/Settings.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"

namespace {

using Mission = FournitureMissionData;
using Box = FournitureSubMissionData;

constexpr const char* kSkipKey = "SAVE_SKIP_KEY";

// Names a box by its contents and not by its place: order 3 with kind 2, item 15 and count 4 gives
// "3/2/15/4". A later order with the same id but other goods has another key, so it is announced
// anew. The key must hold no comma, since commas part the keys in the stored text.
std::string skipKey(const Mission& mission, const Box& box) {
    return MakeStr("%d/%d/%d/%d", mission.missionId, box.kind, box.itemId, box.count);
}

int productKind(bool special) { return special ? InventoryItemData::kSpecialGoods : InventoryItemData::kGoods; }

// The new order takes the place of the one with its id, so the others keep theirs.
void put(FournitureMissionDataManager::Missions& list, Mission mission) {
    // This keeps each id in a list just once, and the lookups, which stop at the first match,
    // depend on it.
    if (Mission* old = firstOf(list, [&](const Mission& one) { return one.missionId == mission.missionId; }))
        *old = std::move(mission);
    else
        list.push_back(std::move(mission));
}

}  // namespace

bool Box::isCovered() const {
    // Compares with the whole stock and reserves nothing, so two boxes for the same item can both
    // be covered by the same pieces.
    return InventoryItemDataManager::getInstance()->getItemTotalCount(kind, itemId) >= count;
}

int64_t Mission::secondsLeft() const {
    // Negative once the time is over.
    return KivoUtility::calcTotalSec(endTime) - KivoUtility::getCurrentTimeSecond();
}

bool Mission::isComplete() const {
    // Without the test for an empty list, an order that has no boxes, such as one just offered,
    // would count as complete.
    return !subMissions.empty() && std::none_of(subMissions.begin(), subMissions.end(), std::mem_fn(&Box::isOpen));
}

FournitureMissionDataManager::FournitureMissionDataManager() {
    // Splits the text at the commas that saveSkipData puts in.
    if (const std::string told = engine::settings::text(kSkipKey); !told.empty())
        m_skipList = cells::partsIn(told, ',');
}

// Drops only the orders. The count of requests and the announced boxes stay; forget clears those
// as well.
void FournitureMissionDataManager::forgetShop() {
    m_missions.clear();
    m_dronMissions.clear();
    // isListed is false from here until setMissions brings a new list.
    m_listReceived = false;
}

void FournitureMissionDataManager::forget() {
    forgetShop();
    m_fournitureNpcId = -1;
    m_requestCount = 0;
    m_skipList.clear();
}

bool FournitureMissionDataManager::isListed() const { return m_listReceived && !isVisiting(); }

// --- The orders

Mission* FournitureMissionDataManager::find(int id) {
    // The id alone decides the list, so an order must be kept in the one that its id belongs to.
    Missions& list = id >= Mission::kDroneId ? m_dronMissions : m_missions;
    return firstOf(list, [id](const Mission& one) { return one.missionId == id; });
}

// Looks on the board only, so getMissionState and getMissionDiffcult, which use it, give -1 for
// the drone's orders.
const Mission* FournitureMissionDataManager::getMissionByID(int id) const {
    return firstOf(m_missions, [id](const Mission& one) { return one.missionId == id; });
}

const Mission* FournitureMissionDataManager::getDronMissionByID(int id) const {
    return firstOf(m_dronMissions, [id](const Mission& one) { return one.missionId == id; });
}

const Box* FournitureMissionDataManager::getSubMissionData(int id, int box) const {
    const Mission* mission = id >= Mission::kDroneId ? getDronMissionByID(id) : getMissionByID(id);
    return mission ? at(mission->subMissions, box) : nullptr;
}

int FournitureMissionDataManager::getMissionState(int id) const {
    const Mission* mission = getMissionByID(id);
    return mission ? mission->state : -1;
}

int FournitureMissionDataManager::getMissionDiffcult(int id) const {
    const Mission* mission = getMissionByID(id);
    return mission ? mission->difficulty : -1;
}

void FournitureMissionDataManager::setMissions(Missions missions) {
    m_missions.clear();
    // If an id comes twice, the later order wins.
    for (Mission& mission : missions) put(m_missions, std::move(mission));
    // Set before the news goes out, so that listeners who ask isListed already get true.
    m_listReceived = true;
    checkMissionComp();
    news::tell(OrderChanged{});
}

void FournitureMissionDataManager::addMission(Mission mission) {
    // The id is noted first because the order is moved away in the next line.
    const int id = mission.missionId;
    put(m_missions, std::move(mission));
    checkMissionComp();
    news::tell(OrderChanged{id});
}

// Leaves m_listReceived as it is, as that stands for the board's list alone, and has no rider to
// tell.
void FournitureMissionDataManager::setDronMissions(Missions missions) {
    m_dronMissions.clear();
    for (Mission& mission : missions) put(m_dronMissions, std::move(mission));
    news::tell(OrderChanged{Mission::kDroneId});
}

void FournitureMissionDataManager::addDronMission(Mission mission) {
    const int id = mission.missionId;
    put(m_dronMissions, std::move(mission));
    news::tell(OrderChanged{id});
}

void FournitureMissionDataManager::setMissionTime(int id, const std::string& endTime) {
    Mission* mission = find(id);
    if (!mission) return;
    // Giving an order its time also starts it, whatever its state was.
    mission->state = Mission::kRunning;
    mission->endTime = endTime;
    news::tell(OrderChanged{id});
}

void FournitureMissionDataManager::setMissionState(int id, int state) {
    Mission* mission = find(id);
    if (!mission) return;
    mission->state = state;
    if (state == Mission::kOffered) mission->endTime = Mission::kNoTime;
    // An order that is offered or cools down has no boxes. This also keeps checkMissionComp from
    // turning it into a done one.
    if (state == Mission::kOffered || state == Mission::kCoolsDown) mission->subMissions.clear();
    // Only orders of the board have riders.
    if (state == Mission::kCoolsDown && id < Mission::kDroneId) news::tell(OrderRider{id, state});
    news::tell(OrderChanged{id});
}

bool FournitureMissionDataManager::changeSubMissionState(int id, int box, int state) {
    Mission* mission = find(id);
    Box* changed = mission ? at(mission->subMissions, box) : nullptr;
    // An unknown order or box changes nothing and sends no news.
    if (!changed) return false;
    changed->state = state;
    // May set the whole order to done and tell its rider, so it runs before the news about the
    // box.
    if (id < Mission::kDroneId) checkMissionComp();
    news::tell(OrderChanged{id, box});
    return true;
}

// Riders are told each time: one may have come onto the floor since.
void FournitureMissionDataManager::checkMissionComp() {
    for (Mission& mission : m_missions) {
        if (!mission.isComplete()) continue;
        // Done follows from the boxes alone and replaces whatever state the order had, even one
        // that setMissionState has just given.
        mission.state = Mission::kDone;
        news::tell(OrderRider{mission.missionId, Mission::kDone});
    }
}

// Sends no news, as does setHelpedFriendInfo; whoever shows these values has to be told in another
// way.
void FournitureMissionDataManager::updateMainMissionReward(int id, int gold, int exp) {
    Mission* mission = find(id);
    if (!mission) return;
    mission->rewardGold = gold;
    mission->rewardExp = exp;
}

bool FournitureMissionDataManager::setHelpedFriendInfo(int id, int box, int64_t userId, const std::string& member) {
    Mission* mission = find(id);
    Box* helped = mission ? at(mission->subMissions, box) : nullptr;
    if (!helped) return false;
    helped->helpUserId = userId;
    helped->helpMemberNo = member;
    return true;
}

// --- Help. The day's requests count as those to friends first.

int FournitureMissionDataManager::getNormalHelpCount() const {
    // With 5 requests allowed to friends and 7 made today, none is left here, and the other 2 are
    // taken from the guild's.
    return std::max(0, KivoRuleData::sharedData()->getFournitureNormalHelpMaxCount() - m_requestCount);
}

int FournitureMissionDataManager::getGuildHelpCount() const {
    // Without a guild there is nobody to ask, however many requests the rules allow.
    if (!GuildDataManager::getInstance()->IsJoinGuild()) return 0;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    // Only what goes beyond the friends' share counts here: of 7 requests with 5 for friends, 2
    // are the guild's, so a limit of 10 leaves 8.
    const int asked = std::max(0, m_requestCount - rules.getFournitureNormalHelpMaxCount());
    return std::max(0, rules.getFournitureGuildHelpMaxCount() - asked);
}

bool FournitureMissionDataManager::canRequestHelp() const {
    return getNormalHelpCount() > 0 || getGuildHelpCount() > 0;
}

// --- What the player has for them

bool FournitureMissionDataManager::isNeedItem(int kind, int id) const {
    // During a visit, or before the list has come, nothing is needed.
    if (!isListed()) return false;
    for (const Mission& mission : m_missions)
        if (mission.state == Mission::kRunning)
            for (const Box& box : mission.subMissions)
                if (box.isOpen() && box.kind == kind && box.itemId == id) return true;
    return false;
}

bool FournitureMissionDataManager::isRecipeIncluded(int recipe, bool special) const {
    for (const Mission& mission : m_missions) {
        // Only a running order can drop out by its time. Boxes already delivered still count here,
        // unlike in isOrderMtrlIncluded.
        if (mission.state == Mission::kRunning && mission.isExpired()) continue;
        for (const Box& box : mission.subMissions)
            if (box.kind == productKind(special) && box.itemId == recipe) return true;
    }
    return false;
}

bool FournitureMissionDataManager::isRecipeSubMissionCompleted(int recipe, bool special) const {
    for (const Mission& mission : m_missions)
        for (const Box& box : mission.subMissions)
            if (box.kind == productKind(special) && box.itemId == recipe && !box.isDelivered()) return false;
    // Also true when no order asks for the recipe at all; isRecipeIncluded tells the two cases
    // apart.
    return true;
}

bool FournitureMissionDataManager::isOrderMtrlIncluded(int material) const {
    for (const Mission& mission : m_missions)
        for (const Box& box : mission.subMissions)
            if (box.kind < InventoryItemData::kGoods && !box.isDelivered() && box.itemId == material) return true;
    return false;
}

bool FournitureMissionDataManager::isAvailableMission(int id) const {
    const Mission* mission = getMissionByID(id);
    // One box that is covered and not yet delivered is enough; the order as a whole need not be.
    return mission && mission->state == Mission::kRunning && !mission->isExpired() &&
           std::any_of(mission->subMissions.begin(), mission->subMissions.end(),
                       [](const Box& box) { return !box.isDelivered() && box.isCovered(); });
}

bool FournitureMissionDataManager::isAvailableMissionHelp(int id) const {
    const Mission* mission = getMissionByID(id);
    return mission && mission->state == Mission::kRunning && !mission->isExpired() &&
           firstOf(mission->subMissions, [](const Box& box) { return box.state == Box::kAsksFriends; });
}

bool FournitureMissionDataManager::isNewMarksOn() const {
    if (PlayerMoney::sharedData()->getM_level() < kFirstLevel || !isListed()) return false;
    return std::any_of(m_missions.begin(), m_missions.end(), [](const Mission& mission) {
        // A mark means that the player can do something now: answer an offer, finish a done order,
        // fill an open box from his stock, or come back to a place whose rest is over.
        switch (mission.state) {
            case Mission::kOffered:
            case Mission::kDone: return true;
            case Mission::kRunning:
                return std::any_of(mission.subMissions.begin(), mission.subMissions.end(),
                                   [](const Box& box) { return box.isOpen() && box.isCovered(); });
            case Mission::kCoolsDown: return mission.isExpired();
            default: return false;
        }
    });
}

// Called with a kind and an id after the stock of that item has changed, or with -1 for both to
// look at every box.
void FournitureMissionDataManager::checkFournitureSubmissionComplete(int kind, int id) {
    if (isVisiting()) return;
    // Both must be -1; with only one of them -1 the box has to match exactly.
    const bool any = kind == -1 && id == -1;
    bool isNews = false;
    for (const Mission& mission : m_missions) {
        if (mission.state != Mission::kRunning || mission.isExpired()) continue;
        for (const Box& box : mission.subMissions) {
            if (box.isDelivered() || !(any || (box.kind == kind && box.itemId == id)) || !box.isCovered()) continue;
            const std::string key = skipKey(mission, box);
            // A box already announced is not told again, even if its goods were used up and made
            // anew, until its key leaves the list.
            if (std::find(m_skipList.begin(), m_skipList.end(), key) != m_skipList.end()) continue;
            m_skipList.push_back(key);
            isNews = true;
        }
    }
    // One news for all boxes found, however many there are.
    if (isNews) news::tell(OrderCovered{});
}

// Lets the box be announced once more when it is covered the next time.
void FournitureMissionDataManager::removeSkipString(const Mission& mission, const Box& box) {
    if (const auto told = std::find(m_skipList.begin(), m_skipList.end(), skipKey(mission, box));
        told != m_skipList.end())
        m_skipList.erase(told);
}

void FournitureMissionDataManager::saveSkipData() {
    // Nothing is stored while no user is logged in.
    if (PlayerLogin::sharedData()->userID() < 0) return;
    // Trimming needs the player's own list. Without it no key would match an open box, and the
    // whole list would be lost.
    if (isListed()) {
        std::vector<std::string> open;
        for (const Mission& mission : m_missions)
            if (mission.state == Mission::kRunning && !mission.isExpired())
                for (const Box& box : mission.subMissions)
                    if (box.state == Box::kOpen) open.push_back(skipKey(mission, box));
        std::erase_if(m_skipList, [&](const std::string& told) {
            return std::find(open.begin(), open.end(), told) == open.end();
        });
    }
    std::string all;
    // A comma goes before each key but the first, as in "3/2/15/4,5/1/8/2".
    for (const std::string& told : m_skipList) all += (all.empty() ? "" : ",") + told;
    engine::settings::set(kSkipKey, all);
    engine::settings::flush();
}

// --- The drone's rows

std::array<bool, 3> FournitureMissionDataManager::getDronMissionBingoLineState() const {
    std::array<bool, 3> rows{};
    const Mission* mission = getDronMissionByID();
    // The rows need exactly 3 times 3 boxes. With fewer, the steps below would run past the end;
    // so all rows count as unfinished.
    if (!mission || mission->subMissions.size() != 9) return rows;
    for (size_t row = 0; row < rows.size(); ++row) {
        // Row 1 starts at box 3 and takes boxes 3, 4 and 5.
        const auto first = mission->subMissions.begin() + static_cast<std::ptrdiff_t>(3 * row);
        rows[row] = std::all_of(first, first + 3, std::mem_fn(&Box::isDelivered));
    }
    return rows;
}

int FournitureMissionDataManager::getDronMissionBingoLineCount() const {
    const auto rows = getDronMissionBingoLineState();
    // From 0 to 3.
    return static_cast<int>(std::count(rows.begin(), rows.end(), true));
}

// --- Riders and the messenger

bool FournitureMissionDataManager::createFournitureNpc() const {
    constexpr int kPremiumPlace = 5;
    return std::any_of(m_missions.begin(), m_missions.end(), [](const Mission& mission) {
        // A place that has rested is enough, whichever it is.
        if (mission.isRested()) return true;
        if (mission.state != Mission::kOffered) return false;
        // An offer at place 5 counts only while the premium place is open; at the other places an
        // offer is enough.
        return mission.missionId != kPremiumPlace || OrderMaker::isPremiumOpen();
    });
}
