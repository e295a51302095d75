// The back key leaves the front screen as a finger does: by its own way out.
#pragma once

class UIBasePopup;

UIBasePopup* frontScreen();  // null when none is open
bool tapWayOut();            // false when there is nothing to leave
