/*
 * Fills the guild page from the player's own guild data: facts, notice, attendance, leaving, and a
 * row for each member. The constructor loads the layout first and then fills the rows at the place
 * marked by sp_dp. What changes the guild goes out as a command whose callback ends in refresh, so
 * the page doesn't patch its own labels.
 */
#include "screens/guild/UIGuildInfo.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/KivoUtilityScene.h"
#include "core/WordFilter.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "screens/guild/GuildFacts.h"
#include "screens/guild/GuildUserInfoLayer.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

namespace {

void refresh() { KivoSendDataGuild::callMyGuildInfo({}); }  // the window makes its page anew

}  // namespace

UIGuildInfo::UIGuildInfo() {
    load("UI_Resources_Q/Xml/guild_1.xml");
    // Needs load to have run, because the rows are laid out by the element sp_dp. Each row gets
    // refresh to call when it has changed something.
    fillRows("sp_dp", 4.1f, guild().members(), [this](const GuildUserData& one) {
        return new GuildUserInfoLayer(this, GuildUserInfoLayer::kMember, one, {this, &refresh});
    });
}

void UIGuildInfo::createControl(UIResource* r) {
    const GuildData* own = guild().getMyGuildData();
    // With no guild data not one element is made, so the cases below may use own freely.
    if (!own) return;
    switch (hashStr(r->id)) {
        case hashStr("bg_info"):
            if (Sprite* panel = createSprite("bg_info")) {
                addGuildFacts(panel, *own);
                addText(
                    panel,
                    textOf("UIGUILDINFO_TODAY_ATTEND") + " " + textOf("SCRIPT_STR_PEOPLE_CNT", own->todayAttendCount),
                    points(12, 50), {.size = 10, .color = {45, 26, 11, 255}, .anchor = {0, 0.5f}});
            }
            break;
        case hashStr("edit_comment"):
            // Only the master gets an edit box, so the two edit methods below serve him alone.
            if (guild().getMyGrade() == GuildUserData::kMaster)
                createEditBox("edit_comment", this, 9, {42, 21, 10, 255}, 150, textOf("POPUPCREATEGUILD_COMMENT_EDIT"));
            break;
        case hashStr("btn_attendreward"):
            // Caption and enabled state both come from IsAttend, so they can't disagree; the
            // handler asks once more before it sends.
            addButton(r, textOf(guild().IsAttend() ? "UIGUILDINFO_ATTEND_COMPLETE_BTN" : "UIGUILDINFO_ATTEND_BTN"),
                      {this, &UIGuildInfo::onBtnAttendReward}, 10)
                ->setEnable(!guild().IsAttend());
            break;
        case hashStr("btn_attendinfo"):
            addButton(r, textOf("UIGUILDINFO_ATTEND_REWARD_INFO"),
                      {this, [] { KivoSendDataGuild::callGuildAttendInfo(id()); }}, 10);
            break;
        case hashStr("btn_leave"):
            addButton(r, textOf("UIGUILDINFO_LEAVE_BTN"), {this, &UIGuildInfo::onBtnLeave}, 10);
            break;
        default: createSprite(r->id.c_str(), r->id != "sp_dp");
    }
}

// The master goes on from the old notice, and may take it down.
void UIGuildInfo::editBegan(engine::EditBox* box) {
    if (const GuildData* own = guild().getMyGuildData()) box->setText(own->comment);
}

void UIGuildInfo::editReturned(engine::EditBox* box) {
    const std::string text = box->text();
    const GuildData* own = guild().getMyGuildData();
    // An unchanged notice sends nothing, so merely opening and closing the box costs no request.
    if (!own || text == own->comment) return;
    if (WordFilter::WordFilter::getInstance()->isContainsBadWord(text)) {
        // The refused text is wiped from the box only; own->comment stays, and editBegan puts it
        // back at the next try.
        box->setText("");
        return tell(textOf("UIGUILDBOARD_BADWORD"));
    }
    KivoSendDataGuild::callGuildEdit(id(), {.comment = text}, {this, [] {
                                                                   tell(textOf("UIGUILDINFO_EDITCOMMENT_OK"));
                                                                   refresh();
                                                               }});
}

void UIGuildInfo::onBtnAttendReward() {
    if (!guild().IsAttend()) KivoSendDataGuild::callGuildAttend(id(), {this, &refresh});
}

void UIGuildInfo::onBtnLeave() {
    // The master is stopped before the question is even asked.
    if (guild().getMyGrade() == GuildUserData::kMaster) return tell(textOf("UIGUILDINFO_LEAVE_EXCEPTION"));
    // The name is copied now, because the farewell message needs it after ClearMyGuildInfo has
    // run.
    ask(textOf("UIGUILDINFO_CONFIRM_LEAVE"), {this, [name = guild().getMyGuildName()] {
            // This callback is bound to the game scene, not to the page, and uses nothing of the
            // page: only the copied name and free functions.
            KivoSendDataGuild::callGuildOut(id(), {KivoUtility::getGameScenePtr(), [name] {
                                                       GuildDataManager::getInstance()->ClearMyGuildInfo();
                                                       tell(textOf("UIGUILDINFO_LEAVE_OK", name));
                                                       refresh();
                                                   }});
        }});
}
