/*
 * Lists trainings on one tab and the help that was offered on the other, for the player himself or
 * for a friend's shop. The constructor first fills the page with what the inventories already hold
 * and then asks the server for newer data. TrainingsChanged and HelpChanged lead back to
 * setDPList, which rebuilds the list of the current tab and its labels. The mode decides which
 * server call is made, which list the first tab shows and whether the help button and the sort
 * menu exist.
 */
#include "screens/staff/UITraining.h"

#include "commands/staff/KivoSendDataTraining.h"
#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/staff/PopupTrainingQustion.h"
#include "screens/staff/UITrainingDP.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerGuests.h"
#include "state/recipes/RecipeSetManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kPale{255, 243, 220, 255};
constexpr int kHelp = 15;
constexpr const char* kTabNames[] = {"TRAINING_TAB_0", "TRAINING_TAB_1"};

TrainingInven& trainings() { return *TrainingInven::getInstance(); }
RecipeSetInven& sets() { return *RecipeSetInven::getInstance(); }

}  // namespace

// friendNo counts only in the friends' mode; the tour passes 0 for the player's own page.
UITraining::UITraining(int mode, int64_t friendNo) : m_mode(mode) {
    // Comes before chooseTab, which reads the set's training list at once.
    sets().init();
    load("UI_Resources_brask/Xml/alba.xml");
    if (mode == kOwn) addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.77, 0.944));
    m_notice = addText(this, "", points(30, 272), {.maxWidth = 330, .anchor = {0, 0.5f}, .z = 1});
    m_count = addText(this, "", points(612, 272), {.size = 11, .maxWidth = 130, .anchor = {1, 0.5f}, .z = 1});
    chooseTab(kStore);
    // Both listeners are in place before the request below goes out, so news that follows from its
    // answer finds the page ready.
    news::hear<TrainingsChanged>({this, &UITraining::setDPList});
    news::hear<HelpChanged>({this, &UITraining::setDPList});
    if (mode == kFriends)
        KivoSendDataTraining::callDataMyTrainingList(friendNo);
    else
        KivoSendDataTraining::callDataTrainingOrderList();
}

void UITraining::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this); break;
        case hashStr("btn_question"):
            if (m_mode == kOwn)
                makeButton(r, {this, [] { openPopup(new PopupTrainingQustion(kHelp), {.tag = Tag::question}); }}, this);
            break;
        case hashStr("tab"):
            // Layout numbers start at 1 and tabs at 0: number 2 opens tab 1 and takes the second
            // name. The tab is captured by value because r only describes the element being built.
            addText(makeButton(r, {this, [this, tab = r->number() - 1] { chooseTab(tab); }}, this),
                    textOf(kTabNames[r->number() == 2]), part(0.5, 0.5), {.color = kPale, .maxWidth = 84});
            break;
        case hashStr("tabon"):
            addText(createSprite(r->id.c_str()), textOf(kTabNames[r->number() == 2]), part(0.5, 0.5), {.maxWidth = 84});
            break;
        case hashStr("dropBtn"):
            if (m_mode == kOwn)
                addMenu(r,
                        {textOf("TRAINING_SORT_0"), textOf("TRAINING_SORT_1"), textOf("TRAINING_SORT_2"),
                         textOf("TRAINING_SORT_3")},
                        {this, [this](int sort) {
                             // Kept in a member, so a rebuild after news or a change of tab still
                             // has the chosen order.
                             m_sort = sort;
                             setDPList();
                         }});
            break;
        default: createSprite(r->id.c_str());
    }
}

// m_tab is set first because setDPList chooses the list by it.
void UITraining::chooseTab(int tab) {
    m_tab = tab;
    for (int i = 0; i < kTabs; ++i) {
        // Elements are numbered from 1. For tab 0, tab_1 is hidden and tabon_1 shown, while tab_2
        // is shown and tabon_2 hidden.
        if (Node* off = element(MakeStr("tab_%d", i + 1))) off->setVisible(i != tab);
        if (Node* on = element(MakeStr("tabon_%d", i + 1))) on->setVisible(i == tab);
    }
    setDPList();
}

void UITraining::setDPList() {
    m_tab == kStore ? setStoreDPList() : setInvenDPList();
    setLabelNotice();
}

void UITraining::setStoreDPList() {
    const ListLook look{.cell = {153, 245}, .visible = 4, .at = {14, 12}, .horizontal = true};
    if (m_mode == kFriends) {
        fillList(look, trainings().getListFriend(), [this](const InvenTrainingInfo& one) -> UITrainingDP* {
            // The friend's own step goes along, so the cell shows his level and not the player's.
            // An entry without a table row makes no cell.
            return one.trainingRow ? new UITrainingDP(this, *one.trainingRow, one.rewardStep) : nullptr;
        });
        return;
    }
    // The owned marks are renewed before the sorting, as a purchase may have changed them since
    // the last rebuild.
    for (const TrainingData* row : sets().getSetTrainList())
        RecipeSetInven::setTrainingSort(
            trainings().IsOwnTraining(row->trainingNum) ? kTrainingOwned : kTrainingNotOwned, *row);
    sets().setRecipeSorting(m_sort, false);
    // The cell keeps a reference to the row, so the rows must live as long as the list.
    fillList(look, sets().getSetTrainList(), [this](const TrainingData* row) { return new UITrainingDP(this, *row); });
}

void UITraining::setInvenDPList() {
    fillList({.cell = {306, 84}, .visible = 3, .at = {14, 12}, .lines = 2}, trainings().getSendRequestList(),
             [this](const InvenSendRequestTrainingInfo& request) { return new UITrainingInvenDP(this, request); });
}

void UITraining::setLabelNotice() {
    const int open = trainings().getCountSendRequestList(), most = PlayerGuests::sharedData()->get_TrainingRequestMax();
    const bool isOwn = m_mode == kOwn;
    // The second tab has the same notice in both modes; only the first tab tells the player's page
    // from a friend's.
    if (m_notice)
        m_notice->setText(textOf(m_tab == kInven ? "DESC_TRAINING_POPUP_EXPAND07"
                                 : isOwn         ? "STR_TRAING_003"
                                                 : "STR_TRAING_002"));
    if (!m_count) return;
    // This text takes no numbers. The other two are given the count of requests and its limit,
    // such as 2 and 5.
    if (m_tab == kStore && isOwn)
        m_count->setText(textOf("STR_TRAING_001_NUMBERED"));
    else
        m_count->setText(
            textOf(m_tab == kInven ? "DESC_TRAINING_POPUP_EXPAND08" : "DESC_TRAINING_POPUP_EXPAND06", open, most));
}

static TourStop own{"trainings", [] { return openPopup(new UITraining(UITraining::kOwn, 0), {.tag = Tag::training}); },
                    2};
