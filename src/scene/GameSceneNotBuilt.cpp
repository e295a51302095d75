// What of the shop floor is still to come.


#include "scene/GameScene.h"
#include "scene/GameSceneUI.h"
#include "scene/GameSceneTouch.h"
#include "scene/CStateBalloon.h"

void GameScene::riderCreate() NOT_BUILT();
void GameScene::chainclerkCreate() NOT_BUILT();
void GameScene::CreatePet() NOT_BUILT();
void GameScene::HatchPet() NOT_BUILT();
void GameScene::onTouchPet() NOT_BUILT();
void GameScene::crafterCreate() NOT_BUILT();
void GameScene::AddPasserByRide() NOT_BUILT();
void GameScene::checkShowNoticeNPC() NOT_BUILT();
// The result is null, so a caller has to test it before placing or keeping the bicycle.
GCharacter* GameScene::addBicycle(int ignored, int kind, int x, int y) NOT_BUILT(nullptr);
void GameScene::deleteBicycle(GCharacter* bicycle) NOT_BUILT();
void GameScene::openBakingSelectBubble(FurnitureFuncMake* piece) NOT_BUILT();
void GameScene::initDeco() NOT_BUILT();
void GameScene::releaseDeco() NOT_BUILT();
void GameScene::openInteriorMode() NOT_BUILT();
void GameScene::onStartDecoMode() NOT_BUILT();
void GameScene::startRelocateMode(Point at, int keep) NOT_BUILT();
void GameScene::onStartRecipeCreate(CFurnitureMake* piece, int kind) NOT_BUILT();
void GameScene::onStartRecipe(bool scroll, int recipe, int kind, bool last) NOT_BUILT();
void GameScene::onStartShopClass(bool flag) NOT_BUILT();
// Two overloads share this name and are told apart by the number of arguments. The one with a
// single tab returns the shop, here null; the one with a furniture kind and a value returns
// nothing.
UIDecoShop* GameScene::onStartDecoShop(int tab) NOT_BUILT(nullptr);
void GameScene::onStartDecoShop(int furnitureKind, int value) NOT_BUILT();
void GameScene::onStartShopInShop(CFurnitureSIS* piece) NOT_BUILT();
void GameScene::onStartEmployee(int filter, int npcId, int furnitureKey) NOT_BUILT();
void GameScene::onStartOption() NOT_BUILT();
void GameScene::onStartAskAdvice(GCharacter* guest) NOT_BUILT();
void GameScene::onStartAskLoveDegree(ClerkData* clerk) NOT_BUILT();
void GameScene::onStartFournitureByNPC(GCharacter* messenger) NOT_BUILT();
void GameScene::onStartFournitureRanking() NOT_BUILT();
void GameScene::onStartCollect(int index) NOT_BUILT();
void GameScene::onStartPopupRecentVisitor() NOT_BUILT();
void GameScene::onStartRiderTask(int type, int value) NOT_BUILT();
void GameScene::onStartCashShop() NOT_BUILT();
void GameScene::onStartAddCashGold(int tab) NOT_BUILT();
void GameScene::openPackageShopFocusItem(int item) NOT_BUILT();
void GameScene::onStartMonthlyPopup(int kind) NOT_BUILT();
void GameScene::onPopupWarning(int warning) NOT_BUILT();
void GameScene::openSerialRewardPopup() NOT_BUILT();
void GameScene::onPopupLockNotice(int kind, int value) NOT_BUILT();
void GameScene::onStartLv8DeliveryPopup(int level, int limitKind, int value) NOT_BUILT();
void GameScene::onStartPopupReJoinUser() NOT_BUILT();
void GameScene::onStartPopupNoJoinTime() NOT_BUILT();
void GameScene::onStartReviewPromotion() NOT_BUILT();
void GameScene::onStarMercLevelUpPopup() NOT_BUILT();
void GameScene::onStartRecommender() NOT_BUILT();
void GameScene::checkVote() NOT_BUILT();
void GameScene::PhotoAddCheck() NOT_BUILT();
void GameScene::SavePhotoState() NOT_BUILT();
void GameScene::onStartSignEffect() NOT_BUILT();
void GameScene::setEventSystemAlert(const std::string& title, const std::string& text, const std::string& more, int kind) NOT_BUILT();
void GameScene::showEventSystemAlert() NOT_BUILT();
void GameSceneUI::setHiddenPkgIcon() NOT_BUILT();
void GameSceneTouch::touchBeganGameTouch(Point at) NOT_BUILT();
// False is the answer for a touch that was not used up here.
bool GameSceneTouch::touchEndedGameTouch(Point at) NOT_BUILT(false);
void GameSceneTouch::resetRelocateModeValue() NOT_BUILT();
// This and the next member answer false, so code that asks them first takes the path for touches
// that are not enabled.
bool GameSceneTouch::isEnableTouchCare() const NOT_BUILT(false);
bool GameSceneTouch::isEnableTouchFurniture() const NOT_BUILT(false);
// The empty braces make a value-initialised Rect, because a Rect has no null to return.
Rect GameSceneTouch::boxOf(GCharacter& character) const NOT_BUILT({});
// The answer is false whichever character is passed, null included, as the pointer is not looked
// at.
bool GameSceneTouch::onTouchCharacter(GCharacter* character) NOT_BUILT(false);
void GameSceneTouch::onTouchFurnitureStand() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureBaking() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureSofa() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureTable() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureSis() NOT_BUILT();
void GameSceneTouch::onTouchFurniturePlayZone() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureFire() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureTrain() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureOrderBoard() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureField() NOT_BUILT();
void GameSceneTouch::onTouchFurnitureCounter() NOT_BUILT();
bool GameSceneTouch::touchFriendCare() NOT_BUILT(false);
// Belongs to GameScene again, although it follows the touch members.
void GameScene::bgAniTouched(int action) NOT_BUILT();
