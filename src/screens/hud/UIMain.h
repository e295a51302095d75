// The main HUD: the bars and buttons around the shop, and what they open.
//
// It is never on stage itself: its elements stand in the layers of MainIconManager. Any of them is null when the layout
// lacks it.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "core/Engine.h"
#include "ui/Gauge.h"
#include "ui/UIBase.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace engine {
class Action;
class Button;
class ProgressTimer;
class Widget;
}  // namespace engine
class cKivoSprite;
struct LevelReached;
struct LevelSeen;

class UIMain : public UIBase, public GuideTutorialObject {
public:
    explicit UIMain(Layer* floor);

    bool load(const char* name) override;
    void createControl(UIResource* element) override;
    void initLayerMenu();                             // empties the layers' lists

    // --- Numbers, marks and bubbles (UIMainMarks.cpp)
    Label* initTopInfoLb(Sprite* plate);
    void updateTopLabels();                           // each frame
    void updateMainNewIcon();                         // each frame
    void updateWorldMapIcon();                        // each frame
    void setPostNewMark(int newPosts);
    void setPostNewMercenary(bool show);              // the balloon over the post box
    void updateKioskNewIcon();                        // each answer about the stall turns the mark
    void setMtrlShopIcon(bool show);
    void updateDWMQuestState();                       // marks on the quest button
    Node* questColumn() const;                        // the story quests' buttons stand in it; null without a layout
    void setExpBubble(bool = true);                   // opens or closes it
    void setDecoBubble(bool reputation);              // what popularity, or decoration, is good for
    void setEventIcon();                              // closes gaps in the row of events
    void removeSecretShopIcon();

    // What wants the player's attention; the marks follow in the next frame.
    bool getIsFurnitureNoticeOn() const { return m_isFurnitureNoticeOn; }
    void setIsFurnitureNoticeOn(bool on) { m_isFurnitureNoticeOn = on; }
    bool getIsMercenaryNoticeOn() const { return m_isMercenaryNoticeOn; }
    void setIsMercenaryNoticeOn(bool on) { m_isMercenaryNoticeOn = on; }
    bool getIsFloorNoticeOn() const { return m_isFloorNoticeOn; }
    void setIsFloorNoticeOn(bool on) { m_isFloorNoticeOn = on; }

    // --- What the buttons open (UIMainOpeners.cpp)
    void onBtnMercGacha();
    void onClickMercenary(bool open);
    void onClickMercenaryTab(int tab);                // 1 arrangement, 2 roster, 3 recruitment, 4 collection book
    void onClickBattleZone();
    void onBtnFourniture(int page = -1);              // the order board
    void onClickKiosk();
    void onBtnDailyQuest();
    void onBtnMtrlShop();
    void onBtnInventory(bool secondTab = false);
    void onBtnSpecialRecipe(int scroll);              // at the workbench that is selected on the map
    void onBtnCashShop();
    void onBtnShopClass();
    void onBtnCollectItem();
    void onBtnCostume();
    void onBtnVisitor();
    void onBtnNotice();
    void onBtnRanking();
    void onBtnDailyEvent();
    void onBtnFornitureKing();
    void onBtnEmployee();
    void onBtnPostbox();
    void onBtnGuild();
    void onBtnMainEvent();

    // --- Floors and areas (UIMainFloors.cpp)
    void onBtnFloor(Node* button);                    // its tag is the floor
    void onBtnFloorChange();                          // between the ground floor and the first
    void FloorChange(int floor);                      // with its middle in view
    void lightFloorButton(int floor);
    void showFloorIcon(bool = true);                  // one for each floor of several; the farm has none
    void onBtnAreaChange(Callback<> done = {});       // shop or farm
    void ProcessBtnShopDeco(int tab);
    void onBtnDecoMode();

    // --- Timed bonuses (UIMainBuffs.cpp)
    void updateBoostBuffIcon();
    void onClickBuffBg(int slot);
    void updateVipIcon();
    void onClickVipIcon();

    // --- Side menu, inn panel, profile balloons, recommender (UIMainSide.cpp)
    void onClickMenu();
    void closeMenu();
    void onBtnInnUI();
    void openInnUIAction(float seconds);
    void closeInnUIAction(float seconds);
    void onBtnProfileOn() { showProfiles(true); }
    void onBtnProfileOff() { showProfiles(false); }
    void onBtnRecommend();
    void showRecommender(bool show);

    // --- Guided tutorials: a chapter for each feature (UIMainTutorial.cpp, UIMainChapters.cpp)
    void initGuideTutorial() override;                // starts the chapter that is due
    // Tells the story that is due; else goes on with what the trigger stands for. 0 and above: the daily bonus.
    enum StoryTrigger { kTutorialStory = -1, kGoOnWithStory = -2, kPetStory = -3, kReviewStory = -4 };
    void initGuideStory(int trigger);

    // --- The upper left corner: player, level, decoration
    Ptr<cKivoSprite> m_spDecoGauge, m_spDecoGaugeBar, m_spUserPhoto, m_spExpGauge;
    Ptr<engine::ProgressTimer> m_ptExpGauge;
    Ptr<Sprite> m_spLevelBg;
    Ptr<Label> m_lbLevel, m_lbExp, m_lbVipTime;
    std::array<Ptr<engine::Button>, 3> m_btnBuff;     // over the icons, and invisible themselves
    Ptr<engine::Button> m_btnVip, m_btnTopHitA, m_btnTopHitB;

    struct TopInfoSlot {
        Ptr<Label> label;
        int64_t shown = -1;
    };
    enum TopInfo { kFame, kDecoPoint, kGold, kCash };
    std::array<TopInfoSlot, 4> m_topInfo;
    Ptr<Sprite> m_spTopPopBg;                         // shows popularity in the shop, cleanliness on the farm

    // --- Bubbles
    Ptr<cKivoSprite> m_spExpBubble, m_spBuffBubble, m_spMercFriendBubble, m_spMercComebackBubble,
        m_spMercRequestBubble, m_spMenuMercComebackBubble, m_spMenuMercRequestBubble;

    // --- Quests
    Ptr<cKivoSprite> m_spMainQuestBg, m_spQuestIcon, m_spNewQuestIcon, m_spArrowTop, m_spBottomIcon;
    Ptr<engine::Button> m_btnMission;
    Ptr<Sprite> m_spMissionNew, m_spMissionCheck;

    // --- Buttons along the edges, with their marks
    Ptr<engine::Button> m_btnFourniture, m_btnWorldMap, m_btnKiosk, m_btnPostbox, m_btnMercArrived, m_btnFriend,
        m_btnGuild, m_btnVisitor, m_btnMercGacha, m_btnRecommender, m_btnProfileOn, m_btnProfileOff, m_btnZuna,
        m_btnFarm, m_btnFloor1F, m_btnFloor2F, m_btnFloor3F, m_btnFloorB1, m_btnFournitureKing, m_btnMainEvent;
    Ptr<Sprite> m_spFournitureNew, m_spFournitureAd, m_spPostNew, m_spKioskNew, m_spWorldMapWait;
    Ptr<cKivoSprite> m_spRecommenderArrow;
    Ptr<Node> m_spWorldMapMark, m_spMtrlShopIcon, m_spSecretShop;
    Point m_posRecommender;
    std::vector<Point> m_vecEventIconPos;             // of the events' buttons, in the layout's order
    std::vector<Ptr<engine::Button>> m_vecEventIcons;

    // --- The side menu
    enum MenuItem { kLuckyBox, kOption, kEvent, kRecipe, kInventory, kRider, kEmployee, kDecoMode = 8, kDecoShop };
    std::array<Ptr<engine::Button>, 10> m_btnMenuItem;
    Ptr<engine::Button> m_btnMenu, m_btnMenuMercenary, m_btnMenuCollection, m_btnMenuCashShop, m_btnMenuEdit;
    Ptr<Sprite> m_spMenuGuide, m_spMenuNew, m_spDecoShopNote, m_spMercenaryNote, m_spEmployeeNote, m_spFloorNote,
        m_spOptionNote;

    // --- The inn panel, which no layout has
    Ptr<Node> m_nodeInnPanel;
    Ptr<engine::Button> m_btnInnUI;

    // --- Second ways: `onBtnFourniture`, and `ProcessBtnShopDeco` when nobody learns
    void onBtnFournitureSync() { onBtnFourniture(); }
    void onBtnShop();

private:
    void listen();                                    // to the news (UIMainNews.cpp)
    void showMenuGuide(const LevelReached& reached);
    void levelSeen(const LevelSeen& seen);
    void addDebugButtons();
    // What an element becomes; false when it is none of theirs.
    bool createTopInfo(UIResource* element);
    bool createPlayerInfo(UIResource* element);
    bool createRightButton(UIResource* element);
    bool createEdgeButton(UIResource* element);
    bool createSign(UIResource* element);
    bool createMenuEntry(UIResource* element);
    void addExpGauge(UIResource* element);
    void showAreaButtons();
    void onBtnDebug(const std::string& name);

    // A button that opens nothing yet looks it, and tells the level that opens it.
    struct Door {
        Ptr<engine::Button> button;
        std::string picture;                          // with a second one of its name and "_later"
        int (*level)();
        Ptr<Label> sign = nullptr;                    // while it is closed
    };
    void opensFrom(UIResource* element, const Ptr<engine::Button>& button, int (*level)());
    void showDoors();
    void showMenuMark();

    bool isLastFloorLoading() const;                  // and then says so
    void showProfiles(bool show);
    // --- Tutorials
    struct Chapter {
        GuideTutorial::Type type;
        void (UIMain::*start)(int progress);          // says where its arrows point on the floor, and where he goes on
        bool (*hasAll)(int progress);  // what it asks for from there on: money, goods, a hero who is free
    };
    static const std::vector<Chapter>& chapters();
    static const Chapter* chapterAfter(int progress);  // null: he has learned all
    static int learnedSoFar();                        // Learned::…
    bool mayLearn(int progress);
    void beginWaitingLesson();                        // once all that it asks for is there
    void startChapter(int progress);
    void showHudForTutorial();
    void endChapter(GuideTutorial::Type type);
    GuideTutorial::Target inMenu(engine::Button* item, std::function<void()> open);
    template <class Step>
    void leadToHeroes(Step next);                     // through the menu
    template <class Step>
    void leadToDecoShop();
    void initFarmTutorial(int progress);
    void initRecipeCreateTutorial(int progress);
    void initStandTutorial(int progress);
    void initClerkHireTutorial(int progress);
    void initRecipeLearnTutorial(int progress);
    void initDisplayTutorial(int progress);
    void initKioskTutorial(int progress);
    void initFournitureTutorial(int progress);
    void initMercGachaTutorial(int progress);
    void initBattleZoneGuideTutorial(int progress);
    void initEquipmentEquipTutorial(int progress);
    void initPackCenterTutorial(int progress);
    void initMercEnhanceTutorial(int progress);

    void updateDecoGauge(int64_t points, int shownFloor);
    void updateLevel();
    void setExpString(const std::string& text);
    void toggleBubble(Node* bubble);                  // an open one closes by itself
    float innPanelWay() const;

    Layer* m_pGameLayer;
    Ptr<Node> m_dueChapter;                           // keeps touches off until the next lesson begins
    bool m_isLessonWaiting = false;                   // for something that it asks for
    std::vector<Door> m_doors;
    std::array<bool, 4> m_menuSeen{};                 // which notices were there when the menu was open
    int m_menuSeenAtLevel = 0;
    bool m_isFurnitureNoticeOn = false, m_isMercenaryNoticeOn = false,
         m_isEmployeeNoticeOn = false, m_isFloorNoticeOn = false;
    int m_nWorldMapIconState = 0;
    Gauge m_decoGauge;
    std::array<int64_t, 3> m_decoShown{};             // points, level and floor
    std::array<int64_t, 2> m_levelShown{-1, -1};      // level and experience
    Ptr<Label> m_lbExpGauge;
    int m_nSelectedBuff = -1;                         // the one whose bubble was opened last
};
