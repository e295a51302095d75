/*
 * Shows a list of notices one page at a time, with arrows, a tappable picture and a box to hide
 * the board for the day. load() makes the controls, reLoad() fetches the list and showPage()
 * replaces picture and page number; a NoticesChanged message runs reLoad() again. Closing may
 * first turn back through the pages, then slides the board out, and the choice in the box is
 * stored while it is leaving.
 */
#include "screens/notices/GameSceneNotice.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoUtilityTime.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/TourStop.h"

GameSceneNotice::GameSceneNotice(bool byPlayer) : m_byPlayer(byPlayer) {
    load("UI_Resources_Q/Xml/notice_1.xml");
    setPositionCenter();
    // Needs the elements made by load(). Inside this constructor pages() is the version of this
    // class, even for a derived object, so a subclass with other pages must call reLoad() after
    // it.
    reLoad();
    news::hear<NoticesChanged>({this, &GameSceneNotice::reLoad});
}

void GameSceneNotice::createControl(UIResource* element) {
    const char* id = element->id.c_str();
    // The ids are compared by hash, worked out at compile time for the cases. Two cases with equal
    // hashes would not compile.
    switch (hashStr(id)) {
        case hashStr("main"): makeSprite(element, this); break;
        case hashStr("dummy"): {
            Sprite* area = makeSprite(element, this);
            if (!area) break;
            // The sprite serves only for its place and size. The pictures become its children, and
            // the touch area lies above them at order 1, so it keeps getting the taps when a page
            // changes.
            area->setOpacity(0);
            auto* link = make<engine::Widget>(area->size());
            link->setAnchor({0, 0});
            link->setTakesTouches(true);
            area->add(link, 1);
            poll(link, {this, &GameSceneNotice::gotoUrl});
            break;
        }
        case hashStr("btn_close"):
            addText(makeButton(id, {this, &GameSceneNotice::BackToGamePlay}, this), textOf("SCRIPT_STR_CLOSE"),
                    part(0.5, 0.5), {.size = 15});
            break;
        case hashStr("btn_right"): makeButton(id, {this, [this] { turn(1); }}, this); break;
        case hashStr("btn_left"): makeButton(id, {this, [this] { turn(-1); }}, this); break;
        case hashStr("bg_check"):
            if (Node* box = makeButton(id, {this, &GameSceneNotice::toggleMark}, this))
                addText(box, textOf("MENUSCENE_NOTICE_STR4"), points(box->size().width + 6, box->size().height / 2),
                        {.size = 13, .anchor = {0, 0.5f}});
            break;
        case hashStr("btn_check"):
            // The mark is a sprite of its own over the box "bg_check" and starts unset;
            // toggleMark() shows and hides it.
            if (Sprite* mark = makeSprite(element, this)) mark->setVisible(false);
            break;
    }
}

void GameSceneNotice::reLoad() {
    m_pages = pages();
    for (const char* arrow : {"btn_left", "btn_right"})
        if (Node* button = element(arrow)) button->setVisible(m_pages.size() > 1);
    // Begins at the last page: three notices open at index 2, shown as 3/3. An empty list gives
    // -1.
    showPage(static_cast<int>(m_pages.size()) - 1);
}

void GameSceneNotice::showPage(int page) {
    const NoticeData* notice = at(m_pages, page);
    Node* area = element("dummy");
    // The old picture and number go before the test below, so an empty list leaves a blank board
    // and not an outdated page.
    if (m_picture) m_picture->removeFromParent();
    if (m_pageLabel) m_pageLabel->removeFromParent();
    m_picture = nullptr, m_pageLabel = nullptr;
    m_page = page;
    if (!notice || !area) return;
    m_picture = KivoUtility::createDirectDownloadSprite(notice->picture, "/Notice", notice->pictureFile(), area->size(),
                                                        {0.5f, 0.5f});
    m_picture->setPosition(area->size().width / 2, area->size().height / 2);
    area->add(m_picture);
    m_pageLabel = addText(element("main"), MakeStr("%d/%d", page + 1, m_pages.size()), points(432, 53), {.size = 13});
}

void GameSceneNotice::turn(int by) {
    const int count = static_cast<int>(m_pages.size());
    // Adding count keeps the sum from going negative: from page 0 of 3, one step left is (0 - 1 +
    // 3) % 3 = 2.
    if (count > 1) showPage((m_page + by + count) % count);
}

void GameSceneNotice::toggleMark() {
    if (Node* mark = element("btn_check")) mark->setVisible(!mark->isVisible());
}

void GameSceneNotice::BackToGamePlay() {
    // A board that opened by itself at index 2 takes two taps to reach index 0, and the third
    // slides it out. One opened by the player slides out at once.
    if (!isLeaving() && !m_byPlayer && m_page > 0) return showPage(m_page - 1);
    if (!isLeaving()) return slideOut(m_byPlayer ? tUiMove::toRight : tUiMove::toLeft);

    // From here on only while the board is leaving, so turning pages stores nothing.
    const Node* mark = element("btn_check");
    if (mark && mark->isVisible())
        notAgainToday();
    else
        engine::settings::set("NOTICE_VIEW", 1);
    engine::settings::flush();
    UISwallowPopup::BackToGamePlay();
}

void GameSceneNotice::notAgainToday() {
    // Does not flush. BackToGamePlay() does so afterwards; another caller has to see to it.
    engine::settings::set("NOTICE", KivoUtility::getCurrentDate());
    engine::settings::set("NOTICE_VIEW", 2);
}

void GameSceneNotice::gotoUrl() {
    const NoticeData* notice = at(m_pages, m_page);
    // The words may stand anywhere in the link. Other links, an empty one included, are ignored.
    if (notice && (notice->link.find("http") != std::string::npos || notice->link.find("market") != std::string::npos))
        VXRManagerAndroid::getInstance()->openUrl(notice->link);
}

static TourStop stop{"notice board", [] {
                         auto* hud = KivoUtility::getGameSceneUI();
                         auto* board = make<GameSceneNotice>(true);
                         if (hud) hud->add(board, 3000);
                         return hud ? board : nullptr;
                     }};
