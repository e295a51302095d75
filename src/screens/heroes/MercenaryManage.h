// The roster: a card for each hero whom the player has. A page of the heroes' screen.
#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

class CellList;
class ManageDP;
class UIMercenary;
struct sMERCENARY;

class MercenaryManage : public Node {
public:
    explicit MercenaryManage(UIMercenary& hub);
    void updateDPList();
    void initGuideTutorial();                     // on the first card, or the pupil's
    // Whom the lesson about training is about: the best one who can still learn, and from somebody; null without one.
    static const sMERCENARY* pupil();

    void onBtnInfo(int hero);
    void onBtnUpgrade(int hero);                  // to the next level, or the next grade
    void onBtnFire(int hero);

private:
    std::vector<const sMERCENARY*> getSortedInvenList() const;

    UIMercenary& m_hub;
    Ptr<CellList> m_list;
    Ptr<Label> m_nothing;                         // says that nobody is like that
};
