// What happens when the player has read a notice.
#include "commands/account/KivoSendDataUser.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestData.h"
#include "engine/Label.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/PopupConsumeBonus.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/QuestBook.h"
#include "ui/MadeInCode.h"
#include "ui/UserPhotoManager.h"

namespace {

// Carries out what pressing a notice's button does, for quests, friends, gifts and the shop. Each
// handler reads the values the notice was made with, passes the result to the shared managers or
// to a window open on the floor, and tells by its return value whether the notice may close. The
// story handler depends on two flags that typed() sets. The gift handlers share one queue, whose
// front is the gift on show, so a press first takes that one off and then shows the next.
QuestBook& quests() { return *QuestBook::getInstance(); }

}  // namespace

// --- Quests

// The first tap writes the rest of the story at once; the next one goes on.
bool PopupXmlOneButton::tellStory() {
    enum QuestState { kTold = 9, kReached = 50 };
    // A tap while the letters are still running. The timer stops first, so that it cannot write
    // over the full text, and typed() is called by hand because the stopped timer will not get to
    // it.
    if (!m_storyTyped) {
        Label* story = m_lines.front();
        story->stopTimer("typeText");
        story->setText(m_story);
        typed();
        return false;
    }
    // Taps between the end of the typing and the end of the pause in typed() are swallowed, so a
    // quick double tap does not skip the story.
    if (!m_storyRead) return false;
    const int line = static_cast<int>(m_values.value);
    const QuestData* quest = quests().get_cur_quest(line);
    // Worked out before the quest's state changes below; the pointer is not used after that.
    const bool isFirst = quest && quest->s_story_num == 1;
    // Both branches make the same two calls, but in opposite order, so merging them would change
    // the state that Change_Quest_Now() finds.
    if (quests().IsQuestOK(line)) {
        quests().Change_Quest_Now();
        quests().set_cur_quest_state(line, kReached);
    } else {
        quests().set_cur_quest_state(line, kTold);
        quests().Change_Quest_Now();
        if (isFirst) KivoSoundManager::getInstance()->PlaySoundBGM_Game();
    }
    KivoSoundManager::getInstance()->StopSoundEffecIdx(0);
    return true;
}

bool PopupXmlOneButton::beginQuest() {
    constexpr int kBegun = 20;
    const int line = static_cast<int>(m_values.value);
    quests().set_cur_quest_state(line, kBegun);
    quests().Change_Quest_Read(line);
    KivoSoundManager::getInstance()->StopSoundEffecIdx(0);
    return true;
}

bool PopupXmlOneButton::takeQuestReward() {
    quests().Change_Quest_Complete(static_cast<int>(m_values.value));
    return true;
}

// --- Friends and gifts

bool PopupXmlOneButton::sendPhoto() {
    const int64_t member = RWSocialUserData::ownMember();
    const std::string kept = UserPhotoManager::getInstance()->getPhotoPath(member);
    // A photo changed while the notice was open goes before the one already kept. With neither,
    // only the floor's photo state is saved.
    if (m_photoChanged)
        KivoUtility::userPhotoSendSocial("myPic.jpg", false);
    else if (!kept.empty())
        KivoUtility::userPhotoSendSocial(kept, true);
    else if (GameScene* floor = KivoUtility::getGameScenePtr())
        floor->SavePhotoState();
    VXRManagerAndroid::getInstance()->stopPopupMovieAnd();
    return true;
}

bool PopupXmlOneButton::goOnWithFriends() {
    BackToGamePlayWithIconControl(false);  // the list of friends is still open
    return false;
}

bool PopupXmlOneButton::claimRecommender() {
    KivoSendDataSocial::callRecommenderReward(m_values.value);
    return true;
}

bool PopupXmlOneButton::dropHearts() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Size window = size();
    // The hearts start from the middle of the notice: a size of 300 x 200 gives (150, 100).
    if (floor)
        EffectManager::sharedMng()->addEffectActionHeart(floor, static_cast<int>(m_values.value),
                                                         {window.width / 2, window.height / 2});
    return true;
}

void PopupXmlOneButton::addGiftReceive(const std::string& sender, int cash) {
    m_gifts.push_back({.sender = sender, .cash = cash});
    // A size of 1 after the push means that nothing was on show. A second gift makes it 2 and
    // waits for nextReceived().
    if (m_gifts.size() == 1) showGift();
}

void PopupXmlOneButton::addGiftThanks(const std::string& sender, int64_t member) {
    m_gifts.push_back({.sender = sender, .member = member});
    if (m_gifts.size() == 1) showGift();
}

void PopupXmlOneButton::showGift() {
    // The queue must not be empty here; the callers see to that.
    const Gift& gift = m_gifts.front();
    if (m_kind == kGiftReceived)
        return setLabelMainText(textOf("STR_GIFT_CASH_01", gift.sender), std::to_string(gift.cash));
    if (!m_lines.empty()) m_lines.front()->setText(textOf("STR_GIFT_CASH_02", gift.sender));
    showPhoto(gift.member);
}

bool PopupXmlOneButton::nextReceived() {
    // With two gifts, the first press leaves one, shows it and returns false; the second empties
    // the queue and returns true.
    if (!m_gifts.empty()) m_gifts.pop_front();
    if (!m_gifts.empty()) showGift();
    return m_gifts.empty();
}

bool PopupXmlOneButton::nextThanks() {
    // The command goes out once for the whole queue, after the last thanks has been read.
    if (!nextReceived()) return false;
    KivoSendDataUser::callGiftCashReceive();
    return true;
}

// --- The shop

bool PopupXmlOneButton::toTitle() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) {
        floor->deleteInfo();
        // Set before the scene changes, so that the note is already there when the menu comes up.
        PlayerNotes::sharedData()->setIsReturnMenuScene(true);
        floor->gotoMenuScene();
    }
    return false;  // the change of scene removes the notice
}

bool PopupXmlOneButton::startBuff() {
    if (auto* shop = findOnFloor<CPannelAddCashGoldNew>()) shop->onClose();
    // The cast gives null for furniture of another class, and then no animation starts.
    auto* stand = dynamic_cast<FurnitureFuncStand*>(CFurnitureMng::sharedMng()->getFuncFurniture(m_values.value2));
    if (stand && m_values.value2 > 0) stand->startAnimationBuff();
    return true;
}

bool PopupXmlOneButton::extendShop() {
    // Turns the kinds 48, 49 and 50 into 1, 2 and 3: for cash, 49 - 48 + 1 = 2. The three must
    // stay consecutive in the enum.
    if (auto* shop = findOnFloor<UIDecoShop>()) shop->extend(m_kind - kExtendForGold + 1);
    return true;
}

bool PopupXmlOneButton::refreshEvent() {
    if (auto* bonus = findOnFloor<PopupConsumeBonus>(PopupConsumeBonus::kTag)) {
        bonus->setButtonState();
        bonus->setLockState();
    }
    return true;
}
