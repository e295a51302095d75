/*
 * Builds the rows of the arena's lists: tiers, best players and the wares that medals buy. Tiers
 * and wares draw themselves element by element in createControl, while a best player's row only
 * hands its texts and their places to RankingRow. A ware also takes the purchase: its button
 * checks what stands against it, asks the player and then sends the request. The rows change no
 * counts or medals themselves.
 */
#include "screens/arena/UIArenaRows.h"

#include "commands/arena/KivoSendDataArena.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "screens/heroes/Mercenary.h"
#include "state/items/RewardPostData.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RewardCell.h"
#include "ui/lists/StatList.h"

namespace {

constexpr Color kBrown{56, 31, 12, 255}, kDarkened{150, 140, 130, 255};

// Who can wear it, and what it gives him: "Everybody\nHealth +288".
std::string worthOf(const _EquipmentData& gear) {
    std::string text = MercenaryEquipmentDataManager::getEquipmentJobName(gear.job);
    // Only values above zero get a line, and the battle points are passed over even if the gear
    // has some.
    for (int type = RATE_SEARCH; type < kRateTypes; ++type)
        if (const int worth = gear.stats.of(type); worth > 0 && type != RATE_BATTLE_POINT)
            text += "\n" + statName(type) + " +" + KivoUtility::getPriceString(worth);
    return text;
}

}  // namespace

// --- Tiers

void UIArenaInfoDP::createControl(UIResource* r) {
    const auto* arena = ArenaManager::getInstance();
    if (r->id == "my_tier") {
        // The mark depends on the player's present score, so the list has to be filled again when
        // that moves him to another tier.
        createSprite("my_tier", arena->getArenaTierByScore(arena->mArenaScore) == m_tier.index);
        return;
    }
    Sprite* row = createSprite(r->id.c_str());
    if (r->id != "bg") return;
    const TextLook left{.size = 14, .color = kBrown, .maxWidth = 120, .anchor = {0, 0.5f}};
    // The tier's no counts from 1, while names are looked up from 0: no 3 is named through 2 but
    // drawn with Tier_3.png.
    addText(row, ArenaManager::getArenaRankNameString(m_tier.no - 1), points(45, 30), left);
    addText(row, m_tier.description, points(45, 13),
            {.size = 9, .color = {106, 60, 22, 255}, .maxWidth = 120, .anchor = {0, 0.5f}});
    // The row has room for two rewards, at x 204 and 290. Further ones are not shown, and a
    // shorter list leaves its place empty.
    for (size_t i = 0; i < std::min<size_t>(m_tier.rewardQty.size(), 2); ++i)
        addText(row, KivoUtility::getPriceString(m_tier.rewardQty[i]), points(i == 0 ? 204 : 290, 24), left);
    const Size icon = ArenaManager::getIconSizeByTier(m_tier.no);
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection", MakeStr("Tier_%d.png", m_tier.no),
                                          {icon.width * 0.4f, icon.height * 0.4f}, {0.5f, 0.5f}),
        row, points(24, 22));
}

// --- The best players

namespace {

constexpr RankingRow::Look kRanking{
    .layout = "UI_Resources_Q/Xml/PvP_2_list.xml", .number = {26, 25}, .numberSize = 16};

}  // namespace

// The score is anchored at its right end, so that numbers of different length line up down the
// list.
UIArenaRankingDP::UIArenaRankingDP(const ArenaTopRankerData& one)
    : RankingRow(kRanking, one.rank, one.memberNumber,
                 {{one.nickname, points(98.5, 35), {.size = 15, .color = kBrown, .maxWidth = 140, .anchor = {0, 0.5f}}},
                  {textOf("ARENA_WIN_LOSE_RATE", one.victoryCount, one.defeatCount, static_cast<double>(one.winRate)),
                   points(98.5, 15),
                   {.size = 9, .color = {170, 70, 0, 255}, .anchor = {0, 0.5f}}},
                  {KivoUtility::getPriceString(one.score),
                   points(327.5, 25),
                   {.size = 16, .color = kBrown, .anchor = {1, 0.5f}}}}) {}

// --- What medals buy

void UIArenaShopDP::createControl(UIResource* r) {
    if (r->id == "bg") return showItem(createSprite("bg"));
    // The cast to void drops the sprite, so that a method without a result can draw and return in
    // one statement.
    if (r->id != "btn_buy") return void(createSprite(r->id.c_str()));
    engine::Button* button = addButton(r, {this, &UIArenaShopDP::onBtnRequest});
    addPicture(button, "UI_Resources_Q/Image_PVP/icon_honor", part(0.3, 0.55));
    addText(button, KivoUtility::getPriceString(m_item.data->cost), part(0.6, 0.55), {.size = 12});
    // Darkened but still open to touches: onBtnRequest then tells the player that the ware is sold
    // out.
    if (button && isSoldOut()) button->setColor(kDarkened);
}

void UIArenaShopDP::showItem(Node* card) {
    constexpr float kSize = 84;
    addText(card, m_item.data->name, part(0.5, 0.91), {.size = 12, .maxWidth = card->size().width - 16});
    // A limit of 0 stands for no limit here, so no count is written.
    if (m_item.data->limitCount > 0)
        addText(card, textOf("ARENA_SHOP_BUY_COUNT", m_item.buyCount, m_item.data->limitCount), part(0.5, 0.25),
                {.size = 11, .color = {100, 77, 52, 255}});
    const auto kind = static_cast<RewardType>(m_item.data->kind);
    // Looked up for equipment alone; for other kinds the pointer stays null and the line about its
    // worth is skipped.
    if (const _EquipmentData* gear =
            kind == RewardType::equipment
                ? MercenaryEquipmentDataManager::getInstance()->getEquipmentData(m_item.data->itemId)
                : nullptr)
        addText(card, worthOf(*gear), part(0.5, 0.82), {.size = 9, .maxWidth = card->size().width - 16});
    const sMERCENARY* hero =
        kind == RewardType::mercenaryByIndex
            ? CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(m_item.data->itemId)
            : nullptr;
    // A hero stands on the card as a figure, fitted to 45 percent of its height. One that is not
    // found falls through to the last branch, which shows the ware's downloaded picture instead.
    if (hero) {
        auto* figure = put(make<Mercenary>(*hero), card, part(0.52, 0.55));
        figure->setTakesTouches(false);
        KivoUtility::scaleToHeight(figure, card->size().height * 0.45f);
    } else if (kind == RewardType::furniture || kind == RewardType::equipment || kind == RewardType::ticket ||
               kind == RewardType::ticketHigh) {
        put(makeRewardPicture(RewardPostData(kind, m_item.data->id), kSize), card, part(0.5, 0.57));
    } else {
        put(KivoUtility::createDownloadSprite("/Icon_Resources/AttendReward", m_item.data->image, {kSize, kSize},
                                              {0.5f, 0.5f}),
            card, part(0.5, 0.57));
    }
}

void UIArenaShopDP::onBtnRequest() {
    // The checks run from the ware to the player: sold out, too few medals, no room for another
    // hero. The first that applies is told, and the question is not asked.
    if (isSoldOut()) return tell(textOf("ARENA_SHOP_SOLD_OUT"));
    // Having exactly the price is enough: 300 medals buy a ware for 300.
    if (m_item.data->cost > PlayerMoney::sharedData()->getArenaHonorMedal())
        return tell(textOf("ARENA_SHOP_NEED_MEDAL"));
    if (RewardType{m_item.data->kind} == RewardType::mercenaryByIndex &&
        CMercenaryDataManager::Instance()->isRosterFull())
        return tell(textOf("SCRIPT_MERC_LIMIT_INVEN"));
    // The number is copied into the callback, so the answer does not need this row, which may be
    // replaced when the shop is filled again.
    ask(textOf("ARENA_SHOP_BUY_ASK", m_item.data->name, KivoUtility::getPriceString(m_item.data->cost)),
        {popup(), [no = m_item.no] { KivoSendDataArena::callArenaShopItemBuy(no); }});
}
