/*
 * Draws the balloon for friends' help over a piece of furniture, with a picture for each state.
 * Both setters store the new state first and then clear and rebuild the picture, since build reads
 * only the members. A gauge or a photo is added as a child of that picture. Two states also send
 * news to the rest of the floor: help when it is set, and gauging when its bar is full.
 */
#include "map/icons/CIconCare.h"

#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/FloorCalls.h"
#include "map/FloorNews.h"
#include "map/furniture/FurnitureFunc.h"
#include "state/RWSocialUserData.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"
#include "ui/UserPhotoManager.h"

namespace {

// Gives the key of the text for the work at a kind of furniture. Null has a meaning for addGauge:
// the bar stays empty and no work is ever reported as done.
const char* workAt(int furnitureKind) {
    switch (furnitureKind) {
        case 12: return "STR_CLEAN_COFFEE";
        case 13: return "STR_CLEAN_HAMBURGER";
        case 14: return "STR_CLEAN_CHICKEN";
        case 15: return "STR_CLEAN_ICECREAM";
        case 16: return "STR_CLEAN_JUICE";
        case 17: return "STR_CLEAN_MORNING";
        case 31: return "STR_CLEAN_SHOWCASE";
        case 202: return "STR_CLEAN_COLDSTORAGE";
        case 214: return "STR_CLEAN_TART";
        default: return nullptr;
    }
}

}  // namespace

void CIconCare::setIconSpriteWithType(eICON_CARE_STATE state, int kind, Furniture* piece, int64_t member) {
    m_state = state;
    m_careKind = kind;
    m_member = member;
    m_furniture = piece;
    ClearSprite();
    build();
}

void CIconCare::chagneIconSpriteWithState(eICON_CARE_STATE state) {
    m_state = state;
    // Help has no picture of its own, so the old one stays while the news goes out.
    if (state == eICON_CARE_STATE::help) return news::tell(HelpWanted{*this});
    ClearSprite();
    build();
}

void CIconCare::build() {
    Furniture* piece = m_furniture;
    // The piece may have gone since the balloon was set up; without it there is nowhere to place a
    // picture.
    if (!piece) return;
    const std::string folder = "UI_Resources_Q/Image_Popup/";
    const auto show = [this](const std::string& name) { makePicture(name, {0, 0}); };
    switch (m_state) {
        case eICON_CARE_STATE::wait: show(folder + "playzone_help"); break;
        case eICON_CARE_STATE::gauging:
            show("UI_Resources/Image_Friend/Resources/care_gauge_bg-hd");
            break;
        case eICON_CARE_STATE::profile: show(folder + "photo_playzone_3"); break;
        case eICON_CARE_STATE::request:
            // The same request looks different in a friend's shop and in the player's own.
            show(folder + (isVisiting() ? "photo_playzone_4" : "photo_playzone_2"));
            break;
        default: return;
    }
    if (!picture()) return;
    // Anchored at the middle of its lower edge, the picture stands on the spot that place gives
    // it.
    picture()->setAnchor({0.5f, 0});
    place(piece, picture());
    if (m_state == eICON_CARE_STATE::gauging) addGauge();
    if (m_state == eICON_CARE_STATE::profile || m_state == eICON_CARE_STATE::request) addPhoto();
}

void CIconCare::addGauge() {
    const char* work = workAt(m_careKind);
    auto* bar =
        make<engine::ProgressTimer>(KivoUtility::spriteWithFile("UI_Resources/Image_Friend/Resources/care_gauge-hd"));
    bar->setAnchor({0, 0});
    bar->setPosition(1, 1);
    bar->setMidpoint({0, 0.5f});
    picture()->add(bar);
    // Leaves before the sequence below is started, so CareDone is not told for such a kind.
    if (!work) return;  // nobody works at this kind
    addText(picture(), textOf(work), points(44, 2),
            {.size = 8, .color = engine::kWhite, .outline = 1, .anchor = {0.5f, 0}});
    constexpr float kSeconds = 1.3f;
    // The news is the last link of the sequence and goes out after 1.3 seconds, when the bar has
    // run from 0 to 100.
    bar->run(engine::act::sequence({engine::act::gauge(kSeconds, 0, 100), engine::act::call({this, [this] {
                                        news::tell(CareDone{*this});
                                    }})}));
}

void CIconCare::addPhoto() {
    // The player's own number replaces the 0 for good, so member() returns the real number from
    // here on.
    if (m_member == 0) m_member = RWSocialUserData::ownMember();
    constexpr int kSize = 30;
    Sprite* photo = UserPhotoManager::getInstance()->getUserPhoto(m_member, kSize, true);
    if (!photo) return;
    photo->setAnchor({0, 0});
    // The place is a share of the picture's size, which differs between pictures: one of 100 by
    // 200 gets the photo at 12, 77.
    photo->setPosition(picture()->size().width * 0.12f, picture()->size().height * 0.385f);
    picture()->add(photo);
    // Requests are found by the key of a functional piece. Any other furniture shows the photo
    // without a text.
    const auto* place = dynamic_cast<FurnitureFunc*>(m_furniture.get());
    const auto* request =
        place ? TrainingInven::getInstance()->getNotCompleteReceiveRequest(place->getKeyForDB()) : nullptr;
    if (request)
        addText(
            photo, request->workerText, part(0.5, 0.02),
            {.size = 10, .color = engine::kWhite, .outline = 1, .outlineColor = {0, 0, 0, 255}, .anchor = {0.5f, 0}});
}

void CIconCare::getFriendProfile() { server::askForHelper(m_member); }
