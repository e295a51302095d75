/*
 * Gives the master two lists on one page: the members in rows for managing, and the people who
 * asked to join. The members are at hand at once, while the applicants are asked for last and
 * shown by showApplicants as the callback.
 */
#include "screens/guild/UIGuildUserList.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "data/StringDefineDataManager.h"
#include "screens/guild/GuildUserInfoLayer.h"
#include "ui/MadeInCode.h"

namespace {

void refresh() { KivoSendDataGuild::callMyGuildInfo({}); }

}  // namespace

UIGuildUserList::UIGuildUserList() {
    load("UI_Resources_Q/Xml/guild_3.xml");
    fillRows("sp_dp", 4.1f, guild().members(), [this](const GuildUserData& one) {
        return new GuildUserInfoLayer(this, GuildUserInfoLayer::kManage, one, {this, &refresh});
    });
    KivoSendDataGuild::callGuildJoininglist(id(), {this, &UIGuildUserList::showApplicants});
}

void UIGuildUserList::createControl(UIResource* r) {
    // The prefix covers both sp_dp and sp_dp_apply, which only mark where the lists go.
    Sprite* made = createSprite(r->id.c_str(), !r->id.starts_with("sp_dp"));
    if (r->id == "bg_apply")
        addText(made, textOf("GUILD_APPLICANTS"), points(12, 206), {.size = 12, .anchor = {0, 0.5f}});
}

void UIGuildUserList::showApplicants() {
    // Reads joiningUsers from the manager, so it belongs after the request made in the
    // constructor.
    fillRows("sp_dp_apply", 4, guild().joiningUsers, [this](const GuildUserData& one) {
        return new GuildUserInfoLayer(this, GuildUserInfoLayer::kJoining, one, {this, &refresh});
    });
}
