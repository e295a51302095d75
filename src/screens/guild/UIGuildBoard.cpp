/*
 * Shows the guild's board and sends what the player writes to it. updateData asks the server, and
 * setDPList fills the rows once the answer is there. Writing a message, or a change reported by a
 * row, leads back to updateData, so the list is fetched anew rather than patched here.
 */
#include "screens/guild/UIGuildBoard.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/WordFilter.h"
#include "data/StringDefineDataManager.h"
#include "screens/guild/GuildUserInfoLayer.h"
#include "ui/Buttons.h"
#include "ui/dialogs/Notices.h"

UIGuildBoard::UIGuildBoard() {
    load("UI_Resources_Q/Xml/guild_6.xml");
    updateData();
}

void UIGuildBoard::createControl(UIResource* r) {
    if (r->id == "btn_write") addButton(r, textOf("GUILD_WRITE"), {this, &UIGuildBoard::onBtnWrite});
    else if (r->id == "edit_msg")
        createEditBox("edit_msg", this, 12, {57, 32, 12, 255}, 100, textOf("UIGUILDBOARD_PLACEHOLDER"));
    else createSprite(r->id.c_str(), r->id != "sp_dp");
}

void UIGuildBoard::updateData() { KivoSendDataGuild::callGuildBoardList(id(), {this, &UIGuildBoard::setDPList}); }

void UIGuildBoard::setDPList() {
    fillRows("sp_dp", 3.5f, guild().board, [this](const GuildUserData& one) {
        return new GuildUserInfoLayer(this, GuildUserInfoLayer::kBoard, one, {this, &UIGuildBoard::updateData});
    });
}

void UIGuildBoard::onBtnWrite() {
    auto* box = element<engine::EditBox>("edit_msg");
    if (!box) return;
    const std::string text = box->text();
    // An empty text gets the same message as a forbidden word, and in both cases nothing is sent.
    if (text.empty() || WordFilter::WordFilter::getInstance()->isContainsBadWord(text)) {
        box->setText("");
        return tell(textOf("UIGUILDBOARD_BADWORD"));
    }
    // The box is cleared only in the callback, so the text stays visible while the request is
    // under way.
    KivoSendDataGuild::callGuildBoardWrite(id(), text, 0, {this, [this, box] {
                                                               box->setText("");
                                                               updateData();
                                                           }});
}
