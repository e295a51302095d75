// Half a minute of tapping over somebody on the map: the camera comes near, a ring fills, and it goes back.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "ui/UIBase.h"

class GCharacter;

class CIconCunfusedFight : public UIBase {
public:
    explicit CIconCunfusedFight(GCharacter* character);
    void createControl(UIResource* element) override;
    void runGage();
    void BackToGamePlay() override;

private:
    void look(float scale, float offsetY) const;

    const Weak<GCharacter> m_character;
    Ptr<Sprite> m_ready;                 // until it runs
    std::vector<Ptr<Sprite>> m_running;  // while it does
    Ptr<engine::ProgressTimer> m_ring;
};

class CIconConfusedFightManager : public Lasting<CIconConfusedFightManager, Until::floorEnds> {
public:
    void createFightProgressBar(GCharacter* character);

private:
    void forget() override;
    std::vector<Ptr<CIconCunfusedFight>> m_gauges;
};
