/*
 * Fills a clerk's record from the values given, adds up what his clothes are worth and writes the
 * record to the log. The worth is not stored but looked up in CostumeManager piece by piece, so it
 * follows a change of clothes at once.
 */
#include "state/staff/ClerkData.h"

#include <numeric>

#include "core/Format.h"
#include "data/staff/CostumeManager.h"
#include "engine/Log.h"

// The figure on the map and the limited time are not passed in: they keep their defaults, -1 for
// nobody and no end, until somebody sets the fields.
ClerkData::ClerkData(int clerkId, int npcId, std::string nickname, int job, int sex, int level, int loveLevel,
                     int lovePoints, std::vector<Piece> clothes, bool inShop)
    : m_clerkId(clerkId),
      m_npcId(npcId),
      m_nickname(std::move(nickname)),
      m_job(job),
      m_sex(sex),
      m_level(level),
      m_loveLevel(loveLevel),
      m_lovePoints(lovePoints),
      m_clothes(std::move(clothes)),
      m_inShop(inShop) {}

// Two pieces worth 3 and 5 points give 8, and a clerk without clothes gives 0.
int ClerkData::getM_PopularPoint() const {
    return std::accumulate(m_clothes.begin(), m_clothes.end(), 0, [](int sum, const Piece& piece) {
        return sum + CostumeManager::getInstance()->getPopularPoint(piece.kind, piece.type);
    });
}

void ClerkData::logInfo() const {
    engine::log("-------------------- CLERK INFO -------------------");
    engine::log(MakeStr("CLERK ID: %d", m_clerkId));
    engine::log(MakeStr("NPC ID: %d", m_npcId));
    engine::log(MakeStr("NICKNAME: %s", m_nickname));
    engine::log(MakeStr("JOB: %d", m_job));
    engine::log(MakeStr("SEX: %d", m_sex));
    engine::log(MakeStr("LOVE_DEGREE_LEVEL: %d", m_loveLevel));
    engine::log(MakeStr("LOVE_DEGREE_VALUE: %d", m_lovePoints));
    engine::log(MakeStr("SPECIAL_FINISH_TIME: %s", m_specialFinishTime));
    engine::log(MakeStr("in shop? %s", m_inShop ? "true" : "false"));
    engine::log(MakeStr("C_INDEX: %d", m_charIndex));
    engine::log("CLOHTES");
    for (const Piece& piece : m_clothes) engine::log(MakeStr("_ kind: %d, type: %d", piece.kind, piece.type));
}
