/*
 * Loads the table of materials and answers lookups by number, by kind and by whether a row can be
 * searched for or has its own icon. The lists hold pointers to rows that pass a test, and the same
 * icon test serves both the search and the inventory. Icons go through one file check, made either
 * for the whole table at once or for a single material as its sprite is built, and a sprite that
 * cannot be had is replaced by a stock picture.
 */
#include "data/recipes/RecipeMtrlManager.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoSprite.h"

namespace {

using D = RecipeMtrlData;

constexpr const char* kIcons = "/Icon_Resources/Rmtrl";

// Needs two member pointers because number and quantity lie one step inside the row, in form1 or
// form2. They are captured by value, since the column uses them after this call has returned. With
// "7" under mtrlForm1 and "20" under mtrlForm1_num, form1 becomes {7, 20}.
Column<D> form(const char* name, RecipeMtrl D::*source, int RecipeMtrl::*field) {
    return {name, [source, field](D& row, const char* text) { cells::read(text, row.*source.*field); }};
}

}  // namespace

RecipeMtrlManager::RecipeMtrlManager()
    : TableStore("recipe_mtrl.plist", {{"mtrlNum", &D::mtrlNum},
                                       {"mtrlName", &D::name},
                                       {"kind", &D::kind},
                                       {"mtrlImage", &D::image},
                                       {"explain", &D::explain},
                                       {"parts", &D::parts},
                                       {"get_place", &D::getPlace},
                                       {"order_group", &D::orderGroup},
                                       {"category", &D::category},
                                       {"sort_num", &D::sortNum},
                                       {"mtrlCostType", &D::costType},
                                       {"mtrlGold", &D::gold},
                                       {"mtrlCash", &D::cash},
                                       {"sell_cost", &D::sellCost},
                                       {"trade_min_cost", &D::tradeMinCost},
                                       {"trade_max_cost", &D::tradeMaxCost},
                                       {"Dungeon_group", &D::dungeonGroup},
                                       {"mtrlType", &D::type},
                                       form("mtrlForm1", &D::form1, &RecipeMtrl::no),
                                       form("mtrlForm1_num", &D::form1, &RecipeMtrl::quantity),
                                       form("mtrlForm2", &D::form2, &RecipeMtrl::no),
                                       form("mtrlForm2_num", &D::form2, &RecipeMtrl::quantity),
                                       {"action_ANI", &D::actions}}) {}

RecipeMtrlManager* RecipeMtrlManager::getInstance() {
    static auto* const instance = new RecipeMtrlManager;
    return instance;
}

const RecipeMtrlData* RecipeMtrlManager::getItemByID(int material) const {
    const D* row = find(&D::mtrlNum, material);
    // Number 0 passes silently as no material, while another unknown number, -1 included, is
    // logged. Both give null, so callers must test the result.
    if (!row && material != 0) KIVOLOG("%d번 재료데이터가 없습니다.", material);
    return row;
}

std::vector<const RecipeMtrlData*> RecipeMtrlManager::getListByKind(int kind) const {
    return findAllIf([=](const D& row) { return kind == -1 || row.kind == kind; });
}

std::vector<const RecipeMtrlData*> RecipeMtrlManager::getListForSearch() const {
    return findAllIf([](const D& row) {
        // A 0 at either end of the price range is enough to drop the row: 0 to 500 is out, and so
        // is 500 to 0. The default of -1 does not count as 0 and passes.
        return row.tradeMinCost != 0 && row.tradeMaxCost != 0 && row.orderGroup != 0 && row.hasIcon() &&
               (row.kind == 2 || row.kind == 3);
    });
}

std::vector<const RecipeMtrlData*> RecipeMtrlManager::getInventoryItemList() const {
    // Compares the image name alone, so a row is listed even if its picture is not on the device
    // yet.
    return findAllIf(&D::hasIcon);
}

const char* RecipeMtrlManager::getDifficultyString(int difficulty) {
    constexpr const char* kNames[] = {"NONE", "EASY", "NORMAL", "HARD", "HELL"};
    // The range is tested before the array is read, so 0, -1 or 5 give "NONE" and 3 gives "HARD".
    return difficulty >= 1 && difficulty <= 4 ? kNames[difficulty] : kNames[0];
}

Sprite* RecipeMtrlManager::createIcon(int material) const {
    const D* row = getItemByID(material);
    // The row is tested first because an unknown material has no image name to check. A failed
    // file check and a failed sprite both fall through to the vegetable below.
    if (row && KivoUtility::isExistResourceFile(kIcons, row->image, false, {}))
        if (Sprite* icon = KivoUtility::initKivoSpriteDown(KivoUtility::getResourceFilePath(kIcons, row->image)))
            return icon;
    return KivoUtility::spriteWithFile("UI_Resources_Q/Image_Dummy/mtrl_vegetable01");
}

void RecipeMtrlManager::LoadMtrlImage() const {
    // The answer is dropped on purpose: the call is made for what it does about a missing file,
    // with the same arguments as in createIcon.
    for (const D& row : all()) KivoUtility::isExistResourceFile(kIcons, row.image, false, {});
}
