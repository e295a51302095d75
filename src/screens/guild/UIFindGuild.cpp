/*
 * Lists other guilds, each with its emblem, members, comment and trophies. Opening the page asks
 * the server for recommendations, while the button or a return in the name box asks for guilds by
 * name. Both answers go through setDPList, which also shows a notice when there is nothing to
 * list.
 */
#include "screens/guild/UIFindGuild.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/guild/GuildFacts.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/lists/PopupCell.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kDark{43, 23, 11, 255};

// The row keeps its own copy of the guild, so its info button still opens the right one after the
// manager's lists have been replaced by a new answer.
class UIRecommendedGuildDP : public PopupCell {
public:
    UIRecommendedGuildDP(UIBasePopup* page, GuildData guild)
        : PopupCell(page, "UI_Resources_Q/Xml/guild_2 list.xml"), m_guild(std::move(guild)) {}

    void createControl(UIResource* r) override {
        if (r->id == "btn_info")
            return void(
                addButton(r, textOf("UIRECOMMENDEDGUILD_INFO_BTN"),
                          {this, [this] { openPopup(new PopupGuildInfo(m_guild.guildId), {.tag = Tag::question}); }}));
        Sprite* made = createSprite(r->id.c_str());
        // All texts and pictures are children of "sp_bg", so their coordinates count from that
        // sprite, and without it the row stays bare.
        if (r->id != "sp_bg" || !made) return;
        addEmblem(made, m_guild.emblemIndex, points(32, made->size().height / 2));
        addText(made, m_guild.guildName, points(60, 34),
                {.size = 16, .color = kDark, .maxWidth = 190, .anchor = {0, 0.5f}});
        addText(made, textOf("UIGUILDINFO_USERCNT", m_guild.memberCount, m_guild.maxMemberCount), points(60, 14),
                {.size = 11, .color = kDark, .anchor = {0, 0.5f}});
        addText(made, m_guild.comment, points(270, 26),
                {.size = 11, .color = kDark, .maxWidth = 180, .anchor = {0, 0.5f}});
        // Trophy pictures are numbered from 1, the counts from 0. The pictures stand at 160, 194
        // and 228, each with its number starting 10 further right.
        for (int i = 0; i < 3; ++i) {
            addPicture(made, MakeStr("UI_Resources_Q/Image_Guild/trophy_%d", i + 1), points(160 + 34 * i, 14));
            addText(made, std::to_string(m_guild.trophyCounts[static_cast<size_t>(i)]), points(170 + 34 * i, 14),
                    {.size = 10, .color = kDark, .anchor = {0, 0.5f}});
        }
    }

private:
    const GuildData m_guild;
};

}  // namespace

UIFindGuild::UIFindGuild() {
    load("UI_Resources_Q/Xml/guild_2.xml");
    KivoSendDataGuild::callRecommendedGuild({this, [this] {
                                                 // Guilds without members are dropped from a copy, so
                                                 // the manager's list stays as it came. Search
                                                 // results are not filtered in this way.
                                                 auto guilds = guild().recommendGuilds;
                                                 std::erase_if(
                                                     guilds, [](const GuildData& one) { return one.memberCount == 0; });
                                                 setDPList(guilds);
                                             }});
}

void UIFindGuild::createControl(UIResource* r) {
    if (r->id == "edit_btn") makeButton(r, {this, &UIFindGuild::onBtnFind}, this);
    else if (r->id == "edit_name")
        createEditBox("edit_name", this, 12, {42, 21, 10, 255}, 10, textOf("UIFINDGUILD_EDIT_NAME"));
    else createSprite(r->id.c_str(), r->id != "sp_dp");
}

void UIFindGuild::onBtnFind() {
    // The text is sent as typed, without a check for an empty or forbidden name.
    if (auto* box = element<engine::EditBox>("edit_name"))
        KivoSendDataGuild::callFindGuild(box->text(), {this, [this] { setDPList(guild().findGuilds); }});
}

void UIFindGuild::setDPList(const std::vector<GuildData>& guilds) {
    // The earlier notice goes first; otherwise two searches without a result would lay one over
    // the other, and a later hit would still show it.
    if (m_empty) m_empty->removeFromParent();
    m_empty = guilds.empty() ? addText(this, textOf("GUILD_NONE_FOUND"), points(320, 150), {.size = 13, .color = kDark})
                             : nullptr;
    fillRows("sp_dp", 3.6f, guilds, [this](const GuildData& one) { return new UIRecommendedGuildDP(this, one); });
}
