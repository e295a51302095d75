package com.coresight.storagecoresdk;

import desktop.Journal;

import java.util.List;

/** The game log: who plays, and what happened. Here all of it only reaches the journal. */
public final class StorageCoreApi {
    private StorageCoreApi() {}

    public static void SetAccountLevel(int a) {
        Journal.write("SetAccountLevel", a);
    }

    public static void SetCharacterID(String a) {
        Journal.write("SetCharacterID", a);
    }

    public static void SetMemberID(String a) {
        Journal.write("SetMemberID", a);
    }

    public static void SetNickName(String a) {
        Journal.write("SetNickName", a);
    }

    public static void SetChannelID(String a) {
        Journal.write("SetChannelID", a);
    }

    public static void SetChannelCode(String a) {
        Journal.write("SetChannelCode", a);
    }

    public static void ConnectInfos(String a, String b, String c) {
        Journal.write("ConnectInfos", a, b, c);
    }

    public static void ContentActInfos(String a, String b, String c, String d, String e, int f, String g, List<?> h,
            int i, int j, List<?> k, List<?> l, List<?> m, int n, List<?> o) {
        Journal.write("ContentActInfos", a, b, c, d, e, f, g, h, i, j, k, l, m, n, o);
    }

    public static void FileDownloadInfos(String a, int b, String c, String d) {
        Journal.write("FileDownloadInfos", a, b, c, d);
    }

    public static void AdPerformInfos(String a, String b, String c, String d, String e, List<?> f, String g) {
        Journal.write("AdPerformInfos", a, b, c, d, e, f, g);
    }

    public static void InstallInfos(String a, String b, String c, String d, String e, String f, String g) {
        Journal.write("InstallInfos", a, b, c, d, e, f, g);
    }

    public static void FriendshipInfos(String a, String b, String c, String d, String e, int f) {
        Journal.write("FriendshipInfos", a, b, c, d, e, f);
    }

    public static void ItemChangeInfos(String a, String b, String c, String d, String e, List<?> f) {
        Journal.write("ItemChangeInfos", a, b, c, d, e, f);
    }

    public static void ItemChangeInfos(List<?> a) {
        Journal.write("ItemChangeInfos", a);
    }

    public static void VMoneyChangeInfos(String a, String b, String c, String d, String e, String f, String g, long h,
            long i) {
        Journal.write("VMoneyChangeInfos", a, b, c, d, e, f, g, h, i);
    }

    public static void VMoneyChangeInfos(List<?> a) {
        Journal.write("VMoneyChangeInfos", a);
    }

    public static void ResourceChangeInfos(String a, String b, long c, String d, String e, String f, String g, String h,
            String i, String j, String k, String l, String m, String n, String o, int p) {
        Journal.write("ResourceChangeInfos", a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p);
    }

    public static void BuyInfos(String a, String b, String c, String d, String e, int f, String g, float h, String i,
            String j, String k, String l, int m, String n, String o) {
        Journal.write("BuyInfos", a, b, c, d, e, f, g, h, i, j, k, l, m, n, o);
    }
}
