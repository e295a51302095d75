// The screens and popups that the floor opens for others, and the way into decoration mode.
#include "commands/guild/KivoSendDataGuild.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/quests/KivoSendDataQuest.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/effects/BgAniDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "data/levels/ShopClassManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "engine/Settings.h"
#include "engine/Texture.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/people/NpcAI.h"
#include "network/KivoSendData.h"
#include "scene/GameSceneTouch.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/UICollectItem.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupLockNotice.h"
#include "screens/dialogs/PopupLv8Delivery.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIFarmRemainTime.h"
#include "screens/farm/UIPetManagement.h"
#include "screens/farm/UIRiderTask.h"
#include "screens/friends/PopupRecentVisitor.h"
#include "screens/games/CleaningController.h"
#include "screens/games/PopupChooseBreadGame.h"
#include "screens/games/UILoveDegreeGame.h"
#include "screens/growth/PopupMercenaryLevelUp.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/notices/CPannelReview.h"
#include "screens/options/COptionPopup.h"
#include "screens/recipes/UIRecipePannel.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/PopupFournitureRanking.h"
#include "screens/staff/UIEmployees.h"
#include "screens/staff/UIShopClass.h"
#include "screens/staff/UIShopInShop.h"
#include "state/KivoUtilityTime.h"
#include "state/RWSocialUserData.h"
#include "state/guild/GuildDataManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerStock.h"
#include "state/player/PlayerVisit.h"
#include "state/recipes/RecipeInven.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace act = engine::act;

namespace {

// Opens the screens and popups of the shop floor, asks the server for what some of them need, and
// leads into decoration mode. Most openers check first whether the moment allows it, such as
// making mode, a visit, a running tutorial or a copy already open, then build the screen and pass
// it to openPopup with a tag, a z and a slide direction. Cash shop and guild vote send a request
// and go on with its answer. Decoration mode runs through openInteriorMode, which creates
// m_gameDeco, clears the floor and changes m_gameState. releaseDeco drops the deco object and the
// mode flags, so its place in the order matters.
constexpr int kRiderTaskZ = 3;

constexpr int kSystemAlertNotice = 65;  // kinds of other popups
constexpr int kRejoinQuestion = 12, kSystemAlertQuestion = 30;
constexpr int kNoRecipeLock = 3;
constexpr int kSelectedOpacity = 192;

// A full screen that slides in over the shop.
Opening sliding(int tag, tUiMove move) {
    // Tag and direction differ from screen to screen, while the z is the same for each screen
    // opened this way.
    return {.tag = tag, .z = Z::hud, .move = move};
}

// With what lies in the storage, which the server knows: else the player buys what he has already.
void openDecoShop(UIDecoShop* shop) {
    // The shop is on the floor before the request goes out, so it is there when the answer comes.
    openPopup(shop, sliding(Tag::decoShop, tUiMove::fromLeft));
    KivoSendDataItem::callMyShopItem();
}

}  // namespace

// --- Recipes and people

void GameScene::onStartRecipeCreate(CFurnitureMake* piece, int kind) {
    // No piece means nothing to bake on, so the call is dropped. Without a recipe of this kind the
    // player gets the lock notice instead of an empty book.
    if (!piece) return;
    if (!RecipeInven::getInstance()->hasRecipeOfKind(kind)) return onPopupLockNotice(kNoRecipeLock, kind);
    auto* book = new UIRecipePannel(piece, kind);
    openPopup(book, {.tag = Node::kNoTag, .z = Z::panel, .move = tUiMove::fromRight});
    // The tutorial starts through a timer of the book with no delay, after the book has been
    // handed to openPopup, and not from inside this call.
    book->once(0, {book, &UIRecipePannel::initGuideTutorial});
}

void GameScene::onStartRecipe(bool scroll, int recipe, int kind, bool last) {
    // Making mode blocks this book, like several other screens here.
    if (m_isMakingMode) return;
    auto* book = new UIRecipePannel;
    // Kind 0 leaves the book on the tab it starts with.
    if (kind != 0) book->setTopTab(kind);
    // With last set, the book aims at the final entry in the list of that kind. An empty list is
    // skipped, since back() on it would be undefined.
    if (const auto ofKind = RecipeManager::getInstance()->getListByKind(kind); last && !ofKind.empty())
        book->setTargetRecipe(ofKind.back()->recipeNum);
    // The recipe argument counts only when scroll is true.
    if (scroll) book->setScrollPosition(recipe);
    openPopup(book, sliding(Node::kNoTag, tUiMove::fromRight));
    book->once(0, {book, &UIRecipePannel::initGuideTutorial});
}

void GameScene::onStartEmployee(int filter, int npcId, int furnitureKey) {
    if (m_isMakingMode) return;
    auto* screen = new UIEmployees(filter, npcId, furnitureKey);
    openPopup(screen, sliding(Tag::employees, tUiMove::fromLeft));
    screen->once(0, {screen, &UIEmployees::initGuideTutorial});
}

// Some of the guests are critics who don't say so.
void GameScene::onStartAskAdvice(GCharacter* guest) {
    constexpr int kCritics = 20;  // percent
    // A value below 20 makes the guest a critic. During a tutorial the first test fails, so the
    // bread game is chosen without a draw.
    if (!GuideTutorialManager::getInstance()->getIsRun() && randomPercent() < kCritics) {
        // The game state changes only if the popup did open. A critic whose popup does not open is
        // not replaced by the bread game.
        if (PopupCriticCommentGame::open(guest)) setGamePopupState(Tag::critic);
    } else if (PopupChooseBreadGame::open(guest)) {
        setGamePopupState(Tag::advice);
    }
}

void GameScene::onStartAskLoveDegree(ClerkData* clerk) {
    UILoveDegreeGame::open(clerk);
}

void GameScene::onStartFournitureByNPC(GCharacter* messenger) {
    // The HUD opens the order screen as if its button had been pressed. Without a HUD that part is
    // skipped, but the messenger still gets his answer.
    if (UIMain* hud = m_gameUI->getUIMain()) hud->onBtnFourniture();
    if (messenger) messenger->ai()->m_touchState = NpcAI::kGoodAnswer;
}

void GameScene::onStartFournitureRanking() {
    // The tag doubles as the guard against a second copy.
    if (!child(Tag::orderRanking))
        openPopup(new PopupFournitureRanking(false), {.tag = Tag::orderRanking, .z = Z::hud});
}

void GameScene::onStartRiderTask(int type, int value) {
    openPopup(new UIRiderTask(type, value), {.tag = Tag::riderTask, .z = kRiderTaskZ, .move = tUiMove::fromRight});
}

// --- The shop

void GameScene::onStartShopClass(bool flag) {
    const int level = PlayerMoney::sharedData()->getM_level();
    // The level must have reached the first one with a class and must also have a row in the
    // table; otherwise nothing opens.
    if (level < ShopClassManager::kFirstLevel || !ShopClassManager::getInstance()->getItemByLevel(level)) return;
    auto* screen = new UIShopClass(flag);
    // The stars are filled in before the screen slides in.
    screen->setStar();
    openPopup(screen, sliding(Tag::shopClass, tUiMove::fromBelow));
}

UIDecoShop* GameScene::onStartDecoShop(int tab) {
    // On a visit a shop that is already open is returned as it is, without changing to the
    // requested tab. At home this call builds a new one.
    if (auto* open = isVisiting() ? findOnFloor<UIDecoShop>() : nullptr) return open;
    // Material set aside earlier is cleared for each kind, so that the new shop starts with
    // nothing reserved.
    for (int kind = 0; kind < kMaterialKinds; ++kind) PlayerStock::sharedData()->setM_MTRLreserve(kind, 0);
    auto* shop = new UIDecoShop;
    shop->onInit(tab);
    openDecoShop(shop);
    shop->once(0, {shop, &UIDecoShop::initGuideTutorial});
    return shop;
}

void GameScene::onStartDecoShop(int furnitureKind, int furniture) {
    // Interior mode comes first, so the floor is already cleared when the shop slides in. If the
    // mode is on already, this changes nothing. Unlike the overload with a tab, this one leaves
    // the reserved material alone and starts no tutorial.
    openInteriorMode();
    auto* shop = new UIDecoShop;
    shop->onInitByFurnitureKind(furnitureKind, furniture);
    openDecoShop(shop);
}

void GameScene::bgAniTouched(int action) {
    if (isVisiting()) return;
    constexpr int kLevelLimit = 1;
    // The row for this action decides what the touch does. With a deleteLevel of 8, a player of
    // level 7 sees the level popup and one of level 8 gets the decoration shop. An action without
    // a row leads to the shop as well.
    const BgAniData* data = BgAniDataManager::getInstance()->find(&BgAniData::action, action);
    if (data && PlayerMoney::sharedData()->getM_level() < data->deleteLevel)
        onStartLv8DeliveryPopup(data->deleteLevel, kLevelLimit, 0);
    else
        onStartDecoShop(kindBoat, 0);
}

void GameScene::onStartShopInShop(CFurnitureSIS* piece) {
    openPopup(new UIShopInShop(piece), {.tag = Tag::shopInShop, .z = Z::hud});
}

void GameScene::onStartCollect(int index) {
    openPopup(new UICollectItem(index), sliding(Tag::named, tUiMove::fromRight));
}

void GameScene::onStartOption() {
    if (!m_isMakingMode) COptionPopup::open();
}

void GameScene::onStartPopupRecentVisitor() {
    if (!m_isMakingMode) openPopup(new PopupRecentVisitor, {.tag = Tag::visitors, .z = Z::hud});
}

// --- Gold and cash. The shop opens with the server's answer.

void GameScene::onStartCashShop() {
    if (!m_isMakingMode) KivoSendData::callGetPackageItem(kOpenCashShop);
}

void GameScene::onStartAddCashGold(int tab) {
    constexpr int kFirstClosedTab = 11, kLastClosedTab = 13;
    // An open shop only changes its tab and no request is sent.
    if (auto* shop = findOnFloor<CPannelAddCashGoldNew>()) return shop->selectTab(tab);
    // Tabs 11 to 13 can be reached only in a shop that is open already: tab 12 does nothing here,
    // while tab 10 sends the request.
    if (tab < kFirstClosedTab || tab > kLastClosedTab) KivoSendData::callGetPackageItem(kOpenCashShop, tab);
}

void GameScene::openPackageShopFocusItem(int item) {
    constexpr int kTab = 4;
    // The item is noted before the request, so that it is known by the time the answer arrives.
    PackageItemDataManager::getInstance()->setFindPackageItemId(item);
    KivoSendData::callGetPackageItem(kOpenPackage, kTab);
}

// --- Notices

void GameScene::onStartMonthlyPopup(int kind) { openPopup(new PopupXmlOneButton(kind)); }

void GameScene::onPopupWarning(int warning) {
    // Warnings are dropped in making mode, not kept for later.
    if (!m_isMakingMode) openPopup(new PopupXmlOneButton(warning));
}

void GameScene::openSerialRewardPopup() { openPopup(new PopupXmlOneButton(PopupXmlOneButton::kSerialReward)); }

void GameScene::onPopupLockNotice(int kind, int value) { openPopup(new PopupLockNotice(kind, value)); }

void GameScene::onStartLv8DeliveryPopup(int level, int limitKind, int value) {
    // Stays silent while the post box or another popup of this class is open, and while a tutorial
    // runs or blocks. The call is lost then, so the player has to touch again.
    if (child(Tag::postBox) || findOnFloor<PopupLv8Delivery>() ||
        GuideTutorialManager::getInstance()->getIsRun() || PlayerNotes::sharedData()->getGuideTutorialBlock())
        return;
    openPopup(new PopupLv8Delivery(level, limitKind, value));
}

void GameScene::onStartPopupReJoinUser() {
    openPopup(new PopupXmlTwoButton(kRejoinQuestion), {.tag = Tag::question, .z = Z::screen});
    // The HUD is told that a notice about rejoining is open; onStartPopupNoJoinTime sets the same
    // mark.
    m_gameUI->setRejoinNoticeOpen(true);
}

void GameScene::onStartPopupNoJoinTime() {
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kNoJoinYet), {.z = Z::screen});
    m_gameUI->setRejoinNoticeOpen(true);
}

void GameScene::onStartReviewPromotion() { openPopup(new CPannelReview, {.tag = Tag::review}); }

void GameScene::onStarMercLevelUpPopup() {
    const PlayerNotes& player = *PlayerNotes::sharedData();
    // The notes hold index, level and experience behind separate getters, so they are gathered
    // into one entry per mercenary, in the same order.
    std::vector<MercenaryLevelUp> levels;
    for (int i = 0; i < player.getMercLevelupDataSize(); ++i)
        levels.push_back(
            {player.getMercLevelupData_Index(i), player.getMercLevelupData_Level(i), player.getMercLevelupData_Exp(i)});
    // Nothing to show, or a popup already open, ends the call. The notes themselves are not
    // cleared here.
    if (levels.empty() || findOnFloor<PopupMercenaryLevelUp>()) return;
    openPopup(new PopupMercenaryLevelUp(levels), {.tag = Tag::mercenaryUp, .z = Z::screen});
}

// --- The guild votes whether it closes

void GameScene::checkVote() {
    const auto* guild = GuildDataManager::getInstance();
    // The state of the vote is fetched only while a vote runs and IsVote is still false. The popup
    // follows in receiveVoteState, once the answer is there.
    if (guild->IsVoting() && !guild->IsVote())
        KivoSendDataGuild::callGuildVoteResult(guild->getMyGuildId(), {this, &GameScene::receiveVoteState});
}

void GameScene::receiveVoteState() {
    const auto* guild = GuildDataManager::getInstance();
    // Builds what a button does. The guild's id is copied when the popup is built, so a press
    // votes for the guild that was shown, even if the data changes meanwhile. The flag means
    // against: the yes button passes false and the no button true.
    const auto vote = [this, id = guild->getMyGuildId()](bool against) {
        return CommonAlertPopup::Pressed{this, [id, against] { KivoSendDataGuild::callGuildVote(id, against); }};
    };
    CommonAlertPopup* alert =
        CommonAlertPopup::create()
            ->setPositiveButton(vote(false), textOf("UIGUILDUSERLIST_DISMISSION_VOTE_BTN_YES"))
            ->setNegativeButton(vote(true), textOf("UIGUILDUSERLIST_DISMISSION_VOTE_BTN_NO"))
            ->show(this, Z::top);
    const Color red{192, 0, 0, 255};
    // The first value of the pair is the count of yes, the second that of no. Both are read once,
    // so the popup does not follow later votes.
    const auto [yes, no] = guild->vote;
    // The texts and the picture are added to the alert and not to the scene, so they go when it
    // goes.
    addText(alert, MakeStr("[ %s ]", guild->getMyGuildName()), halved(349.5, 387), {.size = 15});
    addText(alert, textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_NOTICE"), halved(349.5, 325), {.size = 15});
    addText(alert, textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_NOTICE2"), halved(349.5, 295), {.size = 15});
    addPicture(alert, "UI_Resources_Q/Image_Guild/vote/bg_vote_status", halved(351, 239));
    addText(alert, MakeStr("[%s]", textOf("GUILDUSERINFOLAYER_VOTESTATE_BTN")), halved(236.5, 239), {.size = 11});
    addText(alert, textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_YES"), halved(347, 239), {.size = 11});
    addText(alert, std::to_string(yes), halved(405, 239), {.size = 11, .color = red});
    addText(alert, textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_NO"), halved(462, 239), {.size = 11});
    addText(alert, std::to_string(no), halved(524, 239), {.size = 11, .color = red});
}

// --- The player's photo

void GameScene::PhotoAddCheck() {
    const PlayerGuests& player = *PlayerGuests::sharedData();
    // During a level-up, or before the training reward is finished, nothing moves on, so the
    // question is put off and not lost.
    if (LevelUpManager::getInstance()->getM_bLevelUp() || !player.getFinishTrainingReward()) return;
    // Takes one step for each call. The first reads the saved flag and settles on kSaved or
    // kMayAsk, and a later one asks. After kSaved or kAsked further calls do nothing, so the
    // player is asked at most once for as long as this scene keeps its state.
    if (m_photoPrompt == kNotDecided) {
        m_photoPrompt = engine::settings::flag("MY_PHOTO_SAVE") ? kSaved : kMayAsk;
    } else if (m_photoPrompt == kMayAsk) {
        // Marked as asked before the intro is tested, so with the intro playing the question is
        // passed over for good in this scene.
        m_photoPrompt = kAsked;
        if (!m_playsIntro) openPopup(new PopupXmlOneButton(PopupXmlOneButton::kAddPhoto));
    }
}

// The setting is flushed at once so that it outlasts the program, and the state is changed too,
// which stops PhotoAddCheck in the running scene.
void GameScene::SavePhotoState() {
    engine::settings::set("MY_PHOTO_SAVE", true);
    engine::settings::flush();
    m_photoPrompt = kSaved;
}

void GameScene::onStartRecommender() {
    constexpr int kPhotoSize = 100;
    const int64_t member = RWSocialUserData::ownMember();
    // Starts fetching the photo ahead of time; its path is looked up in the delayed step below.
    UserPhotoManager::getInstance()->getUserPhoto(member, kPhotoSize, true);
    // The step runs later, so it asks again whether the player is on a visit by then. If there is
    // still no path, nothing is sent and there is no second attempt. The member is copied, because
    // the local variable is gone when the step runs.
    once(3, {this, [member] {
                 const std::string photo = UserPhotoManager::getInstance()->getPhotoPath(member);
                 if (!isVisiting() && !photo.empty()) KivoUtility::userPhotoSendSocial(photo, true);
             }}, "photo");
    // Happens right away, without waiting for the photo.
    if (m_cleaningController) m_cleaningController->startCleaningModeAtGamePlaying();
}

// --- A cloud that passes

void GameScene::onStartSignEffect() {
    // One cloud at a time. After its passage the cloud has left its parent but is still held here,
    // so the parent and not the pointer tells whether it is on its way.
    if (m_signEffect && m_signEffect->parent()) return;
    m_signEffect = addStrip(this, "UI_Resources/Image_Share_Sub/gloom_ani", {.columns = 6, .seconds = 0.1f},
                            points(-50, 254));
    if (!m_signEffect) return;
    m_signEffect->setAnchor({0, 0});
    m_signEffect->setZ(Z::popup);
    // It moves 530 to the right and then removes itself, which clears the way for the next call.
    m_signEffect->run(act::sequence({act::moveBy(4, {530, 0}), act::removeSelf()}));
}

// --- What the operators announce

void GameScene::setEventSystemAlert(const std::string& title, const std::string& text, const std::string& more,
                                    int kind) {
    constexpr int kHour = 3600, kDay = 24, kQuietHours = 6;
    // Without a saved date the quiet time does not apply and the notice is taken.
    const std::string seen = engine::settings::text("EventSystemNoticeDate");
    if (!seen.empty()) {
        // The interval comes in seconds and is brought down to hours. After 7200 seconds the
        // result is 2 and the notice is held back; after 25200 it is 7 and the notice goes
        // through.
        const int hours =
            KivoUtility::calcDateTimeInterval(seen, PlayerClock::sharedData()->getM_todayDate()) / kHour % kDay;
        // Both ends count, so 0 and 6 are still quiet. Only the pending mark is cleared; the title
        // and text of an earlier notice stay.
        if (hours >= 0 && hours <= kQuietHours) {
            m_alert.isPending = false;
            return;
        }
    }
    // The whole record is replaced. isShown is not named here, so it falls back to its default and
    // does not carry over from the notice before.
    m_alert = {.title = title, .text = text, .more = more, .kind = kind, .isPending = true};
}

void GameScene::showEventSystemAlert() {
    // Marked as shown before the kind is looked at, so a kind other than 0 to 3 opens nothing but
    // still counts as shown.
    m_alert.isShown = true;
    // Kinds 1 and 3 ask a question with two buttons; 0 and 2 are plain notices and go through the
    // popup manager's queue.
    if (m_alert.kind == 1 || m_alert.kind == 3)
        openPopup(new PopupTwoButton(kSystemAlertQuestion), {.tag = Tag::question, .z = Z::screen});
    else if (m_alert.kind == 0 || m_alert.kind == 2)
        PopupManager::getInstance()->pushPopupOneButton(kSystemAlertNotice);
}

// --- After a popup that covered the map

void GameScene::mapShownAgain() {
    // The game UI may not exist yet, and neither may its HUD; both cases skip the guide story and
    // still reach the log below.
    UIMain* hud = m_gameUI ? m_gameUI->getUIMain() : nullptr;
    if (hud && !GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kBattleZone)) hud->initGuideStory(0);
    // The log is requested separately only when the common data says that it is not in use there.
    if (!CommonDataManager::getInstance()->getUseAchievementLogInSdata()) KivoSendDataQuest::callAchievementLog(0);
}

// --- Decoration mode

void GameScene::initDeco() {
    // While the shop is being played, an object still held here is a leftover and must go. In
    // decoration mode it is the one in use and is kept by the next line.
    if (m_gameDeco && m_gameState == kPlaying) releaseDeco();  // of a visit whose last save is not answered yet
    if (m_gameDeco) return;
    m_gameDeco = Ptr<GameSceneDeco>::adopt(new GameSceneDeco);
    // After a failed init the pointer is null again, which is how openInteriorMode and
    // startRelocateMode learn of it.
    if (!m_gameDeco->init()) m_gameDeco = nullptr;
}

void GameScene::releaseDeco() {
    // Dropping the object and clearing both mode flags belong together, because openInteriorMode
    // trusts the flag and would return early if it stayed set. m_gameState is not changed here.
    m_gameDeco = nullptr;
    PlayerNotes::sharedData()->decoPlacement = false;
    m_isInteriorMode = m_isRelocateMode = false;
}

void GameScene::openInteriorMode() {
    initDeco();
    // The flag is read and set in one step, so a second call stops before it clears the floor
    // again. Without a deco object the flag is not touched at all.
    if (!m_gameDeco || std::exchange(m_isInteriorMode, true)) return;
    // What lies on tables and pickups and hangs over furniture goes first, before the pieces are
    // put in order.
    DeleteObjectOnTheTable();
    DeleteObjectOnThePickup();
    DeleteAllFurnitureBubble();
    PlayerNotes::sharedData()->delFarmDragObject(2);
    closeFarmRemainTime();
    auto* furniture = CFurnitureMng::sharedMng();
    furniture->arrangeAllChairFurniture();
    furniture->arrangeAllTableFurniture();
    furniture->initAllCounterWaitingGuest();
    furniture->initAllHarvestFurState();
    // The timer is stopped before the characters go; deleteAllPlayer clears the balloons by force
    // itself.
    stopTimer({this, &GameScene::DeleteStateBalloon});
    deleteAllPlayer();
    m_gameUI->hideMainUI();
    // From here on initDeco keeps the deco object instead of treating it as a leftover.
    m_gameState = kDecorating;
    // Goes to the controller directly and not through finishCleaning, so m_isCleaning keeps its
    // value.
    if (m_cleaningController) m_cleaningController->finishCleaningMode();
    furniture->setFurnituresAni(false);
    furniture->hideSignTileAll();
}

void GameScene::onStartDecoMode() {
    // With -1 no piece is selected from before.
    m_isometricManager->setM_selectedFurnitureID(-1);
    // As keep is set, no touch is passed on and the point is a mere filler.
    startRelocateMode({0, 0}, true);
    m_gameSceneTouch->resetRelocateModeValue();
}

void GameScene::startRelocateMode(Point at, int keep) {
    // Must come before the flag is set. Otherwise initDeco could find an old object while still in
    // play, release it, and clear m_isRelocateMode along with it.
    if (m_gameState == kPlaying) releaseDeco();
    m_isRelocateMode = true;
    openInteriorMode();
    if (!m_gameDeco) return;
    m_isometricManager->setSelectedFurnitureOpacity(kSelectedOpacity);
    // The touch that started the mode is handed on, so that the same press can already act on a
    // piece; with keep set it is left out.
    if (!keep) m_gameDeco->touchBegan(at);
}
