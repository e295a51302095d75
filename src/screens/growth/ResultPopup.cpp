/*
 * Gives result popups their full-window size, the line of text at the bottom, and a way to play an
 * effect on a node.
 */
#include "screens/growth/ResultPopup.h"

#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "map/animation/CkivoCharacter.h"
#include "ui/MadeInCode.h"

ResultPopup::ResultPopup() {
    setSize(engine::app().windowSize());
    addText(this, textOf("DESC_POPUP_LEVELUP_MENT_02"), points(320, 14), {.color = {255, 232, 45, 255}, .outline = 1});
}

void ResultPopup::playEffect(Node* parent, int action, Point at, int z) {
    auto* effect = make<CkivoCharacter>();
    effect->readyToRender(0, action, true);
    effect->setAnimationAndLoopCount(action, 0);
    // Takes the figure off its parent after the animation; otherwise it would stay there as a
    // child.
    effect->setEndListener({parent, [](Node* done) { done->removeFromParent(); }});
    put(effect, parent, points(at.x, at.y), {0, 0}, z);
}
