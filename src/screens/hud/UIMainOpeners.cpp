// What the main HUD's buttons open, and from which level on.
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/market/KivoSendDataMarket.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "commands/quests/KivoSendDataQuest.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/ShopClassManager.h"
#include "data/staff/NpcManager.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dungeons/UIWorldMapLayer.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/guild/UIGuild.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/inventory/UIMtrlShop.h"
#include "screens/notices/GameSceneNotice.h"
#include "screens/recipes/PopupSpRcpQuickMake.h"
#include "screens/recipes/UIRecipePannel.h"
#include "screens/shop/PopupAttendance.h"
#include "screens/staff/UIEmployees.h"
#include "state/guild/GuildDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// Whether the player's level is high enough; tells which one it takes.
bool isOpenFrom(int level, const char* key) {
    // The level itself is enough: if 5 is needed, a player at 5 gets in, and one at 4 is told
    // about level 5. Callers needn't add a message of their own.
    if (PlayerMoney::sharedData()->getM_level() >= level) return true;
    tell(textOf(key, level));
    return false;
}

// Openers that ask this do nothing during a tutorial and give no message.
bool inTutorial() { return GuideTutorialManager::getInstance()->getIsRun(); }

}  // namespace

// --- Mercenaries

void UIMain::onBtnMercGacha() {
    constexpr int kRecruitment = 3;
    // Goes through onClickMercenaryTab, so the level check there holds for this button too.
    onClickMercenaryTab(kRecruitment);
}

void UIMain::onClickMercenary(bool open) {
    constexpr int kArrangement = 1;
    // With false nothing happens; it does not close the window.
    if (open) onClickMercenaryTab(kArrangement);
}

void UIMain::onClickMercenaryTab(int tab) {
    // Checked before the menu closes, so a player who is refused still has the menu in front of
    // him. News that asks for a tab passes through here as well.
    if (!isOpenFrom(WorldMapDataManager::kFirstLevel, "MERC_OPEN_LEVEL")) return;
    closeMenu();
    openPopup(new UIMercenary(tab), {.tag = Tag::mercenaries, .z = Z::panel, .move = tUiMove::fromLeft});
}

void UIMain::onClickBattleZone() {
    const auto* tutorial = GuideTutorialManager::getInstance();
    // During the recruiting lesson the map stays shut. In the battle zone lesson it opens at the
    // one step that asks for it, so that the player can't run ahead; other tutorials don't block
    // it.
    if (tutorial->isRunning(GuideTutorial::kRecruit) ||
        (tutorial->isRunning(GuideTutorial::kBattleZone) && !tutorial->isAt(GuideTutorial::BattleZoneStep::openMap)))
        return;
    if (!isOpenFrom(WorldMapDataManager::kFirstLevel, "ADVENTURE_OPEN_LEVEL")) return;

    if (m_spWorldMapMark) m_spWorldMapMark->setVisible(false);
    // The rental list is asked for before the map is built, at each opening.
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
    auto* map = new UIWorldMapLayer;
    KivoUtility::MoveUiAnimation(map, tUiMove::fromLeft, {}, false);
    placeOnFloor(map, Z::hud, Tag::worldMap);
    playSound(136);
}

// --- Orders, the stall, quests

void UIMain::onBtnFourniture(int page) {
    // No window is opened here; the order list is requested from the server with the page passed
    // along.
    if (isOpenFrom(FournitureMissionDataManager::kFirstLevel, "SCRIPT_FOURNITURE_NEED_LEVEL"))
        KivoSendDataFourniture::callFournitureList(1, page);
}

void UIMain::onBtnFornitureKing() { KivoSendDataFourniture::callFournitureRankList(false); }

void UIMain::onClickKiosk() {
    if (isOpenFrom(MarketItemDataManager::kFirstLevel, "SCRIPT_KIOSK_NEED_LEVEL"))
        KivoSendDataMarket::callMarketList(-1);
}

void UIMain::onBtnDailyQuest() {
    // Two gates with different manners: with achievements switched off the button is silent, while
    // a level too low is explained to the player.
    if (!CommonDataManager::getInstance()->getIsAchievement()) return;
    const auto* quests = DWMQuestManager::getInstance();
    if (!quests->isOpenLevel()) return tell(textOf("PANNELDWMQUEST_EXCEPTION", quests->getOpenLevel()));
    // Both lists are requested, because quests and achievements together decide the marks in
    // updateDWMQuestState.
    KivoSendDataQuest::callDWMQuestInfo(1);
    KivoSendDataQuest::callAchievementLog(1);
    // Hidden at once for the tap; the next updateDWMQuestState decides again from the quest data
    // whether it shows.
    if (m_spMissionNew) m_spMissionNew->setVisible(false);
}

void UIMain::onBtnDailyEvent() {
    constexpr int kSecondSpecial = 2;
    PopupAttendance::open(kSecondSpecial);
}

// --- Materials and recipes

void UIMain::onBtnMtrlShop() {
    // There is no level check here, nor for the inventory below; both open their window first and
    // then close the menu.
    openPopup(new UIMtrlShop, {.z = Z::panel, .move = tUiMove::fromBelow});
    closeMenu();
}

void UIMain::onBtnInventory(bool secondTab) {
    openPopup(new UIMtrlInventory(secondTab), {.tag = Tag::named, .z = Z::inventory, .move = tUiMove::fromBelow});
    closeMenu();
}

void UIMain::onBtnSpecialRecipe(int scroll) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    // In another player's shop the bench can't be used, and without a map there is no selected
    // piece to look up.
    if (!floor || isVisiting() || !floor->getM_isometricManager()) return;
    const auto* pieces = CFurnitureMng::sharedMng();
    Furniture* piece = pieces->getFurniture(floor->getM_isometricManager()->getM_selectedFurnitureID());
    // The player may have tapped a side piece of a larger bench; the work is kept by its main
    // piece. If that one isn't found, the tapped piece is used and the cast below decides.
    if (piece && !piece->isMainFurniture())
        if (Furniture* main = pieces->getFurniture(piece->getMainFurniture())) piece = main;
    // The cast gives null both for no piece and for furniture of another kind, so one check covers
    // the two.
    auto* bench = dynamic_cast<CFurnitureSpecialRecipe*>(piece);
    if (!bench) return;

    // One button, three meanings: finished work is collected, work in progress is offered for
    // finishing sooner, and a free bench opens its recipes. Any other state does nothing.
    switch (bench->getMakeState()) {
        // Collecting is a request that names the bench by its database key; no window opens for it
        // here.
        case eSP_RCP_FUR_STATE::done: KivoSendDataItem::callOrderCraftCollect(bench->getKeyForDB(), 0); break;
        case eSP_RCP_FUR_STATE::making: {
            const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(bench->getM_type());
            // The last argument tells whether the bench has a cash price above 0; a bench without
            // a data row counts as having none.
            openPopup(new PopupSpRcpQuickMake(bench->getKeyForDB(), bench->getTimeForDB(), bench->getSpRcpId(),
                                              bench->getSpRcpLv(), row && row->priceCash > 0),
                      {.tag = Tag::question});
            break;
        }
        // The scroll position matters in this case alone.
        case eSP_RCP_FUR_STATE::free: UIRecipePannel::openSpecial(bench, scroll); break;
        default: break;
    }
}

void UIMain::onBtnCostume() {
    constexpr int kClothes = 4;
    // Opens the general recipe screen on the clothes page; the tutorial check keeps the player
    // from leaving a lesson this way.
    if (auto* floor = KivoUtility::getGameScenePtr(); floor && !inTutorial())
        floor->onStartRecipe(false, 0, kClothes, false);
}

void UIMain::onBtnCollectItem() {
    if (auto* floor = KivoUtility::getGameScenePtr()) floor->onStartCollect(0);
}

// --- The shop and its people

void UIMain::onBtnCashShop() {
    // The menu closes first and in every case, even when a tutorial then keeps the shop shut.
    closeMenu();
    if (auto* floor = KivoUtility::getGameScenePtr(); floor && !inTutorial()) floor->onStartCashShop();
}

void UIMain::onBtnShopClass() {
    auto* floor = KivoUtility::getGameScenePtr();
    if (!floor || inTutorial()) return;
    // A running tutorial has already ended this without a word; a low level gets a message that
    // names the one needed.
    if (PlayerMoney::sharedData()->getM_level() < ShopClassManager::kFirstLevel)
        return tell(textOf("SHOP_CLASS_LEVEL", ShopClassManager::kFirstLevel));
    floor->onStartShopClass(false);
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->setMainTopNotice(2, -1);
}

void UIMain::onBtnEmployee() {
    // Decides the page: if somebody can be hired at the player's level, the screen opens on
    // hiring, otherwise on the staff already employed.
    const bool canHire = NpcManager::getInstance()->getNpcDataCanHire(PlayerMoney::sharedData()->getM_level(), -1);
    if (auto* floor = KivoUtility::getGameScenePtr())
        floor->onStartEmployee(canHire ? employeesToHire : employeesHired, UIEmployees::kNobody, -1);
    // Runs even if there was no floor to open the screen on.
    closeMenu();
}

void UIMain::onBtnVisitor() {
    if (auto* floor = KivoUtility::getGameScenePtr(); floor && !inTutorial()) floor->onStartPopupRecentVisitor();
}

void UIMain::onBtnNotice() {
    auto* hud = KivoUtility::getGameSceneUI();
    if (!hud || inTutorial()) return;
    // Built only after both checks, since it is handed to the HUD at the end and nothing else here
    // would take it over.
    auto* board = make<GameSceneNotice>(true);
    KivoUtility::MoveUiAnimation(board, tUiMove::fromRight);
    hud->add(board, 3000, Tag::notice);
}

void UIMain::onBtnRanking() {
    // Only raises a request flag in PlayerFriends; no window is opened from here.
    if (!inTutorial()) PlayerFriends::sharedData()->setIsRivalRankRequest(true);
}

// --- Friends, the guild, the web

void UIMain::onBtnPostbox() {
    openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen, .move = tUiMove::fromBelow});
    // Opening the box answers the arrival balloon, so the balloon goes whether it or the button
    // was tapped.
    setPostNewMercenary(false);
}

void UIMain::onBtnGuild() {
    // The switch for the whole feature comes before the level, so a player isn't told to reach a
    // level for something that isn't ready.
    if (!CommonDataManager::getInstance()->getGuild()) return tell(textOf("POPUP_MENT_NOT_READY"));
    if (!isOpenFrom(GuildDataManager::getInstance()->getOpenLevel(), "SCRIPT_GUILD_NEED_LEVEL")) return;
    // Kept in a variable because it is both the window and the owner of the callback that hides
    // the map. That callback is passed as done, so the map can stay in sight while the window
    // slides in.
    auto* guild = new UIGuild;
    // The window covers the map, which is not drawn meanwhile.
    openPopup(guild, {.tag = Tag::guild, .move = tUiMove::fromBelow, .done = {guild, [] {
                                                                                  KivoUtility::showMapLayer(false);
                                                                              }}});
}

void UIMain::onBtnMainEvent() {
    // The live host is a setting of the text table, as the other servers are.
    const char* host = PlayerLogin::sharedData()->isDevServer() ? "QZ_WEB_ROOT" : "QZ_HOST_EVENT";
    // The address is the host from the text table, a fixed path, and the player's id as the query.
    // The text for the host must therefore end without a slash.
    VXRManagerAndroid::getInstance()->openCustomUrl(
        textOf(host) + "/webevent/event.php?user_id=" + std::to_string(PlayerLogin::sharedData()->userID()));
}
