// The decoration shop: furniture to buy or to take out of the storage, and larger floors.
//
// What is chosen goes to decoration mode, where the player puts it up and pays for it.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <vector>

#include "data/InstanceManager.h"
#include "data/furniture/FurnituresManager.h"
#include "state/furniture/FurnitureInven.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIDecoShopExtendDP;

class UIDecoShop : public UISwallowPopup, public GuideTutorialObject {
public:
    enum SHOP_STATE { SHOP_STATE_STORE = 0, SHOP_STATE_INVEN = 1 };

    UIDecoShop();
    void onInit(int tab);                      // below 0: as it was left
    void onInitByFurnitureKind(int kind, int furniture = 0);  // and to this piece
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;            // ends decoration mode, too
    void onExit() override;
    int mode() const { return m_mode; }

    // --- Buying furniture (UIDecoShopBuying.cpp)
    void onBtnDPAction(const FurnitureData& item);

    // --- Larger floors (UIDecoShopExtension.cpp)
    void onSelectExtendDPBox(const UIDecoShopExtendDP& step);
    void extend(int offer);                    // the player has agreed: 1 gold, 2 cash, 3 hearts

    // --- Guided tutorials (UIDecoShopTutorial.cpp)
    void initGuideTutorial() override;

private:
    struct Tab {                               // of these children all but the first may be missing
        Node* place = nullptr;
        KivoSpriteTouch* button = nullptr;
        Sprite *chosen = nullptr, *icon = nullptr, *note = nullptr;
    };
    Tab addTab(const std::string& picture, Point corner, std::function<void()> tapped);
    void createTabs();
    void setSelectedTopIdx(int tab);
    void selectBottom(int slot);
    void resetTopTab();
    void resetBotTab();

    const std::vector<int>& kindsOf(int tab) const;
    int getSelectedFurnKind(int tab, int slot) const { return slotKind(kindsOf(tab), slot); }
    static int slotKind(const std::vector<int>& kinds, int slot);
    FurnituresManager::ShopPage pageOf(int tab, int slot) const;
    bool isSold(int tab, int slot) const;      // the catalogue has something for it
    std::string iconOf(int tab, int slot) const;

    FurnitureInven::List storedOn(int tab, int slot) const;
    std::optional<std::pair<int, int>> firstStored() const;  // tab and slot
    void resetDPList();
    void noticeLabelSet();
    void updateNoticeIcon();
    bool canExtend() const;                    // the next step is open, and there is enough gold
    int getFurnitureCount(int kind) const;     // on the floor in view
    void onBtnMove();                          // between the store and the storage
    void onBtnX();

    void place();                              // what is chosen appears on the map
    void finishDownloadResourceFurniture();
    void payHearts() const;                    // for the next size
    void processForShopExtend(int level);
    void processForFarmExtend(int level);

    const bool m_isShop;                       // else the farm
    const int m_floor;                         // on which it was opened
    SHOP_STATE m_mode = SHOP_STATE_STORE;
    int m_sort = 0;
    int m_topTab = 0, m_botTab = 0;
    std::array<int, 6> m_lastBotTabs{};
    std::vector<Tab> m_topTabs, m_botTabs;
    Ptr<CellList> m_list;
    Label *m_kindName = nullptr, *m_count = nullptr, *m_modeName = nullptr, *m_nothing = nullptr;  // children
    int m_pendingDownloads = 0;
    InstanceManager::Entry m_entry{"UIDecoShop", this};
};
