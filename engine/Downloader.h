// Downloads files, resumes what was broken off, and unpacks archives. All callbacks come on the main thread.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/Callback.h"

namespace engine {

enum class DownloadError { none, network, missing, storage, archive };

class Downloader : public Ref {
public:
    Downloader() = default;
    ~Downloader() override;                 // breaks off what still runs

    // Into a file, which stands in its place only once it is whole. With `unpackTo` the archive is then unpacked there
    // and deleted; of its entries only those that begin with `prefix`, without it. One download at a time: a new one
    // breaks off the last.
    void download(const std::string& url, const std::string& file, const std::string& unpackTo = {},
                  const std::string& prefix = {});
    void cancel();                          // nothing more is heard of it
    bool running() const { return m_job != nullptr; }

    long silence = 60;                      // seconds without a byte; more is an error
    int64_t largest = int64_t{1} << 30;     // bytes; more is an error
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
