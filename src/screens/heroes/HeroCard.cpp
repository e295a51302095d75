/*
 * Builds the cards of heroes and pets and the small face for grids. Both cards share their rim,
 * name and grade from addCard and their experience bar from addProgress; what differs is the
 * figure and, for heroes, the plate with two numbers. Those numbers come from worthOf, which tells
 * the player's own heroes from others. Everything is read once while the card is built, so a hero
 * who changes needs a new card.
 */
#include "screens/heroes/HeroCard.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/Creature.h"
#include "screens/heroes/Mercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/Gauge.h"
#include "ui/MadeInCode.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
constexpr Color kCream{255, 243, 220, 255}, kGreen{174, 227, 41, 255}, kRed{200, 40, 30, 255};
constexpr float kButtons = 35;  // the height of their row

// Zero or less means that there is no such sign, and the result is null. A caller that goes on to
// use the sign must check it.
Sprite* addSign(Node* parent, const char* name, int number, Place place) {
    return number > 0 ? addPicture(parent, std::string(kFolder) + MakeStr(name, number), place) : nullptr;
}

void addCard(Node* card, int grade, const std::string& name) {
    card->setSize(HeroCard::kSize);
    // The rim is clamped to the seven pictures, but the sign below gets the grade as it is: grade
    // 0 has the first rim and no sign.
    addPicture(card, std::string(kFolder) + MakeStr("hero_card_%d", std::clamp(grade, 1, 7)), points(0, 0), {0, 0});
    addText(addPicture(card, std::string(kFolder) + "hero_name", points(80, 211)), name, part(0.5, 0.5),
            {.size = 12, .color = kCream, .maxWidth = 82});
    addSign(card, "grade_%d", grade, points(18, 210));
}

// The level, and how far it is to the next one: nothing is needed at the last.
void addProgress(Node* card, const std::string& level, int exp, int needed, float foot) {
    addText(addPicture(card, std::string(kFolder) + "hero_level", points(30, 14 + foot)), level, part(0.5, 0.5),
            {.size = 9, .color = kCream, .maxWidth = 44});
    addPicture(card, std::string(kFolder) + "exp_back", points(90, 14 + foot));
    Gauge gauge(addPicture(card, std::string(kFolder) + "exp_bar", points(56.5, 14 + foot), {0, 0.5f}));
    gauge.show(exp, needed);
    const bool isMax = needed < 1;
    // Multiplied in 64 bits, since an experience above about 21 million times 100 would overflow
    // an int. The result is cut down, so 450 of 1200 shows 37%, and it stops at 100%. At the last
    // level the division isn't reached, which matters when `needed` is 0.
    addText(card, isMax ? "MAX" : MakeStr("%d%%", std::min(100, static_cast<int>(int64_t{exp} * 100 / needed))),
            points(90, 14 + foot), {.size = 9, .color = isMax ? kRed : Color{57, 32, 12, 255}});
}

}  // namespace

int worthOf(const sMERCENARY& hero, int type) {
    const sMERCENARY* known = sMERCENARY::find(hero.localIndex);
    // The index alone isn't enough: somebody else's hero may carry one that also belongs to a hero
    // of the player, so the npc_id must match too. For an own hero the numbers are looked up by
    // index, and changes made to the copy passed in don't count.
    if (known && known->npc_id == hero.npc_id) return CMercenaryDataManager::getTotalRate(hero.localIndex, type);
    return MercenaryStatManager::getInstance()->getRivalMercenaryTotalStat(hero.npc_id, type, std::max(1, hero.level),
                                                                           {});
}

HeroCard::HeroCard(const sMERCENARY& hero, Foot foot) {
    // The card keeps its size, so a row of buttons takes room from the figure: the plate rises
    // from 32 to 67 and the level from 14 to 49, while the figure rises by about 30 and shrinks
    // from 2.1 to 1.75.
    const float lift = foot == Foot::buttons ? kButtons : 0;
    addCard(this, hero.grade,
            hero.enchantLevel > 0 ? MakeStr("%s +%d", hero.nickname.c_str(), hero.enchantLevel) : hero.nickname);
    addSign(this, "element_%02d", hero.properties, points(18, 182));
    addSign(this, "job_icon_%d", hero.job, points(18, 157));
    auto* figure = put(make<Mercenary>(hero), this, points(66, 88 + lift * 0.85f));
    // The figure leaves touches to whatever holds the card.
    figure->setTakesTouches(false);
    figure->setScale(lift > 0 ? 1.75f : 2.1f);
    Sprite* plate = addPicture(this, std::string(kFolder) + "hero_numbers", points(65.5, 32 + lift));
    addPicture(plate, std::string(kFolder) + "icon_strength", part(0.1, 0.5));
    addText(plate, KivoUtility::getPriceString(worthOf(hero, RATE_BATTLE_POINT)), part(0.18, 0.5),
            {.size = 11, .color = kGreen, .maxWidth = 42, .anchor = {0, 0.5f}});
    addPicture(plate, std::string(kFolder) + "icon_finds", part(0.65, 0.5));
    addText(plate, KivoUtility::getPriceString(worthOf(hero, RATE_SEARCH)), part(0.74, 0.5),
            {.size = 11, .color = kCream, .maxWidth = 28, .anchor = {0, 0.5f}});
    addLevel(hero, lift);
}

void HeroCard::addLevel(const sMERCENARY& hero, float foot) {
    const auto* abilities = MercenaryAbilityManager::getInstance();
    // A hero without a level counts as level 1, as in worthOf. The most he can reach also depends
    // on his limit break, which therefore goes into both lookups here.
    const int level = std::max(1, hero.level),
              most = abilities->getMaxLevelByGrade(hero.job, hero.grade, hero.limitBreakLevel);
    // At most 30, level 12 reads "Lv.12/30", but level 40 reads just "Lv.40", since a limit below
    // the level would make no sense.
    const std::string text =
        level > most ? MakeStr("Lv.%d", level) : MakeStr("Lv.%d/%d", level, most);  // of Mina's heroes
    addProgress(this, text, hero.exp, abilities->getNextLevelExp(hero.job, hero.grade, level, hero.limitBreakLevel),
                foot);
    if (hero.limitBreakLevel < 1) return;
    Sprite* badge = addPicture(this, "UI_Resources_Q/Image_Evolve/icon_evolve", points(18, 132));
    addText(badge, std::to_string(hero.limitBreakLevel), part(0.5, 0.5), {.size = 9});
}

PetCard::PetCard(const UserPetData& pet) {
    const auto* pets = PetDataManager::getInstance();
    const PetBasicData* row = pets->getPetBasicDataByGrade(pet.grade, pet.kind);
    addCard(this, pet.grade, row ? row->name : "");
    const PetLvExpData* level = pets->getExpDataByGradeAndLevel(pet.grade, pet.level, pet.kind);
    // Without a row for this level nothing is needed, which addProgress shows as the last level.
    addProgress(this, MakeStr("Lv.%d", pet.level), pet.exp, level ? level->levelExp : 0, 0);
    const MonsterData* look = row ? MonsterDataManager::getInstance()->getItemByID(row->monster) : nullptr;
    CkivoCharacter* figure = look ? makeCreature(*look) : nullptr;
    // A pet without basic data, without a look or without actions keeps its card and level but has
    // no figure.
    if (!figure) return;
    figure->setScale(1.6f);
    put(figure, this, part(0.5, 0.24), {0.5f, 0});
    const auto play = [figure, actions = look->actions] {
        constexpr size_t kIdle = 2;  // it changes between them as it likes
        // Picks among the first two actions at most: with five the index is 0 or 1, with one it is
        // 0. makeCreature has refused an empty list, so there is an action to point at.
        const int* next = at(actions, engine::randomBetween(0, static_cast<int>(std::min(kIdle, actions.size())) - 1));
        figure->setAnimationAndLoopCount(*next, 0);
    };
    // Each end picks the next action, so the pet goes on moving; the call below starts the first.
    figure->setEndListener({figure, play});
    play();
}

HeroFace::HeroFace(const sMERCENARY& hero) {
    constexpr float kFace = 53;
    setSize(kSize);
    setPassesOpacity(true);
    addPicture(this, std::string(kFolder) + MakeStr("hero_face_%d", std::clamp(hero.grade, 1, 7)), points(0, 0),
               {0, 0});
    // A face of 53 in a frame of 61 leaves 4 of the rim on each side.
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", hero.thumb, {kFace, kFace}, {0.5f, 0.5f}),
        this, part(0.5, 0.5));
    // The signs are those of the big card, so they are made smaller here. A hero without a grade
    // or element simply lacks that sign.
    for (const auto& [name, number, y] :
         {std::tuple{"grade_%d", hero.grade, 50.0}, {"element_%02d", hero.properties, 32.0}})
        if (Sprite* sign = addSign(this, name, number, points(11, y))) sign->setScale(0.6f);
}
