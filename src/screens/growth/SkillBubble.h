// Tells what a skill does: a tap on its picture opens the bubble, another one closes it.
#pragma once

#include "core/Engine.h"
#include "ui/MadeInCode.h"

class SkillBubble {
public:
    // Or that of another skill, if one is open. `page` has this as its member.
    void toggle(Node* page, int skill, Place at);
    void close();
    bool isOpen() const { return m_skill != -1; }

private:
    Ptr<Node> m_shown;
    int m_skill = -1;
};
