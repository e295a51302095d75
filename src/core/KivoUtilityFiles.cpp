#include <filesystem>

#include "core/KivoMath.h"
#include "core/KivoUtility.h"
#include "core/StoredValues.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "map/characters/ClerkData.h"
#include "network/KivoSendDataSocial.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/GameScene.h"
#include "scene/PromotionImgDownWoker.h"
#include "state/KivoGameData.h"

namespace fs = std::filesystem;

std::string KivoUtility::getRootPath(bool downloaded) {
    if (!downloaded) return "EN/";
    std::string root = engine::files::writablePath();
    if (root.size() > 1 && root.ends_with('/')) root.pop_back();
    return root;
}

void KivoUtility::userPhotoSendSocial(const std::string& file, int isPath) {
    const std::string path = isPath ? file : getRootPath(true) + "/cache/userPhoto/" + file;
    const std::string photo = engine::files::read(path);
    if (!photo.empty()) KivoSendDataSocial::callSaveUserPhoto(base64Of(photo), isPath);
}

int KivoUtility::CheckEventNoticShow() {
    constexpr const char *kHidden = "TodayBlindEventNotice", *kSince = "TodayDate";
    auto* state = KivoGameData::sharedData();
    if (engine::settings::flag(kHidden)) {
        if (engine::settings::text(kSince) == state->getM_sYYMMDD()) return 0;
        engine::settings::set(kHidden, false);
        engine::settings::flush();
    }
    return state->eventNoticeState;
}

bool KivoUtility::isPromotionFile() {
    const std::string& path = PromotionImgDownWoker::sButtonImgPath;
    return !path.empty() && engine::files::exists(path);
}

Sprite* KivoUtility::makePromotionSprite() {
    return isPromotionFile() ? spriteWithFileAbsolute(PromotionImgDownWoker::sButtonImgPath) : nullptr;
}

int64_t KivoUtility::getDirSize(const std::string& folder) {
    std::error_code error;
    int64_t total = 0;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        std::error_code unreadable;
        const fs::file_status status = entry->symlink_status(unreadable);
        const uint64_t size = fs::is_symlink(status)        ? fs::read_symlink(*entry, unreadable).native().size()
                              : fs::is_regular_file(status) ? entry->file_size(unreadable)
                                                            : 0;
        if (!unreadable) total += static_cast<int64_t>(size);
    }
    return total;
}

int KivoUtility::removeDirectoryContents(const std::string& folder) {
    std::error_code error;
    std::vector<fs::path> entries;
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        entries.push_back(entry->path());
    for (const fs::path& entry : entries) fs::remove_all(entry, error);
    return 0;
}

std::string KivoUtility::getUnzipCompleteFilePath() {
    return engine::files::writablePath() + VXRManagerAndroid::getInstance()->getClientVersion() + ".dat";
}

int KivoUtility::myCharacterGender() {
    const GameScene* floor = getGameScenePtr();
    return floor && !floor->clerkList().empty() ? floor->clerkList().front()->m_sex : 0;
}

bool KivoUtility::checkRandom(int percent) {
    return KivoMath::sharedMath()->randomWithMinMax(0, 100) <= percent;
}
