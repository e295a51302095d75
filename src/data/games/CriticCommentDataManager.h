// What the critic asks when he visits, and how he judges. He shares his words with the bread quiz.
#pragma once

#include "data/games/TalkDataManager.h"

using CriticCommentSelectData = TalkSelectData<int>;
using CriticCommentResultData = TalkResultData;

class CriticCommentDataManager : public TalkDataManager<CriticCommentSelectData> {
public:
    static CriticCommentDataManager* getInstance() {
        static auto* const instance = new CriticCommentDataManager;
        return instance;
    }

private:
    CriticCommentDataManager() : TalkDataManager("selectment.plist", "resultment.plist") {}
};
