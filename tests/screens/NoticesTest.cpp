/*
 * Takes the player through invitations, news of new items, options and coupons in a shop that is
 * already entered. The tests open a panel, act on it by taps or direct calls, and then look at the
 * panel, the stored settings and the number of requests that the demo server has counted. Answers
 * and animations take frames, so most results are awaited with until(). Where nothing has a name
 * to search by, nodes are picked by their order in the tree.
 */
#include <algorithm>

#include "core/cKivoIcon.h"
#include "engine/Label.h"
#include "engine/Settings.h"
#include "entry/LumoLink.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/DemoGame.h"
#include "screens/notices/CLevelUpNewItem.h"
#include "screens/notices/CPannelLumox.h"
#include "screens/options/COptionPopup.h"
#include "screens/options/GameSceneOptionNewCoupon.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"

class NoticesTest : public DemoGame {
protected:
    NoticesTest() { enterShop(); }

    // Goes depth first: a node comes before those below it, and siblings keep their order. The
    // tests' indexes rest on this. The node passed in is not part of the result, and the pointers
    // own nothing.
    template <class T>
    static std::vector<T*> all(const Node& in) {
        std::vector<T*> found;
        for (const auto& child : in.children()) {
            if (auto* one = dynamic_cast<T*>(child.get())) found.push_back(one);
            const auto below = all<T>(*child);
            found.insert(found.end(), below.begin(), below.end());
        }
        return found;
    }
};

TEST_F(NoticesTest, AnAcceptedInvitationIsRewardedOnce) {
    auto* panel = openPopup(new CPannelLumox);
    frames(30);
    const auto buttons = all<cUIButtonAction>(*panel);  // close, invite, accept, and one at rest
    ASSERT_EQ(buttons.size(), 4u);
    cUIButtonAction* accept = buttons[2];
    EXPECT_EQ(accept->opacity(), 255);
    LumoLink::getInstance()->accept(4711);
    // Accepting reports itself without a tap. Until the reward is confirmed the button stays live,
    // so the tap below sends a second request.
    EXPECT_TRUE(until([this] { return server.asked("setlumoxreward") == 1; }));
    tapAt(accept->worldBox().middle());
    EXPECT_TRUE(until([this] { return server.asked("setlumoxreward") == 2; }));

    // The open panel has to hear of this at once, as no frame runs before its button is checked.
    LumoLink::getInstance()->setAcceptReward(true);
    EXPECT_EQ(accept->opacity(), 127);
    EXPECT_EQ(accept->label()->text(), "Received");
    tapAt(buttons[0]->worldBox().middle());
    frames(2);
    // Must be cleared on closing, or the call below would reach a panel that is gone.
    EXPECT_FALSE(CPannelLumox::sInstance);
    LumoLink::getInstance()->setAcceptReward(true);  // nobody to tell
}

TEST_F(NoticesTest, AnInvitationThatIsAcceptedAtTheTitleIsReportedInTheShop) {
    floor->BackToMenuScene();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    LumoLink::getInstance()->accept(4712);
    // At the title the invitation cannot be reported yet; it has to be kept until the shop is
    // entered again.
    EXPECT_FALSE(LumoLink::getInstance()->acceptCheck());
    goIn();
    EXPECT_TRUE(until([this] { return server.asked("setlumoxreward") == 1; }));
}

TEST_F(NoticesTest, NewItemsTakeTurnsOnceTheirPicturesAreHere) {
    auto* panel = openPopup(new CLevelUpNewItem);
    std::vector<cKivoIcon*> icons;
    // The list is gathered anew on each try, so no pointer from an earlier state of the panel is
    // kept.
    EXPECT_TRUE(until([&] { return (icons = all<cKivoIcon>(*panel)).size() == 11; }));
    // Six pieces of furniture over five licences, whichever came first.
    std::stable_sort(icons.begin(), icons.end(), [](auto* a, auto* b) { return a->position().y > b->position().y; });
    const auto shows = [&](size_t icon) { return icons[icon]->opacity() > 0 && icons[icon]->scale() > 0; };
    // After sorting, 0 to 5 are furniture and 6 to 10 licences. The first page shows icon 6 and
    // hides 10, the second the reverse. For second = true, shows(6) must be false and shows(10)
    // true; halfway through a turn neither page may match.
    const auto isLicensePage = [&](bool second) { return shows(6) != second && shows(10) == second; };
    EXPECT_TRUE(until([&] { return isLicensePage(false); }));
    EXPECT_TRUE(until([&] { return isLicensePage(true); }));
    // Back to the first page: the pages go round instead of stopping at the last.
    EXPECT_TRUE(until([&] { return isLicensePage(false); }));
}

TEST_F(NoticesTest, OptionsAreKeptAndToldToTheServerOnce) {
    enum { kMusic = 0, kReady = 2, kNews = 5 };
    // The choices are made one after the other, and the popup is then left, before the server's
    // count is looked at. A failed ASSERT leaves only this lambda.
    const auto change = [&](std::vector<std::pair<int, bool>> choices) {
        COptionPopup::open();
        auto* options = findOnFloor<COptionPopup>();
        ASSERT_TRUE(options);
        for (const auto& [kind, on] : choices) options->clickCheckbox(on, kind);
        options->BackToGamePlay();
        ASSERT_TRUE(answered());
    };
    const int told = server.asked("setpushoption");
    change({{kMusic, false}, {kReady, false}, {kNews, false}});
    // Three options changed, but only one request.
    EXPECT_EQ(server.asked("setpushoption"), told + 1);
    // Switched on and off again, the option ends as it was, so there is nothing to tell the
    // server.
    change({{kReady, true}, {kReady, false}});
    EXPECT_EQ(server.asked("setpushoption"), told + 1);
    EXPECT_EQ(engine::settings::text("OPTION_BGM"), "false");
    EXPECT_FALSE(PlayerLogin::sharedData()->getPushOption(kReady));
}

TEST_F(NoticesTest, ACouponIsAnsweredAndTheNextOneCanBeTyped) {
    auto* coupon = openPopup(new GameSceneOptionNewCoupon, {.tag = Tag::coupon, .z = Z::screen});
    const auto answer = [] { return findOnFloor<GameSceneOptionNewCouponSub>(); };
    // No text at all must be taken without harm and leave the popup usable for the numbers below.
    coupon->recvCouponText(nullptr);  // the host has nothing
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    // The same number twice: the second time gives another code and no gold, so the whole round
    // brings 1000 just once.
    const std::pair<const char*, int> cases[] = {{"WELCOME", 0}, {"WELCOME", 193}, {"CAKE", 191}};
    for (const auto& [number, code] : cases) {
        coupon->recvCouponText(number);
        VXRManagerAndroid::getInstance()->sendServerCouponNum(number);
        ASSERT_TRUE(until(answer)) << number;
        EXPECT_EQ(PlayerOffers::sharedData()->getCouponResult(), code);
        answer()->onBtnOk();
        frames(2);
        EXPECT_FALSE(answer());
        // Only the answer closes; the popup below it must be the same object, ready for the next
        // number.
        EXPECT_EQ(findOnFloor<GameSceneOptionNewCoupon>(), coupon);
    }
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold + 1000);
}
