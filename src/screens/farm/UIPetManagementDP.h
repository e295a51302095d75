// One skill of the pet: what it does, and what the next level of it takes.
#pragma once

#include "ui/lists/PopupCell.h"

struct PetSkillData;

class UIPetManagementDP : public PopupCell {
public:
    UIPetManagementDP(UIBasePopup* screen, int skill, int level);
    void createControl(UIResource* element) override;
    void loadSprite() override;

private:
    int place() const { return m_skill % 10; }  // it opens at this grade of the pet
    bool isOpen() const;
    bool isAtTop() const;
    const PetSkillData* data() const;
    void setSkillDataLabel();
    void onTouchSkillIcon();
    void onBtnLearn();

    const int m_skill, m_level;
    bool m_tellsEffect = false;
    Label *m_text = nullptr, *m_more = nullptr; // children
};
