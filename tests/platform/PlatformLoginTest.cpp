// Logging in at the platform's own server, with the session key that proves the device.
#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/modes.h>

#include "commands/account/KivoSendDataUser.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/VXRManagerAndroid.h"
#include "platform/kivoSaveData.h"
#include "platform/kivoSsl.h"
#include "scene/DemoGame.h"
#include "scene/MenuScene.h"
#include "screens/friends/LoginAlertPopup.h"
#include "state/RWSocialUserData.h"
#include "ui/Popups.h"

namespace fs = std::filesystem;

class PlatformLoginTest : public DemoGame {
protected:
    PlatformLoginTest() { platform.init(nullptr); }

    // Compares for equality, so a login that has already gone past the step does not count as
    // having reached it.
    bool reaches(VXRManager::LoginStep step) {
        return until([&] { return platform.getLoginStep() == step; });
    }

    VXRManagerAndroid& platform = *VXRManagerAndroid::getInstance();
    kivoSaveData& keys = *kivoSaveData::sharedKivoSaveData();
};

TEST_F(PlatformLoginTest, SignsWithTheKeyThatOnlyThisUserMayRead) {
    EXPECT_FALSE(keys.checkKey());
    // Longer than an AES-128 key on purpose: the cipher below opens the signature with the first
    // 16 characters alone.
    ASSERT_TRUE(keys.saveMainKey("0123456789abcdef and more"));
    EXPECT_TRUE(keys.checkKey());
    EXPECT_EQ(fs::status(".gameData").permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_EQ(engine::files::read(".gameData").find("0123"), std::string::npos);

    keys.setNextKey("a key of 20 letters.");
    const std::string signature = keys.getSignature();
    // The text has 20 letters and 32 hex digits, 52 bytes, filled up with 12 zeros to 64, which is
    // four AES blocks. Base64 makes 88 characters of them, and one line break after the 72nd gives
    // 89.
    EXPECT_EQ(signature.size(), 89u);
    EXPECT_EQ(signature.find('\n'), 72u);
    using namespace CryptoPP;
    ECB_Mode<AES>::Decryption cipher(reinterpret_cast<const CryptoPP::byte*>("0123456789abcdef"), 16);
    std::string text;
    // The source pumps everything through while it is constructed and owns the filters attached to
    // it, so nothing is deleted here. Without padding removal the zeros at the end stay in the
    // text and are compared too.
    StringSource(signature, true,
                 new Base64Decoder(new StreamTransformationFilter(cipher, new StringSink(text),
                                                                  StreamTransformationFilter::NO_PADDING)));
    // The digest of no text: there is no host that names the device.
    EXPECT_EQ(text, "a key of 20 letters.D41D8CD98F00B204E9800998ECF8427E" + std::string(12, '\0'));

    keys.removeMainKeyInDevice();
    EXPECT_FALSE(keys.checkKey());
}

TEST_F(PlatformLoginTest, ReadsTheAnswersInTheirOrder) {
    using Values = std::vector<std::string>;
    EXPECT_EQ(kivoSsl::values(R"({"c":0,"m":"cchkservice","d":1,"{\"url\":\"a\/b\"}"})"),
              (Values{"0", "cchkservice", "1", R"({"url":"a/b"})"}));
    // Nested lists come out flat and without the field names. Brackets inside quotes do not end a
    // list, and an escaped quote does not end the text. A double backslash becomes one, while \n
    // stays two characters.
    EXPECT_EQ(kivoSsl::values(R"({"c":"-5","m":"cfriends","d":["key",[["7","A ]]} \"B\"","c:\\x\n"]]]})"),
              (Values{"-5", "cfriends", "key", "7", R"(A ]]} "B")", R"(c:\x\n)"}));
    // Two halves of a surrogate pair make one character, the loaf; a first half with nothing after
    // it becomes U+FFFD.
    EXPECT_EQ(kivoSsl::values(R"("\uac00\u00e9\u0041\ud83c\udf5e\ud83c")"), (Values{"가éA🍞\uFFFD"}));
    // Text whose closing quote is missing is dropped, and what was complete before it is kept.
    EXPECT_EQ(kivoSsl::values(R"({"c":0,"m":"cut)"), (Values{"0"}));
    EXPECT_EQ(kivoSsl::values(""), Values{});
}

TEST_F(PlatformLoginTest, GoesStepByStepThroughTheServersAnswers) {
    MobileKivoImplAndroid& login = *MobileKivoImplAndroid::getInstance();
    ASSERT_TRUE(keys.saveMainKey(server.joinPlatform()));
    login.initialize();
    ASSERT_TRUE(until([&] { return platform.getLaunchingState() == VXRManager::kServiceOpen; }));
    // Handed in directly, without the server, to show that data inside a list is understood as
    // well: the state moves on from kServiceOpen.
    kivoSsl::executeMsg(R"({"c":0,"m":"cchkservice","d":[1,"in a list"]})");
    EXPECT_EQ(platform.getLaunchingState(), VXRManager::kMessengerLogin);

    login.login();
    login.getUserProfile();   // each waits for the one before
    login.getRelations();
    ASSERT_TRUE(reaches(VXRManager::kFriendsReceived));
    EXPECT_EQ(platform.getMemberNo(), 1001);
    EXPECT_EQ(platform.getNickName(), "Shopkeeper");
    EXPECT_EQ(keys.getMemberValue(), 1);

    // The next key goes into the signature, so with a wrong one the server turns the request down.
    // That refusal removes the main key, which is what the wait looks for.
    keys.setNextKey("the key of an older answer");
    login.getUserProfile();
    ASSERT_TRUE(until([&] { return !keys.checkKey(); })) << "it is refused";
}

TEST_F(PlatformLoginTest, LosesItsKeyOnlyWhenTheServerRefusesIt) {
    ASSERT_TRUE(keys.saveMainKey("0123456789abcdef"));
    kivoSsl::executeMsg("");                            // lost on the way
    kivoSsl::executeMsg("<html>gateway</html>");
    EXPECT_TRUE(keys.checkKey());
    EXPECT_FALSE(engine::app().ending());
    // Here a readable answer carries a code other than 0, unlike the two above, which hold no code
    // at all. Its 42 must not be taken for a member number: that stays 0.
    kivoSsl::executeMsg(R"({"c":5,"m":"cchklogin","d":["next",42,7]})");
    EXPECT_FALSE(keys.checkKey());
    EXPECT_EQ(platform.getMemberNo(), 0);
    EXPECT_TRUE(engine::app().ending());
}

TEST_F(PlatformLoginTest, KeepsTheDevicesGuestWhenALoginFails) {
    RWSocialUserData::SetSocialGuestID("1001");
    RWSocialUserData::sharedRWSocialUserData()->loginAsGuest("1001");
    EXPECT_EQ(platform.getMemberNo(), 1001) << "the host invites friends with it";
    // A failed login empties the user id in memory, but the guest id kept on the device has to
    // outlive it, or the player could not get back to his shop.
    platform.setLoginStep(VXRManager::kLoginFailed);
    EXPECT_EQ(RWSocialUserData::sharedRWSocialUserData()->getUserId(), "");
    EXPECT_EQ(RWSocialUserData::GetSocialGuestID(), "1001");
}

TEST_F(PlatformLoginTest, WhoComesBackIsStillSignedIn) {
    RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
    account.setLoginPlatform(RWSocialUserData::kGooglePlay);
    account.clearLogin();  // as after a restart
    // Only the user id is passed in, so the platform must have been kept somewhere that clearLogin
    // leaves alone.
    account.comeBack("1001");
    EXPECT_EQ(account.getLoginPlatform(), RWSocialUserData::kGooglePlay);
}

TEST_F(PlatformLoginTest, AGuestKeepsHisRunningShopWithAStoreAccount) {
    enterShop();
    const RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
    const std::string player = account.getUserId();
    openPopup(new LoginAlertPopup, {.tag = Tag::loginLink});
    server.refuse("swap_firebase_id", 1);
    KivoSendDataUser::callFirebaseLinkForGuest("a token", RWSocialUserData::kGooglePlay);
    // Waits for the request to arrive and then for its answer. Without both, he would still be a
    // guest simply because nothing had happened yet.
    ASSERT_TRUE(until([&] { return server.asked("swap_firebase_id") == 1; }));
    ASSERT_TRUE(answered());
    EXPECT_TRUE(account.isGuest());
    EXPECT_EQ(RWSocialUserData::GetSocialGuestID(), player);

    server.refuse("swap_firebase_id", 0);
    KivoSendDataUser::callFirebaseLinkForGuest("a token", RWSocialUserData::kGooglePlay);
    ASSERT_TRUE(until([&] { return !account.isGuest(); }));
    EXPECT_EQ(account.getLoginPlatform(), RWSocialUserData::kGooglePlay);
    // The link changes how he signs in, not who he is: the id is the one he had as a guest.
    EXPECT_EQ(account.getUserId(), player);
    EXPECT_TRUE(until([] { return !findOnFloor<LoginAlertPopup>(); }));
}

TEST_F(PlatformLoginTest, LetsThePlayerInWithHisStoreAccountOnceTheGameServerKnowsIt) {
    const RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
    engine::replaceScene(MenuScene::scene());
    frames(2);
    server.refuse("check_firebase_token", 5);
    KivoSendDataUser::callCheckFirebaseToken("a token", RWSocialUserData::kGooglePlay);
    // The refusal has to leave no user id behind; the second try then starts from the same menu.
    ASSERT_TRUE(reaches(VXRManager::kLoginFailed));
    EXPECT_EQ(account.getUserId(), "");

    server.refuse("check_firebase_token", 0);
    KivoSendDataUser::callCheckFirebaseToken("a token", RWSocialUserData::kGooglePlay);
    ASSERT_TRUE(reaches(VXRManager::kLoginComplete));
    EXPECT_EQ(account.getUserId(), "1001");
    // The name is waited for, since it need not be there yet in the moment the step is reached.
    EXPECT_TRUE(until([&] { return account.getLoginPlatformName() == std::string("GOOGLE_PLAY"); }));
}
