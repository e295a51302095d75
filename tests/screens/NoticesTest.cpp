#include "core/cKivoIcon.h"
#include "engine/Label.h"
#include "platform/LumoLink.h"
#include "scene/DemoGame.h"
#include "screens/notices/CLevelUpNewItem.h"
#include "screens/notices/CPannelLumox.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"

class NoticesTest : public DemoGame {
protected:
    NoticesTest() { enterShop(); }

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
    EXPECT_TRUE(until([this] { return server.asked("setlumoxreward") == 1; }));
    engine::app().tap(accept->worldBox().middle());
    EXPECT_TRUE(until([this] { return server.asked("setlumoxreward") == 2; }));

    LumoLink::getInstance()->setAcceptReward(true);
    EXPECT_EQ(accept->opacity(), 127);
    EXPECT_EQ(accept->label()->text(), "Received");
    engine::app().tap(buttons[0]->worldBox().middle());
    frames(2);
    EXPECT_FALSE(CPannelLumox::sInstance);
    LumoLink::getInstance()->setAcceptReward(true);  // nobody to tell
}

TEST_F(NoticesTest, NewItemsTakeTurnsOnceTheirPicturesAreHere) {
    auto* panel = openPopup(new CLevelUpNewItem);
    std::vector<cKivoIcon*> icons;
    EXPECT_TRUE(until([&] { return (icons = all<cKivoIcon>(*panel)).size() == 9; }));  // furniture and licences, 4 and 5
    const auto shows = [&](size_t icon) { return icons[icon]->opacity() > 0 && icons[icon]->scale() > 0; };
    const auto isLicensePage = [&](bool second) { return shows(4) != second && shows(8) == second; };
    EXPECT_TRUE(until([&] { return isLicensePage(false); }));
    EXPECT_TRUE(until([&] { return isLicensePage(true); }));
    EXPECT_TRUE(until([&] { return isLicensePage(false); }));
}
