/*
 * Shows the work running at one bench, with its yield and time left, and offers two ways to have
 * it sooner. The constructor turns the given end into a second, fixes the price, loads the layout,
 * for which createControl makes the parts, and starts the countdown that drives timeTick. Cash
 * leads through a question to the collect order, and tickets lead to PopupQuickTime. The recipe
 * may be missing from the table; then nothing but the close button is made.
 */
#include "screens/recipes/PopupSpRcpQuickMake.h"

#include <ctime>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/PopupQuickTime.h"
#include "screens/recipes/RecipeYield.h"
#include "screens/recipes/RunningWork.h"
#include "state/KivoUtilityTime.h"
#include "state/items/LaboratoryManager.h"
#include "state/player/PlayerClock.h"
#include "state/staff/ClerkInven.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr const char* kLayout = "UI_Resources_Q/Xml/sp_rcp_quick_make.xml";
constexpr Color kDark{67, 53, 33, 255}, kSoft{116, 93, 67, 255};

// Adds the clerks' percentage for this skill. The product is taken in 64 bits so that a large
// amount does not overflow, and the division drops the fraction: 250 at a rate of 15 gives 250 +
// 3750 / 100 = 287.
int withClerks(int amount, int skill) {
    const int rate = ClerkInven::getInstance()->getClerkTotalBuffRate(skill, -1);
    return static_cast<int>(amount + int64_t{amount} * rate / 100);
}

}  // namespace

// The end arrives as digits in a number and goes through a string, since calcTotalSec reads the
// date as text. A recipe that find() does not know leaves m_recipe empty, the price at 0 and the
// countdown unstarted.
PopupSpRcpQuickMake::PopupSpRcpQuickMake(int64_t key, int64_t end, int recipe, int level, bool paid)
    : m_key(key),
      m_isPaid(paid),
      m_recipe(RecipeDPInfo::find(true, recipe, level)),
      m_end(KivoUtility::calcTotalSec(std::to_string(end))) {
    if (!m_recipe) {
        load(kLayout);  // it can at least be closed
        return;
    }
    const SpecialRecipeData& row = *m_recipe->special;
    // The deduction comes before the price and the countdown, as both rest on m_end. With 3600
    // seconds to go and 600 saved, the player is quoted a price for 3000 and sees 3000 run down.
    if (paid) m_end -= CFurnitureSpecialRecipe::secondsSaved(row);
    // Set before load(), because createControl writes the price on the cash button.
    m_price = finishPrice(row.finishCash, row.finishAddCash, m_end - PlayerClock::sharedData()->get_totalsecond());
    load(kLayout);
    // Started after load(), so that the label timeTick writes to has been made.
    m_countdown.run(this, m_end, &PopupSpRcpQuickMake::timeTick);
}

void PopupSpRcpQuickMake::createControl(UIResource* r) {
    // The close button comes before the check for a recipe, so a popup without one can still be
    // left. Everything below the check reads m_recipe freely.
    if (r->id == "btn_x") makeButton(r, {this, &PopupSpRcpQuickMake::BackToGamePlay}, this);
    if (!m_recipe) return;
    const SpecialRecipeData& row = *m_recipe->special;
    // The number is anchored at its right edge, so longer amounts grow to the left, towards the
    // icon, and stay inside the plate.
    const auto amount = [&](int value) {
        addText(createSprite(r->id.c_str()), KivoUtility::getPriceString(value), part(0.9, 0.46),
                {.size = 12, .color = kDark, .anchor = {1, 0.5f}});
    };
    // The picture hangs on a different element from the one being handled, so the holder must
    // exist by the time its icon's turn comes.
    const auto icon = [&](const char* holder, const char* picture, Place at, float scale) {
        if (Sprite* made = addPicture(element(holder), picture, at)) made->setScale(scale);
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("sub_pop"):
            if (Sprite* panel = createSprite("sub_pop"))
                addText(panel, textOf("SCRIPT_STR_MAKING_GOODS"),
                        points(panel->size().width * 0.5, panel->size().width * 0.85), {.size = 14});
            break;
        case hashStr("btn_cash"):
            addWay(r, &PopupSpRcpQuickMake::onBuyYes, textOf("SCRIPT_STR_USE_CASH_DONE", m_price), part(0.6, 0.55),
                   0.33f);
            break;
        case hashStr("icon_cash"):
            icon("btn_cash", "UI_Resources_Q/Image_Common/icon_cash.png", part(0.16, 0.55), 0.8f);
            break;
        case hashStr("btn_time"):
            addWay(r, &PopupSpRcpQuickMake::onBtnTime, textOf("SCRIPT_STR_TIME_BUFF2"), part(0.5, 0.55), 0.67f);
            break;
        case hashStr("sp_gold"): amount(withClerks(row.gold, NpcWorkSkillData::kMoreSpecialGold)); break;
        case hashStr("sp_exp"): amount(withClerks(row.exp, NpcWorkSkillData::kMoreSpecialExp)); break;
        case hashStr("icon_gold"):
            icon("sp_gold", "UI_Resources_Q/Image_Common/icon_gold.png", part(0.15, 0.46), 0.95f);
            break;
        case hashStr("icon_exp"):
            icon("sp_exp", "UI_Resources_Q/Image_Recipe/icon_exp.png", part(0.15, 0.47), 0.9f);
            break;
        case hashStr("icon_clock"):
            icon("sp_icon", "UI_Resources_Q/Image_Recipe/icon_clock.png", part(0.15, 0.1), 1);
            break;
        case hashStr("sp_icon"):
            if (Sprite* box = createSprite("sp_icon")) {
                Node* picture = m_recipe->icon(box->size().width * 0.8f);
                picture->setPosition(box->size().width * 0.5f, box->size().height * 0.55f);
                box->add(picture);
                // Left empty here; timeTick fills it in.
                m_timer = addText(box, "", part(0.55, 0.1), {.size = 9, .color = kDark});
            }
            break;
        case hashStr("sp_count"): addCount(createSprite("sp_count")); break;
        case hashStr("sp_name"):
            if (Sprite* box = createSprite("sp_name")) {
                addText(box, m_recipe->name, part(0.5, 0.3),
                        {.size = 12, .color = kSoft, .maxWidth = box->size().width * 0.95f});
                addText(box, MakeStr("Lv.%d", m_recipe->level), part(0.032, 0.779),
                        {.size = 13, .color = kSoft, .anchor = {0, 0.5f}});
            }
            break;
        default: break;
    }
}

// Places the button by the panel's size, which overrides where the layout put it: on a panel 300
// wide, x = 0.33 and x = 0.67 set the two buttons at 99 and 201. Without the button or the panel
// there is nothing to place or label.
void PopupSpRcpQuickMake::addWay(UIResource* r, void (PopupSpRcpQuickMake::*pressed)(), const std::string& text,
                                 Place at, float x) {
    Node* button = makeButton(r, {this, pressed}, this);
    Node* panel = element("sub_pop");
    if (!button || !panel) return;
    button->setPosition(panel->size().width * x, panel->size().height * 0.2f);
    addText(button, text, at, {.size = 10, .color = kDark, .maxWidth = button->size().width * 0.68f});
}

void PopupSpRcpQuickMake::addCount(Node* box) {
    const SpecialRecipeData& row = *m_recipe->special;
    // The extra goods of a paid bench are added first, and the laboratory's percentage then
    // applies to the raised count. With a count of 10, 2 more for cash and a rate of 25, that is 2
    // + 0.25 * 12 = 5 more, so 15 is shown. The cast drops part goods, so a small rate may add
    // nothing and leave the usual colour.
    int more = m_isPaid ? row.moreForCash : 0;
    if (const float rate = LaboratoryManager::getInstance()->getBuffRate(ResearchData::kSpecialCount); rate > 0)
        more += static_cast<int>(rate / 100 * static_cast<float>(row.count + more));
    const TextLook look{.size = 10, .color = kSoft};
    addText(box, std::to_string(row.count + more), part(0.5, 0.6), more >= 1 ? boosted(look) : look);
}

// At zero the clock gives way to the finished text and the shortcuts go, as there is no time left
// to save. The label is missing if the layout had no sp_icon.
void PopupSpRcpQuickMake::timeTick(int64_t left) {
    if (m_timer) m_timer->setText(left > 0 ? KivoUtility::clockText(left) : textOf("SCRIPT_SELL_FINISH"));
    if (left <= 0) hideShortcuts(*this);
}

void PopupSpRcpQuickMake::onBuyYes() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    // The callback is tied to the scene and takes copies of the key and price, because this popup
    // closes as soon as the question is up and its members must not be read later.
    ask(textOf("SCRIPT_SP_RCP_USE_CASH_DONE", m_price),
        {floor, [key = m_key, price = m_price] {
             // The bench is looked up again by its key when the player answers, since its state
             // may have changed since the question opened. If it is not found, the work counts as
             // unfinished and the quoted price stands.
             const auto* bench = dynamic_cast<const CFurnitureSpecialRecipe*>(
                 CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(static_cast<int>(key)));
             const bool isDone = bench && bench->getMakeState() == eSP_RCP_FUR_STATE::done;  // while he read
             // Work that ended in the meantime is collected for 0 instead of the quoted price, and
             // the order carries the same amount that was checked here.
             const Cost cost{Currency::cash, isDone ? 0 : price};
             if (!cost.canPay()) return offerMoney(cost.currency);
             KivoSendDataItem::callOrderCraftCollect(key, static_cast<int>(cost.amount));
         }});
    BackToGamePlay();
}

void PopupSpRcpQuickMake::onBtnTime() {
    // Stays open when the ticket popup does not come up, so the player keeps the other choice.
    if (PopupQuickTime::open()) BackToGamePlay();
}

static TourStop stop{"workbench at work", [] {
                         // 3725 seconds are 1:02:05, so the sample shows hours, minutes and
                         // seconds at once. The format gives twelve digits, the form the
                         // constructor takes, and they fit the buffer with their end mark.
                         const std::time_t end = PlayerClock::sharedData()->get_totalsecond() + 3725;
                         char date[16];
                         std::strftime(date, sizeof date, "%y%m%d%H%M%S", std::gmtime(&end));
                         return openPopup(new PopupSpRcpQuickMake(1, engine::toInt64(date), 1, 1, false),
                                          {.tag = Tag::question});
                     }};
