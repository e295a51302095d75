/*
 * Lets the player pick a research from a list, look at its details and drag it onto a place to
 * begin it. Touches drive it: onTouchBegan selects a cell and fills the info panel, onTouchMoved
 * turns the touch into a drag once it leaves the list, and onTouchEnded either toggles the panel
 * or drops the research. A drop on a free place goes through createPopup, which refuses, offers to
 * buy what is missing or asks for confirmation; the two popups send the request. When
 * ResearchChanged is heard, the list, the places and the counts are rebuilt from
 * LaboratoryManager.
 */
#include "screens/farm/UILaboratory.h"

#include <algorithm>
#include <cmath>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/TouchDispatcher.h"
#include "screens/dialogs/Offers.h"
#include "screens/farm/UILaboratoryDP.h"
#include "screens/farm/UILaboratorySlot.h"
#include "state/Cost.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kIdeas = 14, kFirstIdea = 137;  // the kind of item, and the first of the four that research takes

int owned(int type, int item) { return InventoryItemDataManager::getInstance()->getItemTotalCount(type, item); }

// Texts from the data carry line breaks of their own; as spaces they leave the wrapping to the
// label's width.
std::string inOneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

// Each missing thing with its price; they are fetched for gems when the research begins.
CommonPopup* offerMissing(const ResearchData& research) {
    constexpr Size kIcon{34, 34};
    constexpr double kApart = 64;
    struct Missing {
        int type, item, count;
        int64_t price;
    };
    std::vector<Missing> missing;
    int64_t total = 0;
    for (const auto& [type, item, count] : research.needs) {
        const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(item);
        // Just the shortfall is sold: with 5 needed and 2 owned, 3 are missing, and at 4 each they
        // cost 12.
        const int lacks = count - owned(type, item);
        if (lacks < 1) continue;
        // The price is widened to 64 bits before the multiplication, so a large shortfall cannot
        // overflow an int. An item without a row is still listed, at a price of 0.
        missing.push_back({type, item, lacks, row ? int64_t{row->cash} * lacks : 0});
        total += missing.back().price;
    }

    auto* popup = new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide);
    addText(popup, textOf("LAB_BUY_MISSING", research.name), points(175, 210), {.size = 13, .maxWidth = 310});
    // Centres the row on x = 175 with 64 points between neighbours: one item stands at 175, two at
    // 143 and 207, three at 111, 175 and 239.
    double x = 175 - kApart / 2 * (static_cast<double>(missing.size()) - 1);
    for (const Missing& one : missing) {
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl",
                                              InventoryItemDataManager::getFileNameString(one.type, one.item), kIcon,
                                              {0.5f, 0.5f}),
            popup, points(x - 10, 164));
        addText(popup, MakeStr("x%d", one.count), points(x + 10, 164), {.anchor = {0, 0.5f}});
        addCost(popup, {Currency::cash, one.price}, points(x, 136), {.size = 11});
        x += kApart;
    }
    const Cost cost{Currency::cash, total};
    popup->setCostBar(cost, -15);
    // The number and the cost are copied, because the research passed in may be gone by the time
    // the player answers. Whether the player can pay is checked only then; if not, money is
    // offered and no research is requested.
    popup->m_yesCallback = {popup, [popup, number = research.number, cost] {
                                constexpr bool kBuys = true, kWithTicket = false;
                                popup->BackToGamePlay();
                                if (!cost.canPay()) return offerMoney(cost.currency);
                                KivoSendDataItem::callResearchStart(number, kBuys, kWithTicket);
                            }};
    return openPopup(popup);
}

}  // namespace

UILaboratory::UILaboratory() {
    m_hasOneHand = true;
    // Loading comes before the rest, as setScroll needs the element "dp" that createControl makes
    // from the layout.
    load("UI_Resources_Q/Xml/lab.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.77, 0.944));
    addText(this, textOf("SCRIPT_RESEARCH_ORDER_11"), points(236.5, 14.5),
            {.size = 11, .color = {96, 57, 19, 255}, .maxWidth = 360, .anchor = {0, 0}, .z = 1});
    // The dragged picture and the info panel are made once and then only shown, hidden and
    // refilled. Their z of 999 keeps them above the list and the places.
    m_moveBox = addPicture(this, "UI_Resources_Q/Image_Lab/moved", points(50, 250), {0.5f, 0.5f}, 999);
    m_infoPanel = addPicture(this, "UI_Resources_Q/Image_Lab/pn_lab", points(0, 0), {0, 0}, 999);
    for (Sprite* hidden : {m_moveBox.get(), m_infoPanel.get()})
        if (hidden) hidden->setVisible(false);
    setScroll();
    makeResearchSlot();
    // The constructor has already built all three from the data at hand; this repeats it when that
    // data changes.
    news::hear<ResearchChanged>({this, [this] {
                                     setScroll();
                                     makeResearchSlot();
                                     updateMaterials();
                                 }});
    // Asked for last, so that the listener above is in place before an answer can come.
    KivoSendDataItem::callResearchList();
}

void UILaboratory::createControl(UIResource* r) {
    if (r->id == "dp") {
        // This one is the pattern for the list: setScroll reads its size and corner.
        createSprite("dp", false);
    } else if (r->id == "btn_no") {
        makeButton(r, {this, &UILaboratory::BackToGamePlay}, this);
    } else if (r->name() == "mtrl") {
        // Number 0 is item 137 and number 3 is item 140. A number outside m_counts still gets its
        // picture, but no icon or count.
        const int item = kFirstIdea + r->number();
        Sprite* place = createSprite(r->id.c_str());
        if (!place || r->number() < 0 || r->number() >= static_cast<int>(m_counts.size())) return;
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl",
                                              InventoryItemDataManager::getFileNameString(kIdeas, item), {24, 24},
                                              {0.5f, 0.5f}),
            place, part(0.25, 0.5));
        m_counts[static_cast<size_t>(r->number())] =
            addText(place, std::to_string(owned(kIdeas, item)), part(0.7, 0.5), {.size = 10});
    } else {
        createSprite(r->id.c_str());
    }
}

void UILaboratory::updateMaterials() {
    for (size_t i = 0; i < m_counts.size(); ++i)
        if (m_counts[i]) m_counts[i]->setText(std::to_string(owned(kIdeas, kFirstIdea + static_cast<int>(i))));
}

// Builds a new list each time, so pointers to earlier cells must not be kept; the selection
// survives because it is held as a number. The cells are one point higher than the pattern, which
// leaves a gap between them.
void UILaboratory::setScroll() {
    const Node* place = element("dp");
    if (!place) return;
    m_list =
        fillList({.cell = {place->size().width, place->size().height + 1}, .visible = 4, .at = place->box().corner()},
                 LaboratoryManager::getInstance()->getResearchTaskList(),
                 [this](const ResearchData* research) { return new UILaboratoryDP(this, *research); });
}

// Running researches fill the places from the top, and the remaining places are made empty. The
// places stand 57 points apart, at y = 231.5, 174.5 and 117.5.
void UILaboratory::makeResearchSlot() {
    constexpr Point kTop{205, 231.5f};
    constexpr float kStep = 57;
    const auto running = LaboratoryManager::getInstance()->getDoingResearchData();
    for (size_t i = 0; i < m_slots.size(); ++i) {
        remove(m_slots[i]);
        // The pointer leads into the local list, so a place must read all it needs in its
        // constructor. The callback replaces every place, including the one that calls it, which
        // is why the place calls it with a delay.
        m_slots[i] = make<UILaboratorySlot>(i < running.size() ? &running[i] : nullptr, Callback<>{this, [this] {
                                                                                            setScroll();
                                                                                            makeResearchSlot();
                                                                                        }});
        m_slots[i]->setPosition(kTop.x, kTop.y - kStep * static_cast<float>(i));
        add(m_slots[i].get());
    }
}

// --- A tap tells about a research; dragged out of the list, it can be dropped on a place

UILaboratoryDP* UILaboratory::cellAt(Point at) const {
    // The list is asked first whether it lets touches in at this point, so a cell that is scrolled
    // out of view cannot be hit.
    for (int i = 0; m_list && m_list->letsTouchesIn(at) && i < m_list->getItemCount(); ++i)
        if (auto* cell = dynamic_cast<UILaboratoryDP*>(m_list->getItemIdx(i)); cell && cell->isAt(at)) return cell;
    return nullptr;
}

bool UILaboratory::onTouchBegan(Touch& touch) {
    const UILaboratoryDP* cell = cellAt(touch.point);
    // The former selection is kept so that onTouchEnded can recognise a second tap on the same
    // research. A touch beside the cells selects -1, which makes onTouchEnded hide the panel.
    if (cell) m_selectedBefore = m_selected;
    m_selected = cell ? cell->research().number : -1;
    if (cell && m_moveBox) {
        // The picture is moved while still hidden, because updateNeedItemImg places the panel
        // beside it.
        m_moveBox->setPosition(touch.point);
        updateNeedItemImg();
    }
    // The touch is claimed even when it hits no cell, so that its end can still close the panel.
    return true;
}

// Beside the dragged picture, as far as the window reaches.
void UILaboratory::placeInfo() {
    const Size picture = m_moveBox->size();
    const Point at = m_moveBox->position() + Point{0.55f * picture.width, -0.5f * picture.height};
    // In a window 480 wide with a panel of 200 and a picture of 40, a picture at x = 100 puts the
    // panel at 122. At x = 300 it would be 322, so it is held at 280.
    m_infoPanel->setPosition(std::min(at.x, size().width - m_infoPanel->size().width), at.y);
}

void UILaboratory::drag(Point to) {
    m_moveBox->setPosition(to);
    placeInfo();
    m_moveBox->setVisible(true);
    m_infoPanel->setVisible(true);
}

void UILaboratory::onTouchMoved(Touch& touch) {
    const Node* area = element("scroll_bg");
    if (!area || m_selected == -1 || !m_moveBox || !m_infoPanel) return;
    // Inside the list's area the finger scrolls; the drag begins when it leaves. Once the picture
    // is visible this test no longer applies, so the finger may cross the list again.
    if (!m_moveBox->isVisible() && area->worldBox().contains(touch.point)) return;
    if (!m_moveBox->isVisible()) engine::touches().takeOver(touch, *this);  // the list no longer scrolls
    drag(touch.point);
}

// A visible picture means a drag, which ends in a drop. Otherwise it was a scroll if the finger
// ended 10 points or more up or down from its start, and a tap if not. A tap opens the panel, and
// a second tap on the same research closes it.
void UILaboratory::onTouchEnded(Touch& touch) {
    constexpr float kScrolled = 10;
    if (!m_moveBox || !m_infoPanel) return;
    if (m_moveBox->isVisible()) return drop(touch.point);
    const bool isScrolling = std::abs(touch.point.y - touch.start.y) >= kScrolled;
    const bool isOpen = m_selected == m_selectedBefore && m_infoPanel->isVisible();
    m_infoPanel->setVisible(!isScrolling && m_selected != -1 && !isOpen);
}

// Clearing the selection keeps later moves of this touch from starting a drag.
void UILaboratory::onTouchCancelled(Touch&) {
    m_selected = -1;
    for (Node* shown : {m_moveBox.get(), m_infoPanel.get()})
        if (shown) shown->setVisible(false);
}

void UILaboratory::drop(Point at) {
    m_moveBox->setVisible(false);
    m_infoPanel->setVisible(false);
    // Beside the places nothing happens and the research stays selected.
    const auto found = std::ranges::find_if(m_slots, [at](const auto& slot) { return slot && slot->isAt(at); });
    if (found == m_slots.end()) return;
    // The selection is cleared before the popup opens. Only the number is passed on, not the
    // place: the order of the running researches decides where it appears.
    const int research = std::exchange(m_selected, -1);
    (*found)->isBusy() ? tell(textOf("SCRIPT_RESEARCH_ORDER_07")) : createPopup(research);
}

void UILaboratory::updateNeedItemImg() {
    updateMaterials();
    const ResearchData* research = LaboratoryManager::getInstance()->getResearchDataByNumber(m_selected);
    if (!m_moveBox || !m_infoPanel) return;
    // Both are emptied before an unknown research returns, so that nothing of the former one stays
    // behind.
    m_moveBox->removeChildren();
    m_infoPanel->removeChildren();
    if (!research) return;
    constexpr Color kNote{119, 96, 67, 255}, kShort{192, 0, 0, 255};
    constexpr int kDay = 24;
    const Size box = m_moveBox->size();
    placeInfo();
    put(KivoUtility::createDownloadSprite("/Icon_Resources/order", research->thumb,
                                          {box.width * 0.85f, box.height * 0.85f}, {0.5f, 0.5f}),
        m_moveBox, part(0.5, 0.5));
    Node* panel = m_infoPanel;
    const float wide = panel->size().width;
    addText(panel, research->name, part(0.4, 0.86), {.size = 11, .maxWidth = wide * 0.6f});
    addText(panel,
            research->hours < kDay ? textOf("LAB_HOURS", research->hours)
                                   : textOf("SCRIPT_STR_DAY", research->hours / kDay),
            part(0.86, 0.86), {.size = 10, .maxWidth = wide * 0.24f});
    addText(panel, inOneLine(research->disc), part(0.5, 0.54), {.size = 9, .box = {wide * 0.9f, 0}});
    // A unique research is begun with a ticket, so the panel shows how many there are in place of
    // the needed items.
    if (research->unique != 0) {
        addText(panel,
                textOf("SCRIPT_STR_HAS_PIECES",
                       LaboratoryManager::getInstance()->getRemainUniqueBoostCount(research->number)),
                points(wide / 2, 14), {.size = 9, .color = kNote});
        return;
    }
    double x = 30;
    for (const auto& [type, item, count] : research->needs) {
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl",
                                              InventoryItemDataManager::getFileNameString(type, item), {13.5f, 13.5f},
                                              {0.5f, 0.5f}),
            panel, points(x, 15));
        addText(panel, std::to_string(count), points(x + 14, 14),
                {.size = 9, .color = owned(type, item) < count ? kShort : kNote});
        x += 36;
    }
}

// --- Before it begins

void UILaboratory::createPopup(int number) {
    const auto* laboratory = LaboratoryManager::getInstance();
    const ResearchData* research = laboratory->getResearchDataByNumber(number);
    if (!research) return;
    if (!laboratory->checkSameEffectBoost(number)) return tell(textOf("SCRIPT_RESEARCH_ORDER_10"));
    if (!laboratory->checkResearchCanDo(number)) return tell(textOf("SCRIPT_RESEARCH_ORDER_06"));
    const bool hasTicket = laboratory->getRemainUniqueBoostCount(number) > 0;
    if (research->unique != 0 && !hasTicket) return tell(textOf("SCRIPT_RESEARCH_ORDER_05"));
    if (!hasTicket && !UILaboratoryDP::hasItems(*research)) return void(offerMissing(*research));
    confirm(*research, hasTicket);
}

// It shows what is used up: the things, or a ticket.
void UILaboratory::confirm(const ResearchData& research, bool withTicket) {
    constexpr bool kBuys = false;
    auto* popup = new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide);
    const float wide = popup->size().width * 0.9f;
    addText(popup, textOf("SCRIPT_RESEARCH_ORDER_09", research.name), points(175, 210), {.size = 14, .maxWidth = wide});
    addText(popup, inOneLine(research.disc), points(175, 176), {.size = 11, .box = {wide, 0}});
    constexpr double kApart = 60;
    const auto usesUp = [&](double x, const char* folder, const std::string& file, int count) {
        put(KivoUtility::createDownloadSprite(folder, file, {34, 34}, {0.5f, 0.5f}), popup, points(x - 12, 134));
        addText(popup, MakeStr("x%d", count), points(x + 8, 134), {.anchor = {0, 0.5f}});
    };
    if (withTicket) {
        usesUp(175, "/Icon_Resources/order", research.thumb, 1);
    } else {
        // Centred as in offerMissing, but 60 points apart: two things stand at 145 and 205.
        double x = 175 - kApart / 2 * (static_cast<double>(research.needs.size()) - 1);
        for (const auto& [type, item, count] : research.needs) {
            usesUp(x, "/Icon_Resources/Rmtrl", InventoryItemDataManager::getFileNameString(type, item), count);
            x += kApart;
        }
    }
    // The number and the ticket flag are copied, as the research is only a reference that may not
    // last until the answer. Nothing is bought here, since createPopup lets only a ticket or a
    // full set of items get this far.
    popup->m_yesCallback = {popup, [popup, number = research.number, withTicket] {
                                popup->BackToGamePlay();
                                KivoSendDataItem::callResearchStart(number, kBuys, withTicket);
                            }};
    openPopup(popup);
}

static TourStop laboratory{"laboratory",
                           [] { return openPopup(new UILaboratory, {.tag = Tag::laboratory, .z = Z::screen}); }};
static TourStop ready{"laboratory ready", [] {
                          constexpr int kWarmWords = 4;
                          auto* screen = openPopup(new UILaboratory, {.tag = Tag::laboratory, .z = Z::screen});
                          // This goes through the same checks as a drop, so the player's state
                          // decides which popup or message appears.
                          screen->createPopup(kWarmWords);
                          return screen;
                      }};
static TourStop missing{"laboratory missing", [] {
                            const ResearchData* known = LaboratoryManager::getInstance()->getResearchDataByNumber(1);
                            if (!known) return static_cast<CommonPopup*>(nullptr);
                            // Works on a copy, so the shared data stays as it is. Adding what is
                            // owned makes the shortfall equal to the original need: 3 needed and 5
                            // owned become 8, of which 3 are missing. The copy ends with this
                            // function, which offerMissing allows for by copying what its callback
                            // uses.
                            ResearchData dear = *known;
                            for (auto& [type, item, count] : dear.needs) count += owned(type, item);
                            return offerMissing(dear);
                        }};
