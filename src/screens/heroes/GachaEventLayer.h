// What many draws from a box bring: the next present and how far it is, or all of them.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

class UIBasePopup;
struct GachaEvent;
struct RewardItem;

class GachaEventLayer : public Node {             // 262 × 211
public:
    GachaEventLayer(UIBasePopup& hub, int box);
    void updataData();                            // the player has drawn

private:
    const GachaEvent* event() const;
    void viewEventLayer();
    void viewEventRewardLayer();
    void addDefaults(Node* page);
    Ptr<Node> newPage(const char* other, void (GachaEventLayer::*turn)());

    UIBasePopup& m_hub;
    const int m_box;
    Ptr<Node> m_page;
};
