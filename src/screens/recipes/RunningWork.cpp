/*
 * Tells when the work on a piece of furniture ends, what finishing it costs and how the rest is
 * written. The constructor reads the end once, and secondsLeft() compares it with the clock at
 * each call, so one object can be asked again as time passes.
 */
#include "screens/recipes/RunningWork.h"

#include <algorithm>

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "state/player/PlayerClock.h"
#include "ui/UIBasePopup.h"

namespace {

std::string two(int64_t number) { return MakeStr("%02d", number); }

}  // namespace

RunningWork::RunningWork(const Furniture* piece) {
    if (const auto* machine = dynamic_cast<const CFurnitureMake*>(piece)) {
        end = machine->getTimeForDB();
    } else if (const auto* bench = dynamic_cast<const CFurnitureSpecialRecipe*>(piece)) {
        isSpecial = true;
        // A bench tells the seconds left, not the end, so the clock is added. An idle one keeps an
        // end of 0 and counts as not running.
        if (bench->getMakeState() == eSP_RCP_FUR_STATE::making)
            end = PlayerClock::sharedData()->get_totalsecond() + bench->secondsLeft();
    }
}

Furniture* RunningWork::selectedPiece() {
    Furniture* piece = CFurnitureMng::sharedMng()->getSelectedFurniture();
    return piece ? piece->mainPiece() : nullptr;
}

int64_t RunningWork::secondsLeft() const {
    return std::max<int64_t>(0, end - PlayerClock::sharedData()->get_totalsecond());
}

void hideShortcuts(UIBasePopup& window) {
    for (const char* id : {"btn_cash", "btn_time", "btn_discard", "buyYes", "btn_out"})
        if (Node* button = window.elementIfAny(id)) button->setVisible(false);
}

int finishPrice(int base, int forHalfHour, int64_t secondsLeft) {
    constexpr int64_t kHalfHour = 1800;
    // With a base of 10 and 5 for each half hour, 4000 seconds hold two whole ones and cost 20.
    // Below 1800 seconds only the base is left.
    return base + forHalfHour * static_cast<int>(std::max<int64_t>(0, secondsLeft) / kHalfHour);
}

std::string timerText(int64_t seconds) {
    return textOf("SCRIPT_TIMER", two(seconds / 3600), two(seconds / 60 % 60), two(seconds % 60));
}
