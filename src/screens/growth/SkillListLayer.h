// A hero's skills: a button for each, and what each of its levels adds. Of a hero whom the player has, they can be
// raised here.
//
//     put(make<SkillListLayer>(*this, hero), this, points(315, 25), {0, 0});      // 255 × 262
#pragma once

#include <array>

#include "core/Engine.h"
#include "data/mercenary/sMERCENARY.h"
#include "engine/Node.h"

class UIBasePopup;
struct MercSkill;
struct MercSkillGrowData;

class SkillListLayer : public Node {
public:
    SkillListLayer(UIBasePopup& screen, const sMERCENARY& hero);  // the screen takes care of the buttons
    static std::string levelText(const MercSkill& skill, const MercSkillGrowData& level);

private:
    int skillCount() const { return m_hero.isAwakened ? sMERCENARY::kSkillSlots : sMERCENARY::kSkillSlots - 1; }
    void select(int slot);
    bool checkFullUp() const;
    void onBtnLevelUp();

    const sMERCENARY m_hero;  // a copy: answers replace the record
    Ptr<Node> m_marker, m_detail;
    int m_selected = -1;
};
