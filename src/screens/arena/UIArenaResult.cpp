/*
 * Shows how an arena fight has ended, and leads the player out of it. The constructor picks the
 * words and, if there is something to report, fills a board for a fight against a rival or against
 * another player; each part then fades in. The tier from before the fight is kept from the start,
 * so that BackToGamePlay can compare it with the present one, close the stage and announce a rise.
 * Callers go through open, which allows one result at a time.
 */
#include "screens/arena/UIArenaResult.h"

#include <cstdlib>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "screens/arena/UIArenaRankUp.h"
#include "screens/arena/UIArenaStage.h"
#include "state/mercenary/ArenaManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace act = engine::act;

namespace {

constexpr Color kGreen{50, 130, 40, 255}, kRed{200, 50, 30, 255};

ArenaManager& arena() { return *ArenaManager::getInstance(); }

// Each thing comes out of nothing.
void fadeIn(Node* node, float delay, float seconds) {
    // Opacity is passed on by the node and its direct children, so the texts on a board fade with
    // it. Children added later would miss this, which is why a board is filled before it is handed
    // over.
    node->setPassesOpacity(true);
    for (const auto& child : node->children()) child->setPassesOpacity(true);
    node->setOpacity(0);
    node->run(act::sequence({act::delay(delay), act::fadeIn(seconds)}));
}

void addAmount(Node* board, const char* icon, int amount, double x) {
    // Nothing gained leaves no trace, not even the icon.
    if (amount < 1) return;
    addPicture(board, std::string("UI_Resources_Q/Image_Common/") + icon, part(x, 0.5));
    addText(board, KivoUtility::getPriceString(amount), part(x + 0.05, 0.5), {.size = 14, .anchor = {0, 0.5f}});
}

}  // namespace

UIArenaResult::UIArenaResult(const ArenaFightSettled& fight)
    : m_fight(fight), m_tierBefore(arena().getArenaTierByScore(fight.scoreBefore, fight.rankingBefore)) {
    constexpr float kWords = 0.3f, kBoard = 0.8f, kSecond = 1;
    constexpr int kWonSound = 4;
    setSize(engine::app().windowSize());
    if (fight.won) playSound(kWonSound);
    // A fight lost to a rival has nothing to count, so the board is left out and the words move
    // down to y 180. A fight with another player changes the score either way.
    const bool hasBoard = fight.won || !fight.isRival;
    if (Sprite* words = addPicture(
            this, fight.won ? "UI_Resources_Q/Image_World/text_victory" : "UI_Resources_Q/Image_World/text_lose",
            points(320, hasBoard ? 217.5 : 180)))
        fadeIn(words, 0.5f, kWords);
    if (Sprite* board = hasBoard
                            ? addPicture(this, "UI_Resources_brask/Image_PVP/pn_score", points(122.5, 114.5), {0, 0})
                            : nullptr) {
        fight.isRival ? showPvEResultPannel(board) : showPvPResultPannel(board);
        fadeIn(board, kBoard, kSecond);
    }
    if (Node* button = addPictureButton(this, "UI_Resources_Q/Image_Common/btn_orange_2", textOf("SCRIPT_STR_DO_BACK"),
                                        points(320, 60), {this, &UIArenaResult::BackToGamePlay}))
        fadeIn(button, kBoard, kSecond);
}

UIArenaResult* UIArenaResult::open(const ArenaFightSettled& fight) {
    if (findOnFloor<UIArenaResult>()) return nullptr;
    auto* result = new UIArenaResult(fight);
    placeOnFloor(result, Z::battle, Tag::arenaResult);
    return result;
}

void UIArenaResult::showPvEResultPannel(Node* board) {
    const _npcRivalData* rival = arena().getRivalDataByEntryNumber(static_cast<int>(m_fight.opponent));
    if (!rival) return;
    addAmount(board, "icon_reward_medal_s", rival->rewardHonor, 0.34);
    addAmount(board, "icon_cash_1", rival->rewards.front().quantity, 0.58);
}

void UIArenaResult::showPvPResultPannel(Node* board) {
    // The sign comes from the outcome and not from the reward: 1500 points and a reward of 20 give
    // 1520 and (+20) when won, 1480 and (-20) when lost.
    const int change = std::abs(m_fight.reward), score = m_fight.scoreBefore + (m_fight.won ? change : -change);
    Label* points = addText(board, textOf("ARENA_RANK_POINT_NUMBER", KivoUtility::getPriceString(score)),
                            part(m_fight.won ? 0.3 : 0.45, 0.5), {.size = 14});
    // Five points past the right end of the score, whose width depends on its digits. The label
    // named points hides the function of that name, hence ::points below.
    const double beside = points->position().x + points->size().width / 2 + 5;
    addText(board, MakeStr(m_fight.won ? "(+%s)" : "(-%s)", KivoUtility::getPriceString(change).c_str()),
            ::points(beside, board->size().height / 2),
            {.size = 14, .color = m_fight.won ? kGreen : kRed, .anchor = {0, 0.5f}});
    const ArenaMatchUpData* other = arena().getMatchUpDataByID(m_fight.opponent);
    // The medals depend on the beaten player's score and ranking, so they are left out if he is
    // not found.
    if (m_fight.won && other)
        addAmount(board, "icon_reward_medal_s", arena().getRewardMedalByScore(other->score, other->ranking), 0.72);
}

void UIArenaResult::BackToGamePlay() {
    // Keeps this popup alive while the stage closes, since the fight and the earlier tier are
    // still read afterwards.
    const Ptr<UIArenaResult> held(this);
    if (auto* stage = findOnFloor<UIArenaStage>()) stage->BackToGamePlay();
    const int tier = arena().getArenaTierByScore(arena().mArenaScore);
    // Fights against rivals are left out, and so is a tier that stayed the same or fell: going
    // from 2 to 3 opens the popup, from 3 to 2 does not.
    if (!m_fight.isRival && tier >= 1 && tier > m_tierBefore && !findOnFloor<UIArenaRankUp>())
        openPopup(new UIArenaRankUp, {.tag = Tag::arenaRankUp, .z = Z::battle});
    UISwallowPopup::BackToGamePlay();
}

static TourStop won{"arena victory", []() -> Node* { return UIArenaResult::open({true, 1, true, 0, 0, 0}); }, 3};
static TourStop lost{"arena defeat", []() -> Node* { return UIArenaResult::open({false, 0, false, 1500, 0, 20}); }, 3};
