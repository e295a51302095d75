// What the player has taken out of many letters at once: a line for each kind, added up.
#pragma once

#include <vector>

#include "state/items/PostDataManager.h"
#include "ui/UIBasePopup.h"

class PopupPostBoxReceiveAll : public UISwallowPopup {
public:
    explicit PopupPostBoxReceiveAll(std::vector<PostData> posts);
    void createControl(UIResource* element) override;

private:
    void createItemList();

    const std::vector<PostData> m_posts;
};
