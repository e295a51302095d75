/*
 * Looks up interface texts by key in a map read from an XML file. The two lookups differ for a
 * missing key: getUIStringForStringKey gives null, while getStringForKey logs it and returns a
 * message that names the key.
 */
#include "data/StringDefineDataManager.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityServers.h"
#include "engine/Log.h"

StringDefineDataManager* StringDefineDataManager::getInstance() {
    static auto* const instance = new StringDefineDataManager;
    // As long as the map stays empty, each call reads the file again.
    if (instance->m_texts.empty()) instance->read();  // who asked before the start found none
    return instance;
}

void StringDefineDataManager::read() {
    KivoUtility::getStrdefFromXml(KivoUtility::getRootPath(false) + "UI_Resources_Q/Xml/StringDefineEN.xml", &m_texts);
}

const char* StringDefineDataManager::getStringForKey(const char* key) const {
    if (const char* text = getUIStringForStringKey(key)) return text;
    engine::log(MakeStr("Missing text: %s", key));
    return MakeStr("Can't Find String that key %s!", key);
}

const char* StringDefineDataManager::getUIStringForStringKey(const std::string& key) const {
    const auto found = m_texts.find(key);
    // The pointer belongs to the map's string, so it holds only while that entry stays unchanged.
    return found == m_texts.end() ? nullptr : found->second.c_str();
}
