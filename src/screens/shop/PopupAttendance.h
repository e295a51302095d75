// The board of those who come every day: it stamps the days, and today's box gives its reward. The server sends that by
// post.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct DailyBonusData;

class PopupAttendance : public UISwallowPopup {
public:
    // 0 the attendance of every day, 1 to 3 special ones. Null when there is nothing to show; it is not due any more
    // then.
    static PopupAttendance* create(int kind);
    // `closed` is called when it has gone, and at once when there is nothing to show.
    static void open(int kind, Callback<> closed = {});

    void createControl(UIResource* element) override;
    void BackToGamePlay() override;                   // the next board may open, or play goes on

private:
    explicit PopupAttendance(int kind);
    static void goOn(int kind, const Callback<>& closed);
    const DailyBonusData* today() const;
    void addDay(UIResource* element);
    void addReward(Node* box, const DailyBonusData& reward);
    void markToday();
    void onBtnTouch();
    void startCompleteSpriteAnimation();
    void flyToPostbox();
    void close();

    const int m_kind, m_table, m_stamped;             // days that were rewarded before
    const bool m_isDue, m_isWeek;
    bool m_isTaken = false;                           // today's box was tapped
    std::vector<Sprite*> m_boxes;                     // children
    Callback<> m_closed;
    InstanceManager::Entry m_entry{"PopupAttendance", this};
};
