// Tips about the game, with up to three pictures each.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>

#include "data/TableStore.h"

struct TipDescData {
    int number = 0;                     // its row, counted from 1
    int userLevel = 0;                  // the player's, from which on it is told
    std::string background, icon, image, tip;
};

class TipDescManager : public TableStore<TipDescData> {
public:
    TipDescManager()
        : TableStore("TipDesc.plist", {{"Index", &TipDescData::number},
                                       {"User_level", &TipDescData::userLevel},
                                       {"Tip_bg", &TipDescData::background},
                                       {"Icon", &TipDescData::icon},
                                       {"Image", &TipDescData::image},
                                       {"Tip", &TipDescData::tip}}) {}

    const TipDescData* pickDescription() const;  // one by chance for the player's level; null when there is none
    void loadResources() const;                  // fetches the pictures that are missing
};
