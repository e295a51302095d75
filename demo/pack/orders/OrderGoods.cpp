// What customers may ask for at each level: ingredients, and goods that the player has had time to learn by then. Easy
// orders keep to those that he has known for long. Nobody orders rolls from a large shop: they would pay for no tap.
#include <algorithm>
#include <string>

#include "pack/Pack.h"

namespace pack {

namespace {

struct Goods {
    int kind, id, level;
};
constexpr int product = 6, ingredient = 1;
constexpr Goods all[] = {{product, 501, 1},  {product, 502, 2},  {product, 503, 3},  {product, 504, 4},
                         {product, 505, 5},  {product, 701, 6},  {product, 506, 7},  {product, 702, 8},
                         {product, 507, 9},  {product, 703, 10}, {product, 509, 11}, {product, 508, 12},
                         {product, 708, 13}, {product, 901, 14}, {product, 510, 15}, {product, 704, 16},
                         {product, 709, 17}, {product, 902, 18}, {product, 511, 19}, {product, 705, 20},
                         {product, 906, 21}, {product, 903, 22}, {product, 512, 23}, {product, 706, 24},
                         {product, 710, 25}, {product, 904, 26}, {product, 513, 27}, {product, 707, 28},
                         {product, 907, 29}, {product, 905, 30}, {product, 514, 31}, {product, 711, 32},
                         {ingredient, 1, 1}, {ingredient, 2, 1}, {ingredient, 3, 1}, {ingredient, 4, 1}};
constexpr int difficulties[] = {0, 1, 2, 3, 4, 99}, drone = 99;
constexpr int largeShop = 16;  // the level from which on a stand sells so much that small orders aren't worth the way

// A box pays what its goods sell for; order_species.table tells what the whole order brings on top. Experience is a
// sixth of the gold, as with what is baked. Guests' boxes grow with the player's ovens, or late orders would be worth
// no tap.
std::string row(const Goods& goods, int difficulty, int level) {
    constexpr int grows = 10;  // the level from which on they do
    const int more = level >= largeShop && difficulty != drone;
    const int size = (goods.kind == product ? 3 : 5) * (1 + std::min(difficulty, 4) + more);
    const int least =
        goods.kind == product && difficulty != drone ? size * (std::max(level, grows) - 2) / (grows - 2) : size;
    const int count = least + goods.id % (1 + least / 4);  // always as many, as the pay is fixed
    const int value = goods.kind == product ? 6 * (goods.level + 1) : 2;
    std::string text = "<dict>";
    const auto cell = [&](const char* name, int number) {
        text += std::string("<key>") + name + "</key><string>" + std::to_string(number) + "</string>";
    };
    const int pay = count * value;
    cell("difficulty", difficulty);
    cell("kind", goods.kind);
    cell("mtrl", goods.id);
    cell("mtrl_min", count);
    cell("mtrl_max", count);
    cell("rwd_gold", pay);
    cell("rwd_exp", std::max(1, pay / 6));
    cell("select_point", 10 + goods.level);  // rather the newest
    cell("cash", std::max(3, count / 2));
    cell("rwd_dispatch", goods.kind == ingredient ? 1 : 0);
    return text + "</dict>\n";
}

bool mayBeAsked(const Goods& goods, int level, int difficulty) {
    constexpr int easy = 0, levelsToLearn = 2;
    if (goods.kind == product && level >= largeShop && goods.level < level / 3) return false;
    return goods.level <= std::max(1, difficulty == easy ? 2 * level / 3 : level - levelsToLearn);
}

const Part goodsByLevel([](Pack& pack) {
    constexpr int topLevel = 32;
    for (int level = 1; level <= topLevel; ++level) {
        std::string rows;
        for (const int difficulty : difficulties)
            for (const Goods& goods : all)
                if (mayBeAsked(goods, level, difficulty)) rows += row(goods, difficulty, level);
        pack.add("/Plist/order_mtrl_" + std::to_string(level) + ".plist",
                 "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\"><array>\n" + rows +
                     "</array></plist>\n");
    }
});

}  // namespace

}  // namespace pack
