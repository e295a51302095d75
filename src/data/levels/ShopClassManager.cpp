/*
 * Finds the class that holds a player's level and works out its stars from the shop's rank. Rows
 * come from the table, and complete() then adds the name's colour, which is no column. The star
 * methods compare the rank with starRanks, whose places start at INT_MAX so that a star without a
 * rank stays out of reach.
 */
#include "data/Player.h"
#include "data/levels/ShopClassManager.h"


namespace {

// Below this level both star counts are 0, whatever the table says.
constexpr int kFirstLevelWithStars = 8;

}  // namespace

using D = ShopClassData;

const std::array<Color, 5> ShopClassManager::font_color{
    {{255, 201, 84, 255}, {38, 213, 42, 255}, {219, 151, 255, 255}, {255, 148, 201, 255}, {192, 255, 69, 255}}};

ShopClassManager::ShopClassManager()
    : TableStore("shopstep.plist",
                 {{"step", &D::step},
                  {"start", &D::start},
                  {"end", &D::end},
                  {"stepname", &D::name},
                  {"service", &D::service},
                  {"skillok", [](D& row, const char* text) { row.isSkillOpen = engine::toInt(text) == 1; }},
                  {"skill", &D::skill},
                  {"shopimg", &D::shopImage},
                  {"NPC_sex", &D::npcSex},
                  {"critic_NPC", &D::critics},
                  {"NPC_Name", &D::npcName},
                  {"AniIndex", &D::action},
                  {"gradeimg", &D::gradeImage},
                  {"NPC_num", &D::npc},
                  {"critic_time", &D::criticSeconds},
                  {"critic_percent", &D::criticPercent},
                  {"star_num", &D::starCount},
                  {"star_grade", &D::starRanks},
                  {"star_buff", &D::starBuffs}}) {}

ShopClassManager* ShopClassManager::getInstance() {
    static auto* const instance = new ShopClassManager;
    return instance;
}

void ShopClassManager::complete(D& row, const QZStrDict&) const {
    constexpr int kColouredSteps = 14;
    // The five colours repeat by row: index 7 takes place 2. Steps outside 0 to 13 keep the grey
    // that the field starts with.
    if (row.step >= 0 && row.step < kColouredSteps)
        row.nameColor = font_color[static_cast<size_t>(row.index) % font_color.size()];
}

const D* ShopClassManager::getItemByLevel(int level) const {
    return findIf([level](const D& row) { return row.holds(level); });
}

int ShopClassManager::getMaxStarNumByLevel(int level) const {
    return level < kFirstLevelWithStars ? 0 : valueAt(level, &D::starCount, 0);
}

int ShopClassManager::getComputedStarNumber(int level) const {
    const int rank = player::shopRank();
    if (level < kFirstLevelWithStars || rank == 0) return 0;
    for (const D* row : findAllIf([level](const D& one) { return one.holds(level); }))
        for (int stars = D::kStars; stars > 0; --stars)
            if (rank >= row->starRanks[static_cast<size_t>(stars) - 1]) return stars;
    return 0;
}

// Asks for an exact match, unlike the star count: with a star at rank 20, rank 20 is true and rank
// 21 is false again.
bool ShopClassManager::showCriticBuffCut() const {
    const int level = player::level(), rank = player::shopRank();
    return findIf([=](const D& row) {
        return row.holds(level) && std::find(row.starRanks.begin(), row.starRanks.end(), rank) != row.starRanks.end();
    });
}
