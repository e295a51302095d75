/*
 * Supplies photo sprites for members and downloads the pictures that are not yet on disk. A
 * request first tries the stored file; failing that, the sprite joins the waiting list and its
 * member the queue. fetchNext moves members from the queue to the set under way, and arrived
 * stores the reply, fills the waiting sprites and calls fetchNext again. A member is in the queue
 * or under way at most once, however many sprites wait for him.
 */
#include "ui/UserPhotoManager.h"

#include <algorithm>

#include "data/CommonDataManager.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "platform/VXRManagerAndroid.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"

namespace files = engine::files;

namespace {

constexpr size_t kAtOnce = 3;
constexpr int64_t kFirstNpc = 100, kLastNpc = 102;
constexpr const char *kPicture = ".jpg", *kLosslessPicture = ".png";

std::string addressOf(int64_t member) {
    return member == 0 ? std::string() : VXRManagerAndroid::getInstance()->getUserPhotoFilePath(member);
}

bool isPlayer(int64_t member) {
    return member == RWSocialUserData::ownMember();
}

// Where a member's photo is kept, without its ending. The player's own has a place that nobody else's may take.
std::string placeOf(int64_t member, const std::string& address) {
    // An address ending in "/face.png" gives "face". Another member whose file is called myPic
    // gets his number added, such as "myPic57", so he cannot overwrite the player's own.
    constexpr const char* kOwn = "myPic";
    std::string name = address.substr(address.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    if (isPlayer(member) && address.find("myPic.jpg") != std::string::npos) name = kOwn;
    else if (name == kOwn) name += std::to_string(member);
    return files::writablePath() + "cache/userPhoto/" + name;
}

// Photos from the messenger are shown of its friends alone.
bool mayBeShown(int64_t member) {
    if (!CommonDataManager::getInstance()->getIsLumoProfile()) return true;
    return isPlayer(member) || cFriendManager::getInstance()->isFromMessenger(member);
}

}  // namespace

std::string UserPhotoManager::getPhotoPath(int64_t member) const {
    const std::string address = addressOf(member);
    if (address.empty()) return {};
    for (const char* ending : {kPicture, kLosslessPicture})
        if (const std::string path = placeOf(member, address) + ending; files::exists(path)) return path;
    return {};
}

UserPhotoSprite* UserPhotoManager::getUserPhoto(int64_t member, int size, bool isDefaultAnchor) {
    if (member >= kFirstNpc && member <= kLastNpc) return nullptr;
    auto* photo = make<UserPhotoSprite>(member, size, isDefaultAnchor);
    if (!mayBeShown(member)) return photo;
    if (const std::string path = getPhotoPath(member); !path.empty() && photo->load(path)) return photo;
    // Entries are weak and stay after their picture has come, so those whose sprite is gone are
    // cleared out here.
    std::erase_if(m_waiting, [](const auto& sprite) { return !sprite; });
    m_waiting.push_back(photo);
    // A second sprite for the same member needs no second request, since the reply serves the
    // whole waiting list.
    if (!m_underWay.contains(member) && std::find(m_queue.begin(), m_queue.end(), member) == m_queue.end())
        m_queue.push_back(member);
    fetchNext();
    return photo;
}

void UserPhotoManager::fetchNext() {
    while (!m_queue.empty() && m_underWay.size() < kAtOnce) {
        const int64_t member = m_queue.front();
        m_queue.pop_front();
        const std::string address = addressOf(member);
        if (address.empty()) continue;
        m_underWay.insert(member);
        engine::HttpRequest request;
        request.url = address;
        // The address travels with the request, so that arrived can tell whether it has changed
        // meanwhile.
        engine::sendHttp(request, {this, [this, member, address](const engine::HttpReply& reply) {
                                       arrived(member, address, reply);
                                   }});
    }
}

void UserPhotoManager::arrived(int64_t member, const std::string& address, const engine::HttpReply& reply) {
    // Frees the slot first, whatever the reply holds; otherwise failed downloads would use up the
    // kAtOnce places.
    m_underWay.erase(member);
    if (address != addressOf(member)) m_queue.push_back(member);  // he has another one by now
    const std::string place = placeOf(member, address);
    // Only the start of the type is compared, so parameters after it do no harm. Another type
    // leaves ending null, and nothing is stored.
    const char* ending = reply.type.starts_with("image/png")    ? kLosslessPicture
                         : reply.type.starts_with("image/jpeg") ? kPicture
                                                                : nullptr;
    if (reply.ok() && ending && files::write(place + ending, reply.body))
        for (const auto& sprite : m_waiting)
            if (sprite && sprite->member() == member && sprite->isStandIn()) sprite->load(place + ending);
    fetchNext();
}
