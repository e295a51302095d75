/*
 * Builds a page for each box that is shown and keeps all of them, with one visible at a time; the
 * tabs pick it by index. When the news of drawn heroes arrives, the costs are refreshed and the
 * cards are turned, with a button that repeats the draw on the box that was on show.
 */
#include "screens/heroes/MercenaryGacha.h"

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/heroes/GachaAnimation.h"
#include "screens/heroes/UICommonDrawGacha.h"
#include "screens/heroes/UIMercenary.h"
#include "state/mercenary/GachaDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/lists/PillTabs.h"

MercenaryGacha::MercenaryGacha(UIMercenary& hub) {
    constexpr int kTheme = 3;  // its box has no tab
    constexpr int kTenDrawsPercent = 90;
    setSize(hub.size());
    std::vector<std::string> titles;
    for (const BoxListData& box : GachaDataManager::getInstance()->boxes) {
        // Skipped boxes get neither page nor title, so index i of the tabs and of m_boxes always
        // means the same box, though not the same place in the manager's list.
        if (box.type == kTheme) continue;
        auto* panel = make<UICommonDrawGacha>(hub, box);
        // True only for the first page, which agrees with m_shown starting at 0.
        panel->setVisible(m_boxes.empty());
        add(panel);
        m_boxes.emplace_back(panel);
        titles.push_back(panel->title());
    }
    m_tabs =
        put(make<PillTabs>(hub, titles, Callback<int>{this, &MercenaryGacha::show}), this, points(30, 250), {0, 0});
    if (m_boxes.empty()) addText(this, textOf("SCRIPT_GACHA_EMPTY"), part(0.5, 0.4), {.size = 13});
    else
        addText(this, textOf("SCRIPT_GACHA_PRICE", kTenDraws, kTenDrawsPercent), points(598, 264),
                {.size = 10, .color = {90, 52, 21, 255}, .maxWidth = 300, .anchor = {1, 0.5f}});
    news::hear<HeroesDrawn>({this, &MercenaryGacha::receiveDrawGacha});
}

void MercenaryGacha::show(int index) {
    m_shown = index;
    for (int i = 0; const auto& box : m_boxes) box->setVisible(i++ == index);
}

void MercenaryGacha::refreshButtonState() {
    for (const auto& box : m_boxes) box->refreshBtnCost();
}

// The cards turn, and the same can be drawn again.
void MercenaryGacha::receiveDrawGacha(const HeroesDrawn& drawn) {
    refreshButtonState();
    if (m_boxes.empty()) return;
    UICommonDrawGacha* box = m_boxes[static_cast<size_t>(m_shown)];
    // Told from the result: a single hero means one draw, any other count is priced and repeated
    // as ten.
    const int draws = drawn.heroes.size() == 1 ? kOneDraw : kTenDraws;
    openPopup(new GachaAnimation(drawn.heroes, box->price(draws), {box, [box, draws] { box->onBtnGacha(draws); }}),
              {.tag = Tag::named});
}
