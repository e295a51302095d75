// Which data files a patch fetches, and what a repatch deletes.
#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "data/CommonDataManager.h"
#include "engine/Files.h"
#include "scene/MenuScene.h"
#include "scene/cPatchManager.h"

namespace files = engine::files;

namespace {

constexpr const char* kTables = "/Plist";
// The highest story numbers that countFamily looks for.
constexpr int kMostStories = 150, kMostEventStories = 100;

// The three mascots, whose pictures are wanted at once.
constexpr const char* kMascots[] = {"/Images/Tei_", "/Images/Tie_", "/Images/Tory_", "/Images/Coco_", "/Images/tear_"};

constexpr const char* kSplitFolder = "/Kivodata";
// The number is padded to three digits: part 7 ends in .007.
constexpr const char* kSplitPart = "splitzip/ANIDATA_LAYER_BS.zip.%03d";
constexpr const char* kLayerFile = "ANIDATA_LAYER_BS.kivo";

// Pictures that the map cannot do without, so a repatch must fetch them anew.
constexpr int kTilePictures[] = {1000, 8105, 10007, 21063, 199};
constexpr int kFurniturePictures[] = {1200, 1201, 10503, 2987, 2988, 2989, 2990, 2991, 2992,
                                      2993, 2994, 2995,  2996, 2997, 24013, 24014};

}  // namespace

std::vector<std::string> cPatchManager::dataFiles() {
    std::vector<std::string> names;
    for (const auto& [key, crc] : m_downloadList)
        if (key.starts_with(std::string(kTables) + "/")) names.push_back(key.substr(std::string(kTables).size() + 1));
    std::sort(names.begin(), names.end());
    return names;
}

// Tries each number up to the limit and does not stop at a gap: with 1, 2 and 4 listed, the count
// is 3.
int cPatchManager::countFamily(const char* pattern, int most) const {
    int count = 0;
    for (int i = 1; i <= most; ++i) count += isListed(kTables, MakeStr(pattern, i)) ? 1 : 0;
    return count;
}

// Works on the list that checkDownloadList has read, so it has to come after it. Files are
// reserved with hold set, so nothing starts to download here.
void cPatchManager::reserveDataFiles() {
    m_maxEpCount = countFamily("story_ment_%d.plist", kMostStories);
    m_maxEventEpCount = countFamily("story_event_ment_%d.plist", kMostEventStories);
    // With the launcher flag on, the tables are not reserved one by one.
    if (!CommonDataManager::getInstance()->getIsLauncher())
        for (const std::string& file : dataFiles())
            if (KivoUtility::isExistResourceDeleteFile(kTables, file)) addDownloadFile(kTables, file, true, {});
    // Without a new patch the pictures stay as they are, and the title is not asked for
    // eMENU_UI_PATCH.
    if (!m_needPatch) return;

    // Most pictures are fetched when they are first wanted, and many are then used unread: old ones have to go.
    for (const auto& [key, crc] : m_downloadList) {
        // Splits at the last slash, the place where addDownloadFile joins the two again:
        // /Images/Tei_1.png gives /Images and Tei_1.png.
        const size_t slash = key.rfind('/');
        const std::string folder = key.substr(0, slash), file = key.substr(slash + 1);
        // The tables were dealt with above, and the split parts belong to checkAnidataLayer. The
        // file check stands last so that it is not made for either of them.
        if (key.starts_with(kTables) || key.starts_with(kSplitFolder) ||
            !KivoUtility::isExistResourceDeleteFile(folder, file))
            continue;
        if (std::any_of(std::begin(kMascots), std::end(kMascots), [&key](const char* m) { return key.starts_with(m); }))
            addDownloadFile(folder, file, true, {});
    }
    if (MenuScene* title = KivoUtility::getMenuScene()) title->showUiforGQT(eMENU_UI_PATCH, 0);
}

// True only if the parts that are current, counted from 1 without a gap, are as many as the listed
// ones and the layer file is there too. With five parts listed and the third not current, good
// stops at 2, and all five are reserved again. The test for more than 0 keeps an empty list from
// passing.
bool cPatchManager::checkAnidataLayer() {
    int good = 0, listed = 0;
    while (KivoUtility::isCurrent(kSplitFolder, MakeStr(kSplitPart, good + 1))) ++good;
    while (isListed(kSplitFolder, MakeStr(kSplitPart, listed + 1))) ++listed;
    if (good > 0 && good == listed && KivoUtility::isExistFile(kSplitFolder, kLayerFile)) return true;

    KivoUtility::isExistFileDelete(kSplitFolder, kLayerFile);
    // Good parts go as well, since the set is fetched as a whole. The loop ends at the first
    // number for which the call gives false.
    for (int i = 1; KivoUtility::isExistFileDelete(kSplitFolder, MakeStr(kSplitPart, i)); ++i) {}
    for (int i = 1; i <= listed; ++i) addDownloadFile(kSplitFolder, MakeStr(kSplitPart, i), true, {});
    return false;
}

void cPatchManager::removeAllPatchLocalData() {
    for (const int number : kTilePictures) KivoUtility::isExistFileDelete("/Tile", MakeStr("Furniture%d.png", number));
    for (const char* tile : {"Tile20.png", "Tile21.png"}) KivoUtility::isExistFileDelete("/Tile", tile);
    for (const int number : kFurniturePictures)
        KivoUtility::isExistFileDelete("/Furniture", MakeStr("Furniture%d.png", number));
    for (const char* folder : {"Plist", "Notice", "Package_Image"}) {
        files::removeFolder(files::writablePath() + folder);
        // Made again at once, so that files fetched later find their folder.
        files::makeFolder(files::writablePath() + folder);
    }
}
