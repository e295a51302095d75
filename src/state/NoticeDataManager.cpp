/*
 * Holds the pages of the notice board and the live notices in two separate lists. Pages come as a
 * whole, and the device's date decides which are listed. Live notices come one at a time through
 * setLiveNoticeData, are picked by the server's clock in getLiveNoticeDataOne, and are marked by
 * setLiveNoticeIsShow. That mark is also kept in the settings, so it outlasts a restart.
 */
#include "state/NoticeDataManager.h"

#include <algorithm>
#include <optional>
#include <tuple>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/Refill.h"
#include "engine/Settings.h"
#include "state/KivoUtilityTime.h"
#include "state/ServerCalls.h"
#include "state/player/PlayerClock.h"

namespace {

std::string shownKey(int id) { return MakeStr("InGameNotice_%d", id); }

// Memory and settings change together, so that both give the same answer after a restart.
void storeShown(LiveNoticeData& notice, bool shown) {
    notice.isShown = shown;
    engine::settings::set(shownKey(notice.id), shown);
    engine::settings::flush();
}

// What makes a notice a different one. The colours and isShown are left out, so a change in these
// alone is ignored.
auto contents(const LiveNoticeData& notice) {
    return std::tie(notice.start, notice.end, notice.title, notice.text, notice.seconds);
}

}  // namespace

// Without a slash, rfind gives npos, and npos + 1 wraps to 0: the whole text is the name.
std::string NoticeData::pictureFile() const { return picture.substr(picture.rfind('/') + 1); }

void NoticeDataManager::setNotices(Row rows) {
    if (rows.size() == 0) return;
    // Ids are just places in this answer, so a page may have another one after the next.
    int id = 0;
    refill(m_notices, rows, [&id](Row row) {
        return std::optional(NoticeData{.id = id++, .picture = row.text(0), .link = row.text(1)});
    });
}

std::vector<NoticeData> NoticeDataManager::getNoticeList() const {
    // As YYMMDD, dates compare as plain numbers. A start of -1 lies before any day, and the last
    // day still counts.
    const int today = KivoUtility::getCurrentDate();
    std::vector<NoticeData> notices;
    for (const NoticeData& notice : m_notices)
        if (notice.start <= today && (notice.end == -1 || today <= notice.end)) notices.push_back(notice);
    return notices;
}

std::vector<NoticeData> NoticeDataManager::noticesOfToday() const {
    std::vector<NoticeData> notices = getNoticeList();
    std::erase_if(notices, [](const NoticeData& notice) { return notice.end == -1; });
    return notices;
}

const NoticeData* NoticeDataManager::getItemByID(int id) const {
    return firstOf(m_notices, [id](const NoticeData& n) { return n.id == id; });
}

LiveNoticeData* NoticeDataManager::liveNotice(int id) {
    return firstOf(m_liveNotices, [id](const LiveNoticeData& n) { return n.id == id; });
}

void NoticeDataManager::setLiveNoticeData(LiveNoticeData notice) {
    LiveNoticeData* const known = liveNotice(notice.id);
    if (!known) {
        // For a new id the device's memory decides; the notice's own flag is only the default.
        notice.isShown = engine::settings::flag(shownKey(notice.id), notice.isShown);
        m_liveNotices.push_back(std::move(notice));
    } else if (contents(*known) != contents(notice)) {
        *known = std::move(notice);
        // Changed contents are due again, even if the old ones were shown.
        storeShown(*known, false);
    }
}

// Sorts the list itself, so the earliest start wins. The pointer leads into that list: use it
// before the next sort or addition.
const LiveNoticeData* NoticeDataManager::getLiveNoticeDataOne() {
    sortBy(m_liveNotices, &LiveNoticeData::start);
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    return firstOf(m_liveNotices, [now](const LiveNoticeData& notice) {
        return !notice.isShown && notice.start < now && now < notice.end;
    });
}

void NoticeDataManager::setLiveNoticeIsShow(int id) {
    if (LiveNoticeData* notice = liveNotice(id)) storeShown(*notice, true);
}

void NoticeDataManager::showLiveNotice() { news::tell(LiveNoticeDue{}); }

void NoticeDataManager::checkLiveNoticeList() { server::askNotices(); }
