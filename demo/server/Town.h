#pragma once

#include "server/Command.h"

namespace demo {

// What has happened since the player's last command: members of his guild came and voted, letters went back, and weeks
// ended, with their prizes. Whatever he asks next is answered out of the town as it is now.
void liveOn(Call& call);

// Whether a row of event_dungeon is played on this day: some have weekdays of their own, others begin and end on a
// date.
bool isPlayed(const TableRow& game, int64_t now);
int64_t contestEnds(int64_t now);   // there is one each week: on Sundays the next one is on

}  // namespace demo
