// What the host tells and asks, at whatever moment, by the entry points that it has for that.
#include "entry/FakeHost.h"
#include "scene/DemoGame.h"
#include "scene/Visit.h"
#include "screens/friends/PopupLumoMsg.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/shop/Purchases.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerOffers.h"
#include "state/player/PlayerVisit.h"
#include "ui/Popups.h"

// Calls the JNI entry points directly, as the Java side would, and checks that late, repeated or
// odd calls leave the right player signed in and give him just what he paid for. What the game
// asks of the host lands in host.methods, where a test puts lambdas that answer through the same
// entry points, within the call or later. The base fixture holds the sign-in. One derived fixture
// floods the game with odd values at chosen moments, and another plays the store. The tests wait
// for the game to settle before they check that something did not happen.
#define BRIDGE(name) Java_com_kivokivo_zunaEN_JNIGqtMgr_JNI_1##name
// The `_1` is the JNI escape for an underscore, so LOGINS(createExitPopup) names the native side
// of a Java method JNI_createExitPopup in LumoJniMgr.
#define LOGINS(name) Java_com_kivokivo_zunaEN_LumoJniMgr_JNI_1##name

extern "C" {

// C linkage keeps no parameter types in the symbol, so the linker does not notice when a
// declaration here differs from its definition. Change both together.
void BRIDGE(init)(JNIEnv*, jobject);
void BRIDGE(permissionCheckComplete)(JNIEnv*, jobject);
jboolean BRIDGE(getEffectOption)(JNIEnv*, jobject);
void BRIDGE(refreshUI)(JNIEnv*, jobject);
void BRIDGE(webViewClosed)(JNIEnv*, jobject);
void BRIDGE(movieEnd)(JNIEnv*, jobject);
void BRIDGE(lumoAccept)(JNIEnv*, jobject, jlong);
void BRIDGE(friendInit)(JNIEnv*, jobject, jint);
jlong BRIDGE(getMemberNo)(JNIEnv*, jobject);
jstring BRIDGE(getGameId)(JNIEnv*, jobject);
void BRIDGE(afterPrc)(JNIEnv*, jobject, jint);
void BRIDGE(setNextKey)(JNIEnv*, jobject, jstring);
jstring BRIDGE(getSignature)(JNIEnv*, jobject);
void BRIDGE(setStep)(JNIEnv*, jobject, jint);
void BRIDGE(purchaseResult)(JNIEnv*, jobject, jint, jstring, jstring, jstring, jstring, jstring);
void BRIDGE(purchaseResultTstore)(JNIEnv*, jobject, jint, jstring, jstring, jstring, jstring, jstring);
void BRIDGE(retNickName)(JNIEnv*, jobject, jstring);
void BRIDGE(setNicknameWithCheck)(JNIEnv*, jobject, jstring);
void BRIDGE(searchNickName)(JNIEnv*, jobject, jstring);
void BRIDGE(retMyDiaryMent)(JNIEnv*, jobject, jstring);
void BRIDGE(retCouponNum)(JNIEnv*, jobject, jstring);
void BRIDGE(retSendRecommender)(JNIEnv*, jobject, jstring);
void BRIDGE(showGuestBookMsg)(JNIEnv*, jobject, jstring);
void BRIDGE(retGuestBookMessage)(JNIEnv*, jobject, jstring);
void BRIDGE(retSavePhoto)(JNIEnv*, jobject, jstring);
void BRIDGE(retAdMobViewComplete)(JNIEnv*, jobject);
void BRIDGE(checkFirebaseToken)(JNIEnv*, jobject, jstring, jint);

void LOGINS(LumoAccessTokenComplete)(JNIEnv*, jclass, jstring, jstring);
void LOGINS(LumoGuestLoginComplete)(JNIEnv*, jclass);
void LOGINS(LumoGetLocalUserComplete)(JNIEnv*, jclass, jstring, jstring, jstring, jstring, jstring, jint);
void LOGINS(LumoAddGameFriendList)(JNIEnv*, jclass, jstring, jstring, jstring, jstring);
void LOGINS(LumoAddGeneralFriendList)(JNIEnv*, jclass, jstring, jstring, jstring, jstring);
void LOGINS(LumoGetFrienListComplete)(JNIEnv*, jclass);
void LOGINS(LumosendMessageComplete)(JNIEnv*, jclass, jstring, jint, jstring);
void LOGINS(createExitPopup)(JNIEnv*, jclass);

}  // extern "C"

class HostTest : public DemoGame {
protected:
    static constexpr const char* kMember = "1001";

    // Null for no words, as a host hands them over.
    template <class... Types, class... Values>
    auto call(auto (*entryPoint)(JNIEnv*, Types...), Values... values) {
        // Types also takes in the jobject or jclass, and the nullptr after the environment fills
        // that place. Values are deduced apart from Types, so a nullptr can stand for a jstring
        // and an int widens to a jlong.
        return entryPoint(host.java(), nullptr, values...);
    }
    // Of the five strings only the second, the id, and the fifth, "true", are filled. The mode
    // goes last.
    void tellUser(const char* id, int mode = 0) {
        call(LOGINS(LumoGetLocalUserComplete), nullptr, host.text(id), nullptr, nullptr, host.text("true"), mode);
    }
    // The host keeps a messenger's account signed in, and tells of it by `answer`: at once, or later.
    void signIn(const std::function<void(std::function<void()>)>& answer) {
        host.methods["CPP_LumoLogInChk"] = [](const jvalue*) { return 1; };
        // The mode is copied out of the argument array at once, because `answer` may keep the
        // inner lambda until long after the outward call has returned.
        host.methods["CPP_LumoGetLocalUser"] = [this, answer](const jvalue* asked) {
            answer([this, mode = asked->i] { tellUser(kMember, mode); });
            return 0;
        };
        host.methods["CPP_LumoGetFrienList"] = [this, answer](const jvalue*) {
            answer([this] { call(LOGINS(LumoGetFrienListComplete)); });
            return 0;
        };
    }
    // The answer runs inside the outward call, so the game is entered again before its own
    // question has returned.
    void signInAtOnce() {
        signIn([](const std::function<void()>& tell) { tell(); });
    }
    // The handlers have to be in place before start(), so that the game finds them whenever it
    // first asks.
    void comeIn() {
        signInAtOnce();
        GameApplication::getInstance()->start();
        reachFloor();
    }

    FakeHost host;
    // A reference and not a copy, so a check reads the account as it stands at that moment.
    const RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
};

TEST_F(HostTest, LetsAPlayerWhoReturnsToTheTitleInHoweverSoonItAnswers) {
    comeIn();
    floor->BackToMenuScene();                     // it answers within that
    frames(2);
    reachFloor();

    std::vector<std::function<void()>> answers;
    // From here the host just stores its answers. The loop below swaps the list for an empty one
    // and runs the first answer out of the old list. So an answer may lead to new questions
    // without changing the vector it is called from, and the rest of its batch is dropped.
    signIn([&](const std::function<void()>& tell) { answers.push_back(tell); });
    floor->BackToMenuScene();
    while (!answers.empty()) std::exchange(answers, {}).front()();  // before the next frame
    frames(2);
    reachFloor();
    EXPECT_EQ(account.getUserId(), kMember);
    EXPECT_FALSE(account.isGuest());
}

TEST_F(HostTest, LeavesWhoeverPlaysWithAnAccountAloneWhenAnotherSignInComesLate) {
    // Set before the member signs in, so that the end of the test can tell whether a late sign-in
    // used up or replaced the guest's number.
    RWSocialUserData::SetSocialGuestID("77");
    comeIn();
    call(BRIDGE(checkFirebaseToken), host.text("a token"), RWSocialUserData::kGooglePlay);
    tellUser("12345678");                         // the messenger knows him by two names
    // Without this wait the zero counts below would prove nothing, as a request could still be on
    // its way.
    ASSERT_TRUE(settled());
    EXPECT_EQ(server.asked("swap_firebase_id"), 0);
    EXPECT_EQ(server.asked("linkplatform"), 0);
    EXPECT_EQ(RWSocialUserData::GetSocialGuestID(), "77") << "there is no other way into that shop";
    EXPECT_EQ(account.getUserId(), kMember);
}

TEST_F(HostTest, LeavesWhoeverHasLoggedInAloneWhenAnotherLoginFailsLate) {
    server.refuse("check_firebase_token", 5);
    GameApplication::getInstance()->start();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    frames(2);
    call(LOGINS(LumoGuestLoginComplete));
    ASSERT_TRUE(until([&] { return account.isGuest(); }));
    tellUser("0");
    call(BRIDGE(checkFirebaseToken), host.text("a token"), RWSocialUserData::kGooglePlay);
    reachFloor();
    // One request shows that the token did reach the server, which was told to refuse it. Without
    // this the checks below could pass though no login had failed.
    EXPECT_EQ(server.asked("check_firebase_token"), 1);
    EXPECT_TRUE(account.isGuest());
    EXPECT_EQ(account.getUserId(), RWSocialUserData::GetSocialGuestID());
}

TEST_F(HostTest, TakesTheLoginThatIsThroughFirst) {
    GameApplication::getInstance()->start();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    frames(2);
    signInAtOnce();
    call(LOGINS(LumoGuestLoginComplete));
    // Catches the moment when the guest's request is open and unanswered. The member's answer then
    // overtakes it, and whatever the server says to the guest afterwards must not change the
    // account.
    ASSERT_TRUE(until([] { return KivoSendData::isOpen("getnewsid"); }));
    tellUser(kMember);                            // before the server has a number for the guest
    reachFloor();
    EXPECT_FALSE(account.isGuest());
}

// The server has refused him, and the buttons are not back yet.
TEST_F(HostTest, AsksForAGuestAgainInTheVeryFrameOfARefusal) {
    GameApplication::getInstance()->start();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    frames(2);
    server.refuse("getnewsid", 1);
    // The login is repeated at each poll, since the frame in which the refusal arrives is not
    // known beforehand. A second request in the count proves that the first refusal did not block
    // the way.
    ASSERT_TRUE(until([&] {
        call(LOGINS(LumoGuestLoginComplete));
        return server.asked("getnewsid") >= 2;
    }));
    server.refuse("getnewsid", 0);
    ASSERT_TRUE(until([&] {
        call(LOGINS(LumoGuestLoginComplete));
        return account.isGuest();
    }));
    reachFloor();
}

TEST_F(HostTest, CountsAnInvitationOnceHoweverOftenItReportsIt) {
    cFriendManager& known = *cFriendManager::getInstance();
    enterShop();
    known.AddFriend("Iris", 2010)->nRelation = tFriendInfo::kMessengerOnly;
    known.GetFriendInfoByMemberNo(2010)->szPhotoUrl = "fid=2010_0";
    const int before = known.getInviteCount();
    // Three reports of the same message arrive before the one outward call returns. The count is
    // compared with its value from before, so it has to rise by 1 and not by 3.
    host.methods["CPP_LumoSendMessage"] = [this](const jvalue*) {
        for (int i = 0; i < 3; ++i)
            call(LOGINS(LumosendMessageComplete), host.text("1"), int{PopupLumoMsg::kInvitation}, nullptr);
        return 0;
    };
    tap(openPopup(new PopupLumoMsg(PopupLumoMsg::kInvitation, 2010, 0))->element("btn_lumo"));
    ASSERT_TRUE(settled());
    EXPECT_EQ(known.getInviteCount(), before + 1);
}

// --- All that neither ends the game nor signs out, at an odd moment and with odd words

class OddHostTest : public HostTest, public testing::WithParamInterface<std::string> {
protected:
    // Three rounds: null with 0, a short number as text with 1, and a text of 70000 characters
    // with the smallest int. That length does not fit into 16 bits, which end at 65535, and the
    // smallest int has no positive counterpart.
    void tellAll() {
        tellAll(nullptr, 0);
        tellAll(host.text("7"), 1);
        tellAll(host.text(std::string(70000, 'x')), std::numeric_limits<int>::min());
    }
    // Grouped by signature, because the pointers in one braced list must share a type.
    // LumoGuestLoginComplete, LumoGetLocalUserComplete and checkFirebaseToken are left out, as
    // they bear on who is signed in. A new entry point has to be added here by hand.
    void tellAll(jstring text, int number) {
        for (const auto tell : {BRIDGE(init), BRIDGE(permissionCheckComplete), BRIDGE(refreshUI), BRIDGE(webViewClosed),
                                BRIDGE(movieEnd), BRIDGE(retAdMobViewComplete)})
            call(tell);
        for (const auto tell : {BRIDGE(friendInit), BRIDGE(afterPrc), BRIDGE(setStep)}) call(tell, number);
        for (const auto tell : {BRIDGE(setNextKey), BRIDGE(retNickName), BRIDGE(setNicknameWithCheck),
                                BRIDGE(searchNickName), BRIDGE(retMyDiaryMent), BRIDGE(retCouponNum),
                                BRIDGE(retSendRecommender), BRIDGE(showGuestBookMsg), BRIDGE(retGuestBookMessage),
                                BRIDGE(retSavePhoto)})
            call(tell, text);
        // The numbers of the first two rounds are the ones that StoreTest calls kBought and
        // kCancelled, so the first round reports a purchase with null for the product.
        for (const auto tell : {BRIDGE(purchaseResult), BRIDGE(purchaseResultTstore)})
            call(tell, number, text, text, text, text, text);
        for (const auto tell : {LOGINS(LumoAddGameFriendList), LOGINS(LumoAddGeneralFriendList)})
            call(tell, text, text, text, text);
        call(BRIDGE(lumoAccept), number);
        call(BRIDGE(getEffectOption));
        call(BRIDGE(getMemberNo));
        call(BRIDGE(getGameId));
        call(BRIDGE(getSignature));
        call(LOGINS(LumoAccessTokenComplete), text, text);
        call(LOGINS(LumoGetFrienListComplete));
        call(LOGINS(LumosendMessageComplete), text, number, text);
        call(LOGINS(createExitPopup));
    }
    // A scene pointer turned into a bool says no more than that the scene exists. "patch" is the
    // title with the guest already logged in, and "loading" begins as soon as there is a shop
    // scene. Any name not listed falls through to the last line, as "arriving" does, so a misspelt
    // moment would be taken for that one.
    bool isAt(const std::string& moment) const {
        const GameScene* shop = KivoUtility::getGameScenePtr();
        if (moment == "logo") return engine::runningScene();
        if (moment == "title") return KivoUtility::getMenuScene();
        if (moment == "patch") return KivoUtility::getMenuScene() && account.isGuest();
        if (moment == "loading") return shop;
        return shop && shop->getGameState() == GameScene::kInitReceived;
    }
};

TEST_P(OddHostTest, KeepsNobodyOut) {
    const std::string moment = GetParam();
    const std::vector<std::string> places = engine::files::searchPaths();
    if (moment == "before the start") {
        // With no search paths the entry points are called while no file can be found through
        // them. The paths must be back before start().
        engine::files::setSearchPaths({});
        tellAll();
        engine::files::setSearchPaths(places);
    }
    GameApplication::getInstance()->start();
    if (moment != "before the start") {
        // At the logo and the title nobody has logged in yet. The later moments do not come
        // without a login, so it has to precede the wait.
        if (moment != "logo" && moment != "title") logIn();
        ASSERT_TRUE(until([&] { return isAt(moment); }));
        tellAll();
        if (KivoUtility::getGameScenePtr()) tap("Stay");  // the window in which he leaves waits for him
    }
    KivoUtility::getGameScenePtr() ? reachFloor() : goIn();
    EXPECT_EQ(account.getUserId(), RWSocialUserData::GetSocialGuestID());
}
INSTANTIATE_TEST_SUITE_P(Moments, OddHostTest,
                         testing::Values("before the start", "logo", "title", "patch", "loading", "arriving"));

// Run by TEST_F, so there is no parameter here and GetParam() must not be called. The fixture
// serves for tellAll() alone.
TEST_F(OddHostTest, DisturbsNoVisitAndNoWayToTheTitle) {
    enterShop();
    tellAll();
    ASSERT_TRUE(settled());
    startVisit(2001, 2001);
    // Waits for the gap in which the player's own floor is closed and the friend's is not open
    // yet.
    ASSERT_TRUE(until([] { return !KivoUtility::isFloorOpen(); }));
    tellAll();
    tap("Stay");
    ASSERT_TRUE(until([] { return KivoUtility::isFloorOpen(); }));
    tellAll();
    ASSERT_TRUE(settled());
    EXPECT_TRUE(isVisiting());
    floor->BackToMenuScene();
    // No frame has passed since the way back to the title was asked for.
    tellAll();
    frames(2);
    reachFloor();
    EXPECT_EQ(account.getUserId(), RWSocialUserData::GetSocialGuestID());
}

// --- The store

class StoreTest : public HostTest {
protected:
    StoreTest() {
        // The store says nothing by itself. This counts the requests, and the tests speak for the
        // store through answer().
        host.methods["buyCashItemInGoogleStore"] = [this](const jvalue*) { return ++asked; };
    }
    void chooseFloor() {
        // Set back to 0 so that the wait for 1 means this purchase and not an earlier one.
        asked = 0;
        buyForMoney(kFloor, 9.99f);
        ASSERT_TRUE(until([&] { return asked == 1; }));
    }
    void answer(int result, const char* product, const char* order) {
        call(BRIDGE(purchaseResult), result, host.text(product), host.text("receipt"), host.text(order), nullptr,
             nullptr);
        ASSERT_TRUE(settled());
    }
    static bool hasFloor() { return PlayerFloors::sharedData()->isOpenFloor(1); }

    static constexpr int kBought = 0, kCancelled = 1;
    static constexpr const char *kFloor = "zunaen.pack.18", *kGems = "zunaen.item.2";
    int asked = 0;
};

TEST_F(StoreTest, GivesNothingElseForAnOlderPayment) {
    enterShop();
    chooseFloor();
    answer(kBought, kGems, "older");              // while the store still asks him
    EXPECT_FALSE(hasFloor());
    chooseFloor();
    answer(kCancelled, kFloor, "");
    EXPECT_EQ(PlayerOffers::sharedData()->purchaseProduct, "0");
    answer(kBought, kGems, "slow");
    EXPECT_FALSE(hasFloor());
    // The choice was cancelled before, yet an answer that names the floor's own product still
    // opens the floor.
    answer(kBought, kFloor, "his own");
    EXPECT_TRUE(hasFloor());
}

TEST_F(StoreTest, OpensAFloorThatWasPaidDuringAVisitWhenThePlayerIsHome) {
    enterShop();
    startVisit(2001, 2001);
    ASSERT_TRUE(until([] { return findOnFloor<UIFriendShop>() && KivoUtility::isFloorOpen(); }));
    // A copy, so that a floor added to the list during the visit would show in the comparison.
    const std::vector<int> floors = PlayerFloors::sharedData()->openFloors;
    answer(kBought, kFloor, "slow");
    EXPECT_EQ(PlayerFloors::sharedData()->openFloors, floors) << "they are the friend's";
    tap(findOnFloor<UIFriendShop>()->element("btn_home"));
    // hasFloor() alone would not do, because PlayerFloors holds the friend's floors during a
    // visit. Both conditions have to hold in the same poll.
    EXPECT_TRUE(until([] { return !isVisiting() && hasFloor(); }));
}
