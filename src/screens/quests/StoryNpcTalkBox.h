// A line of the story: where it plays, who speaks, and what he says. A tap leads to the next one.
//
//     StoryNpcTalkBox::show(*line, floor, Z::hud, {this, &UIMain::comeBack});
#pragma once

#include <string>

#include "state/quests/StoryDataManager.h"
#include "ui/TalkBox.h"

class StoryNpcTalkBox : public TalkBox {
public:
    // Tells the player's step from this line on, and calls when all of it is told.
    static void show(const StoryMentData& line, Node* parent, int z, Callback<> closed);

    StoryNpcTalkBox(const StoryMentData& line, Callback<> closed);
    void createControl(UIResource* element) override;
    void onExit() override;

private:
    float showPlace();                   // the seconds until it is there
    void showPicture(float after);
    void playSounds();
    Node* addSpeaker(std::string& name);
    Node* addIllustration(std::string& name);
    void read() override;
    void endStep();

    const StoryMentData m_told;
    Callback<> m_closed;
};

// The same for the short stories of events: without pictures and music, and letter by letter.
class EventStoryNpcTalkBox : public TalkBox {
public:
    static void show(const EventStoryMentData& line, Node* parent, int z, Callback<> closed);

    EventStoryNpcTalkBox(const EventStoryMentData& line, Callback<> closed);
    void createControl(UIResource* element) override;
    void onExit() override;

private:
    void read() override;

    const EventStoryMentData m_told;
    Callback<> m_closed;
};
