// The worries that clerks talk about with the player.
#pragma once

#include "data/games/TalkDataManager.h"

using CounsellingSelectData = TalkSelectData<std::string>;
using CounsellingResultData = TalkResultData;

class CounsellingDataManager : public TalkDataManager<CounsellingSelectData> {
public:
    static CounsellingDataManager* getInstance() {
        static auto* const instance = new CounsellingDataManager;
        return instance;
    }
    // One of this clerk's own, null when he has none; or, with -1, one of all.
    const CounsellingSelectData* getRandomSelectItem(int npc) const {
        if (npc < 0) return TalkDataManager::getRandomSelectItem();
        const auto own = m_questions.findAll(&CounsellingSelectData::npc, npc);
        return pick(own);
    }

private:
    CounsellingDataManager() : TalkDataManager("advice_selectment.plist", "advice_resultment.plist") {}
};
