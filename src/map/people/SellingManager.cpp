/*
 * Ends sales, batches, play zones and stand bonuses whose time is over, and answers what is still
 * for sale. selling_update() gathers the frame time and runs the two checks, which both stop
 * unless isShopOpen(). The end of a sale is only asked for here, so a piece that is still in the
 * selling state at the next check is asked for again. The questions read the pieces afresh on each
 * call.
 */
#include "map/people/SellingManager.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/recipes/RecipeManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Log.h"
#include "map/FloorCalls.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/FurnitureFuncDessert.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/BakingManager.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/levels/LevelUpManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"

namespace {

constexpr float kCheckEvery = 2;  // seconds
constexpr int kFirstSaleLevel = 4;

// The player's own shop, once he has learnt to sell.
bool isShopOpen() {
    const QuestBook& quests = *QuestBook::getInstance();
    return !isVisiting() && quests.isReceived() && !quests.IsOnTutorial(-1, -1) &&
           PlayerMoney::sharedData()->getM_level() >= kFirstSaleLevel &&
           !LevelUpManager::getInstance()->getM_bLevelUp();
}

// A batch made at second 1000 with a period of 600 ends at 1600. A stand's goods have time left up
// to 1599, and selling_checkSaleTime(), which compares with <, asks from 1601 on.
int64_t saleEnd(const FurnitureSelling& piece) {
    return KivoUtility::calcTotalSec(piece.getMakeTimeForDB()) + piece.getSalePeriodForDB();
}

template <class T>
std::vector<T*> allSelling() {
    return CFurnitureMng::sharedMng()->all<T>([](const T& piece) { return piece.state() == SaleState::selling; });
}

bool hasTimeLeft(const FurnitureFuncStand& stand) {
    return KivoUtility::getCurrentTimeSecond() < saleEnd(stand);
}

// Made already, and not sold yet.
bool hasTimeLeft(const FurnitureFuncDessert& machine) {
    // The remaining time is negative for a date gone by, so the sign is turned: made 100 seconds
    // ago gives 100, ready in 50 seconds gives -50, which is not for sale yet.
    const int64_t since = -KivoUtility::calcRemainTimeForSec(machine.getMakeTimeForDB());
    return since >= 0 && since < machine.getSalePeriodForDB();
}

template <class T>
bool isAnythingLeft() {
    const auto pieces = allSelling<T>();
    // The type of the piece picks the overload of hasTimeLeft(). For a visitor any piece in the
    // selling state is enough.
    return std::any_of(pieces.begin(), pieces.end(),
                       [](const T* piece) { return isVisiting() || hasTimeLeft(*piece); });
}

int sumLeft(int sum, const FurnitureSelling* piece) {
    return sum + std::max(0, piece->getRemainCntForDB());
}

// What has waited on the stands for the first guests is sold to them from now on.
void openShop(const LevelReached& reached) {
    // Below this level isShopOpen() holds the checks back while the make times grow old. Unless
    // they were set to today here, such goods could be overdue at the first check.
    if (reached.level != kFirstSaleLevel) return;
    for (FurnitureFuncStand* stand : allSelling<FurnitureFuncStand>())
        stand->setMakeTimeForDB(PlayerClock::sharedData()->getM_todayDate());
}

}  // namespace

// The listener is set up with the first getInstance(), which has to come before the first sale
// level is reached.
SellingManager::SellingManager() { news::hear<LevelReached>(&openShop); }

void SellingManager::selling_update(float seconds) {
    if (shopfloor::isDecorating()) return;
    // Time spent decorating is not added. What exceeds the two seconds is dropped below: 2.3
    // becomes 0, not 0.3.
    m_seconds += seconds;
    if (m_seconds < kCheckEvery) return;
    m_seconds = 0;
    selling_checkSaleTime();
    buff_checkCompleteTime();
}

void SellingManager::selling_checkSaleTime() {
    if (!isShopOpen()) return;
    const CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    for (const FurnitureFuncStand* stand : furniture.getArrFurnitureStand())
        if (stand->state() == SaleState::selling && saleEnd(*stand) < now) server::endSale(*stand);
    for (FurnitureFunc* piece : furniture.getArrFurnitureBaking()) {
        const auto* machine = dynamic_cast<FurnitureFuncMake*>(piece);
        if (machine && machine->state() == SaleState::selling && saleEnd(*machine) < now) server::endBatch(*machine);
    }
    for (const CFurniturePlayZone* zone : furniture.getArrFurniturePlayZone()) {
        // Play zones go by the player's clock and are due on the very second: one started at 1000
        // for 60 seconds ends at 1060.
        if (zone->m_state == PlayZoneState::doing &&
            zone->m_workStart + zone->m_workSeconds <= PlayerClock::sharedData()->get_totalsecond())
            server::endPlayZone(*zone);
    }
    for (const FurnitureFuncDessert* machine : allSelling<FurnitureFuncDessert>()) {
        const int64_t since = -KivoUtility::calcRemainTimeForSec(machine->getMakeTimeForDB());
        // A date still ahead gives a negative value and is passed over; with a period of 0 the
        // machine is due after one second.
        if (since > 0 && since >= machine->getSalePeriodForDB()) server::endSale(*machine);
    }
}

void SellingManager::buff_checkCompleteTime() {
    constexpr size_t kWholeDate = 12;
    const std::string& today = PlayerClock::sharedData()->getM_todayDate();
    if (!isShopOpen() || today.size() < kWholeDate) return;
    const int64_t now = KivoUtility::calcTotalSec(today);
    for (FurnitureFuncStand* stand : CFurnitureMng::sharedMng()->getArrFurnitureStand()) {
        const std::string& end = stand->getBuffCompleteTimeForDB();
        // Stands without a bonus are passed over, and so are bonuses that end later than now. An
        // end date of fewer than 12 characters is not read at all and counts as over, as does one
        // equal to now.
        if (stand->getBuffItemIDForDB() <= 0 || (end.size() >= kWholeDate && KivoUtility::calcTotalSec(end) > now))
            continue;
        stand->setBuffItemIDForDB(-1);
        stand->removeBuffItemSprite();
    }
}

int SellingManager::selling_getSalePeriod(int count) const {
    if (count <= 0) return 0;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    // Worked out in 64 bits, as the product may exceed an int, and then kept within 0 and the
    // largest int. With a sale time of 30 and a base of 60, 10 goods take 360 seconds; no goods
    // take 0, without the base.
    const int64_t whole = int64_t{count} * rules.getsaleTime() + rules.m_base_selling_time;
    const int seconds = static_cast<int>(std::clamp<int64_t>(whole, 0, std::numeric_limits<int>::max()));
    engine::log(MakeStr("selling time: %d", seconds));
    return seconds;
}

// --- Taking in

void SellingManager::collect_processStand(const FurnitureSelling* stand) {
    if (stand && !isVisiting() && stand->state() == SaleState::soldOut)
        server::takeFromStand(*stand);
}

void SellingManager::collect_processDessert(const FurnitureSelling* machine) {
    if (machine && !isVisiting() && machine->state() == SaleState::soldOut)
        server::takeFromDesserts(*machine);
}

void SellingManager::collect_processBaking(const FurnitureSelling* machine) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    if (!machine || !scene || isVisiting()) return;
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(machine->recipeId());
    const int kind = recipe ? recipe->kind : -1, count = machine->getMakeCntForDB();
    const FurnitureFuncStand* stand = BakingManager::getInstance()->getTargetStandFurnitureNew(
        BakingManager::getStandKindByRecipeKind(kind), count, false);
    if (!stand) return;  // somebody has filled it meanwhile
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(machine->getMakeNpcIDForDB());
    const bool isSkilled = clerk && NpcWorkSkillDataManager::getInstance()->getSkillDataByNpcIdAndLv(
                                        clerk->m_npcId, clerk->m_loveLevel, NpcWorkSkillData::kMoreExp);
    // The rate is asked for only if the clerk who made this batch has the skill at his own level;
    // without the clerk or the skill it is 0.
    const int more = isSkilled ? ClerkInven::getInstance()->getClerkTotalBuffRate(NpcWorkSkillData::kMoreExp, kind) : 0;
    server::carryBatch(*machine, *stand, count, more);
}

// --- What is on sale

int SellingManager::selling_getStandSellingCnt() const {
    return static_cast<int>(allSelling<FurnitureFuncStand>().size());
}

int SellingManager::selling_getRandomStandSell(int job) const {
    constexpr int kForGroups = 32;  // stands of this kind sell to one group of guests
    if (CFurnitureMng::sharedMng()->getArrFurnitureStand().empty()) return 0;
    std::vector<FurnitureFuncStand*> stands = allSelling<FurnitureFuncStand>();
    // A stand of kind 32 drops out when its recipe belongs to another job than the one asked for;
    // other kinds stay for everybody, and jobAny keeps all.
    std::erase_if(stands, [job](const FurnitureFuncStand* stand) {
        return job != jobAny && stand->getKind() == kForGroups &&
               BakingManager::getGuestJobTypeByRecipeID(stand->recipeId()) != job;
    });
    const FurnitureFuncStand* stand = pick(stands);
    return stand ? stand->getM_objectID() : -1;
}

bool SellingManager::selling_isReaminBread() const {
    return isAnythingLeft<FurnitureFuncStand>();
}
bool SellingManager::selling_isReaminDessert() const {
    return isAnythingLeft<FurnitureFuncDessert>();
}

int SellingManager::selling_getReaminBreadCnt() const {
    const auto stands = allSelling<FurnitureFuncStand>();
    // For a visitor the number is just a sign: 1 if some stand is selling, otherwise 0.
    if (isVisiting()) return stands.empty() ? 0 : 1;
    return std::accumulate(stands.begin(), stands.end(), 0, sumLeft);
}

int SellingManager::selling_getRemainDessertCnt() const {
    if (isVisiting()) return 1;
    auto machines = allSelling<FurnitureFuncDessert>();
    // Unlike the bread count, this one leaves out machines whose time is over while their state
    // still says selling.
    std::erase_if(machines, [](const FurnitureFuncDessert* machine) { return !hasTimeLeft(*machine); });
    return std::accumulate(machines.begin(), machines.end(), 0, sumLeft);
}

int SellingManager::getSellingStandByRecipeID(int recipe) const {
    const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
    // Goes by the recipe alone, not by the sale state, and the first match in the list wins.
    for (const FurnitureFuncStand* stand : stands)
        if (stand->recipeId() == recipe) return stand->getM_objectID();
    return stands.empty() ? 0 : -1;
}
