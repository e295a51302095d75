// The back key leaves the front screen as a finger does: by its own way out.
#pragma once

class UIBase;

UIBase* frontScreen();       // null when none is open
bool tapWayOut();            // false when there is nothing to leave
