// One line of text in pieces, each in its own colour and size.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Scene.h"

class MultiColorLabelLayer : public engine::Layer {
public:
    MultiColorLabelLayer();
    MultiColorLabelLayer* AddColorString(const std::string& text, Color color, int fontSize);
    MultiColorLabelLayer* setNextLabelAnchorPoint(Point anchor) { return m_nextAnchor = anchor, this; }
    MultiColorLabelLayer* enableOutline(Color color, int size);       // of the last piece
    MultiColorLabelLayer* setAdditionalKerning(float pixels);         // of the last piece
    void setLabelStringByIndex(int index, const std::string& text);
    void resizingLayer();                                             // puts the pieces side by side
    void clearLayer();

private:
    std::vector<Ptr<Label>> m_labels;
    Point m_nextAnchor{0, 0.5f};
};
