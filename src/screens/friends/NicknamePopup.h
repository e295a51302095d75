// A field for the player's name, and a line that tells what is wrong with it.
#pragma once

#include <string>

#include "engine/Widget.h"
#include "ui/UIBasePopup.h"

class NicknamePopup : public UISwallowPopup, public engine::EditBoxDelegate {
public:
    void createControl(UIResource* element) override;
    void editBegan(engine::EditBox* box) override;
    void editChanged(engine::EditBox* box, const std::string& text) override;
    void editConfirmed(engine::EditBox* box) override;
    void onEnter() override;                       // he can type at once

protected:
    void build();                                  // for the constructor of the class itself
    virtual void onYes(const std::string& name) = 0;  // empty for a blank one
    virtual void onNo() = 0;
    void alert(const char* key);
    void clear();

private:
    void confirm();

    engine::EditBox* m_name = nullptr;             // these are children
    Label* m_alert = nullptr;
};
