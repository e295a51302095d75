// What has become of a piece of gear that was to be made better. What was used up for it flies into it first.
#pragma once

#include <vector>

#include "screens/growth/ResultPopup.h"

class EnchantResultPopup : public ResultPopup {
public:
    EnchantResultPopup(bool isSuccess, int serial, const std::vector<int>& usedUp);  // ids of the table
    void onTouchEnded(Touch& touch) override;          // the first one shows at once what is still to come

private:
    void reveal(Node* node);
    void createConsumeEquip(const std::vector<int>& usedUp);
    void setTextBox(int serial);

    std::vector<Ptr<Node>> m_outcome;
};
