#include "network/NetPicDownLoadNode.h"

#include "core/Format.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/Texture.h"

void NetPicDownLoadNode::getDownloadPic(const std::string& url, bool again, bool keeps, const std::string& file,
                                        Arrived arrived, int width, int height) {
    m_arrived = std::move(arrived);
    m_file = file;
    m_keeps = keeps && engine::files::staysInside(file);
    m_size = {static_cast<float>(width), static_cast<float>(height)};
    if (!again)
        if (Sprite* kept = CreateSprite(engine::files::read(engine::files::writablePath() + file)))
            return m_arrived(this, kept);
    engine::HttpRequest request;
    request.url = url;
    engine::sendHttp(std::move(request), {this, &NetPicDownLoadNode::onHttpRequest});
}

void NetPicDownLoadNode::onHttpRequest(const engine::HttpReply& reply) {
    if (!m_arrived) return;
    const bool came = reply.arrived && reply.status == 200;
    if (!came) engine::log(MakeStr("RUNetPicLoader::onHttpRequest response failed : %s", reply.error));
    Sprite* picture = came ? CreateSprite(reply.body) : nullptr;
    if (picture && m_keeps) engine::files::write(m_file, reply.body);
    m_arrived(this, picture);
}

Sprite* NetPicDownLoadNode::CreateSprite(const std::string& bytes) {
    engine::Pixels pixels = engine::decodePicture(bytes);
    if (pixels.empty()) return nullptr;
    auto* sprite = make<Sprite>(make<Texture>(std::move(pixels)));
    const Size own = sprite->size();
    sprite->setScale(m_size.width > 0 ? m_size.width / own.width : 1,
                     m_size.height > 0 ? m_size.height / own.height : 1);
    add(sprite);
    return sprite;
}

void NetPicDownLoadNode::onExit() {
    m_arrived = {};
    Node::onExit();
}
