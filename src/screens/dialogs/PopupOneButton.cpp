/*
 * Builds a notice from its type number and acts on its single button. A table gives the text key
 * for a type and tells whether the button leads to the title; textFor fills in numbers from the
 * state of the player, the map or the floor. The constructor picks the window picture and adds the
 * extra parts for earnings, licences and the gold key. On confirmation the table is asked again,
 * and the popup either leaves for the title or does what its type calls for and closes.
 */
#include "screens/dialogs/PopupOneButton.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "data/riders/RiderZoneDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "network/KivoSendData.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoGameData.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/TourStop.h"

namespace {

// Only the types that get their own treatment have names here. The others appear as plain numbers
// in the table below.
enum Type : unsigned {
    kShopLevel = 18, kHangers = 28, kDressingRooms = 29, kMachines = 31, kNextSize = 44, kFloor = 45, kEarnings = 47,
    kDisplayGame = 48, kExtension = 49, kSystemAlert = 65, kLicence = 67, kLastLicence = 69, kFunctionalFull = 83,
    kGoldKey = 84, kNextRider = 90,
};

constexpr Color kDark{57, 37, 12, 255}, kWine{119, 57, 72, 255}, kPink{155, 71, 93, 255};

struct Notice {
    unsigned type;
    const char* text;
    bool toTitle = false;  // the button leads to the title, else it only closes
};

// Searched by type and not by position, so gaps are allowed. System alerts and licences have no
// row: an alert takes its text from the floor, and a licence gets a fixed text in the constructor.
constexpr Notice kNotices[] = {
    {0, "STR_POPUP_ONE_TEXT_WING"},
    {1, "STR_POPUP_ONE_TEXT_FREE_WING_FAILED"},
    {2, "STR_POPUP_ONE_TEXT_SELL_CASH"},
    {3, "STR_POPUP_ONE_TEXT_CHARGE_GOLD_COMPLETE"},
    {4, "STR_POPUP_ONE_TEXT_CHARGE_AP_COMPLETE"},
    {5, "STR_POPUP_ONE_TEXT_SEWING_WORKING"},
    {6, "STR_POPUP_ONE_TEXT_AP_WARNING"},
    {7, "STR_POPUP_ONE_TEXT_AMOUNT_WARNING"},
    {8, "STR_POPUP_ONE_TEXT_SEWING_NO_CLERK"},
    {9, "STR_POPUP_ONE_TEXT_DECO_MUST_ONE_DOOR"},
    {10, "STR_POPUP_ONE_TEXT_LEVEL_LIMIT_2"},
    {11, "STR_POPUP_ONE_TEXT_LEVEL_LIMIT_3"},
    {12, "STR_POPUP_ONE_TEXT_LEVEL_LIMIT_4"},
    {13, "STR_POPUP_ONE_TEXT_LEVEL_LIMIT_5"},
    {14, "STR_POPUP_ONE_TEXT_RESOURCE_DOWNLOAD"},
    {15, "STR_POPUP_ONE_TEXT_NETWORK_ERROR", true},
    {16, "STR_POPUP_ONE_TEXT_DB_NULL_ERROR", true},
    {17, "STR_POPUP_ONE_TEXT_DB_INVALID_TYPE_ERROR", true},
    {kShopLevel, "STR_POPUP_ONE_TEXT_SHOP_EXTEND"},
    {19, "STR_POPUP_ONE_TEXT_DUP_LOGIN", true},
    {20, "STR_POPUP_ONE_TEXT_DUP_SEQ", true},
    {21, "STR_POPUP_ONE_TEXT_PURCHASE_ERR", true},
    {22, "STR_POPUP_ONE_TEXT_SERVER_WORKING", true},
    {kHangers, "SCRIPT_SHOPDECO_POPUP_FURNITURE1"},
    {kDressingRooms, "SCRIPT_SHOPDECO_POPUP_FURNITURE1"},
    {kMachines, "SCRIPT_SHOPDECO_POPUP_FURNITURE1"},
    {32, "STR_POPUP_ONE_TEXT_EMPLOYEE_CANT_CLERL"},
    {33, "STR_POPUP_ONE_TEXT_GIFT_CASH_SUCCESS"},
    {34, "STR_POPUP_ONE_TEXT_CHARGE_CASH_ERROR"},
    {35, "STR_POPUP_ONE_TEXT_CHARGE_CASH_SUCCESS"},
    {36, "STR_POPUP_ONE_TEXT_GIFT_CASH_ERROR"},
    {kNextSize, "SCRIPT_SHOPDECO_EXTEND1"},
    {kFloor, "SCRIPT_SHOPDECO_EXTEND5"},
    {46, "SCRIPT_SHOPDECO_EXTEND3"},
    {kEarnings, "STR_POPUP_ONE_TEXT_RETURN"},
    {kDisplayGame, "SCRIPT_COORDIGAME_STR01"},
    {kExtension, "SCRIPT_SHOPDECO_EXTEND2"},
    {50, "STR_POPUP_ONE_TEXT_MSG_ORDER_SUCCESS"},
    {53, "STR_POPUP_ONE_TEXT_CASH"},
    {56, "STR_POPUP_ONE_TEXT_SERVER_NOT_RES", true},
    {57, "SCRIPT_GAMESTART_STR19", true},
    {58, "STR_POPUP_ONE_TEXT_NOT_OPEN_INTERIORMODE"},
    {59, "SCRIPT_GAMESTART_STR19", true},
    {60, "SCRIPT_GAMESTART_STR20", true},
    {61, "STR_POPUP_ONE_TEXT_MTRL"},
    {63, "STR_POPUP_ONE_TEXT_SALES"},
    {64, "STR_POPUP_ONE_TEXT_TODAY_MTRL"},
    {66, "STR_POPUP_ONE_TEXT_PROMOTION_DATE"},
    {82, "STR_POPUP_ONE_TEXT_FSLOT_MAX"},
    {kFunctionalFull, "STR_POPUP_ONE_TEXT_FUNC_FURNITURE_MAX"},
    {kGoldKey, "STR_POPUP_ONE_TEXT_GOLD_KEY"},
    {89, "STR_POPUP_ONE_TEXT_MTRL_SHORTAGE"},
    {kNextRider, "SCRIPT_RIDER_STEP_SKIP"},
    {91, "STR_POPUP_ONE_TEXT_NO_EMPTY_STAND"},
};

// Gives null for a type without a row, which both callers that read the row check.
const Notice* noticeOf(unsigned type) {
    return firstOf(kNotices, [&](const Notice& n) { return n.type == type; });
}

// The size one level above the present one. In the shop the level is that of the focused floor,
// elsewhere that of the farm: at level 4 the size for level 5 is looked up.
int nextMapSize(const KivoGameData& player) {
    const int area = player.getM_mapArea();
    const int level = area == ShopExtendDataManager::kShop
                          ? player.getM_shopLevel(CIsometricMap::sharedMap()->m_focusedFloor)
                          : player.getM_farmLevel();
    return ShopExtendDataManager::getInstance()->getMapSizeByLevel(level + 1, 0, area);
}

// The level at which riders reach the zone after those that are open.
int nextZoneLevel(const KivoGameData& player) {
    // Stands in when no zone follows. With zone 2 opened last, zone 3 is looked up, and its unlock
    // level is used if there is a row for it.
    constexpr int kWithoutZone = 10;
    const RiderZoneData* zone =
        RiderZoneDataManager::getInstance()->getDataByZone(player.getRecentOpenDeliveryZone() + 1);
    return zone ? zone->unlockLevel : kWithoutZone;
}

std::string textFor(unsigned type) {
    const KivoGameData& player = *KivoGameData::sharedData();
    const GameScene* floor = KivoUtility::getGameScenePtr();
    // An alert has no row in the table, so it must be answered before the lookup. Without a floor
    // it goes on to the lookup and ends as an empty text.
    if (type == kSystemAlert && floor) return floor->systemAlert().title + "\n" + floor->systemAlert().text;
    const Notice* notice = noticeOf(type);
    if (!notice) return {};
    const int level = player.getM_level(), focus = CIsometricMap::sharedMap()->m_focusedFloor;
    switch (type) {
        case kShopLevel: return textOf(notice->text, level);
        // Here and in the next two cases the number is found in two steps: the limit at the
        // player's level is looked up first, and that limit is then turned into the number shown.
        case kHangers: return textOf(notice->text, player.getLevelHanger(player.getHangerLimit(level)));
        case kDressingRooms: return textOf(notice->text, player.getLevelDressRoom(player.getDressRoomLimit(level)));
        case kMachines: return textOf(notice->text, player.getLevelMachine(player.getMachineLimit(level)));
        // The text has two gaps, and the same size fills both.
        case kNextSize: return textOf(notice->text, nextMapSize(player), nextMapSize(player));
        // A focus of -1 is shown as floor 1; other values are shown as they are.
        case kFloor: return textOf(notice->text, focus == -1 ? 1 : focus);
        case kDisplayGame: return textOf(notice->text, player.getm_nDPGameLevel());
        case kExtension: return textOf(notice->text, player.getM_shopExtendLv());
        case kNextRider: return textOf(notice->text, nextZoneLevel(player));
        default: return textOf(notice->text);
    }
}

const char* captionOf(unsigned type) {
    if (type == kGoldKey) return "STR_POPUP_ONE_MYSTERYSHOP_GO";
    return type == kSystemAlert ? "SCRIPT_STR_CLOSE" : "SCRIPT_STR_CONFIRM";
}

}  // namespace

// True for 0 to 91 without the listed ranges and 80; both ends of a range count. So 26 has no
// window and 44 has one. pushPopupOneButton deals with 23, 25, 26 and 80 before it asks here.
bool PopupOneButton::hasWindow(unsigned type) {
    const auto within = [type](unsigned first, unsigned last) { return type >= first && type <= last; };
    return type <= 91 && !within(23, 27) && !within(37, 43) && !within(51, 52) && !within(54, 55) && !within(70, 72) &&
           type != 80;
}

PopupOneButton::PopupOneButton(unsigned type) : m_type(type) {
    // Leaves an empty popup with a null m_text, which setMainText allows for.
    if (!hasWindow(type)) return;
    constexpr int kZ = 440;
    // The taller picture is for types with more than a title and one text: earnings, the gold key
    // and licences 67 to 69.
    const bool isLong = type == kEarnings || type == kGoldKey || (type >= kLicence && type <= kLastLicence);
    auto* window = put(make<engine::NinePatch>(isLong ? "EN/UI_Resources_Q/Image_Popup/popup_2.png"
                                                      : "EN/UI_Resources_Q/Image_Popup/popup_low.png"),
                       this, part(0.5, 0.5), {0.5f, 0.5f}, kZ);
    // The gold key brings its own title and texts, so the common title and the main text are made
    // only in the other branch.
    if (type == kGoldKey) {
        addGoldKey(window);
    } else {
        // The gold key does not get here, so the dotted line is for earnings and licences.
        if (isLong) addPicture(window, "UI_Resources_Q/Image_Popup/dot_line_1", points(22.5, 84), {0, 0});
        addPicture(window, "UI_Resources_Q/Image_Popup/title_notice", part(0.5, 0.92));
        if (type == kEarnings) addEarnings(window);
        if (type >= kLicence && type <= kLastLicence)
            addText(window, textOf("STR_POPUP_ONE_TEXT_LIC_MAP"), part(0.5, 0.42), {.color = kWine, .box = {260, 70}});
        // The text sits higher for earnings, at 0.7, to leave room for the two rows of amounts
        // beneath it. The box is 88% of the window wide and is given no height.
        m_text = addText(window, textFor(type),
                         part(0.5, type == kEarnings                         ? 0.7
                                   : type == kNextSize || type == kNextRider ? 0.55
                                                                             : 0.6),
                         {.size = 13, .color = kDark, .box = {window->size().width * 0.88f, 0}});
    }
    // Added for both branches. The button stands a little higher in the tall window, at 0.22 of
    // its height instead of 0.185.
    addPictureButton(window, "UI_Resources_Q/Image_Common/btn_orange_4", textOf(captionOf(type)),
                     part(0.5, isLong ? 0.22 : 0.185), {this, &PopupOneButton::confirmed});
}

// What the shop earned while the application was in the background, and what came on top.
void PopupOneButton::addEarnings(Node* window) {
    const KivoGameData& player = *KivoGameData::sharedData();
    // One row for the earnings and one for the bonus, 22 points apart. Each shows gold first and
    // experience to the right of it, and an amount of zero still keeps its place.
    const struct {
        const char* text;
        float y;
        int gold, exp;
    } rows[] = {
        {"STR_POPOP_ONE_TEXT_BGOUND_1", 123, player.getM_BGoundGold(), player.getM_BGoundExp()},
        {"STR_POPOP_ONE_TEXT_BGOUND_2", 101, player.backgroundBonusGold, player.backgroundBonusExp},
    };
    const TextLook amount{.color = kWine, .anchor = {0, 0.5f}};
    for (const auto& row : rows) {
        addText(window, textOf(row.text), points(65, row.y), {.size = 14, .color = kPink, .anchor = {0, 0.5f}});
        addPicture(window, "Image_UI/phone/gold_s", points(160, row.y));
        addText(window, KivoUtility::getPriceString(row.gold), points(175, row.y), amount);
        addPicture(window, "Image_UI/phone/xp_s", points(230, row.y));
        addText(window, KivoUtility::getPriceString(row.exp), points(245, row.y), amount);
    }
}

void PopupOneButton::addGoldKey(Node* window) {
    addPicture(window, "UI_Resources/Image_Share_Sub/popup_title_09_mysterybox-hd", part(0.5, 1));
    addText(window, textOf("STR_POPUP_ONE_GOLD_KEY"), part(0.5, 0.8), {.color = {45, 185, 160, 255}, .onFoot = true});
    addText(window, textOf("STR_POPUP_ONE_TEXT_BUY_MBOX_ITME"), part(0.5, 0.68), {.color = {138, 103, 83, 255}});
    // Kept in m_text like the common text, so that setMainText works for the gold key too.
    m_text = addText(window, textFor(kGoldKey), part(0.5, 0.5),
                     {.color = {79, 0, 0, 255}, .box = {window->size().width * 0.88f, 0}});
}

void PopupOneButton::setMainText(const char* text) {
    // Does nothing if there is no label, as in a popup whose type has no window.
    if (text && m_text) m_text->setText(text);
}

void PopupOneButton::removePopupWindow() {
    // The popup is taken off the download callbacks before it closes, so that none stays
    // registered for it.
    KivoUtility::removeDownloadCallBack(this);
    BackToGamePlay();
}

void PopupOneButton::confirmed() {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    const Notice* notice = noticeOf(m_type);
    // Needs a floor to leave from. Without one, a notice that leads to the title simply closes
    // further down.
    if (notice && notice->toTitle && floor) {  // the change of scene removes the popup
        floor->deleteInfo();
        // Set before the change of scene, so that it already holds when the menu comes up.
        KivoGameData::sharedData()->setIsReturnMenuScene(true);
        return floor->gotoMenuScene();
    }
    if (m_type == kEarnings) KivoSendData::callHangerStackLoad();  // the money has come with the answer that told of it
    // m_type has one value, so at most one of these three steps is taken, and then the popup
    // closes. The alert is closed on the floor as well, because the floor holds its title and
    // text.
    if (m_type == kSystemAlert && floor) floor->closeSystemAlert();
    if (m_type == kFunctionalFull) KivoSendData::callGetFSlot();
    removePopupWindow();
}

// Each type has its stop.
static const bool onTour = [] {
    // Stops are made for types with a row, and for the alert and the first licence, which have
    // none. Licences 68 and 69 are left out, since they are built just like 67.
    for (unsigned type = 0; type <= 91; ++type)
        if (noticeOf(type) || type == kSystemAlert || type == kLicence)
            new TourStop{MakeStr("notice %02d", type), [type]() -> Node* {
                             // The alert must be on the floor before the popup is made, because
                             // the constructor reads its text from there.
                             if (type == kSystemAlert)
                                 KivoUtility::getGameScenePtr()->setEventSystemAlert("The town", "Fair on Sunday!", "",
                                                                                     0);
                             PopupManager::getInstance()->pushPopupOneButton(type);
                             // pushPopupOneButton returns nothing, so the new popup is looked up
                             // by its type.
                             return PopupManager::getInstance()->getOneButtonType(type);
                         }};
    return true;
}();
