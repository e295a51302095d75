// Whatever is opened can be seen, wherever the player comes from, and the back key closes it first.
#include <typeinfo>

#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "scene/DemoGame.h"
#include "scene/WayOut.h"
#include "screens/daily/UIDailyDungeonWaitRoom.h"
#include "screens/guild/PopupCreateGuild.h"
#include "screens/hud/UIMain.h"
#include "screens/market/UICityMerchant.h"
#include "screens/orders/UIFourniture.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "screens/orders/UIResearchOrder.h"
#include "screens/quests/PannelDWMQuest.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/PopupFournitureRanking.h"
#include "ui/Popups.h"

// Opens each of seven screens in the shop and, over it, each of three others, which makes 21
// pairs. The second has to become the front screen, and then both must be left by taps on their
// ways out. Each pair has to end with no screen open, because the next one begins from the bare
// shop.
class FrontScreenTest : public DemoGame {
protected:
    FrontScreenTest() : DemoGame(builtWorld(), "grown") {}
};

TEST_F(FrontScreenTest, IsTheOneThatWasOpenedLast) {
    enterShop();
    ASSERT_TRUE(answered());
    // They differ in tag and in layer, as a screen in a high layer could cover one that is opened
    // after it.
    const std::function<void()> below[] = {
        [] { openPopup(new PannelDWMQuest, {.tag = Tag::missions}); },
        [] { openPopup(new UIResearchOrder, {.tag = Tag::named}); },
        [] { openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders}); },
        [] { openPopup(new UIFourniture(0, 0), {.tag = Tag::orders, .z = Z::hud}); },
        [] { openPopup(new PopupCreateGuild, {.tag = Tag::question}); },
        [] { openPopup(new UICityMerchant, {.tag = Tag::cityMerchant, .z = Z::panel}); },
        [] { UIDailyDungeonWaitRoom::open(2, 1); },
    };
    const std::function<void()> above[] = {
        [this] { floor->onStartAddCashGold(CPannelAddCashGoldNew::kCash); },
        [] { KivoUtility::getUIMain()->onBtnInventory(); },
        [] { openPopup(new PopupFournitureRanking(true), {.tag = Tag::orderRanking, .z = Z::battle}); },
    };
    for (const auto& first : below)
        for (const auto& second : above) {
            first();
            frames(40);
            const UIBase* const under = frontScreen();
            // The difference of the two addresses is the place in the list, 0 for the first.
            ASSERT_TRUE(under) << "screen " << &first - below;
            second();
            EXPECT_TRUE(until([&] { return frontScreen() && frontScreen() != under; }))
                << typeid(*under).name() << " hides way " << &second - above;
            frames(40);
            // Ten tries are enough for two screens and some questions on the way, and they end the
            // loop when a screen won't close.
            for (int i = 0; i < 10 && frontScreen(); ++i) {
                tapWayOut();
                frames(60);
            }
            // The message is built only when the check fails, so there is a front screen to name
            // by then.
            ASSERT_FALSE(frontScreen()) << typeid(*frontScreen()).name() << " can't be left";
        }
}
