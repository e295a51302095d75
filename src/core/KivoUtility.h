// The helpers that every room uses: pictures by name, boxes, numbers, texts, lists and files. One source file for each
// group below. The same namespace goes on where its helpers reach:
//     state/KivoUtilityTime.h        the server's dates, and durations as texts
//     ui/KivoUtilityUi.h             how screens and popups move and look
//     map/KivoUtilityMap.h           cells of the shop map, and where its sprites stand in the window
//     core/KivoUtilityServers.h      the servers of each edition
//     core/KivoUtilityScene.h        the open scenes, and what is put on them
//     core/KivoUtilityDownloads.h    files that are fetched when they are needed
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Engine.h"
#include "core/Table.h"
#include "engine/Value.h"

namespace engine {
class Array;
class Button;
class Dictionary;
class Particles;
class ProgressTimer;
class RenderTexture;
class SpriteBatch;
class Text;
struct Pixels;
}  // namespace engine

class cKivoSprite;

namespace KivoUtility {

// --- Pictures by name (KivoUtilitySprites.cpp). A packaged name counts from the language folder, with or without
// its extension. What is missing gives null, and a line in the log.
std::string getImageFileFullPath(const std::string& name);
std::string getImageFileFullPathDown(const std::string& path);
std::string getImageFileFullPathJpg(const std::string& path);
std::string getPlistFileFullPath(const std::string& name);

Sprite* spriteWithFile(const std::string& name);
Sprite* spriteWithFileAbsolute(const std::string& path);
Sprite* initSprite(const std::string& name, const std::string& folder);
Sprite* makeSprite(const std::string& name, const std::string& folder, Point at, Point anchor);
cKivoSprite* initKivoSprite(const std::string& name, const std::string& folder = {});
cKivoSprite* initKivoSpriteDown(const std::string& path);
bool initSpriteWithFile(Sprite* sprite, const std::string& name);
bool initSpriteWithFileJpg(Sprite* sprite, const std::string& path);
engine::Button* buttonWithFile(const std::string& name);
engine::ProgressTimer* progressWithFile(const std::string& name);
Texture* initTexture(const std::string& name, const std::string& folder = {});
Texture* initTextureJpg(const std::string& path);
Texture* initTextureDown(const std::string& path);
engine::SpriteBatch* batchNodeWithFile(const std::string& name);
void addSpriteFrames(const std::string& name);
engine::Particles* particleWithFile(const std::string& name);
void removeUnusedTexture();

// How large it is drawn. Null and an empty node stay as they are.
void setSpriteRatioScale(Node* sprite, float size);  // its larger side gets the size; below 0: unchanged
void scaleToWidth(Node* node, float width);
void scaleToHeight(Node* node, float height);
cKivoSprite* initKivoSpriteAni(const std::string& name, Point at, int frames);
Sprite* createSpriteAnimation(const std::string& name, int columns, int rows, float secondsPerFrame,
                                     int repeat);  // -1: for ever
Sprite* spriteFramePlay(const std::string& key, int frames, float seconds, float pause);
// Shows these frames of a sheet over and over, with a pause after each pass.
void playSpriteFrames(Sprite* sprite, const std::string& key, int frames, float seconds, float pause);
engine::RenderTexture* createStroke(Sprite* sprite, int size, Color color, int opacity);
Node* drawDebugRect(const Rect& box, Node* parent);

// --- Boxes around sprites, in their parent (KivoUtilityGeometry.cpp). Empty for null.
Rect getRect(const Node* node, float least = 0);  // as drawn without its rotation; each side at least so long
Rect getRectLabel(const Node* label, float growth = 0);  // so much longer on each side
Rect RectMakeBySprite(const Node* sprite, float factor);
Rect RectMakeBySpriteSize(const Node* sprite, bool centred, Size size, Point offset);
Point getAdjPosBySpriteSize(const Node* sprite, Size size);  // where it stands in the middle of this size
Rect getBoundingBox(const Node* node, Size growth);          // upright, counted from its own corner
bool PtInRect(const Node* sprite, Point at);                 // never in a hidden one
bool AreaTouchCheck(const Touch& touch, const Node* node, Point offset);

// --- Numbers and prices as texts (KivoUtilityNumbers.cpp)
const char* getConvertGrade(int grade);
std::string getPriceString(int64_t amount);   // 12,345; 1,234,567K; 123,456M
std::string progressText(int64_t done, int64_t goal);  // 400/1,000
std::string getPriceKChangeString(int64_t amount);
std::string getPriceMChangeString(int64_t amount);
std::string makeIntString(int number);

// --- Texts (KivoUtilityTexts.cpp)
std::vector<std::string> ArrayByString(std::string_view text, std::string_view delimiters);
std::vector<std::string> VectorByString(std::string_view text, std::string_view delimiter);
std::string getReturnString(const std::string& text, int width);  // a line break at each multiple of it
int GetPlayerType(std::string_view text);

// --- Lists, dictionaries and data files (KivoUtilityLists.cpp). What is absent reads as null, 0 or false.
const char* valueForKey(const engine::Dictionary* row, const char* key);
const char* valueForKey(const QZStrDict* row, const char* key);
Ref* valueForKeyString(const engine::Dictionary* row, const char* key);
inline Ref* valueForArrayKey(const engine::Dictionary* row, const char* key) { return valueForKeyString(row, key); }
inline std::string_view textOrEmpty(const char* text) { return text ? text : ""; }
template <class Row>
int valueForKeyInt(const Row* row, const char* key) {
    return engine::toInt(textOrEmpty(valueForKey(row, key)));
}
template <class Row>
int64_t valueForKeyLongLong(const Row* row, const char* key) {
    return engine::toInt64(textOrEmpty(valueForKey(row, key)));
}
template <class Row>
float valueForKeyFloat(const Row* row, const char* key) {
    return engine::toFloat(textOrEmpty(valueForKey(row, key)));
}
template <class Row>
bool valueForKeyBool(const Row* row, const char* key) {
    return valueForKeyInt(row, key) != 0;
}

engine::Array* arrayWithArray(const engine::Array* source);
engine::Text* getCCStringFromArray(const engine::Array* list, int index);
void drop7LeveSorting(engine::Array* rows);   // by "Level", falling
void mannequinSorting(engine::Array* rows);   // by "score"
void coodigame(engine::Array* rows);          // by "Kind"
void friendListVirSorting(engine::Array* rows);  // by "Viral", falling
void FilterLicense(engine::Array* rows, bool falling);  // by "Level"
void sewingSorting(engine::Array* rows);      // by "Level" and "LicenseNum", falling

inline std::shared_ptr<const Table> getListFromXml(const std::string& path) { return Table::read(path); }
std::vector<engine::ValueMap> getVectorFromXml(const std::string& path);

// --- Files (KivoUtilityFiles.cpp). Folders of downloaded files begin with "/", as in "/Furniture".
std::string getRootPath(bool downloaded);             // the private files folder without its "/", or "EN/"
std::string getResourceFilePath(const std::string& folder, const std::string& file);  // empty for one with ".."
bool isExistFile(const std::string& folder, const std::string& file);
bool isExistFileDelete(const std::string& folder, const std::string& file);           // whether it was there
uint32_t calcCRC(std::string_view bytes, uint32_t before = 0);
uint32_t getCRC32(const std::string& path);           // 0 for a missing file
int64_t getDirSize(const std::string& folder);        // with all that is below it; links are not followed
int removeDirectoryContents(const std::string& folder);

// --- The rest (KivoUtilityFiles.cpp)
void addThread(std::function<void()> closure);        // runs on the main thread at its next step; from any thread
inline bool isDeveloper() { return false; }
inline int bpOrderOriginalTime(int) { return 300; }
inline const char* bpOrderFileName(int) { return "brand_dodev"; }
inline const char* bpOrderBrandName(int) { return "N'DAZUD"; }

// --- Second ways. What stands behind each does its job.
cKivoSprite* makeKivoSprite(const std::string& name, const std::string& folder, Point at, Point anchor);  // makeSprite
cKivoSprite* initKivoSpriteJpg(const std::string& path);                                  // initKivoSpriteDown
bool initSpriteWithFileDown(Sprite* sprite, const std::string& path);                     // initTextureDown
engine::Pixels initWithImageFile(const std::string& name, bool downloaded);               // initTexture
bool checkRandom(int percent);                                                            // randomPercent() < percent
inline Rect getRectInScale(const Node* node, float least = 0) { return getRect(node, least); }
template <class Row>
int valueForKeyUInt(const Row* row, const char* key) {
    return valueForKeyInt(row, key);
}

}  // namespace KivoUtility
