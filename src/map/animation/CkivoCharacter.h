// The body of every person, pet, monster and rider: many small parts, drawn as the animation tables say.
//
// A portrait on a screen:
//     auto* mina = make<CkivoCharacter>();
//     mina->readyToRender(0, 5, false);
//     mina->setSetClothes(4, 4, 4, 4, 4, 4, 4, 3);
//     add(mina);
// On the shop floor a `GCharacter` owns it, and the floor moves it on.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "map/GameIsoSprite.h"
#include "core/NotBuilt.h"
#include "map/animation/CbaseSprite.h"

class CtextureManager;
class GCharacter;
struct AniSoundData;
struct _ANIDATA_LAYER;
struct _ANIMATION_DATA;
struct _FRAMEDATA;

class CkivoCharacter : public GameIsoSprite {
public:
    static constexpr int kPartKinds = 34;
    static constexpr int kEndless = -1;

    // What somebody wears: the clothes of the parts 0, 3, 2, 9, 10, 6 and 12, and then the item set.
    using Look = std::array<int, 8>;

    CkivoCharacter() = default;                               // a portrait
    CkivoCharacter(GCharacter* owner, bool inBackground);     // somebody on the shop floor
    ~CkivoCharacter() override;

    // --- Coming on stage
    // A portrait: it starts the action and steps on by itself, faster when `fast`.
    void readyToRender(int sex, int action, bool fast) NOT_BUILT();
    void prepareForRendering(int sex) NOT_BUILT();            // the shop floor steps it
    void startRendering() NOT_BUILT();                        // on the map, but stepping by itself
    void setAsyncReadTextureAndSet() NOT_BUILT();             // dresses in the background from now on
    void removeSpriteFromLayer(Node* layer) NOT_BUILT();
    virtual void kill() NOT_BUILT();                          // lets go of all pictures

    // --- Clothes. 0 takes the default of the sex for the parts 9 and 10, else nothing.
    void setSetClothes(int c0, int c3, int c2, int c9, int c10, int c6, int c12, int itemSet) NOT_BUILT();
    void setSetClothes(const Look& look) NOT_BUILT();
    void setSetFurs(int itemSet) NOT_BUILT();
    void setClothesWithSubParts(int kind, int type) NOT_BUILT();  // with what is worn together with it
    void setClothesWithSubFurParts(int kind, int itemSet) NOT_BUILT();
    void setClothesWithKindType(int kind, int type) NOT_BUILT();
    void addRecipeItem(int type) NOT_BUILT();                 // into the hands, which hold three
    void removeClothesWithKind(int kind) NOT_BUILT();
    void clothesAllOff() NOT_BUILT();
    void fursAllOff() NOT_BUILT();
    bool isOnepiece(int kind, int type) const NOT_BUILT(false);
    std::array<int, kPartKinds> getClothesInfo() const NOT_BUILT({});  // by part; the sex's defaults read 0
    Look getClothesCore() const NOT_BUILT({});
    int getSex() const { return m_sex; }
    static int getDefaultClothes(int sex, int kind) NOT_BUILT(0);

    // --- Animation. A negative action plays mirrored. `loops` 0 plays it once, n plays it n + 1 times.
    void setAnimationById(int action, bool keepExtraSprites) NOT_BUILT();
    // Direction -1 mirrors. `endStop` keeps showing the last frame.
    void setAnimation(int action, int direction, int loops, bool keepExtraSprites, bool endStop) NOT_BUILT();
    void setAnimationForMonster(int action, int direction) NOT_BUILT();
    void setAnimationAndLoopCount(int action, int loops) NOT_BUILT();
    int getAnimationID() const { return m_action; }
    int getCurAnimationFrame() const { return m_frame; }
    void setCurAnimationFrame(int frame) { m_frame = frame; }
    int getCurAniTotFrame() const NOT_BUILT(-1);              // the last frame's number
    virtual void callBackAnimation() { M_isAniEnd = true; }
    // Called once, when the animation ends.
    virtual void setEndListener(Callback<Node*> listener) { m_endListener = std::move(listener); }
    virtual Callback<Node*> getEndListener() const { return m_endListener; }
    // The shop floor's step, every frame: animation, then the owner's mind.
    void updateAniFrame(float seconds) NOT_BUILT();

    // --- Looks
    void setScaleObject(float scale) { setScale(scale); }
    void setFlipCharacter(float flip) { m_flip = flip; }      // 1 or -1, until the next animation
    void setCoord(float x, float y) { M_coordPos = {x, y}; }
    void setLvAndNickLabel(int level, const std::string& nickname) NOT_BUILT();
    void setColorToLift(int color) NOT_BUILT();
    void setSkipEnable() NOT_BUILT();                         // a tap anywhere ends the animation

    // --- What the current frame tells
    bool getM_isHit() const { return m_isHit; }
    void setM_isHit(bool on) { m_isHit = on; }
    bool getM_isKill() const { return m_isKill; }
    void setM_isKill(bool on) { m_isKill = on; }
    Point getM_shiftPos() const { return m_shiftPos; }
    void setM_shiftPos(Point at) { m_shiftPos = at; }
    Point getM_hpBarPos() const { return m_hpBarPos; }
    void setM_hpBarPos(Point at) { m_hpBarPos = at; }

    bool getM_bUseBatchNode() const { return m_bUseBatchNode; }
    void setM_bUseBatchNode(bool on) { m_bUseBatchNode = on; }
    bool getM_bEndStop() const { return m_bEndStop; }
    void setM_bEndStop(bool on) { m_bEndStop = on; }
    bool getPreLoad() const { return m_preLoad; }
    void setPreLoad(bool on) { m_preLoad = on; }              // starts anew even the action that runs
    Point getM_prePosition() const { return m_prePosition; }
    void setM_prePosition(Point at) { m_prePosition = at; }

    bool M_isAniEnd = true;       // the animation's loops ran out
    bool M_bShowOnMap = true;     // the map may show it
    bool M_bPlaySound = true;     // with the animation's sounds
    int M_creatureId = -1;        // the pet, monster or rider; -1 for a person
    Point M_coordPos;             // where the floor puts it

private:
    int m_sex = 0, m_action = -1, m_frame = 0;
    float m_flip = 1;
    Callback<Node*> m_endListener;
    bool m_isHit = false, m_isKill = false, m_bUseBatchNode = false, m_bEndStop = false, m_preLoad = false;
    Point m_shiftPos, m_hpBarPos{30, 62}, m_prePosition;
};
