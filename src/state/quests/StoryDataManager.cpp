/*
 * Decides whether a step of the story may be told now, finds its lines and moves the player on.
 * The player's place, an episode and a step, is kept in PlayerNotes; tables say when each step is
 * due, and the dialogues are read episode by episode on first request. isCanStory comes first, the
 * lines are then found by their sequence number, and nextStep stores the new place and tells the
 * server. Event stories run beside this with their own tables and a date in the settings. Music
 * and pictures are shared state that outlasts single lines, until initData clears them.
 */
#include "state/quests/StoryDataManager.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/Player.h"
#include "data/quests/TutorialDataManager.h"
#include "engine/Settings.h"
#include "engine/Widget.h"
#include "state/KivoUtilityTime.h"
#include "state/ServerCalls.h"
#include "state/levels/LevelUpManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"

namespace {

using Line = StoryMentData;

std::vector<Line> linesIn(const Table& rows) {
    std::vector<Line> lines;
    for (const QZStrDict& row : rows) {
        Line& line = lines.emplace_back();
        // The position in the file from 0 on, as the line has already been added: the first one
        // has size 1 and index 0.
        line.index = static_cast<int>(lines.size()) - 1;
        // A missing column leaves the field at its default, -1 or an empty text. This lets story
        // and event files share one reader.
        const auto cell = [&row](const char* column, auto& out) {
            if (const char* text = row.text(column)) cells::read(text, out);
        };
        cell("ep_no", line.ep_no);
        cell("story_no", line.story_no);
        cell("sequence_no", line.sequence_no);
        cell("monster", line.monster);
        cell("npc_no", line.npc_no);
        cell("npc_name", line.npc_name);
        cell("Direction", line.Direction);
        cell("ANI_npc", line.ANI_npc);
        cell("Where", line.Where);
        cell("Map", line.Map);
        cell("Background", line.Background);
        cell("Voice", line.Voice);
        cell("BGM", line.BGM);
        cell("Popup_Image", line.Popup_Image);
        cell("npc_ment", line.npc_ment);
    }
    return lines;
}

PlayerNotes& data() { return *PlayerNotes::sharedData(); }

}  // namespace

StoryDataManager::StoryDataManager()
    : m_stories("story.plist", {{"ep_no", &StoryData::ep_no},
                                {"story_no", &StoryData::story_no},
                                {"dungeon_clear", &StoryData::dungeon_clear},
                                {"dungeon_open", &StoryData::dungeon_open},
                                {"exp", &StoryData::exp},
                                {"level", &StoryData::level},
                                {"when", &StoryData::when},
                                {"kings_stone", &StoryData::kings_stone},
                                {"story_title", &StoryData::story_title}}),
      m_eventStories("story_event.plist", {{"ep_no", &EventStoryData::ep_no},
                                           {"story_no", &EventStoryData::story_no},
                                           {"when", &EventStoryData::when}}) {}

// Also takes back the end of the opening, so isCanStory refuses every step until
// setIsEndOpening(true) is called again. Dialogues that were read stay in memory.
void StoryDataManager::forget() {
    m_isStory = m_isHold = m_isEndOpening = false;
    m_sequence = m_eventSequence = 1;
    initData();
    offPreventNode();
}

void StoryDataManager::initData() {
    m_BGM.clear();
    m_background.clear();
    m_popupImg.clear();
}

// The reference, and pointers to its lines, stay valid when other episodes are read, because a
// std::map does not move its entries. Only an empty entry is ever filled, so an episode whose file
// gave nothing is tried again at the next request.
const StoryDataManager::Lines& StoryDataManager::linesOf(std::map<int, Lines>& read, const char* file, int episode) {
    Lines& lines = read[episode];
    if (!lines.empty()) return lines;
    if (const auto rows = KivoUtility::getListFromXml(KivoUtility::getRootPath(true) + MakeStr(file, episode)))
        lines = linesIn(*rows);
    return lines;
}

// --- The story

const StoryData* StoryDataManager::getStoryItem(int episode, int step) const {
    // Episodes beyond the number of stories count as missing, even if the table has rows for them.
    if (episode > KivoUtility::countStories()) return nullptr;
    return m_stories.findIf([=](const StoryData& row) { return row.ep_no == episode && row.story_no == step; });
}

// Tests run from general to particular: nothing else going on, then level, experience and cleared
// dungeons, then the place that asks. A yes usually clears music and pictures, so this is more
// than a question and should be asked only when the step is to be told.
bool StoryDataManager::isCanStory(int episode, int step, int when, int value) {
    constexpr int kNoTrigger = -2, kAnyTrigger = -3, kBusyFloor = 80;
    if (player::isInLesson() || m_isStory || m_isHold || !m_isEndOpening ||
        LevelUpManager::getInstance()->getM_bLevelUp())
        return false;
    const StoryData* story = getStoryItem(episode, step);
    const int level = PlayerMoney::sharedData()->getM_level();
    if (!story || story->when != when || story->level > level) return false;
    // Experience matters only at exactly the required level. For level 10 with 500, a player at
    // level 10 with 499 waits, while one at level 11 with 0 goes on.
    if (story->level == level && PlayerMoney::sharedData()->getM_Exp() < story->exp) return false;
    if (story->dungeon_clear > WorldMapDataManager::getInstance()->clearedCount()) return false;

    const bool isItsTrigger = value == story->dungeon_open;
    switch (when) {
        case kOnFloor:
            if (KivoUtility::getGamePopupState() == kBusyFloor || !KivoUtility::isMapLayerShown()) return false;
            break;
        case kBeforeAttack:
            if (!isItsTrigger) return false;
            break;
        case kInBattle:
            // With dungeon_open 7, the values 7, 0 and kAnyTrigger pass, while 5 and kNoTrigger do
            // not.
            if (value == kNoTrigger || (value != kAnyTrigger && value != 0 && !isItsTrigger)) return false;
            break;
        case kOnMap: {
            if (value == kNoTrigger) return false;
            // After a battle the scene goes on, with its music and pictures.
            const StoryData* before = m_stories.at(story->index - 1);
            // Returns before initData, which would otherwise stop the music and remove the
            // pictures. The trigger is not compared either, so the scene goes on whatever dungeon
            // is named.
            if (before && before->when == kInBattle) return true;
            if (!isItsTrigger) return false;
            break;
        }
        default: break;
    }
    // Reached only when the step starts a scene of its own, which must not inherit music or
    // pictures from an earlier one.
    initData();
    return true;
}

const Line* StoryDataManager::getStoryMentItem(int episode, int step) const {
    if (episode > KivoUtility::countStories()) return nullptr;
    // First in the order of the file, whatever its sequence number is.
    return firstOf(linesOf(m_lines, "/Plist/story_ment_%d.plist", episode),
                   [=](const Line& line) { return line.ep_no == episode && line.story_no == step; });
}

const Line* StoryDataManager::getStoryMentItemBySequence(int sequence) const {
    const int episode = data().getEpisodeStep(), step = data().getStoryStep();
    // Not only a check: the call also reads the episode into m_lines. Without it, the lookup below
    // would find an empty entry for an episode that was not asked for before.
    if (!getStoryMentItem(episode, step)) return nullptr;
    return firstOf(m_lines[episode], [=](const Line& line) {
        return line.ep_no == episode && line.story_no == step && line.sequence_no == sequence;
    });
}

// Every move of the story passes through here. The line goes back to 1, and the server is told
// only after both numbers are set, so that it does not hear of a mixed place.
void StoryDataManager::goTo(int episode, int step) {
    m_sequence = 1;
    data().setEpisodeStep(episode);
    data().setStoryStep(step);
    server::tellStoryStep();
}

void StoryDataManager::nextStep() {
    // The table decides where an episode ends. If episode 3 has steps 1 to 5, step 4 leads to step
    // 5, and step 5 leads to step 1 of episode 4. That one need not exist yet: isCanStory then
    // finds no row and says no.
    const int episode = data().getEpisodeStep(), next = data().getStoryStep() + 1;
    const bool goesOn =
        m_stories.findIf([=](const StoryData& row) { return row.ep_no == episode && row.story_no == next; });
    goTo(goesOn ? episode : episode + 1, goesOn ? next : 1);
}

// Skips whatever steps the episode still has.
void StoryDataManager::nextStepForce() { goTo(data().getEpisodeStep() + 1, 1); }

int StoryDataManager::getGoldMackerelMap(int episode, int step) const {
    // Each -1 is replaced on its own, so a caller may name the step and leave the episode to the
    // player's state. A step without a row gives 1.
    const StoryData* story = getStoryItem(episode == -1 ? data().getEpisodeStep() : episode,
                                          step == -1 ? data().getStoryStep() : step);
    return story ? story->kings_stone : 1;
}

// --- Stories of events

bool StoryDataManager::isCanEventStory(int episode, int step, int when) {
    // Event stories do not look at level, experience or the hold flag; only an open story box
    // stops them.
    if (m_isStory || (episode > 0 && episode > KivoUtility::countStories(true))) return false;
    const std::string shownOn = MakeStr("eventstory%d%d", episode, step);
    const int today = KivoUtility::getCurrentDate();
    const bool exists = m_eventStories.findIf([=](const EventStoryData& row) {
        return row.ep_no == episode && row.story_no == step && row.when == when;
    });
    if (!exists || engine::settings::number(shownOn) == today) return false;
    // The day is noted with the yes itself, not when the story has been shown, so a second call on
    // the same day returns false. Ask only when the story will really be opened.
    engine::settings::set(shownOn, today);
    engine::settings::flush();
    return true;
}

const EventStoryMentData* StoryDataManager::getEventStoryMentItem(int episode, int step, int sequence) {
    const Line* found =
        firstOf(linesOf(m_eventLines, "/Plist/story_event_ment_%d.plist", episode), [=](const Line& line) {
            return line.ep_no == episode && line.story_no == step && line.sequence_no == sequence;
        });
    // Moves only if the line exists, so asking past the last line leaves the sequence at the last
    // one found.
    if (found) m_eventSequence = sequence;
    return found;
}

// --- Files

void StoryDataManager::loadResources() const {
    // Skips lines that name no file and files that are already there, so running it again fetches
    // only what is still missing.
    const auto fetch = [](const char* folder, const std::string& file) {
        if (!file.empty() && !KivoUtility::isExistFile(folder, file))
            KivoUtility::download(folder, file, true);
    };
    // Goes by the steps in the story table, so lines of a step without a row there fetch nothing.
    // Steps of the same episode share one reading of its file, which is why the lines are filtered
    // by step.
    for (const StoryData& story : m_stories.all())
        for (const Line& line : linesOf(m_lines, "/Plist/story_ment_%d.plist", story.ep_no)) {
            if (line.story_no != story.story_no) continue;
            fetch("/Story/Background", line.Background);
            fetch("/Story/Popup_Image", line.Popup_Image);
            fetch("/Sound/BGM", line.BGM);
            if (PlayerLogin::sharedData()->getUseVoice()) fetch("/Sound/Voice", line.Voice);
        }
}

void TutorialDataManager::loadResources() {
    // Lessons have only voices to fetch here, so with voices off there is nothing to do.
    if (!PlayerLogin::sharedData()->getUseVoice()) return;
    const auto fetch = [](const std::string& file) {
        if (!file.empty()) KivoUtility::isExistResourceFile("/Sound/Voice", file, true, {});
    };
    for (const TutorialData& row : all()) {
        fetch(row.start_ment_voice);
        fetch(row.comp_ment_voice);
        for (const std::string& voice : row.ment_voice) fetch(voice);
    }
}

// --- The screen's touches

void StoryDataManager::offPreventNode() {
    // Does nothing if no widget was made yet, which lets forget call it at any time. Otherwise the
    // callback is replaced by an empty one before hiding, so a later tap cannot run the old
    // action.
    if (!m_preventWidget) return;
    m_preventWidget->onClick({});
    m_preventWidget->setVisible(false);
}

// Judges by the music that the story last set. After initData the name is empty, and the answer is
// no.
bool KivoSoundManager::isStoryTune() { return StoryDataManager::getInstance()->getBGM() == "bg.mp3"; }
