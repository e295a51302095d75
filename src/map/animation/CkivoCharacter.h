// The body of every person, pet, monster and rider: many small parts, drawn as the animation tables say.
//
// A portrait on a screen:
//     auto* mina = make<CkivoCharacter>();
//     mina->readyToRender(0, 5, false);
//     mina->setSetClothes(4, 4, 4, 4, 4, 4, 4, 3);
//     add(mina);
// On the shop floor a `GCharacter` owns it, and the floor moves it on. Its lower-left corner stands at its position; it
// is 50 × 62.5 points, and the soles are at (25, 7).
#pragma once

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "map/GameIsoSprite.h"
#include "map/animation/CbaseSprite.h"

class GCharacter;
struct AniSoundData;
struct _ANIDATA_LAYER;
struct _ANIMATION_DATA;

class CkivoCharacter : public GameIsoSprite {
public:
    static constexpr int kPartKinds = 34;
    static constexpr int kEndless = -1;

    // What somebody wears: the clothes of the parts 0, 3, 2, 9, 10, 6 and 12, and then the item set.
    using Look = std::array<int, 8>;
    static constexpr Look kPlainLook{2, 2, 0, 2, 2, 2, 0, 1};
    // What a table dresses somebody in: the first eight, for half a costume fits no other half. And the fixed look of
    // somebody in the story.
    static Look lookOf(std::span<const int> clothes, const Look& otherwise = kPlainLook);
    static Look lookOf(int npc, const Look& otherwise = kPlainLook);
    using Clothes = std::array<int, kPartKinds>;  // by part

    CkivoCharacter() = default;                               // a portrait
    CkivoCharacter(GCharacter* owner, bool inBackground);     // somebody on the shop floor
    ~CkivoCharacter() override;

    // --- Coming on stage and leaving it
    // A portrait: it starts the action and steps on by itself, faster when `fast`.
    void readyToRender(int sex, int action, bool fast);
    void prepareForRendering(int sex);                        // the shop floor steps it
    void startRendering();                                    // on the map, but stepping by itself
    virtual void kill();                                      // lets go of all pictures, and stands still

    // --- Clothes (CkivoCharacterClothes.cpp). 0 takes the default of the sex for the parts 9 and 10, else nothing.
    // What has no picture is not drawn.
    void setSetClothes(int c0, int c3, int c2, int c9, int c10, int c6, int c12, int itemSet);  // item set 0: as it is
    void setSetClothes(const Look& look);
    void setSetFurs(int itemSet);
    void setClothesWithSubParts(int kind, int type);          // with all that is worn together with it
    void setClothesWithSubFurParts(int kind, int itemSet);
    void setClothesWithKindType(int kind, int type);
    void addRecipeItem(int type);                             // into the hands, which hold three
    void removeClothesWithKind(int kind);
    void setClothes(const std::array<int, 20>& values);       // notes what is worn, and dresses nobody
    void clothesAllOff();
    void fursAllOff();
    void linkItemPartsAllOneTime();                           // puts on anew what is noted
    void linkFurPartsAllOneTime();
    bool isOnepiece(int kind, int type) const;
    Clothes getClothesInfo() const;                           // the sex's defaults read 0
    Clothes getClothes() const { return getClothesInfo(); }
    Look getClothesCore() const;
    int getSex() const { return m_sex; }
    static int getDefaultClothes(int sex, int kind);
    // From now on the pictures come one by one, until all asked for are there.
    void setAsyncReadTextureAndSet() { m_dressesInBackground = true; }

    // --- Animation (CkivoCharacterAnimation.cpp). A negative action plays mirrored. It steps 18 times a second.
    void setAnimationById(int action, bool keepExtraSprites);  // without end
    // Direction -1 mirrors. `loops` 0 plays it once, n plays it n + 1 times, kEndless for ever; `endStop` then keeps
    // showing the last frame. An action that runs already only takes the new loops.
    void setAnimation(int action, int direction, int loops, bool keepExtraSprites, bool endStop);
    void setAnimationForMonster(int action, int direction);   // once
    void setAnimationAndLoopCount(int action, int loops);
    int getAnimationID() const { return m_action; }
    int getCurAnimationFrame() const { return m_frame; }
    void setCurAnimationFrame(int frame) { m_frame = frame; }
    int getCurAniTotFrame() const;                            // the last frame's number; -1 without an animation
    virtual void callBackAnimation() { M_isAniEnd = true; }
    // Called once, when the animation ends.
    virtual void setEndListener(Callback<Node*> listener) { m_endListener = std::move(listener); }
    virtual Callback<Node*> getEndListener() const { return m_endListener; }

    void update(float seconds) override;                      // a portrait's step
    virtual void updateFrame(float seconds, int frames);
    void updateAniFrame(float seconds);                       // the shop floor's, each frame: body, then mind

    // --- Looks
    void setScaleObject(float scale) { setScale(scale); }
    void setFlipCharacter(float flip) { m_flip = flip; }      // 1 or -1, until the next animation
    void setCoord(float x, float y) { M_coordPos = {x, y}; }
    void setChrOffsetFromAniData(const _ANIDATA_LAYER& layer);  // stands where its owner does, moved by the layer
    void setLvAndNickLabel(int level, const std::string& nickname);
    void setColorToLift(int color);                           // of the extra sprites: 1 to 5, else white
    void setSkipEnable();                                     // a tap anywhere ends the animation
    CbaseSprite* getLiftSprite(int slot) const;               // an extra sprite; null without one
    void removeLiftPart();                                    // all extra sprites
    Point partPosition(int kind) const {                      // of the body, in its box
        const CbaseSprite* part = m_clothesParts.find(kind);
        return part ? part->position() : Point{};
    }
    bool isHiddenByPopups() const;                            // somebody on the shop floor, behind an open popup
    void visit(engine::Renderer& renderer, const engine::Transform& parent) override;
    void draw(engine::Renderer& renderer, const engine::Transform& world) override;

    // --- What the current frame tells
    virtual bool getM_isHit() const { return m_isHit; }
    virtual void setM_isHit(bool on) { m_isHit = on; }
    virtual bool getM_isKill() const { return m_isKill; }
    virtual void setM_isKill(bool on) { m_isKill = on; }
    virtual Point getM_shiftPos() const { return m_shiftPos; }
    virtual void setM_shiftPos(Point at) { m_shiftPos = at; }
    virtual Point getM_hpBarPos() const { return m_hpBarPos; }
    virtual void setM_hpBarPos(Point at) { m_hpBarPos = at; }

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
    // The body has two sprites for each part: one shows clothes and things in the hands, the other the item set.
    // They are made when they are first needed: nobody wears more than a few.
    class Parts {
    public:
        CbaseSprite& operator[](int kind) {
            if (!m_parts[kind]) m_parts[kind] = std::make_unique<CbaseSprite>();
            return *m_parts[kind];
        }
        CbaseSprite* find(int kind) const { return m_parts[kind].get(); }

    private:
        std::array<std::unique_ptr<CbaseSprite>, kPartKinds> m_parts;
    };
    struct Link {
        int kind, type;
        bool isFur;               // a part of the item set
    };

    void linkItemParts(int kind, int type);
    void linkFurParts(int kind, int itemSet);
    void linkItemPartsReal(int kind, int type);
    void linkFurPartsReal(int kind, int itemSet);
    bool linkPart(CbaseSprite& part, int textureKind, int type);
    void removeItemPart(int kind);
    void insertPartQueue(Link link);
    void extractPartQueue();
    void forgetLinks(bool isFur);

    void goOneFrame(int frames = 1);
    void tellEnd();                                           // whoever waits for it
    void makeFrameAni();
    void makeLayer(const _ANIDATA_LAYER& layer);
    void makeItemPartLayer(const _ANIDATA_LAYER& layer, CbaseSprite& part);
    void makeLiftPart(const _ANIDATA_LAYER& layer);
    int liftKind(int layerKind);

    Parts m_furParts, m_clothesParts;
    std::vector<Ptr<CbaseSprite>> m_liftParts;                // extra sprites, by slot
    size_t m_liftCount = 0;                                   // slots that the frame uses
    std::vector<CbaseSprite*> m_drawList;                     // what the frame shows, from back to front

    Weak<GCharacter> m_owner;
    int m_sex = 0;
    Clothes m_clothes{}, m_furs{};                            // [1] of the clothes is the item set
    std::vector<Link> m_partQueue;
    bool m_dressesInBackground = false;

    bool m_isPrepared = false, m_isRenderReady = false;
    const _ANIMATION_DATA* m_animation = nullptr;
    const _ANIDATA_LAYER* m_deferredLayer = nullptr;          // holds what lies over a later layer
    const AniSoundData* m_sounds = nullptr;
    int m_action = -1, m_frame = 0, m_loops = kEndless;
    int m_digits = 0;                                         // of the player's level, drawn in this frame
    float m_flip = 1;
    float m_frameTime = 0;                                    // seconds towards the next step
    Callback<Node*> m_endListener;

    bool m_isHit = false, m_isKill = false, m_bUseBatchNode = false, m_bEndStop = false, m_preLoad = false;
    Point m_shiftPos, m_hpBarPos{30, 62}, m_prePosition;
    Ptr<Label> m_levelLabel, m_nicknameLabel;
};
