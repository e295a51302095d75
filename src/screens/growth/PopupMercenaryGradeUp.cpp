/*
 * Builds one festive page for three occasions: the hero's card, a title and a burst of stars. A
 * broken limit also gets a badge with its number, stamped on.
 */
#include "screens/growth/PopupMercenaryGradeUp.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Stamp.h"
#include "ui/TourStop.h"

PopupMercenaryGradeUp::PopupMercenaryGradeUp(const sMERCENARY& hero, What what, int limitBreak) {
    constexpr int kStars = 1160;
    // Indexed by What, so the order must be that of the enum: rise, awakening, limit.
    constexpr const char* kTitles[] = {"MERC_GRADE_UP", "MERC_AWAKENED", "MERC_LIMIT_BROKEN"};
    constexpr Color kCream{255, 243, 220, 255};
    put(make<HeroCard>(hero), this, points(320, 158));
    addText(addPicture(this, "UI_Resources_Q/Image_Manage/feast_title", points(320, 306)), textOf(kTitles[what]),
            part(0.5, 0.58), {.size = 18, .color = kCream, .maxWidth = 260});
    playEffect(this, kStars, {320 - 65.5f - 5, 158 - 113 + 48}, 1);
    // `limitBreak` counts only from here on, so the other two occasions can leave it at 0.
    if (what != kLimitBroken) return;
    // Depth 2 keeps the badge in front of the stars, which play at 1.
    Sprite* badge = addPicture(this, "UI_Resources_Q/Image_Manage/feast_limit", points(428, 216), {0.5f, 0.5f}, 2);
    if (!badge) return;
    addText(badge, std::to_string(limitBreak), part(0.5, 0.5), {.size = 22});
    pressStamp(badge, 3);
}

static TourStop stop{
    "hero celebrated", []() -> Node* {
        const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(1, 7);
        if (heroes.empty()) return nullptr;
        return openPopup(new PopupMercenaryGradeUp(*heroes.front(), PopupMercenaryGradeUp::kLimitBroken, 1));
    }};
