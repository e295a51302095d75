// The body of a function that is declared at its final place but not built yet.
#pragma once

// Logs the function's name once and answers the neutral value, so that the game runs on:
//     int openSlots() const NOT_BUILT(0);
// `grep -rn NOT_BUILT src` lists what is missing.
#define NOT_BUILT(...)                                                   \
    {                                                                    \
        static const bool told = (logNotBuilt(__PRETTY_FUNCTION__), true); \
        (void)told;                                                      \
        return __VA_ARGS__;                                              \
    }

void logNotBuilt(const char* function);
