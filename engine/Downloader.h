// Downloads files, resumes what was broken off, and unpacks archives. All callbacks come on the main thread.
#pragma once

#include <cstdint>
#include <string>

#include "engine/Callback.h"

namespace engine {

enum class DownloadError { none, network, missing, storage, archive };

class Downloader : public Ref {
public:
    Downloader();
    ~Downloader() override;                 // breaks off what still runs

    // Into a file. With `unpackTo` the archive is then unpacked there and deleted.
    void download(const std::string& url, const std::string& file, const std::string& unpackTo = {});
    void cancel();
    bool running() const;

    Callback<int64_t, int64_t> onProgress;  // bytes so far, bytes in all (0 while unknown)
    Callback<> onUnpackStart;
    Callback<int, int> onUnpackProgress;    // entries done, entries in all
    Callback<> onSuccess;
    Callback<DownloadError, const std::string&> onError;

private:
    struct Job;
    std::shared_ptr<Job> m_job;
};

}  // namespace engine
