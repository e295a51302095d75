// The recipe book: the player learns recipes, makes them better, and starts to bake.
#pragma once

#include <vector>

#include "core/KivoUtility.h"
#include "data/InstanceManager.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class CFurnitureMake;
class CFurnitureSpecialRecipe;
class UIRecipePannelDP;
struct RecipeImproved;
struct RecipeLearned;

enum class RECIPE_PANNEL_TYPE {
    book,     // every recipe, by kind
    machine,  // what one production piece can make
    bench,    // what one workbench can make
};

class UIRecipePannel : public UISwallowPopup, public GuideTutorialObject {
public:
    UIRecipePannel();
    UIRecipePannel(CFurnitureMake* machine, int kind);
    explicit UIRecipePannel(CFurnitureSpecialRecipe* bench);
    ~UIRecipePannel() override { KivoUtility::removeUnusedTexture(); }  // it has shown many pictures
    static void openSpecial(CFurnitureSpecialRecipe* bench, int scroll);  // to this cell

    void createControl(UIResource* element) override;
    void initGuideTutorial() override;

    void setDPList();                  // fills the list anew
    void setTopTab(int kind);          // 0 all, -1 special
    void setTargetRecipe(int recipe);  // scrolls there and marks it; nothing for one that is not listed
    void setScrollPosition(int recipe);

    // --- For its cells
    RECIPE_PANNEL_TYPE mode() const { return m_mode; }
    CFurnitureMake* machine() const { return m_machine; }
    CFurnitureSpecialRecipe* bench() const { return m_bench; }
    int kind() const { return m_kind; }  // that the machine makes; -1: none
    void processCreateRecipe();          // a batch was started: it closes
    void close();
    void initGuideTutorialPopup(UIBase* question, const RecipeDPInfo& recipe);

private:
    struct Tab {
        Ptr<engine::Widget> button;
        Ptr<Sprite> chosen;
        int number, page;
    };

    void build(const char* layout);
    void msgRecvLearn(const RecipeLearned& learned);
    void msgRecvLvup(const RecipeImproved& improved);
    bool addTab(UIResource* element);
    void selectTab(int tab);
    void turnPage(int by);
    void reloadTopTabImage();
    bool showsSpecial() const;
    std::vector<RecipeDPInfo> recipes() const;
    UIRecipePannelDP* makeCell(const RecipeDPInfo& recipe);
    UIRecipePannelDP* cell(int index) const;
    int indexOf(int recipe) const;  // -1: not listed
    void sortBy(int sort);
    void showOtherList();  // from its beginning

    const RECIPE_PANNEL_TYPE m_mode;
    Weak<CFurnitureMake> m_machine;
    Weak<CFurnitureSpecialRecipe> m_bench;
    const int m_kind = -1;
    std::vector<Tab> m_tabs;
    Weak<Node> m_previousPage, m_nextPage, m_close;
    Ptr<CellList> m_list;
    Ptr<Label> m_nothing;
    int m_tab = 0, m_page = 0, m_sort = 0;
    InstanceManager::Entry m_entry{"UIRecipePannel", this};
};
