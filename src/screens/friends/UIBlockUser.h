// Players who are shut out, and may come back.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class UIBlockUser : public UISwallowPopup {
public:
    UIBlockUser();
    void createControl(UIResource* element) override;

private:
    void setScroll();

    Label* m_none = nullptr;  // a child
    InstanceManager::Entry m_entry{"UIBlockUser", this};
};
