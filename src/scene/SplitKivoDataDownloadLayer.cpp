/*
 * Renews the animation folder by one download after another. The constructor asks for the number
 * table if there already is one, else for the whole package; each arrival leads to arrived(),
 * which uses m_step to tell what has come. After the table, the listed files are checked from the
 * back of m_unchecked and the outdated ones fetched, until patchComplete() closes the work.
 */
#include "scene/SplitKivoDataDownloadLayer.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "data/effects/CanimationId.h"
#include "platform/TrackingSDK.h"
#include "scene/MenuScene.h"
#include "scene/cPatchManager.h"

namespace {

constexpr const char *kFolder = "Kivodata", *kNumbers = "animationId.json";
constexpr const char* kIndexFiles[] = {"ANIMATION_DATA_CAT.kivo", "FRAMEDATA_CAT.kivo", "OFFSET_CAT.kivo",
                                       "TEXTUREINFO_CAT.kivo", "TEXTURENAME_CAT.kivo"};

std::string inFolder(const std::string& file) { return std::string(kFolder) + "/" + file; }

// Files that the download list does not know are as good as they are.
bool isGood(const std::string& file) {
    const std::string folder = std::string("/") + kFolder;
    return !cPatchManager::getInstance()->isListed(folder, file) || KivoUtility::isCurrent(folder, file);
}

}  // namespace

SplitKivoDataDownloadLayer::SplitKivoDataDownloadLayer() {
    const bool isHere = KivoUtility::isExistFile(std::string("/") + kFolder, kNumbers);
    m_step = isHere ? Step::numbers : Step::package;
    fetch(isHere ? inFolder(kNumbers) : std::string(kFolder) + ".zip");
}

void SplitKivoDataDownloadLayer::arrived() {
    if (m_step == Step::files) {
        // What has just come is taken off without another check, so a file that still differs from
        // the list is not fetched for ever.
        m_unchecked.pop_back();
        return checkNextFile();
    }
    // Has to come before listFiles(), which takes the number of animations from this table.
    CanimationId::sharedCanimationId()->loadJson();
    if (m_step == Step::package) return patchComplete();
    m_step = Step::files;
    listFiles();
    checkNextFile();
}

void SplitKivoDataDownloadLayer::listFiles() {
    m_unchecked.assign(std::begin(kIndexFiles), std::end(kIndexFiles));
    // The first number that the download list does not know ends the search, even if the table
    // counts further.
    for (int i = 0; i <= CanimationId::sharedCanimationId()->getAnimationTotalCount(); ++i) {
        const std::string file = MakeStr("ANIDATA_LAYER_split_%d", i);
        if (!cPatchManager::getInstance()->isListed(std::string("/") + kFolder, file)) break;
        m_unchecked.push_back(file);
    }
    m_files = m_unchecked.size();
}

void SplitKivoDataDownloadLayer::checkNextFile() {
    while (!m_unchecked.empty() && isGood(m_unchecked.back())) m_unchecked.pop_back();
    if (m_unchecked.empty()) return patchComplete();
    // With 20 files in all and 15 left, the gauge shows 25. m_files is not zero here, as the index
    // files are always in it.
    if (MenuScene* title = KivoUtility::getMenuScene())
        title->UpdateLoadingGauge(static_cast<int>(100 * (m_files - m_unchecked.size()) / m_files));
    fetch(inFolder(m_unchecked.back()));
}

void SplitKivoDataDownloadLayer::patchComplete() {
    TrackingSDK::getInstance()->setAdjustEvent("KivodataDownloadComplete", "");
    cPatchManager::getInstance()->savePatchVersion();
    cPatchManager::getInstance()->endSplitKivodataDownload();
    removeFromParent();
}
