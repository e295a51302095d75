/*
 * Takes the server's answers about the arena, stores them in ArenaManager and PlayerMoney, and
 * tells the screens through news. A refused answer changes nothing here. Values are read by their
 * place in the row, while reply->asked() holds what the request kept for its handler, such as the
 * opponent or whether the fight was abandoned. Fights run from a start handler to a complete
 * handler, with separate pairs for story rivals and for other players. News about changed state
 * goes out after that state is stored, so a listener can read the managers at once.
 */
#include "commands/arena/KivoCallBackArena.h"

#include "commands/KivoCallBack.h"
#include "commands/arena/KivoSendDataArena.h"
#include "commands/heroes/HeroRow.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/News.h"
#include "data/Refill.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Settings.h"
#include "engine/Widget.h"
#include "state/friends/cFriendManager.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/ArenaNews.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

ArenaManager& arena() { return *ArenaManager::getInstance(); }
PlayerMoney& player() { return *PlayerMoney::sharedData(); }

// Places 0 to 3 mean the same in both answers that carry a record, callBackMyArenaInfo and
// callBackTargetBattleComplete. Score and ranking are stored before setArenaTier(), which is
// handed no values of its own, so keep that order.
void takeRecord(Row data) {
    enum { kScore, kRanking, kVictories, kDefeats };
    arena().mArenaServerRanking = data.integer(kRanking);
    arena().mArenaScore = data.integer(kScore);
    arena().setArenaTier();
    arena().setArenaVictoryCount(data.integer(kVictories));
    arena().setArenaDefeatCount(data.integer(kDefeats));
}

void rememberPhoto(int64_t member, const std::string& address) {
    if (!address.empty()) cFriendManager::getInstance()->addPhotoList(std::to_string(member), address);
}

// An empty place of the deck has no row of its own, but zeros.
bool isEmptyPlace(Row hero) { return hero.number(1) == 0 && hero.number(2) == 0 && hero.number(3) == 0; }

// Adds one hero of the opponent and what he wears. Gear is listed before the hero is made, so a
// row for which newHero() gives nothing leaves its pieces in the target but adds no hero. The last
// two values of a piece stand at -1 until callBackTargetDeckData fills in id and level from a
// separate list.
void addTargetHero(ArenaTargetData& target, Row row) {
    enum { kNpc = 1, kIndex, kLevel, kGear, kSkills, kAwakened, kEnchant, kLimitBreak };
    constexpr int kEquipment = 1;
    // Entries of another kind than 1 can stand in the same list and are passed over.
    for (Row piece : row.row(kGear))
        if (piece.number(0) == kEquipment) target.equipments.push_back({row.integer(kIndex), piece.integer(1), -1, -1});
    auto hero = newHero(row.integer(kNpc), row.integer(kIndex));
    if (!hero) return;
    hero->level = row.integer(kLevel);
    takeSkillLevels(*hero, row.row(kSkills));
    if (row.number(kAwakened) == 1) awaken(*hero);
    hero->enchantLevel = row.integer(kEnchant);
    hero->limitBreakLevel = row.integer(kLimitBreak);
    target.mercenaries.push_back(*hero);
}

}  // namespace

// Place 4 is the week's reward here but the fight's reward in callBackTargetBattleComplete, which
// is why takeRecord() leaves it alone.
void KivoCallBackArena::callBackMyArenaInfo(CommonMap reply) {
    constexpr int kWeekReward = 4;
    if (!reply->ok()) return;
    takeRecord(reply->data());
    arena().setWeekReward(reply->data().integer(kWeekReward));
    news::tell(ArenaRecordChanged{});
}

void KivoCallBackArena::callBackUpdateArenaAp(CommonMap reply) {
    if (!reply->ok()) return;
    player().setArenaActionPoint(reply->data().integer(0));
    player().setArenaApChargeTime(reply->data().number(1));
    news::tell(ArenaPointsChanged{});
}

// Also serves the answer to a saved deck. The place in the list is the slot, so a list of three
// sets slots 0 to 2 and leaves later slots as they were. Without a list the stored deck and
// formation stay.
void KivoCallBackArena::callBackArenaDeckList(CommonMap reply) {
    const Row deck = reply->data().row(0);
    if (!reply->ok() || !deck.isList()) return;
    for (int slot = 0; slot < deck.size(); ++slot) arena().setDeck(slot, deck.integer(slot));
    arena().setFormationType(reply->data().integer(1));
    news::tell(ArenaDeckChanged{});
}

// --- Rivals of the story

void KivoCallBackArena::callBackRivalBattleList(CommonMap reply) {
    // Rows are [rival, time of the challenge]. Rivals the answer leaves out aren't touched.
    if (!reply->ok()) return;
    for (Row row : reply->data()) arena().setRivalChallengeTime(row.integer(0), row.number(1));
}

// The rival comes from the answer, since the request keeps just the deck. An answer without a row
// for the rival stands for rival 1 and sets no times.
void KivoCallBackArena::callBackRivalBattleStart(CommonMap reply) {
    constexpr int kFirstRival = 1;
    const Row data = reply->data();
    if (!reply->ok()) return;
    int rival = kFirstRival;
    if (const Row row = data.row(0); row.isThere()) {
        rival = row.integer(0);
        arena().setRivalChallengeTime(rival, row.number(1));
        // The charge time is optional. Without this test a short answer would overwrite the stored
        // time with a default.
        if (data.size() > 1) player().setArenaApChargeTime(data.number(1));
    }
    KivoCallBack::updateUserData(reply);
    // The kept deck is needed to announce the fight. Without it the handler stops here, with times
    // and user data already stored.
    if (!reply->asked().isThere()) return;
    const std::vector<int> deck = integersIn(reply->asked().row(0));
    news::tell(ArenaFightBegun{true, rival, deck});
    news::tell(ArenaPointsChanged{});
}

// Place 2 of what was asked tells whether the fight was abandoned; then neither user data nor
// screens are touched. The last three values of the news are score, ranking and reward, which stay
// 0 for a rival.
void KivoCallBackArena::callBackRivalBattleComplete(CommonMap reply) {
    const Row asked = reply->asked();
    if (!reply->ok() || asked.number(2) != 0) return;
    KivoCallBack::updateUserData(reply);
    news::tell(ArenaFightSettled{true, asked.integer(0), asked.number(1) != 0, 0, 0, 0});
}

// --- Other players

void KivoCallBackArena::callBackPvpList(CommonMap reply) {
    enum { kUser, kNickname, kNumber, kMember, kPhoto, kScore, kState, kRanking };
    constexpr const char* kNextFreeList = "FREE_REFRESH_TIME";
    if (!reply->ok()) return;
    // Emptied after the check above, so a refused request leaves the former opponents on the list.
    arena().removeAllMatchUpData();
    for (Row row : reply->data()) {
        // A row without a nickname is no opponent to show.
        if (row.text(kNickname).empty()) continue;
        // The tier isn't in the row; it is worked out here from the row's score and ranking.
        arena().setMatchUpUserData({row.number(kUser), row.text(kNickname), row.text(kPhoto), row.integer(kNumber),
                                    row.number(kMember), row.integer(kScore), row.integer(kRanking),
                                    row.integer(kState),
                                    arena().getArenaTierByScore(row.integer(kScore), row.integer(kRanking))});
        rememberPhoto(row.number(kMember), row.text(kPhoto));
    }
    // Written just while nothing is stored, so that further lists don't push the time back.
    if (engine::settings::number(kNextFreeList) == 0) {
        engine::settings::set(kNextFreeList, static_cast<int>(PlayerClock::sharedData()->get_totalsecond()));
        engine::settings::flush();
    }
    news::tell(ArenaOpponentsChanged{});
    // Place 0 is the refresh flag. The notice about a fight cut off belongs to the plain listing,
    // not to a list the player had renewed.
    if (reply->asked().number(0) == 0 && arena().checkUnFinishedBattle()) tell(textOf("ARENA_FIGHT_CUT_OFF"));
}

void KivoCallBackArena::callBackTargetDeckData(CommonMap reply) {
    enum { kFormation, kHeroes, kGear };
    const Row data = reply->data();
    const bool isInUse = findOnFloor<Node>(Tag::arenaWaitRoom) || findOnFloor<Node>(Tag::arenaStage);
    if (!reply->ok() || isInUse) return;  // of a second tap
    // Comes after the check for an open wait room or stage, which would otherwise lose the target
    // it works with.
    arena().deleteTargetData();
    if (data.size() == 0) return news::tell(ArenaTargetKnown{false});
    ArenaTargetData target;
    // The answer doesn't name the opponent, so the id is the one kept with the request.
    target.targetUserId = reply->asked().number(0, -1);
    target.formationType = data.integer(kFormation);
    int empty = 0;
    for (Row hero : data.row(kHeroes)) isEmptyPlace(hero) ? void(++empty) : addTargetHero(target, hero);
    // Rows are [index, id, level]. This has to follow the loop over the heroes, because it
    // completes the pieces they added; a row that matches none of them is ignored.
    for (Row piece : data.row(kGear))
        if (auto* worn = firstOf(target.equipments, [&](const auto& one) { return one.index == piece.integer(0); }))
            worn->id = piece.integer(1), worn->level = piece.integer(2);
    arena().setTargetData(std::move(target));
    // Counts the places sent as zeros. The target is stored even so, but a message takes the place
    // of the news.
    if (empty >= ArenaManager::kDeckSize) return engine::showMessageBox("Target Deck is EMPTY", "Error");
    news::tell(ArenaTargetKnown{true});
}

void KivoCallBackArena::callBackTargetBattleStart(CommonMap reply) {
    enum { kOpponent, kAskedAt, kForCash };
    constexpr int kFirstSpent = 4, kRecharge = 600;  // seconds for one point
    const Row asked = reply->asked();
    if (!reply->ok()) return;
    arena().changeStateTargetUserData(asked.number(kOpponent), ArenaMatchUpData::kFighting);
    KivoCallBack::updateUserData(reply);
    // The charge starts with the first point spent, which leaves 4. It counts from the moment of
    // asking: asked at 1000, the time becomes 1600. With fewer points left the charge is already
    // running and keeps its time. An answer without a total gives -1 and changes nothing.
    if (asked.number(kForCash) == 0 && reply->totals().number("pvpap", -1) == kFirstSpent)
        player().setArenaApChargeTime(asked.number(kAskedAt) + kRecharge);
    // The request keeps no deck, so the news carries an empty one, unlike that of a rival's fight.
    news::tell(ArenaFightBegun{false, asked.number(kOpponent), {}});
    news::tell(ArenaPointsChanged{});
}

void KivoCallBackArena::callBackTargetBattleComplete(CommonMap reply) {
    enum { kScore, kRanking, kVictories, kDefeats, kReward, kScoreBefore, kRankingBefore };
    enum { kOpponent, kWon, kAbandoned };
    constexpr int kListed = 120;  // places in the ranking
    const Row asked = reply->asked(), data = reply->data();
    if (!reply->ok()) return;
    const bool won = asked.number(kWon) != 0;
    arena().changeStateTargetUserData(asked.number(kOpponent), won ? ArenaMatchUpData::kWon : ArenaMatchUpData::kLost);
    if (won) news::tell(Deed{questWinArena});
    // Both must be read before takeRecord() overwrites the manager's values, which serve as the
    // former ones when the answer lacks them.
    const int score = data.integer(kScoreBefore, arena().mArenaScore);
    const int ranking = data.integer(kRankingBefore, arena().mArenaServerRanking);
    takeRecord(data);
    KivoCallBack::updateUserData(reply);
    // An abandoned fight still counts in the record, but no result is told.
    if (asked.number(kAbandoned) == 0)
        news::tell(ArenaFightSettled{false, asked.number(kOpponent), won, score, ranking, data.integer(kReward)});
    // The player may now appear in the list or have moved in it: 120 asks for it again, 121
    // doesn't. The flag is set before the request and cleared by callBackArenaTopRanking, so it
    // stays set when that answer is refused.
    if (arena().mArenaServerRanking <= kListed) {
        arena().setNeedToUpdateRanking(true);
        KivoSendDataArena::callArenaTopRanking();
    }
    news::tell(ArenaRecordChanged{});
}

// --- Ranking and shop

void KivoCallBackArena::callBackArenaTopRanking(CommonMap reply) {
    enum { kUser, kMember, kScore, kVictories, kDefeats, kNickname, kPhoto };
    if (!reply->ok()) return;
    arena().removeAllRankingData();
    arena().setNeedToUpdateRanking(false);
    for (Row row : reply->data()) {
        ArenaTopRankerData one;
        one.userId = row.number(kUser, -1);
        one.memberNumber = row.number(kMember, -1);
        one.score = row.integer(kScore);
        one.victoryCount = row.integer(kVictories);
        one.defeatCount = row.integer(kDefeats);
        one.nickname = row.text(kNickname);
        one.photoUrl = row.text(kPhoto);
        // The sum is made in 64 bits so that two large counts can't overflow. 3 victories and 1
        // defeat give 75; without fights the rate keeps its default instead of dividing by zero.
        if (const int64_t fights = int64_t{one.victoryCount} + one.defeatCount; fights > 0)
            one.winRate = 100.0f * static_cast<float>(one.victoryCount) / static_cast<float>(fights);
        rememberPhoto(one.memberNumber, one.photoUrl);
        arena().setArenaTopUser(one);
    }
    news::tell(ArenaRankingChanged{});
}

// Nothing is read from the answer: that it was agreed to is enough to mark the reward as taken.
void KivoCallBackArena::callBackRequestArenaWeekReward(CommonMap reply) {
    constexpr int kTaken = 2;
    if (!reply->ok()) return;
    arena().setWeekReward(kTaken);
    news::tell(ArenaWeekRewardTaken{});
    tell(textOf("ARENA_WEEK_REWARD_GET"));
}

// Rows are [item, count bought]. callBackArenaShopItemBuy uses this too, as its answer brings the
// same rows.
void KivoCallBackArena::callBackArenaShopItemBuyRecode(CommonMap reply) {
    if (!reply->ok()) return;
    for (Row row : reply->data()) arena().setArenaShopItemBuyCount(row.integer(0), row.integer(1));
}

void KivoCallBackArena::callBackArenaShopItemBuy(CommonMap reply) {
    if (!reply->ok()) return;
    callBackArenaShopItemBuyRecode(reply);
    KivoCallBack::updateUserData(reply);
    KivoSendDataItem::callGetInventoryItemList();  // the answer has no word of the thing itself
    KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    news::tell(ArenaWareBought{reply->asked().integer(0)});
}
