package com.kivokivo.zunaEN;

import desktop.Answers;
import desktop.Journal;
import desktop.Panel;
import desktop.Settings;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;

/**
 * The logins: messenger, store account and guest. On a desktop there is one account for all; the player signs in with the
 * buttons of the title scene and stays signed in. Without a window the account is signed in from the start.
 */
public final class LumoJniMgr {
    static final String USER = "1001";
    private static final String NOBODY = "0";
    private static final int GOOGLE_PLAY = 3;
    private static final Path signedIn = Settings.data.resolve("signed-in");
    private static final Path agreed = Settings.data.resolve("terms-agreed");

    /** Friends on the messenger who play the game, too: member number and name. */
    private static final String[][] PLAYERS = {{"2001", "Bora"}, {"2002", "Leon"}};
    /** Those who can be invited, as many as the last reward for invitations asks for. */
    private static final String[] OTHERS = {"Iris", "Nadia", "Jonas", "Henrik", "Talia", "Rufus", "Mabel", "Anouk", "Edda",
        "Finn", "Paloma", "Carla", "Levin", "Noor", "Alma", "Piet", "Ruben", "Zora", "Konrad", "Birte"};
    private static final int FIRST_OTHER = 2010;

    private LumoJniMgr() {}

    /** The title asks first of all. A new player then reads the terms. */
    public static boolean CPP_LumoLogInChk() {
        boolean isSignedIn = Settings.plays || Files.exists(signedIn);
        if (!isSignedIn && !Files.exists(agreed)) Answers.later(LumoJniMgr::JNI_showAgreement);
        return isSignedIn;
    }

    /** The player has ticked the terms. */
    static void agree() {
        remember(agreed);
    }

    public static void CPP_LumoLogIn() {
        Journal.write("CPP_LumoLogIn");
        remember(signedIn);
        Answers.later(() -> {
            JNI_LumoLogInSuccess();
            JNI_LumoAccessTokenComplete("demo-access", "demo-refresh");
        });
        CPP_LumoGetLocalUser(0);
    }

    /** The store's account signs in with a token, which the game server checks. */
    public static void CPP_GoogleLogIn() {
        Journal.write("CPP_GoogleLogIn");
        remember(signedIn);
        Answers.later(() -> JNIGqtMgr.JNI_checkFirebaseToken("demo-token", GOOGLE_PLAY));
    }

    /** The core hears of the user with the mode that it asked with. */
    public static void CPP_LumoGetLocalUser(int mode) {
        String user = CPP_LumoLogInChk() ? USER : NOBODY;
        Answers.later(() -> JNI_LumoGetLocalUserComplete("", user, "", "", "true", mode));
    }

    public static void CPP_LumoGetFrienList() {
        Answers.later(() -> {
            for (String[] player : PLAYERS) {
                JNI_LumoAddGameFriendList(player[0], player[1], "", "false");
            }
            for (int i = 0; i < OTHERS.length; ++i) {
                int number = FIRST_OTHER + i;
                JNI_LumoAddGeneralFriendList(String.valueOf(number), OTHERS[i], "fid=" + number + "_0", "false");
            }
            JNI_LumoGetFrienListComplete();
        });
    }

    /** The game shows the window in which a player leaves it. */
    static void askToQuit() {
        Answers.later(LumoJniMgr::JNI_createExitPopup);
    }

    public static void CPP_lumoGuestLoginInfoAlert() {
        ask("Play as a guest? Your shop then lives on this device alone.", LumoJniMgr::JNI_LumoGuestLoginComplete);
    }

    public static void CPP_LumoLogOutAlert() {
        ask("Log out and close the game?", LumoJniMgr::CPP_LumoLogOut);
    }

    public static void CPP_LumoUnregisterAlert() {
        ask("Leave the game for good? Your shop will be lost.", LumoJniMgr::CPP_LumoUnregister);
    }

    public static void CPP_LumoLogOut() {
        signOut();
        Answers.later(LumoJniMgr::JNI_LumoLogoutComplete);
    }

    public static void CPP_LumoLogOut(boolean tell) {
        signOut();
    }

    public static void CPP_LumoUnregister() {
        signOut();
        Answers.later(LumoJniMgr::JNI_LumoUnregisterComplete);
    }

    public static void CPP_FirebaseLogout() {
        signOut();
    }

    public static void CPP_checkFirebaseTokenComplete() {
        Journal.write("CPP_checkFirebaseTokenComplete");
    }

    public static void CPP_LumoSendMessage(String receiver, String text, int message, int item) {
        Journal.write("CPP_LumoSendMessage", receiver, text, message, item);
        Answers.later(() -> JNI_LumosendMessageComplete("1", message, ""));
    }

    public static void CPP_LumoSendMessageInfoAlert() {
        Journal.write("CPP_LumoSendMessageInfoAlert");
    }

    public static void CPP_lumoGetInviteMember() {
        Journal.write("CPP_lumoGetInviteMember");
    }

    public static void CPP_lumoGetInvitePlayer() {
        Journal.write("CPP_lumoGetInvitePlayer");
    }

    private static void ask(String question, Runnable yes) {
        Panel.ask(question, said -> {
            if (said) yes.run();
        });
    }

    private static void remember(Path mark) {
        try {
            Files.writeString(mark, "");
        } catch (IOException error) {
            Journal.write("The login could not be kept", error.getMessage());
        }
    }

    private static void signOut() {
        try {
            Files.deleteIfExists(signedIn);
        } catch (IOException error) {
            Journal.write("The login could not be forgotten", error.getMessage());
        }
    }

    // --- The core's entry points.

    private static native void JNI_showAgreement();

    private static native void JNI_LumoLogInSuccess();

    private static native void JNI_LumoAccessTokenComplete(String access, String refresh);

    private static native void JNI_LumoGetLocalUserComplete(String unused, String user, String image, String unused2,
            String isLocal, int mode);

    private static native void JNI_LumoAddGameFriendList(String number, String name, String image, String blocked);

    private static native void JNI_LumoAddGeneralFriendList(String number, String name, String image, String blocked);

    private static native void JNI_LumoGetFrienListComplete();

    private static native void JNI_LumosendMessageComplete(String result, int type, String unused);

    private static native void JNI_LumoLogoutComplete();

    private static native void JNI_LumoUnregisterComplete();

    private static native void JNI_LumoGuestLoginComplete();

    private static native void JNI_createExitPopup();
}
