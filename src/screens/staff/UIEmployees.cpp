/*
 * Shows people as a row of cards, either those to hire or those already hired, with tabs, a sort
 * menu and a count of clerks against the level's limit. One filter value decides the tab, the
 * menu's text and the contents, so a change of it goes through show(), which refreshes all three.
 * The cards do the hiring and the presents; the screen hears the news of the results and rebuilds
 * its list, which replaces the cards. The second half hands the buttons to the guide tutorial as
 * things to touch.
 */
#include "screens/staff/UIEmployees.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/quests/QuestKind.h"
#include "data/staff/LoveDegreeManager.h"
#include "data/staff/NpcManager.h"
#include "map/GameScene.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/staff/UIEmployeesDP.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/StaffNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/lists/SortButton.h"

namespace {

constexpr int kClerkLesson = 3;  // of the quest book's tutorials
constexpr Color kPale{255, 243, 220, 255};
// Indexed by the filter itself: the menu's choice goes to show() as it is, so the order here must
// match the filter values.
constexpr const char* kLists[] = {"DESC_EMPLOYEES_MENT_01", "DESC_EMPLOYEES_MENT_02", "DESC_EMPLOYEES_MENT_03"};

}  // namespace

UIEmployees::UIEmployees(int filter, int npcId, int furnitureKey) : m_filter(filter), m_targetFurKey(furnitureKey) {
    load("UI_Resources_Q/Xml/manage_W1.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // The controls come from load(), so the tabs, the label and the list are filled only after it.
    showTabs();
    setLabelEmployees();
    setDPList(npcId);
    // Hiring and firing change both the row and the count; a move between shop and home changes
    // only what the cards show.
    news::hear<ClerkHired>({this, [this] {
                                setDPList(kNobody);
                                setLabelEmployees();
                            }});
    news::hear<ClerkFired>({this, &UIEmployees::showFired});
    news::hear<ClerkMoved>({this, [this] { setDPList(kNobody); }});
    news::hear<ClerkLoved>({this, &UIEmployees::callbackAddLoveDegree});
}

void UIEmployees::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        // Kept invisible: setDPList() only reads its size to lay out the cells.
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("btn_x"): makeButton(r, {this, &UIEmployees::onBtnX}, this); break;
        case hashStr("btn_manage"):
            addText(makeButton(r, {this, [this] { show(employeesHired); }}, this), textOf("STAFF_HIRED"),
                    part(0.5, 0.5), {.color = kPale});
            break;
        case hashStr("btn_shop"):
            if (Node* tab = makeButton(r, {this, [this] { show(employeesToHire); }}, this)) {
                addText(tab, textOf("STAFF_TO_HIRE"), part(0.5, 0.5), {.color = kPale});
                // A child of the tab button, so it disappears together with the button while the
                // hiring list is open.
                m_notice = addPicture(tab, "UI_Resources_Q/Image_Main/icon_note.png", part(0.85, 0.8));
            }
            break;
        case hashStr("sp_manage"): addText(createSprite("sp_manage"), textOf("STAFF_HIRED"), part(0.5, 0.5)); break;
        case hashStr("sp_shop"): addText(createSprite("sp_shop"), textOf("STAFF_TO_HIRE"), part(0.5, 0.5)); break;
        case hashStr("btn_list"):
            // While the quest book is on a tutorial, a choice is dropped and the list stays as it
            // was.
            addMenu(r, {textOf(kLists[0]), textOf(kLists[1]), textOf(kLists[2])}, {this, [this](int choice) {
                        if (!QuestBook::getInstance()->IsOnTutorial(-1, -1)) show(choice);
                    }});
            break;
        case hashStr("box_short"):
            m_count = addText(createSprite("box_short"), "", part(0.5, 0.5), {.size = 11, .color = kPale});
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIEmployees::show(int filter) {
    m_filter = filter;
    showTabs();
    setDPList(kNobody);
}

void UIEmployees::showTabs() {
    // The open tab is a picture and the closed one a button, so just one of each pair is visible.
    // While hiring, sp_shop and btn_manage show; with any other filter, sp_manage and btn_shop do.
    const bool isHiring = m_filter == employeesToHire;
    for (const auto& [id, visible] :
         {std::pair{"sp_shop", isHiring}, {"btn_shop", !isHiring}, {"sp_manage", !isHiring}, {"btn_manage", isHiring}})
        if (Node* tab = element(id)) tab->setVisible(visible);
    const char* list = at(kLists, m_filter);
    if (auto* menu = element<SortButton>("btn_list"); menu && list) menu->choose(textOf(list));
}

void UIEmployees::setLabelEmployees() {
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(PlayerMoney::sharedData()->getM_level());
    const int count = static_cast<int>(ClerkInven::getInstance()->clerkList().size());
    // A level without a record counts as a limit of 0.
    const int most = cap ? cap->employees() : 0;
    if (m_count) m_count->setText(textOf("DESC_EMPLOYEES_MENT_14", count, most));
    if (m_notice) m_notice->setVisible(ClerkInven::getInstance()->canHire());
}

bool UIEmployees::isTaught() const {
    return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kClerkHire);
}

// Builds the whole row anew. With an id that is in the list, the card is marked, kept in
// m_selected and scrolled into view; kNobody marks none.
void UIEmployees::setDPList(int npcId) {
    constexpr int kVisible = 4;
    constexpr size_t kTaught = 5;  // as many as the lesson shows
    const Node* place = element("dp");
    if (!place) return;
    std::vector<const NpcData*> people;
    // A filter outside the range leaves the row empty instead of asking for a list that does not
    // exist.
    if (m_filter >= employeesToHire && m_filter <= employeesByLove)
        people = NpcManager::getInstance()->getSortList(m_filter);
    // Cut before the cards are made, so in the lesson somebody behind the fifth place is neither
    // marked nor scrolled to.
    if (isTaught() && people.size() > kTaught) people.resize(kTaught);
    // Cleared first, because the callback below sets it only if the person is in this list;
    // otherwise a card of the former row could still be taken for the selected one.
    m_selected = {};
    m_list = fillList({.cell = {place->size().width + 2, place->size().height + 2},
                       .visible = kVisible,
                       .at = {43, 20},
                       .extra = 15,
                       .horizontal = true,
                       .page = m_filter},
                      people, [&](const NpcData* npc) {
                          auto* card = new UIEmployeesDP(*this, *npc, npc->npcId == npcId);
                          if (npc->npcId == npcId) m_selected = card;
                          return card;
                      });
    const auto selected =
        std::find_if(people.begin(), people.end(), [&](const auto* npc) { return npc->npcId == npcId; });
    // Puts the person last among the four visible cards: at index 5 the row starts from 5 - 3 = 2.
    // Index 2 would give -1, which becomes 0.
    if (m_list && selected != people.end())
        m_list->setItem(std::max(0, static_cast<int>(selected - people.begin()) - (kVisible - 1)));
}

void UIEmployees::showFired(const ClerkFired&) {
    setDPList(kNobody);
    setLabelEmployees();
}

void UIEmployees::callbackAddLoveDegree(const ClerkLoved& loved) {
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(loved.clerk);
    if (!clerk) return;
    // The rebuild must come before the animation, since it makes the new card that m_selected
    // refers to. If the current list does not have the clerk, m_selected stays empty and nothing
    // is animated.
    setDPList(clerk->m_npcId);
    if (m_selected) m_selected->resultGiftAnimation();
    if (loved.byPlayer && LoveDegreeManager::getInstance()->getItemByDegree(clerk->m_loveLevel))
        openPopup(new PopupXmlOneButton(PopupXmlOneButton::kClerkLevel, {.value = clerk->m_clerkId}));
}

// During the clerk lesson the button does nothing until step 6; then the deed is told before the
// screen slides away. Outside that lesson it simply closes.
void UIEmployees::onBtnX() {
    constexpr int kLeaves = 6;      // the lesson's step at which the screen may close
    constexpr int kFirstClerk = 2;  // whom it is about
    QuestBook& quests = *QuestBook::getInstance();
    if (quests.IsOnTutorial(kClerkLesson, -1)) {
        if (!quests.IsOnTutorial(kClerkLesson, kLeaves)) return;
        news::tell(Deed{questHire, kFirstClerk});
    }
    slideOut(tUiMove::toLeft);
}

// --- The lesson: the player hires his first clerk.

void UIEmployees::initGuideTutorial() {
    using Step = GuideTutorial::ClerkStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    // Without somebody to hire there is nothing to point at, and only the way out is left.
    if (m_selected && m_selected->canBeTaught())
        tutorial->setObject(Step::hire, {GuideTutorial::boxOf(m_selected->hireButton()), {this, [this] {
                                             // Asked again at the touch, because a rebuilt list
                                             // may have replaced the card since the step was set.
                                             if (m_selected) m_selected->onBtnEmploy();
                                         }}});
    else
        tutorial->setObject(Step::seeClerks,
                            {.touched = [] { GuideTutorialManager::getInstance()->setStep(Step::closeClerks); }});
    // Registered in both cases, and before resume(), so that the lesson finds its way out when it
    // goes on.
    tutorial->setObject(Step::closeClerks, {GuideTutorial::boxOf(element("btn_x")), {this, &UIEmployees::onBtnX}});
    tutorial->resume();
}

// Called by the card that opened the question. Null or another kind of popup fails the cast and
// leaves the lesson's steps untouched.
void UIEmployees::initGuideTutorialPopup(UIBasePopup* popup) {
    using Step = GuideTutorial::ClerkStep;
    auto* question = dynamic_cast<PopupXmlTwoButton*>(popup);
    if (!question) return;
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->setObject(Step::confirmHiring,
                        {GuideTutorial::boxOf(question->element("btn_ok")), {question, &PopupXmlTwoButton::onBuyYes}});
    tutorial->setObject(Step::closeQuestion, {GuideTutorial::boxOf(question->element("btn_cancel")),
                                              {question, &PopupXmlTwoButton::onClose}});
}

// Both stops open the screen with nobody marked and with -1, so no particular piece of furniture
// is asked for.
static TourStop hire{"clerks to hire", []() -> Node* {
                         return openPopup(new UIEmployees(employeesToHire, UIEmployees::kNobody, -1),
                                          {.tag = Tag::employees});
                     }};
static TourStop hired{"clerks", []() -> Node* {
                          return openPopup(new UIEmployees(employeesHired, UIEmployees::kNobody, -1),
                                           {.tag = Tag::employees});
                      }};
