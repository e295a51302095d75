#include "screens/hud/UIMain.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/shop/KivoSendDataBox.h"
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
#include "map/GameScene.h"
#include "screens/decoration/UICollection.h"
#include "screens/farm/UIRider.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoGameData.h"
#include "state/RWSocialUserData.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/quests/DWMQuestManager.h"
#include "state/shop/AdMobManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/UIScriptMgr.h"
#include "ui/tutorial/GuideTutorialManager.h"
#include "ui/uiutil.h"

namespace {

constexpr int kBubbleZ = 10000;
constexpr Point kCentre{0.5f, 0.5f};

const char* const kNewMark = "UI_Resources_Q/Image_Main/icon_new.png";
const char* const kNoteMark = "UI_Resources_Q/Image_Main/icon_note.png";

// How far an element moves away from the notch of a display that has one.
enum class Notch { none, right, left, up };

void dodgeNotch(Node* node, Notch notch) {
    if (KivoGameData::sharedData()->getIsNotch())
        node->setPosition(KivoUtility::getNotchPosition(node->position(), static_cast<int>(notch)));
}

Sprite* addMark(engine::Button* button, const char* picture, bool visible = false) {
    Sprite* mark = button ? addPicture(button, picture, part(0.85, 0.85)) : nullptr;
    if (mark) mark->setVisible(visible);
    return mark;
}

void addBubbleText(Node* bubble, const char* key, bool wrapped) {
    if (!bubble) return;
    const Size size = bubble->size();
    addText(bubble, textOf(key), points(66.75, 18.5),
            {.size = 10,
             .color = {127, 85, 24, 255},
             .box = wrapped ? Size{size.width * 0.95f, size.height} : Size{}});
    bubble->setVisible(false);
}

}  // namespace

UIMain::UIMain(Layer* floor) : m_pGameLayer(floor) {
    initLayerMenu();
    load("UI_Resources_Q/Xml/main.xml");
    for (const auto& item : m_btnMenuItem)
        if (item) dodgeNotch(item, Notch::up);
    news::hear<OwnStallTold>({this, &UIMain::updateKioskNewIcon});
    updateBoostBuffIcon();  // research and VIP time go on while the floor is away
    updateVipIcon();
    showRecommender(KivoGameData::sharedData()->getM_Recommender());
    listen();
    if (m_btnVip)           // both end by themselves, too; the HUD itself is on no stage, where time would pass
        m_btnVip->every(1, {m_btnVip.get(), [] {
                                LaboratoryManager::getInstance()->checkDoingResearch();
                                PackageItemDataManager::getInstance()->checkVipRemainTime();
                            }});
}

void UIMain::initLayerMenu() { MainIconManager::getInstance()->initList(); }

bool UIMain::load(const char* name) {
    if (!UIBase::load(name)) return false;
    if (CommonDataManager::getInstance()->getIsDebugUI() && KivoGameData::sharedData()->isDevServer())
        addDebugButtons();
    return true;
}

void UIMain::addDebugButtons() {
    const struct {
        const char *title, *name;
    } kButtons[] = {{"ITEM_GET", "item_get"}, {"MERC_VIEW", "merc_view"}, {"ANI_VIEW", "canimation2"}};
    const float y = engine::app().windowSize().height - 50;
    float x = 200;
    for (const auto& one : kButtons) {
        auto* button = KivoUtility::buttonWithFile("UI_Resources_Q/Image_Common/btn_green_9.png");
        if (!button) return;
        button->setTitle(one.title);
        button->title()->setFontSize(10);
        button->setName(one.name);
        button->setPosition(x, y);
        button->onClick({this, [this, button] { onBtnDebug(button->name()); }});
        MainIconManager::getInstance()->insertIcon(button, MainIconManager::top, 0);
        x += 80;
    }
}

void UIMain::createControl(UIResource* r) {
    using Icons = MainIconManager;
    auto* icons = Icons::getInstance();
    const auto unguided = [this](void (UIMain::*open)()) {  // not while a guided tutorial shows the way
        return Callback<>{this, [this, open] {
                              if (!GuideTutorialManager::getInstance()->getIsRun()) (this->*open)();
                          }};
    };
    const Callback<> changeArea{this, [this] {
                                    if (!GuideTutorialManager::getInstance()->getIsRun()) onBtnAreaChange();
                                }};
    const auto onFloor = [this](void (*open)(GameScene&)) {  // and the side menu closes
        return Callback<>{this, [this, open] {
                              if (auto* floor = KivoUtility::getGameScenePtr()) open(*floor);
                              closeMenu();
                          }};
    };
    const auto button = [&](int align, Notch notch, const Callback<>& tap, int z = 0) {
        Ptr<engine::Button> made = uiutil::ButtonWithResource(r);
        if (!made) return made;
        dodgeNotch(made, notch);
        icons->insertIcon(made, align, z);
        if (tap) made->onClick({this, [tap] { tap(); }});
        return made;
    };
    const auto entry = [&](const Callback<>& tap, Notch notch = Notch::none) {  // of the side menu
        Ptr<engine::Button> made = uiutil::ButtonWithResource(r);
        if (!made) return made;
        dodgeNotch(made, notch);
        icons->insertMenu(made, true);
        if (tap) made->onClick({this, [tap] { tap(); }});
        return made;
    };
    const auto picture = [&](int align, int z = 0) {
        Ptr<cKivoSprite> made = uiutil::SpriteKivoWithResource(r);
        icons->insertIcon(made, align, z);
        return made;
    };
    const auto bubble = [&](int align, const char* key, bool wrapped) {
        Ptr<cKivoSprite> made = picture(align, kBubbleZ);
        addBubbleText(made, key, wrapped);
        return made;
    };
    const auto menuBubble = [&](const char* key, float buttonHeights, bool wrapped) {  // over the mercenaries' entry
        Ptr<cKivoSprite> made = m_btnMenuMercenary ? uiutil::SpriteKivoWithResource(r) : nullptr;
        if (!made) return made;
        const Size size = m_btnMenuMercenary->size();
        made->setAnchor({1, 0});
        made->setPosition(size.width, size.height * buttonHeights);
        m_btnMenuMercenary->add(made);
        addBubbleText(made, key, wrapped);
        return made;
    };
    const auto invisible = [](Ptr<engine::Button> made) {  // a place to tap
        if (made) made->setOpacity(0);
        return made;
    };
    const auto corner = [&](Point at) {
        Ptr<engine::Button> made = invisible(button(Icons::topLeft, Notch::none, {}));
        if (made) made->setAnchor(kCentre), made->setPosition(at);
        return made;
    };
    const auto floorButton = [&](int floor) {
        Ptr<engine::Button> made = button(Icons::right, Notch::none, {});
        if (!made) return made;
        made->setTag(floor);
        made->setVisible(false);
        made->onClick({this, [this](Node* tapped) { onBtnFloor(tapped); }});
        return made;
    };
    const auto eventIcon = [&](Ptr<engine::Button> made) {
        if (!made) return made;
        m_vecEventIconPos.push_back(made->position());
        m_vecEventIcons.push_back(made);
        return made;
    };
    const auto opensFrom = [&](const Ptr<engine::Button>& made, int (*level)()) {
        if (const SpriteResource* element = r->toSpriteResource(); element && made) m_doors.push_back({made, element->image, level});
    };
    const auto topLabel = [&](TopInfo which) {
        Ptr<Sprite> plate = uiutil::SpriteWithResource(r);
        if (plate) m_topInfo[which] = {initTopInfoLb(plate), 0};
        return plate;
    };

    const auto luckyBox = [this] {
        KivoSendDataBox::callLuckyBoxLog();
        closeMenu();
    };

    switch (hashStr(r->id.c_str())) {
        case hashStr("top_medal"): topLabel(kFame); break;
        case hashStr("top_pop"): m_spTopPopBg = topLabel(kDecoPoint); break;
        case hashStr("top_gold"): topLabel(kGold); break;
        case hashStr("top_cash"): topLabel(kCash); break;

        // --- Buttons along the edges
        case hashStr("btn_forniture"):
            m_btnFourniture = button(Icons::right, Notch::left, {this, [this] { onBtnFourniture(); }});
            m_spFournitureNew = addMark(m_btnFourniture, kNewMark);
            opensFrom(m_btnFourniture, [] { return FournitureMissionDataManager::kFirstLevel; });
            if (!m_btnFourniture) break;
            m_spFournitureAd =
                addPicture(m_btnFourniture, "UI_Resources_Q/Image_Order/balloon_play.png", points(37.5, 41));
            if (!m_spFournitureAd) break;
            m_spFournitureAd->setVisible(false);
            AdMobManager::getInstance()->setSpOrderAdIcon(m_spFournitureAd);
            AdMobManager::getInstance()->setSpOrderNewIcon(m_spFournitureNew);
            break;
        case hashStr("btn_worldmap"):
            m_btnWorldMap = button(Icons::right, Notch::none, {this, &UIMain::onClickBattleZone});
            opensFrom(m_btnWorldMap, [] { return WorldMapDataManager::kFirstLevel; });
            if (m_btnWorldMap)
                m_spWorldMapWait =
                    addPicture(m_btnWorldMap, "UI_Resources_Q/Image_Common/balloon_wait_s.png", part(0.05, 0.4));
            break;
        case hashStr("btnKiosk"):
            m_btnKiosk = button(Icons::right, Notch::left, unguided(&UIMain::onClickKiosk));
            m_spKioskNew = addMark(m_btnKiosk, kNewMark);
            opensFrom(m_btnKiosk, [] { return MarketItemDataManager::kFirstLevel; });
            break;
        case hashStr("btnPackage"):
            button(Icons::right, Notch::none, {this, [] {
                       auto* floor = KivoUtility::getGameScenePtr();
                       constexpr int kPackages = 4;
                       if (floor && !GuideTutorialManager::getInstance()->getIsRun()) floor->onStartAddCashGold(kPackages);
                   }});
            break;
        case hashStr("btnLuckyBox"): button(Icons::right, Notch::left, {this, luckyBox}); break;
        case hashStr("btnRecommender"):
            m_btnRecommender = button(Icons::right, Notch::none, {this, &UIMain::onBtnRecommend});
            break;
        case hashStr("btnb1f"): m_btnFloorB1 = floorButton(-1); break;
        case hashStr("btn1f"): m_btnFloor1F = floorButton(0); break;
        case hashStr("btn2f"): m_btnFloor2F = floorButton(1); break;
        case hashStr("btn3f"): m_btnFloor3F = floorButton(2); break;
        case hashStr("btnMenu"):
            m_btnMenu = button(Icons::bottomRight, Notch::left, unguided(&UIMain::onClickMenu));
            m_spMenuNew = addMark(m_btnMenu, kNewMark);
            break;
        case hashStr("btnShop"): button(Icons::bottomRight, Notch::left, unguided(&UIMain::onBtnCashShop)); break;
        case hashStr("btnMercGacha"):
            m_btnMercGacha = button(Icons::bottomRight, Notch::left, {this, &UIMain::onBtnMercGacha});
            break;
        case hashStr("btnFarm"):
            m_btnFarm = button(Icons::bottomRight, Notch::left, changeArea);
            showAreaButtons();
            break;
        case hashStr("btnZuna"):
            m_btnZuna = button(Icons::bottom, Notch::left, changeArea);
            showAreaButtons();
            break;
        case hashStr("btnVisitor"): m_btnVisitor = button(Icons::bottom, Notch::none, {this, &UIMain::onBtnVisitor}); break;
        case hashStr("btn_postbox"):
            m_btnPostbox = button(Icons::bottom, Notch::right, unguided(&UIMain::onBtnPostbox));
            m_spPostNew = addMark(m_btnPostbox, kNewMark);
            break;
        case hashStr("btnFriend"):
            m_btnFriend = button(Icons::bottomLeft, Notch::right, {this, [] {
                                     if (auto* hud = KivoUtility::getGameSceneUI()) hud->onBtnFriend();
                                 }});
            break;
        case hashStr("btn_guild"):
            m_btnGuild = button(Icons::bottomLeft, Notch::right, unguided(&UIMain::onBtnGuild));
            opensFrom(m_btnGuild, [] { return GuildDataManager::getInstance()->getOpenLevel(); });
            break;
        case hashStr("btn_profile_on"):
            m_btnProfileOn = button(Icons::bottomLeft, Notch::right, {this, &UIMain::onBtnProfileOn});
            if (m_btnProfileOn) m_btnProfileOn->setVisible(!CareManager::getInstance()->getVisibleProfileBalloon());
            break;
        case hashStr("btn_profile_off"):
            m_btnProfileOff = button(Icons::bottomLeft, Notch::right, {this, &UIMain::onBtnProfileOff});
            if (m_btnProfileOff) m_btnProfileOff->setVisible(CareManager::getInstance()->getVisibleProfileBalloon());
            break;
        case hashStr("btnMission"):
            m_btnMission = button(Icons::left, Notch::right, {this, &UIMain::onBtnDailyQuest});
            opensFrom(m_btnMission, [] { return DWMQuestManager::getOpenLevel(); });
            break;
        case hashStr("btn_fornitureKing"):
            m_btnFournitureKing = eventIcon(button(Icons::left, Notch::right, {this, &UIMain::onBtnFornitureKing}));
            break;
        case hashStr("btnShopClass"):
            opensFrom(eventIcon(button(Icons::left, Notch::right, {this, &UIMain::onBtnShopClass})),
                      [] { return ShopClassManager::kFirstLevel; });
            break;
        case hashStr("btnMainEvent"):
            m_btnMainEvent = eventIcon(button(Icons::left, Notch::right, {this, &UIMain::onBtnMainEvent}));
            if (m_btnMainEvent) m_btnMainEvent->setVisible(false);
            break;

        // --- The upper left corner
        case hashStr("btnBuff1"):
        case hashStr("btnBuff2"):
        case hashStr("btnBuff3"): {
            const int slot = r->id.back() - '1';
            m_btnBuff[slot] =
                invisible(button(Icons::topLeft, Notch::none, {this, [this, slot] { onClickBuffBg(slot); }}));
            break;
        }
        case hashStr("icon_vip"):
            m_btnVip = invisible(button(Icons::topLeft, Notch::none, {this, &UIMain::onClickVipIcon}, 999));
            break;
        case hashStr("btnTopHitA"): m_btnTopHitA = corner({100, 305}); break;
        case hashStr("btnTopHitB"): m_btnTopHitB = corner({100, 320}); break;
        case hashStr("bgGaugeDeco"): m_spDecoGauge = picture(Icons::topLeft); break;
        case hashStr("gaugeDeco"):
            m_spDecoGaugeBar = m_spDecoGauge ? uiutil::SpriteKivoWithResource(r) : nullptr;
            if (!m_spDecoGaugeBar) break;
            m_spDecoGaugeBar->setAnchor({0, 0});
            m_spDecoGaugeBar->setPosition(64, 29);
            m_spDecoGauge->add(m_spDecoGaugeBar);
            m_decoGauge = Gauge(m_spDecoGaugeBar);
            m_decoGauge.show(0, 1);
            break;
        case hashStr("bgUserPhoto"):
            m_spUserPhoto = picture(Icons::topLeft);
            if (!m_spUserPhoto) break;
            if (auto* area = put(make<engine::Widget>(m_spUserPhoto->size()), m_spUserPhoto, part(0.5, 0.5))) {
                area->setTakesTouches(true);
                area->onClick({this, [] {
                                   const int64_t self = RWSocialUserData::ownMember();
                                   KivoSendDataSocial::callGetUserProfile(self, KivoSendDataSocial::kOwnCard);
                               }});
            }
            break;
        case hashStr("gaugeExp"):
            m_spExpGauge = picture(Icons::topLeft);
            if (!m_spExpGauge) break;
            m_spExpGauge->setOpacity(0);
            m_ptExpGauge = make<engine::ProgressTimer>(uiutil::SpriteKivoWithResource(r),
                                                       engine::ProgressTimer::Kind::radial);
            m_ptExpGauge->setAnchor(kCentre);
            m_ptExpGauge->setPosition(m_spExpGauge->size().width / 2, m_spExpGauge->size().height / 2);
            m_spExpGauge->add(m_ptExpGauge);
            m_lbExpGauge =
                addText(m_spExpGauge, "", part(0.5, -0.14),  // below the photo
                        {.size = 9, .color = {127, 85, 24, 255}, .outline = 1, .outlineColor = engine::kWhite});
            break;
        case hashStr("bgLevel"):
            m_spLevelBg = uiutil::SpriteWithResource(r);
            icons->insertIcon(m_spLevelBg, Icons::topLeft, 0);
            m_lbLevel = addText(m_spLevelBg, "00", part(0.5, 0.38), {.size = 14, .color = {97, 255, 255, 255}});
            break;
        case hashStr("spBubbleExp"):
            m_spExpBubble = picture(Icons::topLeft, kBubbleZ);
            m_lbExp = addText(m_spExpBubble, "", part(0.5, 0.3), {.size = 11});
            if (m_spExpBubble) m_spExpBubble->setVisible(false);
            break;
        case hashStr("spBubbleBuff"):
            m_spBuffBubble = picture(Icons::topLeft, kBubbleZ);
            if (m_spBuffBubble) m_spBuffBubble->setVisible(false);
            break;

        // --- Other pictures
        case hashStr("iconRecommenderArrow"):
            m_spRecommenderArrow = picture(Icons::right);
            if (m_spRecommenderArrow) m_posRecommender = m_spRecommenderArrow->position();
            break;
        case hashStr("spMenuGuide"):
            m_spMenuGuide = uiutil::SpriteWithResource(r, kCentre);
            if (!m_spMenuGuide) break;
            dodgeNotch(m_spMenuGuide, Notch::up);
            m_spMenuGuide->setVisible(false);
            m_spMenuGuide->setScale(0.8f);
            icons->insertIcon(m_spMenuGuide, Icons::bottom, 0);
            break;
        case hashStr("bgMainQuest"):
            m_spMainQuestBg = picture(Icons::left);
            if (m_spMainQuestBg) m_spMainQuestBg->setOpacity(0);
            break;
        case hashStr("iconQuest"): m_spQuestIcon = picture(Icons::left); break;
        case hashStr("iconNewQuest"): m_spNewQuestIcon = picture(Icons::left); break;
        case hashStr("iconArrowTop"): m_spArrowTop = picture(Icons::left); break;
        case hashStr("iconBottomExtra"): m_spBottomIcon = picture(Icons::left); break;
        case hashStr("bgMenu"): icons->insertMenu(uiutil::SpriteKivoWithResource(r), false); break;

        case hashStr("spBubbleMercFriend"):
            m_spMercFriendBubble = bubble(Icons::topRight, "SCRIPT_STR_MREC_FRIEND", false);
            break;
        case hashStr("spBubbleMenuTop"):
            m_spMercComebackBubble = bubble(Icons::right, "SCRIPT_STR_MREC_CAMEBACK", true);
            break;
        case hashStr("spBubbleMercRequest"):
            m_spMercRequestBubble = bubble(Icons::bottom, "SCRIPT_STR_MREC_REQUEST", true);
            break;
        case hashStr("spBubbleMercTop"):
            m_spMenuMercComebackBubble = menuBubble("SCRIPT_STR_MREC_CAMEBACK", 2.2f, true);
            break;
        case hashStr("spBubbleMercBottom"):
            m_spMenuMercRequestBubble = menuBubble("SCRIPT_STR_MREC_REQUEST", 1.1f, false);
            break;

        // --- The side menu
        case hashStr("btnMenuLuckyBox"):
            m_btnMenuItem[kLuckyBox] = entry({this, [luckyBox] {
                                                  if (!GuideTutorialManager::getInstance()->getIsRun()) luckyBox();
                                              }});
            break;
        case hashStr("btnMenuOption"):
            m_btnMenuItem[kOption] = entry(onFloor([](GameScene& floor) { floor.onStartOption(); }));
            if (!m_spOptionNote) m_spOptionNote = addMark(m_btnMenuItem[kOption], kNoteMark);
            break;
        case hashStr("btnMenuEvent"):
            m_btnMenuItem[kEvent] = entry({this, [this] {
                                               onBtnNotice();
                                               closeMenu();
                                           }});
            break;
        case hashStr("btnMenuRecipe"):
            m_btnMenuItem[kRecipe] =
                entry(onFloor([](GameScene& floor) { floor.onStartRecipe(false, 0, 0, false); }));
            break;
        case hashStr("btnMenuInventory"):
            m_btnMenuItem[kInventory] = entry({this, [this] { onBtnInventory(); }});
            break;
        case hashStr("btnMenuRider"):
            m_btnMenuItem[kRider] = entry(onFloor([](GameScene&) {
                openPopup(new UIRider(UIRider::pageMine), {.z = Z::hud, .move = tUiMove::fromLeft});
            }));
            break;
        case hashStr("btnMenuUniform"):
            m_btnMenuItem[kEmployee] = entry({this, &UIMain::onBtnEmployee});
            m_spEmployeeNote = addMark(m_btnMenuItem[kEmployee], kNoteMark);
            break;
        case hashStr("btnMenuDecoMode"): m_btnMenuItem[kDecoMode] = entry({this, &UIMain::onBtnDecoMode}); break;
        case hashStr("btnMenuDecoShop"):
            m_btnMenuItem[kDecoShop] = entry({this, [this] {
                                                  if (isLastFloorLoading()) return;
                                                  ProcessBtnShopDeco(-1);
                                                  closeMenu();
                                              }});
            m_spDecoShopNote = addMark(m_btnMenuItem[kDecoShop], kNoteMark, true);
            break;
        case hashStr("btnMenuMercenary"):  // the menu stays open
            m_btnMenuMercenary =
                entry({this, [] { KivoSendDataMercenary::sendDataMercenaryRantalList(1, -1); }}, Notch::up);
            m_spMercenaryNote = addMark(m_btnMenuMercenary, kNoteMark);
            opensFrom(m_btnMenuMercenary, [] { return WorldMapDataManager::kFirstLevel; });
            break;
        case hashStr("btnMenuCollection"):
            m_btnMenuCollection = entry({this, [this] {
                                             if (GuideTutorialManager::getInstance()->getIsRun()) return;
                                             UICollection::open();
                                             closeMenu();
                                         }});
            break;
        case hashStr("btnMenuCashShop"): m_btnMenuCashShop = entry(unguided(&UIMain::onBtnCashShop)); break;
        case hashStr("btnMenuEdit"): m_btnMenuEdit = entry({}); break;
        default: break;
    }
}

void UIMain::showAreaButtons() {
    if (!m_btnZuna || !m_btnFarm) return;
    constexpr int kFarm = 2;
    const bool farm = KivoGameData::sharedData()->getM_mapArea() == kFarm;
    m_btnZuna->setVisible(farm);
    m_btnFarm->setVisible(!farm);
}
