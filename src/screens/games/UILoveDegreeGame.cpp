#include "screens/games/UILoveDegreeGame.h"

#include "core/KivoUtilityScene.h"
#include "data/games/CounsellingDataManager.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace {

constexpr int kNobody = -1;

// The clerk then pays, and likes the player better.
void tellClerk(GCharacter* clerk, int grade) {
    if (clerk) clerk->ai()->m_askLoveResult = NpcAI::kGoodAnswer + grade - QuizGame::kGood;
}

}  // namespace

UILoveDegreeGame::UILoveDegreeGame(GCharacter* clerk, const Question& question)
    : QuizGame({.layout = "UI_Resources_brask/Xml/Counseling.xml",
                .host = {175, 95},
                .asker = {250, 95},
                .seconds = 2.2f,
                .action = "DESC_POPUP_COUNSELLING01",
                .invites = "DESC_POPUP_COUNSELLING02",
                .thinks = "DESC_POPUP_COUNSELLING03",
                .hostActs = {105, 0, 255},
                .askerActs = {105, 0, 255}},
               clerk, question),
      m_clerk(clerk ? clerk->getM_charIndex() : kNobody) {}

bool UILoveDegreeGame::open(ClerkData* clerk) {
    constexpr int kAny = -1;
    const auto* questions = CounsellingDataManager::getInstance();
    const auto* row = questions->getRandomSelectItem(clerk ? clerk->m_npcId : 0);
    if (!row) row = questions->getRandomSelectItem(kAny);
    const TalkResultData* reactions = row ? questions->getResultItemBySelectItemId(row->id) : nullptr;
    GCharacter* person = clerk ? shopfloor::character(clerk->m_charIndex) : nullptr;
    if (!reactions) return tellClerk(person, kBad), false;
    const Question question{
        row->question(), {Answer{row->good}, Answer{row->soso}, Answer{row->bad}}, reactionsIn(*reactions)};
    openPopup(new UILoveDegreeGame(person, question), {.tag = Tag::affection, .z = Z::hud});
    return true;
}

void UILoveDegreeGame::answered(Grade grade) {
    GCharacter* clerk = shopfloor::character(m_clerk);
    tellClerk(clerk, grade);
    if (clerk) clerk->ai()->ProcessAI();  // as a guest does
}

static TourStop stop{"clerk's worry", [] {
                         const auto& clerks = ClerkInven::getInstance()->clerkList();
                         UILoveDegreeGame::open(clerks.empty() ? nullptr : clerks.front().get());
                         return findOnFloor<UILoveDegreeGame>();
                     }};
