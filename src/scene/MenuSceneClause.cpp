/*
 * Loads the window of the terms, has the host show their text, and lets the player tick two marks
 * that the layout places. Once both marks are visible, the host's text is hidden, the title is
 * told that the player agreed, and the popup closes. The tour stop at the end opens the same popup
 * on top of the shop floor's HUD.
 */
#include "scene/MenuSceneClause.h"

#include "core/KivoUtilityScene.h"
#include "platform/MobileKivoImplAndroid.h"
#include "scene/MenuScene.h"
#include "screens/hud/GameSceneUI.h"
#include "ui/Buttons.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"

MenuSceneClause::MenuSceneClause() {
    if (load("UI_Resources/TermsUi.xml")) MobileKivoImplAndroid::getInstance()->showAgreeMent();
    setPositionCenter();
}

void MenuSceneClause::createControl(UIResource* element) {
    const uint32_t id = hashStr(element->id);
    if (id != hashStr("btn_right") && id != hashStr("btn_left")) return;
    cUIButtonAction* mark = makeButton(element, {this, &MenuSceneClause::tick}, this);
    if (!mark) return;
    mark->setSoundOn(false);
    mark->setMinTouchSize(30);
    mark->setForceTouch();  // an unticked mark is invisible
    mark->setVisible(false);
    // The comparison gives 1 for btn_right and 0 for btn_left, so each mark has its own slot in
    // whatever order the layout names them.
    m_marks[id == hashStr("btn_right")] = mark;
}

void MenuSceneClause::tick(KivoSpriteTouch* mark) {
    mark->setVisible(!mark->isVisible());
    // A slot is null until its mark has been made, so both are checked before their visibility is
    // read.
    if (!m_marks[0] || !m_marks[1] || !m_marks[0]->isVisible() || !m_marks[1]->isVisible()) return;
    MobileKivoImplAndroid::getInstance()->HideAgreeMent();
    MenuScene* title = KivoUtility::getMenuScene();
    if (!title) return;
    title->agree();
    BackToGamePlay();
}

static TourStop stop{"terms", [] {
                         auto* hud = KivoUtility::getGameSceneUI();
                         auto* terms = make<MenuSceneClause>();
                         if (hud) hud->add(terms, Z::top);
                         return hud ? terms : nullptr;
                     }};
