// The player, as this device knows him. Each side of him has a header of its own in `state/player`: include that one
// and ask its class, `PlayerMoney::sharedData()->getM_gold()`. All are parts of the one object here; this header is for
// those who need many of them at once.
//
// Only what was earned and not yet reported is kept on disk; all else comes from the server's answers or from the
// session itself. Some values have names that servers and hosts know, and stay though nothing sets or reads them now.
#pragma once

#include "core/Engine.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerOffers.h"
#include "state/player/PlayerStock.h"
#include "state/player/PlayerTables.h"
#include "state/player/PlayerVisit.h"

// Values of one login. All of them start anew when the player leaves for the title.
struct PlayerValues : PlayerLogin, PlayerMoney, PlayerClock, PlayerFloors, PlayerStock, PlayerGuests, PlayerEarnings,
                      PlayerOffers, PlayerVisit, PlayerFriends, PlayerNotes, PlayerTables {};

class KivoGameData : public Ref, public PlayerValues {
public:
    static KivoGameData* sharedData();

    // Everything back to its first value: for the way back to the title.
    static void removesharedData();

private:
    KivoGameData() = default;
};
