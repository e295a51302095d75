// Which heroes the screens list, and in which order.
#include <algorithm>

#include "data/Player.h"
#include "data/StringDefineDataManager.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"

using M = sMERCENARY;

namespace {

// A pointer to member lets one loop compare different numbers of a hero. It takes int fields only,
// so the bool isArranged needs goesFirstInShop.
struct Rule {
    int M::*number;
    Order order;
};

// By the first number in which they differ.
bool goesFirst(const M* a, const M* b, std::initializer_list<Rule> rules) {
    // With a null on either side neither goes first. The lists that `those` builds hold no nulls.
    if (!a || !b) return false;
    for (const Rule& rule : rules) {
        const int x = a->*rule.number, y = b->*rule.number;
        // Both sides are bools. With levels 30 and 12 and a falling rule, x < y is false and "is
        // rising" is false; they match, so 30 goes first.
        if (x != y) return (x < y) == (rule.order == Order::rising);
    }
    // Two who are equal in all the rules must give false both ways round, or std::stable_sort has
    // no valid order to work with.
    return false;
}

// Those with a place in the shop before all others.
bool goesFirstInShop(const M* a, const M* b, std::initializer_list<Rule> rules) {
    if (!a || !b) return false;
    // The place in the shop outranks the rules, whichever way they run. So rising lists, too,
    // begin with those who have one.
    return a->isArranged != b->isArranged ? a->isArranged : goesFirst(a, b, rules);
}

// The pointers lead into the given list itself. A std::list leaves its elements where they are
// when others are added, and `retire` splices them into m_gone without copying, so the pointers
// outlast both.
template <class List, class Fits>
MercenaryList those(const List& list, Fits fits, bool (*order)(const M*, const M*) = compareWithGradeDescending) {
    MercenaryList found;
    for (const M& one : list)
        if (fits(one)) found.push_back(&one);
    // A null order keeps that of the list. Stable sorting also keeps it among equals, which
    // matters for orders by a single number such as battle points.
    if (order) std::stable_sort(found.begin(), found.end(), order);
    return found;
}

// Leaves only ordinary heroes who are not in the deck yet and pass the caller's own test. That
// test is a plain function pointer, so a lambda given here can capture nothing.
MercenaryList deckList(const std::list<M>& list, const std::vector<int>& deck, int order, bool (*fits)(const M&)) {
    const auto isFree = [&](const M& one) {
        return one.kind == M::kHero && std::find(deck.begin(), deck.end(), one.localIndex) == deck.end() && fits(one);
    };
    // An order that is neither of the two named here leaves the list as it is.
    return those(list, isFree,
                 order == CMercenaryDataManager::kByGrade         ? compareWithGradeDescending
                 : order == CMercenaryDataManager::kByBattlePower ? CMercenaryDataManager::compareBattlePower
                                                                  : nullptr);
}

bool fightsInArena(int localIndex) { return ArenaManager::getInstance()->getIsArenaUseMercenary(localIndex); }

// Either record is enough: the hero's own flag, or the deck of a daily run that is not over yet.
bool isAway(const M& one) {
    return one.isWorking || DungeonDataManager::getInstance()->getMercUseInDailyDungeon(one.localIndex);
}

}  // namespace

// --- Orders

bool compareWithGradeDescending(const M* a, const M* b) {
    // Kind rises although the rest falls, so at the same grade the lower kind comes first whatever
    // the levels. The local index comes last and tells two heroes of the same row apart.
    return goesFirstInShop(a, b, {{&M::grade, Order::falling},
                                  {&M::kind, Order::rising},
                                  {&M::level, Order::falling},
                                  {&M::limitBreakLevel, Order::falling},
                                  {&M::job, Order::falling},
                                  {&M::npc_id, Order::falling},
                                  {&M::localIndex, Order::falling}});
}

// This is not the falling order read backwards: places in the shop still come first, kind still
// rises and the local index still falls. Reversing a sorted list would give something else.
bool compareWithGradeAscending(const M* a, const M* b) {
    return goesFirstInShop(a, b, {{&M::grade, Order::rising},
                                  {&M::kind, Order::rising},
                                  {&M::level, Order::rising},
                                  {&M::limitBreakLevel, Order::rising},
                                  {&M::job, Order::rising},
                                  {&M::npc_id, Order::rising},
                                  {&M::localIndex, Order::falling}});
}

bool compareWithLevelDescending(const M* a, const M* b) {
    return goesFirst(a, b, {{&M::level, Order::falling},
                            {&M::grade, Order::falling},
                            {&M::job, Order::falling},
                            {&M::npc_id, Order::falling},
                            {&M::localIndex, Order::falling}});
}

// Only the level turns round. Among heroes of level 10, grade 5 still comes before grade 3, and
// both come before anyone of level 20.
bool compareWithLevelAscending(const M* a, const M* b) {
    return goesFirst(a, b, {{&M::level, Order::rising},
                            {&M::grade, Order::falling},
                            {&M::job, Order::falling},
                            {&M::npc_id, Order::falling},
                            {&M::localIndex, Order::falling}});
}

// The higher local index counts as the more recent. The other numbers matter only if two heroes
// share one.
bool compareWithRecentDescending(const M* a, const M* b) {
    return goesFirst(a, b, {{&M::localIndex, Order::falling},
                            {&M::grade, Order::falling},
                            {&M::level, Order::falling},
                            {&M::job, Order::falling},
                            {&M::npc_id, Order::falling}});
}

// Neither place nor kind counts here, so food and heroes of one grade are mixed by level.
bool compareWithGradeAscendingInUpgrade(const M* a, const M* b) {
    return goesFirst(a, b, {{&M::grade, Order::rising},
                            {&M::level, Order::rising},
                            {&M::job, Order::falling},
                            {&M::localIndex, Order::falling}});
}

bool compareWithBPointDescending(const M* a, const M* b) {
    return a && b && a->stats[RATE_BATTLE_POINT] > b->stats[RATE_BATTLE_POINT];
}

// Swapping the two keeps equals at false. Negating the result instead would make each of two
// equals go first, which a sort must not be told.
bool compareWithBPointAscending(const M* a, const M* b) { return compareWithBPointDescending(b, a); }

// Works out the full rates of both, gear included, at every comparison, so it costs more than
// reading the stat and can give another order than sortedByBattlePoint.
bool CMercenaryDataManager::compareBattlePower(const M* a, const M* b) {
    return a && b && getBattlePower(a->localIndex) > getBattlePower(b->localIndex);
}

void CMercenaryDataManager::sortedByGrade(MercenaryList& list, bool descending) {
    std::stable_sort(list.begin(), list.end(), descending ? compareWithGradeDescending : compareWithGradeAscending);
}

void CMercenaryDataManager::sortedByBattlePoint(MercenaryList& list, bool descending) {
    std::stable_sort(list.begin(), list.end(), descending ? compareWithBPointDescending : compareWithBPointAscending);
}

void CMercenaryDataManager::sortedByRecent(MercenaryList& list) {
    std::stable_sort(list.begin(), list.end(), compareWithRecentDescending);
}

// --- Lists

MercenaryList CMercenaryDataManager::getListByID(int npcId) const {
    return those(m_inven, [=](const M& one) { return one.npc_id == npcId; }, nullptr);
}

MercenaryList CMercenaryDataManager::getArrangedList() const {
    return those(m_inven, [](const M& one) { return one.isArranged; });
}

MercenaryList CMercenaryDataManager::getNonArrangedList() const {
    return those(m_inven, [](const M& one) { return !one.isArranged && !one.isWorking; });
}

MercenaryList CMercenaryDataManager::getFriendArrangedList() const {
    return those(m_friendInven, [](const M& one) { return one.isArranged; });
}

MercenaryList CMercenaryDataManager::getRentedList() const {
    return those(m_rented, [](const M& one) { return one.isArranged; });
}

MercenaryList CMercenaryDataManager::getNotWorkRentedList() const {
    const auto* rentals = MercenaryRentalManager::getInstance();
    // Whether a borrowed hero is away is looked up in m_working by his local index, not in his
    // isWorking flag.
    return those(m_rented, [&](const M& one) {
        return one.isArranged && !isWorkingContainIdx(one.localIndex) && rentals->mayStillFight(one.localIndex);
    });
}

MercenaryList CMercenaryDataManager::getListByGrade(int lowest, int highest) const {
    // Both ends belong to the range: 3 and 5 give grades 3, 4 and 5, and 4 and 4 give one grade.
    return those(m_inven, [=](const M& one) { return one.grade >= lowest && one.grade <= highest; });
}

MercenaryList CMercenaryDataManager::getInvenListForArena(const std::vector<int>& deck, int order) const {
    // Adds no test of its own, so heroes without a place in the shop and those at work are listed
    // too.
    return deckList(m_inven, deck, order, [](const M&) { return true; });
}

MercenaryList CMercenaryDataManager::getInvenListForDaily(const std::vector<int>& deck, int order) const {
    return deckList(m_inven, deck, order, [](const M& one) {
        return one.isArranged && !one.isWorking && !MercenaryRentalManager::getInstance()->isLent(one.localIndex);
    });
}

// --- Who can be used up

bool CMercenaryDataManager::isIdle(const M& one) const {
    // The shared test for everything that uses a hero up or dismisses him. getReasonString names
    // the same obstacles one by one, so a new one belongs in both.
    return !one.isArranged && !isAway(one) && !fightsInArena(one.localIndex) && !player::isTraining(one.localIndex);
}

MercenaryList CMercenaryDataManager::getNonArrangedListForSwap() const {
    return those(m_inven, [](const M& one) { return one.kind == M::kHero && !one.isArranged && !one.isWorking; },
                 compareWithGradeAscendingInUpgrade);
}

MercenaryList CMercenaryDataManager::getNonArrangedNonUseMercFur(const Food& wanted) const {
    const auto isWanted = [&](const M& one) {
        // Special kinds come only when asked for. Skill food never does, since
        // getSkillLvUpMercList offers it; kinds not named here, ordinary heroes among them, pass.
        switch (one.kind) {
            case M::kExpFood: return wanted.expFood;
            case M::kRankFood: return wanted.rankFood;
            case M::kSkillFood: return false;
            case M::kLevelFairy: return wanted.levelFairy;
            case M::kUpgradeFairy: return wanted.upgradeFairy;
            case M::kLimitFood: return wanted.limitFood;
            default: return true;
        }
    };
    return those(
        m_inven,
        [&](const M& one) {
            // When rank food is wanted, level fairies are excused from the grade but still need
            // levelFairy. With grade 4 and both flags set, a fairy of grade 2 is listed and a hero
            // of grade 2 is not.
            const bool suitsAnyGrade = wanted.grade == -1 || (wanted.rankFood && one.kind == M::kLevelFairy);
            // isIdle stands last because it searches the daily runs and asks other managers; the
            // plain comparisons spare most of that.
            return one.localIndex != wanted.except && (suitsAnyGrade || one.grade == wanted.grade) && isWanted(one) &&
                   isIdle(one);
        },
        compareWithGradeAscendingInUpgrade);
}

MercenaryList CMercenaryDataManager::getSkillLvUpMercList(int except, int skillupGroup) const {
    return those(
        m_inven,
        [=, this](const M& one) {
            // Skill food suits any group and skips the other tests. Anyone else must share the
            // group, be idle and not be the hero who is to gain.
            return one.kind == M::kSkillFood ||
                   (one.localIndex != except && one.skillup_group == skillupGroup && isIdle(one));
        },
        compareWithGradeAscendingInUpgrade);
}

MercenaryList CMercenaryDataManager::getLimitBreakMercList(int except, int skillupGroup) const {
    return those(
        m_inven,
        [=, this](const M& one) {
            // Limit food is excused from the group alone: unlike skill food above, it must be idle
            // too.
            return one.localIndex != except && (one.kind == M::kLimitFood || one.skillup_group == skillupGroup) &&
                   isIdle(one);
        },
        compareWithGradeAscendingInUpgrade);
}

bool CMercenaryDataManager::isCanFireMercenary(int localIndex) const {
    const M* one = getMyMercenaryDataByLocalIdx(localIndex);
    // An unknown index gives true, so this answer does not show that the hero exists.
    return !one || isIdle(*one);
}

std::string CMercenaryDataManager::getReasonString(int localIndex, int level) const {
    const M* one = getMyMercenaryDataByLocalIdx(localIndex);
    if (!one) return {};
    // The order here is the order of the lines. For a hero of level 20 with a place in the shop,
    // asked for level 30, texts 09 and 10 come out on two lines.
    const struct {
        bool applies;
        const char* text;
    } reasons[] = {{one->level < level, "SCRIPT_MERC_MIX_09"},
                   {one->isArranged, "SCRIPT_MERC_MIX_10"},
                   {isAway(*one), "SCRIPT_MERC_MIX_11"},
                   {fightsInArena(localIndex), "SCRIPT_MERC_MIX_12"},
                   {player::isTraining(localIndex), "SCRIPT_MERC_MIX_13"}};
    std::string text;
    for (const auto& reason : reasons)
        if (reason.applies) text += (text.empty() ? "" : "\n") + textOf(reason.text);
    return text;
}
