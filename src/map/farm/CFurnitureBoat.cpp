/*
 * Shows a harvest boat through its states, with a separate character for the sailing. The
 * mooring's own character plays the departure, the empty mooring or the moored boat, while
 * makeMovingCharac() moves a second one over the map. m_sailsNext links the two: it says that the
 * next state begins with sailing and is cleared once that has started.
 */
#include "map/farm/CFurnitureBoat.h"

#include "data/recipes/TaskMtrlManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/ShopFloor.h"

using State = eHARVEST_FUR_STATE;

namespace {

// The task's animations for a boat.
constexpr int kDeparture = 0, kSailsOut = 1, kSailsIn = 2, kMoored = 3, kEmptyMooring = 4;
constexpr int64_t kSailingSeconds = 5;
constexpr Point kToSea{200, 100};

}  // namespace

// The sailing character hangs on the map's layer, not on this boat's sprite, so it has to be taken
// off here.
CFurnitureBoat::~CFurnitureBoat() { delMovingCharac(); }

int CFurnitureBoat::look() const { return jobBoat; }

// With 3 seconds left a growing boat sets the flag, and at -1 it turns ripe and sails in. A boat
// that was not seen growing in those last seconds appears moored at once.
State CFurnitureBoat::stateByTime(int64_t left) {
    if (left < 0) return State::ripe;
    if (left < kSailingSeconds && m_makeState == State::growing) m_sailsNext = true;  // it will come in
    return State::growing;
}

void CFurnitureBoat::show(GCharacter& character) {
    if (m_makeState == State::ripe) {
        if (m_sailsNext)
            makeMovingCharac();
        else
            play(character, kMoored);
    } else if (m_makeState == State::growing) {
        play(character, m_sailsNext ? kDeparture : kEmptyMooring);
        if (!m_sailsNext) return;
        // The worker and the task are looked up again when the departure ends, as they may have
        // changed by then.
        character.getM_kivoCharacter()->setEndListener({this, [this](Node*) {
                                                            if (GCharacter* mooring = worker(); mooring && m_task)
                                                                play(*mooring, kEmptyMooring);
                                                            makeMovingCharac();
                                                        }});
    }
}

void CFurnitureBoat::makeMovingCharac() {
    Node* layer = shopfloor::mapLayer();
    // One voyage at a time; a call during another is ignored and leaves m_sailsNext set.
    if (m_sailing || !hasMaterial() || !layer || !m_sprite) return;
    const bool comesIn = m_makeState == State::ripe;
    const Point mooring = m_sprite->position() + Point{-25, 4};
    m_sailing = Ptr<CkivoCharacter>::adopt(new CkivoCharacter);
    m_sailing->readyToRender(0, m_task->actions[comesIn ? kSailsIn : kSailsOut], false);
    m_sailing->setPosition(comesIn ? mooring + kToSea : mooring);
    layer->add(m_sailing, 7);
    // Out and in use the same line, 200 across and 100 up from the mooring, in opposite
    // directions.
    m_sailing->run(engine::act::sequence({engine::act::moveTo(kSailingSeconds, comesIn ? mooring : mooring + kToSea),
                                          engine::act::call({this, &CFurnitureBoat::arrived})}));
    m_sailsNext = false;
}

void CFurnitureBoat::arrived() {
    GCharacter* character = worker();
    // The moored boat is shown before the sailing one is removed, so there is no gap between them.
    // After sailing out the mooring is left as it is.
    if (m_makeState == State::ripe && m_task && character && character->getM_kivoCharacter()) play(*character, kMoored);
    delMovingCharac();
}

void CFurnitureBoat::delMovingCharac() { shopfloor::takeOff(m_sailing); }
