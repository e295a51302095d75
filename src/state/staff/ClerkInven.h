// The clerks of the shop that is shown: the player's own or, on a visit, his friend's.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "state/staff/ClerkData.h"

class ClerkInven : public Lasting<ClerkInven, Until::floorEnds> {
public:
    void forget() override { m_clerks.clear(); }
    void forgetShop() override { forget(); }

    std::vector<Ptr<ClerkData>>& clerkList() { return m_clerks; }

    ClerkData* getClerkData(int characterIndex) const;    // null without one
    ClerkData* getClerkDataByClerkID(int clerkId) const;
    ClerkData* getClerkDataByNpcID(int npcId) const;
    ClerkData* getClerkDataCanPutIn(int job) const;       // has no place in the shop yet
    void changeClerkDataByPutOut(int clerkId);
    bool canLvUpClerk(int clerkId) const;                 // there are enough of the gifts that he likes
    bool canHire() const;                                 // a place is free, and somebody would come

    // What their skills add, in percent. Recipe kind -1: all who have the skill.
    int getClerkTotalBuffRate(int skillKind, int recipeKind) const;
    int getClerkBuffRate(int skillKind, int clerkId) const;

private:
    std::vector<Ptr<ClerkData>> m_clerks;
};
