/*
 * Runs the coupon popup and the popup with its result. The text is typed on the host's side:
 * CouponTyped news brings it here for display, and the confirm button asks the host to send it.
 * CouponAnswered news then opens the result on top, while the coupon popup stays below. The popup
 * state follows these steps, from kTyping to kAnswered and back to kTyping when the result is
 * confirmed.
 */
#include "screens/options/GameSceneOptionNewCoupon.h"

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/VXRManagerAndroid.h"
#include "state/Cost.h"
#include "state/player/PlayerOffers.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {
constexpr Color kBrown{138, 103, 83, 255};
// Passed to KivoUtility::setGamePopupState: the first while the coupon popup is in front, the
// second while the result covers it.
enum PopupState { kTyping = 23, kAnswered = 24 };
}  // namespace

GameSceneOptionNewCoupon::GameSceneOptionNewCoupon() {
    load("UI_Resources_Q/Xml/option_coupon.xml");
    setPositionCenter();
    // Needs the loaded layout, as it looks up elements by id, and creates the label that
    // recvCouponText() writes to.
    showLabel();
    openKeyboard();
    KivoUtility::setGamePopupState(kTyping);
    news::hear<CouponTyped>({this, [this](const CouponTyped& typed) { recvCouponText(typed.code.c_str()); }});
    news::hear<CouponAnswered>({this, &GameSceneOptionNewCoupon::viewRewardPopup});
}

void GameSceneOptionNewCoupon::createControl(UIResource* r) {
    const auto button = [&](KivoSpriteTouch::TapHandler tapped, const char* text) {
        if (auto* made = makeButton(r, std::move(tapped), this)) made->setLabelString(textOf(text), 13, engine::kWhite);
    };
    if (r->id == "btn_yes")
        button({this, &GameSceneOptionNewCoupon::onBtnConfirm}, "SCRIPT_STR_CONFIRM");
    else if (r->id == "btn_no")
        button({this, [this] { BackToGamePlay(); }}, "SCRIPT_OPTION_COUPON_CLOSE");
    else
        createSprite(r->id.c_str());
}

void GameSceneOptionNewCoupon::showLabel() {
    addText(element("sp_ribbon"), textOf("SCRIPT_OPTION_COUPON"), part(0.5, 0.5),
            {.size = 14, .color = engine::kWhite});
    // The warning lines are placed in parts of this box's size, so without the box they are left
    // out together.
    if (Node* box = element("inBox")) {
        addText(box, textOf("SCRIPT_OPTION_COUPON_WARNING_TITLE"), part(0.5, 0.9),
                {.size = 11, .color = {228, 107, 38, 255}});
        // One height for each of the five texts, whose keys end in 0 to 4: i = 2 gives
        // "SCRIPT_OPTION_COUPON_WARNING2" at 0.42 of the box. The loop's limit must match the
        // number of heights.
        constexpr float kHeights[] = {0.72f, 0.58f, 0.42f, 0.26f, 0.1f};
        for (int i = 0; i < 5; ++i)
            addText(box, textOf(("SCRIPT_OPTION_COUPON_WARNING" + std::to_string(i)).c_str()), part(0.04, kHeights[i]),
                    {.size = 10, .color = kBrown, .anchor = {0, 0.5f}});
    }
    // Starts empty and is kept for recvCouponText(). Anchored at its left edge, so that longer
    // text grows to the right.
    m_number = addText(element("textField"), "", part(0.05, 0.5), {.color = engine::kBlack, .anchor = {0, 0.5f}});
}

void GameSceneOptionNewCoupon::openKeyboard() {
    constexpr int kCoupon = 5;
    // The step is set before the keyboard is opened, each time it is opened.
    VXRManagerAndroid::getInstance()->setEditStep(kCoupon);
    MobileKivoImplAndroid::getInstance()->OpenKeyBoardCoupon();
}

bool GameSceneOptionNewCoupon::onTouchBegan(Touch& touch) {
    const Node* field = element("textField");
    // Only a touch within the field calls the keyboard, but the base class gets each touch, inside
    // the field or not, and its answer is the one returned.
    if (field && field->worldBox().contains(touch.point)) openKeyboard();
    return UISwallowPopup::onTouchBegan(touch);
}

// Hands over no text: the host sends what it holds itself, and m_number is only a display of it.
void GameSceneOptionNewCoupon::onBtnConfirm() { MobileKivoImplAndroid::getInstance()->SendCoupon(); }

void GameSceneOptionNewCoupon::recvCouponText(const char* text) {
    // A null text empties the label, so setText never receives a null pointer.
    if (m_number) m_number->setText(text ? text : "");
}

// Opens the result without closing this popup, so the player is back at the coupon afterwards. The
// keyboard is closed here and onBtnOk() does not reopen it; a tap on the field does.
void GameSceneOptionNewCoupon::viewRewardPopup(const CouponAnswered& answer) {
    openPopup(new GameSceneOptionNewCouponSub(answer), {.tag = Tag::couponResult, .z = Z::screen});
    KivoUtility::setGamePopupState(kAnswered);
    MobileKivoImplAndroid::getInstance()->CloseKeyBoard();
}

// --- The answer

GameSceneOptionNewCouponSub::GameSceneOptionNewCouponSub(const CouponAnswered& answer) {
    load("UI_Resources_Q/Xml/pop_coupon.xml");
    setPositionCenter();
    showLabel(answer);
}

void GameSceneOptionNewCouponSub::createControl(UIResource* r) {
    if (r->id == "main") createSprite("main");
    // All that follows concerns the button; elements other than "main" and "btn_yes" are left out.
    if (r->id != "btn_yes") return;
    if (auto* button = makeButton(r, {this, &GameSceneOptionNewCouponSub::onBtnOk}, this))
        button->setLabelString(textOf("SCRIPT_STR_CONFIRM"), 13, engine::kWhite);
}

void GameSceneOptionNewCouponSub::showLabel(const CouponAnswered& answer) {
    // Writes up to three lines at 0.65, 0.55 and 0.45 of the height. A null key leaves its line
    // blank but still moves down, so a single text given as the second key stands at 0.55.
    const auto lines = [this](const char* first, const char* second, const char* third, float size) {
        float height = 0.65f;
        for (const char* key : {first, second, third}) {
            if (key) addText(element("main"), textOf(key), part(0.5, height), {.size = size, .color = kBrown});
            height -= 0.1f;
        }
    };
    // The result code comes from PlayerOffers and only the amounts from the answer, so the code
    // must be stored there before this popup is made. A code without a case adds no text.
    switch (PlayerOffers::sharedData()->getCouponResult()) {
        case 0: {
            lines("DESC_OPTION_CUPON_01", "DESC_OPTION_CUPON_02", "DESC_OPTION_CUPON_03", 11);
            // With both gold and cash, gold stands at 0.4 and cash at 0.6 of the width; one alone
            // has no offset and stands at 0.5. An amount of zero is not shown.
            const double aside = answer.gold > 0 && answer.cash > 0 ? 0.1 : 0;
            if (answer.gold > 0)
                addCost(element("main"), {Currency::gold, answer.gold}, part(0.5 - aside, 0.34), {.size = 13});
            if (answer.cash > 0)
                addCost(element("main"), {Currency::cash, answer.cash}, part(0.5 + aside, 0.34), {.size = 13});
            break;
        }
        case 191:
        case 194:
        case 201:
            lines("SCRIPT_OPTION_COUPON_SUB_SCRIPT0", "SCRIPT_OPTION_COUPON_SUB_SCRIPT1",
                  "SCRIPT_OPTION_COUPON_SUB_SCRIPT2", 11);
            break;
        case 193: lines(nullptr, "DESC_OPTION_CUPON_04", nullptr, 12); break;
        default: break;
    }
}

void GameSceneOptionNewCouponSub::onBtnOk() {
    // Restores the state that viewRewardPopup() replaced, since the coupon popup is in front
    // again.
    KivoUtility::setGamePopupState(kTyping);
    BackToGamePlay();
}

static TourStop stops[] = {
    {"coupon", [] { return openPopup(new GameSceneOptionNewCoupon, {.tag = Tag::coupon, .z = Z::screen}); }},
    {"coupon result",
     [] {
         // The sample amounts appear only if the result code held by PlayerOffers is 0 at that
         // time.
         return openPopup(new GameSceneOptionNewCouponSub({.gold = 1000, .cash = 10}),
                          {.tag = Tag::couponResult, .z = Z::screen});
     }},
};
