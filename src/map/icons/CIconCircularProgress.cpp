/*
 * Plays one step of the game over a machine: a needle turns once, and a touch should stop it near
 * a random mark. progressGaugeMake starts the turn, and a touch or the end of the turn reports to
 * the machine through selectedIconMake. m_isSelectable is the lock between those two, so a turn is
 * reported only once. iconAniSuccess then shows the grade it is given, and stepIsOver goes on to
 * the next icon or, after the last step, pays out and has the icons removed.
 */
#include "map/icons/CIconCircularProgress.h"

#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/levels/AdvanceDataManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/icons/FloorIcons.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

namespace {

// What the machine makes, in pictures of its three steps.
const char* dishOf(int furnitureKind) {
    // The order must follow the furniture kinds from kindGrain on: kindGrain + 2 is "icecream". A
    // kind outside the list gets no dish picture.
    constexpr const char* kDishes[] = {"chicken", "coffee", "icecream", "muffin", "tortilla", "pizza"};
    const int index = furnitureKind - kindGrain;
    return index >= 0 && index < static_cast<int>(std::size(kDishes)) ? kDishes[index] : nullptr;
}

// Indexed by grade, from 0 for a miss to 3. They are also the ids of the layout's elements, which
// stay hidden until iconAniSuccess picks one.
constexpr const char* kCaptions[] = {"img_miss", "img_good", "img_perfect", "img_wonderful"};

}  // namespace

CIconCircularProgress::CIconCircularProgress(int type, FurnitureFuncMake* machine) : m_type(type), m_machine(machine) {
    // Has to come before the dish is added, because createControl sets m_face while the layout
    // loads.
    load("UI_Resources_Q/Xml/making_gauge.xml");
    const char* dish = machine ? dishOf(machine->getKind()) : nullptr;
    if (dish && m_face) {
        // The picture's number is one less than the type: type 2 of the first dish is
        // "chicken_01".
        const std::string name = std::string(dish) + "_0" + std::to_string(type - 1);
        m_dish = addPicture(m_face, "UI_Resources_Q/Icon_Cook/" + name, points(5, 5));
    }
    const GameScene* floor = KivoUtility::getGameScenePtr();
    if (floor && floor->isMakingMode()) setVisible(false);
}

void CIconCircularProgress::createControl(UIResource* r) {
    const auto hidden = [&](Point anchor) {
        Sprite* made = createSprite(r->id.c_str(), false);
        if (!made) return made;
        // Moves the position by the same share of the size as the anchor, so the picture stays in
        // place but turns and scales about its new anchor. For 40 by 20 and an anchor in the
        // middle that is 20 and 10.
        made->setPosition(made->position() + Point{made->size().width * anchor.x, made->size().height * anchor.y});
        made->setAnchor(anchor);
        return made;
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("img_back"):
            m_back = createSprite("img_back");
            if (m_back && m_machine && m_machine->m_isInteractive) m_back->setOpacity(100);
            break;
        case hashStr("img_back_vital"): m_litBack = createSprite("img_back_vital", false); break;
        case hashStr("img_ani"): m_face = createSprite("img_ani"); break;
        case hashStr("img_hitpoint"):
            m_mark = hidden({0.5f, 0.5f});
            // The mark is drawn once for each icon, when its layout is built.
            if (m_mark) m_mark->setRotation(static_cast<float>(engine::randomBetween(91, 358)));
            break;
        case hashStr("img_progress_bar"): m_needle = hidden({0.5f, 0.5f}); break;
        case hashStr("img_miss"):
        case hashStr("img_good"):
        case hashStr("img_perfect"):
        case hashStr("img_wonderful"): hidden({0.5f, 0}); break;
        case hashStr("img_touch_eff"):
            // Only the name of the image is kept; playTouchEff makes the strip when it is needed.
            if (const SpriteResource* strip = r->toSpriteResource()) m_burst = strip->image;
            break;
        default: break;
    }
}

void CIconCircularProgress::onEnter() {
    UIBase::onEnter();
    // Hears each touch, and claims none.
    setTouchHandler({.began = {this, [this](Touch&) {
                                   // Where the touch lands is not looked at, so one anywhere on
                                   // the screen stops the needle. A hidden icon takes none.
                                   if (isVisible() && m_machine && m_machine->m_isInteractive) processAfterTouchIcon();
                                   return false;
                               }}});
}

void CIconCircularProgress::updatePosition() {
    if (!m_machine || !m_machine->getM_sprite()) return;
    // True for a piece of size 2 or more in direction 0, and for a smaller one in any other
    // direction.
    const bool turned = (m_machine->getSize() >= 2) == (m_machine->getDirection() == 0);
    const float steps = static_cast<float>(m_type - kFirstStep);
    // Icons that only show stand 29 apart instead of 32. At the third step, when turned, x is -12
    // + 64 = 52 for an interactive machine and 52 - 23 = 29 for the other.
    const float closer = m_machine->m_isInteractive ? 0 : 17 + 3 * steps;  // when they only show
    setPosition(m_machine->getM_sprite()->position() + flooricons::upTo(m_machine->getM_floor()) +
                Point{(turned ? -12.f : -47.f) + 32 * steps - closer, 50});
}

void CIconCircularProgress::progressGaugeMake(int milliseconds) {
    // On a machine that is not interactive nothing turns, and so nothing is reported from here.
    if (!m_needle || !m_machine || !m_machine->m_isInteractive) return;
    m_isSelectable = true;
    m_mark->setVisible(true);
    m_needle->setVisible(true);
    // One full turn takes the whole time given: 3000 milliseconds is 3 seconds for 360 degrees.
    m_needle->run(act::sequence({act::rotateBy(static_cast<float>(milliseconds) / 1000, 360), act::call({this, [this] {
                                     // After a touch the lock is already off and the end of the
                                     // turn must stay silent. The machine may also have gone in
                                     // the meantime.
                                     if (!m_isSelectable || !m_machine) return;
                                     m_isSelectable = false;
                                     m_machine->selectedIconMake(this);
                                 }})}));
}

bool CIconCircularProgress::getIsMakeSuccess() const {
    if (!m_mark || !m_needle) return false;
    constexpr float kNear = 70;
    // The distance is taken the shorter way round the circle. A mark at 350 and a needle at 10 are
    // 340 apart one way and 20 the other, which is near enough; 200 and 100 are not.
    const float apart = std::fmod(std::abs(m_mark->rotation() - m_needle->rotation()), 360.f);
    return std::min(apart, 360 - apart) < kNear;
}

void CIconCircularProgress::processAfterTouchIcon() {
    if (!m_isSelectable) return;
    // Released before the machine is told, so that neither another touch nor the end of the turn
    // can report this step again.
    m_isSelectable = false;
    constexpr int kSound = 9;
    playSound(kSound);
    m_machine->selectedIconMake(this);
}

void CIconCircularProgress::iconAniSuccess(int grade, float seconds, bool) {
    constexpr int kSounds[] = {0, 47, 48, 49};
    // The grade is an index into the sounds, the captions and the rewards in payOut, so it is
    // forced into range first.
    m_grade = std::clamp(grade, 0, AdvanceData::kGrades - 1);
    // 0 stands for no sound: a miss is silent.
    if (kSounds[m_grade]) playSound(kSounds[m_grade]);
    for (Sprite* one : {m_needle.get(), m_mark.get()}) {
        if (!one) continue;
        // Also drops the call that waits at the end of the needle's turn.
        one->stopActions();
        one->setVisible(false);
    }
    if (m_litBack) m_litBack->run(act::fadeOut(0.7f));
    if (m_dish) m_dish->run(act::fadeTo(0.7f, 100));
    if (m_grade > 0) playTouchEff();

    Node* caption = element(kCaptions[m_grade]);
    // The step must go on even without a caption, as the call to stepIsOver otherwise hangs on the
    // caption's animation.
    if (!caption) return stepIsOver();
    caption->setVisible(true);
    caption->setScale(0.3f);
    // The caption pops up a little too large, settles in 0.4 seconds and then stays for the time
    // given. With 0.5 seconds the step is over after 0.9.
    caption->run(act::sequence({act::scaleTo(0.2f, 1.1f), act::scaleTo(0.1f, 0.95f), act::scaleTo(0.1f, 1),
                                act::delay(seconds), act::hide(),
                                act::call({this, &CIconCircularProgress::stepIsOver})}));
}

void CIconCircularProgress::playTouchEff() {
    if (m_burst.empty()) return;
    addStrip(this, m_burst, {.columns = 8, .rows = 2, .loops = 1}, points(34, 34));
}

void CIconCircularProgress::stepIsOver() {
    // Holds the machine while it moves on or drops its icons, as the member is only a weak
    // reference.
    const Ptr<FurnitureFuncMake> machine = m_machine.get();
    if (!machine) return;
    if (m_type == kLastStep) {
        // Pays before the icons are removed, since payOut still reads this icon's grade and
        // machine.
        payOut();
        machine->removeIconAll();
    } else {
        machine->zoomIcon(this, false);
        machine->iconMoveNext();
    }
}

// The reward comes from the row of the player's level, by the grade of this last icon; the earlier
// icons' grades are not read here. Without a row, a scene or a sprite nothing is paid.
void CIconCircularProgress::payOut() const {
    PlayerMoney* player = PlayerMoney::sharedData();
    const AdvanceData* row = AdvanceDataManager::getInstance()->getDataByLevel(player->getM_level());
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!row || !floor || !m_machine->getM_sprite()) return;
    const int gold = row->gold[static_cast<size_t>(m_grade)], exp = row->exp[static_cast<size_t>(m_grade)];
    // Each floor adds 81 to the height, so on floor 1 the effects start 76 above the sprite's own
    // position.
    const Point at = m_machine->getM_sprite()->position() +
                     Point{0, 81 * static_cast<float>(m_machine->getM_floor()) - 5};
    if (gold > 0) EffectManager::sharedMng()->addEffectActionGold(floor, gold, at);
    if (exp > 0) EffectManager::sharedMng()->addEffectActionExp(floor, exp, at);
    // Gold and experience are saved together in one call, and not at all when both are 0.
    if (gold > 0 || exp > 0) PlayerEarnings::sharedData()->saveSaveActivity(gold, exp);
}
