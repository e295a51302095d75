// A message to a friend on the messenger: an invitation, or a wish.
#pragma once

#include <cstdint>
#include <string>

#include "ui/UIBasePopup.h"

class PopupLumoMsg : public UISwallowPopup {
public:
    enum Message { kInvitation = 1, kWish = 2 };
    PopupLumoMsg(int message, int64_t member, int item);
    void createControl(UIResource* element) override;

private:
    std::string text() const;
    void onBtnLumo();

    const int m_message, m_item;
    const int64_t m_member;
};
