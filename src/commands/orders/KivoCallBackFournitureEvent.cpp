// The orders of events. Each answer brings all pages.
#include <optional>

#include "commands/Gains.h"
#include "commands/KivoCallBack.h"
#include "commands/orders/KivoCallBackFourniture.h"
#include "core/News.h"
#include "data/shop/BoxItemsDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/orders/EventFournitureDataManager.h"

namespace {

EventFournitureMissionData missionOf(Row row) {
    // Place 0 of the row is skipped.
    enum { kKind = 1, kItem, kCount, kDone, kExtra1, kExtra2, kPrice };
    return {.kind = row.integer(kKind),
            .itemId = row.integer(kItem),
            .count = row.integer(kCount),
            .done = row.number(kDone) == 1,
            .extra1 = row.integer(kExtra1),
            .extra2 = row.integer(kExtra2),
            .price = row.integer(kPrice)};
}

// An empty list changes nothing.
void takePages(Row rows) {
    enum { kId, kState, kMissions, kGold, kExp, kBoxes, kEnd, kType, kStory };
    std::vector<EventFourniturePageData> pages;
    for (Row row : rows) {
        EventFourniturePageData& page = pages.emplace_back();
        // The position is the page's index in this answer, counted from 0. positionOf() in
        // KivoSendDataFourniture.cpp later looks it up by the page's id.
        page.position = static_cast<int>(pages.size()) - 1;
        page.pageId = row.integer(kId);
        page.state = row.integer(kState);
        for (Row mission : row.row(kMissions)) page.missions.push_back(missionOf(mission));
        page.rewardGold = row.integer(kGold);
        page.rewardExp = row.integer(kExp);
        // Boxes 3 and 12 make "_3_12"; no boxes leave the suffix empty.
        for (Row box : row.row(kBoxes)) page.boxIconSuffix += "_" + std::to_string(box.asNumber());
        page.endTime = row.number(kEnd);
        page.pageType = row.integer(kType);
        // A story of 0 means that none is chosen, and selectedStory keeps its initial value.
        if (const int story = row.integer(kStory); story != 0) page.selectedStory = story;
    }
    if (!pages.empty()) EventFournitureDataManager::getInstance()->setPages(std::move(pages));
}

// A new hero joins: [type, his row, his number among the player's].
void welcome(Row reward) {
    auto* heroes = CMercenaryDataManager::Instance();
    const sMERCENARY* row = heroes->getMercenaryDataFromPlistByIdx(reward.integer(1));
    // A row that the hero table does not know adds nobody.
    if (!row) return;
    // Works on a copy, so that the number and level given here belong to this hero and the table's
    // entry stays as it is.
    sMERCENARY recruit = *row;
    recruit.localIndex = reward.integer(2);
    recruit.level = 1;
    heroes->AddMercenaryToInvenList(recruit);
}

}  // namespace

void KivoCallBackFourniture::callBackEventFournitureList(CommonMap reply) {
    // Here the whole data is the list of pages; where more comes along, the pages are at place 0.
    if (reply->ok()) takePages(reply->data());
}

void KivoCallBackFourniture::callBackEventFournitureMissionComplete(CommonMap reply) {
    // The echo is {position, page, mission}, so the mission is at place 2 and the page's id
    // between them is not needed.
    enum { kPosition, kMission = 2 };
    if (!reply->ok()) return;
    takePages(reply->data().row(0));
    InventoryItemDataManager::getInstance()->sync(reply->data().row(1));
    const Gains gains(reply);
    news::tell(EventOrderPacked{reply->asked().integer(kPosition), reply->asked().integer(kMission), gains.gold,
                                gains.exp, gains.tickets});
}

void KivoCallBackFourniture::callBackEventFourniturePageComplete(CommonMap reply) {
    constexpr int kMercenary = 15;
    if (!reply->ok()) return;
    const Row rewards = reply->data().row(1);
    takePages(reply->data().row(0));
    // Only rewards of type 15 are handled here, but the full list, heroes included, then goes to
    // takeRewards().
    for (Row reward : rewards)
        if (reward.number(0) == kMercenary) welcome(reward);
    const auto taken = takeRewards(rewards);
    KivoCallBack::updateUserData(reply);
    // Place 0 of the echo is the page's position as it was when the request was sent.
    news::tell(EventPagePaid{reply->asked().integer(0), taken});
}

void KivoCallBackFourniture::callBackEventFourniturePageSelect(CommonMap reply) {
    // A refusal leaves the stored pages alone but still tells the screens to look again.
    if (!reply->ok()) return news::tell(EventOrdersChanged{});
    takePages(reply->data());
}
