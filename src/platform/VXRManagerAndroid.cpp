/*
 * Passes calls on to the Java host by the name of the method and turns its answers into C++
 * values. Some methods are asked for through kHostBridge, others on the object that bridge()
 * gives. Where the host fails, a few calls help themselves: free memory comes from the file
 * system, a page that does not open ends in a message box, and the engine ends the application. A
 * purchase keeps its product in m_product between its steps, and the address of a launching page
 * comes from the text that kivoSsl stored.
 */
#include "platform/VXRManagerAndroid.h"

#include <filesystem>

#include "core/Format.h"
#include "core/Json.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/shop/StorePrices.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Widget.h"
#include "platform/JNIGqtMgr.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"

namespace host = engine::host;

namespace {

// Read anew for each report, so a report names the user known at that moment. After a change of
// player, the reports have to be sent again.
const std::string& socialId() { return RWSocialUserData::sharedRWSocialUserData()->getUserId(); }

// A method belongs to one of the two receivers, this object or kHostBridge. Moving a call from one
// to the other asks for the method in another place.
const host::Object& bridge() { return JNIGqtMgr::getInstance()->host(); }

}  // namespace

std::string VXRManagerAndroid::getGameCode() { return textOf("QZ_GAME_CODE"); }

// --- The device

std::string VXRManagerAndroid::getClientVersion() { return host::text(kHostBridge, "getClientVersion"); }
std::string VXRManagerAndroid::getStoreVersion() { return host::text(bridge(), "getStoreVersion"); }
std::string VXRManagerAndroid::getModel() { return host::text(kHostBridge, "getModel"); }
std::string VXRManagerAndroid::getAndroidVersion() { return host::text(kHostBridge, "getAndroidVersion"); }
std::string VXRManagerAndroid::getDeviceID() { return host::text(kHostBridge, "getDeviceID"); }
std::string VXRManagerAndroid::getIMEI() { return host::text(kHostBridge, "getIMEI"); }
std::string VXRManagerAndroid::getGCMRegistrationId() { return host::text(kHostBridge, "getGCMRegistrationId"); }
std::string VXRManagerAndroid::get_3rdPartyId() { return host::text(kHostBridge, "getLumoPartyId"); }
bool VXRManagerAndroid::isWifiConnect() { return host::flag(bridge(), "isWifiConnect"); }
int VXRManagerAndroid::GetTextFieldLength() { return host::number(kHostBridge, "GetTextFieldLength"); }

// A host that cannot tell says 0, which would stop every patch.
int64_t VXRManagerAndroid::getFree_InternalMemory() {
    // Every answer but 0 is taken as it is, in megabytes.
    if (const int64_t told = host::longNumber(kHostBridge, "getFree_InternalMemory")) return told;
    std::error_code unknown;
    // With the error code as second argument, a failure is reported there instead of being thrown.
    // The folder asked about is the one the game writes to.
    const auto space = std::filesystem::space(engine::files::writablePath(), unknown);
    // The shift by 20 bits turns bytes into megabytes: 5,368,709,120 bytes give 5120.
    return unknown ? 0 : static_cast<int64_t>(space.available >> 20);
}

void VXRManagerAndroid::processKill() {
    // False also stands for a host that is absent or lacks the method; then the engine has to end
    // the application itself.
    if (!host::flag(kHostBridge, "closeApplication")) engine::app().end();
}

// --- Pages, films, photos and messages

void VXRManagerAndroid::openUrl(const std::string& url) {
    // The address goes into the message, too, so that the player learns which page did not open.
    if (!host::flag(kHostBridge, "openUrl", {url})) engine::showMessageBox(textOf("NO_BROWSER", url));
}
void VXRManagerAndroid::openCustomUrl(const std::string& url) {
    if (!host::flag(kHostBridge, "openCustomUrl", {url})) engine::showMessageBox(textOf("NO_BROWSER", url));
}
bool VXRManagerAndroid::openEventUrl(const std::string& url, bool closable) {
    // Unlike openUrl, this shows no message on failure; the caller gets the answer and has to deal
    // with it.
    return host::flag(bridge(), "openEventUrl", {url, closable});
}

void VXRManagerAndroid::openLaunchingUrl(const char* key) {
    // The text is parsed at each call, because recvCheckService may have replaced it since. An
    // empty address opens nothing.
    const std::string address = parseJson(m_launchingInfo)[key].text();
    if (!address.empty()) openUrl(address);
}

// The answer is dropped here. In JNI the return type is part of a method's signature, so the
// choice between host::flag and host::call has to follow the Java method even where nobody reads
// the result.
void VXRManagerAndroid::showPopupMovieAnd(const char* name) { host::flag(kHostBridge, "showPopupMovieJNI", {name}); }
void VXRManagerAndroid::stopPopupMovieAnd() { host::flag(kHostBridge, "stopPopupMovieJNI"); }
void VXRManagerAndroid::presentAdMobMovie() { host::call(kHostBridge, "presentAdMobMovie"); }
void VXRManagerAndroid::refreshMediaStorage() { host::flag(kHostBridge, "refreshMediaStorage"); }
bool VXRManagerAndroid::lumoLink(int kind) { return host::flag(bridge(), "lumoLink", {kind}); }
bool VXRManagerAndroid::sendMessage(int kind) { return host::flag(bridge(), "sendMessage", {kind}); }

void VXRManagerAndroid::SendPhotoAlbum(const std::string& path) {
    // The news carries what initTextureJpg returns, not the path that the host gave.
    news::tell(PhotoChosen{KivoUtility::initTextureJpg(path)});
}

// --- The store

void VXRManagerAndroid::reqBuyCashItemStep2(const std::string& paymentKey) {
    // Only the key comes with this call; the product is whatever m_product holds now. It must not
    // change between the request for the key and this step.
    host::flag(kHostBridge, "buyCashItemInGoogleStore", {m_product, paymentKey});
}

void VXRManagerAndroid::BuyCompleted(const std::string& product) { host::flag(kHostBridge, "BuyCompleted", {product}); }
void VXRManagerAndroid::CheckPayment() { host::call(kHostBridge, "checkPayment"); }
void VXRManagerAndroid::purchase_consume() { host::call(kHostBridge, "purchase_consume"); }
double VXRManagerAndroid::getCashItemPriceFromMap(const std::string& product) {
    return host::real(kHostBridge, "getCashItemPriceFromMap", {product});
}
std::string VXRManagerAndroid::getCashItemTitleFromMap(const std::string& product) {
    return host::text(kHostBridge, "getCashItemTitleFromMap", {product});
}
std::string VXRManagerAndroid::getCashItemPriceCurrencyCode() {
    return host::text(kHostBridge, "getCashItemPriceCurrencyCode");
}

// These two functions of `store` let other code ask for prices and currency without knowing the
// host class.
double store::priceOf(const std::string& product) {
    return VXRManagerAndroid::getInstance()->getCashItemPriceFromMap(product);
}
std::string store::currency() { return VXRManagerAndroid::getInstance()->getCashItemPriceCurrencyCode(); }

void VXRManagerAndroid::sendLumoPayment(float price) {
    // The price travels as text. %g keeps six significant digits and drops zeros at the end: 4.99
    // becomes "4.99" and 5.0 becomes "5".
    host::flag(bridge(), "lumoSendAppStorePrice", {MakeStr("%g", price)});
}

// --- The download of further packages

void VXRManagerAndroid::xApkDownActivityStart() { host::flag(kHostBridge, "xApkDownActivityStart"); }
void VXRManagerAndroid::xApkDownControl(eXAPK_DOWN_CONTROL control) {
    // The host gets the bare number, 0, 1 or 2, so the values of the enum must stay in step with
    // the Java side.
    host::flag(kHostBridge, "xApkDownControl", {static_cast<int>(control)});
}

// --- Reports

void VXRManagerAndroid::GQTProcessAfterSetSocialID() {
    // The server's name stands directly before the player's id: "A" and "42" give "A42". Equal ids
    // on servers of different names can thus be told apart. SetSmartUserID sends the id alone.
    host::call(kHostBridge, "setSocialIDForJava", {textOf("QZ_SERVER_NAME") + socialId()});
}
void VXRManagerAndroid::SetSmartUserID() { host::flag(kHostBridge, "SetSmartUserID", {socialId()}); }
void VXRManagerAndroid::SmartBeat_log(const std::string& text) {
    // This text goes as bytes, while the other reports pass strings. The Java method has to take
    // the matching type.
    host::call(kHostBridge, "SmartBeatLog", {host::Bytes{text}});
}
void VXRManagerAndroid::recordDeltaDnaEvent(const std::string& event) {
    host::call(kHostBridge, "recordDeltaDnaEvent", {event});
}
void VXRManagerAndroid::setAdjustEvent(int number, const std::string& token, const std::string& value) {
    host::call(kHostBridge, "setAdjustEvent", {number, token, value});
}
void VXRManagerAndroid::setAdjustRevenue(const std::string& revenue) {
    host::call(kHostBridge, "setAdjustRevenue", {revenue});
}
void VXRManagerAndroid::setFacebookTutorialComplete(const std::string& tutorial) {
    host::call(kHostBridge, "setFacebookTutorialComplete", {tutorial});
}
void VXRManagerAndroid::setFacebookRevenue(const std::string& revenue) {
    host::call(kHostBridge, "setFacebookRevenue", {revenue});
}
