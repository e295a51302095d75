/*
 * Shows the current episode of one story line: its title and figure, and a column for each of its
 * quests, up to three. The constructor works out the running column first, because both the
 * layout's elements and the later texts depend on it. createControl then makes the pictures and
 * marks, and createControlsNoXml finds them again by id to fill them, so it has to run after load.
 * A tap on the running picture closes the book and asks QuestBook for that quest's window.
 */
#include "screens/quests/CPannelQuestEpisode.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "core/cKivoSprite.h"
#include "data/quests/QuestData.h"
#include "state/quests/QuestBook.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace {

constexpr int kInBook = 3;
constexpr Color kSoft{120, 63, 12, 255}, kGrey{128, 128, 128, 255};

QuestBook& book() { return *QuestBook::getInstance(); }

}  // namespace

CPannelQuestEpisode::CPannelQuestEpisode(int, int line) : m_line(line) {
    // Story numbers count from 1, columns from 0: quest 5 gives (5 - 1) % 3 = 1, the middle
    // column. Without a quest m_running stays -1, so no column counts as open and no picture
    // becomes a button.
    if (const QuestData* quest = book().get_cur_quest(line); quest && quest->s_story_num > 0)
        m_running = (quest->s_story_num - 1) % kInBook;
    load("UI_Resources_brask/quest_episode.xml");
    setPositionCenter();
    createControlsNoXml();
}

// Ids count columns from 1, so with m_running 1 only "ep_sub2_imgbg" becomes a button. The reward
// and completed marks start hidden and lie above the rest; showQuest decides which of them appear.
void CPannelQuestEpisode::createControl(UIResource* r) {
    constexpr int kMark = 3;
    if (r->id == "btn_close")
        makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this);
    else if (r->id == MakeStr("ep_sub%d_imgbg", m_running + 1))
        makeButton(r, {this, &CPannelQuestEpisode::story_Image_Touch}, this);
    else if (!r->id.ends_with("_reward") && !r->id.ends_with("_completed"))
        createSprite(r->id.c_str());
    else if (Sprite* mark = createSprite(r->id.c_str(), false))
        mark->setZ(kMark);
}

void CPannelQuestEpisode::createControlsNoXml() {
    const QuestStateData* line = book().line(m_line);
    if (!line) return;
    const EpisodeData& episode = line->episode;
    addText(element("_sp_tab"), episode.storyTitle, part(0.5, 0.56),
            {.size = 14, .color = engine::kWhite, .maxWidth = 210});
    addText(element("ep_0_back"), MakeStr("EP %02d : ", episode.number) + episode.title, points(14, 31),
            {.size = 11, .color = {149, 69, 30, 255}, .maxWidth = 350, .anchor = {0, 0.5f}});
    addText(element("ep_0_back"), episode.subject, points(14, 14),
            {.size = 10, .color = kSoft, .maxWidth = 350, .anchor = {0, 0.5f}});
    if (Node* place = element("_sp_char")) {
        auto* window = make<engine::ClipBox>(place->size());
        if (cKivoSprite* figure = uiutil::getKivospriteCharacterAnimation(episode.figure, {-4, 86}, false)) {
            figure->setScale(0.5f);
            window->add(figure);
        }
        place->add(window);
    }
    // Both limits matter: a fourth quest would have no column in the layout, and an episode with
    // fewer quests must not be read past its end.
    for (int i = 0; i < kInBook && i < static_cast<int>(line->episodeQuests.size()); ++i)
        showQuest(i, line->episodeQuests[static_cast<size_t>(i)]);
}

// Those before the running one are done; those after it keep their secret, but not their furniture.
void CPannelQuestEpisode::showQuest(int column, const EpDataSet& quest) {
    // This local name hides the global part() within the method, which is why the positions below
    // are written ::part.
    const auto part = [&](const char* name) { return element(MakeStr("ep_sub%d_%s", column + 1, name)); };
    // With m_running 1, columns 0 and 1 are open and column 2 is closed. If column 2 pays
    // furniture, its picture takes the place of the question mark; any other reward leaves the
    // question mark standing.
    const bool isOpen = column <= m_running, givesFurniture = !isOpen && quest.rewardType == kFurniture;
    Node* frame = part("imgbg");
    addText(frame, quest.title, points(60, -14), {.size = 10, .color = kSoft, .maxWidth = 116});
    if (Node* mark = part("question")) mark->setVisible(!isOpen && !givesFurniture);
    if (Node* mark = part("completed")) mark->setVisible(column < m_running);
    if (isOpen && !quest.thumbnail.empty()) {
        cKivoIcon* picture = put(
            KivoUtility::createDownloadSprite("/UI_Resources/story_image", quest.thumbnail, {108, 98}, {0.5f, 0.5f}),
            frame, ::part(0.5, 0.5));
        // Quests already done keep their picture, but greyed, so that the running one stands out.
        if (picture && column < m_running) picture->setColor(kGrey);
    }
    if (Node* reward = givesFurniture ? part("reward") : nullptr) {
        reward->setVisible(true);
        put(KivoUtility::createDownloadSprite(
                "/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", quest.rewardValue), {40, 40}, {0.5f, 0.5f}),
            reward, ::part(0.5, 0.5));
    }
}

void CPannelQuestEpisode::story_Image_Touch() {
    slideOut(tUiMove::toRight);
    book().OpenQuestMenu(m_line);
}

// Unless the quest's own window has opened since.
void CPannelQuestEpisode::BackToGamePlay() {
    if (const QuestStateData* line = book().line(m_line); line && line->state == lineEpisodeOpen)
        book().set_cur_quest_state(m_line, line->returnState);
    UISwallowPopup::BackToGamePlay();
}

static TourStop stop{"episode", [] {
                         book().OpenEpisodeMenu(questbook::kMainLine);
                         return findOnFloor<CPannelQuestEpisode>();
                     }, 2};
