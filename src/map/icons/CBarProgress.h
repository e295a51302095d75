// A bar over a machine whose clerk makes a drink; it goes when it is full.
//
// Rests: no item of the shop makes such a machine at present.
#pragma once

#include "ui/UIBase.h"

class Furniture;

class CBarProgress : public UIBase {
public:
    explicit CBarProgress(Furniture* machine);
    void createControl(UIResource* element) override;
    void progressGaugeMake(float milliseconds);
    void BackToGamePlay() override;
    Furniture* piece() const { return m_piece; }

private:
    const Weak<Furniture> m_piece;
    Ptr<engine::ProgressTimer> m_bar;
};
