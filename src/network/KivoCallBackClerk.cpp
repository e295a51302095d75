/*
 * Turns the server's rows into the floor's `ClerkData` objects. An answer passes through
 * `processForClerkList`, which hands each row to `clerkOf`, and only then is the scene told to
 * create its clerks. Without a scene, nothing is read.
 */
#include "network/KivoCallBackClerk.h"

#include "core/KivoUtility.h"
#include "data/Refill.h"
#include "map/characters/ClerkData.h"
#include "scene/GameScene.h"

namespace {

// Places in a clerk's row.
enum { kId, kNpc, kName, kJob, kSex, kClothes, kLevel = 7, kIsSpecial, kSpecialEnd, kLoveLevel, kLovePoints, kInShop };
// Covers places 0 to 9, up to `kSpecialEnd`. A row that passes may still lack the three places
// behind them.
constexpr int kLeastValues = 10;

int number(Row row, int place) { return static_cast<int>(row.number(place)); }

Ptr<ClerkData> clerkOf(Row row) {
    // A row that is too short gives null instead of a half-filled clerk.
    if (row.size() < kLeastValues) return nullptr;
    std::vector<ClerkData::Piece> clothes;
    for (Row piece : row.row(kClothes)) clothes.push_back({number(piece, 0), number(piece, 1)});
    auto* clerk = make<ClerkData>(number(row, kId), number(row, kNpc), row.text(kName), number(row, kJob),
                                  number(row, kSex), number(row, kLevel), number(row, kLoveLevel),
                                  number(row, kLovePoints), std::move(clothes), row.number(kInShop) == 1);
    clerk->m_isSpecial = row.number(kIsSpecial) == 1;
    clerk->m_specialFinishTime = row.text(kSpecialEnd);
    clerk->logInfo();
    return clerk;
}

}  // namespace

void KivoCallBackClerk::processForClerkList(Row clerks) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (scene && clerks.size() > 0) refill(scene->clerkList(), clerks, clerkOf);
}

void KivoCallBackClerk::callBackClerkList(CommonMap reply) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!reply->ok() || !scene) return;
    processForClerkList(reply->row("data"));
    // Runs after an empty list, too, and then works with the clerks that the floor already had.
    scene->processForAllClerkCreate();
}
