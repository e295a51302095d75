/*
 * Plays the click sound and runs a cell's command, if it has one.
 */
#include "ui/cUIScrollitem.h"

#include "core/KivoSoundManager.h"

void cUICmdTarget::onCallFn() {
    if (!m_command) return;
    KivoSoundManager::getInstance()->PlaySoundEffecIdx(KivoSpriteTouch::kClickSound, false, false);
    engine::Hold hold(this);
    // The copy keeps the callable alive if the command replaces m_command while running.
    const auto command = m_command;
    command(this);
}
