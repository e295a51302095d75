/*
 * Shows a hero's stats as they are and as they would be one enchant level higher, with a button
 * that opens MercenaryEnchant for him. Everything is worked out once in the constructor, so the
 * page doesn't follow later changes by itself.
 */
#include "screens/growth/MercEnchantLayer.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/sMERCENARY.h"
#include "screens/growth/MercenaryEnchant.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/lists/StatList.h"

MercEnchantLayer::MercEnchantLayer(UIBasePopup& screen, const sMERCENARY& hero) {
    setSize(MercenaryEquipmentLayer::kPage);
    const auto* enchants = EnchantDataManager::getInstance();
    // Either row may be missing: without the present one the bonus counts as 0, without the next
    // one the right column stays empty.
    const auto *now = enchants->getMercenaryEnchantData(hero.grade, hero.enchantLevel),
               *next = enchants->getMercenaryEnchantData(hero.grade, hero.enchantLevel + 1);
    const bool canRise = hero.enchantLevel < MercenaryEnchant::kTopLevel;
    addText(this,
            canRise ? MakeStr("+%d %s  >  +%d", hero.enchantLevel, hero.nickname, hero.enchantLevel + 1)
                    : MakeStr("+%d %s", hero.enchantLevel, hero.nickname),
            part(0.5, 0.93), {.size = 14, .maxWidth = 240});
    std::vector<StatLine> lines;
    for (int type = RATE_BATTLE_POINT; type < kRateTypes; ++type) {
        const int with = MercenaryStatManager::getInstance()->getMercenaryTotalStat(hero.localIndex, type),
                  bonus = now ? now->stat(type) : 0;
        // The total already holds the present bonus, so that is taken off before the next one is
        // added: 1200 with a bonus of 100 and a next one of 150 gives 1250.
        lines.push_back({statName(type),
                         KivoUtility::getPriceString(with) + (bonus > 0 ? " " + changeText(bonus) : ""),
                         next ? "> " + KivoUtility::getPriceString(with - bonus + next->stat(type)) : ""});
    }
    addStatList(this, StatLook::onPaper({247, 168}), points(4, 62))->show(lines);
    auto* button = screen.addPictureButton(
        this, "UI_Resources_Q/Image_Manage/key_best", textOf("SCRIPT_MERC_ENCHANT_01"), part(0.5, 0.11),
        {this, [one = hero.localIndex] {
             openPopup(new MercenaryEnchant(one), {.tag = Tag::mercenaryEnchant, .z = Z::upgrade});
         }});
    if (button && !canRise) button->setEnable(false);
}
