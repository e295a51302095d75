// Who is playing, on which device, and what the server told him at the login.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "state/KivoValue.h"

class PlayerLogin {
    KIVO_VALUE(std::string, getLoginType, setLoginType, {})  // how the player logged in
    // Which content-server root is used (set from the server information).
    KIVO_VALUE(int, getCDN_NUMBER, setCDN_NUMBER, 0)
    KIVO_VALUE(bool, getIsPermissionCheck, setIsPermissionCheck, false)  // host permission check answered
    KIVO_VALUE(bool, getLowQualityMode, setLowQualityMode, false)  // low-quality drawing
    KIVO_VALUE(bool, getIsNotch, setIsNotch, false)  // the screen has a notch; HUD layouts shift
    KIVO_VALUE(bool, getIsSimulrator, setIsSimulrator, false)  // running on an emulator

public:
    static PlayerLogin* sharedData();

    // --- User id, session key and database number can be set once per login.
    void setUserID(const std::string& text);
    int64_t userID() const { return m_userID; }              // -1 before the login
    bool isMine(int64_t id) const;
    const std::string& getM_originalUserID() const { return m_originalUserID; }
    void setM_originalUserID(const std::string& id) { m_originalUserID = id; }
    void setSesskey(const std::string& key);
    const std::string& getSesskey() const { return m_sesskey; }
    void setValueDB(const std::string& number);
    const std::string& getValueDB() const { return m_valueDB; }
    void setLoginKey(const std::string& key) { m_loginKey = key; }
    const std::string& getLoginKey() const { return m_loginKey; }
    std::string cipherKey, cipherVector;       // of the text cipher; from the answer to "init"
    bool replyError = false;                   // a reply was cut short

    void setM_strLastVisitDate(const std::string& date) { m_lastVisitDate = date; }
    const std::string& getM_strLastVisitDate() const { return m_lastVisitDate; }
    bool getPushOption(int index) const;                     // true for one that does not exist
    void setPushOption(int index, bool on);
    bool isDevServer();
    bool usesBinaryResource = false;
    bool getUseBinaryResource() const { return usesBinaryResource; }
    bool getUseVoice() const { return false; }
    bool getIsKoreaBuild() const { return false; }

private:
    std::string m_originalUserID, m_sesskey, m_valueDB, m_loginKey, m_lastVisitDate;
    int64_t m_userID = -1;
    bool m_hasUserID = false;
    std::vector<bool> m_pushOptions = std::vector<bool>(7, true);
    int m_isDevServer = -1;                    // -1: not asked yet
};
