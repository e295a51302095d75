// Fetches files from the content server while the title waits: its gauge follows, and when the line is down the player
// is asked to try again. Whoever derives from it asks for one file after the other.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class Downloader;
enum class DownloadError;
}  // namespace engine

class TitleDownload : public engine::Node {
public:
    TitleDownload();
    ~TitleDownload() override;

protected:
    // Its name on the server is that in the files folder. An archive brings the folder of its name, and nothing beside
    // it: else whoever made it could exchange the addresses of the servers.
    void fetch(const std::string& name);
    virtual void arrived() = 0;

private:
    void failed(engine::DownloadError error);

    Ptr<engine::Downloader> m_downloader;
    std::string m_name;
    bool m_triedAgain = false;
};
