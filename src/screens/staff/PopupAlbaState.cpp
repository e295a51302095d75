/*
 * Shows what a play zone is doing and lets the player start its work, finish it for cash, set its
 * PIN or answer a friend who asks to help. The mode is worked out once, in the constructor, and
 * decides which buttons and lines createControl makes. It is not worked out again later, so an
 * action that changes the zone's work closes the popup instead of redrawing it. Two countdowns
 * write into labels of their own, one for the zone's work and one for the friend's shift. The
 * friend's request is looked up again on each use.
 */
#include "screens/staff/PopupAlbaState.h"

#include <algorithm>

#include "commands/recipes/KivoSendDataStand.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Letters.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/SavedPiece.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/MaterialSource.h"
#include "screens/staff/PopupPlayzonePassword.h"
#include "state/Cost.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/TrainingInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

using Need = PlayZoneWorkNeedItem;

constexpr Color kDark{57, 32, 12, 255}, kOchre{67, 53, 33, 255}, kTan{200, 153, 60, 255}, kGrey{112, 112, 112, 255},
    kLacking{217, 67, 51, 255};
constexpr Color kWhite{255, 255, 255, 255};
constexpr Point kLeft{0, 0.5f};

// Types from kGoods upwards are counted under their own type; whatever lies below is counted as a
// material, whichever type the need names.
int held(const Need& need) {
    const bool isGoods = need.type >= InventoryItemData::kGoods;
    return InventoryItemDataManager::getInstance()->getItemTotalCount(
        isGoods ? need.type : InventoryItemData::kMaterials, need.id);
}

// A need whose type is 0 or less counts as met, so findMode and leadToMissing can go through the
// whole list without asking needCount.
bool lacks(const Need& need) { return need.type > 0 && held(need) < need.count; }

// Gives 0 without a zone, when no work runs, and when the time is up but the state still says
// doing. Work begun at 1000 for 600 seconds has 100 left at 1500.
int64_t secondsLeftAt(const CFurniturePlayZone* zone) {
    return zone && zone->m_state == PlayZoneState::doing
               ? std::max<int64_t>(0, zone->m_workStart + zone->m_workSeconds - KivoUtility::getCurrentTimeSecond())
               : 0;
}

// His help leaves four fifths of the time.
void welcomeHelper(const CFurniturePlayZone& zone) {
    constexpr int kNoPiece = -1;
    const auto* one = TrainingInven::getInstance()->getNotCompleteReceiveRequest(zone.getKeyForDB());
    // The request is looked up only now, because this may run long after the button was pressed,
    // once the server has answered.
    if (!one) return;
    const int64_t left = secondsLeftAt(&zone);
    // Multiplying before dividing loses less to whole numbers: 7 seconds left give 28 / 5 = 5,
    // while 7 / 5 * 4 would give 4. With no time left, both the time and the piece go out as -1.
    KivoSendDataTraining::callDataTrainingAccept(one->friendNo, one->requestKey,
                                                 left > 0 ? static_cast<int>(left * 4 / 5) : kNoPiece,
                                                 left > 0 ? zone.getM_objectID() : kNoPiece);
}

}  // namespace

// The zone must not be null, as its type is read at once. findMode reads m_zone and m_row, so both
// must stay declared before m_mode in the class.
PopupAlbaState::PopupAlbaState(CFurniturePlayZone* zone)
    : m_zone(zone), m_row(FuncFurDataManager::getInstance()->getItemByObjectNum(zone->getType())), m_mode(findMode()) {
    load("UI_Resources_Q/Xml/playzone_popup1.xml");
    // The countdown takes the moment of the end, not a duration, and hands timeTick the seconds
    // left.
    if (m_mode == kRuns) m_run.run(this, zone->m_workStart + zone->m_workSeconds, &PopupAlbaState::timeTick);
    // Comes after load, because the label that it fills is made in createControl.
    updatePwdPtn();
    // The PIN is set in another popup that opens over this one, so the button's text has to follow
    // the news.
    news::hear<PlayZonePasswordSet>({this, &PopupAlbaState::updatePwdPtn});
}

void PopupAlbaState::onExit() {
    // The countdowns and the downloads have this popup as their target, so they are ended before
    // the base class takes its leave.
    m_run.stop();
    m_shift.stop();
    KivoUtility::removeDownloadCallBack(this);
    UISwallowPopup::onExit();
}

PopupAlbaState::Mode PopupAlbaState::findMode() const {
    // Without a table row, or while the zone is collecting, neither of the two work buttons
    // appears. This test must come first, since the last line reads m_row.
    if (!m_row || m_zone->m_state == PlayZoneState::collecting) return kNothing;
    if (m_zone->m_state == PlayZoneState::doing) return kRuns;
    // Stock matters only when no work is running. Materials that arrive while the popup is open
    // don't change its mode.
    return std::any_of(m_row->needs.begin(), m_row->needs.end(), lacks) ? kLacksItems : kCanStart;
}

int PopupAlbaState::priceToFinish() const {
    constexpr int64_t kHour = 3600;
    // One cash for each hour begun, and at least 1: 3600 seconds left cost 1, 3601 cost 7200 /
    // 3600 = 2, and 0 still cost 1. The price falls as time passes, so the one that OnCash takes
    // can be lower than the one on the button.
    return static_cast<int>(std::max<int64_t>(1, (secondsLeftAt(m_zone.get()) + kHour - 1) / kHour));
}

const InvenReceiveRequestTrainingInfo* PopupAlbaState::request() const {
    // Null if the zone is gone or nobody has an open request there. Callers must check it each
    // time, as the answer can change while the popup is open.
    return m_zone ? TrainingInven::getInstance()->getNotCompleteReceiveRequest(m_zone->getKeyForDB()) : nullptr;
}

void PopupAlbaState::createControl(UIResource* r) {
    // Accept and refuse are offered only while the request waits for an answer; for a friend who
    // already works here they are left out.
    const bool asks = request() && request()->state == TrainingRequest::kRequested;
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); return;
        case hashStr("btn_cash"):
            // One place in the layout serves two modes: it starts the work, or for developers
            // finishes it at a price. In the other modes it stays empty.
            if (m_mode == kCanStart) addButton(r, textOf("POPUP_PLAYZONE_WORK"), {this, &PopupAlbaState::OnBtnWork});
            if (m_mode == kRuns && KivoUtility::isDeveloper())
                addButton(r, textOf("POPUP_JUST_COMPLTETE", priceToFinish()), {this, &PopupAlbaState::OnCash});
            return;
        case hashStr("btn_off"):
            // Takes the place of the start button when something is lacking, and leads to where it
            // can be had.
            if (m_mode == kLacksItems) addButton(r, textOf("POPUP_NEED_MTRL"), {this, &PopupAlbaState::leadToMissing});
            return;
        case hashStr("btn_accept"):
            if (asks) addButton(r, textOf("SCRIPT_ORDER_ACCEPT"), {this, &PopupAlbaState::OnBtnAlbaYes});
            return;
        case hashStr("btn_refuse"):
            if (asks) addButton(r, textOf("SCRIPT_ORDER_REJECT"), {this, &PopupAlbaState::OnBtnAlbaNo});
            return;
        case hashStr("btn_password"): {
            cUIButtonAction* button = makeButton(r, {this, &PopupAlbaState::OnPwd}, this);
            // Left empty here; updatePwdPtn writes the text once the layout is loaded.
            m_password = addText(button, "", part(0.5, 0.55), {.size = 11, .color = kDark, .maxWidth = 100});
            return;
        }
        case hashStr("albabox"): return addReward(createSprite(r->id.c_str()));
        case hashStr("piecebox"): return addPiece(createSprite(r->id.c_str()));
        case hashStr("friendbox"): return addFriend(createSprite(r->id.c_str()));
        default: break;
    }
    // The boxes are numbered from 1 and the needs from 0, so box 1 shows needs[0].
    if (r->name() == "mtrl_box") addNeed(r, r->number() - 1);
    else createSprite(r->id.c_str());
}

// --- What it needs and gives

void PopupAlbaState::addNeed(UIResource* r, int place) {
    const int needs = m_row ? m_row->needCount() : 0;
    // This check stands before the sprite is made, so a box without a need isn't drawn at all.
    if (place < 0 || place >= needs) return;
    const Need& need = m_row->needs[static_cast<size_t>(place)];
    Sprite* box = createSprite(r->id.c_str());
    const std::string file = InventoryItemDataManager::getFileNameString(need.type, need.id);
    if (!file.empty())
        put(KivoUtility::createDownloadSprite(InventoryItemDataManager::getFileCDNPathByItemType(need.type), file,
                                              {29.5f, 29.5f}, {0.5f, 0.5f}),
            box, part(0.5, 0.6));
    // With 3 held of 5 the count is drawn in kLacking, with 5 of 5 in kGrey.
    addText(box, KivoUtility::progressText(held(need), need.count), part(0.5, 0.16),
            {.size = 9, .color = held(need) < need.count ? kLacking : kGrey});
}

void PopupAlbaState::addReward(Node* panel) {
    if (!m_row) return;
    const PlayZoneRewardInfo& reward = m_row->reward;
    // An amount below 0 in the table is shown as 0.
    const struct {
        const char* key;
        double y;
        std::string amount;
    } lines[] = {{"SCRIPT_STR_GOODS_1", 259.5, KivoUtility::getPriceString(std::max(0, reward.balloon))},
                 {"SCRIPT_STR_EXP", 206.5, KivoUtility::getPriceString(std::max(0, reward.exp))}};
    for (const auto& line : lines) {
        addText(panel, capitalized(textOf(line.key)), halved(354, line.y),
                {.size = 13, .color = kDark, .maxWidth = 70, .anchor = kLeft});
        addText(panel, line.amount, halved(588, line.y), {.size = 13, .color = kDark});
    }
    if (m_mode == kCanStart || m_mode == kLacksItems) {  // while it runs, the piece shows how long it still does
        addText(panel, textOf("DESC_RECIPE_MAKING_TIME"), halved(354, 365.5),
                {.size = 13, .color = kDark, .maxWidth = 70, .anchor = kLeft});
        addText(panel, KivoUtility::clockText(m_row->playTime), halved(568, 365.5), {.size = 13, .color = kDark});
    }
    addText(panel, capitalized(textOf("SCRIPT_RIDER_REWARD_ITEM")), halved(354, 312.5),
            {.size = 13, .color = kDark, .maxWidth = 70, .anchor = kLeft});
    const RecipeMtrlData* item = RecipeMtrlManager::getInstance()->getItemByID(reward.id);
    // Without a known item, or with a count below 1, a dash stands where the picture and the count
    // would be.
    if (!item || reward.count < 1) return void(addText(panel, "-", halved(588, 312.5), {.size = 13, .color = kDark}));
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", item->image, {29.5f, 29.5f}, {0.5f, 0.5f}), panel,
        halved(540, 312.5));
    addText(panel, MakeStr("x %d", reward.count), halved(604, 312.5), {.size = 13, .color = kDark});
}

void PopupAlbaState::addPiece(Node* panel) {
    const FurnitureData* piece = m_zone ? FurnituresManager::getInstance()->getItemByID(m_zone->getM_type()) : nullptr;
    if (!piece) return;
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", piece->imageNum),
                                          {90, 90}, {0.5f, 0.5f}),
        panel, part(0.5, 0.6));
    addText(panel, piece->name, part(0.5, 0.1), {.size = 11, .color = kDark, .maxWidth = 130});
    // Made only while work runs, and empty until timeTick writes into it.
    if (m_mode == kRuns) m_runTime = addText(panel, "", part(0.5, 0.22), {.size = 11, .color = kTan, .onFoot = true});
}

void PopupAlbaState::timeTick(int64_t left) {
    // The label is missing if the layout has no piecebox or the piece isn't in the table, and the
    // countdown runs all the same.
    if (m_runTime) m_runTime->setText(left > 0 ? KivoUtility::clockText(left) : textOf("SCRIPT_STR_WORK_DONE"));
}

// --- The part-timer

void PopupAlbaState::addFriend(Node* panel) {
    // There are three cases: nobody asks, a request waits, or the friend is at work. They choose
    // the caption, and whether the photo and the shift's time are added.
    const auto* one = request();
    const bool works = one && one->state == TrainingRequest::kWorking;
    addText(panel,
            textOf(works ? "SCRIPT_STR_ALBA_DOING"
                   : one ? "SCRIPT_STR_ALBA_REQUEST"
                         : "STR_POPUPXML_TEXT_ALBA_REQUEST_STATE"),
            halved(98, 453.5), {.size = 12, .color = kOchre, .maxWidth = 82});
    // The frame is drawn even when nobody asks; a hint then stands below it instead of a photo and
    // name.
    Sprite* frame = addPicture(panel, "UI_Resources_Q/Image_Friend/pn_photo1.png", halved(116, 323.5));
    if (!one)
        return void(addText(panel, textOf("POPUP_ALBA_GET_ITEM"), halved(116, 157.5),
                            {.size = 9, .color = kDark, .box = {100, 0}}));
    put(UserPhotoManager::getInstance()->getUserPhoto(one->workerNo, 70, false), frame, part(0.5, 0.55));
    addText(frame, one->workerText, part(0.5, 0.12),
            {.size = 14, .color = kWhite, .outline = 1, .maxWidth = 90, .z = 100});
    if (!works) return;
    addText(panel, textOf("SCRIPT_STR_ALBA_END"), part(0.5, 0.3), {.size = 13, .color = kDark, .maxWidth = 104});
    m_shiftTime = addText(panel, "", part(0.5, 0.2), {.size = 12, .color = kDark});
    // The end of the shift comes from the request and not from the zone, so this countdown and
    // m_run can end at different times.
    m_shift.run(this, KivoUtility::calcTotalSec(one->endTimeText), &PopupAlbaState::shiftTick);
}

void PopupAlbaState::shiftTick(int64_t left) {
    if (m_shiftTime) m_shiftTime->setText(left > 0 ? KivoUtility::clockText(left) : textOf("SCRIPT_STR_WORK_DONE"));
}

// Where nothing runs yet, he begins; where it is done already, he only gets his answer.
void PopupAlbaState::OnBtnAlbaYes() {
    // request() is also null when the zone is gone, so m_zone can be used below without another
    // check.
    if (!request()) return;
    // The popup stays open and the request unanswered, so the player can still refuse or see what
    // is lacking.
    if (m_mode == kLacksItems) return tell(textOf("ALBA_NEEDS_MTRL"));
    // The acceptance waits until the server has begun the work, since welcomeHelper reads the
    // zone's time left; sent at once, it would find none and pass -1. The callback is tied to the
    // zone because beginWork closes this popup without waiting for the answer.
    if (m_mode == kCanStart) return beginWork({m_zone.get(), [zone = m_zone.get()](int) { welcomeHelper(*zone); }});
    // Reached when work is running, where the friend shortens what is left, and when it is done,
    // where only the answer goes out.
    welcomeHelper(*m_zone);
    BackToGamePlay();
}

void PopupAlbaState::OnBtnAlbaNo() {
    // If the request has gone in the meantime, nothing is sent, but the popup closes as well.
    if (const auto* one = request()) KivoSendDataTraining::callDataTrainingRefuse(one->friendNo, one->requestKey);
    BackToGamePlay();
}

// --- The work

void PopupAlbaState::leadToMissing() {
    const Ptr<PopupAlbaState> kept(this);  // what opens may take its place
    // The stock is checked again, as it may have grown since the popup opened; if nothing is
    // lacking any more, the popup only closes. Of several missing things, only the first is
    // followed. m_row is set here, because findMode gives kLacksItems only with a row.
    const auto missing = std::ranges::find_if(m_row->needs, lacks);
    if (missing != m_row->needs.end()) goToItemSource(missing->type, missing->id);
    BackToGamePlay();
}

// Nothing has to follow the start when no friend is involved, hence the empty callback.
void PopupAlbaState::OnBtnWork() { beginWork({}); }

void PopupAlbaState::beginWork(Callback<int> begun) {
    if (!m_zone) return BackToGamePlay();
    // The server call names the zone by its key, so a piece without one can't start. The popup
    // stays open behind the message.
    if (m_zone->getKeyForDB() == SavedPiece::kNoKey)
        return engine::showMessageBox(translated("가구를 보관함에 넣어주세요."), translated("오류"));
    // Both callers come here only in kCanStart, which findMode gives only with a row, so m_row
    // needs no check.
    KivoSendDataStand::callPlayZoneWorking(m_zone->getKeyForDB(), m_zone->getM_objectID(), m_row->playTime,
                                           m_zone->getType(), 0, std::move(begun));
    BackToGamePlay();
}

void PopupAlbaState::OnCash() {
    // Worked out once for both the check and the call, so the amount sent is the amount that was
    // checked.
    const Cost cost{Currency::cash, priceToFinish()};
    // When the money is lacking, nothing is sent, and closing is left to the callback.
    if (!cost.canPay()) return offerMoney(cost.currency, {this, [this] { BackToGamePlay(); }});
    if (m_zone)
        KivoSendDataStand::callPlayZoneWordDone(m_zone->getKeyForDB(), m_zone->getM_objectID(),
                                                static_cast<int>(cost.amount));
    BackToGamePlay();
}

void PopupAlbaState::OnPwd() {
    // This popup stays open underneath, and PlayZonePasswordSet brings its button up to date.
    if (m_zone)
        openPopup(new PopupPlayzonePassword(m_zone->getKeyForDB()), {.tag = Tag::named})
            ->says(textOf("PIN_FOR_HELPERS"));
}

void PopupAlbaState::updatePwdPtn() {
    // 0 means that no PIN is set, and the button then offers to set one. Leading zeros are kept:
    // 42 is shown as 0042.
    const int password = m_zone ? m_zone->getPassword() : 0;
    if (m_password) m_password->setText(password ? MakeStr("PIN: %04d", password) : textOf("SCRIPT_SET_PASSWORD"));
}

static TourStop stop{
    "play zone", [] {
        // A zone at work is preferred and any other is taken if none runs; without a zone the stop
        // opens nothing.
        auto* zone = CFurnitureMng::sharedMng()->first<CFurniturePlayZone>(
            [](const auto& one) { return one.m_state == PlayZoneState::doing; });
        if (!zone) zone = CFurnitureMng::sharedMng()->first<CFurniturePlayZone>([](const auto&) { return true; });
        return zone ? openPopup(new PopupAlbaState(zone), {.tag = Tag::playZone}) : nullptr;
    }};
