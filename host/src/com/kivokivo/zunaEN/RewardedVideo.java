package com.kivokivo.zunaEN;

import desktop.Journal;
import desktop.Panel;

/** The ad service. Here a question stands for the film: whoever says yes has watched it to its end. */
public final class RewardedVideo {
    private static boolean loaded;
    private static boolean open;
    private static boolean watched;

    private RewardedVideo() {}

    public static void load(String unit) {
        Journal.write("RewardedVideo.load", unit);
        loaded = true;
    }

    public static boolean isLoaded() {
        return loaded;
    }

    public static void show() {
        loaded = false;
        open = true;
        Panel.ask("Here a phone plays an advert. Watch it to its end?", yes -> {
            open = false;
            watched = yes;
        });
    }

    public static boolean isOpen() {
        return open;
    }

    public static boolean takeReward() {
        boolean earned = watched;
        watched = false;
        return earned;
    }
}
