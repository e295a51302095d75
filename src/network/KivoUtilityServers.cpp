#include "core/KivoUtilityServers.h"

#include <pugixml.hpp>

#include "core/Hash.h"
#include "core/KivoStringUtils.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "state/player/PlayerLogin.h"

namespace {

// Hosts belong to a deployment, not to the program: the text file names them in entries of its own, before the entry
// that selects the profile: "QZ_HOST_EN_GAME" with "http://game.example", and so on for each name in braces below. The
// demo world's servers are on the player's own machine.
constexpr const char* kThisMachine = "http://127.0.0.1";

struct Profile {
    uint32_t selector;  // by its hash
    const char* name;
    int number;  // of the content server
};

constexpr Profile kProfiles[] = {
    {static_cast<uint32_t>(-766983192), "REAL", 1},
    {350753834, "REAL", 2},
    {static_cast<uint32_t>(-364507154), "REAL", 3},
    {1268877596, "REAL", 4},
    {1027823994, "TEST", 1},
    {1739216833, "DEV", 1},
    {1849675669, "ALPHA", 1},
};

// What a profile of this name, with a number from `first` to `last`, is served by. Braces hold a host's name; "#" is
// the profile's number, left out for the first.
struct Servers {
    std::string_view profile;
    int first, last;
    const char *game, *google, *oneStore, *ios;
};
using Edition = std::initializer_list<Servers>;

std::string filledIn(std::string address, int number, const KivoUtility::TextMap& texts) {
    const size_t start = address.find('{'), end = address.find('}');
    if (start != std::string::npos) {
        const auto host = texts.find("QZ_HOST_" + address.substr(start + 1, end - start - 1));
        address.replace(start, end + 1 - start, host == texts.end() ? kThisMachine : host->second);
    }
    return KivoStringUtils::replaceAll(address, "#", number == 1 ? "" : std::to_string(number));
}

const Profile* profileOf(const std::string& selector) {
    for (const Profile& profile : kProfiles)
        if (profile.selector == hashStr(selector)) return &profile;
    return nullptr;
}

void addServers(KivoUtility::TextMap& texts, const std::string& selector, Edition edition) {
    const Profile* profile = profileOf(selector);
    if (!profile) return;
    for (const Servers& servers : edition) {
        if (servers.profile != profile->name || profile->number < servers.first || profile->number > servers.last)
            continue;
        // What the text file itself says comes first.
        texts.emplace("QZ_SERVER_NAME", profile->name);
        texts.emplace("QZ_WEB_ROOT", filledIn(servers.game, profile->number, texts));
        texts.emplace("QZ_CDN_ROOT_GOOGLE", filledIn(servers.google, profile->number, texts));
        texts.emplace("QZ_CDN_ROOT_TSTORE", filledIn(servers.oneStore, profile->number, texts));
        texts.emplace("QZ_CDN_ROOT_IOS", filledIn(servers.ios, profile->number, texts));
        return;
    }
}

// One path for all three stores.
constexpr Servers forAllStores(std::string_view profile, const char* game, const char* content) {
    return {profile, 1, 4, game, content, content, content};
}

}  // namespace

void KivoUtility::setServerInfoEN(TextMap& texts, const std::string& selector) {
    constexpr const char *kGame = "{DEV_GAME}:10041", *kContent = "{DEV_CONTENT}/Project_Zuna_EN/";
    addServers(texts, selector,
               {forAllStores("REAL", "{EN_GAME}", "{EN_CONTENT}/SGP/Zuna_EN/"), forAllStores("TEST", kGame, kContent),
                forAllStores("DEV", kGame, kContent), forAllStores("ALPHA", kGame, kContent)});
}

void KivoUtility::setServerInfo(TextMap& texts, const std::string& selector) {
    addServers(texts, selector,
               {{"REAL", 1, 4, "{KR_GAME}", "{KR_CONTENT}/zunaworld/LUMO_AOS#/", "{KR_CONTENT}/zunaworld/ONESTORE#/",
                 "{KR_CONTENT}/zunaworld/LUMO_iOS#/"},
                forAllStores("TEST", "{KR_TEST_GAME}", "{KR_CONTENT}/zunaworld/EN/"),
                forAllStores("DEV", "{DEV_GAME}:10006", "{DEV_CONTENT}/Project_Zuna/"),
                forAllStores("ALPHA", "{KR_STAGING_GAME}", "{EN_CONTENT}/SGP/Zuna_EN/")});
    const Profile* profile = profileOf(selector);
    PlayerLogin::sharedData()->setCDN_NUMBER(profile ? profile->number : 1);
}

void KivoUtility::setServerInfoJO(TextMap& texts, const std::string& selector) {
    constexpr const char *kGame = "{JO_DEV_GAME}:1001", *kContent = "{JO_CONTENT}/zuna/gamedata/dev/";
    constexpr const char *kReal = "{JO_CONTENT}/zuna/gamedata/real/", *kReal4 = "{JO_CONTENT}/gamedata/zuna/real/";
    addServers(texts, selector,
               {{"REAL", 1, 3, "{JO_GAME}", kReal, kReal, "{JO_CONTENT}/zuna/gamedata/IOS/"},
                {"REAL", 4, 4, "{JO_GAME}", kReal4, kReal4, "{JO_CONTENT}/gamedata/zuna/IOS/"},
                forAllStores("TEST", kGame, kContent),
                forAllStores("DEV", kGame, kContent),
                forAllStores("ALPHA", kGame, kContent)});
}

void KivoUtility::setServerInfoID(TextMap& texts, const std::string& selector) {
    constexpr const char *kGame = "{ID_DEV_GAME}", *kContent = "{ID_CONTENT}/zuna/gamedata/DEV/";
    constexpr const char* kGoogle = "{ID_CONTENT}/zuna/gamedata/GOOGLE/";
    addServers(
        texts, selector,
        {{"REAL", 1, 1, "{ID_GAME}", kGoogle, kGoogle, kGoogle},
         {"REAL", 2, 4, "{ID_GAME}", "{ID_CONTENT}/zuna/gamedata/GOOGLE#/", kGoogle, "{ID_CONTENT}/zuna/gamedata/IOS/"},
         forAllStores("TEST", kGame, kContent),
         forAllStores("DEV", kGame, kContent),
         forAllStores("ALPHA", kGame, kContent)});
}

void KivoUtility::setServerInfoJP(TextMap& texts, const std::string& selector) {
    constexpr const char *kGame = "{DEV_GAME}:10038", *kContent = "{DEV_CONTENT}/Project_Zuna_JP/";
    addServers(
        texts, selector,
        {forAllStores("REAL", "{JP_GAME}", "{JP_CONTENT}/zunaworld/JP_AOS/"), forAllStores("TEST", kGame, kContent),
         forAllStores("DEV", kGame, kContent), forAllStores("ALPHA", kGame, kContent)});
}

void KivoUtility::setServerInfoTW(TextMap& texts, const std::string& selector) {
    constexpr const char *kGame = "{DEV_GAME}:10040", *kContent = "{DEV_CONTENT}/Project_Zuna_TW/";
    constexpr const char* kAndroid = "{TW_CONTENT}/zunaworld/TW_AOS#/";
    addServers(texts, selector,
               {{"REAL", 1, 4, "{TW_GAME}", kAndroid, kAndroid, "{TW_CONTENT}/zunaworld/TW_iOS#/"},
                forAllStores("TEST", kGame, kContent),
                forAllStores("DEV", kGame, kContent),
                forAllStores("ALPHA", kGame, kContent)});
}

void KivoUtility::getStrdefFromXml(const std::string& path, TextMap* texts) {
    std::string xml = engine::files::read(path);
    pugi::xml_document document;
    if (!document.load_buffer_inplace(xml.data(), xml.size())) {
        engine::log(">> KivoUtility::getStrdefFromXml() failed to load " + path);
        return;
    }
    for (pugi::xml_node rows : document.child("DATAPACKET").children("ROWDATA"))
        for (pugi::xml_node entry : rows.children()) {
            const char *key = entry.attribute("key").value(), *value = entry.attribute("value").value();
            if (std::string_view(key) == "SELECTED_SERVER_KEY")
                setServerInfoEN(*texts, value);
            else
                texts->emplace(key, value);
        }
}
