/*
 * Collects the pictures of the furniture and licences that belong to the player's current level,
 * and shows them in up to two rows. The constructor gathers file names, picks the panel and calls
 * fetch(), which is also the callback for downloads and so runs again as pictures arrive. A row
 * with all its files gets its icons from addIcons() once, and showPage() then keeps its pages
 * turning by calling itself at the end of each. The two rows are independent, so one may start
 * while the other still waits.
 */
#include "screens/notices/CLevelUpNewItem.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/items/ClicenseData.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/furniture/CFurnitureData.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

CLevelUpNewItem::CLevelUpNewItem() {
    m_hasShade = false;
    collect();
    // Also true when nothing at all was found; the small panel then appears without icons.
    const bool onlyLicenses = m_furniture.files.empty();
    addPicture(this, "Image_UI/phone/opacity50", part(0.5, 0.5));
    m_panel = addPicture(this, onlyLicenses ? "Image_UI_popup/phone/levelup/popup_main_s"
                                            : "Image_UI_popup/phone/levelup/popup_main", part(0.5, 0.5));
    // Texts, button and icons all hang on the panel, and addIcons() uses it unchecked, so fetch()
    // must not start without it.
    if (!m_panel) return;
    addTexts(onlyLicenses);
    addPictureButton(m_panel, "Image_UI/phone/btn_pink", textOf("SCRIPT_STR_CONFIRM"), points(159, 33),
                     {this, [this] { BackToGamePlay(); }});
    fetch();
}

void CLevelUpNewItem::collect() {
    const int level = PlayerMoney::sharedData()->getM_level();
    if (const Table* pieces = CFurnitureData::getData()) {
        for (const QZStrDict& piece : *pieces) {
            // Only pieces for exactly this level count; those of levels skipped on the way are not
            // gathered.
            if (piece.number("Block") != 0 || piece.number("Level") != level) continue;
            const int image = piece.number("ImgNum");
            const bool isMannequin = image == 2000 || image == 2001;
            m_furniture.files.push_back(MakeStr(isMannequin ? "MannequinIcon%d.png" : "FurnitureIcon%d.png", image));
        }
    }
    if (const Table* licenses = ClicenseData::getLicensePtr()) {
        for (const QZStrDict& license : *licenses) {
            if (license.number("lcType") != 0 || license.number("Level") != level) continue;
            // LicenseNum is an index into this same table. A missing value reads as -1 and is
            // dropped with other places outside the table, before it is used to reach a row.
            const int place = license.number("LicenseNum", -1);  // of the row that has its picture
            if (place < 0 || place >= licenses->size()) continue;
            if (const char* image = (*licenses)[place].text("ImageName"))
                m_licenses.files.push_back(std::string(image) + ".png");
        }
    }
}

void CLevelUpNewItem::addTexts(bool onlyLicenses) {
    constexpr Color kPlum{119, 57, 72, 255};
    // The lower texts sit at other heights on the small panel, and the furniture heading is left
    // out there.
    addText(m_panel, textOf("STR_POPUP_ONE_TEXT_LEVELUP_NEWITEM1"), points(8, onlyLicenses ? 178 : 293),
            {.color = {255, 255, 255, 255}, .anchor = {0, 0}});
    const float middle = m_panel->size().width / 2;
    if (!onlyLicenses)
        addText(m_panel, textOf("STR_POPUP_ONE_TEXT_LEVELUP_NEWITEM3"), points(middle, 270), {.color = kPlum});
    addText(m_panel, textOf("STR_POPUP_ONE_TEXT_LEVELUP_NEWITEM2"), points(middle, 155), {.color = kPlum});
}

// Each row begins when the last of its pictures has come.
void CLevelUpNewItem::fetch() {
    for (ItemRow* row : {&m_furniture, &m_licenses}) {
        // fetch() may be called once for each download; a row that already has icons must not get
        // them twice or start a second round of pages.
        if (!row->icons.empty()) continue;
        const auto isHere = [&](const std::string& file) {
            return KivoUtility::isExistResourceFile(row->folder, file, false, {this, &CLevelUpNewItem::fetch});
        };
        // Counting visits every file, so each missing one is requested in the same pass. A search
        // that stopped at the first gap would load them one after another.
        const auto here = std::count_if(row->files.begin(), row->files.end(), isHere);  // asks for all at once
        // Zero covers an empty row, which has nothing to show. With three files and two here, 2 <
        // 3, and the row waits for the next call.
        if (here == 0 || here < std::ssize(row->files)) continue;
        addIcons(*row);
        showPage(*row);
    }
}

namespace {

constexpr size_t kPlaces = 4;  // in a row; more items take turns in them
constexpr float kRestingScale = 1.2f;

}  // namespace

void CLevelUpNewItem::addIcons(ItemRow& row) {
    for (const std::string& file : row.files) {
        auto* icon = make<cKivoIcon>();
        icon->showPicture(KivoUtility::getResourceFilePath(row.folder, file));
        // The x positions are 53, 125, 197 and 269; the fifth icon is back at 53, on top of the
        // first, as only one page is visible at a time.
        icon->setPosition(static_cast<float>(row.icons.size() % kPlaces) * 72 + 53, row.y);
        // Keeps icons of later pages out of sight until showPage() gives them a size.
        icon->setScale(0);
        m_panel->add(icon);
        row.icons.emplace_back(icon);
    }
}

// The first page pops up, icon by icon. From then on the pages take turns, each fading in and out.
void CLevelUpNewItem::showPage(ItemRow& row) {
    namespace act = engine::act;
    // Rounds up: six icons make (6 + 3) / 4 = 2 pages. Page 0 covers icons 0 to 3, page 1 covers 4
    // and 5, and page 2 wraps to the first again.
    const size_t pages = (row.icons.size() + kPlaces - 1) / kPlaces;
    const size_t first = row.page % pages * kPlaces, end = std::min(first + kPlaces, row.icons.size());
    // row.page keeps counting up and is never wrapped itself, so the pop-up happens once even when
    // the first page returns.
    const bool popsUp = row.page++ == 0;
    for (size_t i = first; i < end; ++i) {
        cKivoIcon& icon = *row.icons[i];
        engine::Action* coming = nullptr;
        if (popsUp) {
            // Icons start 0.3 seconds apart, overshoot to 1.6 and settle at 1.2.
            coming = act::sequence({act::delay(static_cast<float>(i) * 0.3f), act::scaleTo(0.2f, 1.6f),
                                    act::scaleTo(0.1f, kRestingScale)});
        } else {
            // Sets up both values, since an icon of a later page still has scale 0, and one shown
            // before has been faded out.
            icon.setOpacity(0);
            icon.setScale(kRestingScale);
            coming = act::fadeIn(1.5f);
        }
        // Only the last icon calls for the next page. In the pop-up it starts latest, so the
        // others have finished by then: the fourth ends after 0.9 + 0.3 + 1 + 1.5 = 3.7 seconds.
        const bool isLast = i + 1 == end;
        icon.run(act::sequence({coming, act::delay(1), act::fadeOut(1.5f),
                                isLast ? act::call({this, [this, &row] { showPage(row); }}) : nullptr}));
    }
}

static TourStop stop{"new items", [] { return openPopup(new CLevelUpNewItem, {.z = Z::screen}); }, 2};
