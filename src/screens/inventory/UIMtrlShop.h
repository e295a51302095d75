// The material shop: the five basic ingredients, ordered by the dozen and delivered into boxes. Each grade brings more
// with one order.
#pragma once

#include <array>

#include "ui/UIBasePopup.h"

class UIMtrlShopOrderDP;
struct MaterialOrderChanged;
struct MtrlOrderGradeData;

class UIMtrlShop : public UISwallowPopup {
public:
    static constexpr int kMaterials = 5;  // 1 to 5 are for sale

    UIMtrlShop();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;
    void onBtnTab(int grade);  // up to the one after the player's

private:
    const MtrlOrderGradeData* grade() const;  // the chosen one; null without its row
    void addMaterial(UIResource* element);
    void addMark(Node* material, const char* image, const char* key, double height);
    void showGrade();
    void showHeld();
    void setOrderGradeBuyUI(const MtrlOrderGradeData& next);

    void onBtnOrder(int material);
    void onBtnGradeBuy();

    void changed(const MaterialOrderChanged& change);
    void startOrderAnimation(int material, int box);
    void addEffectMtrl(int material, int box);
    void createOpenTabEffect(int grade);

    int m_grade = 1;
    std::array<UIMtrlShopOrderDP*, 12> m_boxes{};  // these are children
    Label *m_count = nullptr, *m_time = nullptr, *m_cost = nullptr, *m_info = nullptr;
    std::array<Label*, 6> m_badges{}, m_held{};  // by material
    std::array<Ptr<Node>, 12> m_flying;
    Ptr<Node> m_tabEffect;
};
