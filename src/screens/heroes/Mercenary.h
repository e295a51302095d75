// A hero as he stands on screens. A tap makes him play.
//
//     add(make<Mercenary>(*hero));
#pragma once

#include <array>

#include "core/Engine.h"
#include "engine/Widget.h"

class CkivoCharacter;
struct sMERCENARY;

class Mercenary : public engine::Widget {  // 52 × 60
public:
    explicit Mercenary(const sMERCENARY& record);
    ~Mercenary() override;

    // Actions face left; negative ones face right. -1 plays nothing.
    void playAnimationOnce(int action, bool keepParts);
    void playAnimationWithCount(int action, int loops, bool keepParts);  // see CkivoCharacter::setAnimation
    void playAnimationCommonLoop(bool second);  // one of his two tricks, by chance or always the second; then he stands

    CkivoCharacter* figure() const { return m_figure.get(); }
    void update(float seconds) override;

    // --- Second ways: `figure()` tells all of it.
    int getAnimationID() const;
    bool getIsAniOver() const;
    bool getIsHit() const;      // a blow lands in this frame
    bool getIsKill() const;     // somebody falls
    Point getShiftPos() const;  // how far he has stepped out of his place

protected:
    bool touchBegan(Touch& touch) override;

private:
    void stand();

    Ptr<CkivoCharacter> m_figure, m_glow;  // the glow behind one who is awakened
    std::array<int, 3> m_idle{-1, -1, -1};
};
