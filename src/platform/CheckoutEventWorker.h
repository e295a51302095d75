// Tells the checkout service of an event who the player is.
#pragma once

class CheckoutEventWorker {
public:
    static void run();
};
