// What the player has taken out of one letter.
#pragma once

#include "state/items/PostDataManager.h"
#include "ui/UIBasePopup.h"

class PopupPostBoxReceive : public UISwallowPopup {
public:
    // What a random box gave comes with the news.
    explicit PopupPostBoxReceive(const PostData& post, const PostTaken& inside = {});
    void createControl(UIResource* element) override;

private:
    void addFriendGift();

    const PostData m_post;
};
