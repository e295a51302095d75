/*
 * Builds a quiz from a table row and three recipes, and passes the player's grade on to the guest
 * who asked. open draws the question and shows the popup; when QuizGame reports the grade,
 * answered writes it into the guest's AI and lets the AI go on. The critic's version differs in
 * its table, layout and tag, and also reports the grade to the quests. Without a complete question
 * no window opens and the guest gets a bad answer at once.
 */
#include "screens/games/PopupChooseBreadGame.h"

#include "core/News.h"
#include "data/NpcKinds.h"
#include "data/games/AdviceQuizDataManager.h"
#include "data/games/CriticCommentDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeManager.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr int kTalks = 105, kEats = 110, kNobody = -1;

// Shifts the grade into the AI's range of answers: kGood becomes kGoodAnswer, and the other grades
// keep their distance from it. Both enums must therefore list the grades in the same order.
void tellGuest(GCharacter* guest, int grade) {
    if (guest) guest->ai()->m_touchState = NpcAI::kGoodAnswer + grade - QuizGame::kGood;
}

}  // namespace

PopupChooseBreadGame::PopupChooseBreadGame(const char* layout, GCharacter* guest, const Question& question)
    : QuizGame({.layout = layout,
                .host = {30, 92},
                .asker = {116, 84},
                .seconds = 2.5f,
                .action = "DESC_POPUP_QUIZ01",
                .invites = "DESC_POPUP_QUIZ_INVITAION",
                .thinks = "DESC_POPUP_QUIZ_SAMPLING",
                .hostActs = {kTalks, kTalks, kTalks},
                .askerActs = {kEats, kEats, kEats}},
               guest, question),
      m_guest(guest ? guest->getM_charIndex() : kNobody) {}

// Works for any manager that offers these two lookups and rows with good, soso and bad. One absent
// piece, be it row, reactions or a recipe, gives an empty result, so no half-filled question
// reaches the window.
template <class Manager>
std::optional<QuizGame::Question> PopupChooseBreadGame::drawFrom(const Manager& questions) {
    const auto* row = questions.getRandomSelectItem();
    const TalkResultData* reactions = row ? questions.getResultItemBySelectItemId(row->id) : nullptr;
    if (!reactions) return {};
    Question question{row->question(), {}, reactionsIn(*reactions)};
    // The order is fixed: slot 0 holds the good answer, 1 the so-so one, 2 the bad one.
    for (size_t i = 0; const int recipe : {row->good, row->soso, row->bad}) {
        const RecipeData* goods = RecipeManager::getInstance()->getItemByID(recipe, false);
        if (!goods) return {};
        question.answers[i++] = {goods->name, goods->imageName, goods->partsNum};
    }
    return question;
}

bool PopupChooseBreadGame::open(GCharacter* guest) {
    const auto question = drawFrom(*AdviceQuizDataManager::getInstance());
    if (question)
        openPopup(new PopupChooseBreadGame("UI_Resources/quiz.xml", guest, *question),
                  {.tag = Tag::advice, .z = Z::hud});
    else tellGuest(guest, kBad);
    return question.has_value();
}

// Nobody moves while a window is open: he has to pay by himself.
void PopupChooseBreadGame::answered(Grade grade) {
    // Looked up afresh by index; if he has left, the result is null and nothing happens. The
    // answer is stored before ProcessAI so that the AI finds it in this very step.
    GCharacter* guest = shopfloor::character(m_guest);
    tellGuest(guest, grade);
    if (guest) guest->ai()->ProcessAI();
}

bool PopupCriticCommentGame::open(GCharacter* critic) {
    const auto question = drawFrom(*CriticCommentDataManager::getInstance());
    if (question)
        openPopup(new PopupCriticCommentGame("UI_Resources_brask/Xml/class_Quiz_popup2.xml", critic, *question),
                  {.tag = Tag::critic, .z = Z::hud});
    else tellGuest(critic, kBad);
    return question.has_value();
}

// The quest hears of the grade even if the critic has left by now.
void PopupCriticCommentGame::answered(Grade grade) {
    PopupChooseBreadGame::answered(grade);
    news::tell(Deed{questCritic, grade});
}

namespace {

// A guest, or a clerk while nobody else is in the shop.
GCharacter* somebody() {
    const GCharacterManager* people = shopfloor::characters();
    GCharacter* guest = people ? people->GetGuestCharacter(jobAny) : nullptr;
    return guest || !people ? guest : people->GetClerkCharacter(jobBaker);
}
// open only says whether there was a question, so the window itself is looked up on the floor
// afterwards. A null guest is fine: the popup then keeps kNobody as his index.
TourStop advice{"bread advice", [] {
                    PopupChooseBreadGame::open(somebody());
                    return findOnFloor<PopupChooseBreadGame>(Tag::advice);
                }};
TourStop critic{"critic", [] {
                    PopupCriticCommentGame::open(somebody());
                    return findOnFloor<PopupCriticCommentGame>();
                }};

}  // namespace
