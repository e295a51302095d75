/*
 * Makes an icon whose picture is drawn at once if its file is here, and otherwise when the
 * download calls back; until then it shows that it is loading.
 */
#include "ui/dialogs/FurnitureIcon.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "core/cKivoSprite.h"
#include "engine/Action.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

cKivoIcon* addFurnitureIcon(Node* parent, int image, int frames, int frameTime, float height, Place place,
                            int level) {
    constexpr const char* kFolder = "/Icon_Resources/Furniture";
    if (!parent) return nullptr;
    // Image 12 gives FurnitureIcon12.png at level 1, FurnitureIcon12R.png at 2 and
    // FurnitureIcon12S.png from 3 up.
    const std::string file = MakeStr("FurnitureIcon%d%s.png", image, level >= 3 ? "S" : level == 2 ? "R" : "");
    auto* icon = make<cKivoIcon>();
    // Captures copies, because it may run after this function has returned.
    const auto show = [=, path = KivoUtility::getResourceFilePath(kFolder, file)] {
        cKivoSprite* picture = KivoUtility::initKivoSpriteDown(path);
        if (!picture) return;
        if (frames > 1) {
            const auto strip = engine::cut(picture->texture(), frames, 1);
            picture->setPicture(strip.front().get());
            // The cast keeps the fraction: 250 ms become 0.25 s, where whole numbers would give 0.
            picture->run(
                act::forever(act::animate(make<engine::Animation>(strip, static_cast<float>(frameTime) / 1000))));
        }
        KivoUtility::scaleToHeight(picture, height);
        icon->initIcon(picture);
    };
    if (KivoUtility::isExistResourceFile(kFolder, file, false, {icon, show}))
        show();
    else
        icon->showLoading();
    icon->setPosition(place.in(*parent));
    parent->add(icon, 1);
    return icon;
}
