/*
 * The window of a line's running quest: up to two objectives, the reward, and for the story lines
 * the person who asks for it. Loading the layout fills m_rows and the reward buttons;
 * showObjective and showReward then add texts and set what is visible, so they must come after it.
 * The quest is not kept but asked of QuestBook each time. Buttons lead to cash payment, to the
 * place of the task, to the episode book or to the reward, and news of a paid objective refreshes
 * the rows while the window is open.
 */
#include "screens/quests/GameSceneQuest.h"

#include "core/Format.h"
#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Sprite.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/quests/GoTo.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Portrait.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kSoft{119, 96, 67, 255}, kLight{254, 237, 195, 255};

// These are compared with s_reward_type, so the numbers must stay in step with the quest data.
enum Reward { kGold = 1, kExperience = 2, kFurniture = 3, kRecipe = 4, kHearts = 5, kCash = 6 };

QuestBook& book() { return *QuestBook::getInstance(); }

}  // namespace

GameSceneQuest::GameSceneQuest(int line) : m_line(line) {
    // The HUD draws the shadow in place of the popup's own shade. The destructor takes it away
    // again, so the two calls belong together.
    m_hasShade = false;
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->createBgShadow();
    load("UI_Resources_Q/Xml/quest_popup1.xml");
    setPositionCenter();
    const QuestData* shown = quest();
    // Without a quest the bare frame remains. The methods called below use the quest without
    // asking whether it is there, so they must not be reached then.
    if (!shown) return;
    addText(this, shown->s_title, points(175.5, 291.5),
            {.size = 16, .color = engine::kWhite, .maxWidth = size().width * 0.83f});
    showObjective(0);
    showObjective(1);
    showReward();
    addMentor();
    news::hear<ObjectivePaid>({this, &GameSceneQuest::objectiveDone});
}

GameSceneQuest::~GameSceneQuest() {
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->removeBgShadow();
}

// Gives null when the line has no quest, which can also happen while the window is open; code that
// runs later has to check again.
const QuestData* GameSceneQuest::quest() const { return book().get_cur_quest(m_line); }

void GameSceneQuest::createControl(UIResource* r) {
    const QuestData* shown = quest();
    const char* id = r->id.c_str();
    const bool hasMentor = m_line <= questbook::kStoryLines;
    // Of the four icons in the layout only the one that fits the reward is made. Furniture and
    // recipes match none of them and get their own picture in showReward.
    const auto rewardIcon = [&](int type) {
        if (shown && shown->s_reward_type == type) makeSprite(r, this);
    };
    const size_t objective = r->number() == 2 ? 1 : 0;  // the second one's elements have the number 2
    switch (hashStr(r->name())) {
        case hashStr("bgPanel"): createSprite(id); break;
        case hashStr("top_box"):
            // The box itself is not to be seen; it serves as the place for the portrait.
            if (Sprite* box = createSprite(id, hasMentor)) box->setOpacity(0);
            break;
        case hashStr("top_bubble"): createSprite(id, hasMentor); break;
        case hashStr("btn_close"):
            makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this);
            break;
        case hashStr("btn_book"):
            if (hasMentor && book().line(m_line)->episode.number > 0)
                makeButton(r, {this, &GameSceneQuest::openBook}, this);
            break;
        case hashStr("btn_ok"):
            // This button and the one for btn_no are both made, and showReward lets only one of
            // them be seen.
            m_takeReward = makeButton(r, {this, &GameSceneQuest::onBtnOk}, this);
            addText(m_takeReward, textOf("SCRIPT_STR_REWARD"), part(0.5, 0.565), {.size = 10});
            break;
        case hashStr("sp_quest"):
            if (shown && shown->objectives[objective].isThere()) createSprite(id);
            break;
        case hashStr("btn_no"):
            m_noReward = createSprite(id);
            addText(m_noReward, textOf("SCRIPT_STR_REWARD"), part(0.5, 0.5), {.size = 10, .color = kLight});
            break;
        case hashStr("btn_comp"):
        case hashStr("btn_goto"): addButtons(static_cast<int>(objective), r); break;
        // Numbered differently from the other elements: here 1 means the second row, and any other
        // number the first.
        case hashStr("sp_r_compl"): m_rows[r->number() == 1 ? 1 : 0].done = createSprite(id, false); break;
        case hashStr("bubble_help"): {
            constexpr int kAbove = 425;
            Sprite* bubble = createSprite(id, false);
            // Raised so that the help text lies over its neighbours. It stays hidden until
            // goOrExplain shows it.
            if (bubble) bubble->setZ(kAbove);
            m_rows[objective].tip = bubble;
            break;
        }
        case hashStr("sp_re_gold"): rewardIcon(kGold); break;
        case hashStr("sp_re_xp"): rewardIcon(kExperience); break;
        case hashStr("sp_re_heart"): rewardIcon(kHearts); break;
        case hashStr("sp_re_cash"): rewardIcon(kCash); break;
        default: break;
    }
}

// Two for each objective: one finishes it for cash, the other leads to where it is done, or explains it.
void GameSceneQuest::addButtons(int objective, UIResource* r) {
    const QuestData* shown = quest();
    if (!shown) return;
    const QuestObjective& asked = shown->objectives[static_cast<size_t>(objective)];
    Row& row = m_rows[static_cast<size_t>(objective)];
    // An objective that is done when the window opens gets no buttons at all, so row.finish and
    // row.go may be null for good. An objective without a cash price lacks only the first.
    if (!asked.isThere() || asked.isDone()) return;
    if (r->name() == "btn_comp") {
        if (asked.cash <= 0) return;
        row.finish = makeButton(r, {this, [this, objective] { finishForCash(objective); }}, this);
        addPicture(row.finish, "UI_Resources_Q/Image_Common/icon_cash_s.png", part(0.2, 0.5));
        addText(row.finish, std::to_string(asked.cash), part(0.61, 0.69), {.size = 10});
        addText(row.finish, textOf("EN_MENT_FIX_WORK_001"), part(0.61, 0.375), {.size = 8, .maxWidth = 36});
    } else {
        row.go = makeButton(r, {this, [this, objective] { goOrExplain(objective); }}, this);
        // The label asks the same question as goOrExplain does on a tap, so the word on the button
        // agrees with what happens.
        addText(row.go, textOf(canGoTo(asked.kind) ? "SCRIPT_STR_MOVETO" : "SCRIPT_STR_BTN_TIP"), part(0.5, 0.5),
                {.size = 10, .maxWidth = 56});
    }
}

// Runs once for each objective at the start, and again when one is paid. The existing progress
// label marks the second case: then only the number changes, and the title is not added twice.
void GameSceneQuest::showObjective(int objective) {
    constexpr double kY[] = {168, 116};
    const QuestObjective& asked = quest()->objectives[static_cast<size_t>(objective)];
    Row& row = m_rows[static_cast<size_t>(objective)];
    if (!asked.isThere()) return;
    const std::string progress = KivoUtility::progressText(QuestBook::shownProgress(asked), asked.goal);
    if (row.progress) {
        row.progress->setText(progress);
    } else {
        addText(this, asked.title, points(81, kY[objective]),
                {.size = 11,
                 .color = {67, 53, 33, 255},
                 .box = {120, 50},
                 .alignX = engine::AlignX::left,
                 .anchor = {0, 0.5f}});
        row.progress = addText(this, progress, points(49, kY[objective]), {.size = 14, .color = kLight});
    }
    if (row.done) row.done->setVisible(asked.isDone());
    // Either button may be missing, see addButtons.
    for (Node* button : {row.finish, row.go})
        if (button) button->setVisible(!asked.isDone());
}

void GameSceneQuest::showReward() {
    const QuestData& shown = *quest();
    const bool isDone = shown.isDone();
    if (m_takeReward) m_takeReward->setVisible(isDone);
    if (m_noReward) m_noReward->setVisible(!isDone);

    // A value sent for this quest goes before the usual one: sent 300 and usual 500 gives 300,
    // sent 0 gives 500. For furniture and recipes the value is an item's id, not an amount.
    const int value = shown.s_sent_reward_value > 0 ? shown.s_sent_reward_value : shown.s_reward_value;
    std::string text = KivoUtility::getPriceString(value);
    Node* icon = nullptr;
    if (shown.s_reward_type == kFurniture) {
        // An id that is not found still gets a text, but no picture. The same holds for recipes
        // below.
        const FurnitureData* piece = FurnituresManager::getInstance()->getItemByID(value);
        text = piece ? piece->name : textOf("DESC_SIS_MENT_02");
        if (piece)
            icon = KivoUtility::createDownloadSprite(
                "/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", piece->imageNum), {44, 44}, {0.5f, 0.5f});
    } else if (shown.s_reward_type == kRecipe) {
        const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(value);
        text = recipe ? recipe->name : textOf("DESC_SIS_MENT_02");
        if (recipe)
            icon =
                KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", recipe->imageName, {44, 44}, {0.5f, 0.5f});
    }
    addText(this, text, points(165, 61), {.size = 14, .maxWidth = 150});
    if (!icon) return;
    icon->setPosition(57, 45);
    add(icon);
}

// Who asks for it, from the waist up, and his words.
void GameSceneQuest::addMentor() {
    const QuestMentData& talk = book().line(m_line)->talk;
    if (m_line > questbook::kStoryLines) return;
    const std::string name = RWSocialUserData::sharedRWSocialUserData()->getNickname();
    if (Node* bubble = element("top_bubble"))
        addText(bubble, KivoStringUtils::replaceAll(talk.before, "user", name), points(24, 30),
                {.size = 12, .color = kSoft, .box = {bubble->size().width * 0.85f, bubble->size().height},
                 .alignX = engine::AlignX::left, .anchor = {0, 0.5f}});
    addPortrait(element("top_box"), talk.beforeNpc);
    addText(this, talk.after, points(61.75, 206),
            {.size = 9, .color = engine::kBlack, .outline = 2, .outlineColor = engine::kWhite, .z = 1});
}

// --- Buttons

void GameSceneQuest::onBtnOk() {
    const QuestData* shown = quest();
    // The state is changed before the window closes. BackToGamePlay closes the quest only in the
    // state linePopupOpen, so it leaves the one set here alone. Early quests of the main line,
    // numbered below kTutorials, take the state lineTaught instead of lineToReward.
    if (shown && shown->isDone()) {
        const bool isLesson = m_line == questbook::kMainLine && shown->s_story_num < questbook::kTutorials;
        book().set_cur_quest_state(m_line, isLesson ? lineTaught : lineToReward);
        book().Change_Quest_Now();
    }
    slideOut(tUiMove::toRight);
}

void GameSceneQuest::openBook() {
    book().Change_Quest_Read(m_line);
    slideOut(tUiMove::toRight);
    book().OpenEpisodeMenu(m_line);
}

void GameSceneQuest::finishForCash(int objective) {
    const QuestObjective& asked = quest()->objectives[static_cast<size_t>(objective)];
    // Nothing to pay for an objective that is done, nor while the line is in the state lineSent.
    if (asked.isDone() || book().line(m_line)->state == lineSent) return;
    // Nothing is paid here: the player is asked first. With too little cash the question is about
    // charging instead, and it gets no quest data. Objectives are handed on counted from 1, so row
    // 0 goes out as 1.
    const bool canPay = PlayerMoney::sharedData()->getM_cash() >= asked.cash;
    auto* question = openPopup(new PopupTwoButton(canPay ? PopupTwoButton::kFinishQuest : PopupTwoButton::kChargeCash),
                               {.tag = Tag::question});
    if (canPay) question->setQuestData(m_line, objective + 1, asked.cash);
}

void GameSceneQuest::goOrExplain(int objective) {
    // A copy, not a reference: it is still needed after the window has begun to close.
    const QuestObjective asked = quest()->objectives[static_cast<size_t>(objective)];
    if (canGoTo(asked.kind)) {
        slideOut(tUiMove::toRight);
        return void(goTo(asked.kind, asked.target));
    }
    Node* bubble = m_rows[static_cast<size_t>(objective)].tip;
    if (!bubble) return;
    // The text is added at the first tap only. Later taps find it there and just show or hide the
    // bubble.
    if (bubble->children().empty())
        addText(bubble, asked.subject, part(0.5, 0.6),
                {.size = 9, .color = kSoft, .box = {bubble->size().width * 0.9f, bubble->size().height * 0.8f}});
    bubble->setVisible(!bubble->isVisible());
}

void GameSceneQuest::objectiveDone(const ObjectivePaid& paid) {
    // News of other lines is ignored, and so is an objective without a row here. Objectives in the
    // news count from 1, rows from 0.
    if (paid.line != m_line || !quest() || !at(m_rows, paid.objective - 1)) return;
    showObjective(paid.objective - 1);
    // Only the visibility is set again. Calling showReward here would add its text and icon a
    // second time.
    if (m_takeReward) m_takeReward->setVisible(quest()->isDone());
    if (m_noReward) m_noReward->setVisible(!quest()->isDone());
}

void GameSceneQuest::BackToGamePlay() {
    // In any other state something else, such as onBtnOk, has already moved the line on, and
    // closing the quest would disturb that.
    if (quest() && book().line(m_line)->state == linePopupOpen) book().Close_Quest_Popup(m_line);
    UISwallowPopup::BackToGamePlay();
}

static TourStop stop{"quest", [] {
                         QuestBook::getInstance()->OpenQuestMenu(questbook::kMainLine);
                         return findOnFloor<GameSceneQuest>();
                     }, 2};
