// What awakening gives a hero, and what it takes.
#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/Node.h"
#include "screens/growth/SkillBubble.h"
#include "screens/recipes/RecipeDPInfo.h"

class UIBasePopup;
struct sMERCENARY;
struct sMERCENARY_AWAKEN_STAT;

class AwakenLayer : public Node {
public:
    AwakenLayer(UIBasePopup& screen, const sMERCENARY& hero);  // the screen takes care of the buttons

private:
    void addSkills(UIBasePopup& screen, const sMERCENARY_AWAKEN_STAT& row);
    void addMaterials(const sMERCENARY_AWAKEN_STAT& row);
    void toggleStats();
    void onTouchSkillBtn(int skill);
    void awaken();

    const int m_hero, m_number;
    Ptr<Node> m_stats;
    SkillBubble m_skill;
    std::optional<MaterialNeed> m_missing;  // the first one
};
