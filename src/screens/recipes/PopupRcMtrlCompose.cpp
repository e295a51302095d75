/*
 * One popup class with three faces, picked by the kind in the constructor, which loads a layout
 * for each and fills it. compose shows the two sources and offers to go on only if neither is
 * short; onSelectYes() then closes it and opens progress, and the press there sends the request.
 * question lists the recipes that use a material and closes at a touch. m_material is a reference
 * that is handed from compose to progress, so it must be an entry that outlives both.
 */
#include "screens/recipes/PopupRcMtrlCompose.h"

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/hud/GameSceneUI.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace act = engine::act;

namespace {

// kEnough and kShort colour the count of a source, kTooDear a price that the player cannot pay.
constexpr Color kEnough{6, 124, 0, 255}, kShort{237, 24, 49, 255}, kTooDear{233, 20, 20, 255};

// The layout counts its places in the id: "sp_check" and 1 give "sp_check1".
std::string numbered(const char* name, int place) { return name + std::to_string(place); }

// What is missing, at the price of the material shop.
Cost priceOf(const MaterialNeed& need) {
    // need.row must not be null. With 5 needed, 2 held and costType 1 at 100 gold, the cost is 3 *
    // 100 = 300 gold; int64_t widens the product before it can overflow.
    const bool isGold = need.row->costType == 1;
    return {isGold ? Currency::gold : Currency::cash,
            int64_t{need.needed - need.held} * (isGold ? need.row->gold : need.row->cash)};
}

}  // namespace

PopupRcMtrlCompose::PopupRcMtrlCompose(tRecipeComposeKind kind, const RecipeMtrlData& material)
    : m_kind(kind), m_material(material) {
    switch (kind) {
        case tRecipeComposeKind::compose: {
            load("UI_Resources/recipe_mix_popup.xml");
            addText(this, textOf("DESC_COMBINE_MENT_02"), part(0.5, 0.84),
                    {.size = 10, .maxWidth = size().width * 0.85f});
            for (int i = 0; i < 2; ++i) showSource(i);
            const bool canMake = !source(0).isShort() && !source(1).isShort();
            // Of the two elements just one shows: the button, or the plain sprite that stands for
            // it and has no press handler.
            if (Node* yes = element("btn_yes")) yes->setVisible(canMake);
            if (Node* unable = element("btn_yes_unable")) unable->setVisible(!canMake);
            break;
        }
        case tRecipeComposeKind::question:
            m_restoreHud = popupCount < 2;  // the mixing bowl may be open behind it
            load("UI_Resources/recipe_mix_popup_question.xml");
            addRecipes();
            break;
        case tRecipeComposeKind::progress:
            load("UI_Resources/recipe_mix_progress_popup.xml");
            startWork();
            break;
    }
}

bool PopupRcMtrlCompose::onTouchBegan(Touch&) {
    if (m_kind == tRecipeComposeKind::question) BackToGamePlay();
    return true;
}

// Places are 0 and 1; every other number also gives form2.
MaterialNeed PopupRcMtrlCompose::source(int place) const { return place == 0 ? m_material.form1 : m_material.form2; }

void PopupRcMtrlCompose::createControl(UIResource* r) {
    const int place = r->number();
    const auto explain = [this, place] {
        // Refers to the row that the MaterialNeed points to, not to the temporary itself, which
        // ends with this statement.
        openPopup(new PopupRcMtrlCompose(tRecipeComposeKind::question, *source(place).row));
    };
    switch (hashStr(r->name())) {
        case hashStr("btn_q"):
            // explain dereferences the row, so a source without one gets no button.
            if (source(place).row) makeButton(r, {this, explain}, this);
            break;
        case hashStr("btn_mtrl"): makeButton(r, {this, [this, place] { onSelectBuy(place); }}, this); break;
        case hashStr("sp_check"): createSprite(r->id.c_str(), false); break;
        case hashStr("btn_close"): makeButton(r, {this, &PopupRcMtrlCompose::BackToGamePlay}, this); break;
        case hashStr("btn_yes"): {
            const bool works = m_kind == tRecipeComposeKind::progress;
            addButton(r, textOf(works ? "SCRIPT_STR_CONFIRM" : "DESC_COMBINE_MENT_01"),
                      {this, &PopupRcMtrlCompose::onSelectYes}, 11);
            break;
        }
        case hashStr("btn_yes_unable"):
            addText(createSprite("btn_yes_unable"), textOf("DESC_COMBINE_MENT_01"), part(0.5, 0.55),
                    {.size = 11, .color = {255, 243, 220, 255}});
            break;
        case hashStr("sp_target"):
            if (Sprite* box = createSprite("sp_target"))
                put(MaterialNeed({m_material.mtrlNum, 1}).icon(box->size().width * 0.8f), box, part(0.5, 0.5));
            break;
        default:
            if (r->id.starts_with("sp_")) createSprite(r->id.c_str());
            break;
    }
}

void PopupRcMtrlCompose::showSource(int place) {
    const MaterialNeed need = source(place);
    Node* box = element(numbered("sp_source", place));
    if (!need.row || !box) return;
    put(need.icon(box->size().width * 0.8f), box, part(0.5, 0.56));
    addText(box, need.text(), part(0.5, 0.1), {.size = 9, .color = need.isShort() ? kShort : kEnough});
    // Either the check mark or the buy button shows, depending on need.isShort().
    if (Node* check = element(numbered("sp_check", place))) check->setVisible(!need.isShort());
    Node* buy = element(numbered("btn_mtrl", place));
    if (!buy) return;
    buy->setVisible(need.isShort());
    // Worked out even if nothing is short; the button is hidden then.
    const Cost cost = priceOf(need);
    TextLook look{.size = 8};
    if (!cost.canPay()) look.color = kTooDear;
    addCost(buy, cost, part(0.5, 0.55), look);
}

// Of which recipes it is a part: at most two.
void PopupRcMtrlCompose::addRecipes() {
    addText(this, textOf("DESC_COMBINE_MENT_03", m_material.name), part(0.5, 0.8),
            {.size = 10, .maxWidth = size().width * 0.85f});
    addText(this, textOf("DESC_COMBINE_MENT_04"), part(0.5, 0.71), {.size = 8, .maxWidth = size().width * 0.85f});
    // Two recipes stand at 0.3 and 0.7 of the width; a third would fall at 1.1, beyond the edge.
    double x = 0.3;
    for (const RecipeData* row : RecipeManager::getInstance()->getListByMtrlItem(m_material.mtrlNum)) {
        put(RecipeDPInfo(*row).icon(48), this, part(x, 0.5));
        addText(this, row->name, part(x, 0.22), {.size = 8, .maxWidth = 76});
        x += 0.4;
    }
}

void PopupRcMtrlCompose::startWork() {
    constexpr float kSeconds = 3;
    showClerk();
    // Hidden until finishWork(), so the request cannot be sent from here before the gauge is full.
    if (Node* yes = element("btn_yes")) yes->setVisible(false);
    auto* bar = element<Sprite>("sp_gauge");
    // Without a gauge nothing else would call finishWork(), and the button would stay hidden.
    if (!bar) return finishWork();
    const Point corner = bar->box().corner();
    // The plain sprite only gives the place: the timer is built from the same resource and put
    // with its own corner on that point.
    bar->setVisible(false);
    auto* gauge = make<engine::ProgressTimer>(uiutil::SpriteWithResource(resource("sp_gauge"), {0.5f, 0.5f}));
    gauge->setMidpoint({0, 0});
    gauge->setAnchor({0, 0});
    gauge->setPosition(corner);
    add(gauge, 1);
    gauge->run(act::sequence({act::gauge(kSeconds, 0, 100), act::call({this, &PopupRcMtrlCompose::finishWork})}));
}

// The first one of the shop, as he is dressed now.
void PopupRcMtrlCompose::showClerk() {
    constexpr int kStands = 0, kMirrored = -1;
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const GCharacterManager* people = floor ? floor->getM_charManager() : nullptr;
    const GCharacter* clerk = people ? people->GetClerkCharacter(0) : nullptr;
    // Without a floor, a clerk or his figure the popup simply shows nobody; the work goes on.
    if (!clerk || !clerk->getM_kivoCharacter()) return;
    // A new figure that takes over the clerk's sex and clothes, so the one on the floor is left as
    // it is.
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(clerk->getM_sex(), kStands, false);
    figure->setSetClothes(clerk->getM_kivoCharacter()->getClothesCore());
    figure->setAnimation(kStands, kMirrored, CkivoCharacter::kEndless, false, false);
    figure->setScale(1.6f);
    put(figure, this, part(0.34, 0.42), {0.5f, 0}, 2);
}

void PopupRcMtrlCompose::finishWork() {
    if (Node* yes = element("btn_yes")) yes->setVisible(true);
}

void PopupRcMtrlCompose::onSelectBuy(int place) {
    const MaterialNeed need = source(place);
    if (!need.row) return;
    const Cost cost = priceOf(need);
    // need and cost are locals worked out before the popup closes; nothing of it is read
    // afterwards.
    BackToGamePlay();
    if (!cost.canPay()) return offerMoney(cost.currency);
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->onBtnMtrlShop();
}

void PopupRcMtrlCompose::onSelectYes() {
    // m_kind and m_material are read after this call, so it must not destroy the popup at once.
    BackToGamePlay();
    if (m_kind == tRecipeComposeKind::compose)
        openPopup(new PopupRcMtrlCompose(tRecipeComposeKind::progress, m_material));
    else
        KivoSendDataRecipe::callRecipeMtrlCompose(m_material.mtrlNum);
}

namespace {

Node* show(tRecipeComposeKind kind) {
    constexpr int kDough = 6;
    const auto* material = RecipeMtrlManager::getInstance()->getItemByID(kDough);
    // A missing material gives null rather than a popup, since the constructor needs a reference.
    return material ? openPopup(new PopupRcMtrlCompose(kind, *material)) : nullptr;
}

const TourStop compose{"mixing bowl", [] { return show(tRecipeComposeKind::compose); }};
const TourStop question{"mixing bowl question", [] { return show(tRecipeComposeKind::question); }};
const TourStop progress{"mixing bowl at work", [] { return show(tRecipeComposeKind::progress); }};

}  // namespace
