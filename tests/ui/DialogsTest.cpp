/*
 * Opens the game's dialogs, presses their buttons and checks what is left on screen and what the
 * answer did. The first group works on a bare stage, where the number of the scene's children
 * tells whether a dialog has gone. The second plays in a demo game with a scripted server, where
 * dialogs are opened on the shop floor or brought up by refused requests. Buttons and labels are
 * found through shown(), which passes over hidden branches, so their order in the tree matters to
 * the indexes used here.
 */
#include "World.h"
#include "core/KivoUtilityScene.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Stage.h"
#include "scene/DemoGame.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupOneButton.h"
#include "screens/dialogs/PopupProfile.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "tests/ui/Shown.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"
#include "ui/dialogs/Notices.h"

class DialogsTest : public Stage {
protected:
    DialogsTest() { engine::files::addSearchPath(builtWorld() / "package"); }
    // The popup comes from new, so its maker still holds a reference. Once the scene has taken it,
    // release() gives that one up and leaves the scene to keep it; otherwise a closed popup would
    // not be freed.
    template <class T>
    T* open(T* popup) {
        scene->add(popup);
        popup->release();
        frames(1);
        return popup;
    }
};

// Without a callback either answer closes the popup. With m_yesCallback set the popup passes
// itself to the callback and stays open, so closing is then up to the callback.
TEST_F(DialogsTest, CallBackOrElseClose) {
    for (const int answer : {0, 1}) {
        auto* popup = open(new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide));
        const auto buttons = shown<cUIButtonAction>(popup);
        ASSERT_EQ(buttons.size(), 2u);
        tapOn(buttons[static_cast<size_t>(answer)]);
        frames(2);
        EXPECT_EQ(scene->childCount(), 0u);
    }
    auto* popup = open(new CommonPopup(CommonPopup::kConfirm, CommonPopup::kSmall));
    CommonPopup* called = nullptr;
    popup->m_yesCallback = {popup, [&called](CommonPopup* by) { called = by; }};
    tapOn(shown<cUIButtonAction>(popup).front());
    frames(2);
    EXPECT_EQ(called, popup);
    EXPECT_TRUE(popup->isRunning());
}

TEST_F(DialogsTest, AskClosesBeforeItActs) {
    // This starts as true so that the test also fails if the action is not run at all. The action
    // looks for the popup by its tag and must no longer find it.
    bool wasOpen = true;
    ask("Sell all?", {scene, [&] { wasOpen = scene->child<CommonPopup>(Tag::popup); }});
    frames(30);
    auto* popup = scene->child<CommonPopup>(Tag::popup);
    ASSERT_TRUE(popup);
    popup->onBtnYes();
    EXPECT_FALSE(wasOpen);
}

TEST_F(DialogsTest, AlertsCentreTheirButtonsAndGoWithTheAnswer) {
    std::string answer;
    const auto alert = [&](bool two) {
        // With the animation off, the boxes can be measured after a single frame.
        auto* popup = CommonAlertPopup::create()->setMessage("Full", {0.5f, 0.6f})->setAnimation(false);
        popup->setPositiveButton({scene, [&] { answer += "yes "; }});
        if (two) popup->setNegativeButton({scene, [&] { answer += "no "; }}, "Later");
        popup->show(scene, 1);
        frames(1);
        return popup;
    };
    auto* one = alert(false);
    auto buttons = shown<engine::Button>(one);  // and the cross in the corner
    ASSERT_EQ(buttons.size(), 2u);
    // The cross comes first in the tree, so the answer is at index 1. Half of the 640 points of
    // width is 320.
    EXPECT_FLOAT_EQ(buttons[1]->worldBox().middle().x, 320);
    tapOn(buttons[1]);
    frames(2);
    EXPECT_EQ(scene->childCount(), 0u);

    buttons = shown<engine::Button>(alert(true));
    ASSERT_EQ(buttons.size(), 3u);
    const Rect yes = buttons[1]->worldBox(), no = buttons[2]->worldBox();
    // The two answers stand 10 apart. The left edge of the one plus the right edge of the other
    // make 640 when both margins are equal: a pair from 200 to 440, for instance.
    EXPECT_FLOAT_EQ(no.x - yes.x - yes.width, 10);
    EXPECT_FLOAT_EQ(yes.x + no.x + no.width, 640);
    tapOn(buttons[2]);
    frames(2);
    EXPECT_TRUE(shown<CommonAlertPopup>(scene).empty());  // out of sight at once, gone a moment later
    // Whoever taps twice presses nothing that lies behind it.
    scene->setTouchHandler({.began = {scene, [&](Touch&) { return answer += "behind ", true; }}});
    // The second tap falls where the button was, while the popup is hidden but may still be in the
    // scene. The scene's own handler would add "behind" to the answer if the tap got through.
    engine::app().tap(no.middle());
    frames(20);
    EXPECT_EQ(scene->childCount(), 0u);
    EXPECT_EQ(answer, "yes no ");
}

// The sheet loses height around a fixed middle, so both its edges move inward. From the bottom up
// the order must remain: the answer, the words, the cross, the upper edge, with no two of them
// touching. The cross is the first button found and the answer the last.
TEST_F(DialogsTest, AFewWordsKeepTheirPlaceOnALowerSheet) {
    auto* popup = CommonAlertPopup::create()->setMessage("Full", {0.5f, 0.55f})->setAnimation(false)->show(scene, 1);
    const Rect high = popup->worldBox();
    lowerSheet(*popup);
    const Rect low = popup->worldBox(), words = shown<engine::Label>(popup).front()->worldBox(),
               cross = shown<engine::Button>(popup).front()->worldBox(),
               yes = shown<engine::Button>(popup).back()->worldBox();
    EXPECT_LT(low.height, high.height);
    EXPECT_FLOAT_EQ(low.middle().y, high.middle().y);
    EXPECT_GT(words.y, yes.y + yes.height);
    EXPECT_LT(words.y + words.height, cross.y);
    EXPECT_LT(cross.y + cross.height, low.y + low.height);
}

TEST_F(DialogsTest, GiftsAreShownOneAfterAnother) {
    auto* notice = open(new PopupXmlOneButton(PopupXmlOneButton::kGiftReceived));
    for (const char* sender : {"Mina", "Bora", "Tom"}) notice->addGiftReceive(sender, 5);
    // Three gifts need three taps. The notice must still be running before each of them and be
    // gone after the last, so the first two taps may only turn to the next gift.
    for (int left = 2; left >= 0; --left) {
        EXPECT_TRUE(notice->isRunning());
        tapOn(shown<cUIButtonAction>(notice).front());
        frames(2);
    }
    EXPECT_EQ(scene->childCount(), 0u);
}

class DialogsOnTheFloorTest : public DemoGame {
protected:
    // Everything lies in the window, and there is a button to go on with.
    void check(const std::string& name, Node* popup) {
        // A failed ASSERT leaves check() but not the loop that called it, so the remaining kinds
        // are still tried. The name in the message tells which kind it was.
        ASSERT_TRUE(popup) << name;
        frames(40);
        ASSERT_TRUE(popup->isRunning()) << name;
        EXPECT_FALSE(shown<KivoSpriteTouch>(popup).empty() && shown<engine::Button>(popup).empty()) << name;
        for (const Label* label : shown<Label>(popup)) {
            const Rect box = label->worldBox();
            EXPECT_TRUE(label->text().empty() ||
                        (box.x >= 0 && box.y >= 0 && box.x + box.width <= 640 && box.y + box.height <= 360))
                << name << ": " << label->text();
            // A placeholder that is still in the text means that a value was not filled in for
            // this kind.
            for (const char* unfilled : {"%d", "%s"})
                EXPECT_EQ(label->text().find(unfilled), std::string::npos) << name << ": " << label->text();
        }
        // The popup is taken away by hand, without pressing its buttons, so that no answer acts on
        // the game and the next kind finds the floor clear.
        popup->removeFromParent();
        frames(1);
    }
};

TEST_F(DialogsOnTheFloorTest, EveryKindHasItsTextsAndAWayOut) {
    enterShop();
    auto* manager = PopupManager::getInstance();
    // Each type is pushed, even one without a window; just those that have a window are then
    // fetched and checked.
    for (unsigned type = 0; type <= 95; ++type) {
        manager->pushPopupOneButton(type);
        if (PopupOneButton::hasWindow(type)) check("notice " + std::to_string(type), manager->getOneButtonType(type));
    }
    for (int type = 0; type <= 40; ++type)
        check("question " + std::to_string(type), openPopup(new PopupTwoButton(type)));
    // The notice for a purchase under way is left out because it shows no button, which check()
    // insists on.
    for (int kind = 0; kind <= 70; ++kind)
        if (kind != PopupXmlOneButton::kBuyWait)
            check("news " + std::to_string(kind), openPopup(new PopupXmlOneButton(kind, {.value = 1, .text = "Mina"})));
    for (int kind = 0; kind <= 40; ++kind)
        check("offer " + std::to_string(kind),
              openPopup(new PopupXmlTwoButton(kind, {.text = "Mina"}), {.tag = Tag::question}));
    for (const auto kind : {PopupProfile::kOwn, PopupProfile::kEditor, PopupProfile::kOther, PopupProfile::kVisited})
        check("profile " + std::to_string(kind), PopupProfile::open(kind));
}

// Two notices are open at once. Removing the one that waits must leave the earnings alone,
// although both are looked up under the same tag.
TEST_F(DialogsOnTheFloorTest, OnlyTheNoticeThatWaitsForTheStoreGoes) {
    enterShop();
    auto* earnings = openPopup(new PopupOneButton(PopupManager::kEarnings));
    auto* waiting = openPopup(new PopupXmlOneButton(PopupXmlOneButton::kBuyWait));
    frames(1);
    EXPECT_TRUE(shown<KivoSpriteTouch>(waiting).empty());
    PopupXmlOneButton::removeBuyWaitPopup();
    EXPECT_TRUE(earnings->isRunning());
    EXPECT_FALSE(findOnFloor<PopupXmlOneButton>(Tag::popup));

    // With 30 and 12 set as earnings, the tap must close the notice and leave the gold as it is;
    // adding them here would count 42 twice.
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    PlayerEarnings::sharedData()->backgroundGold = 30;
    PlayerEarnings::sharedData()->backgroundBonusGold = 12;
    frames(40);
    tapOn(shown<cUIButtonAction>(earnings).front());
    frames(2);
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold) << "the server's answer has brought it";
    EXPECT_FALSE(findOnFloor<PopupOneButton>(Tag::popup));
}

// There is no shop yet behind these questions: each answer must lead on. The title lets a known guest in by itself.
TEST_F(DialogsOnTheFloorTest, WhoHasLeftTheGameComesBack) {
    constexpr int kMayRejoin = 181, kNotYet = 183;
    // What the server will say is set before the tap that leads to the next request. This first
    // refusal ends in a notice with OK.
    server.refuse("init", kNotYet);
    GameApplication::getInstance()->start();
    logIn();
    ASSERT_TRUE(until([] { return read("OK"); }));

    // Now the refusal of init offers a way back, but rejoining is refused as well, so Yes ends in
    // another notice with OK.
    server.refuse("init", kMayRejoin);
    server.refuse("rejoingame", 1);
    tap("OK");
    tap("Yes");
    ASSERT_TRUE(until([] { return read("OK"); }));

    server.refuse("rejoingame", 0);
    tap("OK");
    ASSERT_TRUE(until([] { return read("Yes"); }));
    // Init has to be refused until the question is on screen, since that refusal brings it up. A
    // code of 0 lets the request through, so from here Yes leads to the floor.
    server.refuse("init", 0);
    tap("Yes");
    reachFloor();
    EXPECT_TRUE(floor);
}

// Notices that end the session lead to the title, and from there into the shop again.
TEST_F(DialogsOnTheFloorTest, AnEndedSessionIsFollowedByAnother) {
    enterShop();
    // The second round shows that the way back leaves a game that can be ended and entered once
    // more. The old scene must be gone at the title, and the gold is 5000 again after each entry.
    for (int round = 0; round < 2; ++round) {
        PopupManager::getInstance()->pushPopupOneButton(PopupManager::kDatabaseError);
        frames(40);
        auto* notice = PopupManager::getInstance()->getOneButtonType(PopupManager::kDatabaseError);
        ASSERT_TRUE(notice);
        tapOn(shown<cUIButtonAction>(notice).front());
        ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
        EXPECT_FALSE(GameScene::sInstance);
        goIn();
        EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), 5000);
    }
}
