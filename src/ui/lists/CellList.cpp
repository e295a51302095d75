/*
 * Scrolls cells that stand in rows along the way of scrolling and in lines across it, and loads a
 * cell's sprites only when it comes near the view. `layOut` sizes the content and places the
 * cells, so it has to follow each change of `m_cells`. `watch` runs on a timer: it loads cells,
 * updates the bar made by `setUseSubScroll` and, when a movement ends, snaps if the look wants it
 * and reports a new row. The top of a vertical list is at `leastOffset`, so distances are measured
 * from there.
 */
#include "ui/lists/CellList.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Sprite.h"
#include "ui/lists/cUISCroll.h"

namespace {

constexpr float kSnapSeconds = 0.15f;
constexpr float kTapWay = 10;  // points: a longer way is a drag

Size viewOf(const ListLook& look) {
    // Rows follow the scrolling: 4 visible rows of 50, 10 extra and 2 lines of 80 make a vertical
    // view of 160 by 210.
    const auto rows = static_cast<float>(look.visible), lines = static_cast<float>(look.lines);
    return look.horizontal ? Size{rows * look.cell.width + look.extra, lines * look.cell.height}
                           : Size{lines * look.cell.width, rows * look.cell.height + look.extra};
}

}  // namespace

CellList::CellList(const ListLook& look) : ScrollView(viewOf(look)), m_look(look) {
    m_look.lines = std::max(1, look.lines);
    m_look.tab = nullptr;  // only whoever adds the list needs it
    setDirection(look.horizontal ? engine::Direction::horizontal : engine::Direction::vertical);
    setPosition(look.at);
}

CellList::~CellList() {
    for (const auto& cell : m_cells) cell->removeSprites();
    // The bar is a child of the list's parent, so it would otherwise outlive the list.
    if (m_subScroll) m_subScroll->removeFromParent();
}

void CellList::onEnter() {
    ScrollView::onEnter();
    every(0, {this, &CellList::watch});
    loadVisible();
}

void CellList::addItem(cUIScrollitem* cell) {
    if (!cell) return;
    m_cells.emplace_back(cell);
    addToContainer(cell);
    // Growing content moves `leastOffset`, so the distance from the top is kept and applied again
    // below. Each call places all cells anew; for a whole list `setItems` does that once.
    const Point scrolled = offset() - leastOffset();
    layOut();
    if (!m_look.horizontal) setOffset(m_cells.size() == 1 ? leastOffset() : leastOffset() + scrolled);
}

void CellList::setItems(const std::vector<Ptr<cUIScrollitem>>& cells) {
    const Point scrolled = m_look.horizontal ? offset() : offset() - leastOffset();
    const bool wasEmpty = m_cells.empty();
    const auto old = std::move(m_cells);
    m_cells.clear();
    for (const auto& cell : old) {
        cell->removeSprites();
        cell->removeFromParent();
    }
    for (const auto& cell : cells) {
        if (!cell) continue;
        m_cells.push_back(cell);
        addToContainer(cell);
    }
    layOut();
    if (wasEmpty)
        toTop();
    else
        setOffset(m_look.horizontal ? scrolled : leastOffset() + scrolled);
    loadVisible();
}

float CellList::margin() const {
    if (!m_look.snaps) return 0;
    // Room at both ends lets the first and the last row stand in the middle: a view of 300 and a
    // row of 200 give 50.
    return std::max(0.f, ((m_look.horizontal ? viewSize().width : viewSize().height) - rowLength()) / 2);
}

void CellList::layOut() {
    const float length = static_cast<float>(rowCount()) * rowLength() + 2 * margin();
    setContentSize(m_look.horizontal ? Size{length, viewSize().height} : Size{viewSize().width, length});
    for (int i = 0; i < getItemCount(); ++i) {
        cUIScrollitem* cell = getItemIdx(i);
        cell->setAnchor({0, 0});
        cell->setPosition(placeOf(i));
    }
    // These were placed for the old number of cells, and `showFreePlaces` makes new ones only when
    // none are left.
    for (const auto& place : m_freePlaces) place->removeFromParent();
    m_freePlaces.clear();
}

Point CellList::placeOf(int index) const {
    const auto row = static_cast<float>(index / m_look.lines), line = static_cast<float>(index % m_look.lines);
    const float way = margin() + row * rowLength();
    return m_look.horizontal ? Point{way, viewSize().height - (line + 1) * m_look.cell.height}
                             : Point{line * m_look.cell.width, contentSize().height - way - rowLength()};
}

void CellList::showFreePlaces() {
    constexpr float kLowestCard = 60;  // points; lower cells are lines of a list
    const bool isShelf = (m_look.horizontal || m_look.lines > 1) && m_look.cell.height >= kLowestCard && !m_look.snaps;
    const cUIScrollitem* first = getItemIdx(0);
    if (!isShelf || !first || !first->isLoaded() || !m_freePlaces.empty()) return;
    // The biggest child of the first cell is taken for its card, whose size and corner the free
    // places copy.
    Rect card;
    for (size_t i = 0; i < first->childCount(); ++i)
        if (const Rect box = first->childAt(i)->box(); box.width * box.height > card.width * card.height) card = box;
    const int inView =
        static_cast<int>(std::ceil((m_look.horizontal ? viewSize().width : viewSize().height) / rowLength()));
    // A view 210 high with rows of 100 has 3 rows in view; with 2 lines and 4 cells, places 4 and
    // 5 are filled.
    for (int i = getItemCount(); i < inView * m_look.lines; ++i) {
        auto* place = make<engine::NinePatch>("EN/UI_Resources_Q/Image_Common/card_place.png");
        place->setSize(card.size());
        place->setAnchor({0, 0});
        place->setPosition(placeOf(i) + card.corner());
        addToContainer(place);
        m_freePlaces.emplace_back(place);
    }
}

cUIScrollitem* CellList::getItemIdx(int index) const {
    return index >= 0 && index < getItemCount() ? m_cells[static_cast<size_t>(index)].get() : nullptr;
}

void CellList::setItemEnable(bool on) {
    for (const auto& cell : m_cells) cell->setEnable(on);
}

int CellList::rowCount() const { return (getItemCount() + m_look.lines - 1) / m_look.lines; }

Point CellList::offsetOf(int row) const {
    const float way = static_cast<float>(row) * rowLength();
    return m_look.horizontal ? Point{-way, 0} : Point{0, leastOffset().y + way};
}

void CellList::setItem(int row, bool animated) {
    if (row < 0 || row >= rowCount()) return;
    // Noted as told, so that `watch` does not report a row that was set from here.
    m_toldRow = row;
    setOffset(offsetOf(row), animated);
}

void CellList::turnTo(int page) {
    if (std::exchange(m_look.page, page) != page) setItem(0);
}

int CellList::currentRow() const {
    if (rowLength() <= 0) return 0;
    const float way = m_look.horizontal ? -offset().x : offset().y - leastOffset().y;
    // Rounds to the nearest row: 130 points with rows of 50 are 2.6, which gives 3. The inner max
    // keeps the bounds in order for an empty list.
    return std::clamp(static_cast<int>(std::lround(way / rowLength())), 0, std::max(0, rowCount() - 1));
}

void CellList::setUseSubScroll(bool wide) {
    // Does nothing until the list has a parent, since the bar becomes its sibling.
    if (m_subScroll || !parent()) return;
    m_subScroll = make<cUISCroll>();
    m_subScroll->initScroll(viewSize(), 0, wide);
    m_subScroll->setPosition(position());
    m_subScroll->setVisible(false);
    m_subScroll->setCommand({this, [this] { setItem(m_subScroll->getCurrentRange()); }});
    parent()->add(m_subScroll, z() + 1);
    updateSubScroll();
}

void CellList::setSubScrollVisible(bool show) {
    if (m_subScroll) m_subScroll->setVisible(show);
}

void CellList::updateSubScroll() {
    if (!m_subScroll) return;
    m_subScroll->setMaxRange(rowCount() - m_look.visible);
    if (std::exchange(m_subScrollRow, currentRow()) != currentRow()) m_subScroll->setCurrentRange(currentRow());
}

void CellList::watch(float) {
    loadVisible();
    updateSubScroll();
    const bool stopped = m_wasMoving && !isMoving();
    m_wasMoving = isMoving();
    if (!stopped) return;
    const int row = currentRow();
    if (m_look.snaps) setOffsetIn(offsetOf(row), kSnapSeconds);
    if (row == m_toldRow) return;
    m_toldRow = row;
    m_onRow(row);
}

void CellList::loadVisible() {
    if (!isShown() || rowLength() <= 0) return;
    const int first = currentRow() - (m_look.snaps ? m_look.visible : 1), last = currentRow() + m_look.visible + 1;
    // Row 5 with 4 visible, 2 lines and no snapping loads rows 4 to 10, indices 8 to 21. The count
    // is read anew each round, because loading may shrink the list.
    for (int i = std::max(0, first * m_look.lines); i < std::min((last + 1) * m_look.lines, getItemCount()); ++i) {
        const Ptr<cUIScrollitem> cell = m_cells[static_cast<size_t>(i)];  // it may refill the list as it loads
        if (cell->isLoaded()) continue;
        // Set first, so that a pass started from within `loadSprite` does not load the cell again.
        cell->setLoaded(true);
        cell->loadSprite();
    }
    showFreePlaces();
}

bool CellList::tap(const Touch& touch) {
    if (!isRunning() || !isShown() || touch.start.distance(touch.point) >= kTapWay || !letsTouchesIn(touch.point))
        return false;
    // A copy, because a tapped cell may change the list while the loop runs.
    const auto cells = m_cells;
    for (const auto& cell : cells)
        if (cell->isLoaded() && cell->touchEndedWithLocation(touch.point)) return true;
    return false;
}
