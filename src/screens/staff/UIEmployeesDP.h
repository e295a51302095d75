// The card of one person on the screen of the staff: what he costs, or how he is and what he likes.
#pragma once

#include "ui/lists/PopupCell.h"

class CkivoCharacter;
class ClerkData;
class UIEmployees;
struct NpcData;

class UIEmployeesDP : public PopupCell {
public:
    UIEmployeesDP(UIEmployees& screen, const NpcData& npc, bool isSelected);
    void createControl(UIResource* element) override;
    void loadSprite() override;
    bool touchEndedWithLocation(Point at) override;

    void onBtnEmploy();        // hires him, or makes a hired clerk fonder of the player
    bool canBeTaught() const;  // he can be hired now, for gold
    Node* hireButton() { return element("btn_employ"); }
    void resultGiftAnimation();  // he is glad of what he got

private:
    ClerkData* clerk() const;  // null before he is hired; answers replace the record
    bool isLocked() const;     // the player's level is too low
    int loveLevel() const;
    void addJob(UIResource* element);
    void addPrice();
    void addLevelUp(Node& button);
    void addLikedItem(UIResource* element);
    void addSkills(Node* bubble);
    void addWorkButton(UIResource* element, bool inShop);
    void hire();
    void onBtnGift();
    void onBtnCloth();
    void onBtnInShop();
    void putIn(const ClerkData& clerk);
    void putOut(const ClerkData& clerk);

    const NpcData& m_npc;
    const bool m_isSelected;
    Ptr<CkivoCharacter> m_figure;
};
