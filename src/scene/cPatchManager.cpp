/*
 * Leads a start from the control files to loaded tables, as a chain of states. changeState records
 * a state and begins its work; the arrival of a control file, the last file of a batch or a call
 * from the title then moves it on. Files are queued in m_queue, and startBatch copies their keys
 * into m_batch, whose emptying ends the state. Retries and callbacks name m_life as their target,
 * which lets stopDownloadPatchData cancel the scheduled ones together. The title may be missing at
 * any step, so it is looked up anew and checked each time.
 */
#include "scene/cPatchManager.h"

#include <utility>

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/cKivoPlistManager.h"
#include "engine/Downloader.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Scheduler.h"
#include "engine/Settings.h"
#include "map/GameScene.h"
#include "platform/TrackingSDK.h"
#include "scene/MenuScene.h"
#include "screens/debug/DebugManager.h"
#include "screens/dialogs/PopupManager.h"
#include "state/NoticeDataManager.h"
#include "state/player/PlayerNotes.h"

namespace files = engine::files;
namespace settings = engine::settings;

namespace {

constexpr unsigned kNetworkErrorAlert = 15;
constexpr const char* kControl = "control file";       // the timer of its next try
// 16 << 20 is 16,777,216, handed to the downloader as its limit for one control file.
constexpr int64_t kLargestControlFile = 16 << 20;      // bytes
// 26 + 72 = 98, so the gauge stands just short of full when the last data file is in.
constexpr int kGaugeStart = 26, kGaugeWay = 72;        // percent of the title's gauge that the data files take

// Everything that downloads and screens write below the writable folder.
constexpr const char* kFolders[] = {
    "patch", "Furniture", "Tile", "Images", "Kivodata", "Plist", "userPhoto", "XPQ", "Sound/BGM", "Sound/Voice",
    "Sound/Soldier", "Story/Background", "Story/Popup_Image", "Icon_Resources/Furniture", "Icon_Resources/Rmtrl",
    "Icon_Resources/order", "Icon_Resources/Costume", "Icon_Resources/Stand", "Icon_Resources/Recipe",
    "Icon_Resources/Farm_Stand/recipe", "Icon_Resources/Farm_Stand/mtrl", "Icon_Resources/Training",
    "Icon_Resources/Skill", "Icon_Resources/Image_UI_Collection", "Icon_Resources/gear", "Icon_Resources/Monster",
    "Icon_Resources/AttendReward", "Icon_Resources/Mercenary_thumb", "UI_Resources/story_image", "Notice",
    "UI_Resources/Image_UI_Collection", "UI_Resources/Collection_Set", "Mysterybox", "Package_Image"};

std::string local(const std::string& name) { return files::writablePath() + name; }

// Returns the tables that could not be loaded. loadData reports them, loadPlist ignores them.
std::vector<std::string> readTables() {
    std::vector<std::string> missing = cKivoPlistManager::GetInstance()->loadAllPlistFiles();
    TrackingSDK::getInstance()->setAdjustEvent("PlistLoadComplete", "");
    return missing;
}

void askTitle(int state, int detail = 0) {
    if (MenuScene* title = KivoUtility::getMenuScene()) title->showUiforGQT(state, detail);
}

}  // namespace

cPatchManager* cPatchManager::getInstance() {
    static cPatchManager* const manager = new cPatchManager;
    return manager;
}

// Calls can nest: a batch with nothing to fetch ends inside startBatch and changes the state again
// before the outer call returns. So m_state is set before any work begins, and nothing here relies
// on it after the switch. None is logged but leaves the state as it was.
void cPatchManager::changeState(ePatch_State state) {
    engine::log(MakeStr("PATCH STATE : %d", state));
    if (state == ePatchState_None) return;
    m_state = state;
    MenuScene* title = KivoUtility::getMenuScene();
    switch (state) {
        case ePatchState_Download_FlashInfo:
            if (title) title->setAniLoadingGauge(5, 15, 1);
            fetchControlFile("/clientinfo.json", "patch/clientinfo.json", &cPatchManager::clientInfoArrived);
            break;
        case ePatchState_VersionCheck:
            if (title) title->UpdateLoadingGauge(kGaugeStart);
            fetchControlFile("/patch/patchversion.txt", "patch/patchversion.txt", &cPatchManager::patchVersionArrived);
            break;
        case ePatchState_Download_FileList:
            // An unpacked list already on the device is read without asking the server, which is
            // why downloadListArrived deletes one that cannot be read.
            if (files::exists(local("patch/downloadlist.txt")))
                downloadListArrived();
            else
                fetchControlFile("/patch/downloadlist.zip", "patch/downloadlist.zip",
                                 &cPatchManager::downloadListArrived);
            break;
        case ePatchState_DownLoad_Filse:
        case ePatchState_Download_SyncData:
        case ePatchState_Download_NewUser: startBatch(); break;
        case ePatchState_Download_Failed:
            // Without a title the player is on the shop floor; there the alert is pushed only if
            // the same one is not open yet, as several files may fail together.
            if (title)
                askTitle(eMENU_POPUP_PATCH_FAILED);
            else if (KivoUtility::getGameScenePtr() &&
                     !PopupManager::getInstance()->getOneButtonType(kNetworkErrorAlert))
                PopupManager::getInstance()->pushPopupOneButton(kNetworkErrorAlert);
            break;
        case ePatchState_PatchDone:
            m_needPatch = false;
            MenuScene::bl_startGameCene = true;
            askTitle(eMENU_UI_PATCH_DONE);
            break;
        case ePatchState_PatchFailed: askTitle(eMENU_POPUP_PATCH_FAILED); break;
        case ePatchState_LoadData: loadData(); break;
        // The remaining states are only recorded. The package and split data states, for instance,
        // wait for endPlistDownload and endSplitKivodataDownload.
        default: break;
    }
}

// --- Control files. Only the one that the state waits for moves it on.

void cPatchManager::fetchControlFile(const char* address, const char* file, void (cPatchManager::*next)()) {
    engine::scheduler().stop(m_life.get(), kControl);  // which would fetch the file of the state before
    m_control = make<engine::Downloader>();
    m_control->silence = kSilence;
    m_control->largest = kLargestControlFile;
    const std::string path = local(file);
    const bool isArchive = path.ends_with(".zip");
    const std::string url = textOf("QZ_CDN_ROOT_GOOGLE") + address;
    // Captures copies of the address and path, because a retry runs long after this function has
    // returned. Only archives get a folder to unpack into; for other files that argument is empty.
    const auto fetch = [this, url, path, isArchive] {
        m_control->download(url, path, isArchive ? local("patch") : std::string());
    };
    m_controlTries = 0;
    m_control->onSuccess = {m_life.get(), [this, next] { (this->*next)(); }};
    m_control->onError = {m_life.get(), [this, fetch](engine::DownloadError error) {
                              // Counted up before the call, so the first failure passes 1. When
                              // tryLater gives up, the title is asked to show the lost connection,
                              // and the state stays where it is.
                              if (!tryLater(fetch, kControl, ++m_controlTries, error))
                                  askTitle(eMENU_POPUP_SERVER_DISCONNECT);
                          }};
    fetch();
}

void cPatchManager::getClientInfoFileDown() {
    files::makeFolder(local("patch"));
    // What an earlier start has left unfinished is asked for anew.
    removeAllReserveDownload();
    resetDownloadCountCheck();
    // A player who comes back from the shop floor has been checked before.
    changeState(PlayerNotes::sharedData()->getIsReturnMenuScene() ? ePatchState_VersionCheck
                                                                   : ePatchState_Download_FlashInfo);
}

// A saved version alone is not enough: without the Furniture folder the data cannot be there, and
// the start is prepared from nothing.
void cPatchManager::checkVersion() {
    m_patchVersion = getPatchVersion();
    if (m_patchVersion != 0 && files::exists(local("Furniture")))
        changeState(ePatchState_VersionCheck);
    else
        preparePatch();
}

void cPatchManager::preparePatch() {
    releasePatch();
    for (const char* folder : kFolders) files::makeFolder(local(folder));
    // Called for its side effect: releasePatch has just set the version to 0, and this reads the
    // saved one back if a patch was completed here before. It must therefore stay after
    // releasePatch and before the version check.
    checkFirstLaunch();
    changeState(ePatchState_VersionCheck);
}

void cPatchManager::patchVersionArrived() {
    if (!checkPatchVersion()) return changeState(ePatchState_PatchFailed);
    if (!CommonDataManager::getInstance()->getIsLauncher()) return changeState(ePatchState_Download_FileList);

    // With the launcher the title takes over: it finishes at once when no patch is needed and the
    // tables are on the device, else it fetches the package. endPlistDownload then rejoins the
    // common road at the download list.
    changeState(ePatchState_PackagePatch);
    MenuScene* title = KivoUtility::getMenuScene();
    if (!title) return;
    if (!m_needPatch && files::exists(local("Plist/gameData.plist")))
        title->PatchComplete();
    else
        title->startPatch();
}

void cPatchManager::endPlistDownload() { changeState(ePatchState_Download_FileList); }

void cPatchManager::downloadListArrived() {
    if (m_needPatch && !checkPatchFileStorage()) return;
    if (!checkDownloadList()) {
        files::remove(local("patch/downloadlist.txt"));  // else it would be read again for ever
        // A list that came damaged comes again, but not for ever without a word.
        MenuScene* title = KivoUtility::getMenuScene();
        // The exchange returns the old flag and sets it. The first bad list finds false and goes
        // back to the version check, which fetches a new list; a second in a row finds true and
        // the title tells the player. A good list clears the flag.
        if (std::exchange(m_listFailed, true) && title) return title->showPopupFaildDownlist();
        return changeState(ePatchState_VersionCheck);
    }
    m_listFailed = false;
    if (CommonDataManager::getInstance()->getSplitKivoData()) {
        // The animation data is fetched only when a patch is needed or its file is missing;
        // otherwise the road goes on as if it had just come.
        if (!m_needPatch && files::exists(local("Kivodata/animationId.json"))) return endSplitKivodataDownload();
        changeState(ePatchState_SplitDataDownload);
        if (MenuScene* title = KivoUtility::getMenuScene()) title->startSplitKivoDataDownload();
        return;
    }
    reserveDataFiles();
    startDataFiles();
}

void cPatchManager::endSplitKivodataDownload() {
    reserveDataFiles();
    startDataFiles();
}

void cPatchManager::startDataFiles() {
    // Nothing to fetch means the device is up to date, and the tables can be read straight away.
    if (m_queue.empty()) return changeState(ePatchState_LoadData);
    if (MenuScene* title = KivoUtility::getMenuScene()) title->initAniLoadingGauge();
    changeState(ePatchState_DownLoad_Filse);
}

// --- Batches: what was queued when the state began. Each file counts once, whatever else is fetched meanwhile.

void cPatchManager::startBatch() {
    // A set of the queued keys, so a key queued twice counts once. m_batchSize keeps the first
    // count, as m_batch shrinks while files come in.
    m_batch = {m_queue.begin(), m_queue.end()};
    m_batchSize = m_batch.size();
    if (MenuScene* title = KivoUtility::getMenuScene()) title->setDownloadFileCountInfo(static_cast<int>(m_batchSize));
    downloadQueueRun();
    // With nothing to wait for, no arrival would ever end the state, so it ends here.
    if (m_batch.empty()) batchDone();
}

void cPatchManager::batchMoved() {
    if (m_state == ePatchState_DownLoad_Filse) showProgress();
    if (m_batch.empty()) batchDone();
}

void cPatchManager::showProgress() const {
    MenuScene* title = KivoUtility::getMenuScene();
    if (!title || m_batchSize == 0) return;
    // With 50 of 200 files still missing, done is 0.75: the gauge shows 26 + 54 = 80 and the label
    // 75%. The check for an empty batch above keeps this from dividing by zero.
    const double done = 1 - static_cast<double>(m_batch.size()) / static_cast<double>(m_batchSize);
    title->UpdateLoadingGauge(kGaugeStart + static_cast<int>(done * kGaugeWay));
    if (!CommonDataManager::getInstance()->getIsLauncher())
        title->setPercentLabel(MakeStr("%d%%", static_cast<int>(done * 100)));
}

// Decides by the current state what follows a finished batch. In a state that has no batch of its
// own nothing happens.
void cPatchManager::batchDone() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    switch (m_state) {
        case ePatchState_DownLoad_Filse: changeState(ePatchState_LoadData); break;
        case ePatchState_LoadData: changeState(ePatchState_PatchDone); break;
        case ePatchState_Download_SyncData:
            // Set before the floor loads its resources, so that single files it asks for meanwhile
            // start at once.
            m_shopLoaded = true;
            changeState(ePatchState_Download_Complete);
            if (!floor) break;
            floor->downloadCompleteLoadResource(0);
            floor->initAfterDBLoad();
            break;
        case ePatchState_Download_NewUser:
            changeState(ePatchState_Download_Complete);
            if (!floor) break;
            m_shopLoaded = true;
            floor->downloadCompleteLoadResourceNewUser();
            break;
        default: break;
    }
}

// Tables that fail to load are reported but do not stop the start. The version is saved only now,
// after the data files: a start broken off earlier keeps the old number and is compared with the
// server's again.
void cPatchManager::loadData() {
    for (const std::string& file : readTables())
        DebugManager::SendLog_GetDataFileFail(file);
    savePatchVersion();
    settings::set("FirstLaunch", true);
    settings::flush();
    files::remove(local("patch/flash_info.txt"));
    files::remove(local("patch/patchversion.txt"));
    reserveNoticePictures();
    // The notice pictures make a last batch while the state is still LoadData, so batchDone leads
    // on to PatchDone, at once if there is nothing to fetch.
    startBatch();
}

void cPatchManager::reserveNoticePictures() {
    for (const NoticeData& notice : NoticeDataManager::getInstance()->noticesOfToday()) {
        const std::string picture = notice.pictureFile();
        // Held back, so that the pictures wait in the queue for the startBatch in loadData. Nobody
        // needs to be called when one arrives.
        if (KivoUtility::isExistResourceDeleteFile("/Notice", picture)) addDownloadFile("/Notice", picture, true, {});
    }
}

void cPatchManager::loadPlist() {
    cKivoPlistManager::GetInstance()->ClearData();
    readTables();
}

// --- Versions

void cPatchManager::savePatchVersion() { settings::set("PatchVersion", m_patchVersion); }

int cPatchManager::getPatchVersion() { return settings::number("PatchVersion"); }

// The flag is set by loadData at the end of a patch, so true here means that none was completed.
// Otherwise the saved version is loaded into m_patchVersion as well.
bool cPatchManager::checkFirstLaunch() {
    if (!settings::flag("FirstLaunch")) return true;
    m_patchVersion = getPatchVersion();
    return false;
}

// Changes only the number in memory; the saved one stays until savePatchVersion.
void cPatchManager::initPatchVersion() {
    m_patchVersion = 0;
    m_isPlistBroken = true;
}

// Forgets what was planned, but leaves running transfers and timers alone; stopDownloadPatchData
// deals with those.
void cPatchManager::releasePatch() {
    removeAllReserveDownload();
    m_queue.clear();
    m_batch.clear();
    m_downloadList.clear();
    m_needPatch = false;
    m_patchVersion = 0;
}

void cPatchManager::stopDownloadPatchData() {
    // Timers go first, so that no retry starts a download again while the downloaders are let go.
    // m_life itself is kept, since later downloads use it as their target.
    engine::scheduler().stopAll(m_life.get());
    m_control = nullptr;
    m_transfers.clear();
    releasePatch();
}
