// The notices of the notice board.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"

struct NoticeData {
    int id = 0;
    std::string picture, link = "none";  // addresses
};

// One that runs across the top of the shop.
struct LiveNoticeData {
    int id = -1;
    std::string title, text;
    Color titleColor, textColor;
    int seconds = 0;
};

class NoticeDataManager {
public:
    static NoticeDataManager* getInstance() {
        static NoticeDataManager* const manager = new NoticeDataManager;
        return manager;
    }
    std::vector<std::string> picturesOfToday() const NOT_BUILT({});
    const LiveNoticeData* getLiveNoticeDataOne() const NOT_BUILT(nullptr);  // the next one due
    void setLiveNoticeIsShow(int id) NOT_BUILT();                          // not again
    const std::vector<NoticeData>& getNoticeList() const { return m_notices; }

private:
    std::vector<NoticeData> m_notices;
};
