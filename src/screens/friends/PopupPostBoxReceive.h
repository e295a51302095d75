// What the player has taken out of the post box.
#pragma once

#include <vector>

#include "state/items/PostDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

class PopupPostBoxReceive : public UISwallowPopup {
public:
    // Rewards of one kind are added up. What a random box gave comes with the news.
    explicit PopupPostBoxReceive(const std::vector<PostData>& posts, const PostTaken& inside = {});
    void createControl(UIResource* element) override;
};

// The picture of a letter's reward with its amount below.
void addPostReward(Node* parent, const PostData& post, Place place, float size);
