// Somebody on the shop map: where he is, his body, his mind, and what he says.
//
// Only `GameScene::addPlayer` makes characters, and only `GameScene::deletePlayer` ends them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/NpcKinds.h"
#include "map/GameObject.h"
#include "map/IntPoint.h"

class CNameBalloon;
class CStateBalloon;
class CkivoCharacter;
class NpcAI;

class GCharacter : public GameObject {
public:
    static constexpr int kNoDirection = 100;

    // What he is about to say.
    struct Talk {
        bool allowed = false;
        bool isReply = false;                    // the line was chosen by whom he answers
        int64_t due = 0;                         // device milliseconds; of a reply
        int kind = 0;                            // the balloon's: speech type + 50; 0: nothing
        int line = -1;
        int sex = 0;                             // whose lines are spoken
    };

    GCharacter() = default;
    ~GCharacter() override;
    bool init(int index, int sex, int npcType, int playerType, int job);

    // --- As an object of the map
    int getIso_Y() override { return m_currTileY; }
    GameIsoSprite* getIso_Sprite() override;
    eObjectType getObjectType() override { return eObjectType::character; }
    Point getTilePos() override { return currentCell().point(); }

    // --- Who he is
    int getM_charIndex() const { return m_charIndex; }
    int getM_npcType() const { return m_npcType; }
    int getM_sex() const { return m_sex; }
    int playerType() const { return m_playerType; }
    bool isMakingCharacter() const { return isMakingJob(m_job); }
    bool isGuest() const { return isGuestType(m_npcType); }
    CkivoCharacter* getM_kivoCharacter() const { return m_kivoCharacter; }
    NpcAI* ai() const { return m_ai; }

    // --- Where he is
    int getFloor() const { return m_floor; }
    void setFloor(int floor) { m_floor = floor; }
    int getM_currTileX() const { return m_currTileX; }
    int getM_currTileY() const { return m_currTileY; }
    void setM_currTileX(int x) { m_currTileX = x; }
    void setM_currTileY(int y) { m_currTileY = y; }
    IntPoint currentCell() const { return {m_currTileX, m_currTileY}; }
    void setCurrentCell(IntPoint cell) { m_currTileX = cell.x, m_currTileY = cell.y; }
    Point getM_mapPos() const { return m_mapPos; }
    void setM_mapPos(Point at) { m_mapPos = at; }

    // --- Where he goes
    int getM_targetX() const { return m_targetX; }
    int getM_targetY() const { return m_targetY; }
    IntPoint targetCell() const { return {m_targetX, m_targetY}; }
    void setTargetCell(IntPoint cell) { m_targetX = cell.x, m_targetY = cell.y; }
    float getRemainDist() const;                 // in steps, as the crow flies
    IntPoint& getM_start() { return m_start; }   // of the path
    IntPoint& getM_goal() { return m_goal; }
    void setStartTile() { m_start = currentCell(); }
    std::vector<IntPoint>& getM_pathList() { return m_pathList; }  // what is left of it; the next step is the last
    Point nextPath() const { return m_nextPath; }                  // the map point of the next step
    void setNextPath(float x, float y) { m_nextPath = {x, y}; }
    // 0 right, 1 left, 2 up, 3 down, 4 up-right, 5 up-left, 6 down-right, 7 down-left; kNoDirection.
    int getM_direction() const { return m_direction; }
    void setM_direction(int direction) { m_direction = direction; }
    float getM_speed() const { return m_speed; }  // map points a step
    void setM_speed(float speed) { m_speed = speed; }
    int64_t getM_delayTime() const { return m_delayTime; }  // device milliseconds at which the wait ends; 0: none
    void setM_delayTime(int64_t end) { m_delayTime = end; }
    void SetIdleAnimation();

    // --- Talk, in balloons over the head. Kinds are speech types + 50; 0 lets the mind choose.
    bool CreateMent(int kind);
    void CreateMentReply(int kind, int delay, int line, int sex);  // after so many milliseconds
    void RunMentTimer();                         // every step of the walk
    void initMent();
    void removeStateBalloon();

    // --- A clerk's name tag
    void setM_NickName(const std::string& name);
    const std::string& nickname() const { return m_nickname; }  // its first ten characters
    int nicknameWidth() const { return m_nicknameWidth; }       // Latin letters count 1, wide ones 2
    void addNicknameBalloon();
    void deleteNicknameBalloon();

    void showChairBack(bool show);               // draws the back of his chair over him
    void deleteObject() {}

    // --- Numbers that screens and machines leave with him
    int getDrivethruCarNum() const { return m_drivethruCarNum; }
    void setDrivethruCarNum(int number) { m_drivethruCarNum = number; }
    int getRiderDbKey() const { return m_riderDbKey; }  // -1: no rider
    void setRiderDbKey(int key) { m_riderDbKey = key; }
    int getRiderIndex() const { return m_riderIndex; }  // the waiting place
    void setRiderIndex(int index) { m_riderIndex = index; }
    int getChainIndex() const { return m_chainIndex; }  // the rider of whose task he is
    void setChainIndex(int index) { m_chainIndex = index; }
    int getLocalIdx() const { return m_localIdx; }
    void setLocalIdx(int index) { m_localIdx = index; }
    bool getIsReturnHome() const { return m_isReturnHome; }
    void setIsReturnHome(bool on) { m_isReturnHome = on; }
    int getM_dVfxId() const { return m_dVfxId; }        // a bird's moving effect
    void setM_dVfxId(int id) { m_dVfxId = id; }

    int m_npcType = npcGuest, m_job = jobAny;
    int m_seatFacing = -1;                       // 0 to 7; for `FSMUtil::setAnimationByDirection`
    int m_popularPoint = 0;                      // a clerk's, from the clothes
    int orderOnCell() const override { return m_sameTileOrder; }
    int m_sameTileOrder = 0;                     // among people on one cell the greater stands in front
    IntPoint m_nextTile;                         // the cell he is stepping onto
    Talk m_talk;
    Weak<CStateBalloon> m_stateBalloon;          // the one that shows over him
    Weak<Node> m_mapSprite;                      // leaves the map layer with him

    // --- Second ways. What stands behind each does its job.
    float getM_mapPosX() const { return m_mapPos.x; }  // getM_mapPos
    float getM_mapPosY() const { return m_mapPos.y; }
    void setM_mapPosX(float x) { m_mapPos.x = x; }     // setM_mapPos
    void setM_mapPosY(float y) { m_mapPos.y = y; }
    void setM_targetX(int x) { m_targetX = x; }        // setTargetCell
    void setM_targetY(int y) { m_targetY = y; }

private:
    void startChat();

    int m_charIndex = -1, m_sex = 0, m_playerType = 0;
    Ptr<CkivoCharacter> m_kivoCharacter;
    Ptr<NpcAI> m_ai;
    int m_floor = 0;
    int m_currTileX = 0, m_currTileY = 0, m_targetX = 0, m_targetY = 0;
    IntPoint m_start, m_goal;
    std::vector<IntPoint> m_pathList;
    Point m_mapPos, m_nextPath;
    int m_direction = 0;
    float m_speed = 4;
    int64_t m_delayTime = 0;
    std::string m_nickname;
    int m_nicknameWidth = 0;
    Ptr<CNameBalloon> m_nameBalloon;
    Ptr<Sprite> m_chairBack;
    int m_drivethruCarNum = 0, m_riderDbKey = -1, m_riderIndex = -1, m_chainIndex = -1, m_localIdx = 0, m_dVfxId = -1;
    bool m_isReturnHome = false;
};
