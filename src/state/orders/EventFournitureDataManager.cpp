/*
 * Holds the pages of the running event's orders and answers whether there is something to do on
 * them. The pages come in whole through setPages, which replaces the old ones and sends
 * EventOrdersChanged. The stories come from a table and are matched to a page by id. Whether a
 * page still counts is decided by its end time against the current second.
 */
#include "state/orders/EventFournitureDataManager.h"

#include <algorithm>

#include "core/News.h"
#include "core/Order.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"

namespace {

using Story = EventFournitureStoryData;

}  // namespace

// The two columns with a third entry hold several numbers each, parted by that sign.
EventFournitureDataManager::EventFournitureDataManager()
    : m_stories("event_order_story.plist", {{"index", &Story::storyId},
                                            {"image", &Story::image},
                                            {"story_title", &Story::title},
                                            {"story_content", &Story::content},
                                            {"story_char", &Story::character},
                                            {"story_ani", &Story::animation},
                                            {"story_rwd_title", &Story::rewardTitle},
                                            {"story_rwd_ment", &Story::rewardComment},
                                            {"story_rwd_ani", &Story::rewardAnimation},
                                            {"order_select", &Story::orderSelect},
                                            {"order_select_list", &Story::orderSelectList, "^"},
                                            {"order_select_mtrl", &Story::orderSelectMtrl, "^"}}) {}

// Goes by the place in m_pages and not by the page's position field, so setPages must be given the
// pages in that order.
const EventFourniturePageData* EventFournitureDataManager::getPageData(int position) const {
    return at(m_pages, position);
}

const EventFourniturePageData* EventFournitureDataManager::getPageById(int pageId) const {
    // Null when no page has this id.
    return firstOf(m_pages, [pageId](const EventFourniturePageData& page) { return page.pageId == pageId; });
}

void EventFournitureDataManager::setPages(std::vector<EventFourniturePageData> pages) {
    // Pointers and references to the old pages are invalid from here on, so whoever hears the news
    // must fetch them again.
    m_pages = std::move(pages);
    news::tell(EventOrdersChanged{});
}

bool EventFournitureDataManager::isRunning() const {
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    // A page whose end is this very second is over, and the default of -1 never runs.
    return std::ranges::any_of(m_pages, [now](const EventFourniturePageData& page) { return page.endTime > now; });
}

bool EventFournitureDataManager::isNewMarksForEventOrder() const {
    const auto canPack = [](const EventFournitureMissionData& one) {
        // Each order is compared with the whole stock by itself: with 5 pieces, two orders for 5
        // of the same item both count.
        return !one.done &&
               InventoryItemDataManager::getInstance()->getItemTotalCount(one.kind, one.itemId) >= one.count;
    };
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    return std::ranges::any_of(m_pages, [&](const EventFourniturePageData& page) {
        return page.endTime > now &&
               (page.state == EventFourniturePageData::kDone || std::ranges::any_of(page.missions, canPack));
    });
}
