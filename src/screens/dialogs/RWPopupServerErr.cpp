/*
 * Shows one of three notices about trouble with the server or the patch, and carries the player's
 * choice on to the title scene or the host. The constructor picks one of two layout files and
 * writes the texts for the kind, while createControl() makes only the buttons that kind needs.
 * Both button handlers branch on m_errType again, so a new kind has to be added in all of these
 * places.
 */
#include "screens/dialogs/RWPopupServerErr.h"

#include "core/KivoStringUtils.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "scene/cPatchManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/LowSheet.h"

RWPopupServerErr::RWPopupServerErr(PopupServerErrType kind) : m_errType(kind) {
    // kMaintenance and kNoDownloadList share the second layout, which is why createControl() tests
    // the kind as well as the id.
    load(kind == kRepatch ? "UI_Resources_Q/Xml/popup2.xml" : "UI_Resources_Q/Xml/maintenance.xml");
    setPositionCenter();
    const Color yellow{255, 255, 0, 255};
    const float widest = size().width * 0.9f;
    switch (kind) {
        case kMaintenance:
            // The server writes line breaks as a backslash and an n.
            addText(this, KivoStringUtils::replaceAll(cPatchManager::getInstance()->getMaintenanceMsg(), "\\n", "\n"),
                    points(319.5, 106.25),
                    {.color = engine::kWhite, .outline = 1, .outlineColor = {82, 55, 1, 128}, .z = 1});
            break;
        case kRepatch:
            // These two lines are limited to nine tenths of the popup's width, which is known only
            // once the layout is loaded.
            addText(this, textOf("STR_PATCH_POPUP01"), part(0.5, 0.64), {.size = 13, .maxWidth = widest, .z = 1});
            addText(this, textOf("STR_PATCH_POPUP04"), part(0.5, 0.5), {.size = 13, .maxWidth = widest, .z = 1});
            lowerSheet(*this);
            break;
        case kNoDownloadList:
            addText(this, textOf("STR_PATCH_POPUP05"), part(0.5, 0.34), {.color = yellow, .outline = 1, .z = 1});
            addText(this, textOf("STR_PATCH_POPUP06"), part(0.5, 0.28), {.color = yellow, .outline = 1, .z = 1});
            break;
    }
}

void RWPopupServerErr::createControl(UIResource* r) {
    // True only if both the kind and the id fit. A resource that passes none of the tests below is
    // not built.
    const auto is = [&](PopupServerErrType kind, const char* id) { return m_errType == kind && r->id == id; };
    if (is(kMaintenance, "btn_gray"))
        addButton(r, textOf("SCRIPT_NOTICE_STR01"), {this, &RWPopupServerErr::onBtnActionLeft});
    if (is(kMaintenance, "btn_orange"))
        addButton(r, textOf("SCRIPT_NOTICE_STR02"), {this, &RWPopupServerErr::onBtnActionRight});
    if (is(kRepatch, "sub_pop")) createSprite("sub_pop");
    if (is(kRepatch, "btn_cancel"))
        addButton(r, textOf("STR_PATCH_POPUP02"), {this, &RWPopupServerErr::onBtnActionLeft});
    if (is(kRepatch, "btn_ok")) addButton(r, textOf("STR_PATCH_POPUP03"), {this, &RWPopupServerErr::onBtnActionRight});
    // The shared layout's btn_gray is not made for this kind, so its one button moves to the
    // middle.
    if (is(kNoDownloadList, "btn_orange"))
        if (Node* only = addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &RWPopupServerErr::onBtnActionRight}))
            only->setX(size().width / 2);
}

void RWPopupServerErr::onBtnActionLeft() {
    MenuScene* title = KivoUtility::getMenuScene();
    // Without a title scene a tap on this button does nothing for kRepatch.
    if (m_errType == kRepatch && title) title->startRepatch();
    if (m_errType != kMaintenance) return;
    auto* host = VXRManagerAndroid::getInstance();
    // The page has to be opened before the process ends; the other way round, the call would not
    // be reached.
    host->openUrl(cPatchManager::getInstance()->getMaintenanceUrl());
    host->processKill();
}

void RWPopupServerErr::onBtnActionRight() {
    // Ending the game needs no title scene, so this comes before the lookup that may return early.
    if (m_errType == kMaintenance) return VXRManagerAndroid::getInstance()->processKill();
    MenuScene* title = KivoUtility::getMenuScene();
    if (!title) return;
    // Past the early return only two kinds are left: one goes on without patching again, the other
    // confirms the missing list.
    m_errType == kRepatch ? title->passRepatchNotice() : title->popupFailDownlistOk();
}

// These stops register themselves at program start and open each kind without a real failure of
// the server.
static TourStop maintenance{"servers rest",
                            [] { return openPopup(new RWPopupServerErr(RWPopupServerErr::kMaintenance)); }};
static TourStop repatch{"patch takes long", [] { return openPopup(new RWPopupServerErr(RWPopupServerErr::kRepatch)); }};
static TourStop noList{"no download list",
                       [] { return openPopup(new RWPopupServerErr(RWPopupServerErr::kNoDownloadList)); }};
