/*
 * Brings a person's body on stage, draws it and clears it away. A portrait enters through
 * readyToRender, which sets the sex, starts an action and schedules update. Somebody on the shop
 * floor goes through prepareForRendering, with startRendering only if he steps by himself. Drawing
 * walks m_drawList, whose plain pointers lead to sprites owned by the character, so kill empties
 * it before it clears the parts. The sample page at the end uses the same calls.
 */
#include "map/animation/CkivoCharacter.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "data/InstanceManager.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/UIBasePopup.h"

namespace {

// About 18 and 30 steps a second.
constexpr float kStep = 0.055f, kFastStep = 0.033f;  // seconds

Label* nameLabel(const std::string& text, Point at, float anchorX, Color color) {
    auto* label = make<Label>(text, engine::TextStyle{.size = 7,
                                                      .color = color,
                                                      .outline = 1,
                                                      .outlineColor = {58, 39, 22, 255}});
    label->setAnchor({anchorX, 0.5f});
    label->setPosition(at);
    return label;
}

}  // namespace

CkivoCharacter::CkivoCharacter(GCharacter* owner, bool inBackground)
    : GameIsoSprite(owner), m_owner(owner), m_dressesInBackground(inBackground) {}

CkivoCharacter::~CkivoCharacter() {
    // kill is virtual, but from a destructor the call reaches this class's version, so a subclass
    // has to clean up its own things.
    startDying();
    kill();
}

void CkivoCharacter::readyToRender(int sex, int action, bool fast) {
    // Comes first because it sets the sex and resets the frame time before the action starts.
    prepareForRendering(sex);
    m_isRenderReady = true;
    setScaleObject(1);
    setAnimationById(action, false);
    every(fast ? kFastStep : kStep, {this, &CkivoCharacter::update});
}

void CkivoCharacter::prepareForRendering(int sex) {
    m_isPrepared = true;
    // Time left over from an earlier run would shorten the first step.
    m_frameTime = 0;
    m_sex = sex;
}

// Schedules updateAniFrame, not the portrait's update, and sets no sex; that is left to
// prepareForRendering.
void CkivoCharacter::startRendering() { every(kStep, {this, &CkivoCharacter::updateAniFrame}); }

void CkivoCharacter::kill() {
    m_isPrepared = false;
    removeChildren();
    m_levelLabel = m_nicknameLabel = nullptr;
    // Links still waiting are dropped here, so they cannot dress the body again after its pictures
    // are gone.
    m_partQueue.clear();
    m_drawList.clear();
    // find returns null for a part that was never made, where operator[] would create it just to
    // clear it.
    for (const Parts* parts : {&m_furParts, &m_clothesParts})
        for (int kind = 0; kind < kPartKinds; ++kind)
            if (CbaseSprite* part = parts->find(kind)) part->kill();
    removeLiftPart();
}

void CkivoCharacter::setLvAndNickLabel(int level, const std::string& nickname) {
    // A repeated call replaces the labels instead of stacking new ones over the old.
    for (const auto& old : {m_levelLabel, m_nicknameLabel}) remove(old);
    // The level is anchored at its right end at x 24 and the nickname at its left end at 26, so
    // the gap stays 2 points however long the texts are.
    m_levelLabel = nameLabel(MakeStr("Lv%d", level), {24, 64}, 1, {251, 195, 84, 255});
    m_nicknameLabel = nameLabel(nickname, {26, 64}, 0, {255, 237, 211, 255});
    add(m_levelLabel);
    add(m_nicknameLabel);
}

void CkivoCharacter::setSkipEnable() {
    auto* screen = make<engine::Widget>(engine::app().windowSize());
    screen->setAnchor({0, 0});
    screen->setTakesTouches(true);
    screen->onClick({this, [this] {
                         // The listener is taken out before it is called: a second tap does not
                         // call it again, and it may set a new listener, which is kept.
                         if (const auto listener = std::exchange(m_endListener, {})) listener(this);
                     }});
    add(screen);
}

bool CkivoCharacter::isHiddenByPopups() const {
    constexpr int kTagShowsPeople = 142, kTagShowsPeopleAlone = 26;
    // A portrait has no owner, so popups never hide it.
    if (!m_owner || UIBasePopup::popupCount <= 0) return false;
    const GameScene* floor = GameScene::sInstance;
    if (floor && (floor->child(kTagShowsPeople) || floor->child(Tag::screenshot))) return false;
    // This child exempts people only while one popup is open. With a second one they are hidden,
    // unless one of the screens asked for below exists.
    if (floor && UIBasePopup::popupCount == 1 && floor->child(kTagShowsPeopleAlone)) return false;
    auto* screens = InstanceManager::getInstance();
    return !screens->getItem("UIDisplay") && !screens->getItem("UIRiderTask");
}

void CkivoCharacter::visit(engine::Renderer& renderer, const engine::Transform& parent) {
    if (!isHiddenByPopups()) Node::visit(renderer, parent);  // with his name
}

void CkivoCharacter::draw(engine::Renderer& renderer, const engine::Transform& world) {
    if (!m_isRenderReady) return;
    // Adjusted once for the whole body, so that all parts share one transform and keep their
    // places relative to each other.
    const engine::Transform body = renderer.onPixel(world);
    for (CbaseSprite* part : m_drawList) part->visit(renderer, body);
}

// Twenty looks; below them people standing, walking, and with a basket and a cart, turned all around.
static Node* showPeople() {
    constexpr int kItemSets[] = {3,  5,  7,  9,  11, 13, 15, 17, 19, 21,
                                 23, 25, 27, 29, 31, 33, 35, 37, 40, 91};
    constexpr int kViews[] = {0, 1, 2, 3, 4, -3, -2, -1};  // from the front, clockwise; mirrored
    constexpr int kStand = 0, kWalk = 5, kWithBasket = 45, kWithCart = 50;
    constexpr int kBasket = 11, kCart = 19, kCartStand = 23001, kRolls = 1;
    auto* page = make<engine::ColorLayer>(Color{238, 222, 196, 255});
    const auto show = [page](int itemSet, int action, float x, float y) {
        auto* person = make<CkivoCharacter>();
        person->readyToRender(0, action, false);
        person->setSetFurs(itemSet);
        person->setPosition(x, y);
        page->add(person);
        return person;
    };
    // Two rows of ten: number 13 stands in the fourth column, at x 8 + 63 * 3 = 197 and y 215.
    for (int i = 0; i < 20; ++i)
        show(kItemSets[i], kStand, 8.f + 63 * static_cast<float>(i % 10), i < 10 ? 290 : 215);
    for (int i = 0; i < 8; ++i) {
        // Adds the view to the action's number and keeps the sign for mirroring. Walking is 5:
        // view 2 gives action 7, and view -3 gives -8, which is action 8 mirrored.
        const auto turned = [&](int action) {
            return kViews[i] < 0 ? -action + kViews[i] : action + kViews[i];
        };
        const float x = -4.f + 39 * static_cast<float>(i);
        show(3, turned(kStand), x, 125);
        show(5, turned(kWalk), x + 320, 125);
        auto* shopper = show(7, turned(kWithBasket), x, 30);
        shopper->setClothesWithSubParts(kBasket, kCartStand);
        shopper->addRecipeItem(kRolls);
        show(9, turned(kWithCart), x + 320, 30)->setClothesWithSubParts(kCart, kCartStand);
    }
    KivoUtility::startDownloads();  // their pictures, without a shop floor too
    // Without a running scene the page is still returned, but attached to nothing.
    if (Scene* scene = engine::runningScene()) scene->add(page, Z::popup);
    return page;
}
// Only the function is handed over here; the page is built when it is called.
static TourStop stop{"people", showPeople, 3};
