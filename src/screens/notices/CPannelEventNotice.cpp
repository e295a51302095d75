/*
 * Puts up a notice whose picture may still have to be fetched, with a box to hide it for the day
 * and one or two buttons. The constructor lays out the backing and the buttons at once;
 * addEventPicture() adds the picture and the box when the file is there, so m_check can be null
 * until then. Both buttons end in close(), which stores the mark if it is set, and then in
 * BackToGamePlay(), which resets the state shared through PlayerOffers and tells the HUD.
 */
#include "screens/notices/CPannelEventNotice.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/notices/EventManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerOffers.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

CPannelEventNotice::CPannelEventNotice() {
    m_back = addPicture(this, "Image_UI_Notice/notice_back", points(4, 0), {0, 0});
    if (!m_back) return;
    setSize(m_back->size());
    addEventPicture();
    addButton("SCRIPT_STR_CLOSE", 415, &CPannelEventNotice::close);
    // State 1 has the close button alone; 2 and 3 have a page and get this second button.
    if (PlayerOffers::sharedData()->eventNoticeState >= kWithPage)
        addButton("SCRIPT_STR_MOVETO", 320, &CPannelEventNotice::moveTo);
}

void CPannelEventNotice::addEventPicture() {
    const std::string folder = "/EventNotice", name = "EventNotice_AD-hd.png";
    if (!KivoUtility::isExistFile(folder, name)) {  // it comes now, or there is none
        // The method is its own callback: the run that finds the file goes past this test and
        // builds the rest.
        KivoUtility::isExistResourceFile(folder, name, false, {this, &CPannelEventNotice::addEventPicture});
        return;
    }
    const std::string file = KivoUtility::getResourceFilePath(folder, name);
    if (Sprite* picture = KivoUtility::initKivoSpriteDown(file)) {
        picture->setAnchor({0, 0});
        picture->setPosition(5, 8);
        m_back->add(picture);
    }
    auto* box = cUIButton::createButton("Image_UI_Notice/check_review");
    if (!box) return;
    box->setAnchor({0, 0});
    box->setPosition(13, 16);
    box->setTapHandler({this, [this] { m_check->setVisible(!m_check->isVisible()); }});
    m_back->add(box);
    m_check = addPicture(m_back, "Image_UI_employee/check", points(15, 19), {0, 0});
    if (!m_check) return;
    m_check->setVisible(false);
    // Reached only when the mark exists, since the tap handler uses m_check without a test.
    poll(box);
    addText(m_back, textOf("SCRIPT_EVENT_STR01"), points(41, 20),
            {.size = 11, .color = {183, 76, 101, 255}, .anchor = {0, 0}});
}

void CPannelEventNotice::addButton(const char* text, float x, void (CPannelEventNotice::*tapped)()) {
    auto* button = cUIButtonAction::createButton("Image_UI/phone/btn_pink", textOf(text), 13);
    if (!button) return;
    button->setPosition(x, 36);
    button->setTapHandler({this, tapped});
    m_back->add(button, 1);  // above a picture that comes later
    poll(button);
}

void CPannelEventNotice::close() {
    // Before the picture has come there is no mark, and closing then stores nothing.
    if (m_check && m_check->isVisible()) {
        engine::settings::set("TodayBlindEventNotice", true);
        engine::settings::set("TodayDate", PlayerClock::sharedData()->getM_sYYMMDD());
        engine::settings::flush();
    }
    BackToGamePlay();
}

void CPannelEventNotice::moveTo() {
    const auto* data = PlayerOffers::sharedData();
    // State 3 passes true and state 2 false. The state is read before close(), which sets it to 0.
    // With an empty link the popup only closes.
    if (const std::string link = data->getM_strEventPromotionUrl(); !link.empty())
        EventManager::openEventUrl(link, data->eventNoticeState == kWithOuterPage);
    close();
}

void CPannelEventNotice::BackToGamePlay() {
    PlayerOffers::sharedData()->eventNoticeState = 0;
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->setEventNoticeClosed(true);
    UISwallowPopup::BackToGamePlay();
}

static TourStop stop{"event notice",
                     [] { return openPopup(new CPannelEventNotice, {.tag = Tag::notice, .z = Z::screen}); }};
