#include "ui/Popups.h"

#include "core/KivoUtilityScene.h"
#include "ui/KivoUtilityUi.h"

void openOnFloor(UIBase* screen, const Opening& opening) {
    if (opening.move)
        KivoUtility::MoveUiAnimation(screen, *opening.move, opening.done);
    else
        KivoUtility::setPopupAnimation(screen, opening.offset);
    KivoUtility::addToGameSceneWithAutorelease(screen, opening.z, opening.tag);
}
