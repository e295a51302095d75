/*
 * Draws one place of the hero shop and lets the player act on it. Everything follows from state(),
 * which is worked out afresh from the hero and his rental: it decides which buttons createControl
 * makes, whether the guest is shown and which end time the countdown runs to. When that time is
 * up, timeTick sends the command that ends the stay. Placing, swapping and removing are left to
 * the MercenaryArrange page.
 */
#include "screens/heroes/ArrangeDP.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "screens/heroes/MercenaryArrange.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/RWSocialUserData.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

using Rental = MercenaryRentalData;

namespace {

constexpr Color kCream{255, 243, 220, 255};

}  // namespace

ArrangeDP::ArrangeDP(UIBasePopup* hub, const sMERCENARY* hero, MercenaryArrange& page)
    : HeroCell(hub, hero), m_page(page) {}

const Rental* ArrangeDP::rental() const {
    // An empty place and a hero nobody asked for both give null, so callers test the result, not
    // the hero.
    return hero() ? MercenaryRentalManager::getInstance()->getRecieveDataByLocalIndex(hero()->localIndex) : nullptr;
}

ArrangeDP::State ArrangeDP::state() const {
    if (!hero()) return kFree;
    const Rental* asked = rental();
    // A rental comes before the hero's own work: one who is asked for while working counts as
    // kAsked, not kWorks. The -1 for no rental matches no case and falls to the default.
    switch (asked ? asked->state : -1) {
        case Rental::kAsked: return kAsked;
        case Rental::kLent:
        case Rental::kUsed: return kAway;
        // An expired rental keeps its former state with kExpired added, so kExpired + kLent is a
        // loan whose time has run out. All three forms lead to kBack.
        case Rental::kExpired + Rental::kAsked:
        case Rental::kExpired + Rental::kLent:
        case Rental::kExpired + Rental::kUsed: return kBack;
        default: return hero()->isWorking ? kWorks : kWaits;
    }
}

void ArrangeDP::createControl(UIResource* r) {
    const State now = state();
    switch (hashStr(r->id.c_str())) {
        case hashStr("empty"):
            if (now == kFree) createSprite("empty");
            break;
        case hashStr("btn_swap"):
            if (now == kWaits)
                addButton(r, textOf("SCRIPT_MERC_SWAP"), {this, [this] { m_page.onBtnDP(hero()->localIndex); }}, 11);
            break;
        case hashStr("btn_arrange"):
            // The -1 tells the page that nobody stands here; btn_swap passes the hero's localIndex
            // instead.
            if (now == kFree) addButton(r, textOf("SCRIPT_MERC_ARRANGE"), {this, [this] { m_page.onBtnDP(-1); }});
            break;
        case hashStr("btn_remove"):
            if (now == kWaits)
                addButton(r, textOf("SCRIPT_STR_DO_REMOVE"), {this, [this] { m_page.onBtnRemove(hero()->localIndex); }},
                          11);
            break;
        case hashStr("btn_accept"):
            if (now == kAsked)
                addButton(r, textOf("SCRIPT_ORDER_ACCEPT"),
                          {this, [this] {
                               const bool waits = WorldMapDataManager::getInstance()->isAtChest(hero()->localIndex);
                               // State kAsked hides whether he is working, so it is checked here,
                               // at the press. A working hero can't be lent: the player is told
                               // whether he is at a chest or just not home, and no answer is sent.
                               if (hero()->isWorking)
                                   return tell(textOf(waits ? "RENTAL_AT_CHEST" : "RENTAL_NOT_HOME", hero()->nickname));
                               answer(&KivoSendDataMercenary::sendDataMercenaryRantalAccept);
                           }}, 11);
            break;
        case hashStr("btn_refuse"):
            if (now == kAsked)
                addButton(r, textOf("SCRIPT_ORDER_REJECT"),
                          {this, [this] { answer(&KivoSendDataMercenary::sendDataMercenaryRantalRefuse); }}, 11);
            break;
        case hashStr("btn_complete"):
            if (now == kBack) {
                // Above kExpired + kAsked means he had really been lent. Exactly that value means
                // the request ran out unanswered, and the button then names the friend who came
                // too late.
                const bool wasAway = rental()->state > Rental::kExpired + Rental::kAsked;
                addButton(r,
                          wasAway ? textOf("SCRIPT_ORDER_RENTAL_DONE")
                                  : textOf("RENTAL_TOO_LATE", rental()->requesterNickname),
                          {this, &ArrangeDP::complete});
            }
            break;
        case hashStr("panel_time"):
            if (now == kWorks || now == kAway)
                m_time = addText(createSprite("panel_time"), "", part(0.5, 0.5), {.size = 12, .color = kCream});
            break;
        case hashStr("btn_frame"):
            if (now != kAsked && now != kAway) break;
            addButton(r, {this, [this] {
                // Looked up again at the press, since the rental may have changed since the button
                // was made. The player's own profile is not asked for.
                const Rental* asked = rental();
                if (asked &&
                    std::to_string(asked->requesterSocialId) != RWSocialUserData::sharedRWSocialUserData()->getUserId())
                    KivoSendDataSocial::callGetUserProfile(asked->requesterSocialId, 3);
            }});
            break;
    }
}

void ArrangeDP::loadSprite() {
    // Comes first, because showGuest looks up btn_frame and the countdown writes to m_time, both
    // of which stem from createControl.
    HeroCell::loadSprite();
    if (!hero()) return;
    addUses();
    const State now = state();
    // Only these two states may call showGuest: they imply a rental, which it uses without testing
    // for null.
    if (now == kAsked || now == kAway) showGuest();
    // A rental's end time wins over the hero's own, in keeping with the order in state(). In the
    // other states no countdown runs.
    if (const Rental* asked = rental(); asked && (now == kAsked || now == kAway))
        m_left.run(this, asked->endTime(), &ArrangeDP::timeTick);
    else if (now == kWorks)
        m_left.run(this, hero()->endTime, &ArrangeDP::timeTick);
}

void ArrangeDP::removeSprites() {
    // The countdown is stopped and the label let go before the base class removes the sprites, so
    // no tick writes to a label already taken down.
    m_left.stop();
    m_time = nullptr;
    HeroCell::removeSprites();
}

// Who asks for him or has him, and how long he may still think about it.
void ArrangeDP::showGuest() {
    constexpr int kPhoto = 24, kMinute = 60;
    const Rental& asked = *rental();
    if (Node* frame = element("btn_frame"))
        put(UserPhotoManager::getInstance()->getUserPhoto(asked.requesterSocialId, kPhoto, false), frame,
            part(0.5, 0.5));
    // Whole minutes, the rest is dropped: 150 seconds give 150 / 60 = 2.
    const int64_t minutes = KivoRuleData::sharedData()->getMercernaryCoolTime() / kMinute;
    const bool isAsked = asked.state == Rental::kAsked;
    addText(addPicture(this, "UI_Resources_Q/Image_Manage/guest_words", points(65.5, 90)),
            isAsked ? textOf("RENTAL_ASKED", asked.requesterNickname, hero()->nickname, minutes)
                    : textOf("RENTAL_AWAY", asked.requesterNickname),
            part(0.5, 0.5), {.size = 9, .color = kCream, .maxWidth = 114});
    // In kAway the label of panel_time is normally there already. In kAsked createControl makes
    // none, so the remaining time gets its own here.
    if (!m_time) m_time = addText(this, "", points(100, 139), {.size = 10, .color = kCream, .outline = 1});
}

// The time of a request, or of his stay with a friend, ends with his return.
void ArrangeDP::timeTick(int64_t left) {
    // Only a hero whose time is up can be waiting at a chest; until then the clock is shown.
    const bool waits = left < 1 && WorldMapDataManager::getInstance()->isAtChest(hero()->localIndex);
    if (m_time) m_time->setText(waits ? textOf("HERO_AT_CHEST") : KivoUtility::clockText(left));
    if (left > 0) return;
    // Stopped before anything is sent, so a further tick can't send it twice.
    m_left.stop();
    if (state() == kWorks)  // the answer brings him home
        return once(1, {this, [] { WorldMapDataManager::getInstance()->dungeonAttackEndProcess(); }}, "way home");
    const Rental* asked = rental();
    if (!asked) return;
    // The remainder takes away kExpired, so kLent and kExpired + kLent both count as lent. Such a
    // stay ends through complete(), which passes the reward item.
    if (asked->state % Rental::kExpired >= Rental::kLent) return complete();  // with his friend's present
    // The request was never accepted, so it is closed with 0 in place of a reward item.
    KivoSendDataMercenary::sendDataMercenaryRantalComplete(asked->requestId, 0);
}

void ArrangeDP::answer(void (*send)(int64_t)) {
    // Accepting and refusing differ only in the function passed in. If the rental is gone by now,
    // nothing is sent.
    if (const Rental* asked = rental()) send(asked->requestId);
}

// Reached from the button in state kBack and from timeTick when a loan runs out while the place is
// on screen.
void ArrangeDP::complete() {
    const auto* rentals = MercenaryRentalManager::getInstance();
    if (const Rental* asked = rental())
        KivoSendDataMercenary::sendDataMercenaryRantalComplete(
            asked->requestId, rentals->getMercenaryRentRewardItemIDUseOrderSheetDatas());
}

// The lesson about recruiting: the first hero takes his place.
void ArrangeDP::initGuideTutorial() {
    // The same key the real button would pass, so the lesson takes the same way through onBtnDP:
    // -1 for an empty place, else the hero's localIndex.
    const int key = hero() ? hero()->localIndex : -1;
    GuideTutorialManager::getInstance()->setObject(
        GuideTutorial::MercGachaStep::choosePlace,
        {boxOfButton(hero() ? "btn_swap" : "btn_arrange"), {this, [this, key] { m_page.onBtnDP(key); }}});
}
