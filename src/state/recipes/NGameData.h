// How well the shop's goods go together: the set of recipes that it sells and makes now, and what that brings. And the
// sets whose reward the player has taken.
//
// Nothing is kept between two questions: each looks at the furniture anew.
#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "core/Lasting.h"

struct RecipeData;
struct RecipeSetData;

struct ShopStyle {
    const RecipeSetData* recipeSet = nullptr;  // null without one
    // 0: none. 1 to 5: so many recipes of the set. 6, 7: a whole one, most of it of the second or of the third grade.
    int styleType = 0;
};

class NGameData : public Lasting<NGameData, Until::otherPlayer> {
public:
    std::vector<int> rewardedSetList;  // numbers of the sets

    bool isRewarded(int set) const {
        return std::find(rewardedSetList.begin(), rewardedSetList.end(), set) != rewardedSetList.end();
    }

    void forget() override { rewardedSetList.clear(); }

    // --- The style of the shop
    ShopStyle getShopStyleSet() const;
    static int getLicenceSetBonusRateByShopStyle(const ShopStyle& style);  // percent
    // Percent that the goods bring which belong to one set with this recipe, or with this group of recipes.
    int getLicenceSetBonusRate(int recipe, bool isGroup) const;

    using Recipes = std::vector<const RecipeData*>;
    using SetGroups = std::map<int, Recipes>;  // by the number of the set
    static Recipes getServiceStyleList();      // what is sold and made now; the same recipe may come twice

    // --- How one set is found among them: each rule keeps the sets that win by it.
    static SetGroups resultSeparateBySet(const Recipes& recipes);
    static SetGroups resultFirstCondition(const SetGroups& groups);     // the most recipes
    static SetGroups resultFirstOneCondition(const SetGroups& groups);  // three of the third grade, or else …
    static SetGroups resultFirstTwoCondition(const SetGroups& groups);  // … of the second
    static SetGroups resultSecondCondition(const SetGroups& groups);    // the highest level needed, or else …
    static SetGroups resultLastCondition(const SetGroups& groups);      // … the last set
    static int getShopStyleState(const Recipes& group);                 // its style type
};
