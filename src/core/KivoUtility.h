// The helpers that every room uses: pictures by name, the open scenes, how screens move, texts, numbers, time and files.
// One static class, one source file for each group below.
#pragma once

#include <cstdint>
#include <ctime>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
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
class ScrollView;
class SpriteBatch;
class Text;
enum class AlignX;
enum class Direction;
struct Pixels;
}  // namespace engine

class CommonPopup;
class GameScene;
class GameSceneUI;
class KivoSpriteTouch;
class MenuScene;
class UIBase;
class UIBasePopup;
class UIMain;
class UIResource;
class cKivoIcon;
class cKivoSprite;
class cUIScrollitem;
struct IntPoint;
struct tFriendInfo;

// How a screen slides. The values 4 to 8 repeat moves of 0 to 3; screens use all thirteen.
enum class tUiMove {
    fromLeft, fromRight, fromBelow, fromAbove, fromBelow2, fromRight2, fromLeft2, fromAbove2, fromBelow3,
    toLeft, toRight, toBottom, toTop,
};

// Days of the week as the server counts them.
enum class WEEKDAY { sunday = 1, monday, tuesday, wednesday, thursday, friday, saturday };

// What a duration shows of units that are 0.
enum class TIME_TYPE_OPTION { all, none, notLeading };

class KivoUtility {
public:
    using TextMap = std::unordered_map<std::string, std::string>;

    // --- Pictures by name (KivoUtilitySprites.cpp). A packaged name counts from the language folder, with or without
    // its extension. What is missing gives null, and a line in the log.
    static std::string getImageFileFullPath(const std::string& name);
    static std::string getImageFileFullPathDown(const std::string& path);
    static std::string getImageFileFullPathJpg(const std::string& path);
    static std::string getPlistFileFullPath(const std::string& name);

    static Sprite* spriteWithFile(const std::string& name);
    static Sprite* spriteWithFileAbsolute(const std::string& path);
    static Sprite* initSprite(const std::string& name, const std::string& folder);
    static Sprite* makeSprite(const std::string& name, const std::string& folder, Point at, Point anchor);
    static cKivoSprite* initKivoSprite(const std::string& name, const std::string& folder = {});
    static cKivoSprite* makeKivoSprite(const std::string& name, const std::string& folder, Point at, Point anchor);
    static cKivoSprite* initKivoSpriteDown(const std::string& path);
    static cKivoSprite* initKivoSpriteJpg(const std::string& path);
    static bool initSpriteWithFile(Sprite* sprite, const std::string& name);
    static bool initSpriteWithFileDown(Sprite* sprite, const std::string& path);
    static bool initSpriteWithFileJpg(Sprite* sprite, const std::string& path);
    static engine::Button* buttonWithFile(const std::string& name);
    static engine::ProgressTimer* progressWithFile(const std::string& name);
    static Texture* initTexture(const std::string& name, const std::string& folder = {});
    static Texture* initTextureJpg(const std::string& path);
    static Texture* initTextureDown(const std::string& path);
    static engine::Pixels initWithImageFile(const std::string& name, bool downloaded);
    static engine::SpriteBatch* batchNodeWithFile(const std::string& name);
    static void addSpriteFrames(const std::string& name);
    static engine::Particles* particleWithFile(const std::string& name);
    static void removeUnusedTexture();

    static void setSpriteRatioScale(Node* sprite, float size);  // its larger side gets the size; below 0: unchanged
    static cKivoSprite* initKivoSpriteAni(const std::string& name, Point at, int frames);
    static Sprite* createSpriteAnimation(const std::string& name, int columns, int rows, float secondsPerFrame,
                                         int repeat);  // -1: for ever
    static Sprite* spriteFramePlay(const std::string& key, int frames, float seconds, float pause);
    static Sprite* spriteFrameOnMap(const std::string& key);
    static void setSpriteFrameOnMap(Sprite* sprite, const std::string& key);
    static engine::RenderTexture* createStroke(Sprite* sprite, int size, Color color, int opacity);
    static Node* drawDebugRect(const Rect& box, Node* parent);

    // --- The open scenes (KivoUtilityScene.cpp). Without a shop floor the getters answer null, 0 or false, and the
    // others do nothing.
    static GameScene* getGameScenePtr();
    static GameScene* getGameScene() { return getGameScenePtr(); }
    static Node* floorNode();  // the same, for those who only look for its children
    static MenuScene* getMenuScene();
    static GameSceneUI* getGameSceneUI();
    static UIMain* getUIMain();
    static int getGamePopupState();
    static void setGamePopupState(int state, bool = true, bool = true, bool = false);
    static bool IsGamePlaying();
    static void addToGameScene(Node* node, int z, int tag);
    // Takes over the reference that `new` gave; a node that no floor takes lives until the frame ends.
    static void addToGameSceneWithAutorelease(Node* node, int z, int tag = -1);
    static bool isPopupFromTagInGameScene(int tag);
    static void ShowMainUI();
    static void HideMainUI();
    static void showMapLayer(bool show);
    static bool getIsRenderGameSceneCharacter();
    static void setIsRenderGameSceneCharacter(bool on);
    static void gotoLogoScene(bool resetPatchVersion);
    static void addThread(std::function<void()> closure);  // runs on the main thread at its next step; from any thread
    static bool isDeveloper() { return false; }

    // --- How screens and popups move and look (KivoUtilityUi.cpp)
    static void MoveUiAnimation(UIBase* screen, tUiMove move, Callback<> done = {}, bool sound = true);
    static void setPopupAnimation(UIBase* popup, Point offset = {});
    static void bottomUIMove(cKivoSprite* sprite, Point at, bool show);
    static void topUIMove(cKivoSprite* sprite, Point at, bool show);
    static void leftUIMove(cKivoSprite* sprite, Point at, bool show);
    static void rigthUIMove(cKivoSprite* sprite, Point at, bool show);

    static void addTouchListener(UIBase* screen, bool swallow);
    static void VectouchEndedWithLocation(const std::vector<Ptr<cUIScrollitem>>& cells, Touch& touch);
    static void addTouchDisable(Node* parent, const std::string& name);
    static void removeTouchDisable(Node* parent, const std::string& name);

    static Layer* createScrollContainer(Size size, bool colored = false);
    static engine::ScrollView* createScrollview(Node* container, Point at, Size view, engine::Direction direction,
                                                Node* parent);
    static Size getViewSize(float itemWidth, float itemHeight, int count, engine::Direction direction, int margin);
    static void initScroll(UIBasePopup* popup, float itemWidth, float itemHeight, int count, int inView,
                           engine::Direction direction, Point at, int margin);

    static void shortenLabelTTFString(Label* label, int characters, const std::string& suffix);
    static void shortenLabelChageFontSize(Label* label, int characters, int fontSize);
    static float getFontScaleX(int fontSize, const std::string& text, float width);
    static float getFontScaleX(int fontSize, const std::string& text, Node* box);
    static float getFontScaleX(float textWidth, float width);
    static Label* addLabel(Node* parent, const std::string& text, int fontSize, Color color, engine::AlignX align,
                           const std::string& font);

    static Sprite* SPRITE_ADDCHILD(UIResource* element, Node* parent);
    static engine::Button* BUTTON_ADDCHILD(UIResource* element, Node* parent, bool zoom);
    static cKivoSprite* addKivoSpriteFromXML(const std::string& name, UIResource* element, Node* parent);

    // Whether a point of the window lies within a node that is visible; grown, up to 5 points beside it, too. A touch may
    // always be so far off.
    static bool PtInRectToSpace(const Node* node, Point at, bool grown = false);
    static bool PtInRectToSpace(const Node* node, const Touch& touch);
    static Point getNotchPosition(Point at, int side);  // out of the notch's way: 1 right, 2 left, 3 up
    static void setAnchorPointCenter(Node* node);       // the node stays where it is

    static void setVisibleWithChild(Node* node, bool visible);  // the node and its direct children
    static void setOpacityWithChild(Node* node, int opacity);
    static void attachTestLayer(Node* node);

    // --- Boxes around sprites, in their parent (KivoUtilityGeometry.cpp). Empty for null.
    static Rect getRect(const Node* node, float least = 0);  // as drawn without its rotation; each side at least so long
    static Rect getRectInScale(const Node* node, float least = 0) { return getRect(node, least); }
    static Rect getRectLabel(const Node* label, float growth = 0);  // so much longer on each side
    static Rect RectMakeBySprite(const Node* sprite, float factor);
    static Rect RectMakeBySpriteSize(const Node* sprite, bool centred, Size size, Point offset);
    static Point getAdjPosBySpriteSize(const Node* sprite, Size size);  // where it stands in the middle of this size
    static Rect getBoundingBox(const Node* node, Size growth);          // upright, counted from its own corner
    static Rect getRectInMapWithBalloonSprite(const Node* balloon, const Node* owner);  // in the window
    static bool PtInRect(const Node* sprite, Point at);                 // never in a hidden one
    static bool AreaTouchCheck(const Touch& touch, const Node* node, Point offset);

    // --- Date and time (KivoUtilityTime.cpp). The server states every moment as a text YYMMDDhhmmss in its own time
    // zone; seconds are Unix time.
    static int64_t getCurrentTime();                     // of this device, in milliseconds
    static int64_t getCurrentTimeForDeco() { return getCurrentTime(); }
    static int64_t getCurrentTimeSecond();               // of the server, once it has told the time
    static int getCurrentHour();                         // of this device: 0 to 23
    static int getCurrentDay();                          // of this device: 1 to 31
    static int getCurrentDate();                         // of this device: YYMMDD

    static int64_t calcTotalSec(std::string_view date);  // 0 for a text without seconds
    static int64_t calcTotalSecUseStdString(const std::string& date) { return calcTotalSec(date); }
    static int64_t calcRemainTimeForSec(std::string_view deadline);  // from the running clock; below 0 once it passed
    static int64_t calcRemainTime(std::string_view deadline);        // from the last time that the server told
    static int calcDateTimeInterval(std::string_view from, std::string_view to);
    static int64_t calcToMidnight();                     // to 23:59:59 on this device
    static int64_t dateReading(std::string_view date);   // the text's seconds as if it were UTC; 0 for a broken one
    static std::tm StringTimeTotm(const std::string& date);

    static bool IsToday(const std::string& date);
    static bool IsSameTodayWithOtherDay(std::string_view date);
    static bool CheckCleanDate(std::string_view date);   // another day, or two hours ago
    static int64_t getNextDayOfTheWeekRemainTimeSecond(WEEKDAY day);  // to that day of next week
    static void setFuncTimer(bool start);

    // --- Numbers, prices and durations as texts (KivoUtilityNumbers.cpp)
    static const char* getConvertGrade(int grade);
    static std::string getPriceString(int64_t amount);   // 12,345; 1,234,567K; 123,456M
    static std::string getPriceKChangeString(int64_t amount);
    static std::string getPriceMChangeString(int64_t amount);
    static std::string getRemainTimeString(int seconds);
    // `units` adds up 8 for days, 4 for hours, 2 for minutes and 1 for seconds.
    static std::string MakeTimeStringBySec(int seconds, bool ownTexts, bool numeric, TIME_TYPE_OPTION zeros, int units);
    static std::string MakeTimeLabelBySec(int seconds, bool ownTexts, bool numeric, int units);
    static std::string getSecondString(int seconds);     // 00:07
    static std::string getMSecondString(int seconds);    // 01h2m05s
    static std::string makeIntString(int number);

    // --- Texts (KivoUtilityTexts.cpp)
    static std::vector<std::string> ArrayByString(std::string_view text, std::string_view delimiters);
    static std::vector<std::string> VectorByString(std::string_view text, std::string_view delimiter);
    static std::string getReturnString(const std::string& text, int width);  // a line break at each multiple of it
    static int GetPlayerType(std::string_view text);

    // --- Lists, dictionaries and data files (KivoUtilityLists.cpp). What is absent reads as null, 0 or false.
    static const char* valueForKey(const engine::Dictionary* row, const char* key);
    static const char* valueForKey(const QZStrDict* row, const char* key);
    static Ref* valueForKeyString(const engine::Dictionary* row, const char* key);
    static Ref* valueForArrayKey(const engine::Dictionary* row, const char* key) { return valueForKeyString(row, key); }
    template <class Row>
    static int valueForKeyInt(const Row* row, const char* key) {
        return engine::toInt(textOrEmpty(valueForKey(row, key)));
    }
    template <class Row>
    static int valueForKeyUInt(const Row* row, const char* key) {
        return valueForKeyInt(row, key);
    }
    template <class Row>
    static int64_t valueForKeyLongLong(const Row* row, const char* key) {
        return engine::toInt64(textOrEmpty(valueForKey(row, key)));
    }
    template <class Row>
    static float valueForKeyFloat(const Row* row, const char* key) {
        return engine::toFloat(textOrEmpty(valueForKey(row, key)));
    }
    template <class Row>
    static bool valueForKeyBool(const Row* row, const char* key) {
        return valueForKeyInt(row, key) != 0;
    }

    static engine::Array* arrayWithArray(const engine::Array* source);
    static engine::Text* getCCStringFromArray(const engine::Array* list, int index);
    static void drop7LeveSorting(engine::Array* rows);   // by "Level", falling
    static void mannequinSorting(engine::Array* rows);   // by "score"
    static void coodigame(engine::Array* rows);          // by "Kind"
    static void friendListVirSorting(engine::Array* rows);  // by "Viral", falling
    static void FilterLicense(engine::Array* rows, bool falling);  // by "Level"
    static void sewingSorting(engine::Array* rows);      // by "Level" and "LicenseNum", falling
    static void friendRankingSorting(std::vector<tFriendInfo*>* friends);  // by level and experience, falling

    static std::shared_ptr<const Table> getListFromXml(const std::string& path) { return Table::read(path); }
    static std::vector<engine::ValueMap> getVectorFromXml(const std::string& path);
    static void getStrdefFromXml(const std::string& path, TextMap* texts);  // entries with a key and a value

    // --- Servers of each edition (KivoUtilityServers.cpp): the text table's selector adds their addresses to it.
    static void setServerInfoEN(TextMap& texts, const std::string& selector);
    static void setServerInfo(TextMap& texts, const std::string& selector);  // Korean
    static void setServerInfoJO(TextMap& texts, const std::string& selector);
    static void setServerInfoID(TextMap& texts, const std::string& selector);
    static void setServerInfoJP(TextMap& texts, const std::string& selector);
    static void setServerInfoTW(TextMap& texts, const std::string& selector);

    // --- Cells of the shop map (KivoUtilityMap.cpp). Inside the shop one counts along two axes: `a` runs down-left, `b`
    // down-right.
    static IntPoint shiftPos(int a, int b, int x, int y);        // the cell so many steps from (x, y)
    static IntPoint shiftPos(int a, int b, IntPoint from);
    static IntPoint arcShiftPos(int fromX, int fromY, int x, int y);  // the steps (a, b) from one cell to another
    static IntPoint arcShiftPos(IntPoint from, IntPoint to);
    // Where in the window a touch hits somebody on the map: a box of this size around him, scaled with the map, moved by
    // the offset. Empty without a shop floor.
    static Rect getRectInMapWithCharacterSprite(const Node* sprite, Size box, Point offset, int floor);
    // Where a sprite of the map stands in the window, grown by so much; empty without a shop floor.
    static Rect getRectInMap(const Sprite* sprite, int floor, float growth);

    // --- Downloaded files (KivoUtilityDownloads.cpp). Folders begin with "/", as in "/Furniture".
    static std::string getResourceFilePath(const std::string& folder, const std::string& file);  // empty for one with ".."
    static uint32_t calcCRC(std::string_view bytes, uint32_t before = 0);
    static uint32_t getCRC32(const std::string& path);  // 0 for a missing file
    static bool isExistFile(const std::string& folder, const std::string& file);
    static bool isCurrent(const std::string& folder, const std::string& file);  // as the download list has it
    static bool isExistFileDelete(const std::string& folder, const std::string& file);  // whether it was there
    static bool isExistResourceDeleteFile(const std::string& folder, const std::string& file);  // whether it is missing now
    // Whether the file is there and current. Else it is fetched, at once or, with `hold`, when the queue starts, and
    // `done` is called when it has come.
    static bool isExistResourceFile(const std::string& folder, const std::string& file, bool hold,
                                    Callback<> done);
    static bool isExistDirectDownResourceFile(const std::string& url, const std::string& folder, const std::string& file,
                                              Callback<> done);
    static void removeDownloadCallBack(Ref* owner);  // the downloads go on
    // A picture that shows a loading mark until it has come.
    static cKivoIcon* createDownloadSprite(const std::string& folder, const std::string& file, Size size, Point anchor);
    static cKivoIcon* createDirectDownloadSprite(const std::string& url, const std::string& folder,
                                                 const std::string& file, Size size, Point anchor);

    // --- Photos, notices and folders (KivoUtilityFiles.cpp)
    static std::string getRootPath(bool downloaded);     // the private files folder without its "/", or "EN/"
    static void userPhotoSendSocial(const std::string& file, int isPath);
    static void DeleteUserPhotoFile(int64_t member) {}
    static int CheckEventNoticShow();                    // the event notice to show now; 0 for none
    static bool isPromotionFile();
    static Sprite* makePromotionSprite();                // null without its file
    static int bpOrderOriginalTime(int) { return 300; }
    static const char* bpOrderFileName(int) { return "brand_dodev"; }
    static const char* bpOrderBrandName(int) { return "N'DAZUD"; }
    static int64_t getDirSize(const std::string& folder);  // with all that is below it; links are not followed
    static int removeDirectoryContents(const std::string& folder);
    static std::string getUnzipCompleteFilePath();       // marks that this version's files were unpacked
    static int myCharacterGender();                      // 0 without a shop floor
    static bool checkRandom(int percent);

private:
    static std::string_view textOrEmpty(const char* text) { return text ? text : ""; }
};
