/*
 * Draws one dungeon in the list and works out whether it is open. The base row makes the picture,
 * name and outline and turns a touch into the row's command; the row for the dungeon window adds
 * the visits and the time left, and goes grey when closed. Sprites can be removed while the row
 * lives on, so the choice is kept apart in m_isChosen and the sprite pointers are tested before
 * use.
 */
#include "screens/daily/UIDailyDungeonDP.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/player/PlayerClock.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/uiutil.h"

namespace {

constexpr Color kPale{252, 248, 235, 255}, kRim{86, 67, 48, 255};

}  // namespace

int UIDailyDungeonPickRateDP::group() const { return m_data.group; }

void UIDailyDungeonPickRateDP::createControl(UIResource* r) {
    if (r->id == "outline") {
        // The row may be chosen before this sprite exists, so it starts from the remembered state.
        m_outline = createSprite("outline", m_isChosen);
        return;
    }
    if (r->id != "bg") return;
    m_bg = addPicture(this, MakeStr("UI_Resources_Q/Image_dailydungeon/list_%d", m_data.group),
                      points(r->position.x, r->position.y), {0, 0});
    // Without a picture for this group the layout's own background serves. The name hangs on m_bg
    // either way.
    if (!m_bg) m_bg = createSprite("bg");
    m_nameLabel =
        addText(m_bg, m_data.dungeonName, points(15.5, 23),
                {.size = 16, .color = kPale, .outline = 1, .outlineColor = kRim, .maxWidth = 120, .anchor = {0, 0.5f}});
}

// The pointers are dropped together with the sprites, so that setOutLine and loopCheckTouched find
// null and not a removed node.
void UIDailyDungeonPickRateDP::removeSprites() {
    m_bg = nullptr;
    m_nameLabel = nullptr;
    m_outline = nullptr;
    PopupCell::removeSprites();
}

void UIDailyDungeonPickRateDP::setOutLine(bool show) {
    m_isChosen = show;
    if (m_outline) m_outline->setVisible(show);
}

bool UIDailyDungeonPickRateDP::touchEndedWithLocation(Point at) {
    if (!KivoUtility::PtInRectToSpace(this, at)) return false;
    onCallFn();
    return true;
}

// --- When it is open

bool UIDailyDungeonDP::getTodayOpen() const {
    constexpr int kEveryDay = -1;
    // The clock's day less one is compared with openDays: if it gives 1, today is 0, and a dungeon
    // with days 0 and 3 is open. An entry of -1 matches whatever the day is.
    const int today = PlayerClock::sharedData()->get_DayOfWeek() - 1;
    return std::any_of(m_data.openDays.begin(), m_data.openDays.end(),
                       [=](int day) { return day == kEveryDay || day == today; });
}

bool UIDailyDungeonDP::getNowCashOpen() const {
    const int64_t end = DungeonDataManager::getInstance()->getEventDungeonPassTime(m_data.group);
    // An end of 0 or less counts as no pass, and the end itself is already closed.
    return end > 0 && PlayerClock::sharedData()->get_totalsecond() < end;
}

void UIDailyDungeonDP::loadSprite() {
    // Has to come first, since it makes m_bg, which the labels below are put on.
    UIDailyDungeonPickRateDP::loadSprite();
    const auto* dungeons = DungeonDataManager::getInstance();
    const TextLook small{.size = 11, .color = kPale, .outline = 1, .outlineColor = kRim, .anchor = {0, 0.5f}};
    if (m_data.kind == EventDungeonMetaData::kContest) {
        // The limit is raised to the visits made: 5 visits with a limit of 3 show as 5 and 5.
        const int visits = std::max(0, dungeons->getEventDungeonClearCount(m_data.group)),
                  most = std::max(visits, KivoRuleData::sharedData()->getEventDungeonTicket());  // he may buy some more
        addText(m_bg, textOf("EVENT_DUNGEON_COUNT", visits, most), points(16, 11),
                {.size = 9, .color = kPale, .outline = 1, .outlineColor = kRim, .anchor = {0, 0.5f}});
    }
    if (getNowCashOpen()) {
        m_timeLabel = addText(m_bg, "", points(16, 42.75), small);
        m_left.run(this, dungeons->getEventDungeonPassTime(m_data.group), &UIDailyDungeonDP::loopCheckTouched);
    } else {
        // No countdown runs here, so this single call with nothing left is what greys a closed
        // row.
        loopCheckTouched(0);
    }
}

void UIDailyDungeonDP::removeSprites() {
    // The countdown stops before its label goes, so it cannot tick on a row without sprites.
    m_left.stop();
    m_timeLabel = nullptr;
    UIDailyDungeonPickRateDP::removeSprites();
}

void UIDailyDungeonDP::loopCheckTouched(int64_t left) {
    constexpr int kDay = 86400;
    if (m_timeLabel) {
        m_timeLabel->setVisible(left > 0);
        // A daily dungeon with 86399 seconds left shows a clock; from 86400 on it shows days, as
        // the other kinds do throughout.
        m_timeLabel->setText(m_data.kind == EventDungeonMetaData::kDaily && left < kDay
                                 ? KivoUtility::clockText(left)
                                 : daysLeft("DESC_RIVAL_RANKING_06", left));
    }
    // The end of a pass alone does not close the row if today is one of its regular days.
    if (left > 0 || getTodayOpen() || !m_bg) return;
    m_bg->setColor({100, 100, 100, 255});
    if (m_nameLabel) m_nameLabel->setOpacity(100);
}
