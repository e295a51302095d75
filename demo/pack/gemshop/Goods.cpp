// What the gem shop sells.
#include <algorithm>
#include <array>
#include <iomanip>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/kit/Kit.h"

namespace pack {

namespace {

// A card with a plate for its name.
const Picture card("UI_Resources_Q/Image_Shop_Cash/card", 262, 452, [](Canvas& c) {
    // The ground is the design registered as "card", called with the word it would get from an
    // index. The plate has to follow, or the card would cover it.
    Design::all().at("card")(c, {"4"});
    c.box(10, 8, 242, 38, 12).fill(ink::walnut, kit::dark);
});

// More goods make a higher heap.
void heap(Canvas& c, const std::string& icon, int rows) {
    // Icons shrink as rows are added, so that the lowest row still fits: on a width of 220, one
    // row gets the full 120 and six rows get about 42. A step of 0.78 lets neighbours overlap.
    const double size = std::min(120., c.width() * 1.25 / (rows + 0.6)), step = size * 0.78;
    // Rows rise by 0.72 of a step, so lowering the foot by half of that for each row above it
    // keeps the heap in the middle of the picture.
    const double foot = c.height() / 2. + (rows - 1) * step * 0.36;
    // Built from the bottom up, one icon fewer in each row, so upper icons lie over lower ones.
    // Three rows hold 3 + 2 + 1 icons, the second at half a step left and right of the middle.
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < rows - row; ++i)
            drawIcon(c, icon, c.width() / 2. + (i - (rows - row - 1) / 2.) * step, foot - row * step * 0.72, size);
}

const Part heaps([](Pack& pack) {
    struct Heap {
        const char *name, *icon;
        int count;
    };
    // The count is the number of pictures, and a picture's number is its rows: shopcash_6.png is a
    // heap of 21 gems.
    for (const Heap& one : {Heap{"shopcash", "gem", 6}, {"shopgold", "coin", 6}, {"shopap", "bolt", 4},
                            {"shopsp", "broom", 3}, {"exp", "book", 6}})
        for (int number = 1; number <= one.count; ++number) {
            Canvas c(220, 190);
            heap(c, one.icon, number);
            pack.add(std::string("UI_Resources_Q/Image_Shop_Cash/") + one.name + "_" + std::to_string(number) + ".png",
                     c);
        }
    for (const auto& [name, icons] : {std::pair{"icon_booster_1day", 1}, {"icon_booster_3day", 3}}) {
        Canvas c(220, 190);
        // Two rows are three books, one for each day of the longer booster.
        heap(c, "book", icons == 1 ? 1 : 2);
        drawIcon(c, "clock", 172, 48, 70);
        pack.add(std::string("UI_Resources_Q/Image_Shop_Cash/") + name + ".png", c);
    }
});

// Three things in the sun, in the upper part of the picture when words stand below.
void basket(Canvas& c, Ink ink, const std::string& left, const std::string& middle, const std::string& right,
            bool hasWords = false) {
    // The tighter of width and height sets the size. With words, a card of 258 by 268 gets icons
    // of about 118 pixels, limited by its height.
    const double w = c.width(), h = c.height(), size = std::min(w * 0.5, h * (hasWords ? 0.44 : 0.52)),
                 y = h * (hasWords ? 0.33 : 0.48);
    c.box(6, 6, w - 12, h - 12, 20).fill(ink.light(0.55), ink.light(0.1));
    c.star(w / 2, h * 0.52, h * 0.47, 14, 0.7).fill(ink::milk.clear(0.55));
    // The outer two are smaller and a little lower, and come first so that the middle one overlaps
    // them.
    for (const auto& [icon, side] : {std::pair{left, -0.55}, {right, 0.55}})
        drawIcon(c, icon, w / 2 + side * size, y + size * 0.2, size * 0.72);
    drawIcon(c, middle, w / 2, y, size);
}

// What is in a package, by Packages.table, in two short lines.
struct Contents {
    std::array<std::string, 2> lines;
    bool hasBonus = false;               // a plate for VIPs covers the foot of its card then
};
std::map<int, Contents> contentsOfPackages() {
    std::map<int, Contents> all;
    eachLine(sources() / "gemshop/Packages.table", [&all](const std::string& line) {
        // Cells count from 0, and the names after gold follow on from 9, so gems is 10 and item is
        // 17. A column put into the table shifts those behind it.
        enum Column { kind = 3, gold = 9, gems, energy, plainTickets, fineTickets, vipDays, furniture, bonus, item };
        std::istringstream cells(line);
        std::vector<std::string> row;
        // std::quoted keeps a cell with spaces in one piece if it stands in quotes.
        for (std::string cell; cells >> std::quoted(cell);) row.push_back(cell);
        // The size is tested first, so an empty line never reaches row[0]. Lines with fewer than
        // 18 cells are passed over, like the heading.
        if (row.size() <= item || row[0] == "id") return;
        std::vector<std::string> things;
        for (const auto& [column, name] : {std::pair{gold, " gold"},
                                           {gems, " gems"},
                                           {energy, " energy"},
                                           {plainTickets, " plain tickets"},
                                           {fineTickets, " fine tickets"},
                                           {vipDays, " days as VIP"}})
            if (std::string number = row[column]; number != "0") {
                // Numbers stay text: 25000 becomes 25,000, and up to three digits are left alone.
                if (number.size() > 3) number.insert(number.size() - 3, ",");
                things.push_back(number + name);
            }
        if (row[kind] == "M") things.emplace_back("One more floor");
        if (row[furniture] != "0") things.emplace_back("furniture, by post");
        if (row[item] != "-") {
            // One exact cell is the name ticket. For others, what follows the last comma is the
            // count, so a cell ending in ",5" reads "5 order tickets".
            things.emplace_back(row[item] == "10,997,1"
                                    ? "A name ticket"
                                    : row[item].substr(row[item].rfind(',') + 1) + " order tickets");
            things.emplace_back("by post");
        }
        constexpr size_t widest = 20;
        // This makes the entry even if the package turns out to hold nothing to name, so a later
        // at() finds it. An id that comes twice would add its words to the same lines.
        auto& [lines, hasBonus] = all[std::stoi(row[0])];
        hasBonus = row[bonus] != "0";
        for (const std::string& thing : things) {
            // The first thing goes on the first line however long it is. Others join it while the
            // lengths, without the comma, stay below 20: "25,000 gold" and "300 gems" make 19 and
            // fit. Once the second line is begun, the rest goes there, so the order of the table's
            // things is kept.
            std::string& text =
                lines[0].empty() || (lines[1].empty() && lines[0].size() + thing.size() < widest) ? lines[0] : lines[1];
            text += (text.empty() ? "" : ", ") + thing;
        }
    });
    return all;
}

const Part packages([](Pack& pack) {
    struct Package {
        int id;
        Ink ink;
        const char *left, *middle, *right;
    };
    const Package all[] = {
        {7, ink::butter, "coin", "basket", "gem"},   {14, ink::honey, "coin", "coin", "coin"},
        {15, ink::mint, "ticket", "shield", "cake"}, {16, ink::sky, "heroticket", "star", "heroticket"},
        {17, ink::rose, "gem", "sofa", "gem"},       {18, ink::sky, "up", "house", "up"},
        {19, ink::plum, "up", "house", "up"},        {20, ink::cocoa, "down", "house", "down"},
        {109, ink::plum, "gem", "star", "clock"},
        {21, ink::sea, "bolt", "bolt", "bolt"},      {22, ink::leaf, "ticket", "heroticket", "ticket"},
        {23, ink::butter, "star", "letter", "star"}, {24, ink::honey, "ticket", "order", "ticket"},
        {30, ink::plum, "coin", "cake", "gem"}};
    const std::map<int, Contents> contents = contentsOfPackages();
    for (const Package& one : all)
        for (const auto& [width, height, version] : {std::tuple{258, 268, "_1.png"}, {1001, 402, "_2.png"}}) {
            // at() throws for a package the table lacks, so an id added above needs its row in
            // Packages.table too.
            const auto& [lines, hasBonus] = contents.at(one.id);
            Canvas c(width, height);
            basket(c, one.ink, one.left, one.middle, one.right, true);
            const double size = height / 11.;
            // Measured up from the foot, with more room for two lines and most for the bonus
            // plate. At a height of 402 the letters are about 36.5, so two lines without a plate
            // stand at 296 and 340.
            double y = height - (hasBonus ? 3.7 : lines[1].empty() ? 2.1 : 2.9) * size;
            for (const std::string& line : lines)
                c.text(line, width / 2., y, size, ink::cocoa, size / 4, ink::milk), y += 1.2 * size;
            pack.add("/Package_Image/zunaen.pack." + std::to_string(one.id) + version, c);
        }
    constexpr int firstOffer = 49;
    int number = 0;
    for (const auto& [icon, name] :
         {std::pair{"biscuits", "First crumbs"}, {"bread", "First loaf"}, {"cake", "First feast"}}) {
        Canvas c(335, 378);
        basket(c, ink::rose, "coin", icon, "gem");
        c.text(name, 167, 36, 32);
        // The offers are packages 49, 50 and 51. The number goes up only when the file is named,
        // so buyfirst_pack01.png shows package 49.
        const auto& [money, besides] = contents.at(firstOffer + number).lines;
        c.text(money, 167, 312, 26);
        c.text(besides, 167, 345, 26);
        pack.add("/Icon_Resources/Image_UI_Collection/buyfirst_pack0" + std::to_string(++number) + ".png", c);
    }
});

// How often a package can still be had; the number stands on it.
const Design remaining("remaining", [](Canvas& c, const Words&) {
    c.oval(96, 62, 60, 58).fill(ink::tomato.light(0.1), ink::tomato.dark(0.1)).outline(ink::milk, 5);
    c.text("left", 96, 112, 24, ink::milk, 3, ink::walnut);
});

}  // namespace

}  // namespace pack
