// A hired clerk, as the server lists him.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "data/NpcKinds.h"

class ClerkData : public Ref {
public:
    struct Piece {
        int kind = 0, type = 0;   // the part of the body, and what is worn on it
    };

    ClerkData() = default;
    ClerkData(int clerkId, int npcId, std::string nickname, int job, int sex, int level, int loveLevel, int lovePoints,
              std::vector<Piece> clothes, bool inShop);

    void setM_clothes(std::vector<Piece> clothes) { m_clothes = std::move(clothes); }
    bool getM_isMakingJob() const { return isMakingJob(m_job); }
    int getM_PopularPoint() const;              // what the clothes add to the shop's popularity
    void logInfo() const;

    int m_clerkId = -1, m_npcId = -1;
    std::string m_nickname;
    int m_job = jobAny, m_sex = -1, m_level = -1;
    int m_loveLevel = 0, m_lovePoints = 0;      // how fond the clerk is of the player
    std::vector<Piece> m_clothes;
    int m_charIndex = -1;                       // who shows the clerk on the map; -1: nobody
    bool m_isSpecial = false;                   // hired for a limited time
    std::string m_specialFinishTime;            // its end, in the server's form; "0" or empty: none
    bool m_inShop = false;
};
