// Catches an intruder.
#pragma once

#include "ui/NotBuiltScreen.h"

class CkivoCharacter;

class PopupIntruder : public NotBuiltScreen {
public:
    explicit PopupIntruder(CkivoCharacter*) : NotBuiltScreen("PopupIntruder") {}
};
