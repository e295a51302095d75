// Asks before a collection's furniture is exchanged or bought, and then tells that the player has it.
#pragma once

#include "ui/UIBasePopup.h"

struct CollectData;

class PopupCollectItem : public UISwallowPopup {
public:
    PopupCollectItem(const CollectData& collection, size_t place, bool forCash);
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(false); }

private:
    void onSelectYes();
    void recvCompletePurchase();

    const CollectData& m_collection;
    const size_t m_place;
    const bool m_forCash;
    Label* m_text = nullptr;                     // a child
};
