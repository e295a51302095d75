/*
 * Puts goods on a stand, draws them by how much is left, and makes room again once the takings are
 * collected. A tap leads to callRecipeDisplay, which marks the stand busy and runs a gauge; when
 * that is full the server is asked, and refuseRecipeDisplay undoes it all if the answer is no. The
 * pictures follow m_state, so the state has to be set before updateRecipeSprite is called. After
 * loading, initStandState must come before initViewStandState.
 */
#include "map/furniture/FurnitureFuncStand.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoSprite.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "engine/Widget.h"
#include "map/CStateBalloon.h"
#include "map/FloorCalls.h"
#include "map/FloorNews.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "ui/KivoUtilityUi.h"
#include "ui/dialogs/Notices.h"

namespace act = engine::act;

using shopfloor::takeOff;

namespace {

constexpr int kPutOnSound = 6;
constexpr int kRecipeBalloon = 12;  // offers the recipe that the player chose to put on stands
constexpr const char *kCareFolder = "UI_Resources_Q/Image_Care/", *kGoodsFolder = "/Icon_Resources/Stand";

std::string pictureOf(const FurnitureFuncStand& stand, const RecipeData& recipe) {
    // Sub kind 2 and partsNum 31 give dp_recipe_2_31.png, so recipes with the same partsNum share
    // a picture.
    return MakeStr("dp_recipe_%d_%d.png", stand.getSubKind(), recipe.partsNum);
}

}  // namespace

// A download that is still running would otherwise call back into a stand that is gone.
FurnitureFuncStand::~FurnitureFuncStand() { KivoUtility::removeDownloadCallBack(this); }

// --- A tap

void FurnitureFuncStand::selectFurniture() {
    if (isVisiting()) return;
    // An offered recipe counts as handled even if the stand took none of it, and then no
    // GoodsWanted is told.
    if (m_state == SaleState::empty && !offerChosenRecipe()) news::tell(GoodsWanted{*this});
    if (m_state == SaleState::selling) news::tell(SaleTapped{*this});
}

// The player chose a recipe for his stands: one tap fills each of them, as far as the goods go.
bool FurnitureFuncStand::offerChosenRecipe() {
    CIconFurnitureStandMng& icons = *CIconFurnitureStandMng::sharedMng();
    PlayerNotes& player = *PlayerNotes::sharedData();
    const auto [recipe, amount] = player.getM_dpRecipe();
    const CStateBalloon* balloon = icons.getIconWait(m_objectID);
    if (recipe == -1 || !balloon || balloon->m_kind != kRecipeBalloon) return false;
    // With 50 chosen and room for 30, this stand gets 30 and 20 stay for the next one, whose tap
    // uses them up and turns the remaining offers back into waiting icons.
    const int count = std::min(m_item ? m_item->displayCapacity : 0, amount);
    // This removes the stand's waiting icon, so balloon must not be used after it.
    callRecipeDisplay(recipe, RecipeInven::getInstance()->getMyMaximumLevelById(recipe), count, false);
    if (m_state != SaleState::busy) return true;  // it takes none, and the rest waits for another stand
    if (amount - count < 1) {
        icons.convertRecipeToWait();
    } else {
        player.setM_dpRecipe(recipe, amount - count);
        icons.updateRecipeCnt();
    }
    return true;
}

// --- Goods are put on it

void FurnitureFuncStand::callRecipeDisplay(int recipe, int level, int count, bool tutorial) {
    if (m_key == -1) {  // the server does not know this stand yet, so it could not keep the goods
        engine::showMessageBox("DBKEY ERROR.", "Error");
        return;
    }
    level = std::max(1, level);  // goods from the market may be of a recipe that he has yet to learn
    // Busy keeps further taps from doing anything, and tells offerChosenRecipe that the goods were
    // taken.
    m_state = SaleState::busy;
    m_recipeId = recipe;
    m_count = count;
    CIconFurnitureStandMng::sharedMng()->removeIconWait(m_objectID);
    playSound(kPutOnSound);
    CFurnitureMng::sharedMng()->inputDpRecipeAni(this, RecipeManager::getInstance()->getItemByID(recipe));
    // The values are captured by copy because the request is sent only when the gauge is full,
    // long after this call has returned.
    showFillingGauge({this, [=, this] { server::putOnSale(*this, recipe, level, count, tutorial); }});
}

void FurnitureFuncStand::refuseRecipeDisplay() {
    // A refusal that arrives in another state must not clear goods that are already selling.
    if (m_state != SaleState::busy) return;
    clearGoods();
    updateRecipeSprite();
}

void FurnitureFuncStand::showFillingGauge(Callback<> filled) {
    constexpr float kSeconds = 2.5f;
    Sprite* gauge = m_sprite ? KivoUtility::initSprite("gauge_put_bg", kCareFolder) : nullptr;
    // The request to the server must go out even when there is nothing to draw the gauge on.
    if (!gauge) return filled();
    // The gauge is a child of the stand's sprite, so the inverse scale keeps its own size: on a
    // sprite at 0.5 it gets 2, and the gap of 3 * 2 = 6 shows as 3.
    const float scale = 1 / m_sprite->scale();
    gauge->setPosition(m_sprite->size().width / 2, m_sprite->size().height + 3 * scale);
    gauge->setScale(scale);
    m_sprite->add(gauge);
    auto* bar = make<engine::ProgressTimer>(KivoUtility::initSprite("gauge_put_y", kCareFolder));
    bar->setMidpoint({0, 0});
    bar->setAnchor({0, 0});
    gauge->add(bar);
    bar->run(act::gauge(kSeconds, 1, 100));
    // The delay equals the bar's running time, so the request follows the full bar.
    gauge->run(act::sequence({act::delay(kSeconds), act::call({this, filled}), act::removeSelf()}));
}

// --- The sale

void FurnitureFuncStand::initStandState() {
    if (m_isAccessible || isVisiting()) deriveState();
}

void FurnitureFuncStand::initViewStandState() {
    if (isVisiting() || !m_isAccessible) return;
    if (m_state == SaleState::empty) CIconFurnitureStandMng::sharedMng()->createIconWait(this);
    if (m_state == SaleState::soldOut) hasSoldOut();
    showRecipeSprite();
}

// The golden bubble pays at once.
void FurnitureFuncStand::hasSoldOut() { CIconFurnitureStandMng::sharedMng()->createIconCollectStand(this, 0, 0, true); }

void FurnitureFuncStand::completeCollectingProgress(Node* bubble) {
    if (!bubble) return;
    // removeRecipeSprite shows the waiting icon only if the state is already empty, so the goods
    // have to be cleared before this call.
    CIconFurnitureStandMng::sharedMng()->removeIconFurnitureStand(this);
    removeRecipeSprite();
}

// Before the first quests nothing sells by itself.
int FurnitureFuncStand::getRemainCntBySimulation() const {
    constexpr int kFirstLevel = 4, kMainLine = 1;
    const QuestBook& quests = *QuestBook::getInstance();
    // All three conditions must hold. Otherwise the stored remainder is returned and time takes
    // nothing off it.
    const bool sells = !quests.IsOnTutorial(-1, -1) && PlayerMoney::sharedData()->getM_level() >= kFirstLevel &&
                       quests.get_cur_quest(kMainLine);
    return sells ? FurnitureSelling::getRemainCntBySimulation() : m_remaining;
}

// --- What lies on it

FurnitureFuncStand::Fill FurnitureFuncStand::fill() const {
    if (m_state == SaleState::soldOut) return kEmpty;
    if (m_state != SaleState::selling) return kNothing;
    if (isVisiting()) return kFull;
    // Both figures must be above half for a full picture. Of 30 goods half is 15, so 16 left looks
    // full and 15 looks half full.
    const int left = getRemainCntBySimulation(), half = m_count / 2;
    return left < 0 ? kNothing : half < left && half < m_remaining ? kFull : kHalf;
}

void FurnitureFuncStand::updateRecipeSprite() {
    if (m_state == SaleState::unset || m_state == SaleState::empty) return removeRecipeSprite();
    // drawGoods does nothing while a picture is there, so the old one has to go first.
    dropGoods();
    initRecipeSprite();
}

void FurnitureFuncStand::initRecipeSprite() {
    const RecipeData* recipe = fill() == kNothing ? nullptr : RecipeManager::getInstance()->getItemByID(m_recipeId);
    if (!recipe) return;
    const std::string file = pictureOf(*this, *recipe);
    // The fill is worked out anew when drawing, because a download may end after some of the goods
    // were sold.
    const auto draw = [this, file] { drawGoods(file, fill()); };
    if (KivoUtility::isExistResourceFile(kGoodsFolder, file, false, {this, draw})) draw();
}

void FurnitureFuncStand::showRecipeSpriteSync(const RecipeData* recipe) {
    dropGoods();
    const std::string file = recipe ? pictureOf(*this, *recipe) : std::string();
    // No callback is passed, so a picture that is not on the device yet is simply not shown.
    if (recipe && KivoUtility::isExistResourceFile(kGoodsFolder, file, false, {})) drawGoods(file, kFull);
}

void FurnitureFuncStand::drawGoods(const std::string& file, Fill fill) {
    constexpr int kFills = 3;
    // kNothing is -1 and must be turned away before fill serves as an index. The other values
    // match the order of the three frames in the picture.
    if (fill == kNothing || !m_sprite || m_goods) return;
    const std::string path = KivoUtility::getResourceFilePath(kGoodsFolder, file);
    const auto frames = engine::cut(KivoUtility::initTextureDown(path), kFills, 1);
    if (frames.empty()) return;
    m_goods = make<Sprite>(frames[static_cast<size_t>(fill)]);
    m_goods->setAnchor({0.5f, 0});
    m_goods->setPosition(m_sprite->size().width / 2, 0);
    m_goods->setFlipX(m_flipX);
    m_sprite->add(m_goods, 1);
}

void FurnitureFuncStand::dropGoods() {
    // Without this a late download would draw goods on a stand that has been cleared.
    KivoUtility::removeDownloadCallBack(this);
    takeOff(m_goods);
}

void FurnitureFuncStand::removeRecipeSprite() {
    dropGoods();
    if (m_state == SaleState::empty && !isVisiting()) CIconFurnitureStandMng::sharedMng()->createIconWait(this);
}

void FurnitureFuncStand::hideRecipeSprite() {
    if (m_goods) m_goods->setVisible(false);
}

void FurnitureFuncStand::rotateByDirectionValue() {
    FurnitureSelling::rotateByDirectionValue();
    if (m_goods) m_goods->setFlipX(m_flipX);
    // The bonus has a picture of its own for the flipped side, so it is loaded again and not just
    // mirrored.
    showBuffItemSprite();
}

// --- Its bonus

void FurnitureFuncStand::showBuffItemSprite() {
    if (m_buffEnd.empty() || m_buffEnd == "0" || !m_sprite ||
        !StandBuffDataManager::getInstance()->getItemByID(m_buffItem))
        return;
    // Repeated calls replace the picture, so they do not pile up.
    removeBuffItemSprite();
    m_buff = KivoUtility::initKivoSprite(MakeStr(m_flipX ? "buff_kind%d_%dA" : "buff_kind%d_%d", m_kind, m_buffItem),
                                         "UI_Resources/Image_Share_Sub/");
    if (!m_buff) return;
    m_buff->setAnchor({0, 0});
    m_buff->setFlipX(m_flipX);
    m_sprite->add(m_buff, 2);
}

void FurnitureFuncStand::removeBuffItemSprite() { takeOff(m_buff); }

void FurnitureFuncStand::startAnimationBuff() {
    takeOff(m_burst);
    const auto frames = engine::cut(KivoUtility::initTexture("UI_Resources/Image_UI_Share/bonusUP.png"), 5, 5);
    if (frames.empty() || !m_sprite) return;
    m_burst = make<Sprite>(frames.front());
    m_burst->setPosition(m_sprite->size().width / 2 * m_sprite->scale(), 46);
    m_sprite->add(m_burst, 100);
    // The first frame stands for half a second, then 25 frames of 0.05 s play for 1.25 s. takeOff
    // also removes a burst that is still running when the next one starts.
    m_burst->run(act::sequence({act::delay(0.5f), act::animate(make<engine::Animation>(frames, 0.05f)),
                                act::call({this, [this] { takeOff(m_burst); }})}));
}
