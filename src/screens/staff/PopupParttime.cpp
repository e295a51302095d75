/*
 * Offers the player's help at a play zone: it shows the rewards and the length of the shift, asks
 * for the PIN if there is one, and sends the request to the server. The zone is kept by its object
 * id and looked up on each use, so the popup copes with a piece that disappears. The shift follows
 * the zone's clock and is worked out again on sending, so it can be shorter than the one shown.
 * Closing goes through BackToGamePlay, which also resets the balloon.
 */
#include "screens/staff/PopupParttime.h"

#include <algorithm>

#include "commands/staff/KivoSendDataTraining.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "screens/staff/PopupPlayzonePassword.h"
#include "state/KivoUtilityTime.h"
#include "state/friends/cFriendManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kDark{57, 32, 12, 255};
constexpr Point kLeft{0, 0.5f}, kRight{1, 0.5f};

// Adding 4 before dividing by 5 rounds up: 10 gives 44 / 5 = 8, and 11 gives 48 / 5 = 9 instead of
// 8.8. Amounts below 0 give 0.
int fourFifths(int amount) { return std::max(0, (amount * 4 + 4) / 5); }  // rounded up

}  // namespace

PopupParttime::PopupParttime(CIconCare* balloon)
    : m_balloon(balloon), m_piece(balloon && balloon->m_furniture ? balloon->m_furniture->getM_objectID() : -1) {
    const CFurniturePlayZone* place = zone();
    if (place) m_row = FuncFurDataManager::getInstance()->getItemByObjectNum(place->getType());
    load("UI_Resources_Q/Xml/help.xml");
    addText(this, textOf("STR_POPUPXML_TEXT_ALBA_REQUEST"), points(234, 186), {.size = 13, .color = kDark});
    // Without a zone or its table row there are no rewards to show, and requestAlba later says
    // that no request is possible.
    if (!m_row) return;
    addText(this, textOf("ALBA_BRINGS"), points(234, 166), {.size = 11, .color = kDark});
    const auto say = [this](const char* key, const std::string& amount, float y) {
        addText(this, textOf(key), points(178, y), {.size = 13, .color = kDark, .maxWidth = 80, .anchor = kLeft});
        addText(this, amount, points(325, y), {.size = 13, .color = kDark, .anchor = kRight});
    };
    // These four fifths are for display; requestAlba sends the amounts as they stand in the table.
    say("SCRIPT_STR_EXP", KivoUtility::getPriceString(fourFifths(m_row->reward.exp)), 144);
    say("SCRIPT_STR_GOODS_1", KivoUtility::getPriceString(fourFifths(m_row->reward.balloon)), 117);
    const RecipeMtrlData* item = RecipeMtrlManager::getInstance()->getItemByID(m_row->reward.id);
    // The item's count is shown whole, not cut to four fifths. An unknown item or a count of 0
    // leaves the line out.
    if (item && m_row->reward.count > 0) {
        say("SCRIPT_RIDER_REWARD_ITEM", MakeStr("x %d", m_row->reward.count), 90);
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", item->image, {24, 24}, {0.5f, 0.5f}), this,
            points(282, 90));
    }
    // shift() falls below 0 once the zone's time is over, hence the floor.
    addText(this, KivoUtility::clockText(std::max(0, shift())), points(90, 76), {.size = 13, .color = kDark});
}

void PopupParttime::createControl(UIResource* r) {
    const CFurniturePlayZone* place = zone();
    if (r->id == "btn_close") {
        makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    } else if (r->id == "title_alba") {
        createSprite("title_alba");
    } else if (r->id == "btn_alba_request") {
        cUIButtonAction* button =
            addButton(r, textOf("SCRIPT_STR_ALBA_OFFER"), {this, &PopupParttime::OnBtnAlbaRequest}, 11);
        // The lock shows beforehand that OnBtnAlbaRequest will ask for a PIN; both test for a
        // password other than 0.
        if (place && place->getPassword() != 0)
            addPicture(button, "UI_Resources_Q/Image_Stand/icon_lock.png", part(0.12, 0.55));
    } else if (r->id == "dummy") {
        Sprite* frame = createSprite("dummy");
        const FurnitureData* piece =
            place ? FurnituresManager::getInstance()->getItemByID(place->getM_type()) : nullptr;
        // The picture takes its size from the frame, so the frame must exist first.
        if (piece && frame)
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Furniture",
                                                  MakeStr("FurnitureIcon%d.png", piece->imageNum), frame->size(),
                                                  {0.5f, 0.5f}),
                frame, part(0.5, 0.5));
    }                                              // the rest is for those who ask what something is for
}

CFurniturePlayZone* PopupParttime::zone() const {
    // Null if the piece is gone or is no play zone, so callers must check the result.
    return dynamic_cast<CFurniturePlayZone*>(CFurnitureMng::sharedMng()->getFuncFurniture(m_piece));
}

// The mentor always has work for a whole shift.
int PopupParttime::shift() const {
    constexpr int kMentor = 100;
    const CFurniturePlayZone* place = zone();
    if (!place || !m_row) return 0;
    if (const tFriendInfo* owner = cFriendManager::getInstance()->host(); owner && owner->nUserID == kMentor)
        return m_row->playTime;
    // With 1000 seconds left the shift is 800. The result isn't limited here: after the end it is
    // negative, and requestAlba's minimum turns it away.
    return static_cast<int>((place->m_workStart + place->m_workSeconds - KivoUtility::getCurrentTimeSecond()) * 4 / 5);
}

void PopupParttime::OnBtnAlbaRequest() {
    const CFurniturePlayZone* place = zone();
    // Without a PIN the request goes out at once. A missing zone takes the same path, since
    // requestAlba has the message for it.
    if (!place || place->getPassword() == 0) return requestAlba();
    // The request is handed over as a callback, to follow once the PIN popup is satisfied.
    openPopup(new PopupPlayzonePassword(place->getKeyForDB(), {this, &PopupParttime::requestAlba}, true),
              {.tag = Tag::named})
        ->says(textOf("PIN_ASKED"));
}

void PopupParttime::requestAlba() {
    constexpr int kLeast = 60;
    const CFurniturePlayZone* place = zone();
    if (place && m_row && !cFriendManager::getInstance()->host()) return;  // a stranger's
    // Taken afresh, as time may have passed over the PIN popup.
    const int seconds = shift();
    // Outside the mentor's zone, the zone needs at least 75 seconds left: 75 * 4 / 5 = 60 passes,
    // while 74 gives 59 and brings the message.
    if (place && m_row && seconds >= kLeast)
        KivoSendDataTraining::callDataTrainingOrder({.furniture = place->getKeyForDB(),
                                                     .workTime = seconds,
                                                     .firstReward = m_row->reward.balloon,
                                                     .secondReward = m_row->reward.exp,
                                                     .furnitureKind = place->getKind(),
                                                     .furnitureType = place->getType(),
                                                     .timeLimit = m_row->rejectTime,
                                                     .itemType = m_row->reward.type,
                                                     .item = m_row->reward.id});
    else
        tell(textOf("POPUP_CANT_REQUEST_ALBA"));
    BackToGamePlay();
}

void PopupParttime::BackToGamePlay() {
    // Only a balloon that still calls for help is set to wait; one that has changed its state
    // since is left alone. This comes before the base class closes the popup, which holds
    // m_balloon.
    if (m_balloon && m_balloon->state() == eICON_CARE_STATE::help)
        m_balloon->chagneIconSpriteWithState(eICON_CARE_STATE::wait);
    UISwallowPopup::BackToGamePlay();
}

static TourStop stop{"part-time", [] {
                         // The popup learns its piece from a balloon, so the tour makes one.
                         // Without a zone its furniture is null, and the piece becomes -1.
                         auto* balloon = make<CIconCare>();
                         balloon->m_furniture =
                             CFurnitureMng::sharedMng()->first<CFurniturePlayZone>([](const auto&) { return true; });
                         return openPopup(new PopupParttime(balloon), {.tag = Tag::partTimer});
                     }};
