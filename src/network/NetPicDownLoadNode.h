// Shows a picture from an address, which it may keep in a file for the next time.
//
//     auto* banner = NetPicDownLoadNode::create();
//     box->add(banner);
//     banner->getDownloadPic(address, false, true, "banner.png", {this, &Shop::bannerCame}, 100, 0);
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
struct HttpReply;
}

class NetPicDownLoadNode : public engine::Node {
public:
    using Arrived = Callback<NetPicDownLoadNode*, Sprite*>;  // null when there is no picture

    static NetPicDownLoadNode* create() { return make<NetPicDownLoadNode>(); }

    // The file lies in the writable folder; with `again` it is fetched even so. The picture gets the size in points, or
    // its own where that is 0.
    void getDownloadPic(const std::string& url, bool again, bool keeps, const std::string& file, Arrived arrived,
                        int width, int height);

    void onExit() override;  // nothing more is heard of it

private:
    void onHttpRequest(const engine::HttpReply& reply);
    Sprite* CreateSprite(const std::string& bytes);

    Arrived m_arrived;
    std::string m_file;
    bool m_keeps = false;
    Size m_size;
};
