/*
 * Shows the batch in a machine, with its amount, experience and time left, and offers to finish it
 * for cash, spend tickets, discard it or start the recipe from the floor. The constructor finds
 * the recipe by the id and level in the machine and works out m_price before load(), since
 * createControl() prints it. A countdown then feeds timeTick(), except during the tutorial, when
 * no price is worked out and the time stands still. Without a machine or recipe only the close
 * button is built.
 */
#include "screens/recipes/PopupRecipeCreateState.h"

#include "commands/recipes/KivoSendDataStand.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/decoration/PopupDPItemCBC.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/PopupQuickTime.h"
#include "screens/recipes/RecipeYield.h"
#include "screens/recipes/RunningWork.h"
#include "state/items/LaboratoryManager.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kSoft{116, 93, 67, 255}, kDark{67, 53, 33, 255};

bool isTaught() { return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate); }

// The batch as it will be taken, with what the laboratory adds to it.
RecipeYield::Figure goodsOf(const CFurnitureMake& machine, const RecipeData& recipe) {
    const int count = machine.getMakeCnt();
    // The kind of place decides which research counts, that for factories or that for machines.
    const float rate = LaboratoryManager::getInstance()->getBuffRate(
        isFactoryPlace(machine.getM_type(), machine.getKind()) ? ResearchData::kFactoryCount
                                                               : ResearchData::kMachineCount);
    // rate is a percentage, and fractions are dropped: 12 with a rate of 10 gives 1.2 + 12, so 13.
    const auto all = static_cast<int64_t>(static_cast<float>(count) * rate / 100 + static_cast<float>(count));
    // Without a rate the count is passed on as it is, but still marked as boosted if it is above
    // the recipe's sellingQuantity.
    return {rate > 0 ? all : count, rate > 0 || count > recipe.sellingQuantity};
}

int64_t expOf(const CFurnitureMake& machine, const RecipeData& recipe) {
    return RecipeYield(RecipeDPInfo(recipe), {.machine = &machine, .kind = recipe.kind}).exp.value;
}

}  // namespace

PopupRecipeCreateState::PopupRecipeCreateState(CFurnitureMake* machine)
    : m_machine(machine),
      m_recipe(machine ? RecipeManager::getInstance()->getItemByIdAndLv(machine->getRcpId(), machine->getRcpLv())
                       : nullptr) {
    if (m_recipe && !isTaught())  // the first time is free
        m_price = finishPrice(m_recipe->finishCash, m_recipe->finishAddCash, RunningWork(machine).secondsLeft());
    load("UI_Resources_Q/Xml/recipe_create_state.xml");
    if (!m_recipe) return;
    // During the tutorial the label shows the full making time and nothing counts down.
    if (!isTaught())
        m_countdown.run(this, RunningWork(machine).end, &PopupRecipeCreateState::timeTick);
    else if (m_timer)
        m_timer->setText(timerText(m_recipe->makingTime));
    // initGuideTutorial() looks up "btn_cash", so it has to run after load().
    once(0, {this, &PopupRecipeCreateState::initGuideTutorial});
}

void PopupRecipeCreateState::createControl(UIResource* r) {
    // Made before the test below, so that the popup can be closed even without a recipe.
    if (r->id == "btn_x") makeButton(r, {this, &PopupRecipeCreateState::BackToGamePlay}, this);
    if (!m_recipe || !m_machine) return;
    const auto button = [&](void (PopupRecipeCreateState::*pressed)(), const char* text) {
        addButton(r, textOf(text), {this, pressed}, 10);
    };
    const auto box = [&](const std::string& text, const TextLook& look) {
        return addText(createSprite(r->id.c_str()), text, part(0.58, 0.5), look);
    };
    switch (hashStr(r->id.c_str())) {
        // Already made above; without this case the default would add a sprite for it too.
        case hashStr("btn_x"): break;
        case hashStr("btn_book"):
            button(&PopupRecipeCreateState::onBtnQuickGo, "POPUP_RECIEP_CREATE_QUICK_MAKE_02");
            break;
        case hashStr("btn_time"):
            button(&PopupRecipeCreateState::onBtnTime, "POPUP_RECIEP_CREATE_QUICK_MAKE_05");
            break;
        case hashStr("btn_discard"):
            button(&PopupRecipeCreateState::onBtnDiscard, "POPUP_RECIEP_CREATE_QUICK_MAKE_01");
            break;
        case hashStr("btn_cash"):
            if (Node* made = makeButton(r, {this, &PopupRecipeCreateState::onBtnCash}, this)) {
                addText(made, KivoUtility::getPriceString(m_price), part(0.27, 0.55),
                        {.size = 12, .anchor = {0, 0.5f}});
                addText(made, textOf("EN_MENT_FIX_WORK_001"), part(0.66, 0.55), {.size = 10, .maxWidth = 75});
            }
            break;
        case hashStr("icon_cash"):
            // Hangs on the cash button, so "btn_cash" has to come earlier in the layout; otherwise
            // there is no icon.
            if (Node* made = element("btn_cash"))
                addPicture(made, "UI_Resources_Q/Image_Common/icon_cash.png", part(0.16, 0.55));
            break;
        case hashStr("sp_name"):
            if (Sprite* plate = createSprite("sp_name")) {
                addText(plate, m_recipe->name, part(0.5, 0.3),
                        {.size = 15, .color = kSoft, .maxWidth = plate->size().width * 0.95f});
                addText(plate, MakeStr("Lv.%d", m_machine->getRcpLv()), part(0.032, 0.779),
                        {.size = 13, .color = kSoft, .anchor = {0, 0.5f}});
            }
            break;
        case hashStr("sp_icon"):
            if (Sprite* frame = createSprite("sp_icon")) {
                Node* icon = KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", m_recipe->imageName,
                                                               frame->size(), {0.5f, 0.5f});
                icon->setPosition(frame->size().width / 2, frame->size().height / 2);
                frame->add(icon);
            }
            break;
        case hashStr("sp_count"): {
            const auto goods = goodsOf(*m_machine, *m_recipe);
            const TextLook look{.size = 14, .color = {72, 42, 18, 255}};
            box(std::to_string(goods.value), goods.isBoosted ? boosted(look) : look);
            break;
        }
        case hashStr("sp_exp"):
            box(KivoUtility::getPriceString(expOf(*m_machine, *m_recipe)), {.size = 14, .color = kDark});
            break;
        // Starts empty: timeTick() fills it, or the constructor during the tutorial.
        case hashStr("sp_timer"): m_timer = box("", {.size = 13, .color = kDark}); break;
        default: createSprite(r->id.c_str()); break;
    }
}

void PopupRecipeCreateState::timeTick(int64_t left) {
    // The popup stays open at the end: the label changes to the finished text and hideShortcuts()
    // is called with the popup.
    if (m_timer) m_timer->setText(left > 0 ? timerText(left) : textOf("SCRIPT_MAKE_FINISH"));
    if (left <= 0) hideShortcuts(*this);
}

void PopupRecipeCreateState::onBtnCash() {
    // m_price was worked out once, at opening, so the button, this test and the next popup use the
    // same figure.
    if (!Cost{Currency::cash, m_price}.canPay())
        return offerMoney(Currency::cash, {this, &PopupRecipeCreateState::BackToGamePlay});
    PopupDPItemCBC::open(POPUP_DPITEM_TYPE::quickMake, m_price, m_recipe);
    BackToGamePlay();
}

void PopupRecipeCreateState::onBtnTime() {
    // open() returns false without usable tickets; this popup then stays.
    if (PopupQuickTime::open()) BackToGamePlay();
}

void PopupRecipeCreateState::onBtnDiscard() {
    // Nothing is sent yet: the request waits in the callback given to ask().
    ask(textOf("POPUP_RECIEP_CREATE_QUICK_MAKE_03"), {this, &PopupRecipeCreateState::onBtnDiscardRecipe});
}

void PopupRecipeCreateState::onBtnDiscardRecipe() {
    // Tested again here, since the batch may have ended while the question was open.
    if (m_machine && RunningWork(m_machine).isRunning())  // finished goods are not thrown away
        KivoSendDataStand::callRecipeCreateDiscard(m_machine->getKeyForDB(), m_machine->getM_objectID());
    BackToGamePlay();
}

void PopupRecipeCreateState::onBtnQuickGo() {
    // m_recipe is read after this call, so the popup must still exist then.
    BackToGamePlay();
    if (GameScene* floor = KivoUtility::getGameScenePtr(); floor && m_recipe)
        floor->onStartRecipe(true, m_recipe->recipeNum, 0, false);
}

namespace {

Node* openFor(int64_t secondsLeft) {
    constexpr int kOven = 13;
    auto* oven = dynamic_cast<CFurnitureMake*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kOven));
    if (!oven) return nullptr;
    // This writes to the oven that the furniture manager returned, not to a copy, so its former
    // batch is replaced.
    oven->setRcpId(501);
    oven->setRcpLv(1);
    oven->setMakeCnt(12);
    // The end lies secondsLeft after the present: 0 gives a batch that ends now, 5000 one still at
    // work.
    oven->setTimeForDB(PlayerClock::sharedData()->get_totalsecond() + secondsLeft);
    return openPopup(new PopupRecipeCreateState(oven));
}

TourStop atWork{"machine at work", [] { return openFor(5000); }};
TourStop ready{"machine that is ready", [] { return openFor(0); }};

}  // namespace

void PopupRecipeCreateState::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    // The step gets its target, the box of the cash button and what a press does, before resume()
    // is called.
    tutorial->setObject(GuideTutorial::RecipeCreateStep::hurry,
                        {GuideTutorial::boxOf(element("btn_cash")), {this, &PopupRecipeCreateState::onBtnCash}});
    tutorial->resume();
}
