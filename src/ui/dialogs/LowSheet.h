// A few words on a sheet that has room for much more look lost there: it becomes as low as that of other notices.
#pragma once

class UIBase;

// To be called once all stands on the sheet: what is at its upper edge comes down with it, words half as far, and
// buttons leave them some more room.
void lowerSheet(UIBase& popup);
