/*
 * Draws the cards of heroes and pets out of shared pieces: addCard lays the rim and the grade,
 * addProgress the level and the experience. addCard runs first in both, as it sets the card's
 * size. A needed amount of 0 stands for the highest level, and both cards also pass it when the
 * table has no row for the level, so they say MAX then too.
 */
#include "mercenary/HeroCard.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "mercenary/Mercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/Gauge.h"
#include "ui/MadeInCode.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
constexpr Color kCream{255, 243, 220, 255}, kRed{200, 40, 30, 255};

// Adds nothing and returns null for a number below 1.
Sprite* addSign(Node* parent, const char* name, int number, Place place) {
    return number > 0 ? addPicture(parent, std::string(kFolder) + MakeStr(name, number), place) : nullptr;
}

void addCard(Node* card, int grade) {
    card->setSize(HeroCard::kSize);
    // The clamp holds the picture's number within 1 to 7: grade 0 gets hero_card_1 and 9 gets
    // hero_card_7, while the sign below uses the grade as it is.
    addPicture(card, std::string(kFolder) + MakeStr("hero_card_%d", std::clamp(grade, 1, 7)), points(0, 0), {0, 0});
    addPicture(card, std::string(kFolder) + "hero_name", part(0.5, 0.92));
    addSign(card, "grade_%d", grade, part(0.15, 0.8));
}

void addProgress(Node* card, const std::string& level, int exp, int needed) {
    addText(card, level, part(0.5, 0.255), {.size = 10});
    addPicture(card, std::string(kFolder) + "exp_back", part(0.5, 0.18));
    // The height is worked out here because points() takes lengths, not shares: 226 * 0.18 =
    // 40.68, level with the back.
    Gauge gauge(addPicture(card, std::string(kFolder) + "exp_bar", points(14.5, HeroCard::kSize.height * 0.18), {0, 0.5f}));
    gauge.show(exp, needed);
    const bool isMax = needed < 1;
    // The test for the highest level comes first and keeps the division from meeting 0. In 64 bits
    // exp * 100 can't overflow; 45 of 60 gives 75%, and more than needed stays at 100%.
    addText(card, isMax ? "MAX" : MakeStr("%d%%", std::min(100, static_cast<int>(int64_t{exp} * 100 / needed))), part(0.5, 0.18),
            {.size = 9, .color = isMax ? kRed : Color{57, 32, 12, 255}});
}

}  // namespace

HeroCard::HeroCard(const sMERCENARY& hero) {
    addCard(this, hero.grade);
    addText(this, hero.enchantLevel > 0 ? MakeStr("%s +%d", hero.nickname.c_str(), hero.enchantLevel) : hero.nickname,
            part(0.5, 0.92), {.size = 12, .color = kCream, .maxWidth = 104});
    addSign(this, "element_%02d", hero.properties, part(0.85, 0.81));
    addSign(this, "job_icon_%d", hero.job, part(0.85, 0.7));
    auto* figure = put(make<Mercenary>(hero), this, part(0.48, 0.53));
    figure->setTakesTouches(false);
    figure->setScale(1.55f);
    addLevel(hero);
    addPicture(this, std::string(kFolder) + "strength", part(0.5, 0.075));
    addText(this, KivoUtility::getPriceString(CMercenaryDataManager::getBattlePower(hero.localIndex)), part(0.58, 0.08), {.size = 12});
}

void HeroCard::addLevel(const sMERCENARY& hero) {
    const auto* abilities = MercenaryAbilityManager::getInstance();
    const auto* row = abilities->getMercenaryData(hero.job, hero.grade, hero.level);
    const bool isMax = abilities->isMaxLevel(hero.job, hero.grade, hero.level, hero.limitBreakLevel);
    const int most = abilities->getMaxLevelByGrade(hero.job, hero.grade, hero.limitBreakLevel);
    addProgress(this, MakeStr("Lv.%d / %d", hero.level, most), hero.exp, row && !isMax ? row->exp : 0);
    if (hero.limitBreakLevel < 1) return;
    Sprite* badge = addPicture(this, "UI_Resources_Q/Image_Evolve/icon_evolve", part(0.15, 0.68));
    addText(badge, std::to_string(hero.limitBreakLevel), part(0.5, 0.5), {.size = 9});
}

PetCard::PetCard(const UserPetData& pet) {
    const auto* pets = PetDataManager::getInstance();
    addCard(this, pet.grade);
    const PetBasicData* row = pets->getPetBasicDataByGrade(pet.grade, pet.kind);
    const PetLvExpData* level = pets->getExpDataByGradeAndLevel(pet.grade, pet.level, pet.kind);
    addProgress(this, MakeStr("Lv.%d", pet.level), pet.exp, level ? level->levelExp : 0);
    // Without a row the card keeps its rim and level but has neither name nor figure.
    if (!row) return;
    addText(this, row->name, part(0.5, 0.92), {.size = 12, .color = kCream, .maxWidth = 104});
    const MonsterData* look = MonsterDataManager::getInstance()->getItemByID(row->monster);
    if (!look || look->actions.empty()) return;
    auto* figure = make<CkivoCharacter>();
    figure->M_creatureId = look->id;
    figure->readyToRender(0, look->actions.front(), false);
    figure->setScale(1.6f);
    put(figure, this, part(0.5, 0.32), {0.5f, 0});
    // Captures a copy of the actions, so it doesn't lean on the table row when it runs later.
    const auto play = [figure, actions = look->actions] {
        constexpr size_t kIdle = 2;  // it changes between them as it likes
        // The upper bound is 1 with five actions and 0 with one; an empty list would make it -1,
        // which the return above rules out.
        const int* next = at(actions, engine::randomBetween(0, static_cast<int>(std::min(kIdle, actions.size())) - 1));
        figure->setAnimationAndLoopCount(*next, 0);
    };
    // When an animation ends, play draws the next one; the call below starts the first.
    figure->setEndListener({figure, play});
    play();
}
