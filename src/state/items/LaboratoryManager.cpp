/*
 * Keeps the research that the player has started and works out what it boosts. Entries come in
 * through addDoingResearchData and stay in the list after their end; the rate queries compare that
 * end with the player's clock when asked, so a rate lapses without any call. A rate takes two
 * steps: the running entry gives an ability id, and the ability table turns it into a percentage.
 * The end of a research sends no news by itself, so checkDoingResearch has to be called repeatedly
 * to notice it.
 */
#include "state/items/LaboratoryManager.h"

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/furniture/FurnitureKind.h"
#include "state/player/PlayerClock.h"

namespace {

using R = ResearchData;

// The end is exclusive: in the second that equals endTime the research is already over.
bool isRunning(const DoingResearch& research) {
    return research.endTime > PlayerClock::sharedData()->get_totalsecond();
}

}  // namespace

LaboratoryManager::LaboratoryManager()
    : m_abilities("Lab_Boost_Ability.plist", {{"ability_id", &Ability::id}, {"effect_value", &Ability::value}}),
      m_researches("Lab_Boost.plist", {{"boost_id", &R::number},
                                       {"type", &R::type},
                                       {"time", &R::hours},
                                       {"unique", &R::unique},
                                       {"name", &R::name},
                                       {"disc", &R::disc},
                                       {"thumb", &R::thumb},
                                       {"gem",  // [[6,12,3],[1,5,20]]
                                        [](R& row, const char* text) {
                                            // The nested list is read flat, three numbers to a
                                            // need: the sample gives {6,12,3} and {1,5,20}. An
                                            // incomplete group at the end is dropped, as is a need
                                            // whose count is 0 or less.
                                            const auto numbers = cells::numbersIn(text, "[],");
                                            for (size_t i = 0; i + 2 < numbers.size(); i += 3)
                                                if (numbers[i + 2] > 0)
                                                    row.needs.push_back({numbers[i], numbers[i + 1], numbers[i + 2]});
                                        }},
                                       {"ability", &R::abilities, "[],"}}) {}

// Two passes keep the ticket research in front. One whose tickets are used up is left out.
std::vector<const ResearchData*> LaboratoryManager::getResearchTaskList() const {
    enum { kAlways = 0, kForTicket = 1 };
    auto list = m_researches.findAllIf(
        [this](const R& row) { return row.unique == kForTicket && getRemainUniqueBoostCount(row.number) > 0; });
    const auto always = m_researches.findAll(&R::unique, kAlways);
    list.insert(list.end(), always.begin(), always.end());
    return list;
}

bool LaboratoryManager::checkResearchCanDo(int number) const {
    return std::none_of(m_doing.begin(), m_doing.end(),
                        [=](const auto& one) { return one.number == number && isRunning(one); });
}

// An unknown number gives true, as there is no type to compare.
bool LaboratoryManager::checkSameEffectBoost(int number) const {
    const R* row = getResearchDataByNumber(number);
    return !row || !isOnResearchBuff(row->type);
}

// The table's abilities go before those passed in, because getBuffRate reads just the front one:
// [7] in the table and [9] passed give [7,9]. Nothing looks for an entry with the same number, so
// clear the list before adding the whole of it again. A number that the table lacks is kept with
// type -1.
void LaboratoryManager::addDoingResearchData(int number, int64_t start, int64_t end, std::vector<int> abilities) {
    const R* row = getResearchDataByNumber(number);
    if (row) abilities.insert(abilities.begin(), row->abilities.begin(), row->abilities.end());
    m_doing.push_back(
        {number, row ? row->type : -1, start, end, std::move(abilities), row ? row->disc : std::string()});
}

std::vector<DoingResearch> LaboratoryManager::getDoingResearchData() const {
    std::vector<DoingResearch> running;
    std::copy_if(m_doing.begin(), m_doing.end(), std::back_inserter(running), isRunning);
    return running;
}

void LaboratoryManager::checkDoingResearch() {
    std::vector<int> running;
    for (const DoingResearch& one : getDoingResearchData()) running.push_back(one.number);
    // Compares numbers in list order, so the same research in another order counts as a change
    // too.
    if (running == m_shown) return;
    // Stored before the news goes out, so a listener that calls this again finds no difference.
    m_shown = std::move(running);
    news::tell(ResearchChanged{});
}

bool LaboratoryManager::isOnResearchBuff(int type) const {
    return std::any_of(m_doing.begin(), m_doing.end(),
                       [=](const auto& one) { return one.type == type && isRunning(one); });
}

float LaboratoryManager::getBuffRate(int type) const {
    for (const DoingResearch& one : m_doing)
        if (one.type == type && isRunning(one))
            return one.abilities.empty() ? 0 : getBuffRateFromEffectPlist(one.abilities.front());
    return 0;
}

float LaboratoryManager::getBuffRateFromEffectPlist(int ability) const {
    return static_cast<float>(m_abilities.value(&Ability::id, ability, &Ability::value, 0));
}

float LaboratoryManager::harvestBoost(int furnitureKind) const {
    switch (furnitureKind) {
        case kindField: return getBuffRate(R::kFields);
        case kindTree: return getBuffRate(R::kTrees);
        case kindLivestock: return getBuffRate(R::kAnimals);
        case kindBoat: return getBuffRate(R::kBoats);
        default: return 0;
    }
}

// The bonus is cut to whole gold: at 15 percent, 250 gold gives 37.5, so 287 is paid.
int LaboratoryManager::withOrderBonus(int gold) const {
    return gold + static_cast<int>(getBuffRate(R::kOrderGold) / 100 * static_cast<float>(gold));
}

bool LaboratoryManager::checkPackingCornerBuff() const {
    // The match is on the research's description, which must hold both words, "packing centre" and
    // "speed". Rewording it in the table changes the answer.
    const auto tells = [](const DoingResearch& one, const char* word) {
        return one.disc.find(word) != std::string::npos;
    };
    return std::any_of(m_doing.begin(), m_doing.end(),
                       [&](const auto& one) { return tells(one, "포장센터") && tells(one, "속도"); });
}

int LaboratoryManager::getRemainUniqueBoostCount(int number) const {
    const auto found =
        std::find_if(m_tickets.begin(), m_tickets.end(), [=](const auto& one) { return one.number == number; });
    return found == m_tickets.end() ? 0 : found->count;
}

int LaboratoryManager::consumeBoostTicket(int number) {
    for (Ticket& ticket : m_tickets)
        if (ticket.number == number) return --ticket.count;
    return 0;
}

void LaboratoryManager::forget() {
    m_doing.clear();
    m_tickets.clear();
    m_shown.clear();
}
