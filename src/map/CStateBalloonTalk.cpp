// What people say, and the mark that points at somebody who is out of sight.
#include <cmath>
#include <numbers>

#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/quests/GuideMentDataManager.h"
#include "data/staff/ServiceMentManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"
#include "state/staff/ClerkInven.h"
#include "ui/MadeInCode.h"

namespace {

// Kind 56 asks for remark type 6, and booth kind 203 for guide text 3.
constexpr int kFirstTalk = 50, kFirstBooth = 200;  // a kind is this and the number of the remark
enum Talk { kWaits = 56, kOfOneClerk = 66, kTutorialGuide = 69, kNoChair = 70, kDirtyChair = 71 };
constexpr Color kInk{90, 19, 35, 255};
// isLive() gives true one time fewer than this: 2 lasts one sweep, 3 lasts two.
constexpr int kChatSweeps = 2, kTalkSweeps = 3;

// The balloon, and where its lines stand, from the speaker's lower left corner.
struct Look {
    const char *picture, *shortPicture;
    float shortUp;
    Point line1, line2, anchor1, anchor2;
};
// The first line's anchor of -0.5 lifts its box, 30 high, by 15: its lower edge is at 76, 10 above
// the second line's at 66.
constexpr Look kUsual{"balloon_001", "balloon_001_s", 0, {24, 61}, {24, 66}, {0.5f, -0.5f}, {0.5f, 0}};
constexpr Look kWaiting{"balloon_006", "balloon_006_ss", 4.2f, {25, 78}, {25, 67}, {0.5f, 0}, {0.5f, 0}};
constexpr Look kGuide{"balloon_007", "balloon_007", 0, {25, 78}, {25, 67}, {0.5f, 0}, {0.5f, 0}};
// Takes a lone first line down to about where the second would be: in kWaiting from 78 to 66.5,
// beside 67.
constexpr float kShortDown = 11.5f;

const Look& lookOf(int kind) {
    if (kind == kTutorialGuide) return kGuide;
    return kind == kWaits || kind == kNoChair || kind == kDirtyChair ? kWaiting : kUsual;
}

float sign(float value) { return value < 0 ? -1.0f : value > 0 ? 1.0f : 0.0f; }

}  // namespace

// A line is a part of its own and not a child of the picture, so its place is an offset from the
// speaker.
void CStateBalloon::say(GCharacter* character, const std::string& text, Color color, Point at, Point anchor) {
    auto* line = make<Label>(text, engine::TextStyle{.size = 8,
                                                     .color = color,
                                                     .box = {130, 30},
                                                     .alignX = engine::AlignX::middle,
                                                     .alignY = engine::AlignY::middle});
    line->setAnchor(anchor);
    line->setPosition(at);
    place(character, line);
}

void CStateBalloon::BalloonWithKindTalk(int kind, GCharacter* character, bool repeat, bool secondPair, int line,
                                        int sex) {
    m_kind = kind;
    m_isRepeat = repeat;
    auto* remarks = ServiceMentManager::getInstance();
    const int type = kind - kFirstTalk;
    if (!repeat) m_lifeTime = remarks->isChatTypeMent(type) ? kChatSweeps : kTalkSweeps;
    const GameScene* scene = GameScene::sInstance;
    const ClerkData* clerk =
        scene && character ? ClerkInven::getInstance()->getClerkData(character->getM_charIndex()) : nullptr;
    // A remark that belongs to one clerk is looked up by his number, or by -1 if there is no
    // clerk; when repeated, the same kind is looked up by sex like the others.
    const auto lines = kind == kOfOneClerk && !repeat
                           ? remarks->getListByTypeAndNpcNum(type, clerk ? clerk->m_npcId : -1)
                           : remarks->getListByKind(type, sex);
    const ServiceMentData* remark = line == -1 ? pick(lines) : at(lines, line);
    if (!remark) return;
    // Set before the first place(), which reads it to choose the lower depth for speech on the
    // ground floor.
    m_words = remark->texts[secondPair ? 2 : 0];

    // The texts are used in pairs: 0 and 1, or 2 and 3 with secondPair. An empty second text
    // selects the short picture; for kWaiting that stands at 60 + 4.2 = 64.2.
    const std::string &first = remark->texts[secondPair ? 2 : 0], &second = remark->texts[secondPair ? 3 : 1];
    const bool isShort = second.empty();
    const Look& look = lookOf(kind);
    makePicture(std::string("UI_Resources_Q/Image_Legacy/") + (isShort ? look.shortPicture : look.picture),
                Point{25, 60 + (isShort ? look.shortUp : 0)});
    place(character, m_picture);
    say(character, first, kInk, look.line1 - Point{0, isShort ? kShortDown : 0}, look.anchor1);
    if (!isShort) say(character, second, kInk, look.line2, look.anchor2);
}

void CStateBalloon::BalloonFindBoothWithKindTalk(int kind, GCharacter* character) {
    m_kind = kind;
    m_isRepeat = true;
    makePicture("UI_Resources_Q/Image_Legacy/drag_bubble", {25, 60});
    place(character, m_picture);
    say(character, GuideMentDataManager::getInstance()->getTextByIndex(kind - kFirstBooth), {62, 28, 3, 255}, {28, 76},
        {0.5f, 0});
    if (Sprite* finger =
            KivoUtility::createSpriteAnimation("UI_Resources_Q/Image_Legacy/finger_12frame", 12, 1, 0.1f, -1)) {
        finger->setAnchor({0.5f, 0});
        finger->setPosition(70, 89);
        place(character, finger);
    }
}

void CStateBalloon::BalloonWithKindPop(int kind, GCharacter* character) {
    m_kind = kind;
    m_isRepeat = true;
    makePicture("UI_Resources_Q/Image_Legacy/balloon_alba-hd", {25, 60});
    place(character, m_picture);
}

// --- The tracker

void CStateBalloon::BalloonWithKindTrace(int kind, GCharacter* character) {
    // The places given here do not last, as track() sets both parts anew while they are needed.
    // They go through place() to get onto the map and into m_parts, and start hidden.
    m_kind = kind;
    m_isRepeat = true;
    const Point middle{0.5f, 0.5f};
    makePicture("UI_Resources_Q/Image_Care/balloon_bg2", {0, 0});
    m_picture->setAnchor(middle);
    place(character, m_picture);
    if (Sprite* icon = KivoUtility::spriteWithFile("UI_Resources_Q/Image_Legacy/delivery_tracker_icon")) {
        icon->setAnchor(middle);
        place(character, icon);
    }
    setBalloonVisible(false);
}

void CStateBalloon::track() {
    const GameScene* scene = GameScene::sInstance;
    // Shown while the person himself is not visible, in the shop area and not on a visit.
    const bool isNeeded = scene && m_character && !m_character->isVisible() && !isVisiting() &&
                          PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kShop;
    setBalloonVisible(isNeeded);
    if (!isNeeded) return;

    // It stands on an ellipse around the middle of the window, in the direction of whom it points at.
    const float scale = 1 / scene->getLayerMap()->scale();
    const Size window = engine::app().windowSize();
    const Point centre =
        CIsometricMap::sharedMap()->getMapPosFromScrPos({window.width / 2, window.height / 2}, 0).point();
    const Point way = m_character->position() - centre;
    // Half axes in map units: with a window 480 wide and the layer at scale 0.5, scale is 2 and a
    // is 240 * 0.75 * 2 = 360. The parts take the same factor below, so they keep their size on
    // the screen.
    const float a = window.width / 2 * 0.75f * scale, b = window.height / 2 * 0.7f * scale;
    const float slope = way.x == 0 ? 1 : way.y / way.x;
    // Where the line from the centre towards the person cuts the ellipse. With a 20, b 15 and way
    // {4, 3} the slope is 0.75 and the point is about {14.1, 10.6} from the centre. A flat way
    // gives y 0 directly, since a slope of 0 would divide by zero.
    const Point at =
        centre + Point{sign(way.x) / std::sqrt(1 / (a * a) + slope * slope / (b * b)),
                       way.y == 0 ? 0 : sign(way.y) / std::sqrt(1 / (b * b) + 1 / (a * a * slope * slope))};
    const float angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    for (const Ptr<Node>& part : m_parts) {
        part->setPosition(at);
        part->setScale(scale);
    }
    // The icon stays upright. Somebody straight below gives an angle of -90 and no turn; somebody
    // to the right gives 0 and a turn of -90.
    m_picture->setRotation(-(angle + 90));
}

// --- Many of them on the tour

namespace {

// People in two rows, each with a balloon, who leave again with this.
class Crowd : public Node {
public:
    explicit Crowd(GameScene& scene) : m_scene(&scene) {
        constexpr int kFront[] = {51, 56, 60, 200}, kBack[] = {1, 2, 3, 4, 22, 23, 26, 30, 42};
        for (int i = 0; const int kind : kBack) add(kind, {8 - i, i}), ++i;
        for (int i = 0; const int kind : kFront) add(kind, {11 - 2 * i, 4 + 2 * i}), ++i;
    }
    void onExit() override {
        for (const int id : m_people) m_scene->deletePlayer(id);
        Node::onExit();
    }

private:
    void add(int kind, IntPoint place) {
        constexpr int kRecipe = 501;
        const IntPoint cell = CIsometricMap::shopCell(place.x, place.y);
        const int id = m_scene->addPlayer(npcGuest, cell.x, cell.y, 0, 0, jobAny, 0, false);
        GCharacter* guest = m_scene->getM_charManager()->getM_character(id);
        // A guest who could not be made leaves no id behind, so onExit() deletes only those who
        // came.
        if (!guest) return;
        m_people.push_back(id);
        m_scene->AddStateBalloonWithKind(kind, guest, true, -1, false, 0, kRecipe);
    }

    Ptr<GameScene> m_scene;
    std::vector<int> m_people;
};

TourStop stop{"balloons", viewFloor<Crowd>};

}  // namespace
