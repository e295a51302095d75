// Tags and z orders of what stands on the shop floor, above the map.
#pragma once

namespace Tag {

// Many popups share these, so ask for the class, too: `findOnFloor<PopupStock>(Tag::popup)`.
inline constexpr int popup = 59, question = 60, reward = 82;
inline constexpr int coupon = 23, couponResult = 24, recipeBook = 13, notice = 93, story = 95, guestBook = 97,
                     postBox = 126, worldMap = 105, guild = 179, recommender = 81, options = 9, review = 71,
                     loginLink = 188, packageOffer = 178, buyTrash = 102, quest = 36, missions = 194, cashShop = 41,
                     firstOffer = 106, employees = 5, dressClerk = 2, affection = 95, specialRecipes = 131;

}  // namespace Tag

namespace Z {

inline constexpr int hud = 6, screen = 440, popup = 999, top = 2147483647;

}  // namespace Z
