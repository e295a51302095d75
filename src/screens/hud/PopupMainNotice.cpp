/*
 * Shows one of two backgrounds by the type of notice, and turns a touch into a dismissal or a jump
 * to the matching screen. Loading the layout fills the backgrounds, setType picks the visible one,
 * and the handlers set in onEnter test touches against both. m_isHiding is the latch between them:
 * the first hide sets it, and later swipes and taps do nothing until setHiding(false).
 */
#include "screens/hud/PopupMainNotice.h"

#include <cmath>

#include "core/KivoUtilityScene.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "screens/hud/UIMain.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

PopupMainNotice::PopupMainNotice() {
    load("UI_Resources_Q/Xml/fourniture_top_notice.xml");
    setPosition(halved(342.5, 575).at);
}

void PopupMainNotice::createControl(UIResource* r) {
    if (r->id == "sp_bg_f") m_orderBack = createSprite("sp_bg_f", false);
    if (r->id == "sp_bg_a") m_questBack = createSprite("sp_bg_a", false);
}

// Another type is stored but leaves both pictures as they are, and a tap then opens nothing.
void PopupMainNotice::setType(int type) {
    m_type = type;
    if (type != kNoticeOrder && type != kNoticeAchievement) return;
    if (m_orderBack) m_orderBack->setVisible(type == kNoticeOrder);
    if (m_questBack) m_questBack->setVisible(type == kNoticeAchievement);
}

void PopupMainNotice::hideTopNotice() {
    if (m_isHiding) return;
    m_isHiding = true;
    stopActions();
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->aniHideMainTopNotice();
}

void PopupMainNotice::hideTopNoticeAndMove() {
    if (m_isHiding) return;
    // While a popup is open, a tap just sends the banner away. The count is read before the hiding
    // starts.
    const bool leads = UIBasePopup::popupCount == 0;
    hideTopNotice();
    UIMain* hud = leads ? KivoUtility::getUIMain() : nullptr;
    if (!hud) return;
    if (m_type == kNoticeOrder) hud->onBtnFourniture();
    if (m_type == kNoticeAchievement) hud->onBtnDailyQuest();
}

void PopupMainNotice::onEnter() {
    UIBase::onEnter();
    constexpr float kSwipe = 20;
    setTouchHandler({.began = {this, [this](Touch& touch) { return isHit(touch); }},
                     .moved = {this, [this](Touch& touch) {
                                   // Measured from where the touch began, up or down alike: from y
                                   // 100, both 80 and 120 count. The release that follows finds
                                   // m_isHiding set and leads nowhere.
                                   if (std::abs(touch.point.y - touch.start.y) >= kSwipe) hideTopNotice();
                               }},
                     .ended = {this, [this](Touch& touch) {
                                   if (isHit(touch)) hideTopNoticeAndMove();
                               }},
                     .priority = -1});
}

bool PopupMainNotice::isHit(const Touch& touch) const {
    return KivoUtility::PtInRectToSpace(m_orderBack.get(), touch) ||
           KivoUtility::PtInRectToSpace(m_questBack.get(), touch);
}
