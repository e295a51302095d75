/*
 * Drives the map's effects and bubbles through their shared managers and checks what a player
 * would see after a given number of frames. A demo shop supplies the scene, an effect or icon is
 * added to it, frames are run, and then positions, visibility or the manager's idle state are
 * read. Because the managers are shared, what one test leaves in them could reach the next, so the
 * fixture clears them at its end. Nodes that should vanish are watched through weak references,
 * which do not keep them alive.
 */
#include "engine/Stage.h"
#include "map/DemoShop.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"

class EffectsTest : public Stage {
protected:
    // The body of a destructor runs before the members go, so everything is forgotten while the
    // shop and its scene still exist.
    ~EffectsTest() override { forgetAll(Until::floorEnds); }

    DemoShop shop;
    EffectManager& effects = *EffectManager::sharedMng();
    PlayerMoney& player = *PlayerMoney::sharedData();
};

TEST_F(EffectsTest, ADropIsCollectedByItselfAndFliesToTheHud) {
    EffectAction* coin = effects.addEffectActionGold(shop.scene, 25, {100, 100});
    ASSERT_TRUE(coin);
    const Weak<Node> icon = coin->icon();
    // The two waits cut the drop's life in two: after 50 frames the icon is gone but something
    // still runs, and after 360 more nothing does.
    frames(50);
    EXPECT_FALSE(icon);            // it has landed, and a number and a flying coin have taken its place
    EXPECT_FALSE(effects.isIdle());
    frames(60 * 6);
    EXPECT_TRUE(effects.isIdle());
}

TEST_F(EffectsTest, AGoldKeyWaitsForATapAndIsTakenOnce) {
    EffectAction* key = effects.addEffectActionGoldKey(shop.scene, 1, {300, 100});
    EXPECT_FALSE(effects.touchEndedWithLocation(key->icon()->worldBox().middle()));  // still on its way
    frames(60 * 10);
    const Point at = key->icon()->worldBox().middle();
    EXPECT_FALSE(effects.touchEndedWithLocation(at + Point{200, 0}));
    PlayerVisit::sharedData()->visitsFriend = true;  // it is not in the friend's shop
    // The flag is a plain field, so a few frames must pass before the key can react to it; the
    // same holds when it is set back.
    frames(3);
    EXPECT_FALSE(effects.touchEndedWithLocation(at));
    PlayerVisit::sharedData()->visitsFriend = false;
    frames(3);
    EXPECT_TRUE(effects.touchEndedWithLocation(at));
    // The key's place has not changed since the tap before, so only its having been taken can
    // explain the refusal.
    EXPECT_FALSE(effects.touchEndedWithLocation(at));
}

TEST_F(EffectsTest, AFlightTakesLongerFromFarAway) {
    PlayerVisit::sharedData()->visitsFriend = true;  // all flies to the lower left
    EffectActionMove* near = effects.addEffectActionMoveGold(shop.scene, 5, {100, 30});
    EffectActionMove* far = effects.addEffectActionMoveGold(shop.scene, 5, {630, 30});
    // Counted from the start, near has arrived by frame 33, far is still beyond x = 100 at frame
    // 93, and it has arrived by frame 123. Near has 70 to go to x = 30, far has 600.
    frames(33);
    EXPECT_EQ(near->icon()->position(), (Point{30, 26}));
    frames(60);
    EXPECT_GT(far->icon()->position().x, 100);
    frames(30);
    EXPECT_EQ(far->icon()->position(), (Point{30, 26}));
}

TEST_F(EffectsTest, NumbersThatComeTogetherStandOneAboveTheOther) {
    // Gold shown at another place must not push up the numbers at (100, 100), so the stars keep
    // their exact point and only the coins, which come second there, are raised.
    effects.addEffectGold(shop.scene, 5, {500, 300});
    effects.addEffectExp(shop.scene, 2, {100, 100});
    const Ptr<Node> stars = shop.scene->children().back();
    effects.addEffectGold(shop.scene, 10, {100, 100});
    const Ptr<Node> coins = shop.scene->children().back();
    EXPECT_EQ(stars->position(), (Point{100, 100}));
    EXPECT_EQ(coins->position().x, 100);
    EXPECT_GT(coins->position().y, 120);
}

TEST_F(EffectsTest, ShowsNothingThatThePlayerCannotGet) {
    EXPECT_FALSE(effects.addEffectActionRecipe(shop.scene, 987654, {}));
    EXPECT_FALSE(effects.addEffectActionLicMtrl(shop.scene, 987654, {}, {}, kindTree));
    // At the highest level a player's experience has nowhere to go, so its effect is refused with
    // null; the one added by addEffectActionMerExp does not depend on that level.
    player.setM_level(player.maximumLevel);
    EXPECT_FALSE(effects.addEffectActionExp(shop.scene, 5, {}));
    EXPECT_TRUE(effects.addEffectActionMerExp(shop.scene, 5, {}));
    EXPECT_FALSE(effects.addEffectActionGold(nullptr, 5, {}));  // after the floor has gone
}

TEST_F(EffectsTest, AStandsBubblePaysOutAndGoes) {
    FurnitureFuncStand* stand = nullptr;
    // The first stand in the list is kept; later ones are passed over by the null check.
    for (const auto& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())
        if (!stand) stand = dynamic_cast<FurnitureFuncStand*>(piece.get());
    ASSERT_TRUE(stand);
    auto* icons = CIconFurnitureStandMng::sharedMng();
    icons->createIconCollectStand(stand);
    CIconCollecting* bubble = icons->getIconWithTargetFurniture(stand);
    ASSERT_TRUE(bubble);
    EXPECT_TRUE(bubble->isVisible());
    icons->hideIconAll(1);
    EXPECT_TRUE(bubble->isVisible());  // of another floor
    icons->hideIconAll(0);
    EXPECT_FALSE(bubble->isVisible());
    icons->showIconAll(-1);

    bubble->setRewards(30, 4);
    bubble->callBackCollecting();
    // An ordinary bubble needs these 125 frames to go after it is collected, whereas the one of a
    // special sale below is gone when the call returns.
    frames(60 * 2 + 5);
    EXPECT_FALSE(icons->getIconWithTargetFurniture(stand));
    EXPECT_FALSE(effects.isIdle());

    // The first payout may still be running. Without clearing it, the last check for a busy
    // manager would pass even if the second bubble paid nothing.
    effects.forget();
    icons->createIconCollectStand(stand, 30, 4, true);  // of a special sale: at once
    frames(1);
    icons->getIconWithTargetFurniture(stand)->callBackCollecting();
    EXPECT_FALSE(icons->getIconWithTargetFurniture(stand));
    EXPECT_FALSE(effects.isIdle());
}

TEST_F(EffectsTest, ABarStandsOverItsMachineUpstairs) {
    FurnitureFunc* machine = nullptr;
    for (const auto& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())
        if (!machine) machine = dynamic_cast<FurnitureFunc*>(piece.get());
    ASSERT_TRUE(machine);
    // The floor is changed only while the bar is made, since the bar takes its place at that
    // moment. The newest child of the map layer is then the bar just made.
    const auto barOn = [&](int floor) {
        machine->setM_floor(floor);
        CIconFunitureMakeMng::sharedMng()->createMakProgressBar(machine, 1000);
        machine->setM_floor(0);
        return shop.mapLayer->children().back();
    };
    const Ptr<Node> below = barOn(0), above = barOn(1);
    // Both bars belong to one machine, so their difference is purely the floor: nothing sideways,
    // one floor height upwards.
    EXPECT_EQ(above->position() - below->position(), (Point{0, CIsometricMap::kFloorHeight}));
    EXPECT_GE(above->z(), shop.scene->getLayerIso(1)->z()) << "the upper floor hides it";
}

TEST_F(EffectsTest, ARidersBubbleGoesWithHim) {
    GCharacterManager people;
    people.init(shop.scene);
    const int index = people.addChar(npcClerk, 0, 0, 22, 60, jobBaker);
    GCharacter* rider = people.getGcharacterByCharindex(index);
    people.createIconCollectChain(rider, 5, 5, 0, 1, 0);
    // The weak reference lets the last check see that the bubble is really freed with its rider,
    // not merely taken off the screen.
    const Weak<Node> bubble = people.getIconWithTargetChar(rider);
    ASSERT_TRUE(bubble);
    EXPECT_TRUE(bubble->parent());
    people.deleteChar(index);
    frames(1);
    EXPECT_FALSE(bubble);
}
