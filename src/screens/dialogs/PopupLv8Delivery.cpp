/*
 * Shows a small card with the level that a feature needs. The kind picks the sentence, the picture
 * and the place of the text, and for deliveries the rider adds a name and a picture of his own.
 * Kind and rider are stored before the layout is loaded, since createControl chooses its elements
 * by them.
 */
#include "screens/dialogs/PopupLv8Delivery.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/riders/RiderDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// Both tables are indexed by LIMITTYPE, so their order must follow that enum.
constexpr const char* kSentences[] = {"MENT_DELIVERY_LEVELLIMIT", "MENT_FISHING_LEVELLIMIT", "MENT_SEASHELL_LEVELLIMIT",
                                      "MENT_CRAFT_OPEN", "PET_OPEN_LEVEL_AT"};
constexpr const char* kPictures[] = {"", "fishing", "seashell", "craft", "bear"};

std::string sentence(int kind, int level, int rider) {
    // A kind outside the enum gives an empty sentence and never reaches the table.
    if (kind < PopupLv8Delivery::kDelivery || kind > PopupLv8Delivery::kPet) return {};
    if (kind != PopupLv8Delivery::kDelivery) return textOf(kSentences[kind], level);
    const RiderData* row = RiderDataManager::getInstance()->getDataById(rider);
    // The delivery text takes the name before the level, the others take the level alone. An
    // unknown rider leaves the name empty.
    return textOf(kSentences[kind], row ? row->name : "", level);
}

}  // namespace

PopupLv8Delivery::PopupLv8Delivery(int level, int kind, int rider) : m_kind(kind), m_rider(rider) {
    load("UI_Resources_Q/Xml/level_limit_popup.xml");
    const bool centred = kind == kCraft;
    addText(this, sentence(kind, level, rider), centred ? points(170, 72.75) : points(30, 64.25),
            {.size = 11, .color = {249, 232, 191, 255}, .outline = 1, .outlineColor = {26, 14, 4, 255},
             .maxWidth = size().width - 120, .anchor = {centred ? 0.5f : 0, 0.5f}, .z = 1});
    setPositionCenter();
}

void PopupLv8Delivery::createControl(UIResource* r) {
    const bool delivery = m_kind == kDelivery;
    // Rider 3 selects the element "trade3". Rider 0 selects none, so just the "tradepopup"
    // background is made.
    const std::string picture = delivery ? (m_rider ? MakeStr("trade%d", m_rider) : "")
                                : m_kind > kDelivery && m_kind <= kPet ? kPictures[m_kind] : "";
    if (r->id == (delivery ? "tradepopup" : "alertpopup") || (!picture.empty() && r->id == picture))
        createSprite(r->id.c_str());
    if (r->id != "btn_x") return;
    cUIButtonAction* button = createSpriteButtonAction("btn_x", "", 10, engine::kWhite, 2);
    if (!button) return;
    // The card takes itself off its parent and does not go through BackToGamePlay.
    button->setTapHandler({this, [this] { removeFromParent(); }});
    every(0, {button, [button] { button->isSelected(); }}, "poll");
}

static const bool onTour = [] {
    for (int kind = PopupLv8Delivery::kDelivery; kind <= PopupLv8Delivery::kPet; ++kind)
        new TourStop{MakeStr("level limit %d", kind), [kind] { return openPopup(new PopupLv8Delivery(14, kind, 1)); }};
    return true;
}();
