/*
 * Holds the tables behind the animations and finds the pictures that go with them. The first use
 * that meets empty tables reads them from files; afterwards callers look up records by index, or
 * strips by kind and type, and get pointers into the tables, which is why the records must stay
 * where they are. Sprites can also leave a request, which a thread of its own answers, newest
 * first, with m_lock guarding the requests and the strips being loaded. A picture is found by the
 * number of its name: first among those in use, then in the cache or on the disk, and some calls
 * can have it downloaded.
 */
#include "map/animation/CtextureManager.h"

#include <algorithm>
#include <chrono>
#include <cstring>
#include <system_error>

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "data/CommonDataManager.h"
#include "data/effects/CanimationId.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Texture.h"
#include "map/animation/CbaseSprite.h"
#include "state/player/PlayerLogin.h"

namespace {

constexpr const char* kPictures = "/Images";
constexpr int kOnePieceKind = 10;

// The casts to 32 bits keep a negative type out of the upper half: kind 3 with type -1 gives
// 0x00000003FFFFFFFF, where a widened -1 would cover the kind.
uint64_t keyOf(int kind, int type) {
    return uint64_t{static_cast<uint32_t>(kind)} << 32 | static_cast<uint32_t>(type);
}

// A whole file of records; what is left over at its end is no record.
template <class Record>
void readRecords(const std::string& path, std::vector<Record>& records) {
    // Appends to what the table holds, so several files can fill one table. The bytes are copied
    // as they are, so a record's layout in memory has to match the file: 100 bytes with records of
    // 24 give four, and 4 bytes are ignored.
    const std::string bytes = engine::files::read(path);
    const size_t before = records.size(), count = bytes.size() / sizeof(Record);
    records.resize(before + count);
    // Without new records there is no element at this position to take the address of.
    if (count) std::memcpy(&records[before], bytes.data(), count * sizeof(Record));
}

// Ranges that reach beyond their table end with it, for everybody who moves walks through them in each frame.
template <class Record>
void keepInside(std::vector<Record>& records, int32_t Record::* first, int32_t Record::* last, size_t count) {
    const auto end = static_cast<int32_t>(count);
    for (Record& record : records) {
        // With ten entries, a range from 12 to 15 becomes 10 to 9, which a loop from first to last
        // passes over. An empty table gives 0 to -1.
        record.*first = std::clamp(record.*first, 0, end);
        record.*last = std::clamp(record.*last, -1, end - 1);
    }
}

}  // namespace

CtextureManager* CtextureManager::sharedCtextureManager() {
    static auto* const instance = new CtextureManager;
    // Until the data has been unpacked or downloaded there is nothing to load; once it is, the records never move.
    if (instance->m_animations.empty() && instance->m_strips.empty()) instance->loadKivoData();
    return instance;
}

CtextureManager::CtextureManager() {
    try {
        m_thread = std::thread([this] { runThread(); });
    } catch (const std::system_error& none) {  // then everybody is served at once
        engine::log(std::string("no thread for pictures: ") + none.what());
    }
}

CtextureManager::~CtextureManager() {
    // The flag has to fall before the wake-up, so that the thread finds it when it next starts its
    // loop; otherwise join could wait for good.
    m_isRunning = false;
    m_wake.release();
    if (m_thread.joinable()) m_thread.join();
}

// --- The tables

void CtextureManager::loadKivoData() {
    // The loader thread looks up strips under the same lock and so cannot see a half-filled table.
    const std::lock_guard guard(m_lock);
    const bool isSplit = CommonDataManager::getInstance()->getSplitKivoData();
    const std::string root = KivoUtility::getRootPath(isSplit) + "/Kivodata/";
    readRecords(root + "ANIMATION_DATA_CAT.kivo", m_animations);
    readRecords(root + "FRAMEDATA_CAT.kivo", m_frames);
    readRecords(root + "OFFSET_CAT.kivo", m_offsets);
    readRecords(root + "TEXTUREINFO_CAT.kivo", m_strips);
    keepInside(m_animations, &_ANIMATION_DATA::firstFrame, &_ANIMATION_DATA::lastFrame, m_frames.size());
    // Takes addresses inside m_strips, so the table must be complete by now and must not grow
    // later. If two strips share kind and type, the first one counts.
    for (const _TEXTUREINFO& strip : m_strips) m_stripsByKindType.emplace(keyOf(strip.kind, strip.type), &strip);
    if (isSplit || PlayerLogin::sharedData()->getUseBinaryResource())
        loadLayerData(root);
    else
        readRecords(root + "ANIDATA_LAYER_CAT.kivo", m_layers);
    // Has to wait for the layers, whose number is the limit here.
    keepInside(m_frames, &_FRAMEDATA::firstLayer, &_FRAMEDATA::lastLayer, m_layers.size());
    loadTextureName(root);
    readRecords(root + "FURINFO_CAT.kivo", m_furs);
    // Looks strips up by kind and type, so it needs the map filled above.
    findBasePartTextureInfoAndSave();
}

void CtextureManager::loadLayerData(const std::string& root) {
    const int last = CanimationId::sharedCanimationId()->getAnimationTotalCount();
    for (int file = 0; file <= last; ++file) {
        const std::string path = root + "ANIDATA_LAYER_split_" + std::to_string(file);
        // Frames refer to layers by their place in the joined table, so the files are read in
        // order and the first gap ends the reading.
        if (!engine::files::exists(path)) return;
        readRecords(path, m_layers);
    }
}

void CtextureManager::loadTextureName(const std::string& root) {
    const std::string file = engine::files::read(root + "TEXTURENAME_CAT.kivo");
    std::string_view rest = file;
    // Skips the three bytes of a UTF-8 byte order mark, which would otherwise become part of the
    // first name.
    if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);
    for (size_t end; (end = rest.find('\n')) != rest.npos; rest.remove_prefix(end + 1)) {
        // A name's number is its line, counted from 0, so empty lines are kept as well. Text after
        // the last line break is not taken.
        std::string& name = m_names.emplace_back(rest.substr(0, end));
        std::erase(name, '\r');
    }
}

void CtextureManager::findBasePartTextureInfoAndSave() {
    // Base parts are stored under negative types: -1 for sex 0 and -2 for sex 1.
    for (int kind = 0; kind < kPartKinds; ++kind)
        for (int sex : {0, 1}) m_baseParts[sex][kind] = getTextureInfoByKindType(kind, -1 - sex);
}

const _TEXTUREINFO* CtextureManager::getTextureInfoByKindType(int kind, int type) const {
    const auto found = m_stripsByKindType.find(keyOf(kind, type));
    return found == m_stripsByKindType.end() ? nullptr : found->second;
}

const _TEXTUREINFO* CtextureManager::getTextureInfoBasePart(int kind, int sex) const {
    return kind >= 0 && kind < kPartKinds && (sex == 0 || sex == 1) ? m_baseParts[sex][kind] : nullptr;
}

bool CtextureManager::isThisFurItem(int kind, int type) const {
    return std::any_of(m_furs.begin(), m_furs.end(),
                       [=](const _FURINFO& fur) { return fur.kind == kind && fur.type == type; });
}

// True for a strip of kind 10 and for one that is worn together with such a strip; an unknown
// strip gives false.
bool CtextureManager::isOnePiece(int kind, int type) const {
    const _TEXTUREINFO* strip = getTextureInfoByKindType(kind, type);
    if (!strip) return false;
    return strip->kind == kOnePieceKind || std::any_of(std::begin(strip->linked), std::end(strip->linked), [&](int i) {
               const _TEXTUREINFO* linked = getTextureInfoByIndex(i);
               return linked && linked->kind == kOnePieceKind;
           });
}

// --- The thread

void CtextureManager::getTextureInfoByKindTypeThread(int kind, int type, CbaseSprite* sprite) {
    // Without a thread the strip is set before this returns.
    if (!m_thread.joinable()) {
        if (const _TEXTUREINFO* strip = getTextureInfoByKindType(kind, type)) sprite->setTextureInfoData(strip);
        return;
    }
    {
        const std::lock_guard guard(m_lock);
        // When the list is full the request is dropped, and m_isRequested is not set for it.
        if (m_requests.size() < kMaxRequests) {
            m_requests.push_back({kind, type, sprite});
            sprite->m_isRequested = true;
        }
    }
    // Released outside the lock, so the woken thread need not wait for it. A dropped request wakes
    // the thread as well, which does no harm there.
    m_wake.release();
}

// Requests hold bare pointers, so a sprite must be forgotten before it goes. Since the thread
// fills sprites under the same lock, it is done with this one when the call returns.
void CtextureManager::forgetRequests(CbaseSprite* sprite) {
    const std::lock_guard guard(m_lock);
    std::erase_if(m_requests, [sprite](const Request& request) { return request.sprite == sprite; });
    sprite->m_isRequested = false;
}

void CtextureManager::runThread() {
    while (m_isRunning) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // leaves the machine to the frames between
        m_wake.acquire();
        const std::lock_guard guard(m_lock);
        // Wake-ups can outnumber requests, because forgetting a request does not take its wake-up
        // back.
        if (m_requests.empty()) continue;
        const Request request = m_requests.back();
        m_requests.pop_back();
        // Still under the lock, so that forgetRequests cannot return while the sprite is being
        // filled.
        if (const _TEXTUREINFO* strip = getTextureInfoByKindType(request.kind, request.type))
            request.sprite->setTextureInfoData(strip);
    }
}

// --- Pictures

std::string CtextureManager::pictureFile(int name) const {
    const std::string* found = at(m_names, name);
    return found && !found->empty() ? *found + ".png" : std::string();
}

// People change what they carry at nearly each frame: what is in use needs no look at the disk.
Texture* CtextureManager::inUse(int name) const {
    const engine::Weak<Texture>* texture = at(m_inUse, name);
    return texture ? texture->get() : nullptr;
}

Texture* CtextureManager::load(int name, const std::string& path) const {
    Texture* texture = engine::textures().load(path);
    // Grows the list on the first load and changes nothing later. The number needs no check here,
    // as callers have found its name already.
    m_inUse.resize(m_names.size());
    m_inUse[static_cast<size_t>(name)] = texture;
    return texture;
}

Texture* CtextureManager::getTextureId(int name) const {
    if (Texture* texture = inUse(name)) return texture;
    const std::string file = pictureFile(name);
    if (file.empty() || !KivoUtility::isExistFile(kPictures, file)) return nullptr;
    return load(name, KivoUtility::getResourceFilePath(kPictures, file));
}

// The path is returned even when the picture is not there yet, so the caller knows what to wait
// for. Without a name, both are empty.
CtextureManager::Picture CtextureManager::getTextureId(int name, Callback<> downloaded) const {
    const std::string file = pictureFile(name);
    if (file.empty()) return {};
    const std::string path = KivoUtility::getResourceFilePath(kPictures, file);
    // A picture in the cache was current when it was loaded; people share theirs, so this saves reading most files.
    Texture* texture = inUse(name);
    // The order saves work: a picture in use or in the cache skips the check of the file, and the
    // callback is then not passed on.
    if (!texture && (engine::textures().cached(path) ||
                     KivoUtility::isExistResourceFile(kPictures, file, false, std::move(downloaded))))
        texture = load(name, path);
    return {path, texture};
}

// If the file is not there, nothing is started and the sprite is not called back.
void CtextureManager::getTextureIdAsync(CbaseSprite* sprite, int name) const {
    const std::string file = pictureFile(name);
    if (!file.empty() && KivoUtility::isExistFile(kPictures, file))
        engine::textures().loadInBackground(KivoUtility::getResourceFilePath(kPictures, file),
                                            {sprite, &CbaseSprite::callbackFromAsyncAddImage});
}

// Loads only what is there already; otherwise the callback has been handed over, and the sprite
// gets no picture from this call.
void CtextureManager::getTextureIdAsync(CbaseSprite* sprite, int name, Callback<> downloaded) const {
    const std::string file = pictureFile(name);
    if (!file.empty() && KivoUtility::isExistResourceFile(kPictures, file, false, std::move(downloaded)))
        getTextureIdAsync(sprite, name);
}

// Goes through all names, not just those of extra sprites. The missing files are collected first
// and started together, and if none is missing, nothing starts.
void CtextureManager::preDownloadLiftPartsImage() const {
    bool isMissing = false;
    for (size_t name = 0; name < m_names.size(); ++name) {
        const std::string file = pictureFile(static_cast<int>(name));
        if (file.empty() || KivoUtility::isExistFile(kPictures, file)) continue;
        KivoUtility::download(kPictures, file, true);
        isMissing = true;
    }
    if (isMissing) KivoUtility::startDownloads();
}
