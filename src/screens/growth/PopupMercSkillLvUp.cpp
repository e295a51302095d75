/*
 * Puts a title, the skill's picture in a frame, and its name with the new level on a result page.
 * The level is shown as the caller gives it; only the name and picture are looked up.
 */
#include "screens/growth/PopupMercSkillLvUp.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "engine/Sprite.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupMercSkillLvUp::PopupMercSkillLvUp(int id, int level) {
    constexpr Color kCream{255, 243, 220, 255};
    const MercSkill* skill = MercenarySkillDataManager::getInstance()->getSkill(id);
    addText(addPicture(this, "UI_Resources_Q/Image_Manage/feast_title", points(320, 270)), textOf("MERC_SKILL_RAISED"),
            part(0.5, 0.58), {.size = 18, .color = kCream, .maxWidth = 260});
    Sprite* box = addPicture(this, "UI_Resources_Q/Image_Manage/skill", points(320, 180));
    // An unknown skill leaves the title, and the frame if it was made; the popup can still be
    // closed by a touch.
    if (!skill || !box) return;
    // The picture put into the frame grows with it, from 42 to about 67 points.
    box->setScale(1.6f);
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {42, 42}, {0.5f, 0.5f}), box,
        part(0.5, 0.5));
    addText(this, MakeStr("%s Lv.%d", skill->name, level), points(320, 110),
            {.size = 16, .color = kCream, .outline = 1});
}

static TourStop stop{"hero skill raised", [] { return openPopup(new PopupMercSkillLvUp(31, 3)); }};
