// What the gem shop sells.
#include <algorithm>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/kit/Kit.h"

namespace pack {

namespace {

// A card with a plate for its name.
const Picture card("UI_Resources_Q/Image_Shop_Cash/card", 262, 452, [](Canvas& c) {
    Design::all().at("card")(c, {"4"});
    c.box(10, 8, 242, 38, 12).fill(ink::walnut, kit::dark);
});

// More goods make a higher heap.
void heap(Canvas& c, const std::string& icon, int rows) {
    const double size = std::min(120., c.width() * 1.25 / (rows + 0.6)), step = size * 0.78;
    const double foot = c.height() / 2. + (rows - 1) * step * 0.36;
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < rows - row; ++i)
            drawIcon(c, icon, c.width() / 2. + (i - (rows - row - 1) / 2.) * step, foot - row * step * 0.72, size);
}

const Part heaps([](Pack& pack) {
    struct Heap {
        const char *name, *icon;
        int count;
    };
    for (const Heap& one : {Heap{"shopcash", "gem", 6}, {"shopgold", "coin", 6}, {"shopap", "bolt", 4},
                            {"shopsp", "broom", 3}, {"exp", "book", 6}})
        for (int number = 1; number <= one.count; ++number) {
            Canvas c(220, 190);
            heap(c, one.icon, number);
            pack.add(std::string("UI_Resources_Q/Image_Shop_Cash/") + one.name + "_" + std::to_string(number) + ".png", c);
        }
    for (const auto& [name, icons] : {std::pair{"icon_booster_1day", 1}, {"icon_booster_3day", 3}}) {
        Canvas c(220, 190);
        heap(c, "book", icons == 1 ? 1 : 2);
        drawIcon(c, "clock", 172, 48, 70);
        pack.add(std::string("UI_Resources_Q/Image_Shop_Cash/") + name + ".png", c);
    }
});

// Three things in the sun.
void basket(Canvas& c, Ink ink, const std::string& left, const std::string& middle, const std::string& right) {
    const double w = c.width(), h = c.height(), size = std::min(w * 0.5, h * 0.52);
    c.box(2, 2, w - 4, h - 4, 22).fill(ink.light(0.55), ink.light(0.1));
    c.star(w / 2, h * 0.52, h * 0.47, 14, 0.7).fill(ink::milk.clear(0.55));
    drawIcon(c, left, w / 2 - size * 0.55, h * 0.6, size * 0.72);
    drawIcon(c, right, w / 2 + size * 0.55, h * 0.6, size * 0.72);
    drawIcon(c, middle, w / 2, h * 0.48, size);
}

const Part packages([](Pack& pack) {
    struct Package {
        int id;
        Ink ink;
        const char *left, *middle, *right, *holds, *besides;   // the last two as in Packages.table
    };
    const Package all[] = {{7, ink::butter, "coin", "basket", "gem", "3,000 gold, 20 gems", "10 energy"},
                           {14, ink::honey, "coin", "coin", "coin", "20,000 gold", ""},
                           {15, ink::mint, "ticket", "shield", "cake", "10 plain tickets", "for new heroes"},
                           {16, ink::sky, "ticket", "star", "ticket", "10 fine tickets", "for new heroes"},
                           {17, ink::rose, "sofa", "basket", "gem", "10 gems", "and baskets, by post"},
                           {18, ink::sky, "up", "house", "up", "A second floor", "for your shop"},
                           {19, ink::plum, "up", "house", "up", "A third floor", "for your shop"},
                           {109, ink::plum, "gem", "star", "clock", "50 gems", "and 30 days as VIP"},
                           {21, ink::sea, "bolt", "bolt", "bolt", "100 energy", ""},
                           {22, ink::leaf, "ticket", "ticket", "ticket", "5 plain tickets,", "2 fine tickets"},
                           {23, ink::butter, "star", "letter", "star", "A new name", "for yourself, by post"},
                           {30, ink::plum, "coin", "cake", "gem", "5,000 gold, 30 gems", ""}};
    for (const Package& one : all)
        for (const auto& [width, height, version] : {std::tuple{258, 268, "_1.png"}, {1001, 402, "_2.png"}}) {
            Canvas c(width, height);
            basket(c, one.ink, one.left, one.middle, one.right);
            const double size = height / 11.;
            c.text(one.holds, width / 2., height - 2.1 * size, size, ink::cocoa, size / 4, ink::milk);
            c.text(one.besides, width / 2., height - 0.9 * size, size, ink::cocoa, size / 4, ink::milk);
            pack.add("/Package_Image/zunaen.pack." + std::to_string(one.id) + version, c);
        }
    const struct {
        int number;
        const char *icon, *name, *money, *besides;
    } first[] = {{1, "biscuits", "First crumbs", "2,000 gold, 20 gems", ""},       // as in Packages.table
                 {2, "bread", "First loaf", "6,000 gold, 60 gems", "5 plain tickets"},
                 {3, "cake", "First feast", "12,000 gold, 120 gems", "5 fine tickets"}};
    for (const auto& [number, icon, name, money, besides] : first) {
        Canvas c(335, 378);
        basket(c, ink::rose, "coin", icon, "gem");
        c.text(name, 167, 36, 32);
        c.text(money, 167, 312, 26);
        c.text(besides, 167, 345, 26);
        pack.add("/Icon_Resources/Image_UI_Collection/buyfirst_pack0" + std::to_string(number) + ".png", c);
    }
});

// How often a package can still be had; the number stands on it.
const Design remaining("remaining", [](Canvas& c, const Words&) {
    c.oval(96, 62, 60, 58).fill(ink::tomato.light(0.1), ink::tomato.dark(0.1)).outline(ink::milk, 5);
    c.text("left", 96, 112, 24, ink::milk, 3, ink::walnut);
});

}  // namespace

}  // namespace pack
