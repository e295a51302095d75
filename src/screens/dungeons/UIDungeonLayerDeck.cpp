// The lobby's deck: who goes into the dungeon.
#include <algorithm>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/CSynastryDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/dungeons/CBattleInfoLayer.h"
#include "screens/dungeons/DungeonRewardItemListLayer.h"
#include "screens/dungeons/UIDungeonLayer.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/dialogs/Notices.h"

using Slot = UIDungeonDeckSlotNode;

namespace {

// UIDungeonMercenaryListLayer::showPets has its own copy of this number. Change both together, or
// the place and the list will disagree about who may take a pet.
constexpr int kPetLevel = 14;  // of the player
constexpr int kPickSound = 23;

WorldMapDataManager& worldMap() { return *WorldMapDataManager::getInstance(); }
PetDataManager& pets() { return *PetDataManager::getInstance(); }
bool isTaught() { return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kBattleZone); }

// The pet that went along the last time; else the only one, the strongest, or any that is at home.
const UserPetData* petByHistory(int last) {
    const auto& all = pets().getUserPetDataList();
    const auto isHome = [](const UserPetData& pet) { return !worldMap().isPetGo(pet.localIndex); };
    // Indices from 1 up name a pet; anything lower means that none is remembered, and the
    // strongest is tried instead.
    const UserPetData* wanted = pets().getUserPetDataByLocalIndex(last >= 1 ? last : pets().getUserMaxPetLocalIndex());
    if (wanted && isHome(*wanted)) return wanted;
    // A remembered pet that is away isn't replaced, so the place stays empty. Only without a
    // memory does the first pet at home step in.
    return last >= 1 ? nullptr : firstOf(all, isHome);
}

// What the tastes of those who live there add to his strength.
int tasteBonus(const DungeonData& dungeon, const sMERCENARY& hero) {
    // Only the first monster decides the element. With no monsters, or one that isn't found,
    // element 0 is used.
    const MonsterData* enemy =
        dungeon.monsters.empty() ? nullptr : MonsterDataManager::getInstance()->getItemByID(dungeon.monsters.front());
    const int affinity =
        CSynastryDataManager::Instance()->getValueByElement(enemy ? enemy->element : 0, hero.properties);
    // affinity is a percentage and may be negative: a power of 1000 gives +150 at 15 and -150 at
    // -15. The division drops the fraction, so 333 at 10 gives 33.
    return CMercenaryDataManager::getBattlePower(hero.localIndex) * affinity / 100;
}

}  // namespace

// The order of creation matters: the player's own places come first and the friend's after them,
// because deck(), kFriendSlot and the clicks go by index. The pet's place stays out of m_deckSlots
// and so never counts as a hero.
void UIDungeonLayer::initDeck() {
    const auto add = [this](Slot::Kind kind, int job, const std::string& element, Callback<> clicked) {
        auto* slot = make<Slot>(kind, job, std::move(clicked));
        if (const UIResource* r = resource(element)) slot->setPosition(r->position);
        slot->setName(element);
        // Named in full because the lambda hides the method add.
        Node::add(slot);
        return slot;
    };
    for (size_t i = 0; i < kOwnSlots; ++i) {
        // classLock may be shorter than the row of places; a place without an entry takes any job.
        const int* job = at(m_dungeon.classLock, i);
        m_deckSlots.push_back(add(Slot::kOwn, job ? *job : Slot::kAnyJob,
                                  MakeStr("my_mercenary%02d", static_cast<int>(i) + 1),
                                  {this, [this, i] { clickMyMercenarySlot(i); }}));
    }
    m_deckSlots.push_back(add(Slot::kFriend, -1, "friend_mercenary", {this, &UIDungeonLayer::clickFriendMercenary}));
    m_petSlot = add(Slot::kPet, -1, "bg_dragon_on", {this, &UIDungeonLayer::clickPetSlot});

    const int slots = worldMap().getOpenSlots(m_dungeon.id),
              visits = worldMap().getOpenDungeonData(m_dungeon.id).clearCount;
    // slots counts the open places from the front. With 1 both the second and the third are
    // locked, with 2 only the third. The first is never locked, and clickMyMercenarySlot relies on
    // that.
    if (slots < 2) m_deckSlots[1]->lock(visits, m_dungeon.slot2Unlock, m_dungeon.slot2UnlockCash);
    if (slots < 3) m_deckSlots[2]->lock(visits, m_dungeon.slot3Unlock, m_dungeon.slot3UnlockCash);
}

// Those of the last time, as far as they can go.
void UIDungeonLayer::addMercenaryToDeckByHistory() {
    // The lesson has the player choose a hero by hand, so its deck starts empty.
    if (isTaught()) return;
    const _OpenDungeonData last = worldMap().getOpenDungeonData(m_dungeon.id);
    const MercenaryList ready = worldMap().getMyMercenaryArrangedDatas();
    // Stops at the player's own places: a borrowed hero of the last visit isn't brought back.
    for (size_t i = 0; i < std::min(last.deck.size(), kOwnSlots); ++i) {
        const sMERCENARY* hero =
            firstOf(ready, [who = last.deck[i]](const sMERCENARY& one) { return one.localIndex == who; });
        // Skips those who are no longer ready, and a hero already placed, so that nobody stands in
        // the deck twice.
        if (!hero || isEquipMercenary(hero->localIndex)) continue;
        // The place is chosen anew by job, so a hero may stand elsewhere than last time, or stay
        // out if nothing fits.
        if (Slot* slot = slotFor(*hero)) slot->put(*hero);
    }
    if (PlayerMoney::sharedData()->getM_level() < kPetLevel) return;
    if (const UserPetData* pet = petByHistory(last.pet)) m_petSlot->put(*pet);
}

// --- What a place is touched for

void UIDungeonLayer::clickMyMercenarySlot(size_t index) {
    Slot& slot = *m_deckSlots[index];
    // A locked place has index 1 or more, so looking at the one in front stays within the row.
    if (slot.isLocked()) {
        // They open one after another, and what is bought before the one in front would be lost.
        if (m_deckSlots[index - 1]->isLocked()) return tell(textOf("DUNGEON_SLOT_ORDER"));
        ask(textOf("WORLDMAP_DUNGEON_ALERT_SLOT_OPEN"), {this, [this, index] { requestSlotOpen(index); }})
            ->setCostBar({Currency::cash, slot.unlockCash()});
        return;
    }
    // Read before clear(), which would wipe the answer.
    const bool wasTaken = slot.who() != -1;
    // Emptied before the list opens, because fillHeroes leaves out whoever is in the deck; the
    // hero just taken off must be offered again.
    slot.clear();
    closeList();
    openList(UIDungeonMercenaryListLayer::kOwn, !wasTaken);
    if (wasTaken) deckChanged();
}

void UIDungeonLayer::clickFriendMercenary() {
    // Unlike the player's own places, a taken one is only emptied here; it takes a second touch to
    // open the list.
    if (m_deckSlots[kFriendSlot]->who() != -1) {
        m_deckSlots[kFriendSlot]->clear();
        return deckChanged();
    }
    closeList();
    openList(UIDungeonMercenaryListLayer::kFriends, false);
    // The list is already open at this point and tells the player that friends are being asked, as
    // long as the answer is outstanding.
    if (MercenaryRentalManager::getInstance()->isWaitingForAnswer())
        KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
}

void UIDungeonLayer::clickPetSlot() {
    if (PlayerMoney::sharedData()->getM_level() < kPetLevel) return tell(textOf("DUNGEON_PET_LEVEL", kPetLevel));
    if (pet() != -1) {
        m_petSlot->clear();
        return deckChanged();
    }
    closeList();
    openList(UIDungeonMercenaryListLayer::kPets, false);
}

void UIDungeonLayer::requestSlotOpen(size_t index) {
    const Cost cost{Currency::cash, m_deckSlots[index]->unlockCash()};
    // Tested only after the player has agreed to the price; whoever can't pay is led to an offer
    // instead of a request.
    if (!cost.canPay()) return offerMoney(cost.currency);
    WorldMapNetworkHelper::requestSlotOpen({this,
                                            [this, index](const WorldMapNetwork::_HttpResponse& answer) {
                                                if (answer.code != 0)
                                                    return tell(
                                                        translated("캐시로 슬롯 해제 통신 에러: %d", answer.code));
                                                // Opened only on code 0. The place is still empty,
                                                // so the strength and the rewards don't change and
                                                // deckChanged isn't needed.
                                                m_deckSlots[index]->unlock();
                                            }},
                                           m_dungeon.id, static_cast<int>(cost.amount));
}

// --- The lists of those who may go

void UIDungeonLayer::openList(UIDungeonMercenaryListLayer::Kind kind, bool slides) {
    playSound(kPickSound);
    const Callback<int> chosen =
        kind == UIDungeonMercenaryListLayer::kOwn       ? Callback<int>{this, &UIDungeonLayer::addMercenaryToDeck}
        : kind == UIDungeonMercenaryListLayer::kFriends ? Callback<int>{this, &UIDungeonLayer::addFriendMercenaryToDeck}
                                                        : Callback<int>{this, &UIDungeonLayer::addPetToDeck};
    m_list = make<UIDungeonMercenaryListLayer>(kind, chosen, m_close);
    m_battleInfo->closeDetail();                         // it lies over the list
    // Filled before firstCard is asked for below, since there is no card until then.
    fillHeroes();
    if (slides && !isTaught()) KivoUtility::MoveUiAnimation(m_list, tUiMove::fromRight, {}, false);
    add(m_list, kList);
    Node* card = isTaught() ? m_list->firstCard() : nullptr;
    if (!card) return;
    // The first card must belong to the first of these heroes. That holds because the new list
    // keeps the order it is given and the lesson's deck starts empty, so fillHeroes takes nobody
    // out.
    const auto heroes = worldMap().getMyMercenaryArrangedDatas();
    GuideTutorialManager::getInstance()->setObject(
        GuideTutorial::BattleZoneStep::chooseHero,
        {GuideTutorial::boxOf(card), {this, [this, id = heroes.front()->localIndex] {
                                          addMercenaryToDeck(id);
                                          closeList();
                                      }}});
}

// Needs an open list. It runs when the list opens and again after each hero chosen, so that he
// vanishes from the cards.
void UIDungeonLayer::fillHeroes() {
    if (m_list->kind() == UIDungeonMercenaryListLayer::kPets) return m_list->showPets(pets().getUserPetDataList());
    if (m_list->kind() == UIDungeonMercenaryListLayer::kFriends)
        return m_list->showHeroes(CMercenaryDataManager::Instance()->getNotWorkRentedList());
    auto heroes = worldMap().getMyMercenaryArrangedDatas();
    std::erase_if(heroes, [this](const sMERCENARY* hero) { return isEquipMercenary(hero->localIndex); });
    m_list->showHeroes(std::move(heroes));
}

bool UIDungeonLayer::closeList() {
    if (!m_list) return false;
    // m_list is cleared before the node goes, so code reached during the removal already finds no
    // list.
    std::exchange(m_list, nullptr)->removeFromParent();
    return true;
}

// The first free place that asks for his job, else the first for anybody.
Slot* UIDungeonLayer::slotFor(const sMERCENARY& hero) const {
    // The job is the outer loop, so a later place that asks for it beats an earlier open one. With
    // places for any job, job 2 and any job, a hero of job 2 takes the second and one of job 3 the
    // first.
    for (int job : {hero.job, Slot::kAnyJob})
        for (size_t i = 0; i < kOwnSlots; ++i) {
            Slot& slot = *m_deckSlots[i];
            if (!slot.isLocked() && slot.who() == -1 && slot.job() == job) return &slot;
        }
    return nullptr;
}

void UIDungeonLayer::addMercenaryToDeck(int localIndex) {
    const sMERCENARY* hero = worldMap().getMyMercenaryDataByLocalIdx(localIndex);
    if (!hero) return;
    if (isEquipMercenary(localIndex)) return tell(textOf("WORLDMAP_DUNGEON_ALREADY_EQUIP_MERCENARY"));
    Slot* slot = slotFor(*hero);
    // The same message covers each reason for finding no place: locked, taken or meant for another
    // job.
    if (!slot) return tell(textOf("WORLDMAP_DUNGEON_SLOT_JOB_DIFFERENT"));
    playSound(kPickSound);
    slot->put(*hero);
    deckChanged();
    // The list stays open for the next choice.
    if (m_list) fillHeroes();
}

void UIDungeonLayer::addFriendMercenaryToDeck(int localIndex) {
    const sMERCENARY* hero = worldMap().getMyMercenaryDataByLocalIdx(localIndex);
    if (!hero) return;
    if (isEquipMercenary(localIndex)) return tell(textOf("WORLDMAP_DUNGEON_ALREADY_EQUIP_MERCENARY"));
    // A friend doesn't push another out: the place has to be emptied by a touch first.
    if (m_deckSlots[kFriendSlot]->who() != -1) return;
    playSound(kPickSound);
    m_deckSlots[kFriendSlot]->put(*hero);
    deckChanged();
}

void UIDungeonLayer::addPetToDeck(int localIndex) {
    const UserPetData* pet = pets().getUserPetDataByLocalIndex(localIndex);
    if (!pet) return;
    playSound(kPickSound);
    // No test for a taken place: the pet list stays open, and choosing another pet puts it over
    // the first.
    m_petSlot->put(*pet);
    deckChanged();
}

// --- What the deck is worth

UIDungeonLayer::Deck UIDungeonLayer::deck() const {
    // One entry per place, in order, with -1 for an empty one. Hero 7 alone in the second place
    // gives -1, 7 and then -1 to the end. The resize keeps the length fixed even before initDeck
    // has built the places.
    Deck deck;
    for (const auto& slot : m_deckSlots) deck.push_back(slot->who());
    deck.resize(kFriendSlot + 1, -1);
    return deck;
}

bool UIDungeonLayer::isEquipMercenary(int localIndex) const {
    const Deck all = deck();
    // Without the test for 0 or more, -1 would be found in any empty place and count as a hero in
    // the deck.
    return localIndex >= 0 && std::find(all.begin(), all.end(), localIndex) != all.end();
}

// Has to follow each put or clear. calcPlayerBattlePoint isn't only a sum here: it also renews the
// labels and m_lowBattlePoint, which onBtnSweep reads.
void UIDungeonLayer::deckChanged() {
    m_rewardList->update(deck(), pet());
    m_battleInfo->Update(calcPlayerBattlePoint());
}

int UIDungeonLayer::calcPlayerBattlePoint() {
    constexpr Color kMore{26, 120, 6, 255}, kLess{200, 30, 20, 255};
    int total = 0, bonus = 0;
    for (int localIndex : deck()) {
        const sMERCENARY* hero = localIndex == -1 ? nullptr : worldMap().getMyMercenaryDataByLocalIdx(localIndex);
        // Empty places and heroes who can't be found add nothing.
        if (!hero) continue;
        const int more = tasteBonus(m_dungeon, *hero);
        // total includes the bonus, which is also kept apart for its label. Powers of 1000 and 500
        // with bonuses of +100 and -50 give a total of 1550 and "(+50)".
        total += CMercenaryDataManager::getBattlePower(localIndex) + more;
        bonus += more;
    }
    if (m_battlePointLabel && m_bonusLabel) {
        m_battlePointLabel->setText(KivoUtility::getPriceString(total));
        // A negative number brings its own minus sign, so only a gain needs one in the format.
        m_bonusLabel->setText(bonus == 0 ? "" : MakeStr(bonus > 0 ? "(+%d)" : "(%d)", bonus));
        m_bonusLabel->setTextColor(bonus > 0 ? kMore : kLess);
        m_bonusReason->setVisible(bonus != 0);
    }
    // Guards the division. While the monsters' strength is below 1, m_lowBattlePoint keeps its
    // former value.
    if (const int needed = m_battleInfo->getMonsterBattlePoint(); needed >= 1)
        m_lowBattlePoint = m_dungeon.impossibleDungeon >= int64_t{total} * 100 / needed;
    return total;
}
