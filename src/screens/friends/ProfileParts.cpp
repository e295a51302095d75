/*
 * Builds the pieces that player cards share: face, photo, counts and date. Both addFace and
 * addPhoto use a bundled picture for kNpc and UserPhotoManager for others. addPhoto also tells
 * cFriendManager about the player and returns the sprite, so that showPhoto can change its picture
 * later.
 */
#include "screens/friends/ProfileParts.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/UserPhotoManager.h"
#include "state/friends/cFriendManager.h"

bool isOwn(const tUserProfile& profile) { return PlayerLogin::sharedData()->isMine(profile.userId); }

void addFace(Node* frame, int64_t member, int size) {
    if (!frame) return;
    if (size == 0) size = static_cast<int>(frame->size().width);
    if (member == tFriendInfo::kNpc)
        KivoUtility::scaleToWidth(addPicture(frame, "UI_Resources_Q/Image_Friend/face_npc", part(0.5, 0.5)),
                                  static_cast<float>(size));
    else
        put(UserPhotoManager::getInstance()->getUserPhoto(member, size, false), frame, part(0.5, 0.5));
}

UserPhotoSprite* addPhoto(Node* frame, const tUserProfile& profile) {
    cFriendManager& known = *cFriendManager::getInstance();
    if (!frame) return nullptr;
    if (profile.member == tFriendInfo::kNpc) {
        addFace(frame, profile.member, static_cast<int>(frame->size().width * 0.9f));
        return nullptr;
    }
    // Players outside the known lists are entered before their photo is requested below.
    if (!known.isKnown(profile.member)) known.AddNotFriend(profile.member, profile.photo);
    if (!profile.photo.empty()) known.addPhotoList(std::to_string(profile.member), profile.photo);
    return put(UserPhotoManager::getInstance()->getUserPhoto(profile.member,
                                                             static_cast<int>(frame->size().width * 0.9f), false),
               frame, part(0.5, 0.5));
}

void showPhoto(UserPhotoSprite* photo, Texture* picture) {
    // The size of the present sprite is the limit, so a new picture of other dimensions doesn't
    // change the layout.
    if (photo && picture) photo->setPictureWithin(picture, photo->size());
}

void addCounts(Node* panel, const tUserProfile& profile) {
    // Maps rows to counts: the top row reads counts[3] and stands at 0.86 with text 38, the last
    // reads counts[1] and stands at 0.14 with text 41.
    constexpr size_t kOrder[] = {3, 0, 2, 1};  // the server lists them in another one
    for (size_t i = 0; i < std::size(kOrder); ++i) {
        const double y = 0.86 - 0.24 * static_cast<double>(i);
        addText(panel, textOf(MakeStr("DESC_FRIENDS_MENT_%d_LONG", 38 + static_cast<int>(i))), part(0.08, y),
                {.size = 10,
                 .color = {116, 93, 67, 255},
                 .maxWidth = panel ? panel->size().width * 0.62f : 0,
                 .anchor = {0, 0.5f}});
        addText(panel, KivoUtility::getPriceString(profile.counts[kOrder[i]]), part(0.92, y),
                {.size = 10, .anchor = {1, 0.5f}});
    }
}

std::string dayOf(const std::string& date) {
    // "250314" becomes "2025.03.14". Only the length is checked, and whatever follows the sixth
    // character is dropped.
    return date.size() < 6 ? "" : "20" + date.substr(0, 2) + "." + date.substr(2, 2) + "." + date.substr(4, 2);
}
