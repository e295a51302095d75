// The people of the story talk.
#pragma once

#include "ui/NotBuiltScreen.h"

struct StoryMentData;

class StoryNpcTalkBox : public NotBuiltScreen {
public:
    explicit StoryNpcTalkBox(const StoryMentData& first) : NotBuiltScreen("StoryNpcTalkBox") {}
};
