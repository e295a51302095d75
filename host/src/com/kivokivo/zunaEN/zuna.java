package com.kivokivo.zunaEN;

import desktop.Settings;

import java.nio.file.Path;

/** The running program, where a phone has its activity. */
public final class zuna {
    private zuna() {}

    /** The application package; the core knows it by this ending. */
    public static Path packageFile() {
        return Settings.data.resolve("zuna.apk");
    }

    /** The back key; on a desktop that is Escape. */
    public static void onBackPressed() {
        LumoJniMgr.askToQuit();
    }

    public static native void nativeSetPaths(String packageFile);
}
