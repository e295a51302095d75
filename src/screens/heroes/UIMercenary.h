// The heroes: who waits in the shop for friends, all whom the player has, new ones out of boxes, and the collectors'
// book.
//
//     openPopup(new UIMercenary(UIMercenary::kGacha), {.tag = Tag::mercenaries, .z = Z::panel, .move = tUiMove::fromRight});
#pragma once

#include <array>

#include "data/InstanceManager.h"
#include "screens/heroes/DrawPrice.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class CommonPopup;
class GachaTheme;
class MercenaryArrange;
class MercenaryGacha;
class MercenaryManage;
class MercenaryMix;
class UIMercDictionary;
struct HeroPlaceOffered;
struct sMERCENARY;

class UIMercenary : public UISwallowPopup, public GuideTutorialObject {
public:
    enum Tab { kArrange = 1, kManage, kGacha, kDictionary, kMix, kTheme };  // the last one has no button
    explicit UIMercenary(int tab);
    void createControl(UIResource* r) override;
    void initGuideTutorial() override;
    void onBtnClose();

    // --- What its pages show
    void sort(std::vector<const sMERCENARY*>& heroes) const;
    bool showsJob(int job) const { return m_job == 0 || m_job == job; }
    bool showsElement(int element) const { return m_element == 0 || m_element == element; }

    // On a question: what it costs, or brings.
    static void showPrice(CommonPopup* question, eGACHA_MONEY money, int amount);

private:
    enum Order { kBestFirst, kBestLast, kHighestLevel, kLowestLevel, kNewest };

    void show(int tab);
    void onBtnTab(int tab);
    void refresh();
    void updateCount();
    void updateNoticeIcon();
    void offerPlace(const HeroPlaceOffered& offer);

    int m_tab = kArrange, m_order = kBestFirst, m_job = 0, m_element = 0;
    Ptr<MercenaryArrange> m_arrange;              // the pages, from their first visit on
    Ptr<MercenaryManage> m_manage;
    Ptr<MercenaryGacha> m_gacha;
    Ptr<UIMercDictionary> m_dictionary;
    Ptr<MercenaryMix> m_mix;
    Ptr<GachaTheme> m_theme;
    Ptr<Label> m_count;
    Ptr<Node> m_notice;
    std::array<Ptr<Node>, 3> m_menus;             // order, kind, taste
    InstanceManager::Entry m_entry{"UIMercenary", this};
};
