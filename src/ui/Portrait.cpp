/*
 * Dresses a character after an NPC's costume and adds it, at double size, to a box through a
 * clipping window of that box's size.
 */
#include "ui/Portrait.h"

#include <algorithm>

#include "data/staff/CostumeDataManager.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"

void addPortrait(Node* box, int npc) {
    constexpr int kTalks = 205;
    if (!box) return;
    CkivoCharacter::Look look{2, 2, 0, 2, 2, 2, 0, 1};
    const DisplayCostumeData* costume = CostumeDataManager::getInstance()->getItemByNpcId(npc);
    // A costume with fewer parts than the look leaves the default clothes on, because copy_n would
    // otherwise read past its end.
    if (costume && costume->clothes.size() >= look.size())
        std::copy_n(costume->clothes.begin(), look.size(), look.begin());
    auto* person = make<CkivoCharacter>();
    person->readyToRender(0, kTalks, false);
    person->setSetClothes(look);
    person->setFlipCharacter(-1);
    person->setAnchor({0, 0});
    person->setPosition(0, -46);
    person->setScale(2);
    auto* window = make<engine::ClipBox>(box->size());
    window->setPosition(0, 2);
    window->add(person);
    box->add(window);
}
