// What heroes have learned: their bars fill up, and go over into the next level.
#pragma once

#include <vector>

#include "data/mercenary/sMERCENARY.h"
#include "screens/growth/ResultPopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace engine {
class ProgressTimer;
}
struct MercenaryLevelUp;

class PopupMercenaryLevelUp : public ResultPopup, public GuideTutorialObject {
public:
    explicit PopupMercenaryLevelUp(const std::vector<MercenaryLevelUp>& before, bool isBoosted = false);
    ~PopupMercenaryLevelUp() override;
    // Of all who have learned something since; `seen` follows, at once when there is nobody.
    static void showAll(Callback<> seen = {});
    void onTouchEnded(Touch& touch) override;
    void onExit() override;
    void initGuideTutorial() override;

private:
    void onTouchScreen();  // closes it; what waited for that goes on
    Callback<> m_seen;
};

class PopupMercenaryLevelUpDP : public Node {
public:
    PopupMercenaryLevelUpDP(const sMERCENARY& now, const MercenaryLevelUp& before);

private:
    float percent(int level, int exp) const;  // of the way to the next one
    int calcGetExp(const MercenaryLevelUp& before) const;
    void show(int level, int exp);
    void funcLevelUp();

    const sMERCENARY m_now;  // a copy: answers replace the record
    Ptr<Node> m_card;
    Ptr<engine::ProgressTimer> m_bar;
    Label* m_reached = nullptr;  // the part of the way, in words
};
