// Brings the downloaded data up to date.
#pragma once

#include <string>

#include "core/Engine.h"
#include "core/NotBuilt.h"

class cPatchManager {
public:
    static cPatchManager* getInstance() {
        static cPatchManager* const manager = new cPatchManager;
        return manager;
    }
    void initPatchVersion() NOT_BUILT();

    // Queues a file of the download list; `done` is called when it has come. With `hold` it waits for `downloadQueueRun`.
    void addDownloadFile(const std::string& folder, const std::string& file, bool hold, Callback<> done) NOT_BUILT();
    void downloadQueueRun() NOT_BUILT();
};
