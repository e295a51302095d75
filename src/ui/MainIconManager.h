// Holds the main HUD's icons in eight layers, one for each direction, in which it slides them off the screen and back;
// and the pop-out menu, whose entries hop when it opens.
#pragma once

#include <array>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "engine/Scene.h"

class MainIconManager : public Lasting<MainIconManager, Until::floorEnds> {
public:
    // Where a layer leaves the screen: up, then on with the clock.
    enum ICON_ALIGN { top, topRight, right, bottomRight, bottom, bottomLeft, left, topLeft, kAll = -1 };

    static void clearIconList() { releaseSharedMng(); }
    void initList();                                          // the icons stay where they are
    void initLayerChild();                                    // takes the icons off the screen

    void insertIcon(Node* icon, int align, int z = -1);       // below 0: the z it has
    void deleteIcon(Node* icon, int align = kAll);
    void insertMenu(Node* entry, bool jumps);

    void showMenu(bool show);
    bool isMenuShown() const { return m_menu && m_menu->isVisible(); }
    void moveLayer(bool show, int align = kAll);

    Point getMoveDistance(int sign, int align) const;
    Point getIconPos(const Node* icon) const;                 // (0, 0) for one that is not here

    // --- A second way: the entry's own position
    Point getMenuPos(const Node* entry) const;

private:
    static constexpr int kColumns = 8;
    struct Entry {
        Ptr<Node> node;
        bool jumps;
    };

    void forget() override;
    Layer* onFloor(Ptr<Layer>& layer, bool visible);
    Layer* column(int align) { return onFloor(m_layers[align], true); }

    std::array<std::vector<Ptr<Node>>, kColumns> m_icons;
    std::array<Ptr<Layer>, kColumns> m_layers;
    std::vector<Entry> m_entries;
    Ptr<Layer> m_menu;
    bool m_isHidden = true;                                   // as the last move of all layers left it
};
