// The workshop: the player learns to craft things, and makes them in up to three slots.
#pragma once

#include <array>
#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

namespace engine {
class Button;
}
struct CraftFinished;
struct CraftRecipeData;
struct CraftSlotStateData;
struct CraftStarted;

class UICraft : public UISwallowPopup {
public:
    UICraft();
    void createControl(UIResource* element) override;
    void closeCraftUI() { BackToGamePlay(); }

private:
    static constexpr int kSlots = 3;
    enum class SlotState { making, empty, forSale, locked };
    struct Slot {
        Sprite* box = nullptr;  // children of the screen, and of the box
        engine::Button* button = nullptr;
        Node* content = nullptr;
        Label *time = nullptr, *price = nullptr;
        SlotState state = SlotState::locked;
    };

    void addSlot(UIResource* element, int slot);
    void addTab(UIResource* element, int tab);
    void resetSlotUIAfterCallback();
    void startCraftStartAnimation(const CraftStarted& started);    // the thing flies into its slot
    void updateSlotUIAfterCallback(const CraftFinished& finished);
    void showTabs();
    void onBtnTab(int tab);
    void setDPList();
    void showOtherList();  // from its beginning
    void initSlotUI();
    void drawSlot(int slot);
    void drawForSale(Slot& slot, int number);
    void drawMaking(Slot& slot, const CraftSlotStateData& work);
    void timeTick();
    void onBtnSlot(int slot);
    void buySlot(int number);
    void takeOut(const CraftSlotStateData& work);
    void showReward(int reward, int kind);

    std::array<Slot, kSlots> m_slots;
    std::vector<engine::Button*> m_tabs;  // children
    int m_tab = 0, m_filter = 0;          // 1: only what is learned, 2: only what is not
    Ptr<CellList> m_list;
    Ptr<Sprite> m_flying;
    InstanceManager::Entry m_entry{"UICraft", this};
};
