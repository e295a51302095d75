// Food brings the pet on. The player sees how far before he pays for it.
#include <algorithm>

#include "commands/farm/KivoSendDataPet.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/dialogs/Offers.h"
#include "screens/farm/UIPetManagement.h"
#include "state/Cost.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/mercenary/PetNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Color kDark{50, 30, 14, 255}, kEnough{99, 74, 37, 255}, kAll{192, 0, 0, 255};

PetDataManager& pets() { return *PetDataManager::getInstance(); }

}  // namespace

// Builds the pictures, blank labels and buttons first; showMeal at the end gives them their
// values, and does so again after each change of the meal.
void UIPetManagement::createLevelupLayer() {
    const UserPetData* shown = pet();
    if (!shown) return;
    for (const char* id : {"box_feed", "line_feed", "big_gauge_bg"}) onPage(id);
    const auto bar = [this](const char* id) {  // it shortens towards the left
        Sprite* picture = onPage(id);
        if (!picture) return Gauge();
        // The box is read before the anchor moves. With the anchor in the corner and the position
        // set to that corner, the bar stays where the layout put it.
        const Rect box = picture->box();
        picture->setAnchor({0, 0});
        picture->setPosition(box.corner());
        return Gauge(picture);
    };
    m_mealExp = bar("big_gauge_spr");
    m_bigExp = bar("big_gauge_spy");
    const Node* back = element("big_gauge_bg");
    const auto write = [&](double x, double y, float size, Point anchor = {0, 0.5f}) {
        return addText(m_page, "", points(x, y), {.size = size, .color = kDark, .anchor = anchor, .z = 3});
    };
    const Point middle = back ? back->box().middle() : Point{};
    m_mealPercent = write(middle.x, middle.y, 9, {0.5f, 0.5f});
    m_nextLevel = write(330, 222, 15);
    m_missing = write(586, 222, 10, {1, 0.5f});

    // Drops the counts and label pointers that belonged to the former page. This is also how a
    // meal is cleared after feeding, since fed() leads here through show().
    m_foods = {};
    const auto foods = pets().getPetFoodItemList(shown->kind);
    // Foods beyond the fifth get no place. With fewer, the remaining places keep a null row, which
    // the loops below pass over.
    for (size_t i = 0; i < std::min(foods.size(), m_foods.size()); ++i) {
        Food& food = m_foods[i];
        food.row = foods[i];
        const int number = static_cast<int>(i);
        Sprite* box = onPage(MakeStr("food_bg_%d", number));
        const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(food.row->kind);
        // Without its material or its box a food keeps 0 owned, so its plus key can never raise
        // it.
        if (material && box) {
            const Size size{box->size().width * 0.75f, box->size().height * 0.75f};
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", material->image, size, {0.5f, 0.5f}), box,
                part(0.5, 0.65));
            food.owned = InventoryItemDataManager::getInstance()->getItemTotalCount(0, food.row->kind);
            food.count = addText(box, "", part(0.5, 0.2));
        }
        onPage(MakeStr("btn_min_%d", number), "", [this, i] { onBtnChange(i, -1); });
        onPage(MakeStr("btn_pls_%d", number), "", [this, i] { onBtnChange(i, 1); });
    }
    onPage("btn_feed", "", [this] { onBtnFeed(); });
    onPage("max_level", "PET_MAX_LEVEL", [this] { onBtnMaxLevel(); });
    Node* feed = element("btn_feed");
    addPicture(feed, "UI_Resources_Q/Image_Common/icon_gold_1", part(0.15, 0.55));
    m_price = addText(feed, "", part(0.5, 0.55), {.color = kDark});
    addText(feed, textOf("PET_FEED"), part(0.8, 0.55), {.color = kDark, .maxWidth = 50});
    showMeal();
}

// Three of a food worth 50 and one worth 200 make 350. Places without a row add nothing.
int UIPetManagement::mealExp() const {
    int sum = 0;
    for (const Food& food : m_foods) sum += food.row ? food.chosen * food.row->refValue : 0;
    return sum;
}

int UIPetManagement::mealGold() const {
    int sum = 0;
    for (const Food& food : m_foods) sum += food.row ? food.chosen * food.row->eatGold : 0;
    return sum;
}

void UIPetManagement::showMeal() {
    const UserPetData* shown = pet();
    if (!shown || !m_page) return;
    const int added = mealExp(), gold = mealGold();
    // The meal is added to what the pet has within its level, then each level takes its share. At
    // level 3 with 40 XP and a meal of 200, where level 3 needs 100 and level 4 needs 120, 240
    // becomes 140 and then 20 at level 5. If that needs 150, the page shows 13% and 130 XP
    // missing.
    int level = shown->level, exp = shown->exp + added;
    m_isFullGrown = false;
    const PetLvExpData* reached = nullptr;
    for (const PetLvExpData* row : pets().getExpDataListByGradeAndLevel(shown->grade, shown->level, shown->kind)) {
        // The rows must come in rising order of level: one that is passed over before its level is
        // sought is not looked at again.
        if (row->level != level) continue;
        reached = row;
        // A row that needs 0 marks the last level of the grade.
        m_isFullGrown = row->levelExp == 0;
        if (m_isFullGrown || exp < row->levelExp) break;
        exp -= row->levelExp;
        ++level;
    }
    // Must follow the loop, as canGrow reads m_isFullGrown to decide about the plus keys. It comes
    // before the return so that the counts are right even when no row was found.
    showChosen();
    if (!reached) return;
    // The loop may have counted one level past the last row, so the level is taken from the last
    // row that was reached.
    level = reached->level;
    const int needed = reached->levelExp;
    const double part = needed > 0 ? std::min(1., static_cast<double>(exp) / needed) : 1;
    const PetLvExpData* now = pets().getExpDataByGradeAndLevel(shown->grade, shown->level, shown->kind);
    m_mealExp.show(part, 1);
    if (m_mealExp.bar()) m_mealExp.bar()->setVisible(added > 0);
    if (now) m_bigExp.show(now->levelExp > 0 ? shown->exp : 1, std::max(1, now->levelExp));  // full at the last level
    // Once the meal reaches a higher level, the pet's present XP has no meaning on that level's
    // bar, and only the meal's bar is left.
    if (m_bigExp.bar()) m_bigExp.bar()->setVisible(level == shown->level);
    const int percent = static_cast<int>(100 * part);  // as beside the pet
    if (m_mealPercent)
        m_mealPercent->setText(added > 0 ? MakeStr("%d%%(+%d XP)", percent, added) : MakeStr("%d%%", percent));
    if (m_nextLevel) m_nextLevel->setText(MakeStr("Lv.%d", level));
    if (m_missing) m_missing->setText(textOf("TO_NEXT_LEVEL") + MakeStr(" %d XP", std::max(0, needed - exp)));
    if (m_price) m_price->setText(KivoUtility::getPriceString(gold));
    // This changes the look only; onBtnFeed itself turns away an empty meal.
    if (auto* feed = element<cUIButton>("btn_feed")) feed->setLooksOff(added <= 0);
}

void UIPetManagement::showChosen() {
    bool canAdd = false;
    for (int i = 0; i < static_cast<int>(m_foods.size()); ++i) {
        const Food& food = m_foods[static_cast<size_t>(i)];
        if (!food.row) continue;
        if (food.count) {
            food.count->setText(MakeStr("%d/%d", food.chosen, food.owned));
            // The colour changes once everything owned has been chosen, which includes 0 of 0.
            food.count->setTextColor(food.chosen < food.owned ? kEnough : kAll);
        }
        const bool canRise = canChange(food, 1);
        showSteps(element(MakeStr("btn_min_%d", i)), canChange(food, -1), element(MakeStr("btn_pls_%d", i)), canRise);
        canAdd = canAdd || canRise;
    }
    if (auto* fill = element<cUIButton>("max_level")) fill->setLooksOff(!canAdd);
}

// With 3 of 3 chosen, one more fails and one less passes. Taking away does not ask canGrow, or a
// meal that reaches the last level could not be made smaller again.
bool UIPetManagement::canChange(const Food& food, int by) const {
    const int chosen = food.chosen + by;
    return chosen >= 0 && chosen <= food.owned && (by < 0 || canGrow());
}

// Relies on the last showMeal for m_isFullGrown, so each change of the meal has to end there.
bool UIPetManagement::canGrow() const {
    const UserPetData* shown = pet();
    return shown && !m_isFullGrown && shown->level < pets().getMaxLevelByGrade(shown->grade);
}

void UIPetManagement::onBtnChange(size_t place, int by) {
    if (!canChange(m_foods[place], by)) return;
    m_foods[place].chosen += by;
    showMeal();
}

// The largest food first, as much as brings the pet to the last level of its grade.
void UIPetManagement::onBtnMaxLevel() {
    const UserPetData* shown = pet();
    if (!canGrow()) return;
    // The pet's XP within its level counts towards the total and is taken off.
    const int needed = pets().getExpGradeMaxLevel(shown->grade, shown->level, shown->kind) - shown->exp;
    // Earlier choices must go first, since mealExp sums them up in the loop.
    for (Food& food : m_foods) food.chosen = 0;
    // Goes from the last place to the first, which gives the largest food first as long as the
    // list rises in value.
    for (size_t i = m_foods.size(); i-- > 0;) {
        Food& food = m_foods[i];
        const int value = food.row ? food.row->refValue : 0, missing = needed - mealExp();
        // Rounded up, so that the last piece may go over: 250 missing at 100 each takes 3. If only
        // 2 are owned, 50 are left for the smaller foods.
        if (value > 0 && missing > 0) food.chosen = std::min(food.owned, (missing + value - 1) / value);
    }
    showMeal();
}

void UIPetManagement::onBtnFeed() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    std::vector<std::pair<int, int>> meal;
    for (const Food& food : m_foods)
        if (food.row && food.chosen > 0) meal.emplace_back(food.row->kind, food.chosen);
    // A locked network ends the tap silently, so that no second request goes out meanwhile.
    if (meal.empty() || !pet() || !floor || floor->isNetworkLocked()) return;
    const Cost price{Currency::gold, mealGold()};
    if (!price.canPay()) return offerMoney(price.currency, {this, [this] { BackToGamePlay(); }});
    // Neither the pet nor the counts change here. The page follows when PetFed arrives and fed()
    // runs.
    KivoSendDataPet::callPetExpUp(pet()->localIndex, meal, mealExp(), mealGold());
}

void UIPetManagement::fed(const PetFed& meal) {
    if (meal.isNewLevel) createUpgradeEffect();
    show();
}

void UIPetManagement::createUpgradeEffect() {
    constexpr int kSparkles = 1155;
    Node* stage = element("pet_dp");
    // While one effect plays, another is not started. The listener must therefore clear m_effect
    // at the end, or it would never play again.
    if (m_effect || !stage) return;
    m_effect = make<CkivoCharacter>();
    m_effect->readyToRender(0, kSparkles, false);
    m_effect->setAnimation(kSparkles, 1, 0, false, true);
    m_effect->setEndListener({this, [this](Node*) {
                                  remove(m_effect);
                                  m_effect = nullptr;
                                  changeDragonSoltState();
                              }});
    m_effect->setScale(1.5f);
    // It hangs on the screen and not on the page, so the show() that follows in fed() does not
    // remove it with the page.
    put(m_effect.get(), this, points(stage->box().x + 25, stage->box().y + 5), {0, 0}, 2);
}
