/*
 * Checks, builds and keeps what is shown for rewards on the shop floor. A public call makes sure
 * that its scene is the current floor, has the effect built and hands it to add(), which stores it
 * in one of four lists. One clock on the scene drives tick(), which ages the lists, lets go of
 * what has ended and removes the clock once they are empty. Two popularity methods of PlayerGuests
 * follow, which use these drops, and a stop of the tour that asks for a drop of each kind.
 */
#include "map/effects/EffectManager.h"

#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "state/items/LaboratoryManager.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"

namespace {

// Answers and timers may come after their floor has gone.
bool isOnFloor(const GameScene* scene) { return scene && scene == KivoUtility::getGameScenePtr(); }

// How much the laboratory multiplies the harvest of a kind of furniture, under the icon.
void addBoostLabel(Node* icon, int furnitureKind) {
    // The figure is a whole number with the fraction cut off: 100 gives a green "x2", 200 a yellow
    // "x3", and 250 still "x3". At 0 or below there is no label.
    const int percent = static_cast<int>(LaboratoryManager::getInstance()->harvestBoost(furnitureKind));
    if (percent <= 0) return;
    addText(icon, "x" + std::to_string(percent / 100 + 1), points(icon->size().width / 2, -10),
            {.size = 25,
             .color = percent > 100 ? Color{255, 255, 0, 255} : Color{0, 255, 0, 255},
             .outline = 1,
             .outlineColor = {106, 54, 27, 255},
             .spacing = -3});
}

}  // namespace

// Null passes through, so the result of a create function can go straight in. The list owns the
// effect from here on; the pointer returned is only borrowed. Callers must have checked
// isOnFloor() first, for the clock is hung on the current scene without another test.
template <class T>
T* EffectManager::add(std::vector<Ptr<T>>& list, T* effect) {
    if (!effect) return nullptr;
    list.push_back(Ptr<T>::adopt(effect));
    if (!m_clock) {
        m_clock = make<Node>();
        KivoUtility::getGameScenePtr()->add(m_clock);
        m_clock->every(EffectBase::kTick, {m_clock.get(), [this] { tick(); }});
    }
    return effect;
}

// Each list is copied just before it is aged, and the copy holds references, so an effect stays
// alive through its own isLive() even when it leaves the list meanwhile.
void EffectManager::tick() {
    const auto age = [](auto& list) {
        const auto now = list;  // a drop that is collected adds to the other lists
        for (const auto& effect : now)
            if (!effect->isLive()) std::erase(list, effect);
    };
    // Drops go first: a flight or number that a drop adds here is already in its list when that
    // list is copied, and gets its first tick in the same pass.
    age(m_drops);
    age(m_flights);
    age(m_numbers);
    age(m_warnings);
    // The next add() makes a new clock.
    if (!isIdle()) return;
    m_clock->removeFromParent();
    m_clock = nullptr;
}

// Clearing the lists releases the effects, whose destructor takes the icon off its parent. The
// clock has to go too: add() makes one only when m_clock is null, so an old one left here would
// keep the next floor's effects from ticking.
void EffectManager::forget() {
    m_drops.clear();
    m_flights.clear();
    m_numbers.clear();
    m_warnings.clear();
    if (m_clock) m_clock->removeFromParent();
    m_clock = nullptr;
}

// Goes through a copy, because collecting a drop may change the list. The first drop that accepts
// the tap ends the search, so where drops overlap the one added earliest wins and one tap collects
// one drop.
bool EffectManager::touchEndedWithLocation(Point at) {
    const auto drops = m_drops;
    for (const auto& drop : drops)
        if (drop->touchEndedWithLocation(at)) return true;
    return false;
}

// Everything that forbids a drop is tested before it is built. The kind of furniture and the label
// are set before start(), and the sound comes last, so a drop that could not be built stays
// silent.
EffectAction* EffectManager::drop(GameScene* scene, EffectKind kind, int amount, Point at, Point offset,
                                  int furnitureKind) {
    if (!isOnFloor(scene) || !scene->getLayerMap()) return nullptr;
    const bool isExp = kind == EffectKind::exp || kind == EffectKind::specialExp;
    if (isExp && PlayerMoney::sharedData()->amIMaxLevel()) return nullptr;

    EffectAction* drop = add(m_drops, EffectAction::create(scene, kind, amount, at, offset));
    if (!drop) return nullptr;
    drop->setFurKind(furnitureKind);
    addBoostLabel(drop->icon(), furnitureKind);
    drop->start();
    // A sound number of 0 means that this kind has none.
    if (const int sound = EffectAction::soundOf(kind)) playSound(sound);
    return drop;
}

// Away from a visit, a popularity bonus also raises its number at the starting point. That happens
// before the flight is built and does not depend on it.
EffectActionMove* EffectManager::fly(GameScene* scene, EffectKind kind, int amount, Point from, int furnitureKind) {
    if (!isOnFloor(scene)) return nullptr;
    if (kind == EffectKind::popBonus && !isVisiting()) addEffectPopular(scene, amount, from);
    EffectActionMove* flight = add(m_flights, EffectActionMove::create(scene, kind, amount, from));
    if (!flight) return nullptr;
    addBoostLabel(flight->icon(), furnitureKind);
    flight->start();
    constexpr int kPicked = 31;
    if (kind == EffectKind::harvest || kind == EffectKind::recipe)
        playSound(kPicked);
    return flight;
}

// What comes together stands one above the other.
void EffectManager::number(GameScene* scene, const Effect::Look& look, int amount, Point at) {
    // One pass, oldest first, is enough to climb a stack: with icons at heights 100 and 122, a new
    // number meant for 100 is moved to 122 by the first and to 144 by the second. Positions are
    // read as they are now, so a number that has risen far enough no longer pushes others up.
    constexpr float kWidth = 60, kHeight = 22;
    if (!isOnFloor(scene)) return;
    for (const auto& other : m_numbers) {
        const Point taken = other->icon()->position();
        if (std::abs(taken.x - at.x) < kWidth && std::abs(taken.y - at.y) < kHeight) at.y = taken.y + kHeight;
    }
    add(m_numbers, Effect::number(scene, look, amount, at));
}

// These are macros because neighbouring string literals join at compile time, which constants
// would not do.
#define DROPS "UI_Resources_Q/Image_Drop/"
#define COMMON "UI_Resources_Q/Image_Common/"
#define LEGACY "UI_Resources_Q/Image_Legacy/"

void EffectManager::addEffectGold(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = DROPS "coin_drop.png"}, amount, at);
}
void EffectManager::addEffectTodayGold(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = DROPS "coin_drop.png", .seconds = 1, .fading = Effect::afterwards}, amount, at);
}
void EffectManager::addEffectCash(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = COMMON "icon_cash_2.png", .fading = Effect::afterwards}, amount, at);
}
void EffectManager::addEffectGoldKey(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = LEGACY "icon_pbox_heart.png", .fading = Effect::afterwards}, amount, at);
}
void EffectManager::addEffectAp(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = COMMON "icon_ap_2.png"}, amount, at);
}
void EffectManager::addEffectExp(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = DROPS "exp_drop.png"}, amount, at);
}
void EffectManager::addEffectMerExp(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = LEGACY "exp2_drop.png"}, amount, at);
}
void EffectManager::addEffectSpecialExp(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = DROPS "special_bonus_icon_xp-hd.png"}, amount, at);
}
void EffectManager::addEffectHeart(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = DROPS "icon_pbox_heart.png"}, amount, at);
}
void EffectManager::addEffectMakeMrtl(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = DROPS "material-icon_drop.png", .signX = 21, .digitX = 30, .numberScale = 1.3f}, amount, at);
}
void EffectManager::addEffectPopular(GameScene* scene, int amount, Point at) {
    number(scene, {.icon = popularityIcon(), .signX = 23, .digitX = 30, .digitStep = 15}, amount, at);
}
void EffectManager::addEffectPop(GameScene* scene, int amount, Point at) {
    number(scene,
           {.icon = popularityIcon(), .fading = Effect::afterwards, .signX = 23, .digitX = 30, .digitStep = 15,
            .iconScale = 1.5f},
           amount, at);
}

// The amount is not used; the parameter keeps the call in line with the others.
void EffectManager::addEffectStar(GameScene* scene, int, Point at) {
    if (isOnFloor(scene)) add(m_numbers, Effect::star(scene, at));
}
// Warnings have a list of their own so that clearDecoWarnings() can remove them and leave the
// numbers alone. They do not push numbers up either, as number() looks only at m_numbers.
void EffectManager::addEffectDecoWarning(GameScene* scene, Point at) {
    if (isOnFloor(scene))
        add(m_warnings, Effect::notice(scene, LEGACY "shopdeco_comment_5.png", 2, at, 1.3f));
}
void EffectManager::addEffectStandWarning(GameScene* scene, Point at) {
    // One random bit chooses between the two pictures. The notice goes among the numbers, so a
    // number that comes later at the same place moves above it.
    const char* picture =
        engine::randomBits() & 1 ? LEGACY "showcase_comment_1.png" : LEGACY "showcase_comment_2.png";
    if (isOnFloor(scene))
        add(m_numbers, Effect::notice(scene, picture, 2, at + Point{0, 14}));
}
void EffectManager::addEffectVisitHeartMent(GameScene* scene, Point at) {
    if (isOnFloor(scene)) add(m_numbers, Effect::visitBonus(scene, at));
}
void EffectManager::addEffectDubugText(GameScene* scene, int color, int value, Point at) {
    if (isOnFloor(scene)) add(m_numbers, Effect::debugText(scene, color, value, at));
}

#undef DROPS
#undef COMMON
#undef LEGACY

// --- What draws more guests in

void PlayerGuests::addPopularityBonus(int amount, bool show, Sprite* from) {
    // The points are added whether or not anything is shown. Only a gain with a sprite to start
    // from gets a drop, and the manager turns a null scene away.
    addPopularity(amount, 0);
    if (amount > 0 && show && from)
        EffectManager::sharedMng()->addEffectActionPopBonus(KivoUtility::getGameScenePtr(), amount, from->position());
}

// For callers without a sprite: the drop starts from a fixed point.
void PlayerGuests::addPopularityBonus(int amount, bool show) {
    constexpr Point kMiddleOfTheShop{320, 240};
    addPopularity(amount, 0);
    if (show)
        EffectManager::sharedMng()->addEffectActionPopBonus(KivoUtility::getGameScenePtr(), amount, kMiddleOfTheShop);
}

// --- All of them on the tour

namespace {

// Asks for one drop of each kind, row by row, and holds a reference to the scene while it does.
class Rewards : public Node {
public:
    // The first row falls here, without waiting for the timer.
    explicit Rewards(GameScene& scene) : m_scene(&scene) {
        every(0.45f, {this, &Rewards::dropRow});  // the first have been collected when the last ones fall
        dropRow();
    }
    // Clears the manager on leaving, so that neither effects nor clock stay behind after this
    // stop.
    void onExit() override {
        EffectManager::sharedMng()->forget();
        Node::onExit();
    }

private:
    void dropRow() {
        constexpr int kInRow = 9, kRecipe = 501, kMaterial = 1;
        const Point start = CIsometricMap::sharedMap()->getMapPosFromScrPos({100, 280}, 0).point();
        // m_next runs on from call to call, so the 25 kinds fall in rows of 9, 9 and 7, and later
        // calls do nothing. Kind 10, for example, has i = 1 and row 10 / 9 = 1, which puts it 60
        // to the right and 70 below the start.
        for (int i = 0; i < kInRow && m_next <= static_cast<int>(EffectKind::playZoneMaterial); ++i, ++m_next) {
            const auto kind = static_cast<EffectKind>(m_next);
            const bool isMaterial = kind == EffectKind::harvest || kind == EffectKind::playZoneMaterial;
            EffectManager::sharedMng()->drop(
                m_scene, kind, isMaterial ? kMaterial : kind == EffectKind::recipe ? kRecipe : 10 + m_next,
                start + Point{60.f * static_cast<float>(i), -70.f * static_cast<float>(m_next / kInRow)});
        }
    }

    Ptr<GameScene> m_scene;
    int m_next = 0;
};

TourStop stop{"rewards", viewFloor<Rewards>, 1.6f};

}  // namespace
