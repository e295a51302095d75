/*
 * Plays a timed stacking game in which each tap is compared with the next layer of a random
 * burger. The constructor loads the layout, whose controls give the icon places, then draws the
 * first order and starts a clock of one tick a second. StackBurger and TimeSpend both lead to
 * GameEnded, which fixes the result and books the gold; leave follows two seconds later and sends
 * the car on. m_isOver stops taps and ticks in between. The customer is kept by index and looked
 * up again when needed, as he may be gone.
 */
#include "screens/games/PopupGameDriveThru.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "data/games/CarDataManager.h"
#include "data/games/DriveRewardDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/Furniture.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "state/Cost.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

namespace act = engine::act;

constexpr const char* kFolder = "UI_Resources_Q/Image_Game/";
constexpr float kLayer = 11.25f;                   // each is so much higher
constexpr Point kShownAt{152.7f, 146.8f}, kStackAt{80, 21.4f};
constexpr int kNobody = -1;
enum Sound { kRight = 37, kWrong = 44, kPerfect = 48, kWon = 4, kLost = 45 };

}  // namespace

// The clamp keeps the count within m_slots, which has kMostBurgers places. Without a customer the
// car number is 1 and nobody is paid for.
PopupGameDriveThru::PopupGameDriveThru(int burgers, GCharacter* customer)
    : m_burgers(std::clamp(burgers, 1, kMostBurgers)),
      m_customer(customer ? customer->getM_charIndex() : kNobody),
      m_car(customer ? customer->getDrivethruCarNum() : 1) {
    load("UI_Resources_Q/Xml/pop_game.xml");
    // A car without a row keeps the default of 10 seconds.
    if (const CarData* car = CarDataManager::getInstance()->getDataByCarNum(m_car)) m_remainTime = car->timeLimit;
    // Reads the places that createControl stored during load, so this has to come after it.
    for (int i = 0; i < m_burgers; ++i) {
        const Point at = m_slots[static_cast<size_t>(i)];
        m_icons.emplace_back(addPicture(this, std::string(kFolder) + "burger_to_serve", points(at.x, at.y), {0, 0}));
    }
    // The lower bread isn't in m_shown: it stays while the orders above it change.
    addLayer("burger_bread_2", kShownAt - Point{0, kLayer}, 0.8f);
    CreateTargetBurger();
    TimerSet();
    every(1, {this, &PopupGameDriveThru::TimeSpend}, "clock");
}

void PopupGameDriveThru::createControl(UIResource* r) {
    // The buttons are numbered in another order than the ingredients: button 0 gives meat (3), 1
    // salad (1), 2 cheese (2).
    constexpr int kByButton[] = {kMeat, kSalad, kCheese};
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("btnMtrl"):
            if (number >= 0 && number < kIngredients)
                makeButton(r, {this, [this, one = kByButton[number]] { StackBurger(one); }}, this);
            break;
        case hashStr("txt"):
            // The place is stored for each of the ten controls, but the picture is made just for
            // the burgers ordered: with 4, the control numbered 5 leaves its place and no picture.
            if (number >= 1 && number <= kMostBurgers)
                m_slots[static_cast<size_t>(number - 1)] = getPositionControl(r->id);
            if (number <= m_burgers) createSprite(r->id.c_str());
            break;
        case hashStr("succeedSpr"):
            m_result = createSprite(r->id.c_str(), false);
            if (m_result) m_result->setZ(Z::popup);
            break;
        default: createSprite(r->id.c_str()); break;
    }
}

// May return null when there is no picture. The callers store that too, so the length of m_stack
// still counts the taps.
Sprite* PopupGameDriveThru::addLayer(const std::string& picture, Point at, float scale) {
    Sprite* layer = addPicture(this, kFolder + picture, points(at.x, at.y), {0, 0});
    if (layer) layer->setScale(scale);
    return layer;
}

// --- The burgers

void PopupGameDriveThru::CreateTargetBurger() {
    // An order of three puts its layers at heights 146.8, 158.05 and 169.3, and the upper bread at
    // 180.55. m_shown thus holds one entry more than m_order, which lists ingredients alone.
    constexpr int kLeast = 3, kMost = 7;
    for (const auto& layer : m_shown)
        if (layer) layer->removeFromParent();
    m_shown.clear();
    m_order.clear();
    Point at = kShownAt;
    for (int left = engine::randomBetween(kLeast, kMost); left > 0; --left, at.y += kLayer) {
        m_order.push_back(engine::randomBetween(1, kIngredients));
        m_shown.emplace_back(addLayer(MakeStr("burger_%d", m_order.back()), at, 0.8f));
    }
    m_shown.emplace_back(addLayer("burger_bread", at, 0.8f));
}

// One wrong thing, and the guest thinks of another burger.
void PopupGameDriveThru::StackBurger(int ingredient) {
    if (m_isOver) return;
    const auto clearStack = [this] {
        for (const auto& layer : m_stack)
            if (layer) layer->removeFromParent();
        m_stack.clear();
    };
    // The size of the stack is the index of the layer due next. It stays below the order's length,
    // because the stack is emptied as soon as it is full or a tap is wrong.
    if (m_order[m_stack.size()] != ingredient) {
        clearStack();
        CreateTargetBurger();
        showBubble("miss");
        return playSound(kWrong);
    }
    // The size is read before the new layer is in, so the first one lies at 21.4 + 11.25 = 32.65,
    // just above the bread.
    m_stack.emplace_back(addLayer(MakeStr("burger_%d", ingredient),
                                  kStackAt + Point{0, kLayer * static_cast<float>(m_stack.size() + 1)}, 1));
    if (m_stack.size() < m_order.size()) {
        showBubble("good");
        return playSound(kRight);
    }
    // m_served still counts the burgers before this one, which makes it the index of this one's
    // icon; it is raised below.
    if (Sprite* icon = m_icons[static_cast<size_t>(m_served)])
        icon->setPicture(KivoUtility::initTexture(std::string(kFolder) + "burger_served"));
    clearStack();
    if (++m_served == m_burgers) return GameEnded(true);
    CreateTargetBurger();
    showBubble("perfect");
    playSound(kPerfect);
}

void PopupGameDriveThru::showBubble(const char* which) {
    // Quick taps replace the bubble instead of piling up several.
    if (m_bubble) m_bubble->removeFromParent();
    m_bubble = addPicture(this, MakeStr("UI_Resources_Q/Icon_Cook/making_bubble_%s.png", which), points(232, 190),
                          {0.5f, 0.5f}, 5);
    if (!m_bubble) return;
    m_bubble->setScale(1.2f);
    m_bubble->run(act::sequence({act::scaleTo(0.3f, 1), act::fadeOut(0.3f)}));
}

// --- The time

void PopupGameDriveThru::TimeSpend() {
    // The clock keeps ticking until the window closes, and without this test a won game could
    // still be lost in its last two seconds.
    if (m_isOver) return;
    m_remainTime -= 1;
    if (m_remainTime <= 0) return GameEnded(false);
    TimerSet();
}

// Four digits, minutes and seconds: 125 seconds give 0, 2, 0, 5. The gap for the colon comes
// before the third, so they stand at x 20, 41.3, 71.6 and 92.9.
void PopupGameDriveThru::TimerSet() {
    constexpr float kX = 20, kY = 293.6f, kDigit = 21.3f, kColon = 9;
    if (m_digits) m_digits->removeFromParent();
    m_digits = make<Node>();
    add(m_digits);
    const int left = std::max(0, static_cast<int>(m_remainTime));
    const int digits[] = {left / 600 % 10, left % 600 / 60, left % 60 / 10, left % 10};
    for (int i = 0; i < 4; ++i)
        addPicture(m_digits, MakeStr("%stext_time_%d.png", kFolder, digits[i]),
                   points(kX + kDigit * static_cast<float>(i) + (i > 1 ? kColon : 0), kY), {0, 0});
}

// --- The end

// What the player reads here he has, however he leaves.
void PopupGameDriveThru::GameEnded(bool won) {
    // Set first, so that no tap or tick can end the game a second time.
    m_isOver = true;
    m_isWon = won;
    playSound(won ? kWon : kLost);
    // Gold needs both a win and a customer who is still there; otherwise m_gold stays 0 and no sum
    // is shown.
    if (const GCharacter* customer = won ? shopfloor::character(m_customer) : nullptr) {
        m_gold = reward(*customer);
        PlayerEarnings::sharedData()->saveSaveActivity(m_gold, 0);
    }
    if (m_result) {
        if (!won) m_result->setPicture(KivoUtility::initTexture(std::string(kFolder) + "result_failed"));
        m_result->setVisible(true);
        if (m_gold > 0)
            addCost(m_result, {Currency::gold, m_gold}, part(0.5, -0.3),
                    {.size = 20, .color = {255, 243, 220, 255}, .onFoot = true});
    }
    news::tell(Deed{won ? questDriveThruWon : questDriveThruLost, -1});
    once(2, {this, &PopupGameDriveThru::leave});
}

// Without a row for the player's level the base is 1 gold, which the window may still raise.
int PopupGameDriveThru::reward(const GCharacter& customer) const {
    const auto* row = DriveRewardDataManager::getInstance()->getDataByLv(PlayerMoney::sharedData()->getM_level());
    return raisedByWindow(row ? row->rewardFor(m_car) : 1, customer);
}

// The rate is a percentage, rounded down: 50 gold at 25 give 50 + 12 = 62. No window, or a rate
// below 1, leaves the sum as it is.
int PopupGameDriveThru::raisedByWindow(int gold, const GCharacter& car) {
    const Furniture* window = car.ai()->m_targetFurniture.get();
    const int rate = window ? ShopInShopDataManager::getInstance()->getDrivethruRewardRate(window->getType()) : 0;
    return rate < 1 ? gold : gold + gold * rate / 100;
}

// The gold here is just the effect on the floor, since GameEnded has booked it. A served driver
// moves on to the AI step kIsServed; after a loss his delay is set to 0 instead.
void PopupGameDriveThru::leave() {
    GCharacter* customer = shopfloor::character(m_customer);
    if (customer && m_isWon) {
        EffectManager::sharedMng()->addEffectActionGold(KivoUtility::getGameScenePtr(), m_gold,
                                                        customer->getM_kivoCharacter()->position() - Point{0, 5});
        customer->ai()->setM_AIStep(PasserbyFSM::kIsServed);
    } else if (customer) {
        customer->setM_delayTime(0);
    }
    BackToGamePlay();
}

static TourStop stop{"burgers", [] { return openPopup(new PopupGameDriveThru(4, nullptr), {.tag = Tag::driveThru}); }};
