// Puts the play zones into the state that the server has told.
#pragma once

class PlayZoneManager {
public:
    static PlayZoneManager* getInstance() {
        static auto* const instance = new PlayZoneManager;
        return instance;
    }
    void PlayZoneFurniture_initState();
    void PlayZoneFurniture_updateState();
    void PlayZoneFurniture_updateViewState();
};
