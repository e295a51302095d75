/*
 * Builds the yes/no popups of the game from one table, kQuestions, whose rows give the layout, the
 * lines, the button captions and two member functions. The constructor looks up the row by kind,
 * loads its layout, writes its lines and then runs the row's content function for prices, counters
 * or fields. A tap on yes goes to the opener's own callback if there is one, else to the row's
 * answer function, whose result decides whether the popup closes. Where it stays open for the
 * server, news callbacks turn it into a plain notice or, for the recommender, show an alert or
 * close it.
 */
#include "screens/dialogs/PopupXmlTwoButton.h"

#include <algorithm>

#include "commands/staff/KivoSendDataClerk.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/staff/LoveDegreeManager.h"
#include "data/staff/NpcManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/furniture/CFurnitureMng.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/VXRManager.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/recipes/MaterialSource.h"
#include "screens/staff/UIEmployees.h"
#include "state/PlayerNews.h"
#include "state/friends/FriendNews.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerGuests.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/StaffNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Speaker.h"

// One row of the table. Rows are filled by position, so a new field belongs at the end with a
// default, or each row has to be changed.
struct PopupXmlTwoButton::Question {
    struct Line {
        const char* text = nullptr;
        // Used by rows that give a key without a size, such as the two lines of kRestoreMaterials.
        float size = 10;
    };
    // The value is used as an index into kLayouts, so both lists must keep the same order and
    // length, thirteen entries each.
    enum Layout {
        notice,
        shop,
        staff,
        training,
        restoration,
        terms,
        recommender,
        menu,
        decoration,
        gift,
        rider,
        riderNotice,
        recipe,
    };

    int kind;
    Layout layout;
    Line lines[3];
    // With null, createControl() skips btn_ok and m_yes stays null. kFewGifts and kFriendTerms
    // have no yes and caption their no button with a confirmation instead.
    const char* yes;  // keys; null for no such button
    const char* no = "DESC_CANCEL";
    // Runs once, at the end of the constructor, when the layout is loaded and the lines stand. It
    // may therefore look up elements and add to m_lines.
    void (PopupXmlTwoButton::*content)() = nullptr;
    // Returns true to close the popup, false to keep it open. It is not called at all when the
    // opener has passed his own yes.
    bool (PopupXmlTwoButton::*answer)() = nullptr;  // else yes only closes
};

namespace {

constexpr const char* kLayouts[] = {"UI_Resources_Q/Xml/notice.xml",
                                    "UI_Resources_Q/Xml/shop_cashbuy_popup.xml",
                                    "UI_Resources_Q/Xml/manage_W1_popup1.xml",
                                    "UI_Resources_brask/Xml/alba_pop5.xml",
                                    "UI_social/lumo_popup_restoration.xml",
                                    "UI_social/lumo_license_1.xml",
                                    "UI_Resources_brask/Xml/tutorial_recommend_pop.xml",
                                    "UI_Resources_brask/Xml/work_pop.xml",
                                    "UI_Resources_Q/Xml/shop_deco_sell_buy_pop.xml",
                                    "UI_Resources_brask/Xml/shop_caracter_pop_gift.xml",
                                    "UI_Resources_brask/Xml/delivery_pop_twobtn_cost.xml",
                                    "UI_Resources_brask/Xml/delivery_pop_notice.xml",
                                    "UI_Resources_brask/Xml/recipe_pop2.xml"};
constexpr const char *kConfirm = "SCRIPT_STR_CONFIRM", *kYes = "SCRIPT_STR_YES", *kUnlock = "STR_POPUP_BUTTON_UNLOCK",
                     *kCancel = "DESC_CANCEL";
constexpr Color kWarning{217, 69, 51, 255};
using P = PopupXmlTwoButton;

// Takes the clerk's own id, not the id of his NPC. Callers must expect null.
ClerkData* clerkOf(int id) {
    return ClerkInven::getInstance()->getClerkDataByClerkID(id);
}

// What he likes, and what his next level takes.
const RecipeMtrlData* giftFor(const ClerkData* clerk) {
    // Goes from clerk to NPC to liked item, and gives null as soon as one of them is not found. A
    // result that is not null thus proves that the clerk was not null either, which callers rely
    // on when they read his level.
    const NpcData* npc = clerk ? NpcManager::getInstance()->getItemByNpcID(clerk->m_npcId) : nullptr;
    return npc ? RecipeMtrlManager::getInstance()->getItemByID(npc->likedItem) : nullptr;
}

}  // namespace

// The lookup takes the first row with the kind, and the last row stands for kinds without one, so
// new rows go before it. A text beginning with '[' or '%' is itself the format; other texts are
// keys into the string table. Lines left out have a null text, which ends the list.
const PopupXmlTwoButton::Question PopupXmlTwoButton::kQuestions[] = {
    {kNeedGold,
     Question::notice,
     {{"DESC_POPUP_CHARGE05", 14}, {"DESC_POPUP_CHARGE04", 14}},
     "STR_POPUP_BUTTON_CHARGE",
     kCancel,
     nullptr,
     &P::openGoldShop},
    {kNeedCash,
     Question::notice,
     {{"DESC_POPUP_CHARGE06", 14}, {"DESC_POPUP_CHARGE04", 14}},
     kUnlock,
     kCancel,
     nullptr,
     &P::openCashShop},
    {kBuyGold, Question::shop, {{"STR_POPUPXML_TEXT_BUY_GOLD", 12}}, kUnlock, kCancel, &P::addPrice, &P::buyGold},
    {kBuyCash, Question::shop, {{"STR_POPUPXML_TEXT_BUY_CASH", 13}}, kUnlock, kCancel, &P::addPrice},
    {kLearnTraining,
     Question::training,
     {{"STR_POPUPXML_BUY_TRAINING_MAIN", 13}},
     "SCRIPT_REGISTER",
     kCancel,
     &P::addPrice,
     &P::learnTraining},
    {kHire,
     Question::staff,
     {{"[      %s      ]", 20}, {"STR_CLERK_EMPLOY", 14}},
     kConfirm,
     kCancel,
     &P::addHiring,
     &P::hire},
    {kFire, Question::staff, {{"STR_CLERK_FIRE", 20}, {"STR_CLERK_FIRE2", 14}}, kConfirm, kCancel, nullptr, &P::fire},
    {kClerkLevel,
     Question::staff,
     {{"[  %s  ]", 20}, {"STR_CLERK_LVUP", 14}},
     kConfirm,
     kCancel,
     &P::addLevels,
     &P::raiseClerk},
    {kFewGifts,
     Question::staff,
     {{"SCRIPT_STR_NOT_ENOUGH_ITEM_TO_UPGRADE", 14}},
     nullptr,
     "DESC_CONFIRM",
     &P::addNeededGifts},
    {kRejoin, Question::notice, {{"SCRIPT_GAMESTART_STR23", 14}}, kYes, "SCRIPT_STR_EXIT_GAME", nullptr, &P::rejoin},
    {kRestoreMaterials,
     Question::restoration,
     {{"DESC_POPUP_MTRL_RESTORE02"}, {"DESC_POPUP_MTRL_RESTORE03"}},
     "SCRIPT_DO_RESTORE"},
    {kRestoreProducts,
     Question::restoration,
     {{"DESC_BEAUTY_PRODUCT_USER"}, {"DESC_BEAUTY_PRODUCT_RESTORE"}},
     kConfirm},
    {kFriendTerms, Question::terms, {{"DESC_FRIEND_RECOMMAND"}}, nullptr, "DESC_CONFIRM"},
    {kMessage,
     Question::notice,
     {{"DESC_FRIENDS_MENT_34F", 14}, {"DESC_FRIENDS_MENT_35", 14}},
     kConfirm,
     kCancel,
     nullptr,
     &P::writeMessage},
    {kMessage2,
     Question::notice,
     {{"DESC_FRIENDS_MENT_36", 14}, {"DESC_FRIENDS_MENT_37", 14}},
     kConfirm,
     kCancel,
     nullptr,
     &P::writeMessage},
    {kRecommender,
     Question::recommender,
     {{"STR_RECOMMEND_01", 12}, {"STR_RECOMMEND_03", 12}, {"STR_RECOMMEND_05", 12}},
     kConfirm,
     kCancel,
     &P::addRecommenderField,
     &P::sendRecommender},
    {kAddWriter, Question::notice, {{"STR_TWO_BTN_ADD_FRIEND_GUESTBOOK"}}, kYes},
    {kDeleteEntry, Question::notice, {{"STR_TWO_BTN_DELETE_GUESTBOOK"}}, kYes},
    {kMenuIdea, Question::menu, {{"STR_MENU_RECOMMEND_01"}, {"STR_MENU_RECOMMEND_02", 9}}, kConfirm},
    {kBuyBuff, Question::decoration, {{"STR_POPUPXML_TEXT_BUY_BUFF02"}}, kConfirm, kCancel, &P::addPrice, &P::buyBuff},
    {kMoreRequests,
     Question::decoration,
     {{"STR_POPUPXML_TEXT_BUY_BUFF02"}},
     kConfirm,
     kCancel,
     &P::addPrice,
     &P::moreRequests},
    {kGiveGifts,
     Question::gift,
     {{"STR_TWO_BTN_NPC_GIFT_01", 12.5f}, {"STR_TWO_BTN_NPC_GIFT_02", 12}, {"STR_TWO_BTN_NPC_GIFT_03", 12}},
     kConfirm,
     kCancel,
     &P::addGiftCount,
     &P::giveGifts},
    {kBuyRider, Question::rider, {{"STR_POPUPXML_TEXT_BUY_BUFF02", 14}}, kConfirm, kCancel, &P::addPrice, &P::buyRider},
    {kSellRider,
     Question::rider,
     {{"STR_POPUPXML_TEXT_SELL_ITEM", 14}},
     kConfirm,
     kCancel,
     &P::addPrice,
     &P::sellRider},
    {kPlaceRider,
     Question::riderNotice,
     {{"STR_POPUPXML_TEXT_PLACE_ITEM", 14}},
     kConfirm,
     kCancel,
     nullptr,
     &P::placeRider},
    {kKeepRider,
     Question::riderNotice,
     {{"STR_POPUPXML_TEXT_KEEP_ITEM", 14}},
     kConfirm,
     kCancel,
     nullptr,
     &P::placeRider},
    {kBuyRecipe, Question::recipe, {{"STR_POPUP_TEXT_BUY"}}, kUnlock, kCancel, &P::addPrice},
    {kBuyRecipe2, Question::recipe, {{"STR_POPUP_TEXT_BUY"}}, kUnlock, kCancel, &P::addPrice},
    {kFinishDelivery,
     Question::shop,
     {{"DESC_POPUP_QUICK_SELL03", 12}},
     "SCRIPT_STR_QUICK_DONE",
     kCancel,
     &P::addPrice,
     &P::finishDelivery},
    {kShowcase, Question::notice, {{"POPUP_TWO_SHOWCASE_KEEP"}}, kYes},
    {-1, Question::notice, {{"%s", 14}}, kYes},  // any other kind asks what its opener says
};

const PopupXmlTwoButton::Question& PopupXmlTwoButton::questionOf(int kind) {
    // The search stops one short of the end, so when nothing matches, find_if returns the position
    // of the last row, not one past the table. Kind 5, for example, has no row and gets the "%s"
    // question. The reference stays valid because the table is static.
    return *std::find_if(std::begin(kQuestions), std::end(kQuestions) - 1,
                         [kind](const Question& q) { return q.kind == kind; });
}

// m_question is set before load(), which needs its layout and leads to the controls that read its
// captions. The lines come after load(), since they hang on the sub_pop element.
PopupXmlTwoButton::PopupXmlTwoButton(int kind, QuestionValues values)
    : m_kind(kind), m_values(std::move(values)), m_question(questionOf(kind)) {
    load(kLayouts[m_question.layout]);
    setPositionCenter();
    // The first line starts higher if a second follows: 0.66 with two or more lines, 0.65 for one
    // line with further content, 0.6 for one line alone. Each next line is 0.1 lower, so the three
    // gift lines stand at 0.66, 0.56 and 0.46.
    double height = m_question.lines[1].text ? 0.66 : m_question.content ? 0.65 : 0.6;
    for (const Question::Line& line : m_question.lines) {
        if (!line.text) break;
        // With the name Mina, "[  %s  ]" becomes "[  Mina  ]" without a look into the string
        // table. A key is looked up, with the name handed along for its placeholder.
        const std::string text = *line.text == '[' || *line.text == '%' ? MakeStr(line.text, m_values.text)
                                                                        : textOf(line.text, m_values.text);
        // The gift lines each need a different value, not just the name, so giftLine() composes
        // them and the text made above is not used.
        m_lines.push_back(addLine(kind == kGiveGifts ? giftLine(line.text) : text, height, line.size));
        height -= 0.1;
    }
    if (m_question.content) (this->*m_question.content)();
    // hire() and fire() leave the popup open. These two pieces of news are what turns it into a
    // notice once the deed is done.
    if (kind == kHire) news::hear<ClerkHired>({this, &PopupXmlTwoButton::empOk});
    if (kind == kFire) news::hear<ClerkFired>({this, &PopupXmlTwoButton::fireOk});
}

Label* PopupXmlTwoButton::addLine(const std::string& text, double height, float size) {
    // A line may take nine tenths of the window's width. Without a sub_pop element the width is
    // given as 0.
    Node* window = element("sub_pop");
    return addText(window, text, part(0.5, height),
                   {.size = size, .box = {window ? window->size().width * 0.9f : 0, 0}, .z = 1});
}

// Decides by id and kind whether a resource of the layout becomes a node. Several kinds share a
// layout, so a resource that belongs to only some of them has to be tested against m_kind here.
// Ids that are not listed get no node.
void PopupXmlTwoButton::createControl(UIResource* r) {
    const bool isCash = m_values.price.currency == Currency::cash;
    const auto addIf = [&](bool wanted) {
        if (wanted) makeSprite(r, this);
    };
    // The labels are hashes worked out at compile time; two listed ids with the same hash would
    // not compile, as case labels must differ.
    switch (hashStr(r->id)) {
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("bk_sub"):
        case hashStr("bgmoney"): addIf(true); break;
        case hashStr("sp_notice"):
            if (Sprite* title = makeSprite(r, this)) title->setPosition(part(0.5, 0.92).in(*this));
            break;
        case hashStr("btn_ok"):
            // Without a yes caption there is no button.
            if (m_question.yes) m_yes = addButton(r, textOf(m_question.yes), {this, &PopupXmlTwoButton::onBuyYes});
            break;
        case hashStr("btn_cancel"):
            m_no = addButton(r, textOf(m_question.no), {this, &PopupXmlTwoButton::onClose});
            break;
        case hashStr("cash_buy"): addIf(m_kind == kBuyCash); break;
        // kBuyGold and kBuyCash share the shop layout, so each one picks its own picture here and
        // above.
        case hashStr("gold_buy"):
            addIf(m_kind == kBuyGold || m_kind == kBuyRecipe || m_kind == kBuyRecipe2 || m_kind == kFinishDelivery);
            break;
        case hashStr("sp_info"):
        case hashStr("arbeit_reg"): addIf(m_kind == kLearnTraining); break;
        case hashStr("popup_title_11_employee-hd"): addIf(m_kind == kFire); break;
        case hashStr("bg_cost"): addIf(m_kind == kHire || m_kind == kClerkLevel); break;
        // Hiring can cost either currency, so exactly one of the two icons is made for it. Raising
        // a clerk shows the gold icon whatever the currency of the price.
        case hashStr("icon_gold"): addIf(m_kind == kClerkLevel || (m_kind == kHire && !isCash)); break;
        case hashStr("icon_cash"): addIf(m_kind == kHire && isCash); break;
        case hashStr("mtrl_box"): addIf(m_kind == kFewGifts); break;
        case hashStr("btn_source"):
            if (m_kind == kFewGifts) addButton(r, "", {this, &PopupXmlTwoButton::goForGifts});
            break;
        case hashStr("bg_giftcount"): addIf(m_kind == kGiveGifts); break;
        case hashStr("btn_plus"):
            // A tap counts one gift. The button is also kept in m_plus, because holdButtons() asks
            // it whether it is still pressed and giftCountControl() updates it at the limits.
            if (m_kind == kGiveGifts) m_plus = makeButton(r, {this, [this] { giftCountControl(true, 1); }}, this);
            break;
        case hashStr("btn_minus"):
            if (m_kind == kGiveGifts) m_minus = makeButton(r, {this, [this] { giftCountControl(false, 1); }}, this);
            break;
        case hashStr("panel"): addIf(m_kind == kRecommender); break;
        case hashStr("bar_nickname"):
            if (m_kind != kRecommender) break;
            // The edit step is set before the keyboard opens, and BackToGamePlay() sets it back.
            // The touch stop set here is lifted again by setAlertLabelRecommender() when a name is
            // refused, so that the player can try another.
            m_field = makeButton(r, {this, [this] {
                                         m_field->setTouchStop(true);
                                         VXRManagerAndroid::getInstance()->setEditStep(VXRManager::kEditRecommender);
                                         MobileKivoImplAndroid::getInstance()->OpenKeyBoardRecommender();
                                     }}, this);
            break;
        case hashStr("btnbox"):
            if (m_kind == kMenuIdea)
                addText(makeSprite(r, this), textOf("STR_MENU_RECOMMEND_03"), part(0.5, 0.5), {.size = 8});
            break;
    }
}

// --- Prices and people

void PopupXmlTwoButton::addPrice() {
    // Layouts name the price bar differently: bgmoney is tried first, then bg_cost.
    Node* bar = elementIfAny("bgmoney");
    if (!bar) bar = element("bg_cost");
    // A price written by the store wins over m_values.price and is shown exactly as given, such as
    // "$ 1.99".
    if (m_values.storePrice.empty())
        addCost(bar, m_values.price, part(0.5, 0.5), {.size = 13});
    else
        addText(bar, m_values.storePrice, part(0.5, 0.5), {.size = 13});
}

void PopupXmlTwoButton::addHiring() {
    addPrice();
    // For hiring, m_values.id is the id of the NPC, since he is no clerk yet. Other kinds put a
    // clerk's id there.
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(m_values.id);
    if (!npc) return;
    // A waitress has work if there are tables; for other jobs it depends on whether the post for
    // the job is in the shop. Without work the popup only adds a warning, and yes can still hire.
    const bool hasWork = npc->job == jobWaitress
                             ? CFurnitureMng::sharedMng()->hasTables()
                             : KivoSendDataClerk::postFor(npc->job, static_cast<int>(m_values.key)).inShop;
    if (hasWork) return;
    // Stands below the two lines at 0.66 and 0.56. Being in m_lines, it is emptied by
    // becomeNotice() with the rest.
    m_lines.push_back(addLine(textOf("CLERK_WOULD_WAIT", m_values.text), 0.47, 11));
    if (m_lines.back()) m_lines.back()->setTextColor(kWarning);
}

void PopupXmlTwoButton::addLevels() {
    // Raising a clerk costs money and gifts, so the bar shows both: the price on the left, the
    // gift and its number on the right. The number is getMaxPoint() of the present level, the same
    // that raiseClerk() sends.
    const ClerkData* clerk = clerkOf(m_values.id);
    Node* bar = element("bg_cost");
    addCost(bar, m_values.price, part(0.27, 0.5), {.size = 12});
    // clerk is read below without a test of its own, because giftFor() returns null for a null
    // clerk.
    if (const RecipeMtrlData* gift = giftFor(clerk); gift && bar) {
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", gift->image, {20, 20}, {0.5f, 0.5f}), bar,
            part(0.62, 0.5));
        addText(bar, std::to_string(LoveDegreeManager::getInstance()->getMaxPoint(clerk->m_loveLevel)), part(0.82, 0.5),
                {.size = 12});
    }
    // A clerk on level 3 reads "3 ▶ 4". If he is not found, the line reads "0 ▶ 1" and the gift is
    // left out.
    const int level = clerk ? clerk->m_loveLevel : 0;
    Node* window = element("sub_pop");
    addText(window, std::to_string(level), part(0.44, 0.46), {.size = 14, .z = 1});
    addText(window, "▶", part(0.5, 0.46), {.size = 14, .z = 1});
    addText(window, std::to_string(level + 1), part(0.56, 0.46), {.size = 14, .color = {26, 178, 6, 255}, .z = 1});
}

void PopupXmlTwoButton::addNeededGifts() {
    // This kind has no yes button, so the remaining one moves to the middle and takes the orange
    // look.
    if (m_no) {                                    // the only way on
        m_no->setX(size().width / 2);
        KivoUtility::initSpriteWithFile(m_no, "UI_Resources_Q/Image_Common/btn_orange_4");
    }
    const ClerkData* clerk = clerkOf(m_values.id);
    const RecipeMtrlData* gift = giftFor(clerk);
    Node* box = element("mtrl_box");
    if (!gift || !box) return;
    // Shown as held/needed, and in the warning colour only while too few are held: 3/10 is
    // coloured, 10/10 is not.
    const int needed = LoveDegreeManager::getInstance()->getMaxPoint(clerk->m_loveLevel);
    const int held = InventoryItemDataManager::getInstance()->getItemTotalCount(0, gift->mtrlNum);
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", gift->image, {30, 30}, {0.5f, 0.5f}), box,
        part(0.27, 0.5));
    addText(box, MakeStr("%d/%d", held, needed), part(0.695, 0.5),
            {.size = 18, .color = held < needed ? kWarning : TextLook{}.color});
}

// To where they are found.
void PopupXmlTwoButton::goForGifts() {
    // The gift and the staff screen are looked up while the popup is still open; after it closes,
    // only these locals are used. The popup goes first, then the staff screen behind it, then the
    // way leads to the source. If no gift is found, both still close and nothing opens.
    const RecipeMtrlData* gift = giftFor(clerkOf(m_values.id));
    const Ptr<UIEmployees> staff = findOnFloor<UIEmployees>();
    BackToGamePlay();
    if (staff) staff->BackToGamePlay();
    if (gift) goToItemSource(gift->kind, gift->mtrlNum);
}

// --- Gifts for a clerk: how many, at a tap or as long as the finger stays down

std::string PopupXmlTwoButton::giftLine(std::string_view key) const {
    // The first line tells how many gifts the player holds, the second the clerk's nickname, or
    // nothing if he is not found. Any other key is answered with the third line, which takes the
    // opener's text.
    const ClerkData* clerk = clerkOf(m_values.id);
    const NpcData* npc = clerk ? NpcManager::getInstance()->getItemByNpcID(clerk->m_npcId) : nullptr;
    if (key == "STR_TWO_BTN_NPC_GIFT_01")
        return textOf("STR_TWO_BTN_NPC_GIFT_01", PlayerGuests::sharedData()->getM_npcGift());
    if (key == "STR_TWO_BTN_NPC_GIFT_02") return textOf("STR_TWO_BTN_NPC_GIFT_02", npc ? npc->nickname : "");
    return textOf("STR_TWO_BTN_NPC_GIFT_03", m_values.text);
}

void PopupXmlTwoButton::addGiftCount() {
    constexpr float kRepeat = 0.3f;
    m_giftLabel = addText(element("bg_giftcount"), "", part(0.5, 0.5), {.size = 14});
    // A step of 0 changes no number, but writes the first "0" into the empty label and sets both
    // buttons to what is possible.
    giftCountControl(false, 0);
    // The timer runs until BackToGamePlay() stops it.
    every(kRepeat, {this, &PopupXmlTwoButton::holdButtons});
}

void PopupXmlTwoButton::holdButtons(float) {
    constexpr int kStep = 3;
    // At each tick, 0.3 seconds apart, a held button counts three, about ten gifts a second. From
    // 0 to the limit of 99 that takes 33 ticks, or some ten seconds.
    if (m_plus && m_plus->isPressed()) giftCountControl(true, kStep);
    if (m_minus && m_minus->isPressed()) giftCountControl(false, kStep);
}

// How many gifts the clerk can still be pleased with; `index` is what one of them counts.
int PopupXmlTwoButton::usefulGifts() const {
    const ClerkData* clerk = clerkOf(m_values.id);
    const auto* degrees = LoveDegreeManager::getInstance();
    // index is the divisor below, so 0 must not get past this line.
    if (!clerk || m_values.index <= 0) return 0;
    // Adds up what the levels from the present one to the last but one still take, less the points
    // he already has. Say he is on level 2 of 5 with 50 points and the levels take 100, 200 and
    // 300: 600 - 50 leaves 550. At 20 points a gift that makes 27, since the division drops the
    // rest.
    int points = -clerk->m_lovePoints;
    // Level 0 is counted from level 1. On the highest level the loop does not run, and the result
    // is 0.
    for (int degree = std::max(1, clerk->m_loveLevel); degree < degrees->getMaxLevel(); ++degree)
        points += degrees->getMaxPoint(degree);
    return std::max(0, points / m_values.index);
}

void PopupXmlTwoButton::giftCountControl(bool up, int step) {
    constexpr int kMost = 99;
    const int held = PlayerGuests::sharedData()->getM_npcGift();
    // The smallest of three limits holds: what still helps the clerk, what the player owns, and
    // 99. It is worked out anew at each step, so a changed stock counts at once.
    const int most = std::min({usefulGifts(), held, kMost});
    // Steps are cut at the limits, not refused: with a limit of 99, 97 and a step of 3 give 99;
    // going down, 2 and a step of 3 give 0.
    m_gifts = up ? std::min(m_gifts + step, most) : std::max(0, m_gifts - step);
    if (m_giftLabel) m_giftLabel->setText(std::to_string(m_gifts));
    showSteps(m_minus, m_gifts > 0, m_plus, m_gifts < most);
}

// --- Who recommended the game?

void PopupXmlTwoButton::addRecommenderField() {
    constexpr int kJoon = 1;
    addSpeaker(this, kJoon);
    addText(element("panel"), textOf("STR_RECOMMEND_06"), part(0.5, 0.55), {.size = 11});
    // Stands inside the input field as a hint until recvJNIText() replaces it with the typed name.
    m_recommender = addText(m_field, textOf("STR_RECOMMEND_02"), part(0.5, 0.5), {.size = 8});
    // Typing, refusal and answer arrive as separate news: the first changes the text, the second
    // switches the alert, the third either shows the alert or ends the popup.
    news::hear<RecommenderTyped>({this, [this](const RecommenderTyped& typed) { recvJNIText(typed.name); }});
    news::hear<RecommenderRefused>(
        {this, [this](const RecommenderRefused& refused) { setAlertLabelRecommender(refused.isRefused); }});
    news::hear<RecommenderAnswered>(
        {this, [this](const RecommenderAnswered& answered) { callbackRecommender(answered.isTaken, answered.code); }});
}

void PopupXmlTwoButton::recvJNIText(const std::string& recommender) {
    // Only the display changes. The name is not kept here, and sendRecommender() does not pass it
    // on either.
    if (m_recommender) m_recommender->setText(recommender);
}

void PopupXmlTwoButton::setAlertLabelRecommender(bool show) {
    // The alert is made at the first call, even one that hides it, and then only switched on and
    // off, so repeated refusals do not pile up labels.
    if (!m_recommenderAlert)
        m_recommenderAlert = addText(this, textOf("DESC_POPUP_XML_TWO_MENT_01"), part(0.5, 0.27),
                                     {.size = 8, .color = {232, 0, 0, 255}, .z = 2});
    m_recommenderAlert->setVisible(show);
    if (!show) return;
    MobileKivoImplAndroid::getInstance()->CloseKeyBoard();
    if (m_field) m_field->setTouchStop(false);
}

void PopupXmlTwoButton::callbackRecommender(bool known, const std::string& text) {
    // An unknown recommender leaves the popup open with the alert, ready for another try. A known
    // one clears the alert, closes the popup and opens a one-button notice with the answer's text.
    setAlertLabelRecommender(!known);
    if (!known) return;
    BackToGamePlay();
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kRecommended, {.text = text}));
}

// --- After the answer of the server

void PopupXmlTwoButton::empOk() {
    // The search goes by NPC id, as that is what m_values.id holds for hiring. If the clerk is not
    // found, the usual message appears instead of the one about missing work.
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByNpcID(m_values.id);
    const bool isIdle = clerk && !CFurnitureMng::sharedMng()->hasWork(*clerk);
    becomeNotice(textOf(isIdle ? "CLERK_WITHOUT_WORK" : "DESC_EMPLOYEES_MENT_10", m_values.text));
}
void PopupXmlTwoButton::fireOk() { becomeNotice(textOf("DESC_EMPLOYEES_MENT_11", m_values.text)); }

void PopupXmlTwoButton::becomeNotice(const std::string& text) {
    // The message goes into the first line. The others are emptied rather than removed, since
    // m_lines keeps pointers to them.
    for (size_t i = 0; i < m_lines.size(); ++i)
        if (m_lines[i]) m_lines[i]->setText(i == 0 ? text : "");
    // Which of these exist depends on the kind and the currency, hence the lookup that accepts
    // missing ones. With btn_ok hidden, the request cannot be sent a second time from here.
    for (const char* gone : {"btn_ok", "bg_cost", "icon_gold", "icon_cash", "popup_title_11_employee-hd"})
        if (Node* node = elementIfAny(gone)) node->setVisible(false);
    if (!m_no) return;
    m_no->setX(size().width / 2);
    KivoUtility::initSpriteWithFile(m_no, "UI_Resources_Q/Image_Common/btn_orange_4");
    // The button is emptied before it gets its new caption, so that the two do not overlap.
    m_no->removeChildren();
    addText(m_no, textOf("DESC_CONFIRM"), part(0.5, 0.55), {.size = 13});
}

// --- Yes and no

void PopupXmlTwoButton::onBuyYes() {
    // The opener's callback replaces the answer of the kind, which is then not run. The popup
    // closes before the callback is called.
    if (m_values.yes) {
        BackToGamePlay();
        return m_values.yes();
    }
    // Without an answer function the popup simply closes. hire() and fire(), for example, return
    // false and so keep it open.
    if (!m_question.answer || (this->*m_question.answer)()) BackToGamePlay();
}

void PopupXmlTwoButton::BackToGamePlay() {
    // Both buttons close the popup through here, so whatever a kind has set up outside itself must
    // be undone here: the HUD's mark for the rejoin notice, the edit step and the keyboard. The
    // flag passed on is true only while fewer than two popups are counted.
    stopTimers();
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI(); hud && m_kind == kRejoin) hud->setRejoinNoticeOpen(false);
    if (m_kind == kRecommender) {
        VXRManagerAndroid::getInstance()->setEditStep(VXRManager::kEditNothing);
        MobileKivoImplAndroid::getInstance()->CloseKeyBoard();
    }
    UISwallowPopup::BackToGamePlayWithIconControl(popupCount < 2);
}

// Each kind has its stop.
static const bool onTour = [] {
    // Runs once at program start, when onTour is initialised. Of the 38 numbers from 0 to 37, the
    // eight listed below have no name in the enum and are skipped, which leaves 30 stops. A new
    // kind after kShowcase needs a new upper bound here.
    for (int kind = 0; kind <= PopupXmlTwoButton::kShowcase; ++kind) {
        constexpr int kProfiles[] = {13, 14, 15, 16, 22}, kNone[] = {5, 10, 11};
        if (std::count(std::begin(kProfiles), std::end(kProfiles), kind) ||
            std::count(std::begin(kNone), std::end(kNone), kind))
            continue;
        // Kind 7 is called "offer 07". The stops are never deleted, and each captures its own copy
        // of kind, as the loop variable is long gone when the stop is shown.
        new TourStop{MakeStr("offer %02d", kind), [kind] {
                         const auto& clerks = ClerkInven::getInstance()->clerkList();
                         // One set of sample values serves all kinds, since each reads only what
                         // it needs. The index of 5, for instance, makes a gift count five points.
                         QuestionValues values{.text = "Mina", .price = {Currency::gold, 1200}, .index = 5};
                         if (!clerks.empty()) values.id = clerks.front()->m_clerkId;
                         if (kind == P::kBuyCash) values.storePrice = "$ 1.99";
                         return openPopup(new PopupXmlTwoButton(kind, values), {.tag = Tag::question});
                     }};
    }
    return true;
}();
