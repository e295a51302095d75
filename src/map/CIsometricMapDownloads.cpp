// Pictures that are fetched when they are needed first.
#include "core/KivoUtilityDownloads.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMng.h"

bool CIsometricMap::defaultResourceDownload() {
    // Names without ".png", which `fetch` appends. The second list holds just what follows
    // "Furniture": "12003M" becomes Furniture12003M.png.
    static const char* const kFloors[] = {"Furniture1000",  "Furniture499",   "Furniture21062", "Furniture21063",
                                          "Furniture10007", "Furniture10008", "Furniture10009", "Furniture8105",
                                          "Tile20",         "Tile21"};
    static const char* const kFurniture[] = {"1200",  "1201",  "10503",  "10508", "10509", "10510", "10507", "12003",
                                             "12003M", "22006", "22007", "2987",  "2988",  "2989",  "2990",  "2991",
                                             "2992",  "2993",  "2994",   "2995",  "2996",  "2997",  "24013", "24014"};
    bool isThere = true;
    const auto fetch = [&](const char* folder, const std::string& name) {
        // The call stands left of `&&` so that it runs for each name. With `isThere` first, one
        // missing picture would cut the expression short, and the pictures after it would never be
        // asked for.
        isThere = KivoUtility::isExistResourceFile(folder, name + ".png", true, {}) && isThere;
    };
    for (const char* name : kFloors) fetch("/Tile", name);
    for (const char* number : kFurniture) fetch("/Furniture", std::string("Furniture") + number);
    return isThere;
}

bool CIsometricMap::loadTileResourceDownload(int id, bool queue, Callback<> done) {
    // The answer is turned round: `isExistResourceFile` tells whether the picture is there, while
    // the caller learns whether to wait. Id 10007 looks for Furniture10007.png in /Tile.
    return !KivoUtility::isExistResourceFile("/Tile", "Furniture" + std::to_string(id) + ".png", queue, done);
}

int CIsometricMap::loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue,
                                                 Callback<> done) {
    return CFurnitureMng::sharedMng()->loadFurnitureDownloadResource(kind, type, imageNumber, size, queue, done);
}
