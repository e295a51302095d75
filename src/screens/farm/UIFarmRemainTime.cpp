/*
 * Shows how long a piece on the farm still grows, with a gauge, the expected yield and a button
 * that harvests it early for cash. Loading the layout makes the labels and the gauge; then a
 * countdown to the piece's end time feeds timeUpdate, which refreshes them and closes the window
 * once nothing is left. The button leads through popConfirm to callHarvestCash, which checks
 * everything again before it sends the request. While the farm lesson runs, the time is fixed, the
 * price is 0 and touches around the window do not close it.
 */
#include "screens/farm/UIFarmRemainTime.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/farm/FarmYield.h"
#include "screens/hud/UIMain.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/MultiColorLabelLayer.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"
#include "ui/uiutil.h"

namespace {

constexpr Color kBlack{0, 0, 0, 255};

}  // namespace

// Each half hour that has begun costs 1: 0 to 1799 seconds give 1, 1800 give 2 and 5400 give 4.
int UIFarmRemainTime::priceFor(int64_t secondsLeft) {
    constexpr int64_t kHalfHour = 1800;
    return static_cast<int>(secondsLeft / kHalfHour) + 1;
}

// The task is dereferenced here and kept by reference, so the piece must have one and its data
// must outlive the window. The piece itself is remembered by id alone.
UIFarmRemainTime::UIFarmRemainTime(const CFurnitureHarvest* piece)
    : m_pieceId(piece->getM_objectID()), m_task(*piece->getTaskData()) {
    constexpr Size kAround{540, 350};
    auto* around = make<engine::Widget>(kAround);
    around->setTakesTouches(true);
    around->onTouch({this, [this](engine::Widget*, engine::TouchEvent event) {
                         if (event == engine::TouchEvent::began && !isTaught()) close();
                     }});
    put(around, this, points(58, -17));
    load("UI_Resources_Q/Xml/farm_popup2.xml");
    // This has to follow load, as createControl makes the labels and the gauge that timeUpdate
    // fills. The lesson fills them once and starts no countdown.
    if (isTaught())
        timeUpdate(secondsLeft());
    else
        m_countdown.run(this, piece->getTimeForDB(), &UIFarmRemainTime::timeUpdate);
}

bool UIFarmRemainTime::isTaught() { return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kFarm); }

// Looked up anew on each call, because the piece can vanish while the window or its question is
// open. An id that belongs to something other than a harvest piece gives null too.
CFurnitureHarvest* UIFarmRemainTime::piece() const {
    return dynamic_cast<CFurnitureHarvest*>(CFurnitureMng::sharedMng()->getFurniture(m_pieceId));
}

int64_t UIFarmRemainTime::secondsLeft() const {
    const CFurnitureHarvest* growing = piece();
    if (isTaught()) return m_task.time;
    return growing ? growing->getTimeForDB() - PlayerClock::sharedData()->get_totalsecond() : 0;
}

void UIFarmRemainTime::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"): addYield(createSprite("bg")); break;
        case hashStr("gage"): {
            Sprite* bar = createSprite("gage");
            // The time is written over the middle of the bar; without a bar it falls back to the
            // origin.
            const Point middle = bar ? bar->box().middle() : Point{};
            m_gauge = Gauge(bar);
            m_time = addText(
                this, KivoUtility::getMSecondString(m_task.time), points(middle.x, middle.y),
                {.size = 10, .color = {249, 240, 202, 255}, .outline = 1, .outlineColor = {47, 29, 9, 255}, .z = 2});
            break;
        }
        case hashStr("btn"):
            if (auto* button = standsFor(r->id, uiutil::ButtonWithResource(r))) {
                button->onClick({this, &UIFarmRemainTime::popConfirm});
                add(button);
                // The 1 stands until the first timeUpdate puts in the real price.
                m_price =
                    addText(button, "1", part(0.7, 0.55),
                            {.size = 11, .color = engine::kWhite, .outline = 1, .outlineColor = {77, 56, 22, 255}});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIFarmRemainTime::addYield(Node* panel) {
    const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(m_task.mtrlNum);
    if (!panel || !material) return;
    constexpr Color kGreen{0, 255, 0, 255};
    // Green tells the player that a boost is at work on this task.
    const Color color = farmBoost(m_task) > 0 ? kGreen : engine::kWhite;
    auto* line = make<MultiColorLabelLayer>();
    line->AddColorString(material->name + " ", engine::kWhite, 12)->enableOutline(kBlack, 1);
    line->AddColorString(textOf("SCRIPT_STR_PIECES", farmYield(m_task)), color, 12)->enableOutline(kBlack, 1);
    line->resizingLayer();
    put(line, panel, points(panel->size().width / 2, 30));
}

// With 900 seconds left of a task of 3600, the gauge gets 900 out of 3600 and the price is 1. A
// piece that is gone closes the window just as a finished one does.
void UIFarmRemainTime::timeUpdate(int64_t left) {
    if (left <= 0 || !piece()) return close();
    if (m_time) m_time->setText(KivoUtility::getMSecondString(static_cast<int>(left)));
    m_gauge.show(static_cast<double>(left), m_task.time);
    if (m_price) m_price->setText(std::to_string(isTaught() ? 0 : priceFor(left)));
}

void UIFarmRemainTime::close() {
    // The countdown stops first, so that it cannot call timeUpdate on a window that has been taken
    // away.
    m_countdown.stop();
    removeFromParent();
}

// The short delay lets the callback that asked for it return before the window goes.
void UIFarmRemainTime::closeSoon() { once(0.05f, {this, &UIFarmRemainTime::close}); }

// --- Harvesting at once

void UIFarmRemainTime::popConfirm() {
    // The price is the one at the moment of asking. The countdown goes on behind the question, so
    // callHarvestCash works it out again: asked at 1805 seconds it is 2, answered at 1795 it is 1.
    CommonPopup* question = ask(textOf("STR_HARVEST_NOW"), {this, &UIFarmRemainTime::callHarvestCash})
                                ->setCostBar({Currency::cash, isTaught() ? 0 : priceFor(secondsLeft())});
    // In the lesson a no does nothing, so the player can go on only with yes.
    question->m_noCallback = {this, [this](CommonPopup* asked) {
                                  if (isTaught()) return;
                                  asked->BackToGamePlay();
                                  closeSoon();
                              }};
    // The lesson points at the yes button of this question, so it can be registered only after the
    // question exists.
    GuideTutorialManager::getInstance()->setObject(
        GuideTutorial::FarmStep::confirmHurry,
        {GuideTutorial::boxOf(question->element("btn_ok")), {question, &CommonPopup::onBtnYes}});
}

void UIFarmRemainTime::callHarvestCash() {
    CFurnitureHarvest* growing = piece();
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!growing || !floor) return close();
    // The lesson is free and skips both checks. Otherwise cash is checked before room in the
    // inventory, and either failure closes the window without sending anything.
    if (!isTaught()) {
        if (PlayerMoney::sharedData()->getM_cash() < priceFor(secondsLeft())) {
            CommonAlertPopupHelper::showCashLack(floor, Z::top);
            return close();
        }
        const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(m_task.mtrlNum);
        if (material && !InventoryItemDataManager::getInstance()->checkCanReciveItme(material->kind, material->mtrlNum,
                                                                                     m_task.rewardCount)) {
            CommonAlertPopupHelper::showNoSpaceMtrlInventory(floor, Z::top);
            return close();
        }
    }
    const int kind = growing->getKind();
    // The animation depends on the kind of piece: 4 for a field, 3 for a tree, 5 for the rest.
    growing->playActionAni(kind == kindField ? 4 : kind == kindTree ? 3 : 5);
    KivoSendDataItem::callHarvestRecipeMtrl({growing->getKeyForDB()}, isTaught());
    closeSoon();
}

// The lesson's step goes straight to popConfirm, as a click on the button would.
void UIFarmRemainTime::initGuideTutorial() {
    GuideTutorialManager::getInstance()->setObject(
        GuideTutorial::FarmStep::hurry, {GuideTutorial::boxOf(element("btn")), {this, &UIFarmRemainTime::popConfirm}});
}

static TourStop growing{"what grows", []() -> Node* {
                            GameScene* floor = KivoUtility::getGameScenePtr();
                            // The piece needs a task, which the constructor dereferences, and an
                            // end time still to come, or the window would close on its first
                            // update.
                            auto* field = CFurnitureMng::sharedMng()->first<CFurnitureHarvest>(
                                [now = PlayerClock::sharedData()->get_totalsecond()](const auto& one) {
                                    return one.getTaskData() && one.getTimeForDB() > now;
                                });
                            if (!floor || !field) return nullptr;
                            KivoUtility::getUIMain()->onBtnAreaChange({});
                            floor->moveMapAtMapObject(field->getM_sprite(), 0, 15, 0);
                            floor->openFarmRemainTime(field->getM_sprite()->position(), field);
                            // The window is found under the name that its m_entry registers.
                            return dynamic_cast<Node*>(InstanceManager::getInstance()->getItem("UIFarmRemainTime"));
                        }};
