// The dirt on the ground floor, which the player taps away, and the bird that brings it: now and then it flies from its
// perch to the counter or back, and a feather falls.
#pragma once

#include <vector>

#include "core/Engine.h"
#include "map/IntPoint.h"

class CkivoCharacter;
class GameScene;

class CleaningController : public Ref {
public:
    static constexpr size_t kMostDirt = 5;

    explicit CleaningController(GameScene* scene);
    ~CleaningController() override { finishCleaningMode(); }

    void updateFrame(float seconds);
    void MakeAllTrashWithTime(int) { startCleaningModeAtGamePlaying(); }  // he comes home, after so long
    void startCleaningModeAtGamePlaying();                          // with a clean floor, and the bird on its perch
    void finishCleaningMode();
    bool touchCleanEndedWithLocation(Point at);                     // whether it used the tap
    void showDirtyThingsByFloor();                                  // all is on the ground floor

    size_t dirtCount() const { return m_dirt.size(); }
    bool generateDirtyThing(IntPoint cell);                         // false where none can lie
    bool flyAway();  // the bird, to its other perch; false while it is in the air

private:
    struct DirtyThing {
        IntPoint cell;
        Ptr<Sprite> sprite;
    };
    struct Perch {
        Point at;
        int idle = 0, fly = 0, direction = 1;
    };
    void findPerches();
    bool isCanAddTrash();
    bool dropFeather();
    void clean(size_t index);

    GameScene* m_scene;
    std::vector<DirtyThing> m_dirt;
    std::vector<Perch> m_perches;                                   // its own, and the counter
    size_t m_perch = 0;
    Ptr<CkivoCharacter> m_crow;
    Weak<Sprite> m_broom;                                           // while it sweeps
    float m_trashTime = 0;
    int m_cleaned = 0;                                              // since the floor was clean the last time
    bool m_isFlying = false, m_hasFeather = false;
};
