// The answers about play zones.
#include "commands/recipes/KivoCallBackStand.h"
#include "commands/recipes/StandAnswer.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "core/News.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/quests/QuestKind.h"
#include "map/effects/EffectKind.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/TrainingInven.h"

void KivoCallBackStand::callBackPlayZoneWorking(CommonMap reply) {
    // Places in the list kept by callPlayZoneWorking(); the order must stay the same there.
    enum { kPiece, kSeconds, kQuiet };
    if (!reply->okAtHome()) return;
    const Row data = reply->data(), asked = reply->asked();
    InventoryItemDataManager::getInstance()->sync(data.row(1));
    auto* zone = pieceOf<CFurniturePlayZone>(reply);
    if (!zone) return;
    zone->m_state = PlayZoneState::doing;
    zone->m_workSeconds = asked.integer(kSeconds);
    // The start is the server's, the duration is the one that was asked for. Both are stored
    // before the zone is switched to its working state below.
    zone->m_workStart = data.number(0);
    zone->setPlayZoneState_DOING();
    const auto* row = FuncFurDataManager::getInstance()->getItemByObjectNum(zone->getM_type());
    // When many zones start together, the quiet ones stop here; their state is already set, and
    // just the effects are left out.
    if (!row || asked.number(kQuiet) != 0) return;
    constexpr Point kAbove{0, 100};
    // Places without a material have type 0 or less and are passed over, as they were when the
    // request was built. The id goes in as the amount, to choose the picture.
    for (const PlayZoneWorkNeedItem& need : row->needs)
        if (need.type > 0) dropFrom(*zone, EffectKind::playZoneMaterial, need.id, kAbove);
}

// The work is over and the reward waits to be collected; nothing is gained yet.
void KivoCallBackStand::callBackPlayZoneWordDone(CommonMap reply) {
    auto* zone = pieceOf<CFurniturePlayZone>(reply);
    if (!reply->okAtHome() || !zone) return;
    zone->m_state = PlayZoneState::collecting;
    zone->setPlayZoneState_COLLECTING();
    const bool isPaid = reply->asked().number(1) > 0;  // by time alone, the part-timer ends his work himself
    // When the player has paid, the part-timer's request may still be running, so the server is
    // told to complete it too. One in another state is left alone.
    const auto* request = TrainingInven::getInstance()->getNotCompleteReceiveRequest(zone->getKeyForDB());
    if (isPaid && request && request->state == TrainingRequest::kWorking)
        KivoSendDataTraining::callDataTrainingComplete(*request);
}

void KivoCallBackStand::callBackPlayZoneCollect(CommonMap reply) {
    // Places in the list kept by callPlayZoneCollect(). The reward is read from there and not from
    // the answer, which holds the inventory alone.
    enum { kPiece, kGold, kExp, kItemType, kItem, kCount, kQuiet };
    constexpr int kAnyHarvest = 500;             // a kind of furniture that the laboratory does not boost
    if (!reply->okAtHome()) return;
    news::tell(Deed{questPlayZone, -1});
    InventoryItemDataManager::getInstance()->sync(reply->data());
    const Row asked = reply->asked();
    auto* zone = pieceOf<CFurniturePlayZone>(reply);
    if (!zone) return;
    zone->m_state = PlayZoneState::wait;
    // -1 in both marks that no work is under way, before the zone returns to waiting for a new
    // start.
    zone->m_workSeconds = -1;
    zone->m_workStart = -1;
    zone->setPlayZoneState_WAIT();
    CIconPlayZoneMng::sharedMng()->removePlayZoneRewardIconAll(zone->getM_objectID());
    if (asked.number(kQuiet) == 0) {
        if (asked.number(kCount) > 0) dropFrom(*zone, EffectKind::harvest, asked.number(kItem), kRightOf, kAnyHarvest);
        dropFrom(*zone, EffectKind::gold, asked.number(kGold), kRightOf);
        dropFrom(*zone, EffectKind::exp, asked.number(kExp), kLeftOf);
    }
    // Outside the test for quiet, so that a zone collected among many still pays its gold and
    // experience.
    gain(asked.number(kGold), asked.number(kExp));
}

void KivoCallBackStand::callBackPlayZoneSetPassword(CommonMap reply) {
    if (!reply->ok()) return;
    const Row asked = reply->asked();
    // This request keeps the server's key in first place, not the number on the map, so the piece
    // is looked up by key. The -1 stands in when the value is absent.
    const int key = asked.integer(0, -1);
    if (auto* zone = dynamic_cast<CFurniturePlayZone*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(key)))
        zone->setPassword(asked.integer(1));
    // Told with the key even if the zone is not on this map.
    news::tell(PlayZonePasswordSet{key});
}
