// A balloon over somebody's head or a piece of furniture: what he wants, feels or says, and how far the piece is.
//
// Its pictures stand on the map layer, at the depth of the floor, and go with it. Over a person it is a child of the
// shop floor and follows him; see `GameScene::AddStateBalloonWithKind`. Over furniture it is in no scene: its owner
// keeps it, shows it and hides it.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

class CkivoCharacter;
class Furniture;
class GCharacter;

class CStateBalloon : public Node {
public:
    static constexpr int kFitsHere = 20, kFirstTracker = 150, kLastTracker = 199;  // kinds

    ~CStateBalloon() override;

    // --- Over a person
    void BalloonWithKind(int kind, GCharacter* character, bool repeat, int itemId);
    void BalloonWithKindAni(int kind, GCharacter* character, bool repeat);
    // --- What he says (CStateBalloonTalk.cpp). Line -1 takes one by chance.
    void BalloonWithKindTalk(int kind, GCharacter* character, bool repeat, bool secondPair, int line, int sex);
    void BalloonFindBoothWithKindTalk(int kind, GCharacter* character);
    void BalloonWithKindPop(int kind, GCharacter* character);
    void BalloonWithKindTrace(int kind, GCharacter* character);  // points at him from the window's edge

    // --- Over a piece of furniture, and remembers the piece if that has a sprite
    void BalloonWithKind(int kind, Furniture* piece, bool repeat);
    void BalloonWithKindAni(int kind, Furniture* piece, bool repeat);
    void BalloonWithKindRecipe(Furniture* piece, int recipe, int count);  // count -1: without one
    void BalloonWithKindPlayZone(Furniture* piece, int material);
    void BalloonWithIcon(Furniture* piece, int recipe, int level);        // of a special recipe

    void ClearSprite();
    void setBalloonVisible(bool visible);

    // Asked at each sweep of the floor: false when its time is over.
    bool isLive();
    void Delete() { m_isRepeat = false, m_lifeTime = 0; }        // it ends at the next sweep
    Sprite* picture() const { return m_picture; }                // null before it is built
    Rect box() const;                                            // of all its pictures, in the window
    const CkivoCharacter* character() const { return m_character; }

    void onEnter() override;
    void update(float seconds) override;

    int m_kind = 0;
    Weak<Furniture> m_furniture;

protected:
    void makePicture(const std::string& name, Point at);
    void place(Furniture* piece, Node* part);

private:
    // How a picture inside the balloon beats, for ever.
    struct Beat {
        float first, second, seconds;            // scales
    };

    void makePlain(int kind, int recipe);
    void makeStrip(const std::string& name, int frames, float seconds, Point at);
    void popIn(float size = 1);
    void putInside(Node* icon, Point part, const Beat& beat);
    void showItem(const char* folder, const std::string& file, float size, Point part, const Beat& beat);
    void showRecipe(const std::string& file, Point part, const Beat& beat);
    void place(GCharacter* character, Node* part);
    static void drawAsTapped();
    void say(GCharacter* character, const std::string& text, Color color, Point at, Point anchor);
    void follow();
    void track();

    std::vector<Ptr<Node>> m_parts;              // all that stands on the map layer for it
    Ptr<Sprite> m_picture;                       // the first of them
    int m_lifeTime = 2;                          // sweeps
    bool m_isRepeat = false;
    Weak<CkivoCharacter> m_character;
    Point m_lastTargetPos;
    std::string m_words;
};
