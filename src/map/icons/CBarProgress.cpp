/*
 * Fills a bar over a machine once and then has the icon manager take it away.
 */
#include "map/icons/CBarProgress.h"

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/furniture/Furniture.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "ui/uiutil.h"

CBarProgress::CBarProgress(Furniture* machine) : m_piece(machine) { load("UI_Resources/progress_bar.xml"); }

void CBarProgress::createControl(UIResource* r) {
    if (r->id != "img_progress") return;
    m_bar = uiutil::progressTimerWithResource(r);
    if (!m_bar) return;
    m_bar->setAnchor({0.5f, 0.5f});
    // The fill starts at the left edge.
    m_bar->setMidpoint({0, 0.5f});
    add(m_bar);
}

void CBarProgress::progressGaugeMake(float milliseconds) {
    if (!m_bar) return;
    // The time comes in milliseconds and the action wants seconds: 2500 becomes 2.5. The removal
    // is part of the sequence, so it waits until the bar is full.
    m_bar->run(engine::act::sequence({engine::act::gauge(milliseconds / 1000, 0, 100),
                                      engine::act::call({this, &CBarProgress::BackToGamePlay})}));
}

void CBarProgress::BackToGamePlay() { CIconFunitureMakeMng::sharedMng()->removeMakeProgressBar(this); }
