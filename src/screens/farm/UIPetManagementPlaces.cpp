// Which pet the screen shows. Behind the last one waits the next kind, from some level on.
#include "commands/farm/KivoSendDataPet.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "screens/farm/UIPetManagement.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kNever = 99;  // as the limit of a kind that nobody gets yet

PetDataManager& pets() { return *PetDataManager::getInstance(); }
// With no pets this is -1, because the size becomes an int before 1 is taken away. Position 0 then
// already counts as past the last, and the first kind is offered.
int lastPosition() { return static_cast<int>(pets().getUserPetDataList().size()) - 1; }

}  // namespace

// Decides which arrows and notices fit the selected pet. The next arrow has two uses: it walks to
// another owned pet, or behind the last one it leads to the next kind, whether that can be had now
// or is locked.
void UIPetManagement::changeDragonSoltState() {
    const int position = pets().getSelectedPetPosition();
    const auto showIf = [this](const char* id, bool shown) {
        if (Node* node = element(id)) node->setVisible(shown);
    };
    // The kind after the selected pet's, or 0 when there is no pet: a pet of kind 2 gives 3.
    const int next = pet() ? pet()->kind + 1 : 0, limit = pets().getKindLimitLevel(next);
    const bool isLast = position >= lastPosition(), exists = pets().isPetKind(next);
    const bool canHave = exists && pets().isBuyTypeDragonPossible(next);
    const bool isLocked = isLast && exists && !canHave && !pets().isBuyTypeDragon(next) && limit != kNever;
    showIf("arrow_pre_dragon", !m_effect && position > 0);
    showIf("arrow_next_dragon", !m_effect && (!isLast || canHave || isLocked));
    showIf("second_dragon_notice", isLast && canHave);
    showIf("lock_second_dragon", isLocked);
    if (m_lockLevel) m_lockLevel->setText(MakeStr("Lv.%d", limit));
}

// A step that would leave the list does nothing, so the selected position stays valid and the
// screen is not drawn again.
void UIPetManagement::walk(int step) {
    const int to = pets().getSelectedPetPosition() + step;
    if (to < 0 || to > lastPosition()) return;
    pets().setSelectedPetPosition(to);
    show();
}

void UIPetManagement::onBtnNextDragon() {
    constexpr int kGrades = 6;  // a new pet begins at the first
    if (pets().getSelectedPetPosition() < lastPosition()) return walk(1);
    const int next = pet() ? pet()->kind + 1 : 0;
    // Six grades to a kind, counted from 1: kind 0 asks for pet 1, kind 2 for 6 * 2 + 1 = 13.
    if (pets().isPetKind(next) && pets().isBuyTypeDragonPossible(next)) KivoSendDataPet::callGetPet(kGrades * next + 1);
}

void UIPetManagement::onBtnDragonLock() {
    if (pet()) tell(textOf("STR_POPUP_TEXT_LOCK_SECCOND_DRAGON", pets().getKindLimitLevel(pet()->kind + 1)));
}
