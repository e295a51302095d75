/*
 * Builds the main HUD from its layout and ties its buttons to what they open. The constructor
 * empties the icon lists, loads the layout, brings the bonus icons and the recommender up to date
 * and starts a timer on the floor's layer. During loading, createControl passes an element along a
 * chain of create methods until one knows its id; helpers make the button or picture, hand it to
 * MainIconManager and return it for the members. The order in the layout matters where one element
 * hangs on another, such as a gauge bar on its plate or a bubble on its menu entry.
 */
#include "screens/hud/UIMain.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/shop/KivoSendDataBox.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoSprite.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/ShopClassManager.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "screens/decoration/UICollection.h"
#include "screens/farm/UIRider.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerLogin.h"
#include "state/quests/DWMQuestManager.h"
#include "state/shop/AdMobManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/UIScriptMgr.h"
#include "ui/tutorial/GuideTutorialManager.h"
#include "ui/uiutil.h"

namespace {

// Far above the other depths used here, 0 and 999, so that a bubble covers the icons beside it.
constexpr int kBubbleZ = 10000;
constexpr Point kCentre{0.5f, 0.5f};

const char* const kNewMark = "UI_Resources_Q/Image_Main/icon_new.png";
const char* const kNoteMark = "UI_Resources_Q/Image_Main/icon_note.png";

// How far an element moves away from the notch of a display that has one.
enum class Notch { none, right, left, up };

// Starts from the node's present position, so a second call would start from the place that the
// first one gave. The enum's number goes to getNotchPosition as it is, which makes the order of
// the Notch values matter.
void dodgeNotch(Node* node, Notch notch) {
    if (PlayerLogin::sharedData()->getIsNotch())
        node->setPosition(KivoUtility::getNotchPosition(node->position(), static_cast<int>(notch)));
}

// A missing button gives a null mark, so callers can pass what they got without a test of their
// own. Marks start hidden unless the caller asks otherwise.
Sprite* addMark(engine::Button* button, const char* picture, bool visible = false) {
    Sprite* mark = button ? addPicture(button, picture, part(0.85, 0.85)) : nullptr;
    if (mark) mark->setVisible(visible);
    return mark;
}

// A wrapped text gets a box of 95 percent of the bubble's width, so a bubble 200 wide breaks its
// lines at 190; otherwise the box stays empty. The bubble ends up hidden in both cases.
void addBubbleText(Node* bubble, const char* key, bool wrapped) {
    if (!bubble) return;
    const Size size = bubble->size();
    addText(bubble, textOf(key), points(66.75, 18.5),
            {.size = 10,
             .color = {127, 85, 24, 255},
             .box = wrapped ? Size{size.width * 0.95f, size.height} : Size{}});
    bubble->setVisible(false);
}

// Its signs hang over its edge, and lead where it leads: the floor behind them takes no tap.
class HudKey : public engine::Button {
public:
    using Button::Button;

    // A hidden sign adds nothing to the area, so the button grows and shrinks with its marks.
    // Children that are no Sprite, such as labels, do not count.
    bool hit(Point world) const override {
        return Button::hit(world) || std::ranges::any_of(children(), [world](const Ptr<Node>& sign) {
                   return sign->isVisible() && dynamic_cast<const Sprite*>(sign.get()) &&
                          sign->worldBox().contains(world);
               });
    }
};

// --- What becomes of an element of the layout; null without its picture

Ptr<engine::Button> makeButton(UIResource* r, Notch notch, const Callback<>& tap) {
    // The resource is applied to a HudKey instead of a plain button, so that marks added later
    // take taps too.
    Ptr<engine::Button> made = uiutil::ButtonWithResource(r, make<HudKey>());
    if (!made) return nullptr;
    dodgeNotch(made, notch);
    // An empty tap leaves the button without a handler and without the click sound; the caller
    // then sets its own with onClick. The handler copies tap, because the reference may be to a
    // temporary that is gone when the player taps.
    if (tap)
        made->onClick({made.get(), [tap] {
                           playSound(KivoSpriteTouch::kClickSound);
                           tap();
                       }});
    return made;
}

// Registers the button in the MainIconManager list for that edge. A button that could not be made
// is not registered, and null goes back to the caller.
Ptr<engine::Button> edgeButton(UIResource* r, int align, Notch notch, const Callback<>& tap, int z = 0) {
    Ptr<engine::Button> made = makeButton(r, notch, tap);
    if (made) MainIconManager::getInstance()->insertIcon(made, align, z);
    return made;
}

Ptr<engine::Button> menuEntry(UIResource* r, const Callback<>& tap, Notch notch = Notch::none) {
    Ptr<engine::Button> made = makeButton(r, notch, tap);
    if (made) MainIconManager::getInstance()->insertMenu(made, true);
    return made;
}

// Passes no tap to edgeButton, because onBtnFloor needs the button itself: it reads the floor from
// the tag. The tag therefore has to be a floor index, not the number in the element's id. The
// button starts hidden.
Ptr<engine::Button> floorButton(UIMain& hud, UIResource* r, int floor) {
    Ptr<engine::Button> made = edgeButton(r, MainIconManager::right, Notch::none, {});
    if (!made) return made;
    made->setTag(floor);
    made->setVisible(false);
    made->onClick({&hud, &UIMain::onBtnFloor});
    return made;
}

Ptr<engine::Button> invisible(Ptr<engine::Button> made) {  // a place to tap
    if (made) made->setOpacity(0);
    return made;
}

// The position from the layout gives way to the given point, which is the middle of the area
// because of the centre anchor. No handler is set here.
Ptr<engine::Button> tapArea(UIResource* r, Point at) {
    Ptr<engine::Button> made = invisible(edgeButton(r, MainIconManager::topLeft, Notch::none, {}));
    if (!made) return made;
    made->setAnchor(kCentre);
    made->setPosition(at);
    made->setSwallows(false);  // guests stand behind it
    return made;
}

Ptr<cKivoSprite> edgePicture(UIResource* r, int align, int z = 0) {
    Ptr<cKivoSprite> made = uiutil::SpriteKivoWithResource(r);
    MainIconManager::getInstance()->insertIcon(made, align, z);
    return made;
}

// Such a bubble starts hidden, since addBubbleText hides it after adding the text.
Ptr<cKivoSprite> bubble(UIResource* r, int align, const char* key, bool wrapped) {
    Ptr<cKivoSprite> made = edgePicture(r, align, kBubbleZ);
    addBubbleText(made, key, wrapped);
    return made;
}

// Over an entry of the side menu.
Ptr<cKivoSprite> menuBubble(UIResource* r, Node* entry, const char* key, float entryHeights, bool wrapped) {
    // Without the entry no bubble is made, so the layout has to name the menu entry before the
    // bubbles that hang on it.
    Ptr<cKivoSprite> made = entry ? uiutil::SpriteKivoWithResource(r) : nullptr;
    if (!made) return made;
    // The anchor is the bubble's lower right corner, set on the entry's right edge. For an entry
    // 60 high, a factor of 1.1 puts the bottom of the bubble at 66 and 2.2 puts it at 132, so two
    // bubbles can stand one above the other.
    made->setAnchor({1, 0});
    made->setPosition(entry->size().width, entry->size().height * entryHeights);
    entry->add(made);
    addBubbleText(made, key, wrapped);
    return made;
}

// --- What they do

Callback<> unguided(const Callback<>& open) {  // not while a guided tutorial shows the way
    // The tutorial is asked about at the moment of the tap, not when the button is made. On a
    // button from makeButton the click still sounds while the tap is ignored, because the sound
    // comes before this callback. The target of the wrapped callback is passed on, so the wrapper
    // is bound to the same object.
    return {open.target(), [open] {
                if (!GuideTutorialManager::getInstance()->getIsRun()) open();
            }};
}

void openPackages() {
    // The scene is looked up at each tap instead of being kept, and without one the tap does
    // nothing.
    if (auto* floor = KivoUtility::getGameScenePtr()) floor->onStartAddCashGold(CPannelAddCashGoldNew::kPackages);
}

void openFriends() {
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->onBtnFriend();
}

// Serves both the button on the right edge and the entry in the side menu, which is why it closes
// the menu as well.
Callback<> openLuckyBox(UIMain& hud) {
    return {&hud, [&hud] {
                KivoSendDataBox::callLuckyBoxLog();
                hud.closeMenu();
            }};
}

}  // namespace

// The lists must be emptied before load, which fills them again through createControl. During
// construction virtual calls stop at this class, so a derived class would not see its own load or
// createControl used here.
UIMain::UIMain(Layer* floor) : m_pGameLayer(floor) {
    initLayerMenu();
    load("UI_Resources_Q/Xml/main.xml");
    // These entries were made with Notch::none and get their shift here. m_btnMenuMercenary is not
    // in the array and gets its shift when it is made. The test for null is needed even with a
    // full layout: the enum skips index 7, so that slot stays empty.
    for (const auto& item : m_btnMenuItem)
        if (item) dodgeNotch(item, Notch::up);
    news::hear<OwnStallTold>({this, &UIMain::updateKioskNewIcon});
    updateBoostBuffIcon();  // research and VIP time go on while the floor is away
    updateVipIcon();
    // Has to follow load, which makes the button and the arrow and stores the arrow's position.
    showRecommender(PlayerFriends::sharedData()->getM_Recommender());
    listen();
    // The timer belongs to the floor's layer and may outlive the HUD, so it holds the HUD weakly.
    // Research and VIP time are checked even when the HUD is gone; the waiting lesson is not.
    // Without a layer there is no timer.
    if (m_pGameLayer)       // where time passes: the HUD itself is on no stage
        m_pGameLayer->every(1, {m_pGameLayer, [hud = Weak<UIMain>(this)] {
                                    LaboratoryManager::getInstance()->checkDoingResearch();  // both end by themselves
                                    PackageItemDataManager::getInstance()->checkVipRemainTime();
                                    if (hud) hud->beginWaitingLesson();
                                }});
}

void UIMain::initLayerMenu() { MainIconManager::getInstance()->initList(); }

bool UIMain::load(const char* name) {
    if (!UIBase::load(name)) return false;
    // Needs both the debug setting and a development server, and comes after the layout so that a
    // failed load adds no buttons.
    if (CommonDataManager::getInstance()->getIsDebugUI() && PlayerLogin::sharedData()->isDevServer())
        addDebugButtons();
    return true;
}

void UIMain::addDebugButtons() {
    const struct {
        const char *title, *name;
    } kButtons[] = {{"ITEM_GET", "item_get"}, {"MERC_VIEW", "merc_view"}, {"ANI_VIEW", "canimation2"}};
    // The row stands 50 below the top of the window, with the buttons at x 200, 280 and 360.
    const float y = engine::app().windowSize().height - 50;
    float x = 200;
    for (const auto& one : kButtons) {
        auto* button = KivoUtility::buttonWithFile("UI_Resources_Q/Image_Common/btn_green_9.png");
        // All three use the same picture, so if it is missing for one there is no point in trying
        // the next.
        if (!button) return;
        button->setTitle(one.title);
        button->title()->setFontSize(10);
        button->setName(one.name);
        button->setPosition(x, y);
        // The action is chosen by the button's name, not by the title the user sees.
        button->onClick({this, [this, button] { onBtnDebug(button->name()); }});
        MainIconManager::getInstance()->insertIcon(button, MainIconManager::top, 0);
        x += 80;
    }
}

void UIMain::createControl(UIResource* r) {
    // The chain of || stops at the first method that returns true, so an id belongs in one of
    // them: a second case further along would never be reached. An id that none of them knows
    // makes nothing.
    createTopInfo(r) || createPlayerInfo(r) || createRightButton(r) || createEdgeButton(r) || createSign(r) ||
        createMenuEntry(r);
}

// Does nothing for a button that was not made or an element that is no sprite resource, so callers
// need no test. The level is kept as a function, not a number, and can be asked again whenever the
// doors are shown. A plain function pointer takes only lambdas without captures.
void UIMain::opensFrom(UIResource* r, const Ptr<engine::Button>& made, int (*level)()) {
    if (const SpriteResource* element = r->toSpriteResource(); element && made)
        m_doors.push_back({made, element->image, level});
}

// What the player has, on top.
bool UIMain::createTopInfo(UIResource* r) {
    // Puts a fresh slot in place, with its label and a shown value of 0. Without a plate the slot
    // keeps its defaults, a null label and -1, so users of m_topInfo must test the label.
    const auto topLabel = [&](TopInfo which) {
        Ptr<Sprite> plate = uiutil::SpriteWithResource(r);
        if (plate) m_topInfo[which] = {initTopInfoLb(plate), 0};
        return plate;
    };
    // The ids are compared as hashes worked out at compile time. Two equal hashes within one
    // switch do not compile, but nothing checks a new id against the other create methods.
    switch (hashStr(r->id.c_str())) {
        case hashStr("top_medal"): topLabel(kFame); break;
        case hashStr("top_pop"): m_spTopPopBg = topLabel(kDecoPoint); break;
        case hashStr("top_gold"): topLabel(kGold); break;
        case hashStr("top_cash"): topLabel(kCash); break;
        case hashStr("btnTopHitA"): m_btnTopHitA = tapArea(r, {100, 305}); break;
        case hashStr("btnTopHitB"): m_btnTopHitB = tapArea(r, {100, 320}); break;
        default: return false;
    }
    return true;
}

// Who he is, in the upper left corner.
bool UIMain::createPlayerInfo(UIResource* r) {
    using Icons = MainIconManager;
    switch (hashStr(r->id.c_str())) {
        case hashStr("btnBuff1"):
        case hashStr("btnBuff2"):
        case hashStr("btnBuff3"): {
            // Takes the index from the last character: btnBuff1 gives 0 and btnBuff3 gives 2,
            // which fits the three places of m_btnBuff. A fourth id here would need a larger
            // array.
            const int slot = r->id.back() - '1';
            m_btnBuff[slot] =
                invisible(edgeButton(r, Icons::topLeft, Notch::none, {this, [this, slot] { onClickBuffBg(slot); }}));
            break;
        }
        case hashStr("icon_vip"):
            m_btnVip = invisible(edgeButton(r, Icons::topLeft, Notch::none, {this, &UIMain::onClickVipIcon}, 999));
            break;
        case hashStr("bgGaugeDeco"): m_spDecoGauge = edgePicture(r, Icons::topLeft); break;
        case hashStr("gaugeDeco"):
            // The bar is a child of the plate, so bgGaugeDeco has to come first in the layout;
            // otherwise the bar is skipped and m_decoGauge stays as it was constructed.
            m_spDecoGaugeBar = m_spDecoGauge ? uiutil::SpriteKivoWithResource(r) : nullptr;
            if (!m_spDecoGaugeBar) break;
            // Position and anchor put the bar's lower left corner at 64, 29 within the plate.
            m_spDecoGaugeBar->setAnchor({0, 0});
            m_spDecoGaugeBar->setPosition(64, 29);
            m_spDecoGauge->add(m_spDecoGaugeBar);
            m_decoGauge = Gauge(m_spDecoGaugeBar);
            m_decoGauge.show(0, 1);
            break;
        case hashStr("bgUserPhoto"): m_spUserPhoto = edgePicture(r, Icons::topLeft); break;
        case hashStr("gaugeExp"):
            m_spExpGauge = edgePicture(r, Icons::topLeft);
            if (m_spExpGauge) addExpGauge(r);
            break;
        case hashStr("bgLevel"):
            m_spLevelBg = uiutil::SpriteWithResource(r);
            MainIconManager::getInstance()->insertIcon(m_spLevelBg, Icons::topLeft, 0);
            // The zeros stand there until the player's level is written over them.
            m_lbLevel = addText(m_spLevelBg, "00", part(0.5, 0.38), {.size = 14, .color = {97, 255, 255, 255}});
            break;
        case hashStr("spBubbleExp"):
            m_spExpBubble = edgePicture(r, Icons::topLeft, kBubbleZ);
            m_lbExp = addText(m_spExpBubble, "", part(0.5, 0.3), {.size = 11});
            if (m_spExpBubble) m_spExpBubble->setVisible(false);
            break;
        case hashStr("spBubbleBuff"):
            m_spBuffBubble = edgePicture(r, Icons::topLeft, kBubbleZ);
            if (m_spBuffBubble) m_spBuffBubble->setVisible(false);
            break;
        default: return false;
    }
    return true;
}

// Around the photo, with the number below it.
void UIMain::addExpGauge(UIResource* r) {
    // The registered picture turns invisible and serves as a frame that gives place and size. The
    // same resource is loaded a second time as the sprite of the radial timer, which is centred on
    // the frame and is what the player sees.
    m_spExpGauge->setOpacity(0);
    m_ptExpGauge = make<engine::ProgressTimer>(uiutil::SpriteKivoWithResource(r), engine::ProgressTimer::Kind::radial);
    m_ptExpGauge->setAnchor(kCentre);
    m_ptExpGauge->setPosition(m_spExpGauge->size().width / 2, m_spExpGauge->size().height / 2);
    m_spExpGauge->add(m_ptExpGauge);
    m_lbExpGauge =
        addText(m_spExpGauge, "", part(0.5, -0.14),
                {.size = 9, .color = {127, 85, 24, 255}, .outline = 1, .outlineColor = engine::kWhite, .maxWidth = 56});
}

// Along the right edge.
bool UIMain::createRightButton(UIResource* r) {
    using Icons = MainIconManager;
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_forniture"):
            // A lambda rather than a member pointer, because onBtnFourniture has a default
            // argument and a member pointer would lose it. The same holds for onBtnAreaChange and
            // onBtnInventory further down.
            m_btnFourniture = edgeButton(r, Icons::right, Notch::left, {this, [this] { onBtnFourniture(); }});
            m_spFournitureNew = addMark(m_btnFourniture, kNewMark);
            opensFrom(r, m_btnFourniture, [] { return FournitureMissionDataManager::kFirstLevel; });
            if (!m_btnFourniture) break;
            m_spFournitureAd =
                addPicture(m_btnFourniture, "UI_Resources_Q/Image_Order/balloon_play.png", points(37.5, 41));
            if (!m_spFournitureAd) break;
            m_spFournitureAd->setVisible(false);
            // AdMobManager gets both signs of the order button, so it too can change them. If the
            // button or the ad picture is missing, the case ends before either is handed over.
            AdMobManager::getInstance()->setSpOrderAdIcon(m_spFournitureAd);
            AdMobManager::getInstance()->setSpOrderNewIcon(m_spFournitureNew);
            break;
        case hashStr("btn_worldmap"):
            m_btnWorldMap = edgeButton(r, Icons::right, Notch::none, {this, &UIMain::onClickBattleZone});
            opensFrom(r, m_btnWorldMap, [] { return WorldMapDataManager::kFirstLevel; });
            if (m_btnWorldMap)
                m_spWorldMapWait =
                    addPicture(m_btnWorldMap, "UI_Resources_Q/Image_Common/balloon_wait_s.png", part(0.05, 0.4));
            break;
        case hashStr("btnKiosk"):
            m_btnKiosk = edgeButton(r, Icons::right, Notch::left, unguided({this, &UIMain::onClickKiosk}));
            m_spKioskNew = addMark(m_btnKiosk, kNewMark);
            opensFrom(r, m_btnKiosk, [] { return MarketItemDataManager::kFirstLevel; });
            break;
        case hashStr("btnPackage"):
            // No member keeps this button, since the HUD has nothing to change on it later.
            edgeButton(r, Icons::right, Notch::none, unguided({this, &openPackages}));
            break;
        case hashStr("btnLuckyBox"): edgeButton(r, Icons::right, Notch::left, openLuckyBox(*this)); break;
        case hashStr("btnRecommender"):
            m_btnRecommender = edgeButton(r, Icons::right, Notch::none, {this, &UIMain::onBtnRecommend});
            break;
        // The tags count from the ground floor: btnb1f is -1, btn1f is 0 and btn3f is 2.
        // FloorChange and lightFloorButton take a floor as a number too.
        case hashStr("btnb1f"): m_btnFloorB1 = floorButton(*this, r, -1); break;
        case hashStr("btn1f"): m_btnFloor1F = floorButton(*this, r, 0); break;
        case hashStr("btn2f"): m_btnFloor2F = floorButton(*this, r, 1); break;
        case hashStr("btn3f"): m_btnFloor3F = floorButton(*this, r, 2); break;
        default: return false;
    }
    return true;
}

// Along the lower and the left edge.
bool UIMain::createEdgeButton(UIResource* r) {
    using Icons = MainIconManager;
    // Fills the two vectors in step, so that index i is the same event in both. The positions are
    // read after the shift for the notch. A missing button enters neither, and the layout's order
    // becomes the order of the row.
    const auto eventIcon = [this](Ptr<engine::Button> made) {
        if (!made) return made;
        m_vecEventIconPos.push_back(made->position());
        m_vecEventIcons.push_back(made);
        return made;
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("btnMenu"):
            m_btnMenu = edgeButton(r, Icons::bottomRight, Notch::left, {});
            // No tap went to edgeButton, which keeps the usual click from sounding on top of the
            // menu's own sound.
            if (m_btnMenu)  // the menu itself sounds
                m_btnMenu->onClick({this, [open = unguided({this, &UIMain::onClickMenu})] { open(); }});
            m_spMenuNew = addMark(m_btnMenu, kNewMark);
            break;
        case hashStr("btnShop"):
            edgeButton(r, Icons::bottomRight, Notch::left, unguided({this, &UIMain::onBtnCashShop}));
            break;
        case hashStr("btnMercGacha"):
            m_btnMercGacha = edgeButton(r, Icons::bottomRight, Notch::left, {this, &UIMain::onBtnMercGacha});
            break;
        case hashStr("btnFarm"):
            m_btnFarm = edgeButton(r, Icons::bottomRight, Notch::left, unguided({this, [this] { onBtnAreaChange(); }}));
            // Called for both area buttons because either may come first in the layout: the call
            // for the first finds the other missing and returns, the call for the second sets them
            // both.
            showAreaButtons();
            break;
        case hashStr("btnZuna"):
            m_btnZuna = edgeButton(r, Icons::bottom, Notch::left, unguided({this, [this] { onBtnAreaChange(); }}));
            showAreaButtons();
            break;
        case hashStr("btnVisitor"):
            m_btnVisitor = edgeButton(r, Icons::bottom, Notch::none, {this, &UIMain::onBtnVisitor});
            break;
        case hashStr("btn_postbox"):
            m_btnPostbox = edgeButton(r, Icons::bottom, Notch::right, unguided({this, &UIMain::onBtnPostbox}));
            m_spPostNew = addMark(m_btnPostbox, kNewMark);
            break;
        case hashStr("btnFriend"):
            m_btnFriend = edgeButton(r, Icons::bottomLeft, Notch::right, {this, &openFriends});
            break;
        case hashStr("btn_guild"):
            m_btnGuild = edgeButton(r, Icons::bottomLeft, Notch::right, unguided({this, &UIMain::onBtnGuild}));
            opensFrom(r, m_btnGuild, [] { return GuildDataManager::getInstance()->getOpenLevel(); });
            break;
        case hashStr("btn_profile_on"):
            m_btnProfileOn = edgeButton(r, Icons::bottomLeft, Notch::right, {this, &UIMain::onBtnProfileOn});
            // The two profile buttons are opposites: this one shows while the balloons are off,
            // the other while they are on, so one of the pair is visible from the start.
            if (m_btnProfileOn) m_btnProfileOn->setVisible(!CareManager::getInstance()->getVisibleProfileBalloon());
            break;
        case hashStr("btn_profile_off"):
            m_btnProfileOff = edgeButton(r, Icons::bottomLeft, Notch::right, {this, &UIMain::onBtnProfileOff});
            if (m_btnProfileOff) m_btnProfileOff->setVisible(CareManager::getInstance()->getVisibleProfileBalloon());
            break;
        case hashStr("btnMission"):
            m_btnMission = edgeButton(r, Icons::left, Notch::right, {this, &UIMain::onBtnDailyQuest});
            opensFrom(r, m_btnMission, [] { return DWMQuestManager::getOpenLevel(); });
            break;
        case hashStr("btn_fornitureKing"):
            m_btnFournitureKing =
                eventIcon(edgeButton(r, Icons::left, Notch::right, {this, &UIMain::onBtnFornitureKing}));
            break;
        case hashStr("btnShopClass"):
            // This button has no member of its own; the row of events and its door hold on to it.
            opensFrom(r, eventIcon(edgeButton(r, Icons::left, Notch::right, {this, &UIMain::onBtnShopClass})),
                      [] { return ShopClassManager::kFirstLevel; });
            break;
        case hashStr("btnMainEvent"):
            m_btnMainEvent = eventIcon(edgeButton(r, Icons::left, Notch::right, {this, &UIMain::onBtnMainEvent}));
            // Hidden from the start, but its place in the row is already recorded by eventIcon.
            if (m_btnMainEvent) m_btnMainEvent->setVisible(false);
            break;
        default: return false;
    }
    return true;
}

// Pictures and bubbles.
bool UIMain::createSign(UIResource* r) {
    using Icons = MainIconManager;
    switch (hashStr(r->id.c_str())) {
        case hashStr("iconRecommenderArrow"):
            m_spRecommenderArrow = edgePicture(r, Icons::right);
            // Remembers where the layout put the arrow, so that the place is still known after the
            // arrow has been moved.
            if (m_spRecommenderArrow) m_posRecommender = m_spRecommenderArrow->position();
            break;
        case hashStr("spMenuGuide"):
            // The centre anchor makes the scaling below shrink the picture around its middle
            // instead of towards a corner.
            m_spMenuGuide = uiutil::SpriteWithResource(r, kCentre);
            if (!m_spMenuGuide) break;
            dodgeNotch(m_spMenuGuide, Notch::up);
            m_spMenuGuide->setVisible(false);
            m_spMenuGuide->setScale(0.8f);
            MainIconManager::getInstance()->insertIcon(m_spMenuGuide, Icons::bottom, 0);
            break;
        case hashStr("bgMainQuest"):
            m_spMainQuestBg = edgePicture(r, Icons::left);
            if (m_spMainQuestBg) m_spMainQuestBg->setOpacity(0);
            break;
        case hashStr("iconQuest"): m_spQuestIcon = edgePicture(r, Icons::left); break;
        case hashStr("iconNewQuest"): m_spNewQuestIcon = edgePicture(r, Icons::left); break;
        case hashStr("iconArrowTop"): m_spArrowTop = edgePicture(r, Icons::left); break;
        case hashStr("iconBottomExtra"): m_spBottomIcon = edgePicture(r, Icons::left); break;
        case hashStr("bgMenu"):
            MainIconManager::getInstance()->insertMenu(uiutil::SpriteKivoWithResource(r), false);
            break;
        case hashStr("spBubbleMercFriend"):
            m_spMercFriendBubble = bubble(r, Icons::topRight, "SCRIPT_STR_MREC_FRIEND", false);
            break;
        case hashStr("spBubbleMenuTop"):
            m_spMercComebackBubble = bubble(r, Icons::right, "SCRIPT_STR_MREC_CAMEBACK", true);
            break;
        case hashStr("spBubbleMercRequest"):
            m_spMercRequestBubble = bubble(r, Icons::bottom, "SCRIPT_STR_MREC_REQUEST", true);
            break;
        case hashStr("spBubbleMercTop"):
            // Hangs on the mercenary entry that createMenuEntry makes. With its factor of 2.2 it
            // stands above the request bubble, which has 1.1.
            m_spMenuMercComebackBubble = menuBubble(r, m_btnMenuMercenary, "SCRIPT_STR_MREC_CAMEBACK", 2.2f, true);
            break;
        case hashStr("spBubbleMercBottom"):
            m_spMenuMercRequestBubble = menuBubble(r, m_btnMenuMercenary, "SCRIPT_STR_MREC_REQUEST", 1.1f, false);
            break;
        default: return false;
    }
    return true;
}

// Of the side menu.
bool UIMain::createMenuEntry(UIResource* r) {
    // Wraps an action that needs the game scene. The scene is looked up at the tap, and the menu
    // closes even when there is none. Since open is a plain function pointer, the lambdas passed
    // in cannot capture anything.
    const auto onFloor = [this](void (*open)(GameScene&)) {  // and the side menu closes
        return Callback<>{this, [this, open] {
                              if (auto* floor = KivoUtility::getGameScenePtr()) open(*floor);
                              closeMenu();
                          }};
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("btnMenuLuckyBox"): m_btnMenuItem[kLuckyBox] = menuEntry(r, unguided(openLuckyBox(*this))); break;
        case hashStr("btnMenuOption"):
            m_btnMenuItem[kOption] = menuEntry(r, onFloor([](GameScene& floor) { floor.onStartOption(); }));
            // A note that is already there is kept, so a second element with this id would not
            // replace it.
            if (!m_spOptionNote) m_spOptionNote = addMark(m_btnMenuItem[kOption], kNoteMark);
            break;
        case hashStr("btnMenuEvent"):
            m_btnMenuItem[kEvent] = menuEntry(r, {this, [this] {
                                                      onBtnNotice();
                                                      closeMenu();
                                                  }});
            break;
        case hashStr("btnMenuRecipe"):
            m_btnMenuItem[kRecipe] =
                menuEntry(r, onFloor([](GameScene& floor) { floor.onStartRecipe(false, 0, 0, false); }));
            break;
        case hashStr("btnMenuInventory"):
            m_btnMenuItem[kInventory] = menuEntry(r, {this, [this] { onBtnInventory(); }});
            break;
        case hashStr("btnMenuRider"):
            // The popup does not use the scene it is given, but going through onFloor means that
            // it opens only while there is one, and that the menu closes.
            m_btnMenuItem[kRider] =
                menuEntry(r, onFloor([](GameScene&) {
                              openPopup(new UIRider(UIRider::pageMine), {.z = Z::hud, .move = tUiMove::fromLeft});
                          }));
            break;
        case hashStr("btnMenuUniform"):
            m_btnMenuItem[kEmployee] = menuEntry(r, {this, &UIMain::onBtnEmployee});
            m_spEmployeeNote = addMark(m_btnMenuItem[kEmployee], kNoteMark);
            break;
        case hashStr("btnMenuDecoMode"): m_btnMenuItem[kDecoMode] = menuEntry(r, {this, &UIMain::onBtnDecoMode}); break;
        case hashStr("btnMenuDecoShop"):
            m_btnMenuItem[kDecoShop] = menuEntry(r, {this, [this] {
                                                         // While the last floor is loading, the tap ends here
                                                         // and the menu stays open; isLastFloorLoading tells
                                                         // the player why.
                                                         if (isLastFloorLoading()) return;
                                                         ProcessBtnShopDeco(-1);
                                                         closeMenu();
                                                     }});
            // The one mark in this file that starts visible.
            m_spDecoShopNote = addMark(m_btnMenuItem[kDecoShop], kNoteMark, true);
            break;
        case hashStr("btnMenuMercenary"):  // the menu stays open
            // Takes its shift for the notch here, because the loop in the constructor covers
            // m_btnMenuItem alone.
            m_btnMenuMercenary =
                menuEntry(r, {this, [] { KivoSendDataMercenary::sendDataMercenaryRantalList(1, -1); }}, Notch::up);
            m_spMercenaryNote = addMark(m_btnMenuMercenary, kNoteMark);
            opensFrom(r, m_btnMenuMercenary, [] { return WorldMapDataManager::kFirstLevel; });
            break;
        case hashStr("btnMenuCollection"):
            m_btnMenuCollection = menuEntry(r, unguided({this, [this] {
                                                             UICollection::open();
                                                             closeMenu();
                                                         }}));
            break;
        case hashStr("btnMenuCashShop"):
            m_btnMenuCashShop = menuEntry(r, unguided({this, &UIMain::onBtnCashShop}));
            break;
        case hashStr("btnMenuEdit"): m_btnMenuEdit = menuEntry(r, {}); break;
        default: return false;
    }
    return true;
}

// Shows one of the two area buttons: m_btnZuna on the farm, m_btnFarm anywhere else. Both lead to
// onBtnAreaChange, so the visible one offers the way to the other area. As long as one of them is
// missing, neither is touched.
void UIMain::showAreaButtons() {
    if (!m_btnZuna || !m_btnFarm) return;
    const bool farm = PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm;
    m_btnZuna->setVisible(farm);
    m_btnFarm->setVisible(!farm);
}
