// Switches for whole features, debug aids and ways of loading. The packaged "config.plist" sets those that have a key.
#pragma once

// Name, key, and what it is without the file.
#define COMMON_FLAGS(FLAG)                               \
    FLAG(IsDebugUI, "debug_ui", false)                   \
    FLAG(IsGuestLogin, "guestlogin", false)              \
    FLAG(IsDebugRect, "debug_rect", false)               \
    FLAG(IsFPS, "fps", false)                            \
    FLAG(IsReturnMainMenu, "", false)                    \
    FLAG(ShowPackageTab, "pkg", true)                    \
    FLAG(OffLoadingAni, "off_loading_ani", false)        \
    FLAG(WithoutSoundPreload, "without_sound", false)    \
    FLAG(CraftSystem, "craft_system", false)             \
    FLAG(PVP, "pvp", false)                              \
    FLAG(Guild, "guild", false)                          \
    FLAG(Etc1, "etc1", false)                            \
    FLAG(UseBigPlistZip, "use_big_plist_zip", false)     \
    FLAG(IsAchievement, "achievement", false)            \
    FLAG(IsNewPatch, "newpatch", false)                  \
    FLAG(IsPlistZip, "plistzip", false)                  \
    FLAG(EquipRankUpSystem, "EquipRankUpSystem", false)  \
    FLAG(IsLumoProfile, "lumoprofile", false)            \
    FLAG(UseGuildOrderSheet, "guild_order_sheet", false) \
    FLAG(UseInvenMulitSell, "inven_mulit_sell", false)   \
    FLAG(UseAchievementLogInSdata, "", false)            \
    FLAG(UseMercAwaken, "merc_awaken", false)            \
    FLAG(UseLimitBreak, "", false)                       \
    FLAG(UseBraskInnBattle, "useBraskInnBattle", false)  \
    FLAG(UseDictionary, "UseDictionary", false)          \
    FLAG(UseSweep, "use_sweep", false)                   \
    FLAG(IsJordan, "jordan", false)                      \
    FLAG(IsLauncher, "", false)                          \
    FLAG(SplitKivoData, "", false)                       \
    FLAG(IsVisitFriendTest, "", false)

class CommonDataManager {
public:
    static CommonDataManager* getInstance();

#define FLAG(name, key, initial) \
    bool get##name() const {     \
        return m_##name;         \
    }                            \
    void set##name(bool on) {    \
        m_##name = on;           \
    }
    COMMON_FLAGS(FLAG)
#undef FLAG

    void loadCommonData();

private:
    CommonDataManager();

#define FLAG(name, key, initial) bool m_##name = initial;
    COMMON_FLAGS(FLAG)
#undef FLAG
};
