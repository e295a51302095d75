/*
 * Keeps what lies on a selling piece and the state of that sale. Goods arrive through takeSaved,
 * displayItem or startSale, and soldItem then lowers what remains. When nothing remains the piece
 * waits in soldOut until completeCollecting empties it, while -1 empties it at once. The estimate
 * by the clock is worked out on request and changes neither the count nor the state.
 */
#include "map/furniture/FurnitureSelling.h"

#include <algorithm>

#include "data/recipes/RecipeManager.h"
#include "map/furniture/SavedPiece.h"
#include "state/KivoUtilityTime.h"

// Leaves m_state alone: deriveState works it out afterwards from the remaining count.
void FurnitureSelling::takeSaved(const SavedPiece& row) {
    FurnitureFunc::takeSaved(row);
    const Row state(row.state);
    const auto integer = [&state](int place) { return state.integer(place, -1); };
    m_recipeId = integer(0);
    m_recipeLevel = integer(1);
    m_remaining = integer(2);
    m_count = integer(3);
    m_salePeriod = state.number(4, -1);
    m_displayTime = state.text(5);
    m_makerId = integer(6);
    // With 12 left of 10 this gives 10. A count of -1 must stay out of it, or the minimum would be
    // -1 and the piece would look empty.
    if (m_remaining != -1 && m_count != -1) m_remaining = std::min(m_remaining, m_count);
}

void FurnitureSelling::displayItem(const RecipeData* recipe, int count, int makerId) {
    // Goods still on sale and takings not yet collected must not be overwritten.
    if (!recipe || count < 1 || m_state == SaleState::selling || m_state == SaleState::soldOut) return;
    m_recipeId = recipe->recipeNum;
    m_count = m_remaining = count;
    m_makerId = makerId;
    m_state = SaleState::selling;
}

void FurnitureSelling::startSale(const Sale& sale) {
    m_recipeId = sale.recipe;
    m_recipeLevel = sale.level;
    m_count = m_remaining = sale.count;
    m_salePeriod = sale.period;
    m_displayTime = sale.since;
    m_makerId = sale.makerId;
    m_state = SaleState::selling;
    hasSold();
}

void FurnitureSelling::soldItem(int remaining) {
    // Only a lower number is taken, so a late or repeated report changes nothing: with 5 left, 5
    // and 7 are ignored and 3 is accepted. -1 passes as well, being lower than 0.
    if (m_state != SaleState::selling || remaining >= m_remaining) return;
    m_remaining = remaining;
    if (remaining == -1) {
        clearGoods();
    } else if (remaining == 0) {
        m_state = SaleState::soldOut;
        hasSoldOut();
    }
    hasSold();
}

void FurnitureSelling::completeCollecting() {
    if (m_state == SaleState::soldOut) clearGoods();
}

void FurnitureSelling::clearGoods() {
    m_recipeId = m_recipeLevel = m_makerId = m_remaining = -1;
    m_count = 0;
    m_salePeriod = -1;
    m_displayTime.clear();
    m_state = SaleState::empty;
}

int64_t FurnitureSelling::saleEnd() const { return KivoUtility::calcTotalSec(m_displayTime) + m_salePeriod; }

bool FurnitureSelling::isOnSale() const {
    return m_state == SaleState::selling && saleEnd() > KivoUtility::getCurrentTimeSecond();
}

void FurnitureSelling::deriveState() {
    // A state that is already set wins, so a second call does no harm to a running sale.
    if (m_state != SaleState::unset) return;
    m_state = m_remaining == 0 ? SaleState::soldOut : m_remaining == -1 ? SaleState::empty : SaleState::selling;
}

// Each piece takes the same part of the sale period.
int FurnitureSelling::getRemainCntBySimulation() const {
    if (m_displayTime.empty() || m_salePeriod < 1 || m_remaining < 1 || m_count < 1) return -1;
    const int64_t perPiece = m_salePeriod / m_count;
    // A period shorter than the count leaves less than a second for each piece, and the division
    // below would be by zero.
    if (perPiece < 1) return -1;
    // A start that is still ahead counts as no time passed.
    const int64_t elapsed = std::max<int64_t>(0, -KivoUtility::calcRemainTimeForSec(m_displayTime));
    // Ten pieces over 3600 seconds take 360 each, so after 1000 seconds 2600 / 360 leaves 7. The
    // minimum is needed because perPiece is rounded down: 30 pieces over 100 seconds would give 33
    // at the start.
    return std::min(m_count, static_cast<int>((m_salePeriod - elapsed) / perPiece));
}
