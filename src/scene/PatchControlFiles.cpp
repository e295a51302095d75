// The three control files of the content server: which clients may play, what is new, and every file with its CRC-32.
#include <cstdlib>
#include <sstream>

#include "core/Cells.h"
#include "core/Format.h"
#include "core/Json.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/CommonDataManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Value.h"
#include "platform/TrackingSDK.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "scene/cPatchManager.h"
#include "state/RWSocialUserData.h"

namespace files = engine::files;

namespace {

constexpr int64_t kMegabyte = 1 << 20;

std::string readControlFile(const char* name) { return files::read(files::writablePath() + "patch/" + name); }

// An empty field between two tabs is kept, so the later fields keep their positions. An empty one
// at the very end is dropped: a line that ends with a tab after its second field gives two fields,
// not three.
std::vector<std::string> fieldsOf(const std::string& line) {
    std::vector<std::string> fields;
    std::istringstream in(line);
    for (std::string field; std::getline(in, field, '\t');) fields.push_back(field);
    return fields;
}

}  // namespace

void cPatchManager::readClientInfo() {
    const engine::Value info = parseJson(readControlFile("clientinfo.json"));
    for (const auto& [key, entry] : info.map()) {
        if (key != "maintenance") {
            // try_emplace keeps an entry that is already there: reading the file again adds new
            // keys but leaves known ones as they were. The maintenance entry below is replaced as
            // a whole instead.
            m_clientInfo.try_emplace(key, ClientInfo{entry["value"].number(), entry["url"].text()});
            continue;
        }
        // The last pair of braces empties the set of test ids, so none from an earlier reading
        // stays.
        m_maintenance = {entry["value"].number(), entry["url"].text(), entry["msg"].text(), {}};
        for (const std::string& id : cells::partsIn(entry["testid"].text(), ','))
            if (!id.empty()) m_maintenance.testIds.insert(engine::toInt64(id));
    }
    auto* flags = CommonDataManager::getInstance();
    // A key that the file leaves out counts as 0, so its flag is switched off.
    flags->setSplitKivoData(getClientValue("split_kivodata") != 0);
    flags->setIsLauncher(getClientValue("plist_zip") != 0);
    TrackingSDK::getInstance()->setAdjustEvent("ClientInfoDownloadComplete", "");
}

int cPatchManager::getClientValue(const std::string& key) const {
    const auto found = m_clientInfo.find(key);
    return found == m_clientInfo.end() ? 0 : found->second.value;
}

std::string cPatchManager::getClientUrl(const std::string& key) const {
    const auto found = m_clientInfo.find(key);
    return found == m_clientInfo.end() ? std::string() : found->second.url;
}

// The dots go and the digits are read as one number: 3.1.4 becomes 314, the form that
// clientInfoArrived compares with the value under google.
int cPatchManager::getClientVersion() {
    std::string version = VXRManagerAndroid::getInstance()->getClientVersion();
    std::erase(version, '.');
    return engine::toInt(version);
}

void cPatchManager::clientInfoArrived() {
    readClientInfo();
    MenuScene* title = KivoUtility::getMenuScene();
    if (!title) return;
    const bool mayTest = isTestId(RWSocialUserData::ownMember());
    // During maintenance only a listed test id goes on, and it is not asked for a newer client. At
    // other times a client below the google value gets the update popup. If that key is absent its
    // value is 0, and no client is below it.
    if (isMaintenance() && !mayTest)
        title->showUiforGQT(eMENU_POPUP_MAINTENANCE, 0);
    else if (!isMaintenance() && getClientVersion() > 0 && getClientVersion() < getClientValue("google"))
        title->showUiforGQT(eMENU_POPUP_NEW_CLIENT_VERSION, 0);
    else
        title->showUiforGQT(eMENU_UI_VERSION_CHECK, 0);
}

// The first line holds the version, the second is skipped and the third is the size in bytes.
// False means that not even the first line could be read; an unchanged version still gives true.
bool cPatchManager::checkPatchVersion() {
    std::istringstream lines(readControlFile("patchversion.txt"));
    std::string version, ignored, size;
    if (!std::getline(lines, version)) return false;
    // Any other number counts as a new patch, a lower one too. The old list has to go from memory
    // because checkDownloadList only adds to it: a file known from the last patch would keep its
    // old CRC.
    if (const int latest = engine::toInt(version); latest != m_patchVersion) {
        m_patchVersion = latest;
        m_needPatch = true;
        m_downloadList.clear();
        files::remove(files::writablePath() + "patch/downloadlist.txt");
        std::getline(lines, ignored);
        std::getline(lines, size);
        m_patchSize = engine::toInt64(size);
    }
    TrackingSDK::getInstance()->setAdjustEvent("PatchversionDownloadComplete", "");
    return true;
}

bool cPatchManager::checkDownloadList() {
    std::istringstream lines(readControlFile("downloadlist.txt"));
    for (std::string line; std::getline(lines, line);) {
        // Without this, a line that ends in a carriage return would seem to have a CRC even when
        // that field is empty.
        if (line.ends_with('\r')) line.pop_back();
        const auto fields = fieldsOf(line);
        // The first line without a third field ends the reading, and what came before it stays.
        // Folder and file are joined as they stand, while getCRC and isListed put a slash between
        // them, so the slash has to come with the list's own fields.
        if (fields.size() < 3 || fields[2].empty()) break;
        // Decimal, or written as C does: 0x… and 0…
        m_downloadList.try_emplace(fields[0] + fields[1],
                                   static_cast<uint32_t>(std::strtoul(fields[2].c_str(), nullptr, 0)));
    }
    TrackingSDK::getInstance()->setAdjustEvent("DownloadListDownloadComplete", "");
    return !m_downloadList.empty();
}

// 0 also stands for a file that is not listed; isListed tells the two cases apart.
uint32_t cPatchManager::getCRC(const std::string& folder, const std::string& file) const {
    const auto found = m_downloadList.find(folder + "/" + file);
    return found == m_downloadList.end() ? 0 : found->second;
}

bool cPatchManager::isListed(const std::string& folder, const std::string& file) const {
    return m_downloadList.contains(folder + "/" + file);
}

bool cPatchManager::checkPatchFileStorage() {
    // What the writable folder already holds counts towards the patch. With a patch of 300 MB and
    // 100 MB on the device, 200 MB are missing, and the check below asks for 201 MB free: one more
    // than needed.
    const int64_t missing = m_patchSize - KivoUtility::getDirSize(files::writablePath());
    if (m_patchSize < 1 || missing < 0) return true;
    const int64_t free = VXRManagerAndroid::getInstance()->getFree_InternalMemory();  // megabytes
    engine::log(MakeStr("the patch needs %lld MB more; free are %lld MB", missing / kMegabyte, free));
    if (static_cast<double>(missing) / kMegabyte + 1 <= static_cast<double>(free)) return true;
    if (MenuScene* title = KivoUtility::getMenuScene()) {
        title->showUiforGQT(eMENU_POPUP_PATCH_MEMORY_LACK, static_cast<int>(missing / kMegabyte) + 1);
        title->initAniLoadingGauge();
        title->UpdateLoadingGauge(0);
    }
    return false;
}
