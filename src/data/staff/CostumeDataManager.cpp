/*
 * Downloads the story pictures named in the table, skipping rows without one and pictures whose
 * file already exists.
 */
#include "data/staff/CostumeDataManager.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"

void CostumeDataManager::LoadResources() const {
    constexpr const char* kFolder = "/UI_Resources/story_image";
    for (const DisplayCostumeData& person : all())
        if (!person.illustration.empty() && !KivoUtility::isExistFile(kFolder, person.illustration))
            KivoUtility::download(kFolder, person.illustration, true);
}
