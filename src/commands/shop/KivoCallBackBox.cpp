/*
 * Takes in the two answers about lucky boxes. The log answer replaces the purchase counts in
 * LuckyBoxDataManager and brings up the window; a purchase answer books what was won and moves the
 * count of its box on by one. The bonus is therefore recognised from the kept counts, without
 * asking for the log again.
 */
#include "commands/shop/KivoCallBackBox.h"

#include "commands/Gains.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/shop/KivoSendDataBox.h"
#include "core/News.h"
#include "data/shop/BoxItemsDataManager.h"
#include "screens/shop/UILuckyBox.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/PostDataManager.h"
#include "state/shop/LuckyBoxDataManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"

void KivoCallBackBox::callBackLuckyBoxLog(CommonMap reply) {
    if (!reply->ok()) return;
    auto* boxes = LuckyBoxDataManager::getInstance();
    boxes->clearBoxBuyLog();
    for (Row row : reply->data()) boxes->setBoxBuyLog(row.integer(0), row.integer(1));
    if (!findOnFloor<UILuckyBox>())
        openPopup(new UILuckyBox, {.tag = Tag::luckyBox, .z = Z::hud, .move = tUiMove::fromLeft});
}

void KivoCallBackBox::callBackLuckyBoxBuy(CommonMap reply) {
    constexpr int kFurniture = 15, kMostCounted = 50;
    if (!reply->ok()) return;
    const auto won = takeRewards(reply->data());
    LuckyBoxWon news{.box = reply->asked().integer(0)};
    if (!won.empty()) {
        news.kind = won.back().type, news.value = won.back().value;
        // The news carries the last reward of the answer, with its count read from the third
        // place.
        news.count = reply->data().row(reply->data().size() - 1).integer(2, 1);
    }
    if (news.kind == kFurniture) FurnitureInven::getInstance()->addAmount(news.value);
    if (news.kind == static_cast<int>(BoxItemType::mercenary)) KivoSendDataMercenary::sendDataMercenaryInvenList(-1);

    auto* boxes = LuckyBoxDataManager::getInstance();
    const int before = boxes->getBoxBuyLog(news.box);
    // This looks at the count before the purchase: one step left then means that this purchase
    // reaches the bonus.
    if (boxes->getRemainReward(before) == 1) PostDataManager::getInstance()->letterCame();  // the bonus
    // The count wraps at 50, so a box at 49 goes back to 0.
    boxes->setBoxBuyLog(news.box, (before + 1) % kMostCounted);
    news::tell(news);
    if (reply->asked().number(1) == KivoSendDataBox::kRefreshesTickets) KivoSendDataUser::callGetRealTicketData();
}
