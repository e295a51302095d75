/*
 * Turns a small table into buttons that open web pages. An element whose id is in the table opens
 * its address, btn_close closes the popup, and the rest are plain sprites.
 */
#include "screens/friends/PopupCommunity.h"

#include "data/StringDefineDataManager.h"
#include "platform/VXRManagerAndroid.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// Whose addresses belong to a deployment, as the texts tell them.
struct Page {
    const char *button, *address;
};
// A further page needs a row here, an element with the same id in the XML and a text under the
// key.
constexpr Page kPages[] = {{"btn_page_1", "COMMUNITY_URL_INSTAGRAM"},
                           {"btn_page_2", "COMMUNITY_URL_FACEBOOK"},
                           {"btn_page_3", "COMMUNITY_URL_WHATSAPP"},
                           {"btn_page_4", "COMMUNITY_URL_FACEBOOK_GROUP"}};

}  // namespace

PopupCommunity::PopupCommunity() {
    load("UI_Resources_Q/Xml/popup_community.xml");
    setPositionCenter();
}

void PopupCommunity::createControl(UIResource* r) {
    // The handlers may refer to page after the loop, because it names an element of kPages, which
    // lasts as long as the program.
    for (const Page& page : kPages)
        if (r->id == page.button)
            return void(makeButton(
                r, {this, [&page] { VXRManagerAndroid::getInstance()->openUrl(textOf(page.address)); }}, this));
    if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else createSprite(r->id.c_str());
}

static TourStop stop{"community", [] { return openPopup(new PopupCommunity); }};
