/*
 * Runs the practice of one hero, in which another hero is used up to raise a skill. FoodScreen
 * supplies the hero and the list of chosen food, while the code here says who may be food, shows
 * levels and price, and sends the request once the player has agreed. The outcome comes back as
 * HeroSkillsRaised news, which opens the popup with the result.
 */
#include "screens/growth/UIMercSkillUp.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/growth/PopupMercSkillLvUp.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

const MercenarySkillDataManager& skills() {
    return *MercenarySkillDataManager::getInstance();
}

// The last slot counts only for an awakened hero, so one who isn't has kSkillSlots - 1.
size_t countOf(const sMERCENARY& one) {
    return one.isAwakened ? sMERCENARY::kSkillSlots : sMERCENARY::kSkillSlots - 1;
}

}  // namespace

UIMercSkillUp::UIMercSkillUp(int hero) : FoodScreen(hero, "MERC_PRACTICE") {
    start();
    news::hear<HeroSkillsRaised>({this, &UIMercSkillUp::raised});
}

MercenaryList UIMercSkillUp::candidates() const {
    return CMercenaryDataManager::Instance()->getSkillLvUpMercList(m_hero, hero()->skillup_group);
}

void UIMercSkillUp::showGain() {
    const sMERCENARY& one = *hero();
    std::vector<StatLine> lines;
    for (size_t slot = 0; slot < countOf(one); ++slot)
        if (const MercSkill* skill = skills().getSkill(one.skills[slot].skillId))
            lines.push_back({skill->name, "Lv." + std::to_string(one.skills[slot].skillLevel)});
    showNumbers(lines);
    setNote(textOf(candidates().empty() ? "SCRIPT_MERC_SKILL_UP_07" : "MERC_PRACTICE_NOTE"));
    // mayAdd lets in one food at most, so this is either nothing or the cost of one practice. The
    // cost is widened before it is multiplied, which keeps the product out of int.
    showPrice(int64_t{KivoRuleData::sharedData()->getSkillUpCost()} * static_cast<int64_t>(chosen().size()),
              textOf("SCRIPT_MERC_SKILL_UP_01"), !chosen().empty());
}

void UIMercSkillUp::onBtnUpgrade() {
    const sMERCENARY& one = *hero();
    bool isFull = true;
    std::array<int, 4> levels{};
    for (size_t slot = 0; slot < one.skills.size(); ++slot) {
        levels[slot] = one.skills[slot].skillLevel;
        // A slot that the hero can't use yet counts as full; otherwise a hero without awakening
        // could pass this check with every usable skill at its maximum. The levels are still noted
        // for each slot, because they go with the request.
        isFull = isFull && (slot >= countOf(one) || skills().isMaxLevel(one.skills[slot].skillId, levels[slot]));
    }
    if (isFull) return tell(textOf("SCRIPT_MERC_SKILL_UP_03"));
    if (chosen().empty()) return;
    if (!canPay()) return offerMoney(Currency::gold);
    ask(textOf("SCRIPT_MERC_SKILL_UP_06"),
        {this, [this, levels] { KivoSendDataMercenary::sendDataMercSkillUp(m_hero, chosen(), levels); }});
}

void UIMercSkillUp::raised(const HeroSkillsRaised& result) {
    // The test for a negative slot has to come before the cast, which would turn -1 into a huge
    // index.
    if (result.hero != m_hero || result.slot < 0 || !hero()) return;
    openPopup(new PopupMercSkillLvUp(hero()->skills[static_cast<size_t>(result.slot)].skillId, result.level),
              {.tag = Tag::skillUpResult});
}

static TourStop stop{"hero practice", []() -> Node* {
                         const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(3, 7);
                         return heroes.empty()
                                    ? nullptr
                                    : openPopup(new UIMercSkillUp(heroes.front()->localIndex), {.tag = Tag::skillUp});
                     }};
