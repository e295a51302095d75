/*
 * Draws one dungeon's flag on the map and passes each touch on it to the callback given at
 * construction. reset reads the dungeon's state and builds everything that depends on it under
 * m_look, so a change is shown by throwing that node away and building it again. For a dungeon
 * under attack, showAttack adds the fight and a countdown, which drives updateTime until the time
 * is up and a reward may appear. The name and the flag's own touch area hang on the node itself
 * and outlast a reset.
 */
#include "screens/dungeons/UIMapDungeonNode.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/Creature.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

DungeonStatus statusOf(const DungeonData& dungeon) {
    // Closed is tested first and wins over an attack in progress.
    const auto* map = WorldMapDataManager::getInstance();
    return !map->isOpenDungeon(dungeon.id)             ? DungeonStatus::closed
           : map->isDungeonAttackProgress(dungeon.id) ? DungeonStatus::attacked
                                                       : DungeonStatus::idle;
}

// Only a reference to the dungeon is kept, so its data must outlive this node.
UIMapDungeonNode::UIMapDungeonNode(const DungeonData& dungeon, Callback<> clicked)
    : m_dungeon(dungeon), m_clicked(std::move(clicked)) {
    load("WorldMap/worldmap_flag.xml");  // what lies over the flag is built by `showAttack`
    setPosition(dungeon.location);
    constexpr float kName = 12;  // its height, below the flag
    // Covers the flag and the name below it. For a flag 50 high the area is 62 high with its
    // middle at 19, and so reaches from -12 to 50.
    addTouchArea(this, {size().width, size().height + kName}, {size().width / 2, (size().height - kName) / 2});
    addText(this, dungeon.name, part(0.5, -0.1),
            {.size = 9, .color = engine::kWhite, .outline = 1, .outlineColor = {66, 35, 18, 255}, .z = 100});
    reset();
}

void UIMapDungeonNode::addTouchArea(Node* parent, Size size, Point middle) {
    constexpr int kFlagSound = 69;
    auto* area = make<engine::Widget>(size);
    area->setPosition(middle);
    area->setTakesTouches(true);
    area->onClick({this, [this] {
                       playSound(kFlagSound);
                       m_clicked();
                   }});
    parent->add(area, -1);
}

void UIMapDungeonNode::reset() {
    if (m_look) m_look->removeFromParent();
    // Stopped before the parts are replaced, so no tick of the old countdown meets the new look.
    m_left.stop();
    m_fight = m_time = nullptr;
    m_look = make<Node>();
    m_look->setSize(size());
    add(m_look);
    m_status = statusOf(m_dungeon);
    m_flag = KivoUtility::spriteFrameOnMap(m_status == DungeonStatus::closed ? "FlagDisable" : "FlagNormal");
    put(m_flag.get(), m_look, part(0.5, 0), {0.5f, 0});
    if (m_status == DungeonStatus::attacked) return showAttack();
    // A dungeon with no visits yet gets the extra effect, unless an attack is running, which has
    // returned above.
    if (WorldMapDataManager::getInstance()->getOpenDungeonData(m_dungeon.id).clearCount != 0) return;
    constexpr int kNew = 1190;
    put(makeEffect(kNew), m_look, part(1, 1.1), {0.5f, 0.5f}, 1);
}

void UIMapDungeonNode::setSelected(bool selected) {
    // Closed and attacked flags don't change. The selection isn't stored, so a reset shows the
    // flag unselected.
    if (m_status == DungeonStatus::idle)
        KivoUtility::setSpriteFrameOnMap(m_flag, selected ? "FlagSelect" : "FlagNormal");
}

void UIMapDungeonNode::showAttack() {
    constexpr int kFight = 265;
    m_fight = put(makeEffect(kFight), m_look, part(0.5, 1.65), {0.5f, 0.5f}, 2);
    m_time = uiutil::SpriteWithResource(resource("attack_progress_bg"));
    m_look->add(m_time, 3);
    Sprite* bar = uiutil::SpriteWithResource(resource("attack_progress"));
    // If a picture is missing there is no bar, but the countdown below still runs, and with it the
    // reward at the end.
    if (m_time && bar) {
        m_progress = make<engine::ProgressTimer>(bar);
        m_progress->setMidpoint({0, 0.5f});
        put(m_progress.get(), m_time, part(0.5, 0.5));
        m_timeLabel = addText(m_time, "", part(0.5, 0.5), {.size = 10});
        constexpr float kKnapsack = 40;  // its height, above the time
        // The area also covers the 40 above the plate: a plate 20 high gives one 60 high, from 0
        // to 60.
        const Size time = m_time->size(), both{time.width, time.height + kKnapsack};
        addTouchArea(m_time, both, {both.width / 2, both.height / 2});
    }
    m_left.run(this, WorldMapDataManager::getInstance()->getDungeonAttackData(m_dungeon.id).endTime,
               &UIMapDungeonNode::updateTime);
}

void UIMapDungeonNode::updateTime(int64_t left) {
    if (left > 0) {
        if (m_timeLabel) m_timeLabel->setText(KivoUtility::clockText(left));
        // The bar shows the time gone by: 150 left of 600 gives 75. An attackTime of 0 would
        // divide by zero.
        if (m_progress && m_dungeon.attackTime > 0)
            m_progress->setPercentage(100 - static_cast<float>(left) * 100 / static_cast<float>(m_dungeon.attackTime));
        return;
    }
    for (const Ptr<Node>& node : {m_fight, m_time})
        if (node) node->setVisible(false);
    if (!WorldMapDataManager::getInstance()->isRewardWaiting(m_dungeon.id)) return;
    // Hung on the flag, so the next reset removes it with m_look. It stands on the flag's upper
    // edge and gets a touch area of its own.
    if (Sprite* reward = addPicture(m_flag, "WorldMap/Image_fight/world_reward_icon", part(0.5, 1), {0.5f, 0}))
        addTouchArea(reward, reward->size(), {reward->size().width / 2, reward->size().height / 2});
}
