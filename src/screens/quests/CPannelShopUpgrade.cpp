/*
 * Shows the episodes of a story line in groups of three, with only the running group's episodes
 * listed. The constructor finds the running episode and its group before it loads the layout,
 * since createControl chooses tabs, locks, ticks and rows by them. Progress counts an episode's
 * finished quests, for the ticks and the rows alike. The running row alone has a button, which
 * closes this panel and has QuestBook open the episode.
 */
#include "screens/quests/CPannelShopUpgrade.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "core/cKivoSprite.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "state/quests/QuestBook.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace {

constexpr int kInGroup = 3;
constexpr const char* kFolder = "UI_Resources/Image_ShopUpgrade/";
constexpr Color kPale{255, 243, 220, 255}, kSoft{120, 63, 12, 255};

QuestBook& book() { return *QuestBook::getInstance(); }

// How many of its quests there are, and how many of them are done.
struct Progress {
    // Story numbers of 0 or less are empty places and count in neither sum: stories 4, 5 and 0
    // with only 4 finished give 1 of 2. An episode without any quests counts as done, 0 being
    // equal to 0.
    int done, all;
    Progress(int line, const EpisodeData& episode)
        : done(static_cast<int>(std::ranges::count_if(
              episode.stories, [line](int story) { return story > 0 && book().IsQuestEnd(line, story); }))),
          all(static_cast<int>(std::ranges::count_if(episode.stories, [](int story) { return story > 0; }))) {}
    bool isDone() const { return done == all; }
};

}  // namespace

CPannelShopUpgrade::CPannelShopUpgrade(int line) : m_line(line), m_episodes(book().episodes(line)) {
    const QuestStateData* state = book().line(line);
    // The list is searched by episode number, not by position. If nothing matches, the first
    // episode and the first group stand as running. Place 7 belongs to group 7 / 3 = 2, the third
    // one.
    const auto running = std::ranges::find(m_episodes, state ? state->episode.number : 0, &EpisodeData::number);
    if (running != m_episodes.end()) m_running = static_cast<int>(running - m_episodes.begin());
    m_group = m_running / kInGroup;
    load("UI_Resources/shop_upgrade.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.95));
}

// Numbers in the element names count from 1 for tabs, rows and ticks, while places and groups
// count from 0.
void CPannelShopUpgrade::createControl(UIResource* r) {
    if (r->name() == "_sp_tab" && r->number() > 0) return addTab(r);
    if (r->name() == "quest_bar") return addEpisode(r);
    if (r->name() == "lock") {
        // With m_group 1, lock 1 is hidden and locks 2 and up are shown.
        createSprite(r->id.c_str(), r->number() > m_group);
    } else if (r->name() == "_sp_check") {
        // In group 1 the second tick belongs to place 1 * 3 + 2 - 1 = 4. A place past the end of
        // the list gives no episode, and the tick stays hidden.
        const EpisodeData* episode = at(m_episodes, m_group * kInGroup + r->number() - 1);
        createSprite(r->id.c_str(), episode && Progress(m_line, *episode).isDone());
    } else if (r->id == "_sp_char") {
        Node* place = createSprite("_sp_char");
        const EpisodeData* episode = at(m_episodes, m_running);
        if (!place || !episode) return;
        auto* window = put(make<engine::ClipBox>(place->size()), place, points(0, 0), {0, 0});
        cKivoSprite* figure = uiutil::getKivospriteCharacterAnimation(episode->figure, {-32, 106}, false);
        if (!figure) return;
        figure->setScale(0.75f);
        window->add(figure);
    } else if (r->id == "btn_close") {
        makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this);
    } else {
        createSprite(r->id.c_str());
    }
}

// A group is named after its first episode's story.
void CPannelShopUpgrade::addTab(UIResource* r) {
    // Tab 3 is group 2, whose name comes from the episode at place 6. Groups after the running one
    // keep their tab, but without a name.
    const int group = r->number() - 1;
    const EpisodeData* first = at(m_episodes, group * kInGroup);
    Sprite* tab = createSprite(r->id.c_str());
    if (!tab || group > m_group) return;
    const bool isOpen = group == m_group;
    if (isOpen) KivoUtility::initSpriteWithFile(tab, std::string(kFolder) + "chapter_on");
    addText(tab, first ? first->storyTitle : "", part(0.5, 0.5),
            {.size = 11, .color = isOpen ? TextLook{}.color : kPale, .maxWidth = 84});
}

void CPannelShopUpgrade::addEpisode(UIResource* r) {
    // The same sum as for the ticks, so tick and row with the same number speak of the same
    // episode. Where the list has no such episode, the row itself is left out.
    const int place = m_group * kInGroup + r->number() - 1;
    const EpisodeData* episode = at(m_episodes, place);
    Sprite* row = episode ? createSprite(r->id.c_str()) : nullptr;
    if (!row) return;
    addText(row, MakeStr("EPISODE %02d", episode->number), points(16, 56),
            {.size = 11, .color = kSoft, .anchor = {0, 0.5f}});
    addText(row, episode->title, points(16, 38), {.size = 13, .maxWidth = 250, .anchor = {0, 0.5f}});
    addText(row, episode->subject, points(16, 19), {.size = 10, .color = kSoft, .maxWidth = 250, .anchor = {0, 0.5f}});
    const Progress progress(m_line, *episode);
    // The count is only for unfinished episodes; once all is done, the tick says so.
    if (!progress.isDone())
        addText(row, MakeStr("%d / %d", progress.done, progress.all), points(320, 38),
                {.size = 18, .color = kSoft, .anchor = {1, 0.5f}});
    // From here on only the running episode's row is concerned: it gets the bright bar and the
    // button.
    if (place != m_running) return;
    KivoUtility::initSpriteWithFile(row, std::string(kFolder) + "quest-bar-on");
    addPictureButton(row, std::string(kFolder) + "quest-open", textOf("STR_EPISODE_OPEN"), points(382, 38),
                     {this, &CPannelShopUpgrade::story_Image_Touch});
}

void CPannelShopUpgrade::story_Image_Touch() {
    BackToGamePlay();
    book().OpenEpisodeMenu(m_line);
}

static TourStop stop{
    "chapters",
    [] { return openPopup(new CPannelShopUpgrade(questbook::kMainLine), {.tag = Tag::quest, .z = Z::hud}); }};
