// The photos of players, fetched once and kept.
//
//     if (Sprite* photo = UserPhotoManager::getInstance()->getUserPhoto(member, 36, true)) frame->add(photo);
//
// The photo can be shown at once: it holds a stand-in until the picture has come. Where a member's photo has another
// address, that one counts from then on.
#pragma once

#include <cstdint>
#include <deque>
#include <set>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "ui/UserPhotoSprite.h"

namespace engine {
struct HttpReply;
}

class UserPhotoManager : public Ref {
public:
    static UserPhotoManager* getInstance() {
        static auto* const instance = new UserPhotoManager;
        return instance;
    }

    // Null for the game's own characters, who have a place in the list of friends, too. The size is in points; with
    // `isDefaultAnchor` the photo stands on its lower-left corner, else on its middle.
    UserPhotoSprite* getUserPhoto(int64_t member, int size, bool isDefaultAnchor);
    std::string getPhotoPath(int64_t member) const;               // empty while it is not here

private:
    void fetchNext();
    void arrived(int64_t member, const std::string& address, const engine::HttpReply& reply);

    std::deque<int64_t> m_queue;
    std::set<int64_t> m_underWay;
    std::vector<Weak<UserPhotoSprite>> m_waiting;                 // they still show the stand-in
};
