// The shop's sale clock: every two seconds it ends whatever has run out. The pieces hold the times; the server's
// answers change them.
#pragma once

#include "data/NpcKinds.h"

class FurnitureSelling;

class SellingManager {
public:
    static SellingManager* getInstance() {
        static auto* const manager = new SellingManager;
        return manager;
    }
    void selling_update(float seconds);          // in decoration mode it waits, while the goods sell on
    void selling_checkSaleTime();                // asks the server to sell what is due
    void buff_checkCompleteTime();               // takes away the stands' bonuses that are over
    int selling_getSalePeriod(int count) const;  // seconds that so many goods take

    // --- The player takes in what is ready; not in a friend's shop
    void collect_processStand(const FurnitureSelling* stand);
    void collect_processDessert(const FurnitureSelling* machine);
    void collect_processBaking(const FurnitureSelling* machine);  // the smallest stand that holds the batch gets it

    // --- What is on sale
    int selling_getStandSellingCnt() const;
    // A stand with goods for this group of guests, by object id; -1: there is none, 0: the shop has no stands.
    int selling_getRandomStandSell(int job) const;
    bool selling_isReaminBread() const;
    bool selling_isReaminDessert() const;
    int selling_getReaminBreadCnt() const;
    int selling_getRemainDessertCnt() const;
    int getSellingStandByRecipeID(int recipe) const;  // the same answers

private:
    SellingManager();

    float m_seconds = 0;  // since the last check
};
