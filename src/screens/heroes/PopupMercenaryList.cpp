/*
 * Lets the player put another hero in a place of the shop. The left panel shows who stands there
 * now, and a row beside it offers the candidates, sorted by grade. Choosing one sends the change,
 * swaps the two locally, tells the rest of the game and closes the popup. The tutorial's step for
 * choosing a hero runs through the same onBtnDP as a real tap.
 */
#include "screens/heroes/PopupMercenaryList.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/HeroCell.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

}  // namespace

class MercenaryListDP : public HeroCell {
public:
    MercenaryListDP(PopupMercenaryList& list, const sMERCENARY& hero) : HeroCell(&list, &hero), m_popup(list) {}
    // Only this button is made from the cell's layout. Its id speaks of discharging, but here it
    // chooses the hero for the place.
    void createControl(UIResource* r) override {
        if (r->id == "btn_discharge")
            addButton(r, textOf("SCRIPT_MERC_SELECT"), {this, [this] { m_popup.onBtnDP(hero()->localIndex); }});
    }

private:
    PopupMercenaryList& m_popup;
};

PopupMercenaryList::PopupMercenaryList(int hero) : m_hero(hero) {
    // The order matters: initGuideTutorial looks for the first cell, which exists only after
    // initDPList has filled m_list.
    load("UI_Resources_Q/Xml/manage_E1_change.xml");
    initDPList();
    initGuideTutorial();
}

void PopupMercenaryList::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"): makeButton(r, {this, &PopupMercenaryList::BackToGamePlay}, this); break;
        case hashStr("panel_dp"): {
            Sprite* place = createSprite("panel_dp");
            // Nobody is found for an empty place, whose index is -1, and a text stands in for the
            // card.
            if (const sMERCENARY* hero = heroes().getMyMercenaryDataByLocalIdx(m_hero))
                put(make<HeroCard>(*hero), place, points(0, 0), {0, 0});
            else
                addText(place, textOf("SCRIPT_MERC_PLACE_FREE"), part(0.5, 0.2), {.size = 12, .maxWidth = 110});
            break;
        }
        default: createSprite(r->id.c_str());
    }
}

void PopupMercenaryList::initDPList() {
    MercenaryList candidates = heroes().getNonArrangedListForSwap();
    CMercenaryDataManager::sortedByGrade(candidates, true);
    m_list = fillList({.cell = HeroCell::kCell, .visible = 2, .at = {165, 22}, .extra = 40, .horizontal = true},
                      candidates, [this](const sMERCENARY* one) { return new MercenaryListDP(*this, *one); });
    if (candidates.empty()) addText(this, textOf("DESC_MERC_WARRING"), points(330, 130), {.size = 12, .maxWidth = 260});
}

// He stands there at once, and goes back when the server refuses.
void PopupMercenaryList::onBtnDP(int chosen) {
    const sMERCENARY* hero = heroes().getMyMercenaryDataByLocalIdx(chosen);
    if (!hero) return;
    // An m_hero of -1 is passed on as it is, to the server as well as to the swap.
    KivoSendDataMercenary::sendDataMercenaryArrangeListUpdate(m_hero, chosen, hero->grade, false);
    heroes().SwapAtoBFromArrangedList(m_hero, chosen);
    // Told after the swap, so that whoever listens already finds the new arrangement.
    news::tell(HeroesChanged{});
    BackToGamePlay();
}

// With no candidates there is no first cell, and the tutorial is neither given an object nor
// resumed. The action keeps the hero's index by value, so it does not depend on the cell when it
// runs.
void PopupMercenaryList::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    auto* first = m_list ? dynamic_cast<MercenaryListDP*>(m_list->getItemIdx(0)) : nullptr;
    if (!first) return;
    tutorial->setObject(
        GuideTutorial::MercGachaStep::chooseHero,
        {first->boxOfButton("btn_discharge"), {this, [this, key = first->hero()->localIndex] { onBtnDP(key); }}});
    tutorial->resume();
}

static TourStop stop{"hero for a place", [] { return openPopup(new PopupMercenaryList(1)); }};
