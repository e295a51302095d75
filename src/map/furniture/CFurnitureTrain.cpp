/*
 * Keeps one mercenary at a training piece until a given server second. The saved row supplies the
 * mercenary's local id and the end time, and checkState derives the state from these two.
 * changeState then swaps the balloon and either brings the mercenary to the piece or sends him
 * away. While he is there, m_workerCharacter holds his character index, which is how later state
 * changes find him again. setTrainState writes the state alone, with none of these effects.
 */
#include "map/furniture/CFurnitureTrain.h"

#include "core/KivoUtilityScene.h"
#include "data/furniture/FuncFurDataManager.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/SavedPiece.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/EtcFSM.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerGuests.h"

using State = eTRAIN_FUR_STATE;

bool CFurnitureTrain::init(const Plan& plan) {
    // Without a row, reward and duration keep the values they had.
    if (const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(plan.type)) {
        m_rewardExp = row->reward.count;
        m_trainSeconds = row->playTime;
    }
    return FurnitureStaffed::init(plan);
}

void CFurnitureTrain::takeSaved(const SavedPiece& row) {
    FurnitureStaffed::takeSaved(row);
    const Row state(row.state);
    m_mercenary = state.integer(0, -1);
    m_time = state.number(1, -1);
}

void CFurnitureTrain::checkState() {
    if (m_trainState == State::waiting) return;
    if (m_mercenary < 1) return changeState(State::free);
    // The comparison is strict: with an end at second 100, second 100 still counts as training and
    // 101 as done.
    changeState(m_time < PlayerClock::sharedData()->get_totalsecond() ? State::done : State::training);
}

void CFurnitureTrain::changeState(State state) {
    // Repeated checks with an unchanged state stop here, so the balloon is not rebuilt. An
    // inaccessible piece does not record the new state, so a later check can still apply it.
    if (!m_isAccessible || state == m_trainState) return;
    dropBalloon();
    m_trainState = state;
    if (state == State::unset) return;
    constexpr int kDone = 24, kFree = 100;
    if (state == State::done) putBalloon([this](auto& balloon) { balloon.BalloonWithKind(kDone, this, false); });
    if (state == State::free) putBalloon([this](auto& balloon) { balloon.BalloonWithKindAni(kFree, this, true); });
    if (state == State::waiting) return;

    const WorkPlace place = trainingPlace();
    GCharacter* mercenary = shopfloor::character(m_workerCharacter);
    // With no character on the map, training and done both bring him, for instance after loading;
    // free has nobody to dismiss.
    if (!mercenary) {
        if (state != State::free) bring(place);
        return;
    }
    mercenary->m_seatFacing = place.face;
    if (state == State::free)
        sendAway(*mercenary);
    else if (mercenary->getM_kivoCharacter())
        FSMUtil::setAnimationByDirection(mercenary, m_aniWork, CkivoCharacter::kEndless);
}

// While the shop is being built he stands at the piece at once; later he walks there from the stairs.
CFurnitureTrain::WorkPlace CFurnitureTrain::trainingPlace() const {
    constexpr IntPoint kStairFoot{19, 54};
    constexpr int kUsualFace = 7;
    const bool atOnce = PlayerGuests::sharedData()->getM_bTrainingCreateMode();
    WorkPlace place{atOnce ? m_tile : kStairFoot, kUsualFace};
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(m_type);
    const std::optional<ActionTile> tile = row ? row->npcTile(m_direction != 0) : std::nullopt;
    // With no row or no tile for the trainee, he gets the piece's own cell or the stair foot, and
    // the usual face.
    if (!tile) return place;
    place.face = tile->face;
    if (atOnce) place.cell = KivoUtility::shiftPos(tile->a, tile->b, m_tile);
    return place;
}

void CFurnitureTrain::bring(const WorkPlace& place) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    GCharacterManager* characters = shopfloor::characters();
    if (!scene || !characters) return;
    // A mercenary already upstairs is reused. A new one is registered under his local id, so the
    // next call finds him instead of adding a second.
    GCharacter* mercenary = characters->getGCharacSecondFloorMercenary(m_mercenary);
    if (!mercenary) {
        mercenary = shopfloor::character(
            scene->addPlayer(npcMercenary, place.cell.x, place.cell.y, 0, 0, jobAny, m_floor, false));
        if (!mercenary) return;
        characters->addMapSecondFloorMercenary(m_mercenary, mercenary);
        if (CkivoCharacter* body = mercenary->getM_kivoCharacter()) {
            if (const sMERCENARY* record = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_mercenary))
                body->setSetClothes(record->clothes);
            body->setM_bUseBatchNode(true);
        }
    }
    m_workerCharacter = mercenary->getM_charIndex();
    mercenary->m_seatFacing = place.face;
    const bool atOnce = PlayerGuests::sharedData()->getM_bTrainingCreateMode();
    if (atOnce) FSMUtil::setAnimationByDirection(mercenary, m_aniWork, CkivoCharacter::kEndless);
    // Ties him to this piece; he either trains already or first has to walk here.
    if (NpcAI* mind = mercenary->ai()) {
        mind->setM_occupyFurObjId(m_objectID);
        mind->setM_AIState(EtcFSM::kMercenary);
        mind->setM_AIStep(atOnce ? EtcFSM::kTrains : EtcFSM::kToTraining);
    }
}

// The character stays on the map and strolls. Clearing both ids makes the next checkState see a
// free piece.
void CFurnitureTrain::sendAway(GCharacter& mercenary) {
    if (NpcAI* mind = mercenary.ai()) {
        mind->setM_AIState(EtcFSM::kMercenary);
        mind->setM_AIStep(EtcFSM::kStrollsUpstairs);
        mind->setM_occupyFurObjId(-1);
    }
    m_workerCharacter = -1;
    m_mercenary = -1;
}
