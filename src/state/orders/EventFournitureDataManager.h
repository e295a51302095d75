// The orders of an event: pages of them, and the story that each page tells.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"
#include "data/shop/BoxItemsDataManager.h"

struct EventFournitureStoryData {
    int storyId = -1;                             // also the id of its page
    std::string image, title, content;
    int character = -1, animation = -1;
    std::string rewardTitle, rewardComment;
    int rewardAnimation = -1;
    int orderSelect = -1;
    std::vector<int> orderSelectList, orderSelectMtrl;  // what the player chooses from
};

struct EventFournitureMissionData {
    int kind = -1, itemId = -1, count = -1;
    bool done = false;
    int extra1 = -1, extra2 = -1;
    int price = -1;                               // of the whole order
};

struct EventFourniturePageData {
    enum State { kOpen = 0, kDone = 1, kRewarded = 2 };
    enum Type { kPlain = 0, kToChoose = 1, kChosen = 2 };

    int position = -1;                            // its place in the list
    int pageId = -1;                              // the server's
    int state = kOpen;
    std::vector<EventFournitureMissionData> missions{};
    int rewardGold = -1, rewardExp = -1;
    std::string boxIconSuffix{};                  // "_3_12"
    int64_t endTime = -1;                             // the server's second
    int pageType = kPlain;
    int selectedStory = 1;
};

// News: the pages are other ones.
struct EventOrdersChanged {};

// News: one order is packed, or a page done, and this is what it gave. The position is the page's place.
struct EventOrderPacked {
    int position, mission;
    int64_t gold, exp, tickets;
};
struct EventPagePaid {
    int position;
    const BoxFinds& rewards;
};

class EventFournitureDataManager : public Lasting<EventFournitureDataManager, Until::otherPlayer> {
public:
    EventFournitureDataManager();
    void forget() override { m_pages.clear(); }

    const std::vector<EventFourniturePageData>& getPageDataVec() const { return m_pages; }
    const EventFourniturePageData* getPageData(int position) const;
    const EventFourniturePageData* getPageById(int pageId) const;
    void setPages(std::vector<EventFourniturePageData> pages);
    void clearData() { setPages({}); }            // its time is over

    const EventFournitureStoryData* getStoryData(int storyId) const {
        return m_stories.find(&EventFournitureStoryData::storyId, storyId);
    }
    // The player may have chosen another one than the page's own.
    const EventFournitureStoryData* storyOf(const EventFourniturePageData& page) const {
        return getStoryData(page.pageType == EventFourniturePageData::kChosen ? page.selectedStory : page.pageId);
    }
    bool isRunning() const;                       // an event; else there may be a new one to ask for
    bool isNewMarksForEventOrder() const;         // he can pack one, or send a page

private:
    TableStore<EventFournitureStoryData> m_stories;
    std::vector<EventFourniturePageData> m_pages;
};
