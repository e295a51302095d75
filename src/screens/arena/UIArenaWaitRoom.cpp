/*
 * Lets the player set up his deck against a rival or another player and begin the fight. The deck
 * itself is kept by DeckRoom; this class adds the opponent's side, the battle power of both and
 * the ways out. The foes are gathered first, since building the layout reads them. Closing, going
 * back and fighting each save the deck first, if it has changed. A fight uses an arena point or,
 * after a question, gems.
 */
#include "screens/arena/UIArenaWaitRoom.h"

#include <algorithm>

#include "commands/arena/KivoSendDataArena.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "screens/arena/UIArenaSelect.h"
#include "screens/arena/UIArenaWaitRoomDP.h"
#include "screens/battle/FighterFace.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/RWSocialUserData.h"
#include "state/mercenary/ArenaManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kBrown{73, 49, 28, 255}, kGold{250, 161, 7, 255};
constexpr Cost kPrice{Currency::cash, 2};          // of a fight without a point for it

ArenaManager& arena() { return *ArenaManager::getInstance(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// His last one; whoever has none yet begins with the strongest.
std::vector<int> firstDeck() {
    std::vector<int> deck = arena().getDeck();
    if (arena().isDeckSetted()) return deck;
    const MercenaryList strongest = heroes().getInvenListForArena(deck, CMercenaryDataManager::kByBattlePower);
    // The smaller of the two sizes is the limit. With 3 heroes for 5 places the first three are
    // filled and the others stay as getDeck gave them.
    for (size_t i = 0; i < std::min(strongest.size(), deck.size()); ++i) deck[i] = strongest[i]->localIndex;
    return deck;
}

std::string pointsText(int score) { return textOf("ARENA_RANK_POINT", KivoUtility::getPriceString(score)); }

void addTier(Node* panel, int tier, Place place) {
    constexpr Size kSize{28, 31};
    // A tier below 0 is shown as the lowest: -1 and 0 both give Tier_1.png.
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection",
                                          MakeStr("Tier_%d.png", std::max(tier, 0) + 1), kSize, {0, 0}),
        panel, place, {0, 0}, 1);
}

}  // namespace

UIArenaWaitRoom::UIArenaWaitRoom(int rival)
    : DeckRoom(firstDeck()),
      m_rival(rival == kOtherPlayer ? nullptr : arena().getRivalDataByEntryNumber(rival)),
      m_target(rival == kOtherPlayer ? arena().getTargetData() : nullptr) {
    // This must come before show, because createControl takes the faces and the summed power from
    // m_foes.
    findFoes();
    show("UI_Resources_Q/Xml/PvP_4.xml");
}

UIArenaWaitRoom* UIArenaWaitRoom::open(int rival) {
    if (findOnFloor<UIArenaWaitRoom>()) return nullptr;
    return openPopup(new UIArenaWaitRoom(rival), {.tag = Tag::arenaWaitRoom, .z = Z::battle});
}

void UIArenaWaitRoom::findFoes() {
    // The heroes are copied with their power, which is worked out once, as the opponent's deck
    // does not change here.
    if (m_target)
        for (const sMERCENARY& hero : m_target->mercenaries)
            m_foes.push_back({hero, arena().getTargetStat(hero.localIndex, RATE_BATTLE_POINT)});
    if (!m_rival) return;
    for (const _npcRivalData::Slot& slot : m_rival->slots) {
        // Empty slots and those without a record are left out and leave no gap: npcIds 5, 0, 8
        // give two foes, provided both are found.
        const sMERCENARY* row = slot.npcId > 0 ? heroes().getMercenaryDataFromPlistByIdx(slot.npcId) : nullptr;
        if (!row) continue;
        Foe foe{*row, MercenaryStatManager::getInstance()->getRivalMercenaryTotalStat(
                          slot.npcId, RATE_BATTLE_POINT, slot.level, {slot.gear.begin(), slot.gear.end()})};
        // The level is written into the copy, so the table's record stays as it is. The face then
        // shows the level this rival's mercenary fights with.
        foe.hero.level = slot.level;
        m_foes.push_back(std::move(foe));
    }
}

// --- What it shows

void UIArenaWaitRoom::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("layer_bg"):
            // All three grounds are made together, before addNames lays its texts over them. That
            // is why the power elements are passed over when their own turn comes.
            for (const char* ground : {"layer_bg", "power_0", "power_1"}) createSprite(ground);
            addNames();
            break;
        case hashStr("power"): break;
        case hashStr("btn_close"):
            if (auto* close = makeButton(r, {this, [this] {
                                                 checkUserDeck();
                                                 BackToGamePlay();
                                             }}, this))
                close->setSoundOn(false);
            break;
        case hashStr("btn_go"):
            addButton(r, textOf("ARENA_FIGHT"), {this, &UIArenaWaitRoom::onBtnRivalBattle}, 14);
            break;
        case hashStr("btn_back"):
            addButton(r, textOf("DESC_MYSTERYSHOP_05"), {this, &UIArenaWaitRoom::onBtnBack}, 14);
            break;
        case hashStr("enemy"):
            // With fewer foes than places there is none for this number, and the layout's own
            // picture stands for the empty place.
            if (const Foe* foe = at(m_foes, r->number())) {
                auto* face = make<FighterFace>(FighterFace::Words{
                    .name = foe->hero.nickname, .level = foe->hero.level, .power = foe->power, .hasSkills = true});
                face->show(foe->hero, m_target != nullptr);
                addEnemy(r, face);
            } else {
                makeSprite(r, this);
            }
            break;
        default: DeckRoom::createControl(r);
    }
}

void UIArenaWaitRoom::addNames() {
    const Point left{0, 0.5f}, right{1, 0.5f};
    addTier(this, arena().getArenaTierByScore(arena().mArenaScore), points(10.5, 276));
    addText(this, RWSocialUserData::sharedRWSocialUserData()->getNickname(), points(47.5, 298.5),
            {.size = 13, .color = kBrown, .maxWidth = 220, .anchor = left});
    addText(this, pointsText(arena().mArenaScore), points(48, 281.75), {.size = 10, .color = kBrown, .anchor = left});

    std::string name, rank;
    // If no record of the opponent is found, name and rank stay empty and the lowest tier is
    // shown.
    int tier = 0;
    if (m_rival) {
        name = m_rival->name;
        // The tier is set inside the call, so that its name here and its picture below come from
        // the same number.
        rank = ArenaManager::getArenaRankNameString(tier = m_rival->rank);
    } else if (const ArenaMatchUpData* other =
                   m_target ? arena().getMatchUpDataByID(m_target->targetUserId) : nullptr) {
        name = other->nickname;
        rank = pointsText(other->score);
        tier = arena().getArenaTierByScore(other->score, other->ranking);
    }
    addText(this, name, points(555, 298.5), {.size = 13, .color = kBrown, .maxWidth = 220, .anchor = right});
    addText(this, rank, points(554.5, 281.75), {.size = 10, .color = kBrown, .anchor = right});
    addTier(this, tier, points(563, 276));

    int power = 0;
    for (const Foe& foe : m_foes) power += foe.power;
    const TextLook gold{.size = 14, .color = kGold, .outline = 1, .outlineColor = {71, 48, 28, 255}};
    // The player's own power starts empty and is written by setBattlePoint, since it changes with
    // the deck. The foes' sum is written just once.
    m_myPowerLabel = addText(this, "", points(152.5, 135.75), gold);
    addText(this, textOf("ARENA_BATTLE_POWER", KivoUtility::getPriceString(power)), points(449.5, 135.75), gold);
    addText(this, textOf("ARENA_ALSO_WHO_IS_AWAY"), points(250, 15.5), {.size = 10, .color = kBrown, .maxWidth = 480});
}

// Adds up all places anew on each call instead of keeping a running sum. The label is null until
// addNames has run.
void UIArenaWaitRoom::setBattlePoint() {
    int power = 0;
    for (int place = 0; place < kPlaces; ++place) power += powerOf(place);
    if (m_myPowerLabel) m_myPowerLabel->setText(textOf("ARENA_BATTLE_POWER", KivoUtility::getPriceString(power)));
}

MercenaryList UIArenaWaitRoom::candidates(int order) const { return heroes().getInvenListForArena(deck(), order); }

UIArenaWaitRoomDP* UIArenaWaitRoom::makeCell(int hero) { return new UIArenaWaitRoomDP(this, hero); }

// --- What the player does

void UIArenaWaitRoom::checkUserDeck() {
    constexpr int kFormation = 1;
    std::vector<int> chosen = deck();
    // Places below 0 become 0 before the deck is compared and sent, so 12, -1, 7 is saved as 12,
    // 0, 7. Without this an unchanged deck could look different from the saved one. An empty deck
    // is never sent, which leaves the last one in place.
    for (int& hero : chosen) hero = std::max(hero, 0);
    if (!isEmpty() && chosen != arena().getDeck()) KivoSendDataArena::callArenaDeckSave(chosen, kFormation);
}

void UIArenaWaitRoom::onBtnRivalBattle() {
    if (isEmpty()) return tell(textOf("ARENA_MERC_NEED_WARRING"));
    // The deck is saved before the points are looked at, so the choice is kept even if he then
    // declines to pay.
    checkUserDeck();
    if (PlayerMoney::sharedData()->getArenaActionPoint() > 0) return fight(false);
    // Runs only after he has agreed, and looks at the points again. If one has come, the fight
    // takes place without gems. If there is still none and the gems fall short, the offer opens
    // and the room stays.
    const auto paid = [this] {
        const bool isPaid = PlayerMoney::sharedData()->getArenaActionPoint() < 1;  // a point may have come meanwhile
        if (isPaid && !kPrice.canPay()) return offerMoney(kPrice.currency);
        fight(isPaid);
    };
    ask(textOf("ARENA_AP_NEED_ASK_USE_CASH"), {this, paid})
        ->setCostBar(kPrice);
}

void UIArenaWaitRoom::fight(bool forCash) {
    constexpr const char* kLast = "LAST_PLAY_VS";     // the lobby shows those first
    // UIArenaSelect::open reads this number as its tab. It is written and flushed only when the
    // kind of opponent has changed.
    if (const int isPlayer = m_target ? 1 : 0; engine::settings::number(kLast) != isPlayer) {
        engine::settings::set(kLast, isPlayer);
        engine::settings::flush();
    }
    // The rival's call carries the deck, the other only the target and how it is paid. The room
    // closes last, after its members have been read.
    if (m_rival) KivoSendDataArena::callRivalBattleStart(m_rival->no, deck(), forCash);
    if (m_target) KivoSendDataArena::callTargetBattleStart(m_target->targetUserId, forCash);
    BackToGamePlay();
}

void UIArenaWaitRoom::onBtnBack() {
    checkUserDeck();
    // Both values are taken before the room closes, as its members should not be read afterwards.
    // The list then begins with the same rival.
    const int tab = m_target ? 1 : 0, rival = m_rival ? m_rival->no : -1;
    BackToGamePlay();
    // The list belongs to the lobby, so it is opened again only if the lobby is still there.
    if (findOnFloor<Node>(Tag::arena)) UIArenaSelect::open(tab, rival);
}

static TourStop stop{"arena waiting room", []() -> Node* { return UIArenaWaitRoom::open(4); }};
