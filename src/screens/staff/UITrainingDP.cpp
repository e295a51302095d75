/*
 * Builds the two kinds of cells in the training screen: a training with its level, time and
 * reward, and a piece of help with its countdown. For a training, state and level are settled
 * before the base class is built, because the state chooses the layout. createControl then leaves
 * out the elements that do not fit that state, and loadSprite adds texts and picture on top.
 * Learning checks the price, asks the player and only then sends the purchase.
 */
#include "screens/staff/UITrainingDP.h"

#include <algorithm>

#include "commands/staff/KivoSendDataTraining.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/TrainingManager.h"
#include "engine/Widget.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/KivoUtilityTime.h"
#include "state/items/TrainingInven.h"
#include "state/recipes/RecipeSetManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

const TrainingInven& trainings() { return *TrainingInven::getInstance(); }

// A training that the player does not own has level 0.
int levelOf(const TrainingData& training) {
    const InvenTrainingInfo* own = trainings().getTraining(training.trainingNum);
    return own ? own->rewardStep : 0;
}

}  // namespace

// --- A training

UITrainingDP::UITrainingDP(UIBasePopup* screen, const TrainingData& training)
    : UITrainingDP(screen, training, stateOf(training), levelOf(training)) {}

// Takes the friend's level as given and never looks into the player's own inventory.
UITrainingDP::UITrainingDP(UIBasePopup* screen, const TrainingData& training, int friendsLevel)
    : UITrainingDP(screen, training, kFriends, friendsLevel) {}

// layoutOf is static because it runs here before the cell's members exist.
UITrainingDP::UITrainingDP(UIBasePopup* screen, const TrainingData& training, State state, int level)
    : PopupCell(screen, layoutOf(state)), m_training(training), m_state(state), m_level(level) {}

// Ownership is asked first, so an owned training stays owned whatever the recipes say. After that,
// a recipe for the training makes it learnable and the lack of one locks it.
UITrainingDP::State UITrainingDP::stateOf(const TrainingData& training) {
    if (trainings().IsOwnTraining(training.trainingNum)) return kOwned;
    return RecipeSetInven::getInstance()->getRecipeTraining(training.trainingNum) ? kLearnable : kLocked;
}

const char* UITrainingDP::layoutOf(State state) {
    switch (state) {
        case kLocked: return "UI_Resources_brask/Xml/alba_list1.xml";
        case kOwned: return "UI_Resources_brask/Xml/alba_list2.xml";
        // Learnable trainings and those of friends share this layout; createControl gives the
        // button to the learnable ones alone.
        default: return "UI_Resources_brask/Xml/alba_list3.xml";
    }
}

void UITrainingDP::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("skill"):
            // One picture for each level reached: level 2 draws numbers 1 and 2, level 0 none.
            if (r->number() <= m_level) createSprite(r->id.c_str());
            break;
        case hashStr("gold_s"):
            if (m_training.rewardType == 0) createSprite(r->id.c_str());
            break;
        case hashStr("xp_s"):
            if (m_training.rewardType != 0) createSprite(r->id.c_str());
            break;
        case hashStr("btn_action"):
            if (m_state == kLearnable)
                if (Node* button = addButton(r, {this, &UITrainingDP::learn})) {
                    addText(button, textOf("DESC_LEARN"), part(0.5, 0.7));
                    addCost(button, {currencyFrom1(m_training.priceType), m_training.price}, part(0.5, 0.3));
                }
            break;
        default: createSprite(r->id.c_str());
    }
}

void UITrainingDP::loadSprite() {
    // The base class goes first, since everything below hangs on the layout's bg_box. Without that
    // element the cell gets no texts or picture.
    PopupCell::loadSprite();
    Node* card = element("bg_box");
    if (!card) return;
    addText(card, m_training.name, points(70, 214), {.color = {230, 228, 227, 255}, .maxWidth = 120, .z = 1});
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Training", m_training.image + ".jpg", {104, 78},
                                          {0.5f, 0.5f}),
        card, points(70, 155), {0.5f, 0.5f}, 1);
    const auto line = [&](const char* band, const char* key, const std::string& value) {
        addText(element(band), textOf(key), part(0.06, 0.5), {.size = 11, .maxWidth = 50, .anchor = {0, 0.5f}});
        addText(element(band), value, part(0.94, 0.5), {.size = 11, .maxWidth = 60, .anchor = {1, 0.5f}});
    };
    // Turns the level into an index of the values. With three values, level 0 shows the first, as
    // a preview of what learning brings, level 3 the third, and level 5 also the third. The row
    // needs at least one value.
    const int step = std::clamp(m_level, 1, static_cast<int>(m_training.values.size())) - 1;
    line("bgTop", "STR_ARBEIT_02_TIME",
         textOf("STR_ARBEIT_04_TIME_FIG", KivoUtility::getMSecondString(m_training.time)));
    line("bgBot", "STR_ARBEIT_03_RWD", std::to_string(m_training.values[static_cast<size_t>(step)]));
    if (m_state == kOwned)
        addText(card, textOf("DESC_POPUP_RCSET_ACQUIRED05"), points(70, 27),
                {.color = engine::kWhite, .maxWidth = 110, .z = 3});
}

// A player who cannot pay gets the offer for the currency he lacks, and no question.
void UITrainingDP::learn() {
    const Cost price{currencyFrom1(m_training.priceType), m_training.price};
    if (!price.canPay()) return offerMoney(price.currency);
    // The number is copied into the answer's function, which therefore does not need this cell
    // when the player replies.
    ask(textOf("TRAINING_LEARN", m_training.name), {popup(), [number = m_training.trainingNum] {
                                                        KivoSendDataTraining::callDataTrainingBuy(number);
                                                    }})->setCostBar(price);
}

// --- Help for a friend

UITrainingInvenDP::UITrainingInvenDP(UIBasePopup* screen, const InvenSendRequestTrainingInfo& request)
    : PopupCell(screen, "UI_Resources_brask/Xml/alba_ask_box.xml"),
      m_nickname(request.nickname),
      m_endTime(request.endTimeText),
      m_member(request.memberNo),
      m_works(request.state == TrainingRequest::kWorking) {}

// Uses the cell's own copies of nickname and end time, so the request itself need not stay in
// memory.
void UITrainingInvenDP::loadSprite() {
    constexpr int kPhoto = 50;
    PopupCell::loadSprite();
    Node* box = element("bg_box");
    if (!box) return;
    put(UserPhotoManager::getInstance()->getUserPhoto(m_member, kPhoto, true), box, points(12, 11.5), {0, 0});
    addText(box, m_nickname, points(76, 50), {.size = 13, .maxWidth = 200, .anchor = {0, 0.5f}});
    m_status = addText(box, textOf("DESC_TRAINING_MENT_03"), points(76, 24),
                       {.size = 11, .color = {141, 77, 42, 255}, .maxWidth = 200, .anchor = {0, 0.5f}});
    // Help that is not being worked on keeps the fixed text. The label is made before the
    // countdown starts because each tick writes into it.
    if (m_works) m_countdown.run(this, KivoUtility::calcTotalSec(m_endTime), &UITrainingInvenDP::timeTick);
}

// With 90 seconds left it shows the remaining time; from 0 on it shows the closing text.
void UITrainingInvenDP::timeTick(int64_t left) {
    if (m_status)
        m_status->setText(left > 0 ? KivoUtility::getRemainTimeString(static_cast<int>(left))
                                   : textOf("DESC_POPUP_RCSET_ACQUIRED06"));
}
