#include "screens/decoration/GameSceneDecoPopup.h"

#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerTables.h"
#include "ui/Popups.h"
#include "ui/tutorial/GuideTutorialManager.h"

int64_t GameSceneDecoPopup::priceOf(GameSceneDeco& deco) {
    const DecoItem& item = deco.m_item;
    if (item.gold < 1 && item.heart > 0)
        return int64_t{item.heart} * deco.getM_decoProcess().countOf(deco.m_popupAction);
    if (GameSceneDeco::tutorialStep() != 0) return 0;
    const int price = item.gold >= 1 ? item.gold : item.cash;
    if (deco.m_popupAction != GameSceneDeco::kSell)
        return int64_t{price} * deco.getM_decoProcess().countOf(deco.m_popupAction);
    if (item.gold >= 1) return price / 10;
    return static_cast<int64_t>(
        price * static_cast<double>(PlayerTables::getExchangeRate(PlayerMoney::sharedData()->getM_level())) / 10);
}

void GameSceneDecoPopup::open(GameSceneDeco& deco) {
    // Kinds of question: by what is paid with, for one and for a whole floor; and one for sales.
    enum { kCash = 5, kGold = 6, kHearts = 7, kWholeFloor = 3, kSale = 11 };
    const DecoItem& item = deco.m_item;
    const bool hearts = item.gold < 1 && item.heart > 0;
    int kind = item.gold >= 1 ? kGold : hearts ? kHearts : kCash;
    if (deco.m_popupAction == GameSceneDeco::kBuyWholeFloor) kind += kWholeFloor;
    if (deco.m_popupAction == GameSceneDeco::kSell && !hearts) kind = kSale;

    auto* question = openPopup(new PopupTwoButton(kind), {.tag = Tag::question, .z = Z::screen});
    question->initItemBuyWithID(item.image, priceOf(deco), item.frames, item.frameTime, hearts ? -1 : item.infoKind);
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->setObject(
        GuideTutorial::StandStep::confirmPurchase,
        {GuideTutorial::boxOf(question->yesButton()), {question, [question] { question->answered(true); }}});
    tutorial->resume();
}

void GameSceneDecoPopup::processTouchPopupBuySell(bool cancelled) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Ptr<GameSceneDeco> deco = floor ? floor->getM_gameDeco() : nullptr;
    if (!deco || deco->m_popupState != GameSceneDeco::kConfirms) return;
    deco->m_popupState = GameSceneDeco::kNone;
    if (!cancelled) deco->getM_decoProcess().processPopupSelectYes();
}
