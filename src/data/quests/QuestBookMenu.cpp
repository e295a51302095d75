// The quests' buttons on the main HUD, and what they open.
#include <algorithm>

#include "core/KivoUtility.h"
#include "data/quests/QuestBook.h"
#include "scene/GameScene.h"
#include "scene/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/quests/GameSceneQuest.h"
#include "screens/quests/UIMenuQuest.h"
#include "state/KivoGameData.h"
#include "ui/Popups.h"
#include "ui/dialogs/PopupXmlOneButton.h"

using namespace questbook;

// Puts a line's button into the HUD's column, or refreshes it and moves it to its new place. A
// line that is shown and not locked must have a quest, because the quest is read below.
void QuestBook::ShowMenuQuest(int number) {
    UIMain* const hud = KivoUtility::getUIMain();
    Node* const column = hud ? hud->questColumn() : nullptr;
    QuestStateData& state = *line(number);
    if (!column || !state.isShown || state.isLocked) return;
    // A button that hangs in another column, or in none, is dropped and made anew for the present
    // one.
    if (!state.button || state.button->parent() != column) {
        HideMenuQuest(number);
        state.button = make<UIMenuQuest>(number);
        column->add(state.button);
    }
    // What is new or done comes first.
    const bool isNews = !state.quest->s_read || state.quest->isDone();
    std::erase(m_buttons, number);
    m_buttons.insert(isNews ? m_buttons.begin() : m_buttons.end(), number);
    state.button->refresh();
    arrangeButtons();
}

// Also works for a line without a button. The number has to leave m_buttons before the rest are
// arranged, because arrangeButtons uses the button of each line listed there.
void QuestBook::HideMenuQuest(int number) {
    QuestStateData& state = *line(number);
    if (state.button) state.button->removeFromParent();
    state.button = nullptr;
    std::erase(m_buttons, number);
    arrangeButtons();
}

// A button's place is its index in m_buttons, so the gap left by a hidden one closes.
void QuestBook::arrangeButtons() {
    for (size_t place = 0; place < m_buttons.size(); ++place)
        line(m_buttons[place])->button->SetPosArrage(static_cast<int>(place));
}

// Does nothing on a visit to a friend, whether to show or to hide.
void QuestBook::MenuQuestVisible(bool visible) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    UIMain* const hud = KivoUtility::getUIMain();
    if (scene && !scene->m_bVisitingFriend && hud && hud->questColumn()) hud->questColumn()->setVisible(visible);
}

// --- What a tap opens

void QuestBook::OpenQuestIconMenu(int number) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    GameSceneUI* const hud = KivoUtility::getGameSceneUI();
    if (!scene || !hud || scene->isMakingMode()) return;
    // While the menu is open, a tap only closes it; the quest needs another tap.
    if (hud->isMenuOpen()) {
        hud->showMenu(false);
        return KivoUtility::setGamePopupState(GameScene::kNoPopup);
    }
    // No quest opens on top of another popup.
    if (UIBasePopup::popupCount == 0) OpenQuestMenu(number);
}

// Opens the quest's popup, or for a tutorial line only marks it as seen and read. The friend list
// is closed and the arrow hidden in both cases.
void QuestBook::OpenQuestMenu(int number) {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    GameSceneUI* const hud = KivoUtility::getGameSceneUI();
    QuestStateData& state = *line(number);
    if (!scene || !hud || scene->m_bVisitingFriend || !state.quest) return;
    if (hud->isFriendListOpen()) hud->BackToGameFromFriendList(true);
    HideArrowPositon();
    if (state.kind == LineKind::tutorial) {      // the shop itself teaches it
        set_cur_quest_state(number, lineSeen);
        return Change_Quest_Read(number);
    }
    // A reward that depends on the level is worked out from the player's level while the quest is
    // still unread. Once it is read, opening it again leaves the reward as it was, even if the
    // player has gained levels since.
    QuestData& quest = *state.quest;
    if (!quest.s_read && quest.s_level_sort)
        quest.s_reward_value = quest.s_sent_reward_value =
            quest.rewardAtLevel(KivoGameData::sharedData()->getM_level());
    KivoUtility::setGamePopupState(Tag::quest);
    // Set before the popup opens, while the line's own state says that the popup is open.
    state.returnState = lineSeen;
    set_cur_quest_state(number, linePopupOpen);
    hud->setVisibleUIAll(false);
    openPopup(new GameSceneQuest(number), {.tag = Tag::quest, .z = Z::hud, .move = tUiMove::fromRight});
}

// Differs from OpenQuestMenu in that the line is to return to lineSent, not lineSeen, and the HUD
// stays as it is. The popup gets only the line's number.
void QuestBook::OpenReward(int number) {
    line(number)->returnState = lineSent;
    set_cur_quest_state(number, lineRewardOpen);
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kQuestReward, {.value = number}));
}
