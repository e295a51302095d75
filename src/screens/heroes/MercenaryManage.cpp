/*
 * Shows the roster as a row of cards, filtered and sorted by the hub's settings, and carries out
 * what the cards' buttons ask for. The handlers take a hero's localIndex, and those for upgrading
 * and firing look him up again, so a hero who has gone meanwhile is simply ignored. The choice of
 * a pupil for the training lesson lives here too, and decides which card the tutorial points at.
 */
#include "screens/heroes/MercenaryManage.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "screens/growth/CMercenaryUpgrade.h"
#include "screens/growth/CUpgradeReady.h"
#include "screens/heroes/ManageDP.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "screens/heroes/UIMercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/CellList.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

}  // namespace

MercenaryManage::MercenaryManage(UIMercenary& hub) : m_hub(hub) {
    setSize(hub.size());
    m_nothing = addText(this, textOf("NO_SUCH_HERO"), part(0.5, 0.42), {.size = 14, .color = {116, 93, 67, 255}});
}

// The list holds addresses of the heroes, not copies, so it is good only while those entries stay
// where they are.
MercenaryList MercenaryManage::getSortedInvenList() const {
    MercenaryList list;
    for (const sMERCENARY& one : heroes().getInvenList())
        if (m_hub.showsJob(one.job) && m_hub.showsElement(one.properties)) list.push_back(&one);
    m_hub.sort(list);
    return list;
}

void MercenaryManage::updateDPList() {
    m_list = m_hub.fillList(
        {.cell = HeroCell::kCell, .visible = 4, .at = {29, 33}, .tab = this, .extra = 30, .horizontal = true},
        getSortedInvenList(), [this](const sMERCENARY* one) { return new ManageDP(&m_hub, *one, *this); });
    m_nothing->setVisible(m_list->getItemCount() == 0);
}

// Without a running lesson, or when nobody can be taught, taught is null and the first card is
// used. Otherwise the cards are searched for the pupil's localIndex; if the hub's filter hides
// him, no card is set up. Before updateDPList has run there is no list, and nothing happens.
void MercenaryManage::initGuideTutorial() {
    const sMERCENARY* taught =
        GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kEnhance) ? pupil() : nullptr;
    for (int i = 0; m_list && i < m_list->getItemCount(); ++i) {
        auto* card = dynamic_cast<ManageDP*>(m_list->getItemIdx(i));
        if (!card || (taught && card->hero()->localIndex != taught->localIndex)) continue;
        m_list->setItem(i);
        return card->initGuideTutorial();
    }
}

const sMERCENARY* MercenaryManage::pupil() {
    const auto* abilities = MercenaryAbilityManager::getInstance();
    MercenaryList pupils = heroes().getListByGrade(1, 7);
    // Out go those who are not of kind kHero, those at the top level for their grade and limit
    // break, and those for whom no other hero is left as food. The hero himself is excepted from
    // that search, or he would count as his own food.
    std::erase_if(pupils, [&](const sMERCENARY* one) {
        return one->kind != sMERCENARY::kHero ||
               one->level >= abilities->getMaxLevelByGrade(one->job, one->grade, one->limitBreakLevel) ||
               heroes().getNonArrangedNonUseMercFur({.except = one->localIndex, .expFood = true}).empty();
    });
    CMercenaryDataManager::sortedByGrade(pupils, true);
    return pupils.empty() ? nullptr : pupils.front();
}

void MercenaryManage::onBtnInfo(int hero) {
    openPopup(new MercenaryEquipmentLayer(hero), {.tag = Tag::named, .z = Z::inventory});
}

// The cases are tried in order: grade below 1 is refused, then a fully grown hero without a next
// grade. One who has a next grade and the level for it gets the grade popup. Everybody else goes
// to training, also a hero with a next grade whose level does not suffice yet.
void MercenaryManage::onBtnUpgrade(int hero) {
    const sMERCENARY* one = heroes().getMyMercenaryDataByLocalIdx(hero);
    if (!one) return;
    if (one->grade < 1) return tell(textOf("SCRIPT_MERC_UPGRADE_LIMIT"));
    const auto* abilities = MercenaryAbilityManager::getInstance();
    const bool isGrown = one->level >= abilities->getMaxLevelByGrade(one->job, one->grade, one->limitBreakLevel);
    if (!one->hasNextGrade && isGrown) return tell(textOf("SCRIPT_MERC_CANT_UPGRADE"));
    if (one->hasNextGrade && abilities->checkAvailableGradeUp(one->job, one->grade, one->level))
        openPopup(new CUpgradeReady(hero), {.tag = Tag::named, .z = Z::inventory});
    else
        openPopup(new CMercenaryUpgrade(hero), {.tag = Tag::experience, .z = Z::inventory});
}

// He goes, and leaves tickets.
void MercenaryManage::onBtnFire(int hero) {
    constexpr int kBetter = 4;  // the grade from which on they are the better ones
    const sMERCENARY* one = heroes().getMyMercenaryDataByLocalIdx(hero);
    if (!one) return;
    if (!heroes().isCanFireMercenary(hero)) return tell(textOf("SCRIPT_MERC_FIRE_ERROR"));
    CommonPopup* question = ask(textOf("SCRIPT_MERC_FIRE_QUESTION"), {this, [hero] {
        // Asked a second time because the hero's state may have changed while the question stood
        // open. The lambda keeps his index rather than the pointer for the same reason.
        if (!heroes().isCanFireMercenary(hero)) return tell(textOf("SCRIPT_MERC_FIRE_ERROR"));
        KivoSendDataMercenary::sendDataDischarge(hero);
    }});
    // Grade 3 still brings normal tickets, grade 4 the high ones; the number comes from the hero's
    // own sell_ticket.
    UIMercenary::showPrice(question, one->grade < kBetter ? kNormalTicket : kHighTicket, one->sell_ticket);
}
