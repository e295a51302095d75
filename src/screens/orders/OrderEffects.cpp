/*
 * Plays the pictures that follow an order: amounts that hop out and fly off, items that fall and
 * are collected, and a feast of figures. drop() shows an amount and, except for tickets, hands
 * over to fly() for the second half. m_running holds the current picture of each kind, so one at a
 * time is on its way, while item() keeps no such record and lets its pictures overlap. The
 * callbacks are bound to m_board, on which all pictures are placed.
 */
#include "screens/orders/OrderEffects.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Shield.h"

namespace {

namespace act = engine::act;

constexpr int kNoSound = -1;

struct Look {
    const char* icon;
    int dropSound, arrivalSound;
    // Negative values lead to the left, positive ones to the right.
    float sideways;                                // in which it hops
    Point target;
};
// Indexed by Kind, so the order must follow that enum. The ticket needs neither a sideways
// distance nor a target, because drop() finishes it without calling fly().
constexpr Look kLooks[] = {{"UI_Resources_Q/Image_Common/icon_gold_1.png", 18, 20, -60, {392, 350}},
                           {"UI_Resources_Q/Image_Common/icon_cash_1.png", 18, 20, -60, {392, 350}},
                           {"UI_Resources_Q/Image_Common/icon_exp_1.png", 19, kNoSound, 60, {10, 350}},
                           {"UI_Resources_Q/Image_Common/icon_ticket1_2.png", kNoSound, kNoSound, 0, {}}};

void play(int sound) {
    if (sound != kNoSound) playSound(sound);
}

// "+120" in pictures of digits.
void addAmount(Node* icon, int64_t amount) {
    addPicture(icon, "UI_Resources_Q/Image_Legacy/gold_plus-hd.png", points(15, 0), {0, 0});
    // Digits stand 15 apart after the plus sign: for 120 the 1 is at 30, the 2 at 45 and the 0 at
    // 60. The amount must not be negative, as there is a picture name for digits only; drop() sees
    // to that.
    float x = 30;
    for (const char digit : std::to_string(amount)) {
        addPicture(icon, MakeStr("UI_Resources_Q/Image_Legacy/gold_%c-hd.png", digit), points(x, 0), {0, 0});
        x += 15;
    }
}

// Flattens, stretches and restores the height in three beats, 0.39 seconds in all. The last step
// ends at scale 1, so the picture keeps its size afterwards.
engine::Action* squash() {
    constexpr float kBeat = 0.13f;
    return act::sequence({act::scaleTo(kBeat, 1, 0.8f), act::scaleTo(kBeat, 1, 1.4f), act::scaleTo(kBeat, 1, 1)});
}

// Returns null if the id has no row, if the type has no file name here, or if the file is not on
// the device. A real ticket has a fixed picture and needs no lookup.
Sprite* pictureOf(int type, int id) {
    const auto kind = static_cast<BoxItemType>(type);
    if (kind == BoxItemType::realTicket)
        return KivoUtility::spriteWithFile("UI_Resources_Q/Image_Common/icon_ticket3.png");
    std::string file;
    if (kind == BoxItemType::material) {
        if (const auto* row = RecipeMtrlManager::getInstance()->getItemByID(id)) file = row->image;
    } else if (kind == BoxItemType::equipment) {
        if (const auto* row = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(id)) file = row->image;
    }
    const char* folder = BoxItemsDataManager::getBoxItemIconCDNPath(kind);
    // The empty name is tested first, so the resource check is never made without a file.
    const bool isHere = !file.empty() && KivoUtility::isExistResourceFile(folder, file, false, {});
    return isHere ? KivoUtility::spriteWithFileAbsolute(KivoUtility::getResourceFilePath(folder, file)) : nullptr;
}

}  // namespace

void OrderEffects::drop(Kind kind, int64_t amount) {
    if (amount < 1) return;
    const Look& look = kLooks[kind];
    play(look.dropSound);
    // Comes after the sound: a second amount of the same kind is heard, but gets no picture until
    // the first has finished.
    if (m_running[kind]) return;
    Sprite* icon = addPicture(&m_board, look.icon, part(0.5, 0.5), {0.5f, 0.5f}, 20);
    if (!icon) return;
    m_running[kind] = icon;
    addAmount(icon, amount);
    // A ticket rises by 50 for a second, then grows and fades. It frees its place in m_running
    // itself, as no fly() follows.
    if (kind == kTicket) {
        icon->run(act::sequence({act::moveBy(1, {0, 50}), act::together({act::scaleTo(0.3f, 1.2f), act::fadeOut(0.3f)}),
                                 act::call({&m_board, [this] { m_running[kTicket] = nullptr; }}), act::removeSelf()}));
        return;
    }
    // From (200, 150) gold lands at (140, 140) and experience at (260, 140); the curve's control
    // points lie 40 above the start.
    const Point from = icon->position(), to = from + Point{look.sideways, -10};
    // The digits are children of this picture and vanish with it: fly() puts a plain icon at the
    // landing point just before this one is removed. m_running passes to the new icon, so the kind
    // stays taken in between.
    icon->run(act::sequence({act::bezierTo(0.3f, from + Point{0, 40}, from + Point{look.sideways, 40}, to),
                             act::together({act::jumpBy(0.2f, {}, 6, 1), squash()}), act::delay(0.1f),
                             act::call({&m_board, [this, kind, to] { fly(kind, to); }}), act::removeSelf()}));
}

void OrderEffects::fly(Kind kind, Point from) {
    const Look& look = kLooks[kind];
    Sprite* icon = addPicture(&m_board, look.icon, points(from.x, from.y), {0.5f, 0.5f}, 20);
    // Stored before the null test on purpose: if no icon could be made, the entry becomes null and
    // the kind is free again.
    m_running[kind] = icon;
    if (!icon) return;
    icon->run(act::sequence({act::delay(0.2f), act::moveTo(0.4f, look.target), act::call({&m_board, [this, kind] {
                                 play(kLooks[kind].arrivalSound);
                                 // Only now, 0.6 seconds after fly() began, may drop() show
                                 // another picture of this kind.
                                 m_running[kind] = nullptr;
                             }}),
                             act::removeSelf()}));
}

Sprite* OrderEffects::item(int type, int id, float rests) {
    Sprite* icon = pictureOf(type, id);
    // Without a picture nothing is played and the caller gets null.
    if (!put(icon, &m_board, part(0.5, 0.5), {0.5f, 0.5f}, 20)) return nullptr;
    icon->setPosition(icon->position() + Point{0, -65});
    icon->setScale(0.7f);
    const auto drift = static_cast<float>(engine::randomBetween(-50, 50)),
               sink = static_cast<float>(engine::randomBetween(-3, 0));
    // The moves run side by side and add up. The rise of 0.21 and the fall of 0.52 seconds last as
    // long as the drift of 0.73; height changes by 26 - 28 = -2 plus the sink of -3 to 0, so the
    // item comes to rest 67 to 70 below the centre. It lies there for the given time, then flies
    // off.
    icon->run(act::sequence(
        {act::together({act::scaleTo(0.3f, 1), act::moveBy(0.73f, {drift, sink}),
                        act::sequence({act::easeOut(act::moveBy(0.21f, {0, 26}), 1.9f),
                                       act::bounceOut(act::moveBy(0.52f, {0, -28}))})}),
         act::delay(rests), act::moveTo(0.2f, {560, 50}), act::call({&m_board, [this](Node* arrived) {
             // Uses the position at which the icon arrived, which is why the call stands before
             // removeSelf().
             addStrip(&m_board, "UI_Resources_Q/Image_Legacy/effect_b", {.columns = 6, .seconds = 0.07f, .loops = 1},
                      points(arrived->position().x, arrived->position().y));
         }}),
         act::removeSelf()}));
    return icon;
}

void OrderEffects::pay(int64_t gold, int64_t exp, const BoxFinds& items) {
    // Zero amounts need no test here, since drop() ignores whatever is below 1.
    drop(kGold, gold);
    drop(kExp, exp);
    for (const BoxFind& found : items) item(found.type, found.value);
}

void OrderEffects::celebrate(Callback<> then) {
    struct Guest {
        int action, npc;
    };
    constexpr int kParcel = 0;
    // The entry with kParcel wears no clothes and decides when the feast ends. Exactly one entry
    // may have it, or then() would be called more than once or not at all.
    constexpr Guest kGuests[] = {{2285, kParcel}, {2290, -1}, {2295, 1}};
    engine::Widget* guard = shield(&m_board, 9);       // of this feast: the next order may be paid before it ends
    for (const Guest& guest : kGuests) {
        auto* figure = make<CkivoCharacter>();
        figure->readyToRender(0, guest.action, false);
        if (guest.npc != kParcel) figure->setSetClothes(CkivoCharacter::lookOf(guest.npc, {}));
        figure->setAnimationAndLoopCount(guest.action, 0);
        figure->setScale(2);
        put(figure, &m_board, part(0.5, 0.3), {0, 0}, 10);
        // Means last to matter, not last in the table: the parcel is the first entry.
        const bool isLast = guest.npc == kParcel;
        // Each figure removes itself at the end of its animation, but only the parcel's also lifts
        // the shield and calls then(). The shield is held weakly, as it may be gone by that time,
        // and it is removed first so that it does not cover what then() brings up.
        figure->setEndListener({&m_board, [isLast, then, guard = Weak<Node>(guard)](Node* done) {
                                    done->removeFromParent();
                                    if (!isLast) return;
                                    if (guard) guard->removeFromParent();
                                    then();
                                }});
    }
}
