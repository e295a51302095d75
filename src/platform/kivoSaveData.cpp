// The digest names a device to the server; it keeps no secret.
#define CRYPTOPP_ENABLE_NAMESPACE_WEAK 1
#include "platform/kivoSaveData.h"

#include <cryptopp/aes.h>
#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/hex.h>
#include <cryptopp/md5.h>
#include <cryptopp/modes.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>

#include "engine/Files.h"
#include "platform/VXRManagerAndroid.h"

namespace {

constexpr const char* kFile = ".gameData";
constexpr int kSignedOut = 2;  // step of the web view
constexpr int kLineLength = 72;

std::string filePath() { return engine::files::writablePath() + kFile; }

// The file is no plain text; only its access rights protect it.
std::string scrambled(std::string bytes) {
    // The same call scrambles and restores, since XOR with one value twice gives the old byte.
    // Another value would make key files already saved unreadable.
    for (char& byte : bytes) byte = static_cast<char>(byte ^ 0x5A);
    return bytes;
}

// Puts a file aside that nobody else can read, then renames it.
bool writePrivately(const std::string& path, const std::string& bytes) {
    const std::string aside = path + ".new";
    // A file left over from an interrupted attempt would make O_EXCL refuse the new one.
    std::remove(aside.c_str());
    const int file = open(aside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool written = write(file, bytes.data(), bytes.size()) == static_cast<ssize_t>(bytes.size());
    // `close` stands first so that the file is closed even after a failed or short write. The
    // rename comes last and replaces the old file in one step; until then the former key stays
    // intact.
    const bool whole = (close(file) == 0) && written && std::rename(aside.c_str(), path.c_str()) == 0;
    if (!whole) std::remove(aside.c_str());
    return whole;
}

}  // namespace

kivoSaveData* kivoSaveData::sharedKivoSaveData() {
    static auto* const keys = new kivoSaveData;
    return keys;
}

std::string kivoSaveData::getDeviceId() const {
    using namespace CryptoPP;
    std::string digits;
    CryptoPP::Weak::MD5 digest;
    // The 16 bytes of the digest become 32 digits. The source deletes the filters attached to it,
    // but `digest` is passed by reference and stays with this method.
    StringSource(VXRManagerAndroid::getInstance()->getDeviceID(), true,
                 new HashFilter(digest, new HexEncoder(new StringSink(digits))));
    return digits;
}

bool kivoSaveData::checkKey() {
    if (!engine::files::exists(filePath())) return false;
    // The existence of the file decides; its content is read only while no key is in memory.
    if (m_mainKey.empty()) m_mainKey = scrambled(engine::files::read(filePath()));
    return true;
}

bool kivoSaveData::saveMainKey(const std::string& key) {
    // File first, memory second: after a failed write both still hold the former key.
    if (!writePrivately(filePath(), scrambled(key))) return false;
    m_mainKey = key;
    return true;
}

void kivoSaveData::removeMainKeyInDevice() {
    engine::files::remove(filePath());
    m_mainKey.clear();
    m_nextKey.clear();
    m_step = kSignedOut;
}

void kivoSaveData::removeKeyAndCloseWeb() {
    engine::files::remove(filePath());
    // checkKey looks at the file again, so the application ends only if the file is really gone.
    if (!checkKey()) VXRManagerAndroid::getInstance()->processKill();
}

std::string kivoSaveData::getSignature() const {
    using namespace CryptoPP;
    // AES-128 takes exactly 16 bytes: a shorter main key is filled up with zeros, a longer one is
    // cut.
    std::array<CryptoPP::byte, 16> key{};
    std::copy_n(m_mainKey.begin(), std::min(m_mainKey.size(), key.size()), key.begin());
    ECB_Mode<AES>::Encryption cipher(key.data(), key.size());
    std::string signature;
    // Zeros fill the last block up to 16 bytes. A next key of 20 characters and the 32 digits make
    // 52 bytes, padded to 64; in Base64 these are 88 characters, in lines of 72 and 16.
    StringSource(m_nextKey + getDeviceId(), true,
                 new StreamTransformationFilter(cipher, new Base64Encoder(new StringSink(signature), true, kLineLength),
                                                StreamTransformationFilter::ZEROS_PADDING));
    signature.pop_back();  // the last line break
    return signature;
}

std::string kivoSaveData::getSignatureEscape() const {
    std::string escaped;
    for (const char letter : getSignature()) {
        // Base64 uses the slash, so "a/b" becomes "a\/b".
        if (letter == '/' || letter == '\\') escaped += '\\';
        escaped += letter;
    }
    return escaped;
}
