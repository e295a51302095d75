/*
 * Prepares one character for each action number and keeps it; asking again for the same number
 * changes nothing.
 */
#include "map/effects/KivoEffectManager.h"

void KivoEffectManager::addKivoEffect(int action) {
    if (m_effects.contains(action)) return;
    const auto effect = Ptr<CkivoCharacter>::adopt(new CkivoCharacter);
    effect->readyToRender(0, action, true);
    effect->setAnimationAndLoopCount(action, 0);
    m_effects[action] = effect;
}
