// What the game announces: the pages of the notice board, and live notices that run across the top of the shop.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Row.h"

struct NoticeData {
    int id = -1;
    int start = -1, end = -1;                   // YYMMDD; those of the server have none
    std::string picture, link = "none";         // addresses

    std::string pictureFile() const;            // its name in the folder "/Notice"
};

// Shown once on each device, unless it changes.
struct LiveNoticeData {
    int id = -1;
    std::string title, text;
    Color titleColor, textColor;
    int seconds = 30;                           // that it takes, or stays
    bool isShown = false;
    int64_t start = -1, end = -1;               // the server's seconds between which it may run
};

// News
struct NoticesChanged {};                   // there are other pages on the board
struct LiveNoticeDue {};

class NoticeDataManager {
public:
    static NoticeDataManager* getInstance() {
        static NoticeDataManager* const manager = new NoticeDataManager;
        return manager;
    }

    // --- The notice board
    void setNotices(Row rows);                  // [picture, link]; without any, the board stays as it is
    std::vector<NoticeData> getNoticeList() const;    // those of today, and those without dates
    std::vector<NoticeData> noticesOfToday() const;  // only those that have dates
    const NoticeData* getItemByID(int id) const;

    // --- Live notices
    void setLiveNoticeData(LiveNoticeData notice);
    const LiveNoticeData* getLiveNoticeDataOne();      // the next one due; null for none
    void setLiveNoticeIsShow(int id);                  // not again
    void showLiveNotice();
    void checkLiveNoticeList();                        // asks the server for them

private:
    LiveNoticeData* liveNotice(int id);

    std::vector<NoticeData> m_notices;
    std::vector<LiveNoticeData> m_liveNotices;
};
