/*
 * Lists what a dungeon run may bring, each thing in a cell with a ring that fills up to its
 * chance. For a given deck and pet, update asks a DungeonRewards for its items, gold and exp
 * without drawing anything. It gathers gold, exp, tickets and box rows as Things, in that order,
 * and fillList turns them into ThingCells.
 */
#include "screens/dungeons/DungeonRewardItemListLayer.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "screens/dungeons/DungeonRewards.h"
#include "state/mercenary/DungeonDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/lists/PopupCell.h"
#include "ui/lists/RewardCell.h"

namespace {

constexpr Size kCell{40, 44};
constexpr int kInRow = 5;
constexpr Color kGreen{130, 255, 110, 255};

// Either row or picture says what to show, and loadSprite looks at row first. Gold and exp leave
// chance at 100, so their ring closes fully.
struct Thing {
    std::string picture;                          // of the package
    std::string amount;
    const BoxItemsData* row = nullptr;            // or out of the box
    float chance = 100;
    bool isRaised = false;                        // by the pet
};

class ThingCell : public PopupCell {
public:
    ThingCell(UIBasePopup* list, Thing thing) : PopupCell(list, ""), m_thing(std::move(thing)) {}
    void loadSprite() override {
        const std::string folder = "UI_Resources_Q/Image_World/";
        setSize(kCell);
        Sprite* ground = addPicture(this, folder + "Gauge_bg", part(0.5, 0.5));
        // Three steps: 49 takes Gauge3_full, 50 to just under 100 takes Gauge2_full, and 100 or
        // more takes Gauge_full.
        const char* fill = m_thing.chance < 50 ? "Gauge3_full" : m_thing.chance < 100 ? "Gauge2_full" : "Gauge_full";
        if (auto* ring = make<engine::ProgressTimer>(KivoUtility::spriteWithFile(folder + fill),
                                                     engine::ProgressTimer::Kind::radial)) {
            ring->setPercentage(0);
            // Clamped because DungeonRewards doesn't cap its chances, and a strong deck can bring
            // one well over 100.
            ring->run(engine::act::gauge(1, 0, std::clamp(m_thing.chance, 0.0f, 100.0f)));
            put(ring, ground, part(0.5, 0.5));
        }
        addPicture(ground, folder + "Gauge_middle", part(0.5, 0.5));
        if (m_thing.row)
            addRewardPicture(ground, *m_thing.row, part(0.5, 0.5), 24);
        else if (Sprite* icon = addPicture(ground, m_thing.picture, part(0.5, 0.55)))
            KivoUtility::setSpriteRatioScale(icon, 22);
        addText(ground, m_thing.amount, part(0.5, 0.16),
                {.size = 9, .color = m_thing.isRaised ? kGreen : engine::kWhite, .outline = 1, .maxWidth = 38});
    }

private:
    // The cell's own copy, since the list of things in update ends with that call while the cell
    // lives on.
    const Thing m_thing;
};

}  // namespace

DungeonRewardItemListLayer::DungeonRewardItemListLayer(const DungeonData& dungeon) : m_dungeon(dungeon) {
    // Five cells in a row and two rows in sight, 202 by 88.
    setSize({kCell.width * kInRow + 2, 2 * kCell.height});
}

void DungeonRewardItemListLayer::update(const std::vector<int>& deck, int pet) {
    const DungeonRewards rewards(m_dungeon, deck, pet);
    std::vector<Thing> things;
    // The plain amount decides whether the thing is listed, the raised one is what is printed. It
    // turns green when the pet really adds something: 100 raised to 115 is green, 100 left at 100
    // stays white.
    const auto amount = [&](const char* icon, int plain, int raised) {
        if (plain > 0)
            things.push_back({.picture = std::string("UI_Resources_Q/Image_Common/") + icon,
                              .amount = KivoUtility::getPriceString(raised),
                              .isRaised = raised > plain});
    };
    // With an empty reward box the list isn't filled at all, not even with gold and exp.
    if (rewards.items().empty()) return;
    amount("icon_gold_2", m_dungeon.gold, rewards.gold());
    amount("icon_exp_2", m_dungeon.exp, rewards.exp());
    constexpr const char* tickets[] = {"icon_ticket1_2", "icon_ticket2_2"};
    for (size_t kind : {1, 0}) {
        const DungeonData::Roll& roll = m_dungeon.rolls[kind];
        if (roll.dropRate() == 0) continue;
        // Takes the first count as the least and the last as the most, so counts must not be empty
        // and must rise. Counts from 1 to 3 read "1~3", equal ends read as one number.
        const int least = roll.counts.front(), most = roll.counts.back();
        things.push_back({.picture = std::string("UI_Resources_Q/Image_Common/") + tickets[kind],
                          .amount = least < most ? MakeStr("%d~%d", least, most) : std::to_string(least),
                          .chance = static_cast<float>(roll.dropRate())});
    }
    for (const DungeonRewards::Item& item : rewards.items())
        things.push_back({.picture = {}, .amount = {}, .row = item.row, .chance = item.chance});
    fillList({.cell = kCell, .visible = 2, .lines = kInRow}, things,
             [this](const Thing& thing) { return new ThingCell(this, thing); });
}
