/*
 * Applies the answers about collecting from a CFurnitureSIS and upgrading one. Collecting concerns
 * the single piece named in the echo, while an upgrade holds for a whole type and so reaches each
 * such piece on the floor as well as the saved record.
 */
#include "commands/staff/KivoCallBackSis.h"

#include "commands/recipes/StandAnswer.h"
#include "core/News.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/icons/CIconCollecting.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "ui/Tags.h"

void KivoCallBackSis::callBackSisCollect(CommonMap reply) {
    enum { kKind, kAmount, kNextTime };
    auto* piece = pieceOf<CFurnitureSIS>(reply);
    if (!reply->okAtHome() || !piece) return;
    const Row data = reply->data();
    const bool isGold = data.number(kKind) == 0;
    // The one amount goes to gold for kind 0 and to experience for any other: kind 0 with 120
    // gives gold 120 and exp 0.
    const int64_t amount = data.number(kAmount), gold = isGold ? amount : 0, exp = isGold ? 0 : amount;
    if (CIconCollecting* bubble = CIconFurnitureSISMng::sharedMng()->getIconWithTargetFurniture(piece)) {
        // The bubble needs its rewards before it is told to collect.
        bubble->setRewards(static_cast<int>(gold), static_cast<int>(exp));
        bubble->callBackCollecting();
    }
    piece->m_isCollectable = false;
    piece->setTimeForDB(data.number(kNextTime));
    gain(gold, exp);
}

void KivoCallBackSis::callBackSisUpgrade(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const int level = reply->data().integer(0), type = reply->asked().integer(0);
    const auto isOfType = [type](const CFurnitureSIS& one) { return one.getM_type() == type; };
    for (CFurnitureSIS* piece : CFurnitureMng::sharedMng()->all<CFurnitureSIS>(isOfType)) {
        piece->m_level = level;
        piece->setSisSprite();
        if (piece->isMainFurniture()) piece->setStaffCloth();
    }
    if (SavedPiece* saved =
            CFurnitureMng::sharedMng()->getM_InfoFurnitureSisByType(type)) {  // it keeps it when put away
        constexpr size_t kLevel = 3;
        // The values are changed in a list of their own and then written back. A record with three
        // values or fewer has no level place and is written back as it was.
        engine::ValueList state = saved->state.list();
        if (state.size() > kLevel) state[kLevel] = level;
        saved->state = std::move(state);
    }
    news::tell(ShopInShopImproved{type});
}
