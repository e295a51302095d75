/*
 * Shows the summed rewards of several dungeon runs in one popup. While the layout loads,
 * createControl writes exp and gold from the already drawn rewards; the constructor then lists
 * items and tickets, each in a FindCell. Nothing is drawn here, so the caller must have done that
 * before. Both buttons end in done.
 */
#include "screens/dungeons/SweepRewardItemPopup.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "state/mercenary/DungeonDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"
#include "ui/lists/RewardCell.h"

namespace {

// One of row and ticket is set and the other null; the cell asks for row first.
struct Find {
    const BoxItemsData* row;                       // or
    const char* ticket;
    int count;
};

class FindCell : public PopupCell {
public:
    static constexpr Size kSize{53, 53};
    FindCell(UIBasePopup* popup, const Find& find) : PopupCell(popup, ""), m_find(find) {}
    void loadSprite() override {
        setSize(kSize);
        Sprite* ground = addPicture(this, "UI_Resources_Q/Image_World/bg_reward_item", part(0.5, 0.5));
        if (m_find.row)
            addRewardPicture(ground, *m_find.row, part(0.5, 0.56), 34);
        else if (Sprite* icon = addPicture(ground, m_find.ticket, part(0.5, 0.56)))
            KivoUtility::setSpriteRatioScale(icon, 30);
        addText(ground, std::to_string(m_find.count), part(0.5, 0.2),
                {.size = 11, .color = engine::kWhite, .outline = 1});
    }

private:
    const Find m_find;
};

}  // namespace

SweepRewardItemPopup::SweepRewardItemPopup(int runs, const DungeonRewards& rewards) : m_runs(runs), m_rewards(rewards) {
    load("UI_Resources_Q/Xml/worldmap2_popup.xml");
    // Refers to the popup's own copy and not to the argument. That copy is ready before load runs,
    // so createControl can read it as well.
    const WorldMapNetwork::Rewards& drawn = m_rewards.drawn();
    std::vector<Find> finds;
    // An item that rowOf can't match to the reward box is left out, since the cell needs the row
    // for its picture. type2 is the count here.
    for (const auto& item : drawn.items)
        if (const BoxItemsData* row = m_rewards.rowOf(item)) finds.push_back({row, nullptr, item.type2});
    // The position is the ticket kind, so the order must match drawn.tickets.
    const char* tickets[] = {"UI_Resources_Q/Image_Common/icon_ticket1_2",
                             "UI_Resources_Q/Image_Common/icon_ticket2_2"};
    for (size_t kind = 0; kind < std::size(tickets); ++kind)
        if (drawn.tickets[kind] > 0) finds.push_back({nullptr, tickets[kind], drawn.tickets[kind]});
    fillList({.cell = FindCell::kSize, .visible = 2, .at = {22, 70}, .lines = 5}, finds,
             [this](const Find& find) { return new FindCell(this, find); });
}

void SweepRewardItemPopup::createControl(UIResource* r) {
    const auto amount = [](Node* parent, double x, int64_t value) {
        addText(parent, KivoUtility::getPriceString(value), part(x, 0.5), {.size = 13, .anchor = {0, 0.5f}});
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("close"): makeButton(r, {this, &SweepRewardItemPopup::done}, this); break;
        case hashStr("okbtn"): addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &SweepRewardItemPopup::done}); break;
        case hashStr("title_1"):
        case hashStr("title_10"):
            // The layout holds both titles, and the one whose number equals the runs is made. For
            // a count that fits neither, the popup has no title.
            if (r->number() == m_runs) createSprite(r->id.c_str());
            break;
        case hashStr("reward_bg"): {
            Sprite* board = createSprite("reward_bg");
            amount(board, 0.16, m_rewards.drawn().exp);
            amount(board, 0.66, m_rewards.drawn().gold);
            break;
        }
        default: createSprite(r->id.c_str());
    }
}

void SweepRewardItemPopup::done() {
    // There may be no game scene; then the popup just closes.
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStarMercLevelUpPopup();
    BackToGamePlay();
}

// The dungeon is looked up inside the lambda because a static object is built at program start,
// before game data can be counted on. An unknown dungeon opens nothing.
static TourStop sweep{"sweep", []() -> Node* {
                          constexpr int kDungeon = 111, kRuns = 10;
                          const DungeonData* dungeon = DungeonDataManager::getInstance()->getItemById(kDungeon);
                          if (!dungeon) return nullptr;
                          DungeonRewards rewards(*dungeon, {1, 3, 4, -1}, 1);
                          // If the bag has no room this leaves the rewards empty, and the popup
                          // opens with zero amounts and no items.
                          rewards.drawAtOnce(kRuns);
                          // The popup copies the rewards, so the local object may end with this
                          // call.
                          return openPopup(new SweepRewardItemPopup(kRuns, rewards),
                                           {.tag = Tag::sweepReward, .z = Z::battle});
                      }};
