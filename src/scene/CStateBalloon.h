// A balloon over somebody's head or a piece of furniture: what he wants, feels or says, and how far the piece is.
//
// Its pictures stand on the map layer, at the depth of the floor, and go with it. Over a person it is a child of the
// shop floor and follows him; see `GameScene::AddStateBalloonWithKind`. Over furniture it is in no scene: its owner keeps
// it, shows it and hides it.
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

    // The plain picture of a kind, not placed yet: for an owner who rebuilds a balloon after `ClearSprite`.
    void BalloonWithKind(int kind, bool repeat, int itemId);
    void ClearSprite();
    void setBalloonVisible(bool visible);

    // Asked at each sweep of the floor: false when its time is over.
    bool isLive();
    void Delete();                               // it ends at the next sweep
    bool isRepeating() const { return m_isRepeat; }
    Sprite* picture() const { return m_picture; }                // null before it is built
    const CkivoCharacter* character() const { return m_character; }

    void onEnter() override;
    void update(float seconds) override;

    int m_kind = 0;
    Weak<Furniture> m_furniture;

private:
    // A picture that shows what the balloon is about.
    struct Icon {
        Point part;                              // of the balloon
        float small, large, seconds;             // how it beats
    };

    Sprite* makePicture(const std::string& name, Point at);
    void beat(Node* node, const Icon& icon);
    void addItemIcon(const char* folder, const std::string& file, float size, const Icon& icon);
    void addRecipeIcon(const std::string& file);
    void popIn(float size = 1);
    void place(GCharacter* character, Node* part);
    void place(Furniture* piece, Node* part);
    void say(GCharacter* character, const std::string& text, Color color, Point at, Point anchor);
    void followTarget();
    void track();

    std::vector<Ptr<Node>> m_parts;              // all that stands on the map layer for it
    Ptr<Sprite> m_picture;
    int m_lifeTime = 2;                          // sweeps
    bool m_isRepeat = false;
    Weak<CkivoCharacter> m_character;
    Point m_lastTargetPos;
};
