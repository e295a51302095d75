// The laboratory's research, and the boosts that it gives.
#pragma once

#include <string>
#include <vector>

#include "core/NotBuilt.h"

struct ResearchData {
    int number = 0;
    std::string disc, thumb;
};

class LaboratoryManager {
public:
    static LaboratoryManager* getInstance() {
        static auto* const instance = new LaboratoryManager;
        return instance;
    }
    std::vector<ResearchData> getDoingResearchData() const NOT_BUILT({});  // whose end is still ahead
    const ResearchData* getResearchDataByNumber(int number) const NOT_BUILT(nullptr);
    void checkDoingResearch() NOT_BUILT();
    float getBuffRate(int type) const NOT_BUILT(0);  // percent
};
