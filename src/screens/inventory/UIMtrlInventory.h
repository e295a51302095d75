// What the player keeps: things in his bag, and gear that no hero wears. Here he sells, locks, buys more room, and
// mixes one thing into another.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class ItemMixPanel;
struct _EquipmentData;

class UIMtrlInventory : public UISwallowPopup, public GuideTutorialObject {
public:
    enum MTRL_INVEN_TAB { kItems = 0, kGear = 1, kMix = 2 };
    explicit UIMtrlInventory(int tab);

    void createControl(UIResource* element) override;
    void initGuideTutorial() override;

    // --- For its cells. Keys are those of items, or the serials of gear.
    bool isSelling() const { return m_mode == Mode::sell; }
    bool isLocking() const { return m_mode == Mode::lock; }
    bool isInputItem(int key) const { return std::ranges::count(m_chosen, key) > 0; }
    bool choose(int key);  // or no longer; false when no more can be chosen
    void setSelectMixItem(int mix);
    int selectedMix() const;   // -1: none
    void showMap(int pieces);  // that have been found of it
    static bool isForStall();  // it was opened to put something up for sale

private:
    enum class Mode { look, sell, lock };

    void addTypeFilter(UIResource* element);
    void onBtnTab(int tab);
    void showAllGear();
    void setMode(Mode mode);
    void callbackMarketAdd();
    void show();
    void setDPList();
    void setDPListEquip();
    void setItemMixList();
    void addTickets(UIResource* element);
    void updateRealTicketCount();
    void showWays(bool show);
    void showNothing(const char* why);
    void showRoom(int used, int slots);
    void onBtnSellMode();
    void onBtnSellItem();
    void onBtnLock();
    void onBtnExtend();
    bool isListed(const _EquipmentData& gear) const;

    int m_tab;
    int m_category = 0;                     // of items
    int m_slots = 0;                        // that the tab has room for
    int m_rank = 0, m_job = 0, m_kind = 0;  // of gear; 0: all
    Mode m_mode = Mode::look;
    std::vector<int> m_chosen;               // in the order of his taps
    Ptr<CellList> m_list;
    Ptr<Label> m_nothing;
    Label *m_room = nullptr, *m_tickets = nullptr;  // these are children
    ItemMixPanel* m_mix = nullptr;
    InstanceManager::Entry m_entry{"UIMtrlInventory", this};
};
