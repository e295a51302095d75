// The bread quiz: a guest asks for advice, and the answers are recipes.
#pragma once

#include "data/games/TalkDataManager.h"

using AdviceQuizSelectData = TalkSelectData<int>;
using AdviceQuizResultData = TalkResultData;

class AdviceQuizDataManager : public TalkDataManager<AdviceQuizSelectData> {
public:
    static AdviceQuizDataManager* getInstance() {
        static auto* const instance = new AdviceQuizDataManager;
        return instance;
    }

private:
    AdviceQuizDataManager() : TalkDataManager("selectment.plist", "resultment.plist") {}
};
