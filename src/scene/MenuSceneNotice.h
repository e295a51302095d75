// The notice board on the title: only what is announced for today. The game starts when it closes.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include "screens/notices/GameSceneNotice.h"

class MenuSceneNotice : public GameSceneNotice {
public:
    MenuSceneNotice() : GameSceneNotice(false) { reLoad(); }
    void BackToGamePlay() override;

protected:
    std::vector<NoticeData> pages() const override;
};
