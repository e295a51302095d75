// What the title says when the servers rest, when a patch takes long, and when the download list does not come.
#pragma once

#include "ui/UIBasePopup.h"

class RWPopupServerErr : public UISwallowPopup {
public:
    enum PopupServerErrType { kMaintenance = 0, kRepatch = 1, kNoDownloadList = 2 };
    explicit RWPopupServerErr(PopupServerErrType kind);
    void createControl(UIResource* element) override;

private:
    void onBtnActionLeft();
    void onBtnActionRight();

    PopupServerErrType m_errType;
};
