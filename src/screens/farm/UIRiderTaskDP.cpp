/*
 * Draws one delivery, waiting or on the road, and offers what can be done with it. An end time of
 * 0 means waiting: the card then compares the materials with what is owned and passes a tap on to
 * UIRiderTask. Any other end time starts a countdown, which rewrites the duration and takes away
 * the button for finishing early. The price of that is worked out from the seconds left, both for
 * the button and for the question. The rider's values are copied at construction, so the card does
 * not depend on his record afterwards.
 */
#include "screens/farm/UIRiderTaskDP.h"

#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "data/riders/RiderTaskDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIRiderTask.h"
#include "screens/recipes/MaterialSource.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/player/PlayerClock.h"
#include "state/riders/RiderInven.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"

namespace {

constexpr Color kDark{66, 38, 17, 255};
constexpr int kLeaveHim = 4;  // seconds: he is nearly there

int owned(int type, int item) { return InventoryItemDataManager::getInstance()->getItemTotalCount(type, item); }

// The type picks the table, and whatever is neither special goods nor goods is looked up as a
// material. An unknown item gives an empty name instead of a failure.
std::string nameOf(int type, int item) {
    if (type == InventoryItemData::kSpecialGoods) {
        const auto* recipe = SpecialRecipeDataManager::getInstance()->getItemById(item);
        return recipe ? recipe->name : "";
    }
    if (type == InventoryItemData::kGoods) {
        const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(item);
        return recipe ? recipe->name : "";
    }
    const RecipeMtrlData* material = RecipeMtrlManager::getInstance()->getItemByID(item);
    return material ? material->name : "";
}

}  // namespace

// A task with a single material has a count of 0 for the other, which is met by owning none. The
// card uses this to choose its button and UIRiderTask to check the tap, so both follow one rule.
bool UIRiderTaskDP::hasMaterials(const RiderTaskData& task) {
    return owned(task.type1, task.material1) >= task.count1 && owned(task.type2, task.material2) >= task.count2;
}

int UIRiderTaskDP::quickFinishCash(const RiderTaskData& task, int64_t secondsLeft) {
    constexpr int kHour = 3600;
    if (secondsLeft < kHour) return task.finishCash;
    return std::max(1, static_cast<int>(std::ceil(static_cast<double>(secondsLeft) / kHour * task.finishCash)));
}

// Without a rider the keys are -1 and the end is 0, and the rest of the card tests the end to tell
// the two cases apart. The task is held by reference and has to outlive the card.
UIRiderTaskDP::UIRiderTaskDP(UIBasePopup* screen, int number, const RiderTaskData& task, const InvenRiderInfo* rider)
    : PopupCell(screen, "UI_Resources_Q/Xml/delivery_list.xml"),
      m_number(number),
      m_riderKey(rider ? rider->key : -1),
      m_riderNumber(rider ? rider->riderNumber : -1),
      m_end(rider ? rider->taskEnd : 0),
      m_task(task) {}

// Gives the two material slots of a task one shape. Place 1 is the first, and any other number is
// taken as the second.
UIRiderTaskDP::Need UIRiderTaskDP::need(int place) const {
    return place == 1 ? Need{m_task.type1, m_task.material1, m_task.count1}
                      : Need{m_task.type2, m_task.material2, m_task.count2};
}

// The labels are made before the countdown starts, because each tick writes into m_duration. A
// waiting delivery has no countdown and keeps the plain duration.
void UIRiderTaskDP::loadSprite() {
    PopupCell::loadSprite();
    setTaskInfoLabel();
    if (m_end != 0) m_countdown.run(this, m_end, &UIRiderTaskDP::timeTick);
}

void UIRiderTaskDP::createControl(UIResource* r) {
    const bool isOnRoad = m_end != 0;
    switch (hashStr(r->name())) {
        case hashStr("layer_npc"): addCustomer(r); break;
        case hashStr("btn_action"):
        case hashStr("btn_disable"):
            // Just one of the two buttons is made: btn_action when the materials are there,
            // btn_disable when they are not. Both have the same handler, so a tap on the second
            // still reaches onBtnSetTask, which tells the player what is wrong.
            if (!isOnRoad && hasMaterials(m_task) == (r->id == "btn_action"))
                addButton(r, textOf("SCRIPT_STR_DELIVERY"), {this, [this] {
                                                                 // On a screen of another type the tap does nothing.
                                                                 if (auto* screen = dynamic_cast<UIRiderTask*>(popup()))
                                                                     screen->onBtnSetTask(m_task);
                                                             }});
            break;
        case hashStr("btn_cash"):
            // The same bound as in timeTick, which removes the button later: with 5 seconds left
            // it is made, with 4 it is not.
            if (isOnRoad && m_end - PlayerClock::sharedData()->get_totalsecond() > kLeaveHim)
                if (Node* button = addButton(r, {this, &UIRiderTaskDP::finishNow})) {
                    const int64_t left = m_end - PlayerClock::sharedData()->get_totalsecond();
                    addCost(button, {Currency::cash, quickFinishCash(m_task, left)}, part(0.22, 0.55),
                            {.color = kDark});
                    addText(button, textOf("SCRIPT_STR_QUICK_DONE"), part(0.66, 0.55),
                            {.color = kDark, .maxWidth = 64});
                }
            break;
        case hashStr("txt_doing"):
            if (isOnRoad) createSprite(r->id.c_str());
            break;
        case hashStr("dummy_cost"): addNeed(r, r->number()); break;
        case hashStr("mtrlbubble"): SetMtrlBubble(r, r->number()); break;
        case hashStr("dummy_reward"):
            // A reward that is not in the table of materials leaves the place empty, without even
            // its background.
            if (const RecipeMtrlData* reward = RecipeMtrlManager::getInstance()->getItemByID(m_task.rewardId))
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", reward->image, {29.5f, 29.5f},
                                                      {0.5f, 0.5f}),
                    createSprite(r->id.c_str()), part(0.5, 0.5));
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIRiderTaskDP::setTaskInfoLabel() {
    constexpr Color kPale{248, 244, 232, 255}, kGreen{0, 128, 0, 255}, kGrey{138, 128, 106, 255};
    const auto* research = LaboratoryManager::getInstance();
    // Percentages from research; 0 means no bonus, and the plain values are shown.
    const float more = research->getBuffRate(ResearchData::kRiderReward),
                less = research->getBuffRate(ResearchData::kRiderTime);
    // Adds the percentage and drops the fraction: with 10, a value of 50 becomes 55, and 15
    // becomes 16 from 16.5.
    const auto bonus = [more](int value) {
        return more > 0 ? static_cast<int>(more / 100 * static_cast<float>(value) + static_cast<float>(value)) : value;
    };
    const int seconds = less > 0 ? static_cast<int>(less / 100 * static_cast<float>(m_task.seconds)) : m_task.seconds;
    // Splits the seconds into hours, minutes and seconds, and the loop below leaves out the parts
    // that are 0. So 3725 seconds show 1, 2 and 5, and 7200 show just the 2 hours.
    const std::pair<const char*, int> units[] = {{"DESC_RIDER_TASK_MENT_04", seconds / 3600 % 24},
                                                 {"DESC_RIDER_TASK_MENT_03", seconds / 60 % 60},
                                                 {"DESC_RIDER_TASK_MENT_02", seconds % 60}};
    std::string duration;
    for (const auto& [key, count] : units)
        if (count > 0) duration += textOf(key, count);

    addText(this, std::to_string(m_number), points(26.5, 125),
            {.color = {235, 179, 32, 255}, .outline = 1, .outlineColor = kDark, .z = 1});
    addText(this, m_task.name, points(121, 125.25),
            {.size = 10, .color = kPale, .outline = 1, .outlineColor = kDark, .maxWidth = 160, .z = 1});
    // The one label that is kept, since the countdown replaces its text while the rider is away.
    m_duration = addText(this, duration, points(138, 105), {.size = 9, .color = kDark, .maxWidth = 90, .z = 1});
    // Green tells that research has raised the three values below.
    const Color color = more > 0 ? kGreen : kGrey;
    const auto price = [](int value) { return KivoUtility::getPriceString(value); };
    addText(this, price(bonus(m_task.gold)), points(133, 56),
            {.size = 11, .color = color, .anchor = {0, 0.5f}, .z = 1});
    addText(this, price(bonus(m_task.exp)), points(133, 43.25),
            {.size = 11, .color = color, .anchor = {0, 0.5f}, .z = 1});
    addText(this, MakeStr("x%d", bonus(m_task.rewardCount)), points(95, 40),
            {.size = 9, .color = color, .outline = 1, .outlineColor = engine::kWhite, .anchor = {1, 0.5f}, .z = 2});
}

// Whoever ordered it, looking out of his window.
void UIRiderTaskDP::addCustomer(UIResource* r) {
    constexpr int kWaits = 205;
    Sprite* window = createSprite(r->id.c_str());
    if (!window) return;
    // Has the size of the window and serves as the mask of the clipping node: what lies outside it
    // is not drawn.
    auto* stencil = make<engine::ColorLayer>(Color{255, 255, 255, 255});
    stencil->setSize(window->size());
    auto* frame = make<engine::ClippingNode>(stencil);
    window->add(frame);
    auto* customer = make<CkivoCharacter>();
    customer->readyToRender(0, kWaits, false);
    customer->setSetClothes(CkivoCharacter::lookOf(m_task.customer));
    customer->setFlipCharacter(-1);
    customer->setAnchor({0, 0});
    // Starts left of and below the corner of the window, so the clipping cuts off the lower part
    // of the figure.
    customer->setPosition(-5, -28);
    customer->setScale(1.2f);
    frame->add(customer);
}

// Puts the icon of one material on the card, with the amount owned while the delivery still waits.
// A count of 0 or less means that the task does not use this place.
void UIRiderTaskDP::addNeed(UIResource* r, int place) {
    const Need wanted = need(place);
    if (wanted.count <= 0) return;
    // The bubble is looked up by name at the tap, so it does not matter which of the two elements
    // the layout brings first.
    auto* box = addButton(r, {this, [this, place] {
                                  if (Node* bubble = element(MakeStr("mtrlbubble%d", place))) showFor(bubble);
                              }});
    const bool isGoods = ItemType::isGoods(wanted.type);
    put(KivoUtility::createDownloadSprite(isGoods ? "/Icon_Resources/Recipe" : "/Icon_Resources/Rmtrl",
                                          InventoryItemDataManager::getFileNameString(wanted.type, wanted.item),
                                          {23, 23}, {0.5f, 0.5f}),
        box, part(0.5, m_end != 0 ? 0.5 : 0.66));
    // On the road the amount owned no longer decides anything, so the icon stands alone in the
    // middle. A waiting card has it higher, to leave room for the text.
    if (m_end != 0) return;
    const int held = owned(wanted.type, wanted.item);
    // The places lie 47 apart: the first text stands at 127, the second at 174.
    addText(this, KivoUtility::progressText(held, wanted.count), points(80 + 47 * place, 72),
            {.size = 8.5f,
             .color = held < wanted.count ? engine::kWhite : Color{236, 208, 155, 255},
             .maxWidth = 40,
             .z = 2,
             .onFoot = true});
}

// What the material is called, and the way to where it is found.
void UIRiderTaskDP::SetMtrlBubble(UIResource* r, int place) {
    const Need wanted = need(place);
    // Made out of sight, and shown when the player taps the icon of the same place. A place
    // without a need gets no bubble.
    Sprite* bubble = wanted.count > 0 ? createSprite(r->id.c_str(), false) : nullptr;
    if (!bubble) return;
    bubble->setZ(5);
    // The text starts at a tenth of the width and may take seven tenths, which keeps it clear of
    // the button at 0.88.
    addText(bubble, nameOf(wanted.type, wanted.item), part(0.1, 0.6),
            {.size = 10, .maxWidth = bubble->size().width * 0.7f, .anchor = {0, 0.5f}});
    // The screen is closed before the player is led to the source. The handler has its own copy of
    // the need, so nothing has to be read from the task at the tap.
    addWay(bubble, part(0.88, 0.6).in(*bubble), {this, [this, wanted] {
                                                     if (popup()) popup()->BackToGamePlay();
                                                     goToItemSource(wanted.type, wanted.item);
                                                 }});
}

// Runs with the seconds left. At 0 or below, the clock gives way to a closing text and the note
// that he is on the road disappears.
void UIRiderTaskDP::timeTick(int64_t left) {
    if (m_duration) m_duration->setText(left > 0 ? KivoUtility::clockText(left) : textOf("DESC_RIDER_TASK_MENT_05"));
    if (Node* onTheRoad = element("txt_doing"); onTheRoad && left <= 0) onTheRoad->setVisible(false);
    if (left > kLeaveHim) return;
    // A card built with 4 seconds or fewer left never had this button, so there may be nothing to
    // remove.
    if (Node* button = element("btn_cash")) button->removeFromParent();
}

void UIRiderTaskDP::finishNow() {
    // Read anew at the tap, so the question names the price for the time left at that moment and
    // not for the time when the card was built.
    const int64_t left = m_end - PlayerClock::sharedData()->get_totalsecond();
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kFinishDelivery,
                                    {.price = {Currency::cash, quickFinishCash(m_task, left)},
                                     .key = m_riderKey,
                                     .key2 = m_riderNumber}),
              {.tag = Tag::question});
}
