/*
 * Lets a reward drop on the map layer, lie there and be collected. After create has placed the
 * icon, start runs one of three movements, and each ends in finishAction, which clears m_moving.
 * From then on either isLive, once the life is over, or a tap calls removeAction, which asks
 * EffectManager for the number and for the icon's flight. All drops share one counter, s_drops,
 * from which two of the movements take their sideways shift.
 */
#include "map/effects/EffectAction.h"

#include <algorithm>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/furniture/FurnitureKind.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"

namespace {

constexpr int kZ = 415;
// So long that age does not collect the drop in practice; it waits for a tap.
constexpr float kUntilTapped = 1'000'000;
constexpr Size kDownloadedSize{50, 50};

struct Look {
    const char* icon;  // null: popularity, or a picture of its own
    float life;
    int sound;
};

#define COMMON "UI_Resources_Q/Image_Common/"
#define DROPS "UI_Resources_Q/Image_Drop/"
// Indexed by the numeric value of EffectKind, so the rows must keep the order of that enum, and a
// new kind needs its row at the same place.
constexpr Look kLooks[] = {
    {DROPS "coin_drop.png", 0.1f, 0},
    {COMMON "coin_drop.png", 0.1f, 18},
    {COMMON "coin_drop.png", 0.1f, 18},
    {COMMON "coin_drop.png", 0.1f, 31},
    {DROPS "exp_drop.png", 0.1f, 19},
    {DROPS "exp2_drop.png", 0.1f, 19},
    {DROPS "special_bonus_icon_xp-hd.png", 0.1f, 19},
    {DROPS "icon_pbox_heart.png", 0.1f, 18},
    {nullptr, 0.1f, 111},
    {nullptr, 0.2f, 17},
    {nullptr, 0.1f, 16},
    {nullptr, 0.1f, 0},
    {COMMON "coin_drop.png", 0.1f, 0},
    {COMMON "icon_ticket1.png", 3, 112},
    {DROPS "material-icon_drop.png", 0.5f, 31},
    {DROPS "icon_pbox_heart.png", 0.1f, 18},
    {DROPS "icon_pbox_heart.png", 0.1f, 18},
    {nullptr, 0.1f, 19},
    {COMMON "icon_cash_2.png", 0.1f, 18},
    {DROPS "icon_pbox_heart.png", kUntilTapped, 20},
    {DROPS "icon_pbox_heart.png", 0.1f, 17},
    {DROPS "coin_drop.png", 0.1f, 18},
    {DROPS "exp_drop.png", 0.1f, 18},
    {COMMON "icon_ap_2.png", 0.1f, 112},
    {nullptr, 0.5f, 20},
};
#undef COMMON
#undef DROPS

const Look& lookOf(EffectKind kind) { return kLooks[static_cast<size_t>(kind)]; }

int s_drops = 0;  // so far; some fall to either side in turn

struct Scales {
    float first, last;
};
Scales scalesOf(EffectKind kind) {
    switch (kind) {
        case EffectKind::harvest: return {0.3f, 0.6f};
        case EffectKind::recipe: return {0.5f, 0.5f};
        case EffectKind::playZoneMaterial: return {0.7f, 0.8f};  // the last one once it has landed
        default: return {0.3f, 1};
    }
}

Node* downloaded(const std::string& folder, const std::string& file) {
    return KivoUtility::createDownloadSprite(folder, file, kDownloadedSize, {0.5f, 0.5f});
}

}  // namespace

Node* materialIcon(int material) {
    const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(material);
    return row ? downloaded("/Icon_Resources/Rmtrl", row->image) : nullptr;
}

Node* recipeIcon(int recipe) {
    const RecipeData* row = RecipeManager::getInstance()->getItemByID(recipe);
    return row ? downloaded("/Icon_Resources/Recipe", row->imageName) : nullptr;
}

const char* popularityIcon() {
    constexpr int kShop = 1;
    return PlayerFloors::sharedData()->getM_mapArea() == kShop ? "UI_Resources_Q/Image_Common/icon_popularity_2 2.png"
                                                               : "UI_Resources_Q/Image_Common/icon_cleanliness_1.png";
}

int EffectAction::soundOf(EffectKind kind) { return lookOf(kind).sound; }

// For a harvest, a play zone material and a recipe, the amount is the id of the item and not a
// quantity. Harvest and recipe also drop the offset and start exactly at the given position.
EffectAction* EffectAction::create(GameScene* scene, EffectKind kind, int amount, Point at, Point offset) {
    Node* icon = nullptr;
    switch (kind) {
        case EffectKind::harvest: offset = {}; [[fallthrough]];
        case EffectKind::playZoneMaterial: icon = materialIcon(amount); break;
        case EffectKind::recipe: offset = {}, icon = recipeIcon(amount); break;
        default:
            icon = KivoUtility::spriteWithFile(lookOf(kind).icon ? lookOf(kind).icon : popularityIcon());
            // A picture that cannot be loaded is replaced by an empty sprite, so the reward itself
            // is not lost. An unknown material or recipe ends in null below instead.
            if (!icon) icon = make<Sprite>();
    }
    if (!icon) return nullptr;

    auto* drop = new EffectAction(scene, kind, amount, lookOf(kind).life);
    // The member has no initial value in the class, so it is set here; setFurKind may replace it
    // later.
    drop->m_furnitureKind = kindNone;
    drop->m_icon = icon;
    icon->setAnchor({0.5f, 0.5f});
    icon->setPosition(at + offset);
    icon->setScale(scalesOf(kind).first);
    scene->getLayerMap()->add(icon, kZ);
    if (kind != EffectKind::madeMaterial) ++s_drops;
    return drop;
}

void EffectAction::start() {
    m_moving = true;
    if (m_kind == EffectKind::madeMaterial)
        throwAside();
    else if (m_kind == EffectKind::playZoneMaterial)
        fallIn();
    else
        hop();
}

// Three actions run side by side: growth for 0.3 seconds, drift for 0.73, and a jump of 0.21 +
// 0.52 = 0.73. The drop therefore stops drifting as finishAction is called. It goes up 26 and down
// 28, ending slightly below its start.
void EffectAction::hop() {
    namespace act = engine::act;
    const float aside = static_cast<float>(engine::randomBetween(20, 39)) * (engine::randomBits() & 1 ? 1.0f : -1.0f);
    const float down = static_cast<float>(engine::randomBetween(-3, 0));
    m_icon->run(act::scaleTo(0.3f, scalesOf(m_kind).last));
    m_icon->run(act::moveBy(0.73f, {aside, down}));
    m_icon->run(act::sequence({act::easeOut(act::moveBy(0.21f, {0, 26}), 1.9f),
                               act::bounceOut(act::moveBy(0.52f, {0, -28})),
                               act::call({this, &EffectAction::finishAction})}));
}

void EffectAction::throwAside() {
    namespace act = engine::act;
    // The curve takes absolute points, so they are all built from the position at the start. It
    // ends 50 lower, 30 to the right for an even counter or 40 to the left for an odd one.
    const Point from = m_icon->position();
    const float aside = s_drops % 2 == 0 ? 30 : -40;
    m_icon->run(act::sequence(
        {act::together({act::bezierTo(0.3f, from + Point{0, 40}, from + Point{aside, 40}, from + Point{aside, -50}),
                        act::scaleTo(0.3f, scalesOf(m_kind).last)}),
         act::call({this, &EffectAction::finishAction})}));
}

void EffectAction::fallIn() {
    namespace act = engine::act;
    // The goal is taken before the icon is shifted. Drops that start at -40, 0 or 40 to the side
    // thus all converge on the point 80 below the original position.
    const Point to = m_icon->position() + Point{0, -80};
    constexpr float kAside[] = {-40, 0, 40};
    m_icon->setPosition(m_icon->position() + Point{kAside[s_drops % 3], 0});
    m_icon->run(act::sequence(
        {act::easeIn(act::moveTo(m_life, to), m_life), act::call({this, &EffectAction::finishAction})}));
}

void EffectAction::finishAction() {
    m_moving = false;
    // Hopping and thrown icons have reached this scale already; a play zone material jumps from
    // 0.7 to 0.8 here.
    m_icon->setScale(scalesOf(m_kind).last);
    constexpr int kCoinLands = 18;
    if (m_kind == EffectKind::gold) playSound(kCoinLands);
}

bool EffectAction::isLive() {
    // Age is counted on every call, also during the movement. A drop with a life of 0.1 is thus
    // already old when its hop of 0.73 seconds ends, and is collected on the first call after
    // landing.
    const bool old = !age();
    if (m_kind == EffectKind::goldKey) m_icon->setVisible(!isVisiting());  // it lies in the player's shop
    if (m_moving) return true;
    // A tapped drop has been paid out by touchEndedWithLocation, so it ends here without a second
    // removeAction.
    if (!m_active) return false;
    if (!old) return true;
    removeAction();
    return false;
}

bool EffectAction::touchEndedWithLocation(Point at) {
    // The visibility test keeps a gold key, hidden during a visit, from being collected by a tap.
    if (m_moving || !m_active || !m_icon->isVisible()) return false;
    // The margin follows the zoom: at scale 0.5 it is 10 on each side, so the box becomes 20 wider
    // and higher.
    const float margin = 20 * m_scene->getLayerMap()->scale();
    Rect box = m_icon->worldBox();
    box = {box.x - margin, box.y - margin, box.width + 2 * margin, box.height + 2 * margin};
    if (!box.contains(at)) return false;
    removeAction();
    m_active = false;
    return true;
}

void EffectAction::removeAction() {
    // The icon's position is in its parent's coordinates; number and flight get the world
    // position. Without a parent the origin is used.
    const Point at = m_icon->parent() ? m_icon->parent()->toWorld(m_icon->position()) : Point{};
    auto* effects = EffectManager::sharedMng();
    switch (m_kind) {
        case EffectKind::gold:
        case EffectKind::specialGold:
        case EffectKind::goldPocket:
        case EffectKind::buffGold: effects->addEffectGold(m_scene, m_amount, at); break;
        case EffectKind::todayGold: effects->addEffectTodayGold(m_scene, m_amount, at); break;
        case EffectKind::exp:
        case EffectKind::buffExp: effects->addEffectExp(m_scene, m_amount, at); break;
        case EffectKind::merExp: effects->addEffectMerExp(m_scene, m_amount, at); break;
        case EffectKind::specialExp: effects->addEffectSpecialExp(m_scene, m_amount, at); break;
        case EffectKind::heart: effects->addEffectHeart(m_scene, m_amount, at); break;
        case EffectKind::popular: effects->addEffectPopular(m_scene, m_amount, at); break;
        case EffectKind::madeMaterial: effects->addEffectMakeMrtl(m_scene, m_amount, at); break;
        case EffectKind::pop: effects->addEffectPop(m_scene, m_amount, at); break;
        case EffectKind::cash: effects->addEffectCash(m_scene, m_amount, at); break;
        case EffectKind::goldKey: effects->addEffectGoldKey(m_scene, m_amount, at); break;
        case EffectKind::star: effects->addEffectStar(m_scene, m_amount, at); break;
        case EffectKind::ap: effects->addEffectAp(m_scene, m_amount, at); break;
        // Kinds without a case, such as harvest and recipe, show no number but still fly off
        // below. Only the play zone material does neither.
        default: break;
    }
    if (m_kind != EffectKind::playZoneMaterial) effects->fly(m_scene, m_kind, m_amount, at, m_furnitureKind);
}
