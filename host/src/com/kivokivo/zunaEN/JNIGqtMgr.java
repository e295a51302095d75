package com.kivokivo.zunaEN;

import desktop.Answers;
import desktop.Journal;
import desktop.Main;
import desktop.Page;
import desktop.Panel;
import desktop.Settings;

import java.io.IOException;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.UUID;
import java.util.concurrent.TimeUnit;
import java.util.function.Consumer;

/**
 * The bridge between the core and the device: the core calls these methods by name, and the native ones below are its
 * entry points. What a desktop has no use for only leaves a line in the journal.
 */
public final class JNIGqtMgr {
    private static final JNIGqtMgr bridge = new JNIGqtMgr();
    private static final Store store = new Store();

    private JNIGqtMgr() {}

    /** Hands the bridge object to the core: the host's first call. */
    public static void connect() {
        bridge.JNI_init();
    }

    // --- The device.

    public static String getModel() {
        return System.getProperty("os.name") + " " + System.getProperty("os.arch");
    }

    /** One for each data folder. */
    public static String getDeviceID() {
        Path file = Settings.data.resolve("device.txt");
        try {
            if (!Files.exists(file)) Files.writeString(file, UUID.randomUUID().toString());
            return Files.readString(file);
        } catch (IOException error) {
            Journal.write("No device id", error.getMessage());
            return "";
        }
    }

    public static String getIMEI() {
        return getDeviceID();
    }

    public static String getGCMRegistrationId() {
        return "";
    }

    public static String getAndroidVersion() {
        return System.getProperty("os.version");
    }

    public static String getClientVersion() {
        return "1.0.0";
    }

    public String getStoreVersion() {
        return getClientVersion();
    }

    public static String getLumoPartyId() {
        return LumoJniMgr.USER;
    }

    /** In megabytes. */
    public static long getFree_InternalMemory() {
        return Settings.data.toFile().getUsableSpace() >> 20;
    }

    public boolean isWifiConnect() {
        return true;
    }

    public static boolean closeApplication() {
        Journal.write("closeApplication");
        Main.stop();
        return true;
    }

    // --- The keyboard. The game shows its own entry field and asks for the text when the player confirms there. It
    // takes so many letters as have room where they are shown.

    private static final int NAME = 10;
    private static final int CODE = 16;
    private static final int NOTE = 52;

    public static boolean OpenKeyBoardNickName() {
        Panel.type("Your name", "", NAME, JNIGqtMgr::JNI_retNickName);
        return true;
    }

    public static boolean OpenKeyBoardMyDiary(String text) {
        Panel.type("Your greeting", text, NOTE, JNIGqtMgr::JNI_retMyDiaryMent);
        return true;
    }

    public static boolean OpenKeyBoardFindFriend() {
        return type("A friend's name", NAME);
    }

    public static boolean OpenKeyBoardCoupon() {
        Panel.type("Coupon", "", CODE, JNIGqtMgr::JNI_retCouponNum);
        return true;
    }

    public static boolean OpenKeyBoardRecommender() {
        return type("Who recommended the game to you?", NAME);
    }

    public static boolean OpenKeyBoardGuestBook() {
        return type("Your entry in the guest book", NOTE);
    }

    public static boolean CloseKeyBoard() {
        Panel.close();
        return true;
    }

    public static int GetTextFieldLength() {
        return Panel.text().length();
    }

    public static boolean lumoSetNickName() {
        return send(JNIGqtMgr::JNI_retNickName);
    }

    public static boolean SetNicknameWithCheck() {
        return send(JNIGqtMgr::JNI_setNicknameWithCheck);
    }

    public static boolean SendSearchNickname() {
        return send(JNIGqtMgr::JNI_searchNickName);
    }

    public static boolean SendCouponNumJNI() {
        return send(JNIGqtMgr::JNI_retCouponNum);
    }

    public static boolean SendRecommenderJNI() {
        return send(JNIGqtMgr::JNI_retSendRecommender);
    }

    public static boolean SendGuestBookMessage() {
        return send(JNIGqtMgr::JNI_retGuestBookMessage);
    }

    private static boolean type(String title, int most) {
        Panel.type(title, "", most, text -> {});
        return true;
    }

    private static boolean send(Consumer<String> entryPoint) {
        Answers.later(() -> entryPoint.accept(Panel.text()));
        return true;
    }

    // --- Pages, films and photos.

    public static boolean openUrl(String address) {
        Journal.write("openUrl", address);
        if (Page.show(address)) return true;
        if (!Settings.window || !address.matches("https?://.*")) return false;
        try {
            // It ends at once and with an error where it finds none.
            Process browser = new ProcessBuilder("xdg-open", address).start();
            return !browser.waitFor(1, TimeUnit.SECONDS) || browser.exitValue() == 0;
        } catch (IOException | InterruptedException error) {
            Journal.write("No browser", error.getMessage());
            return false;
        }
    }

    public static boolean openCustomUrl(String address) {
        return openUrl(address);
    }

    public boolean openEventUrl(String address, boolean closable) {
        return openUrl(address);
    }

    /** There are no films here: each ends as it begins. */
    public static boolean showPopupMovieJNI(String name) {
        Journal.write("showPopupMovieJNI", name);
        Answers.later(JNIGqtMgr::JNI_movieEnd);
        return true;
    }

    public static boolean stopPopupMovieJNI() {
        return true;
    }

    public static void presentAdMobMovie() {
        Journal.write("presentAdMobMovie");
        Answers.later(JNIGqtMgr::JNI_retAdMobViewComplete);
    }

    public static boolean OpenPhotoAlbumJNI() {
        Album.open();
        return true;
    }

    public static boolean tnkRewardReplayJNI() {
        return Journal.write("tnkRewardReplayJNI");
    }

    /** The game shows the terms itself; a phone lays its own view of them over the game's. */
    public static boolean showAgreeMent() {
        return true;
    }

    public static boolean HideAgreeMent() {
        LumoJniMgr.agree();
        return true;
    }

    public boolean lumoLink(int kind) {
        return Journal.write("lumoLink", kind);
    }

    public boolean sendMessage(int kind) {
        return Journal.write("sendMessage", kind);
    }

    // --- Files. A desktop has the whole package from the start, and shows saved pictures without being told.

    public static boolean xApkDownActivityStart() {
        return true;
    }

    public static boolean xApkDownControl(int control) {
        return true;
    }

    public static boolean ConcatZipFiles(String folder, String file) {
        return true;
    }

    public static boolean refreshMediaStorage() {
        return true;
    }

    // --- The store.

    public static boolean buyCashItemInGoogleStore(String product, String paymentKey) {
        store.buy(product, paymentKey);
        return true;
    }

    public static boolean tstorePurchase(String a, String b, String c, String d, String e) {
        return Journal.write("tstorePurchase", a, b, c, d, e);
    }

    /** 0: the game's own price holds. */
    public static double getCashItemPriceFromMap(String product) {
        return 0;
    }

    public static String getCashItemTitleFromMap(String product) {
        return "";
    }

    public static String getCashItemPriceCurrencyCode() {
        return "USD";
    }

    public static boolean BuyCompleted(String text) {
        store.booked();
        return true;
    }

    public static void purchase_consume() {
        store.booked();
    }

    public static void checkPayment() {
        store.deliverPending();
    }

    public boolean lumoSendAppStorePrice(String price) {
        return Journal.write("lumoSendAppStorePrice", price);
    }

    // --- Reports.

    public static void setSocialIDForJava(String serverAndId) {
        Journal.write("setSocialIDForJava", serverAndId);
    }

    public static boolean SetSmartUserID(String id) {
        return Journal.write("SetSmartUserID", id);
    }

    public static void AdbCheckStep(int step) {
        Journal.write("AdbCheckStep", step);
    }

    public static void SmartBeatLog(byte[] text) {
        Journal.write("SmartBeatLog", new String(text, StandardCharsets.UTF_8));
    }

    public static void recordDeltaDnaEvent(String event) {
        Journal.write("recordDeltaDnaEvent", event);
    }

    public static void setAdjustEvent(int number, String name, String value) {
        Journal.write("setAdjustEvent", number, name, value);
    }

    public static void setAdjustRevenue(String revenue) {
        Journal.write("setAdjustRevenue", revenue);
    }

    public static void setFacebookTutorialComplete(String text) {
        Journal.write("setFacebookTutorialComplete", text);
    }

    public static void setFacebookRevenue(String revenue) {
        Journal.write("setFacebookRevenue", revenue);
    }

    // --- The core's entry points.

    private native void JNI_init();

    static native void JNI_movieEnd();

    static native void JNI_retAdMobViewComplete();

    static native void JNI_checkFirebaseToken(String token, int platform);

    static native void JNI_purchaseResult(int result, String product, String receipt, String order, String signature,
            String purchase);

    static native void JNI_retNickName(String name);

    static native void JNI_setNicknameWithCheck(String name);

    static native void JNI_searchNickName(String name);

    static native void JNI_retMyDiaryMent(String text);

    static native void JNI_retCouponNum(String number);

    static native void JNI_retSendRecommender(String code);

    static native void JNI_retGuestBookMessage(String text);

    static native void JNI_retSavePhoto(String path);
}
