// Brings the game's downloaded data up to date, and fetches single files whenever a screen misses one.
//
// The title starts it: control files, patch version, download list, data files, tables. When the player's data has
// come, the shop's pictures follow. After that each file is fetched as it is asked for.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/Engine.h"

namespace engine {
class Downloader;
enum class DownloadError;
}  // namespace engine

enum ePatch_State {
    ePatchState_None = 0,
    ePatchState_Download_FlashInfo = 1,       // which clients may play
    ePatchState_EventNotic = 2,
    ePatchState_VersionCheck = 3,
    ePatchState_Download_FileList = 4,
    ePatchState_DownLoad_Filse = 5,           // the data files
    ePatchState_Download_SyncData = 6,        // what the shop needs before it opens
    ePatchState_Download_NonSyncData = 7,     // single files, as they are asked for
    ePatchState_Download_NewUser = 8,
    ePatchState_Download_Failed = 9,
    ePatchState_Download_Complete = 10,
    ePatchState_PatchDone = 11,
    ePatchState_PatchFailed = 12,
    ePatchState_LoadData = 13,
    ePatchState_SplitDataDownload = 14,       // the animation data comes by itself
    ePatchState_PackagePatch = 15,            // the tables come as one package
};

class cPatchManager {
public:
    // Called when a file has come, and when it was tried too often and is still missing.
    using Arrived = Callback<>;

    static cPatchManager* getInstance();
    static cPatchManager* GetInstance() { return getInstance(); }

    // --- The road of a start (cPatchManager.cpp)
    void getClientInfoFileDown();
    void checkVersion();                       // with the tables in one package
    void preparePatch();
    void loadPlist();                          // the tables again, without any download
    void endPlistDownload();
    void endSplitKivodataDownload();
    void changeState(ePatch_State state);
    ePatch_State state() const { return m_state; }
    void downloadFailed() { changeState(ePatchState_Download_Failed); }
    void stopDownloadPatchData();
    void releasePatch();

    void savePatchVersion();
    static int getPatchVersion();              // of the data on this device
    bool checkFirstLaunch();                   // no patch has ever been completed here
    void initPatchVersion();
    bool getIsPlistBroken() const { return m_isPlistBroken; }
    void setIsPlistBroken(bool broken) { m_isPlistBroken = broken; }

    // --- What the control files say (PatchControlFiles.cpp)
    int getClientValue(const std::string& key) const;
    std::string getClientUrl(const std::string& key) const;
    std::string getPlatformUrl() const { return getClientUrl("google"); }
    bool isMaintenance() const { return m_maintenance.value == 1; }
    const std::string& getMaintenanceMsg() const { return m_maintenance.message; }
    const std::string& getMaintenanceUrl() const { return m_maintenance.url; }
    bool isTestId(int64_t id) const { return m_maintenance.testIds.contains(id); }
    static int getClientVersion();             // "1.10.2" is 1102; 0 when the host tells none
    uint32_t getCRC(const std::string& folder, const std::string& file) const;  // 0 for a file that is not listed
    bool isListed(const std::string& folder, const std::string& file) const;

    // --- Single files (PatchDownloads.cpp). Folders begin with "/".
    // A listed file. With `hold` it belongs to a batch that somebody starts with `downloadQueueRun`. Asked for twice,
    // it is fetched once, and everybody is called.
    void addDownloadFile(const std::string& folder, const std::string& file, bool hold, Arrived done);
    void addDownloadFileDirect(const std::string& url, const std::string& folder, const std::string& file,
                               Arrived done);  // any other, from its own address
    int countWaitedFor(const Arrived& done) const;  // so many files will call it, each once
    void removeReserveDownload(Ref* owner);    // nobody calls it back any more; the downloads go on
    void removeAllReserveDownload();
    void resetDownloadCountCheck();            // forgets the batch; what still runs counts for nothing
    void downloadQueueRun();

    // --- The data files (PatchTables.cpp)
    int getMaxEpCount() const { return m_maxEpCount; }            // story dialogues; -1 before they are counted
    int getMaxEventEpCount() const { return m_maxEventEpCount; }
    bool checkAnidataLayer();
    void removeAllPatchLocalData();            // the next start fetches it anew

    // --- A second way: `addDownloadFile` looks itself whether the file is on its way.
    bool isExistDownloadList(const std::string& folder, const std::string& file) const;

private:
    static constexpr long kSilence = 5;        // seconds without a byte; then a download is tried again

    struct ClientInfo {
        int value = 0;
        std::string url;
    };
    struct Maintenance {
        int value = 0;
        std::string url, message;
        std::set<int64_t> testIds;
    };
    struct Transfer {
        std::string url;
        Ptr<engine::Downloader> downloader;
        int tries = 0;
    };

    cPatchManager() = default;

    void fetchControlFile(const char* address, const char* file, void (cPatchManager::*next)());
    void clientInfoArrived();
    void patchVersionArrived();
    void downloadListArrived();
    void readClientInfo();
    bool checkPatchVersion();
    bool checkDownloadList();
    bool checkPatchFileStorage();

    void startBatch();
    void startDataFiles();
    void loadData();
    void reserveNoticePictures();
    void batchMoved();
    void batchDone();
    void showProgress() const;

    void start(const std::string& key, const std::string& url);
    void run(const std::string& key);
    void arrived(const std::string& key);
    void failed(const std::string& key, engine::DownloadError error);
    // False when it has failed often enough. A server in trouble gets more and more time.
    bool tryLater(std::function<void()> again, const std::string& name, int failures, engine::DownloadError error);
    void settle(const std::string& key);

    std::vector<std::string> dataFiles();
    int countFamily(const char* pattern, int most) const;
    void reserveDataFiles();

    ePatch_State m_state = ePatchState_None;
    bool m_needPatch = false;
    bool m_listFailed = false;                 // the last download list could not be read
    bool m_shopLoaded = false;                 // from now on single files start at once
    bool m_isPlistBroken = false;
    int m_patchVersion = 0;
    int64_t m_patchSize = 0;                   // bytes of all patched data; 0 when not told
    std::map<std::string, ClientInfo> m_clientInfo;
    Maintenance m_maintenance;
    std::unordered_map<std::string, uint32_t> m_downloadList;             // CRC-32 by key
    std::unordered_map<std::string, std::vector<Arrived>> m_reservations;  // by key, with all who wait
    std::deque<std::string> m_queue;
    std::set<std::string> m_batch;             // the keys that the current state waits for
    size_t m_batchSize = 0;
    std::map<std::string, Transfer> m_transfers;
    Ptr<engine::Downloader> m_control;
    int m_controlTries = 0;
    int m_maxEpCount = -1, m_maxEventEpCount = -1;
    Ptr<Ref> m_life = make<Ref>();             // what callbacks name as their target
};
