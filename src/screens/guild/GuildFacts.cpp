/*
 * Draws a guild's facts on a panel, and offers a popup about another guild with its members and a
 * button to join. The popup loads its layout first and then asks the server; show fills it from
 * otherGuild and otherGuildUsers in GuildDataManager once the answer is there. Joining goes
 * through a question to the player, and receiveJoin tells the outcome, closes the popup and, after
 * success, fetches the player's own guild anew.
 */
#include "screens/guild/GuildFacts.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/guild/GuildUserInfoLayer.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kDark{45, 26, 11, 255};
constexpr Point kLeft{0, 0.5f};

}  // namespace

void addGuildFacts(Node* panel, const GuildData& guild) {
    if (!panel) return;
    // Heights are taken down from the upper edge, so the facts keep their distance from it on
    // panels of different height.
    const double top = panel->size().height;
    addEmblem(panel, guild.emblemIndex, points(34, top - 36));
    addText(panel, guild.guildName, points(64, top - 26),
            {.size = 15, .color = kDark, .maxWidth = 168, .anchor = kLeft});
    addText(panel, textOf("UIGUILDINFO_USERCNT", guild.memberCount, guild.maxMemberCount), points(64, top - 46),
            {.size = 10, .color = kDark, .anchor = kLeft});
    for (int i = 0; i < 3; ++i) {
        // Pictures are numbered from 1 and counts from 0: trophy_1 at x = 146 goes with
        // trophyCounts[0] at 155, and each further pair stands 32 to the right.
        addPicture(panel, MakeStr("UI_Resources_Q/Image_Guild/trophy_%d", i + 1), points(146 + 32 * i, top - 46));
        addText(panel, std::to_string(guild.trophyCounts[static_cast<size_t>(i)]), points(155 + 32 * i, top - 46),
                {.size = 10, .color = kDark, .anchor = kLeft});
    }
    Sprite* notice = addPicture(panel, "UI_Resources_Q/Image_Guild/notice", points(panel->size().width / 2, top - 98));
    // The text hangs on the notice picture, not on the panel, so without the picture there is no
    // text either. Its box leaves 8 free at the left and right, hence the width less 16, and it is
    // anchored by its upper left corner.
    if (notice)
        addText(notice, guild.comment, points(8, notice->size().height - 6),
                {.size = 10,
                 .color = kDark,
                 .box = {notice->size().width - 16, notice->size().height - 10},
                 .fits = true,
                 .alignX = engine::AlignX::left,
                 .alignY = engine::AlignY::top,
                 .anchor = {0, 1}});
}

PopupGuildInfo::PopupGuildInfo(int guild) : m_guildId(guild) {
    m_restoreHud = false;                              // the guild's window is open
    load("UI_Resources_Q/Xml/guild_2_popup.xml");
    setPositionCenter();
    // Comes after load, because show looks up elements of the layout by name.
    KivoSendDataGuild::callGuildInfo(guild, {this, &PopupGuildInfo::show});
}

void PopupGuildInfo::createControl(UIResource* r) {
    // Whoever is in a guild already gets no join button at all: the branch for btn_join below then
    // makes nothing.
    const bool hasGuild = GuildDataManager::getInstance()->IsJoinGuild();
    if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else if (r->id != "btn_join") createSprite(r->id.c_str(), r->id != "sp_dp");
    else if (!hasGuild)
        addButton(r, textOf("UIGUILDINFO_JOIN_BTN"),
                  {this, [this] {
                       const auto& other = GuildDataManager::getInstance()->otherGuild;
                       // The guild's name is needed for the question, so a press does nothing as
                       // long as otherGuild is empty.
                       if (!other) return;
                       ask(textOf("UIGUILDINFO_JOIN_CONFIRM", other->guildName),
                           {this, [this] {
                                KivoSendDataGuild::callJoinGuild(m_guildId, {this, &PopupGuildInfo::receiveJoin});
                            }});
                   }});
}

void PopupGuildInfo::show() {
    const auto* guilds = GuildDataManager::getInstance();
    Node *panel = element("bg_info"), *row = element("sp_dp");
    // sp_dp is needed as well as the panel, since its size and position set out the list of
    // members.
    if (!guilds->otherGuild || !panel || !row) return;
    addGuildFacts(panel, *guilds->otherGuild);
    addText(panel,
            textOf("UIGUILDINFO_ACCOUNTTYPE",
                   textOf(MakeStr("POPUPCREATEGUILD_PERMISSION%d", guilds->otherGuild->joinPermission))),
            points(12, 62), {.size = 10, .color = kDark, .maxWidth = 220, .anchor = kLeft});
    constexpr float kNextRow = 42;  // a part of it says that there are more
    // The list starts 42 below sp_dp and gets the same 42 as extra height beyond its four whole
    // rows. A cell is 1 higher than the picture of a row, which leaves a thin gap between members.
    fillList({.cell = {row->size().width, row->size().height + 1},
              .visible = 4,
              .at = row->position() - Point{0, kNextRow},
              .extra = kNextRow},
             guilds->otherGuildUsers, [this](const GuildUserData& one) {
                 return new GuildUserInfoLayer(this, GuildUserInfoLayer::kOtherMember, one);
             });
}

void PopupGuildInfo::receiveJoin(int result) {
    using Send = KivoSendDataGuild;
    // The result is the index, so the order has to follow the server's codes: 2, for instance,
    // tells that the guild is full. A new code needs its text at its own place.
    constexpr const char* kTexts[] = {"UIGUILDINFO_JOIN_LEAVEEXCEPTION", "UIGUILDINFO_JOIN_DISMISSION",
                                      "UIGUILDINFO_JOIN_FULL",           "UIGUILDINFO_JOIN_ALREADY",
                                      "UIGUILDINFO_JOIN_SUCCESS",        "UIGUILDINFO_JOIN_SIGNUP",
                                      "UIGUILDINFO_JOIN_NONEXIST"};
    const auto& other = GuildDataManager::getInstance()->otherGuild;
    // A result outside the table is told by no text, but the popup still closes below.
    if (result >= 0 && result < static_cast<int>(std::size(kTexts)))
        tell(textOf(kTexts[result], other ? other->guildName : ""));
    // The popup closes whatever the answer was. What follows uses only the result and static
    // calls, none of the popup's members, and should stay so.
    BackToGamePlay();
    if (result != Send::kJoined) return;
    Send::callMyGuildInfo({});                         // its window becomes a member's
    // The list of guild orders is fetched only if CommonDataManager says that the order sheet is
    // in use.
    if (CommonDataManager::getInstance()->getUseGuildOrderSheet()) KivoSendDataFourniture::callGuildOrderList(false);
}

static TourStop stop{"guild other", [] { return openPopup(new PopupGuildInfo(2), {.tag = Tag::question}); }, 2};
