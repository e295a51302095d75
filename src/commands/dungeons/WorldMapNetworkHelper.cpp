/*
 * Sends the requests about the world map's dungeons and keeps the local state in step with the
 * answers. A request can have up to three parts that act on its answer: a response function that
 * reads the server's rows, a booking for what the rows don't tell, and the listener of the screen.
 * An attack goes from requestDungeonAttack through requestDungeonAttackComplete to
 * requestDungeonAttackEnd; its heroes are marked as busy in the first step and set free in the
 * later two. WorldMapDataManager and CMercenaryDataManager hold the state these steps share.
 */
#include "commands/dungeons/WorldMapNetworkHelper.h"

#include <algorithm>
#include <functional>

#include "commands/heroes/HeroRow.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/shop/BoxItemsDataManager.h"
#include "map/GameScene.h"
#include "network/PlayerRequest.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/recipes/RecipeInven.h"

using namespace WorldMapNetwork;
using Items = std::vector<Request::Item>;

namespace {

constexpr size_t kBorrowedPlace = 3;  // of a deck

WorldMapDataManager& worldMap() { return *WorldMapDataManager::getInstance(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// What the answer to an attack tells of it. The screen adds where it is, and with whom.
_DungeonAttackData started(CommonMap reply) {
    _DungeonAttackData attack;
    const Row row = reply->data().row(0);
    attack.key = row.text(0);
    attack.endTime = row.number(1);
    // The answer doesn't repeat these two. requestDungeonAttack puts them first in both forms of
    // what it keeps, which this relies on.
    attack.isWon = reply->asked().number(0) != 0;
    attack.pet = reply->asked().integer(1, -1);
    return attack;
}

// What was agreed to is booked, though the screen that listens may have closed: the way into a daily fight closes the
// lobby of a dungeon.
using Booking = std::function<void(_DungeonAttackData&)>;

// `book` runs just on code 0, while `then` hears of every code and so must check it. `take` gets
// the answer itself, for the rows that `book` never sees.
void send(PlayerRequest& request, Listener then, Booking book = {}, RequestHTTP::Listener take = {}) {
    // Has to come before the listener is moved below. A target that isn't a Node gives null here.
    request.cover(dynamic_cast<Node*>(then.target()));
    // Tied to the game scene instead of the listening screen, so the booking doesn't depend on
    // that screen. The booking comes before the listener, which thus gets an attack with its
    // dungeon and deck filled in.
    request.then(
        {KivoUtility::getGameScenePtr(), [then = std::move(then), book = std::move(book)](int code, CommonMap reply) {
             _HttpResponse response{code, {}};
             if (code == 0 && reply->command() == "battlezone_go") response.data = started(reply);
             if (code == 0 && book) book(response.data);
             then(response);
         }});
    request.send(std::move(take));
}

// --- Answers

_OpenDungeonData openDungeon(Row row) {
    // Three places of the deck at 3 to 5: the borrowed hero belongs to a running attack, not to an
    // open dungeon.
    enum { kId, kCleared, kSlots, kDeck, kPet = 10 };
    _OpenDungeonData dungeon{
        row.integer(kId, -1), row.integer(kCleared), row.integer(kSlots), true, row.integer(kPet, -1), {}};
    for (int place = 0; place < 3; ++place) dungeon.deck.push_back(row.integer(kDeck + place, -1));
    return dungeon;
}

// Always gives a deck of four, with -1 for what is missing, so responseWorldMapList can read the
// borrowed place without asking for the size.
_DungeonAttackData runningAttack(Row row) {
    enum { kKey, kId, kDeck, kEnd = 6, kWon, kRewarded, kPet };
    _DungeonAttackData attack;
    attack.key = row.text(kKey);
    attack.id = row.integer(kId, -1);
    for (int place = 0; place < 4; ++place) attack.deck.push_back(row.integer(kDeck + place, -1));
    attack.endTime = row.number(kEnd);
    attack.isWon = row.number(kWon) != 0;
    attack.isRewardReceived = row.number(kRewarded) == 1;
    attack.pet = row.integer(kPet, -1);
    return attack;
}

void responseWorldMapList(int code, CommonMap reply) {
    const Row open = reply->data().row(0), running = reply->data().row(1);
    if (code != 0 || !open.isList()) return;
    std::map<int, _OpenDungeonData> dungeons;
    // If an id comes twice, emplace keeps the first row.
    for (Row row : open) dungeons.emplace(row.integer(0, -1), openDungeon(row));
    worldMap().initOpenDungeonData(std::move(dungeons));
    // Comes before the loop over the attacks, so that the difficulty of a running attack is set
    // last.
    worldMap().setLastPlayedDiffcult();

    std::map<int, _DungeonAttackData> attacks;
    for (Row row : running) {
        const _DungeonAttackData attack = runningAttack(row);
        // Lent heroes have to be made known again from the list, both as a friend's and as
        // working.
        if (const int borrowed = attack.deck[kBorrowedPlace]; borrowed != -1) {
            MercenaryRentalManager::getInstance()->addFriendMercenaryLocalIndex(borrowed);
            heroes().AddWorkingMercenaryIdx(borrowed);
        }
        if (const DungeonData* dungeon = worldMap().getDungeonData(attack.id))
            worldMap().setStageDiffcult(dungeon->stage, dungeon->difficulty);
        attacks.emplace(attack.id, attack);
    }
    // Called even when no attack is running, so that former ones don't linger.
    worldMap().initDungeonAttackData(std::move(attacks));
}

// Place 0 of this answer is the attack itself, which started() reads; place 1 is the inventory.
void responseDungeonAttack(int code, CommonMap reply) {
    if (code != 0) return;
    InventoryItemDataManager::getInstance()->sync(reply->data().row(1));
    news::tell(AttackBegun{});
}

void responseDungeonAttackComplete(int code, CommonMap reply) {
    if (code != 0) return;
    const Row data = reply->data();
    InventoryItemDataManager::getInstance()->sync(data.row(0));
    takeProgress(data.row(1));
    // The same rows that brought the heroes' progress also name who has finished working.
    for (Row row : data.row(1)) heroes().DeleteWorkingMercenaryIdx(row.integer(0, -1));
}

// The heroes are at place 2 here, but at place 1 in the answer to a completed attack.
void responseSweepDungeon(int code, CommonMap reply) {
    if (code != 0) return;
    InventoryItemDataManager::getInstance()->sync(reply->data().row(0));
    takeProgress(reply->data().row(2));
    news::tell(HeroesChanged{});
}

// --- What answers don't tell

void begin(const Attack& asked, _DungeonAttackData& attack) {
    // `attack` arrives with key, end time, result and pet from started(). Dungeon and deck are
    // added first, because everything below, down to storing the attack, uses them.
    attack.id = asked.dungeon;
    attack.deck = asked.deck;
    for (const int hero : attack.deck) {
        // A negative index is an empty place; 0 is a hero and must be marked.
        if (hero < 0) continue;
        worldMap().setMercenaryState(hero, true, attack.endTime);
        heroes().AddWorkingMercenaryIdx(hero);
    }
    if (const DungeonData* dungeon = worldMap().getDungeonData(attack.id))
        worldMap().setStageDiffcult(dungeon->stage, dungeon->difficulty);
    worldMap().addDungeonAttackData(attack);
    news::tell(Deed{questAttackStage, attack.id});
    GuildOrderManager::getInstance()->hasDone(questAttackStage);
    news::tell(Deed{questAttackDungeon, -1});
}

// Books finds that need more than the inventory's own update: equipment marks its store as
// changed, a recipe is entered, and a material counts for quests. Other kinds need nothing here.
void takeFinds(const Rewards& rewards) {
    for (const auto& item : rewards.items) switch (static_cast<BoxItemType>(item.type)) {
            case BoxItemType::equipment: MercenaryEquipmentDataManager::getInstance()->setDataChanged(true); break;
            case BoxItemType::recipe: RecipeInven::getInstance()->set(item.type1, 1, 0); break;
            case BoxItemType::material: news::tell(Deed{questWinItem, item.type1, item.type2}); break;
            default: break;
        }
}

// The result is stored and the reward marked as received after a lost fight too; just clearing the
// dungeon depends on the win.
void complete(const Completion& done) {
    worldMap().setSuccessable(done.dungeon, done.isWon);
    if (done.opensSlot) worldMap().slotOpen(done.dungeon);
    if (done.isWon) worldMap().clearDungeon(done.dungeon);
    worldMap().setRewardRecieved(done.dungeon);
    takeFinds(done.rewards);
}

// --- What is told

Items rolled(const Rewards& rewards) {
    // The server numbers the kinds differently: 7 is sent as 1, 1 as 2, 8 as 3, and anything else
    // as 0.
    const auto codeOf = [](int type) {
        switch (static_cast<BoxItemType>(type)) {
            case BoxItemType{1}: return 2;
            case BoxItemType{7}: return 1;
            case BoxItemType{8}: return 3;
            default: return 0;
        }
    };
    Items items;
    for (const _DungeonRewardItemData& item : rewards.items)
        items.push_back({codeOf(item.type), item.type1, item.type2});
    return items;
}

// Sent as text with one decimal, so 12.34 goes out as 12.3.
std::string rateText(const Rewards& rewards) { return MakeStr("%.1f", rewards.petRate); }

}  // namespace

// No screen listens here; responseWorldMapList does all the work.
void WorldMapNetworkHelper::requestWorldMapList() {
    PlayerRequest("battlezone_list", Procedure::battlezone).send(RequestHTTP::Listener(&responseWorldMapList));
}

void WorldMapNetworkHelper::requestDungeonOpen(Listener then, const std::vector<int>& dungeons) {
    PlayerRequest r("battlezone_open", Procedure::battlezone, {dungeons});
    send(r, std::move(then));
}

// The slot opens locally after the server has agreed, so a refusal leaves nothing to undo.
void WorldMapNetworkHelper::requestSlotOpen(Listener then, int dungeon, int cash) {
    PlayerRequest r("battlezone_s_slotup", Procedure::battlezone, {dungeon, cash});
    send(r, std::move(then), [dungeon](auto&) { worldMap().slotOpen(dungeon); });
}

void WorldMapNetworkHelper::requestDungeonAttack(Listener then, const Attack& attack) {
    // A paid attack uses up no items, so item and count both go out as -1.
    const bool isPaid = attack.cash >= 1;
    const bool isWon = attack.isWon || attack.isForcedWin;
    // A pet the player doesn't have is sent as -1. The checked value is also the one kept, so the
    // stored attack agrees with the request.
    const int pet = PetDataManager::getInstance()->getUserPetDataByLocalIndex(attack.pet) ? attack.pet : -1;
    PlayerRequest r("battlezone_go", Procedure::battlezone,
                    {attack.dungeon, std::max(0, attack.attackTime), isPaid ? -1 : attack.requiredItem,
                     isPaid ? -1 : attack.itemCount, attack.deck, attack.cash, attack.isForcedWin, isWon, pet},
                    {isWon, pet});
    // A deck of four has a borrowed place, so that hero and the dungeon are kept as well. They
    // come after the result and the pet, whose places started() reads.
    if (attack.deck.size() == kBorrowedPlace + 1) r.echo = {isWon, pet, attack.deck[kBorrowedPlace], attack.dungeon};
    // The attack is captured by value, because the answer arrives after this method has returned.
    send(r, std::move(then), [attack](_DungeonAttackData& begun) { begin(attack, begun); }, &responseDungeonAttack);
}

// The result is sent as 1 or 2, not as true or false. The whole completion is copied into the
// booking, which needs it once the server agrees.
void WorldMapNetworkHelper::requestDungeonAttackComplete(Listener then, const Completion& completion) {
    enum { kWon = 1, kLost = 2 };
    const Rewards& rewards = completion.rewards;
    PlayerRequest r("battlezone_complete", Procedure::battlezone,
                    {completion.dungeon, rewards.gold, rewards.exp, rolled(rewards), completion.opensSlot,
                     completion.isWon ? kWon : kLost, completion.isTutorial, rewards.tickets[0], rewards.tickets[1],
                     rateText(rewards), rewards.tickets[2], completion.battlePower},
                    {completion.friendSlot});
    send(r, std::move(then), [completion](auto&) { complete(completion); }, &responseDungeonAttackComplete);
}

// The heroes come home just when the server has agreed; otherwise the attack stays stored and can
// be ended again.
void WorldMapNetworkHelper::requestDungeonAttackEnd(Listener then, int dungeon, bool isEarly) {
    PlayerRequest r("battlezone_end", Procedure::battlezone, {dungeon, isEarly});
    send(r, std::move(then), [dungeon](auto&) { bringHome(dungeon); });
}

void WorldMapNetworkHelper::requestSweepDungeon(Listener then, int dungeon, const std::vector<int>& deck,
                                                const Rewards& rewards, int runs) {
    // With sweeps switched off nothing is sent and the listener isn't called, so a caller mustn't
    // wait for it.
    if (!CommonDataManager::getInstance()->getUseSweep()) return;
    // A borrowed hero takes no part in a sweep: a deck of four is cut to its first three, while
    // one of two stays whole, as the smaller size ends the copy.
    const std::vector<int> own(deck.begin(), deck.begin() + std::min<ptrdiff_t>(kBorrowedPlace, std::ssize(deck)));
    PlayerRequest r("conquest", Procedure::battlezone,
                    {dungeon, own, rewards.gold, rewards.exp, rolled(rewards), rateText(rewards), rewards.tickets[0],
                     rewards.tickets[1], rewards.tickets[2], runs});
    // One answer covers all runs, so the deeds carry their number: 10 runs count as 10 in a single
    // piece of news. The finds are booked once, for the rewards as a whole.
    const auto book = [dungeon, rewards, runs](auto&) {
        news::tell(Deed{questAttackStage, dungeon, runs});
        news::tell(Deed{questAttackDungeon, -1, runs});
        takeFinds(rewards);
    };
    send(r, std::move(then), book, &responseSweepDungeon);
}

void WorldMapNetworkHelper::requestPartyReward(Listener then, const std::array<int, 4>& values) {
    PlayerRequest r("party_reward", Procedure::battlezone, {values[0], values[1], values[2], values[3]});
    send(r, std::move(then), {}, [](int code, CommonMap reply) {
        // Here the inventory is the whole answer, not one of its rows.
        if (code == 0) InventoryItemDataManager::getInstance()->sync(reply->data());
    });
}

// Ends an attack locally: gives back a borrowed hero, frees the places of the deck and forgets the
// attack. The player's own heroes leave the working list in responseDungeonAttackComplete, so just
// their state on the world map is reset here.
void WorldMapNetworkHelper::bringHome(int dungeon) {
    constexpr int kOfStory = 0;  // whom a story character has lent
    auto* rentals = MercenaryRentalManager::getInstance();
    // A copy, since the stored attack is removed below while its deck is still being used.
    const _DungeonAttackData attack = worldMap().getDungeonAttackData(dungeon);
    // A deck of three or fewer has no borrowed place and gives -1, which is neither the story's
    // hero nor 0.
    const int borrowed = attack.deck.size() > kBorrowedPlace ? attack.deck[kBorrowedPlace] : -1;
    heroes().DeleteWorkingMercenaryIdx(borrowed);
    rentals->removeFriendMercenaryLocalIndex(borrowed);
    if (borrowed == kOfStory) {
        KivoSendDataMercenary::sendDataNpcMercenaryComplete();
    } else if (const MercenaryRentalData* rental = rentals->getRequestDataByLocalIndex(borrowed)) {
        // The request for the rental goes out before the list of rentals is asked for again, so
        // that the new list can reflect it.
        KivoSendDataMercenary::sendDataMercenaryRantalUse(rental->requestId,
                                                          worldMap().getRewardItemIdForRentedFrindByDungeonId(dungeon));
        KivoSendDataMercenary::sendDataMercenaryRantedList();
    }
    for (const int hero : attack.deck)
        if (hero >= 0) worldMap().setMercenaryState(hero, false, 0);
    // Comes last, after everything above that is looked up by the dungeon.
    worldMap().removeDungeonAttackData(dungeon);
    news::tell(HeroesChanged{});
}
