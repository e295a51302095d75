// Switches for whole features, debug aids and ways of loading. The packaged "config.plist" sets those that have a key.
#pragma once

// Getter, setter, key, and what the flag is without the file.
#define COMMON_FLAGS(FLAG)                                                         \
    FLAG(getIsDebugUI, setIsDebugUI, "debug_ui", false)                            \
    FLAG(getIsGuestLogin, setIsGuestLogin, "guestlogin", false)                    \
    FLAG(getIsDebugRect, setIsDebugRect, "debug_rect", false)                      \
    FLAG(getIsFPS, setIsFPS, "fps", false)                                         \
    FLAG(getIsReturnMainMenu, setIsReturnMainMenu, "", false)                      \
    FLAG(getShowPackageTab, setShowPackageTab, "pkg", true)                        \
    FLAG(getOffLoadingAni, setOffLoadingAni, "off_loading_ani", false)             \
    FLAG(getWithoutSoundPreload, setWithoutSoundPreload, "without_sound", false)   \
    FLAG(getCraftSystem, setCraftSystem, "craft_system", false)                    \
    FLAG(getPVP, setPVP, "pvp", false)                                             \
    FLAG(getGuild, setGuild, "guild", false)                                       \
    FLAG(getEtc1, setEtc1, "etc1", false)                                          \
    FLAG(getUseBigPlistZip, setUseBigPlistZip, "use_big_plist_zip", false)         \
    FLAG(getIsAchievement, setIsAchievement, "achievement", false)                 \
    FLAG(getIsNewPatch, setIsNewPatch, "newpatch", false)                          \
    FLAG(getIsPlistZip, setIsPlistZip, "plistzip", false)                          \
    FLAG(getEquipRankUpSystem, setEquipRankUpSystem, "EquipRankUpSystem", false)   \
    FLAG(getIsLumoProfile, setIsLumoProfile, "lumoprofile", false)                 \
    FLAG(getUseGuildOrderSheet, setUseGuildOrderSheet, "guild_order_sheet", false) \
    FLAG(getUseInvenMulitSell, setUseInvenMulitSell, "inven_mulit_sell", false)    \
    FLAG(getUseAchievementLogInSdata, setUseAchievementLogInSdata, "", false)      \
    FLAG(getUseMercAwaken, setUseMercAwaken, "merc_awaken", false)                 \
    FLAG(getUseLimitBreak, setUseLimitBreak, "", false)                            \
    FLAG(getUseBraskInnBattle, setUseBraskInnBattle, "useBraskInnBattle", false)   \
    FLAG(getUseDictionary, setUseDictionary, "UseDictionary", false)               \
    FLAG(getUseSweep, setUseSweep, "use_sweep", false)                             \
    FLAG(getIsJordan, setIsJordan, "jordan", false)                                \
    FLAG(getIsLauncher, setIsLauncher, "", false)                                  \
    FLAG(getSplitKivoData, setSplitKivoData, "", false)                            \
    FLAG(getIsVisitFriendTest, setIsVisitFriendTest, "", false)

// Each entry of COMMON_FLAGS becomes a private bool with a getter and a setter here, and a pair of
// key and member in loadCommonData. So a flag is added or removed in that one list. The setters
// change this object only and write nothing to the file; a later loadCommonData may overwrite what
// they set.
class CommonDataManager {
public:
    static CommonDataManager* getInstance();

// FLAG gets a new meaning for each use of the list and is undefined right after, or the next
// definition would clash with it. This one leaves key and initial unused. The entry for getPVP and
// setPVP, for example, gives two functions that read and write m_getPVP.
#define FLAG(getter, setter, key, initial) \
    bool getter() const {                  \
        return m_##getter;                 \
    }                                      \
    void setter(bool on) {                 \
        m_##getter = on;                   \
    }
    // No semicolon is needed, as each expansion ends with a function body.
    COMMON_FLAGS(FLAG)
#undef FLAG

    void loadCommonData();

private:
    // Private, so that getInstance makes the only object. The first call of it therefore also
    // reads the file.
    CommonDataManager();

// The member is named after the getter with m_ in front, and loadCommonData builds the same name,
// so both must change together. The initial value is in place before the constructor's body loads
// the file: getShowPackageTab starts as true, getPVP as false.
#define FLAG(getter, setter, key, initial) bool m_##getter = initial;
    COMMON_FLAGS(FLAG)
#undef FLAG
};
