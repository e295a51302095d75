/*
 * Orders deliveries of materials at a chosen grade, and sells the player the grade after his own.
 * The tab sets m_grade, and showGrade then shows either the materials to order or the price of the
 * next grade. A tap on a material or on the buy button checks what the player has and sends a
 * command; the screen itself does not change yet. The outcome comes back as MaterialOrderChanged,
 * which redraws the boxes, moves to a new grade and starts the flying icons. BagChanged refreshes
 * the amounts held and the price shown.
 */
#include "screens/inventory/UIMtrlShop.h"

#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "engine/TouchDispatcher.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/dialogs/Offers.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/inventory/UIMtrlShopOrderDP.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerStock.h"
#include "state/quests/QuestBook.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kGrades = 5;
constexpr Color kPale{255, 243, 220, 255}, kButter{252, 212, 117, 255}, kDark{57, 32, 12, 255},
    kShort{173, 42, 25, 255};

// A stored grade below 1 counts as 1, so the first tab is open to everyone.
int playerGrade() {
    return std::max(1, PlayerStock::sharedData()->get_iMtrlOrderGrade());
}

// Two kinds of quest can ask for a material, and being a target of either is enough.
bool isAskedByQuest(int material) {
    for (const int kind : {questAmountOfMaterial, questConfirmMaterial}) {
        const auto targets = QuestBook::getInstance()->getQuestTargetNumberListByQuestKind(kind);
        if (std::find(targets.begin(), targets.end(), material) != targets.end()) return true;
    }
    return false;
}

}  // namespace

UIMtrlShop::UIMtrlShop() {
    constexpr int kColumns = 3;
    // The layout has to come first: onBtnTab and showHeld below fill in labels and switch elements
    // that are made from it.
    load("UI_Resources_brask/Xml/Material_new.xml");
    for (int i = 0; i < static_cast<int>(m_boxes.size()); ++i) {
        auto* box = make<UIMtrlShopOrderDP>(this, i);
        // Three boxes to a row, filled from the left and then downwards. Before halving, box 4 is
        // in column 1 of row 1, at 804 + 151 = 955 and 441 - 137 = 304.
        m_boxes[static_cast<size_t>(i)] =
            put(box, this, halved(804 + 151 * (i % kColumns), 441 - 137 * (i / kColumns)), {0, 0});
    }
    addText(this, textOf("MTRL_SHOP_TITLE"), points(512, 303), {.size = 15});
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    onBtnTab(playerGrade());
    showHeld();
    news::hear<MaterialOrderChanged>({this, &UIMtrlShop::changed});
    // The grade is shown again too, because the price of the next one compares what he holds with
    // what is needed.
    news::hear<BagChanged>({this, [this] {
                                showHeld();
                                showGrade();
                            }});
}

void UIMtrlShop::createControl(UIResource* r) {
    // Makes a plate with its title on the left and an empty label on the right. The label is
    // returned to be kept, and showGrade writes the value into it.
    const auto figure = [&](const char* title) {
        Sprite* plate = createSprite(r->id.c_str());
        addText(plate, textOf(title), part(0.06, 0.5),
                {.size = 11, .color = kPale, .maxWidth = 62, .anchor = {0, 0.5f}});
        return addText(plate, "", part(0.94, 0.5), {.color = kButter, .anchor = {1, 0.5f}});
    };
    // The choice goes by name and not by id, so that numbered elements such as the tabs share one
    // case and number() tells which one it is.
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this); break;
        case hashStr("tab"): makeButton(r, {this, [this, grade = r->number()] { onBtnTab(grade); }}, this); break;
        case hashStr("plate_count"): m_count = figure("MTRL_SHOP_ORDER_COUNT"); break;
        case hashStr("plate_time"): m_time = figure("MTRL_SHOP_DELIVERY_TIME"); break;
        case hashStr("plate_cost"): m_cost = figure("MTRL_SHOP_DELIVERY_COST"); break;
        case hashStr("mtrl"): addMaterial(r); break;
        case hashStr("buy_text"):
            m_info = addText(createSprite("buy_text"), "", part(0.5, 0.5), {.maxWidth = 350});
            break;
        case hashStr("buy_grade"): makeButton(r, {this, &UIMtrlShop::onBtnGradeBuy}, this); break;
        default: createSprite(r->id.c_str());
    }
}

void UIMtrlShop::addMaterial(UIResource* r) {
    const int material = r->number();
    const auto* row = RecipeMtrlManager::getInstance()->getItemByID(material);
    // The number is used directly as an index into m_badges and m_held, so it must be from 1 to
    // kMaterials; slot 0 stays empty. A material without a row gets no button, and those who use
    // these labels have to expect null.
    if (!row || material < 1 || material > kMaterials) return;
    cUIButtonAction* button = makeButton(r, {this, [this, material] { onBtnOrder(material); }}, this);
    if (!button) return;
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", row->image, {54, 54}, {0.5f, 0.5f}), button,
        part(0.5, 0.52));
    addText(button, row->name, part(0.5, 0.88), {.maxWidth = 100});
    // Both labels start empty. The badge tells how many one delivery brings and depends on the
    // grade, so showGrade fills it; the other tells how many he has and is filled by showHeld.
    m_badges[static_cast<size_t>(material)] =
        addText(button, "", part(0.93, 0.26), {.size = 14, .anchor = {1, 0.5f}, .z = 1});
    m_held[static_cast<size_t>(material)] = addText(button, "", part(0.5, 0.1), {.size = 10, .maxWidth = 100});
    const bool isOrdered = FournitureMissionDataManager::getInstance()->isOrderMtrlIncluded(material);
    // Either mark alone sits at 0.68 of the button's height. When both are wanted, the quest's
    // moves down to 0.46 to leave that place to the order's.
    if (isAskedByQuest(material)) addMark(button, "quest_mark", "SCRIPT_STR_QUESR_REQ", isOrdered ? 0.46 : 0.68);
    if (isOrdered) addMark(button, "order_mark", "SCRIPT_STR_FOURNITURE_REQ", 0.68);
}

void UIMtrlShop::addMark(Node* material, const char* image, const char* key, double height) {
    constexpr int kAboveTheBadge = 2;
    Node* bubble =
        addPicture(this, "UI_Resources_Q/Image_Legacy/bubble_icon_ex.png", points(0, 0), {0.85f, 0}, kAboveTheBadge);
    auto* mark = addPictureButton(material, std::string("UI_Resources_Q/Image_Recipe/") + image, "", part(0.87, height),
                                  {bubble, [bubble] { showFor(bubble); }});
    if (!mark || !bubble) return;
    mark->setZ(kAboveTheBadge);
    addText(bubble, textOf(key), part(0.5, 0.6), {.size = 11, .maxWidth = 105});
    bubble->setPosition(material->box().corner() + part(0.87, height + 0.08).in(*material));
    bubble->setVisible(false);
}

void UIMtrlShop::BackToGamePlay() {
    UISwallowPopup::BackToGamePlay();
    FournitureMissionDataManager::getInstance()->checkFournitureSubmissionComplete();
}

// --- The grades

const MtrlOrderGradeData* UIMtrlShop::grade() const {
    return MtrlOrderGradeDataManager::getInstance()->getItemByIndex(m_grade);
}

// The grade after the player's own is there to be bought, and those after it wait.
void UIMtrlShop::onBtnTab(int grade) {
    // With grade 2, tabs 1 to 3 answer and 4 and 5 do not. With grade 5 the limit is 5, not 6.
    if (grade < 1 || grade > std::min(playerGrade() + 1, kGrades)) return;
    m_grade = grade;
    engine::touches().windowChanged();
    for (int i = 1; i <= kGrades; ++i) {
        const std::string number = std::to_string(i);
        // Each tab has a plain and a chosen picture, of which one is visible. The lock goes by the
        // player's grade and not by the choice, so the grade for sale keeps its lock while its tab
        // is open.
        for (const auto& [id, visible] :
             {std::pair{"tab_", i != grade}, {"spTab_", i == grade}, {"lock_", i > playerGrade()}})
            if (Node* node = elementIfAny(id + number)) node->setVisible(visible);  // the first has no lock
    }
    showGrade();
}

// Switches between two faces of the same screen: materials to order for a grade he has, or the
// price for one he lacks. It runs again whenever the bag changes, so it must bear being repeated
// for the same grade.
void UIMtrlShop::showGrade() {
    const MtrlOrderGradeData* row = grade();
    if (!row) return;
    const bool isForSale = m_grade > playerGrade();
    for (int i = 1; i <= kMaterials; ++i)
        if (Node* material = element("mtrl_" + std::to_string(i))) material->setVisible(!isForSale);
    if (Node* place = element("later")) place->setVisible(!isForSale);
    for (const char* id : {"buy_ui_1", "buy_ui_2", "buy_ui_3", "buy_ui_4", "buy_text", "buy_grade"})
        if (Node* node = element(id)) node->setVisible(isForSale);
    // These figures are of the grade on show, so on the tab that is for sale he sees what he would
    // get.
    for (const auto& [label, text] : {std::pair{m_count, std::to_string(row->quantity)},
                                      {m_time, row->timeView},
                                      {m_cost, KivoUtility::getPriceString(row->cost)}})
        if (label) label->setText(text);
    for (Label* badge : m_badges)
        if (badge) badge->setText(MakeStr("x%d", row->quantity));
    // Has to come after the places were made visible above, because it hides those that this grade
    // has no material for.
    if (isForSale) setOrderGradeBuyUI(*row);
}

void UIMtrlShop::showHeld() {
    for (int i = 1; i <= kMaterials; ++i)
        if (Label* held = m_held[static_cast<size_t>(i)])
            held->setText(textOf("SCRIPT_STR_HAS_PIECES", InventoryItemDataManager::getInstance()->getItemTotalCount(
                                                              InventoryItemData::kOrderedMaterials, i)));
}

// Fills the four places of the price: fame in the first, materials in those that follow. What he
// is short of is written in red.
void UIMtrlShop::setOrderGradeBuyUI(const MtrlOrderGradeData& next) {
    const int fame = PlayerMoney::sharedData()->getFame();
    const auto show = [](Node* place, const std::string& name, Node* icon, const std::string& count, bool isShort) {
        addText(place, name, part(0.5, 0.84), {.size = 11, .maxWidth = 78});
        put(icon, place, part(0.5, 0.5));
        addText(place, count, part(0.5, 0.15), {.color = isShort ? kShort : kDark, .maxWidth = 78});
    };
    // The places are filled anew at each call, and without this the new texts and icons would lie
    // over the old ones.
    for (int i = 1; i <= 4; ++i)
        if (Node* place = element("buy_ui_" + std::to_string(i))) place->removeChildren();
    if (Node* place = element("buy_ui_1"))
        show(place, textOf("FAME"), KivoUtility::spriteWithFile("UI_Resources_brask/Image_Common/icon_fame_bbbig"),
             MakeStr("%s/%s", KivoUtility::getPriceString(fame), KivoUtility::getPriceString(next.limitFame)),
             fame < next.limitFame);
    for (int i = 0; const RecipeMtrl& material : next.materials) {
        const MaterialNeed need(material);
        // The first material, with i at 0, goes to buy_ui_2, since buy_ui_1 is taken by fame. A
        // need without a row leaves its place hidden.
        Node* place = element("buy_ui_" + std::to_string(i++ + 2));
        if (!place) continue;
        place->setVisible(need.row);
        if (need.row) show(place, need.row->name, need.icon(40), need.text(), need.isShort());
    }
    if (m_info) m_info->setText(textOf("MTRL_SHOP_INFO_TEXT", next.quantity));
    if (auto* buy = element<cUIButtonAction>("buy_grade")) {
        buy->removeChildren();
        addCost(buy, {Currency::gold, next.extendGold}, part(0.5, 0.55), {.size = 14});
        // Only fame disables the button. Missing materials or gold leave it working, so that a tap
        // can tell him about them.
        buy->setEnable(fame >= next.limitFame);
    }
}

// Fame, materials and gold are checked in that order, and the first that falls short ends the
// attempt. Too little fame ends it silently, as the button is disabled then anyway. Nothing is
// drawn here on success: changed() does that when the news of the risen grade arrives.
void UIMtrlShop::onBtnGradeBuy() {
    const MtrlOrderGradeData* next = grade();
    if (!next || PlayerMoney::sharedData()->getFame() < next->limitFame) return;
    if (InventoryItemDataManager::getInstance()->lacks(next->materials)) {
        openPopup(new PopupInventory(POPUP_INVENTORY_ORDER_GRADE_UP), {.tag = Tag::question});
        return;
    }
    if (!Cost{Currency::gold, next->extendGold}.canPay())
        return offerMoney(Currency::gold, {this, [this] { BackToGamePlay(); }});
    KivoSendDataItem::callUpgradeOrder(0);
}

// --- Orders

void UIMtrlShop::onBtnOrder(int material) {
    const MtrlOrderGradeData* row = grade();
    if (!row) return;
    // There must be room for the whole delivery, not just for one piece of it.
    if (!InventoryItemDataManager::getInstance()->checkCanMtrlOrder(material, row->quantity))
        return tell(textOf("POPUP_MENT_NEED_MORE_INVEN"));
    auto* orders = MtrlOrderManager::getInstance();
    const int box = orders->getEmptyBoxIndex();
    if (box < 0) return tell(textOf("MTRL_SHOP_NEED_MORE_SLOT"));
    if (!Cost{Currency::gold, row->cost}.canPay()) {
        // The box was picked before the gold was checked, so a refusal at this point has to call
        // the order off for that box.
        orders->cancelPrevOrder(box);
        return tell(textOf("MTRL_SHOP_NEED_MORE_GOLD"));
    }
    KivoSendDataItem::callMtrlOrder(material, row->grade, box);
}

void UIMtrlShop::changed(const MaterialOrderChanged& change) {
    using Change = MaterialOrderChanged;
    // Returns before the boxes are redrawn: this box is to change when the icon lands in it, and
    // startOrderAnimation sees to that.
    if (change.what == Change::kOrdered) return startOrderAnimation(change.material, change.box);
    if (change.what == Change::kGradeRisen) {
        // By now the stored grade must already be the new one. The tab is switched first, because
        // the effect is hung on the picture of the chosen tab.
        onBtnTab(playerGrade());
        return createOpenTabEffect(playerGrade());
    }
    for (UIMtrlShopOrderDP* box : m_boxes) box->show();
    if (change.what == Change::kDelivered) addEffectMtrl(change.material, change.box);
}

// --- What flies

namespace {

namespace act = engine::act;

}  // namespace

// Sends the material's icon in a curve from its button to the box, where it swells, fades and lets
// the box show its order. If there is no icon to send, the box shows it at once.
void UIMtrlShop::startOrderAnimation(int material, int box) {
    constexpr int kArrives = 113;
    constexpr float kPointsPerSecond = 300, kLeast = 0.5f;
    if (box < 0 || box >= static_cast<int>(m_boxes.size())) return;
    const auto place = static_cast<size_t>(box);
    const Node* from = element("mtrl_" + std::to_string(material));
    Sprite* icon = from ? RecipeMtrlManager::getInstance()->createIcon(material) : nullptr;
    // An earlier icon may still be on its way to the same box. Left there, its landing would clear
    // the entry that now belongs to the new one.
    if (m_flying[place]) m_flying[place]->removeFromParent();
    const Point start = from ? from->box().middle() : Point{};
    m_flying[place] = put(icon, this, points(start.x, start.y), {0.5f, 0.5f}, 2);
    if (!icon) return m_boxes[place]->show();
    const Point to = m_boxes[place]->position() + Point{36, 45};
    // The time depends on how far to the right the button is: from x = 330 it takes (330 - 30) /
    // 300 = 1 second, while x = 90 would give 0.2 and is raised to 0.5.
    icon->run(act::sequence({act::bezierTo(std::max((start.x - 30) / kPointsPerSecond, kLeast), start + Point{60, -40},
                                           start + Point{60, 80}, to),
                             act::together({act::scaleTo(0.3f, 3), act::fadeOut(0.3f)}),
                             act::call({this,
                                        [this, place] {
                                            playSound(kArrives);
                                            // Cleared before the icon removes itself, so the next
                                            // order for this box does not reach for one that is
                                            // gone.
                                            m_flying[place] = nullptr;
                                            m_boxes[place]->show();
                                        }}),
                             act::removeSelf()}));
}

// The way back: the icon leaves the box at half size, grows to full size and ends near the bottom
// of the screen. It is not kept in m_flying, so several deliveries can fly at once.
void UIMtrlShop::addEffectMtrl(int material, int box) {
    constexpr int kInTheBag = 20;
    Sprite* icon = RecipeMtrlManager::getInstance()->createIcon(material);
    if (!icon || box < 0 || box >= static_cast<int>(m_boxes.size())) return;
    const Point start = m_boxes[static_cast<size_t>(box)]->position() + Point{36, 35};
    put(icon, this, points(start.x, start.y), {0.5f, 0.5f}, 2);
    icon->setScale(0.5f);
    icon->run(act::sequence(
        {act::together({act::bezierTo(1.2f, start + Point{0, 40}, {598, 50}, {600, 25}), act::scaleTo(0.3f, 1)}),
         act::call({this,
                    [this](Node* arrived) {
                        playSound(kInTheBag);
                        // Added to the shop and not to the icon, which is removed in the next step
                        // and would take the effect with it.
                        addStrip(this, "UI_Resources_Q/Image_Legacy/effect_b",
                                 {.columns = 6, .seconds = 0.07f, .loops = 1},
                                 points(arrived->position().x, arrived->position().y));
                    }}),
         act::removeSelf()}));
}

void UIMtrlShop::createOpenTabEffect(int grade) {
    constexpr int kOpens = 1215;
    Node* tab = element("spTab_" + std::to_string(grade));
    // One effect at a time: while m_tabEffect is set, another call does nothing. The end listener
    // clears it again.
    if (!tab || m_tabEffect) return;
    auto* effect = make<CkivoCharacter>();
    effect->readyToRender(0, kOpens, false);
    effect->setAnimationAndLoopCount(kOpens, 0);
    effect->setEndListener({this, [this](Node* done) {
                                done->removeFromParent();
                                m_tabEffect = nullptr;
                            }});
    m_tabEffect = put(effect, tab, points(0, 0), {0, 0});
}

static TourStop ordered{"material shop",
                        [] {
                            // The empty box is asked for anew for each of the two orders, and both
                            // are sent before the shop opens.
                            for (const int material : {1, 4})
                                KivoSendDataItem::callMtrlOrder(material, playerGrade(),
                                                                MtrlOrderManager::getInstance()->getEmptyBoxIndex());
                            return openPopup(new UIMtrlShop, {.z = Z::panel});
                        },
                        3};
static TourStop next{"material shop grade", [] {
                         auto* shop = openPopup(new UIMtrlShop, {.z = Z::panel});
                         // Opens the tab that is for sale. At the highest grade there is none, so
                         // onBtnTab ignores the call and the shop stays on the player's own.
                         shop->onBtnTab(playerGrade() + 1);
                         return shop;
                     }};
