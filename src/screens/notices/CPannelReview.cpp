/*
 * Offers to rate the game now or later, and records the answer in the settings. The layout comes
 * from an XML file, whose elements createControl() turns into controls by their id. Rating goes
 * through ReviewPopupManager, which also informs the server.
 */
#include "screens/notices/CPannelReview.h"

#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/cPatchManager.h"
#include "screens/notices/ReviewPopupManager.h"
#include "state/KivoUtilityTime.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

CPannelReview::CPannelReview() {
    load("UI_Resources_Q/Xml/review.xml");
    setPositionCenter();
}

void CPannelReview::createControl(UIResource* r) {
    if (r->id == "bg") createSprite("bg");
    if (r->id == "btn_gray") addButton(r, textOf("SCRIPT_REVIEW_LATER"), {this, &CPannelReview::onBtnGray});
    if (r->id == "btn_orange") addButton(r, textOf("SCRIPT_REVIEW_RATE"), {this, &CPannelReview::onBtnOrange});
    // Closing by the cross counts as "later" and stores the same day.
    if (r->id == "btn_close") makeButton(r, {this, &CPannelReview::onBtnGray}, this);
}

void CPannelReview::onBtnGray() {
    engine::settings::set("REVIEW_LATER", KivoUtility::getCurrentDate());  // not again on this day
    // The same key that ReviewPopupManager sets to true in saveReview().
    engine::settings::set("ALREADY_SHOW_REVIEW_POPUP", false);
    engine::settings::flush();
    BackToGamePlay();
}

void CPannelReview::onBtnOrange() {
    // Recorded at the tap, before the store page opens: whether a rating is then really given is
    // not known here.
    ReviewPopupManager::getInstance()->saveReview();
    VXRManagerAndroid::getInstance()->openUrl(cPatchManager::getInstance()->getPlatformUrl());
    BackToGamePlay();
}

static TourStop stop{"review", [] { return openPopup(new CPannelReview, {.tag = Tag::review}); }};
