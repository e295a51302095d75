/*
 * Builds the notice in its constructor, as a shade over the whole window with the title, the gold
 * and a button on it. A tap on the button takes the notice away and then calls what the caller
 * handed in. Size comes first, since the shade is made as large as the notice.
 */
#include "screens/battle/BattleVerdict.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

BattleVerdict::BattleVerdict(const std::string& title, int gold, Callback<> confirmed) {
    const std::string folder = "UI_Resources_Q/Image_World/";
    setSize(engine::app().windowSize());
    add(make<engine::ColorLayer>(Color{57, 32, 12, 115}, size()));
    addPicture(this, folder + "text_result", points(94, 91), {0, 0});
    addPicture(this, folder + title, points(234, 253), {0, 0});
    addPicture(this, folder + "icon_goldstack", points(285, 203), {0, 0});
    addText(this, KivoUtility::getPriceString(gold), points(326.5, 218.75), {.size = 16, .anchor = {0, 0.5f}});
    engine::Button* button =
        put(KivoUtility::buttonWithFile("UI_Resources_Q/Image_Common/btn_orange_2"), this, points(258, 20), {0, 0});
    if (!button) return;
    addText(button, textOf("SCRIPT_STR_CONFIRM"), part(0.5, 0.55));
    button->onClick({this, [this, confirmed] {
                         removeFromParent();
                         confirmed();
                     }});
}

// The notice is hidden at once and shows itself after the delay, so what happens on the field
// before that stays in view.
void BattleVerdict::showAfter(float seconds) {
    setVisible(false);
    run(act::sequence({act::delay(seconds), act::show()}));
}
