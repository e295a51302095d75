/*
 * Shows one prize in a small popup: its name, its picture, and words for the amount or the count.
 * The kind is looked up first in a table of currencies, where the value is an amount, and
 * otherwise in the data managers, where the value is the number of one item. A prize found in
 * neither still opens the popup, with the general words and no picture.
 */
#include "screens/shop/LuckyBoxPrize.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Letters.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

enum Kind { kMaterial = 3, kGear = 8, kFurniture = 15 };

// `words` is the key of a text that takes the formatted amount, so it replaces the general words
// of a prize.
struct Money {
    int kind;
    const char *name, *words, *picture;
};
constexpr Money kMoney[] = {
    {1, "SCRIPT_STR_GOODS_1", "DESC_POPUP_POST_GET_01", "UI_Resources_Q/Image_Shop_Cash/shopgold_1"},
    {2, "SCRIPT_STR_GOODS_2", "DESC_POPUP_POST_GET_02", "UI_Resources_Q/Image_Shop_Cash/shopcash_1"},
    {7, "SCRIPT_STR_GOODS_5", "DESC_POPUP_POST_GET_17", "UI_Resources_Q/Image_Shop_Cash/shopap_1"},
    {12, "SCRIPT_STR_GOODS_7", "DESC_POPUP_POST_GET_17", "UI_Resources_Q/Image_World/ticket1"},
    {13, "SCRIPT_STR_GOODS_8", "DESC_POPUP_POST_GET_17", "UI_Resources_Q/Image_World/ticket2"},
    {24, "SCRIPT_STR_GOODS_6", "DESC_POPUP_POST_GET_17", "UI_Resources_Q/Image_Shop_Cash/shopsp_1"},
    {25, "SCRIPT_STR_GOODS_9", "DESC_POPUP_POST_GET_17", "UI_Resources_Q/Image_Common/icon_ticket4_1"},
    {99, "REAL_TICKET_01", "DESC_POPUP_POST_GET_17", "UI_Resources_Q/Image_Common/icon_ticket3"}};

// An empty `file` means that nothing was found. Materials keep the size of 80; gear and furniture
// ask for 90.
struct Thing {
    std::string name, folder, file;
    float size = 80;
};

// An unknown number falls through its `if` and ends at the empty result, just as an unknown kind
// does.
Thing thingOf(int kind, int id) {
    if (kind == kMaterial)
        if (const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(id))
            return {row->name, "/Icon_Resources/Rmtrl", row->image};
    if (kind == kGear)
        if (const _EquipmentData* row = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(id))
            return {textOf("EQUIPMENT_NAME", KivoUtility::getConvertGrade(row->rank), row->name,
                           MercenaryEquipmentDataManager::getEquipmentJobName(row->job)),
                    "/Icon_Resources/gear", row->image, 90};
    if (kind == kFurniture)
        if (const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(id))
            return {row->name, "/Icon_Resources/Furniture", MakeStr("FurnitureIcon%d.png", row->imageNum), 90};
    return {};
}

}  // namespace

void showPrize(int kind, int value, int count, const std::string& besides) {
    auto* popup = new CommonPopup(CommonPopup::kConfirm, CommonPopup::kSmall);
    const bool isAlone = besides.empty();          // else all has to move up for the small print
    // Small print takes room at the bottom, so the picture moves up and shrinks: a material of 80
    // is drawn at 62.4 when alone, and at 49.6 with small print.
    const float middle = isAlone ? 0.58f : 0.675f, smaller = isAlone ? 0.78f : 0.62f;
    // One piece needs no number, and furniture is never counted here: three of one piece of
    // furniture show the same words as one.
    const bool hasCount = count > 1 && (kind == kMaterial || kind == kGear);
    std::string name, words = hasCount ? textOf("LUCKYBOX_GET_STR_EA", count) : textOf("LUCKYBOX_GET_STR");
    // The currencies come first; only a kind that is not among them is searched for as an item.
    if (const Money* money = firstOf(kMoney, [kind](const Money& one) { return one.kind == kind; })) {
        name = textOf(money->name);
        words = textOf(money->words, KivoUtility::getPriceString(value));
        if (Sprite* picture = addPicture(popup, money->picture, part(0.5, middle)))
            KivoUtility::setSpriteRatioScale(picture, 80 * smaller);
    } else if (const Thing thing = thingOf(kind, value); !thing.file.empty()) {
        name = thing.name;
        const float size = thing.size * smaller;
        put(KivoUtility::createDownloadSprite(thing.folder, thing.file, {size, size}, {0.5f, 0.5f}), popup,
            part(0.5, middle));
    }
    const float widest = popup->size().width * 0.86f;
    addText(popup, capitalized(name), part(0.5, isAlone ? 0.8 : 0.835), {.size = 14, .maxWidth = widest});
    addText(popup, words, part(0.5, isAlone ? 0.385 : 0.505), {.size = 14, .maxWidth = widest});
    if (!isAlone) addText(popup, besides, part(0.5, 0.4), {.size = 10, .maxWidth = widest});
    openPopup(popup);
}

static const bool onTour = [] {
    // Each stop passes a count of 3, but only the material and the gear tell it. Kind and value
    // are copied into the stop, as the loop's own are gone when it runs.
    for (const auto& [name, kind, value] : {std::tuple{"gems", 2, 25},
                                            {"material", 3, 1},
                                            {"gear", 8, 53},
                                            {"furniture", 15, 22006},
                                            {"town ticket", 99, 1}})
        new TourStop{MakeStr("prize %s", name), [kind = kind, value = value]() -> Node* {
                         showPrize(kind, value, 3);
                         return findOnFloor<CommonPopup>(Tag::popup);
                     }};
    return true;
}();
