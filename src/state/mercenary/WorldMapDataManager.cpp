/*
 * Keeps what the player may do on the world map, in three layers: stages and dungeons open by
 * level, quest and recipe, and attacks run in the open dungeons. The check methods only add to the
 * open ones; a newly opened dungeon stays unsynchronized until the server has been told of it. An
 * attack is added, runs until its end time by PlayerClock, waits for its reward to be taken, and
 * is then reported by dungeonAttackEndProcess again and again until removeDungeonAttackData drops
 * it. Lookups by id give default records with id -1 instead of failing, and the other methods
 * build on those defaults.
 */
#include "state/mercenary/WorldMapDataManager.h"

#include <algorithm>

#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Settings.h"
#include "state/KivoRuleData.h"
#include "state/ServerCalls.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"

using S = _StageMapData;

namespace {

// What opens a stage or a dungeon; what is below 0 asks for nothing, nor does a recipe that the player lacks.
bool mayOpen(int level, const std::array<int, 2>& quest, const std::array<int, 2>& recipe) {
    // All three conditions must hold. With a level of -1 this one holds for any player.
    if (PlayerMoney::sharedData()->getM_level() < level) return false;
    if (quest[0] >= 0 && !QuestBook::getInstance()->IsQuestEnd(quest[0], quest[1])) return false;
    const InvenRecipeInfo* own = recipe[0] >= 0 ? RecipeInven::getInstance()->getRecipe(recipe[0]) : nullptr;
    // With recipe {12, 3} a player whose recipe 12 is at level 2 is kept out, and at level 3 he
    // gets in.
    return !own || own->level >= recipe[1];
}

const DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }
// An end time of 0 is that of the default record, so a dungeon without an attack is never over.
// The end second itself already counts as over.
bool isOver(int64_t endTime) { return endTime != 0 && endTime <= PlayerClock::sharedData()->get_totalsecond(); }
// Adds up the battle points of the monsters listed for the dungeon; without monsters it is 0.
int powerIn(int dungeon) {
    int power = 0;
    for (const MonsterData* monster : MonsterDataManager::getInstance()->getMonsterListByDungeonId(dungeon))
        power += monster->stats[RATE_BATTLE_POINT];
    return power;
}
// The player's choice is stored in the settings under this key, so another spelling would no
// longer find the stored choices.
std::string difficultyKey(int stage) { return MakeStr("WORLD_DIFFCULT_%d", stage); }

}  // namespace

WorldMapDataManager::WorldMapDataManager()
    : m_stages("StageMap.plist", {{"ID", &S::id},
                                  {"Name", &S::name},
                                  {"Location",
                                   [](S& row, const char* text) {
                                       // The four numbers may be parted by blanks, tabs or commas.
                                       std::array<int, 4> box{};
                                       cells::read(text, box, " \t,");
                                       // The table's numbers are twice those of the map's picture.
                                       // The cast comes before the division, so odd numbers keep
                                       // their half: 25 gives 12.5 and not 12.
                                       const auto half = [&](size_t i) { return static_cast<float>(box[i]) / 2; };
                                       row.location = {half(0), half(1), half(2), half(3)};
                                   }},
                                  {"CoverEffect", &S::coverEffect},
                                  {"Level", &S::level},
                                  {"Quest", &S::quest},
                                  {"ReciepeLevel", &S::recipe},
                                  {"Description", &S::description}}) {}

// Drops what belongs to the player. The stage table stays, as it is the same for everybody, and so
// do the difficulties in the settings, from which setLastPlayedDiffcult can fill m_difficulties
// again.
void WorldMapDataManager::forget() {
    m_openStages.clear();
    m_open.clear();
    m_attacks.clear();
    m_hasCome = false;
    m_reported.clear();
    m_difficulties.clear();
}

// --- Stages

void WorldMapDataManager::checkOpenStage() {
    // Only adds: a stage once open isn't checked again and stays open until forget or
    // initOpenDungeonData empties the list. The test for open ones also keeps an id from being
    // listed twice.
    for (const S& stage : m_stages.all())
        if (!isOpenStage(stage.id) && mayOpen(stage.level, stage.quest, stage.recipe)) m_openStages.push_back(stage.id);
}

bool WorldMapDataManager::isOpenStage(int stage) const {
    return std::find(m_openStages.begin(), m_openStages.end(), stage) != m_openStages.end();
}

int WorldMapDataManager::getDiffcultByStage(int stage) const {
    const auto found = m_difficulties.find(stage);
    return found == m_difficulties.end() ? 1 : found->second;
}

std::string WorldMapDataManager::nameOfDiffcult(int difficulty) {
    // The number gets two digits, so difficulty 1 reads the text SCRIPT_DUNGEON_DIFFCULT_01.
    return textOf(MakeStr("SCRIPT_DUNGEON_DIFFCULT_%02d", difficulty));
}

// Copies the stored choices into m_difficulties, where getDiffcultByStage finds them. A stage
// without a stored one gets 1.
void WorldMapDataManager::setLastPlayedDiffcult() {
    constexpr int kOpensDifficulties = 9;  // the player's level
    for (const S& stage : m_stages.all()) {
        // Only the stage with index 0 is held back: at level 8 it is locked, at level 9 the stored
        // choice counts.
        const bool isLocked = stage.index == 0 && PlayerMoney::sharedData()->getM_level() < kOpensDifficulties;
        if (isLocked) {
            // The stored value itself is set back, because the line after the block reads it again
            // for locked and open stages alike.
            engine::settings::set(difficultyKey(stage.id), 1);
            engine::settings::flush();
        }
        // This changes the value in memory only; setStageDiffcult doesn't write to the settings.
        setStageDiffcult(stage.id, engine::settings::number(difficultyKey(stage.id), 1));
    }
}

// --- Dungeons

const std::vector<DungeonData>& WorldMapDataManager::getDungeonDataList() const { return dungeons().getList(); }

// The pointers lead into the list of DungeonDataManager, so they are good only as long as that
// list stays unchanged.
std::vector<const DungeonData*> WorldMapDataManager::getDungeonDatas(int stage, int difficulty) const {
    std::vector<const DungeonData*> found;
    for (const DungeonData& one : getDungeonDataList())
        if (one.stage == stage && (difficulty == 0 || one.difficulty == difficulty)) found.push_back(&one);
    return found;
}

const DungeonData* WorldMapDataManager::getDungeonData(int dungeon) const { return dungeons().getItemById(dungeon); }

std::vector<const BoxItemsData*> WorldMapDataManager::getDungeonRewardDatas(int box) const {
    return BoxItemsDataManager::getInstance()->getBoxList(box);
}

// Finds the price of the shortest step that covers the time left. With steps of 600 seconds for 5
// and 3600 for 20, 600 seconds cost 5, 601 cost 20, and 5000 also cost 20, as the last step holds
// for everything longer. Without steps the price is 0.
int WorldMapDataManager::getDungeonCompleteNeedCash(int64_t seconds) const {
    std::vector<std::array<int, 2>> steps;  // seconds and cash
    // The first row whose cell yields steps is used; later rows are passed over.
    if (const Table* table = cKivoPlistManager::GetInstance()->table("gameData.plist"))
        for (const QZStrDict& row : *table)
            if (const char* text = row.text("DungeonCompleteCash"); text && steps.empty())
                steps = cells::rowsIn<2>(text);
    // The search below takes the first step that is long enough, so the shortest must come first,
    // whatever the order in the table.
    std::sort(steps.begin(), steps.end());
    const auto* step = firstOf(steps, [=](const std::array<int, 2>& one) { return one[0] >= seconds; });
    return step ? (*step)[1] : steps.empty() ? 0 : steps.back()[1];
}

// --- Open ones

void WorldMapDataManager::checkOpenDungeon() {
    for (const DungeonData& one : getDungeonDataList()) {
        // An open dungeon is left alone, or its clear count, deck and pet would be reset by the
        // new record.
        if (isOpenDungeon(one.id) || !mayOpen(one.level, one.openQuest, one.openRecipe)) continue;
        // The dungeon before it must have been cleared once. If that one isn't open, its default
        // clear count of -1 fails the test too. A dungeon opened in this same loop starts at 0
        // clears, so one call never opens two links of a chain.
        if (one.preDungeon >= 0 && getOpenDungeonData(one.preDungeon).clearCount < 1) continue;
        // isSynchronized stays false here, which puts the dungeon among those that
        // getUnsynchronizedOpenDungeonIds gives.
        m_open[one.id] = {.id = one.id, .clearCount = 0, .openSlots = 1, .deck = {}};
    }
}

std::vector<int> WorldMapDataManager::getUnsynchronizedOpenDungeonIds() const {
    std::vector<int> ids;
    for (const auto& [id, dungeon] : m_open)
        if (!dungeon.isSynchronized) ids.push_back(id);
    return ids;
}

// Marks all open dungeons and not just a list of ids, so checkOpenDungeon must not open more
// between the telling of the server and this call.
void WorldMapDataManager::synchronizedOpenDungeon() {
    for (auto& [id, dungeon] : m_open) dungeon.isSynchronized = true;
}

// Gives a copy: changes to it don't reach m_open. For a dungeon that isn't open, the id and the
// counts are -1.
_OpenDungeonData WorldMapDataManager::getOpenDungeonData(int dungeon) const {
    const auto found = m_open.find(dungeon);
    return found == m_open.end() ? _OpenDungeonData() : found->second;
}

// Takes the larger of what is stored and what visits have earned, as far as three places. With
// unlocks at 5 and 15 clears and one place stored, 4 clears give 1, 5 give 2 and 15 give 3.
int WorldMapDataManager::getOpenSlots(int dungeon) const {
    const DungeonData* row = getDungeonData(dungeon);
    const _OpenDungeonData open = getOpenDungeonData(dungeon);
    // A dungeon that isn't open has -1 stored, but a deck has at least one place.
    int slots = std::max(1, open.openSlots);
    // The second place must be tested before the third, since the next line goes on only from 2.
    // That way one call can step from 1 to 3.
    if (row && slots == 1 && open.clearCount >= row->slot2Unlock) slots = 2;
    if (row && slots == 2 && open.clearCount >= row->slot3Unlock) slots = 3;
    return slots;
}

void WorldMapDataManager::slotOpen(int dungeon) {
    // Counts from the places in effect and not from the stored number: with 1 stored and a second
    // earned by visits, the bought one is the third. Without the test for an open dungeon, the
    // index operator would create a record and so open it.
    if (isOpenDungeon(dungeon)) m_open[dungeon].openSlots = getOpenSlots(dungeon) + 1;
}

void WorldMapDataManager::clearDungeon(int dungeon) {
    // Here too the test keeps the index operator from opening a dungeon by accident.
    if (isOpenDungeon(dungeon)) ++m_open[dungeon].clearCount;
}

// Empty when the dungeon or its stage isn't in the tables. It doesn't test whether the dungeon is
// the first of its stage; the caller has to know that.
std::string WorldMapDataManager::getOpenNews(int dungeon) const {
    const DungeonData* row = getDungeonData(dungeon);
    const S* stage = row ? getStageMapDataByID(row->stage) : nullptr;
    return stage ? textOf("WORLDMAP_DUNGEON_ALERT_STAGE_OPEN", stage->name) : "";
}

void WorldMapDataManager::saveDeck(int dungeon, const std::vector<int>& deck, int pet) {
    if (!isOpenDungeon(dungeon)) return;
    m_open[dungeon].deck = deck;
    m_open[dungeon].pet = pet;
}

int WorldMapDataManager::clearedCount() const {
    int count = 0;
    // A record may still hold the default of -1, which must not lower the sum.
    for (const auto& [id, dungeon] : m_open) count += std::max(0, dungeon.clearCount);
    return count;
}

// Gives 0 when no open dungeon has a row in the table.
int WorldMapDataManager::getHighBattlePointOpenDungeonID() const {
    int best = 0, result = 0;
    for (const auto& [id, dungeon] : m_open) {
        if (!getDungeonData(id)) continue;
        const int power = powerIn(id);
        // Equal power goes on, so of two equally strong dungeons the one with the higher id wins,
        // as the map runs by rising ids.
        if (power < best) continue;
        best = power;
        result = id;
    }
    return result;
}

// --- Attacks

void WorldMapDataManager::initDungeonAttackData(std::map<int, _DungeonAttackData> attacks) {
    m_attacks = std::move(attacks);
    // Set even when no attack runs, since an empty answer also tells that nobody is out. No news
    // is sent from here.
    m_hasCome = true;
}

void WorldMapDataManager::addDungeonAttackData(const _DungeonAttackData& attack) {
    // An attack already known for this dungeon is kept as it is, so the old one has to be removed
    // before a new one can take its place.
    m_attacks.emplace(attack.id, attack);
    news::tell(AttacksChanged{});
}

void WorldMapDataManager::removeDungeonAttackData(int dungeon) {
    // Forgets the time of the report, or the end of the next attack on this dungeon could be held
    // back by the pause meant for the last one.
    m_reported.erase(dungeon);
    if (m_attacks.erase(dungeon)) news::tell(AttacksChanged{});
}

_DungeonAttackData WorldMapDataManager::getDungeonAttackData(int dungeon) const {
    const auto found = m_attacks.find(dungeon);
    return found == m_attacks.end() ? _DungeonAttackData() : found->second;
}

bool WorldMapDataManager::hasAttackDungeon(int stage, int difficulty) const {
    const auto found = getDungeonDatas(stage, difficulty);
    return std::any_of(found.begin(), found.end(),
                       [this](const DungeonData* one) { return isDungeonAttackProgress(one->id); });
}

bool WorldMapDataManager::hasClearDungeon(int stage, int difficulty) const {
    const auto found = getDungeonDatas(stage, difficulty);
    return std::any_of(found.begin(), found.end(), [this](const DungeonData* one) { return isRewardWaiting(one->id); });
}

bool WorldMapDataManager::isRewardWaiting(int dungeon) const {
    const _DungeonAttackData attack = getDungeonAttackData(dungeon);
    // Without an attack the default end time of 0 makes this false.
    return isOver(attack.endTime) && !attack.isRewardReceived;
}

// The hero must be a real localIndex, because -1 would match an empty place in a deck.
bool WorldMapDataManager::isAtChest(int hero) const {
    return std::any_of(m_attacks.begin(), m_attacks.end(), [&](const auto& one) {
        return isRewardWaiting(one.first) && std::ranges::find(one.second.deck, hero) != one.second.deck.end();
    });
}

bool WorldMapDataManager::isPetGo(int pet) const {
    // Attacks without a pet hold -1, so asking for -1 would otherwise find one of them. An attack
    // counts until it is removed, even when its time is over.
    return pet != -1 &&
           std::any_of(m_attacks.begin(), m_attacks.end(), [=](const auto& one) { return one.second.pet == pet; });
}

int WorldMapDataManager::getPetGoDungenID() const {
    for (const auto& [id, attack] : m_attacks)
        if (attack.pet != -1) return id;
    return -1;
}

void WorldMapDataManager::setRewardRecieved(int dungeon) {
    // The index operator below would otherwise add an empty attack, and the dungeon would seem to
    // be in progress.
    if (!isDungeonAttackProgress(dungeon)) return;
    // The attack stays in the map; this mark ends the waiting and lets dungeonAttackEndProcess
    // report it.
    m_attacks[dungeon].isRewardReceived = true;
    news::tell(AttacksChanged{});
}

void WorldMapDataManager::setSuccessable(int dungeon, bool won) {
    if (isDungeonAttackProgress(dungeon)) m_attacks[dungeon].isWon = won;
}

int WorldMapDataManager::getDungeonIconStatus() const {
    return std::any_of(m_attacks.begin(), m_attacks.end(),
                       [this](const auto& one) { return isRewardWaiting(one.first); });
}

void WorldMapDataManager::dungeonAttackEndProcess() {
    constexpr int64_t kPatience = 30;  // seconds until the server is told again
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    for (const auto& [id, attack] : m_attacks) {
        // A first report finds no time and gets 0, so it goes out at once. One told at second 1000
        // is told again from 1030 on, if the attack is still there.
        if (!isOver(attack.endTime) || !attack.isRewardReceived || now < m_reported[id] + kPatience) continue;
        m_reported[id] = now;
        // The loop walks through m_attacks itself, so removeDungeonAttackData must not run within
        // this call.
        server::endDungeonAttack(id);
    }
}

// --- Decks

static bool isOut(const sMERCENARY* one) {
    // A hero is out when he is working, used in a daily dungeon or lent to somebody; one of these
    // is enough.
    return one->isWorking || dungeons().getMercUseInDailyDungeon(one->localIndex) ||
           MercenaryRentalManager::getInstance()->isLent(one->localIndex);
}

MercenaryList WorldMapDataManager::getMyMercenaryArrangedDatas() const {
    MercenaryList list = CMercenaryDataManager::Instance()->getArrangedList();
    // Works on a copy, so the arranged list of CMercenaryDataManager keeps its heroes.
    std::erase_if(list, isOut);
    return list;
}

// Gives one reason at most, in a fixed order: waiting results of the daily dungeon, then the names
// of those who are out, then a hero who has no place in the arranged list.
std::string WorldMapDataManager::whyNotAll() const {
    const auto* heroes = CMercenaryDataManager::Instance();
    std::string names;
    for (const sMERCENARY* one : heroes->getArrangedList())
        if (isOut(one)) names += (names.empty() ? "" : ", ") + one->nickname;
    if (dungeons().getDailyDungeonBalloonState() == DungeonDataManager::kRewardBalloon)
        return textOf("HEROES_AT_RESULTS");
    if (!names.empty()) return textOf("HEROES_OUT", names);
    const MercenaryList resting = heroes->getNonArrangedListForSwap();
    // Takes the hero whom compareBattlePower would sort first. The list has a name of its own
    // because the iterator points into it.
    const auto strongest = std::ranges::min_element(resting, CMercenaryDataManager::compareBattlePower);
    return strongest == resting.end() ? "" : textOf("HEROES_WITH_PLACE", (*strongest)->nickname);
}

const sMERCENARY* WorldMapDataManager::getMyMercenaryDataByLocalIdx(int localIndex) const {
    return sMERCENARY::find(localIndex);
}

void WorldMapDataManager::setMercenaryState(int localIndex, bool working, int64_t endTime) {
    CMercenaryDataManager::Instance()->setMercenaryWork(localIndex, working, endTime);
}

int WorldMapDataManager::getRewardItemIdForRentedFrindByDungeonId(int dungeon) const {
    constexpr int kConsolation = 20;  // the material for an empty box
    const DungeonData* row = getDungeonData(dungeon);
    // An unknown dungeon is treated like one without a reward box.
    if (!row || row->rewardBox == -1) return -1;
    const auto items = BoxItemsDataManager::getInstance()->getBoxList(row->rewardBox, true);
    const BoxItemsData* item = pickWeighted(items, [](const BoxItemsData* one) {
        constexpr float kFine = 100;  // the rules' factors have two decimals
        const int kind = RecipeMtrlManager::getInstance()->getItemKindById(one->type1);
        // Each item's chance is its own rate times the factor for its kind: a rate of 3 with a
        // factor of 0.25 weighs 75. As all are multiplied by the same 100, the chances between
        // them stay as they were.
        return static_cast<float>(one->rotaryRate) * KivoRuleData::sharedData()->getDisPatchValue(kind) * kFine;
    });
    return item ? item->type1 : kConsolation;
}
