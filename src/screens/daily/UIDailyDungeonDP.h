// A daily dungeon in the lists of them: its picture and its name.
#pragma once

#include "ui/Gauge.h"
#include "ui/lists/PopupCell.h"

struct EventDungeonMetaData;

class UIDailyDungeonPickRateDP : public PopupCell {
public:
    static constexpr Size kCell{198, 59};

    UIDailyDungeonPickRateDP(UIBasePopup* window, const EventDungeonMetaData& dungeon)
        : PopupCell(window, "UI_Resources_Q/Xml/dailydungeon1_list2.xml"), m_data(dungeon) {}
    int group() const;
    void setOutLine(bool show);                   // the chosen one

    void createControl(UIResource* r) override;
    void removeSprites() override;
    bool touchEndedWithLocation(Point at) override;

protected:
    const EventDungeonMetaData& m_data;           // a row of the table
    Ptr<Sprite> m_bg;
    Ptr<Label> m_nameLabel;

private:
    bool m_isChosen = false;
    Ptr<Node> m_outline;
};

// With what tells whether the player can go there: visits of today, and until when it is open.
class UIDailyDungeonDP : public UIDailyDungeonPickRateDP {
public:
    using UIDailyDungeonPickRateDP::UIDailyDungeonPickRateDP;
    bool getTodayOpen() const;
    bool getNowCashOpen() const;                  // a pass, or some days of the year
    bool isOpen() const { return getTodayOpen() || getNowCashOpen(); }

    void loadSprite() override;
    void removeSprites() override;

private:
    void loopCheckTouched(int64_t left);

    Ptr<Label> m_timeLabel;
    Countdown m_left;
};
