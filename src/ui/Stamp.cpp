/*
 * Fades a stamp in while it shrinks to 0.8, slightly under its full size, then lets it grow to 1
 * and calls `done`.
 */
#include "ui/Stamp.h"

#include "engine/Action.h"
#include "engine/Node.h"

void pressStamp(Node* stamp, float from, Callback<> done) {
    namespace act = engine::act;
    if (!stamp) return;
    stamp->setOpacity(0);
    stamp->setScale(from);
    stamp->run(act::sequence({act::together({act::fadeIn(0.5f), act::scaleTo(0.5f, 0.8f)}), act::scaleTo(0.2f, 1),
                              act::call({stamp, [done](Node*) { done(); }})}));
}
