/*
 * Follows one recipe on the bench from the saved row to the finished piece. checkState derives the
 * state from the recipe and the seconds left, and changeState shows it by balloon and by the
 * clerk's animation. While the state is waiting, checkState changes nothing, so another caller has
 * to end it.
 */
#include "map/furniture/CFurnitureSpecialRecipe.h"

#include "data/furniture/FurnituresManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "map/CStateBalloon.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/SavedPiece.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/FSMUtil.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"

using State = eSP_RCP_FUR_STATE;

void CFurnitureSpecialRecipe::takeSaved(const SavedPiece& row) {
    FurnitureStaffed::takeSaved(row);
    const Row state(row.state);
    m_recipeId = state.integer(0, -1);
    m_recipeLevel = state.integer(1, -1);
    m_time = state.number(2, -1);
}

void CFurnitureSpecialRecipe::checkState() {
    if (m_makeState == State::waiting) return;
    // The recipe is tested before the time, as an empty bench has no time worth reading.
    if (m_recipeId < 1) return changeState(State::free);
    changeState(secondsLeft() <= 0 ? State::done : State::making);
}

int64_t CFurnitureSpecialRecipe::secondsLeft() const {
    const SpecialRecipeData* recipe =
        SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(m_recipeId, m_recipeLevel);
    // A recipe that is not found brings no saving, even on a bench bought for cash.
    const bool isFaster = recipe && m_item && m_item->priceCash > 0;
    return KivoUtility::calcRemainTimeForSec(std::to_string(m_time)) - (isFaster ? secondsSaved(*recipe) : 0);
}

int CFurnitureSpecialRecipe::secondsSaved(const SpecialRecipeData& recipe) {
    // A recipe of 600 seconds that takes 480 for cash saves 120, so 300 seconds left become 180.
    // The lower bound of 0 keeps a cash time above the normal one from adding seconds.
    return KivoRuleData::sharedData()->getSpRcpServerFix() ? 0 : std::max(0, recipe.time - recipe.timeForCash);
}

void CFurnitureSpecialRecipe::changeState(State state) {
    if (state == m_makeState) return;
    dropBalloon();
    m_makeState = state;
    if (state == State::unset) return;
    constexpr int kFree = 100;
    if (state == State::free) putBalloon([this](auto& balloon) { balloon.BalloonWithKindAni(kFree, this, true); });
    if (state == State::done)
        putBalloon([this](auto& balloon) { balloon.BalloonWithIcon(this, m_recipeId, m_recipeLevel); });
    if (GCharacter* clerk = shopfloor::character(m_clerkCharacter))
        FSMUtil::setAnimationByDirection(clerk, state == State::making ? m_aniWork : m_aniIdle, 0);
}
