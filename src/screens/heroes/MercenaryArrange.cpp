/*
 * Shows the heroes who stand in the shop, followed by its free places, and lets the player put in
 * or take out a hero. updateDPList() builds the whole list anew from the manager's data, and news
 * of attacks calls it while the page is visible. News of a rental's reward drops gold, experience
 * and a named material through m_effects.
 */
#include "screens/heroes/MercenaryArrange.h"

#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/TouchDispatcher.h"
#include "screens/heroes/ArrangeDP.h"
#include "screens/heroes/PopupMercenaryList.h"
#include "screens/heroes/UIMercenary.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

}  // namespace

MercenaryArrange::MercenaryArrange(UIMercenary& hub) : m_hub(hub), m_effects(hub) {
    setSize(hub.size());
    news::hear<AttacksChanged>({this, [this] {     // somebody may be home again
                                    // A hidden page isn't rebuilt by this news.
                                    if (isVisible()) updateDPList();
                                }});
    news::hear<RentalRewarded>({this, [this](const RentalRewarded& reward) {
        m_effects.drop(OrderEffects::kGold, reward.gold);
        m_effects.drop(OrderEffects::kExp, reward.exp);
        showPresent(reward.material);
    }});
}

void MercenaryArrange::showPresent(int material) {
    constexpr float kReadable = 2;  // seconds
    constexpr Color kCream{255, 243, 220, 255};
    // A number without a row in the table shows nothing, so a reward without material needs no
    // check by the caller.
    const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(material);
    if (row)
        addText(m_effects.item(static_cast<int>(BoxItemType::material), material, kReadable), row->name,
                part(0.5, -0.1), {.size = 13, .color = kCream, .outline = 1});
}

// Each who stands there, and the places that are free.
void MercenaryArrange::updateDPList() {
    // Loans that have run out are dealt with before the list is read.
    MercenaryRentalManager::getInstance()->checkTimeExpired();
    MercenaryList places = heroes().getArrangedList();
    // Sorting comes before the padding, so that the comparison never meets a null and the free
    // places stay at the end.
    m_hub.sort(places);
    // Pads with nulls up to the number of slots: 3 heroes and 5 slots give 5 cells, the last two
    // empty. It never shortens the list, and a negative count is taken as 0, since as a size_t it
    // would be huge.
    places.resize(std::max(places.size(), static_cast<size_t>(std::max(0, heroes().getMaxArrangedSlotCount()))));
    m_list = m_hub.fillList(
        {.cell = HeroCell::kCell, .visible = 4, .at = {29, 33}, .tab = this, .extra = 30, .horizontal = true}, places,
        [this](const sMERCENARY* one) { return new ArrangeDP(&m_hub, one, *this); });
    engine::touches().windowChanged();  // whoever stood beside the one who left may have moved into his place
    initGuideTutorial();
}

void MercenaryArrange::initGuideTutorial() {
    // Stops at the first place that takes a hero; with no list or no such place the lesson gets
    // nothing from here.
    for (int i = 0; m_list && i < m_list->getItemCount(); ++i)
        if (auto* place = dynamic_cast<ArrangeDP*>(m_list->getItemIdx(i)); place && place->takesHero())
            return place->initGuideTutorial();
}

void MercenaryArrange::onBtnDP(int hero) {
    if (heroes().getNonArrangedList().empty()) return tell(textOf("DESC_MERC_WARRING"));
    // One list at a time: a second tap while it is open does nothing.
    if (!findOnFloor<PopupMercenaryList>()) openPopup(new PopupMercenaryList(hero));
}

// He is gone at once, and comes back when the server refuses.
void MercenaryArrange::onBtnRemove(int hero) {
    constexpr int kNobody = -1;
    // The manager's list changes before the news goes out, so whoever redraws on it already finds
    // the place free.
    heroes().SwapAtoBFromArrangedList(hero, kNobody);
    KivoSendDataMercenary::sendDataMercenaryArrangeListUpdate(hero, kNobody, kNobody, false);
    news::tell(HeroesChanged{});
}
