// The story: which step may be told now, its lines, and what the boxes that tell it share.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "data/TableStore.h"

namespace engine {
class Widget;
}

struct StoryData {
    int index = -1, ep_no = -1, story_no = -1;   // the episode, and the step in it
    int dungeon_clear = -1;                      // dungeons that must be cleared
    int dungeon_open = -1;                       // the dungeon, or other trigger, that it belongs to
    int exp = -1, level = -1;                    // of the player
    int when = -1;                               // who may tell it: see StoryDataManager::When
    int kings_stone = -1;
    std::string story_title;
};

// One line of a dialogue. Event stories have fewer columns.
struct StoryMentData {
    int index = -1, ep_no = -1, story_no = -1;
    int sequence_no = -1;                        // from 1 on
    int monster = -1, npc_no = -1, Direction = -1, ANI_npc = -1, Where = -1, Map = -1;
    std::string npc_name, npc_ment;
    std::string Background, Voice, BGM, Popup_Image;   // files
};
using EventStoryMentData = StoryMentData;

struct EventStoryData {
    int index = -1, ep_no = -1, story_no = -1, when = -1;
};

class StoryDataManager : public Lasting<StoryDataManager, Until::floorEnds> {
public:
    enum When { kOnFloor = 0, kBeforeAttack = 1, kInBattle = 2, kOnMap = 3 };

    void forget() override;

    // --- The story goes on by episode and step, which the player's state keeps.
    // Whether this step is due. `value` names the dungeon or trigger of the one who asks.
    bool isCanStory(int episode, int step, int when, int value);
    const StoryData* getStoryItem(int episode, int step) const;
    const StoryMentData* getStoryMentItem(int episode, int step) const;     // its first line
    const StoryMentData* getStoryMentItemBySequence(int sequence) const;    // of the player's step
    void nextStep();
    void nextStepForce();                                                   // to the next episode
    int getGoldMackerelMap(int episode, int step) const;                    // -1: the player's

    // --- Stories of events, each at most once a day
    bool isCanEventStory(int episode, int step, int when);
    const EventStoryMentData* getEventStoryMentItem(int episode, int step, int sequence);

    void loadResources() const;                  // fetches pictures, music and voices that are missing

    // --- What is being told
    bool getIsStory() const { return m_isStory; }            // a box is open
    void setIsStory(bool on) { m_isStory = on; }
    bool getIsHold() const { return m_isHold; }              // something else is shown first
    void setIsHold(bool on) { m_isHold = on; }
    bool getIsEndOpening() const { return m_isEndOpening; }  // play has begun
    void setIsEndOpening(bool on) { m_isEndOpening = on; }
    int getSequence() const { return m_sequence; }           // the line that is shown, from 1 on
    void setSequence(int line) { m_sequence = line; }
    int getEventSequence() const { return m_eventSequence; }
    void setEventSequence(int line) { m_eventSequence = line; }
    // Music and pictures stay from line to line.
    const std::string& getBGM() const { return m_BGM; }
    void setBGM(const std::string& file) { m_BGM = file; }
    const std::string& getBackground() const { return m_background; }
    void setBackground(const std::string& file) { m_background = file; }
    const std::string& getPopupImg() const { return m_popupImg; }
    void setPopupImg(const std::string& file) { m_popupImg = file; }
    void initData();                             // no music and no pictures

    // Takes every touch of the screen until it is told to stop.
    void setPreventNode(Callback<> tapped);
    void offPreventNode();

private:
    friend Lasting;
    StoryDataManager();

    using Lines = std::vector<StoryMentData>;
    // The dialogues of an episode. They are read from its file when first asked for.
    static const Lines& linesOf(std::map<int, Lines>& read, const char* file, int episode);
    void goTo(int episode, int step);

    TableStore<StoryData> m_stories;
    TableStore<EventStoryData> m_eventStories;
    mutable std::map<int, Lines> m_lines, m_eventLines;
    Ptr<engine::Widget> m_preventWidget;

    bool m_isStory = false, m_isHold = false, m_isEndOpening = false;
    int m_sequence = 1, m_eventSequence = 1;
    std::string m_BGM, m_background, m_popupImg;
};
