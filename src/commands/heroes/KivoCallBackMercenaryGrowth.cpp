// Heroes who grow, by what is used up for them or by training.
#include <algorithm>

#include "commands/Gains.h"
#include "commands/KivoCallBack.h"
#include "commands/heroes/HeroRow.h"
#include "commands/heroes/KivoCallBackMercenary.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTrain.h"
#include "screens/growth/PopupMercenaryLevelUp.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }

// Returns a copy, so it has to be called before the roster is changed. An unknown hero gives an
// empty state.
MercenaryLevelUp stateOf(int hero) {
    const sMERCENARY* one = heroes().getMyMercenaryDataByLocalIdx(hero);
    return one ? MercenaryLevelUp{hero, one->level, one->exp} : MercenaryLevelUp{};
}

// Receives only the earlier state. Both handlers that use it call it last, when the roster already
// has the new level and experience.
void showGrowth(const MercenaryLevelUp& before) {
    openPopup(new PopupMercenaryLevelUp({before}), {.tag = Tag::mercenaryUp, .z = Z::screen});
}

// Who trains on the piece from now on, and until when; -1 for nobody.
void setTraining(int key, int hero, int64_t end, int third, eTRAIN_FUR_STATE state) {
    auto& furniture = *CFurnitureMng::sharedMng();
    // The saved list is updated even when no live piece is found, so that both agree whenever the
    // piece does exist.
    for (SavedPiece& saved : furniture.savedPieces())
        if (saved.key == key) saved.state = engine::ValueList{hero, end, third};
    // Null when the key finds nothing or finds furniture of another kind; then only the saved
    // state has changed.
    auto* piece = dynamic_cast<CFurnitureTrain*>(furniture.getFuncFurnitureWithKeyForDB(key));
    if (!piece) return;
    piece->setMercenaryLocalId(hero);
    piece->setTimeForDB(end);
    piece->changeState(state);
}

// Writes -1 for hero, end and third value, which is how an empty piece is stored, and frees the
// live piece.
void endTraining(int key) { setTraining(key, -1, -1, -1, eTRAIN_FUR_STATE::free); }

}  // namespace

void KivoCallBackMercenary::callBacMercenaryGetExp(CommonMap reply) {
    enum { kHero, kLevel, kExp, kGrade, kNpc };
    enum { kLevelBefore, kFood };
    if (!reply->ok()) return;
    const Row data = reply->data(), asked = reply->asked();
    const int hero = data.integer(kHero), level = data.integer(kLevel, -1);
    // Copied before the roster changes below, as the popup needs the old values.
    const MercenaryLevelUp before = stateOf(hero);
    // The food is taken from the context, where the request put it at place 1.
    for (Row food : asked.row(kFood)) heroes().FireMercenary(food.asInteger());
    // With -1 in the answer the level from the request is used: asked at level 12 and answered
    // with -1, he stays at 12. The experience is taken from the answer either way.
    heroes().setMercenaryCurrentIdGradeLvExp(hero, data.integer(kNpc, -1),
                                             level == -1 ? asked.integer(kLevelBefore) : level, data.integer(kExp));
    KivoCallBack::updateUserData(reply);
    news::tell(HeroesChanged{});
    news::tell(HeroFed{hero});
    showGrowth(before);
}

void KivoCallBackMercenary::callBacMercenaryRankUp(CommonMap reply) {
    if (!reply->ok()) return;
    // The hero whom the player chose. The answer may bring the risen one under the same local
    // index or under another.
    const int before = reply->asked().integer(0, -1);
    int risen = -1;
    for (Row row : reply->data())
        if (auto hero = heroOf(row)) {
            risen = hero->localIndex;
            // Rising starts him over at level 1 without experience, enchantment or broken limits,
            // whatever the row says. The skill levels read by heroOf stay.
            hero->level = 1;
            hero->exp = hero->enchantLevel = hero->enchantGauge = hero->limitBreakLevel = 0;
            // The old entry has to be read before it is removed below, since the pointer leads
            // into what the roster holds.
            if (const sMERCENARY* old = heroes().getMyMercenaryDataByLocalIdx(risen)) {  // he stays where he was
                hero->isWorking = old->isWorking;
                hero->isArranged = old->isArranged;
                hero->startTime = old->startTime;
                hero->endTime = old->endTime;
                // An awakening that the row does not report is carried over, together with the
                // better skill ids.
                if (old->isAwakened) awaken(*hero);
            }
            // The old entry goes first, so that the local index is not in the roster twice. The
            // gear is not taken off, because the risen hero keeps that index.
            heroes().FireMercenaryWithoutUnequip(risen);
            heroes().AddMercenaryToInvenList(*hero);
        }
    // Asked for 12 and answered with 12, he has been replaced already and must not be removed.
    // Answered with 31, the old hero 12 leaves here. Without any risen hero he stays.
    if (risen != -1 && risen != before) heroes().FireMercenary(before);
    for (Row food : reply->asked().row(1)) heroes().FireMercenary(food.asInteger());
    KivoCallBack::updateUserData(reply);
    auto* gear = MercenaryEquipmentDataManager::getInstance();
    gear->setDataChanged(true);
    // The news waits until the gear has been worked out. risen is captured by value, since the
    // callback may run after this method has returned.
    gear->initMyEquipment({KivoGameData::sharedData(), [risen] {  // he is shown with the worth of what he wears
                               if (risen != -1) news::tell(HeroRisen{risen});
                               news::tell(HeroesChanged{});
                           }});
}

// --- Training

void KivoCallBackMercenary::callBackMercenaryTrain(CommonMap reply) {
    // The answer is an end time and a nested row with piece, hero and a third value at places 1 to
    // 3: [900, [5, 41, 12, 0]] sets hero 12 on piece 41 until 900.
    const Row training = reply->data().row(1);
    if (reply->ok() && training.isThere())
        setTraining(training.integer(1), training.integer(2), reply->data().number(0), training.integer(3),
                    eTRAIN_FUR_STATE::training);
}

void KivoCallBackMercenary::callBackMercenaryTrainEnd(CommonMap reply) {
    enum { kHero, kLevel = 2, kExp };
    const Row data = reply->data();
    if (!reply->ok() || !data.isThere()) return;
    const int hero = data.integer(kHero), level = data.integer(kLevel, -1);
    const MercenaryLevelUp before = stateOf(hero);
    // The context is the bare key of the piece and not a list, hence asNumber. Without one, -1 is
    // looked up.
    endTraining(static_cast<int>(reply->asked().asNumber(-1)));
    // A level of -1 leaves the level alone, while the experience is set in any case.
    if (level != -1) heroes().setMercenaryLevel(hero, level);
    heroes().setMercenaryCurrentExp(hero, data.integer(kExp));
    news::tell(HeroesChanged{});
    showGrowth(before);
}

void KivoCallBackMercenary::callBackMercenaryTrainStop(CommonMap reply) {
    // This request has no context, so the key of the piece is read from place 1 of the answer.
    if (reply->ok() && reply->data().isThere()) endTraining(reply->data().integer(1, -1));
}

void KivoCallBackMercenary::callBackMercExpBoost(CommonMap reply) {
    if (!reply->ok()) return;
    KivoCallBack::updateUserData(reply);
    tell(textOf("STR_POPUP_BUY_SUCCESS_SEE_POSTBOX"));
}

// --- What only other heroes or items can do

void KivoCallBackMercenary::callBackMercSkillUp(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data(), asked = reply->asked();
    const int hero = data.integer(0);
    std::vector<int> usedUp;
    // Each entry is a pair of local index and experience type, as the request built it; only the
    // index matters here.
    for (Row food : asked.row(0)) {
        // The npc id has to be read before the hero is removed, because the news names the used
        // heroes by it.
        if (const sMERCENARY* one = heroes().getMyMercenaryDataByLocalIdx(food.integer(0)))
            usedUp.push_back(one->npc_id);
        heroes().FireMercenary(food.integer(0));
    }
    int risen = -1, level = -1;
    for (int slot = 0; slot < sMERCENARY::kSkillSlots && slot < data.row(1).size(); ++slot) {
        const int now = data.row(1).integer(slot);
        heroes().setMercenarySkillLevel(hero, slot, now);
        // Places 1 to 4 of the context hold the levels from before. With 2, 3, 1, 1 before and 2,
        // 4, 1, 1 now, slot 1 has risen to 4. If several rise, the last one is told; if none does,
        // both values stay -1.
        if (now > asked.integer(1 + slot)) risen = slot, level = now;
    }
    KivoCallBack::updateUserData(reply);
    news::tell(HeroesChanged{});
    news::tell(HeroSkillsRaised{hero, usedUp, risen, level});
}

void KivoCallBackMercenary::callBackMercAwaken(CommonMap reply) {
    if (!reply->ok()) return;
    // Awakening uses up items, so the inventory is brought in line with the answer first.
    InventoryItemDataManager::getInstance()->sync(reply->data());
    const int hero = reply->asked().integer(0, -1);
    // awaken runs on the roster's own entry, which therefore changes in place.
    heroes().setElementByFunc(hero, &awaken);
    news::tell(HeroesChanged{});
    news::tell(HeroAwakened{hero});
}

void KivoCallBackMercenary::callBackMercEnchant(CommonMap reply) {
    enum { kHero, kFood, kSpent };
    enum { kGold, kCash, kLevelBefore, kGaugeBefore };
    constexpr int kStays = 2;  // he was no use
    if (!reply->ok()) return;
    auto* results = EnchantDataManager::getInstance();
    // The results of the previous enchantment are dropped, so that the list holds this one alone.
    results->removeMercEnchanResultData();
    const Row data = reply->data(), hero = data.row(kHero), asked = reply->asked();
    if (hero.isThere()) heroes().setMercenaryEnchant(hero.integer(0), hero.integer(1), hero.integer(2));
    std::vector<int> usedUp;
    for (Row food : data.row(kFood)) {
        if (const sMERCENARY* one = heroes().getMyMercenaryDataByLocalIdx(food.integer(0))) {
            usedUp.push_back(one->npc_id);
            // Noted before the removal below, while the hero can still be looked up by his local
            // index.
            results->setMercEnchanResultData({one->npc_id, food.integer(1), food.integer(2)});
        }
        // With 2 in the third place he remains in the roster; with any other number he is removed.
        if (food.number(2) != kStays) heroes().FireMercenary(food.integer(0));
    }
    KivoCallBack::updateUserData(reply);
    news::tell(HeroesChanged{});
    // The gold left is worked out from the gold at the time of the request: 5000 less 1200 gives
    // 3800. The result is never below 0, so 800 less 1200 gives 0.
    const int64_t spent = data.row(kSpent).number(0);
    if (hero.isThere())
        news::tell(HeroEnchanted{hero.integer(0), usedUp, asked.integer(kLevelBefore), asked.integer(kGaugeBefore),
                                 spent, std::max<int64_t>(0, asked.number(kGold) - spent)});
}

void KivoCallBackMercenary::callBackMercLimitBreak(CommonMap reply) {
    if (!reply->ok()) return;
    const int hero = reply->asked().integer(0, -1);
    // Place 0 is the new limit level, which is stored; place 1 is only passed on with the news.
    heroes().setMercenaryLimitBreakLv(hero, reply->data().integer(0));
    // The hero who was used up stands at place 1 of the context.
    heroes().FireMercenary(reply->asked().integer(1, -1));
    news::tell(HeroesChanged{});
    news::tell(HeroLimitBroken{hero, reply->data().integer(1)});
}

// [recipe, the four who are in; 0 for nobody]. Who was put in is gone, and a fusion brings somebody new.
void KivoCallBackMercenary::callBackMercMix(CommonMap reply) {
    enum { kRecipe, kHero, kPutIn };
    if (!reply->ok()) return;
    auto* fusions = MercenaryMixManager::getInstance();
    // Each answer brings the states of all fusions, so the old ones are dropped first.
    fusions->removeAllMixStateData();
    for (Row row : reply->data()) {
        MercMixInfo state;
        state.number = row.integer(kRecipe);
        // The heroes follow the recipe number, hence the shift by one: needs[0] is read from place
        // 1.
        for (size_t i = 0; i < state.needs.size(); ++i) state.needs[i].npcId = row.integer(static_cast<int>(i) + 1);
        fusions->setMixStateData(state);
    }
    const Row asked = reply->asked();
    // The length of the context tells which request is answered. Two values mean that a hero was
    // put in, one means that the fusion was launched, and the plain list has no context.
    if (asked.size() == kPutIn) heroes().FireMercenary(asked.integer(kHero, -1));
    const bool isFused = asked.size() == kPutIn - 1;
    // The answer describes only the recipes, so the whole roster is fetched again to get the new
    // hero.
    if (isFused) KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    KivoCallBack::updateUserData(reply);
    news::tell(HeroesChanged{});
    // The result is taken from the manager's own entry for the launched recipe, as the states read
    // above set no result.
    for (const MercMixInfo& one : fusions->getList())
        if (isFused && one.number == asked.integer(kRecipe)) news::tell(HeroFused{one.result});
}
