/*
 * Lets the player spend time tickets on the running work of the selected piece. open() reads the
 * tickets held and the time left, and makes the popup only if at least one ticket can be used. The
 * slider and the plus and minus buttons all end in choose(), which keeps m_chosen, the slider, the
 * buttons and the labels in step. use() looks the piece up again before it sends the request, so
 * the work may end while the popup is open.
 */
#include "screens/recipes/PopupQuickTime.h"

#include <algorithm>
#include <cmath>

#include "commands/recipes/KivoSendDataStand.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Widget.h"
#include "map/furniture/FurnitureFunc.h"
#include "screens/recipes/RunningWork.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/uiutil.h"

namespace {

// What so many half hours are: " 30m", "1h", "2h 30m".
std::string savedTime(int tickets) {
    // The space before the minutes stays when there are no hours; 0 tickets leave the text empty,
    // which becomes "0m".
    std::string text = tickets >= 2 ? MakeStr("%dh", tickets / 2) : "";
    if (tickets % 2) text += " 30m";
    return text.empty() ? "0m" : text;
}

}  // namespace

int PopupQuickTime::mostTickets(int held, int64_t secondsLeft) {
    constexpr int64_t kHalfHour = 1800;
    // 5000 seconds give 5000 / 1800 + 1 = 3 tickets, or 2 if only 2 are held. The minimum is never
    // above held, so the cast to int cannot overflow.
    return secondsLeft < 1 ? 0 : static_cast<int>(std::min<int64_t>(held, secondsLeft / kHalfHour + 1));
}

bool PopupQuickTime::open() {
    const auto tickets =
        InventoryItemDataManager::getInstance()->get(InventoryItemData::kTickets, InventoryItemData::kTimeItem);
    if (tickets.empty()) return tell(textOf("COMMON_ALERT_NOT_ENOUGH_TIME_ITEM")), false;
    // Only the first entry of the list counts as the stock.
    const int held = tickets.front()->quantity;
    const int most = mostTickets(held, RunningWork(RunningWork::selectedPiece()).secondsLeft());
    // No time left, or no ticket in the entry: it stays shut without a notice, unlike the case
    // above.
    if (most < 1) return false;
    constexpr int kOpenSound = 17;
    playSound(kOpenSound);
    openPopup(new PopupQuickTime(held, most), {.tag = Tag::question, .z = Z::screen});
    return true;
}

PopupQuickTime::PopupQuickTime(int held, int most) : m_held(held) {
    load("UI_Resources_brask/Xml/recipe_time_pop.xml");
    const auto part = [this](const char* id) { return uiutil::SpriteWithResource(resource(id), {0.5f, 0.5f}); };
    m_slider = make<engine::Slider>(part("slider_track"), part("slider_progress"), part("slider_thumb"));
    m_slider->setRange(0, static_cast<float>(most));
    m_slider->setPosition(size().width * 0.5f, size().height * 0.33f);
    m_slider->onChange({this, [this](engine::Slider*, float value) { choose(value); }});
    add(m_slider);
    // Comes last, since it needs the slider and fills the labels and buttons that load() has made.
    choose(0);
}

void PopupQuickTime::createControl(UIResource* r) {
    const auto button = [&](Callback<> pressed, const char* text = "") {
        Node* made = makeButton(r, {this, [pressed] { pressed(); }}, this);
        if (*text) addText(made, textOf(text), ::part(0.5, 0.55), {.size = 12, .maxWidth = 76});
    };
    // May be null: then the name and the icon are left out, but their frames still show.
    const auto* ticket = RecipeMtrlManager::getInstance()->getItemByID(InventoryItemData::kTimeItem);
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_minus"): button({this, [this] { choose(static_cast<float>(m_chosen - 1)); }}); break;
        case hashStr("btn_plus"): button({this, [this] { choose(static_cast<float>(m_chosen + 1)); }}); break;
        case hashStr("btn_x"): button({this, &PopupQuickTime::BackToGamePlay}); break;
        case hashStr("btn_no"): button({this, &PopupQuickTime::BackToGamePlay}, "SCRIPT_STR_CANCEL"); break;
        case hashStr("btn_yes"): button({this, &PopupQuickTime::use}, "DO_USE"); break;
        case hashStr("sp_name"):
            if (Sprite* box = createSprite("sp_name"); box && ticket) {
                addText(box, ticket->name, ::part(0.5, 0.7), {.size = 13, .color = {235, 208, 145, 255}});
                addText(box, "Time-saving items", ::part(0.5, 0.3), {.size = 12, .color = {235, 208, 145, 255}});
            }
            break;
        case hashStr("sp_item"):
            if (Sprite* frame = createSprite("sp_item")) {
                const Size box = frame->size();
                if (ticket) {
                    Node* icon = KivoUtility::createDownloadSprite(
                        "/Icon_Resources/Rmtrl", ticket->image, {box.width * 0.75f, box.height * 0.75f}, {0.5f, 0.5f});
                    icon->setPosition(box.width / 2, box.height / 2);
                    frame->add(icon);
                }
                addText(frame, MakeStr("x %d", m_held), ::part(0.92, 0.08),
                        {.size = 12, .color = engine::kWhite, .anchor = {1, 0}, .onFoot = true});
            }
            break;
        case hashStr("sub_pop"): m_count = addText(createSprite("sub_pop"), "", ::part(0.5, 0.5), {.size = 12}); break;
        case hashStr("sp_time"):
            if (Sprite* box = createSprite("sp_time")) {
                addText(box, textOf("SCRIPT_STR_TIME_BUFF3"), ::part(0.1, 0.5), {.size = 14, .anchor = {0, 0.5f}});
                m_time =
                    addText(box, "", ::part(0.9, 0.5), {.size = 14, .color = {0, 0, 255, 255}, .anchor = {1, 0.5f}});
            }
            break;
        default: break;  // the slider's parts come after the rest
    }
}

// Half a ticket counts as one.
void PopupQuickTime::choose(float value) {
    // Rounds up, then clamps: 2.2 becomes 3, and a step down from 0 gives -1, which becomes 0. If
    // the most is 4, a step to 5 stays at 4.
    const float whole = std::clamp(std::ceil(value), 0.f, m_slider->most());
    m_chosen = static_cast<int>(whole);
    // Set only when it differs, so that a call coming back through onChange finds the same value
    // and goes no further.
    if (m_slider->value() != whole) m_slider->setValue(whole);
    showSteps(element("btn_minus"), m_chosen > 0, element("btn_plus"), whole < m_slider->most());
    // use() tests for 0 itself and does not rely on these looks.
    if (auto* use = element<cUIButton>("btn_yes")) use->setLooksOff(m_chosen == 0);
    if (m_count) m_count->setText(textOf("POPUP_USE_QUICK_TIME", m_chosen));
    if (m_time) m_time->setText(savedTime(m_chosen));
}

void PopupQuickTime::use() {
    if (m_chosen == 0) return;
    const auto* piece = dynamic_cast<const FurnitureFunc*>(RunningWork::selectedPiece());
    // piece is null when nothing fitting is selected, so isRunning() has to be false for a null
    // piece.
    if (const RunningWork work(piece); work.isRunning())  // it may have ended meanwhile: then nothing is spent
        KivoSendDataStand::callRecipeQuickTime(piece->getKeyForDB(), piece->getM_objectID(), m_chosen, work.isSpecial);
    BackToGamePlay();
}

// Goes past the checks of open(), so it needs neither tickets nor running work.
static TourStop stop{"time tickets", [] { return openPopup(new PopupQuickTime(5, 4), {.tag = Tag::question}); }};
