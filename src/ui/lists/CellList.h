// The one scrolling list of cells. A popup fills its lists with `fillList`; see UIBasePopup.h.
//
// Cells are laid out by themselves: from the top, or from the left in a horizontal list. They load when they come into
// view, and get taps only there. A shelf of cards that is not full shows where further ones would lie.
#pragma once

#include <vector>

#include "engine/ScrollView.h"
#include "ui/lists/cUIScrollitem.h"

class cUISCroll;

struct ListLook {
    Size cell;
    int visible = 1;            // rows in view; columns in a horizontal list
    Point at{};                 // the list's lower-left corner
    Node* tab = nullptr;        // the page that it lies on; while that is hidden, its cells wait
    int lines = 1;              // cells side by side in each row
    float extra = 0;            // points more in view
    bool horizontal = false;
    bool snaps = false;         // comes to rest with a row in the middle of the view, the first and the last one, too
    int page = 0;               // which of the lists that take turns here: another one begins at its first row

    bool operator==(const ListLook&) const = default;
};

class CellList : public engine::ScrollView {
public:
    explicit CellList(const ListLook& look);
    ~CellList() override;

    void addItem(cUIScrollitem* cell);           // null is skipped
    void setItems(const std::vector<Ptr<cUIScrollitem>>& cells);  // in place of the old ones; the list keeps its place
    void turnTo(int page);                       // of look().page; call it when the items are there
    void removeAllItems() { setItems({}); }
    int getItemCount() const { return static_cast<int>(m_cells.size()); }
    cUIScrollitem* getItemIdx(int index) const;  // null past the ends
    void setItemEnable(bool on);

    void setItem(int row, bool animated = false);  // scrolls there; rows past the ends change nothing
    int currentRow() const;                        // the first in view; the middle one in a list that snaps
    int rowCount() const;
    void onRow(Callback<int> listener) { m_onRow = std::move(listener); }  // the player has left it on another row

    // A bar under a horizontal list that already has a parent: it tells which row comes first, once it is shown.
    void setUseSubScroll(bool wide);
    void setSubScrollVisible(bool show);

    // A tap, in points of the window. True when a cell in view took it.
    bool tap(const Touch& touch);

    const ListLook& look() const { return m_look; }
    void onEnter() override;

private:
    void layOut();
    void showFreePlaces();
    Point placeOf(int index) const;
    void watch(float seconds);
    void loadVisible();
    void updateSubScroll();
    Point offsetOf(int row) const;
    float margin() const;                          // free room before the first row and after the last
    float rowLength() const { return m_look.horizontal ? m_look.cell.width : m_look.cell.height; }

    ListLook m_look;
    std::vector<Ptr<cUIScrollitem>> m_cells;
    std::vector<Ptr<Node>> m_freePlaces;
    int m_toldRow = 0;
    bool m_wasMoving = false;
    Callback<int> m_onRow;
    Ptr<cUISCroll> m_subScroll;  // beside the list, for all within it scrolls
    int m_subScrollRow = 0;
};
