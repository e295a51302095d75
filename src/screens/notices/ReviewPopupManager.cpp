/*
 * Keeps the device's note of whether the player has rated the game in step with the server's.
 */
#include "screens/notices/ReviewPopupManager.h"

#include <algorithm>
#include <iterator>

#include "commands/account/KivoSendDataUser.h"
#include "engine/Settings.h"

namespace {

constexpr const char* kReviewedKey = "ALREADY_SHOW_REVIEW_POPUP";

}  // namespace

bool ReviewPopupManager::isOpenLevel(int level) {
    constexpr int kLevels[] = {13, 20, 30, 40, 50};
    return std::find(std::begin(kLevels), std::end(kLevels), level) != std::end(kLevels);
}

void ReviewPopupManager::saveServerInfo(int state) {
    // If the server does not know but the device does, the device reports it again. A definite
    // answer from the server overwrites the local flag.
    if (state == kUnknown && engine::settings::flag(kReviewedKey)) KivoSendDataUser::callSetReview();
    if (state == kNotReviewed || state == kReviewed) engine::settings::set(kReviewedKey, state == kReviewed);
}

void ReviewPopupManager::saveReview() {
    engine::settings::set(kReviewedKey, true);
    KivoSendDataUser::callSetReview();
}
