// The post box.
#pragma once

#include "core/News.h"
#include "platform/AdMobManager.h"
#include "ui/NotBuiltScreen.h"

class PopupPostBox : public NotBuiltScreen {
public:
    PopupPostBox() : NotBuiltScreen("PopupPostBox") {
        news::hear<AdWatched>({this, [this](const AdWatched& ad) {
                                   if (ad.kind == AdMobManager::kPostBox) removeMoviePostItem();
                               }});
    }
    void allReceive() NOT_BUILT();

private:
    void removeMoviePostItem() NOT_BUILT();        // the ads among the letters, while no film is ready
};
