/*
 * Hangs an animated figure behind a window, half way up and 120 points left of its edge.
 */
#include "ui/dialogs/Speaker.h"

#include "core/cKivoSprite.h"
#include "ui/uiutil.h"

void addSpeaker(Node* window, int figure) {
    constexpr float kScale = 0.7f, kOutside = 120;
    cKivoSprite* face = uiutil::getKivospriteCharacterAnimation(figure, {-kOutside, window->size().height / 2}, false);
    if (!face) return;
    face->setScale(kScale);
    window->add(face, -1);
}
