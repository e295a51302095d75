/*
 * Lists recipes as cells under tabs, in one of three modes that the constructors set: the whole
 * book, one machine or one workbench. build loads the layout first, because the tabs and the place
 * of the list come from it, then fills the list and begins to listen for news of recipes. A tab or
 * a sort stores its choice and runs showOtherList, which makes the cells anew from recipes(). The
 * cells ask the book for its machine or workbench and call it back to close or to go on with the
 * tutorial.
 */
#include "screens/recipes/UIRecipePannel.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "screens/recipes/PopupRecipe.h"
#include "screens/recipes/UIRecipePannelDP.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/lists/ListArrow.h"
#include "ui/uiutil.h"

using GuideTutorial::boxOf;

namespace {

GuideTutorialManager& tutorial() { return *GuideTutorialManager::getInstance(); }

constexpr int kAll = 0, kSpecial = -1;
// The position is the number of the tab in the layout, the value the kind it lists: tab 1 shows
// the special recipes and tab 6 kind 4. setTopTab searches it the other way round.
constexpr int kKindOfTab[] = {kAll, kSpecial, 1, 2, 8, 9, 4, 3, 5, 7, 6};
// Eleven tabs at six to a page make two pages, if the layout has them all: six on the first and
// five on the second.
constexpr int kTabs = std::size(kKindOfTab), kTabsOnPage = 6, kVisible = 4;

void playClick() { playSound(KivoSpriteTouch::kClickSound); }

// What the running quests still ask for.
std::vector<int> questTargets(bool special) {
    const auto* quests = QuestBook::getInstance();
    if (!special) return quests->getQuestTargetNumberListByQuestKind(questMake);
    // Two kinds of quest can ask for a special recipe, so their targets are joined. A number may
    // then stand there twice, which makes no difference to the search in makeCell.
    auto targets = quests->getQuestTargetNumberListByQuestKind(questMakeSpecial);
    const auto more = quests->getQuestTargetNumberListByQuestKind(questTakeSpecial);
    targets.insert(targets.end(), more.begin(), more.end());
    return targets;
}

}  // namespace

UIRecipePannel::UIRecipePannel() : m_mode(RECIPE_PANNEL_TYPE::book) { build("UI_Resources_Q/Xml/recipe2.xml"); }

UIRecipePannel::UIRecipePannel(CFurnitureMake* machine, int kind)
    : m_mode(RECIPE_PANNEL_TYPE::machine), m_machine(machine), m_kind(kind) {
    build("UI_Resources_Q/Xml/recipe.xml");
}

UIRecipePannel::UIRecipePannel(CFurnitureSpecialRecipe* bench) : m_mode(RECIPE_PANNEL_TYPE::bench), m_bench(bench) {
    build("UI_Resources_Q/Xml/recipe.xml");
}

void UIRecipePannel::openSpecial(CFurnitureSpecialRecipe* bench, int scroll) {
    auto* book = openPopup(new UIRecipePannel(bench), {.tag = kNoTag, .z = Z::panel, .move = tUiMove::fromRight});
    // The position counts cells and is not a recipe number. There is no list if the layout lacks
    // "dp".
    if (book->m_list) book->m_list->setItem(scroll);
}

void UIRecipePannel::build(const char* layout) {
    load(layout);
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // Needs the tabs that load has just added; before this call all of them would show at once,
    // whatever their page.
    reloadTopTabImage();
    setDPList();
    news::hear<RecipeLearned>({this, &UIRecipePannel::msgRecvLearn});
    news::hear<RecipeImproved>({this, &UIRecipePannel::msgRecvLvup});
    news::hear<RecipeBegun>({this, [this](const RecipeBegun& begun) {
                                 // An ordinary batch closes the book through processCreateRecipe
                                 // as soon as it is sent. Only a special one waits for this news.
                                 if (!begun.special) return;
                                 constexpr int kBegunSound = 101;
                                 playSound(kBegunSound);
                                 BackToGamePlay();
                             }});
}

void UIRecipePannel::createControl(UIResource* r) {
    const auto arrow = [&](int by) {
        auto* button = uiutil::ButtonWithResource(r);
        add(button);
        poll(button, {this, [this, by] {
                          playClick();
                          turnPage(by);
                      }});
        return button;
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("btn_close"): m_close = makeButton(r, {this, &UIRecipePannel::close}, this); break;
        case hashStr("left_top_arrow"): m_previousPage = arrow(-1); break;
        case hashStr("right_top_arrow"): m_nextPage = arrow(1); break;
        case hashStr("tab_title"):
            if (m_mode != RECIPE_PANNEL_TYPE::book)  // a workbench has no kind: -1
                if (Sprite* title = createSprite("tab_title")) {
                    // The sprite from the layout only gives the place; the picture laid on its
                    // centre carries the title. Kind 3 leads to btn_title_5, a workbench to
                    // btn_title_1.
                    title->setOpacity(0);
                    addPicture(title, MakeStr("UI_Resources_Q/Image_Recipe/btn_title_%d", m_kind + 2), part(0.5, 0.5));
                }
            break;
        // One tap moves the list by as many cells as are in view: from cells 0 to 3 on to 4 to 7.
        case hashStr("btn_left"): addListArrow(*this, r, m_list, -kVisible); break;
        case hashStr("btn_right"): addListArrow(*this, r, m_list, kVisible); break;
        case hashStr("btn_sort"): addMenu(r, recipeSorts(), {this, &UIRecipePannel::sortBy}); break;
        default: addTab(r); break;
    }
}

// "tab3_top" is a tab, "tab3_top_select" lies on it while it is chosen; both carry the picture "tab3_top_txt".
bool UIRecipePannel::addTab(UIResource* r) {
    for (int i = 0; i < kTabs; ++i) {
        const std::string name = "tab" + std::to_string(i) + "_top";
        if (r->id != name) continue;
        engine::Button* button = uiutil::ButtonWithResource(r);
        if (!button) return false;
        // The caption is made twice, for the button and for the overlay, because each needs its
        // own colour and a node can have only one parent.
        const auto addCaption = [&](Node* to, bool isChosen) {
            Sprite* caption = uiutil::SpriteWithResource(resource(name + "_txt"), {0.5f, 0.5f});
            if (!caption) return;
            caption->setPosition(to->size().width / 2, to->size().height / 2);
            caption->setColor(tabWords(isChosen));
            to->add(caption);
        };
        add(button, 1);
        addCaption(button, false);
        poll(button, {this, [this, i] {
                          playClick();
                          selectTab(i);
                      }});
        Sprite* chosen = uiutil::SpriteWithResource(resource(name + "_select"));
        if (chosen) {
            add(chosen, 2);
            addCaption(chosen, true);
        }
        // The page comes from how many tabs were added before this one, not from the tab's number.
        // The seventh tab finds six in the vector, and 6 / 6 puts it on page 1. A layout that
        // leaves out some numbers thus still gets full pages.
        m_tabs.push_back({button, chosen, i, static_cast<int>(m_tabs.size()) / kTabsOnPage});
        return true;
    }
    return false;
}

void UIRecipePannel::selectTab(int tab) {
    m_tab = tab;
    reloadTopTabImage();
    showOtherList();
}

// Only turns the view; the chosen tab and the list stay as they are. The last tab added has the
// highest page, and the clamp keeps a tap beyond either end on the page it was on.
void UIRecipePannel::turnPage(int by) {
    const int last = m_tabs.empty() ? 0 : m_tabs.back().page;
    m_page = std::clamp(m_page + by, 0, last);
    reloadTopTabImage();
}

void UIRecipePannel::reloadTopTabImage() {
    constexpr int kResting = 30;
    const int last = m_tabs.empty() ? 0 : m_tabs.back().page;
    // At an end the arrow is dimmed and not hidden; the clamp in turnPage leaves a tap on it
    // without effect.
    if (m_previousPage) m_previousPage->setOpacity(m_page == 0 ? kResting : 255);
    if (m_nextPage) m_nextPage->setOpacity(m_page == last ? kResting : 255);
    for (const Tab& tab : m_tabs) {
        tab.button->setVisible(tab.page == m_page);
        // A chosen tab on the other page must hide its overlay too, or it would lie over a tab of
        // this page.
        if (tab.chosen) tab.chosen->setVisible(tab.page == m_page && tab.number == m_tab);
    }
}

// Turns a kind into a tab number: kind 8 stands at position 4, so tab 4 is chosen. A kind that
// isn't in the table changes nothing. The page is set first, because selectTab redraws the tabs by
// it.
void UIRecipePannel::setTopTab(int kind) {
    const auto* found = std::find(std::begin(kKindOfTab), std::end(kKindOfTab), kind);
    if (found == std::end(kKindOfTab)) return;
    const int number = static_cast<int>(found - kKindOfTab);
    for (const Tab& tab : m_tabs)
        if (tab.number == number) m_page = tab.page;
    selectTab(number);
}

void UIRecipePannel::sortBy(int sort) {
    m_sort = sort;
    showOtherList();
}

// --- The list

bool UIRecipePannel::showsSpecial() const {
    // Only the book looks its tab up in kKindOfTab. In a machine's list the tab is a group of
    // guests, so tab 1 there doesn't mean the special recipes.
    return m_mode == RECIPE_PANNEL_TYPE::bench || (m_mode == RECIPE_PANNEL_TYPE::book && kKindOfTab[m_tab] == kSpecial);
}

std::vector<RecipeDPInfo> UIRecipePannel::recipes() const {
    std::vector<RecipeDPInfo> list;
    if (showsSpecial()) {
        // -1 when no single workbench is meant, as in the book.
        const int bench = m_bench ? m_bench->getM_type() : -1;
        for (const auto* row : SpecialRecipeDataManager::getInstance()->getSpecialRecipeList(m_sort, bench))
            list.emplace_back(*row);
        return list;
    }
    // A machine's list has tabs for the groups of guests, if it has any; the book's are kinds of recipes.
    const bool isBook = m_mode == RECIPE_PANNEL_TYPE::book;
    // Tab 2 of the book asks for kind 1 and group 0; tab 2 of a machine of kind 3 asks for kind 3
    // and group 2.
    for (const auto* row : RecipeManager::getInstance()->getListByKindJobForStore(
             isBook ? kKindOfTab[m_tab] : m_kind, isBook ? 0 : m_tab, 0, m_sort, m_sort))
        list.emplace_back(*row);
    return list;
}

// Sets the marks right after construction, because the cell reads them when its layout is loaded,
// which comes later.
UIRecipePannelDP* UIRecipePannel::makeCell(const RecipeDPInfo& recipe) {
    auto* cell = new UIRecipePannelDP(*this, recipe);
    if (FournitureMissionDataManager::getInstance()->isNeedRecipe(recipe.number, recipe.isSpecial()))
        cell->setFournitureNotice();
    const auto targets = questTargets(recipe.isSpecial());
    if (std::find(targets.begin(), targets.end(), recipe.number) != targets.end()) cell->setOutlineToQuestItem();
    return cell;
}

void UIRecipePannel::setDPList() {
    const Node* place = element("dp");
    if (!place) return;
    constexpr float kGap = 5;
    const std::vector<RecipeDPInfo> shown = recipes();
    // The "dp" sprite is never shown; it serves as the measure of a cell, to which the gap is
    // added.
    m_list = fillList({.cell = {place->size().width + kGap, place->size().height},
                       .visible = kVisible,
                       .at = {45, 23},
                       .horizontal = true},
                      shown, [this](const RecipeDPInfo& recipe) { return makeCell(recipe); });
    // Of five cells the first gets 5 and the last 1, so each one is drawn over its right
    // neighbour.
    for (int i = 0; i < m_list->getItemCount(); ++i)  // the bubbles of a cell reach over the next one
        m_list->getItemIdx(i)->setZ(m_list->getItemCount() - i);
    // The old words go before each refill, so they don't stay over a list that has cells again.
    // The key depends on the sort, since each sort has its own reason for being empty.
    if (m_nothing) m_nothing->removeFromParent();
    m_nothing = shown.empty()
                    ? addText(this, textOf(MakeStr("RECIPES_NOTHING_%d", m_sort)), part(0.5, 0.42), {.size = 13})
                    : nullptr;
}

// For a change of content, where the old position means nothing. News of a learned or improved
// recipe calls setDPList alone.
void UIRecipePannel::showOtherList() {
    setDPList();
    if (m_list) m_list->setItem(0);
}

// indexOf and the tutorial loop run until this gives null, and setTargetRecipe passes -1 for a
// recipe that isn't listed. An index outside the list therefore has to lead to null.
UIRecipePannelDP* UIRecipePannel::cell(int index) const {
    return m_list ? dynamic_cast<UIRecipePannelDP*>(m_list->getItemIdx(index)) : nullptr;
}

int UIRecipePannel::indexOf(int recipe) const {
    for (int i = 0; const auto* one = cell(i); ++i)
        if (one->recipe().number == recipe) return i;
    return -1;
}

void UIRecipePannel::setTargetRecipe(int recipe) {
    setScrollPosition(recipe);
    if (auto* found = cell(indexOf(recipe))) found->showSelectMark();
}

void UIRecipePannel::setScrollPosition(int recipe) {
    if (m_list) m_list->setItem(indexOf(recipe));
}

// --- Closing, and what the server answers

void UIRecipePannel::close() { slideOut(tUiMove::toRight); }

void UIRecipePannel::processCreateRecipe() { close(); }

void UIRecipePannel::msgRecvLearn(const RecipeLearned& learned) {
    // A recipe that was just learned starts at level 1, so that row is the one to show.
    const auto recipe = RecipeDPInfo::find(learned.special, learned.recipe, 1);
    if (PopupRecipe* popup = recipe ? PopupRecipe::open(POPUP_RC_TYPE::acquired, *recipe, Z::panel) : nullptr) {
        tutorial().setObject(GuideTutorial::RecipeLearnStep::closeLearned,
                             {boxOf(popup->confirmButton()), {popup, &PopupRecipe::onSelectYes}});
        tutorial().resume();
    }
    // Runs even if no popup came up, since a cell works out its state when it is made and would go
    // on offering the recipe for learning.
    setDPList();
}

void UIRecipePannel::msgRecvLvup(const RecipeImproved& improved) {
    if (const auto better = RecipeDPInfo::find(improved.special, improved.recipe, improved.level))
        PopupRecipe::open(POPUP_RC_TYPE::levelUp, *better, Z::popup);
    setDPList();
}

// --- The tutorials

void UIRecipePannel::initGuideTutorial() {
    using Learning = GuideTutorial::RecipeLearnStep;
    if (UIRecipePannelDP* first = cell(0))
        tutorial().setObject(GuideTutorial::RecipeCreateStep::chooseRecipe,
                             {boxOf(first->element("button")), {first, &UIRecipePannelDP::onCreateRecipe}});
    // What he has yet to learn. Without it there is nothing to point at, and only the way out is left.
    int next = 0;
    while (cell(next) && !cell(next)->canBeLearned()) ++next;
    // The loop stops at the first cell that can be learned, or one past the last, where there is
    // no cell.
    if (UIRecipePannelDP* taught = cell(next)) {
        // Cells 0 to 3 are in view without scrolling. Index 4 and above has to be brought in, but
        // only while this tutorial runs, so that the list doesn't jump otherwise.
        if (next >= kVisible && tutorial().isRunning(GuideTutorial::kRecipeLearn)) m_list->setItem(next);
        tutorial().setObject(Learning::learn,
                             {boxOf(taught->element("button")), {taught, &UIRecipePannelDP::onBtnLearn}});
    } else {
        tutorial().setObject(Learning::hearAboutRecipe,
                             {.touched = [] { tutorial().setStep(Learning::closeBook); }});
    }
    tutorial().setObject(Learning::closeBook, {boxOf(m_close), {this, &UIRecipePannel::close}});
    tutorial().resume();
}

void UIRecipePannel::initGuideTutorialPopup(UIBase* question, const RecipeDPInfo& recipe) {
    if (!question) return;
    // The callback holds a copy of the recipe, because the reference can belong to a cell that
    // goes when the list is filled anew. It also has to remove the question itself.
    tutorial().setObject(GuideTutorial::RecipeLearnStep::confirmLearning,
                         {boxOf(question->element("btn_ok")), {question, [recipe, question] {
                                                                   recipe.learn(true);
                                                                   question->removeFromParent();
                                                               }}});
    tutorial().resume();
}

namespace {

Node* opened(UIRecipePannel* book) {
    return openPopup(book, {.tag = Node::kNoTag, .z = Z::panel, .move = tUiMove::fromRight});
}

const TourStop book{"recipe book", [] { return opened(new UIRecipePannel); }};
// Without a machine the list of kind 3 still shows, but onCreateRecipe in a cell finds nothing to
// make it in.
const TourStop machine{"recipe book of a machine", [] { return opened(new UIRecipePannel(nullptr, 3)); }};
const TourStop special{"recipe book of a workbench",
                       [] { return opened(new UIRecipePannel(static_cast<CFurnitureSpecialRecipe*>(nullptr))); }};

}  // namespace
