// What the people of the town look like on their photos, by their member numbers.
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/people/Figure.h"

namespace pack {
namespace {

struct Face {
    int member, set;
    Ink ground;
};
const Face faces[]{{2001, 3, ink::sky},    {2002, 1, ink::mint},  {2003, 11, ink::butter}, {2004, 25, ink::sea},
                   {2005, 31, ink::rose},  {2006, 23, ink::leaf}, {2007, 33, ink::honey},  {2101, 7, ink::sky},
                   {2102, 13, ink::plum},  {2201, 15, ink::mint}, {2202, 9, ink::butter},  {2203, 27, ink::rose},
                   {2301, 21, ink::sea},   {2302, 35, ink::leaf}, {2303, 19, ink::honey},  {2401, 17, ink::sky},
                   {2402, 37, ink::plum},  {2501, 40, ink::mint},  {2502, 29, ink::butter}, {2503, 5, ink::rose},
                   {2504, 91, ink::sea}};

const Part photos([](Pack& pack) {
    for (const Face& one : faces) {
        Canvas photo(128, 128);
        drawPortrait(photo, lookOf(one.set), one.ground);
        pack.add("/Photos/" + std::to_string(one.member) + ".png", photo);
    }
});

const Picture mina("UI_Resources_Q/Image_Friend/face_npc", 128, 128,
                   [](Canvas& c) { drawPortrait(c, lookOf(51), ink::tomato); });

// Who has none yet, as the player at first: a baker like many, with a paper hat.
const Picture noPhoto("UI_Resources_Q/Image_Legacy/thumbnail_empty_110", 220, 220, [](Canvas& c) {
    const Look baker{.set = 0,
                     .skin = ink::skin,
                     .hair = ink::oak,
                     .style = Hair::bob,
                     .top = ink::sea,
                     .bottom = ink::slate,
                     .shoes = ink::oak,
                     .apron = true,
                     .tool = [](Canvas&) {},
                     .trim = ink::tomato};
    c.placed(0, 0, 220 / 128., 0, [&] { drawPortrait(c, baker, ink::sky); });
});

// Who brings the post when no photo comes with it, and who brings the films.
const Picture postman("UI_Resources_Q/Image_Post/face_coco", 128, 128,
                      [](Canvas& c) { drawPortrait(c, lookOf(55), ink::leaf); });
const Picture filmMan("UI_Resources_Q/Image_Post/face_tei", 128, 128,
                      [](Canvas& c) { drawPortrait(c, lookOf(37), ink::plum); });

}  // namespace
}  // namespace pack
