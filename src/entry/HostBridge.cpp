// What the host's bridge class tells the game, and asks it. The host calls between two frames, on the game's thread.
#include <jni.h>
#include <strings.h>

#include "commands/account/KivoSendDataUser.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Scene.h"
#include "engine/Settings.h"
#include "map/GameScene.h"
#include "platform/JNIGqtMgr.h"
#include "platform/VXRManagerAndroid.h"
#include "platform/kivoSaveData.h"
#include "scene/RWGameLogoScene.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerLogin.h"
#include "state/shop/AdMobManager.h"

using engine::host::fromJava;
using engine::host::toJava;

// The host has its bridge class in one package for each edition, and all find the same functions. A name is that of the
// Java method, with "_1" for each "_"; `java` is the thread's environment, and `self` the object or class that calls.
#define ENTRY_POINT(Result, name, ...)                                                                             \
    extern "C" JNIEXPORT Result Java_com_kivokivo_zuna_JNIGqtMgr_##name(JNIEnv*, jobject __VA_OPT__(, ) __VA_ARGS__) \
        __attribute__((alias("Java_com_kivokivo_zunaEN_JNIGqtMgr_" #name)));                                       \
    extern "C" JNIEXPORT Result Java_com_kivokivo_zunaEN_JNIGqtMgr_##name(                                         \
        [[maybe_unused]] JNIEnv* java, [[maybe_unused]] jobject self __VA_OPT__(, ) __VA_ARGS__)

namespace {

VXRManagerAndroid& platform() { return *VXRManagerAndroid::getInstance(); }

kivoSaveData& keys() { return *kivoSaveData::sharedKivoSaveData(); }

}  // namespace

ENTRY_POINT(void, JNI_1init) { JNIGqtMgr::getInstance()->init(engine::host::keep(java, self)); }
ENTRY_POINT(void, JNI_1exit) { engine::app().end(); }
ENTRY_POINT(void, JNI_1permissionCheckComplete) { PlayerLogin::sharedData()->setIsPermissionCheck(true); }
ENTRY_POINT(jboolean, JNI_1getEffectOption) { return engine::settings::text("OPTION_SOUND_EFFECT") == "true"; }
ENTRY_POINT(void, JNI_1refreshUI) { KivoSendDataUser::callUserBaseInfo(); }
ENTRY_POINT(void, JNI_1webViewClosed) { KivoSendDataUser::callGetRealTicketData(); }

ENTRY_POINT(void, JNI_1movieEnd) {
    const engine::Scene* scene = engine::runningScene();
    if (auto* logo = scene ? scene->child<RWGameLogoScene>(RWGameLogoScene::kTag) : nullptr) return logo->movieEnd();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->m_playsIntro = false;
}

// --- The platform's login, and the keys for its server

ENTRY_POINT(void, JNI_1lumoAccept, jlong member) { JNIGqtMgr::getInstance()->lumoAccept(member); }
ENTRY_POINT(void, JNI_1friendInit, jint mode) { JNIGqtMgr::getInstance()->friendInit(mode); }
ENTRY_POINT(jlong, JNI_1getMemberNo) { return platform().getMemberNo(); }
ENTRY_POINT(jstring, JNI_1getGameId) { return toJava(java, VXRManagerAndroid::getGameCode()); }
ENTRY_POINT(void, JNI_1afterPrc, jint kind) {
    enum { kJoined = 0, kJoinedAgain = 2 };
    if (kind == kJoined || kind == kJoinedAgain) platform().afterJoinPrc();
}
ENTRY_POINT(void, JNI_1saveMainKey, jstring text) {
    if (const std::string key = fromJava(java, text); !key.empty()) keys().saveMainKey(key);
}
ENTRY_POINT(void, JNI_1setNextKey, jstring key) { keys().setNextKey(fromJava(java, key)); }
ENTRY_POINT(void, JNI_1removeKey) {
    keys().removeMainKeyInDevice();
    if (KivoUtility::isInShop()) KivoUtility::getGameScenePtr()->BackToMenuScene();
}
ENTRY_POINT(jstring, JNI_1getDeviceId) { return toJava(java, keys().getDeviceId()); }
ENTRY_POINT(jstring, JNI_1getSignature) { return toJava(java, keys().getSignature()); }
ENTRY_POINT(jint, JNI_1getStep) { return keys().getStep(); }
ENTRY_POINT(void, JNI_1setStep, jint step) { keys().setStep(step); }
ENTRY_POINT(jint, JNI_1getIsMember) { return keys().getMemberValue(); }

// --- The store, which may answer on a thread of its own

ENTRY_POINT(void, JNI_1purchaseResult, jint result, jstring product, jstring receipt, jstring order, jstring signature,
            jstring purchase) {
    KivoUtility::addThread([result, product = fromJava(java, product), receipt = fromJava(java, receipt),
                            order = fromJava(java, order), signature = fromJava(java, signature),
                            purchase = fromJava(java, purchase)] {
        platform().recvBuyItemAndroid(result, product, receipt, order, signature, purchase);
    });
}
ENTRY_POINT(void, JNI_1purchaseResultTstore, jint result, jstring product, jstring signedData, jstring order,
            jstring signature, jstring purchase) {
    KivoUtility::addThread([result, product = fromJava(java, product), signedData = fromJava(java, signedData),
                            order = fromJava(java, order), signature = fromJava(java, signature),
                            purchase = fromJava(java, purchase)] {
        platform().recvBuyItemAndroidTstore(result, product, signedData, order, signature, purchase);
    });
}

// --- What was typed on the host's keyboard

ENTRY_POINT(void, JNI_1retNickName, jstring text) {
    constexpr int kNoName = 1;
    const std::string name = fromJava(java, text);
    name.empty() ? platform().AlertNickName(kNoName) : platform().setNickName(name);
}
ENTRY_POINT(void, JNI_1setNicknameWithCheck, jstring text) {
    const std::string name = fromJava(java, text);
    platform().setNickName(name);
    KivoSendDataUser::callCheckNickname(name, false);
}
ENTRY_POINT(void, JNI_1searchNickName, jstring text) {
    if (const std::string name = fromJava(java, text); !name.empty()) KivoSendDataSocial::callFindNickName(name);
}
ENTRY_POINT(void, JNI_1retMyDiaryMent, jstring text) { platform().setMyDiaryMent(fromJava(java, text)); }
ENTRY_POINT(void, JNI_1retCouponNum, jstring text) {
    const std::string code = fromJava(java, text);
    news::tell(CouponTyped{code});
    if (!code.empty()) platform().sendServerCouponNum(code);
}
ENTRY_POINT(void, JNI_1retSendRecommender, jstring text) {
    const std::string name = fromJava(java, text);
    news::tell(RecommenderTyped{name});
    if (name.empty() || strcasecmp(name.c_str(), platform().getNickName().c_str()) == 0)
        platform().AlertRecommender(true);
    else
        KivoSendDataSocial::callRecommenderRegist(name);
}
ENTRY_POINT(void, JNI_1showGuestBookMsg, jstring text) {
    news::tell(GuestBookTyped{fromJava(java, text)});
}
ENTRY_POINT(void, JNI_1retGuestBookMessage, jstring text) {
    const std::string message = fromJava(java, text);
    if (!message.empty())
        KivoSendDataSocial::callGusetBookSave(platform().getGuestBookSendID(), platform().getGuestBookSecretIndex(),
                                              message);
}
ENTRY_POINT(void, JNI_1retSavePhoto, jstring text) {
    if (const std::string path = fromJava(java, text); !path.empty()) platform().SendPhotoAlbum(path);
}

// --- Only in the edition that signs in with a store account

ENTRY_POINT(void, JNI_1retAdMobViewComplete) { KivoSendDataUser::callGetAdMobReward(AdMobManager::kOrderBoard); }
// A guest who signs in over his running shop wants to keep that one. Who plays with an account keeps that, too.
ENTRY_POINT(void, JNI_1checkFirebaseToken, jstring token, jint loginPlatform) {
    const bool isGuestsShop = KivoUtility::isInShop() && RWSocialUserData::sharedRWSocialUserData()->isGuest();
    const auto ask =
        isGuestsShop ? &KivoSendDataUser::callFirebaseLinkForGuest : &KivoSendDataUser::callCheckFirebaseToken;
    ask(fromJava(java, token), loginPlatform);
}

// --- Hosts that fetch further packages by themselves report it; the game looks for the files instead.

ENTRY_POINT(void, JNI_1xApkStateBranchProc) {}
ENTRY_POINT(void, JNI_1xApkSceneUiRefresh) {}
ENTRY_POINT(void, JNI_1replaceUnzipApkScene) {}
ENTRY_POINT(void, JNI_1replaceMenuScene) {}

// --- The host's activity tells where its package lies. Each edition has one of its own.

static void setPaths(JNIEnv* java, jstring package) {
    const std::string path = fromJava(java, package);
    if (path.find(".apk") != std::string::npos) engine::files::setPackage(path);
}

#define ACTIVITY(package)                                                                                  \
    extern "C" JNIEXPORT void Java_##package##_zuna_nativeSetPaths(JNIEnv* java, jclass, jstring archive) { \
        setPaths(java, archive);                                                                           \
    }
ACTIVITY(com_kivokivo_zuna)
ACTIVITY(com_kivokivo_zunaEN)
ACTIVITY(com_kivokivo_zunaTW)
ACTIVITY(com_kivokivo_zunaJP)
ACTIVITY(co_rovalen_zunaworld)
ACTIVITY(com_fendrastudio_zunaworldid)
