/*
 * Explains why something is locked, in one to three lines chosen by the type. The constructor
 * loads the window first and then writes the lines into its "sub_pop" element, with the value
 * turned into the name of a stand, a piece of furniture, a recipe or a job. The confirm button
 * closes the notice, and for a missing stand or recipe it first opens the place where that is had.
 */
#include "screens/dialogs/PopupLockNotice.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "map/GameScene.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/LowSheet.h"

namespace {

std::string standName(int kind) {
    // The nine kinds from kindVegetablesDisplay on take names 01 to 09, and the rest share name
    // 15. For example, kindVegetablesDisplay + 2 gives SCRIPT_FURNITURE_NAME_03.
    const bool isStand = kind >= kindVegetablesDisplay && kind < kindVegetablesDisplay + 9;
    return textOf(MakeStr("SCRIPT_FURNITURE_NAME_%02d", isStand ? kind - kindVegetablesDisplay + 1 : 15));
}

std::string neededName(int kind) {
    enum { kDoor = 0 };
    return textOf(kind == kDoor ? "SCRIPT_FURNITURE_NAME_11"
                  : kind == kindCounter ? "SCRIPT_FURNITURE_NAME_10" : "SCRIPT_FURNITURE_NAME_16");
}

std::string jobName(int job) {
    constexpr const char* kNames[] = {"JOB_UNDEFINED", "JOB_VEGETABLE", "JOB_GRAIN",  "JOB_BAKER",    "JOB_MEAT",
                                      "JOB_FOOD",      "JOB_AQUATIC",   "JOB_FREEZE", "JOB_INDUSTRIAL", "JOB_FRESH"};
    // A job outside 1 to 9 falls back to entry 0, which keeps the index within the ten names.
    return textOf(kNames[job > 0 && job <= 9 ? job : 0]);
}

}  // namespace

PopupLockNotice::PopupLockNotice(int type, int value) : m_type(type), m_value(value) {
    load("UI_Resources_Q/Xml/popup2.xml");
    // This must follow load, because addLine looks up "sub_pop", which exists only once the layout
    // has been built.
    setInfoText();
    lowerSheet(*this);
}

void PopupLockNotice::createControl(UIResource* r) {
    if (r->id == "sub_pop") createSprite("sub_pop");
    if (r->id == "btn_confirm") addButton(r, textOf("DESC_CONFIRM"), {this, &PopupLockNotice::onSelectYes});
}

void PopupLockNotice::addLine(const std::string& text, double height, float size) {
    Node* window = element("sub_pop");
    addText(window, text, part(0.5, height), {.size = size, .maxWidth = window ? window->size().width * 0.92f : 0});
}

// Heights are shares of the window, so a larger number stands higher. A type without a case adds
// no line.
void PopupLockNotice::setInfoText() {
    switch (m_type) {
        case kFurnitureLimit: return addLine(textOf("DESC_POPUP_LOCK01"), 0.55, 13);
        case 1:
            addLine(textOf("DESC_POPUP_LOCK10"), 0.65, 10);
            addLine(textOf("DESC_POPUP_LOCK11"), 0.6, 12);
            return addLine(textOf("DESC_POPUP_LOCK12"), 0.55, 12);
        case kClerkLimit: return addLine(textOf("DESC_POPUP_LOCK02"), 0.55, 13);
        case kNoRecipe:
            // One text goes into another: value 3 fetches DESC_DECOSHOP_TABLE03, and that name
            // fills the gap in DESC_POPUP_LOCK00.
            return addLine(textOf("DESC_POPUP_LOCK00", textOf(MakeStr("DESC_DECOSHOP_TABLE%02d", m_value))), 0.55, 13);
        case kNoStand:
            addLine(textOf("DESC_POPUP_LOCK07", standName(m_value)), 0.65, 12);
            addLine(textOf("DESC_POPUP_LOCK08"), 0.6, 12);
            return addLine(textOf("DESC_POPUP_LOCK09", standName(m_value)), 0.55, 12);
        case kNeededFurniture:
            addLine(textOf("DESC_POPUP_LOCK05", neededName(m_value)), 0.63, 14);
            return addLine(textOf("DESC_POPUP_LOCK13", neededName(m_value)), 0.57, 14);
        case 6: return addLine(textOf("DESC_POPUP_LOCK14"), 0.55, 13);
        case kCostumeLevel: return addLine(textOf("DESC_POPUP_LOCK16"), 0.55, 13);
        case kNoClerk:
            addLine(textOf("DESC_POPUP_LACK_CLERK", jobName(m_value)), 0.63, 11);
            return addLine(textOf("DESC_POPUP_PLEASE_HIRE_CLERK"), 0.57, 11);
    }
}

void PopupLockNotice::onSelectYes() {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (floor && m_type == kNoStand) {
        floor->setM_isRelocateMode(false);
        // The decoration part is set up only if the floor has none yet, and before interior mode
        // and the shop for the missing stand are opened.
        if (!floor->getM_gameDeco()) floor->initDeco();
        floor->openInteriorMode();
        floor->onStartDecoShop(m_value, 0);
    }
    if (floor && m_type == kNoRecipe) floor->onStartRecipe(false, 0, m_value, true);
    // Closing comes last, after m_type and m_value have been read. Without a floor it is the one
    // thing the button does.
    BackToGamePlay();
}

// The lambda runs during static initialisation and makes a stop for types 0 to 8, with a sample
// value for those that name something.
static const bool onTour = [] {
    for (const auto& [type, value] :
         {std::pair{0, 0}, {1, 0}, {2, 0}, {3, 3}, {4, 33}, {5, 52}, {6, 0}, {7, 0}, {8, 3}})
        new TourStop{MakeStr("locked %d", type), [type, value] { return openPopup(new PopupLockNotice(type, value)); }};
    return true;
}();
