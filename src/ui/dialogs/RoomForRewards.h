// Whether one more item and one more piece of gear find room. Else the player is told what is full.
#pragma once

bool hasRoomForRewards();
