/*
 * Reads the table of orders and draws the boxes that an order brings. Simple cells go straight
 * into their fields through the column list; the lists that are spread over two columns are put
 * together in complete. Lookups go by difficulty and by the level that the player has at that
 * moment, so the same call can give another row after a level-up.
 */
#include "data/Player.h"
#include "data/orders/FournitureSelectDataManager.h"


namespace {

using D = FournitureSelectData;

// Makes a cell reader for one of the two icon lists, so that both columns share the code. Empty
// parts are dropped: "a,,b" gives two names, and an empty cell gives none.
std::function<void(D&, const char*)> icons(std::vector<std::string> D::*names) {
    return [names](D& row, const char* text) {
        row.*names = cells::partsIn(text, ',');
        std::erase(row.*names, "");
    };
}

}  // namespace

FournitureSelectDataManager* FournitureSelectDataManager::getInstance() {
    static auto* const manager = new FournitureSelectDataManager;
    return manager;
}

FournitureSelectDataManager::FournitureSelectDataManager()
    : TableStore("order_species.plist", {{"index", &D::index},
                                         {"difficulty", &D::difficulty},
                                         {"level", &D::level},
                                         {"species_min", &D::speciesMin},
                                         {"species_max", &D::speciesMax},
                                         {"rwd_num", &D::rewardNum},
                                         {"time", &D::time},
                                         {"complete_gold", &D::completeGold},
                                         {"complete_exp", &D::completeExp},
                                         {"kind", &D::kind},
                                         {"count", &D::count},
                                         {"order_point", &D::orderPoint},
                                         {"box_icon1", icons(&D::boxIcons1)},
                                         {"box_icon2", icons(&D::boxIcons2)},
                                         {"desc1", &D::desc1},
                                         {"desc2", &D::desc2}}) {}

// Joins columns that belong together by position: the first id goes with the first count or rate,
// and so on. A column that is absent counts as an empty list.
void FournitureSelectDataManager::complete(D& record, const QZStrDict& row) const {
    auto numbers = [&](const char* column) {
        const char* text = row.text(column);
        return cells::numbersIn(text ? text : "");
    };
    // When the two lists differ in length, no pair can be relied on and the row gets no fixed
    // items at all.
    const auto groups = numbers("fix_kind"), counts = numbers("fix_count");
    for (size_t i = 0; groups.size() == counts.size() && i < groups.size(); ++i)
        record.fixItems.push_back({groups[i], counts[i]});

    // Here the boxes are kept even if the rates don't match them in number; each then gets 100
    // percent. Boxes "7,8" with the single rate "30" become 7 at 100 and 8 at 100.
    const auto boxes = numbers("rwd_box"), rates = numbers("rwd_box_rate");
    for (size_t i = 0; i < boxes.size(); ++i)
        record.rewardBoxes.push_back({boxes[i], boxes.size() == rates.size() ? rates[i] : 100});
}

// The level must match exactly; a row for a lower level is not used in its place.
const D* FournitureSelectDataManager::getItemByUserLevelAndDiffcult(int difficulty) const {
    const int level = player::level();
    return findIf([=](const D& row) { return row.level == level && row.difficulty == difficulty; });
}

// Each box is drawn for itself, so several can come at once. While the list is empty the rate
// doesn't matter, which is why the first box is always in it. With 7 at 30 and 8 at 50, box 7
// comes each time and 8 only when its draw is below 50. The result is empty only when there is no
// row or it names no boxes.
std::vector<int> FournitureSelectDataManager::getRewardBoxIdList(int difficulty) const {
    std::vector<int> drawn;
    if (const D* row = getItemByUserLevelAndDiffcult(difficulty))
        for (const D::RewardBox& box : row->rewardBoxes)
            if (randomPercent() < box.rate || drawn.empty()) drawn.push_back(box.id);
    return drawn;
}
