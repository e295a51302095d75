// The quests' buttons on the main HUD, and what they open.
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnitureKind.h"
#include "map/GameScene.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/quests/CPannelQuestEpisode.h"
#include "screens/quests/GameSceneQuest.h"
#include "screens/quests/UIMenuQuest.h"
#include "screens/quests/UIQuestNpcTalk.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"

using namespace questbook;

namespace {

// Taken from the button's class, so that paging here and the places there count with the same
// number.
constexpr int kOnPage = UIMenuQuest::kOnPage;

}  // namespace

// Puts a line's button in the column, or refreshes the one it has. It may be called again at any
// time, as the number is listed in m_buttons just once.
void QuestBook::ShowMenuQuest(int number) {
    UIMain* const hud = KivoUtility::getUIMain();
    Node* const column = hud ? hud->questColumn() : nullptr;
    QuestStateData& state = *line(number);
    if (!column || !state.quest || !state.isShown || state.isLocked) return;
    // Lines up to kLastExtra wait for the player's level; later ones have no such test here.
    if (number <= kLastExtra && PlayerMoney::sharedData()->getM_level() < state.quest->s_level) return;
    // A button that hangs in another column, as after the HUD was built anew, is dropped and made
    // again. The button has to exist before its number is listed, because arrangeButtons uses the
    // button of every listed line unchecked.
    if (!state.button || state.button->parent() != column) {
        HideMenuQuest(number);
        state.button = make<UIMenuQuest>(number);
        column->add(state.button);
    }
    auto place = std::find(m_buttons.begin(), m_buttons.end(), number);
    if (place == m_buttons.end()) place = m_buttons.insert(place, number);
    if (!state.quest->s_read || state.quest->isDone()) moveUp(place);
    state.button->refresh();
    arrangeButtons();
}

// What is new or done comes first. Events and what was done before keep their places: the others make room.
void QuestBook::moveUp(std::vector<int>::iterator place) {
    // Carries the number to the first free place and shifts the others down in their old order.
    // With an event E in front and 7 moving up, E 3 4 7 becomes E 7 3 4, provided that IsQuestOK
    // holds for neither 3 nor 4.
    int moved = *place;
    for (auto at = m_buttons.begin(); at != place; ++at)
        if (*at != kEventLine && !IsQuestOK(*at)) std::swap(*at, moved);
    *place = moved;
}

void QuestBook::HideMenuQuest(int number) {
    QuestStateData& state = *line(number);
    if (state.button) state.button->removeFromParent();
    state.button = nullptr;
    // Must come before arrangeButtons, which would otherwise reach for the button just set to
    // null.
    std::erase(m_buttons, number);
    arrangeButtons();
}

void QuestBook::arrangeButtons() {
    constexpr int kArrows = 1;
    // Removing the last button of the last page would leave an empty page open.
    m_page = std::min(m_page, lastPage());
    UIMain* const hud = KivoUtility::getUIMain();
    if (Node* const column = hud ? hud->questColumn() : nullptr) {
        if (lastPage() > 0 && !column->child<UIQuestArrow>(kArrows)) column->add(make<UIQuestArrow>(), 0, kArrows);
        if (Node* arrows = column->child<UIQuestArrow>(kArrows)) arrows->setVisible(lastPage() > 0);
    }
    // Places count from the start of the open page, so buttons of earlier pages get negative ones.
    // With four on a page and page 1 open, place 5 becomes 1 and place 2 becomes -2.
    for (size_t place = 0; place < m_buttons.size(); ++place)
        line(m_buttons[place])->button->SetPosArrage(static_cast<int>(place) - m_page * kOnPage);
}

// Counts from 0. With four on a page, four buttons give 0 and five give 1. The cast comes before
// the subtraction, because an unsigned 0 - 1 would wrap round.
int QuestBook::lastPage() const { return std::max(0, static_cast<int>(m_buttons.size()) - 1) / kOnPage; }

void QuestBook::turnPage(int by) {
    const int pages = lastPage() + 1;
    // Adding the page count keeps the sum from going negative: one back from page 0 of three is (0
    // - 1 + 3) % 3 = 2.
    m_page = (m_page + by + pages) % pages;
    arrangeButtons();
}

void QuestBook::MenuQuestVisible(bool visible) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    UIMain* const hud = KivoUtility::getUIMain();
    if (scene && !isVisiting() && hud && hud->questColumn()) hud->questColumn()->setVisible(visible);
}

// --- What a tap opens

void QuestBook::OpenQuestIconMenu(int number) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    GameSceneUI* const hud = KivoUtility::getGameSceneUI();
    if (!scene || !hud || !get_cur_quest(number) || scene->isMakingMode()) return;
    // With the menu open, the tap merely closes it; the quest needs another tap.
    if (hud->isMenuOpen()) {
        hud->showMenu(false);
        return KivoUtility::setGamePopupState(GameScene::kNoPopup);
    }
    // Before the day has begun only a tutorial can be opened.
    if (UIBasePopup::popupCount == 0 && (isDayBegun() || line(number)->kind == LineKind::tutorial))
        OpenQuestMenu(number);
}

void QuestBook::OpenQuestMenu(int number) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    GameSceneUI* const hud = KivoUtility::getGameSceneUI();
    QuestStateData& state = *line(number);
    if (!scene || !hud || isVisiting() || !state.quest) return;
    if (hud->isFriendListOpen()) hud->BackToGameFromFriendList(true);
    HideArrowPositon();
    QuestData& quest = *state.quest;
    state.returnState = lineSeen;
    if (state.kind == LineKind::tutorial) {      // the shop itself teaches it
        set_cur_quest_state(number, quest.isDone() ? lineToReward : lineSeen);
        Change_Quest_Now();
        // Set before SetTutorialGuide, which picks the mentor's line by this step.
        m_guide_step = 0;
        if (quest.s_read && !quest.isDone()) SetTutorialGuide(false);
        return Change_Quest_Read(number);        // the lesson begins with the answer
    }
    // Until the quest is read, its reward follows the player's level at each opening; after that a
    // new level no longer changes it.
    if (number > kLastExtra && !quest.s_read && quest.s_level_sort)
        quest.s_reward_value = quest.s_sent_reward_value =
            quest.rewardAtLevel(PlayerMoney::sharedData()->getM_level());
    KivoUtility::setGamePopupState(Tag::quest);
    set_cur_quest_state(number, linePopupOpen);
    hud->setVisibleUIAll(false);
    openPopup(new GameSceneQuest(number), {.tag = Tag::quest, .z = Z::hud, .move = tUiMove::fromRight});
}

void QuestBook::OpenEpisodeMenu(int number) {
    constexpr int kInBook = 3;
    QuestStateData& state = *line(number);
    state.returnState = lineRuns;
    set_cur_quest_state(number, lineEpisodeOpen);
    // Episodes count from 1 and a book holds three: episode 1 gives 0, episode 3 gives 2 and
    // episode 4 gives 0 again. The max keeps an episode number of 0 from giving -1.
    openPopup(new CPannelQuestEpisode(std::max(0, state.episode.number - 1) % kInBook, number),
              {.tag = Tag::quest, .z = Z::hud, .move = tUiMove::fromRight});
}

void QuestBook::OpenNpcTalk(int number) {
    KivoUtility::setGamePopupState(Tag::quest);
    // Noted before the state changes, as in the other methods that open something for a line.
    line(number)->returnState = linePopupOpen;
    set_cur_quest_state(number, lineTalkOpen);
    KivoUtility::addToGameScene(make<UIQuestNpcTalk>(number), Z::hud, Tag::quest);
}

void QuestBook::OpenReward(int number) {
    line(number)->returnState = lineSent;
    set_cur_quest_state(number, lineRewardOpen);
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kQuestReward, {.value = number}));
}
