/*
 * Draws a tip for the player's level and fetches tip pictures that are not yet on the device.
 */
#include "data/texts/TipDescManager.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "data/Player.h"

const TipDescData* TipDescManager::pickDescription() const {
    const int level = player::level();
    const auto fitting = findAllIf([level](const TipDescData& tip) { return tip.userLevel <= level; });
    const TipDescData* drawn = pick(fitting);
    // Numbers count from 1 and rows from 0, so tip 5 is at(4). This relies on the numbers
    // following the table's order.
    return drawn ? at(drawn->number - 1) : nullptr;
}

void TipDescManager::loadResources() const {
    constexpr const char* kFolder = "/Icon_Resources/Image_UI_Collection";
    for (const TipDescData& tip : all())
        for (const std::string* picture : {&tip.background, &tip.icon, &tip.image})
            if (!picture->empty() && !KivoUtility::isExistFile(kFolder, *picture))
                KivoUtility::download(kFolder, *picture, false);
}
