/*
 * Draws a board of daily rewards, stamps the days that were rewarded and makes today's box a
 * button. Loading the layout fills `m_boxes` through `createControl`, so stamps and button can
 * only follow it. A tap sends a request and the board waits; the answer comes as news and either
 * closes the board or starts the stamp, after which a month's reward flies to the postbox. Whether
 * a board was shown or not, `goOn` calls the caller back at the end.
 */
#include "screens/shop/PopupAttendance.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/shop/DailyBonusDataManager.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "screens/hud/UIMain.h"
#include "state/quests/StoryDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Stamp.h"
#include "ui/TourStop.h"

namespace act = engine::act;

namespace {

constexpr int kWeek = 7;
constexpr const char* kIcons = "/Icon_Resources/AttendReward";
constexpr const char* kStamp = "UI_Resources_Q/Image_DailyBonus/icon_stamp";
constexpr Color kPale{237, 238, 234, 255};

DailyBonusDataManager& bonus() { return *DailyBonusDataManager::getInstance(); }

// Where a reward stands on a box of the month, by its type: the size of its picture, and its height.
struct MonthIcon {
    int type;
    float scale, height;
};
// A type that is missing here is drawn at scale 0.8 and height 0.45. Only boards of the month use
// the table.
constexpr MonthIcon kMonthIcons[] = {{1, 0.8f, 0.5f},  {2, 1, 0.4f},     {3, 0.8f, 0.4f},
                                     {6, 0.8f, 0.45f}, {7, 0.8f, 0.45f}, {8, 0.55f, 0.45f}};

}  // namespace

// Gives a board only if it has boxes and, when it is due, both a reward and a box for today. A
// kind out of range gives null without touching the bonus data.
PopupAttendance* PopupAttendance::create(int kind) {
    if (kind < 0 || kind > DailyBonusDataManager::kSpecials) return nullptr;
    auto* board = new PopupAttendance(kind);
    // With 12 days stamped, today is day 13 in the table and index 12 among the boxes; both must
    // exist.
    const bool hasToday = board->today() && at(board->m_boxes, board->m_stamped);
    if (!board->m_boxes.empty() && (!board->m_isDue || hasToday)) return board;
    // Passing it over keeps a board that cannot be shown from staying due. It was never opened, so
    // it is released here.
    bonus().passOver(kind);
    board->release();
    return nullptr;
}

// Without a board the callback still runs, at once, so a chain of boards does not stop at one that
// has nothing to show.
void PopupAttendance::open(int kind, Callback<> closed) {
    PopupAttendance* board = create(kind);
    if (!board) return goOn(kind, closed);
    board->m_closed = std::move(closed);
    openPopup(board, {.tag = Tag::named, .z = Z::screen, .move = tUiMove::fromLeft});
}

// `m_isWeek` is worked out from `m_table`, so `m_table` has to stay declared before it. Exactly
// seven rewards make a week; any other number uses the board of the month.
PopupAttendance::PopupAttendance(int kind)
    : m_kind(kind),
      m_table(bonus().attendance(kind).table),
      m_stamped(bonus().attendance(kind).days),
      m_isDue(bonus().isDue(kind)),
      m_isWeek(bonus().getRewardListByTableIdx(m_table).size() == kWeek) {
    // No table, no layout: `m_boxes` stays empty, and `create` turns the board down.
    if (m_table < 1) return;
    load(m_isWeek ? "UI_Resources_Q/Xml/dailybonus2.xml" : "UI_Resources_Q/Xml/dailybonus.xml");
    for (int i = 0; i < m_stamped; ++i)
        if (Sprite* const* box = m_boxes.data() + i; i < static_cast<int>(m_boxes.size()))
            addPicture(*box, kStamp, part(0.5, 0.5), {0.5f, 0.5f}, 4);
    if (m_isDue) markToday();
    // The answer names its kind, and one for another kind is ignored. A refusal closes the board
    // without a stamp.
    news::hear<AttendanceAnswered>({this, [this](const AttendanceAnswered& answer) {
                                        if (answer.kind != m_kind) return;
                                        answer.isRewarded ? startCompleteSpriteAnimation() : close();
                                    }});
}

// Days count from 1 and `m_stamped` is how many are done, so today's number is one more, while
// today's index in `m_boxes` is `m_stamped` itself.
const DailyBonusData* PopupAttendance::today() const { return bonus().getRewardDataByIdx(m_table, m_stamped + 1); }

// --- The days

void PopupAttendance::createControl(UIResource* r) {
    if (r->name() == "day") addDay(r);
    else if (r->id != "btn_ok") createSprite(r->id.c_str());
    else if (!m_isDue) addButton(r, textOf("SCRIPT_STR_CLOSE"), {this, &PopupAttendance::close});
}

void PopupAttendance::addDay(UIResource* r) {
    const int day = r->number();
    // A day that the table does not know gets no box.
    const DailyBonusData* reward = bonus().getRewardDataByIdx(m_table, day);
    Sprite* box = reward ? createSprite(r->id.c_str()) : nullptr;
    if (!box) return;
    // Boxes are later found by position, not by day, so the layout must name the days in rising
    // order from 1 without gaps.
    m_boxes.push_back(box);
    addReward(box, *reward);
    // The seventh day of a week has a bigger box, hence its own places and sizes for texts and
    // picture.
    const bool isLast = m_isWeek && day == kWeek;
    if (m_isWeek) {
        addText(box, MakeStr("DAY\n%d", day), isLast ? points(32, 145) : points(18.5, 70),
                {.size = isLast ? 20.f : 11.f, .color = kPale});
    } else {
        addText(box, MakeStr("DAY %d", day), points(7.5, 45.25), {.size = 8, .color = kPale, .anchor = {0, 0.5f}});
    }
}

void PopupAttendance::addReward(Node* box, const DailyBonusData& reward) {
    constexpr int kTold = 3, kMaterial = 9;           // a text tells more than an amount; the value is which one
    constexpr Size kMonthIcon{44.5f, 38}, kWeekIcon{44, 38}, kLastIcon{91, 85};
    const bool isLast = m_isWeek && reward.order == kWeek;
    const MonthIcon* look = firstOf(kMonthIcons, [&](const MonthIcon& one) { return one.type == reward.rewardType; });
    const float scale = look ? look->scale : 0.8f;
    // Only pictures of the month are scaled by type: type 8 at 0.55 becomes about 24.5 by 20.9. In
    // a week the size depends on whether it is the last day.
    const Size size = isLast     ? kLastIcon
                      : m_isWeek ? kWeekIcon
                                 : Size{kMonthIcon.width * scale, kMonthIcon.height * scale};
    if (!reward.image.empty())
        put(KivoUtility::createDownloadSprite(kIcons, reward.image, size, {0.5f, 0.5f}), box,
            part(m_isWeek ? 0.54 : 0.5, m_isWeek ? 0.51 : look ? look->height : 0.45), {0.5f, 0.5f}, 2);
    // For a material the value is no amount, so the quantity is shown. For the others the sign is
    // dropped: a value of -50 reads as 50.
    const int count = reward.rewardType == kMaterial ? reward.rewardQty : std::abs(reward.rewardValue);
    const std::string amount = reward.rewardType == kTold ? reward.rewardText : KivoUtility::getPriceString(count);
    if (m_isWeek)
        addText(box, amount, isLast ? points(116, 52) : points(58.75, 26.5),
                {.size = isLast ? 17.f : 11.f,
                 .color = engine::kWhite,
                 .maxWidth = isLast ? 120.f : 62.f,
                 .z = 2,
                 .onFoot = true});
    else
        addText(box, amount, points(64, 13),
                {.size = 10,
                 .color = engine::kWhite,
                 .maxWidth = 58,
                 .anchor = {1, 0.5f},
                 .z = 2,
                 .onFoot = true});
}

// Lays a rim over today's box that is also its button, and adds the notice. It needs the boxes and
// `main_popup` from the loaded layout.
void PopupAttendance::markToday() {
    // All boxes are stamped, so none is left to tap; `create` then refuses a board that is due.
    if (m_stamped >= static_cast<int>(m_boxes.size())) return;
    Sprite* box = m_boxes[static_cast<size_t>(m_stamped)];
    // Six stamped days in a week mean that the seventh is next, and its bigger box needs the
    // bigger rim.
    const char* rim = !m_isWeek ? "day_active" : m_stamped == kWeek - 1 ? "7day_active2" : "7day_active";
    addPictureButton(box, MakeStr("UI_Resources_Q/Image_DailyBonus/%s", rim), "", part(0.5, 0.5),
                     {this, &PopupAttendance::onBtnTouch});
    auto* notice = make<engine::RichText>();
    constexpr Color kFaded{116, 93, 67, 255}, kWarm{190, 100, 10, 255};
    notice->addText(textOf("SCRIPT_DAILY_BONUS_NOTICE_1") + " ", {.size = 13, .color = kFaded});
    // The month's notice goes on with two more pieces, the middle one in a warm colour to stand
    // out.
    if (!m_isWeek) {
        notice->addText(textOf("SCRIPT_DAILY_BONUS_NOTICE_2") + " ", {.size = 13, .color = kWarm});
        notice->addText(textOf("SCRIPT_DAILY_BONUS_NOTICE_3"), {.size = 13, .color = kFaded});
    }
    put(notice, element("main_popup"), part(0.5, 0.12));
}

// --- Today's reward

void PopupAttendance::onBtnTouch() {
    constexpr int kTouchSound = 17;
    const DailyBonusData* reward = today();
    // The flag is set on the first tap and never cleared, so a second tap while the answer is
    // under way sends nothing.
    if (std::exchange(m_isTaken, true)) return;
    if (!reward) return close();
    playSound(kTouchSound);
    // Sends the number of the day and the kind with the reward. Nothing is stamped until the
    // answer comes.
    KivoSendDataUser::callDailyCheck(reward->rewardType, reward->rewardValue, reward->rewardQty, m_stamped + 1, m_kind);
}

// Relies on `create`, which lets a due board through only if the box at `m_stamped` exists.
void PopupAttendance::startCompleteSpriteAnimation() {
    Sprite* stamp = addPicture(m_boxes[static_cast<size_t>(m_stamped)], kStamp, part(0.5, 0.5), {0.5f, 0.5f}, 4);
    if (!stamp) return close();
    pressStamp(stamp, 2, {this, &PopupAttendance::flyToPostbox});
}

void PopupAttendance::flyToPostbox() {
    constexpr int kArrivesSound = 20;
    constexpr Point kPostbox{70, 10};
    const DailyBonusData* reward = today();
    // Boards of a week, and rewards whose picture is missing, have no flight and close right after
    // the stamp.
    Sprite* icon = m_isWeek || !reward || reward->image.empty()
                       ? nullptr
                       : KivoUtility::initKivoSpriteDown(KivoUtility::getResourceFilePath(kIcons, reward->image));
    if (!icon) return close();
    const Point from = m_boxes[static_cast<size_t>(m_stamped)]->box().middle();
    icon->setScale(1.5f);
    put(icon, this, points(from.x, from.y), {0.5f, 0.5f}, 5);
    // The flight takes a second for each 300 points of width, but at least one: from x 400 it is
    // 370 / 300, about 1.23 seconds, and from x 200 it is 1.
    const float seconds = std::max(std::abs(from.x - 30) / 300, 1.f);
    // The steps run one after another: the curve to the postbox, then growing and fading together,
    // and only then the sound and the closing.
    icon->run(act::sequence({act::bezierTo(seconds, {from.x + 60, from.y - 40}, {from.x + 60, from.y + 80}, kPostbox),
                             act::together({act::scaleTo(0.3f, 3), act::fadeOut(0.3f)}), act::call({this, [this] {
                                 playSound(kArrivesSound);
                                 close();
                             }})}));
}

// --- Afterwards

void PopupAttendance::close() { slideOut(tUiMove::toLeft); }

// The base class finishes first, so that the callback, which may open the next board, comes after
// this one has been left.
void PopupAttendance::BackToGamePlay() {
    const Ptr<PopupAttendance> held(this);  // who closes it need not hold it
    UISwallowPopup::BackToGamePlay();
    goOn(m_kind, m_closed);
}

// Static, because `open` also needs it when no board was made.
void PopupAttendance::goOn(int kind, const Callback<>& closed) {
    closed();
    // Only the everyday attendance leads on to the end of the opening and the guide; special
    // boards stop at the callback.
    if (kind != 0) return;
    StoryDataManager::getInstance()->setIsEndOpening(true);
    if (UIMain* hud = KivoUtility::getUIMain()) hud->initGuideTutorial();
}

static const bool onTour = [] {
    for (const auto& [name, table, days, isDue] : {std::tuple{"attendance month", 1, 12, true},
                                                   {"attendance week", 2, 3, true},
                                                   {"attendance seen", 1, 5, false}})
        new TourStop{name, [=, table = table, days = days, isDue = isDue] {
                         // Overwrites what the manager holds for kind 1. That is a special kind,
                         // so closing the board does not start the guide.
                         bonus().setAttendance(1, table, days, isDue ? "" : "0");
                         auto* board = PopupAttendance::create(1);
                         return board ? openPopup(board, {.tag = Tag::named, .z = Z::screen}) : nullptr;
                     }};
    return true;
}();
