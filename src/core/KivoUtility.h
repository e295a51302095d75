// The helpers that every room uses: pictures by name, the open scenes, how screens move, texts, numbers, time and files.
// One static class, one source file for each group below.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/Engine.h"

namespace engine {
class Button;
class Particles;
class ProgressTimer;
class RenderTexture;
class ScrollView;
class SpriteBatch;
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
class cKivoSprite;
class cUIScrollitem;

// How a screen slides. The values 4 to 8 repeat moves of 0 to 3; screens use all thirteen.
enum class tUiMove {
    fromLeft, fromRight, fromBelow, fromAbove, fromBelow2, fromRight2, fromLeft2, fromAbove2, fromBelow3,
    toLeft, toRight, toBottom, toTop,
};

class KivoUtility {
public:
    // --- Pictures by name (KivoUtilitySprites.cpp). A packaged name counts from the language folder, with or without
    // its extension. What is missing gives null, and a line in the log.
    static std::string getImageFileFullPath(const std::string& name);
    static std::string getImageFileFullPathDown(const std::string& path);
    static std::string getImageFileFullPathJpg(const std::string& path);
    static std::string getPlistFileFullPath(const std::string& name);
    static std::string getRootPath(bool downloaded);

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

    static void setVisibleWithChild(Node* node, bool visible);  // the node and its direct children
    static void setOpacityWithChild(Node* node, int opacity);
    static void attachTestLayer(Node* node);
};
