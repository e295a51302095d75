/*
 * Answers questions about the player's level, fame, shop and farm from the shared KivoGameData;
 * during a visit, levelInView gives the friend's level instead of his own.
 */
#include "data/Player.h"

#include "state/KivoGameData.h"

namespace {

KivoGameData& data() { return *KivoGameData::sharedData(); }

}  // namespace

int player::level() { return data().getM_level(); }
int player::levelInView() { return isVisiting() ? data().getM_FriendLevel() : level(); }
int player::fame() { return data().getFame(); }
int player::shopRank() { return data().getM_ShopRank(); }
int player::shopSize(int floor) { return data().getM_shopLevel(floor); }
int player::farmSize() { return data().getM_farmLevel(); }
int player::today() { return data().today(); }
