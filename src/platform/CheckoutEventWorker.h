// Tells the checkout service of an event who the player is.
//
// Rests: nothing in the game asks for it at present.
#pragma once

class CheckoutEventWorker {
public:
    static void run();
};
