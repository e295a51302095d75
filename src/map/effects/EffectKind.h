// The rewards that drop on the shop floor and fly to the HUD, as other files number them.
#pragma once

enum class EffectKind {
    gold = 0, specialGold, todayGold, socialGold,
    exp, merExp, specialExp,
    heart,
    harvest,          // its amount is the material
    recipe,           // its amount is the recipe
    popBonus, popular,
    goldPocket,
    ticket,
    madeMaterial,
    loveDegree, npcGift,
    pop,
    cash,
    goldKey,          // waits for a tap
    star,
    buffGold, buffExp,
    ap,
    playZoneMaterial  // its amount is the material
};
