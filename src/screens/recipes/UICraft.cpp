/*
 * Runs the crafting screen: slots in which things are made, and a list of what can be crafted,
 * chosen by tab and filter. Loading the layout fills m_slots and m_tabs, and drawSlot() then works
 * out each slot's state from CraftDataManager and draws it. A press on a slot leads to a question,
 * an offer or a request to the server. The slots change when news of crafts comes back, and
 * timeTick() counts down in between and redraws a slot whose time is up.
 */
#include "screens/recipes/UICraft.h"

#include <algorithm>
#include <cmath>

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "engine/Action.h"
#include "engine/Widget.h"
#include "map/effects/CPopupEffectSprite.h"
#include "screens/dialogs/Offers.h"
#include "screens/gear/PopupEquipGet.h"
#include "screens/recipes/CraftThing.h"
#include "screens/recipes/PopupCashExtend.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "screens/recipes/RunningWork.h"
#include "screens/recipes/UICraftDP.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerStock.h"
#include "state/recipes/CraftDataManager.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/uiutil.h"

namespace act = engine::act;

namespace {

constexpr Color kBrown{57, 32, 12, 255};

CraftDataManager& crafts() { return *CraftDataManager::getInstance(); }

// Takes null as well, so the result of getCraftSlotState() can be passed on unchecked. A recipe
// number below 1 means an idle slot.
bool isWorking(const CraftSlotStateData* work) { return work && work->recipeNo >= 1; }

// Never below 0, so the rest of the screen can take 0 to mean ready.
int64_t secondsLeft(const CraftSlotStateData& work) {
    return std::max<int64_t>(0, work.endTime - PlayerClock::sharedData()->get_totalsecond());
}

// The cash that finishes it now.
int finishPrice(const CraftSlotStateData& work) {
    const CraftRecipeData* recipe = crafts().getCraftRecipeDataById(work.recipeNo);
    if (!recipe) return 0;
    // Seconds count as parts of a minute and only the price is rounded up: 90 seconds at 3 a
    // minute are 4.5, so 5. An unknown recipe gives 0.
    const float minutes = static_cast<float>(secondsLeft(work)) / 60;
    return static_cast<int>(std::ceil(minutes * static_cast<float>(recipe->cashPerMinute)));
}

}  // namespace

UICraft::UICraft() {
    load("UI_Resources_Q/Xml/craft.xml");
    addTopInfo(this, {TOPINFO_FAME, TOPINFO_GOLD, TOPINFO_CASH}, part(0.704, 0.95));
    // Comes after load(), since drawSlot() passes over a slot whose box and button have not been
    // made.
    initSlotUI();
    setDPList();
    every(1, {this, &UICraft::timeTick});
    news::hear<CraftsChanged>({this, &UICraft::resetSlotUIAfterCallback});
    news::hear<CraftStarted>({this, &UICraft::startCraftStartAnimation});
    news::hear<CraftFinished>({this, &UICraft::updateSlotUIAfterCallback});
}

void UICraft::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("slot"):
            // The layout counts slots from 1, m_slots from 0. The check keeps any other number
            // from reaching past the array.
            if (r->number() >= 1 && r->number() <= kSlots) addSlot(r, r->number() - 1);
            break;
        case hashStr("tab"): addTab(r, r->number()); break;
        case hashStr("btn_close"): makeButton(r, {this, &UICraft::closeCraftUI}, this); break;
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("btn_sort"):
            addMenu(r, {textOf("DESC_RECIPE_SORT_01"), textOf("DESC_RECIPE_SORT_02"), textOf("DESC_RECIPE_SORT_03")},
                    {this, [this](int filter) {
                         m_filter = filter;
                         showOtherList();
                     }});
            break;
        default: break;
    }
}

void UICraft::addSlot(UIResource* r, int number) {
    Slot& slot = m_slots[static_cast<size_t>(number)];
    slot.box = createSprite(r->id.c_str());
    if (!slot.box) return;
    // What changes in a slot hangs on a node of its own, so that drawSlot() can clear it without
    // removing the button, which lies on the box as well.
    slot.content = make<Node>();
    slot.content->setSize(slot.box->size());
    slot.box->add(slot.content);
    slot.button = put(KivoUtility::buttonWithFile("UI_Resources_Q/Image_Common/btn_orange_10.png"), slot.box,
                      part(0.5, 0.17));
    // Only the number is kept. What a press means depends on the slot's state at that moment,
    // which onBtnSlot() looks up.
    poll(slot.button, {this, [this, number] { onBtnSlot(number); }});
}

void UICraft::addTab(UIResource* r, int number) {
    // Only equipment can be crafted until the limits are broken.
    const int tabs = CommonDataManager::getInstance()->getUseLimitBreak() ? 3 : 1;
    // A tab outside the range gets no button, so only those that can be used are shown.
    engine::Button* tab = number >= 0 && number < tabs ? uiutil::ButtonWithResource(r) : nullptr;
    if (!tab) return;
    const std::string chosen = addResourceRoot("UI_Resources_Q/Image_Common/btn02_on.png");
    tab->setPictures(addResourceRoot(r->toSpriteResource()->image), chosen, chosen);
    add(tab);
    // Has to be the tab's first child, because showTabs() colours childAt(0) as its words.
    put(uiutil::SpriteWithResource(resource("tab_txt_" + std::to_string(number))), tab, part(0.5, 0.5));
    // showTabs() compares the position in this list with m_tab, which holds the layout's number.
    // The two agree only while the tabs arrive in order, starting from 0.
    m_tabs.push_back(tab);
    showTabs();
    poll(tab, {this, [this, number] { onBtnTab(number); }});
}

void UICraft::showTabs() {
    for (int i = 0; engine::Button * tab : m_tabs) {
        // The open tab is disabled, so a second press cannot load the same list again.
        tab->setEnabled(i != m_tab);
        if (Node* words = tab->childAt(0)) words->setColor(tabWords(i == m_tab));
        ++i;
    }
}

void UICraft::onBtnTab(int tab) {
    m_tab = tab;
    showTabs();
    showOtherList();
}

// For a new tab or filter, which starts at the first cell. After news of a craft setDPList() is
// called alone, as the choice is still the same.
void UICraft::showOtherList() {
    setDPList();
    if (m_list) m_list->setItem(0);
}

void UICraft::setDPList() {
    const Node* place = element("dp");
    if (!place) return;
    // Tabs count from 0, but the list is asked for from 1, hence m_tab + 1.
    m_list = fillList({.cell = {place->size().width + 2, place->size().height + 2},
                       .visible = 3,
                       .at = place->box().corner(),
                       .extra = 40,
                       .horizontal = true},
                      crafts().getCraftRecipeList(m_filter, m_tab + 1),
                      [this](const CraftRecipeData* recipe) { return new UICraftDP(*this, *recipe); });
    for (int i = 0; i < m_list->getItemCount(); ++i)  // the bubbles of a cell reach over the next one
        m_list->getItemIdx(i)->setZ(m_list->getItemCount() - i);
}

// --- The slots

void UICraft::initSlotUI() {
    for (int i = 0; i < kSlots; ++i) drawSlot(i);
}

void UICraft::resetSlotUIAfterCallback() {
    initSlotUI();
    setDPList();  // what lacked only a slot can be made now
}

void UICraft::drawSlot(int index) {
    Slot& slot = m_slots[static_cast<size_t>(index)];
    if (!slot.box || !slot.button) return;
    const int open = crafts().getOpenSlotCount();
    const CraftSlotStateData* work = crafts().getCraftSlotState(index + 1);
    // Slots are bought in order and only the next one is for sale. With 2 open, 0 and 1 are empty
    // or making, 2 is for sale and the rest are locked.
    slot.state = index > open      ? SlotState::locked
                 : index == open   ? SlotState::forSale
                 : isWorking(work) ? SlotState::making
                                   : SlotState::empty;
    slot.content->removeChildren();
    slot.button->removeChildren();
    // Both texts were among the children just removed. timeTick() takes a null time to mean that
    // nothing counts down here.
    slot.time = slot.price = nullptr;
    constexpr int kUsed = 1, kToBuy = 2, kLocked = 3;
    const int picture = slot.state == SlotState::locked ? kLocked : slot.state == SlotState::forSale ? kToBuy : kUsed;
    KivoUtility::initSpriteWithFile(slot.box,
                                    "UI_Resources_Q/Image_craft/bg_CraftTool_" + std::to_string(picture) + ".png");
    slot.button->setVisible(slot.state == SlotState::making || slot.state == SlotState::forSale);
    if (slot.state == SlotState::empty)
        addText(slot.content, textOf("CRAFT_SLOT_EMPTY"), part(0.5, 0.5), {.size = 11, .color = {140, 98, 57, 255}});
    if (slot.state == SlotState::forSale) drawForSale(slot, index + 1);
    // The state can only be making if isWorking() held, so work is not null here.
    if (slot.state == SlotState::making) drawMaking(slot, *work);
}

void UICraft::drawForSale(Slot& slot, int number) {
    const CraftSlotExtendData* row = crafts().getCraftSlotExtendDataBySlotNum(number);
    if (!row) return;
    addCost(slot.button, {Currency::gold, row->gold}, part(0.5, 0.55), {.size = 10});
    // One column for each material, so a row may have three at most.
    constexpr double kColumns[] = {0.2, 0.5, 0.8};
    for (size_t i = 0; i < row->materials.size(); ++i) {
        const MaterialNeed need(row->materials[i]);
        // An unknown material leaves its column empty, and the others keep their places.
        if (!need.row) continue;
        put(need.icon(35.4f), slot.content, part(kColumns[i], 0.6));
        addText(slot.content, need.text(), part(kColumns[i], 0.42),
                {.size = 8,
                 .color = need.isShort() ? kMissingMaterial : Color{248, 209, 143, 255},
                 .spacing = -1,
                 .onFoot = true});
    }
}

void UICraft::drawMaking(Slot& slot, const CraftSlotStateData& work) {
    const CraftRecipeData* recipe = crafts().getCraftRecipeDataById(work.recipeNo);
    if (recipe) put(makeCraftPicture(*recipe, {70, 50}), slot.content, part(0.5, 0.66));
    // A finished slot returns before it gets a time text. That keeps timeTick() away from it, and
    // also ends the chain in which timeTick() calls drawSlot() and that comes back here.
    if (secondsLeft(work) == 0) {
        crafts().setCraftSlotMakeDone(work.slotNum);
        addText(slot.button, textOf("CRAFT_COMPLETE"), part(0.5, 0.55), {.size = 9, .color = kBrown});
        return;
    }
    slot.time = addText(slot.content, "", part(0.5, 0.37), {.size = 9, .color = kBrown});
    if (Sprite* icon = addPicture(slot.button, "UI_Resources_Q/Image_Common/icon_cash_1.png", part(0.22, 0.55)))
        icon->setScale(0.8f);
    slot.price = addText(slot.button, "", part(0.58, 0.55), {.size = 10, .color = kBrown});
    // Fills both texts at once, which would otherwise stay empty until the next second.
    timeTick();
}

// Each second: the time left, and what finishing it now costs.
void UICraft::timeTick() {
    for (int i = 0; i < kSlots; ++i) {
        const Slot& slot = m_slots[static_cast<size_t>(i)];
        // Without a time text the slot is not asked for its work at all, and isWorking() then
        // passes over it.
        const CraftSlotStateData* work = slot.time ? crafts().getCraftSlotState(i + 1) : nullptr;
        if (!isWorking(work)) continue;
        const int64_t left = secondsLeft(*work);
        // The redraw replaces time and price by the caption for a finished thing, so this happens
        // once for each piece of work.
        if (left == 0) {
            drawSlot(i);
            continue;
        }
        slot.time->setText(textOf("DESC_RIVAL_RANKING_05", left / 3600, left / 60 % 60, left % 60));
        slot.price->setText(KivoUtility::getPriceString(finishPrice(*work)));
    }
}

void UICraft::onBtnSlot(int index) {
    const CraftSlotStateData* work = crafts().getCraftSlotState(index + 1);
    const SlotState state = m_slots[static_cast<size_t>(index)].state;
    if (state == SlotState::forSale) buySlot(index + 1);
    // The state is the one last drawn, while the work is read afresh. Both must agree before
    // anything is taken out.
    if (state == SlotState::making && isWorking(work)) takeOut(*work);
}

void UICraft::buySlot(int number) {
    const CraftSlotExtendData* row = crafts().getCraftSlotExtendDataBySlotNum(number);
    if (!row) return;
    const Cost cost{Currency::gold, row->gold};
    // Gold is checked before materials, so a player who lacks both is offered money first.
    if (!cost.canPay()) return offerMoney(cost.currency);
    for (const RecipeMtrl& material : row->materials)
        if (MaterialNeed(material).isShort()) {
            // The first material that is short is enough, since the popup gets the whole row.
            openPopup(new PopupCashExtend(*row), {.tag = Tag::named});
            return;
        }
    ask(textOf("ADD_CRAFT_SLOT"), {this, [] { KivoSendDataRecipe::callCraftSlotBuy(); }})->setCostBar(cost);
}

void UICraft::takeOut(const CraftSlotStateData& work) {
    const auto* bags = InventoryEquipExtendDataManager::getInstance();
    // Stands before both the free and the paid way, so that no cash is asked for equipment that is
    // refused here. Furniture and fighters need no room in this bag.
    if (work.recipeKind == CraftRecipeData::kEquipment && bags->getEmptyEquipSpace() < 1 &&
        bags->getItemByIndex(PlayerStock::sharedData()->getEquipInventoryGrade()))
        return tell(textOf("POPUP_CANT_GET_REWARD_EQUIE"));
    // Ready already, so it is fetched without a question and without cash.
    if (secondsLeft(work) == 0) return KivoSendDataRecipe::callCraftMakeComplete(work.slotNum, work.recipeNo, false);
    const Cost cost{Currency::cash, finishPrice(work)};
    if (!cost.canPay()) return offerMoney(cost.currency);
    const CraftRecipeData* recipe = crafts().getCraftRecipeDataById(work.recipeNo);
    // finishPrice() gives 0 for an unknown recipe, so the price alone would not stop it. It ends
    // here, before any question or request.
    if (!recipe) return;
    // The slot and recipe numbers are copied for the answer, because the reference to the work
    // need not hold until then.
    askAboutCraft(*recipe, textOf("CRAFT_CASH_DONE", cost.amount), cost,
                  {this, [slot = work.slotNum, id = work.recipeNo] {
                       // It may have become ready while he read: then it costs nothing.
                       const CraftSlotStateData* now = crafts().getCraftSlotState(slot);
                       // If the slot has meanwhile been emptied or is making something else,
                       // nothing is sent.
                       if (now && now->recipeNo == id)
                           KivoSendDataRecipe::callCraftMakeComplete(slot, id, secondsLeft(*now) > 0);
                   }});
}

// --- A thing is begun, or taken out

void UICraft::startCraftStartAnimation(const CraftStarted& started) {
    setDPList();
    // Slots count from 0, so the number of open ones is also the index of the one for sale.
    if (const int next = crafts().getOpenSlotCount(); next < kSlots) drawSlot(next);  // it takes materials, too
    const int index = started.slot - 1;
    const CraftSlotStateData* work = crafts().getCraftSlotState(started.slot);
    if (!work) return;
    const Slot& slot = m_slots[static_cast<size_t>(index)];
    const CraftRecipeData* row = crafts().getCraftRecipeDataById(work->recipeNo);
    const CraftPicture picture = row ? craftPicture(*row) : CraftPicture{};
    // One picture flies at a time. A thing begun during a flight, or one without a picture file,
    // appears in its slot at once.
    const bool canFly =
        slot.box && !m_flying && !picture.file.empty() && KivoUtility::isExistFile(picture.folder, picture.file);
    if (canFly)
        m_flying = KivoUtility::initKivoSpriteDown(KivoUtility::getResourceFilePath(picture.folder, picture.file));
    // canFly is asked as well, because m_flying may still hold the picture of an earlier flight,
    // which must not be started again.
    if (!m_flying || !canFly) return drawSlot(index);

    constexpr int kLanded = 113;
    const Point from{size().width / 2, size().height / 2};
    // The flight takes longer on a wide screen: a half width of 330 gives 1 second. A half width
    // of 100 would give 0.23 and is raised to 0.5.
    const float seconds = std::max((from.x - 30) / 300, 0.5f);
    const Rect box = slot.box->box();
    m_flying->setPosition(from);
    m_flying->setScale(0.6f);
    add(m_flying, 20);
    // The curve ends at 0.66 of the slot's height, where drawMaking() puts the picture, so the
    // flying one fades out on the spot where the other appears.
    m_flying->run(act::sequence({act::bezierTo(seconds, from + Point{60, -40}, from + Point{60, 80},
                                               {box.x + box.width / 2, box.y + box.height * 0.66f}),
                                 act::together({act::scaleTo(0.3f, 0.8f), act::fadeOut(0.3f)}),
                                 act::call({this, [this, index] {
                                                playSound(kLanded);
                                                m_flying->removeFromParent();
                                                // Set to null so that the next thing begun can fly.
                                                // The slot is drawn only now, and until then it
                                                // looks as it did before.
                                                m_flying = nullptr;
                                                drawSlot(index);
                                            }})}));
}

void UICraft::updateSlotUIAfterCallback(const CraftFinished& finished) {
    setDPList();
    const int index = finished.slot - 1;
    // The list has been renewed by now, whatever the slot number. Only the drawing needs one that
    // exists.
    if (index < 0 || index >= kSlots) return;
    drawSlot(index);
    // drawSlot() has just set the state, so a reward is shown only once the slot is really empty.
    if (finished.reward >= 1 && m_slots[static_cast<size_t>(index)].state == SlotState::empty)
        showReward(finished.reward, finished.kind);
}

void UICraft::showReward(int reward, int kind) {
    if (kind == CraftRecipeData::kEquipment) {
        openPopup(new PopupEquipGet(reward), {.tag = Tag::question});
        return;
    }
    // makeCraftPicture() wants a recipe, but only the kind and number of the reward are known
    // here. This one carries just those two.
    CraftRecipeData thing;
    thing.rewardKind = kind;
    thing.reward = reward;
    std::string name;
    if (kind == CraftRecipeData::kFurniture) {
        const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(reward);
        if (!item) return;
        name = item->name;
    } else {
        // Whatever is neither equipment nor furniture is looked up as a fighter. A reward that is
        // not found shows no popup.
        const auto* fighter = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(reward);
        if (!fighter) return;
        name = fighter->nickname;
    }
    auto* popup = CommonAlertPopup::create()
                      ->setMessage(name + " " + textOf("CRAFT_COMPLETE"), {0.5f, 0.32f})
                      ->setPositiveButton({})
                      ->show(KivoUtility::floorNode(), Z::screen);
    auto* light = make<CPopupEffectSprite>();
    light->CreateBgSprite();
    if (Sprite* shine = light->sprite()) shine->setPosition(part(0.5, 0.62).in(*popup));
    // Behind the popup's own content, at the same point as the picture, so that it shines around
    // it.
    popup->add(light, -1);
    put(makeCraftPicture(thing, {140, 107}), popup, part(0.5, 0.62));
}

// Made when the program starts, and opens a new crafting screen under this name.
static TourStop stop{"workshop", [] { return openPopup(new UICraft, {.tag = Node::kNoTag, .z = Z::panel}); }};
