/*
 * Puts together the small picture of a fighter in a deck. The constructor writes the name and the
 * strength, and one of the show methods then adds the face with its signs, for a hero or for a
 * monster. Whether he is favoured comes with the words but is kept, because the arrow is drawn
 * only in show. Signs whose value is 0 are left out.
 */
#include "screens/battle/FighterFace.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/mercenary/sMERCENARY.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/Creature.h"
#include "screens/heroes/HeroCard.h"
#include "ui/MadeInCode.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
constexpr Color kCream{255, 243, 220, 255}, kGreen{17, 107, 5, 255};

void addSkills(Node* face, const sMERCENARY& hero) {
    // Before his awakening a hero shows only the first kAwakening skills; afterwards all slots are
    // shown, in smaller pictures.
    const size_t count = hero.isAwakened ? sMERCENARY::kSkillSlots : sMERCENARY::kAwakening;
    const float size = hero.isAwakened ? 13 : 15;
    for (size_t i = 0; i < count; ++i) {
        const MercSkill* skill = MercenarySkillDataManager::getInstance()->getSkill(hero.skills[i].skillId);
        if (!skill) continue;
        // The middle of one of count equal columns. With four of them on a width of 61, the first
        // is at 7.6 and the last at 53.4. A skill that isn't found leaves its column free.
        const double x = FighterFace::kSize.width * (static_cast<double>(i) + 0.5) / static_cast<double>(count);
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {size, size}, {0.5f, 0.5f}), face,
            points(x, -9));
        addText(face, std::to_string(hero.skills[i].skillLevel), points(x + 5, -14),
                {.size = 8, .color = kCream, .outline = 1, .z = 1});
    }
}

}  // namespace

FighterFace::FighterFace(const Words& words) : m_isFavoured(words.isFavoured) {
    setSize(kSize);
    // Without a name the strength isn't written either.
    if (words.name.empty()) return;
    addText(this, MakeStr("Lv.%d %s", words.level, words.name.c_str()), points(30.5, 68),
            {.size = 9, .color = {57, 32, 12, 255}, .maxWidth = 60});
    // With skills the number moves from -5 down to -26, below their pictures at -9 and levels at
    // -14. It is green for the favoured.
    if (words.power > 0)
        addText(this, KivoUtility::getPriceString(words.power), points(30.5, words.hasSkills ? -26 : -5),
                {.size = 10, .color = words.isFavoured ? kGreen : Color{33, 20, 12, 255}, .maxWidth = 64});
}

void FighterFace::show(const sMERCENARY& hero, bool withSkills) {
    put(make<HeroFace>(hero), this, part(0.5, 0.5));
    if (hero.job > 0)
        if (Sprite* sign = addPicture(this, std::string(kFolder) + MakeStr("job_icon_%d", hero.job), points(11, 14)))
            sign->setScale(0.6f);
    if (hero.limitBreakLevel > 0)
        if (Sprite* badge = addPicture(this, "UI_Resources_Q/Image_Evolve/icon_evolve", points(51, 14))) {
            badge->setScale(0.7f);
            addText(badge, std::to_string(hero.limitBreakLevel), part(0.5, 0.5), {.size = 9});
        }
    if (m_isFavoured) addPicture(this, std::string(kFolder) + "face_favoured", points(51, 50));
    if (withSkills) addSkills(this, hero);
}

void FighterFace::show(const MonsterData& monster) {
    addPicture(this, std::string(kFolder) + "hero_face_1", part(0.5, 0.5));
    // If there is no creature for the monster, the background and the element still show.
    if (CkivoCharacter* figure = makeCreature(monster)) {
        figure->setScale(0.95f);
        put(figure, this, part(0.55, 0.12), {0.5f, 0});
    }
    showTaste(monster.element);
}

void FighterFace::showTaste(int element) {
    // Elements count from 1, and the picture's number has two digits: 3 becomes element_03.
    if (element < 1) return;
    if (Sprite* sign = addPicture(this, std::string(kFolder) + MakeStr("element_%02d", element), points(11, 50)))
        sign->setScale(0.6f);
}
