/*
 * Tells a player without a guild so, and offers a button that opens the popup for founding one.
 */
#include "screens/guild/UINoCreateGuild.h"

#include "data/StringDefineDataManager.h"
#include "screens/guild/PopupCreateGuild.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"

UINoCreateGuild::UINoCreateGuild() {
    load("UI_Resources_Q/Xml/guild_0_1.xml");
    addText(this, textOf("UINOCREATEGUILD_NOGUILD"), part(0.5, 0.42), {.size = 14, .color = {116, 93, 67, 255}});
}

void UINoCreateGuild::createControl(UIResource* r) {
    // Every other element of the layout is a plain picture, so a new button there needs a branch
    // here.
    if (r->id != "btn_createguild") createSprite(r->id.c_str());
    else
        addButton(r, textOf("UINOCREATEGUILD_GUILDCREATE"),
                  {this, [] { openPopup(new PopupCreateGuild, {.tag = Tag::question}); }}, 16);
}
