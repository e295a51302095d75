// A place in the shop where a hero waits for friends: who stands there, who asks for him, and when he is back.
#pragma once

#include "screens/heroes/HeroCell.h"
#include "ui/Gauge.h"

class MercenaryArrange;
struct MercenaryRentalData;

class ArrangeDP : public HeroCell {
public:
    ArrangeDP(UIBasePopup* hub, const sMERCENARY* hero, MercenaryArrange& page);
    void loadSprite() override;
    void removeSprites() override;
    void createControl(UIResource* r) override;
    void initGuideTutorial();
    bool takesHero() const { return state() == kFree || state() == kWaits; }

private:
    enum State { kFree, kWaits, kWorks, kAsked, kAway, kBack };
    State state() const;
    const MercenaryRentalData* rental() const;    // null when nobody has asked for him
    void showGuest();
    void timeTick(int64_t left);
    void answer(void (*send)(int64_t));
    void complete();

    MercenaryArrange& m_page;
    Ptr<Label> m_time;
    Countdown m_left;
};
