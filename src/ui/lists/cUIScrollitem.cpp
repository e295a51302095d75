/*
 * Runs the owner's command with a click, and ignores further activations until the last press has
 * expired.
 */
#include "ui/lists/cUIScrollitem.h"

#include "core/KivoSoundManager.h"
#include "core/Press.h"

void cUICmdTarget::onCallFn() {
    if (!m_command || !m_press.expired()) return;
    playSound(KivoSpriteTouch::kClickSound);
    // The command may remove this object or set another command while it runs.
    engine::Hold hold(this);
    const Press::Handler handler;
    m_press = handler.press();
    const auto command = m_command;
    command(this);
}
