// Fusion: four heroes who know each other well become a new one. They are put in one by one. A page of the heroes'
// screen.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"
#include "screens/growth/SkillBubble.h"

class UIMercenary;
struct MercMixInfo;
struct sMERCENARY;

class MercenaryMix : public Node {
public:
    explicit MercenaryMix(UIMercenary& hub);

private:
    void addHelp();
    void setDPList();
    void setSelectedMercID(int npcId);
    void showSkill(const sMERCENARY& hero, size_t slot);
    void showPlace(const MercMixInfo& recipe, int slot);
    void onBtnMerc(int slot);
    void onBtnMix();
    static bool hasAll(const MercMixInfo& recipe);

    UIMercenary& m_hub;
    int m_target = -1;                            // sMERCENARY::npc_id
    Ptr<Node> m_shown;
    SkillBubble m_skill;
};
