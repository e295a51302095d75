// A request for the player, whose id comes first in its data.
//
//     PlayerRequest("myclerkfire", Procedure::clerk, {clerk}, {clerk, cell}).send(&KivoCallBackClerk::callBackClerkFire);
#pragma once

#include <utility>
#include <vector>

#include "network/Request.h"
#include "state/KivoGameData.h"

class PlayerRequest : public Request {
public:
    PlayerRequest(const char* command, Procedure procedure, std::vector<Item> values = {}, std::vector<Item> context = {})
        : Request(command, procedure) {
        data = std::move(values);
        data.insert(data.begin(), KivoGameData::sharedData()->userID());
        echo = std::move(context);
    }
};
