/*
 * Fills a popup with the players from the visitors list, one photo button for each numbered slot
 * of the layout. The constructor draws what is known already and then asks for news; each
 * RecentVisitorsTold runs show() again, which builds the whole popup anew. Loading the layout
 * leads to createControl, where the number of an element picks the visitor.
 */
#include "screens/friends/PopupRecentVisitor.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "screens/friends/ProfileParts.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupRecentVisitor::PopupRecentVisitor() {
    show();
    setPositionCenter();
    news::hear<RecentVisitorsTold>({this, &PopupRecentVisitor::show});
    KivoSendDataSocial::callVisitFriends();  // more may have come since the shop was opened
}

void PopupRecentVisitor::show() {
    // An answer can come while the popup is full, so the old controls go first; otherwise a second
    // set would lie over them.
    removeChildren();
    load("UI_Resources_brask/Xml/visit.xml");
    if (cFriendManager::getInstance()->list(FriendList::visitors).empty())
        addText(this, textOf("STR_NO_VISITORS"), part(0.5, 0.5), {.size = 12, .z = 1});
}

void PopupRecentVisitor::createControl(UIResource* r) {
    if (r->name() == "photo_bg") {
        // Slots count from 1 and the list from 0, so slot 1 shows entry 0. A slot past the end of
        // the list finds null and stays undrawn.
        const tFriendInfo* one = at(cFriendManager::getInstance()->list(FriendList::visitors), r->number() - 1);
        if (!one) return;
        // The handler keeps the member number and not the pointer, since the list may be replaced
        // before the tap.
        auto* slot = makeButton(r, {this, [member = one->llMemberNo] {
                                        KivoSendDataSocial::callGetUserProfile(member, KivoSendDataSocial::kCard);
                                    }}, this);
        if (!slot) return;
        auto* face = make<Node>();
        face->setSize({50, 50});
        addFace(put(face, slot, part(0.5, 0.58)), one->llMemberNo);
        addText(slot, MakeStr("%s  %d", one->szNickName, one->nLevel), part(0.5, 0.12),
                {.size = 10, .maxWidth = slot->size().width * 0.9f});
    } else if (r->id == "btn_close") {
        makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    } else {
        createSprite(r->id.c_str());
    }
}

static TourStop stop{"visitors", [] { return openPopup(new PopupRecentVisitor, {.tag = Tag::visitors, .z = Z::hud}); }};
