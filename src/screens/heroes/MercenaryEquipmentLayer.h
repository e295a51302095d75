// A hero's own screen: he, his numbers and what he wears, and beside it the gear that nobody wears, his skills, and
// what makes him better.
//
//     openPopup(new MercenaryEquipmentLayer(hero->localIndex), {.tag = Tag::named, .z = Z::inventory});
#pragma once

#include <string>

#include "data/InstanceManager.h"
#include "data/mercenary/EquipmentData.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class EquipmentDetailLayer;
class GearCell;
class StatList;
struct sMERCENARY;

class MercenaryEquipmentLayer : public UISwallowPopup, public GuideTutorialObject {
public:
    static constexpr Size kPage{255, 262};  // of what lies beside the hero

    enum Tab { kGear, kSkills, kAwaken, kLimits, kEnchant };
    explicit MercenaryEquipmentLayer(int hero, Tab tab = kGear);  // one of the player's
    void createControl(UIResource* element) override;
    void initGuideTutorial() override;
    void show(Tab tab);
    void clickEquipment(const _UserEquipmentData& piece);  // shows it

private:
    const sMERCENARY* hero() const;
    void refresh();
    void showHero();
    void showStats();
    void showPage();
    void celebrate(int what, int limitBreak);  // PopupMercenaryGradeUp::What

    // --- What he wears (MercenaryEquipmentGear.cpp)
    const PartMap& parts() const;
    const _PartEquipmentData* placeOf(PartEquipmentType type) const;
    std::string whyClosed(PartEquipmentType type) const;  // of a jewel's place; empty: it isn't
    void showParts();
    void clickPlace(int place);  // in the order of the layout
    void unlockPart(PartEquipmentType type);
    void initEquipmentListLayer();
    void showPiece(const _UserEquipmentData& piece);
    void equip(const _UserEquipmentData& piece);
    void unequip(const _UserEquipmentData& piece);
    void onBtnEquipAll();
    void equipAll();
    void unequipAll();
    void equipmentSell(const _UserEquipmentData& piece);
    void equipmentEnchant(const _UserEquipmentData& piece);
    bool isTaught() const;

    const int m_hero;
    Tab m_tab;
    int m_order = 0;        // of the gear
    int m_shownPiece = -1;  // by its serial; -1: the list
    Ptr<Node> m_card, m_page;
    Ptr<CellList> m_list;                              // of the gear
    StatList *m_totals = nullptr, *m_stats = nullptr;  // these are children
    InstanceManager::Entry m_entry{"MercenaryEquipmentLayer", this};
};
