/*
 * Plays the show after a draw as a chain in which each step starts the next: a burst, the effect
 * that brings the cards, the backs that turn one by one, and the buttons. Effects go through play,
 * which calls the follow-up at their end, while the cards are timed by delays. One index finds a
 * hero in m_heroes and his back in m_backs. The tutorial can point at the close button only once
 * showButtons has made it.
 */
#include "screens/heroes/GachaAnimation.h"

#include <algorithm>
#include <utility>

#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/HeroCard.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace act = engine::act;

namespace {

constexpr int kOpens = 1135, kGlow = 3410, kStrongGlow = 1150;  // actions
constexpr int kRow = 5;  // cards
constexpr Point kStep{118, 152};
constexpr Color kCream{255, 243, 220, 255};

}  // namespace

GachaAnimation::GachaAnimation(std::vector<sMERCENARY> heroes, DrawPrice price, Callback<> again)
    : m_heroes(std::move(heroes)), m_price(price), m_again(std::move(again)) {
    setSize(engine::app().windowSize());
    m_hint = addText(this, textOf("SCRIPT_GACHA_SKIP"), points(size().width / 2, 14),
                     {.size = 12, .color = kCream, .outline = 1});
    play(kBurst, this, part(0.5, 0.5).in(*this), 1, {this, &GachaAnimation::createExplosionEffect_2});
}

// An action without anybody in it. One that the tables lack is over at once.
void GachaAnimation::play(int action, Node* on, Point at, float scale, Callback<> then) {
    constexpr Point kMiddle{25, 31};  // of what it shows
    auto* effect = make<CkivoCharacter>();
    effect->readyToRender(0, action, true);
    effect->setAnimationAndLoopCount(action, 0);
    effect->setScale(scale);
    // The middle is subtracted at the effect's own scale, so that it lands on the given point: at
    // 1.4 the offset is 35 and 43.4.
    effect->setPosition(at - kMiddle * scale);
    on->add(effect, 10);
    const bool isThere = effect->getCurAniTotFrame() > 0;
    // Only the burst can be skipped; the hint that says so is hidden as soon as it ends.
    if (action == kBurst && isThere) effect->setSkipEnable();
    // The effect is held weakly because it hangs on another node and may be gone before its end
    // comes. The follow-up runs either way.
    const Callback<> end{this, [effect = Weak<CkivoCharacter>(effect), then] {
        if (effect) effect->removeFromParent();
        then();
    }};
    // Without frames there is no end to wait for. The follow-up then goes through an action
    // instead of a direct call, since the constructor itself calls play.
    if (isThere) effect->setEndListener({this, [end] { end(); }});
    else run(act::sequence({act::delay(0), act::call({this, [end] { end(); }})}));
}

void GachaAnimation::createExplosionEffect_2() {
    if (m_hint) m_hint->setVisible(false);
    play(m_heroes.size() == 1 ? kOneCard : kManyCards, this, part(0.5, 0.5).in(*this), 1,
         {this, &GachaAnimation::callFuncAfterBookAction});
}

void GachaAnimation::callFuncAfterBookAction() {
    const int count = static_cast<int>(m_heroes.size());
    if (count == 0) return showButtons();  // nobody whom this game knows
    const float scale = count == 1 ? 1 : 0.64f;
    // Seven cards make 5 columns and 2 rows. Card 6 stands in column 1 of row 1, so 118 left of
    // the middle and 54 below it (22 - 152 / 2). A last row that isn't full begins at the left.
    const int columns = std::min(count, kRow), rows = (count + kRow - 1) / kRow;
    for (int i = 0; i < count; ++i) {
        const Point at{
            size().width / 2 + kStep.x * (static_cast<float>(i % kRow) - static_cast<float>(columns - 1) / 2),
            size().height / 2 + 22 - kStep.y * (static_cast<float>(i / kRow) - static_cast<float>(rows - 1) / 2)};
        Sprite* back = addPicture(this, "UI_Resources_Q/Image_Gacha/card_back", points(at.x, at.y), {0.5f, 0.5f}, 2);
        // Added even if the picture is missing, so that the indexes keep matching those of
        // m_heroes.
        m_backs.emplace_back(back);
        if (!back) continue;
        back->setScale(scale);
        const auto index = static_cast<size_t>(i);
        // The cards overlap in time: each starts 0.2 s after the one before, opens for 0.6 s and
        // narrows to nothing in 0.12 s. The tenth is swapped for its hero after 1.8 + 0.6 + 0.12 =
        // 2.52 s.
        back->run(act::sequence({act::delay(0.2f * static_cast<float>(i)),
                                 act::call({this, [this, back] { play(kOpens, back, part(0.5, 0.5).in(*back), 1); }}),
                                 act::delay(0.6f), act::scaleTo(0.12f, 0, scale),
                                 act::call({this, [this, index] { callFuncAfterCardAction(index); }})}));
    }
}

void GachaAnimation::callFuncAfterCardAction(size_t index) {
    constexpr int kFine = 4, kBest = 5;  // grades that shine
    const sMERCENARY& hero = m_heroes[index];
    Node* back = m_backs[index];
    // Taken from the height, because the turn has just brought the width down to 0. The hero's
    // card starts equally narrow and widens, which makes both look like one turning card.
    const float scale = back->scaleY();
    auto* card = put(make<HeroCard>(hero), this, points(back->position().x, back->position().y), {0.5f, 0.5f}, 2);
    card->setScale(0, scale);
    card->run(act::scaleTo(0.12f, scale, scale));
    // Hidden rather than removed: this call comes out of the back's own running action, and the
    // opening effect is its child.
    back->setVisible(false);
    if (hero.grade >= kFine) play(hero.grade >= kBest ? kStrongGlow : kGlow, card, part(0.5, 0.5).in(*card), 1.4f);
    // The last card has the longest delay, so by now the others have turned as well.
    if (index + 1 == m_heroes.size())
        run(act::sequence({act::delay(1), act::call({this, &GachaAnimation::showButtons})}));
}

void GachaAnimation::showButtons() {
    constexpr float kY = 24;
    // Presents by post have neither a callback nor a price, and a draw that brought nobody isn't
    // offered again. The close button then stands alone in the middle.
    const bool canRepeat = m_again && m_price.amount > 0 && !m_heroes.empty();
    if (canRepeat) {
        Node* again = addPictureButton(this, "UI_Resources_Q/Image_Common/btn_orange_2", "",
                                       points(size().width / 2 - 68, kY), {this, [this] {
                                                                               // The callback is a member of this popup, so it runs
                                                                               // before the popup closes.
                                                                               m_again();
                                                                               BackToGamePlay();
                                                                           }});
        addText(again, textOf("SCRIPT_GACHA_DRAW_REPLAY"), part(0.28, 0.57), {.size = 11, .maxWidth = 50});
        addPrice(again, m_price.money, m_price.amount, part(0.7, 0.57), {.size = 12});
    }
    m_close = wayOut(addPictureButton(this, "UI_Resources_Q/Image_Common/btn_grey_2", textOf("SCRIPT_STR_CLOSE"),
                                      points(size().width / 2 + (canRepeat ? 68 : 0), kY),
                                      {this, &GachaAnimation::BackToGamePlay}));
    initGuideTutorial();
}

void GachaAnimation::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    // Needs m_close, which is why showButtons calls this as its last step.
    tutorial->setObject(GuideTutorial::MercGachaStep::closeCards,
                        {GuideTutorial::boxOf(m_close), {this, [this] { BackToGamePlay(); }}});
    tutorial->resume();
}

static TourStop stop{"cards of new heroes", [] {
                         std::vector<sMERCENARY> heroes;
                         // Takes up to ten heroes whose npc_id divides by 7. The level is set on
                         // the copies, so the list they come from keeps its own.
                         for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getMercenaryListFromPlist(
                                  0, 0, 0, CMercenaryDataManager::kAnyAwakening))
                             if (one->npc_id % 7 == 0 && heroes.size() < 10) {
                                 heroes.push_back(*one);
                                 heroes.back().level = 1;
                             }
                         return openPopup(new GachaAnimation(heroes, {kHighTicket, 10, true}, [] {}),
                                          {.tag = Tag::named});
                     }, 9};
