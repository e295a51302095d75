/*
 * Sends the requests about heroes, each with a command, a procedure, its arguments and the
 * KivoCallBackMercenary handler for the answer. The optional list after the arguments is the
 * context, which the handler gets back through asked(); its places must match what the handler
 * reads there. Most methods only fill in these parts. Changes ahead of the answer are limited to
 * training, where the piece is set to waiting, and to borrowed heroes, whose list is cleared
 * without a request when there are none.
 */
#include "commands/heroes/KivoSendDataMercenary.h"

#include "commands/heroes/KivoCallBackMercenary.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTrain.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/RWSocialUserData.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"

using Answers = KivoCallBackMercenary;
using Items = std::vector<Request::Item>;

namespace {

// About one shop: the player's own for -1.
template <class Handler>
void askAbout(const char* command, Procedure procedure, int64_t userId, Items context, Handler answer) {
    // For -1 no id is given, as PlayerRequest speaks for the player; otherwise the id is the first
    // argument. The context is passed on in both cases, so the handler can tell the two apart.
    if (userId == -1) return PlayerRequest(command, procedure, {}, context).send(answer);
    Request(command, procedure, {userId}, context).send(answer);
}

// The piece rests until the answer.
void sendWith(PlayerRequest request, int key, void (Answers::*answer)(CommonMap)) {
    using State = eTRAIN_FUR_STATE;
    // If the key leads to no training piece, the request is sent all the same, without a waiting
    // state and without anything to undo.
    if (auto* piece = dynamic_cast<CFurnitureTrain*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(key))) {
        piece->changeState(State::waiting);
        // A refusal takes the piece out of waiting. The piece is named as the owner of the
        // callback as well as captured by it.
        request.refused({piece, [piece] { piece->setTrainState(State::unset); }});
    }
    request.send(answer);
}

}  // namespace

// --- The roster

void KivoSendDataMercenary::sendDataMercenaryInvenList(int64_t userId) {
    // The id goes into the context even when it is -1, because the handler chooses the roster by
    // it.
    askAbout("mercenaryinvenlist", Procedure::mercenary, userId, {userId}, &Answers::callBackMercenaryInvenList);
}

void KivoSendDataMercenary::sendDataDischarge(int mercenary) {
    // The index is given twice: as the argument, and as the context by which the handler removes
    // the hero.
    PlayerRequest("discharge", Procedure::mercenary, {mercenary}, {mercenary}).send(&Answers::callBackDischarge);
}

void KivoSendDataMercenary::sendDataExtendInfo(int capacity) {
    PlayerRequest("extendinfo", Procedure::mercenary, {capacity}).send(&Answers::callBackExtendInfo);
}

void KivoSendDataMercenary::sendDataExtendMercenary(int capacity) {
    PlayerRequest("extend", Procedure::mercenary, {capacity}).send(&Answers::callBackExtendMercenary);
}

// The screen has shown it already.
void KivoSendDataMercenary::sendDataMercenaryArrangeListUpdate(int leaves, int comes, int grade, bool flag) {
    // Only the grade is kept for the handler, which takes -1 as nothing to tell.
    PlayerRequest r("mercenaryarrange", Procedure::mercenary, {leaves, comes, flag}, {grade});
    r.refused({KivoUtility::getGameScenePtr(), [=] {
        // The two are named in reverse, comes before leaves, which puts the former hero back into
        // the place.
        CMercenaryDataManager::Instance()->SwapAtoBFromArrangedList(comes, leaves);
        news::tell(HeroesChanged{});
    }});
    r.send(&Answers::callBackMercenaryArrangeListUpdate);
}

void KivoSendDataMercenary::sendDataMercenaryMetaDataList() {
    PlayerRequest("mercenarymetalist", Procedure::mercenary).send(&Answers::callBackMercenaryMetaDataList);
}

void KivoSendDataMercenary::sendDataMercCollectInfo() {
    PlayerRequest("sol_collect", Procedure::mercenary).send(&Answers::callBackMercCollectInfo);
}

void KivoSendDataMercenary::sendDataGetMercInfo(int64_t userId) {
    // A plain Request with the id as its only argument, since it asks about a given user and not
    // for the player.
    Request("get_merc_info", Procedure::mercenary, {userId}).send(&Answers::callBackGetMercInfo);
}

// --- Recruiting

void KivoSendDataMercenary::sendDataGachaBoxMetaList() {
    PlayerRequest("boxlistdata", Procedure::mercenary).send(&Answers::callBackGachaBoxMetaList);
}

void KivoSendDataMercenary::sendDataRandomBuy(int draws, int box, bool isTutorial, Node* covers) {
    // The context has another order than the arguments. The box is at place 1 in both, which is
    // where the handler looks for it.
    PlayerRequest("randombuy", Procedure::mercenary, {draws, box, isTutorial}, {isTutorial, box})
        .cover(covers)
        .send(&Answers::callBackRandomBuy);
}

void KivoSendDataMercenary::sendDataPremiumGachaBuy(int draws, Node* covers) {
    PlayerRequest("premium_gacha", Procedure::mercenary, {draws}).cover(covers).send(&Answers::callBackPremiumGachaBuy);
}

void KivoSendDataMercenary::sendDataMercenaryPremiumList() {
    // callBackGachaBoxMetaList sends this by itself when more than three boxes have come.
    PlayerRequest("premium_gacha_list", Procedure::mercenary).send(&Answers::callBackMercenaryPremiumList);
}

void KivoSendDataMercenary::sendDataMercenaryThemeList(bool flag) {
    PlayerRequest("themegachalist", Procedure::mercenary, {flag}).send(&Answers::callBackMercenaryThemeList);
}

void KivoSendDataMercenary::sendDataGetSoldierTicket(int count) {
    PlayerRequest("soldierticket", Procedure::mercenary, {count}).send(&Answers::callBackGetSoldierTicket);
}

void KivoSendDataMercenary::sendDataMercEventGacha() {
    // Goes to the event procedure, unlike the other requests about recruiting.
    PlayerRequest("sol_gacha", Procedure::event).send(&Answers::callBackMercEventGacha);
}

void KivoSendDataMercenary::sendDataMercEventGachaCount(int subject) {
    PlayerRequest("my_solgacha", Procedure::mercenary, {subject}, subject).send(&Answers::callBackMercEventGachaCount);
}

// --- Lending and borrowing. The server takes the numbers of requests as texts.

void KivoSendDataMercenary::sendDataMercenaryRantalList(int tab, int64_t userId) {
    // The tab is not an argument. It only returns to the handler, which opens that tab for the
    // player's own list if it is above 0.
    askAbout("mercenaryrentallist", Procedure::rental, userId, {userId, tab}, &Answers::callBackMercenaryRantalList);
}

void KivoSendDataMercenary::sendDataMercenaryRantalRequest(int64_t friendId, int npcId, int mercenary) {
    const RWSocialUserData& player = *RWSocialUserData::sharedRWSocialUserData();
    // Name, id and picture path go along with the request; listOf reads a nickname, a social id
    // and a photo for each entry.
    PlayerRequest("mercenaryrentalrequest", Procedure::rental,
                  {friendId, npcId, mercenary, player.getNickname(), player.getUserId(),
                   VXRManagerAndroid::getInstance()->getPicPath()})
        .send(&Answers::callBackMercenaryRantalRequest);
}

void KivoSendDataMercenary::sendDataMercenaryRantalAccept(int64_t request) {
    // Written out as text, as are the numbers in the next three requests.
    PlayerRequest("mercenaryrentalaccept", Procedure::rental, {std::to_string(request)})
        .send(&Answers::callBackMercenaryRantalAccept);
}

void KivoSendDataMercenary::sendDataMercenaryRantalRefuse(int64_t request) {
    PlayerRequest("mercenaryrentalrefuse", Procedure::rental, {std::to_string(request)})
        .send(&Answers::callBackMercenaryRantalRefuse);
}

void KivoSendDataMercenary::sendDataMercenaryRantalUse(int64_t request, int reward) {
    PlayerRequest("mercenaryrentalsetuse", Procedure::rental, {std::to_string(request), reward})
        .send(&Answers::callBackMercenaryRantalUse);
}

void KivoSendDataMercenary::sendDataMercenaryRantalComplete(int64_t request, int reward) {
    // Goes by sendOnce, as awakening does; the other requests here use send.
    PlayerRequest("mercenaryrentalcomplete", Procedure::rental, {std::to_string(request), reward})
        .sendOnce(&Answers::callBackMercenaryRantalComplete);
}

void KivoSendDataMercenary::sendDataMercenaryRantedList() {
    // Reads the rentals as they are now, so they have to be updated before this is called.
    const std::vector<int>& borrowed = MercenaryRentalManager::getInstance()->getFriendMercenaryLocalIndexList();
    // With nobody borrowed no request is sent and the old list is cleared at once. No news is told
    // in that case.
    if (borrowed.empty()) return CMercenaryDataManager::Instance()->ClearRentedList();
    // The inner braces make the whole list a single argument: for 4 and 9 it is [[4, 9]].
    PlayerRequest("mercenaryrentedlist", Procedure::rental, {borrowed}).send(&Answers::callBackMercenaryRantedList);
}

void KivoSendDataMercenary::sendDataNpcMercenaryList() {
    // Its answer sets the story character's rental and then asks for the borrowed heroes.
    PlayerRequest("npc_merc_rent_state", Procedure::rental).send(&Answers::callBackNpcMercenaryList);
}

void KivoSendDataMercenary::sendDataNpcMercenaryRequest(int npcId) {
    PlayerRequest("npc_merc_rent_request", Procedure::rental, {npcId}).send(&Answers::callBackNpcMercenaryRequest);
}

void KivoSendDataMercenary::sendDataNpcMercenaryComplete() {
    PlayerRequest("npc_merc_rent_complete", Procedure::rental).send(&Answers::callBackNpcMercenaryComplete);
}

// --- Growing

void KivoSendDataMercenary::sendDataMercenaryGetExp(int mercenary, const std::vector<int>& food, int level,
                                                    bool isTutorial, bool withFairy) {
    // The hero is missing from the context because the answer names him. The level is kept for an
    // answer of -1, and the food for its removal. withFairy is not among the arguments.
    PlayerRequest("mercenarygetexp", Procedure::mercenary, {mercenary, food, isTutorial}, {level, food, withFairy})
        .send(&Answers::callBacMercenaryGetExp);
}

void KivoSendDataMercenary::sendDataMercenaryUpgrade(int mercenary, const std::vector<int>& food) {
    // The handler needs the chosen hero to see whether the risen one has a new local index, and
    // the food to remove it.
    PlayerRequest("soldierrankup", Procedure::mercenary, {mercenary, food}, {mercenary, food})
        .send(&Answers::callBacMercenaryRankUp);
}

void KivoSendDataMercenary::sendDataMercSkillUp(int mercenary, const std::vector<int>& food,
                                                const std::array<int, 4>& skillLevels) {
    Items pairs;
    // The type is looked up here, while the food is still in the roster. Food 12 and 15 of types 1
    // and 0 becomes [[12, 1], [15, 0]].
    for (const int one : food) pairs.push_back({one, CMercenaryDataManager::Instance()->getExpTypeByLocalIndex(one)});
    // The four levels from before follow the pairs, so slot 0 is at place 1 of the context. By
    // them the handler finds the skill that has risen.
    PlayerRequest("mercenaryskillup", Procedure::mercenary, {mercenary, pairs},
                  {pairs, skillLevels[0], skillLevels[1], skillLevels[2], skillLevels[3]})
        .send(&Answers::callBackMercSkillUp);
}

void KivoSendDataMercenary::sendDataMercAwaken(int mercenary, int awakening) {
    // The context keeps only the hero, as the handler does not use the awakening number.
    PlayerRequest("merc_awaken", Procedure::mercenary, {mercenary, awakening}, {mercenary})
        .sendOnce(&Answers::callBackMercAwaken);
}

void KivoSendDataMercenary::sendDataMercEnchant(int mercenary, const std::vector<int>& food, int gold, int cash,
                                                int level, int gauge) {
    // Gold, cash, level and gauge are the values from before and are not arguments. The handler
    // works out the remaining gold and reports the earlier level and gauge from them.
    PlayerRequest("sol_enchant", Procedure::mercenary, {mercenary, food}, {gold, cash, level, gauge})
        .send(&Answers::callBackMercEnchant);
}

void KivoSendDataMercenary::sendDataMercLimitBreak(int mercenary, int food) {
    PlayerRequest("sol_limitbreak", Procedure::mercenary, {mercenary, food}, {mercenary, food})
        .send(&Answers::callBackMercLimitBreak);
}

void KivoSendDataMercenary::sendDataMercExpBoost(int product) {
    PlayerRequest("buyboost", Procedure::mercenary, {product}).send(&Answers::callBackMercExpBoost);
}

void KivoSendDataMercenary::sendDataMercMixList() {
    // No context: the handler then only refreshes the recipes.
    PlayerRequest("synthesislist", Procedure::mercenary).send(&Answers::callBackMercMix);
}

void KivoSendDataMercenary::sendDataMercMixInput(int recipe, int mercenary) {
    // Two values in the context tell the handler that a hero was put in and has to leave the
    // roster.
    PlayerRequest("synthesisinsert", Procedure::mercenary, {recipe, mercenary}, {recipe, mercenary})
        .send(&Answers::callBackMercMix);
}

void KivoSendDataMercenary::sendDataMercMixLaunch(int recipe) {
    // A single value marks the launch. Adding another here would make the handler take it for
    // putting a hero in.
    PlayerRequest("synthesiscomplete", Procedure::mercenary, {recipe}, {recipe}).send(&Answers::callBackMercMix);
}

// --- Training

void KivoSendDataMercenary::sendDataMercenaryTrain(int key, int mercenary, int exp, int seconds) {
    // No context is needed, since the answer names the piece and the hero again.
    sendWith({"mercenarytrain", Procedure::mercenary, {key, mercenary, exp, seconds}}, key,
             &Answers::callBackMercenaryTrain);
}

void KivoSendDataMercenary::sendDataMercenaryTrainEnd(int key) {
    // The second key is the context, given as a bare number, since the answer's handler reads it
    // with asNumber.
    sendWith({"mercenarytrainend", Procedure::mercenary, {key}, key}, key, &Answers::callBackMercenaryTrainEnd);
}

void KivoSendDataMercenary::sendDataMercenaryTrainStop(int key, int mercenary) {
    // The handler takes the key from the answer, so it is not repeated as context.
    sendWith({"mercenarytrainesc", Procedure::mercenary, {key, mercenary}}, key, &Answers::callBackMercenaryTrainStop);
}
