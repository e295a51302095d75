// The keys that prove this device to the platform's login server. The host hands over the main key when the player has
// joined; it is kept in a file that only this application reads. The server's answers bring a next key each time.
#pragma once

#include <string>

class kivoSaveData {
public:
    static kivoSaveData* sharedKivoSaveData();

    // The step of the host's web view; below 0 while none is open.
    int getStep() const { return m_step; }
    void setStep(int step) { m_step = step; }
    int getMemberValue() const { return m_memberValue; }   // of the last login
    void setMemberValue(int value) { m_memberValue = value; }

    void setNextKey(const std::string& key) { m_nextKey = key; }
    void noTempKey() { m_nextKey.clear(); }                // for a login anew
    const std::string& getTempKey() const { return m_nextKey; }
    std::string getDeviceId() const;                       // 32 hexadecimal digits

    bool checkKey();                                       // whether there is a main key; then it is read
    bool saveMainKey(const std::string& key);
    void removeMainKeyInDevice();                          // signs out: a running shop goes back to the title
    void removeKeyAndCloseWeb();                           // the server has refused the key: the application ends

    // Next key and device under the main key, in Base64 with a line break after 72 characters.
    std::string getSignature() const;
    std::string getSignatureEscape() const;                      // for a text in JSON

private:
    std::string m_mainKey, m_nextKey;
    int m_step = -1, m_memberValue = 0;
};
