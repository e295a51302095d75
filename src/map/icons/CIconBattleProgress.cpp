/*
 * Runs the gauge over a party table and moves the table on when it ends. The kind chooses the
 * layout, and createControl keeps the gauge found in it, round or straight. A gauge that fills up
 * and one cut short by removeCircleGauge both end in BackToGamePlay, which changes the table
 * according to the kind.
 */
#include "map/icons/CIconBattleProgress.h"

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/furniture/CFurnitureTable.h"
#include "ui/uiutil.h"

CIconBattleProgress::CIconBattleProgress(int kind, CFurnitureTable* table) : m_kind(kind), m_table(table) {
    if (kind == kPlaying) load("UI_Resources_brask/Xml/main_fight.xml");
    if (kind == kParty) load("UI_Resources_brask/Xml/fight_touch.xml");
}

void CIconBattleProgress::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("icon_battle"):
        case hashStr("battle_icon"):
        case hashStr("battle_gage_bg"): createSprite(r->id.c_str()); break;
        case hashStr("battle_gage"):
        case hashStr("img_progress"):
            m_gauge = uiutil::progressTimerWithResource(r);
            if (!m_gauge) break;
            m_gauge->setAnchor({0.5f, 0.5f});
            if (r->id == "battle_gage") {
                m_gauge->setKind(engine::ProgressTimer::Kind::radial);
            } else {
                m_gauge->setMidpoint({0, 0.5f});
            }
            add(m_gauge, 1);
            break;
        default: break;
    }
}

void CIconBattleProgress::progressGaugeMake(int milliseconds) {
    if (!m_gauge) return;
    m_gauge->run(engine::act::sequence({engine::act::gauge(static_cast<float>(milliseconds) / 1000, 0, 100),
                                        engine::act::call({this, &CIconBattleProgress::BackToGamePlay})}));
}

void CIconBattleProgress::removeCircleGauge() {
    // Stopping the gauge first drops the call at the end of its sequence, which would otherwise
    // run BackToGamePlay a second time.
    if (m_gauge) m_gauge->stopActions();
    BackToGamePlay();
}

void CIconBattleProgress::BackToGamePlay() {
    // The member is only a weak reference; this one holds the table until the method is done.
    const Ptr<CFurnitureTable> table = m_table.get();
    if (!table || table->getKind() != kindTable) return;
    if (m_kind == kPlaying) {
        table->m_state = TableState::played;
        table->hideProgressBar();
        table->showRewardIcon();
    } else if (m_forTutorial) {
        // In the tutorial only the icon is hidden, and the table's state is not set here.
        table->hidePartyIconForTutorial();
    } else {
        table->m_state = TableState::answered;
        table->hidePartyIcon();
    }
}
