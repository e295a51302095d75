// Who asks hears of it through the request's own `then`: once the answer has taken effect, and never of a refusal.
//
//     PlayerRequest("guildjoin", Procedure::guild, {guild}).then(whenDone(std::move(done), &toldNumber)).send();
#pragma once

#include <utility>

#include "core/Engine.h"
#include "network/Request.h"

inline int toldNumber(const Reply& reply) { return reply.integer("data", -1); }

// `done` gets what `result` reads from the answer: 0, or the number that the server tells.
inline RequestHTTP::Listener whenDone(
    Callback<int> done, int (*result)(const Reply&) = [](const Reply&) { return 0; }) {
    engine::Ref* const listener = done.target();
    return {listener, [done = std::move(done), result](int, CommonMap reply) {
                if (reply->ok()) done(result(*reply));
            }};
}
