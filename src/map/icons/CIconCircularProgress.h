// A round gauge over a machine: one step of what it makes. When the machine plays it as a game, a touch anywhere stops
// the step, and how near the needle is to the mark tells how well it was done.
//
// Rests: no item of the shop makes such a machine at present.
#pragma once

#include "ui/UIBase.h"

class FurnitureFuncMake;

class CIconCircularProgress : public UIBase {
public:
    static constexpr int kFirstStep = 2, kLastStep = 4;

    CIconCircularProgress(int type, FurnitureFuncMake* machine);

    int gaugeType() const { return m_type; }                     // 2, 3 or 4: steps 1 to 3
    FurnitureFuncMake* machine() const { return m_machine; }
    void createControl(UIResource* element) override;
    void updatePosition();                                       // over its machine
    void progressGaugeMake(int milliseconds);                    // the needle goes round once
    bool getIsMakeSuccess() const;                               // it was tapped at the right moment
    void iconAniSuccess(int grade, float seconds, bool last);    // 0 missed to 3 wonderful; stays for so long
    void setEnableSelect(bool on) { m_isSelectable = on; }
    bool getEnableSelect() const { return m_isSelectable; }
    void onEnter() override;

private:
    void processAfterTouchIcon();
    void playTouchEff();
    void stepIsOver();
    void payOut() const;

    const int m_type;
    const Weak<FurnitureFuncMake> m_machine;
    int m_grade = 0;
    bool m_isSelectable = false;
    Ptr<Sprite> m_face, m_back, m_litBack, m_needle, m_mark, m_dish;
    std::string m_burst;                                         // its strip of pictures
};
