// What the screens share on which a hero grows by others who are used up for him: he stands on the left, those who can
// be used on the right, and between them what it brings and costs.
#pragma once

#include <string>
#include <vector>

#include "screens/growth/CUpgradeDP.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/StatList.h"

class cUIButtonAction;

class FoodScreen : public UISwallowPopup {
public:
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }

protected:
    FoodScreen(int hero, const char* title);
    void start();  // last in the constructor: from here on the screen is asked

    virtual MercenaryList candidates() const = 0;
    virtual bool mayAdd(const sMERCENARY& food) = 0;  // or it tells why not
    virtual bool isFedAlone(const sMERCENARY& food) const { return false; }
    virtual std::string worthOf(const sMERCENARY& food) const { return {}; }
    virtual void showGain() = 0;  // of those who are chosen
    virtual void onBtnUpgrade() = 0;

    const sMERCENARY* hero() const { return CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_hero); }
    const std::vector<int>& chosen() const { return m_chosen; }
    const sMERCENARY* firstChosen() const;  // null without one
    Node* addTab(const char* caption, KivoSpriteTouch::TapHandler handler);  // to another way to grow
    void showNumbers(const std::vector<StatLine>& lines) {
        if (m_numbers) m_numbers->show(lines);
    }
    void showPrice(int64_t gold, const std::string& caption, bool isReady);
    void setNote(const std::string& text);
    bool canPay() const;  // else the player is led to the shop
    cUIButtonAction* button() const { return m_button; }
    cUIScrollitem* firstCell() const { return m_list ? m_list->getItemIdx(0) : nullptr; }
    void refresh();
    void onBtnDP(CUpgradeDP* cell);

    const int m_hero;

private:
    void fill();

    std::vector<int> m_chosen;  // local indexes, in the order of the taps
    bool m_isSmall = false;
    int64_t m_gold = 0;
    Ptr<Node> m_card;
    Ptr<CellList> m_list;
    StatList* m_numbers = nullptr;  // these are children
    Label* m_note = nullptr;
    Node* m_price = nullptr;
    cUIButtonAction* m_button = nullptr;
};
