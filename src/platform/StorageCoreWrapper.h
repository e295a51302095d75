// The game log: a service of the Java host that keeps lists of records, and takes reports of what happened.
//
// Its arguments are what the service's own documentation names; the lists are those that the get functions return.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>

#include "engine/JavaHost.h"

// Wraps two Java classes of the game log in typed static functions, so that callers need not know
// class paths or method names. Setup, the lists and the sending go to the manager class; the
// player's data and the reports go to the api class. A list is built on the Java side by its Clear
// and Add functions, fetched with its Get function, and then passed to a report that takes a List.
// Nothing is kept here, so what an earlier caller added stays in the Java lists until they are
// cleared.
class StorageCoreWrapper {
    using Text = const std::string&;
    using List = engine::host::List;

public:
    // --- The service, and who plays
    static void initSDK(Text a, Text b, Text c, Text d, Text e, Text f, Text g, Text h) {
        // The host's activity goes first, ahead of the eight texts, so the Java method takes nine
        // arguments.
        manager("initSDK", {engine::host::Activity{}, a, b, c, d, e, f, g, h});
    }
    static std::string GetReferrerName() { return engine::host::text(kManager, "GetReferrerName"); }
    // From here to SetChannelCode the calls go to the api class, unlike the two functions above.
    static void SetAccountLevel(int a) { api("SetAccountLevel", {a}); }
    static void SetCharacterID(Text a) { api("SetCharacterID", {a}); }
    static void SetMemberID(Text a) { api("SetMemberID", {a}); }
    static void SetNickName(Text a) { api("SetNickName", {a}); }
    static void SetChannelID(Text a) { api("SetChannelID", {a}); }
    static void SetChannelCode(Text a) { api("SetChannelCode", {a}); }

    // --- Lists of records: emptied, filled, and handed to a report
    static void ClearJoinContents() { manager("ClearJoinContents"); }
    // Adds one record per call. Clear the list first, or the new records join those of the report
    // before.
    static void AddJoinContents(int a, int b, int c) { manager("AddJoinContents", {a, b, c}); }
    // The result is the host's own list, in the type that the reports below accept, so it can be
    // passed on without being unpacked.
    static List GetJoinContents() { return engine::host::list(kManager, "GetJoinContents"); }
    static void ClearItemChangeInfos() { manager("ClearItemChangeInfos"); }
    // Fills a list on the manager. The report named ItemChangeInfos, without Add, is another
    // method on the api class.
    static void AddItemChangeInfos(int a, Text b, int8_t c, int d, Text e, Text f, Text g, Text h, int i) {
        manager("AddItemChangeInfos", {a, b, c, d, e, f, g, h, i});
    }
    static List GetItemChangeInfos() { return engine::host::list(kManager, "GetItemChangeInfos"); }
    static void ClearPartnersInfo() { manager("ClearPartnersInfo"); }
    static void AddPartnersInfo(Text a, Text b, int c, Text d, int e, int f, Text g) {
        manager("AddPartnersInfo", {a, b, c, d, e, f, g});
    }
    static List GetPartnersInfo() { return engine::host::list(kManager, "GetPartnersInfo"); }
    static void ClearWearItemInfos() { manager("ClearWearItemInfos"); }
    static void AddWearItemInfos(Text a, Text b, Text c, Text d, Text e, int f, Text g) {
        manager("AddWearItemInfos", {a, b, c, d, e, f, g});
    }
    static List GetWearItemInfos() { return engine::host::list(kManager, "GetWearItemInfos"); }
    static void ClearSkillInfos() { manager("ClearSkillInfos"); }
    static void AddSkillInfos(Text a, int b, int c, Text d, Text e) { manager("AddSkillInfos", {a, b, c, d, e}); }
    static List GetSkillInfos() { return engine::host::list(kManager, "GetSkillInfos"); }
    static void ClearItemInfos() { manager("ClearItemInfos"); }
    static void AddItemInfos(Text a, int b, int c, Text d) { manager("AddItemInfos", {a, b, c, d}); }
    static List GetItemInfos() { return engine::host::list(kManager, "GetItemInfos"); }
    static void ClearEnemyInfos() { manager("ClearEnemyInfos"); }
    static void AddEnemyInfos(Text a, int b, int c, Text d, int e, int f) {
        manager("AddEnemyInfos", {a, b, c, d, e, f});
    }
    static List GetEnemyInfos() { return engine::host::list(kManager, "GetEnemyInfos"); }
    static void ClearItemChangeInfoList() { manager("ClearItemChangeInfoList"); }
    // A record of this list holds a list itself, so the inner one must be built and fetched before
    // this call.
    static void AddItemChangeInfoList(Text a, Text b, Text c, Text d, Text e, List f) {
        manager("AddItemChangeInfoList", {a, b, c, d, e, f});
    }
    static List GetItemChangeInfoList() { return engine::host::list(kManager, "GetItemChangeInfoList"); }
    static void ClearVMoneyChangeInfoList() { manager("ClearVMoneyChangeInfoList"); }
    // The last two numbers have 64 bits, so values above 2,147,483,647 pass whole, which an int
    // could not hold.
    static void AddVMoneyChangeInfoList(Text a, Text b, Text c, Text d, Text e, Text f, Text g, int64_t h,
                                        int64_t i) {
        manager("AddVMoneyChangeInfoList", {a, b, c, d, e, f, g, h, i});
    }
    static List GetVMoneyChangeInfoList() { return engine::host::list(kManager, "GetVMoneyChangeInfoList"); }

    // --- Reports, and sending them
    static void ConnectInfos(Text a, Text b, Text c) { api("ConnectInfos", {a, b, c}); }
    // Five of the fifteen arguments are lists, three of them side by side. The compiler does not
    // notice when two of these are swapped, so check the order at each call.
    static void ContentActInfos(Text a, Text b, Text c, Text d, Text e, int f, Text g, List h, int i, int j, List k,
                                List l, List m, int n, List o) {
        api("ContentActInfos", {a, b, c, d, e, f, g, h, i, j, k, l, m, n, o});
    }
    static void FileDownloadInfos(Text a, int b, Text c, Text d) { api("FileDownloadInfos", {a, b, c, d}); }
    static void AdPerformInfos(Text a, Text b, Text c, Text d, Text e, List f, Text g) {
        api("AdPerformInfos", {a, b, c, d, e, f, g});
    }
    static void InstallInfos(Text a, Text b, Text c, Text d, Text e, Text f, Text g) {
        api("InstallInfos", {a, b, c, d, e, f, g});
    }
    static void FriendshipInfos(Text a, Text b, Text c, Text d, Text e, int f) {
        api("FriendshipInfos", {a, b, c, d, e, f});
    }
    // Takes the same types in the same order as AddItemChangeInfoList: one change can be reported
    // at once, or several gathered there first.
    static void ItemChangeInfos(Text a, Text b, Text c, Text d, Text e, List f) {
        api("ItemChangeInfos", {a, b, c, d, e, f});
    }
    // Reports a gathered list in one call. Both forms use the same Java method name, and only the
    // arguments tell them apart.
    static void ItemChangeInfos(List a) { api("ItemChangeInfos", {a}); }
    // Matches AddVMoneyChangeInfoList argument for argument; the form below takes the gathered
    // list instead.
    static void VMoneyChangeInfos(Text a, Text b, Text c, Text d, Text e, Text f, Text g, int64_t h, int64_t i) {
        api("VMoneyChangeInfos", {a, b, c, d, e, f, g, h, i});
    }
    static void VMoneyChangeInfos(List a) { api("VMoneyChangeInfos", {a}); }
    // Sixteen arguments, all text but the third, which has 64 bits, and the last, an int. Swapped
    // texts compile without complaint.
    static void ResourceChangeInfos(Text a, Text b, int64_t c, Text d, Text e, Text f, Text g, Text h, Text i, Text j,
                                    Text k, Text l, Text m, Text n, Text o, int p) {
        api("ResourceChangeInfos", {a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p});
    }
    // The eighth argument is a float, which holds whole numbers exactly only up to 16,777,216:
    // 16,777,217 would arrive as 16,777,216.
    static void BuyInfos(Text a, Text b, Text c, Text d, Text e, int f, Text g, float h, Text i, Text j, Text k,
                         Text l, int m, Text n, Text o) {
        api("BuyInfos", {a, b, c, d, e, f, g, h, i, j, k, l, m, n, o});
    }
    // The Send functions take no arguments and go to the manager, although the reports went to the
    // api class. Each report above has one, except ConnectInfos.
    static void SendContentActInfos() { manager("SendContentActInfos"); }
    static void SendAdPerformInfos() { manager("SendAdPerformInfos"); }
    static void SendFileDownloadInfos() { manager("SendFileDownloadInfos"); }
    static void SendInstallInfos() { manager("SendInstallInfos"); }
    static void SendFriendshipInfos() { manager("SendFriendshipInfos"); }
    static void SendItemChangeInfos() { manager("SendItemChangeInfos"); }
    static void SendVMoneyChangeInfos() { manager("SendVMoneyChangeInfos"); }
    static void SendResourceChangeInfos() { manager("SendResourceChangeInfos"); }
    static void SendBuyInfos() { manager("SendBuyInfos"); }

private:
    // Class paths in the form that JNI uses, with slashes instead of dots. They must match the
    // Java classes, as the method names must.
    static constexpr const char *kManager = "com/coresight/storagecoresdk/StorageCoreManager",
                                *kApi = "com/coresight/storagecoresdk/StorageCoreApi";

    // Drops the result of the call, so a caller does not learn whether the host has the service.
    // The empty default serves the Clear and Send functions.
    static void manager(const char* method, const engine::host::Arguments& arguments = {}) {
        engine::host::call(kManager, method, arguments);
    }
    // Has no default for the arguments, since each function that uses it passes at least one.
    static void api(const char* method, const engine::host::Arguments& arguments) {
        engine::host::call(kApi, method, arguments);
    }
};
