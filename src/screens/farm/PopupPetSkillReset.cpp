/*
 * Offers one action at two prices. createControl() turns the elements of the layout into the two
 * price buttons, the close button or plain pictures, and each price button hands its own price to
 * pay(). That either sends the reset and closes, or offers the player more money.
 */
#include "screens/farm/PopupPetSkillReset.h"

#include "commands/farm/KivoSendDataPet.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/dialogs/Offers.h"
#include "screens/farm/UIPetManagement.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupPetSkillReset::PopupPetSkillReset() {
    load("UI_Resources_brask/Xml/Dragon_popup.xml");
    addText(this, textOf("PET_SKILL_RESET_WARRING"), part(0.5, 0.64), {.size = 14, .box = {240, 0}});
}

void PopupPetSkillReset::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_gold"): addPrice(r, Currency::gold); break;
        case hashStr("btn_cash"): addPrice(r, Currency::cash); break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupPetSkillReset::addPrice(UIResource* r, Currency currency) {
    const auto* pets = PetDataManager::getInstance();
    const UserPetData* pet = pets->getSelectedPet();
    const PetLvExpData* level = pet ? pets->getExpDataByGradeAndLevel(pet->grade, pet->level, pet->kind) : nullptr;
    // No pet, or no row for its grade and level, means no button at all, so nothing can be tapped
    // without a price.
    if (!level) return;
    // The price is copied into the button. It belongs to the level the pet had when the popup was
    // built.
    const Cost price{currency, currency == Currency::gold ? level->resetGold : level->resetCash};
    addCost(makeButton(r, {this, [this, price] { pay(price); }}, this), price, part(0.5, 0.55), {.size = 13});
}

void PopupPetSkillReset::pay(Cost price) {
    // If the offer's callback runs, it closes the pet screen first, if that is open, and then this
    // popup.
    if (!price.canPay())
        return offerMoney(price.currency, {this, [this] {
                                               if (auto* screen = findOnFloor<UIPetManagement>())
                                                   screen->BackToGamePlay();
                                               BackToGamePlay();
                                           }});
    // The pet is looked up again at the tap. The command gets only the pet's index and whether
    // cash is used, not the amount.
    if (const UserPetData* pet = PetDataManager::getInstance()->getSelectedPet())
        KivoSendDataPet::callPetSkillReset(pet->localIndex, price.currency == Currency::cash);
    BackToGamePlay();
}

static TourStop stop{"pet forgets", [] { return openPopup(new PopupPetSkillReset, {.tag = Tag::petSkillReset}); }};
