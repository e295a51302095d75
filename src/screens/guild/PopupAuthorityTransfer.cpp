/*
 * Lists the members to whom the player can hand the guild, leaving out the player himself. The
 * layout is loaded first because the list takes its position and row size from the element
 * "sp_dp". Every row gets the same callback, which first tells the opener through `changed` and
 * then closes the popup.
 */
#include "screens/guild/PopupAuthorityTransfer.h"

#include "engine/Sprite.h"
#include "screens/guild/GuildUserInfoLayer.h"
#include "state/player/PlayerLogin.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupAuthorityTransfer::PopupAuthorityTransfer(Callback<> changed) {
    m_restoreHud = false;                              // the guild's window is open
    load("UI_Resources_Q/Xml/guild_3_popup.xml");
    setPositionCenter();
    const Node* row = element("sp_dp");
    if (!row) return;
    auto others = GuildDataManager::getInstance()->members();
    // This thins out a local copy, so the manager's own member list still contains the player.
    std::erase_if(others, [](const GuildUserData& one) { return PlayerLogin::sharedData()->isMine(one.userId); });
    const Callback<> done{this, [this, changed] {
                              changed();
                              BackToGamePlay();
                          }};
    fillList({.cell = {row->size().width, row->size().height + 1}, .visible = 4, .at = row->position()}, others,
             [&](const GuildUserData& one) {
                 return new GuildUserInfoLayer(this, GuildUserInfoLayer::kTransfer, one, done);
             });
}

void PopupAuthorityTransfer::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else createSprite(r->id.c_str(), r->id != "sp_dp");
}

static TourStop stop{"guild next master",
                     [] { return openPopup(new PopupAuthorityTransfer({}), {.tag = Tag::question}); }};
