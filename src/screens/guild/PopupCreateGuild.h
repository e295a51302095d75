// Founding a guild: its name, which the server checks, an emblem, who may join, and the price.
#pragma once

#include <string>
#include <vector>

#include "engine/Widget.h"
#include "ui/UIBasePopup.h"

class PopupCreateGuild : public UISwallowPopup, public engine::EditBoxDelegate {
public:
    PopupCreateGuild();
    void createControl(UIResource* element) override;
    void editChanged(engine::EditBox* box, const std::string& text) override;

private:
    enum Payment { kForGold = 1, kForCash = 2 };
    void initEmblem();
    void mark(Ptr<Node>& mark, Node* chosen);
    void onBtnNameCheck();
    void receiveNickNameCheck(int result);
    void found(Payment payment);
    std::string text(const char* box);

    std::string m_checkedName;                        // the server says that it is free
    int m_emblem = -1, m_permission = -1;
    Ptr<Node> m_emblemMark, m_permissionMark;
    Label* m_checkResult = nullptr;                   // a child
};
