/*
 * Builds the page of one box of heroes and takes a draw from the touch to the request. The box's
 * type chooses the texts and the grades, and whether a list of premium heroes or a few examples
 * are shown. A touch goes to onBtnGacha, which looks at the price, then to a question, and from
 * its answer to sendDataRadomBuyCall. While the recruiting lesson runs, a single draw from the
 * plain box skips both price and question.
 */
#include "screens/heroes/UICommonDrawGacha.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "screens/dialogs/Offers.h"
#include "screens/heroes/GachaEventLayer.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/Mercenary.h"
#include "screens/heroes/UIMercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/Buttons.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PopupCell.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
// The type that stands in the fourth row of lookOf's table; it has its own list and its own
// request.
constexpr int kPremiumBox = 4;
constexpr Color kRed{173, 42, 25, 255};

// Whose box it is, and which grades are in it.
struct BoxLook {
    const char *title, *tip;
    int lowest, highest;
};
const BoxLook& lookOf(int type) {
    static constexpr BoxLook kLooks[] = {{"SCRIPT_GACHA_NORMAL", "SCRIPT_GACHA_TIP_1", 1, 3},
                                         {"SCRIPT_GACHA_HIGH", "SCRIPT_GACHA_TIP_2", 3, 5},
                                         {"SCRIPT_GACHA_THEME", "SCRIPT_GACHA_TIP_2", 3, 5},
                                         {"SCRIPT_GACHA_PREMIUM", "SCRIPT_GACHA_TIP_3", 5, 6}};
    // Types count from 1 and rows from 0: type 3 reads row 2, with grades 3 to 5. A type outside
    // the table falls back to the first row.
    const BoxLook* look = at(kLooks, type - 1);
    return look ? *look : kLooks[0];
}

class PremiumDp : public PopupCell {
public:
    PremiumDp(UIBasePopup* hub, const sPremiumItem& item) : PopupCell(hub, ""), m_item(item) {}
    void loadSprite() override {
        // The size is set before the hero is looked up, so a cell whose hero is unknown stays
        // blank but keeps its place in the list.
        setSize(HeroFace::kSize);
        const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(m_item.mercenary);
        if (!hero) return;
        Node* face = put(make<HeroFace>(*hero), this, points(0, 0), {0, 0});
        addText(face, hero->nickname, part(0.5, 0.12),
                {.size = 9, .color = {255, 243, 220, 255}, .outline = 1, .maxWidth = 56});
        if (m_item.isSpecial) addPicture(face, std::string(kFolder) + "ribbon_special", part(1.02, 1.02), {1, 1});
    }

private:
    const sPremiumItem m_item;
};

}  // namespace

UICommonDrawGacha::UICommonDrawGacha(UIMercenary& hub, const BoxListData& box) : m_hub(hub), m_box(box) {
    setSize(hub.size());
    Sprite* stage = addPicture(this, std::string(kFolder) + "box_stage", points(30, 78), {0, 0});
    addText(stage, textOf(lookOf(box.type).tip), part(0.5, 0.9), {.size = 12, .maxWidth = 270});
    if (box.type == kPremiumBox) showPremium();
    else showHeroes();
    put(make<GachaEventLayer>(hub, box.type), this, points(336, 24), {0, 0});
    // Both buttons must be there before the next two calls: refreshBtnCost hangs the prices on
    // them, and the lesson points at m_one.
    addDrawButton(kOneDraw, 104);
    addDrawButton(kTenDraws, 246);
    refreshBtnCost();
    initGuideTutorial();
}

std::string UICommonDrawGacha::title() const { return textOf(lookOf(m_box.type).title); }

// Three of those who may come.
void UICommonDrawGacha::showHeroes() {
    // Both ends of the range count: type 1 admits grades 1, 2 and 3. An entry must also be of the
    // hero kind and have a gacha value other than zero.
    const BoxLook& look = lookOf(m_box.type);
    MercenaryList all;
    for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getMercenaryListFromPlist(
             0, 0, 0, CMercenaryDataManager::kAnyAwakening))
        if (one->kind == sMERCENARY::kHero && one->gacha != 0 && one->grade >= look.lowest &&
            one->grade <= look.highest)
            all.push_back(one);
    for (const float x : {95.f, 178.f, 261.f})
        if (const sMERCENARY* one = pick(all)) {
            auto* figure = put(make<Mercenary>(*one), this, points(x, 146));
            figure->setScale(1.6f);
            // All entries with the same NO go at once, so one hero can't stand here twice. When
            // the list runs out, the remaining places stay empty.
            std::erase_if(all, [&](const sMERCENARY* other) { return other->NO == one->NO; });
        }
}

void UICommonDrawGacha::showPremium() {
    // The hub is the popup that can hold a list, so it fills this one and is also handed to the
    // cells; this page is a plain Node.
    m_hub.fillList(
        {.cell = {64, 62}, .visible = 4, .at = {42, 84}, .tab = this, .lines = 2, .extra = 12, .horizontal = true},
        GachaDataManager::getInstance()->premium,
        [this](const sPremiumItem& item) { return new PremiumDp(&m_hub, item); });
}

// --- Drawing

void UICommonDrawGacha::addDrawButton(int draws, float x) {
    // A reference to the member pointer, so that the assignment below lands in m_one or m_ten.
    cUIButtonAction*& button = draws == kOneDraw ? m_one : m_ten;
    button = m_hub.addPictureButton(this, "UI_Resources_Q/Image_Common/btn_orange_2", "", points(x, 46),
                                    {this, [this, draws] { onBtnGacha(draws); }});
    addText(button, textOf("SCRIPT_GACHA_DRAW_COUNT", draws), part(0.27, 0.57), {.size = 12, .maxWidth = 44});
}

void UICommonDrawGacha::refreshBtnCost() {
    for (const auto& [button, shown, draws] :
         {std::tuple{m_one, &m_onePrice, kOneDraw}, {m_ten, &m_tenPrice, kTenDraws}}) {
        if (!button) continue;
        // Each price has a node of its own, which is replaced whole. Repeated calls therefore
        // don't pile up amounts, and the kind of money may change along with them.
        if (*shown) (*shown)->removeFromParent();
        *shown = make<Node>();
        button->add(*shown);
        const DrawPrice cost = price(draws);
        const Point middle = part(0.68, 0.57).in(*button);
        // The single draw shows 0 in the lesson until something has been drawn. After that
        // m_hasDrawn brings back the real amount at the next refresh, even if the lesson hasn't
        // moved on yet.
        addPrice(*shown, cost.money, isTaught() && !m_hasDrawn && draws == kOneDraw ? 0 : cost.amount,
                 points(middle.x, middle.y), {.size = 12});
    }
}

void UICommonDrawGacha::onBtnGacha(int draws) {
    if (isTaught() && draws == kOneDraw) return sendDataRadomBuyCall(draws);  // a present
    // The order matters: who can pay gets the question, who lacks a ticket is told so, and what
    // remains is gold or cash, which can be offered. The premium ticket comes before the general
    // ticket test because it has its own text.
    const DrawPrice cost = price(draws);
    if (cost.canPay) return createPopupBuyQuestion(draws);
    if (cost.money == kPremiumTicket) return tell(textOf("NOT_ENOUGH_PREMIUM_TICKET"));
    if (cost.isTicket()) return tell(textOf("NOT_ENOUGH_TICKET"));
    offerMoney(cost.money == kDrawGold ? Currency::gold : Currency::cash);
}

void UICommonDrawGacha::createPopupBuyQuestion(int draws) {
    const auto* heroes = CMercenaryDataManager::Instance();
    const DrawPrice cost = price(draws);
    CommonPopup* question =
        ask(textOf("SCRIPT_MERC_BUY_QUESTION"), {this, [this, draws] { sendDataRadomBuyCall(draws); }});
    UIMercenary::showPrice(question, cost.money, cost.amount);
    // A warning, not a bar: the draw can still be confirmed. With 45 heroes and 50 places, ten
    // draws make 55 and show it, while five more would just fit.
    if (static_cast<int>(heroes->getInvenList().size()) + draws > heroes->getMaxInvenSlotCount())
        addText(question, textOf("SCRIPT_MERC_FULL_QUESTION"), part(0.5, 0.78),
                {.size = 10, .color = kRed, .maxWidth = 300, .z = 1});
}

void UICommonDrawGacha::sendDataRadomBuyCall(int draws) {
    // Set before the request leaves, so a refresh after this no longer shows the free price.
    m_hasDrawn = true;
    if (m_box.type == kPremiumBox) return KivoSendDataMercenary::sendDataPremiumGachaBuy(draws, &m_hub);
    KivoSendDataMercenary::sendDataRandomBuy(draws, m_box.type, isTaught(), &m_hub);
}

// --- The lesson about recruiting: the first draw

bool UICommonDrawGacha::isTaught() const {
    constexpr int kPlainBox = 1;
    // Other boxes are never part of the lesson, and in the plain one it ends once the step
    // seeNewHero is reached.
    return m_box.type == kPlainBox &&
           GuideTutorialManager::getInstance()->isBefore(GuideTutorial::MercGachaStep::seeNewHero);
}

void UICommonDrawGacha::initGuideTutorial() {
    if (!isTaught()) return;
    auto* tutorial = GuideTutorialManager::getInstance();
    // The lesson's touch runs the same path as the button, where isTaught lets the draw through
    // without a question. The target is registered before resume, so that the lesson can find it.
    tutorial->setObject(GuideTutorial::MercGachaStep::openBox,
                        {GuideTutorial::boxOf(m_one), {this, [this] { onBtnGacha(kOneDraw); }}});
    tutorial->resume();
}
