/*
 * Congratulates the player on his new tier with its name and medal, between a turning light and
 * blinking stars. The tier is worked out once, from the score at the time of construction, so
 * ArenaManager must hold the new score before this popup is made.
 */
#include "screens/arena/UIArenaRankUp.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "state/mercenary/ArenaManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace act = engine::act;

// Set ahead of load, because createControl needs it for the name and the medal.
UIArenaRankUp::UIArenaRankUp()
    : m_newTier(ArenaManager::getInstance()->getArenaTierByScore(ArenaManager::getInstance()->mArenaScore)) {
    load("UI_Resources_Q/Xml/PvP_popup2.xml");
}

void UIArenaRankUp::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"): {
            constexpr Size kMedal{84, 93};
            const std::string name = ArenaManager::getArenaRankNameString(m_newTier);
            Sprite* board = createSprite("bg");
            addText(board, name, part(0.5, 0.86), {.size = 15});
            addText(board, textOf("ARENA_RANK_UP_MENT", name), part(0.5, 0.3), {.size = 12});
            // Names take the tier counted from 0, pictures from 1: tier 2 shows Tier_3.png.
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection",
                                                  MakeStr("Tier_%d.png", m_newTier + 1), kMedal, {0.5f, 0.5f}),
                board, part(0.5, 0.58));
            break;
        }
        case hashStr("back_light"):
            // A whole turn ends at the angle where it began, so the endless repeat shows no jump.
            if (Sprite* light = makeSprite(r, this)) light->run(act::forever(act::rotateBy(3, 360)));
            break;
        case hashStr("blink_img"):
            if (Sprite* stars = createSprite("blink_img")) stars->run(act::forever(act::blink(0.5f, 1)));
            break;
        case hashStr("btn_close"):
            addButton(r, textOf("SCRIPT_STR_DO_BACK"), {this, [this] { BackToGamePlay(); }});
            break;
        default: createSprite(r->id.c_str());
    }
}

static TourStop rankUp{
    "arena rank up", []() -> Node* { return openPopup(new UIArenaRankUp, {.tag = Tag::arenaRankUp, .z = Z::battle}); }};
