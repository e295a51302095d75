/*
 * Lines up labels in the order they were added and takes their total width as its own. A change to
 * a piece's text, outline or spacing is followed by resizingLayer(), or the pieces after it would
 * stand wrong. Outline and spacing go to the newest piece, so they are chained right after its
 * AddColorString().
 */
#include "ui/MultiColorLabelLayer.h"

#include "core/Order.h"
#include "engine/Label.h"
#include "ui/MadeInCode.h"

MultiColorLabelLayer::MultiColorLabelLayer() {
    setAnchorOnlyPivot(false);
    setSize({0, 0});
}

MultiColorLabelLayer* MultiColorLabelLayer::AddColorString(const std::string& text, Color color, int fontSize) {
    m_labels.push_back(addText(this, text, points(0, 0),
                               {.size = static_cast<float>(fontSize), .color = color, .anchor = m_nextAnchor}));
    resizingLayer();
    return this;
}

MultiColorLabelLayer* MultiColorLabelLayer::enableOutline(Color color, int size) {
    if (!m_labels.empty()) m_labels.back()->setOutline(color, static_cast<float>(size));
    resizingLayer();
    return this;
}

MultiColorLabelLayer* MultiColorLabelLayer::setAdditionalKerning(float pixels) {
    if (!m_labels.empty()) m_labels.back()->setSpacing(pixels);
    resizingLayer();
    return this;
}

void MultiColorLabelLayer::setLabelStringByIndex(int index, const std::string& text) {
    Label* label = at(m_labels, index);
    if (!label) return;
    label->setText(text);
    resizingLayer();
}

void MultiColorLabelLayer::resizingLayer() {
    float x = 0;
    for (const auto& label : m_labels) {
        // Pieces 30 and 50 wide stand at 0 and 30 and make the layer 80 wide. This suits pieces
        // anchored at their left edge, as m_nextAnchor has it at first.
        label->setX(x);
        x += label->size().width;
    }
    setSize({x, 0});
}

void MultiColorLabelLayer::clearLayer() {
    removeChildren();
    m_labels.clear();
    m_nextAnchor = {0, 0.5f};
    setSize({0, 0});
}
