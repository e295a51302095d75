package com.coresight.storagecoresdk;

import android.app.Activity;

import desktop.Journal;

import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;

/** The game log's lists of records, which a report takes with it. Here all of it only reaches the journal. */
public final class StorageCoreManager {
    private static List<List<?>> joinContents = new ArrayList<>();
    private static List<List<?>> itemChangeInfos = new ArrayList<>();
    private static List<List<?>> partnersInfo = new ArrayList<>();
    private static List<List<?>> wearItemInfos = new ArrayList<>();
    private static List<List<?>> skillInfos = new ArrayList<>();
    private static List<List<?>> itemInfos = new ArrayList<>();
    private static List<List<?>> enemyInfos = new ArrayList<>();
    private static List<List<?>> itemChangeInfoList = new ArrayList<>();
    private static List<List<?>> vMoneyChangeInfoList = new ArrayList<>();

    private StorageCoreManager() {}

    public static void initSDK(Activity activity, String a, String b, String c, String d, String e, String f, String g,
            String h) {
        Journal.write("initSDK", a, b, c, d, e, f, g, h);
    }

    public static String GetReferrerName() {
        return "";
    }

    public static void ClearJoinContents() {
        joinContents = new ArrayList<>();
    }

    public static void AddJoinContents(int a, int b, int c) {
        joinContents.add(Arrays.asList(a, b, c));
    }

    public static List<?> GetJoinContents() {
        return joinContents;
    }

    public static void ClearItemChangeInfos() {
        itemChangeInfos = new ArrayList<>();
    }

    public static void AddItemChangeInfos(int a, String b, byte c, int d, String e, String f, String g, String h,
            int i) {
        itemChangeInfos.add(Arrays.asList(a, b, c, d, e, f, g, h, i));
    }

    public static List<?> GetItemChangeInfos() {
        return itemChangeInfos;
    }

    public static void ClearPartnersInfo() {
        partnersInfo = new ArrayList<>();
    }

    public static void AddPartnersInfo(String a, String b, int c, String d, int e, int f, String g) {
        partnersInfo.add(Arrays.asList(a, b, c, d, e, f, g));
    }

    public static List<?> GetPartnersInfo() {
        return partnersInfo;
    }

    public static void ClearWearItemInfos() {
        wearItemInfos = new ArrayList<>();
    }

    public static void AddWearItemInfos(String a, String b, String c, String d, String e, int f, String g) {
        wearItemInfos.add(Arrays.asList(a, b, c, d, e, f, g));
    }

    public static List<?> GetWearItemInfos() {
        return wearItemInfos;
    }

    public static void ClearSkillInfos() {
        skillInfos = new ArrayList<>();
    }

    public static void AddSkillInfos(String a, int b, int c, String d, String e) {
        skillInfos.add(Arrays.asList(a, b, c, d, e));
    }

    public static List<?> GetSkillInfos() {
        return skillInfos;
    }

    public static void ClearItemInfos() {
        itemInfos = new ArrayList<>();
    }

    public static void AddItemInfos(String a, int b, int c, String d) {
        itemInfos.add(Arrays.asList(a, b, c, d));
    }

    public static List<?> GetItemInfos() {
        return itemInfos;
    }

    public static void ClearEnemyInfos() {
        enemyInfos = new ArrayList<>();
    }

    public static void AddEnemyInfos(String a, int b, int c, String d, int e, int f) {
        enemyInfos.add(Arrays.asList(a, b, c, d, e, f));
    }

    public static List<?> GetEnemyInfos() {
        return enemyInfos;
    }

    public static void ClearItemChangeInfoList() {
        itemChangeInfoList = new ArrayList<>();
    }

    public static void AddItemChangeInfoList(String a, String b, String c, String d, String e, List<?> f) {
        itemChangeInfoList.add(Arrays.asList(a, b, c, d, e, f));
    }

    public static List<?> GetItemChangeInfoList() {
        return itemChangeInfoList;
    }

    public static void ClearVMoneyChangeInfoList() {
        vMoneyChangeInfoList = new ArrayList<>();
    }

    public static void AddVMoneyChangeInfoList(String a, String b, String c, String d, String e, String f, String g,
            long h, long i) {
        vMoneyChangeInfoList.add(Arrays.asList(a, b, c, d, e, f, g, h, i));
    }

    public static List<?> GetVMoneyChangeInfoList() {
        return vMoneyChangeInfoList;
    }

    public static void SendContentActInfos() {
        Journal.write("SendContentActInfos");
    }

    public static void SendAdPerformInfos() {
        Journal.write("SendAdPerformInfos");
    }

    public static void SendFileDownloadInfos() {
        Journal.write("SendFileDownloadInfos");
    }

    public static void SendInstallInfos() {
        Journal.write("SendInstallInfos");
    }

    public static void SendFriendshipInfos() {
        Journal.write("SendFriendshipInfos");
    }

    public static void SendItemChangeInfos() {
        Journal.write("SendItemChangeInfos");
    }

    public static void SendVMoneyChangeInfos() {
        Journal.write("SendVMoneyChangeInfos");
    }

    public static void SendResourceChangeInfos() {
        Journal.write("SendResourceChangeInfos");
    }

    public static void SendBuyInfos() {
        Journal.write("SendBuyInfos");
    }
}
