/*
 * Checks that the bar's percentage follows the damage and stays between 0 and 100.
 */
#include "screens/battle/BattleHpBar.h"

#include "engine/Sprite.h"
#include "engine/Stage.h"

class BattleHpBarTest : public Stage {};

TEST_F(BattleHpBarTest, IsAsFullAsTheFighterIsWell) {
    auto* bar = make<BattleHpBar>();
    bar->setHpBarInfo(1, 1, 2000, true)->build(scene, 1);
    // Of 2000 points 1000 go, then 980, so 20 are left, which is 1%; healing 3000 stops at 2000.
    const struct {
        int damage;
        float percent;
    } blows[] = {{1000, 50}, {980, 1}, {-3000, 100}, {500, 75}, {1500, 0}};
    for (const auto& blow : blows) {
        bar->addDamageToHpBar(blow.damage);
        frames(60 * 2);
        EXPECT_FLOAT_EQ(bar->child<engine::ProgressTimer>(Node::kNoTag)->percentage(), blow.percent);
    }
}
