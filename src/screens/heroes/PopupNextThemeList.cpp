/*
 * Lists the themes of heroes with their dates and opens a hero's details when his face is touched.
 * linesOf cuts each theme into lines of at most eight heroes, and fillList gets a cell for each
 * line, which draws the faces and later tests touches against them. The list is filled at
 * construction from what the manager already holds, and again whenever ThemesKnown is heard.
 */
#include "screens/heroes/PopupNextThemeList.h"

#include <algorithm>
#include <ctime>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/PopupDictionaryMercInfo.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/GachaDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"

namespace {

constexpr size_t kInLine = 8;

std::string dayOf(int64_t seconds) {
    const std::time_t moment = static_cast<std::time_t>(seconds);
    std::tm day{};
    localtime_r(&moment, &day);
    // Three pairs of digits and two dots make eight characters; the ninth place is for the closing
    // zero.
    char text[9];
    std::strftime(text, sizeof text, "%y.%m.%d", &day);
    return text;
}

// Up to eight heroes of a theme; the first line of it tells when they come.
struct ThemeLine {
    std::string title;
    std::vector<int> mercenaries;
};

std::vector<ThemeLine> linesOf(const GachaDataManager& boxes) {
    std::vector<ThemeLine> lines;
    for (const sThemeInfo& theme : boxes.themes) {
        // The start time alone identifies the running theme, which gets a text in place of its
        // dates.
        const bool runs = theme.start == boxes.getUnderwayTheme().start;
        lines.push_back(
            {runs ? textOf("SCRIPT_THEMEGACHA_UNDERWAYLIST") : dayOf(theme.start) + "\n~" + dayOf(theme.end), {}});
        for (const int id : theme.mercenaries) {
            // The test comes before the push, so a new line begins only when another hero needs
            // it: 16 heroes give two lines, 17 give 8, 8 and 1. The added lines have an empty
            // title, and a theme without heroes still keeps its titled line.
            if (lines.back().mercenaries.size() == kInLine) lines.emplace_back();
            lines.back().mercenaries.push_back(id);
        }
    }
    return lines;
}

class NextThemeInfoDP : public PopupCell {
public:
    NextThemeInfoDP(UIBasePopup* list, ThemeLine line)
        : PopupCell(list, "UI_Resources_brask/Xml/Manage_gacha_2_popup2.xml"), m_line(std::move(line)) {}

    void createControl(UIResource* r) override {
        constexpr float kFirst = 82, kStep = 47, kScale = 0.74f;
        Sprite* row = createSprite(r->id.c_str());
        if (!row || r->id != "bg") return;
        addText(row, m_line.title, points(42, row->size().height / 2), {.size = 10, .maxWidth = 70});
        float x = kFirst;
        for (const int id : m_line.mercenaries) {
            const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(id);
            // An unknown hero is skipped before x moves on, so he leaves no gap. Eight faces start
            // at 82, 129 and so on up to 411, within the cell's width of 460.
            if (!hero) continue;
            auto* face = put(make<HeroFace>(*hero), row, points(x, row->size().height / 2), {0, 0.5f});
            face->setScale(kScale);
            m_faces.emplace_back(face, hero);
            x += kStep;
        }
    }

    bool touchEndedWithLocation(Point at) override {
        for (const auto& [face, hero] : m_faces) {
            if (!KivoUtility::PtInRectToSpace(face, at)) continue;
            // ThemesKnown may refill the list while the hero's popup is open, so the mark is held
            // in a Ptr and tested before it is removed.
            const Ptr<Node> mark(addPicture(face, "UI_Resources_Q/Image_Manage/face_chosen", part(0.5, 0.5)));
            openPopup(new PopupDictionaryMercInfo(*hero))->setExitCallback({this, [mark] {
                                                                                if (mark) mark->removeFromParent();
                                                                            }});
            return true;
        }
        return false;
    }

private:
    // The cell's own copy, because the lines that show() passes to fillList are a temporary.
    const ThemeLine m_line;
    std::vector<std::pair<Node*, const sMERCENARY*>> m_faces;  // children
};

}  // namespace

PopupNextThemeList::PopupNextThemeList() {
    load("UI_Resources_brask/Xml/Manage_gacha_2_popup.xml");
    setPositionCenter();
    show();
    news::hear<ThemesKnown>({this, &PopupNextThemeList::show});
}

void PopupNextThemeList::show() {
    fillList({.cell = {460, 58}, .visible = 4, .at = {20, 18}, .extra = 10}, linesOf(*GachaDataManager::getInstance()),
             [this](const ThemeLine& line) { return new NextThemeInfoDP(this, line); });
}

void PopupNextThemeList::createControl(UIResource* r) {
    if (r->id == "btnX") makeButton(r, {this, &PopupNextThemeList::BackToGamePlay}, this);
    else createSprite(r->id.c_str());
}

static TourStop stop{"next themes", [] {
                         // The request goes out first, but the popup doesn't wait for an answer:
                         // it opens with the themes known so far.
                         KivoSendDataMercenary::sendDataMercenaryThemeList(true);
                         return openPopup(new PopupNextThemeList);
                     }, 2};
