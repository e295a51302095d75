// Picks the goods for an empty display stand, from those that the player has ready.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class FurnitureFuncStand;
struct RecipeData;

class UIDisplay : public UISwallowPopup, public GuideTutorialObject {
public:
    static void open(FurnitureFuncStand& stand);
    explicit UIDisplay(FurnitureFuncStand* stand);
    bool isListEmpty() const { return m_products.empty(); }  // the player has nothing that fits the stand

    void createControl(UIResource* element) override;
    void onTouchEnded(Touch& touch) override;
    void initGuideTutorial() override;

    // Puts it on the stand, as much as fits. The rest waits for other stands.
    void display(const RecipeData& product);

private:
    void close();
    void setDPList();

    const Weak<FurnitureFuncStand> m_stand;
    const int m_kind;
    std::vector<const RecipeData*> m_products;
    Ptr<CellList> m_list;
    InstanceManager::Entry m_entry{"UIDisplay", this};
};
