// A piece of furniture that a collection gives, for what was gathered or for gems.
#pragma once

#include "ui/lists/PopupCell.h"

struct CollectData;

class UICollectItemDP : public PopupCell {
public:
    UICollectItemDP(UIBasePopup& screen, const CollectData& collection, int place);
    void createControl(UIResource* element) override;

private:
    const CollectData& m_collection;
    const size_t m_place;
};
