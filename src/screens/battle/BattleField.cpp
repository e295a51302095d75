/*
 * Acts out what the battle manager decides: it places fighters, lets an attacker run up, strike
 * and return, and shows the harm done. place enters a fighter both in the battle and in m_figures,
 * and the battle index ties the two together. An action starts in showAction; step, called in each
 * frame, watches the attacker's body for its hit mark and calls showHits, and the end of his pose
 * calls comeHome. From there the turn goes back to the manager, or m_onEnd is told if a finisher
 * was set. m_attacker and m_areHitsPending carry the state between these calls.
 */
#include "screens/battle/BattleField.h"

#include <algorithm>
#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/battle/BattleHpBar.h"
#include "screens/heroes/Creature.h"
#include "screens/heroes/Mercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

namespace {

constexpr Point kAllyPlaces[] = {{230, 85}, {185, 25}, {155, 115}, {110, 55}};
constexpr Point kLargeBar{19, 120};                   // over a monster whose bar doesn't move along
constexpr float kBeforeTarget = 180, kRun = 0.2f;     // how far from whom he hits, and the seconds until he is there
constexpr float kZoom = 1.15f, kEdge = 0.075f;        // of the camera, and how far it may look aside
constexpr float kHeroHeight = 90, kMonsterScale = 2;
constexpr int kHitSound = 74;

int anyBlow() {
    constexpr int kBlows[] = {1690, 1695, 1700};
    return *pick(kBlows);
}

// The number and the mark that tell how a blow was.
struct HitLook {
    const char* strip;
    int width, height;
    const char* mark;
    bool fades;
};
// A look without a strip shows no number, one without a mark no picture. A plain blow still gets
// block_1 if it was partly blocked, whatever mark the site has for HP_CHANGE_BLOCK.
HitLook lookOf(const BattleHit& hit, const char* blocked) {
    switch (hit.type) {
        case HP_CHANGE_CRITICAL: return {"r", 37, 39, "critical", true};
        case HP_CHANGE_BLOCK: return {"y", 34, 35, blocked, false};
        case HP_CHANGE_HEAL: return {"b", 34, 35, nullptr, false};
        case HP_CHANGE_IGNORE: return {nullptr, 0, 0, "block_0", true};
        default: return {"w", 27, 28, hit.isBlocked ? "block_1" : nullptr, false};
    }
}

}  // namespace

const BattleField::Site BattleField::kArena{
    {{460, 85}, {535, 115}, {505, 25}, {580, 55}}, {{{280, 30}, {410, 84}}}, "block_2"};
// Copies places from kArena, which must therefore be defined above it: objects in one file are
// initialized in the order of their definitions.
const BattleField::Site BattleField::kDailyDungeon{kArena.enemies, kArena.middle, "block_1", false, true};
const BattleField::Site BattleField::kDungeon{
    {{460, 85}, {505, 25}, {535, 115}, {580, 55}, {340, 80}, {280, 80}, {310, 84}},
    {{{280, 80}, {310, 84}}},
    "block_2",
    true};

// The site is kept by reference, so it must outlive the field, as the static ones do.
BattleField::BattleField(const std::string& background, BattleRules rules, const Site& site)
    : m_manager(this, std::move(rules)), m_site(site) {
    setSize(engine::app().windowSize());
    addPicture(this, background, part(0.5, 0.5));  // stays where it is when the ground shakes, or its edges would show
    m_ground = make<Node>();
    m_ground->setSize(size());
    // Position and scale both refer to the middle, so the camera zooms about it and rests at half
    // the window's size.
    m_ground->setAnchor({0.5f, 0.5f});
    m_ground->setPosition(size().width / 2, size().height / 2);
    // Lets the blush of shake, a tint of the ground alone, reach the figures and the background on
    // it.
    m_ground->setPassesColor(true);
    // The field's own add overloads hide the one of Node, hence the qualified name.
    Node::add(m_ground);
    addPicture(m_ground, background, part(0.5, 0.5));
}

BattleField::~BattleField() = default;

// --- Who stands where

void BattleField::add(const sMERCENARY& hero, BattleObjectData fighter, int level) {
    auto* figure = make<Mercenary>(hero);
    figure->setTakesTouches(false);
    // Brings heroes to one height whatever their picture: one 180 high gets the scale 0.5.
    const float scale = kHeroHeight / figure->size().height;
    figure->setScale(scale);
    const auto action = [&](sMERCENARY::Animation which) { return hero.animations[which]; };
    Figure one;
    one.node = figure;
    one.body = figure->figure();
    // In the order of Pose. The 0 for kAttack makes take draw any blow; the 0 for kSkill makes
    // showAction use the animation from the skill's row.
    one.poses = {
        action(sMERCENARY::kWait), 0, action(sMERCENARY::kHit),     action(sMERCENARY::kHit), action(sMERCENARY::kDown),
        action(sMERCENARY::kDown), 0, action(sMERCENARY::kSpecial), action(sMERCENARY::kWin)};
    if (m_site.isDaily && fighter.isAlly) one.poses[kFinish] = 0;
    if (m_site.isDaily && !fighter.isAlly) one.poses[kAttack] = action(sMERCENARY::kAttack);
    // Allies get negative actions, which look the other way. A 0 stays 0, so its special meaning
    // survives the multiplication.
    const int facing = fighter.isAlly ? -1 : 1;
    for (int& pose : one.poses) pose *= facing;
    figure->figure()->setAnchor({0, 0});
    figure->figure()->setPosition(0, 0);
    place(std::move(one), std::move(fighter), level, hero.grade);
}

void BattleField::add(const MonsterData& monster, BattleObjectData fighter) {
    CkivoCharacter* figure = makeCreature(monster);
    if (!figure) return;
    // A creature with fewer actions than poses falls back on its first: with three of them, kFalls
    // asks for place 3 and gets place 0. The list must hold at least one.
    const auto action = [&](size_t place) { return monster.actions[place < monster.actions.size() ? place : 0]; };
    figure->setScale(kMonsterScale);
    Figure one;
    one.node = one.body = figure;
    one.poses = {action(0), action(1), action(2), action(3), action(4), action(5), action(6), action(1), action(0)};
    if (monster.isScale) one.barPlace = kLargeBar;
    place(std::move(one), std::move(fighter), monster.level, 0);
}

void BattleField::place(Figure figure, BattleObjectData fighter, int level, int grade) {
    const bool isAlly = fighter.isAlly;
    // Counted before the fighter joins, so the first ally gets slot 0 and stands at (230, 85).
    // When the places have run out, he is left out of the battle as well as off the field.
    const size_t slot = battle().fighters(isAlly ? kAllies : kEnemies).size();
    const Point* home = isAlly ? at(kAllyPlaces, slot) : at(m_site.enemies, slot);
    if (!home) return;
    figure.side = isAlly ? kAllies : kEnemies;
    figure.localIndex = fighter.localIndex;
    figure.home = *home;
    figure.node->setAnchor({0.5f, 0});
    figure.node->setPosition(figure.home);
    m_ground->add(figure.node);
    figure.bar = make<BattleHpBar>();
    // Element and HP have to be read here, before the fighter is moved into the battle on the next
    // line.
    figure.bar->setHpBarInfo(level, fighter.element, fighter.maxHp(), !isAlly)->setGrade(grade)->build(figure.node, 10);
    battle().add(std::move(fighter));
    // The battle gives out the index, so it can be read only after the fighter was added, from the
    // last one on his side.
    figure.battleIndex = battle().fighters(figure.side).back().battleIndex;
    m_figures.push_back(std::move(figure));
    take(m_figures.back(), kIdle);
    hangBar(m_figures.back());
    reorderByY();
}

void BattleField::hangBar(const Figure& figure) {
    figure.bar->setPosition(figure.barPlace.value_or(figure.body->getM_hpBarPos()));
}

void BattleField::addPet(const MonsterData& look) {
    m_pet = makeCreature(look);
    if (!m_pet) return;
    m_pet->setAnimationById(-look.actions.front(), false);
    m_pet->setScale(1.5f);
    m_pet->setPosition(40, 60);
    // Order 1 lies below kFigureZ, so the pet stays behind the fighters however they are sorted.
    m_ground->add(m_pet, 1);
}

void BattleField::addEffect(int action) {
    m_effect = make<CkivoCharacter>();
    m_effect->readyToRender(0, action, false);
    m_ground->add(m_effect, 1);
}

void BattleField::refreshBars() {
    for (Figure& one : m_figures)
        if (const BattleObjectData* fighter = battle().find(one.battleIndex)) one.bar->setAfterBuffHp(fighter->maxHp());
}

BattleField::Figure* BattleField::figureOf(int battleIndex) {
    return firstOf(m_figures, [=](const Figure& one) { return one.battleIndex == battleIndex; });
}

// Lower ones stand in front.
void BattleField::reorderByY() {
    std::vector<Node*> nodes;
    for (const Figure& one : m_figures) nodes.push_back(one.node.get());
    sortBy(nodes, [](const Node* one) { return one->position().y; }, Order::falling);
    // With the four allies at home, the heights 115, 85, 55 and 25 get the orders 2, 3, 4 and 5.
    for (size_t i = 0; i < nodes.size(); ++i) nodes[i]->setZ(kFigureZ + static_cast<int>(i));
}

// --- Poses

void BattleField::playOnce(Figure& figure, int action, Callback<> then) {
    figure.body->setAnimation(action, 0, 0, true, true);
    figure.body->setEndListener({this, [then] { then(); }});
}

void BattleField::take(Figure& figure, Pose pose, Callback<> then) {
    figure.pose = pose;
    // The blows in anyBlow are positive, so the side's sign is put on here: an ally may get -1695,
    // an enemy 1695.
    const bool isAnyBlow = (pose == kAttack || pose == kFinish) && figure.poses[pose] == 0;
    const int action = isAnyBlow ? anyBlow() * (figure.side == kAllies ? -1 : 1) : figure.poses[pose];
    // These poses go on until another is taken, so a callback given with them is dropped.
    const bool isLasting = pose == kIdle || pose == kLies || pose == kGroggy;
    if (!isLasting) return playOnce(figure, action, std::move(then));
    // Otherwise the end of the pose before could still be told, and its follow-up would break into
    // this one.
    figure.body->setEndListener({});
    figure.body->setAnimation(action, 0, CkivoCharacter::kEndless, true, false);
}

// --- An attack

void BattleField::showAction(const BattleAction& action) {
    // Kept as a copy, since the hits are shown in later frames.
    m_action = action;
    Figure* attacker = firstOf(
        m_figures, [&](const Figure& one) { return one.side == action.side && one.localIndex == action.localIndex; });
    // Nobody will run or strike, so the turn is handed on at once; no comeHome would do it.
    if (!attacker) return m_manager.attackForceSwitch();
    m_attacker = attacker->battleIndex;
    m_areHitsPending = true;
    // The first hit mark of the new animation must count as a change from off to on in step.
    m_isOnHit = false;
    showSkill(action.skill, action.side);
    // An animation may end without a hit mark. The hits are shown then at the latest, so the bars
    // and m_onHit don't miss them. Setting m_attacker to 0 stops step from watching him on his way
    // home.
    const Callback<> ended{this, [this] {
                               if (m_areHitsPending) showHits();
                               comeHome(std::exchange(m_attacker, 0));
                           }};
    const MercSkill* skill = MercenarySkillDataManager::getInstance()->getSkill(action.skill);
    if (skill && attacker->poses[kSkill] == 0) {
        // take is bypassed here, so the pose must be noted by hand. An unknown skill goes the
        // other way and becomes a plain attack.
        attacker->pose = kSkill;
        playOnce(*attacker, attacker->side == kAllies ? -skill->animation : skill->animation, ended);
    } else {
        take(*attacker, skill ? kSkill : kAttack, ended);
    }
    const bool isHeal = MercenarySkillDataManager::getInstance()->isHealSkill(action.skill);
    const Point to = destinationOf(*attacker, isHeal);
    // Against a single target he is sorted by height like the rest; otherwise he stands before
    // everybody. comeHome sorts again and so takes him back from kFrontZ.
    runTo(*attacker, to, {this, [this, node = attacker->node] {
                              if (m_action.hits.size() == 1)
                                  reorderByY();
                              else
                                  node->setZ(kFrontZ);
                          }});
    lookAt(to, attacker->side);
}

void BattleField::runTo(Figure& figure, Point to, Callback<> then) {
    figure.node->run(act::sequence({act::moveTo(kRun, to), act::call({this, [then] { then(); }})}));
}

Point BattleField::destinationOf(const Figure& attacker, bool isHeal) const {
    Point sum;
    int count = 0;
    // Averages the homes of the opponents hit, not where they are at the moment. An ally who hits
    // those at (460, 85) and (535, 115) gets the mean (497.5, 100) and stops at (317.5, 90).
    for (const BattleHit& hit : m_action.hits)
        for (const Figure& one : m_figures)
            if (one.battleIndex == hit.battleIndex && one.side != attacker.side) {
                sum = {sum.x + one.home.x, sum.y + one.home.y};
                ++count;
            }
    const bool isAlly = attacker.side == kAllies;
    // With no opponent among the hits there is no mean to divide for; healers stay in the middle
    // as well.
    if (count == 0 || isHeal) return m_site.middle[!isAlly];
    const float n = static_cast<float>(count);
    return {sum.x / n + (isAlly ? -kBeforeTarget : kBeforeTarget), sum.y / n - (isAlly ? 10 : 0)};
}

void BattleField::lookAt(Point at, BattleSide side) {
    if (m_isCameraFixed) return;
    const float ahead = side == kAllies ? -40 : 40;
    const auto clamped = [](float value, float whole) {
        return std::clamp(value, whole * (0.5f - kEdge), whole * (0.5f + kEdge));
    };
    // The ground moves against the target. In a window 640 wide, an ally bound for x = 280 gives
    // 640 - 280 - 46 = 314, within the allowed 272 to 368.
    const Point to{clamped(size().width - at.x + ahead * kZoom, size().width),
                   clamped(size().height - at.y - 50 * kZoom, size().height)};
    // An older camera run or a shake would pull at the same position and scale.
    m_ground->stopActions();
    m_ground->run(act::together({act::moveTo(kRun, to), act::scaleTo(kRun, kZoom)}));
}

void BattleField::lookAtAll() {
    m_ground->stopActions();
    m_ground->run(act::together({act::moveTo(kRun, {size().width / 2, size().height / 2}), act::scaleTo(kRun, 1)}));
}

void BattleField::setCameraFixed(bool fixed) {
    m_isCameraFixed = fixed;
    if (fixed) lookAtAll();
}

void BattleField::comeHome(int battleIndex) {
    // The index must belong to a figure, as the result isn't checked.
    Figure& figure = *figureOf(battleIndex);
    if (!figure.isDown()) take(figure, kIdle);
    if (!m_isCameraFixed) lookAtAll();
    // Only once he has arrived does the next turn or the end follow, so two attackers' runs don't
    // overlap. showFinish sets m_finisher beforehand to choose the end.
    runTo(figure, figure.home, {this, [this] {
                                    reorderByY();
                                    if (!m_finisher) return m_manager.attackForceSwitch();
                                    m_onEnd(m_finisher == kAllies ? kWon : kLost);
                                }});
}

// --- Blows

void BattleField::step(float seconds, int64_t secondsLeft) {
    const Ptr<BattleField> held(this);  // the end of a battle may close its screen
    m_manager.update(seconds, secondsLeft);
    for (const Figure& one : m_figures) hangBar(one);
    Figure* attacker = figureOf(m_attacker);
    if (!attacker) return;
    // The mark may stay on for several frames, but just its start counts: off, on, on, off, on
    // shows hits twice.
    const bool wasOnHit = std::exchange(m_isOnHit, attacker->body->getM_isHit());
    if (m_isOnHit && !wasOnHit) showHits();
}

void BattleField::showHits() {
    if (std::ranges::any_of(m_figures, [this](const Figure& one) { return isStruck(one); })) playSound(kHitSound);
    for (const BattleHit& hit : m_action.hits)
        if (Figure* figure = figureOf(hit.battleIndex)) showHit(*figure, hit);
    // Cleared after the loop, because showHit still needs the flag to tell the first mark, which
    // costs HP, from later ones, which only repeat the poses. m_onHit is told once for the same
    // reason.
    if (std::exchange(m_areHitsPending, false)) m_onHit();
    shake();
}

// Who is healed isn't; who has taken no harm from the blow is.
bool BattleField::isStruck(const Figure& figure) const {
    return figure.side != m_action.side && std::ranges::any_of(m_action.hits, [&](const BattleHit& hit) {
               return hit.battleIndex == figure.battleIndex;
           });
}

// The blow's later marks only let them start again.
void BattleField::showHit(Figure& figure, const BattleHit& hit) {
    if (figure.isDown()) return;
    if (m_areHitsPending) {
        showDamageNumber(figure, hit);
        figure.bar->addDamageToHpBar(hit.damage);
    }
    // The callbacks keep the index and look the figure up again, since a reference into m_figures
    // wouldn't survive its growth. Whether he falls is read from the bar, so the damage must have
    // been taken off it above. The attacker's own side is never struck, so a healer who heals
    // himself keeps the pose whose end brings him home.
    const int index = figure.battleIndex;
    if (figure.bar->getCurHp() <= 0)
        take(figure, kFalls, {this, [this, index] { take(*figureOf(index), kLies); }});
    else if (isStruck(figure))
        take(figure, kHit, {this, [this, index] { take(*figureOf(index), kIdle); }});
}

void BattleField::showDamageNumber(const Figure& figure, const BattleHit& hit) {
    const HitLook look = lookOf(hit, m_site.blocked);
    constexpr float kAboveBar = 20;
    auto* holder = make<Node>();
    const Size bar = figure.bar->size();
    // Placed on the ground, not on the figure: the number follows the camera but stays behind when
    // the figure runs on.
    holder->setPosition(m_ground->fromWorld(figure.bar->toWorld({bar.width / 2, bar.height + kAboveBar})));
    m_ground->add(holder, kNumberZ);
    std::vector<Node*> fading;
    if (look.strip) {
        auto* number = make<engine::StripLabel>(
            std::to_string(std::abs(hit.damage)),
            KivoUtility::getImageFileFullPath(std::string("fonts/") + look.strip + ".png"), look.width, look.height);
        number->setAnchor({0.5f, 0.5f});
        holder->add(number);
        fading.push_back(number);
    }
    if (look.mark) {
        constexpr float kTopBar = 61, kGrown = 1.2f, kHalf = 9;  // over those who stand behind there is less room
        // In a window 360 high, a holder at 230 leaves 69 / 1.2 - 9 = 48.5. At 260 it would be
        // 23.5, which the clamp raises to 25.
        const float room = (size().height - kTopBar - holder->position().y) / kGrown - kHalf;
        Sprite* mark = addPicture(holder, std::string("WorldMap/Image_fight/") + look.mark + ".png",
                                  points(0, hit.type == HP_CHANGE_CRITICAL ? std::clamp(room, 25.f, 50.f) : 19));
        if (mark && look.fades) fading.push_back(mark);
    }
    // The fade is over after 1.35 seconds, just before the holder removes itself and its children
    // at 1.45.
    for (Node* one : fading) one->run(act::sequence({act::delay(0.35f), act::fadeOut(1)}));
    holder->setScale(0.5f);
    holder->run(
        act::sequence({act::scaleTo(0.15f, 1.9f), act::scaleTo(0.1f, 1.2f), act::delay(0.1f),
                       act::together({act::moveBy(1.1f, {0, 20}), act::scaleTo(1.1f, 0.8f)}), act::removeSelf()}));
}

void BattleField::shake() {
    // The moves below are relative, so they start only from a ground at rest; during a camera run
    // there is no shake.
    if (!m_site.shakes || m_isCameraFixed || m_ground->runningActions() > 0) return;
    // The factors multiply to about 1.0004 and the moves add up to 0, so the ground ends
    // practically where it began. All three sequences last 0.14 seconds.
    m_ground->run(act::sequence({act::scaleBy(0.04f, 1.03f), act::scaleBy(0.06f, 0.943f), act::scaleBy(0.04f, 1.03f)}));
    m_ground->run(act::sequence({act::moveBy(0.04f, {0, -3}), act::moveBy(0.03f, {0, 3}), act::moveBy(0.03f, {0, -3}),
                                 act::moveBy(0.04f, {0, 3})}));
    constexpr Color kBlush{200, 0, 0, 255};
    m_ground->run(act::sequence({act::tintTo(0.07f, kBlush), act::tintTo(0.07f, engine::kWhite)}));
}

void BattleField::showSkill(int skill, BattleSide side) {
    constexpr const char* kPictures[] = {"UI_Resources_Q/Image_PVP/pn_text.png",
                                         "UI_Resources_Q/Image_PVP/pn_text2.png"};
    // Both sides' panels go before the skill is looked up, so a skill without a row just clears
    // them.
    for (Ptr<Sprite>& panel : m_panels)
        if (panel) panel->removeFromParent();
    const MercSkill* row = MercenarySkillDataManager::getInstance()->getSkill(skill);
    if (!row) return;
    const bool isRight = side == kEnemies;
    Sprite* panel =
        addPicture(this, kPictures[isRight], points(isRight ? size().width : 0, 224.5), {isRight ? 1.0f : 0.0f, 0});
    if (!panel) return;
    addText(panel, row->name, part(0.5, 0.5),
            {.size = 12, .color = engine::kWhite, .outline = 1, .outlineColor = {26, 15, 3, 128}});
    panel->run(act::sequence({act::delay(3), act::removeSelf()}));
    m_panels[isRight] = panel;
}

// --- Without anybody watching

void BattleField::showFighters() {
    // Brings bars and poses straight to the state of the battle, with no blows or numbers in
    // between.
    for (Figure& one : m_figures) {
        const BattleObjectData* fighter = battle().find(one.battleIndex);
        one.bar->setHpBar(fighter->hp);
        take(one, fighter->alive ? kIdle : kLies);
    }
}

void BattleField::showFinish(BattleSide winner, int localIndex) {
    const BattleSide losers = winner == kAllies ? kEnemies : kAllies;
    collapse(losers);
    m_finisher = winner;
    m_action = {};
    // Each loser is dealt what his bar still holds: 340 for a bar at 340, which would bring it to
    // 0.
    for (const Figure& one : m_figures)
        if (one.side == losers)
            m_action.hits.push_back(
                {.battleIndex = one.battleIndex, .damage = one.bar->getCurHp(), .type = HP_CHANGE_DAMAGE});
    Figure* striker =
        firstOf(m_figures, [=](const Figure& one) { return one.side == winner && one.localIndex == localIndex; });
    // Without a striker no pose will end and call comeHome, so the end is told here.
    if (!striker) return m_onEnd(winner == kAllies ? kWon : kLost);
    m_attacker = striker->battleIndex;
    m_areHitsPending = true;
    // Ends as in showAction, but comeHome now finds m_finisher set and tells m_onEnd instead of
    // passing the turn on.
    take(*striker, kFinish, {this, [this] {
                                 if (m_areHitsPending) showHits();
                                 comeHome(std::exchange(m_attacker, 0));
                             }});
    const Point to = m_site.middle[winner != kAllies];
    runTo(*striker, to, {});
    lookAt(to, winner);
}

void BattleField::battleEnded(End end) {
    // Takes a skill's name off the screen first, as whoever hears of the end may close the field.
    showSkill(-1, kNobody);
    m_onEnd(end);
}
