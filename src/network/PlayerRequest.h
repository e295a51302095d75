// A request of the player, whose id goes first among its values by itself. The last braces are for its answer: they
// come back unchanged.
//
//     PlayerRequest("myclerkfire", Procedure::clerk, {clerk}, {clerk, cell}).send(&KivoCallBackClerk::callBackClerkFire);
//
//     PlayerRequest r("recipelearn", Procedure::recipe, {recipe, level, price, gift}, {recipe});
//     r.refused({oven, [oven] { oven->setMakeState(eRCP_MAKE_FUR_STATE::noRecipe); }});
//     r.send(&KivoCallBackRecipe::callBackRecipeLearn);                  // timers: sendOnce
//
// Its handler reads both with `reply->data()` and `reply->asked()`.
#pragma once

#include <utility>
#include <vector>

#include "network/Request.h"
#include "state/player/PlayerLogin.h"

class PlayerRequest : public Request {
public:
    PlayerRequest(std::string command, Procedure procedure, std::vector<Item> values = {}, Item context = {})
        : Request(std::move(command), procedure, std::move(values), std::move(context)) {
        data.insert(data.begin(), PlayerLogin::sharedData()->userID());
    }
};
