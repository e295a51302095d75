// What part-timers learn, as the game's files name it.
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

// Paints six cards of an icon on a coloured ground and adds them as training_1 to training_6. Both
// arrays are read with the same index, so a new card needs an entry in each.
static const Part trainings([](Pack& pack) {
    constexpr const char* kIcons[] = {"pin", "heart", "broom", "cake", "bell", "clock"};
    constexpr Ink kGrounds[] = {ink::butter, ink::rose, ink::mint, ink::sky, ink::plum, ink::honey};
    for (int i = 0; i < 6; ++i) {
        Canvas c(208, 156);
        c.box(0, 0, 208, 156, 40).fill(kGrounds[i].light(), kGrounds[i]);
        drawIcon(c, kIcons[i], 104, 78, 120);
        pack.add("/Icon_Resources/Training/training_" + std::to_string(i + 1) + ".jpg", c);
    }
});

}  // namespace pack
