// What a play zone is at: what it needs and gives, how long it still runs, and the friend who wants to help there.
#pragma once

#include "data/InstanceManager.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

struct FuncFurnitureData;
struct InvenReceiveRequestTrainingInfo;

class PopupAlbaState : public UISwallowPopup {
public:
    explicit PopupAlbaState(CFurniturePlayZone* zone);

    void createControl(UIResource* r) override;
    void onExit() override;

private:
    enum Mode { kNothing = -1, kCanStart = 0, kLacksItems = 1, kRuns = 2 };

    Mode findMode() const;
    int priceToFinish() const;
    const InvenReceiveRequestTrainingInfo* request() const;  // of a part-timer
    void addNeed(UIResource* r, int place);
    void addReward(Node* panel);
    void addPiece(Node* panel);
    void addFriend(Node* panel);
    void timeTick(int64_t left);
    void shiftTick(int64_t left);
    void updatePwdPtn();

    void leadToMissing();
    void OnBtnWork();
    void beginWork(Callback<int> begun);           // once the server has agreed
    void OnCash();
    void OnBtnAlbaYes();
    void OnBtnAlbaNo();
    void OnPwd();

    const Weak<CFurniturePlayZone> m_zone;
    const FuncFurnitureData* const m_row;          // of the table, as are all that it names
    const Mode m_mode;
    Countdown m_run, m_shift;
    Ptr<Label> m_runTime, m_shiftTime, m_password;
    InstanceManager::Entry m_entry{"PopupAlbaState", this};
};
