/*
 * Shows the stories that may follow the present one of an event page as a grid of pictures, and
 * sends the one the player picks. The constructor loads the layout, which makes the panel and the
 * buttons, and then fills the panel from the page's present story. Taps go through choose(), which
 * holds at most one story and keeps bubbles, check marks and the confirm button in step with it.
 * Confirming closes this window and opens a yes/no question; the choice is sent only from its yes
 * button.
 */
#include "screens/orders/PopupEventOrderSelect.h"

#include <algorithm>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/EventFournitureDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

constexpr const char* kStories = "/Icon_Resources/order";

EventFournitureDataManager& events() { return *EventFournitureDataManager::getInstance(); }

Node* addStoryPicture(Node* parent, const EventFournitureStoryData& story, Place place) {
    return put(KivoUtility::createDownloadSprite(kStories, story.image, {49, 49}, {0.5f, 0.5f}), parent, place,
               {0.5f, 0.5f}, 50);
}

}  // namespace

PopupEventOrderSelect::PopupEventOrderSelect(int position) : m_position(position) {
    load("UI_Resources_Q/Xml/event_order_select_popup.xml");
    setPositionCenter();
    // After load(), because addChoices() looks up the sub_pop that createControl() makes and adds
    // nothing when it is not there.
    addChoices();
}

void PopupEventOrderSelect::createControl(UIResource* r) {
    if (r->id == "sub_pop")
        addText(createSprite("sub_pop"), textOf("SCRIPT_EVENT_ORDER_05"), part(0.5, 0.84),
                {.size = 14, .maxWidth = 300});
    else if (r->id == "btn_ok")
        m_ok = addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupEventOrderSelect::onBtnYes});
    else if (r->id == "btn_cancel") addButton(r, textOf("SCRIPT_STR_CANCEL"), {this, [this] { BackToGamePlay(); }});
    else createSprite(r->id.c_str());
}

// Up to six stand in a row, up to twelve in two.
void PopupEventOrderSelect::addChoices() {
    constexpr int kInRow = 6, kMost = 12;
    constexpr float kStep = 50;
    Node* panel = element("sub_pop");
    const EventFourniturePageData* page = events().getPageData(m_position);
    const EventFournitureStoryData* now = page ? events().getStoryData(page->pageId) : nullptr;
    if (!panel || !now) return;
    const int count = std::min(kMost, static_cast<int>(now->orderSelectList.size()));
    // The row is centred: four choices start 25 * 3 = 75 left of the middle and stand at -75, -25,
    // 25 and 75 from it. With eight, the first six set the width, and the last two start again at
    // the left.
    const float left = panel->size().width / 2 - kStep / 2 * static_cast<float>(std::min(count, kInRow) - 1);
    for (int i = 0; i < count; ++i) {
        const int story = now->orderSelectList[static_cast<size_t>(i)];
        const EventFournitureStoryData* next = events().getStoryData(story);
        if (!next) continue;
        const Place at = points(left + kStep * static_cast<float>(i % kInRow), count <= kInRow ? 136
                                                                               : i < kInRow    ? 161
                                                                                               : 111);
        Node* button = addPictureButton(panel, "UI_Resources_Q/Image_Order/pn_order_1", "", at,
                                        {this, [this, story] { choose(story); }});
        addStoryPicture(button, *next, part(0.5, 0.5));
        addText(button, next->title, part(0.5, -0.14), {.size = 9, .maxWidth = kStep - 2});
        Node* check = addPicture(button, "UI_Resources_Q/Image_Order/check", part(0.8, 0.2), {0.5f, 0.5f}, 100);
        // The bubble hangs on the panel, not on the button, with its lower edge 24 above the
        // button's place.
        Node* bubble = addPicture(panel, "UI_Resources_Q/Image_Order/popup_order_7", points(at.at.x, at.at.y + 24),
                                  {0.5f, 0}, 200);
        const auto& materials = next->orderSelectMtrl;
        // Centred like the choices: three materials stand at -24.5, 0 and 24.5 from the bubble's
        // middle. Without a bubble the loop does not start.
        for (size_t j = 0; bubble && j < materials.size(); ++j)
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl",
                                                  InventoryItemDataManager::getFileNameString(0, materials[j]),
                                                  {24, 24}, {0.5f, 0.5f}),
                bubble,
                points(bubble->size().width / 2 - 12.25f * static_cast<float>(materials.size() - 1) +
                           24.5f * static_cast<float>(j),
                       24));
        m_choices.push_back({story, bubble, check});
    }
    // m_chosen is -1 already, so this leaves it there, hides the bubbles and checks and switches
    // the confirm button off.
    choose(-1);
}

void PopupEventOrderSelect::choose(int story) {
    m_chosen = m_chosen == story ? -1 : story;         // the second tap takes it back
    for (const Choice& one : m_choices)
        for (const auto& mark : {one.bubble, one.check})
            if (mark) mark->setVisible(one.story == m_chosen);
    if (m_ok) m_ok->setEnable(m_chosen != -1);
}

void PopupEventOrderSelect::onBtnYes() {
    const EventFournitureStoryData* next = events().getStoryData(m_chosen);
    const EventFourniturePageData* page = events().getPageData(m_position);
    if (!next || !page) return;
    auto* sure = new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide);
    addStoryPicture(sure, *next, part(0.5, 0.8));
    addText(sure, textOf("SCRIPT_EVENT_ORDER_01", next->title), part(0.5, 0.62), {.size = 13, .maxWidth = 300});
    addText(sure, textOf("SCRIPT_EVENT_ORDER_02"), part(0.5, 0.5), {.size = 12, .maxWidth = 300});
    addText(sure, textOf("SCRIPT_EVENT_ORDER_03"), part(0.5, 0.4),
            {.size = 12, .color = {190, 30, 30, 255}, .maxWidth = 300});
    // The answer comes after this window has been told to close, so the callback holds copies of
    // the page id and the story and does not touch this.
    sure->m_yesCallback = {sure, [sure, from = page->pageId, story = m_chosen] {
                               KivoSendDataFourniture::callEventFourniturePageSelect(from, story);
                               sure->BackToGamePlay();
                           }};
    BackToGamePlay();
    openPopup(sure, {.tag = Tag::storyChoice});
}

// Puts a page that waits for a choice at place 0, opens the window on it and chooses story 4 as a
// tap would.
static TourStop stop{
    "event story choice", [] {
        events().setPages({{.position = 0, .pageId = 3, .pageType = EventFourniturePageData::kToChoose}});
        auto* popup = openPopup(new PopupEventOrderSelect(0), {.tag = Tag::question});
        popup->choose(4);
        return popup;
    }};
