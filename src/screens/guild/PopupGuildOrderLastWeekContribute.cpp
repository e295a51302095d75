/*
 * Shows the guild's order points of last week: the total on top, a list of the members, and the
 * player's own row fixed below it. The list and the own row are both built by rowOf, so they look
 * alike. The popup sends no request and reads what the manager already holds for that week.
 */
#include "screens/guild/PopupGuildOrderLastWeekContribute.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "state/guild/GuildDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kTitle{252, 248, 235, 255}, kDark{57, 32, 12, 255};
constexpr Point kLeft{0, 0.5f};
constexpr RankingRow::Look kRow{.layout = "UI_Resources_Q/Xml/GuildOrderLastWeekContribute_list.xml",
                                .number = {25, 21.25f}};

const GuildDataManager::Contributions& lastWeek() {
    return GuildDataManager::getInstance()->contributions(eWeek::lastWeek);
}

RankingRow* rowOf(const GuildContributeData& one) {
    // The share is a percentage: 250 points of 1000 give 25. A week without points gives 0 instead
    // of a division by zero, and 100.0 keeps the fractions.
    const double share = lastWeek().total > 0 ? one.point * 100.0 / lastWeek().total : 0;
    return new RankingRow(
        kRow, one.rank, one.memberNo,
        {{one.userName, halved(194, 45.5), {.size = 13, .color = kDark, .maxWidth = 135, .anchor = kLeft}},
         {textOf("SCRIPT_STR_RANKING_SCORE", KivoUtility::getPriceString(one.point)),
          halved(485, 58),
          {.size = 10, .color = kDark, .maxWidth = 78, .anchor = kLeft}},
         {textOf("SCRIPT_STR_RANKING_CONTROBUTE", share),
          halved(485, 31),
          {.size = 10, .color = kDark, .maxWidth = 78, .anchor = kLeft}}});
}

}  // namespace

PopupGuildOrderLastWeekContribute::PopupGuildOrderLastWeekContribute() {
    load("UI_Resources_Q/Xml/GuildOrderLastWeekContribute.xml");
    addText(this, textOf("SCRIPT_GUILDORDER_CONTRIBUTE_MENT_04"), halved(384.5, 668), {.color = kTitle});
    addText(this, textOf("SCRIPT_STR_LAST_TOTAL_ORDERPOINT", KivoUtility::getPriceString(lastWeek().total)),
            halved(384.5, 614.5), {.color = kDark});
    setDpList();
}

void PopupGuildOrderLastWeekContribute::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else createSprite(r->id.c_str(), r->id != "dp");  // that one tells how large the rows are
}

void PopupGuildOrderLastWeekContribute::setDpList() {
    const Node* dp = element("dp");
    if (!dp) return;
    // Each row is 4 higher than the template, and the list gets a fifth of a row extra: a template
    // of 46 gives rows of 50 and an extra of 10.
    const Size row{dp->size().width, dp->size().height + 4};
    fillList({.cell = row, .visible = 4, .at = {20.5f, 93.5f}, .extra = row.height / 5}, lastWeek().members, rowOf);
    // This row stands outside the list, so loadSprite is called for it by hand. The Ptr holds the
    // new row until it has been put into the window.
    const auto own = Ptr<RankingRow>::adopt(rowOf(lastWeek().own));
    own->loadSprite();
    put(own.get(), this, points(20.5, 35), {0, 0});
}

static TourStop stop{"guild last week",
                     [] { return openPopup(new PopupGuildOrderLastWeekContribute, {.tag = Tag::lastWeek}); }};
