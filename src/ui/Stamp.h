// A stamp or badge that is pressed onto its place: it comes up large, and settles there.
//
//     pressStamp(stamp, 2, {this, &PopupAttendance::flyToPostbox});
#pragma once

#include "core/Engine.h"

// `from` is how large it is at first.
void pressStamp(Node* stamp, float from = 2, Callback<> done = {});
