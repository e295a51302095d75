/*
 * Lists the lucky boxes as cards and plays the opening once a box has been won. The cards start a
 * purchase themselves; its result arrives here as LuckyBoxWon, which leads to the animation, then
 * the prize, then a new set of cards. VipChanged rebuilds the cards too, while RealTicketsChanged
 * only rewrites the ticket count. The screen starts its own music on opening and hands back to the
 * game's on leaving.
 */
#include "screens/shop/UILuckyBox.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/shop/LuckyBoxPrize.h"
#include "screens/shop/PopupRealTicket.h"
#include "screens/shop/UILuckyBoxDP.h"
#include "state/KivoRuleData.h"
#include "state/shop/LuckyBoxDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

UILuckyBox::UILuckyBox() {
    load("UI_Resources_Q/Xml/luckybox.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    setDPList();
    news::hear<LuckyBoxWon>({this, &UILuckyBox::callbackSuccess});
    news::hear<VipChanged>({this, &UILuckyBox::setDPList});
    news::hear<RealTicketsChanged>({this, &UILuckyBox::showTickets});
    KivoSoundManager::getInstance()->PlaySoundBGM_MysteryBox();
}

// Something else may have changed the music in the meantime, and that should go on. So the game's
// music returns only if the box music is still the current one.
void UILuckyBox::onExit() {
    UISwallowPopup::onExit();
    auto* sounds = KivoSoundManager::getInstance();
    if (sounds->getBgmNumber() == KivoSoundManager::kMysteryBox) sounds->PlaySoundBGM_Game();
}

void UILuckyBox::createControl(UIResource* r) {
    // Without real tickets neither the count nor its bubble is made. m_tickets then stays null,
    // which showTickets has to allow for.
    const bool hasTickets = KivoRuleData::sharedData()->getRealTicketUse();
    switch (hashStr(r->id)) {
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this); break;
        case hashStr("top_vip"):
            m_vipTime = addText(createSprite("top_vip", false), "", part(0.9, 0.5),
                                {.size = 11, .color = engine::kWhite, .anchor = {1, 0.5f}});
            break;
        case hashStr("top_vip_mark"): createSprite("top_vip_mark", false); break;
        case hashStr("real_ticket"):
            if (!hasTickets) break;
            m_tickets = addText(makeButton(r, {this, [this] { showFor(element("real_bubble"), 5); }}, this), "",
                                part(0.9, 0.5), {.color = engine::kWhite, .anchor = {1, 0.5f}});
            // The label was made with an empty text, so the count is written at once instead of
            // waiting for the next RealTicketsChanged.
            showTickets();
            break;
        case hashStr("real_bubble"): {
            Sprite* bubble = hasTickets ? createSprite("real_bubble", false) : nullptr;
            if (!bubble) break;
            bubble->setZ(100);
            addText(bubble, textOf("REAL_TICKET_02"), part(0.5, 0.7),
                    {.size = 10, .color = {128, 105, 76, 255}, .maxWidth = 170});
            addText(bubble, textOf("REAL_TICKET_03"), part(0.5, 0.5),
                    {.size = 10, .color = {190, 50, 48, 255}, .maxWidth = 170});
            addPictureButton(bubble, "UI_Resources_Q/Image_Common/btn_orange_13", textOf("REAL_TICKET_04"),
                             part(0.5, 0.2), {this, [] { PopupRealTicket::open(); }});
            break;
        }
        default: createSprite(r->id.c_str());
    }
}

void UILuckyBox::setDPList() {
    const Node* place = element("dp");
    if (!place) return;
    // These point at the table's own rows, and the cards keep references to the same rows. The
    // rows must therefore outlive the cards.
    std::vector<const LuckyBoxList*> boxes;
    for (const LuckyBoxList& box : LuckyBoxDataManager::getInstance()->getList()) boxes.push_back(&box);
    // Boxes A, B and C with the places 1, 2 and 1 become C, B, A here, and C still stands before A
    // after sorting. This works only as long as sortBy leaves equal ones in their order.
    std::ranges::reverse(boxes);                   // of those with the same place, the latest comes first
    sortBy(boxes, &LuckyBoxList::sort);
    fillList({.cell = {place->size().width + 2, place->size().height + 2},
              .visible = 4,
              .at = {43, 18.5f},
              .horizontal = true},
             boxes, [this](const LuckyBoxList* box) { return new UILuckyBoxDP(this, *box); });
}

void UILuckyBox::showTickets() {
    if (m_tickets)
        m_tickets->setText(KivoUtility::getPriceString(RealTicketDataManager::getInstance()->getRealTicketCount()));
}

// Asks for the remaining time on each call instead of counting down, so a renewed VIP time shows
// without further work. At 0 both VIP pictures are hidden, and the text goes with the one that it
// was added to.
void UILuckyBox::loopCheckTouched(float seconds) {
    const int64_t left = PackageItemDataManager::getInstance()->getVipRemainTime();
    for (const char* id : {"top_vip", "top_vip_mark"})
        if (Node* node = element(id)) node->setVisible(left > 0);
    // Days are not cut off, but hours, minutes and seconds wrap: 93784 seconds give 1 day, 2
    // hours, 3 minutes and 4 seconds.
    if (m_vipTime && left > 0)
        m_vipTime->setText(MakeStr("%d:%02d:%02d:%02d", left / 86400, left / 3600 % 24, left / 60 % 60, left % 60));
    UISwallowPopup::loopCheckTouched(seconds);
}

namespace {

// What comes for certain, and what was sent for opening so many.
std::string besidesOf(int box) {
    const auto* boxes = LuckyBoxDataManager::getInstance();
    const LuckyBoxList* row = boxes->getLuckyBoxByID(box);
    std::string text;
    // A box that isn't in the table, or one whose amount is 0, promises nothing, so the line is
    // left out.
    if (row && row->rewardInfo > 0)
        text = textOf("LUCKYBOX_CERTAIN", KivoUtility::getPriceString(row->rewardInfo),
                      textOf(MakeStr("SCRIPT_STR_GOODS_%d", row->rewardType)));
    if (const std::string bonus = boxes->latestBonus(box); !bonus.empty())
        text += "\n" + textOf("LUCKYBOX_BONUS_SENT", bonus);
    return text;
}

}  // namespace

// Nothing can be touched while the box opens. Another one may have been bought before.
void UILuckyBox::callbackSuccess(const LuckyBoxWon& won) {
    constexpr int kOpens = 2380, kCover = 999, kWonSound = 5;
    // The animation is added to the cover, so removing the cover takes both away.
    engine::Widget* cover = shield(this, kCover);
    auto* opening = make<CkivoCharacter>();
    opening->setAnchor({0, 0});
    opening->setPosition(305, size().height - 343);
    opening->readyToRender(0, kOpens, true);
    // The news is held by value, because the animation ends long after the reference passed in has
    // gone. The cover is held weakly, as it may have been removed by then.
    opening->setEndListener({this, [this, won, cover = Weak<Node>(cover)] {
                                 if (cover) cover->removeFromParent();
                                 playSound(kWonSound);
                                 showPrize(won.kind, won.value, won.count, besidesOf(won.box));
                                 // The purchase counts towards the next bonus, which a card reads
                                 // only while it is being built. Hence the new cards.
                                 setDPList();
                             }});
    cover->add(opening);
    opening->setAnimationAndLoopCount(kOpens, 0);
}

static TourStop stop{
    "lucky boxes",
    [] { return openPopup(new UILuckyBox, {.tag = Tag::luckyBox, .z = Z::hud, .move = tUiMove::fromLeft}); }};
// Shows the opening without a purchase by telling the news itself. The popup has to be open first,
// since it starts to listen in its constructor.
static TourStop opening{"lucky box opens", [] {
                            auto* boxes = openPopup(new UILuckyBox, {.tag = Tag::luckyBox, .z = Z::hud});
                            news::tell(LuckyBoxWon{.box = 1, .kind = 3, .value = 1, .count = 2});
                            return boxes;
                        }, 0.6f};
