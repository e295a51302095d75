#include "screens/battle/BattleHpBar.h"

#include "engine/Sprite.h"
#include "engine/Stage.h"

class BattleHpBarTest : public Stage {};

TEST_F(BattleHpBarTest, IsEmptyOnlyForWhoeverIsBeaten) {
    auto* bar = make<BattleHpBar>();
    bar->setHpBarInfo(1, 1, 2000, true)->build(scene, 1);
    const auto shown = [&] {
        frames(60 * 2);
        return bar->child<engine::ProgressTimer>(Node::kNoTag)->percentage();
    };
    bar->addDamageToHpBar(1000);
    EXPECT_FLOAT_EQ(shown(), 50);
    bar->addDamageToHpBar(999);
    EXPECT_GT(shown(), 5) << "he fights on";
    bar->addDamageToHpBar(1);
    EXPECT_EQ(shown(), 0);
}
