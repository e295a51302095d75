/*
 * Shows the heroes of the running theme in a sideways list of two lines and counts down to its
 * end. The constructor builds the fixed texts and then calls resetDPList, which fills the list and
 * starts the countdown from the same theme. News of the themes runs it again, so heroes and
 * remaining time change together.
 */
#include "screens/heroes/GachaTheme.h"

#include <algorithm>

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "screens/heroes/HeroFaceCell.h"
#include "screens/heroes/PopupNextThemeList.h"
#include "screens/heroes/UIMercenary.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/GachaDataManager.h"
#include "ui/Popups.h"

namespace {

class ThemeDP : public HeroFaceCell {
public:
    using HeroFaceCell::HeroFaceCell;

private:
    void showFace() override {
        // The base class draws first, so that the name lies over the face.
        HeroFaceCell::showFace();
        addText(this, m_hero.nickname, part(0.5, 0.12),
                {.size = 9, .color = {255, 243, 220, 255}, .outline = 1, .maxWidth = 56});
    }
};

}  // namespace

GachaTheme::GachaTheme(UIMercenary& hub) : m_hub(hub) {
    setSize(hub.size());
    addText(this, textOf("SCRIPT_GACHA_THEME"), points(30, 260), {.size = 14, .anchor = {0, 0.5f}});
    addText(this, textOf("SCRIPT_THEMEGACHA_RENEWTIME"), points(30, 34), {.anchor = {0, 0.5f}});
    m_left = addText(this, "00:00:00", points(200, 34), {.anchor = {0, 0.5f}});
    hub.addPictureButton(this, "UI_Resources_Q/Image_Gacha/btn_next", textOf("SCRIPT_THEMEGACHA_NEXT"), points(546, 34),
                         {this, [] { openPopup(new PopupNextThemeList); }});
    // Comes after m_left is made, because the countdown started here writes into that label
    // without a check.
    resetDPList();
    news::hear<ThemesKnown>({this, &GachaTheme::resetDPList});
}

void GachaTheme::resetDPList() {
    const sThemeInfo& theme = GachaDataManager::getInstance()->getUnderwayTheme();
    m_hub.fillList({.cell = {72, 66}, .visible = 8, .at = {30, 70}, .tab = this, .lines = 2, .horizontal = true},
                   theme.mercenaries, [this](int id) -> cUIScrollitem* {
                       // The theme holds only ids; one that the plist doesn't know gives null
                       // instead of a cell.
                       const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(id);
                       return hero ? new ThemeDP(&m_hub, *hero) : nullptr;
                   });
    m_countdown.run(this, theme.end, &GachaTheme::remainTimeUpdate);
}

void GachaTheme::remainTimeUpdate(int64_t left) {
    constexpr int kAllUnits = 15;
    // Zero and negative times get the fixed text, so a theme already over never reaches the
    // formatter.
    m_left->setText(left > 0 ? KivoUtility::MakeTimeLabelBySec(static_cast<int>(left), true, false, kAllUnits)
                             : "00:00:00");
}
