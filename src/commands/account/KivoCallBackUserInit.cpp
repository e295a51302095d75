// The player's shop, as the server tells it when the floor starts.
#include <algorithm>

#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/arena/KivoSendDataArena.h"
#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "commands/dungeons/WorldMapNetworkHelper.h"
#include "commands/farm/KivoSendDataPet.h"
#include "commands/farm/KivoSendDataRider.h"
#include "commands/friends/KivoSendDataCare.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/guild/KivoSendDataGuild.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/market/KivoSendDataMarket.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "commands/quests/KivoSendDataQuest.h"
#include "commands/recipes/KivoCallBackRecipe.h"
#include "commands/recipes/KivoSendDataRecipe.h"
#include "commands/staff/KivoCallBackClerk.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/Lasting.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "data/shop/DailyBonusDataManager.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureData.h"
#include "map/furniture/CFurnitureMng.h"
#include "network/KivoSendData.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/Visit.h"
#include "scene/cPatchManager.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/NoticeDataManager.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/StateManager.h"
#include "state/friends/cFriendManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/orders/FournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/QuestBook.h"
#include "state/shop/AdMobManager.h"
#include "ui/Popups.h"

namespace {

// Return codes with a path of their own in callBackGameInit. Any other code ends in the popup
// about the database.
enum InitResult { kPlayer = 0, kNewPlayer = 5, kMayRejoin = 181, kMayNotJoinYet = 183 };
// Added to the time the server tells: 1000 becomes a charge time of 1600.
constexpr int64_t kArenaPointSeconds = 600;  // until the next one is given
// One below the lowest floor, so isFloor refuses it. It serves as the default where an answer
// lacks a floor, because 0 would mean the ground floor.
constexpr int kNoFloor = kLowestFloor - 1;

// The map is walked by the levels of shop and farm, and has room for no more.
int levelOf(int64_t told) { return static_cast<int>(std::clamp<int64_t>(told, 0, 100)); }

bool isFloor(int floor) { return floor >= kLowestFloor && floor <= kHighestFloor; }

// Places in the list of the player's own values.
enum UserValue {
    // The gaps are places that are not read here. Numbers without a value count on from the one
    // before: kHearts is 11, kStory 13, kArenaPoints 20 and kSweepPoints 23. Inserting a name in
    // the middle shifts those behind it. The row of a shop's owner in callBackFriendInit is read
    // with the same places.
    kUserId, kGold, kCash, kLevel, kExp, kShopLevel = 7, kEpisode = 10, kHearts, kGifts, kStory, kTutorial = 16,
    kActionPoints = 18, kActionPointTime, kArenaPoints, kArenaTime, kHonorMedals,
    kSweepPoints
};

void readUser(Row user) {
    KivoGameData& player = *KivoGameData::sharedData();
    player.setUserID(user.text(kUserId));
    // Filled once and then kept, while the id above follows each init.
    if (player.getM_originalUserID().empty()) player.setM_originalUserID(user.text(kUserId));
    player.setM_level(user.integer(kLevel));
    player.maximumLevel = KivoRuleData::sharedData()->m_max_level;
    player.setGold(user.number(kGold));
    player.setCash(user.integer(kCash));
    player.setEXP(user.number(kExp));
    player.setM_socialHeart(user.integer(kHearts));
    player.setM_npcGift(user.integer(kGifts));
    player.setEpisodeStep(user.integer(kEpisode));
    player.setStoryStep(user.integer(kStory));
    player.setGuideTutorialStep(user.integer(kTutorial));
    player.setM_AP(user.integer(kActionPoints));
    player.setLastApGetTime(user.number(kActionPointTime));
    // Comes after the points and their time are both set; earlier it would run on the values from
    // before this answer.
    player.checkLastGetAPTime();
    player.setArenaActionPoint(user.integer(kArenaPoints));
    player.setArenaApChargeTime(user.number(kArenaTime) + kArenaPointSeconds);
    player.setArenaHonorMedal(user.integer(kHonorMedals));
    // Without the sweep the points keep their former value and the place in the row is not looked
    // at.
    if (CommonDataManager::getInstance()->getUseSweep()) player.setM_SP(user.integer(kSweepPoints));
}

// Quests wait until the day's bonus was offered. He may have had it before the game was started again.
void checkDaysBonus() {
    const int today = KivoGameData::sharedData()->today();
    // A day of 0 means that the date isn't known yet. It is ruled out first, or it would match a
    // stored 0 and the bonus would count as seen.
    if (today != 0 && today == engine::settings::number("DAILY"))
        StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
}

// Used at the login and for each trip to or from a friend's shop, so it sets the floors anew. A
// mapsize of [3, 1] with a mapsize_b of [2] gives floor 0 level 3, floor 1 level 1 and floor -1
// level 2. Where mapsize is missing, the ground floor takes its level from the user's row.
void readFloors(Row data) {
    KivoGameData& player = *KivoGameData::sharedData();
    const Row sizes = data.row("mapsize"), basement = data.row("mapsize_b");
    if (!sizes.isThere()) KivoCallBackUser::openFloor(0, levelOf(data.row("user").number(kShopLevel)));
    // Floors beyond the highest are cut off here, since openFloor itself doesn't check the number
    // it gets.
    for (int floor = 0; floor < std::min(sizes.size(), kHighestFloor + 1); ++floor)
        KivoCallBackUser::openFloor(floor, levelOf(sizes.number(floor)));
    if (basement.size() > 0) KivoCallBackUser::openFloor(-1, levelOf(basement.number(0)));

    const int farm = levelOf(data.number("farmmapsize"));
    player.setM_farmLevel(farm);
    player.setM_farmSize(ShopExtendDataManager::getInstance()->getMapSizeByLevel(farm, 0, CIsometricMap::kFarm));
    CIsometricMap::sharedMap()->setCheckTileFarm(farm);

    // Emptied first, or floors of the shop that was shown before would stay open in this one.
    player.openFloors.clear();
    player.setUserTotFloor(data.row("openmap").isThere() ? data.row("openmap").size() : 1);
    // The order matters: the basement list comes second, so -1 ends up behind the upper floors.
    // callSeverAfterLoadResource looks for it at the end, and callBackGetMapInfo walks the list in
    // this order and takes the last entry for the end of the loading.
    for (const char* list : {"openmap", "openmap_b"})
        for (Row floor : data.row(list))
            if (const int number = floor.asInteger(kNoFloor); isFloor(number))
                player.openFloors.push_back(number);
}

// Asks for each picture of a floor's layout that is missing; `done` is called for each. Answers how many.
void fetchPictures(GameScene& scene, int floor, bool hold, const Callback<>& done) {
    // Works from the layout that is already stored, so the tiles and furniture of the floor have
    // to be set before the call.
    for (const tTILE_INFO& tile : scene.getM_tileData()->tiles(floor))
        CIsometricMap::loadTileResourceDownload(tile.type, hold, done);
    for (const tFURNITURE_DATA& piece : scene.getM_furnitureData()->pieces(floor))
        CIsometricMap::loadFurnitureDownloadResource(
            piece.num, piece.type, CFurnitureData::getImgNum(piece.type), piece.size, hold, done);
}

// The last argument tells the shop's furniture from the farm's; both belong to floor 0. No
// callback is needed for the pictures, because the init handlers move the patch manager on to its
// download step themselves.
void readGroundFloor(GameScene& scene, Row data) {
    scene.getM_tileData()->setTileMap(data.text("tmap"), 0);
    scene.getM_furnitureData()->setFurnitureData(data.text("fmap"), 0, true);
    scene.getM_furnitureData()->setFurnitureData(data.text("farmfmap"), 0, false);
    fetchPictures(scene, 0, true, {});
}

// What each working piece of furniture is at.
void readPieces(Row rows) {
    // Places in a row: the state is at 5, the values begin at 6 and the floor is at 10.
    enum { kKey, kType, kKind, kX, kY, kState, kValues, kFloor = 10 };
    std::vector<SavedPiece>& pieces = CFurnitureMng::sharedMng()->savedPieces();
    // The list belongs to the shop on show, so the pieces of the previous one go first.
    pieces.clear();
    for (Row row : rows) {
        // A row needs at least five entries to reach its y position. A shorter one can't be placed
        // and is dropped, while the rest are still read.
        if (row.size() <= kY) continue;
        SavedPiece piece{
            .type = row.integer(kType), .kind = row.integer(kKind), .x = row.integer(kX), .y = row.integer(kY)};
        piece.key = row.integer(kKey);
        piece.state = row.row(kState).value();
        // Rows come in two lengths. With eleven entries or more, values and floor are read; a
        // shorter row keeps the values a new piece starts with and stands on the ground floor.
        const bool isWhole = row.size() > kFloor;
        for (int i = 0; isWhole && i < static_cast<int>(std::size(piece.values)); ++i)
            piece.values[i] = row.integer(kValues + i);
        piece.floor = isWhole ? row.integer(kFloor) : 0;
        pieces.push_back(std::move(piece));
    }
}

// How far the player has extended his storage and his orders of materials.
void readGrades(Row data) {
    KivoGameData& player = *KivoGameData::sharedData();
    // A missing grade becomes -1, which stays distinct from a real grade of 0.
    const auto integer = [&data](const char* name) { return data.integer(name, -1); };
    player.set_iMtrlOrderGrade(integer("order_grade"));
    player.set_iMtrlOrderBoxCount(integer("order_inven"));
    player.set_iInventoryGrade(integer("inven_grade"));
    player.setEquipInventoryGrade(integer("equipinven_grade"));
}

// What was earned before the game ended the last time, and never reported.
void restoreActivity(Row keys) {
    KivoGameData& player = *KivoGameData::sharedData();
    // Without key, vector and batch number the stored earnings are left alone, and the player
    // keeps what the server told.
    if (keys.size() < 3) return;
    player.cipherKey = keys.text(0);
    player.cipherVector = keys.text(1);
    player.saveActivityBatch = keys.integer(2);
    // Key, vector and batch number are in place before the earnings are read and stored again, so
    // both steps work with the ones from this answer.
    player.pending = KivoGameData::unreportedActivity();
    player.storePendingActivity();
    // Needs readUser to have run, which sets gold and experience to the server's numbers. With 500
    // gold told and 20 unreported the player sees 520; in the other order the 20 would be
    // overwritten.
    if (player.pending.gold > 0) player.addGold(player.pending.gold);
    if (player.pending.exp > 0) player.addEXP(player.pending.exp);
}

// What was sold meanwhile, and how many offers are left today.
void askForStall() {
    // Below the level at which the market opens there is no stall, so no request is made. Every
    // caller relies on this check instead of making its own.
    if (KivoGameData::sharedData()->getM_level() >= MarketItemDataManager::kFirstLevel)
        KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOwnInBackground);
}

void askForGuildAndFriends() {
    // The requests go out one after another without waiting, so no answer here may depend on
    // another having arrived.
    KivoSendDataGuild::callMyGuildInfo({});
    KivoSendDataGuild::callGuildOrderContributeReward();
    KivoSendDataSocial::callFriends(cFriendManager::getInstance()->GetMemberNoList());
    KivoSendDataFourniture::callAllGuildRankings();
    if (CommonDataManager::getInstance()->getUseGuildOrderSheet()) KivoSendDataFourniture::callEventFournitureList();
    KivoSendDataSocial::callVisitFriends();
    KivoSendDataSocial::callRecommenderList();
    KivoSendDataSocial::callInviteRewardLog();
    KivoSendDataMercenary::sendDataMercEventGacha();
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);  // whom he has borrowed, and who has asked
    askForStall();
    KivoSendData::callGetPackageItem(kOpenNothing);
}

// One that was typed in before the player could use it; "A" stands for none, "B" for a used one.
void checkWaitingCoupon() {
    constexpr int kFromLevel = 4;
    const std::string code = engine::settings::text("SERIAL", "A");
    // "A" is also what an empty setting reads as. Below level 4 the code stays stored, and a later
    // init tries it again.
    if (code != "A" && code != "B" && KivoGameData::sharedData()->getM_level() >= kFromLevel)
        KivoSendData::callCheckSerial(code);
}

}  // namespace

// The level is turned into an edge length, used for both directions, so a floor is square. Mind
// the order: this method takes floor and then level, while the calls inside take level and then
// floor.
void KivoCallBackUser::openFloor(int floor, int level) {
    KivoGameData& player = *KivoGameData::sharedData();
    const int size = ShopExtendDataManager::getInstance()->getMapSizeByLevel(level, floor, CIsometricMap::kShop);
    player.setM_shopLevel(level, floor);
    player.setM_shopSizeX(size, floor);
    player.setM_shopSizeY(size, floor);
    CIsometricMap::sharedMap()->setCheckTile(level, floor);
}

void KivoCallBackUser::callBackGameInit(CommonMap reply) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!scene) return;
    // A reply that claims success but has no user id is treated as having no code, so it reaches
    // the default case instead of filling the game with an empty player.
    const bool isEmpty = reply->ok() && reply->data().row("user").text(kUserId).empty();
    switch (isEmpty ? Reply::kNoCode : reply->code()) {
        case kPlayer:
            engine::log(scene->m_isNewUser ? "a new player enters the shop" : "the player enters the shop");
            // Old downloads are dropped before new ones are reserved. Done later, it would also
            // throw out the pictures that the two calls below ask for.
            cPatchManager::getInstance()->removeAllReserveDownload();
            CIsometricMap::defaultResourceDownload();
            callBackGameInitExistUser(reply);
            // Set before the patch manager moves on, so its next step finds the init received.
            scene->setGameState(GameScene::kInitReceived);
            cPatchManager::getInstance()->changeState(ePatchState_Download_SyncData);
            break;
        case kNewPlayer:
            CIsometricMap::defaultResourceDownload();
            scene->setGameState(GameScene::kInitReceived);
            // The new player has no shop to read yet. The flags are set before the download
            // begins, and the character is made later, after which the init is asked for again.
            scene->m_isNewUser = scene->m_playsIntro = true;
            cPatchManager::getInstance()->changeState(ePatchState_Download_NewUser);
            break;
        case kMayRejoin: scene->onStartPopupReJoinUser(); break;
        case kMayNotJoinYet: scene->onStartPopupNoJoinTime(); break;
        // Also reached by a good code without a user.
        default:
            engine::log(MakeStr("callBackGameInit Error Code : %d", reply->code()));
            PopupManager::getInstance()->pushPopupOneButton(PopupManager::kDatabaseError);  // leads to the title
    }
}

void KivoCallBackUser::callBackGameInitExistUser(CommonMap reply) {
    // Not checked again, as callBackGameInit has done so; it must remain the one way in.
    GameScene& scene = *KivoUtility::getGameScenePtr();
    KivoGameData& player = *KivoGameData::sharedData();
    scene.getLayerMap()->setPosition({0, 0});
    const Row data = reply->data();
    player.setSesskey(data.text("sesskey"));
    player.setValueDB(reply->text("db"));
    checkDaysBonus();
    player.CreateGameTimer();
    player.updateIsShowCashBack();
    // The own number means that the player is at home. Without it the number of a shop visited
    // before would remain, and callBackFriendInit compares against it.
    player.visitedFriendNumber = RWSocialUserData::ownMember();

    // The order below has reasons. The level has to be known for the stall and the coupon, the
    // sizes come before the map that is laid out, and the unreported earnings are added on top of
    // the money read here.
    readUser(data.row("user"));
    LevelUpManager::getInstance()->beginAt(player.getM_level());  // he has risen to it before
    readFloors(data);
    CIsometricMap::sharedMap()->MapDataLoad(0);
    readGroundFloor(scene, data);
    readPieces(data.row("fitem"));
    readGrades(data);
    readOffers(data);
    restoreActivity(data.row("sakey"));
    askForGuildAndFriends();
    checkWaitingCoupon();
    VXRManagerAndroid::getInstance()->CheckPayment();
}

// --- On the way to a friend's shop, and home

void KivoCallBackUser::callBackFriendInit(CommonMap reply) {
    // Runs for both directions. On the way out the answer describes the friend's shop, on the way
    // home the player's own, and isVisiting() tells which.
    GameScene* const scene = KivoUtility::getGameScenePtr();
    const Row data = reply->data(), owner = data.row("user");
    if (!scene) return;
    if (!reply->ok() || owner.text(kUserId).empty())
        return PopupManager::getInstance()->pushPopupOneButton(PopupManager::kDatabaseError);
    closeWindowsOfShop();  // on a slow line some open on the way
    forgetShopOnShow();    // and answers come that were asked for there
    KivoGameData& player = *KivoGameData::sharedData();
    scene->getLayerMap()->setPosition({0, 0});
    scene->getLayerMap()->setScale(scene->defaultScale());
    player.setFriendGameID(owner.number(kUserId));
    player.friendLevel = owner.integer(kLevel);
    if (!isVisiting()) {  // his own money does not change while he is away
        const SaveActivity earned = player.pending + player.deferred;  // the server has not heard of it yet
        // The server counts only what was reported. With 1000 gold told, 30 pending and 5 deferred
        // the player has 1035; without the sum his latest earnings would seem lost after a visit.
        // Cash has no such part and is taken as told.
        player.setGold(owner.number(kGold) + earned.gold);
        player.setCash(owner.integer(kCash));
        player.setEXP(owner.number(kExp) + earned.exp);
        player.setM_socialHeart(owner.integer(kHearts));
        VXRManagerAndroid::getInstance()->setGuestBookNew(data.number("gbnew") == 1);
    }
    // These fields may be missing. The check keeps the present value then, where reading them
    // anyway would put a default in its place.
    if (data.row("opendeliveryzone").isThere())
        player.setRecentOpenDeliveryZone(data.integer("opendeliveryzone"));
    if (data.row("remainadcnt").isThere()) player.setM_remainAdCnt(static_cast<unsigned>(data.number("remainadcnt")));
    if (data.row("todaycnt").isThere()) player.todayVisitors = data.integer("todaycnt");

    readPieces(data.row("fitem"));
    readFloors(data);
    readGroundFloor(*scene, data);
    KivoCallBackClerk::processForClerkList(data.row("clerk"));
    // At home the recipes in this answer are passed over.
    if (isVisiting()) KivoCallBackRecipe::processForRecipeList(data.row("recipe"));
    CIsometricMap::sharedMap()->MapDataLoadForVisitFriend(0);
    scene->setGameState(GameScene::kInitReceived);
    cPatchManager::getInstance()->changeState(ePatchState_Download_SyncData);

    // A visit ends here with the friend's window. What follows restores the player's own shop: the
    // main display, the quests, and the lists that may have changed while he was away.
    if (player.visitedFriendNumber != RWSocialUserData::ownMember()) {
        openPopup(new UIFriendShop, {.tag = Tag::named, .z = Z::hud});
        return;
    }
    scene->setGamePopupState(GameScene::kNoPopup);
    if (GameSceneUI* hud = scene->getGameUI()) hud->showMainUI();
    news::tell(FloorsChanged{});  // his own again
    player.setFinishTrainingReward(false);
    KivoSendDataTraining::callDataTrainingOrderList();
    QuestBook::getInstance()->MenuQuestVisible(true);
    KivoSendDataFourniture::callFournitureList(0, -1);
    // Orders and stall are asked for on each return, which is why askForDay may leave them out
    // during a visit.
    askForStall();
}

// --- The shop's pictures are here: now the rest is asked for

namespace {

// What does not change while the player is away from his shop.
void askOnFirstEntry() {
    AdMobManager::getInstance()->adCooltimeCheckStart();
    KivoSendDataUser::callCheckHiddenPkg(0);
    KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    KivoSendDataMercenary::sendDataGachaBoxMetaList();
    QuestBook::getInstance()->request_quest_data();
    KivoSendDataArena::callArenaDeckList();
    KivoSendDataArena::callRivalBattleList();
    KivoSendDataArena::callArenaShopItemBuyRecode();
    KivoSendDataArena::callMyArenaInfo();
    KivoSendDataArena::callPvpList(false, false);
    KivoSendDataArena::callArenaTopRanking();
    KivoSendDataUser::callGetRealTicketData();
    KivoSendDataSocial::callFriendBlockList();
    WorldMapNetworkHelper::requestWorldMapList();
    KivoSendDataEventDungeon::callEventDungeonList();
    KivoSendDataItem::callResearchList();  // or it would boost nothing until the laboratory is opened
}

void askForOwnShop() {
    // Notices already at hand are kept, so returning from a visit doesn't load them again.
    if (NoticeDataManager::getInstance()->getNoticeList().empty()) KivoSendDataUser::callGetNoticeList();
    KivoSendDataCare::callHomeCareList();
    KivoSendDataTraining::callDataTrainingOrderList();
    KivoGameData::sharedData()->setFinishTrainingReward(false);
    KivoSendDataRecipe::callRecipeList();
    KivoSendDataRecipe::callSpecialRecipeList();
    KivoSendDataRecipe::callRewardSetList();
    KivoSendDataRecipe::callCraftRecipeList();
    KivoSendDataRecipe::callCraftSlotState();
    KivoSendDataRecipe::callCraftMakingList();
    KivoSendDataFourniture::callFournitureList(0, -1);
    KivoSendDataItem::callGetInventoryItemList();
    KivoSendDataClerk::callClothesList();
    KivoSendDataMarket::callNpcMarketList(true, false);
    KivoSendDataRider::callRiderInfo();
    KivoSendDataSocial::callGetUserProfile(RWSocialUserData::ownMember(), 1);
    KivoSendDataMercenary::sendDataNpcMercenaryList();
    MercenaryEquipmentDataManager::getInstance()->initEquipmentPartStatusData();
    KivoSendDataPet::callPetList();
    // Below the level that opens the missions the server isn't asked for them.
    if (DWMQuestManager::getInstance()->isOpenLevel()) KivoSendDataQuest::callDWMQuestInfo(0);
    KivoSendDataQuest::callAchievementLog(0);
    if (!QuestBook::getInstance()->isReceived()) askOnFirstEntry();
}

}  // namespace

void KivoCallBackUser::askForDay() {
    // Begins the day locally first; the requests after it then fetch what the server counts by the
    // day.
    DailyBonusDataManager::getInstance()->beginDay();
    KivoSendDataEventDungeon::callEventDungeonList();
    KivoSendDataArena::callArenaShopItemBuyRecode();
    KivoSendDataArena::callMyArenaInfo();
    KivoSendDataUser::callGetRealTicketData();  // some may have ended
    KivoSendDataSocial::callFriends(cFriendManager::getInstance()->GetMemberNoList());
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
    KivoSendDataGuild::callMyGuildInfo({});
    KivoSendDataFourniture::callAllGuildRankings();
    // Of help with orders nobody has asked for any today, nor given any; else he would hear it at home, or at a login.
    FournitureMissionDataManager::getInstance()->setRequestCount(0);
    // The full number of helps is set here without asking the server.
    KivoGameData::sharedData()->set_iFournitureRemainHelp(KivoRuleData::sharedData()->get_iMaxHelpCount());
    FournitureDataManager::getInstance()->forget();  // on Mondays all points begin anew
    AdMobManager::getInstance()->adCooltimeCheckStart();
    // The rest concerns the player's own shop. Away from it nothing is lost, since
    // callBackFriendInit asks for the orders and the stall on the way home.
    if (isVisiting()) return;
    KivoSendDataFourniture::callFournitureList(0, -1);
    askForStall();
}

void KivoCallBackUser::callSeverAfterLoadResource() {
    const KivoGameData& player = *KivoGameData::sharedData();
    if (isVisiting())
        KivoSendDataTraining::callDataTrainingOrderList(player.getFriendGameID());
    else
        askForOwnShop();
    const std::vector<int>& floors = player.openFloors;
    // Starts the chain of floors; the ground floor came with the init. Open floors 0 and 1 begin
    // at 1, and a basement behind them follows through callBackGetMapInfo. With just 0 and -1 the
    // total from openmap is 1, so the second branch starts at the basement. With the ground floor
    // alone nothing is asked.
    if (player.getUserTotFloor() >= 2)
        KivoSendDataUser::callGetMapInfo(1);
    else if (floors.size() == 2 && floors.back() == -1)
        KivoSendDataUser::callGetMapInfo(-1);
    KivoSendDataUser::callGetPushToken(player.userID());
}

// --- The other floors, one after another

void KivoCallBackUser::callBackSetMapInfo(CommonMap reply) {
    const int floor = reply->data().integer("openmap", kNoFloor);
    if (!reply->ok() || !isFloor(floor)) return;
    KivoGameData& player = *KivoGameData::sharedData();
    // An answer that comes twice must not list the floor twice, as the number of floors is taken
    // from the length of this list.
    if (!player.isOpenFloor(floor)) player.openFloors.push_back(floor);
    player.setUserTotFloor(static_cast<int>(player.openFloors.size()));
    // A newly opened floor starts at level 1, and its size is set before its layout is asked for.
    openFloor(floor, 1);
    // A floor added just now is the last in the list, so its answer ends the chain at once.
    KivoSendDataUser::callGetMapInfo(floor);
}

void KivoCallBackUser::callBackGetMapInfo(CommonMap reply) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    // The floor is known from the request, not from the answer, which is why it is checked against
    // the range like a number from outside.
    const int floor = reply->asked().asInteger(kNoFloor);
    // Once the player is leaving, the layout would land in a shop that is about to be replaced, so
    // the answer is dropped and the chain stops.
    if (!reply->ok() || !isFloor(floor) || !scene || scene->isLeavingShop()) return;
    processAfterGetMapInfo(reply->data(), floor);
    const std::vector<int>& floors = KivoGameData::sharedData()->openFloors;
    // Each answer asks for the floor after it, so one request is on its way at a time. For [0, 1,
    // -1] the answer for 1 asks for -1, and the answer for -1 finds itself last and marks the
    // loading as complete.
    if (!floors.empty() && floors.back() == floor) return KivoGameData::sharedData()->setLastFloorCallBack(true);
    const auto next = std::find(floors.begin(), floors.end(), floor);
    // A floor that is no longer in the list ends the chain. The second check guards next[1], which
    // would otherwise read past the end.
    if (next != floors.end() && next + 1 != floors.end()) KivoSendDataUser::callGetMapInfo(next[1]);
}

void KivoCallBackUser::processAfterGetMapInfo(Row data, int floor) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    // The ground floor is left out, because readGroundFloor has filled it from the init.
    if (!scene || floor == 0) return;
    scene->getM_tileData()->setTileMap(data.text("tmap"), floor);
    scene->getM_furnitureData()->setFurnitureData(data.text("fmap"), floor, true);
    const Callback<> arrived{scene, [scene, floor] { scene->checkExtraFloorFurniureLoad(floor); }};
    // Zero while the pictures are being asked for; the real number is set once they have all been
    // requested and can be counted.
    scene->setM_extraFloorDownCnt(0, floor);
    fetchPictures(*scene, floor, false, arrived);
    // Counts by the callback, so the same object must be given to fetchPictures and here. Pictures
    // that are already on the device are not waited for.
    const int missing = cPatchManager::getInstance()->countWaitedFor(arrived);
    scene->setM_extraFloorDownCnt(missing, floor);
    // With nothing missing no download would ever call back, so the check of the finished floor is
    // started by hand.
    if (missing == 0) arrived();
}
