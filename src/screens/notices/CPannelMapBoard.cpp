/*
 * Builds a board with a confirm button and, for a player at city level 0, a picture with a line of
 * text in two colours. All of it happens in the constructor; afterwards only the confirm button
 * acts, and it closes the board.
 */
#include "screens/notices/CPannelMapBoard.h"

#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "state/player/PlayerFloors.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

CPannelMapBoard::CPannelMapBoard() {
    Sprite* back = addPicture(this, "Image_UI_Notice/notice_back", points(0, 0), {0, 0});
    if (!back) return;
    setSize(back->size());
    if (PlayerFloors::sharedData()->getM_cityLevel() == 0) addDowntown(back);
    auto* ok = cUIButtonAction::createButton("Image_UI/phone/btn_pink", textOf("SCRIPT_STR_CONFIRM"), 13);
    if (!ok) return;
    ok->setPosition(414, 36);
    ok->setTapHandler({this, [this] { BackToGamePlay(); }});
    back->add(ok);
    poll(ok);
}

void CPannelMapBoard::addDowntown(Node* back) {
    addPicture(back, "Image_UI_Notice/back_downtown", points(5, 8), {0, 0});
    constexpr Color kLoud{255, 70, 70, 255}, kPlain{183, 76, 101, 255};
    // One line of text in four labels, as each label has a single colour. With the anchor at the
    // left, x is where a piece begins: the first has 95 - 44 = 51 points of room before the
    // second.
    const struct {
        const char* key;
        Color color;
        float x;
    } pieces[] = {{"SCRIPT_MAPBOARD_MAP3_STR01", kLoud, 44},
                  {"SCRIPT_MAPBOARD_MAP3_STR02", kPlain, 95},
                  {"SCRIPT_MAPBOARD_MAP3_STR03", kLoud, 159},
                  {"SCRIPT_MAPBOARD_MAP3_STR04", kPlain, 188}};
    for (const auto& piece : pieces)
        addText(back, textOf(piece.key), points(piece.x, 38), {.size = 15, .color = piece.color, .anchor = {0, 0}});
}

static TourStop stop{"map board", [] { return openPopup(new CPannelMapBoard, {.z = Z::screen}); }};
